// The developer console: shows the log over the game and takes typed commands. It exists in every
// build, behind a hidden sequence of presses.
#pragma once

#include <string>

#include "platform/stage/Stage.h"
#include "platform/time/Events.h"
#include "platform/widgets/Dialogs.h"

class Console {
  public:
    Console();
    ~Console();
    void showConsole();
    void hideConsole();
    void run(const std::string& input);  // a typed command

    stage::Object consoleGroup;

  private:
    void fitToLog();
    bool drag(const TouchEvent& event);
    void handleAds(const std::string& word);
    void showAdsText(bool show);
    void mailLog();

    stage::Object backdrop_, text_;
    stage::Point mark_;  // the console's position when a drag began
    dialogs::TextField commandTextBox_;
    Subscription keepsOnTop_;

    // Debug text about ads, shown over the game until it is switched off.
    stage::Object adsBackdrop_, adsText_;
    Subscription updatesAds_;
};
