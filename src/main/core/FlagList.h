// Every flag of the game, once: its name, the value that a new game begins with, and whether a
// restart of the game keeps it. The type follows from the value: false, 0.0 or "".
//
// To add a flag, add a line.
#pragma once

#include <cstdint>

// clang-format off
#define ALL_FLAGS(RESETS, KEPT) \
    /* The engine's own. */ \
    RESETS(_view, 5614.0) \
    RESETS(_lastView, 5614.0) \
    RESETS(_handHolding, "hand") \
    KEPT(_gameMuted, false) \
    RESETS(_wasNavUsingArrows, false) \
    RESETS(_currentFilterEffect, "") \
    /* The story. */ \
    RESETS(isNewGame, true)
// clang-format on

enum class FlagId : uint16_t {
#define DECLARE(name, start) name,
    ALL_FLAGS(DECLARE, DECLARE)
#undef DECLARE
        count
};

// A flag's name with its type, so that a rule can't compare a boolean with a number.
template <class Type>
struct TypedFlag {
    FlagId id;
    constexpr operator FlagId() const { return id; }
};
using BoolFlag = TypedFlag<bool>;
using NumberFlag = TypedFlag<double>;
using TextFlag = TypedFlag<const char*>;

namespace flag {

constexpr BoolFlag typed(FlagId id, bool) { return {id}; }
constexpr NumberFlag typed(FlagId id, double) { return {id}; }
constexpr TextFlag typed(FlagId id, const char*) { return {id}; }

#define DECLARE(name, start) inline constexpr auto name = typed(FlagId::name, start);
ALL_FLAGS(DECLARE, DECLARE)
#undef DECLARE

}  // namespace flag
