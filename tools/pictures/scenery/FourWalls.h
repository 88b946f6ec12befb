// Puts four walls around things that are known only by where the picture shows them. How far away
// the walls are, how high the eye is and where its horizon lies follow from the things' natural
// sizes.
#pragma once

#include "Places.h"
#include "Standing.h"

namespace scenery {

// Finds the space, and gives all things their place in it.
Space wallsAround(std::vector<Standing>& things, const View& view, const Backdrop& backdrop,
                  Dice& dice);
// `shift` decides where the walls have their stains.
void buildWalls(const Model& model, const Backdrop& backdrop, const Space& space,
                const std::vector<Standing>& things, float shift);

}  // namespace scenery
