// Makes a picture stutter onto the screen like a failing picture tube, with a rumble: it blinks,
// each time a little moved, turned and brighter, and is hidden in the end.
#pragma once

#include "platform/sound/Sound.h"
#include "platform/stage/Object.h"
#include "platform/time/Scope.h"

class Glitch {
  public:
    ~Glitch() { end(); }

    // Ends 150 ms before the time, or when the picture is gone. A second one takes the place of the
    // first.
    void DoGlitch(const stage::Object& picture, double milliseconds, double bloomStep);

  private:
    void show();
    void hide();
    void playRumble();
    void end();

    stage::Object picture_;
    double endsAt_ = 0, bloomStep_ = 0, bloom_ = 0;
    int blinks_ = 0;
    Scope time_;
    sound::Sound rumble_;
};
