// Plays scenes that are just a series of pictures. What each shows is data (SlideShows.cpp).
#pragma once

#include <vector>

#include "kvoCustomCode/Cutscenes/Scene.h"
#include "platform/sound/Sound.h"

struct Slide {
    enum Way {
        flash,   // lit by a flash that dies down over half the time
        fade,    // fades in
        glitch,  // flickers and grows
    };
    Way way;
    const char* file;  // in the scenes' folder; nullptr: the view as it is, without the interface
    double milliseconds;
    double wait = 0;    // black before it
    double fadeIn = 1;  // for Slide::fade; `milliseconds` count from its end
};

struct SlideShow {
    const char* subject;  // begins its lines in the log
    const char* sound;    // plays with the first slide; all sounds are given as paths
    const char* hit;      // plays with each slide that has a file; may be nullptr
    const char* lastHit;  // plays with the last one instead
    bool hitsEndEachOther = false;
    std::vector<Slide> slides;
    double endPause, fadeOut;
    int story, afterwards;  // lists of rules, as a scene ends with them (Scene.h)
    int beginning = -1;     // rules whose outcome is saved before the first slide
};

class SlideShowPlayer {
  public:
    explicit SlideShowPlayer(SlideShow show) : show_(std::move(show)), scene_(show_.subject) {}

    void play();

  private:
    void next();
    void present(const Slide& slide, bool isLast);
    void end();

    const SlideShow show_;
    Scene scene_;
    size_t shown_ = 0;
    sound::Sound hit_;
};
