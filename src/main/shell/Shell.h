// Everything around the game itself: splash page, walls, menus, links.
#pragma once

#include <functional>
#include <string>

#include "main/core/Entry.h"
#include "main/shell/CutScenes.h"

class Shell {
  public:
    Entry<> doSplashPage{"doSplashPage"};
    Entry<> carouselShowNormal{"carouselShowNormal"};
    Entry<> newsShowIfEnoughTimeHasPassed{"newsShowIfEnoughTimeHasPassed"};
    Entry<> newsShowNow{"newsShowNow"};  // no matter when the last one was shown
    std::function<bool()> doWeHaveNewsToShow;

    // The classic menu, which is used when the heads-up display is off.
    Entry<> showClassicMenu{"showClassicMenu"};
    Entry<> closeClassicMenu{"closeClassicMenu"};
    Entry<> raiseMenuIcon{"raiseMenuIcon"};

    Entry<> setupCarouselInitial{"setupCarouselInitial"};

    CutScenes cutScenes;

    void openRateAppPrompting();  // a store rating from those who like the game, else a mail
    void openKestwoldGamesMarketListAfterPrompting();  // the store's list of the studio's games
    void openOtherGameAfterPrompting(const std::string& shortcode);
    void openOtherGame(const std::string& shortcode);
    void contactKestwoldAfterPrompt();
    void openKestwoldWebsiteAfterPrompting();
    void openKestwoldFacebookAfterPrompting();
    void openKestwoldTwitterAfterPrompting();

    // The hidden sequence that opens the console: volume keys, or the upper corners of the menu.
    void LeftOrUp(bool quiet);
    void RightOrDown(bool quiet);
    void forgetPresses() { secretSecret_ = 0; }

    bool isOptInRequired() const;
    bool isAgeCheckRequired();

  private:
    void openRateApp();
    void openRateAppFeedbackEmail(int reasonID);

    int secretSecret_ = 0;  // how far the hidden sequence has come
};
