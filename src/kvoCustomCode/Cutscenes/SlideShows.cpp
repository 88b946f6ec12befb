#include "kvoCustomCode/Cutscenes/SlideShows.h"

#include "main/game/Game.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

// The dining room goes dark.
SlideShow pantry() {
    return {
        .subject = "PANTRY CUTSCENE",
        .sound = "gameaudio/pantryCutscene.mp3",
        .hit = "gameaudio/Cinematic_Hit_016.mp3",
        .lastHit = "gameaudio/Cinematic_Hit_092.mp3",
        .slides =
            {
                {Slide::glitch, "CUTSCENE_PANTRY_1_1Uncensored.jpg", 1500},
                {Slide::flash, "CUTSCENE_PANTRY_1_3Uncensored.jpg", 350},
                {Slide::flash, "CUTSCENE_PANTRY_1_4Uncensored.jpg", 100},
                {Slide::flash, "CUTSCENE_PANTRY_1_5Uncensored.jpg", 1000},
                {Slide::flash, "CUTSCENE_PANTRY_1_6Uncensored.jpg", 150},
                {Slide::flash, "CUTSCENE_PANTRY_1_7Uncensored.jpg", 350},
                {Slide::flash, "CUTSCENE_PANTRY_1_8Uncensored.jpg", 1500},
                {Slide::fade, "CUTSCENE_PANTRY_1_2Uncensored.jpg", 1, 1000},
            },
        .endPause = 100,
        .fadeOut = 300,
        .story =
            keep({nextMusicLevel(), set(inDarkDiningRoom), call(&Game::doDarkDust), arrive(4126)}),
        .afterwards = keep({message(9972), redraw()}),
    };
}

}  // namespace

SlideShows::SlideShows() : pantry_(pantry()) {
    game->csPantry = [this] { pantry_.play(); };
}
