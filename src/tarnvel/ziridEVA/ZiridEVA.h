// The heads-up display: pause, hint and exclamation buttons, and the lamps of the two objectives.
#pragma once

#include "main/core/Entry.h"
#include "platform/stage/Stage.h"

class ZiridEVA {
 public:
    ZiridEVA();
    ~ZiridEVA();

    void Init(bool useObjectiveIndicator);
    void Destroy();

    void ShowExclamationMark();
    void HideExclamationMark();
    void ShowHintButton();
    void HideHintButton();
    void PushToFront();  // with the objective indicator
    void AssessObjectives();

    void ShowObjectiveIndicator(bool autoHide);
    void HideObjectiveIndicator();
    void SetOptionalComplete();
    void SetMandatoryComplete(bool silent = false);
    void ResetObjectiveIndicator();

    void CheckShowGameCenterLogin();
    bool GoPause(const TouchEvent& event);
    bool GoHint(const TouchEvent& event);
    stage::Object pauseButton;

    bool useObjectiveIndicator = false;
    bool isObjectiveIndicatorShowing = false;

 private:
    struct State;
    State* state_;
};
