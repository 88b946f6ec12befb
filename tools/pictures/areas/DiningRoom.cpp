// The dining room, with the fire lit and the table not yet laid. Its furniture stands in the room's
// dark half, too.
#include <array>

#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "../scenery/OnPicture.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

Material polished(float tone = 1) {
    return {Vec{0.155f, 0.078f, 0.042f} * tone, Pattern::wood, 1, 0.5f};
}

void brassKnob(const Model& m, float x, float y, float size = 0.03f) {
    m.rod({x, y, -0.02f}, {x, y, 0}, size * 0.25f, brass());
    m.ball(x, y, -0.026f, size, size, size * 0.7f, brass());
}

// A raised field in a frame, as on all doors and drawers of this house.
void panelled(const Model& m, const Material& material) {
    const float rim = std::min({0.06f, m.width * 0.2f, m.height * 0.2f});
    m.box(0, 0, 0.006f, m.width, m.height, 0.014f, material);
    for (float x : {-1.0f, 1.0f})
        m.box(x * (m.width - rim) / 2, 0, 0, rim, m.height, 0.012f, material);
    for (float y : {0.0f, m.height - rim}) m.box(0, y, 0, m.width, rim, 0.012f, material);
    m.box(0, rim * 1.5f, 0.001f, m.width - rim * 3, m.height - rim * 3, 0.01f, material);
}

// A door with its hinge at x = 0. It reaches to the right, or to the left if `reach` is negative.
// `opened` is in degrees.
void swingingDoor(const Model& m, float reach, float high, float opened, const Material& material) {
    const float side = reach < 0 ? -1.0f : 1.0f;
    const Model hinge = m.part(0, 0, 0, 1, 1, 1, "", {side * opened, 0, 0});
    const Model leaf = hinge.part(reach / 2, 0, -0.018f, std::abs(reach) - 0.006f, high, 0.02f);
    panelled(leaf, material);
    brassKnob(leaf, reach * 0.42f, high * 0.55f);
}

// A cabinet with two doors below its top board. They meet in the middle, where their hinges are.
void lowCabinet(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, plate = 0.03f, foot = 0.1f;
    const Material body = polished();
    m.box(0, 0, 0.05f, w * 0.96f, foot, d - 0.05f, darkWood());
    for (float x : {-1.0f, 0.0f, 1.0f})
        m.box(x * (w - plate) / 2, foot, 0, plate, h - foot - plate / 2, d, body);
    m.box(0, foot, 0.005f, w, plate, d, body);
    m.box(0, foot, d - 0.01f, w, h - foot - plate / 2, 0.01f, body);
    m.box(0, h - plate, -0.035f, w + 0.08f, plate, d + 0.035f, polished(1.25f));
    m.box(0, foot + (h - foot) * 0.48f, 0.05f, w - plate, 0.014f, d - 0.06f, body);
    for (const auto& [side, state] : {std::pair{-1.0f, "left open"}, {1.0f, "right open"}}) {
        const bool isOpen = m.is(state);
        swingingDoor(m.part(side * plate / 2, foot + plate, 0, 1, 1, 1),
                     side * (w / 2 - plate * 1.5f), h - foot - 2 * plate - 0.01f, isOpen ? 95 : 0,
                     body);
        if (isOpen) m.light(side * w * 0.25f, h * 0.85f, 0.12f, {0.045f, 0.036f, 0.026f}, 0.08f);
    }
}

void cup(const Model& m, float x, float y, float z, float size) {
    m.lathe({x, y, z},
            {{size * 0.5f, 0},
             {size * 0.85f, size * 0.2f},
             {size, size * 1.5f},
             {size * 0.9f, size * 1.5f},
             {size * 0.7f, size * 0.3f},
             {0, size * 0.25f}},
            porcelain(0.8f));
}

