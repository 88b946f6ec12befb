// The page that opens every start and every new game. It leads on to the questions of Consent, and
// then to play. An edition may show a landing page in between.
#pragma once

#include "main/core/Cover.h"
#include "main/shell/Consent.h"
#include "platform/stage/Stage.h"

class Splash {
  public:
    Splash();  // fills doSplashPage of the shell

    void performPostLandingPageCode();  // play begins; the pause menu is open already

  private:
    void doSplashPage();
    void raise();
    void addExtraMessage();
    void addLines();
    void doSplashFadeOut();
    void killSplashPage();

    bool prepareLandingPage();
    void doLandingPageTransition();
    void handOver();
    void killLandingPage();

    Consent consent_{[this] { performPostLandingPageCode(); }};
    OnTop place_;
    stage::Object lines_;    // the studio's years and the version; they stay until play begins
    stage::Object landing_;  // the page, with what is added to it later
    stage::Object watermark_;
    stage::Object page_, logo_, extraMessage_;
    Scope time_;
};
