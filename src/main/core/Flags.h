// The state of the game: named flags, all declared in main/flags/.
//
//     tarnvel.flags->set(flag::introWallOpen, true);
//     if (tarnvel.flags->isSet(flag::introWallOpen)) ...
//
// Only declared flags can be used, and every declared flag can be saved.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "main/core/Flag.h"

// Nothing, a boolean, a number or a text.
using FlagValue = std::variant<std::monostate, bool, double, std::string>;

struct FlagInfo {
    FlagId id;
    const char* name;
    FlagValue start;  // its type is the flag's type
    bool resetsOnRestart;
};

class Flags {
  public:
    Flags();

    // Three different tests; rules rely on the differences.
    bool isSet(FlagId flag) const;    // holds a value other than false; 0 and "" count
    bool isTrue(FlagId flag) const;   // exactly true
    bool isFalse(FlagId flag) const;  // exactly false

    double number(NumberFlag flag) const;
    const std::string& text(TextFlag flag) const;  // "" when it holds nothing
    const FlagValue& value(FlagId flag) const;

    void set(BoolFlag flag, bool value);
    void set(NumberFlag flag, double value);
    void set(TextFlag flag, const std::string& value);
    void add(NumberFlag flag, double amount = 1);
    void setValue(FlagId flag, FlagValue value);

    void reset();  // only the flags that a restart resets

    static const std::vector<FlagInfo>& all();
    static const FlagInfo& info(FlagId flag);
    static std::optional<FlagId> find(std::string_view name);

  private:
    std::vector<FlagValue> values_;  // indexed by FlagId, with gaps between the lists
};