// Small leaded doors with curtains, between the boards on the left. They open away from each other.
void smallDoors(const Model& top, const std::array<float, 3>& rows, float opened) {
    const float w = top.width;
    const Material body = polished();
    for (size_t row = 0; row < 2; ++row) {
        const float y = rows[row] + 0.02f, tall = rows[row + 1] - rows[row] - 0.02f;
        const float wide = w * 0.235f;
        for (const auto& [x, side] : {std::pair{-w * 0.375f, 1.0f}, {-w * 0.135f, -1.0f}}) {
            const Model leaf =
                top.part(x - side * wide / 2, y, 0, 1, 1, 1, "", {side * opened, 0, 0})
                    .part(side * wide / 2, 0, 0, wide, tall, 0.02f);
            leaf.sheet(
                60, 2,
                [=](float u, float v) {
                    return Vec{(u - 0.5f) * wide, v * tall, 0.012f + 0.008f * sine(u * 70)};
                },
                cloth({0.30f, 0.31f, 0.22f}));
            for (float edge : {-1.0f, 1.0f})
                leaf.box(edge * (wide - 0.025f) / 2, 0, -0.004f, 0.025f, tall, 0.028f, body);
            for (float end : {0.0f, tall - 0.022f})
                leaf.box(0, end, -0.004f, wide, 0.022f, 0.028f, body);
            for (float turn : {-1.0f, 1.0f})
                leaf.rod({turn * wide / 2, 0.02f, -0.002f},
                         {-turn * wide / 2, tall - 0.02f, -0.002f}, 0.0025f, iron(1.4f));
            brassKnob(leaf, side * wide * 0.45f, tall / 2, 0.016f);
        }
    }
}

// A hutch from floor to ceiling: doors below, small ones with curtains above, and an open shelf
// beside these. Only whoever opens the small ones sees which glasses and mugs are left.
void hutch(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, low = h * 0.47f, deep = d * 0.7f;
    const Material body = polished(), inside = polished(0.55f);
    lowCabinet(m.part(0, 0, 0, w, low, d, m.state));
    const Model top = m.part(0, low, d - deep, w, h - low + 0.5f, deep);
    const float high = top.height;
    top.box(0, 0, deep - 0.012f, w, high, 0.012f, inside);
    for (float x : {-0.5f, -0.01f, 0.01f, 0.5f})
        top.box(x * (w - 0.03f), 0, 0, 0.03f, high, deep, body);
    const std::array<float, 3> rows{0.095f * h, 0.25f * h, 0.41f * h};
    for (float y : rows) top.box(0, y, 0.004f, w, 0.02f, deep, body);
    const bool isOpen = m.is("looked into");
    // Doors that are ajar hide the glasses completely: if only a rim showed, nobody could tell
    // whether the glass has been taken.
    smallDoors(top, rows, isOpen ? 125 : 26);
    if (isOpen) top.light(-w * 0.2f, rows[1], -0.4f, {0.16f, 0.13f, 0.1f}, 0.1f);
    // Plates lean against the back of the open shelf.
    for (int i = 0; i < 3; ++i) {
        const float x = w * (0.1f + 0.14f * static_cast<float>(i));
        const Model plate = top.part(x, rows[1] + 0.02f, deep * 0.72f, 1, 1, 1, "", {0, -80, 0});
        plate.lathe(
            {0, 0, 0.1f},
            {{0, 0}, {0.055f, 0}, {0.1f, 0.014f}, {0.095f, 0.016f}, {0.055f, 0.006f}, {0, 0.006f}},
            porcelain(0.5f));
        plate.ring({0, 0.014f, 0.1f}, {0, 1, 0}, 0.088f, 0.002f, porcelain(0.1f));
    }
}

