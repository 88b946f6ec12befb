// The atrium by night, built as a whole: the moon shines through the roof, furniture waits under
// sheets, and each corner has something that is seen from afar. BrightAtrium.cpp has it by day.
#include "../interface/Canvas.h"
#include "../scenery/Sculpture.h"
#include "Areas.h"
#include "AtriumHall.h"
#include "UpperRooms.h"

namespace scenery {

using namespace stuff;
using namespace atriumHall;

namespace {

constexpr Vec moon{0.62f, 0.80f, 1.12f};

Material carved(float tone = 1) {
    return {Vec{0.135f, 0.07f, 0.038f} * tone, Pattern::wood, 1, 0.45f};
}

// The bright atrium's silk, as the years have left it.
Material nightWall() {
    Material wall = brightWall();
    wall.pattern = Pattern::wallpaper;
    wall.color = {0.50f, 0.45f, 0.36f};
    wall.lower = {0.50f, 0.47f, 0.42f};
    return wall;
}

// Each has one red book, in the middle of its width, unless that would be higher than its shelves.
struct Bookcase {
    float x, floor, z, facing, book;  // height of its red book's middle
    float tone = 1;                   // darker where the moon would bleach the books
};
constexpr Bookcase bookcases[] = {
    {0.93f, 0, 7.45f, toSouth, 1.20f},       {3.68f, 0, 1.91f, 54, 1.60f, 0.5f},
    {4.67f, 0, -2.65f, 137, 1.35f, 0.33f},   {0.64f, 0, -4.13f, 160, 1.25f},
    {6.6f, upstairs, 7.62f, toSouth, 1.30f}, {6.6f, upstairs, -7.22f, toNorth, 1.75f},
    {0.45f, 0, -7.22f, toNorth, 9}};
constexpr float caseWide = 1.2f, caseHigh = 2.2f, shelf = 0.3f, bookHigh = 0.24f, bookWide = 0.07f;

Model placeOf(const Model& m, const Bookcase& at) {
    return m.part(at.x, at.floor, at.z, 1, 1, 1, "", {at.facing, 0, 0});
}

// The spine of a book: worn leather with ribs, and dull gold between them.
prints::Print spine(const Vec& color, int ribs) {
    Canvas c(48, 200);
    c.paint([&](double x, double y) {
        const auto u = static_cast<float>(x / c.width), v = static_cast<float>(y / c.height);
        const float old = clouds(u * 2 + 9 * color.x, v * 7), around = 2 * u - 1;
        Vec ink = color * (0.55f + 0.9f * old) * (1 - 0.45f * around * around);
        const float rib = fraction(v * static_cast<float>(ribs)) - 0.5f,
                    off = rib / static_cast<float>(ribs);
        ink = ink * (1 + 0.7f * sculpture::bump((off + 0.008f) / 0.014f) -
                     0.5f * sculpture::bump((off - 0.012f) / 0.014f));
        // Fingers have rubbed most of the gold away.
        ink = mix(ink, {0.62f, 0.50f, 0.27f},
                  sculpture::bump((std::abs(off) - 0.03f) / 0.008f) * smooth(0.35f, 0.6f, old));
        const float bare =
            smooth(0.6f, 0.75f, old + 0.35f * std::max(smooth(0.04f, 0, v), smooth(0.96f, 1, v)));
        ink = mix(ink, {0.36f, 0.29f, 0.21f}, 0.5f * bare);
        return Ink{ink.x, ink.y, ink.z};
    });
    return std::make_shared<const Picture>(c.picture());
}

// A book with a rounded spine, placed by the middle of its foot.
void book(const Model& m, const Vec& color, const prints::Print& back) {
    const float w = m.width, h = m.height, round = std::min(0.01f, 0.2f * w);
    m.box(0, 0, round, w, h, m.depth, leather(color));
    Material printedLeather = printed(back, 0.25f);
    printedLeather.color = color;  // from all sides it is the same book
    m.sheet(
        6, 1,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * w, v * h, round * 4 * (u - 0.5f) * (u - 0.5f)};
        },
        printedLeather);
}

void redBook(const Model& m, const Bookcase& at, float out) {
    static const prints::Print back = spine({0.52f, 0.09f, 0.07f}, 4);
    book(m.part(0, at.book - bookHigh / 2, 0.02f - out, bookWide, bookHigh, 0.2f),
         Vec{0.40f, 0.03f, 0.024f} * at.tone, back);
}

