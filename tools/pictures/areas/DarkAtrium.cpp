// The atrium by night: the moon through the glass roof, furniture under sheets, leaves of plants
// that nobody has watered.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void light(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f, span = room.span();
    const Vec goal{room.middle() - side * 0.7f * span, 0.3f, room.depth * 0.86f};
    panes(room,
          {room.middle() + side * 1.5f * span, std::min(room.height - 0.2f, 1.5f + 3 * span),
           room.depth * 0.2f},
          goal, {15, 20, 28});
    lamp(room, side * 0.5f, 0.85f, 0.1f, {1.5f, 2.0f, 2.9f}, 0.6f);
    // From close by, hands and eyes have got used to the dark.
    if (room.depth < 2.2f) lamp(room, side * 0.35f, 0.75f, 0.05f, {3.4f, 3.7f, 4.2f}, 0.5f);
    lamp(room, -side * 0.8f, 0.2f, 0.5f, {0.7f, 0.34f, 0.12f}, 0.2f);
}

void leaves(const Room& room, Dice& dice, int count) {
    for (int i = 0; i < count; ++i) {
        const float size = dice(0.03f, 0.08f);
        room.model.turned({dice(room.left, room.right), 0.008f, dice(1.0f, room.depth)},
                          {size, 0.003f, size * dice(0.3f, 0.6f)},
                          {dice(0, 180), dice(-12, 12), dice(-12, 12)},
                          leather(Vec{0.16f, 0.085f, 0.03f} * dice(0.5f, 1.3f)));
    }
}

// The upper floor, on columns; in the wall below it doors that nobody uses.
void buildGallery(const Room& room, Dice& dice) {
    constexpr float wide = 1.6f;
    const float level = room.height * 0.54f, back = room.depth;
    for (float x = room.left + wide / 2; x < room.right; x += wide) {
        if (room.isEmpty({x - wide / 2, level - 0.1f, back - 0.7f},
                         {x + wide / 2, level + 1.1f, back}))
            buildInto(room.model.part(x, level, back, wide, 2, 0.7f), "gallery");
        if (room.isEmpty({x - 0.8f, 0, back - 0.9f}, {x - 0.6f, level, back - 0.6f}))
            buildInto(room.model.part(x - wide / 2, 0, back - 0.9f, 0.42f, level, 0.42f), "column");
        const float tall = 2.15f;
        if (dice() < 0.28f && room.isEmpty({x - 0.5f, 0, back - 0.1f}, {x + 0.5f, tall, back}))
            buildInto(
                room.model.part(x, 0, back - 0.03f, 1, tall, 0.05f, dice() < 0.3f ? "" : "dark"),
                "shining door");
    }
}

// What was left when the house was shut. It leaves the middle free to walk.
void leaveBehind(const Room& room, Dice& dice) {
    static constexpr const char* things[] = {"covered furniture", "palm",  "covered furniture",
                                             "covered statue",    "chair", "bench",
                                             "pedestal"};
    int left = 4;
    for (int attempt = 0; attempt < 30 && left > 0; ++attempt) {
        const char* name = things[dice.below(7)];
        const Vec size = findThing(name)->size * dice(0.9f, 1.1f);
        const float x = dice(room.left + size.x / 2, room.right - size.x / 2),
                    z = dice(2.4f, room.depth - size.z - 0.1f);
        const Vec low{x - size.x / 2, 0, z}, high{x + size.x / 2, size.y, z + size.z};
        const bool isInTheWay = std::abs(x) < 0.9f + size.x / 2 && z < room.depth - 1.6f;
        if (isInTheWay || z < 2.4f || !room.isEmpty(low, high)) continue;
        room.take(low, high);
        const bool hasFallen = findThing(name) == findThing("chair");
        buildInto(room.model.part(x, hasFallen ? size.x / 2 : 0, z, size.x, size.y, size.z, "dead",
                                  {dice(-35, 35), 0, hasFallen ? 90.0f : 0}),
                  name);
        --left;
    }
}

void dress(const Room& room, Dice& dice) {
    if (room.depth < 2.6f) return;
    skirting(room, stone({0.3f, 0.28f, 0.25f}), 0.18f);
    buildGallery(room, dice);
    leaveBehind(room, dice);
    leaves(room, dice, 110);
    papers(room, dice, 3);
    cobwebs(room);
}

// The whole hall, for those rooms that show much of it. x runs along the upper floor's rail, z from
// there across the hall.
constexpr float wide = 17, deep = 14, high = 8.6f, upstairs = 3.9f;

