// The pages of the hint viewer: each has a text and a picture of the room that it is about.
#pragma once

#include <optional>
#include <string>

#include "main/views/RuleNode.h"

// A puzzle's board on the way to its solution. What `number` means depends on the puzzle.
struct HintBoard {
    enum Puzzle {
        none,
        blocks,  // the board, 1 to 3; 0: the drawings on all three
        discs,   // how many hang in place
        fuses,   // the electric box, 1 to 3
        gears,   // how many hang in place
        piano,
        rings,  // how many are turned the right way
        stove,
        switches,  // 1: those to touch are marked
        wires      // how many rows of pegs have their plugs
    } puzzle = none;
    int number = 0;
    int page = 1, pages = 1;
};

struct Hint {
    int id;
    int HintDescriptionLanguageID;
    std::string HintImage;  // in "tarnvel/hints/"
    int view;               // the picture shows this room, or its censored twin
    // How that room differs from a new game: flags, found items and numbers, joined by &&.
    std::optional<rule::Condition> state = {};
    HintBoard board = {};  // shown instead of the room
    // Another picture, shown if this condition holds.
    struct Other {
        rule::Condition when;
        std::string image;
        int view;
        std::optional<rule::Condition> state = {};
    };
    std::optional<Other> other = {};
};
const Hint& hintWithID(int id);