void bookcase(const Model& m, const Bookcase& at) {
    const Naming naming(m, "bookcase");
    if (!isAhead(m, at.x, at.z, cullMargin)) return;
    const Model stand = placeOf(m, at);
    for (float side : {-1.0f, 1.0f})
        stand.box(side * (caseWide / 2 - 0.02f), 0, 0, 0.04f, caseHigh, 0.3f, carved());
    stand.box(0, 0, 0.27f, caseWide, caseHigh, 0.03f, carved(0.8f));
    stand.box(0, 0, -0.02f, caseWide + 0.06f, 0.1f, 0.32f, carved(1.2f));
    stand.box(0, caseHigh - 0.02f, -0.04f, caseWide + 0.1f, 0.09f, 0.36f, carved(1.3f));
    static const prints::Print backs[] = {spine({0.215f, 0.265f, 0.225f}, 5),
                                          spine({0.29f, 0.235f, 0.18f}, 3),
                                          spine({0.195f, 0.22f, 0.285f}, 4)};
    Dice dice(roundDown(at.x * 10 + at.z * 100 + 500));
    const float lowest = std::fmod(at.book - bookHigh / 2 - 0.12f, shelf) + 0.12f;
    for (float y = lowest; y < caseHigh - 0.1f; y += shelf) {
        stand.box(0, y - 0.025f, 0.01f, caseWide - 0.06f, 0.025f, 0.27f, carved(1.2f));
        const bool hasRed = std::abs(y + bookHigh / 2 - at.book) < 0.05f;
        const float high = std::min(bookHigh, caseHigh - 0.04f - y);
        // The last ones lean where a row isn't full.
        const float full = dice(0.3f, 0.75f);
        for (float x = -0.55f; x < 0.53f;) {
            const float wide = std::min(dice(0.026f, 0.055f), 0.555f - x), middle = x + wide / 2,
                        tall = high * dice(0.74f, 0.98f);
            const prints::Print& back = backs[dice.below(3)];
            x += wide + 0.002f;
            if (hasRed && std::abs(middle) < (bookWide + wide) / 2) continue;
            const bool leans = x > full;
            const Model place = leans ? stand.part(middle + 0.2f * tall, y, 0.03f + dice(0, 0.02f),
                                                   1, 1, 1, "", {0, 0, 12})
                                      : stand.part(middle, y, 0.03f + dice(0, 0.012f), 1, 1, 1);
            book(place.part(0, 0, 0, wide, tall, 0.2f), Vec{0.07f, 0.07f, 0.06f} * at.tone, back);
            if (leans) break;
        }
        if (hasRed) redBook(stand, at, 0);
    }
}

// The red book, pulled out of its row. Something lights it, and something shines along its edges.
template <int number>
void pulledBook(const Model& m) {
    const Bookcase& at = bookcases[number];
    const Model stand = placeOf(m, at);
    redBook(stand, at, 0.08f);
    stand.box(0, at.book - bookHigh / 2, 0.012f, bookWide + 0.022f, bookHigh + 0.006f, 0.01f,
              glowing({1, 0.5f, 0.12f}, 0.6f));
    stand.light(0, at.book + 0.02f, -0.14f, {0.028f, 0.015f, 0.005f}, 0.05f);
}

// A button on each side of the table, on a mount of brass.
struct Button {
    float x, z, facing;
    const char* turn;  // the strokes inlaid beside it: when its turn is
};
constexpr Button buttons[] = {{0.14f, 1.10f, toNorth, "one"},
                              {1.15f, 0, toEast, "two"},
                              {-1.54f, 0, toWest, "three"},
                              {0.20f, -1.20f, toSouth, "four"}};

constexpr float tableEdge = -1.36f;  // the southern one, as far from its button as the others are

// The glass of a button, on its turned foot.
void glassOf(const Model& m, const Button& at, float size, const Material& glass) {
    m.lathe(
        {at.x, tableHeight + 0.024f, at.z},
        {{0.036f * size, 0}, {0.034f * size, 0.010f}, {0.02f, 0.017f * size}, {0, 0.018f * size}},
        glass);
}
void button(const Model& m, const Button& at) {
    const Naming naming(m, "button on the table");
    m.lathe({at.x, tableHeight, at.z},
            {{0.078f, 0},
             {0.078f, 0.006f},
             {0.070f, 0.010f},
             {0.060f, 0.010f},
             {0.054f, 0.020f},
             {0.050f, 0.028f},
             {0.041f, 0.028f},
             {0.039f, 0.022f},
             {0, 0.022f}},
            brass(0.45f));
    glassOf(m, at, 1, {.color = {0.2f, 0.008f, 0.006f}, .shine = 0.7f, .glow = 0.12f});
    buildInto(m.part(at.x, tableHeight + 0.004f, at.z, 1, 1, 1, "", {at.facing, 0, 0})
                  .part(0.21f, 0, 0, 0.16f, 0.1f, 0.02f, at.turn, {0, 90, 0}),
              "strokes");
}
template <int number>
void pressedButton(const Model& m) {
    glassOf(m, buttons[number], 1.03f, glowing({1, 0.36f, 0.06f}, 0.7f));
}

constexpr float plinth = 0.52f;  // height of what carries the statue

