// The first hallway of the house: lamps and a carpet in one half, darkness in the other. Each half
// is built as a whole, so that whoever walks down it meets the same things and finds them behind
// her.
//
// x runs east, z north, from the elevator's wall at z 0 to the door at the far end.
#include <algorithm>
#include <cmath>

#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr float west = -1.3f, east = 1.3f, high = 3.0f;
constexpr float litEnd = 20.2f, litDoor = -0.4f, darkEnd = 15.0f, darkDoor = 0.1f;

Material paperOnWall() { return wallpaper({0.17f, 0.20f, 0.13f}, 0.8f, prints::damask(), 0.96f); }
Material carpet() { return {{0.17f, 0.045f, 0.035f}, Pattern::carpet}; }

// A wall with boards along its foot and under the ceiling.
void wall(const Side& side, float shift = 0) {
    Material paper = paperOnWall();
    paper.shift = shift;
    build(side, high, paper);
    skirt(side, 0.22f, darkWood(1.5f));
    for (int i = 0; i < 3; ++i) {
        const float out = 0.05f + 0.04f * static_cast<float>(i);
        side.at.box((side.from + side.to) / 2, high - 0.2f + 0.067f * static_cast<float>(i), -out,
                    side.to - side.from, 0.067f, out, darkWood(1.2f));
    }
}

// `shift` moves the eastern wall's paper, so that it is torn where remarks speak of it.
void shell(const Model& m, float end, float door, float shift) {
    wall(sideOf(m, toSouth, end, west, east, {{door - 0.5f, 0, door + 0.5f, 2.1f}}), 53);
    wall(sideOf(m, toNorth, 0, west, east, {{-0.53f, 0, 0.53f, 2.07f}}));
    wall(sideOf(m, toWest, east, 0, end), shift);
    wall(sideOf(m, toEast, west, 0, end));
    layFloor(m, west, east, 0, end, carpet());
    layCeiling(m, west, east, 0, end, high, oldCeiling());
    put(m, {{"door", "", {door, 0, end}, {1, 2.1f, 0.05f}, toSouth}});
}

