// Plays scenes that are runs of pictures. What a scene shows is data (SlideShows.cpp).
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
    const char* file;  // of the scenes' folder; nullptr: the view as it is, without the interface
    double milliseconds;
    double wait = 0;    // black before it
    double fadeIn = 1;  // of Slide::fade; before the time begins
};

struct SlideShow {
    const char* subject;  // of its lines in the log
    const char* sound;    // with the first slide; sounds are paths
    const char* hit;      // with each picture of the folder; may be nullptr
    const char* lastHit;  // with the last one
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
