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
    // Safe 1 is the first, as in tryCode() and in pictures that show "code of safe 2".
    static const std::vector<Safe>& all();
    static const Safe& numbered(int safe);  // throws when there is none

    void tryCode(int safe, int digit);
    void reset(bool withFeedback);

    // The digits typed so far. Not saved: a new run of the program begins with none.
    std::vector<int> currentSafeCodeTry;

    // The clock's lamps and keys go by a saved count of the digits. This makes it match the digits
    // that are really held: otherwise the keypad could refuse every key forever.
    void updateDigitCount();
};