// A buffet with a small cupboard on the left and a deep drawer on the right.
void buffet(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, plate = 0.03f, foot = 0.1f;
    const Material body = polished();
    const float middle = w * 0.065f, doorLeft = -w * 0.29f, doorRight = -w * 0.035f,
                doorLow = h * 0.42f;
    m.box(0, 0, 0.05f, w * 0.97f, foot, d - 0.05f, darkWood());
    m.box(0, h - plate, -0.04f, w + 0.08f, plate, d + 0.04f, polished(1.25f));
    for (float x : {-(w - plate) / 2, middle, (w - plate) / 2})
        m.box(x, foot, 0, plate, h - foot - plate, d, body);
    m.box(0, foot, d - 0.01f, w, h - foot, 0.01f, polished(0.5f));
    // The fields around the small door.
    auto field = [&](float x1, float y1, float x2, float y2) {
        panelled(m.part((x1 + x2) / 2, y1, 0.004f, x2 - x1, y2 - y1, 0.02f), body);
    };
    const float high = h - plate, left = -w / 2 + plate;
    field(left, foot, doorLeft, high);
    field(doorRight, foot, middle - plate / 2, high);
    field(doorLeft, foot, doorRight, doorLow);
    const float wide = doorRight - doorLeft, tall = high - doorLow;
    const bool isOpen = m.is("cupboard open");
    const float opened = isOpen ? 165 : 0;
    swingingDoor(m.part(doorLeft, doorLow, 0, 1, 1, 1), wide, tall, opened, body);
    const Model lock = m.part(doorLeft, doorLow, 0, 1, 1, 1, "", {opened, 0, 0})
                           .part(wide * 0.92f, tall * 0.32f, -0.022f, 1, 1, 1);
    lock.box(0, 0, 0, 0.022f, 0.05f, 0.006f, brass(0.7f));
    lock.rod({0, 0.031f, -0.001f}, {0, 0.031f, 0}, 0.005f, nothing());
    lock.box(0, 0.012f, -0.001f, 0.005f, 0.018f, 0.002f, nothing());
    // The drawer. The board above it has no frame, or it would look like another drawer.
    const float from = middle + plate / 2, to = w / 2 - plate, low = h * 0.38f, top = h * 0.68f;
    field(from, foot, to, low);
    m.box((from + to) / 2, top, 0.004f, to - from, high - top, 0.02f, body);
    // Opened "a little", the drawer tips down, so that whoever stands in front of it looks inside.
    // Otherwise it is seen from above, and its contents lie near the top.
    const bool hangs = m.is("a little");
    const float out = !m.is("drawer open") ? 0 : d * (hangs ? 0.42f : 0.75f);
    const Model drawer =
        m.part((from + to) / 2, low + 0.004f, 0, 1, 1, 1, "", {0, hangs ? -46.0f : 0, 0})
            .part(0, 0, -out, to - from - 0.01f, top - low - 0.008f, d);
    panelled(drawer.part(0, 0, 0, drawer.width, drawer.height, 0.02f), body);
    for (float x : {-0.25f, 0.25f}) brassKnob(drawer, x * drawer.width, drawer.height / 2, 0.04f);
    // Last, so that the grain of everything else stays the same.
    if (isOpen) {
        m.recess((doorLeft + doorRight) / 2, doorLow, wide, tall, d * 0.7f, polished(0.7f),
                 polished(0.5f));
        m.light((doorLeft + doorRight) / 2, doorLow + tall * 0.8f, 0.1f, {0.05f, 0.04f, 0.03f},
                0.06f);
    }
    if (isOpen && m.is("button")) {
        const Model button = m.part((doorLeft + doorRight) / 2, doorLow + tall * 0.3f, d * 0.68f,
                                    wide * 0.36f, wide * 0.36f, 0.04f, m.state);
        buildInto(button, "button");
        // A ledge below the button holds what somebody has put in front of it.
        const float ledge = button.width * 1.1f;
        button.box(0, -0.012f, -0.05f, ledge, 0.008f, 0.05f, brass(0.7f));
        button.box(0, -0.012f, -0.054f, ledge, 0.016f, 0.004f, brass(0.7f));
    }
    if (out == 0) return;
    m.box((from + to) / 2, low + 0.01f, 0.01f, to - from - 0.02f, top - low - 0.02f, 0.01f,
          nothing());
    for (float x : {-1.0f, 1.0f})
        drawer.box(x * (drawer.width / 2 - 0.01f), 0.01f, 0.02f, 0.014f, drawer.height * 0.8f, out,
                   paleWood(0.7f));
    drawer.box(0, drawer.height * (hangs ? 0.35f : 0.8f), 0.02f, drawer.width - 0.02f, 0.01f, out,
               cloth({0.16f, 0.02f, 0.025f}));
    // Only by day: in the dark this light would fall on more than the drawer.
    if (!hangs) m.light((from + to) / 2, h * 1.3f, -out, {0.08f, 0.068f, 0.05f}, 0.1f);
}

