/*
 * Lights a room and dresses it with pipes, cables, litter, stains, cobwebs and furniture. Places
 * are mostly drawn from the dice, and much of what is placed asks isFree first and is left out if
 * something is in its way; marks and furniture then claim their place with take, so that later
 * things keep off. Since the dice are shared, one more draw anywhere changes what comes after it.
 * Distances and strengths of the lights follow the room's span, which keeps small views from being
 * burnt out.
 */
#include "Dressing.h"

#include <mutex>

#include "../interface/Canvas.h"
#include "Things.h"

namespace scenery {

using namespace stuff;

// "across" runs from -1 at the left wall to 1 at the right one; "upward" and "ahead" are fractions
// of height and depth. Below a span of 0.6 the lamp moves in towards a height of 1.5: with a span
// of 0.3, an "upward" of 0.75 gives 1.5 + 0.25 * 0.9 = 1.725.
void lamp(const Room& room, float across, float upward, float ahead, const Vec& color, float size) {
    const float span = room.span();
    const float x = room.middle() + across * room.width() / 2 * (span < 0.6f ? span / 0.6f : 1);
    const float y = span < 0.6f ? 1.5f + (upward - 0.5f) * 3 * span : upward * room.height;
    const float z = ahead * room.depth *
                    (span < 0.6f ? 0.35f : 1);  // not so near that it burns a hole in the picture
    // Light falls off with the square of the distance, and the distance shrinks with the span. At
    // half the span a quarter of the strength is enough.
    room.model.light(x, y, z, color * (span * span), size * span);
}

// Needs no dice, but takes them like the other light functions do.
void lightPlainly(const Room& room, Dice&) {
    lamp(room, 0.6f, 0.75f, 0.05f, {2.3f, 1.9f, 1.35f}, 0.5f);
    lamp(room, -0.9f, 0.4f, 0.1f, {0.3f, 0.38f, 0.5f}, 0.4f);
}

// For lamps on the ceiling: a room of 2 m or less gets none, however free the place is.
static bool hang(const Room& room, const Vec& low, const Vec& high) {
    return room.depth > 2 && room.isFree(low, high);
}

// Cuts a deep room into equal stretches and lights each as a room of its own, from the front to
// the back. The count is rounded down, so a depth of 14 gives two stretches of 7, and anything
// below 11 stays whole.
void eachStretch(const Room& room, const std::function<void(const Room&)>& light) {
    const int count = std::max(1, static_cast<int>(room.depth / 5.5f));
    const float length = room.depth / static_cast<float>(count);
    for (int i = 0; i < count; ++i) {
        const Vec start{0, 0, length * static_cast<float>(i)};
        const Model at = room.model.part(0, 0, start.z, 1, 1, 1);
        auto shifted = [&](const auto& asked) {
            // The stretch counts z from its own start, but the room's functions expect places in
            // the whole room. "start" is copied because it ends with this turn of the loop, while
            // "asked" still refers to the caller's room, so "light" must not keep its Room.
            return [&, start](const Vec& low, const Vec& high) {
                return asked(low + start, high + start);
            };
        };
        // These go by position and have to follow the order of Room's members.
        light({at,
               room.left,
               room.right,
               room.height,
               length,
               {},
               {},
               room.isWatched,
               shifted(room.isFree),
               shifted(room.isEmpty),
               shifted(room.take)});
    }
}

void tubeLamp(const Room& room, float across, const Vec& color) {
    const float x = room.middle() + across * room.width() / 2, y = room.height - 0.16f,
                z = room.depth * 0.62f;
    // Only the lamp to be seen is left out here. The light itself comes from a separate call to
    // lamp().
    if (!hang(room, {x - 0.65f, y - 0.1f, z}, {x + 0.65f, y + 0.1f, z + 0.2f})) return;
    room.model.box(x, y + 0.03f, z, 1.3f, 0.05f, 0.16f, enamelled({0.4f, 0.42f, 0.4f}));
    for (float side : {0.03f, 0.11f})
        room.model.rod({x - 0.6f, y, z + side}, {x + 0.6f, y, z + side}, 0.014f,
                       glowing(color, 3.5f));
    for (float side : {-0.5f, 0.5f})
        room.model.rod({x + side, y + 0.08f, z + 0.08f}, {x + side, room.height, z + 0.08f}, 0.006f,
                       black());
}

void bulb(const Room& room, float across, float ahead, const Vec& color, float strength) {
    const float x = room.middle() + across * room.width() / 2, z = ahead * room.depth,
                y = room.height - 0.62f;
    if (hang(room, {x - 0.15f, y - 0.1f, z - 0.1f}, {x + 0.15f, room.height, z + 0.1f})) {
        room.model.tube({{x + 0.02f, room.height, z}, {x - 0.01f, y + 0.4f, z}, {x, y + 0.1f, z}},
                        0.005f, black());
        room.model.lathe({x, y + 0.02f, z},
                         {{0.15f, 0}, {0.145f, 0.03f}, {0.05f, 0.09f}, {0.02f, 0.11f}, {0, 0.11f}},
                         enamelled({0.05f, 0.07f, 0.06f}));
        room.model.ball(x, y, z, 0.06f, 0.075f, 0.06f, glowing(color, 5));
    }
    // Outside the condition, so that the room is lit even where no bulb can hang. It is 0.3 lower
    // than the bulb, clear of the shade.
    room.model.light(x, y - 0.3f, z, color * strength, 0.05f);
}

// Leaves the back wall open where something stands against it, with 7 cm to spare on either side.
// With walls at -2 and 2 and a foot from -0.5 to 0.5, the boards run from -2 to -0.57 and from
// 0.57 to 2.
void skirting(const Room& room, const Material& material, float height) {
    float from = room.left;
    auto board = [&](float to) {
        // Nothing is left to cover when a foot touches the wall or the one before it.
        if (to > from)
            room.model.box((from + to) / 2, 0, room.depth - 0.022f, to - from, height, 0.03f,
                           material);
    };
    for (const Gap& foot : room.feet) {
        board(foot.x1 - 0.07f);
        // The larger value counts, so a narrow foot within a wide one doesn't pull the start back.
        // The feet have to come from left to right.
        from = std::max(from, foot.x2 + 0.07f);
    }
    board(room.right);
    // The side boards start 1.5 before the room, so that their ends stay out of the picture.
    for (float x : {room.left + 0.01f, room.right - 0.01f})
        room.model.box(x, 0, -1.5f, 0.03f, height, room.depth + 1.5f, material);
}

void cornice(const Room& room, const Material& material, float height) {
    for (int i = 0; i < 3; ++i) {
        // Three steps, each reaching 4 cm further out than the one below. A height of 0.3 puts
        // their lower edges 0.3, 0.2 and 0.1 beneath the ceiling.
        const float out = 0.05f + 0.04f * static_cast<float>(i),
                    y = room.height - height * (1 - static_cast<float>(i) / 3);
        room.model.box(room.middle(), y, room.depth - out, room.width(), height / 3, out, material);
        for (float side : {-1.0f, 1.0f}) {
            const float x = side < 0 ? room.left + out / 2 : room.right - out / 2;
            room.model.box(x, y, -1.5f, out, height / 3, room.depth + 1.5f, material);
        }
    }
}

void ceilingPipes(const Room& room, Dice& dice) {
    for (int i = 0; i < 3; ++i) {
        const float x = room.left + room.width() * dice(0.08f, 0.92f),
                    y = room.height - dice(0.07f, 0.22f), radius = dice(0.02f, 0.06f);
        const Material metal = enamelled(Vec{0.24f, 0.25f, 0.23f} * dice(0.5f, 1.2f));
        // Out of the ceiling and into it again.
        const float from = 0.1f, to = room.depth - 0.2f;
        room.model.rod({x, y, from}, {x, y, to}, radius, metal);
        // At both ends a ball rounds off the corner, a rod goes up, and a ring covers the place
        // where it enters the ceiling.
        for (float z : {from, to}) {
            room.model.ball(x, y, z, 2 * radius, 2 * radius, 2 * radius, metal);
            room.model.rod({x, y, z}, {x, room.height, z}, radius, metal);
            room.model.ring({x, room.height - 0.01f, z}, {0, 1, 0}, radius, 0.012f, iron(1.3f));
        }
        for (float z = 0.8f; z < to; z += 1.3f)
            room.model.ring({x, y, z}, {0, 0, 1}, radius, 0.008f, iron(1.3f));
    }
    const float y = room.height - 0.27f;
    room.model.rod({room.left, y, room.depth - 0.08f}, {room.right, y, room.depth - 0.08f}, 0.04f,
                   enamelled({0.22f, 0.2f, 0.17f}));
}

void looseCable(const Room& room, Dice& dice) {
    const float x = room.left + room.width() * dice(0.1f, 0.9f), z = room.depth - 0.03f,
                end = room.height * dice(0.35f, 0.7f);
    if (!room.isFree({x - 0.15f, end, z}, {x + 0.15f, room.height, z})) return;
    std::vector<Vec> points;
    // Seven points from the ceiling down to "end", each a little aside. The last one stands off
    // the wall, like a loose end.
    for (int i = 0; i < 7; ++i)
        points.push_back({x + dice(-0.05f, 0.05f), mix(room.height, end, static_cast<float>(i) / 6),
                          z - (i == 6 ? 0.08f : 0)});
    room.model.tube(points, 0.007f, rubber());
}

void rubble(const Room& room, Dice& dice, int count, const Material& material) {
    for (int i = 0; i < count; ++i) {
        const float size = dice(0.012f, 0.05f) * dice(0.5f, 1.4f);
        // Most of it has come off the walls.
        const float edge = dice(0, 1), x = edge < 0.35f  ? room.left + dice(0.03f, 0.4f)
                                           : edge < 0.7f ? room.right - dice(0.03f, 0.4f)
                                                         : dice(room.left, room.right);
        const float z = edge < 0.7f ? dice(1.2f, room.depth) : room.depth - dice(0.05f, 0.5f);
        // A piece without a place is dropped and not tried again, so "count" is an upper limit.
        if (!room.isFree({x - size, 0, z - size}, {x + size, size, z + size})) continue;
        room.model.turned({x, size * 0.3f, z}, {size * 1.6f, size * 0.6f, size},
                          {dice(0, 180), dice(-20, 20), dice(-20, 20)}, material);
    }
}

void papers(const Room& room, Dice& dice, int count) {
    for (int i = 0; i < count; ++i) {
        const float x = dice(room.left + 0.2f, room.right - 0.2f),
                    z = dice(1.5f, room.depth - 0.2f), bend = dice(0.01f, 0.05f);
        if (!room.isFree({x - 0.2f, 0, z - 0.2f}, {x + 0.2f, 0.05f, z + 0.2f})) continue;
        const float turn = dice(0, 2 * pi), c = cosine(turn), s = sine(turn);
        room.model.sheet(
            6, 6,
            [=](float u, float v) {
                // A sheet of A4, 0.21 by 0.297, turned around its middle. It curls up towards its
                // far edge, and 4 mm keep it off the floor.
                const float a = (u - 0.5f) * 0.21f, b = (v - 0.5f) * 0.297f;
                return Vec{x + a * c - b * s,
                           0.004f + bend * (u - 0.3f) * (u - 0.3f) * 2 + bend * v * v,
                           z + a * s + b * c};
            },
            paper(0.8f));
    }
}

// Water has no edge where it seeps into the floor. Blood has dried at its edge, thin and brown, and
// is nearly black where it is deep.
static Material seeping(float shift, const Material& liquid) {
    static std::map<std::pair<int, bool>, prints::Print> puddles;
    static std::mutex mutex;
    // The prints are shared by all calls, which may come from several threads. The lock is held
    // while a print is painted, so no two threads paint the same one.
    const std::lock_guard lock(mutex);
    // One of seven shapes: a shift of 3.4 gives 10 and thus shape 3. bloodTrail() passes negative
    // shifts too, and without abs the remainder could be negative.
    const int which = roundDown(std::abs(shift) * 3) % 7;
    const bool isBlood = liquid.isBlood;
    prints::Print& print = puddles[{which, isBlood}];
    if (!print) {
        const int size = isBlood ? 512 : 256;
        Canvas c(size, size);
        const float other = 2.3f * static_cast<float>(which);
        c.paint([&](double px, double py) {
            const auto half = static_cast<float>(size) / 2, u = static_cast<float>(px) / half - 1,
                       v = static_cast<float>(py) / half - 1;
            // The distance from the middle, made uneven by coarse and fine noise. The second term
            // adds up to 1 towards the border of the canvas, so that the puddle ends before it and
            // isn't cut off straight.
            const float far = std::hypot(u, v) +
                              smooth(0.8f, 1, std::max(std::abs(u), std::abs(v))) +
                              0.75f * (clouds(u * 1.6f + other, v * 1.6f + 5) - 0.5f) +
                              0.16f * (clouds(u * 7 + other, v * 7) - 0.5f);
            if (!isBlood)
                return Ink{0.12, 0.13, 0.125,
                           0.25 * smooth(0.93f, 0.74f, far) + 0.4 * smooth(0.78f, 0.7f, far)};
            // Opacity is 0.97 where it is deep, falls to about 0.5 further out and rises to 0.7 at
            // the rim, around 0.88.
            const float deep = smooth(0.86f, 0.6f, far),
                        rim = smooth(0.03f, 0, std::abs(far - 0.88f));
            return Ink{mix(0.30f, 0.19f, deep), mix(0.06f, 0.004f, deep), mix(0.035f, 0.004f, deep),
                       smooth(0.92f, 0.88f, far) * (0.5 + 0.47 * deep + 0.2 * rim)};
        });
        print = std::make_shared<const Picture>(c.picture());
    }
    Material material = stain(print, 1.6f * liquid.shine);
    material.isBlood = isBlood;
    return material;
}

// Tips an upright panel over so that it lies flat with its middle at x and z, 2 mm up so that it
// doesn't coincide with the floor.
void pool(const Model& m, float x, float z, float size, float shift, const Material& liquid) {
    m.part(x, 0.002f, z - size * 0.8f, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, size * 2.1f, size * 1.6f, seeping(shift, liquid));
}

void contactShadow(const Model& thing) {
    static const prints::Print print = [] {
        Canvas c(96, 96);
        c.paint([](double x, double y) {
            const auto outward = [](double at) {
                return power(std::abs(static_cast<float>(at) / 48 - 1), 4);
            };
            // Fourth powers make a square with round corners, closer to the foot of most things
            // than a circle. The shadow is full up to half way out and gone at the border.
            return Ink{0, 0, 0, 0.9 * smooth(1, 0.5f, power(outward(x) + outward(y), 0.25f))};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    // The shadow reaches 0.2 beyond the thing on each side: one that is 1 wide gets a shadow of
    // 1.4.
    const float wide = thing.width + 0.4f, deep = thing.depth + 0.4f;
    thing.part(0, 0.004f, (thing.depth - deep) / 2, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, wide, deep, stain(print));
}

void crackGlass(const Model& m, const Vec& hit, const Flat& pane, float reach) {
    // Dice of its own, always started alike: the cracks are the same in every picture and use up
    // none of the room's draws.
    Dice dice(3);
    for (const float turn : {0.2f, 1.1f, 1.9f, 2.7f, 3.6f, 4.3f, 5.1f}) {
        Vec at = hit;
        float way = turn;
        for (int i = 0; i < 5; ++i) {
            const Vec next = at + Vec{cosine(way), sine(way), 0} * dice(0.4f * reach, reach);
            // The pane is centered in x and starts at 0 in y. A crack ends before the step that
            // would leave it.
            if (std::abs(next.x) > pane.x / 2 || next.y < 0.01f || next.y > pane.y) break;
            m.rod(at, next, 0.0011f, paint({0.52f, 0.57f, 0.60f}, 0.3f));
            at = next;
            way += dice(-0.35f, 0.35f);
        }
    }
}

void puddle(const Room& room, Dice& dice, const Material& liquid, float size) {
    // All draws come before the test, so a puddle that finds no place doesn't change what is drawn
    // after it. The larger of 2.1 and the depth keeps the range in order in a shallow room.
    const float x = dice(room.left + 0.5f, room.right - 0.5f),
                z = dice(2.0f, std::max(2.1f, room.depth - 0.4f)), shift = dice(0, 50);
    if (!room.isFree({x - size, 0, z - size * 0.7f}, {x + size, 0.01f, z + size * 0.7f})) return;
    pool(room.model, x, z, size, shift, liquid);
}

void bloodTrail(const Room& room, Dice& dice) {
    Vec at{dice(room.left * 0.6f, room.right * 0.6f), 0, dice(1.8f, 2.4f)};
    const Vec way{dice(-0.22f, 0.22f), 0, dice(0.12f, 0.2f)};
    // Up to 16 drops, each 0.12 to 0.2 further in, until the back wall. A drop without a place is
    // skipped, but the trail goes on.
    for (int i = 0; i < 16 && at.z < room.depth - 0.1f; ++i, at += way) {
        const float x = at.x + dice(-0.05f, 0.05f), z = at.z + dice(-0.05f, 0.05f),
                    size = dice(0.006f, 0.035f) * dice(0.5f, 1.3f);
        if (!room.isFree({x - size, 0, z - size}, {x + size, 0.01f, z + size})) continue;
        pool(room.model, x, z, size, 9 * x, blood());
    }
}

void mark(const Room& room, Dice& dice, const prints::Print& print, float wide, float high,
          float shine) {
    // The dice are thrown first, so this takes one draw even in a room that is too shallow.
    if (dice() < 0.45f || room.depth < 2) return;
    const float x = dice(room.left + wide, room.right - wide), y = dice(0.7f, 1.5f);
    const Vec low{x - wide / 2, y, room.depth}, top{x + wide / 2, y + high, room.depth};
    if (!room.isFree(low, top)) return;
    // Claims the wall, so that no other mark and no furniture that asks later covers this one.
    room.take(low, top);
    Material stained = stain(print, shine);
    stained.isBlood = shine > 0;  // dull marks are drawings
    room.model.panel(x, y, room.depth - 0.002f, wide, high, stained);
}

void cobwebs(const Room& room) {
    for (float side : {-1.0f, 1.0f}) {
        const float size = 0.7f, x = side < 0 ? room.left : room.right;
        // Across the corner.
        const Model corner =
            room.model.part(x, room.height, room.depth - 0.4f, 1, 1, 1, "", {side * 42, 0, 0});
        // The web's panel extends to one side only. On the right it is turned around, so that it
        // too points into the room.
        corner.part(0, 0, 0, 1, 1, 1, "", {side < 0 ? 0.0f : 180.0f, 0, 0})
            .panel(size / 2, -size, 0, size, size, stain(prints::cobweb()));
    }
}

void windowLight(const Room& room, float side, const Vec& color) {
    // The lamp is before the room, at a negative z, and 15 cm inside the wall and the ceiling at
    // least, or they would block it.
    const float span = room.span(), wall = side < 0 ? -room.left : room.right;
    windowPattern(room,
                  {side * std::min(wall - 0.15f, 3.2f * span),
                   std::min(room.height - 0.15f, 1.5f + 1.1f * span), -0.9f * span},
                  {-side * 0.35f * span, 1.5f - 0.12f * span, room.depth}, color);
}

// Throws the shadow of a window frame: a board of black bars is held before a spotlight, at right
// angles to its beam. The lamp must not be straight above or below the goal, as "across" would
// then have no direction.
void windowPattern(const Room& room, const Vec& lamp, const Vec& goal, const Vec& color) {
    const float span = room.span();
    const Vec ahead = normalized(goal - lamp), across = normalized(cross(Vec{0, 1, 0}, ahead)),
              upward = cross(ahead, across);
    const float away = length(goal - lamp);
    // Makes up for the distance: the goal is as bright as with this color from 5 m away. At 10 m
    // the lamp is four times as strong.
    room.model.spotlight(lamp, goal, color * (away * away / 25), 34, 0.009f * span);
    const Vec middle = lamp + ahead * (0.5f * span);
    Model board{room.model.scene, middle, 1, 1, 1};
    board.right = across;
    board.up = upward;
    board.away = ahead;
    auto bar = [&](float x, float y, float w, float h) {
        // x and y are the middle of a bar, but a box stands on its foot, hence half the height
        // less.
        board.box(x * span, (y - h / 2) * span, 0, w * span, h * span, 0.004f, nothing());
    };
    const float wide = 0.115f, high = 0.15f;
    // Four wide boards leave an opening of 0.23 by 0.3 spans. Half a span from the lamp, that
    // becomes 2.3 by 3 on a wall 5 m away, whatever the span.
    for (float sign : {-1.0f, 1.0f}) {
        bar(sign * (wide + 0.3f), 0, 0.6f, 1.6f);
        bar(0, sign * (high + 0.3f), 2 * wide, 0.6f);
    }
    if (room.isWatched) {
        // Somebody stands there.
        const float s = span;
        // Head and shoulders, a little off the middle. The lower end is at -0.16 spans, below the
        // opening's edge at -0.15, so that the figure isn't seen to float.
        board.plate({0.035f * s, -0.06f * s, 0.004f},
                    {{-0.07f * s, -0.1f * s},
                     {0.07f * s, -0.1f * s},
                     {0.066f * s, 0.005f * s},
                     {0.05f * s, 0.03f * s},
                     {0.018f * s, 0.042f * s},
                     {0.017f * s, 0.055f * s},
                     {0.028f * s, 0.075f * s},
                     {0.025f * s, 0.105f * s},
                     {0, 0.122f * s},
                     {-0.025f * s, 0.105f * s},
                     {-0.028f * s, 0.075f * s},
                     {-0.017f * s, 0.055f * s},
                     {-0.018f * s, 0.042f * s},
                     {-0.05f * s, 0.03f * s},
                     {-0.066f * s, 0.005f * s}},
                    0.002f, nothing());
    }
    // One upright and two crossbars divide the light into six panes.
    bar(0, 0, 0.013f, 2 * high);
    for (float y : {-0.05f, 0.05f}) bar(0, y, 2 * wide, 0.011f);
}

// Makes "most" attempts, and those without a place are lost. There has to be at least one name,
// and each must be known to findThing, whose result is used unchecked.
void furnish(const Room& room, Dice& dice, std::initializer_list<const char*> names, int most) {
    if (room.depth < 2.6f) return;
    for (int i = 0; i < most; ++i) {
        const char* words = names.begin()[dice.below(static_cast<int>(names.size()))];
        const Thing& thing = *findThing(thingIn(words));
        const Vec size = thing.size * dice(0.94f, 1.06f);
        const float x = dice(room.left + size.x / 2 + 0.1f, room.right - size.x / 2 - 0.1f);
        const bool hangs = thing.placing == Thing::hangs;
        // What hangs is put at the wall itself. What stands is 2 to 25 cm before it, and the space
        // behind is claimed too, up to the wall.
        const float z = hangs ? room.depth : room.depth - size.z - dice(0.02f, 0.25f),
                    y = hangs ? dice(1.3f, 1.6f) : 0;
        const Vec low{x - size.x / 2, y, z}, high{x + size.x / 2, y + size.y, room.depth};
        if (!room.isFree(low, high)) continue;
        room.take(low, high);
        // The part gets all the words and not just the thing's name, for builders that ask for
        // variants.
        thing.build(room.model.part(x, y, z, size.x, size.y, size.z, words,
                                    {hangs ? 0 : dice(-14, 14), 0, 0}));
    }
}

// Stains come before the furniture, which may then stand in a puddle, as puddles claim no place.
// The marks on the wall do, and stay visible.
void dressHospital(const Room& room, Dice& dice) {
    skirting(room, steel(0.45f), 0.1f);
    ceilingPipes(room, dice);
    puddle(room, dice, wet(), 0.7f);
    puddle(room, dice, blood(), 0.28f);
    bloodTrail(room, dice);
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
    mark(room, dice, prints::splatter(dice.below(3)), 0.6f, 0.6f, 0.6f);
    furnish(room, dice,
            {"gurney", "drip", "gas bottle", "wheelchair", "cabinet, metal", "dead body", "vent"},
            4);
}

// A strong, warm lamp low at one wall, and a weak, bluish one high on the other side, so that the
// shadows don't go black.
void lightFire(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.92f : 0.92f;
    lamp(room, side, 0.3f, 0.42f, {6.0f, 2.9f, 1.05f}, 0.22f);
    lamp(room, -side * 0.6f, 0.85f, 0.3f, {0.42f, 0.46f, 0.62f}, 0.4f);
}

void lightNight(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -1.0f : 1.0f;
    // The window's light enters from one side. The small warm lamp is low on the other, and a cold
    // one near the front softens the shadows.
    windowLight(room, side, {13, 18, 26});
    lamp(room, -side * 0.85f, 0.22f, 0.55f, {1.3f, 0.56f, 0.24f}, 0.12f);
    lamp(room, side * 0.6f, 0.75f, 0.02f, {1.3f, 1.6f, 2.1f}, 0.5f);
}

void lightTubes(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.55f : 0.55f;
    tubeLamp(room, side, {0.78f, 1.0f, 0.88f});
    // Gives the light for the tubes, close to where they hang. It shines even if tubeLamp() found
    // no place for them.
    lamp(room, side, 0.86f, 0.64f, {4.2f, 5.3f, 4.6f}, 0.28f);
    lamp(room, -side * 1.5f, 0.3f, 0.05f, {0.30f, 0.42f, 0.5f}, 0.4f);
}

}  // namespace scenery
