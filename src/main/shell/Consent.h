// Asks players two things before their first game: whether their data may be used, and how old they
// are. Until both are answered, nothing that depends on the answers starts.
#pragma once

#include "main/shell/AgeWheel.h"
#include "main/shell/Wall.h"
#include "platform/widgets/Dialogs.h"

class Consent {
  public:
    explicit Consent(std::function<void()> startPlay) : startPlay_(std::move(startPlay)) {}

    // Shows the wall for the first answer that is missing. Returns false if none is.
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
    OnTop fieldsPlace_;         // lets a restart remove the field
    bool isWheelStill_ = true;
};
