// The dormitories: three rooms by night, with what the sleepers left. Each is built as a whole, so
// that whoever steps up to a locker finds beside it what stood there before.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "../scenery/Clothes.h"
#include "../scenery/Dressing.h"
#include "../scenery/Things.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    windowLight(room, side, {17, 21, 26});
    lamp(room, side * 0.7f, 0.75f, 0.02f, {1.8f, 2.05f, 2.2f}, 0.5f);
    lamp(room, -side * 0.9f, 0.3f, 0.2f, {0.45f, 0.26f, 0.12f}, 0.3f);
}

// Clothes stuffed into a drawer. A sleeve was caught when it was shut.
void wornClothes(const Model& drawer, float out) {
    const Material wool = cloth({0.25f, 0.03f, 0.025f}, 1.5f);
    drawer.sheet(
        40, 60,
        [&](float u, float v) {
            // The sleeve, flat and hollow: up from inside, over the front's edge and down to its
            // cuff.
            const float turn = u * 2 * pi, along = v * 0.35f, up = std::min(0.0f, along - 0.08f),
                        over = std::clamp(along - 0.08f, 0.0f, 0.035f),
                        down = std::max(0.0f, along - 0.115f),
                        wide = v > 0.88f ? 0.036f : 0.042f + 0.05f * down;
            return Vec{
                -0.2f + cosine(turn) * wide + 0.012f * sine(down * 16),
                drawer.height + 0.008f + up - down + 0.008f * sine(turn),
                0.026f - over - 0.008f * sine(turn) - 0.003f * sine(down * 90 + 2 * cosine(turn))};
        },
        wool);
    if (out == 0) return;
    drawer.sheet(
        60, 50,
        [&](float u, float v) {
            const float edge = std::min(1.0f, 7 * std::min({u, 1 - u, v, 1 - v})),
                        fold = sine(u * 17 + 5 * clouds(u * 3, v * 4)) * sine(v * 8 + 3 * u);
            return Vec{(u - 0.5f) * (drawer.width - 0.04f), 0.01f + edge * (0.03f + 0.012f * fold),
                       0.025f + v * (out - 0.04f)};
        },
        wool);
}

// The locker beside each bed: a drawer above, a door below.
void locker(const Model& m) {
    const Material body = chipped({0.34f, 0.38f, 0.33f}), inside = chipped({0.16f, 0.18f, 0.16f});
    const float w = m.width, h = m.height, d = m.depth, foot = h * 0.23f, plate = 0.02f,
                drawer = h * 0.28f, door = h - foot - drawer - 2 * plate;
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w - plate) / 2, foot, 0, plate, h - foot - plate, d, body);
        for (float z : {0.03f, d - 0.03f})
            m.rod({side * (w / 2 - 0.03f), 0, z}, {side * (w / 2 - 0.03f), foot, z}, 0.014f,
                  chrome(0.6f));
    }
    m.box(0, foot, 0.01f, w - plate, plate, d, inside);
    m.box(0, foot + door, 0.01f, w - plate, plate, d, inside);
    // Its back leaves room for the baseboard behind it.
    m.box(0, foot, d - 0.04f, w - plate, h - foot, 0.01f, inside);
    m.box(0, h - plate, -0.015f, w + 0.03f, plate, d + 0.015f, body);

    // An open drawer keeps its full length, even where the wall leaves room for only its front.
    const float front = drawer - plate * 1.4f,
                out = m.is("drawer open") ? std::max(d, 0.4f) * (m.is("wide") ? 0.95f : 0.5f) : 0;
    const Model box = m.part(0, foot + door + plate * 1.1f, -out, w - plate * 2.2f, front, d);
    box.box(0, 0, 0, box.width, front, 0.016f, body);
    box.box(0, front * 0.62f, -0.018f, box.width * 0.3f, 0.012f, 0.02f, chrome(0.7f));
    // The door's hinge is on the left.
    const float wide = w - plate * 2.2f;
    const Model hinge =
        m.part(-wide / 2, foot + plate, 0, 1, 1, 1, "", {m.is("door open") ? 94.0f : 0.0f, 0, 0});
    const Model leaf = hinge.part(wide / 2, 0, -0.004f, wide, door - plate * 1.2f, 0.016f);
    leaf.box(0, 0, 0, wide, leaf.height, 0.014f, body);
    leaf.box(wide * 0.38f, leaf.height * 0.6f, -0.018f, 0.014f, leaf.height * 0.2f, 0.02f,
             chrome(0.7f));
    for (int i = 0; i < 3; ++i)
        leaf.box(0, leaf.height * (0.8f + 0.05f * static_cast<float>(i)), -0.002f, wide * 0.45f,
                 0.006f, 0.004f, nothing());
    // Last, so that the rust on the other parts stays where it is.
    if (out > 0) {
        for (float side : {-1.0f, 1.0f})
            box.box(side * (box.width / 2 - 0.008f), 0, 0.01f, 0.01f, front * 0.8f, out, inside);
        box.box(0, 0, 0.01f, box.width - 0.01f, 0.008f, out, inside);
        if (m.is("token"))
            buildInto(box.part(-0.03f, 0.05f, out * 0.35f, 0.09f, 0.09f, 0.012f, "", {0, 80, 0}),
                      "zodiacGemini");
    }
    if (m.is("clothes")) wornClothes(box, out);
}

