// Plays each of the game's scenes, puzzles, terminals and rides, for tests that watch or hear it to
// its end.
#pragma once

#include <functional>
#include <ostream>
#include <string>
#include <vector>

#include "main/core/Flag.h"
#include "main/core/ItemList.h"

struct PlayedScene {
    std::string name;            // its entry in Game, and which one of several
    int view;                    // where it begins
    std::function<void()> play;  // starts it, and does what it asks of the player

    // The tap in its room that starts it as well. Tests interrupt the scenes that have one.
    struct Tap {
        double x = 0, y = 0;
        std::vector<BoolFlag> needs = {};
        std::vector<ItemId> holds = {};
    } tap = {};

    // Scenes that play by themselves, including rides and surges.
    static const std::vector<PlayedScene>& scenes();
    // Puzzles and devices, worked by a finger that is faster than any player's.
    static const std::vector<PlayedScene>& puzzles();

    // Plays it until nothing covers the view anymore, or the game has ended and shows its menu.
    void playToItsEnd(const std::function<void()>& onFrame) const;
};
inline void PrintTo(const PlayedScene& scene, std::ostream* out) { *out << scene.name; }
