// What stands around the game: splash page, walls, menus, links. Filled piece by piece.
#pragma once

#include "main/core/Entry.h"

class Shell {
  public:
    Entry<> doSplashPage{"doSplashPage"};
    Entry<> openRateAppPrompting{"openRateAppPrompting"};
    Entry<> openKestwoldFacebookAfterPrompting{"openKestwoldFacebookAfterPrompting"};
    Entry<> openKestwoldTwitterAfterPrompting{"openKestwoldTwitterAfterPrompting"};
    Entry<> openKestwoldWebsiteAfterPrompting{"openKestwoldWebsiteAfterPrompting"};
    Entry<> showMoreGames{"showMoreGames"};
    Entry<> showLanguageSelection{"showLanguageSelection"};
    Entry<> showPrivacyNotice{"showPrivacyNotice"};
    Entry<> pushPrivacyForward{"pushPrivacyForward"};

    Entry<> raiseMenuIcon{"raiseMenuIcon"};  // of the classic menu
    Entry<> setupCarouselInitial{"setupCarouselInitial"};

    // The hidden sequence that opens the developer console, by volume keys or corners of the menu.
    void LeftOrUp(bool quiet);
    void RightOrDown(bool quiet);

    bool isOptInRequired() const;
    bool isAgeCheckRequired();

  private:
    int secretSecret_ = 0;  // how far the hidden sequence has come
};