// ---- The rooms as a whole.

// They lie behind the doors of their hallway, and share its x and z. Inside a room, x runs to the
// right and z ahead, as seen by whoever comes in.
constexpr float half = 2.1f, deep = 5.6f, high = 3.0f, wallThick = 0.16f;
struct Entrance {
    float x, z, facing;
};
constexpr Entrance entrances[] = {{0, 21.3f + wallThick, toSouth},
                                  {-1.43f - wallThick, 13.11f, toEast},
                                  {-1.43f - wallThick, 6.05f, toEast}};

Model roomBehind(const Model& m, int number) {
    const Entrance& door = entrances[number - 1];
    return m.part(door.x, 0, door.z, 1, 1, 1, "", {door.facing, 0, 0});
}
// Turns a stance in a room's own x and z into one in the hallway's.
constexpr Stance stanceInRoom(int number, Stance place) {
    const Entrance& door = entrances[number - 1];
    if (door.facing == toSouth)
        return {door.x + place.x, door.z + place.z, place.turn, place.horizon, place.height};
    return {door.x - place.z, door.z + place.x, place.turn - 90, place.horizon, place.height};
}

constexpr Vec lockerSize{0.66f, 0.6f, 0.44f};
struct Locker {
    int room;
    float x, z, facing;  // of its back's middle
    const char* holds = "";
};
constexpr Locker lockers[] = {{1, -half, 3.72f, toEast}, {1, 0.3f, deep, toSouth},
                              {2, -half, 3.82f, toEast}, {2, -0.25f, deep, toSouth},
                              {2, half, 3.82f, toWest},  {3, -half, 3.7f, toEast},
                              {3, 0.6f, deep, toSouth},  {3, half, 3.95f, toWest, " clothes"}};
void stand(const Model& m, size_t number) {
    const Locker& it = lockers[number];
    locker(roomBehind(m, it.room)
               .part(it.x, 0, it.z, 1, 1, 1, "", {it.facing, 0, 0})
               .part(0, 0, -lockerSize.z, lockerSize.x, lockerSize.y, lockerSize.z,
                     m.state + it.holds));
}
template <size_t number>
void lockerAt(const Model& m) {
    stand(m, number);
}

