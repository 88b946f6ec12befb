// A new game without leaving the program, and the wish to be forgotten.
#pragma once

#include <functional>

class Restart {
  public:
    void resetGame();
    void gameRestart();
    // Leaves this game for a saved one that could only be read after the start.
    void goTo(const std::function<void()>& savedGame);
    void gameRestartIfConfirmed(std::function<void()> action = {});
    void forgetMe();
    void gameForgetMeIfConfirmed(std::function<void()> action = {});

  private:
    // Ends whatever runs, and shows the first page.
    void startOver(const std::function<void()>& setState);
};
