// The screens on which the terminals and the old computer show their text. The game lays each
// picture over the text. Its mask is black where the text shines through, and gray where the glass
// has lines, dust and reflections.
#include "../camera/Noise.h"
#include "../interface/Canvas.h"
#include "Devices.h"

using namespace scenery;

namespace {

struct Tube {
    float left, top, right, bottom, corner;
    float gasket, slope;  // widths of the rubber seal and the slanting edge around the glass
    float shade;          // how far into the glass their shadow reaches
    Vec plastic;
    Vec glow;  // the letters' light on the frame
};
constexpr Tube terminal{
    130, 4, 1168, 716, 70, 9, 34, 46, {0.42f, 0.40f, 0.34f}, {0.72f, 0.9f, 0.16f}};
constexpr Tube computer{4, 4, 1276, 716, 26, 4, 8, 14, {0.30f, 0.29f, 0.27f}, {0.8f, 0.85f, 0.9f}};

// How far a point is outside the glass, and in which direction.
struct Place {
    float distance;
    Vec way;
};
Place placeOf(const Tube& tube, float x, float y) {
    const float centreX = (tube.left + tube.right) / 2, centreY = (tube.top + tube.bottom) / 2;
    const float beyondX = std::abs(x - centreX) - (tube.right - tube.left) / 2 + tube.corner;
    const float beyondY = std::abs(y - centreY) - (tube.bottom - tube.top) / 2 + tube.corner;
    const Vec corner{std::max(beyondX, 0.0f), std::max(beyondY, 0.0f)};
    const float distance =
        length(corner) + std::min(std::max(beyondX, beyondY), 0.0f) - tube.corner;
    Vec way = length(corner) > 0 ? normalized(corner) : beyondX > beyondY ? Vec{1, 0} : Vec{0, 1};
    if (x < centreX) way.x = -way.x;
    if (y < centreY) way.y = -way.y;
    return {distance, way};
}

struct Layer {
    Vec color;
    float alpha;
};
Layer over(const Layer& above, const Layer& below) {
    const float rest = below.alpha * (1 - above.alpha), alpha = above.alpha + rest;
    return {(above.color * above.alpha + below.color * rest) / std::max(alpha, 0.001f), alpha};
}

// Dark lines, darker toward the edge, with a window's reflection, dust, and a trace of light from
// the tube itself. All of it is faint, because the letters beneath fade to half their brightness
// and have to stay legible.
Layer glass(const Tube& tube, float x, float y, float inward) {
    const float line = fraction(y / 4) < 0.5f ? 0.06f : 0.0f;
    const float edge = 0.9f * smooth(tube.shade, 0, inward);
    const float slanted = x + 0.35f * y - tube.left;
    const float window = smooth(60, 140, slanted) * smooth(330, 300, slanted) +
                         0.6f * smooth(350, 370, slanted) * smooth(450, 430, slanted);
    const float shine = 0.04f * window * smooth(420, 40, y - tube.top);
    const float dust = 0.025f * smooth(0.5f, 0.75f, clouds(x / 170, y / 130, 7));
    return over({{0.75f, 0.85f, 0.85f}, shine},
                over({mix(tube.glow, Vec{0.5f, 0.5f, 0.45f}, 0.4f), dust + 0.012f * (1 - edge)},
                     {{}, 1 - (1 - line) * (1 - edge)}));
}

Layer tubeAt(const Tube& tube, float x, float y) {
    const auto [distance, way] = placeOf(tube, x, y);
    if (distance < 0) return glass(tube, x, y, -distance);
    const float grain = 0.94f + 0.12f * noiseAt(roundDown(x), roundDown(y));
    const float round = 1 - std::abs(2 * distance / tube.gasket - 1);
    const Vec rubber = Vec{0.035f, 0.035f, 0.035f} * (0.5f + std::max(round, 0.0f)) * grain;
    // The light comes from above, so the slanting edge catches it below the glass.
    const float slope =
        smooth(tube.gasket + tube.slope + 3, tube.gasket + tube.slope - 3, distance);
    const float light = mix(0.8f, 0.5f + 0.34f * way.y, slope);
    const float dirt = 0.55f * smooth(0.42f, 0.7f, clouds(x / 140, y / 210, 3)) +
                       0.3f * smooth(30, 0, distance - tube.gasket - tube.slope) * (1 - slope);
    const float glow = 0.16f * slope * smooth(tube.slope + tube.gasket, tube.gasket, distance);
    const Vec plastic = mix(tube.plastic, Vec{0.13f, 0.10f, 0.07f}, dirt) * light * grain;
    return {
        mix(rubber, plastic + tube.glow * glow, smooth(tube.gasket - 1, tube.gasket + 1, distance)),
        1};
}

void paintTube(Canvas& sheet, const Tube& tube) {
    sheet.paint([&](double x, double y) {
        const Vec color = tubeAt(tube, static_cast<float>(x), static_cast<float>(y)).color;
        return Ink{color.x, color.y, color.z};
    });
}

void paintMask(Canvas& sheet, const Tube& tube) {
    sheet.paint([&](double x, double y) {
        const double cover = tubeAt(tube, static_cast<float>(x), static_cast<float>(y)).alpha;
        return Ink{cover, cover, cover};
    });
}

// ---- What is screwed and stuck to the terminal's front.

void knob(Canvas& sheet, double x, double y, double turn) {
    sheet.circle(x + 3, y + 6, 25);
    sheet.fill({0, 0, 0, 0.45});
    sheet.circle(x, y, 23);
    sheet.fillShaded(grey(0.22), grey(0.06));
    sheet.stroke(grey(0.02), 2);
    sheet.circle(x, y, 17);
    sheet.fillShaded(grey(0.11), grey(0.17));
    sheet.polygon(
        {{x + 6 * sine(turn), y - 6 * cosine(turn)}, {x + 16 * sine(turn), y - 16 * cosine(turn)}});
    sheet.stroke(grey(0.8), 3);
}

void screw(Canvas& sheet, double x, double y, double turn) {
    sheet.circle(x, y, 8);
    sheet.fillShaded(grey(0.12), grey(0.34));
    sheet.stroke(grey(0.03), 1.5);
    sheet.polygon(
        {{x - 6 * cosine(turn), y - 6 * sine(turn)}, {x + 6 * cosine(turn), y + 6 * sine(turn)}});
    sheet.stroke(grey(0.04), 2.5);
}

void vents(Canvas& sheet, double x, double y, int count) {
    for (int i = 0; i < count; ++i) {
        sheet.roundedBox(x, y + 17 * i, 52, 7, 3.5);
        sheet.fill(grey(0.02));
        sheet.polygon({{x + 3, y + 17 * i + 8}, {x + 49, y + 17 * i + 8}});
        sheet.stroke(grey(0.7, 0.25), 1.2);
    }
}

// Embossed tape, a little crooked.
void tape(Canvas& sheet, const std::string& label, double x, double y, double turn) {
    cairo_save(sheet.pen);
    cairo_translate(sheet.pen, x, y);
    cairo_rotate(sheet.pen, turn);
    sheet.roundedBox(-39, -12, 78, 24, 2);
    sheet.fillShaded({0.36, 0.07, 0.05}, {0.25, 0.04, 0.03});
    sheet.stroke({0, 0, 0, 0.5}, 1);
    sheet.text(label, 0, 0, 15, grey(0.85, 0.9));
    cairo_restore(sheet.pen);
}

void lamp(Canvas& sheet, double x, double y) {
    for (double radius = 30; radius > 6; radius -= 1.5) {
        sheet.circle(x, y, radius);
        sheet.fill({0.4, 1, 0.2, 0.022});
    }
    sheet.circle(x, y, 6);
    sheet.fillShaded({0.85, 1, 0.6}, {0.3, 0.8, 0.1});
    sheet.stroke(grey(0.03), 2);
}

void terminalFront(Canvas& sheet) {
    paintTube(sheet, terminal);
    for (double x : {20.0, sheet.width - 20}) {
        screw(sheet, x, 22, x / 700);
        screw(sheet, x, sheet.height - 22, 1 + x / 900);
    }
    vents(sheet, 18, 250, 14);
    tape(sheet, "WARD 3", 45, 100, -0.04);
    tape(sheet, "No. 412", sheet.width - 44, 112, 0.03);
    knob(sheet, sheet.width - 42, 430, 0.7);
    knob(sheet, sheet.width - 42, 510, -1.1);
    lamp(sheet, sheet.width - 42, 610);
}

}  // namespace

void addMonitors(Jobs& jobs) {
    const std::string folder = "kvoCustomCode/images/";
    const auto add = [&](const std::string& name, std::function<void(Canvas&)> draw) {
        jobs.push_back(drawing(folder + name, 1280, 720, std::move(draw)));
    };
    add("Terminal_Screen.jpg", terminalFront);
    add("Terminal_Screen_Mask.png", [](Canvas& sheet) { paintMask(sheet, terminal); });
    add("Screen.png", [](Canvas& sheet) { paintTube(sheet, computer); });
    add("Screen_Mask.png", [](Canvas& sheet) { paintMask(sheet, computer); });
}
