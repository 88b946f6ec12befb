// What a flag is called by. Flags are declared in main/flags/, a list an area, and whoever names
// one includes its list: so a new flag builds anew what reads that list, and not the house.
#pragma once

#include <cstdint>

enum class FlagId : uint16_t {};

// A flag's number with its type, so that a rule can't compare a boolean with a number.
template <class Type>
struct TypedFlag {
    FlagId id;
    constexpr operator FlagId() const { return id; }
};
using BoolFlag = TypedFlag<bool>;
using NumberFlag = TypedFlag<double>;
using TextFlag = TypedFlag<const char*>;

namespace flag {
constexpr BoolFlag typed(int id, bool) { return {FlagId(id)}; }
constexpr NumberFlag typed(int id, double) { return {FlagId(id)}; }
constexpr TextFlag typed(int id, const char*) { return {FlagId(id)}; }
}  // namespace flag

// Names the flags of a list: once each, with the value that a new game begins with, and whether a
// restart of the game resets or keeps it. The type follows from the value: false, 0.0 or "". Each
// list has a number of its own, the next free one; it is read in Flags.cpp, too.
#define DECLARE_FLAGS(number, LIST)                                               \
    namespace flagId {                                                            \
    enum { LIST##_BEGIN = number * 256, LIST(DECLARE_FLAG_ID, DECLARE_FLAG_ID) }; \
    }                                                                             \
    namespace flag {                                                              \
    LIST(DECLARE_FLAG, DECLARE_FLAG)                                              \
    }
#define DECLARE_FLAG_ID(name, start) name,
#define DECLARE_FLAG(name, start) inline constexpr auto name = typed(flagId::name, start);
