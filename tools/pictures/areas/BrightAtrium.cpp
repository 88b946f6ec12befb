// The atrium by day, built as a whole: whoever walks through it sees the same things from all
// sides.
#include "../interface/Canvas.h"
#include "Areas.h"
#include "AtriumHall.h"

namespace scenery {

using namespace stuff;
using namespace atriumHall;

namespace {

Material silk(const Vec& color, float scale, float panels = 0) {
    Material material = wallpaper(color, scale, prints::damask(), panels);
    material.pattern = Pattern::silk;
    return material;
}

// Brass for daylight, in which the usual one looks like cream.
Material brassOfDay(float tone = 1) {
    Material material = brass(tone);
    material.color = Vec{0.36f, 0.22f, 0.055f} * tone;
    material.shine = 0.8f;
    return material;
}

// The space for something that lies on a table and faces whoever stands on the side `facing`.
Model lying(const Model& m, float x, float y, float z, float size, float facing,
            const std::string& state = "") {
    return m.part(x, y, z, 1, 1, 1, "", {facing, 0, 0})
        .part(0, 0, -size / 2, size, size, 0.03f, state, {0, 90, 0});
}

// The lock in the middle of the hall: four rings on a table, four buttons along its edges, and a
// slope with a dial for each ring.
struct Button {
    const char* name;
    float x, z, facing;
};
constexpr Button buttons[] = {{"one", -1.34f, -0.54f, toWest},
                              {"two", -1.34f, 0.54f, toWest},
                              {"three", 0.14f, 1.02f, toNorth},
                              {"four", 0.14f, -1.01f, toSouth}};
constexpr float dials[] = {-0.57f, -0.08f, 0.41f, 0.87f};

Model slope(const Model& m, int dial) {
    return m.part(dials[dial], 0.705f, -1.50f, 0.3f, 0.3f, 0.02f, "", {0, 60, 0});
}

void table(const Model& m) {
    const Naming naming(m, "table");
    buildTable(m);
    const Model desk = m.part(0.15f, 0.65f, -1.60f, 2.0f, 0.46f, 0.03f, "", {0, 60, 0});
    desk.box(0, 0, 0.004f, 2.0f, 0.46f, 0.03f, darkWood(0.7f));
    // Behind the slope is a ledge. A strip covers the step between them, which would show as a dark
    // line.
    m.box(0.15f, tableHeight - 0.01f, -1.2f, 2.0f, 0.05f, 0.025f, darkWood(0.95f));
    m.turned({0.15f, 0.8706f, -1.1994f}, {2.0f, 0.012f, 0.016f}, {0, -37, 0}, darkWood(0.95f));
    // Two brackets carry it.
    for (float x : {-0.865f, 1.165f})
        m.part(x, 0, 0, 1, 1, 1, "", {toWest, 0, 0})
            .plate(
                {0, 0, 0},
                {{1.616f, 0.66f}, {1.205f, 0.895f}, {1.16f, 0.83f}, {1.08f, 0.36f}, {1.616f, 0.6f}},
                0.03f, darkWood(0.7f));
    if (!isAhead(m, 0, 0, cullMargin)) return;
    for (int i = 0; i < 4; ++i) {
        const Naming name(m, "round recess");
        const Model dial = slope(m, i);
        dial.rod({0, 0.15f, -0.004f}, {0, 0.15f, 0.004f}, 0.115f, brassOfDay());
        dial.rod({0, 0.15f, -0.008f}, {0, 0.15f, 0.004f}, 0.1f, paint({0.11f, 0.075f, 0.035f}));
    }
    buildInto(lying(m, 0, tableHeight + 0.004f, 0, 1.8f, toWest), "ring cipher");
    for (const Button& button : buttons) {
        const Model at =
            m.part(button.x, tableHeight + 0.003f, button.z, 1, 1, 1, "", {button.facing, 0, 0});
        buildInto(lying(at, 0, 0, 0, 0.09f, 0), "brass button");
        buildInto(at.part(button.x < 0 && button.z < 0 ? -0.14f : 0.14f, 0, -0.045f, 0.13f, 0.09f,
                          0.02f, button.name, {0, 90, 0}),
                  "strokes");
    }
}

// Where the stone goes that is to break the light.
constexpr Vec setting{-0.81f, 1.505f, -1.24f};
void settingOfStone(const Model& m) {
    const Naming naming(m, "setting of the stone");
    // Its foot is screwed to the slope.
    m.part(setting.x, 0.705f, -1.50f, 1, 1, 1, "", {0, 60, 0})
        .rod({0, 0.3f, -0.008f}, {0, 0.3f, 0.004f}, 0.038f, brassOfDay());
    m.rod({setting.x, 0.85f, setting.z}, {setting.x, setting.y - 0.06f, setting.z}, 0.009f,
          brassOfDay());
    m.ball(setting.x, setting.y - 0.07f, setting.z, 0.034f, 0.026f, 0.034f, brassOfDay());
    m.ring(setting, {1, 0, 0}, 0.06f, 0.012f, brassOfDay());
}

// A tablet in front of the rings, for whoever wants to turn them. It shows how the third one must
// stand.
void tablet(const Model& m) {
    const Naming naming(m, "tablet");
    for (float z : {-0.215f, 0.215f})
        m.box(-1.32f, tableHeight, z - 0.0125f, 0.44f, 0.055f, 0.025f, darkWood(1.5f));
    const Model at = m.part(-1.52f, tableHeight + 0.004f, 0, 1, 1, 1, "3", {toWest, 0, 0})
                         .part(0, 0, 0, 0.4f, 0.4f, 0.03f, "3", {0, 88, 0});
    at.box(0, 0, 0, 0.4f, 0.4f, 0.01f, marble(1.1f));
    buildInto(at.part(0, 0.01f, -0.002f, 0.38f, 0.38f, 0.01f), "ring mark");
}

// A desk for one sheet.
Model chessDesk(const Model& m) {
    return m.part(0.7f, 1.2f, 2.64f, 0.44f, 0.36f, 0.03f, "", {toWest, 50, 0});
}
// A lamp inside the desk waits for a sheet to shine through. It shows in a pane beneath the desk,
// and in two behind the board.
void panesOfTheDesk(const Model& m, float out, const Material& glass) {
    m.part(0.72f, 1.075f, 2.64f, 1, 1, 1, "", {toWest, 0, 0})
        .box(0, 0.025f, -out, 0.23f, 0.07f, 0.01f, glass);
    const Model behind = m.part(1.0f, 1.6f, 2.64f, 1, 1, 1, "", {toEast, 0, 0});
    for (float x : {-0.12f, 0.12f}) behind.box(x, 0.025f, -out, 0.19f, 0.08f, 0.01f, glass);
}
void lectern(const Model& m) {
    const Naming naming(m, "lectern");
    m.lathe({0.78f, 0, 2.64f}, {{0.2f, 0}, {0.05f, 0.1f}, {0.035f, 0.7f}, {0.06f, 1.2f}},
            darkWood(1.6f));
    const Model back = m.part(0.94f, 1.3f, 2.64f, 1, 1, 1, "", {toWest, 0, 0});
    back.box(0, 0.1f, 0.01f, 0.56f, 0.43f, 0.025f, darkWood(1.5f));
    // The post continues behind the board.
    m.tube(
        {{0.78f, 1.0f, 2.64f}, {0.9f, 1.12f, 2.64f}, {0.985f, 1.3f, 2.64f}, {0.985f, 1.75f, 2.64f}},
        0.022f, darkWood(1.6f));
    back.box(0, 0.16f, 0, 0.5f, 0.34f, 0.02f, marble(1.2f));
    const Model desk = chessDesk(m);
    desk.box(0, 0, 0, 0.44f, 0.36f, 0.03f, darkWood(1.5f));
    for (float x : {-0.2f, 0.2f}) desk.box(x, 0, -0.012f, 0.035f, 0.36f, 0.014f, brassOfDay());
    for (float y : {0.0f, 0.325f}) desk.box(0, y, -0.012f, 0.43f, 0.035f, 0.014f, brassOfDay());
    desk.panel(0, 0.035f, -0.002f, 0.37f, 0.29f, cloth({0.13f, 0.022f, 0.024f}));
    m.box(0.78f, 1.075f, 2.5f, 0.12f, 0.12f, 0.28f, darkWood(1.5f));
    m.box(0.985f, 1.6f, 2.41f, 0.03f, 0.13f, 0.46f, darkWood(1.5f));
    panesOfTheDesk(m, 0.002f, paint({0.07f, 0.02f, 0.012f}, 0.7f));
}

// Two marble piers: one has a door, the other a lock with three keyholes.
constexpr float keyholes = 1.85f;
Model keyLock(const Model& m, const std::string& state = "") {
    return m.part(-6.87f, keyholes, 2.45f, 0.46f, 0.36f, 0.02f, state);
}
// Words above an arrow that points to the right if `side` is 1, and to the left if it is -1.
void signpost(const Model& m, const char* words, float side) {
    const Naming naming(m, "signpost");
    const float w = m.width, h = m.height;
    m.box(0, 0, -0.03f, w, h, 0.03f, gold(1.2f));
    m.panel(0, h * 0.44f, -0.034f, w * 0.87f, h * 0.47f, printed(prints::sign(words, false), 0.3f));
    m.box(-0.08f * side * w, h * 0.2f, -0.036f, w * 0.5f, h * 0.08f, 0.01f, nothing());
    m.plate({0.27f * side * w, h * 0.24f, -0.036f},
            {{-0.1f * side * w, -0.15f * h}, {0.1f * side * w, 0}, {-0.1f * side * w, 0.15f * h}},
            0.01f, nothing());
}
void piers(const Model& m) {
    const Naming naming(m, "piers");
    m.box(-6.87f, 0, 2.45f, 0.86f, 2.6f, 0.45f, marble(0.85f));
    for (float y : {0.0f, 2.55f}) m.box(-6.87f, y, 2.4f, 0.96f, 0.12f, 0.55f, marble(1.1f));
    const Model lock = keyLock(m);
    lock.box(0, 0, -0.03f, 0.46f, 0.36f, 0.03f, brassOfDay(0.7f));
    for (float x : {-0.12f, 0.0f, 0.12f}) {
        lock.rod({x, 0.2f, -0.036f}, {x, 0.2f, -0.02f}, 0.045f, brassOfDay(1.2f));
        lock.rod({x, 0.205f, -0.04f}, {x, 0.205f, -0.03f}, 0.015f, nothing());
        lock.box(x, 0.165f, -0.04f, 0.014f, 0.035f, 0.01f, nothing());
    }
    // Whoever comes out of the elevator sees little but this pier's back, and passes it on the
    // right.
    signpost(m.part(-6.87f, 0.98f, 2.9f, 0.78f, 0.44f, 0.02f, "", {toNorth, 0, 0}), "TO THE HALL",
             1);
    m.box(-7.35f, 0, -2.6f, 0.5f, 2.6f, 0.5f, marble(0.85f));
    m.box(-5.95f, 0, -2.6f, 0.4f, 2.6f, 0.5f, marble(0.85f));
    m.box(-6.63f, 2.1f, -2.6f, 0.98f, 0.5f, 0.5f, marble(0.85f));
    m.box(-6.65f, 2.55f, -2.65f, 2.0f, 0.12f, 0.6f, marble(1.1f));
    // Behind the door are raw boards, with two pegs on which an axe hangs by its head.
    m.box(-6.63f, 0, -2.6f, 0.98f, 2.1f, 0.03f, {{0.085f, 0.052f, 0.032f}, Pattern::planks});
    for (const auto& [x, y] : {std::pair{-6.633f, 1.196f}, {-6.752f, 1.247f}})
        m.rod({x, y, -2.58f}, {x, y, -2.48f}, 0.011f, paleWood(0.7f));
    // The sides of the pier that one passes closely.
    signpost(m.part(-7.6f, 1.45f, -2.35f, 0.34f, 0.22f, 0.02f, "", {toWest, 0, 0}), "TO THE HALL",
             1);
    const Model back = m.part(-6.68f, 0, -2.6f, 1, 1, 1);
    back.box(0, 0, -0.02f, 1.84f, 2.55f, 0.02f, gold(1.2f));
    back.panel(0, 0.04f, -0.023f, 1.76f, 2.47f, silk({0.24f, 0.035f, 0.03f}, 0.5f));
}

void backDoor(const Model& m) {
    const Model door = m.part(-6.63f, 0, -2.12f, 0.96f, 2.1f, 0.04f, "", {toNorth, 0, 0});
    const bool isOpen = m.is("open");
    const Model leaf = door.part(0.47f, 0, 0, 1, 1, 1, "", {isOpen ? -105.0f : 0, 0, 0})
                           .part(-0.47f, 0.01f, 0, 0.93f, 2.06f, 0.04f);
    leaf.box(0, 0, 0, 0.93f, 2.06f, 0.04f, wood(0.9f));
    for (float y : {0.12f, 1.05f})
        for (float x : {-0.195f, 0.195f}) leaf.box(x, y, -0.015f, 0.29f, 0.8f, 0.02f, wood(1.15f));
    // A handle, and the keyhole below it.
    leaf.box(-0.38f, 1.0f, -0.01f, 0.055f, 0.26f, 0.012f, brassOfDay(0.7f));
    leaf.rod({-0.38f, 1.2f, -0.06f}, {-0.38f, 1.2f, 0}, 0.012f, brassOfDay());
    leaf.rod({-0.39f, 1.2f, -0.06f}, {-0.25f, 1.2f, -0.06f}, 0.011f, brassOfDay(1.2f));
    leaf.rod({-0.38f, 1.08f, -0.014f}, {-0.38f, 1.08f, 0}, 0.009f, nothing());
    leaf.box(-0.38f, 1.045f, -0.014f, 0.008f, 0.035f, 0.01f, nothing());
    if (isOpen) door.light(0, 1.75f, 0.12f, {0.07f, 0.06f, 0.045f}, 0.1f);
}

// Where the family picture hangs.
Model pictureNail(const Model& m) {
    return m.part(west + 0.02f, 2.08f, 0.45f, 0.84f, 0.64f, 0.03f, "", {toEast, 0, 0});
}

// Crystal, polished, and not lit.
void chandelierOfDay(const Model& m) {
    const Naming naming(m, "chandelier");
    m.rod({0, 0.9f, 0}, {0, m.height, 0}, 0.018f, brassOfDay());
    m.lathe({0, 0, 0}, {{0, 0}, {0.07f, 0.05f}, {0.03f, 0.2f}, {0.09f, 0.5f}, {0.03f, 0.9f}},
            brassOfDay(1.2f));
    for (const auto& [y, r, count] :
         {std::tuple{0.12f, 0.3f, 14}, {0.38f, 0.62f, 26}, {0.72f, 0.36f, 16}}) {
        m.ring({0, y, 0}, {0, 1, 0}, r, 0.016f, brassOfDay(1.2f));
        for (int i = 0; i < count; ++i) {
            const float turn = static_cast<float>(i) * 2 * pi / static_cast<float>(count);
            const float x = sine(turn) * r, z = cosine(turn) * r, size = i % 2 ? 0.05f : 0.038f;
            const Material crystal = glowing({0.92f, 0.96f, 1}, i % 5 == 1 ? 2.2f : 0.45f);
            m.ball(x, y - 0.06f, z, size, size * 1.6f, size, crystal);
            m.ball(x, y - 0.15f, z, size * 0.6f, size * 1.2f, size * 0.6f, crystal);
        }
    }
}

// A hook for a key, in an eye of the face that is carved on the cupboard beside the hearth.
constexpr Vec hookTip{-8.045f, 0.575f, -0.163f};
void hook(const Model& m) {
    m.tube({{-8.14f, 0.56f, hookTip.z}, {-8.06f, 0.545f, hookTip.z}, hookTip}, 0.005f,
           brassOfDay(1.3f));
}

// Leaves of silk, as many as its width takes. It casts no shadow, since that would look like a wave
// on the elevator's doors.
void foldingScreen(const Model& m) {
    const Naming naming(m, "folding screen");
    const Material cover = shadowless(silk({0.74f, 0.60f, 0.35f}, 0.5f)),
                   frame = shadowless(gold(1.2f));
    const int leaves = static_cast<int>(std::lround(m.width / 0.36f));
    const float w = m.width / static_cast<float>(leaves), h = m.height;
    for (int i = 0; i < leaves; ++i) {
        const Model leaf = m.part((static_cast<float>(i) + 0.5f) * w - m.width / 2, 0.05f, 0, 1, 1,
                                  1, "", {i % 2 ? 24.0f : -24.0f, 0, 0});
        leaf.box(0, 0, 0, w * 1.05f, h, 0.02f, cover);
        for (float x : {-0.5f, 0.5f}) leaf.box(x * w, 0, -0.01f, 0.035f, h, 0.04f, frame);
        for (float y : {0.0f, h - 0.04f}) leaf.box(0, y, -0.01f, w, 0.04f, 0.04f, frame);
    }
}

// A globe of warm glass. Its foot fits between the rings on the floor.
void glassGlobe(const Model& m) {
    // A painted shadow, since the real one of so thin a thing would only show in pieces.
    m.part(0, 0.004f, -0.34f, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, 0.68f, 0.68f, stain(prints::footShadow()));
    m.lathe({0, 0, 0}, {{0.17f, 0}, {0.17f, 0.02f}, {0.04f, 0.1f}, {0.03f, 0.9f}, {0.1f, 1.0f}},
            shadowless(brassOfDay(0.8f)));
    m.ball(0, 1.0f, 0, 0.27f, 0.28f, 0.27f, glass({0.9f, 0.72f, 0.45f}, 0.72f));
    m.ball(0, 1.055f, 0, 0.1f, 0.13f, 0.1f, glass({1, 0.66f, 0.3f}, 0.6f));
    m.ball(0, 1.05f, 0, 0.035f, 0.07f, 0.035f, glowing({1, 0.75f, 0.4f}, 1.5f));
    m.ring({0, 1.0f, 0}, {0, 1, 0}, 0.138f, 0.008f, shadowless(brassOfDay(1.2f)));
    m.ring({0, 1.0f, 0}, {0, 0, 1}, 0.14f, 0.008f, shadowless(brassOfDay(1.2f)));
}

// The stairs' red carpets reach into the hall, for the player to follow.
void carpets(const Model& m) {
    constexpr float wide = 0.9f, length = 2.9f;
    const Material border = cloth({0.42f, 0.30f, 0.12f});
    for (const auto& [x, wall, facing] :
         {std::tuple{stairsNorth, north, toNorth}, {stairsSouth, south, toSouth}}) {
        const Model end = m.part(x, 0.004f, facing == toNorth ? wall - length : wall + length, 1, 1,
                                 1, "", {facing == toNorth ? toSouth : toNorth, 0, 0});
        end.box(0, 0, 0, wide, 0.008f, length, cloth({0.24f, 0.028f, 0.026f}, 0.6f));
        for (float side : {-0.5f, 0.5f})
            end.box(side * (wide - 0.12f), 0.001f, 0.06f, 0.03f, 0.008f, length - 0.06f, border);
        end.box(0, 0.001f, 0.06f, wide - 0.09f, 0.008f, 0.03f, border);
        for (int i = 0; i < 45; ++i)
            end.box((static_cast<float>(i) - 22) * 0.02f, 0, -0.05f, 0.008f, 0.005f, 0.05f, border);
    }
}

void furniture(const Model& m) {
    carpets(m);
    for (float x : {-4.6f, 4.0f})
        for (float z : {-5.0f, 5.2f})
            if (isAhead(m, x, z)) chandelierOfDay(m.part(x, 6.4f, z, 1.3f, high - 6.4f, 1.3f));
    struct Piece {
        const char* thing;
        float x, z, facing;
        Vec size;
    };
    const Vec clock{0.8f, 2.7f, 0.42f}, cupboard{1.3f, 1.05f, 0.42f}, plant{1.0f, 1.5f, 0.8f};
    for (const Piece& piece : {Piece{"grandfather clock", 0.0f, north - 0.45f, toSouth, clock},
                               {"grandfather clock", 2.2f, south + 0.45f, toNorth, clock},
                               {"carved cupboard", 1.3f, north - 0.5f, toSouth, cupboard},
                               {"carved cupboard", 0.9f, south + 0.5f, toNorth, cupboard},
                               {"carved cupboard", west + 0.5f, -2.6f, toEast, cupboard},
                               {"carved cupboard", -8.1f, 0.02f, toEast, {1.1f, 0.86f, 0.42f}},
                               {"plant", 10.4f, -6.2f, toSouth, plant}}) {
        const Vec& size = piece.size;
        buildInto(m.part(piece.x, 0, piece.z, size.x, size.y, size.z, "", {piece.facing, 0, 0}),
                  piece.thing);
    }
    hook(m);
    // Masks on both sides of the family picture. From the south, the chimney hides the northern
    // one.
    for (float z : {-2.75f, 2.95f})
        buildInto(m.part(west + 0.1f, 1.65f, z, 0.7f, 0.85f, 0.1f, "", {toEast, 0, 0}),
                  "pale mask");
    signpost(m.part(west + 0.02f, 1.55f, 3.75f, 0.66f, 0.4f, 0.02f, "", {toEast, 0, 0}), "ELEVATOR",
             1);
    // A screen hides the elevator from places where no step leads toward it. A sign in front of the
    // screen shows the way.
    if (isAhead(m, -6.2f, 6, cullMargin)) {
        foldingScreen(m.part(-6.35f, 0, 5.97f, 2.09f, 2.35f, 0.03f));
        foldingScreen(m.part(-5.36f, 0, 6.82f, 1.8f, 2.35f, 0.03f, "", {toEast, 0, 0}));
        signpost(m.part(-5.75f, 1.1f, 5.79f, 0.58f, 0.36f, 0.02f), "ELEVATOR", -1);
        m.lathe({-5.75f, 0, 5.81f}, {{0.11f, 0}, {0.11f, 0.015f}, {0.015f, 0.04f}, {0.015f, 1.4f}},
                brassOfDay());
    }
    glassGlobe(m.part(1.97f, 0, -2.71f, 1, 1, 1));
    if (!isAhead(m, -9.7f, -3.6f, cullMargin)) return;
    const Model desk = m.part(-9.7f, 0, -3.6f, 0.7f, 1.1f, 0.6f, "", {toEast, 0, 0});
    desk.box(0, 0, 0, 0.66f, 1.1f, 0.55f, marble(0.9f));
    buildInto(desk.part(0, 1.1f, 0.05f, 0.5f, 0.46f, 0.45f), "terminal");
}

// A part of the flue, built from panels: a box would have worn edges, and paper has none.
void papered(const Model& m, float x1, float x2, float low, const Material& wall) {
    constexpr float near = 1.05f, far = 2.35f;  // the slab above the hearth ends in it
    const float wide = x2 - x1, x = (x1 + x2) / 2, tall = high - low;
    m.part(x, 0, near, 1, 1, 1).panel(0, low, 0, wide, tall, wall);
    m.part(x, 0, far, 1, 1, 1, "", {toNorth, 0, 0}).panel(0, low, 0, wide, tall, wall);
    for (const auto& [side, facing] : {std::pair{x1, toWest}, {x2, toEast}})
        m.part(side, 0, (near + far) / 2, 1, 1, 1, "", {facing, 0, 0})
            .panel(0, low, 0, far - near, tall, wall);
    // Strips of wood protect its corners.
    for (float corner : {x1, x2})
        for (float z : {near, far})
            m.box(corner, low, z - 0.02f, 0.04f, tall, 0.04f, paleWood(1.1f));
    if (low > 0)
        m.part(x, low, far, 1, 1, 1, "", {0, -90, 0}).panel(0, 0, 0, wide, far - near, wall);
}

void hall(const Model& m) {
    const Material wall = brightWall();
    buildWalls(m, wall);
    buildUpstairsByDay(m);
    buildPictureField(m, silk({0.24f, 0.035f, 0.03f}, 0.7f));
    buildFloorDial(m);
    buildGalleries(m);
    buildColumns(m);
    buildWallLamps(m, "on");
    table(m);
    settingOfStone(m);
    tablet(m);
    lectern(m);
    buildChimney(m);
    // The chimney's flue reaches far back, so that from one side nobody sees what stands on the
    // other.
    papered(m, -9.45f, -8.75f, 0, wall);
    papered(m, -8.75f, -8.64f, 1.82f, wall);  // no further than the pipe's back
    // Above the hearth lies a slab of another stone.
    m.part(-8.3f, 1.02f, 1.55f, 0.5f, 0.28f, 0.03f, "", {toEast, 0, 0})
        .box(0, 0, -0.02f, 0.5f, 0.28f, 0.04f, marble(0.5f));
    piers(m);
    furniture(m);
    m.scene.lights.clear();  // the things' own lights are too weak to matter by day
    // Daylight comes through the roof, though nobody finds a window there.
    m.spotlight({6, high - 0.1f, -5}, {-0.6f, 0, 0.8f}, Vec{1, 0.84f, 0.58f} * 420, 30, 0.2f);
    m.light(0, high - 0.8f, 0.5f, Vec{1, 0.97f, 0.9f} * 15, 1.2f);
    m.light(-8.2f, 6, 3.5f, Vec{1, 0.93f, 0.82f} * 8, 0.6f);
    m.light(8.6f, high - 0.6f, 0.2f, Vec{1, 0.95f, 0.85f} * 6, 0.6f);
    lightUpstairsByDay(m);
    for (float z : wallLamps)
        if (isAhead(m, east, z)) m.light(east - 0.3f, 2.1f, z, Vec{1, 0.66f, 0.32f} * 1.6f, 0.1f);
    m.light(7, 3.2f, 3, Vec{0.85f, 0.93f, 1} * 3, 0.6f);
}

// What changes, each thing in its place.

// Scratches that a heavy pot leaves on stone when it is pushed.
prints::Print dragMarks() {
    static const prints::Print drawn = [] {
        Canvas c(240, 640);
        Dice dice(6);
        // Most of them lie under the rim of its foot.
        for (double x : {0.08, 0.11, 0.17, 0.45, 0.83, 0.88, 0.93}) {
            const double from = dice(10, 130), to = dice(480, 630);
            c.gash(c.width * x, from, c.width * x + dice(-6, 6), to, dice(2, 5),
                   {0.30, 0.27, 0.23, dice(0.4f, 0.65f)});
        }
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}
// The ring of dried water where the pot stood for years.
prints::Print trace() {
    static const prints::Print drawn = [] {
        Canvas c(320, 320);
        c.paint([&](double x, double y) {
            const auto u = static_cast<float>(x / 160) - 1, v = static_cast<float>(y / 160) - 1;
            const float far = std::hypot(u, v) + 0.05f * (clouds(u * 3, v * 3) - 0.5f),
                        old = 0.6f + 0.8f * clouds(u * 5 + 3, v * 5),
                        rim = smooth(0.60f, 0.72f, far) * smooth(0.84f, 0.77f, far),
                        within = smooth(0.84f, 0.7f, far);
            return Ink{0.16, 0.105, 0.06, std::min(0.95f, old * (0.8f * rim + 0.22f * within))};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}

// The palm stands at `from` until somebody pushes it to `to`.
void pushedPalm(const Model& m, const Vec& from, const Vec& to) {
    // It has been pushed this way before.
    const Vec way = to - from;
    const Model track =
        m.part(from.x, 0.002f, from.z, 1, 1, 1, "", {std::atan2(way.x, way.z) * 180 / pi, 0, 0});
    track.part(0, 0, -0.9f, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, 0.46f, 1.5f, stain(dragMarks(), 0.2f));
    const bool isMoved = m.is("moved");
    if (isMoved)
        m.part(from.x, 0.003f, from.z - 0.32f, 1, 1, 1, "", {0, 90, 0})
            .panel(0, 0, 0, 0.64f, 0.64f, stain(trace()));
    const Vec& at = isMoved ? to : from;
    buildInto(m.part(at.x, 0, at.z - 0.5f, 1.05f, 1.8f, 1.0f), "palm");
}
// A leaf that didn't hold.
void fallenLeaf(const Model& m, float x, float z, float turned) {
    const Model leaf = m.part(x, 0.012f, z, 1, 1, 1, "", {turned, 0, 0});
    const Material green = stuff::leaf(1.3f);
    leaf.tube({{0, 0, -0.34f}, {0.02f, 0.02f, 0}, {0, 0, 0.34f}}, 0.008f, green, 0.4f);
    for (int i = 0; i < 12; ++i) {
        const float z1 = -0.24f + 0.048f * static_cast<float>(i),
                    reach = 0.15f * (1 - 0.06f * static_cast<float>(i));
        for (float side : {-1.0f, 1.0f})
            leaf.sheet(
                1, 1,
                [=](float u, float v) {
                    return Vec{side * v * reach, 0.012f * (1 - v), z1 + 0.09f * v + 0.03f * u};
                },
                green);
    }
}
void leftPalm(const Model& m) { pushedPalm(m, {-4.2f, 0, 5.0f}, {-4.1f, 0, 5.5f}); }
void rightPalm(const Model& m) {
    pushedPalm(m, {-3.4f, 0, -4.9f}, {-3.7f, 0, -5.6f});
    if (m.is("moved")) fallenLeaf(m, -4.38f, -5.25f, 84);
}

void backCabinet(const Model& m) {
    const Model at = m.is("moved") ? m.part(-5.0f, 0, 2.05f, 0.95f, 1.45f, 0.42f)
                                   : m.part(-6.87f, 0, 1.98f, 0.95f, 1.45f, 0.42f);
    buildInto(at, "carved cupboard");
}

// The heat brings out what somebody has scratched into the slab: how the first ring must stand.
void hotStone(const Model& m) {
    const Model slab = m.part(-8.27f, 1.03f, 1.55f, 0.48f, 0.26f, 0.01f, "1", {toEast, 0, 0});
    slab.panel(0, 0, -0.004f, 0.48f, 0.26f, {{0.42f, 0.13f, 0.05f}, Pattern::marble, 1, 0, 0.25f});
    buildInto(slab.part(0, 0.02f, -0.008f, 0.22f, 0.22f, 0.01f), "ring mark");
    slab.light(0, 0.13f, -0.1f, {0.05f, 0.014f, 0.004f}, 0.1f);
}

void hearthOfDay(const Model& m) {
    std::string state = m.is("broken") ? "broken" : "";
    if (m.is("fire")) state += " burning";
    if (m.is("wood")) state += " wood";
    if (m.is("petrol")) state += " petrol";
    const Model hearth = hearthPlace(m, state);
    buildInto(hearth, "marble hearth");
    // Logs that somebody lost on the way when bringing the wood.
    if (m.is("fire") || m.is("wood")) {
        for (const auto& [x, y, z, turn, wide] : {std::tuple{-7.42f, 0.066f, 1.11f, 70.0f, 0.24f},
                                                  {-6.45f, 0.026f, 0.95f, 20.0f, 0.36f},
                                                  {-6.35f, 0.026f, 1.06f, -50.0f, 0.2f}})
            buildInto(m.part(x, y, z, wide, 0.07f, 0.07f, "", {turn, 45, 0}), "split log");
    }
    if (m.is("fire")) {
        hotStone(m);
        // The floor in front of the fire reflects its light onto what stands beside it.
        hearth.light(-0.6f, 0.15f, -1.0f, {0.9f, 0.31f, 0.08f}, 0.3f);
    }
    if (!m.is("petrol")) return;
    // The petrol runs out onto the stone.
    pool(hearth.part(0, 0.04f, 0, 1, 1, 1), 0.05f, -0.3f, 0.3f, 1, wet());
}

void bookOfDay(const Model& m) {
    const Model at = lying(m, -7.98f, 0.985f, 1.33f, 0.42f, toEast);
    // "shut" closes it where an earlier change of the picture has opened it.
    const bool isOpen = !m.is("shut") && m.is("open");
    if (isOpen)
        buildInto(at.part(0, 0.06f, 0, 0.42f, 0.28f, 0.04f), "open book");
    else  // inside the area that the open one covers
        buildInto(at.part(0.105f, 0.088f, 0, 0.2f, 0.25f, 0.035f), "book");
    if (m.is("sheet"))
        buildInto(at.part(0.08f, 0.085f, -0.04f, 0.15f, 0.19f, 0.01f, "", {0, 0, 12}),
                  "chessNumbers");
}

void turnedKeys(const Model& m) {
    const Model lock = keyLock(m);
    const int count = m.is("three") ? 3 : m.is("two") ? 2 : m.is("one") ? 1 : 0;
    for (int i = 0; i < count; ++i) {
        const float x = -0.12f + 0.12f * static_cast<float>(i);
        // The bow lies in line with the shaft, so that one sees the turned key's bow edge-on.
        const Model key = lock.part(x, 0.2f, -0.036f, 1, 1, 1, "", {0, 0, 62});
        key.rod({0, 0, -0.06f}, {0, 0, 0}, 0.009f, steel(1.1f));
        for (float z : {-0.052f, -0.044f}) key.ring({0, 0, z}, {0, 0, 1}, 0.009f, 0.004f, steel());
        key.ring({0, 0, -0.09f}, {1, 0, 0}, 0.032f, 0.008f, steel(1.1f));
    }
}

// Smoke has darkened the silk, but not where something has hung for a long time, within a line of
// dust.
prints::Print cleanSilk() {
    static const prints::Print drawn = [] {
        Canvas c(840, 640);
        c.paint([&](double x, double y) {
            const double in = std::min({x, y, c.width - x, c.height - y}) - 42;
            if (in > 0) return Ink{0.86, 0.36, 0.30, 0.2 * std::min(1.0, in / 4)};
            const double dust = clouds(static_cast<float>(x / 25), static_cast<float>(y / 25));
            return Ink{0.68, 0.54, 0.46, (0.2 + 0.7 * dust) * std::clamp(1 + in / 30, 0.0, 1.0)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    return drawn;
}

void familyPicture(const Model& m) {
    const Model at = pictureNail(m);
    at.panel(0, 0, -0.012f, 0.84f, 0.64f, stain(cleanSilk()));
    at.rod({0, 0.56f, -0.04f}, {0, 0.57f, 0}, 0.012f, iron(2));
    // "bare" takes it down where an earlier change of the picture has hung it.
    if (m.is("bare") || !m.is("hung")) return;
    at.box(0, 0.02f, -0.045f, 0.8f, 0.6f, 0.03f, gold());
    at.panel(0, 0.06f, -0.05f, 0.72f, 0.52f, printed(prints::family(), 0.2f));
}

void chessSheet(const Model& m) {
    const Model desk = chessDesk(m);
    desk.panel(-0.085f, 0.038f, -0.004f, 0.2f, 0.28f, printed(prints::chessMoves()));
    // Where the light comes through, it shows how the second ring must stand.
    desk.panel(0.085f, 0.05f, -0.006f, 0.18f, 0.24f, paper(1.1f));
    buildInto(desk.part(0.085f, 0.09f, -0.008f, 0.18f, 0.18f, 0.01f, "2"), "ring mark");
    panesOfTheDesk(m, 0.008f, glowing({1, 0.45f, 0.12f}, 0.2f));
}

void greenStone(const Model& m) {
    constexpr float size = 0.088f;
    buildInto(m.part(setting.x + 0.62f * size, setting.y, setting.z, size, size, size, "lit",
                     {toWest, -90, 0}),
              "greenGem");
}

// The rings have risen as steps, and the uppermost one carries velvet. Nothing is higher than what
// lies there, so that it is seen from all around the table.
void openLock(const Model& m) {
    // It casts no shadow on the table: that would be cut off where the changed part of the picture
    // ends.
    const Model at = lying(m, 0, tableHeight + 0.07f, 0, 1.2f, toWest);
    constexpr float top = 0.15f;
    std::vector<Flat> outline;
    for (int step = 0; step < 4; ++step) {
        const auto i = static_cast<float>(step);
        const float r = 0.725f - 0.026f * i, low = top * i / 4, up = top * (i + 1) / 4;
        outline.insert(outline.end(),
                       {{r, low}, {r, up - 0.008f}, {r - 0.006f, up - 0.008f}, {r - 0.006f, up}});
        // Notches for its hours.
        for (int hour = 0; hour < 12; ++hour) {
            const float turn = static_cast<float>(hour) * 30;
            m.part(0, tableHeight + 0.07f + low, 0, 1, 1, 1, "", {turn, 0, 0})
                .box(0, 0.006f, -r - 0.0006f, 0.007f, 0.017f, 0.002f, nothing());
        }
    }
    outline.push_back({0, top});
    m.lathe({0, tableHeight + 0.07f, 0}, outline, shadowless(brassOfDay(0.62f)));
    const Model velvet = at.part(0, 0.6f, -top - 0.012f, 1, 1, 1);
    velvet.rod({}, {0, 0, 0.02f}, 0.6f, cloth({0.11f, 0.010f, 0.013f}));
    velvet.ring({}, {0, 0, 1}, 0.585f, 0.012f, glowing({1, 0.62f, 0.22f}, 0.8f));
    velvet.light(0, 0, -0.45f, {0.9f, 0.62f, 0.28f}, 0.2f);
    if (m.is("empty")) return;
    // Picture and emblem lean on cushions, toward whoever has turned the rings and a little to the
    // sides.
    const auto leaning = [&](float x, float wide, float high) {
        const Model cushion = velvet.part(x, -0.24f, 0, 1, 1, 1, "", {0, 0, x < 0 ? -32.0f : 32.0f})
                                  .part(0, -high / 2, 0, 1, 1, 1, "", {0, -28, 0});
        cushion.box(0, 0, 0.004f, wide + 0.03f, high, 0.05f, cloth({0.08f, 0.008f, 0.010f}));
        return cushion.part(0, 0, 0, wide, high, 0.02f);
    };
    const Model picture = leaning(-0.19f, 0.28f, 0.23f);
    picture.panel(0, 0, 0, picture.width, picture.height, printed(prints::family(), 0.3f));
    buildInto(leaning(0.19f, 0.25f, 0.25f), "carved emblem");
}

template <int number>
void pressed(const Model& m) {
    const Button& button = buttons[number];
    const Model at =
        m.part(button.x, tableHeight + 0.003f, button.z, 1, 1, 1, "", {button.facing, 0, 0});
    const Model plate = lying(at, 0, 0, 0, 0.09f, 0);
    // Light shines through its red glass, most in the middle.
    for (const auto& [r, green, glow] :
         {std::tuple{0.037f, 0.08f, 0.45f}, {0.026f, 0.22f, 0.8f}, {0.014f, 0.7f, 1.4f}})
        plate.rod({0, 0.045f, -0.028f + 0.05f * r}, {0, 0.045f, 0}, r,
                  glowing({1, green, green * green / 2}, glow));
    plate.light(0, 0.045f, -0.05f, {0.02f, 0.009f, 0.002f}, 0.02f);
}

template <int number>
void lit(const Model& m) {
    const Model dial = slope(m, number);
    dial.rod({0, 0.15f, -0.012f}, {0, 0.15f, 0}, 0.085f, glowing({1, 0.74f, 0.32f}, 0.9f));
    for (int ring = 0; ring < 4; ++ring)
        dial.ring({0, 0.15f, -0.014f}, {0, 0, 1}, 0.074f - 0.019f * static_cast<float>(ring),
                  ring == number ? 0.009f : 0.003f,
                  ring == number ? paint({0.3f, 0.02f, 0.01f}) : black());
    // Its rim shows from the side, too, that the ring is free.
    dial.ring({0, 0.15f, -0.018f}, {0, 0, 1}, 0.13f, 0.009f, glowing({1, 0.4f, 0.06f}, 0.9f));
}

// A chopping block with wood to be split on it, until that is "chopped", and then "taken".
void choppingPlace(const Model& m) {
    constexpr float top = 0.66f, r = 0.1f, high = 0.2f;
    const Model trunk = m.part(2.35f, 0, 0.8f, 1, 1, 1);
    buildInto(trunk.part(0, 0, 0, 0.5f, top, 0.5f, "old"), "round of wood");
    const Model above = trunk.part(0, top + 0.004f, 0, 1, 1, 1);
    // Marks that the axe has left.
    for (const auto& [x, z, turn] :
         {std::tuple{-0.05f, -0.07f, 30.0f}, {0.02f, -0.02f, 75.0f}, {-0.08f, 0.0f, -20.0f}})
        above.part(x, 0, z, 1, 1, 1, "", {turn, 0, 0})
            .box(0, 0, -0.05f, 0.012f, 0.001f, 0.1f, darkWood());
    if (m.is("taken")) {
        for (const auto& [x, z, turn] :
             {std::tuple{0.03f, -0.09f, 10.0f}, {-0.01f, 0.03f, 110.0f}, {-0.1f, -0.04f, 60.0f}})
            above.part(x, 0, z, 1, 1, 1, "", {turn, 0, 0})
                .box(0, 0, -0.03f, 0.014f, 0.012f, 0.06f, paleWood(1.4f));
    } else if (m.is("chopped")) {
        // The logs lie on one of their split sides.
        for (const auto& [x, z, turn, side] : {std::tuple{0.09f, -0.09f, 128.0f, -45.0f},
                                               {0.05f, 0.11f, 40.0f, -45.0f},
                                               {-0.12f, -0.01f, 96.0f, -45.0f}})
            buildInto(above.part(x, 0.36f * r, z, high, r, r, "", {turn, side, 0}), "split log");
    } else {
        buildInto(above.part(0, 0, 0, 2 * r, high, 2 * r, "fresh"), "round of wood");
    }
}

// It leans in the corner beside the elevator.
void leaningPlank(const Model& m) {
    const Model at = m.part(west + 0.32f, 0, 6.45f, 1, 1, 1, "", {toEast, 15, 0});
    buildInto(at.part(0, 0.62f, 0, 1, 1, 1, "", {0, 0, 90}).part(0, -0.17f, 0, 1.26f, 0.34f, 0.03f),
              "woodPlank");
}

void keyOnHook(const Model& m) {
    const Model at =
        m.part(hookTip.x - 0.01f, hookTip.y - 0.02f, hookTip.z, 1, 1, 1, "", {toEast, 0, 0});
    if (m.is("gone")) return;
    buildInto(at.part(0, 0, 0, 1, 1, 1, "", {0, 0, -90}).part(0.04f, -0.04f, 0, 0.1f, 0.08f, 0.01f),
              "key12");
}

// A ray of light: the one from the roof, or one of the four colors into which the stone breaks it.
void ray(const Model& m, const Vec& from, const Vec& to, const Vec& color, float thin, float thick,
         float glow = 1.1f) {
    const Vec eye{0, m.scene.eye.height, 0}, middle = m.toScene((from + to) / 2);
    const Vec start = m.toScene(from), end = m.toScene(to),
              aside = normalized(cross(end - start, middle - eye));
    const Model whole{m.scene, {}, 1, 1, 1};
    for (float size : {1.0f, 0.55f, 0.25f})
        whole.sheet(1, 1,
                    [=](float u, float v) {
                        return mix(start, end, v) +
                               aside * ((u - 0.5f) * size * mix(thin, thick, v));
                    },
                    {.color = color,
                     .glow = glow,
                     .image = prints::shaft(color.x, color.y, color.z),
                     .isSheer = true});
}
void lightFromRoof(const Model& m) {
    const bool isBroken = m.is("stone");
    const Vec from{setting.x + 1.5f, high, setting.z}, color{1, 0.93f, 0.75f};
    if (isBroken) return ray(m, from, setting, color, 0.9f, 0.3f);
    // Until the stone breaks it, it falls on the table, the signs and the stands.
    const Vec end{setting.x - 0.2f, tableHeight, setting.z};
    for (float wide : {1.0f, 0.8f, 0.6f}) ray(m, from, end, color, 0.9f * wide, 1.1f * wide);
    m.spotlight(from, end, color * 420, 9, 0.05f);
}
void greenRay(const Model& m) {
    ray(m, setting, {-0.7f, 0, -2.9f}, {0.05f, 1, 0.25f}, 0.12f, 0.5f);
}
void redRay(const Model& m) {
    ray(m, setting, {-7.9f, 1.1f, 1.6f}, {1, 0.06f, 0.03f}, 0.12f, 0.6f);
}
void purpleRay(const Model& m) {
    ray(m, setting, {-5.5f, 2.6f, -7.0f}, {0.65f, 0.1f, 1}, 0.25f, 1.1f);
}
void whiteRay(const Model& m) {
    // The white ray, the brightest, draws on the floor how the fourth ring must stand.
    const Vec end{-3.2f, 0.01f, 3.2f};
    // It passes the table's edge. It is drawn past the floor, since it fades toward its end but
    // must still be bright where it meets the floor.
    ray(m, setting, setting + (end - setting) * 1.2f, {1, 0.97f, 0.88f}, 0.06f, 0.8f, 3);
    const Model mark = lying(m, end.x, end.y, end.z, 1.7f, toEast, "4");
    const Material bright = glowing({1, 0.93f, 0.76f}, 0.42f), ink = paint({0.32f, 0.02f, 0.012f});
    mark.rod({0, 0.85f, -0.004f}, {0, 0.85f, 0}, 1.05f, bright);
    buildInto(mark, "ring mark");
    // Whoever sees it from the gallery must be able to tell where its twelve is.
    mark.rod({0, 2.05f, -0.004f}, {0, 2.05f, 0}, 0.42f, bright);
    for (const auto& [low, up] :
         {std::pair{-0.28f, -0.04f}, {-0.04f, -0.28f}, {0.1f, 0.1f}, {0.25f, 0.25f}})
        mark.rod({low, 1.84f, -0.01f}, {up, 2.26f, -0.01f}, 0.03f, ink);
}

}  // namespace

Material brightWall() {
    Material wall = silk({0.74f, 0.60f, 0.35f}, 1.1f, 1.15f);
    wall.lower = {0.82f, 0.73f, 0.58f};
    return wall;
}

static Place place() {
    Place place{.ambient = {0.014f, 0.018f, 0.025f},
                .haze = {0.011f, 0.010f, 0.007f},
                .tone = 1.2f,
                .adapting = 0.25f};
    place.build = hall;
    place.signs = {{10, 1, {-5.96f, 1.75f, -2.1f}, 0.37f, toNorth},
                   {10, 3, {0.94f, 1.61f, 2.64f}, 0.31f, toWest},
                   {10, 5, {0.85f, tableHeight, -0.91f}, 0.5f, toSouth, "lying"}};
    place.stances = {
        {4541, {-7.25f, 0.02f, 270, 189, 0.75f}},
        {4542, {-8.19f, -4.18f, 312.8f, 421}},
        {4543, {-9.05f, 3.56f, 199.5f, 476}},
        {4544, {-6.90f, 1.44f, 0, 355, 2.0f}},
        {4545, {-8.32f, 4.52f, 101.2f, 206}},
        {4546, {-8.40f, -2.10f, 95.6f, 324}},
        {4547, {-8.48f, 5.81f, 124.9f, 317}},
        {4548, {-6.84f, 1.53f, 270, -27, 1.10f}},
        {4549, {-6.35f, 0.14f, 186, 360}},
        {4550, {-8.15f, -3.75f, 271, 200}},
        {4551, {-5.68f, 0.12f, 270.0f, 162, 1.15f}},
        {4553, {-8.38f, 4.56f, 229.8f, 475}},
        {4554, {-8.85f, -3.6f, 270, 360, 1.39f}},
        {4555, {-9.30f, 2.40f, 337, 360}},
        {4556, {-9.00f, -1.51f, 331.8f, 592}},
        {4557, {-8.26f, 5.70f, 357, 360}},
        {4558, {-6.83f, 1.61f, 270, -48, 1.70f}},
        {4559, {-6.73f, 0.08f, 90.7f, 254}},
        {4560, {-6.45f, 0.14f, 351, 360}},
        {4561, {-7.77f, 4.00f, 331, 302, 1.55f}},
        {4562, {-9.85f, 0.45f, 270, 505, 2.30f}},
        {4563, {-6.40f, -0.79f, 180, 360, 1.35f}},
        {4564, {-9.05f, 4.95f, 196, 360}},
        {4565, {3.60f, 0.75f, 270, -150, 1.50f}},
        {4566, {-4.20f, 4.10f, 0, -480, 1.00f}},
        {4567, {-4.5f, 2.8f, 5, 0}},
        {4568, {4.11f, 0.06f, 216.7f, 232}},
        {4570, {-3.20f, 0.19f, 270.6f, 85}},
        {4571, {-2.48f, -0.01f, 90.2f, -137}},
        {4572, {4.72f, -0.96f, 317, 302}},
        {4573, {-1.48f, 2.21f, 347.9f, 115}},
        {4574, {-8.27f, -4.76f, 78, 270.5f}},
        {4576, {-7.0f, 4.1f, 100, 30}},
        {4577, {1.25f, -5.4f, 180, 130, 1.4f}},
        {4578, {-1.78f, 0.02f, 90, -378, 2.18f}},
        {4580, {-1.78f, 3.22f, 117, 262, 1.85f}},
        {4581, {-0.02f, 2.68f, 90, -65, 1.75f}},
        {4582, {1.60f, 3.30f, 330, 360}},
        {4583, {-6.50f, 5.10f, 234, 272}},
        {4584, {0.27f, 2.32f, 185.6f, -94}},
        {4585, {-1.84f, 4.34f, 187.4f, 269}},
        {4586, {0.6f, 3.7f, 9.5f, 280, 1.7f}},
        {4587, {2.70f, -1.50f, 55, 354}},
        {4588, {-2.10f, 4.15f, 119.6f, 219}},
        {4589, {0.14f, 3.75f, 268.2f, 233}},
        {4590, {-2.60f, 5.60f, 0, 330, 1.60f}},
        {4591, {1.0f, 6.0f, 0, 110, 1.4f}},
        {4592, {-1.39f, 3.59f, 266.8f, 265}},
        {4593, {-3.22f, 0.49f, 178.5f, 136}},
        {4595, {-3.39f, 0.12f, 0.5f, 66}},
        {4596, {-0.07f, 3.22f, 179.5f, 180}},
        {4597, {-3.26f, -0.01f, 89.0f, 96}},
        {4598, {0.26f, -2.58f, 357.0f, -8, 1.41f}},
        {4600, {-2.20f, -2.70f, 283, 470}},
        {4601, {0.07f, -2.72f, 361.2f, 6}},
        {4602, {0.7f, -0.6f, 191, 360}},
        {4603, {-0.60f, -2.50f, 194.0f, 250}},
        {4604, {-5.72f, -3.30f, 89.3f, 106}},
        {4606, {-3.06f, -3.03f, 77.5f, 230}},
        {4608, {-3.5f, -2.6f, 180, 0}},
        {4609, {-1.20f, -5.20f, 180, 330, 1.60f}},
        {4610, {-0.33f, -3.24f, 275.6f, 252}},
        {4613, {-1.37f, -3.54f, 352.9f, 221}},
        {4615, {0.97f, -3.27f, 68, 300, 1.20f}},
        {4614, {6.78f, -0.70f, 187, 330, 5.35f}},
        {4616, {6.78f, -0.78f, 275.0f, -205, 5.35f}},
        {4618, {-0.45f, -2.46f, 80.4f, 112}},
        {4619, {1.6f, -3.2f, 167.5f, 280, 1.7f}},
        {4620, {0.48f, -2.85f, 275.2f, 219}},
        {4624, {9.5f, -0.95f, 271, 120, 5.35f}},
        {4633, {8.7f, 2.4f, 205, 240, 5.35f}},
        {4634, {9.21f, -0.68f, 273.8f, 58, 5.35f}},
        {4640, {6.4f, -0.8f, 322, -200, 5.35f}},
    };
    return place;
}

Area brightAtrium() {
    return {.places =
                {
                    {"bright atrium", place()},
                },
            .things = {
                {"back cabinet", fromStart({"bright atrium"}, backCabinet)},
                {"back door", fromStart({"bright atrium"}, backDoor)},
                {"book on the hearth", fromStart({"bright atrium"}, bookOfDay)},
                {"family picture", fromStart({"bright atrium"}, familyPicture)},
                {"hearth of the hall", fromStart({"bright atrium"}, hearthOfDay)},
                {"key on the hook", fromStart({"bright atrium"}, keyOnHook)},
                {"leaning plank", fromStart({"bright atrium"}, leaningPlank)},
                {"left palm", fromStart({"bright atrium"}, leftPalm)},
                {"place to chop", fromStart({"bright atrium"}, choppingPlace)},
                {"right palm", fromStart({"bright atrium"}, rightPalm)},
                {"hot stone", onceShown(hotStone)},
                {"turned keys", onceShown(turnedKeys)},
                {"chess sheet", onceShown(chessSheet)},
                {"green stone", onceShown(greenStone)},
                {"open lock", onceShown(openLock)},
                {"first button", onceShown(pressed<0>)},
                {"second button", onceShown(pressed<1>)},
                {"third button", onceShown(pressed<2>)},
                {"fourth button", onceShown(pressed<3>)},
                {"first dial", onceShown(lit<0>)},
                {"second dial", onceShown(lit<1>)},
                {"third dial", onceShown(lit<2>)},
                {"fourth dial", onceShown(lit<3>)},
                {"light from the roof", onceShown(lightFromRoof)},
                {"green ray", onceShown(greenRay)},
                {"red ray", onceShown(redRay)},
                {"white ray", onceShown(whiteRay)},
                {"purple ray", onceShown(purpleRay)},
            }};
}

}  // namespace scenery
