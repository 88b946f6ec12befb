// Texts as parts of an address.
#pragma once

#include <string>
#include <string_view>

namespace data {

// Every byte as %xx, except letters, digits and the signs in `kept`.
std::string escapeUrl(std::string_view text, std::string_view kept = "_");

}  // namespace data
