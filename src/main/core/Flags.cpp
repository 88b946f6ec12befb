#include "main/core/Flags.h"

#include <map>

namespace {

FlagValue valueOf(bool start) { return start; }
FlagValue valueOf(double start) { return start; }
FlagValue valueOf(const char* start) { return std::string(start); }

const std::vector<FlagInfo>& declared() {
    static const std::vector<FlagInfo> all = {
#define RESETS(name, start) {#name, valueOf(start), true},
#define KEPT(name, start) {#name, valueOf(start), false},
        ALL_FLAGS(RESETS, KEPT)
#undef RESETS
#undef KEPT
    };
    return all;
}

size_t index(FlagId flag) { return static_cast<size_t>(flag); }

}  // namespace

Flags::Flags() {
    for (const FlagInfo& info : declared()) values_.push_back(info.start);
}

const FlagInfo& Flags::info(FlagId flag) { return declared()[index(flag)]; }

std::optional<FlagId> Flags::find(std::string_view name) {
    static const auto byName = [] {
        std::map<std::string_view, FlagId> all;
        for (size_t i = 0; i < declared().size(); ++i) {
            all[declared()[i].name] = static_cast<FlagId>(i);
        }
        return all;
    }();
    const auto found = byName.find(name);
    if (found == byName.end()) return std::nullopt;
    return found->second;
}

const FlagValue& Flags::value(FlagId flag) const { return values_[index(flag)]; }

bool Flags::isSet(FlagId flag) const {
    return !std::holds_alternative<std::monostate>(value(flag)) && !isFalse(flag);
}
bool Flags::isTrue(FlagId flag) const { return value(flag) == FlagValue(true); }
bool Flags::isFalse(FlagId flag) const { return value(flag) == FlagValue(false); }

double Flags::number(NumberFlag flag) const {
    const double* number = std::get_if<double>(&value(flag));
    return number ? *number : 0;
}

const std::string& Flags::text(TextFlag flag) const {
    static const std::string none;
    const std::string* text = std::get_if<std::string>(&value(flag));
    return text ? *text : none;
}

void Flags::setValue(FlagId flag, FlagValue value) { values_[index(flag)] = std::move(value); }
void Flags::set(BoolFlag flag, bool value) { setValue(flag, value); }
void Flags::set(NumberFlag flag, double value) { setValue(flag, value); }
void Flags::set(TextFlag flag, const std::string& value) { setValue(flag, value); }
void Flags::add(NumberFlag flag, double amount) { set(flag, number(flag) + amount); }

void Flags::reset() {
    for (size_t i = 0; i < declared().size(); ++i) {
        if (declared()[i].resetsOnRestart) values_[i] = declared()[i].start;
    }
}
