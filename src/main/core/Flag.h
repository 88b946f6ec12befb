// The types that identify flags. The flags themselves are in main/flags/, one list per area.
// Include only the lists that you need: a new flag then recompiles only what includes its list.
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

// Declares a list of flags, each with the value that it has in a new game, and with whether a
// restart resets or keeps it. The type follows from the value: false, 0.0 or "". Each list needs a
// number of its own (take the next free one) and a line in ALL_FLAGS in Flags.cpp.
#define DECLARE_FLAGS(number, LIST)                                               \
    namespace flagId {                                                            \
    enum { LIST##_BEGIN = number * 256, LIST(DECLARE_FLAG_ID, DECLARE_FLAG_ID) }; \
    }                                                                             \
    namespace flag {                                                              \
    LIST(DECLARE_FLAG, DECLARE_FLAG)                                              \
    }
#define DECLARE_FLAG_ID(name, start) name,
#define DECLARE_FLAG(name, start) inline constexpr auto name = typed(flagId::name, start);
