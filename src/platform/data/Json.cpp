#include "platform/data/Json.h"

namespace data {

std::optional<Json> readJson(std::string_view text) {
    Json value = Json::parse(text, nullptr, false);
    if (value.is_discarded()) return {};
    return value;
}

std::string writeJson(const Json& value) {
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace data
