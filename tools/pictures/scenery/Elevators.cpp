// An elevator's floor buttons, and their signs as somebody has painted them on walls.
#include "Prints.h"
#include "Stuff.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

namespace {

void floorButton(const Model& m, const char* label) {
    const bool isLit = m.is("lit");
    const float radius = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.ring({0, y, -0.012f}, {0, 0, 1}, radius * 0.86f, radius * 0.11f,
           isLit ? glowing({1.0f, 0.50f, 0.12f}, 0.9f) : chrome(0.9f));
    m.rod({0, y, -0.022f}, {0, y, 0}, radius * 0.78f,
          isLit ? paint({0.16f, 0.12f, 0.08f}, 0.4f) : paint({0.055f, 0.052f, 0.048f}, 0.4f));
    const float side = radius * 1.16f;
    m.panel(0, y - side / 2, -0.026f, side, side,
            stain(prints::symbols(label), 0.1f, isLit ? 0.9f : 0.22f));
    if (isLit) m.light(0, y, -0.08f, {0.004f, 0.0022f, 0.0008f}, 0.03f);
}

template <char first, char second>
void floorButtonOf(const Model& m) {
    const char label[] = {first, second, 0};
    floorButton(m, label);
}

// Two signs of a code, each with strokes that count its place in it.
void paintedSigns(const Model& m) {
    const float glow = m.is("glowing") ? 0.5f : 0;  // where there is no other light
    if (m.image) m.panel(0, 0, -0.004f, m.width, m.height, stain(m.image, 0.05f, glow));
}

}  // namespace

Things elevatorParts() {
    using enum Thing::Placing;
    const Vec size{0.12f, 0.12f, 0.03f};
    return {
        {"floor button 3", {hangs, size, floorButtonOf<'3', 0>, 1.1f}},
        {"floor button 2", {hangs, size, floorButtonOf<'2', 0>, 1.1f}},
        {"floor button 1", {hangs, size, floorButtonOf<'1', 0>, 1.1f}},
        {"floor button 0", {hangs, size, floorButtonOf<'0', 0>, 1.1f}},
        {"floor button B1", {hangs, size, floorButtonOf<'B', '1'>, 1.1f}},
        {"floor button B2", {hangs, size, floorButtonOf<'B', '2'>, 1.1f}},
        {"painted signs", {hangs, {0.5f, 0.32f, 0.01f}, paintedSigns, 2.5f}},
    };
}

}  // namespace scenery
