// The page that every start and every new game opens with, and what it hands over to: the questions
// of Consent, then play. An edition may show a landing page in between.
#pragma once

#include "main/core/Cover.h"
#include "main/shell/Consent.h"
#include "platform/stage/Stage.h"

class Splash {
  public:
    Splash();  // fills doSplashPage of the shell

    void performPostLandingPageCode();  // play begins; the pause menu lies there already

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
    stage::Object landing_;  // the page, with what comes later on it
    stage::Object watermark_;
    stage::Object page_, logo_, extraMessage_;
    Scope time_;
};
