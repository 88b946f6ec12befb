// Four walls around things of which is known only where the picture shows them. How far away the
// walls are, how high the eye is and how it looks follow from the things' natural sizes.
#pragma once

#include "Places.h"
#include "Standing.h"

namespace scenery {

// Makes all things stand in it.
Space wallsAround(std::vector<Standing>& things, const View& view, const Backdrop& backdrop,
                  Dice& dice);
// `shift` decides where the wall has its stains.
void buildWalls(const Model& model, const Backdrop& backdrop, const Space& space,
                const std::vector<Standing>& things, float shift);

}  // namespace scenery
