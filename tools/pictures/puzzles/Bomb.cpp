// The board behind the bomb's panel. Printed traces lead from each peg to a part in the color of
// the wire that belongs there.
#include "../camera/Noise.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/BombBoard.h"

using namespace scenery;

namespace {

const Material resin{.color = {0.018f, 0.060f, 0.032f}, .shine = 0.45f};
const Material trace{.color = {0.040f, 0.115f, 0.055f}, .shine = 0.5f};
const Material copper{
    .color = {0.34f, 0.16f, 0.06f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material brass{
    .color = {0.30f, 0.20f, 0.07f}, .pattern = Pattern::metal, .shine = 0.75f, .isMetal = true};
const Material steel{
    .color = {0.17f, 0.175f, 0.18f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material black{.color = {0.016f, 0.016f, 0.018f}, .shine = 0.45f};
const Material dark{.color = {0.006f, 0.006f, 0.007f}, .shine = 0.2f};
const Material ink{.color = {0.42f, 0.42f, 0.38f}};
const Material grime{.color = {0.012f, 0.010f, 0.008f}};

Material insulation(WireColour wire) {
    // The wire's numeric value is the index, so the order must match WireColour. The empty first
    // entry belongs to value 0.
    constexpr Vec colours[] = {{},
                               {0.022f, 0.050f, 0.42f},
                               {0.50f, 0.49f, 0.45f},
                               {0.014f, 0.22f, 0.022f},
                               {0.42f, 0.012f, 0.010f}};
    return {.color = colours[static_cast<int>(wire)], .shine = 0.55f};
}

struct Peg {
    float x, y;
    WireColour wire;
};
std::vector<Peg> allPegs() {
    std::vector<Peg> all;
    for (const auto& [x, y, wanted] : bombBoard::pegs)
        all.push_back({static_cast<float>(x), static_cast<float>(y), wanted});
    return all;
}

Outline line(const std::vector<Vec>& points, float width) {
    return [=](float x, float y) {
        // The result is the distance to the nearest segment less half the width: 2 pixels beside a
        // line of width 6 gives -1, which is inside. Clamping `along` rounds the ends and joints.
        // Neighboring points must differ, or the division is by 0; fewer than two points draw
        // nothing.
        float nearest = 1e9f;
        for (size_t i = 0; i + 1 < points.size(); ++i) {
            const Vec side = points[i + 1] - points[i], way = Vec{x, y} - points[i];
            const float along = std::clamp(dot(way, side) / dot(side, side), 0.0f, 1.0f);
            nearest = std::min(nearest, length(way - side * along));
        }
        return nearest - width / 2;
    };
}

Picture board() {
    const std::vector<Peg> pegs = allPegs();
    std::vector<Plate> plates{{box(640, 360, 1400, 800), 0, steel, 0}};
    // Leaves a steel frame of (1280 - 1236) / 2 = 22 pixels. The resin is 10 high and the traces
    // are 11, so they rise just above it.
    plates.push_back({box(640, 360, 1236, 676, 14), 10, resin, 3});
    auto part = [&](const Outline& outline, float height, const Material& material, float edge) {
        plates.push_back({outline, height, material, edge});
    };
    // Traces run from each peg toward the middle, around a 45-degree corner, into a chip.
    for (const Peg& peg : pegs) {
        const bool isUpper = peg.y < 360;
        const float inwards = isUpper ? 1.0f : -1.0f;
        const float side = peg.x < 800 ? 1.0f : -1.0f;
        for (float off : {-14.0f, 0.0f, 14.0f}) {
            // A peg without a wire gets only the middle one of the three traces.
            if (peg.wire == WireColour::none && off != 0) continue;
            // The trace on the side of the turn bends first: with side = 1, off = 14 turns after
            // 136 pixels and off = -14 after 164. If all turned at the same height, the gaps would
            // narrow on the slant.
            part(line({{peg.x + off, peg.y},
                       {peg.x + off, peg.y + inwards * (150 - side * off)},
                       {peg.x + off + side * 34, peg.y + inwards * (184 - side * off)},
                       {peg.x + off + side * 34, 360}},
                      6),
                 11, trace, 1);
        }
    }
    for (float y : {330.0f, 360.0f, 390.0f})
        part(line({{90, y}, {420, y}, {450, y + 10}, {1190, y + 10}}, 6), 11, trace, 1);

    // Chips, coils and cans between the rows.
    auto chip = [&](float x, float y, float width, float height) {
        // One leg for each full 22 pixels, centered as a group: a width of 150 gives 6 legs, from
        // 55 left to 55 right of the middle. Being 26 longer than the body, they stick out by 13
        // above and below it.
        const int legs = static_cast<int>(width / 22);
        for (int i = 0; i < legs; ++i) {
            const float at = x + (static_cast<float>(i) + 0.5f - static_cast<float>(legs) / 2) * 22;
            part(box(at, y, 9, height + 26, 2), 15, steel, 2);
        }
        part(box(x, y, width, height, 4), 30, black, 4);
        part(circle(x - width / 2 + 14, y, 6), 27, dark, 2);
    };
    chip(560, 365, 150, 64);
    chip(880, 365, 190, 64);
    chip(1095, 365, 110, 64);
    for (float x : {720.0f, 752.0f}) {
        part(circle(x, 365, 15), 46, steel, 5);
        part(box(x, 365, 18, 2), 44, dark, 0.5f);
        part(box(x, 365, 2, 18), 44, dark, 0.5f);
    }

    // The bomb proper, on the left: charge, battery and fuse.
    for (int i = 0; i < 3; ++i) {
        // The three sticks span 68 to 248 altogether, so the black bands, 200 wide around 158,
        // reach 10 pixels past them on both sides.
        const float x = 96 + 62 * static_cast<float>(i);
        part(box(x, 210, 56, 300, 10), 60,
             {.color = {0.20f, 0.075f, 0.040f}, .pattern = Pattern::paper, .shine = 0.15f}, 26);
    }
    for (float y : {120.0f, 300.0f}) part(box(158, y, 200, 26, 3), 68, black, 5);
    part(box(350, 215, 96, 190, 8), 50, {.color = {0.36f, 0.22f, 0.03f}, .shine = 0.4f}, 12);
    part(box(350, 285, 96, 50, 8), 51, black, 12);
    for (float x : {330.0f, 370.0f}) part(circle(x, 112, 11), 56, brass, 5);

    for (const Peg& peg : pegs) {
        // Points away from the board's middle. The coil below subtracts it and so sits on the
        // inner side of the peg, over the traces.
        const float outwards = peg.y < 360 ? -1.0f : 1.0f;
        plates.push_back(
            {without(circle(peg.x, peg.y, 40), circle(peg.x, peg.y, 36)), 0, ink, 0, 0, 0.9f});
        part(circle(peg.x, peg.y, 27), 13, copper, 2);
        if (peg.wire == WireColour::none) continue;
        // A coil in the wire's color next to it.
        const float y = peg.y - outwards * 78;
        part(box(peg.x, y, 74, 7), 20, steel, 3);
        // Takes its color from the same function as the wires and plugs, so that players can match
        // them.
        part(box(peg.x, y, 52, 26, 10), 34, insulation(peg.wire), 11);
        for (float x : {-26.0f, 26.0f}) part(box(peg.x + x, y, 10, 30, 4), 35, black, 4);
    }
    const Outline dirt = [](float x, float y) {
        return 50 * (clouds(x * 0.005f, y * 0.005f) + 0.3f * clouds(x * 0.04f, y * 0.04f) - 0.62f);
    };
    plates.push_back({dirt, 0, grime, 0, 0, 0.45f});
    for (float x : {40.0f, 1240.0f}) {
        for (float y : {40.0f, 680.0f}) {
            part(circle(x, y, 13), 18, steel, 6);
            // Using x + y as the angle turns the slots of the four screws in different directions.
            part(turned(box(x, y, 20, 3), x, y, x + y), 14, dark, 0.5f);
        }
    }
    return relief(1280, 720, plates, {.falloff = 0.6f});
}

Picture peg() {
    return relief(36, 36, {{circle(18, 18, 15), 22, brass, 9}, {circle(18, 18, 5), 19, dark, 2}});
}

// One piece of a wire. Its middle is hinged to the end of the piece before it, so it begins there,
// with a round end that closes the gaps when the wire bends.
Picture piece(WireColour wire) {
    constexpr int width = 40, height = 14;
    // The body runs from -20 to 60, past both sides of the picture, so its rounded edge shows only
    // along the length.
    Picture picture =
        relief(width, height, {{box(20, 7, 80, 13), 14, insulation(wire), 7}}, {.isEven = true});
    // Spans 13 to 47 with corners of radius 7, so its left end is a half circle around x = 20, the
    // picture's middle and the hinge. The right end lies beyond the picture, which leaves that
    // side straight.
    const Outline ends = box(30, 7, 34, height, 7);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            if (ends(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) > 0)
                picture.at(x, y)[3] = 0;
        }
    }
    return picture;
}

// A ring that hangs over a peg, crimped to a sleeve; the wire comes out on the right.
Picture plug(WireColour wire) {
    constexpr float y = 32;
    // The eye's center is tied to `fromEye` in bombWiring: the picture is 120 wide, so its middle
    // is at 60, and 60 - 23 = 37. Change both together, or the plugs miss their pegs.
    const Outline eye = without(circle(23, y, 22), circle(23, y, 12));
    return relief(120, 64,
                  {{unionOf(eye, box(52, y, 24, 18)), 12, brass, 4},
                   {box(64, y, 22, 26, 4), 20, brass, 6},
                   {box(92, y, 50, 30, 9), 26, insulation(wire), 12},
                   {box(82, y, 3, 30), 22, grime, 1},
                   {box(90, y, 3, 30), 22, grime, 1},
                   {box(98, y, 3, 30), 22, grime, 1}},
                  {.isEven = true});
}

}  // namespace

scenery::puzzles::Board scenery::puzzles::bombWiring() {
    // Initialized once, even if several threads arrive together, so all callers share one picture.
    // It is const; whoever wants to draw on it needs a copy, as bombWiring(int) makes.
    static const Board found = [] {
        Picture picture = board();
        for (const Peg& each : allPegs()) lay(picture, peg(), each.x, each.y);
        return std::make_shared<const Picture>(picture);
    }();
    return found;
}

// The wires come in from outside the board, so that the colors beside the pegs stay visible.
Picture scenery::puzzles::bombWiring(int rows) {
    constexpr double fromEye = 37;  // to the middle of a plug's picture
    Picture picture = *bombWiring();
    for (const Peg& each : allPegs()) {
        const bool isUpper = each.y < 360;
        // With `rows` at 1 only the upper pegs get plugs; from 2 on the lower ones do too.
        if (each.wire == WireColour::none || (!isUpper && rows < 2)) continue;
        // The wire leaves the plug on its right, so -90 points it up and 90 points it down. Moving
        // the plug outward by `fromEye` brings its eye back onto the peg.
        lay(picture, plug(each.wire), each.x, each.y + (isUpper ? -fromEye : fromEye),
            isUpper ? -90 : 90);
    }
    return picture;
}

void addBomb(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> draw) {
        jobs.push_back(puzzlePicture("Bomb/" + name, std::move(draw)));
    };
    // This picture shows the board without pegs, which have their own file; bombWiring lays the
    // two together.
    add("Screenshot_Bomb_Circuit.jpg", board);
    add("peg.png", peg);
    // `none` is left out, because a peg without a wire needs neither a piece nor a plug.
    for (WireColour wire :
         {WireColour::blue, WireColour::white, WireColour::green, WireColour::red}) {
        const std::string name = bombBoard::nameOf(wire);
        add("wire_" + name + ".png", [=] { return piece(wire); });
        add("wire_end_" + name + ".png", [=] { return plug(wire); });
    }
}
