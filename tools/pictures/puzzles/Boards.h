// Puzzles as they are found in their rooms: the same boards and pieces that a finger then moves.
// Each is drawn once in a run of the program.
#pragma once

#include <memory>
#include <vector>

#include "../Picture.h"
#include "kvoCustomCode/Puzzles/LightboxBoard.h"

namespace scenery::puzzles {

using Board = std::shared_ptr<const Picture>;

// The house, the train or the rocket, 1 to 3; that one stands upright. What is built is drawn in
// chalk, as blocks of one size fit in any order.
Board toyBlocks(int which, bool areBuilt);
Board gearWall(int hung = 0);  // so many of the gears that lead to the goal
Board ringLock();
Board lightBox();
Board bombWiring();  // without its wires

// What hints show: the way to the solution, or the solution.
Picture toyBlocksOnScreen(int which, bool areBuilt);  // the rocket lies on its side there
Picture bombWiring(int rows);                         // so many rows of pegs have their plugs
Picture lightBox(int seated, const std::vector<lightbox::Way>& lit);  // so many discs hang
Picture ringLock(int turned);  // its upper part, with so many rings as they must stand
Picture stoveDials();
Picture switches(bool areMarked);  // those to touch, in their order
Picture pianoSongs();              // a row each

struct FusePlace {
    bool isUpright;
    int length, row, column;
    bool isFramed = false;
};
// The electric box's cells without what surrounds them; the red fuse comes first.
Picture fuseBox(const std::vector<FusePlace>& fuses);

}  // namespace scenery::puzzles
