// Makes a picture stutter onto the screen as on a failing picture tube, with a rumble: it trembles
// some thirty times a second, each time a little brighter, jumps twice a second, and is hidden in
// the end. Only the first jump leaves the screen dark for a moment, since more flashes can trigger
// seizures.
#pragma once

#include "platform/sound/Sound.h"
#include "platform/stage/Object.h"
#include "platform/time/Scope.h"

class Glitch {
  public:
    ~Glitch() { end(); }

    // Ends 150 ms before the time is up, or when the picture is gone. A new call replaces the
    // glitch that is running.
    void DoGlitch(const stage::Object& picture, double milliseconds, double bloomStep);

  private:
    void show();
    void jump();
    void playRumble();
    void end();

    stage::Object picture_;
    double jumpsAt_ = 0, endsAt_ = 0, bloomStep_ = 0, bloom_ = 0;
    int blinks_ = 0, jumps_ = 0;
    stage::Point place_;
    Scope time_;
    sound::Sound rumble_;
};