// The middle of the hall: the table with fronts of carved wood, and on it a statue that nobody has
// uncovered. It looks at the lit door.
void middle(const Model& m) {
    const Naming naming(m, "table");
    buildTable(m, tableEdge);
    for (const Button& at : buttons) button(m, at);
    if (!isAhead(m, 0, 0, cullMargin)) return;
    struct Side {
        float x, z, facing, wide;
        int doors;
    };
    for (const Side& side : {Side{-0.2f, 1.215f, toNorth, 2.7f, 3},
                             {-0.2f, -1.115f, toSouth, 2.7f, 3},
                             {1.215f, 0.05f, toEast, 2.2f, 2},
                             {-1.615f, 0.05f, toWest, 2.2f, 2}}) {
        const Model front = m.part(side.x, 0.15f, side.z, 1, 1, 1, "", {side.facing, 0, 0});
        if (dot(front.away, front.foot) < 0) continue;  // seen from behind
        const float wide = side.wide / static_cast<float>(side.doors);
        for (int i = 0; i < side.doors; ++i) {
            const float x = (static_cast<float>(i) - static_cast<float>(side.doors - 1) / 2) * wide;
            buildInto(front.part(x, 0, 0, wide - 0.08f, 0.58f, 0.02f), "carved door");
        }
    }
    // The plinth is hollow in the south. Its other sides are one board each, so that their grain
    // runs through.
    m.box(0, tableHeight, -0.18f, 0.97f, plinth, 0.68f, carved());
    for (float x : {-0.49f, 0.49f}) m.box(x, tableHeight, -0.5f, 0.02f, plinth, 1.0f, carved());
    buildWall(m.part(0, tableHeight, -0.5f, 1, 1, 1), -0.5f, 0.5f, plinth,
              {{-0.41f, 0.06f, 0.09f, 0.48f}}, carved());
    m.box(0, tableHeight + plinth, -0.54f, 1.08f, 0.05f, 1.08f, carved(1.3f));
    m.box(0, tableHeight, -0.54f, 1.08f, 0.05f, 1.08f, carved(1.3f));
    const Model western = m.part(-0.5f, tableHeight, 0, 1, 1, 1, "", {toWest, 0, 0}),
                southern = m.part(0, tableHeight, -0.5f, 1, 1, 1);
    buildInto(western.part(-0.22f, 0.24f, 0, 0.46f, 0.25f, 0.02f), "carved door");
    buildInto(southern.part(0.29f, 0.41f, 0, 0.36f, 0.08f, 0.02f), "carved drawer");
    buildInto(
        m.part(0.33f, tableHeight + plinth + 0.05f, 0, 0.9f, 1.55f, 0.66f, "", {toEast, 0, 0}),
        "covered statue");
}

// A clock with four faces, all of which have stopped. The cupboard beneath the first one opens.
void clockOfNight(const Model& m) {
    const char* first = m.is("open") ? "open" : "closed";
    const Model clock = m.part(1.92f, 0, 3.16f, 1, 1, 1, "", {118, 0, 0});
    constexpr float wide = 0.84f, tall = 2.6f;
    for (float turn : {0.0f, 90.0f, 180.0f, 270.0f}) {
        const Model side = clock.part(0, 0, 0, 1, 1, 1, "", {turn, 0, 0});
        if (dot(side.away, side.foot - side.away * (wide / 2)) < 0) continue;
        buildInto(side.part(0, 0, -wide / 2, wide, tall, wide / 2, turn == 0 ? first : "blind"),
                  "tall clock");
    }
    // One roof for all four, which doesn't reach as far out as the boards on top of them.
    clock.part(0, tall + 0.02f, 0, 1, 1, 1, "", {45, 0, 0})
        .lathe({0, 0, 0},
               {{wide * 0.62f, 0},
                {wide * 0.35f, wide * 0.12f},
                {wide * 0.06f, wide * 0.18f},
                {0, wide * 0.3f}},
               carved(1.2f), 4);
}

// What is locked in the hall until the player opens it.
struct Locked {
    const char* thing;
    Vec foot, size;
    float facing;
    const char* state = "";
};
constexpr Locked allLocked[] = {
    {"carved cupboard", {2.1f, 0, -1.1f}, {1.1f, 1.1f, 0.22f}, toEast, "on legs"},
    {"carved cupboard", {-8.4f, 0, -1.25f}, {0.9f, 0.9f, 0.42f}, toEast, "on legs"},
    {"carved drawers", {-6.3f, 0, 2.4f}, {1.4f, 0.9f, 0.45f}, toSouth},
    {"carved drawer", {-0.5f, tableHeight + 0.075f, 0.22f}, {0.46f, 0.135f, 0.02f}, toWest},
    {"carved door", {-0.16f, tableHeight + 0.06f, -0.5f}, {0.5f, 0.42f, 0.02f}, toSouth},
    {"shining door", {east - 0.02f, 0, -0.45f}, {1.15f, 2.3f, 0.05f}, toWest}};
template <int number>
void locked(const Model& m) {
    const Locked& at = allLocked[number];
    // Ask for its state even where the thing isn't seen: that is how it becomes known which states
    // it has.
    const char* const now = m.is("open") ? " open" : m.is("unlocked") ? " unlocked" : " closed";
    const std::string state = at.state + std::string(now);
    if (!isAhead(m, at.foot.x, at.foot.z, cullMargin)) return;
    buildInto(m.part(at.foot.x, at.foot.y, at.foot.z, at.size.x, at.size.y, at.size.z, state,
                     {at.facing, 0, 0}),
              at.thing);
}

// The nail in the mask's cheek. z = 0 is just in front of the wood.
Model nailInMask(const Model& m) {
    return m.part(-8.236f, 1.322f, 1.080f, 1, 1, 1, "", {toEast, 0, 0});
}
// The hearth has been cold for a long time. Something pale hangs over it.
void coldHearth(const Model& m) {
    buildChimney(m, 0.5f);
    buildInto(hearthPlace(m, "cold"), "marble hearth");
    buildInto(m.part(-8.30f, 0.98f, 1.20f, 0.68f, 0.74f, 0.12f, "", {toEast, 0, 0}), "pale mask");
    const Model nail = nailInMask(m);
    const Material forged = paint({0.025f, 0.018f, 0.014f}, 0);
    nail.rod({0, 0, 0.04f}, {0, 0, -0.022f}, 0.003f, forged);
    nail.ball(0, 0, -0.022f, 0.015f, 0.014f, 0.008f, forged);
}

