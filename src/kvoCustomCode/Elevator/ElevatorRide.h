// The ride from one floor to another: the car in the dark, beams of light that sweep over it faster
// and faster, and the arrival. Once per run of the program, a ride halts on its way.
#pragma once

#include <string>

#include "main/core/Cover.h"
#include "platform/sound/Sound.h"

class ElevatorRide {
  public:
    ElevatorRide();  // fills in Game::ExecuteMoveSequence

  private:
    void ExecuteMoveSequence(int target, bool byCode, const std::string& colour);
    void startLeg(bool isSecond);
    void layCar(bool beamsRise);
    void sweep();
    void check();
    void slowDown();
    void halt();
    void flicker(size_t step);
    void showAttack();
    void arrive();

    Cover cover_;
    int target_ = 0;
    bool isByCode_ = false, halts_ = false, slowsDown_ = false;
    bool hasHangmanHaltHappened_ = false;  // once per run of the program
    std::string elevatorColour_ = "blue";

    stage::Object car_, flash_;
    double from_ = 0, to_ = 0;  // where each sweep of the beams begins and ends
    double sweepTime_ = 0;
    sound::Sound wail_;
    sound::Channel wailChannel_ = 0;
};
