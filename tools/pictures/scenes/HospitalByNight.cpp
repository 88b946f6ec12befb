// The front of the hospital on that night, at 21:40, as the ground floor of the east wing blows up.
#include "../camera/Noise.h"
#include "../camera/Render.h"
#include "../interface/Canvas.h"
#include "../scenery/Places.h"
#include "../scenery/Prints.h"
#include "../scenery/Stuff.h"
#include "../scenery/Things.h"
#include "Scenes.h"

using namespace scenery;
using namespace scenery::stuff;

namespace {

constexpr float ground = 0, storey = 3.6f, plinth = 1.3f;
constexpr int eastWindows = 7;
// The width and the number of windows of the burning wing. blast() and throwBricks() rely on them,
// so they must match what hospitalByNight() passes to wing() for it, or the fire won't come out of
// its windows.
constexpr float eastWide = 17;

// Clouds over the fire, and smoke that rises from it.
prints::Print sky() {
    // The sky has the same proportions as the panel that shows it, 176 by 99 meters. The glow is
    // centered at u = 0.27, which is 40 meters to the left at a distance of 120: nearly the same
    // direction as the burning wing, 11.5 to the left at 31.
    Canvas c(960, 540);
    c.paint([](double x, double y) {
        const auto u = static_cast<float>(x) / 960, v = static_cast<float>(y) / 540;
        const float cloud = clouds(u * 5, v * 3.4f, 2),
                    glow = smooth(0.75f, 0, std::hypot((u - 0.27f) * 1.2f, (v - 0.92f) * 0.9f));
        // v grows downward, so the column of smoke leans to the right as it rises: its middle is
        // at u = 0.28 at the lower edge and at 0.53 at the upper one.
        const float smoke = smooth(0.42f, 0.66f, clouds(u * 6 + v * 2, v * 4.5f, 6)) *
                            smooth(0.34f, 0.1f, std::abs(u - 0.28f - 0.25f * (1 - v)));
        const float heat = glow * (0.25f + 1.1f * cloud);
        const Vec night = Vec{0.022f, 0.030f, 0.052f} * (0.5f + 1.4f * cloud);
        const Vec all = mix(night + Vec{0.95f, 0.33f, 0.09f} * heat,
                            Vec{0.10f, 0.045f, 0.025f} * (0.3f + 1.5f * glow), 0.75f * smoke);
        return Ink{all.x, all.y, all.z};
    });
    return std::make_shared<Picture>(c.picture());
}

// How far the billows of fire and smoke swell at a place: they are round, with finer ones on them
// and creases in between.
float swelling(const Vec& p) {
    float sum = 0, weight = 1;
    for (const float size : {3.1f, 1.3f, 0.5f, 0.2f}) {
        const float cloud = clouds((p.x + 0.3f * p.z) / size, (p.y - 0.2f * p.z) / size, 3);
        // Where the noise crosses 0.5 the sum drops to a sharp crease, and on both sides of it
        // rises to a round top, cut off at 1. The weights 1, 0.5, 0.25 and 0.125 add up to 1.875,
        // so the result stays between 0 and 1.
        sum += weight * std::min(1.0f, 5 * std::abs(cloud - 0.5f));
        weight *= 0.5f;
    }
    return sum / 1.875f;
}

// The blast that bursts out of the lowest windows and rolls up over the wing, seen from the front.
// In meters from the wing's foot, which is `blastFoot` above the picture's lower edge.
constexpr float blastWide = 26, blastHigh = 19, blastFoot = 1;
// Fills a space with round rolls of fire, then looks through it along a straight line for each
// pixel, gathering light from front to back. It has dice of its own, so changes here don't disturb
// the windows, bricks and trees.
prints::Print blast() {
    struct Roll {
        Vec middle;
        float size, heat;
    };
    std::vector<Roll> all;
    Dice dice(46);
    for (int i = 0; i < eastWindows; ++i) {
        const float x = ((static_cast<float>(i) + 0.5f) / eastWindows - 0.5f) * eastWide,
                    far = dice(0.75f, 1.5f), lean = 0.2f * x + dice(-1.3f, 1.3f);
        // Nine rolls for each window, t = 0 to 1: they start small and hot in the window, then
        // climb ever more steeply, swell, cool from 1.2 to 0.65 and come toward the viewer. The
        // limit of 1.01 lets t = 1 take part.
        for (float t = 0; t < 1.01f; t += 0.125f)
            all.push_back({{x + lean * t + dice(-0.8f, 0.8f) * t,
                            3.1f + far * (0.3f * t + 2.8f * t * t) + dice(-0.5f, 0.5f) * t,
                            -0.4f - 3 * far * t},
                           0.6f + dice(0.5f, 1.1f) * t * far,
                           1.2f - 0.55f * t});
    }
    // The cloud above the jets. It narrows and drifts to the right as it rises, and its heat falls
    // from 0.62 to -0.48, so that the top is soot.
    for (int i = 0; i < 60; ++i) {
        const float up = dice();
        all.push_back(
            {{dice(-9, 9) * (1 - 0.3f * up) + 2.5f * up, 5.2f + 10.5f * up, dice(-2.5f, 0.5f)},
             dice(1.1f, 2.6f),
             0.62f - 1.1f * up});
    }
    // 1040 by 760 pixels, or 40 to a meter both ways, so that the rolls stay round on the panel.
    const int across = 1040, high = roundDown(across * blastHigh / blastWide);
    Canvas c(across, high);
    c.paint([&](double column, double row) -> Ink {
        const float x = (static_cast<float>(column) / across - 0.5f) * blastWide,
                    y = (1 - static_cast<float>(row) / static_cast<float>(high)) * blastHigh -
                        blastFoot;
        // The swelling adds at most 0.4 to the depth, so a roll reaches no farther than 1.4 times
        // its size. Sorting out the distant ones once per pixel spares the many samples along the
        // line; where none is left, the pixel stays transparent.
        std::vector<const Roll*> near;
        for (const Roll& roll : all) {
            if (std::hypot(x - roll.middle.x, y - roll.middle.y) < 1.35f * roll.size)
                near.push_back(&roll);
        }
        // How deep a place is inside the billows, and how hot it is there.
        const auto at = [&](const Vec& p) {
            const float swell = swelling(p);
            float deepest = -1, heat = 0, shares = 1e-6f;
            for (const Roll* roll : near) {
                const float deep =
                    1 - length(p - roll->middle) / roll->size + 0.8f * (swell - 0.5f);
                // The third power lets the roll in which a place lies deepest decide its heat,
                // with soft passages between rolls. `shares` starts just above 0 so that the
                // division holds where no roll has a share.
                const float share = power(std::max(0.0f, deep + 0.3f), 3);
                deepest = std::max(deepest, deep);
                heat += roll->heat * share;
                shares += share;
            }
            return Flat{deepest, heat / shares + 0.25f * deepest - 0.95f * (swell - 0.35f)};
        };
        Vec light;
        float through = 1, step;
        // From the front to the back, until less than 2% of what lies behind would show. The step
        // must be set before an empty place is skipped, because the loop advances by it; it is
        // short near a surface, so that thin edges aren't missed.
        for (float z = -7; z < 1.5f && !near.empty() && through > 0.02f; z += step) {
            const Vec p{x, y, z};
            const auto [deep, heat] = at(p);
            step = deep > -0.2f ? 0.15f : 0.4f;
            if (deep <= 0) continue;
            // The fire lights the soot from below and from the front. If the place half a meter
            // lower is itself buried by 0.45 or more, no light gets through and the soot stays
            // black.
            const float lit = 1 - std::min(1.0f, 2.2f * at(p + Vec{0, -0.5f, -0.25f}).x),
                        cover = 1 - decay(9 * step * std::min(1.0f, 5 * deep));
            const Vec glow = Vec{1, 0.85f, 0.6f} * smooth(0.62f, 1.15f, heat) +
                             Vec{1, 0.43f, 0.01f} * smooth(0.05f, 0.8f, heat),
                      soot = mix(Vec{0.012f, 0.010f, 0.010f},
                                 Vec{0.50f, 0.20f, 0.07f} * smooth(19, 3, y), lit);
            light += (glow + soot) * (through * cover);
            through *= 1 - cover;
        }
        const float cover = 1 - through;
        if (cover < 0.003f) return {0, 0, 0, 0};
        // The light was summed up already weighted by its cover. Ink wants the plain color beside
        // the alpha, hence the division; the nearly empty pixels above would make it unstable.
        return {light.x / cover, light.y / cover, light.z / cover, cover};
    });
    return std::make_shared<Picture>(c.picture());
}

// A window with a cross of bars and a sill. With a strength of 0 the pane is dark and `lit` has no
// effect.
void window(const Model& m, float x, float y, float wide, float high, const Vec& lit,
            float strength) {
    const Material frame = paint({0.16f, 0.15f, 0.13f}, 0.3f);
    m.recess(x, y, wide, high, 0.16f, paint({0.10f, 0.095f, 0.085f}),
             strength > 0 ? glowing(lit, strength) : paint({0.010f, 0.013f, 0.018f}, 0.9f));
    m.box(x, y, 0.05f, 0.07f, high, 0.05f, frame);
    m.box(x, y + high * 0.62f, 0.05f, wide, 0.06f, 0.05f, frame);
    m.box(x, y - 0.09f, -0.10f, wide + 0.24f, 0.10f, 0.2f, stone({0.27f, 0.26f, 0.23f}));
}

// Bricks fly out of the wall, toward the viewer and upward.
void throwBricks(const Model& m, Dice& dice) {
    const Material brick{{0.20f, 0.085f, 0.055f}, Pattern::bricks, 1.6f};
    for (int i = 0; i < 900; ++i) {
        // The power keeps more bricks near the wall than far from it, and the fourth power makes
        // large ones rare. They start 1.8 in front of the wall, ahead of the blast's panels at 1.4
        // and 1.495, which would otherwise hide them.
        const float far = power(dice(), 1.6f), from = dice(-0.5f, 0.5f) * eastWide,
                    size = 0.25f + 1.9f * power(dice(), 4);
        m.turned({from * (1 + 0.5f * far) + dice(-1, 1) * far,
                  2.3f + dice(-1, 1.4f) + far * dice(-1.5f, 7), -1.8f - 13 * far},
                 Vec{dice(0.1f, 0.26f), 0.08f, 0.12f} * size,
                 {dice(0, 180), dice(0, 180), dice(0, 180)}, brick);
    }
}

// A part of the building's front, centered on the middle of its foot.
void wing(const Model& m, int floors, int across, bool burns, Dice& dice) {
    constexpr float wide = 1.15f, high = 1.9f;
    const float w = m.width, h = plinth + storey * static_cast<float>(floors) + 0.5f;
    const Material wall{{0.27f, 0.235f, 0.20f}, Pattern::bricks, 1.6f},
        trim = stone({0.30f, 0.29f, 0.26f});
    std::vector<Gap> holes;
    struct Pane {
        float x, y;
    };
    std::vector<Pane> panes;
    for (int row = 0; row < floors; ++row) {
        for (int i = 0; i < across; ++i) {
            const float x = ((static_cast<float>(i) + 0.5f) / static_cast<float>(across) - 0.5f) *
                            w,
                        y = plinth + storey * static_cast<float>(row) + 0.95f;
            // Only the middle wing has five floors. Of its six columns, those at -1.29 and 1.29
            // lose their lowest window.
            if (row == 0 && floors == 5 && std::abs(x) < 2.8f) continue;  // the door is there
            panes.push_back({x, y});
            // Each hole has the size and place of the recess that is built for its pane below; if
            // they differed, the wall would cover the glass or leave a gap.
            holes.push_back({x - wide / 2, y, x + wide / 2, y + high});
        }
    }
    buildWall(m, -w / 2, w / 2, h, holes, wall);
    for (const Pane& pane : panes) {
        // The lowest row starts at 2.25 and the next at 5.85, so the limit of 4.9 picks the lowest
        // alone. The floors above it glow more weakly, in the color of the fire.
        const bool isLow = burns && pane.y < plinth + storey;
        if (isLow)
            m.recess(pane.x, pane.y, wide, high, 0.3f, glowing({1, 0.72f, 0.36f}, 1.5f),
                     glowing({1, 0.93f, 0.82f}, 4));
        else if (burns)
            window(m, pane.x, pane.y, wide, high, {1, 0.52f, 0.17f}, dice(0.5f, 1.1f));
        else
            window(m, pane.x, pane.y, wide, high, {1, 0.66f, 0.30f},
                   dice() < 0.36f ? dice(0.16f, 0.42f) : 0);
    }
    if (burns) {
        // One panel hides what is behind the blast, the other glows.
        const prints::Print print = blast();
        // Both start `blastFoot` below the ground, as the picture does, and stand slightly apart
        // so that they don't coincide.
        for (const float glow : {0.0f, 0.95f})
            m.panel(0, -blastFoot, -1.4f - 0.1f * glow, blastWide, blastHigh,
                    stain(print, 0, glow));
        throwBricks(m, dice);
    }
    m.box(0, 0, -0.12f, w + 0.2f, plinth, 0.14f, trim);
    for (int row = 1; row <= floors; ++row)
        m.box(0, plinth + storey * static_cast<float>(row) - 0.1f, -0.08f, w, 0.14f, 0.1f, trim);
    m.box(0, h, -0.45f, w + 0.9f, 0.35f, 1, trim);
    m.box(0, h + 0.35f, 0.3f, w, 0.7f, 0.2f, trim);
    // The side walls go 9 meters back from the front's corners. The offset changes its sign
    // together with the turn, so both run away from the viewer.
    for (float side : {-1.0f, 1.0f})
        m.part(side * w / 2, 0, 0, 9, h, 0.1f, "", {side * 90, 0, 0})
            .panel(side * -4.5f, 0, 0, 9, h, wall);
}

// Draws a branch, then three shorter ones from its end, which lean upward more often than down. A
// depth of 6 gives 1093 rods, and each further level about three times as many.
void tree(const Model& m, const Vec& from, const Vec& way, float size, int depth, Dice& dice) {
    const Vec to = from + way * size;
    m.rod(from, to, 0.045f * size, paint({0.012f, 0.011f, 0.010f}), 0.6f);
    if (depth == 0) return;
    for (int i = 0; i < 3; ++i)
        tree(m, to, normalized(way + Vec{dice(-0.8f, 0.8f), dice(-0.15f, 0.5f), dice(-0.4f, 0.4f)}),
             size * dice(0.6f, 0.8f), depth - 1, dice);
}

}  // namespace