// The shadow of a key on its string, at 2 pixels per millimeter.
prints::Print keyShadow() {
    static const prints::Print drawn = [] {
        Canvas c(128, 400);
        const Ink soft{0, 0, 0, 0.15};
        for (double wide = 4; wide < 26; wide += 4) {
            c.line(64, 6, 64, 76, soft, wide / 2);
            c.circle(64, 115, 39);
            c.stroke(soft, wide);
            c.line(64, 160, 64, 377, soft, wide);
            c.line(34, 346, 44, 346, soft, 30 + wide);
        }
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}
// The key hangs from the nail by a string.
void keyOnMask(const Model& m) {
    const Model nail = nailInMask(m);
    nail.panel(0.009f, -0.208f, -0.004f, 0.064f, 0.2f, stain(keyShadow()));
    constexpr float bow = -0.033f;  // its upper edge
    nail.tube({{0, 0.004f, -0.016f},
               {-0.005f, -0.002f, -0.016f},
               {-0.003f, bow + 0.003f, -0.019f},
               {0, bow - 0.006f, -0.012f},
               {0.003f, bow + 0.003f, -0.006f},
               {0.005f, -0.002f, -0.014f},
               {0, 0.004f, -0.015f}},
              0.0014f, cloth({0.10f, 0.03f, 0.02f}));
    buildInto(nail.part(0, bow, -0.012f, 1, 1, 1, "", {0, 0, -90})
                  .part(0.076f, -0.045f, 0, 0.16f, 0.09f, 0.02f),
              "atriumDarkKey");
}

void portraits(const Model& m) {
    struct Portrait {
        float x, z, facing;
        int who;
    };
    for (const Portrait& at : {Portrait{west + 0.02f, 4.2f, toEast, 0},
                               {west + 0.02f, -3.65f, toEast, 1},
                               {-9.5f, north - 0.02f, toSouth, 2}}) {
        Model picture = m.part(at.x, 1.15f, at.z, 1.0f, 1.2f, 0.05f, "", {at.facing, 0, 0});
        picture.image = prints::portrait(at.who);
        buildInto(picture, "painting");
    }
    Model large = pictureField(m).part(0, 0.06f, -0.02f, 2.4f, 1.84f, 0.05f);
    large.image = prints::landscape();
    buildInto(large, "painting");
}

void leftBehind(const Model& m) {
    struct Piece {
        const char* thing;
        float x, z, facing;
        Vec size;
        float y = 0;
    };
    for (const Piece& piece :
         {Piece{"covered statue", -8.9f, -5.6f, 210, {1.0f, 2.2f, 0.9f}},
          {"covered furniture", -6.9f, -2.9f, 60, {1.0f, 1.2f, 0.9f}},
          {"covered furniture", -6.3f, -1.9f, 110, {0.9f, 1.15f, 0.85f}},
          {"carved cupboard", 1.66f, -1.1f, toWest, {1.1f, 1.1f, 0.22f}},
          {"small shoes", -8.8f, -0.66f, toEast, {0.26f, 0.1f, 0.2f}},
          {"covered furniture", 7.3f, north - 2.8f, toSouth, {1.7f, 1.0f, 0.8f}},
          {"covered furniture", 7.0f, -5.9f, 200, {1.1f, 1.1f, 0.9f}},
          {"palm", -4.0f, 6.6f, toSouth, {1.5f, 2.5f, 1.2f}},
          {"palm", -4.6f, -6.4f, toNorth, {1.5f, 2.4f, 1.2f}}}) {
        if (!isAhead(m, piece.x, piece.z, cullMargin)) continue;
        const Vec& size = piece.size;
        buildInto(m.part(piece.x, piece.y, piece.z, size.x, size.y, size.z, "dead, on legs",
                         {piece.facing, 0, 0}),
                  piece.thing);
    }
}

// Marks that two heels have left, dragged over the floor.
prints::Print dragged() {
    static const prints::Print drawn = [] {
        Canvas c(64, 2048);
        Dice dice(4);
        for (float heel : {20.0f, 45.0f}) {
            for (float y = 10; y < 1900;) {
                const float length = dice(50, 260), x = heel + dice(-5, 5);
                c.gash(x, y, x + dice(-5, 5), std::min(y + length, 2040.0f), dice(2, 6),
                       {0.15, 0.085, 0.07, dice(0.5f, 0.95f)});
                y += length * dice(0.5f, 1.0f);
            }
        }
        return std::make_shared<const Picture>(c.picture());
    }();
    return drawn;
}
// They lead from where the player arrives to something that stands covered in the dark.
void dragMarks(const Model& m) {
    const Vec from{-5.6f, 0.004f, 3.7f}, bend{-0.5f, 0.004f, 5.3f}, to{6.5f, 0.004f, 5.2f};
    m.sheet(
        1, 40,
        [=](float u, float v) {
            const Vec at = mix(mix(from, bend, v), mix(bend, to, v), v),
                      ahead = normalized(mix(bend - from, to - bend, v));
            return at + Vec{ahead.z, 0, -ahead.x} * (0.5f * (u - 0.5f));
        },
        stain(dragged()));
}

// The carpet that lies on the stairs by day, taken off them and rolled up.
void rolledCarpet(const Model& m) {
    constexpr float r = 0.17f, half = 0.45f;
    const Material red = cloth({0.15f, 0.024f, 0.022f}, 0.6f),
                   rope = cloth({0.30f, 0.24f, 0.15f}, 3);
    const Model roll = m.part(-0.85f, 0, 7.25f, 1, 1, 1, "", {11, 0, 0});
    roll.rod({-half, r, 0}, {half, r, 0}, r, red);
    for (float side : {-1.0f, 1.0f})
        for (int turn = 1; turn < 6; ++turn)
            roll.ring({side * (half + 0.002f), r, 0}, {1, 0, 0},
                      r * (0.17f * static_cast<float>(turn)), 0.006f,
                      cloth({0.05f, 0.012f, 0.011f}));
    for (float x : {-0.26f, 0.24f}) roll.ring({x, r, 0}, {1, 0.06f, 0}, r + 0.004f, 0.008f, rope);
    roll.sheet(
        1, 8,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * 2 * half, 0.012f + 0.05f * v * v, -0.06f - 0.26f * v};
        },
        red);
}

