// The device that belongs to every elevator: floor buttons on which a code of six is entered, and
// the notepad on which the player notes it, in the car or anywhere else.
//
// In a car it lies over the view and beneath the heads-up display, which stays usable; elsewhere
// the notepad has the screen to itself.
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "kvoCustomCode/Elevator/CodeColumns.h"
#include "main/core/Cover.h"
#include "main/game/Elevators.h"

class ElevatorPanel {
  public:
    ElevatorPanel();  // fills in the elevator's entries of Game

  private:
    static constexpr size_t numButtons = 6;

    void showInCar(int codeRow, const ElevatorTrip& trip);
    void showNotepad();
    void build();
    void writeTitle();
    void slideIn();
    void startUse();  // once it has slid in
    void lightLamp(size_t button, bool isLit);

    void AddElevatorHandlers();
    void RemoveElevatorHandlers();
    void AddHelperHandlers(bool commitOnly);
    bool RegisterButtonPress(const TouchEvent& event, size_t button);
    bool HandleDrag(const TouchEvent& event);

    void CheckCode();
    void ResetElevator();
    void CheckHelperTutorial();
    void leave(bool saves);
    void putAway();
    void Destroy();

    bool isOpen() const { return groupElevator_.exists(); }

    bool isInElevator_ = false;
    bool isAnimationPlaying_ = false;  // button presses don't count meanwhile
    ElevatorTrip trip_{};
    std::vector<std::string> code_, buttonsPressed_;
    std::array<std::optional<FingerId>, numButtons> pressedBy_;

    Cover cover_;  // for the notepad outside a car
    OnTop place_;  // for the panel in a car, so that a restart ends it
    Scope time_;
    stage::Object groupElevator_, groupButtons_, groupHelper_, title_;
    stage::Object keyScreen_, groupStars_, frame_, buttonCancel_, buttonCommit_;
    std::optional<FingerId> draggedBy_;
    stage::Point dragStart_;
    bool canCancel_ = false, canCommit_ = false, canDrag_ = false;
    CodeColumns columns_;
};
