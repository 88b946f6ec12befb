// Handles text character by character instead of byte by byte.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace utf8 {

std::vector<std::string> characters(std::string_view text);
std::u32string codes(std::string_view text);
size_t length(std::string_view text);

std::string upper(std::string_view text);
std::string lower(std::string_view text);

// Replaces every occurrence, from left to right.
std::string replaceAll(std::string text, std::string_view from, std::string_view to);

}  // namespace utf8