// The only light that somebody has lit.
void candle(const Model& m) {
    constexpr Vec foot{-6.6f, 0.9f, 2.55f};
    const Vec toEye = eyeIn(m) - foot;
    const float facing = std::atan2(-toEye.x, -toEye.z) * 180 / pi;
    const Model stick =
        m.part(foot.x, foot.y, foot.z, 0.14f, 0.36f, 0.14f, "unlit", {facing, 0, 0});
    buildInto(stick, "candlestick");
    stick.panel(0, 0.015f, 0, 0.54f, 0.675f, stain(prints::candleFlame(), 0, 0.7f));
    stick.light(0, 0.35f, -0.06f, {0.62f, 0.34f, 0.12f}, 0.03f);
}

Model greatClock(const Model& m) {
    return m.part(east - 0.02f, upstairs + 1.0f, tongue, 0.8f, 1.2f, 0.12f, "", {toWest, 0, 0});
}
// The numbers below the clock's face, which say what its hands don't.
void clockNumbers(const Model& m) {
    const Model clock = greatClock(m);
    clock.panel(0, 0.04f, -0.104f, 0.7f, 0.32f, printed(m.image, 0.2f));
}

// The keypad on the tongue, where a switch lies by day. Lamps light on it: "one lit" to "four lit".
Model keypad(const Model& m, float out = 0) {
    return m.part(6.71f + out, upstairs + 1.042f, tongue + 0.008f, 0.22f, 0.37f, 0.03f, m.state,
                  {toEast, 45, 0});
}
void litKeypad(const Model& m) { buildInto(keypad(m, 0.001f), "clock keypad"); }

// The great clock hangs over the lit door, high enough to show above the gallery's rail, between
// pillars that hide it from whoever comes along the wall. In front of it is the keypad, and in each
// corner a bay with books.
void upperFloor(const Model& m) {
    for (float side : {-1.0f, 1.0f}) {
        const float wall = side < 0 ? south : north;
        const float x = (galleryEdge + 5.2f) / 2, wide = galleryEdge - 5.2f;
        m.box(x, upstairs - 0.25f, side < 0 ? wall : wall - 2.6f, wide, 0.25f, 2.6f, marble());
    }
    buildInto(greatClock(m), "great clock");
    for (float side : {-1.5f, 1.5f})
        m.box(east - 0.2f, upstairs, tongue + side - 0.2f, 0.4f, high - upstairs, 0.4f,
              marble(0.9f));
    // The seam in the marble of the keypad's column faces away from whoever stands in front of it.
    m.part(6.56f, upstairs, tongue, 1, 1, 1, "", {toNorth, 0, 0})
        .lathe({},
               {{0.19f, 0},
                {0.19f, 0.04f},
                {0.15f, 0.04f},
                {0.14f, 0.08f},
                {0.07f, 0.08f},
                {0.055f, 1.0f},
                {0.08f, 1.0f},
                {0.095f, 1.1f}},
               marble());
    buildInto(keypad(m), "clock keypad");
}

// One room is full of clocks, the other of masks. On the way there nothing asks to be looked at.
Material oldPanels() { return {{0.20f, 0.19f, 0.17f}, Pattern::panelling}; }
void behindTheHall(const Model& m, bool isNorth, const Material& wall) {
    const UpperRooms r(m, isNorth);
    r.build(wall, oldPanels());

    // The moon shows in the room's eastern window.
    const Model window = r.windowFrame();
    const float w = window.width, h = window.height, deep = window.depth;
    window.recess(0, 0, w, h, deep, marble(), printed(prints::night(), 0, 0.6f));
    window.panel(0, 0, deep - 0.04f, w, h, stain(prints::frost()));
    window.spotlight({-0.5f, h * 1.1f, deep + 1.2f}, {0.4f, -0.6f, -1.6f}, moon * 12, 50, 0.05f);
    for (float x : {-0.485f, 0.0f, 0.485f})
        window.box(x * w, 0, deep - 0.06f, 0.045f, h, 0.05f, paint({0.38f, 0.38f, 0.36f}));
    for (float y : {0.0f, 0.33f, 0.66f, 0.98f})
        window.box(0, y * h, deep - 0.06f, w, 0.04f, 0.05f, paint({0.38f, 0.38f, 0.36f}));

    const float far = r.roomFar;
    if (isNorth) {
        for (const auto& [x, high] : {std::pair{9.25f, 2.2f}, {10.15f, 2.6f}, {11.05f, 2.0f}})
            r.put("grandfather clock", x, 0, far - 0.42f, {0.7f, high, 0.4f}, toSouth);
    } else {
        for (const auto& [x, y, size] : {std::tuple{9.5f, 1.45f, 0.5f},
                                         {10.15f, 0.9f, 1.0f},
                                         {11.0f, 1.5f, 0.55f},
                                         {9.5f, 0.5f, 0.4f},
                                         {10.9f, 0.6f, 0.45f}})
            r.put("pale mask", x, y, far - 0.06f, {size * 0.85f, size, 0.12f}, toSouth);
    }
}