// A bed. Its head end is on the left of whoever stands at its long side, or on the right if it is
// mirrored.
void bedAt(const Model& m, float x, float z, float facing, bool isMirrored = false) {
    Model at = m.part(x, 0, z, 1, 1, 1, "", {facing, 0, 0});
    if (isMirrored) at.right = -at.right;
    const Model bed = at.part(0, 0, -0.85f, 1.92f, 0.9f, 0.85f, "stained");
    buildInto(bed, "bed");
    // Whoever slept here was strapped down.
    const Material hide = leather({0.13f, 0.065f, 0.035f});
    for (float belt : {0.02f, 0.4f}) {
        const float reach = belt < 0.1f ? 0.62f : 0.4f;
        bed.sheet(
            24, 1,
            [=](float u, float v) {
                const float along = u * (0.36f + reach), lying = std::max(0.0f, along - 0.36f),
                            edge = std::min(1.0f, lying * 8);
                return Vec{belt + (v - 0.5f) * 0.045f + 0.06f * sine(lying * 5),
                           0.2f + std::min(along, 0.36f) + (belt < 0.1f ? 0.01f : 0.04f) * edge,
                           -0.06f + 0.06f * edge + lying};
            },
            hide);
        bed.box(belt, 0.24f, -0.07f, 0.06f, 0.05f, 0.012f, chrome(0.7f));
    }
}

void radiator(const Model& m) {
    const Material paint = enamelled({0.30f, 0.31f, 0.27f});
    const float w = m.width, h = m.height;
    const int ribs = static_cast<int>(w / 0.075f);
    for (int i = 0; i < ribs; ++i) {
        const float x = (static_cast<float>(i) + 0.5f) / static_cast<float>(ribs) * w - w / 2;
        for (float z : {-0.13f, -0.06f})
            m.tube({{x, 0.12f, z}, {x, 0.16f, z}, {x, h - 0.04f, z}, {x, h, z + 0.01f}}, 0.026f,
                   paint);
        m.ball(x, h, -0.095f, 0.056f, 0.05f, 0.13f, paint);
        m.ball(x, 0.12f, -0.095f, 0.056f, 0.05f, 0.13f, paint);
    }
    m.rod({-w / 2 - 0.06f, 0.16f, -0.095f}, {w / 2, 0.16f, -0.095f}, 0.018f, paint);
    m.rod({-w / 2 - 0.06f, 0, -0.095f}, {-w / 2 - 0.06f, 0.16f, -0.095f}, 0.016f, iron(1.3f));
    m.ball(-w / 2 - 0.06f, 0.17f, -0.11f, 0.05f, 0.05f, 0.05f, brass());
}

// What they wore, on a hanger: a wide neck, short sleeves, and two strings to close it.
void gown(const Model& m) {
    m.box(0, 1.07f, -0.02f, 0.5f, 0.08f, 0.02f, darkWood(1.6f));
    for (float x : {-0.18f, 0.0f, 0.18f})
        m.tube({{x, 1.11f, -0.02f}, {x, 1.1f, -0.07f}, {x, 1.13f, -0.08f}}, 0.007f, iron(1.6f));
    const Material linen = cloth({0.33f, 0.38f, 0.36f}, 2);
    m.tube({{0, 1.12f, -0.07f}, {0.012f, 1.1f, -0.07f}, {0, 1.04f, -0.07f}}, 0.004f, iron(1.6f));
    hangGown(m.part(0, 1.04f, -0.07f, 0.38f, 0.9f, 1), linen);
    for (float side : {-1.0f, 1.0f})
        m.tube({{side * 0.012f, 0.88f, -0.17f},
                {side * 0.03f, 0.8f, -0.175f},
                {side * 0.022f, 0.7f, -0.165f}},
               0.004f, cloth({0.5f, 0.52f, 0.48f}));
}

