// The pages of the hint viewer: a text, and a picture of the room that it speaks of.
#pragma once

#include <optional>
#include <string>

#include "main/views/RuleNode.h"

// A puzzle's board on the way to its solution.
struct HintBoard {
    enum Puzzle {
        none,
        blocks,  // the board, 1 to 3; 0: what all three ask for
        discs,   // so many hang
        fuses,   // the electric box, 1 to 3
        gears,   // so many hang
        piano,
        rings,  // so many stand right
        stove,
        switches,  // 1: with those to touch
        wires      // so many rows of pegs have theirs
    } puzzle = none;
    int number = 0;
    int page = 1, pages = 1;
};

struct Hint {
    int id;
    int HintDescriptionLanguageID;
    std::string HintImage;  // in "tarnvel/hints/"
    int view;               // the picture shows this room, or its censored twin
    // What differs there from a new game, joined by &&: flags, finds and numbers.
    std::optional<rule::Condition> state = {};
    HintBoard board = {};  // shown instead of the room
    // Another picture, where this holds.
    struct Other {
        rule::Condition when;
        std::string image;
        int view;
        std::optional<rule::Condition> state = {};
    };
    std::optional<Other> other = {};
};
const Hint& hintWithID(int id);