// On the stairs somebody has left a lamp on; the rooms above have the moon.
void lightStairs(const UpperRooms& r) {
    constexpr Vec warm{0.9f, 0.45f, 0.14f};
    r.light(r.stairs, 2 - upstairs, 0.7f, warm * 1.1f, 0.2f);
    r.light(r.stairs, 0.9f, 4.6f, warm * 1.8f, 0.2f);
}
void lightRooms(const UpperRooms& r) {
    r.light(r.roomEast - 0.6f, 1.8f, 4.6f, moon * 2.4f, 0.4f);
    r.light(4.5f, 2.5f, 4.4f, moon * 1.1f, 0.3f);
    r.light(doorUpstairs, 2.4f, 1.2f, moon * 0.5f, 0.2f);
}

void lightHall(const Model& m) {
    const Model scene{m.scene, {}, 1, 1, 1};
    const Room room{scene, west, east, high, 0.7f, {}, {}, false, {}, {}, {}};
    // Where the player arrives, the moonlight's path begins at the feet and leads to the middle.
    for (const auto& [from, to, color] :
         {std::tuple{Vec{2.6f, high - 0.12f, -6.6f}, Vec{-4.4f, 0, 0.8f}, moon * 85},
          {Vec{-1.5f, high - 0.12f, 7.2f}, Vec{4.6f, 0.3f, 0.6f}, moon * 55}}) {
        windowPattern(room, m.toScene(from), m.toScene(to), color);
        // A box hides the bars that cast the panes' shadows, or one would see them from the
        // gallery, hanging in the air.
        m.box(from.x, high - 0.26f, from.z - 0.17f, 0.34f, 0.26f, 0.34f,
              shadowless({{0.10f, 0.11f, 0.12f}}));
    }
    m.light(-3.0f, high - 0.6f, -4.5f, moon * 5, 1);
    m.spotlight({-2.5f, high - 0.4f, 4.5f}, {0, 2.2f, 0}, moon * 30, 17, 0.5f);
    // For eyes that have gotten used to the dark. It isn't a lamp, so books and paper mustn't
    // mirror it.
    scene.light(0.4f, m.scene.eye.height + 0.5f, -0.2f, {0.5f, 0.55f, 0.65f}, 0.4f);
    m.scene.lights.back().gleam = 0;
    constexpr Vec warm{0.9f, 0.45f, 0.14f};
    struct Lamp {
        Vec at, color;
        float size = 0.2f;
    };
    for (const Lamp& lamp : {Lamp{{10.0f, 0.35f, -0.45f}, warm * 1.6f},
                             {{-6.6f, 1.45f, 2.6f}, warm * 2.4f},
                             {{-8.0f, 1.9f, north + 0.7f}, warm * 1.2f},  // in the elevator
                             {{-9.2f, 3.4f, -3.8f}, moon * 1.1f},
                             // Upstairs, and at the books in its corners.
                             {{9.6f, high - 0.6f, 0.2f}, moon * 5, 0.6f},
                             {{6.8f, upstairs + 2.3f, south + 1.6f}, moon * 1.3f, 0.3f},
                             {{6.8f, upstairs + 2.3f, north - 1.6f}, moon * 1.3f, 0.3f}}) {
        if (isAhead(m, lamp.at.x, lamp.at.z, cullMargin))
            m.light(lamp.at.x, lamp.at.y, lamp.at.z, lamp.color, lamp.size);
    }
}

void darkHall(const Model& m) {
    const Material wall = nightWall();
    const Vec eye = eyeIn(m);
    buildWalls(m, wall, {{-0.05f, 0, 0.95f, 2.22f}}, "red, open");  // the gap is for the lit door
    buildGalleries(m);
    const bool isInHall = eye.z > south && eye.z < north;
    if (isInHall || isAhead(m, 0, 0, 6)) {
        buildFloorDial(m);
        middle(m);
        buildPictureField(m, cloth({0.16f, 0.03f, 0.028f}));
        buildColumns(m);
        buildWallLamps(m, "off");
        for (const Bookcase& at : bookcases) bookcase(m, at);
        coldHearth(m);
        portraits(m);
        leftBehind(m);
        dragMarks(m);
        rolledCarpet(m);
        candle(m);
        upperFloor(m);
    }
    m.scene.lights.clear();  // the things' own lights are too weak to matter
    lightHall(m);
    for (bool isNorth : {true, false}) {
        const UpperRooms rooms(m, isNorth);
        lightStairs(rooms);
        if (rooms.areSeen()) {
            behindTheHall(m, isNorth, wall);
            lightRooms(rooms);
            continue;
        }
        buildDoorwayUpstairs(m, isNorth, wall);
        rooms.light(doorUpstairs, 2.1f, 1.4f, moon * 0.8f, 0.2f);  // light from the rooms
        if (rooms.sees(rooms.stairs, 0, 2)) rooms.buildStairs(wall, oldPanels());
    }
}

