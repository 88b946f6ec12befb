// Starts a new game without leaving the program, and handles the player's request to be forgotten.
#pragma once

#include <functional>

class Restart {
  public:
    void resetGame();
    void gameRestart();
    // Leaves this game for the saved one, if that could only be read after the start.
    void goTo(const std::function<void()>& savedGame);
    void gameRestartIfConfirmed(std::function<void()> action = {});
    void forgetMe();
    void gameForgetMeIfConfirmed(std::function<void()> action = {});

  private:
    // Ends whatever is running, sets the new state and shows the splash page.
    void startOver(const std::function<void()>& setState);
};
