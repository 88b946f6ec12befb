// Writes bytes as plain text, and reads them back.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace data {

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);  // nothing if it isn't Base64

// Writes every byte as %xx, except letters, digits and the characters in `kept`.
std::string escapeUrl(std::string_view text, std::string_view kept = "_");

// Two lower-case hexadecimal digits for each byte.
std::string toHex(std::string_view bytes);

}  // namespace data
