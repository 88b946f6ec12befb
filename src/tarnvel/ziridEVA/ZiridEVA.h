// The heads-up display: the pause, hint and exclamation buttons, a sign while the game is muted,
// and the lamps for the mandatory and the optional objective, which slide in when one is done.
#pragma once

#include "platform/stage/Stage.h"

class ZiridEVA {
  public:
    ~ZiridEVA();

    void Init(bool useIndicator);  // may be called again: removes the old display first
    void Destroy();
    void PushToFront();  // with the objective indicator
    void raiseIndicator() { indicator_.toFront(); }

    void ShowExclamationMark();
    void HideExclamationMark();
    void ShowHintButton();
    void HideHintButton();

    // Opens the menu when a finger goes down on the pause button and lifts without having dragged.
    bool GoPause(const TouchEvent& event);
    bool GoHint(const TouchEvent& event);
    bool GoElevatorHelper(const TouchEvent& event);
    bool GoToggleSound(const TouchEvent& event);

    void ShowObjectiveIndicator(bool autoHide);
    void HideObjectiveIndicator();
    void SetOptionalComplete();
    void SetMandatoryComplete(bool silent = false);
    void ResetObjectiveIndicator();

    stage::Object buttonPause;
    bool useObjectiveIndicator = false;

  private:
    void buildButtons();
    void buildIndicator();
    void AssessObjectives();
    bool ShowObjectiveTutorial(const TouchEvent& event, bool mandatory);
    void slideIndicator(bool in, std::function<void()> whenDone);

    stage::Object group_, buttonHint_, buttonExclaim_, buttonShowMuted_;
    bool isPausePressed_ = false;

    struct Lamp {
        stage::Object off, on;
        void light(bool isLit);
    };
    stage::Object indicator_, frame_;
    Lamp mandatory_, optional_;
    bool isIndicatorShowing_ = false;
};
