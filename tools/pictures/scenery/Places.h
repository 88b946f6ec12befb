// The areas of the house: what their walls are made of, how large their rooms are, how they are lit.
#pragma once

#include <string>

#include "Model.h"

struct Place {
    Material wall, floor, ceiling;
    float width = 5.2f, height = 3.1f, depth = 4.8f;  // metres
    float floorLevel = 0;                             // under the standing eye
    Vec light{5.5f, 4.6f, 3.4f};
    Vec ambient{0.035f, 0.038f, 0.046f};
    // Small things that every room there has, different from room to room.
    void (*dress)(const Model& room, uint32_t seed) = nullptr;
};

const Place& placeOf(const std::string& area);

// The empty room with its light.
void buildPlace(Scene& scene, const Place& place, uint32_t seed);
