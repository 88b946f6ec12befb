// The hanged man's workshop: bare planks that still smell of the saw.
#include "../interface/Canvas.h"
#include "../scenery/Cloth.h"
#include "../scenery/Clothes.h"
#include "../scenery/Dressing.h"
#include "../scenery/Gown.h"
#include "../scenery/Limbs.h"
#include "../scenery/OnPicture.h"
#include "../scenery/Sculpture.h"
#include "../scenery/Things.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;
using sculpture::limb;

namespace {

void light(const Room& room, Dice& dice) {
    // The bulb's place is thrown first and the lamp's side second. Swapping these two lines would
    // change every room. The bulb's strength goes with the square of the room's span, so that
    // larger rooms don't turn dark.
    bulb(room, dice(-0.4f, 0.4f), 0.7f, {1.0f, 0.62f, 0.28f}, 1.7f * room.span() * room.span());
    lamp(room, dice() < 0.5f ? -0.9f : 0.9f, 0.6f, 0.05f, {0.34f, 0.42f, 0.6f}, 0.4f);
}

void dress(const Room& room, Dice& dice) {
    // All but the cobwebs draw on the same dice, one after the other. Something put in between
    // changes whatever comes after it.
    cobwebs(room);
    rubble(room, dice, 60, paleWood(0.8f));  // shavings
    mark(room, dice, prints::tallies(), 0.7f, 0.46f);
    furnish(room, dice, {"crate", "barrel", "ladder", "chair"}, 2);
}

// `tone` makes only the color lighter or darker; the pattern and the shine stay.
Material boards(float tone = 1) {
    return {Vec{0.31f, 0.20f, 0.11f} * tone, Pattern::planks, 1.6f, 0.1f};
}

// Somebody has been laid on the floor, under a sheet that is too short for his shoes.
Falling overLowered(const Vec&) {
    constexpr float tall = 1.86f;
    return {.columns = 130,
            .rows = 100,
            .spread =
                [](float u, float v) {  // thrown over him
                    // The sheet reaches from x -1.06 to 0.80 before it is skewed, while his soles
                    // are at 0.93. The terms with z in x and with x in z lay it askew, and the
                    // clouds keep its edges from being straight.
                    const float x = 1.86f * u - 1.06f, z = 1.2f * (v - 0.5f),
                                fold = sine(13 * u + 5 * v + 4 * clouds(u * 2, v * 2));
                    return Vec{x + 0.16f * z + 0.1f * (clouds(v * 4, 3) - 0.5f),
                               0.36f + 0.05f * fold,
                               z - 0.1f * x + 0.16f * (clouds(u * 4, 5) - 0.5f)};
                },
            .distance =
                [](const Vec& p) {
                    // The cloth rests on whatever is nearer, the floor or the man. `personAt`
                    // knows him standing, so the axes are exchanged: x -0.93 becomes a height of
                    // 1.86, the top of his head, and x 0.93 becomes 0, his soles. His middle lies
                    // 0.1 above the floor.
                    return std::min(p.y, personAt({p.z, 0.93f - p.x, 0.1f - p.y}, tall, true));
                }};
}

// A trouser leg, from the hip down. The knees have given way, and no two legs hang alike.
Falling trouserLeg(float bent) {
    // The hip is the origin. A larger `bent` pushes the knee farther forward: 1 gives z -0.04, 2
    // gives -0.06. It also shifts the folds below.
    const Vec knee{0, -0.39f, -0.02f - 0.02f * bent}, ankle{0, -0.78f, 0.03f};
    return {
        .columns = 48,
        .rows = 64,
        .spread =
            [=](float u, float v) {
                // Four folds run around the leg, each up to 12 percent of the radius. Even at its
                // narrowest the cloth starts outside the leg: at the hip 0.084 * 0.88 is 0.074,
                // and the thigh there has 0.066.
                const float turn = u * 2 * pi, wide = mix(0.084f, 0.063f, v) *
                                                      (1 + 0.12f * sine(4 * turn + bent + 5 * v));
                // The tube's middle follows the bones and bends at v 0.55, where its height of
                // -0.385 is nearly the knee's. It ends at -0.7, short of the ankle at -0.78, and
                // leaves the sock to be seen.
                const Vec middle =
                    v < 0.55f ? mix(Vec{}, knee, v / 0.55f) : mix(knee, ankle, (v - 0.55f) / 0.45f);
                return Vec{middle.x + wide * cosine(turn), -0.7f * v, middle.z + wide * sine(turn)};
            },
        .distance =
            [=](const Vec& p) {
                return std::min(limb(p, {}, knee, 0.066f, 0.05f),
                                limb(p, knee, ankle, 0.05f, 0.034f));
            },
        .isHeld = [](float, float v) { return v == 0; },
        .isTube = true};
}
// `letFall` is handed a plain function, which can't carry the bend along. So each leg has one of
// its own, and the place it is given goes unused.
Falling leftLeg(const Vec&) { return trouserLeg(1); }
Falling rightLeg(const Vec&) { return trouserLeg(2); }

// He is built only from his coat down, since no picture shows him any higher.
void hangedMan(const Model& m) {
    const float w = m.width, h = m.height, z = -0.35f;
    const Material coat = cloth({0.045f, 0.047f, 0.06f}, 2),
                   trousers = cloth({0.048f, 0.042f, 0.040f}, 2),
                   sock = cloth({0.035f, 0.033f, 0.035f}, 3),
                   shoe = leather({0.04f, 0.018f, 0.011f});
    if (m.is("lowered")) {
        // The thing itself hangs. Taking away the height of its foot brings y 0 down to the floor,
        // where `overLowered` expects it.
        const Model lying = m.part(0, -m.foot.y, -0.6f, 1, 1, 1, "", {-9, 0, 0});
        letFall(lying, overLowered, cloth({0.36f, 0.36f, 0.34f}, 2));
        for (float side : {-1.0f, 1.0f}) {
            const float across = side * 0.1f;
            lying.sheet(
                40, 60,
                [=](float u, float v) {
                    // The clouds are sampled around a circle and not along u, so the creases meet
                    // where the tube closes. `side` makes the two legs differ.
                    const float c = cosine(u * 2 * pi), s = sine(u * 2 * pi),
                                wide = mix(0.078f, 0.058f, v) *
                                       (0.85f + 0.3f * clouds(2 * c + 3 * v + side, 2 * s + 9 * v));
                    // The leg lies with its middle at 0.065, but is up to 0.078 wide before
                    // creasing. Without the lower limit its underside would sink into the floor.
                    return Vec{0.4f + 0.4f * v + 0.01f * s, std::max(0.003f, 0.065f + wide * s),
                               across + wide * c};
                },
                trousers);
            // The sock begins within the trouser leg, which ends at 0.8, and ends within the shoe,
            // so that no gap shows between them.
            lying.rod({0.6f, 0.065f, across}, {0.85f, 0.06f, across}, 0.033f, sock, 0.9f);
            // Both shoes have fallen to the same side. Pointing apart, they would look like ears,
            // seen from his head.
            buildShoe(lying.part(0.84f, 0.083f, across, 1, 1, 1, "", {-90, 90, 0})
                          .part(0, 0, 0, 0.1f, 0.1f, 0.29f, "", {48, 0, 0}),
                      -side, shoe);
        }
        // Coat, hands and rope belong only to the man who still hangs.
        return;
    }
    constexpr float tall = 1.75f;
    // His measures below are in meters and don't follow the size of the thing. Only the rope does,
    // by way of `h`.
    const Model body = m.part(0, 0, z, w, tall, 0.3f, "", {24, 0, 1.5f});
    const Material dead = skin(0.8f);
    for (const float side : {-1.0f, 1.0f}) {
        const Vec ankle{side * 0.080f, 0.105f, 0.018f};
        // The leg starts at hip height straight above the ankle. Its hem comes to 0.84 - 0.7 =
        // 0.14, a little above the ankle at 0.105.
        letFall(body.part(ankle.x, 0.84f, 0, 1, 1, 1), side < 0 ? leftLeg : rightLeg, trousers);
        // The toes hang down and turn inward.
        const Model foot =
            body.part(ankle.x, ankle.y, ankle.z, 0.1f, 0.1f, 0.29f, "", {-14 * side, -42, 0});
        buildShoe(foot, side, shoe);
        // The ball rounds off the bend between the sock in the tilted shoe and the upright shin.
        // Turned by 42 degrees, this point lies about 0.015 above the ankle and 0.005 behind it,
        // which is where `shin` begins. Another tilt needs another offset there.
        constexpr Vec joint{0, 0.008f, 0.014f};
        foot.rod({0, -0.05f, 0.014f}, joint, 0.03f, sock);
        foot.ball(joint.x, joint.y, joint.z, 0.06f, 0.06f, 0.06f, sock);
        const Vec shin = ankle + Vec{0, 0.015f, 0.006f};
        body.rod(shin, shin + Vec{0, 0.1f, 0}, 0.03f, sock, 1.2f);
        const float length = 0.19f;
        buildHand(body.part(side * 0.276f, 0.8f, -0.005f, length, length, length, "",
                            {side * 146, 0, side * 3}),
                  side, 0.3f, dead, true);
    }
    hangWornCoat(body.part(0, 1.49f, 0.1f, 0.42f, 1.1f, 0.52f), coat);
    // With a height of 1.3 the rope starts at 1.56, just above where the coat is hung, and runs up
    // to 3.9, out of the picture.
    body.tube({{0, h * 1.2f, 0}, {0, h * 3, 0}}, 0.016f, cloth({0.30f, 0.22f, 0.12f}, 4));
}

// An oil can that drips from its long spout when its bottom is pressed in.
void oiler(const Model& m) {
    // The radius is a little less than half the width, to leave room for the rims that stand out
    // by 6 percent.
    const float r = m.width * 0.46f, h = m.height;
    const Material tin = steel(0.8f);
    m.lathe({},
            {{r, 0},
             {r * 1.06f, h * 0.015f},
             {r, h * 0.035f},
             {r, h * 0.19f},
             {r * 1.05f, h * 0.21f},
             {r * 0.97f, h * 0.235f},
             {r * 0.3f, h * 0.46f},
             {r * 0.22f, h * 0.5f}},
            tin);
    // The cap starts at 0.48 of the height, below the can's open top at 0.5, and the spout in turn
    // starts within the cap. These overlaps close the seams.
    m.lathe({0, h * 0.48f, 0},
            {{r * 0.3f, 0}, {r * 0.3f, h * 0.07f}, {r * 0.14f, h * 0.1f}, {0, h * 0.1f}},
            brass(0.8f));
    // The spout's tip is at twice the radius, well outside the width that the can was given.
    // Whatever stands to its right needs that room.
    m.tube({{0, h * 0.56f, 0}, {r * 0.2f, h * 0.72f, 0}, {r * 1.0f, h * 0.86f, 0}, {r * 2, h, 0}},
           r * 0.11f, tin, 0.4f);
    m.tube({{-r * 0.35f, h * 0.43f, 0},
            {-r * 1.2f, h * 0.48f, 0},
            {-r * 1.6f, h * 0.3f, 0},
            {-r * 1.0f, h * 0.12f, 0}},
           r * 0.09f, tin);
}

// What smells of him: an oil can, and a plate of oranges that nobody has cleared away.
void oilAndOranges(const Model& m) {
    // The smaller limit decides: for 0.7 by 0.2 m these are 0.14 and 0.12, so `s` is 0.12. The can
    // is then 0.192 high and stays below the thing's height. Plate and oranges are measured in `s`
    // too.
    const float w = m.width, s = std::min(w * 0.2f, m.height * 0.6f), z = m.depth / 2;
    oiler(m.part(-w * 0.3f, 0, z, s, s * 1.6f, s));
    m.lathe({w * 0.16f, 0, z},
            {{0, 0},
             {s * 0.6f, 0.004f},
             {s * 1.05f, s * 0.16f},
             {s * 0.98f, s * 0.16f},
             {0, s * 0.05f}},
            porcelain(0.8f));
    const Material peel{{0.76f, 0.27f, 0.0f}, Pattern::leather, 0.6f, 0.25f};
    // Two oranges lie side by side on the plate, and the third rests above the gap between them.
    // Places are in units of `s`.
    for (const auto& [x, y, deep, tip] : {std::tuple{-0.55f, 0.42f, 0.15f, -30.0f},
                                          {0.5f, 0.42f, 0.25f, 35.0f},
                                          {-0.02f, 0.95f, 0.2f, 14.0f}}) {
        const Model orange =
            m.part(w * 0.16f + x * s, y * s, z + deep * s, 1, 1, 1, "", {0, -25, tip});
        orange.ball(0, 0, 0, s * 0.84f, s * 0.80f, s * 0.84f, peel);
        // Where it hung on its tree.
        for (int i = 0; i < 5; ++i) {
            // 1.257 is a fifth of a full turn, so the five leaves go evenly around the stalk's
            // place.
            const float turn = static_cast<float>(i) * 1.257f;
            orange.ball(cosine(turn) * s * 0.05f, s * 0.395f, sine(turn) * s * 0.05f, s * 0.08f,
                        s * 0.04f, s * 0.08f, leaf(1.4f));
        }
    }
    // Half an orange, its cut face toward whoever comes in.
    static const prints::Print cut = [] {
        Canvas c(128, 128);
        c.paint([](double column, double row) {
            // The angle is cut into ten pieces. Multiplying the distance to a piece's edge by
            // `out` gives the white walls the same thickness everywhere, where they would
            // otherwise widen outward like wedges. Halfway out, a point at 0.02 of a piece has
            // 0.01 and is wall; one in its middle has 0.25 and is flesh.
            const float x = static_cast<float>(column) / 64 - 1,
                        y = static_cast<float>(row) / 64 - 1, out = std::hypot(x, y),
                        piece = fraction(std::atan2(x, y) / pi * 5),
                        wall = std::min(piece, 1 - piece) * out,
                        flesh = smooth(0.03f, 0.06f, wall) * smooth(0.84f, 0.78f, out) *
                                smooth(0.07f, 0.12f, out),
                        rim = smooth(0.90f, 0.95f, out);
            // From the middle outward come the white core, flesh up to about 0.8, a white ring,
            // and peel from 0.95 on.
            const Vec pith = mix(Vec{0.98f, 0.88f, 0.66f}, Vec{0.97f, 0.55f, 0.05f}, rim),
                      all =
                          mix(pith, Vec{0.99f, 0.57f + 0.1f * clouds(x * 3, y * 3), 0.08f}, flesh);
            return Ink{all.x, all.y, all.z};
        });
        return std::make_shared<const Picture>(c.picture());
    }();
    const Model half = m.part(w * 0.16f, s * 0.42f, z - s * 0.5f, 1, 1, 1, "", {0, 18, 0});
    half.ball(0, 0, s * 0.12f, s * 0.8f, s * 0.8f, s * 0.5f, peel);
    // The cut face has the radius of the flattened ball, 0.4 `s`, and so covers its whole front.
    half.dial({0, 0, -s * 0.125f}, s * 0.4f, printed(cut, 0.5f));
}

// The corner of a desk, seen from above.
void deskTop(const Model& m) {
    const OnPicture p{m};
    // Places are in pixels of the picture, with the depth after them. Ground and desk reach beyond
    // the upper and right edges, so that only the desk's left and lower sides are seen.
    p.print(-400, -300, 1680, 1020, -160, {{0.05f, 0.036f, 0.025f}, Pattern::earth});
    p.slab(110, -300, 1680, 690, -24, 24, {{0.17f, 0.085f, 0.045f}, Pattern::wood, 1, 0.45f});
    // The two strips run 24 pixels inside the desk's edges, 110 + 24 = 134 and 690 - 24 = 666, and
    // meet at the corner. They have to move with the slab.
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
                      .floor = {{0.16f, 0.12f, 0.08f}, Pattern::ground},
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
