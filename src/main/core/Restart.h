// A new game without leaving the program, and the wish to be forgotten.
#pragma once

#include <functional>

class Restart {
  public:
    void resetGame();
    void gameRestart();
    void gameRestartIfConfirmed(std::function<void()> action = {});
    void forgetMe();
    void gameForgetMeIfConfirmed(std::function<void()> action = {});
};
