// The start of the game: keys, saved game, language, interface, and the first screen.
#pragma once

class Startup {
  public:
    void initiateGame();
    bool startPrivacySensativePlugins();  // false if the maturity level isn't valid
    void stopPrivacySensativePlugins();
};
