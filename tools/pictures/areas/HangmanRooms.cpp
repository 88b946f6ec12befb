// The hanged man's workshop: bare planks that still smell of the saw.
#include "../interface/Sculpture.h"
#include "../scenery/Dressing.h"
#include "../scenery/Limbs.h"
#include "../scenery/OnPicture.h"
#include "../scenery/Things.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;
using namespace sculpture;

namespace {

void light(const Room& room, Dice& dice) {
    bulb(room, dice(-0.4f, 0.4f), 0.7f, {1.0f, 0.62f, 0.28f}, 1.7f * room.span() * room.span());
    lamp(room, dice() < 0.5f ? -0.9f : 0.9f, 0.6f, 0.05f, {0.34f, 0.42f, 0.6f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    cobwebs(room);
    rubble(room, dice, 60, paleWood(0.8f));  // shavings
    mark(room, dice, prints::tallies(), 0.7f, 0.46f);
    furnish(room, dice, {"crate", "barrel", "ladder", "chair"}, 2);
}

Material boards(float tone = 1) {
    return {Vec{0.31f, 0.20f, 0.11f} * tone, Pattern::planks, 1.6f, 0.1f};
}

// Only his coat and his shoes are seen: whatever shows him ends above.
void hangedMan(const Model& m) {
    const float w = m.width, h = m.height, z = -0.35f;
    const Material coat = cloth({0.045f, 0.047f, 0.06f}, 2),
                   trousers = cloth({0.048f, 0.042f, 0.040f}, 2),
                   shoe = leather({0.055f, 0.023f, 0.012f});
    if (m.is("lowered")) {
        // Somebody has been laid on the floor, under a sheet that is too short for his shoes.
        const Model lying = m.part(0, -m.foot.y, -0.6f, 1, 1, 1, "", {-9, 0, 0});
        struct Part {
            float at, high, wide;  // along him, from the head to the shins
        };
        static const Part parts[] = {{-0.94f, 0, 0.1f},      {-0.86f, 0.13f, 0.12f},
                                     {-0.74f, 0.23f, 0.13f}, {-0.64f, 0.13f, 0.1f},
                                     {-0.5f, 0.24f, 0.26f},  {-0.2f, 0.25f, 0.25f},
                                     {0.05f, 0.2f, 0.22f},   {0.3f, 0.19f, 0.21f},
                                     {0.55f, 0.175f, 0.2f},  {0.72f, 0.17f, 0.2f}};
        constexpr int last = static_cast<int>(std::size(parts)) - 1;
        lying.sheet(
            90, 60,
            [=](float u, float v) {
                const float at = u * static_cast<float>(last);
                const int i = std::min(last - 1, whole(at));
                const float t = smooth(0, 1, at - static_cast<float>(i));
                const Part &one = parts[i], &next = parts[i + 1];
                const float half = mix(one.wide, next.wide, t), across = (v - 0.5f) * 1.1f,
                            beside = std::abs(across) / half;
                const float rise = mix(one.high, next.high, t) *
                                   (beside < 1 ? std::sqrt(1 - 0.55f * beside * beside)
                                               : 0.67f * std::max(0.0f, 1 - (beside - 1) * 1.7f)),
                            folds = 0.02f * clouds(u * 14, v * 9) * std::min(1.0f, beside);
                return Vec{mix(one.at, next.at, t) + 0.03f * sine(v * 19), rise + folds + 0.006f,
                           across + 0.04f * sine(u * 11)};
            },
            cloth({0.36f, 0.36f, 0.34f}, 2));
        for (float side : {-1.0f, 1.0f}) {
            const float across = side * 0.1f;
            lying.tube({{0.6f, 0.08f, across}, {0.86f, 0.07f, across}}, 0.055f, trousers);
            lying.ball(0.93f, 0.1f, across, 0.1f, 0.2f, 0.1f, shoe);
            lying.ball(0.92f, 0.17f, across + side * 0.02f, 0.1f, 0.2f, 0.1f, shoe);
        }
        return;
    }
    const Model body = m.part(0, 0, z, w, h, 0.3f, "", {24, 0, 1.5f});
    const Material dead = skin(0.8f);
    for (float side : {-1.0f, 1.0f}) {
        const float x = side * w * 0.15f;
        body.sheet(
            28, 24,
            [=](float u, float v) {
                const float a = u * 2 * pi, crease = 0.05f * clouds(cosine(a) * 2 + side, v * 7),
                            r = w * (mix(0.108f, 0.145f, v) + 0.4f * crease);
                return Vec{x * (1.1f - 0.15f * v) + cosine(a) * r, h * (0.065f + 0.34f * v),
                           sine(a) * r * 1.1f + 0.01f * side};
            },
            trousers);
        // The toes hang down and turn inwards.
        const Model foot = body.part(x * 1.1f, h * 0.085f, 0, 1, 1, 1, "", {-14 * side, -42, 0});
        const auto distance = [=](const Vec& p) {
            float all =
                grown(egg(p, {0, -0.035f, 0.02f}, {0.043f, 0.048f, 0.06f}),
                      limb(p, {0, -0.04f, -0.02f}, {0, -0.055f, -0.16f}, 0.042f, 0.038f), 0.03f);
            all =
                grown(all, limb(p, {0, 0.04f, 0.025f}, {0, -0.02f, 0.02f}, 0.043f, 0.045f), 0.03f);
            all = std::max(all, -0.082f - p.y);
            // The sole, and the heel under it.
            const float outline = std::max(egg({p.x, 0, p.z}, {0, 0, -0.07f}, {0.048f, 1, 0.14f}),
                                           std::abs(p.y + 0.086f) - 0.006f);
            return std::min(
                all, std::min(outline, std::max(outline - 0.05f,
                                                std::max({std::abs(p.x) - 0.034f,
                                                          std::abs(p.z - 0.03f) - 0.034f,
                                                          std::abs(p.y + 0.098f) - 0.012f}))));
        };
        foot.body({-0.07f, -0.13f, -0.24f}, {0.07f, 0.09f, 0.11f}, 0.003f, distance, shoe);
        // Sleeves, with hands that hang out of them.
        const float arm = side * w * 0.43f;
        const Vec elbow{arm * 1.10f, h * 0.83f, 0.015f}, cuff{arm * 1.05f, h * 0.60f, -0.035f};
        body.sheet(
            30, 30,
            [=](float u, float v) {
                const Vec top{arm * 0.85f, h * 1.15f, 0.01f};
                const Vec at = v < 0.5f ? mix(top, elbow, v * 2) : mix(elbow, cuff, v * 2 - 1);
                const float a = u * 2 * pi,
                            r = w * (mix(0.125f, 0.092f, v) +
                                     0.022f * clouds(cosine(a) * 1.5f + side, v * 9) *
                                         smooth(0.9f, 0.4f, std::abs(v - 0.5f) * 2));
                return at + Vec{cosine(a) * r, 0.012f * sine(a * 2), sine(a) * r};
            },
            coat);
        const float length = 0.35f * w;
        buildHand(body.part(cuff.x, cuff.y + 0.012f, cuff.z, length, length, length, "",
                            {side * 62, 0, side * 3}),
                  side, 0.5f, dead);
    }
    // Unbuttoned, so it hangs in folds from his shoulders.
    const auto onCoat = [=](float u, float v) {
        const float a = u * 2 * pi, drop = 1 - v,
                    fold = 1 + 0.11f * drop *
                                   (sine(a * 8 + 2 * clouds(u * 5, v * 2)) +
                                    0.6f * sine(a * 5 + v * 2)),
                    r = w *
                        mix(mix(0.37f, 0.31f, smooth(0, 0.5f, v)), 0.39f, smooth(0.5f, 0.95f, v)) *
                        fold;
        return Vec{cosine(a) * r, h * (0.34f + 0.94f * v) + 0.014f * sine(a * 3) * drop,
                   sine(a) * r * 0.60f};
    };
    body.sheet(120, 40, onCoat, coat);
    for (int i = 0; i < 4; ++i) {
        const Vec button = onCoat(0.765f, 0.28f + 0.14f * static_cast<float>(i));
        body.ball(button.x, button.y, button.z, w * 0.05f, w * 0.05f, w * 0.02f, brass(0.6f));
    }
    body.tube({{0, h * 1.2f, 0}, {0, h * 3, 0}}, 0.016f, cloth({0.30f, 0.22f, 0.12f}, 4));
}

// What smells of him: an oil can, and a plate of oranges that nobody has cleared away.
void oilAndOranges(const Model& m) {
    const float w = m.width, s = std::min(w * 0.2f, m.height * 0.6f), z = m.depth / 2;
    m.lathe({-w * 0.3f, 0, z},
            {{s * 0.42f, 0}, {s * 0.42f, s * 0.7f}, {s * 0.12f, s * 1.05f}, {s * 0.06f, s * 1.1f}},
            enamelled({0.10f, 0.13f, 0.07f}, 0.6f));
    m.rod({-w * 0.3f, s * 1.05f, z}, {-w * 0.3f + s * 0.7f, s * 1.5f, z}, s * 0.05f, brass(), 0.5f);
    m.lathe({w * 0.16f, 0, z},
            {{0, 0},
             {s * 0.6f, 0.004f},
             {s * 1.05f, s * 0.16f},
             {s * 0.98f, s * 0.16f},
             {0, s * 0.05f}},
            porcelain(0.8f));
    const Material peel{{0.62f, 0.22f, 0.02f}, Pattern::leather, 0.6f, 0.35f};
    for (const auto& [x, y, deep] : {std::tuple{-0.5f, 0.35f, -0.1f},
                                     {0.4f, 0.35f, -0.3f},
                                     {0.0f, 0.36f, 0.5f},
                                     {-0.02f, 0.95f, 0.0f}})
        m.ball(w * 0.16f + x * s, y * s, z + deep * s, s * 0.78f, s * 0.76f, s * 0.78f, peel);
    m.tube({{w * 0.42f, 0.01f, z - s * 0.3f},
            {w * 0.46f, s * 0.12f, z},
            {w * 0.4f, 0.01f, z + s * 0.2f},
            {w * 0.36f, s * 0.1f, z}},
           s * 0.07f, peel);
}

// The corner of a desk, looked down on.
void deskTop(const Model& m) {
    const OnPicture p{m};
    p.print(-400, -300, 1680, 1020, -160, {{0.05f, 0.036f, 0.025f}, Pattern::earth});
    p.slab(110, -300, 1680, 690, -24, 24, {{0.17f, 0.085f, 0.045f}, Pattern::wood, 0.7f, 0.45f});
    for (const auto& [from, to] :
         {std::pair{Flat{134, -300}, Flat{134, 666}}, std::pair{Flat{134, 666}, Flat{1680, 666}}})
        m.rod(p.at(from.x, from.y, 0), p.at(to.x, to.y, 0), 4 * p.pixel, darkWood(1.2f));
}

}  // namespace

Area hangmanRooms() {
    return {.backdrops =
                {
                    {"hangman rooms",
                     {.wall = boards(),
                      .floor = {{0.16f, 0.12f, 0.08f}, Pattern::earth},
                      .ceiling = {{0.15f, 0.10f, 0.06f}, Pattern::planks, 1.6f},
                      .height = 3.4f,
                      .lights = light,
                      .dress = dress}},
                },
            .things = {
                {"hanged man", {Thing::hangs, {0.55f, 1.3f, 0.4f}, hangedMan, 1.5f}},
                {"oil and oranges", {Thing::top, {0.7f, 0.2f, 0.25f}, oilAndOranges, 2}},
                {"desk top", {Thing::surface, {1, 1, 1}, deskTop}},
            }};
}

}  // namespace scenery
