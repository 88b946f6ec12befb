// Pictures of puzzles as players find them in the rooms, with the same boards and pieces that they
// then move. Each is drawn only once per run.
#pragma once

#include <memory>
#include <vector>

#include "../Picture.h"
#include "kvoCustomCode/Puzzles/LightboxBoard.h"

namespace scenery::puzzles {

using Board = std::shared_ptr<const Picture>;

// `which` is 1 for the house, 2 for the train and 3 for the rocket, which stands upright. A solved
// board is drawn in chalk, because blocks of the same size fit in any order.
Board toyBlocks(int which, bool areBuilt);
Board gearWall(int hung = 0);  // with the first `hung` gears of the chain in place
Board ringLock();
Board lightBox();
Board bombWiring();  // without its wires

// For hints: steps toward the solution, or the solution itself.
Picture toyBlocksOnScreen(int which, bool areBuilt);  // here the rocket lies on its side
Picture bombWiring(int rows);                         // this many rows of pegs have their plugs
Picture lightBox(int seated, const std::vector<lightbox::Way>& lit);  // with this many discs
Picture ringLock(int turned);  // its upper part, with this many rings set correctly
Picture stoveDials();
Picture switches(bool areMarked);  // numbers those to touch, in order
Picture pianoSongs();              // one row per song

struct FusePlace {
    bool isUpright;
    int length, row, column;
    bool isFramed = false;
};
// The fuse box's cells without their surroundings. The first fuse is the red one.
Picture fuseBox(const std::vector<FusePlace>& fuses);

}  // namespace scenery::puzzles
