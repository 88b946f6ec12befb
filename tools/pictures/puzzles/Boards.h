// Puzzles as they are found in their rooms: the same boards and pieces that a finger then moves.
// Each is drawn once in a run of the program.
#pragma once

#include <memory>
#include <vector>

#include "../Picture.h"

namespace scenery::puzzles {

using Board = std::shared_ptr<const Picture>;

// The house, the train or the rocket, 1 to 3; that one stands upright.
Board toyBlocks(int which, bool areBuilt);
Board gearWall(int hung = 0);  // so many of the gears that lead to the goal
Board ringLock();
Board lightBox();
Board bombWiring();  // without its wires

struct FusePlace {
    bool isUpright;
    int length, row, column;
};
// The electric box's cells without what surrounds them; the red fuse comes first.
Picture fuseBox(const std::vector<FusePlace>& fuses);

}  // namespace scenery::puzzles