// Something small, tipped toward whoever stands on the side `facing`.
void layItem(const Model& m, const char* item, const Vec& place, const Vec& size, float facing,
             float tipped) {
    buildInto(m.part(place.x, place.y, place.z, 1, 1, 1, "", {facing, 0, 0})
                  .part(0, 0, 0, size.x, size.y, size.z, "", {0, tipped, 0}),
              item);
}
void diskOnBed(const Model& m) {
    layItem(roomBehind(m, 1), "disk1", {1.235f, 0.5f, 2.64f}, {0.09f, 0.09f, 0.01f}, toWest + 8,
            88);
}
// The key leans on this bandage.
constexpr Vec bandage{-0.29f, 0.6f, 5.42f};
void keyOnLocker(const Model& m) {
    layItem(roomBehind(m, 2), "dormKey", bandage - Vec{0, -0.006f, 0.17f}, {0.23f, 0.17f, 0.02f}, 6,
            58);
}
void gauze(const Model& m) {
    const Material linen = cloth({0.62f, 0.61f, 0.56f}, 0.5f);
    constexpr float r = 0.05f, y = r + 0.002f;
    m.rod({0, y, 0}, {0, y, 0.19f}, r, linen);
    for (float turn : {0.85f, 0.6f, 0.35f, 0.12f})
        m.ring({0, y, -0.001f}, {0, 0, 1}, r * turn, 0.0018f, cloth({0.36f, 0.36f, 0.33f}));
    // The bandage's end has come loose, hangs down the roll and lies beside it.
    m.sheet(
        30, 4,
        [=](float u, float v) {
            const float turn = std::max(0.0f, 1 - 3 * u) * pi / 2, on = std::max(0.0f, u - 0.33f),
                        down = power(std::max(0.0f, 1 - 4 * on), 2);
            return Vec{1.03f * r * cosine(turn) + 0.2f * on * (1 + 0.1f * v),
                       u < 0.33f ? y + 1.03f * r * sine(turn)
                                 : 0.003f + (y - 0.003f) * down + 0.006f * on * (1 + sine(u * 25)),
                       0.19f * v};
        },
        linen);
}

constexpr Gap windowOfRoom2{3.27f, 0.86f, 4.37f, 1.86f};

void shell(const Model& m, float shift, const Gap& window = {}) {
    m.scene.isCensored = true;  // sheets stay clean: these rooms have no censored twins
    Material paint = painted({0.36f, 0.38f, 0.32f}, 1.2f, {0.15f, 0.20f, 0.20f});
    const auto wall = [&](const Side& side) {
        paint.shift = shift += 3.1f;
        build(side, high, paint);
        skirt(side, 0.12f, darkWood(1.5f));
    };
    wall(sideOf(m, toSouth, deep, -half, half));
    wall(sideOf(m, toEast, -half, 0, deep));
    std::vector<Gap> windows;
    if (window.x2 > 0) windows.push_back(window);
    wall(sideOf(m, toWest, half, 0, deep, windows));
    wall(sideOf(m, toNorth, 0, -half, half, {{-0.48f, 0, 0.48f, 2.08f}}));
    layFloor(m, -half, half, -wallThick, deep, oldBoards());
    layCeiling(m, -half, half, 0, deep, high, oldCeiling());
}

// The outline of somebody who stands with hanging arms.
std::vector<Flat> somebody() {
    std::vector<Flat> outline{{0, 0.62f},     {0.03f, 0},      {0.13f, 0},    {0.2f, 0.62f},
                              {0.16f, 0.9f},  {0.25f, 0.72f},  {0.3f, 0.75f}, {0.2f, 1.36f},
                              {0.06f, 1.42f}, {0.055f, 1.47f}, {0.1f, 1.5f},  {0.095f, 1.64f},
                              {0.05f, 1.7f}};
    for (size_t i = outline.size() - 1; i > 0; --i)
        outline.push_back({-outline[i].x, outline[i].y});
    return outline;
}
// The shadow of the player, who stands in the door with the hallway's light behind her.
void ownShadow(const Model& m) { m.plate({0, 0, -0.95f}, somebody(), 0.01f, nothing()); }