Picture hospitalByNight() {
    Scene scene;
    scene.eye = {1.6f, 590};
    scene.ambient = {0.010f, 0.013f, 0.022f};
    scene.haze = {0.006f, 0.006f, 0.007f};
    const Model m{scene, {0, ground, 0}, 1, 1, 1};
    m.panel(0, -6, 120, 176, 99, printed(sky(), 0, 1));
    // The ground runs from z = 2 to 120, where it meets the sky. The sky's panel starts 6 meters
    // lower, so no gap shows between them.
    m.part(0, 0, 2, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, 170, 118, {{0.05f, 0.05f, 0.052f}, Pattern::concrete, 4, 0.6f});
    // All wings, bricks and trees draw from these dice in turn. One more throw, or another order,
    // changes everything that is built after it.
    Dice dice(72);
    wing(m.part(-11.5f, ground, 31, 17, 1, 1), 3, 7, true, dice);
    // The middle wing stands 4 meters farther back. The side walls of its neighbors reach from z =
    // 31 to 40 and so close the narrow gaps beside it.
    wing(m.part(5, ground, 35, 15.5f, 1, 1), 5, 6, false, dice);
    wing(m.part(21.5f, ground, 31, 17, 1, 1), 3, 7, false, dice);
    // The door beneath its lamp, and the sign.
    const Model door = m.part(5, ground, 34.8f, 1, 1, 1);
    door.box(0, 0, -2.4f, 5, 0.5f, 2.4f, rawConcrete());
    door.box(0, 3.6f, -2.6f, 5.6f, 0.3f, 2.7f, stone());
    for (float x : {-2.3f, 2.3f}) door.post(x, 0.5f, -2.3f, 0.16f, 3.1f, stone());
    door.panel(0, 0.5f, -0.03f, 2.4f, 2.9f, glowing({1, 0.70f, 0.34f}, 0.5f));
    buildInto(door.part(0, 16, -0.3f, 2.8f, 2.8f, 0.2f, "lit"), "hospital sign");
    // The light of the fire, of the lamp and of the moon.
    m.light(-12, 5, 21, Vec{1, 0.42f, 0.10f} * 150, 1.5f);
    m.light(-12, 1.5f, 28, Vec{1, 0.45f, 0.13f} * 22, 1);
    // Below the roof over the door, whose underside is at 3.6, so that it lights the steps and
    // posts and not the roof's top.
    m.light(5, 3.2f, 32.6f, Vec{1, 0.78f, 0.45f} * 5, 0.3f);
    m.light(40, 60, -20, Vec{0.5f, 0.65f, 1} * 330, 4);
    // The fence, the gate and what grows there.
    const Material black_ = paint({0.010f, 0.010f, 0.011f}, 0.3f);
    for (int i = -60; i <= 60; ++i) {
        const float x = 0.2f * static_cast<float>(i);
        // The gate's opening. The bars at 1.0 and 5.4 remain, inside the brick posts, and the
        // rails end there too.
        if (x > 1.0f && x < 5.4f) continue;
        m.rod({x, 0, 9}, {x, 2.1f, 9}, 0.014f, black_);
        m.rod({x, 2.1f, 9}, {x, 2.28f, 9}, 0.024f, black_, 0.1f);
    }
    for (const float y : {0.3f, 1.9f}) {
        m.rod({-12, y, 9}, {1.0f, y, 9}, 0.02f, black_);
        m.rod({5.4f, y, 9}, {12, y, 9}, 0.02f, black_);
    }
    for (const float x : {1.0f, 5.4f}) {
        m.box(x, 0, 8.8f, 0.5f, 2.6f, 0.5f, {{0.12f, 0.10f, 0.09f}, Pattern::bricks});
        m.box(x, 2.6f, 8.7f, 0.66f, 0.16f, 0.7f, stone());
    }
    tree(m, {-7.6f, 0, 12}, {0.08f, 1, 0}, 2.3f, 6, dice);
    tree(m, {9.6f, 0, 13}, {-0.1f, 1, 0}, 2.1f, 6, dice);
    // Comes after the last thing and light have been added, and before rendering.
    scene.prepare();
    scene.exposure = 0.8f;
    return render(scene, {});
}
