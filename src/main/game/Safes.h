// Four keypads that open something when the right four digits are typed.
#pragma once

#include <vector>

class Safes {
  public:
    enum Keypad { bathroom = 1, manorRoom2, trap, atriumClock };

    void tryCode(int keypad, int digit);
    void reset(bool withFeedback);

    // Not saved: a new run of the program begins with an empty entry.
    std::vector<int> currentSafeCodeTry;

    // The clock's lamps and its keys follow a saved count. It must always tell the digits that are
    // held, or the keypad would refuse every key for good.
    void matchCount();

  private:
    void open(int keypad);
};