// What the mirror shows to whoever looks into it from the side: the other wall, and the same figure
// as from close by.
Material hooded() {
    static const prints::Print reflection = [] {
        Canvas c(210, 290);
        c.paint([](double px, double py) {
            const auto x = static_cast<float>(std::abs(px - 122)), y = static_cast<float>(py) - 46;
            const float hood = 20 * std::sqrt(std::max(0.0f, 1 - (y - 52) * (y - 52) / 800)),
                        robe = y < 58 ? 0 : 58 - 42 * std::exp((58 - y) / 30),
                        shape = hood + robe > 0 ? std::max(hood, robe) : -9;
            if (std::hypot(x / 8, (y - 53) / 13) < 1) return Ink{0.42, 0.44, 0.43};
            const double border = 92 + 0.1 * px,
                         light = 0.75 + 0.5 * clouds(static_cast<float>(px) / 40, y / 60),
                         seen = light * mix(0.1f, 1, smooth(-2, 5, x - shape));
            const Ink wall = py < border - 4 ? Ink{0.40, 0.42, 0.42}
                             : py < border   ? Ink{0.06, 0.08, 0.10}
                                             : Ink{0.17, 0.20, 0.22};
            return Ink{wall.red * seen, wall.green * seen, wall.blue * seen};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return {.shine = 0.1f, .image = reflection};
}
// So that nobody takes the mirror for a painting, it is cracked, and from the side light lies
// across it.
Material lightOnGlass() {
    static const prints::Print bands = [] {
        Canvas c(420, 580);
        for (const auto& [x, wide, strength] :
             {std::tuple{40.0, 74.0, 0.2}, {138.0, 22.0, 0.15}, {330.0, 40.0, 0.1}}) {
            c.polygon({{x + 170, 0}, {x + 170 + wide, 0}, {x - 170 + wide, 580}, {x - 170, 580}});
            c.fill({0.80, 0.86, 0.90, strength});
        }
        return std::make_shared<Picture>(c.picture());
    }();
    return stain(bands, 0.3f, 0.12f);
}
void mirror(const Model& m) {
    put(m, {{"blind mirror", "plain", {-half, 0.76f, 3.7f}, {0.46f, 0.64f, 0.03f}, toEast}});
    const Model glass = m.part(-half, 0.78f, 3.7f, 1, 1, 1, "", {toEast, 0, 0});
    crackGlass(glass, {0.12f, 0.09f, -0.0135f}, {0.42f, 0.6f}, 0.05f);
    if (eyeIn(m).z > 2.5f) return;
    glass.panel(0, 0, -0.013f, 0.43f, 0.6f, hooded());
    glass.panel(0, 0, -0.016f, 0.43f, 0.6f, lightOnGlass());
}

void hallwayLight(const Model& m) {
    m.spotlight({0.4f, 3.3f, -5}, {0, 0.2f, 2.6f}, Vec{1.0f, 0.96f, 0.62f} * 40, 30, 0.02f);
    // This board makes the light end on the floor, in front of the wall.
    m.box(0, 1.96f, -1, 2.4f, 1.6f, 0.01f, nothing());
    if (eyeIn(m).z < 1) ownShadow(m);
}

// The moon, on three walls, and a night light that somebody has forgotten.
void lightOf(const Model& m, bool isWatched) {
    const auto no = [](const Vec&, const Vec&) { return false; };
    const float lamp = high - 0.15f, z = deep / 2;
    const struct {
        Vec from, to;
        bool isWatched;
    } sides[] = {{{-1.6f, lamp, 0.3f}, {0.2f, 1.35f, deep}, false},
                 {{-half + 0.2f, lamp, z}, {half, 1.3f, z + 1}, isWatched},
                 {{half - 0.2f, lamp, z}, {-half, 1.3f, z + 1}, false}};
    for (const auto& side : sides) {
        windowPattern(
            {{m.scene, {}, 1, 1, 1}, -half, half, high, 1.6f, {}, {}, side.isWatched, no, no, {}},
            m.toScene(side.from), m.toScene(side.to), {14, 19, 28});
    }
    m.light(0.3f, 2.7f, 1.9f, {1.5f, 1.75f, 1.9f}, 0.7f);
    m.light(-1.7f, 0.9f, 1.0f, {0.45f, 0.26f, 0.12f}, 0.3f);
}

void room1(const Model& m) {
    shell(m, 0);
    bedAt(m, -half + 0.97f, deep, toSouth);
    bedAt(m, 1.95f, 2.3f, toWest);
    radiator(m.part(half, 0, 4.55f, 1.1f, 0.7f, 0.1f, "", {toWest, 0, 0}));
    gown(m.part(-half, 0.24f, 2.5f, 1, 1, 1, "", {toEast, 0, 0}));
    Model paper = m.part(0.88f, 0.003f, 5.16f, 1, 1, 1, "", {-14, 0, 0})
                      .part(0, 0, 0, 0.32f, 0.38f, 0.01f, "", {0, 90, 0});
    paper.image = prints::newspaper(prints::headline(2));
    buildInto(paper, "newspaper");
}
void room2(const Model& m) {
    shell(m, 20, windowOfRoom2);
    bedAt(m, -half, 1.1f, toEast, true);
    bedAt(m, half, 1.1f, toWest);
    const Gap& w = windowOfRoom2;
    put(m, {{"window",
             "",
             {half, w.y1, (w.x1 + w.x2) / 2},
             {w.x2 - w.x1, w.y2 - w.y1, 0.1f},
             toWest}});
    gown(m.part(-half, 0.18f, 4.9f, 1, 1, 1, "", {toEast, 0, 0}));
    gauze(m.part(bandage.x - 0.08f, bandage.y, bandage.z - 0.01f, 1, 1, 1, "", {58, 0, 0}));
}
// The cinder block that went through the door's pane, and what is left of the pane.
void thrownBlock(const Model& m) {
    // Built three times as large and then scaled down, for a finer grain.
    Model block = m.part(0.42f, 0, 2.45f, 1, 1, 1, "", {-35, 0, 0});
    for (Vec* side : {&block.right, &block.up, &block.away}) *side = *side / 3;
    const Material cinders{{0.205f, 0.19f, 0.19f}, Pattern::earth};
    for (float x : {-0.5f, 0.0f, 0.5f}) block.box(x, 0, 0.1f, 0.12f, 0.57f, 0.36f, cinders);
    for (float z : {0.0f, 0.46f}) block.box(0, 0, z, 1.12f, 0.57f, 0.1f, cinders);
    const Material splinter = glass({0.40f, 0.50f, 0.50f}, 0.6f);
    Dice dice(12);
    for (int i = 0; i < 110; ++i) {
        const float size = 0.006f + 0.026f * dice() * dice(), far = dice();
        const Vec at{0.3f + dice(-0.65f, 0.65f) * far, 0.003f, 1.9f + 1.5f * far};
        m.part(at.x, at.y, at.z, 1, 1, 1, "", {dice(0, 360), 90 + dice(-9, 9), 0})
            .plate({}, {{-size, 0}, {size, dice(-0.6f, 0.3f) * size}, {dice(-1, 1) * size, size}},
                   0.003f, splinter);
    }
}
// The table: on end behind the door, or where it has come to lie. By then the pane has been broken.
void barrier(const Model& m, bool isBarring) {
    const Vec size{1.24f, 0.76f, 0.6f};
    if (!isBarring) {
        buildInto(m.part(-0.42f, 0, 2.08f, 1, 1, 1, "", {-78, 0, 0})
                      .part(0, size.y, 0, size.x, size.y, size.z, "", {0, 0, 180}),
                  "table");
        thrownBlock(m);
        return;
    }
    Model onEnd = m.part(-0.15f, size.x / 2, 0.02f, size.x, size.y, size.z);
    onEnd.right = m.up;
    onEnd.up = m.away;
    onEnd.away = m.right;
    buildInto(onEnd, "table");
    // The light that comes in through the door's pane.
    m.spotlight({0, 1.45f, 0.06f}, {0, 0.85f, 0.8f}, Vec{1.0f, 0.94f, 0.72f} * 0.22f, 80, 0.05f);
}
void room3(const Model& m) {
    shell(m, 40);
    bedAt(m, -half + 0.97f, deep, toSouth);
    bedAt(m, half, 1.35f, toWest);
    mirror(m);
    put(m, {{"dead body", "under a sheet", {-1.37f, 0, 1.3f}, {1.9f, 1.15f, 0.66f}, toEast}});
}

Model furnished(const Model& m, int number) {
    const Model room = roomBehind(m, number);
    (number == 1 ? room1 : number == 2 ? room2 : room3)(room);
    lightOf(room, number == 3);
    return room;
}

void rooms(const Model& m) {
    const float z = eyeIn(m).z;
    const int number = z > 20 ? 1 : z > 9.5f ? 2 : 3;
    const Model room = furnished(m, number);
    if (number == 2) barrier(room, false);
    hallwayLight(room);
}

}  // namespace

void dormitoryRoom(const Model& hallway, int number, bool isBarred) {
    // Room 2 also has its table, upright behind the door or pushed away.
    if (number == 2) barrier(roomBehind(hallway, number), isBarred);
    const Model room = furnished(hallway, number);
    // The hallway's lamps shine in, too.
    room.spotlight({0.1f, 2, 0}, {0, 0, 2.2f}, Vec{1.0f, 0.96f, 0.62f} * 2, 50, 0.05f);
    for (size_t i = 0; i < std::size(lockers); ++i) {
        if (lockers[i].room == number) stand(hallway, i);
    }
}

std::vector<Signs> signsInDormitories() {
    const auto onWall = [](int number, float x, float y, float wide) {
        const Entrance& door = entrances[number - 1];
        const Vec middle = door.facing == toSouth ? Vec{door.x + x, y, door.z + deep}
                                                  : Vec{door.x - deep, y, door.z + x};
        return Signs{2, 2 * number - 1, middle, wide, door.facing};
    };
    return {onWall(1, 1.25f, 0.92f, 0.95f), onWall(2, 1.0f, 1.15f, 1.1f),
            onWall(3, 1.5f, 1.0f, 1.05f)};
}

Area dormitoryRooms() {
    return {.places =
                {
                    {"dormitory rooms",
                     {.build = rooms,
                      .stances = {{3986, stanceInRoom(1, {0.1f, 0.3f, 0, 82})},
                                  {4003, stanceInRoom(1, {0.67f, 3.77f, -90, 133, 1.05f})},
                                  {3993, stanceInRoom(1, {-0.45f, 2.72f, 90, -46, 1.5f})},
                                  {3943, stanceInRoom(1, {0.29f, 3.21f, 0, 90, 1.05f})},
                                  {3982, stanceInRoom(1, {0.83f, 4.44f, 0, -364, 0.71f})},
                                  {3952, stanceInRoom(2, {0, -0.65f, 0, 154})},
                                  {3949, stanceInRoom(2, {0.52f, 4.19f, -99, 120, 1.05f})},
                                  {3937, stanceInRoom(2, {-0.36f, 2.92f, 0, 182, 1.05f})},
                                  {3992, stanceInRoom(2, {-0.32f, 4.19f, 99, 140, 1})},
                                  {3978, stanceInRoom(3, {0, -0.2f, 0, 105})},
                                  {3984, stanceInRoom(3, {0.49f, 4.10f, -99, 179, 1})},
                                  {3995, stanceInRoom(3, {0.60f, 3.60f, 0, 84, 0.95f})},
                                  {3955, stanceInRoom(3, {0.11f, 4.48f, 105, -147, 1.4f})}},
                      .signs = signsInDormitories()}},
                },
            .backdrops =
                {
                    {"dormitory rooms",
                     {.wall = painted({0.36f, 0.38f, 0.32f}, 1.2f, {0.15f, 0.20f, 0.20f}),
                      .floor = oldBoards(),
                      .ceiling = oldCeiling(),
                      .lights = light}},
                },
            .things = {{"left locker of room 1", fromStart({"dormitory rooms"}, lockerAt<0>)},
                       {"far locker of room 1", fromStart({"dormitory rooms"}, lockerAt<1>)},
                       {"left locker of room 2", fromStart({"dormitory rooms"}, lockerAt<2>)},
                       {"far locker of room 2", fromStart({"dormitory rooms"}, lockerAt<3>)},
                       {"right locker of room 2", fromStart({"dormitory rooms"}, lockerAt<4>)},
                       {"left locker of room 3", fromStart({"dormitory rooms"}, lockerAt<5>)},
                       {"far locker of room 3", fromStart({"dormitory rooms"}, lockerAt<6>)},
                       {"right locker of room 3", fromStart({"dormitory rooms"}, lockerAt<7>)},
                       {"disk on the bed", fromStart({"dormitory rooms"}, diskOnBed)},
                       {"key on the locker",
                        fromStart({"dormitory hallway", "dormitory rooms"}, keyOnLocker)}}};
}

}  // namespace scenery
