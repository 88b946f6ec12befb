#include "platform/data/Json.h"

namespace data {

std::optional<Json> readJson(std::string_view text) {
    constexpr int deepest = 100;  // so that nothing that walks through it runs out of stack
    bool isTooDeep = false;
    const auto isKept = [&](int depth, Json::parse_event_t, const Json&) {
        isTooDeep = isTooDeep || depth > deepest;
        return !isTooDeep;
    };
    Json value = Json::parse(text, isKept, false);
    if (value.is_discarded() || isTooDeep) return {};
    return value;
}

std::string writeJson(const Json& value) {
    return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace data
