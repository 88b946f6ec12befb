// What a player is asked before the first game: whether his data may be used, and how old he is.
// Until both are answered, nothing that depends on them starts.
#pragma once

#include "main/shell/AgeWheel.h"
#include "main/shell/Wall.h"
#include "platform/widgets/Dialogs.h"

class Consent {
  public:
    explicit Consent(std::function<void()> startPlay) : startPlay_(std::move(startPlay)) {}

    // The wall of the first answer that is missing; false when there is none.
    bool ask();

  private:
    void displayOptInPrivacyWall();
    void handleAcceptAndOptIn();
    void displayAgeCheckWall();
    void buildAgeInput();
    void removeAgeInput();
    void handleAgeCheckWhy();
    void handleConfirmAndSaveAge();
    void startGameAfterPrivacyAndAgeCheck();

    std::function<void()> startPlay_;
    Wall privacyWall_, ageWall_;
    AgeWheel wheel_;
    dialogs::TextField field_;  // where there is no wheel
    OnTop fieldsPlace_;         // a restart takes it along
    bool isWheelStill_ = true;
};