// Scenes play in front of four walls that look like it.
void lightScenes(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f, span = room.span();
    const Vec goal{room.middle() - side * 0.7f * span, 0.3f, room.depth * 0.86f};
    windowPattern(room,
                  {room.middle() + side * 1.5f * span,
                   std::min(room.height - 0.2f, 1.5f + 3 * span), room.depth * 0.2f},
                  goal, {15, 20, 28});
    lamp(room, side * 0.5f, 0.85f, 0.1f, {1.5f, 2.0f, 2.9f}, 0.6f);
    lamp(room, -side * 0.8f, 0.2f, 0.5f, {0.7f, 0.34f, 0.12f}, 0.2f);
}

}  // namespace

static Place place() {
    Place place{
        .ambient = {0.014f, 0.018f, 0.025f}, .haze = {0.013f, 0.016f, 0.020f}, .tone = 0.98f};
    place.build = darkHall;
    place.stances = {
        {4442, {3.85f, -1.15f, 334.7f, 238}},
        {4443, {-9.80f, 2.73f, 171, 341, 1.62f}},
        {4444, {3.64f, -1.97f, 137, 187}},
        {4445, {-9.46f, 3.29f, 19.4f, 360}},
        {4446, {3.49f, -1.08f, 270, -194, 1.50f}},
        {4447, {-1.05f, 2.45f, 0, 387}},
        {4448, {-0.14f, 3.66f, 276, 330}},
        {4449, {-7.17f, 1.15f, 270, 200, 1.45f}},
        {4450, {-8.31f, 4.37f, 355, 314}},
        {4451, {-5.78f, 0.16f, 273.1f, 310, 1.15f}},
        {4452, {-8.38f, 4.56f, 212, 475}},
        {4453, {4.17f, -0.18f, 274.9f, 133}},
        {4454, {-0.43f, 3.20f, 112.7f, 267, 1.59f}},
        {4455, {0.34f, 6.15f, 0, 336}},
        {4456, {-8.30f, 4.60f, 276, 340}},
        {4457, {-8.28f, 5.70f, 9, 360}},
        {4458, {-6.313f, 1.19f, 0, -141, 1.55f}},
        {4459, {-7.70f, -4.01f, 307.4f, 421}},
        {4460, {2.73f, 0.24f, 54, 168}},
        {4461, {-0.30f, 4.48f, 118, 260}},
        {4462, {0.12f, 3.25f, 176.5f, 173}},
        {4463, {-8.03f, 5.66f, 186.6f, 360}},
        {4464, {4.52f, 0.14f, 203.1f, 217}},
        {4465, {8.88f, -0.35f, 90, 64}},
        {4466, {-8.15f, -4.05f, 203, 520}},
        {4467, {-7.00f, -1.24f, 270, -165, 1.40f}},
        {4468, {-6.53f, 0.12f, 89.3f, 248}},
        {4469, {0.40f, 4.00f, 118, 660, 1.70f}},
        {4470, {-8.10f, 4.88f, 117, 170}},
        {4471, {-7.70f, -0.65f, 270, -420, 1.20f}},
        {4472, {-10.01f, -3.87f, 98, 308}},
        {4473, {-6.18f, 0.14f, 186, 360}},
        {4474, {-9.52f, 6.38f, 0, 385, 1.70f}},
        {4475, {2.55f, 0.02f, 270, -157, 1.75f}},
        {4476, {0.19f, 2.5f, 180, -152, 1.75f}},
        {4477, {4.17f, -0.38f, 90, 300}},
        {4478, {-8.43f, 5.81f, 124.6f, 317}},
        {4479, {-9.90f, -0.60f, 146, 324}},
        {4480, {-6.18f, 0.14f, 351, 100}},
        {4481, {-10.08f, -1.79f, 14.9f, 501}},
        {4482, {7.45f, -0.80f, 270, -158, 5.35f}},
        {4483, {-3.18f, 0.03f, 88.2f, 106}},
        {4484, {0.03f, -2.6f, 6.5f, -177, 1.75f}},
        {4485, {-2.21f, -2.97f, 279.1f, 252}},
        {4486, {10.9f, -12.2f, 270, 330, 5.35f}},
        {4487, {3.7f, -12.2f, 270, -200, 5.35f}},
        {4488, {9.65f, 12.11f, 0.1f, 367, 5.34f}},
        {4489, {-4.75f, -3.39f, 284, 329, 1.61f}},
        {4490, {-4.58f, -3.55f, 88.4f, 259}},
        {4491, {-3.20f, 4.60f, 106, 211}},
        {4492, {-1.47f, 3.46f, 269.6f, 349}},
        {4493, {-3.10f, -3.34f, 74.3f, 223}},
        {4494, {-0.25f, -2.32f, 274.9f, 328}},
        {4495, {-2.63f, -2.68f, 173.8f, 250}},
        {4496, {10.35f, 4.50f, 190, 330, 5.35f}},
        {4497, {-6.99f, 4.42f, 86, 97}},
        {4498, {-1.00f, -2.25f, 88, 270}},
        {4499, {-2.75f, 0.77f, 176.5f, 167}},
        {4500, {-1.50f, 0.25f, 90, -270, 1.75f}},
        {4501, {-3.04f, 0.05f, 90, -119, 1.75f}},
        {4502, {8.55f, 0.30f, 341.8f, 233, 5.35f}},
        {4503, {0.64f, -2.75f, 160, 164}},
        {4504, {9.10f, -13.20f, 60, 360, 5.35f}},
        {4505, {-3.38f, 0.12f, 345, 88}},
        {4506, {-2.9f, 12.6f, 88, 420, 3.4f}},
        {4507, {-2.57f, -3.38f, 4.2f, 195}},
        {4508, {0.16f, -2.70f, 5, 19}},
        {4509, {10.15f, 10.80f, 180, 360, 5.35f}},
        {4510, {-1.5f, -12.2f, 92, 420, 3.4f}},
        {4511, {10.20f, -6.00f, 344, 330, 5.35f}},
        {4512, {1.3f, 12.6f, 90, 340, 5.25f}},
        {4513, {10.15f, -12.20f, 0, 360, 5.35f}},
        {4514, {10.2f, 12.6f, 270, 330, 5.35f}},
        {4515, {9.30f, -0.80f, 86, 285, 5.35f}},
        {4516, {-0.05f, -1.40f, 0, -10, 1.40f}},
        {4517, {6.99f, 6.10f, 0, 437, 5.35f}},
        {4518, {-2.60f, 5.60f, 0, 330}},
        {4519, {10.15f, -9.00f, 180, 360, 5.35f}},
        {4520, {9.30f, -0.80f, 4, 330, 5.35f}},
        {4521, {7.10f, -6.00f, 180, 268, 5.35f}},
        {4522, {8.55f, -0.40f, 195.8f, 215, 5.35f}},
        {4523, {9.10f, 13.60f, 120, 360, 5.35f}},
        {4524, {9.30f, -0.80f, 176, 330, 5.35f}},
        {4525, {-1.20f, -5.20f, 180, 330}},
        {4526, {-3.53f, 0.20f, 276.7f, 230}},
        {4527, {2.6f, -12.2f, 90, 340, 5.25f}},
        {4528, {9.30f, -0.80f, 270, 140, 5.35f}},
        {4529, {10.15f, -10.00f, 0, 360, 5.35f}},
        {4530, {-1.14f, 3.03f, 335, 115}},
        {4531, {2.2f, 12.6f, 270, -200, 5.35f}},
        {4532, {-1.87f, 3.88f, 192.5f, 224}},
        {4533, {-4.50f, 4.20f, 264, 300}},
        {4534, {0.77f, -1.57f, 194.8f, 140}},
        {4535, {7.45f, -0.80f, 90, 330, 5.35f}},
        {4536, {10.15f, 12.60f, 180, 360, 5.35f}},
        {4537, {10.15f, -12.20f, 180, 360, 5.35f}},
        {4538, {10.15f, 9.40f, 0, 360, 5.35f}},
        {4539, {-1.2f, -12.0f, 0, -60, 3.4f}},
        {4540, {-2.6f, 12.4f, 180, -60, 3.4f}},
        {4986, {9.80f, -0.80f, 90, 263, 5.35f}},
    };
    return place;
}

