// Keypads that open something when the right four digits are typed.
#pragma once

#include <array>
#include <vector>

class Safes {
  public:
    struct Safe {
        std::array<int, 4> code;
        int opening;  // what happens then: a list of rules (views/Rule.h)
    };
    // By their number, from 1: that of tryCode, and of a picture that shows "code of safe 2".
    static const std::vector<Safe>& all();
    static const Safe& numbered(int safe);  // throws when there is none

    void tryCode(int safe, int digit);
    void reset(bool withFeedback);

    // Not saved: a new run of the program begins with an empty entry.
    std::vector<int> currentSafeCodeTry;

    // The clock's lamps and its keys follow a saved count. It must always tell the digits that are
    // held, or the keypad would refuse every key for good.
    void matchCount();
};