// There is no child in this house.
void highChair(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth, seat = h * 0.58f, tray = h * 0.76f;
    const Material white = enamelled({0.44f, 0.41f, 0.34f});
    for (float x : {-1.0f, 1.0f}) {
        m.rod({x * w * 0.5f, 0, 0}, {x * w * 0.36f, tray, d * 0.22f}, 0.017f, white);
        m.rod({x * w * 0.5f, 0, d}, {x * w * 0.34f, h, d * 0.74f}, 0.017f, white);
        m.rod({x * w * 0.47f, h * 0.2f, d * 0.06f}, {x * w * 0.47f, h * 0.2f, d * 0.93f}, 0.011f,
              white);
        m.rod({x * w * 0.37f, tray - 0.01f, d * 0.2f}, {x * w * 0.35f, tray - 0.01f, d * 0.78f},
              0.014f, white);
    }
    m.rod({-w * 0.47f, h * 0.2f, d * 0.06f}, {w * 0.47f, h * 0.2f, d * 0.06f}, 0.011f, white);
    m.box(0, seat, d * 0.2f, w * 0.7f, 0.025f, d * 0.56f, white);
    for (float x : {-0.2f, 0.0f, 0.2f})
        m.rod({x * w, seat, d * 0.76f}, {x * w, h * 0.97f, d * 0.74f}, 0.009f, white);
    m.box(0, h * 0.93f, d * 0.725f, w * 0.74f, h * 0.075f, 0.022f, white);
    m.box(0, tray, -d * 0.16f, w * 0.96f, 0.018f, d * 0.5f, white);
    for (float x : {-1.0f, 1.0f})
        m.box(x * w * 0.475f, tray, -d * 0.16f, 0.014f, 0.035f, d * 0.5f, white);
    for (float z : {-0.16f, 0.33f}) m.box(0, tray, z * d, w * 0.96f, 0.035f, 0.014f, white);
    m.tube({{-w * 0.3f, seat + 0.12f, d * 0.3f},
            {0, seat + 0.04f, d * 0.22f},
            {w * 0.3f, seat + 0.12f, d * 0.3f}},
           0.011f, leather({0.16f, 0.085f, 0.045f}));
}

void trolley(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    for (float y : {0.22f, 0.94f}) {
        m.box(0, y * h, 0, w, 0.02f, d, polished(1.2f));
        for (float z : {0.0f, d})
            m.rod({-w / 2, y * h + 0.05f, z}, {w / 2, y * h + 0.05f, z}, 0.006f, brass());
    }
    for (float x : {-1.0f, 1.0f}) {
        for (float z : {0.02f, d - 0.02f}) {
            m.rod({x * (w / 2 - 0.02f), 0.08f, z}, {x * (w / 2 - 0.02f), h + 0.04f, z}, 0.01f,
                  brass());
            m.rod({x * (w / 2 - 0.02f) - 0.01f, 0.045f, z},
                  {x * (w / 2 - 0.02f) + 0.01f, 0.045f, z}, 0.045f, rubber());
        }
    }
    const Model pot = m.part(-w * 0.37f, h * 0.94f + 0.02f, d * 0.6f, 1, 1, 1);
    pot.lathe({},
              {{0, 0},
               {0.07f, 0},
               {0.07f, 0.007f},
               {0.054f, 0.015f},
               {0.054f, 0.02f},
               {0.074f, 0.034f},
               {0.084f, 0.058f},
               {0.083f, 0.08f},
               {0.073f, 0.112f},
               {0.05f, 0.15f},
               {0.042f, 0.17f},
               {0.046f, 0.175f},
               {0.03f, 0.19f},
               {0.008f, 0.197f},
               {0.013f, 0.21f},
               {0, 0.218f}},
              steel(0.9f), 32);
    pot.tube({{0.075f, 0.05f, 0}, {0.11f, 0.08f, 0}, {0.12f, 0.14f, 0}}, 0.011f, steel(0.9f));
    pot.tube({{-0.03f, 0.155f, 0},
              {-0.07f, 0.162f, 0},
              {-0.12f, 0.15f, 0},
              {-0.12f, 0.07f, 0},
              {-0.07f, 0.05f, 0}},
             0.007f, steel(0.9f));
    for (const auto& [x, z] : {std::pair{0.36f, 0.4f}, {0.44f, 0.58f}, {0.37f, 0.8f}})
        cup(m, x * w, h * 0.94f + 0.02f, z * d, 0.036f);
}

// A case for the silver, open, with a place for each piece.
void cutleryCase(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, 0, 0.002f, w, h, 0.004f, polished(1.2f));
    m.panel(0, h * 0.06f, 0.0015f, w * 0.95f, h * 0.88f, cloth({0.20f, 0.02f, 0.03f}, 2));
}

