// Draws things that lie flat in front of the viewer, such as puzzle boards: plates with an outline,
// a height and a material go in, a picture lit from the upper left comes out.
//
//     relief(1280, 720, {{box(640, 360, 1280, 720), 0, wood}, {circle(640, 360, 90), 12, brass}})
#pragma once

#include <functional>
#include <vector>

#include "../Picture.h"
#include "../camera/Material.h"

namespace scenery {

// How far a point lies outside a shape, in pixels; negative inside.
using Outline = std::function<float(float x, float y)>;
Outline circle(float x, float y, float radius);
Outline box(float x, float y, float width, float height, float corner = 0);  // centered at (x, y)
Outline polygon(const std::vector<Vec>& corners);  // in order; it may be concave
Outline turned(const Outline& outline, float x, float y, float degrees);  // around (x, y)
Outline unionOf(const Outline& one, const Outline& other);
Outline without(const Outline& outline, const Outline& hole);

struct Plate {
    Outline outline;
    float height;  // of its face in pixels; if lower than the plate beneath, it is a recess
    Material material;
    float edge = 2;   // width of its rounded edge
    float grain = 0;  // degrees by which its pattern is turned
    float stain = 0;  // 0 to 1: it only colors what is there, this strongly, and has no height
};

struct ReliefLight {
    // For things that turn in the game: lights them evenly from the front. Any other light would
    // turn with them.
    bool isEven = false;
    float strength = 1;
    float falloff = 0;           // how much darker the corners are than the middle, 0 to 1
    float pixelsPerMetre = 700;  // scale of the materials' patterns
};

// Where there is no plate, the picture is transparent.
Picture relief(int width, int height, const std::vector<Plate>& plates,
               const ReliefLight& light = {});

// Lays a picture on another, with its middle at (x, y) and turned clockwise.
void lay(Picture& board, const Picture& piece, double x, double y, double degrees = 0,
         double scale = 1);

}  // namespace scenery
