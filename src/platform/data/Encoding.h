// Bytes written as plain text, and back.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace data {

std::string toBase64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);  // nothing when it is none

// Every byte as %xx, except letters, digits and the signs in `kept`.
std::string escapeUrl(std::string_view text, std::string_view kept = "_");

// The lower-case hexadecimal digits.
std::string toHex(std::string_view bytes);

}  // namespace data
