// All scenes, puzzles, terminals and rides of the game as they are played, for tests that watch or
// hear each of them to its end.
#pragma once

#include <functional>
#include <ostream>
#include <string>
#include <vector>

#include "main/core/Flag.h"
#include "main/core/ItemList.h"

struct PlayedScene {
    std::string name;            // that of its entry in Game, and which one
    int view;                    // where it begins
    std::function<void()> play;  // starts it, and does what it asks of the player

    // In its room, what starts it, too. Tests interrupt those that have one.
    struct Tap {
        double x = 0, y = 0;
        std::vector<BoolFlag> needs = {};
        std::vector<ItemId> holds = {};
    } tap = {};

    // Those that play by themselves, with rides and surges.
    static const std::vector<PlayedScene>& scenes();
    // Puzzles and devices, worked by a finger that is faster than any player's.
    static const std::vector<PlayedScene>& puzzles();

    // Until nothing lies over the view any more, or the game has ended and its menu is there.
    void playToItsEnd(const std::function<void()>& onFrame) const;
};
inline void PrintTo(const PlayedScene& scene, std::ostream* out) { *out << scene.name; }