Area darkAtrium() {
    return {.places =
                {
                    {"dark atrium", place()},
                },
            .backdrops =
                {
                    {"dark atrium",
                     {.wall = nightWall(),
                      .floor = {{0.40f, 0.385f, 0.34f}, Pattern::checker, 1.3f, 0.6f},
                      .ceiling = {{0.10f, 0.11f, 0.12f}, Pattern::panelling},
                      .width = 9,
                      .height = 5.6f,
                      .depth = 7.2f,
                      .lights = lightScenes}},
                },
            .things = {
                {"cabinet by the hearth", fromStart({"dark atrium"}, locked<1>)},
                {"cabinet by the table", fromStart({"dark atrium"}, locked<0>)},
                {"key on the mask", fromStart({"dark atrium"}, keyOnMask)},
                {"clock of four faces", fromStart({"dark atrium"}, clockOfNight)},
                {"door under the statue", fromStart({"dark atrium"}, locked<4>)},
                {"drawer under the statue", fromStart({"dark atrium"}, locked<3>)},
                {"dresser by the hearth", fromStart({"dark atrium"}, locked<2>)},
                {"lit door", fromStart({"dark atrium"}, locked<5>)},
                {"numbers of the great clock",
                 fromStart({"dark atrium"}, clockNumbers, ": code of safe 4")},
                {"first pressed button", onceShown(pressedButton<0>)},
                {"second pressed button", onceShown(pressedButton<1>)},
                {"third pressed button", onceShown(pressedButton<2>)},
                {"fourth pressed button", onceShown(pressedButton<3>)},
                {"keypad of the great clock", onceShown(litKeypad)},
                {"first pulled book", onceShown(pulledBook<0>)},
                {"second pulled book", onceShown(pulledBook<1>)},
                {"third pulled book", onceShown(pulledBook<2>)},
                {"fourth pulled book", onceShown(pulledBook<3>)},
                {"fifth pulled book", onceShown(pulledBook<4>)},
                {"sixth pulled book", onceShown(pulledBook<5>)},
            }};
}

}  // namespace scenery
