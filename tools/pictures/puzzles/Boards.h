// Puzzles as they are found in their rooms: the same boards and pieces that a finger then moves.
// Each is drawn once in a run of the program.
#pragma once

#include <memory>

#include "../Picture.h"

namespace scenery::puzzles {

using Board = std::shared_ptr<const Picture>;

// The house, the train or the rocket, 1 to 3; that one stands upright.
Board toyBlocks(int which, bool areBuilt);
Board gearWall();
Board ringLock();
Board lightBox();
Board bombWiring();  // without its wires

}  // namespace scenery::puzzles
