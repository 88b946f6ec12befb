// What stands around the game: splash page, walls, menus, links.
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
    Entry<> newsShowNow{"newsShowNow"};  // whatever the time
    std::function<bool()> doWeHaveNewsToShow;

    // The classic menu, which stands in for the heads-up display's where that is off.
    Entry<> showClassicMenu{"showClassicMenu"};
    Entry<> closeClassicMenu{"closeClassicMenu"};
    Entry<> raiseMenuIcon{"raiseMenuIcon"};

    Entry<> setupCarouselInitial{"setupCarouselInitial"};

    CutScenes cutScenes;

    void openRateAppPrompting();  // likes the game: the store's rating; else a mail to the studio
    void openKestwoldGamesMarketListAfterPrompting();  // the store's list of the studio's games
    void openOtherGameAfterPrompting(const std::string& shortcode);
    void openOtherGame(const std::string& shortcode);
    void contactKestwoldAfterPrompt();
    void openKestwoldWebsiteAfterPrompting();
    void openKestwoldFacebookAfterPrompting();
    void openKestwoldTwitterAfterPrompting();

    // The hidden sequence that opens the developer console, by volume keys or corners of the menu.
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
