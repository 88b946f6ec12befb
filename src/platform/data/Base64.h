// Bytes written in letters, as they travel inside texts.
#pragma once

#include <optional>
#include <string>

namespace data {

std::string toBase64(const std::string& bytes);
std::optional<std::string> fromBase64(const std::string& text);  // nothing when it isn't any

}  // namespace data