// The inside of a compartment, which fills the picture.
void hollow(const Model& m) {
    const float near = 0.42f * m.width / 3, y = m.height / 2;
    const float wide = m.width * 0.40f, high = m.height * 0.32f;
    m.panel(0, 0, 0, m.width, m.height, polished(0.7f));
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (wide / 2 + 0.02f), 0, -near, 0.04f, m.height, near, polished(0.9f));
        m.box(0, y + side * (high / 2 + 0.02f) - 0.02f, -near, m.width, 0.04f, near,
              polished(0.9f));
    }
}

// Behind its glass stands what is only for guests.
void goodCupboard(const Model& m) {
    const float w = m.width, h = m.height, d = m.depth;
    for (float x : {-1.0f, 1.0f}) m.box(x * (w - 0.03f) / 2, 0, -d, 0.03f, h, d, polished());
    m.panel(0, 0, -0.01f, w, h, polished(0.45f));
    for (float y : {0.0f, 0.33f, 0.66f, 1.0f}) {
        m.box(0, y * (h - 0.02f), -d, w, 0.02f, d, polished());
        if (y == 1) continue;
        for (float x : {-0.34f, -0.12f, 0.1f, 0.32f})
            cup(m, x * w, y * (h - 0.02f) + 0.02f, -d * 0.8f, 0.1f * std::min(w, 0.36f * h));
    }
    m.box(0, h, -d - 0.03f, w + 0.06f, 0.04f, d + 0.03f, polished(1.2f));
    for (float x : {-1.0f, 1.0f}) {
        const Model leaf = m.part(x * w / 4, 0, -d - 0.02f, w / 2, h, 0.02f);
        leaf.panel(0, 0, 0.004f, w / 2, h, glass({0.5f, 0.46f, 0.36f}, 0.75f));
        for (float side : {-1.0f, 1.0f}) {
            leaf.box(side * (w / 4 - 0.015f), 0, 0, 0.03f, h, 0.02f, polished());
            leaf.box(0, side < 0 ? 0 : h - 0.03f, 0, w / 2, 0.03f, 0.02f, polished());
        }
        brassKnob(leaf, -x * w * 0.22f, h * 0.45f, 0.02f);
    }
}

// Worn pale where a hand has gone over it each day.
void woodenPanel(const Model& m) {
    static const prints::Print worn = [] {
        Canvas c(300, 200);
        c.paint([](double x, double y) {
            const double dx = (x - 150) / 110, dy = (y - 105) / 62, far = dx * dx + dy * dy;
            return Ink{0.50, 0.33, 0.20, 0.6 * std::max(0.0, 1 - far)};
        });
        return std::make_shared<Picture>(c.picture());
    }();
    panelled(m.part(0, 0, -0.022f, m.width, m.height, 0.02f), polished(1.1f));
    m.panel(0, m.height * 0.14f, -0.024f, m.width * 0.8f, m.height * 0.72f, stain(worn, 0.6f));
}

void seat(const Model& m) {
    const float s = m.width / 3, y = m.height / 2;  // how far away the eye is, in meters
    m.panel(0, 0, 0.02f, m.width, m.height, oldBoards());
    // How far the padding rises. It is flat in the middle, so that what lies there touches it.
    // `across` and `up` go from -1 to 1.
    const auto padded = [=](float across, float up) {
        return -0.046f * s * (1 - power(std::abs(across), 6)) * (1 - power(std::abs(up), 6));
    };
    m.sheet(
        36, 36,
        [=](float u, float v) {
            return Vec{(u - 0.5f) * s * 0.98f, y + (v - 0.5f) * s * 0.74f,
                       padded(2 * u - 1, 2 * v - 1)};
        },
        leather({0.15f, 0.03f, 0.025f}));
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * s * 0.5f, y - s * 0.38f, -0.01f, s * 0.04f, s * 0.76f, 0.04f, darkWood(1.5f));
        m.box(0, y + side * s * 0.38f - s * 0.02f, -0.01f, s * 1.04f, s * 0.04f, 0.04f,
              darkWood(1.5f));
        for (int i = -7; i <= 7; ++i)
            m.ball(static_cast<float>(i) * s * 0.064f, y + side * s * 0.345f,
                   padded(static_cast<float>(i) * 0.131f, 0.932f) - 0.002f, s * 0.014f, s * 0.014f,
                   0.01f, brass());
    }
    // Light from beside the chair, so that what lies on it has a shadow.
    m.light(-s * 1.1f, y + s * 0.2f, -s * 0.5f, Vec{3.4f, 2.6f, 1.9f} * (s * s), s * 0.03f);
}

