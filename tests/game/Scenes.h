// All scenes of the game, for tests that watch or hear each of them to its end.
#pragma once

#include <ostream>

#include "game/GearWall.h"
#include "main/core/Flags.h"
#include "main/game/Game.h"

struct PlayedScene {
    const char* name;
    int view;  // where it begins
    void (*start)();
};
inline void PrintTo(const PlayedScene& scene, std::ostream* out) { *out << scene.name; }

inline void startIntro() {
    game->csIntro();
    application::advance(3000);  // the gears fall
    gearwall::solveIntro();
}

inline const PlayedScene playedScenes[] = {
    {"Opening", 5614, [] { game->csOpening(); }},
    {"Intro", 5616, startIntro},
    {"Operating", 3948, [] { game->csOperating(); }},
    {"Pantry", 4109, [] { game->csPantry(); }},
    {"GirlOfTheHallway", 5621, [] { game->csGirl_Hall1(); }},
    {"Baby", 4204, [] { game->csBaby(); }},
    {"GirlOfTheBabyHall", 4250, [] { game->csGirl_BabyHall(); }},
    {"Bomb", 4294, [] { game->csBomb(); }},
    {"Hangman", 4408, [] { game->csHangman(); }},
    {"HangmanLowering", 4365, [] { game->csHangmanLowering(); }},
    {"LightsOut", 4343, [] { game->csSterile(); }},
    {"GirlOfTheSterileRoom", 4329, [] { game->csGirl_Sterile(); }},
    {"FakeDoor", 4465, [] { game->csAtriumDarkDoor(); }},
    {"Atrium", 4446, [] { game->csAtrium(); }},
    {"Carousel", 4378, [] { game->csCarousel(); }},
    {"CarouselEnding", 4382, [] { game->csCarouselEnding(); }},
    {"DisksAtTheDoor", 4024, [] { game->sancDiskDrop(4024, {flag::showSancDisk1}); }},
    {"ElevatorHalt", 4000, [] { game->ExecuteMoveSequence(4416, true, "red"); }},
};
