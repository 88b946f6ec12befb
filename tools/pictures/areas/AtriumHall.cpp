/*
 * Builds the parts of the hall that night and day share, each by a function that the two areas can
 * call on its own. All of them expect a model with its origin at the table and place their parts
 * by the constants in the header, so a changed constant moves everything that refers to it.
 * Coordinates written as plain numbers don't follow and have to be adjusted by hand. Where a
 * Naming stands at the top of a function, all that is built until its end gets that name,
 * including what buildInto() adds.
 */
#include "AtriumHall.h"

#include "UpperRooms.h"

namespace scenery::atriumHall {

using namespace stuff;

namespace {

// A border around the whole floor, one tile wide: dark marble between strips of brass, with a star
// in each corner.
void inlay(const Model& m) {
    constexpr float tile = 0.44f, brassWide = 0.028f;
    // The border lies on whole tiles, counted from x = 0 and from the southern wall. Its inner
    // edges are at x = -9.24 and 9.68 and at z = -6.28 and 6.48.
    constexpr float x1 = -21 * tile, x2 = 22 * tile, z1 = south + 3 * tile, z2 = south + 32 * tile;
    // The marble lies 1.5 mm above the floor and the brass 1 mm above the marble, as surfaces at
    // the same height would compete for the same pixels.
    const Model floor = m.part(0, 0.0015f, 0, 1, 1, 1), above = m.part(0, 0.0025f, 0, 1, 1, 1);
    const Material dark{{0.030f, 0.050f, 0.040f}, Pattern::marble, 1, 0.55f};
    // These two strips include the corners. The other two end at them, so that nothing overlaps.
    for (float z : {z1 - tile, z2}) layFloor(floor, x1 - tile, x2 + tile, z, z + tile, dark);
    for (float x : {x1 - tile, x2}) layFloor(floor, x, x + tile, z1, z2, dark);
    // Brass runs along the inner edge of the border (0) and along the outer one (one tile further
    // out).
    for (float out : {0.0f, tile}) {
        for (float z : {z1 - out, z2 + out})
            layFloor(above, x1 - out, x2 + out, z - brassWide / 2, z + brassWide / 2, brass(0.5f));
        for (float x : {x1 - out, x2 + out})
            layFloor(above, x - brassWide / 2, x + brassWide / 2, z1 - out, z2 + out, brass(0.5f));
    }
    std::vector<Flat> star;
    for (int i = 0; i < 16; ++i) {
        // Long and short points alternate, which makes a star with eight rays. The long ones reach
        // 0.46 of a tile from the middle, so they stay just inside the corner tile.
        const float turn = static_cast<float>(i) * pi / 8, r = tile * (i % 2 ? 0.2f : 0.46f);
        star.push_back({r * sine(turn), r * cosine(turn)});
    }
    for (float x : {x1 - tile / 2, x2 + tile / 2})
        for (float z : {z1 - tile / 2, z2 + tile / 2})
            m.part(x, 0.002f, z, 1, 1, 1, "", {0, 90, 0}).plate({}, star, 0.002f, brass(0.9f));
}

}  // namespace

void buildWalls(const Model& m, const Material& wall, const std::vector<Gap>& eastern,
                const std::string& elevator) {
    const float wide = east - west, deep = north - south, middle = (east + west) / 2;
    // Tilted by 90 degrees, the panel lies flat, and its height runs from the southern wall to the
    // northern one. The ceiling below is tilted the other way and starts in the north.
    m.part(0, 0, south, 1, 1, 1, "", {0, 90, 0})
        .panel(middle, 0, 0, wide, deep, {{0.40f, 0.385f, 0.34f}, Pattern::checker, 1.1f, 0.55f});
    inlay(m);
    m.part(0, high, north, 1, 1, 1, "", {0, -90, 0})
        .panel(middle, 0, 0, wide, deep, {{0.30f, 0.29f, 0.26f}, Pattern::panelling});
    // `lift` is 1.3 m wide around x = -8 and 2.3 m high, just like the elevator built into it at
    // the end. Change them together.
    const Gap lift{-8.65f, 0, -7.35f, 2.3f}, stairsUp{-3.3f, 0, -1.9f, 2.4f},
        others{0.5f, 0, 1.9f, 2.4f};
    // Spans x from 9.4 to 10.9 and starts at the upper floor. buildDoorwayUpstairs() repeats this
    // width and height.
    const Gap room{doorUpstairs - 0.75f, upstairs, doorUpstairs + 0.75f, upstairs + 2.4f};
    buildWall(m.part(0, 0, north, 1, 1, 1), west, east, high, {lift, stairsUp, room}, wall);
    // This wall is turned around, so its x runs west. `room` is mirrored here, from 9.4 to 10.9
    // into -10.9 to -9.4, while `others` is already written in the wall's own direction and lies
    // at x = -1.9 to -0.5 in the hall.
    buildWall(m.part(0, 0, south, 1, 1, 1, "", {toNorth, 0, 0}), -east, -west, high,
              {others, {-room.x2, room.y1, -room.x1, room.y2}}, wall);
    buildWall(m.part(west, 0, 0, 1, 1, 1, "", {toEast, 0, 0}), south, north, high, {}, wall);
    // Runs from north to south, hence the negated ends. The holes in `eastern` must be measured
    // the same way.
    buildWall(m.part(east, 0, 0, 1, 1, 1, "", {toWest, 0, 0}), -north, -south, high, eastern, wall);
    buildInto(m.part(-8, 0, north, 1.3f, 2.3f, 0.08f, elevator), "elevator");
}

void buildDoorwayUpstairs(const Model& m, bool isNorth, const Material& wall) {
    const Model way =
        isNorth ? m.part(doorUpstairs, upstairs, north, 1.5f, 2.4f, 3)
                : m.part(doorUpstairs, upstairs, south, 1.5f, 2.4f, 3, "", {toNorth, 0, 0});
    way.recess(0, 0, 1.5f, UpperRooms::tall, 3, wall, wall);  // as high as what is behind it
    // The posts are 0.16 m wide and centered at 0.83 m, so they begin exactly at the edge of the
    // opening, at 0.75 m. The lintel reaches a little beyond them.
    for (float x : {-0.83f, 0.83f}) way.box(x, 0, -0.06f, 0.16f, 2.5f, 0.08f, marble(1.1f));
    way.box(0, 2.4f, -0.08f, 1.9f, 0.16f, 0.1f, marble(1.1f));
}

Model pictureField(const Model& m) {
    // One centimeter in front of the wall, so that the two surfaces don't coincide.
    return m.part(west + 0.01f, 1.3f, 0.45f, 2.6f, 2.0f, 0.03f, "", {toEast, 0, 0});
}

void buildPictureField(const Model& m, const Material& silk) {
    const Naming naming(m, "large picture");
    const Model field = pictureField(m);
    field.panel(0, 0, -0.004f, field.width, field.height, silk);
    // The frame repeats the field's size of 2.6 by 2.0 m from pictureField(). Its bars are
    // centered on the edges, and the horizontal ones are longer by one bar's width, 2.69 m, to
    // fill the corners.
    for (float side : {-0.5f, 0.5f})
        field.box(side * 2.6f, 0, -0.04f, 0.09f, 2.0f, 0.04f, gold(1.4f));
    for (float y : {-0.04f, 1.96f}) field.box(0, y, -0.04f, 2.69f, 0.09f, 0.04f, gold(1.4f));
}

void buildWallLamps(const Model& m, const std::string& state) {
    for (float z : wallLamps)
        if (isAhead(m, east, z))
            buildInto(m.part(east, 1.62f, z, 0.3f, 0.48f, 0.2f, state, {toWest, 0, 0}),
                      "wall lamp");
}

void buildFloorDial(const Model& m) {
    const Naming naming(m, "floor dial");
    // The floor is a dial, and the lock stands where its hands would turn.
    for (float r : {3.1f, 3.6f}) m.ring({0, 0.002f, 0}, {0, 1, 0}, r, 0.02f, brass(0.5f));
    // Twelve marks join the two rings, starting in the north. Every third one is thicker, as for
    // 12, 3, 6 and 9 o'clock.
    for (int i = 0; i < 12; ++i) {
        const float turn = static_cast<float>(i) * pi / 6;
        const Vec way{sine(turn), 0, cosine(turn)};
        m.rod(way * 3.1f, way * 3.6f, i % 3 ? 0.015f : 0.025f, brass(0.5f));
    }
}

namespace {

// Built coarsely: it has many balusters, and they are only seen from afar.
void rail(const Model& m, float length) {
    // The first baluster stands 0.14 m from the end, the others follow every 0.3 m: a rail of 3 m
    // gets ten. They reach 1 cm into the bars below and above, which leaves no gap.
    for (float x = 0.14f - length / 2; x < length / 2; x += 0.3f) {
        m.lathe({x, 0.06f, 0.1f}, {{0.055f, 0}, {0.06f, 0.28f}, {0.025f, 0.6f}, {0.05f, 0.8f}},
                marble(1.1f), 6);
    }
    m.box(0, 0, 0.02f, length, 0.07f, 0.16f, marble());
    m.box(0, 0.85f, 0, length, 0.09f, 0.2f, marble(1.1f));
}

}  // namespace

void buildGalleries(const Model& m) {
    const Naming naming(m, "gallery");
    // In the east the gallery is as deep as a room, and a tongue without a rail juts out over the
    // hall.
    constexpr float edge = galleryEdge, tip = tongueTip, half = halfTongue;
    // The narrow galleries in the north and south run from the western wall to the edge of the
    // eastern one, 19 m. Both are built by the same code; the southern one is turned around, so
    // that its rail faces the hall, too.
    const float wide = edge - west, middle = (edge + west) / 2;
    for (const Model& side :
         {m.part(middle, upstairs - 0.25f, north - 0.8f, 1, 1, 1),
          m.part(middle, upstairs - 0.25f, south + 0.8f, 1, 1, 1, "", {toNorth, 0, 0})}) {
        side.box(0, 0, 0, wide, 0.25f, 0.8f, marble());
        rail(side.part(0, 0.25f, 0, 1, 1, 1), wide);
        for (float x = 1.2f - wide / 2; x < wide / 2; x += 2.4f)
            side.lathe({x, -0.45f, 0.66f},
                       {{0.03f, 0}, {0.1f, 0.15f}, {0.12f, 0.3f}, {0.26f, 0.45f}}, marble(0.8f), 8);
    }
    // All slabs end at the height `upstairs`, whatever their thickness, so the floor is level.
    m.box((edge + east) / 2, upstairs - 0.25f, south, east - edge, 0.25f, north - south, marble());
    // Thinner than the gallery, whose edge is seen to run on below it.
    m.box((edge + tip) / 2, upstairs - 0.13f, tongue - half, edge - tip, 0.13f, 2 * half, marble());
    for (float end : {tongue - half, tongue + half}) {
        m.box(edge + 0.1f, upstairs, end - 0.11f, 0.22f, 1.02f, 0.22f, marble(1.1f));
        m.box(edge + 0.1f, upstairs + 1.02f, end - 0.14f, 0.28f, 0.06f, 0.28f, marble(1.2f));
    }
    // The balustrade leaves out the width of the tongue, from z = -1.7 to 0.1, where one can walk
    // out onto it.
    for (const auto& [from, to] : {std::pair{south, tongue - half}, {tongue + half, north}})
        buildInto(
            m.part(edge, upstairs, (from + to) / 2, to - from, 0.95f, 0.2f, "", {toWest, 0, 0}),
            "balustrade");
    // The tiles lie 4 mm above the slab and start 0.2 m behind its edge, since the balustrade
    // takes up that strip.
    m.part(0, upstairs + 0.004f, south, 1, 1, 1, "", {0, 90, 0})
        .panel((edge + 0.2f + east) / 2, 0, 0, east - edge - 0.2f, north - south,
               {{0.40f, 0.385f, 0.34f}, Pattern::checker, 1.1f, 0.55f});
}

namespace {

void column(const Model& m) {
    const float h = m.height;
    const Material stone = marble(1.1f);
    for (const auto& [y, wide] : {std::pair{0.0f, 0.62f}, {h - 0.09f, 0.6f}})
        m.box(0, y, -wide / 2, wide, 0.09f, wide, stone);
    // Heights count from the top of the lower slab. Those of the capital depend on `h`, so only
    // the shaft stretches with the column, and the last one, h - 0.18, meets the upper slab at h -
    // 0.09.
    m.lathe({0, 0.09f, 0},
            {{0.29f, 0},
             {0.305f, 0.035f},
             {0.29f, 0.07f},
             {0.23f, 0.07f},
             {0.22f, 0.10f},
             {0.24f, 0.13f},
             {0.235f, 0.16f},
             {0.195f, 0.16f},
             {0.165f, h - 0.52f},
             {0.195f, h - 0.52f},
             {0.195f, h - 0.48f},
             {0.17f, h - 0.48f},
             {0.17f, h - 0.38f},
             {0.2f, h - 0.38f},
             {0.28f, h - 0.18f}},
            stone, 24);
}

}  // namespace

void buildColumns(const Model& m) {
    const Naming naming(m, "columns");
    // As high as the underside of the gallery, 3.5 m, which the columns seem to carry.
    for (float z : {-5.6f, -2.6f, 2.2f, 5.6f})
        column(m.part(galleryEdge + 0.3f, 0, z, 1, upstairs - 0.25f, 1));
}

void buildTable(const Model& m, float southernEdge) {
    const Naming naming(m, "table");
    m.box(-0.2f, 0, -1.1f, 2.8f, tableHeight - 0.06f, 2.3f, marble(0.8f));
    m.box(-0.2f, 0, -1.16f, 2.94f, 0.12f, 2.42f, marble());
    // Only the southern edge moves; the northern one stays at z = 1.3. The top overlaps the body
    // by 1 cm and ends at `tableHeight`.
    m.box(-0.2f, tableHeight - 0.07f, southernEdge, 3.0f, 0.07f, 1.3f - southernEdge,
          darkWood(0.7f));
}

Model hearthPlace(const Model& m, const std::string& state) {
    // The middle at z = 1.53, the width of 1.5 m and the front at x = -8.1 are repeated in
    // buildChimney(), which has to fit around the hearth.
    return m.part(-8.1f, 0, 1.53f, 1.5f, 0.97f, 0.3f, state, {toEast, 0, 0});
}
// `tone` darkens or brightens what is above the shelf; the body and the shelf itself keep their
// colour.
void buildChimney(const Model& m, float tone) {
    const Naming naming(m, "chimney");
    constexpr float from = 0.78f, to = 2.28f, back = -9.25f, front = -8.1f, shelf = 0.88f;
    // The chimney's body continues behind the hearth, and one slab covers both.
    for (float z : {from, to - 0.18f})
        m.box((back + front) / 2, 0, z, front - back, shelf, 0.18f, marble(0.8f));
    m.box(back + 0.25f, 0, from, 0.5f, shelf, to - from, marble(0.8f));
    // Ends at 0.972 m, just above the hearth's 0.97 m, so that the slab hides the hearth's own
    // top.
    m.box((back - 7.675f) / 2, shelf - 0.001f, 0.715f, -7.635f - back, 0.093f, 1.63f, marble(1.1f));
    m.box(-8.75f, 0.97f, 0.86f, 0.9f, 0.8f, 1.34f, marble(0.8f * tone));
    // These slabs cast no shadow: only their corners' shadows would reach the wall, detached from
    // everything.
    m.box(-8.74f, 1.72f, 0.82f, 0.98f, 0.05f, 1.42f, shadowless(marble(0.8f * tone)));
    m.box(-8.72f, 1.77f, 0.78f, 1.0f, 0.06f, 1.5f, shadowless(marble(1.1f * tone)));
    // As narrow as possible, since the large picture hangs behind it.
    const float pipe = high - 1.82f;
    // The profile's heights count from 1.82 m, where the pipe begins, so its last point, 6.38 m
    // further up, meets the ceiling.
    m.lathe({-8.5f, 1.82f, 1.53f},
            {{0.2f, 0}, {0.2f, 0.05f}, {0.12f, 0.1f}, {0.12f, pipe - 0.08f}, {0.2f, pipe}},
            steel(0.35f * tone), 14);
    for (float y : {1.2f, 2.8f, 4.4f})
        m.rod({-8.5f, 1.82f + y, 1.53f}, {-8.5f, 1.88f + y, 1.53f}, 0.135f, steel(0.5f * tone));
}

}  // namespace scenery::atriumHall