// Linen from close by: its threads, the creases from when it lay in its drawer, and the ring of a
// glass that no washing has taken out.
prints::Print tableLinen() {
    Canvas c(1320, 760);
    c.paint([](double px, double py) {
        const auto x = static_cast<float>(px), y = static_cast<float>(py);
        // Some threads are thicker for a stretch.
        const float threads = clouds(x / 2.2f, y / 70) + clouds(x / 70, y / 2.2f);
        // On one side a crease is in the light, on the other in its own shadow.
        const auto crease = [](float beside) {
            return smooth(14, 0, std::abs(beside)) * std::clamp(beside / 3, -1.0f, 1.0f);
        };
        const float bent = 5 * clouds(x / 150, y / 150),
                    tone = 0.79f + 0.1f * threads + 0.09f * crease(x - 660 + bent) +
                           0.09f * crease(y - 120 - bent),
                    out = std::hypot(x - 1130, y - 560) + 6 * clouds(x / 25, y / 25),
                    wine = 0.16f * smooth(9, 2, std::abs(out - 55)) * clouds(x / 40, y / 40);
        return Ink{tone * 0.88f, tone * (0.85f - wine), tone * (0.78f - wine)};
    });
    return std::make_shared<const Picture>(c.picture());
}
void tableCloth(const Model& m) {
    static const prints::Print linen = tableLinen();
    OnPicture{m}.print(-20, -20, 1300, 740, 0, printed(linen, 0));
}

// Whoever bends over the table has the candles nearly overhead, so that the shadows of what stands
// there stay at its foot.
void light(const Room& room, Dice& dice) {
    if (room.depth > 0.95f) return lightFire(room, dice);
    lamp(room, -0.2f, 0.69f, 0.08f, {24, 17.5f, 11.5f}, 0.25f);
    lamp(room, 0.45f, 0.45f, 0.1f, {4.5f, 3.6f, 2.7f}, 0.4f);
}

// Nobody has put anything away, and nothing lies about.
void dress(const Room& room, Dice&) {
    skirting(room, darkWood(1.5f), 0.22f);
    cornice(room, darkWood(1.2f), 0.2f);
}

}  // namespace

Area diningRoom() {
    return {
        .backdrops =
            {
                {"dining room",
                 {.wall = wallpaper({0.25f, 0.085f, 0.062f}, 1, prints::damask(), 1.02f),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 6.0f,
                  .table = "table cloth",
                  .lights = light,
                  .dress = dress}},
            },
        .things = {
            {"hutch", {Thing::floor, {1.5f, 1.7f, 0.45f}, hutch, 1.6f, nullptr, 0.64f}},
            {"low cabinet", {Thing::floor, {1.5f, 1.0f, 0.45f}, lowCabinet, 1.8f}},
            {"buffet", {Thing::floor, {2.9f, 1.0f, 0.5f}, buffet, 1.8f}},
            {"high chair", {Thing::floor, {0.5f, 1.0f, 0.55f}, highChair, 1.3f, nullptr, 0.78f}},
            {"trolley", {Thing::floor, {0.75f, 0.8f, 0.45f}, trolley, 1.4f}},
            {"hollow in wood", {Thing::surface, {1, 1, 1}, hollow}},
            {"good cupboard", {Thing::hangs, {0.8f, 0.7f, 0.24f}, goodCupboard, 1.8f}},
            {"wooden panel", {Thing::hangs, {0.9f, 0.6f, 0.02f}, woodenPanel, 2}},
            {"seat of a chair", {Thing::surface, {1, 1, 1}, seat}},
            {"table cloth", {Thing::surface, {1, 1, 1}, tableCloth}},
            {"cutlery case", {Thing::held, {0.52f, 0.22f, 0.004f}, cutleryCase, 1.5f}},
        }};
}

}  // namespace scenery
