// Reads and writes JSON. A Json value behaves like a map, a list, a text or a number; see
// https://json.nlohmann.me for all that it can do.
#pragma once

#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace data {

using Json = nlohmann::json;

std::optional<Json> readJson(std::string_view text);  // nothing if it isn't JSON
std::string writeJson(const Json& value);             // on one line, whatever its texts contain

}  // namespace data