// The light of a lamp on the wall behind it: brightest above its shade, nothing at the rim.
prints::Print lampLight() {
    static const prints::Print drawn = [] {
        Canvas c(128, 192);
        c.paint([&](double x, double y) {
            const double across = 2 * x / c.width - 1, up = 2 * y / c.height - 1,
                         in = std::max(0.0, 1 - std::hypot(across, up));
            return Ink{1, 0.86, 0.52, 0.8 * std::pow(in, 2.2)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}
void glowOnWall(const Model& m, float x, float z, float facing) {
    m.part(x, 0, z, 1, 1, 1, "", {facing, 0, 0})
        .panel(0, 0.95f, -0.012f, 1.5f, 2, stain(lampLight(), 0, 1.3f));
}

// Lamps in pairs along the walls. A picture can have only so many lights: each lamp nearby has its
// own, a pair farther away shares one, and its glow is painted on the wall.
void hangLamps(const Model& m, std::vector<float> pairs, const char* state) {
    const auto distance = [&](float z) {
        const float ahead = m.toScene({0, 0, z}).z;
        return ahead < 0 ? 4 - ahead : ahead;
    };
    std::sort(pairs.begin(), pairs.end(),
              [&](float one, float other) { return distance(one) < distance(other); });
    const Vec color{1.3f, 0.78f, 0.34f};
    m.scene.lights.clear();
    for (size_t i = 0; i < pairs.size(); ++i) {
        const float z = pairs[i];
        const size_t lights = m.scene.lights.size();
        for (const auto& [x, facing] : {std::pair{west, toEast}, {east, toWest}})
            put(m, {{"wall lamp", state, {x, 1.62f, z}, {0.2f, 0.32f, 0.14f}, facing}});
        if (i < 2 || m.scene.lights.size() == lights) continue;
        m.scene.lights.resize(lights);
        m.light(0, 1.9f, z, color * 2, 0.2f);
        glowOnWall(m, west, z, toEast);
        glowOnWall(m, east, z, toWest);
    }
}

// A strip nailed to the door's foot against the draft. A piece has broken off, and only there is a
// gap.
void draftStrip(const Model& m) {
    const Model at = m.part(litDoor, 0, litEnd + 0.008f, 1, 1, 1);
    const Material strip = darkWood(1.1f);
    // The door is pale where that piece was.
    at.panel(0.27f, 0.016f, 0.0155f, 0.42f, 0.034f, paleWood(0.9f));
    at.plate({},
             {{-0.485f, 0},
              {0.07f, 0},
              {0.055f, 0.018f},
              {0.085f, 0.03f},
              {0.075f, 0.05f},
              {-0.485f, 0.05f}},
             0.012f, strip);
    at.plate({}, {{0.468f, 0}, {0.485f, 0}, {0.485f, 0.05f}, {0.455f, 0.05f}, {0.472f, 0.03f}},
             0.012f, strip);
    for (float x : {-0.44f, -0.17f, 0.02f})
        at.ball(x, 0.034f, -0.007f, 0.008f, 0.008f, 0.004f, iron());
}

void litHalf(const Model& m) {
    shell(m, litEnd, litDoor, 27.87f);
    // The telephone is turned a little, or its side would gleam white from afar.
    put(m, {{"elevator", "", {0, 0, 0}, {1.25f, 2.3f, 0.08f}, toNorth},
            {"elevator button", "", {-0.92f, 1.05f, 0}, {0.12f, 0.24f, 0.03f}, toNorth},
            {"table", "", {0.8f, 0, 2.4f}, {1.05f, 0.76f, 0.5f}, toWest},
            {"telephone", "", {0.95f, 0.76f, 2.66f}, {0.26f, 0.2f, 0.2f}, toWest + 9},
            {"grandfather clock", "", {0.98f, 0, 15.35f}, {0.5f, 2, 0.3f}, toWest}});
    // The lower half of the door's keyhole. Whoever bends down to it finds a key there.
    m.box(litDoor + 0.414f, 0.93f, litEnd + 0.0155f, 0.006f, 0.024f, 0.002f, nothing());
    draftStrip(m);
    hangLamps(m, {2.4f, 7.7f, 9.3f, 12.5f, 16.6f, 19.0f}, "");
}

// Prints of small, bare feet that lead to the elevator. The closer to where they begin, the wetter
// they are.
void footprints(const Model& m) {
    constexpr int count = 24;
    for (int i = 0; i < count; ++i) {
        const float side = i % 2 ? 0.08f : -0.08f, step = static_cast<float>(i),
                    size = 1 - 0.5f * step / count;
        const Model foot = m.part(0.12f - 0.03f * step + side, 0.003f, 8.4f - 0.31f * step, 1, 1, 1,
                                  "", {toNorth + 4 + side * 90, 0, 0});
        const auto print = [&](float x, float z, float wide, float long_) {
            foot.sheet(
                20, 2,
                [=](float u, float v) {
                    const float a = u * 2 * pi;
                    return Vec{x + cosine(a) * v * wide / 2, 0, z + sine(a) * v * long_ / 2};
                },
                paint({0.075f, 0.095f, 0.105f}, 0.45f));
        };
        print(0, 0, 0.055f * size, 0.065f * size);
        print(side * 0.1f, 0.05f, 0.034f * size, 0.07f * size);
        print(0, 0.105f, 0.072f * size, 0.06f * size);
        for (int toe = 0; toe < 5; ++toe) {
            const float across = static_cast<float>(toe) - 2;
            print(across * 0.016f, 0.152f - 0.004f * across * across, 0.014f, 0.017f);
        }
    }
}

// Nobody has lit a lamp here. What light there is comes out of the elevator, and from nowhere.
void darkHalf(const Model& m) {
    shell(m, darkEnd, darkDoor, 422);
    put(m, {{"elevator", "red, open", {0, 0, 0}, {1.25f, 2.3f, 0.08f}, toNorth},
            {"blind mirror", "", {east, 1.275f, 6.6f}, {0.6f, 0.75f, 0.04f}, toWest},
            {"mirror", "broken", {west, 1.2f, 11.2f}, {0.6f, 0.8f, 0.04f}, toEast}});
    const auto yes = [](const Vec&, const Vec&) { return true; };
    const Room floor{m, west, east, high, darkEnd, {}, {}, false, yes, yes, {}};
    Dice dice(7);
    cobwebs(floor);
    rubble(floor, dice, 40, stone({0.2f, 0.18f, 0.15f}));
    footprints(m);
    hangLamps(m, {2.2f, 5.2f, 8.2f, 12.2f}, "off");
    m.light(0, 2.05f, -0.7f, {1.7f, 1.4f, 0.95f}, 0.2f);
    m.light(0.4f, 0.9f, 1.6f, {0.95f, 1.3f, 1.9f}, 0.15f);
    m.light(-0.4f, 2.3f, 8.0f, {0.35f, 0.5f, 0.8f}, 0.4f);
    m.light(-0.5f, 1.9f, 13.2f, {0.6f, 0.85f, 1.3f}, 0.3f);
}

void lightDark(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.5f : 0.5f;
    lamp(room, side, 0.3f, 0.9f, {0.95f, 1.3f, 1.9f}, 0.15f);
    lamp(room, -side, 0.7f, 0.03f, {0.35f, 0.5f, 0.8f}, 0.4f);
}
void dress(const Room& room, Dice&) {
    skirting(room, darkWood(1.5f), 0.22f);
    cornice(room, darkWood(1.2f), 0.2f);
}

// Where a picture has hung for a long time, neither dust nor light has reached the wall. Around it
// the wall has gotten darker, most of all beneath. This is how far that reaches beyond the picture,
// in meters:
constexpr float paleRim = 0.01f, dustBelow = 0.06f;

prints::Print paleWall(float width, float height) {
    constexpr double fine = 2000;  // pixels per meter
    Canvas c(roundDown((width + 2 * paleRim) * fine),
             roundDown((height + paleRim + dustBelow) * fine));
    c.paint([&](double x, double y) {
        const double beside = std::min(x, c.width - x) / fine - paleRim,
                     below = y / fine - paleRim - height,
                     in = std::min({beside, y / fine - paleRim, -below});
        if (in > 0) return Ink{0.86, 0.84, 0.66, 0.36 * std::min(1.0, in / 0.0025)};
        const double edge = 0.45 * std::pow(std::max(0.0, 1 + in / paleRim), 2),
                     dust = 0.12 * std::clamp(2 - 2 * below / dustBelow, 0.0, 1.0) *
                            std::clamp(1 + beside / paleRim, 0.0, 1.0);
        return Ink{0.07, 0.06, 0.04, below > 0 ? std::max(edge, dust) : edge};
    });
    return std::make_shared<Picture>(c.picture());
}

// The family picture, fixed to the wall with four screws until somebody takes it.
void familyOnWall(const Model& m) {
    // It is let into the wall a little, since a frame that stood out would cast long shadows. The
    // pale wall that it leaves is farther from the eye than its front was, and is enlarged to look
    // the same size.
    const bool isTaken = m.is("taken");
    const float grown = isTaken ? 1.012f : 1;
    const Model at = m.part(east - 0.002f, 1.524f, 8.5f, 0.48f * grown, 0.352f * grown, 0.03f, "",
                            {toWest, 0, 0});
    if (isTaken) {
        static const prints::Print pale = paleWall(at.width, at.height);
        at.panel(0, -dustBelow, 0, at.width + 2 * paleRim, at.height + paleRim + dustBelow,
                 stain(pale));
    } else {
        buildInto(at, "familyPicture");
    }
    for (float x : {-0.46f, 0.46f}) {
        for (float y : {0.05f, 0.95f}) {
            if (isTaken) {
                at.rod({x * at.width, y * at.height, -0.001f}, {x * at.width, y * at.height, 0.01f},
                       0.0045f, nothing());
                continue;
            }
            const float size = 0.03f * at.width;
            at.ball(x * at.width, y * at.height, -0.03f * at.height, size, size, size * 0.5f,
                    chrome());
            at.box(x * at.width, y * at.height - size * 0.08f, -0.03f * at.height - size * 0.3f,
                   size * 0.8f, size * 0.16f, size * 0.1f, nothing());
        }
    }
}

// The pen lies beside the telephone.
void penOnTable(const Model& m) {
    if (m.is("taken")) return;
    buildInto(m.part(1.02f, 0.769f, 2.21f, 0.19f, 0.1f, 0.01f, "", {toWest, 90, 0}), "pen");
}

// The picture, slid under the door to catch a key, and pulled back with it.
void pictureAtDoor(const Model& m) {
    const float x = -0.12f, z = litEnd - (m.is("under it") ? 0.055f : 0.2f);
    buildInto(m.part(x, 0.004f, z, 0.25f, 0.183f, 0.01f, "", {0, 90, 0}), "familyPicture");
    if (m.is("key on it"))
        // The key lies below the scratched faces, where nothing distracts from it.
        buildInto(m.part(x, 0.02f, z + 0.012f, 0.17f, 0.065f, 0.01f, "", {0, 90, 0}), "hall1Key");
}

// She waits beside the elevator for whoever comes out of the dining room.
void girlAtElevator(const Model& m) {
    put(m, {{"girl", "", {-0.98f, 0, 0.55f}, {0.42f, 1.3f, 0.35f}, toNorth}});
}
// At first she stands in the way, taller than a child can be.
void girlInTheWay(const Model& m) {
    put(m, {{"girl", "", {0, 0, 7.81f}, {0.73f, 2.26f, 0.52f}, toNorth}});
}

}  // namespace

Area hallway1() {
    Place lit{.build = litHalf}, dark{.tone = 0.7f, .build = darkHalf};
    lit.stances = {
        {4151, {-0.35f, 0.3f, 8, 165}},
        {4191, {-0.2f, 2.25f, 180, 60}},
        {4180, {-0.05f, 2.4f, 90, -257}},
        {4153, {0.09f, 4.7f, 0, 244}},
        {4159, {0, 4.7f, 180, 150}},
        {4187, {0.56f, 8.52f, 90, 488}},
        {4152, {-0.2f, 8.5f, 0, 250}},
        {4154, {0.1f, 8.5f, 180, 250}},
        {4155, {-0.56f, 8.55f, 90, 361}},
        {4194, {-0.1f, 13.3f, 12, 230}},
        {4168, {0.5f, 13.3f, 180, 250}},
        {4184, {-0.9f, 15.35f, 90, 250}},
        {4188, {-0.315f, litEnd - 2.56f, 0, 93}},
        {4173, {-0.3f, litEnd - 2.56f, 172, 330}},
        {4182, {-0.316f, litEnd - 1.06f, 0, -446, 1}},
        {4169, {-0.05f, litEnd - 0.5f, 0, 200, 1.04f}},
    };
    dark.signs = {{4, 5, {-0.68f, 1.28f, 15}, 0.39f, toSouth}};
    dark.stances = {
        {4177, {-0.1f, 12.5f, 0, 210}},   {4174, {-0.71f, 13.93f, 0, 20}},
        {4195, {-0.1f, 12.5f, 212, 250}}, {4183, {-0.1f, 12.5f, 180, 300}},
        {5621, {0, 10.9f, 180, 250}},     {5622, {0, 10.9f, 180, 250}},
        {4178, {-0.4f, 10.9f, 0, 254}},   {4164, {0.3f, 8, 173, 300}},
        {4165, {0.3f, 8, 0, 250}},        {4186, {-0.55f, 6.64f, 90, 290}},
        {4176, {0.39f, 6.6f, 90, 402}},   {4179, {0, 3.9f, 180, 231}},
        {4193, {0.05f, 3.3f, 0, 288}},    {4160, {0, 1.97f, 180, -21}},
        {4189, {0, 1.97f, 0, 250}},
    };
    return {.places = {{"hallway 1", lit}, {"dark hallway 1", dark}},
            .backdrops =
                {
                    {"dark hallway 1",
                     {.wall = paperOnWall(),
                      .floor = carpet(),
                      .ceiling = oldCeiling(),
                      .width = east - west,
                      .depth = 5.4f,
                      .isHallway = true,
                      .lights = lightDark,
                      .dress = dress}},
                },
            .things = {
                {"picture of the hallway", fromStart({"hallway 1"}, familyOnWall)},
                {"pen of the hallway", fromStart({"hallway 1"}, penOnTable)},
                {"girl at the elevator", onceShown(girlAtElevator)},
                {"girl in the way", onceShown(girlInTheWay)},
                {"picture at the door", onceShown(pictureAtDoor)},
            }};
}

}  // namespace scenery