void buildHall(const Model& m) {
    const Place look = atrium(light, 1);
    m.part(0, 0, 0, 1, 1, 1, "", {0, 90, 0}).panel(0, 0, 0, wide, deep, look.floor);
    m.part(0, high, deep, 1, 1, 1, "", {0, -90, 0}).panel(0, 0, 0, wide, deep + 4, look.ceiling);
    const Model back = m.part(0, 0, deep, 1, 1, 1),
                left = m.part(-wide / 2, 0, deep / 2, 1, 1, 1, "", {-90, 0, 0}),
                right = m.part(wide / 2, 0, deep / 2, 1, 1, 1, "", {90, 0, 0});
    for (const Model& side : {back, left, right}) {
        const float half = &side == &back ? wide / 2 : deep / 2 + 4;
        buildWall(side, -half, half, high, {}, look.wall);
        buildInto(side.part(0, upstairs - 0.22f, -0.02f, 2 * half - 1.4f, 2, 0.7f), "gallery");
        for (float x = 1.9f - half; x < half - 1; x += 2.9f) {
            buildInto(side.part(x, 0, -0.9f, 0.42f, upstairs - 0.2f, 0.42f), "column");
            buildInto(side.part(x + 1.45f, upstairs, -0.03f, 1, 2.2f, 0.05f, "dark"),
                      "shining door");
        }
    }
    for (const auto& [x, state] : {std::pair{-4.7f, ""}, {4.2f, "dark"}, {6.9f, ""}})
        buildInto(back.part(x, 0, -0.03f, 1.1f, 2.3f, 0.05f, state), "shining door");
    buildInto(m.part(0.3f, 0, 6.6f, 2.4f, 2.6f, 1.7f), "centrepiece");
    buildInto(m.part(-2.2f, 0, deep - 0.5f, 0.9f, 2.3f, 0.42f), "tall clock");
    for (const auto& [x, z, turn] : {std::tuple{-4.3f, 8.2f, 30.0f},
                                     {3.9f, 9.6f, -20.0f},
                                     {4.9f, 5.0f, 160.0f},
                                     {-5.4f, 4.4f, 80.0f}})
        buildInto(m.part(x, 0, z, 1.2f, 1.0f, 0.9f, "", {turn, 0, 0}), "covered furniture");
    buildInto(m.part(-2.9f, 0, 9.9f, 0.8f, 1.9f, 0.7f), "covered statue");
    buildInto(m.part(6.2f, 0, 10.4f, 1.5f, 2.4f, 1.2f, "dead"), "palm");
    // Where one stands, and the rail.
    m.box(0, upstairs - 0.25f, -4, wide, 0.25f, 4.3f, stone({0.3f, 0.28f, 0.25f}));
    buildInto(m.part(0, upstairs, 0, wide, 0.95f, 0.2f), "balustrade");
    m.scene.lights.clear();
    const Model scene{m.scene, {}, 1, 1, 1};
    const Room room{scene, -wide, wide, high, 7, {}, {}, false, {}, {}, {}};
    panes(room, m.toScene({7.5f, high - 0.3f, 2}), m.toScene({-1.5f, 0.6f, 8}), {70, 88, 120});
    panes(room, m.toScene({-6, high - 0.3f, 3}), m.toScene({3, 2, deep}), {34, 44, 62});
    m.light(0.5f, high - 0.8f, 4, {3.4f, 4.4f, 6.2f}, 1);
    m.light(-1, upstairs + 1.6f, -1.2f, {0.5f, 0.45f, 0.4f}, 0.4f);
    for (float x : {-4.7f, 6.9f}) m.light(x, 0.3f, deep - 0.5f, {0.9f, 0.45f, 0.14f}, 0.2f);
}

}  // namespace

Area darkAtrium() {
    Place hall = atrium(light, 0.98f);
    hall.dress = dress;
    Place gallery = hall;
    gallery.width = 5.4f;
    gallery.height = 3.4f;
    gallery.depth = 5.6f;
    Place below = hall;
    below.build = buildHall;
    below.stances = {
        {4478, {-3.6f, -0.6f, 6, 330}},
        {4486, {2.8f, -1.2f, -2, 180, upstairs + 1.6f}},
        {4487, {0.0f, -0.7f, 0, 10, upstairs + 1.6f}},
        {4514, {-4.0f, -0.8f, 24, 40, upstairs + 1.6f}},
        {4523, {4.2f, -0.8f, -22, 40, upstairs + 1.6f}},
        {4531, {-1.8f, -0.6f, 10, -60, upstairs + 1.6f}},
        {4540, {0.0f, -2.6f, 0, 330}},
    };
    return {.places = {{"dark atrium", hall}, {"upper atrium", gallery}, {"dark hall", below}}};
}

}  // namespace scenery
