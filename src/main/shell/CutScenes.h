// Stories told in still pictures, each with a line of text; a tap moves on. The game has none as
// shipped: its own scenes are in kvoCustomCode/Cutscenes.
#pragma once

#include <string>
#include <vector>

#include "main/core/Cover.h"

class CutScenes {
  public:
    struct Slide {
        int cutscene;  // the cutscene that it belongs to
        std::string background;
        int message;
        bool twoLinesNeeded = false;
        std::string musicToPlay = {};  // from this slide on
    };
    std::vector<Slide> content;
    int introID = 0;  // the one that precedes the game; 0: none
    bool playIntroAtEachLoad = false;

    static constexpr double fadeTimePerScene = 2000;

    void cutScenesShow(int id);
    void cutScenesShowIntro();
    bool isPlayIntro() const;
    bool cutScenesIsPlaying() const { return cover_.isOpen(); }

  private:
    void load(const Slide& slide);
    void showNext();
    void handleTap();

    struct Loaded {
        stage::Object picture, bar, text;
        std::string music;
    };
    std::vector<Loaded> loaded_;
    size_t shown_ = 0;
    bool isFading_ = false;  // taps are ignored during a fade
    Cover cover_;
};
