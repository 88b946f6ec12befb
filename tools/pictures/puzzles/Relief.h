// Things that lie flat before the eye, as on the boards of puzzles: plates with an outline, a
// height and a material go in, a picture lit from the upper left comes out.
//
//     relief(1280, 720, {{box(640, 360, 1280, 720), 0, wood}, {circle(640, 360, 90), 12, brass}})
#pragma once

#include <functional>
#include <vector>

#include "../Picture.h"
#include "../camera/Material.h"

namespace scenery {

// How far a point lies outside of it, in pixels; negative inside.
using Outline = std::function<float(float x, float y)>;
Outline circle(float x, float y, float radius);
Outline box(float x, float y, float width, float height, float corner = 0);  // about (x, y)
Outline polygon(const std::vector<Vec>& corners);  // in order; it may have inner corners
Outline turned(const Outline& outline, float x, float y, float degrees);  // about (x, y)
Outline both(const Outline& one, const Outline& other);
Outline without(const Outline& outline, const Outline& hole);

struct Plate {
    Outline outline;
    float height;  // of its face above the picture, in pixels; what lies lower is sunk in
    Material material;
    float edge = 2;   // how wide it is rounded off
    float grain = 0;  // degrees by which its pattern is turned
    float stain = 0;  // 0 to 1: it only soaks into what lies there, this much, and has no height
};

struct ReliefLight {
    // Things that turn in the game are lit from all sides; else the light would turn with them.
    bool isEven = false;
    float strength = 1;
    float falloff = 0;           // how much darker the corners are than the middle, 0 to 1
    float pixelsPerMetre = 700;  // of the materials' patterns
};

// Where there is no plate the picture is clear.
Picture relief(int width, int height, const std::vector<Plate>& plates,
               const ReliefLight& light = {});

// Puts a picture's middle there on another one, turned by so many degrees clockwise.
void lay(Picture& board, const Picture& piece, double x, double y, double degrees = 0,
         double scale = 1);

}  // namespace scenery
