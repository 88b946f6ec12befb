/*
 * Turns the plan of a place built as a whole into parts of its model. A wall takes two steps:
 * sideOf changes map coordinates into a front with its own left-to-right measure, then build and
 * skirt work in that measure alone. The pieces, newspapers, floors and ceilings are turned parts
 * too, while eyeIn and isAhead relate the plan to the eye.
 */
#include "Whole.h"

#include <algorithm>

#include "Places.h"
#include "Prints.h"
#include "Things.h"

namespace scenery {

Vec eyeIn(const Model& m) {
    return {-dot(m.foot, m.right), m.scene.eye.height, -dot(m.foot, m.away)};
}

bool isAhead(const Model& m, float x, float z, float size) {
    const Vec at = m.toScene({x, 0, z});
    // The limit widens with distance: at size 1, a place 10 ahead may be up to 8.75 to the side.
    return at.z > -size && std::abs(at.x) < 0.75f * std::max(at.z, 0.0f) + 1.25f * size;
}

Side sideOf(const Model& m, float facing, float at, float from, float to, std::vector<Gap> holes) {
    const bool isAcross = facing == toSouth || facing == toNorth;
    const Model front =
        m.part(isAcross ? 0 : at, 0, isAcross ? at : 0, 1, 1, 1, "", {facing, 0, 0});
    if (facing == toSouth || facing == toEast) return {front, from, to, holes};
    // Facing a north or west front, one has west or south on the right, so the measure is
    // mirrored. A wall from 2 to 6 with a hole from 3 to 4 becomes -6 to -2 with a hole from -4 to
    // -3.
    for (Gap& hole : holes) hole = {-hole.x2, hole.y1, -hole.x1, hole.y2};
    return {front, -to, -from, holes};
}

void build(const Side& side, float height, const Material& material) {
    buildWall(side.at, side.from, side.to, height, side.holes, material);
}

Material shiftedWallpaper(Material paper, int ornaments) {
    paper.shift = 0.6f * paper.scale * static_cast<float>(ornaments);
    return paper;
}

void skirt(const Side& side, float height, const Material& material) {
    std::vector<Gap> holes = side.holes;
    // `from` moves right past each door, so they must come in order. A wall from 0 to 5 with a
    // door from 2 to 3 gets boards from 0 to 1.92 and from 3.08 to 5.
    std::ranges::sort(holes, {}, &Gap::x1);
    constexpr float casing = 0.08f;  // around a door
    float from = side.from;
    const auto board = [&](float to) {
        side.at.box((from + to) / 2, 0, -0.02f, to - from, height, 0.03f, material);
    };
    for (const Gap& hole : holes) {
        if (hole.y1 > 0) continue;
        board(hole.x1 - casing);
        from = hole.x2 + casing;
    }
    board(side.to);
}

void put(const Model& m, std::initializer_list<Piece> pieces) {
    for (const Piece& piece : pieces)
        buildInto(m.part(piece.foot.x, piece.foot.y, piece.foot.z, piece.size.x, piece.size.y,
                         piece.size.z, piece.state, {piece.facing, 0, 0}),
                  piece.thing);
}

void layNewspaper(const Model& m, int number, const Vec& foot, float facing, float wide) {
    Model news = m.part(foot.x, foot.y, foot.z, 1, 1, 1, "", {facing, 0, 0})
                     .part(0, 0, 0, wide, wide * 1.33f, 0.01f, "", {0, 90, 0});
    news.image = prints::newspaper(prints::headline(number));
    buildInto(news, "newspaper");
}

void layFloor(const Model& m, float x1, float x2, float z1, float z2, const Material& material) {
    m.part(0, 0, z1, 1, 1, 1, "", {0, 90, 0})
        .panel((x1 + x2) / 2, 0, 0, x2 - x1, z2 - z1, material);
}

void layCeiling(const Model& m, float x1, float x2, float z1, float z2, float height,
                const Material& material) {
    // Tipped the other way than the floor, it starts at z2 and runs back to z1, so that its front
    // faces down.
    m.part(0, height, z2, 1, 1, 1, "", {0, -90, 0})
        .panel((x1 + x2) / 2, 0, 0, x2 - x1, z2 - z1, material);
}

}  // namespace scenery
