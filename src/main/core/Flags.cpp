/*
 * Expands the flag lists into one table and keeps the current values in a vector indexed by flag
 * number. The lists are expanded twice: into bare numbers for a compile-time check of their order,
 * and into the rows of all(). The table then supplies the size of the vector, the starting values,
 * the lookup by name and the choice of what reset() restores. Typed setters and getters go through
 * setValue() and value(), which accept any flag and any type.
 */
#include "main/core/Flags.h"

#include <algorithm>
#include <functional>
#include <map>

#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Interface.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"

namespace {

FlagValue valueOf(bool start) { return start; }
FlagValue valueOf(double start) { return start; }
FlagValue valueOf(const char* start) { return std::string(start); }

#define ALL_FLAGS(RESETS, KEPT)     \
    ENGINE_FLAGS(RESETS, KEPT)      \
    INTERFACE_FLAGS(RESETS, KEPT)   \
    OPENING_FLAGS(RESETS, KEPT)     \
    MORGUE_FLAGS(RESETS, KEPT)      \
    DORMITORY_FLAGS(RESETS, KEPT)   \
    OPERATING_FLAGS(RESETS, KEPT)   \
    SANCTUARY_FLAGS(RESETS, KEPT)   \
    DINING_FLAGS(RESETS, KEPT)      \
    THREE_ROOMS_FLAGS(RESETS, KEPT) \
    BOMB_FLAGS(RESETS, KEPT)        \
    PIANO_FLAGS(RESETS, KEPT)       \
    ATRIUM_FLAGS(RESETS, KEPT)      \
    PUZZLE_FLAGS(RESETS, KEPT)

constexpr FlagId ids[] = {
#define ID(name, start) flag::name,
    ALL_FLAGS(ID, ID)
#undef ID
};
// With less_equal, equal neighbours also count as unsorted: 257, 258, 258 fails. A list that grows
// into the flag numbers of the next one is caught the same way. info() and the constructor depend
// on this order.
static_assert(std::ranges::is_sorted(ids, std::ranges::less_equal()),
              "lists stand here in the order of their numbers, and no two have the same");

size_t index(FlagId flag) { return static_cast<size_t>(flag); }

}  // namespace

const std::vector<FlagInfo>& Flags::all() {
    static const std::vector<FlagInfo> all = {
#define RESETS(name, start) {flag::name, #name, valueOf(start), true},
#define KEPT(name, start) {flag::name, #name, valueOf(start), false},
        ALL_FLAGS(RESETS, KEPT)
#undef RESETS
#undef KEPT
    };
    return all;
}

// The last row has the highest number; if that is 520, the vector needs 521 places. Numbers in the
// gaps between lists keep std::monostate.
Flags::Flags() : values_(index(all().back().id) + 1) {
    for (const FlagInfo& info : all()) values_[index(info.id)] = info.start;
}

const FlagInfo& Flags::info(FlagId flag) {
    // A binary search that doesn't check for an exact match, so the flag must be a declared one.
    return *std::ranges::lower_bound(all(), flag, {}, &FlagInfo::id);
}

std::optional<FlagId> Flags::find(std::string_view name) {
    // Built at the first call. The keys are views of the names in all(), which are string literals
    // and so outlive the map.
    static const auto byName = [] {
        std::map<std::string_view, FlagId> all;
        for (const FlagInfo& info : Flags::all()) all[info.name] = info.id;
        return all;
    }();
    const auto found = byName.find(name);
    if (found == byName.end()) return std::nullopt;
    return found->second;
}

// at() throws std::out_of_range for a number beyond the last flag.
const FlagValue& Flags::value(FlagId flag) const { return values_.at(index(flag)); }

bool Flags::isSet(FlagId flag) const {
    return !std::holds_alternative<std::monostate>(value(flag)) && !isFalse(flag);
}
// Variants of different types are never equal, so the number 1 isn't true and 0 isn't false.
bool Flags::isTrue(FlagId flag) const { return value(flag) == FlagValue(true); }
bool Flags::isFalse(FlagId flag) const { return value(flag) == FlagValue(false); }

double Flags::number(NumberFlag flag) const {
    const double* number = std::get_if<double>(&value(flag));
    return number ? *number : 0;
}

const std::string& Flags::text(TextFlag flag) const {
    // Static because a reference to it is returned.
    static const std::string none;
    const std::string* text = std::get_if<std::string>(&value(flag));
    return text ? *text : none;
}

// Doesn't compare the value's type with the flag's; the typed set() overloads do that at compile
// time.
void Flags::setValue(FlagId flag, FlagValue value) { values_.at(index(flag)) = std::move(value); }
void Flags::set(BoolFlag flag, bool value) { setValue(flag, value); }
void Flags::set(NumberFlag flag, double value) { setValue(flag, value); }
void Flags::set(TextFlag flag, const std::string& value) { setValue(flag, value); }
void Flags::add(NumberFlag flag, double amount) { set(flag, number(flag) + amount); }

void Flags::reset() {
    for (const FlagInfo& info : all()) {
        if (info.resetsOnRestart) setValue(info.id, info.start);
    }
}
