// Above the bright atrium: its galleries, the stairs that lead there, and the hall seen from the
// switch beneath the roof.
#include "../interface/Canvas.h"
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

Material marble(float tone = 1) {
    return {Vec{0.42f, 0.40f, 0.36f} * tone, Pattern::marble, 1, 0.35f};
}

void dress(const Room& room, Dice& dice) {
    skirting(room, marble(), 0.14f);
    cornice(room, marble(), 0.18f);
    rubble(room, dice, 16, leaf(0.8f));
    furnish(room, dice, {"plant", "column", "bench", "vase"}, 2);
}

void dressPassage(const Room& room, Dice& dice) {
    skirting(room, marble(0.8f), 0.12f);
    cornice(room, marble(0.8f), 0.1f);
    rubble(room, dice, 12, leaf(0.8f));
    furnish(room, dice, {"plant", "vase"}, 1);
}

// Each has the hall by day on one side and by night on the other. Where one has often been turned,
// its frame has worn the wall.
void hingedPainting(const Model& m) {
    const float w = m.width, h = m.height, rim = 0.07f * std::min(w, h) + 0.006f;
    const bool isTurned = m.is("turned");
    if (m.is("worn")) {
        Dice dice(5);
        std::vector<Flat> edge;
        for (int i = 0; i < 40; ++i) {
            const float turn = static_cast<float>(i) / 40 * 2 * pi, out = dice(0.60f, 0.70f);
            auto square = [](float x) { return std::clamp(x * 1.35f, -1.0f, 1.0f); };
            edge.push_back({square(cosine(turn)) * w * out, square(sine(turn)) * h * out});
        }
        m.plate({0, h / 2, -0.001f}, edge, 0.002f, {{0.62f, 0.58f, 0.48f}, Pattern::plaster});
        // What its corners have scratched.
        for (int i = 0; i < 9; ++i) {
            const float out = 0.53f + 0.015f * static_cast<float>(i), from = dice(-0.5f, 0),
                        to = dice(0.1f, 0.5f);
            for (float side : {-1.0f, 1.0f})
                m.rod({side * w * out, h * (0.5f + from), -0.003f},
                      {side * w * (out + 0.01f), h * (0.5f + to), -0.003f}, 0.0018f * (w + h),
                      paint({0.16f, 0.12f, 0.08f}));
        }
    }
    const Material frame = isTurned ? darkWood(0.8f) : gold(1.3f);
    for (float x : {-1.0f, 1.0f}) m.box(x * (w - rim) / 2, 0, -0.035f, rim, h, 0.035f, frame);
    for (float y : {0.0f, h - rim}) m.box(0, y, -0.035f, w, rim, 0.035f, frame);
    const bool isWide = w > h;
    m.panel(0, rim, -0.012f, w - 2 * rim, h - 2 * rim,
            printed(isTurned ? prints::night()
                    : isWide ? prints::landscape()
                             : prints::portrait(1),
                    0.3f));
    for (float y : {0.2f, 0.8f})
        m.rod({w / 2, h * y - 0.05f * h, -0.03f}, {w / 2, h * y + 0.05f * h, -0.03f},
              0.012f * (w + h), brass());
}

// A plate in the floor that gives way a little.
void floorSwitch(const Model& m) {
    const float r = std::min(m.width, m.depth) * 0.5f, z = m.depth / 2;
    const float down = m.is("pressed") ? 0.002f : 0.03f;
    m.rod({0, 0, z}, {0, 0.008f, z}, r, nothing());
    m.rod({0, 0, z}, {0, down + 0.006f, z}, r * 0.93f, brass(0.9f));
    m.ring({0, 0.012f, z}, {0, 1, 0}, r * 1.02f, r * 0.05f, brass(0.6f));
    for (int i = 0; i < 12; ++i) {
        const float turn = static_cast<float>(i) * pi / 6;
        m.rod({sine(turn) * r * 0.66f, down + 0.008f, z + cosine(turn) * r * 0.66f},
              {sine(turn) * r * 0.84f, down + 0.008f, z + cosine(turn) * r * 0.84f}, r * 0.02f,
              nothing());
    }
}

void balustrade(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, 0, 0, w, h * 0.08f, 0.16f, marble());
    m.box(0, h * 0.92f, -0.02f, w, h * 0.08f, 0.2f, marble(1.2f));
    for (float x = -w / 2 + 0.08f; x < w / 2; x += 0.17f)
        m.lathe({x, h * 0.08f, 0.08f},
                {{0.05f, 0},
                 {0.02f, h * 0.08f},
                 {0.055f, h * 0.28f},
                 {0.02f, h * 0.6f},
                 {0.045f, h * 0.84f}},
                marble(1.1f), 10);
}

// How one of the lock's four rings must stand, counted from outside: shown as a dial with a hand.
void ringMark(const Model& m) {
    constexpr float turns[] = {120, 180, 60, 90};  // from the top, as on a clock
    const int ring = m.is("1") ? 0 : m.is("2") ? 1 : m.is("3") ? 2 : 3;
    const float r = std::min(m.width, m.height) * 0.47f, turn = turns[ring] * pi / 180;
    const Vec middle{0, m.height / 2, -0.004f};
    const Material faint = paint({0.10f, 0.075f, 0.05f}), strong = paint({0.32f, 0.02f, 0.012f});
    for (int i = 0; i < 4; ++i)
        m.ring(middle, {0, 0, 1}, r * (1 - 0.23f * static_cast<float>(i)),
               r * (i == ring ? 0.065f : 0.018f), i == ring ? strong : faint);
    for (int hour = 0; hour < 12; ++hour) {
        const Vec way{sine(static_cast<float>(hour) * pi / 6),
                      cosine(static_cast<float>(hour) * pi / 6), 0};
        m.rod(middle + way * (r * 1.06f), middle + way * (r * (hour % 3 ? 1.1f : 1.17f)),
              r * 0.018f, faint);
    }
    const Vec at =
        middle + Vec{sine(turn), cosine(turn), 0} * (r * (1 - 0.23f * static_cast<float>(ring)));
    m.ball(at.x, at.y - r * 0.13f, -r * 0.1f, r * 0.26f, r * 0.26f, r * 0.1f, strong);
}

// The whole hall lies below, as large as it is, where the eye looks down on it: "near" from the
// switch, "steep" over its edge.
struct Below {
    Vec eye, up, away;
    float ahead = 0;  // how far the eye is into the hall
    static constexpr float height = 5.6f, depth = 15.5f, half = 6.2f;

    explicit Below(const Model& m) : eye{0, m.scene.eye.height, 0} {
        const bool isNear = m.is("near"), isSteep = m.is("steep");
        const float down = isNear ? 0.62f : isSteep ? 0.95f : 0.37f;
        ahead = isNear ? 6.4f : isSteep ? 4.2f : 0;
        up = {0, cosine(down), -sine(down)};
        away = {0, sine(down), cosine(down)};
    }
    Model hall(const Model& m) const {
        return {m.scene, eye - up * height - away * ahead, 1, 1, 1, m.state, {1, 0, 0}, up, away};
    }
    // The thing that the picture shows at the model's place, down there where its foot touches the
    // floor, or at the far wall.
    Model sent(const Model& m, bool isOnWall = false) const {
        const Vec way = m.foot - eye;
        const float far =
            isOnWall ? (depth - ahead - 0.06f) / dot(way, away) : -height / dot(way, up);
        return {m.scene,
                eye + way * far,
                m.width * far,
                m.height * far,
                m.width * far / 2,
                m.state,
                {1, 0, 0},
                up,
                away};
    }
};

void hallFromAbove(const Model& m) {
    const Below below(m);
    const Model hall = below.hall(m);
    constexpr float deep = Below::depth, half = Below::half, gallery = 4.1f;
    const Material wall{{0.40f, 0.37f, 0.30f}, Pattern::plaster}, pale = marble(1.2f);
    hall.part(0, 0, 0, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, 2 * half, deep, {{0.40f, 0.385f, 0.34f}, Pattern::checker, 1.3f, 0.5f});
    hall.panel(0, 0, deep, 2 * half, 9, wall);
    for (float side : {-1.0f, 1.0f}) {
        hall.part(side * half, 0, deep / 2, 1, 1, 1, "", {side * 90, 0, 0})
            .panel(0, 0, 0, deep, 9, wall);
        for (float z = 4; z < deep; z += 3.6f)
            hall.lathe({side * (half - 1.2f), 0, z},
                       {{0.36f, 0}, {0.24f, 0.2f}, {0.2f, gallery - 0.3f}, {0.34f, gallery}}, pale);
        hall.box(side * (half - 0.6f), gallery, 0, 1.2f, 0.2f, deep, pale);
        for (float z = 1; z < deep; z += 0.4f)
            hall.rod({side * (half - 1.25f), gallery, z},
                     {side * (half - 1.25f), gallery + 0.9f, z}, 0.035f, pale);
        hall.box(side * (half - 1.25f), gallery + 0.9f, 0, 0.16f, 0.1f, deep, pale);
    }
    // The floor is a dial: the lock with its rings stands in the middle.
    const Vec middle{0, 0, 8.6f};
    for (float r : {2.55f, 3.3f}) hall.ring(middle, {0, 1, 0}, r, 0.045f, brass(0.8f));
    for (int i = 0; i < 12; ++i) {
        const float turn = static_cast<float>(i) * pi / 6;
        const Vec way{sine(turn), 0, cosine(turn)};
        hall.rod(middle + way * 2.65f, middle + way * 3.2f, i % 3 ? 0.05f : 0.11f, brass(0.7f));
    }
    hall.lathe(middle, {{1.15f, 0}, {1.05f, 0.2f}, {0.9f, 0.9f}, {1.05f, 1.05f}, {0, 1.05f}},
               marble(0.8f));
    for (int ring = 0; ring < 4; ++ring)
        hall.ring(middle + Vec{0, 1.1f, 0}, {0, 1, 0}, 0.95f - 0.2f * static_cast<float>(ring),
                  0.05f, brass(1.3f));
    if (m.is("open")) {
        hall.rod(middle + Vec{0, 1.06f, 0}, middle + Vec{0, 1.12f, 0}, 0.7f, nothing());
        if (!m.is("empty")) hall.light(0, 1.7f, 8.4f, {5, 3.6f, 1.6f}, 0.2f);
    }
    // A tongue of the gallery reaches over the hall, to the switch at its end.
    if (!m.is("steep")) {
        const float end = below.ahead + 2.1f;
        hall.box(0, gallery - 0.25f, 0, 2.6f, 0.25f, end, pale);
        buildInto(hall.part(0, gallery, end - 1.25f, 1, 0.03f, 1, m.is("near") ? "pressed" : ""),
                  "floor switch");
    }
    // Day falls in through the roof.
    hall.spotlight({-3.5f, 13, 5}, {0.6f, 0, 9.5f}, Vec{1, 0.86f, 0.6f} * 420, 44, 0.5f);
    hall.light(0, 7, 7, Vec{1, 0.96f, 0.88f} * 9, 0.8f);
    hall.light(2.5f, 3.4f, 12.5f, Vec{0.9f, 0.95f, 1} * 3, 0.8f);
}

void farPlant(const Model& m) {
    Model plant = Below(m).sent(m);
    if (m.is("moved")) {
        // The pot has left a pale round where it stood.
        plant.rod({0, 0.004f, plant.depth / 2}, {0, 0.012f, plant.depth / 2}, plant.width * 0.3f,
                  paint({0.62f, 0.58f, 0.48f}));
        plant.foot = plant.foot + plant.right * plant.width;
    }
    buildInto(plant, "plant");
}

void farHearth(const Model& m) {
    const Model hearth = Below(m).sent(m, true);
    const float w = hearth.width, h = hearth.height;
    for (float x : {-0.42f, 0.42f}) hearth.box(x * w, 0, -0.5f, w * 0.16f, h, 0.5f, marble(1.3f));
    hearth.box(0, h * 0.8f, -0.55f, w * 1.1f, h * 0.2f, 0.55f, marble(1.3f));
    hearth.panel(0, 0, -0.01f, w * 0.7f, h * 0.8f, nothing());
    if (!m.is("lit")) return;
    for (int i = 0; i < 3; ++i)
        hearth.panel(0.2f * w * static_cast<float>(i - 1), 0, -0.1f * static_cast<float>(i + 1),
                     w * 0.5f, h * 0.72f, stain(prints::flames(i), 0, 1.3f));
    hearth.light(0, h * 0.4f, -0.9f, {30, 13, 4}, 0.3f);
}

void farPicture(const Model& m) {
    const Model picture = Below(m).sent(m, true);
    const float w = picture.width, h = picture.height;
    picture.box(0, 0, -0.08f, w, h, 0.06f, gold());
    picture.panel(0, h * 0.1f, -0.09f, w * 0.86f, h * 0.8f,
                  m.is("hung") ? printed(prints::parentsAndChild(), 0, 0.1f)
                               : Material{{0.58f, 0.54f, 0.44f}, Pattern::plaster});
}

void farCabinet(const Model& m) {
    Model cabinet = Below(m).sent(m, true);
    cabinet.foot = cabinet.foot - cabinet.away * 0.5f;
    if (m.is("moved")) cabinet.foot = cabinet.foot + cabinet.right * (cabinet.width * 0.8f);
    cabinet.depth = 0.45f;
    buildInto(cabinet, "wardrobe");
}

// Where the picture shows this place, as far away as the thing that is being built.
Vec seenAt(const Model& m, float x, float y) {
    const Eye& eye = m.scene.eye;
    return {eye.across(x, m.foot.z), eye.upward(y, m.foot.z), m.foot.z};
}

// The green stone stands in its setting, and the light from the roof breaks in it.
constexpr Flat gemPlace{506, 257};

void lightRay(const Model& m, Flat from, Flat to, const Vec& color, float thin, float thick) {
    const Model whole{m.scene, {}, 1, 1, 1};
    const Vec start = seenAt(m, from.x, from.y), end = seenAt(m, to.x, to.y),
              aside = normalized(cross(end - start, Vec{0, 0, 1})) * (m.foot.z / Eye::focus);
    for (float size : {1.0f, 0.55f, 0.25f})
        whole.sheet(1, 1,
                    [=](float u, float v) {
                        return mix(start, end, v) +
                               aside * ((u - 0.5f) * size * mix(thin, thick, v)) -
                               Vec{0, 0, 0.002f * (2 - size)};
                    },
                    {.color = color,
                     .glow = 0.5f,
                     .image = prints::shaft(color.x, color.y, color.z),
                     .isSheer = true});
}

void brokenLight(const Model& m) {
    if (m.is("green")) lightRay(m, gemPlace, {385, 470}, {0.1f, 1, 0.3f}, 12, 46);
    if (m.is("red")) lightRay(m, gemPlace, {835, 12}, {1, 0.12f, 0.06f}, 12, 60);
    if (m.is("purple")) lightRay(m, gemPlace, {120, 84}, {0.65f, 0.16f, 1}, 12, 50);
    if (m.is("white")) {
        const Flat end{1010, 190};
        lightRay(m, gemPlace, end, {1, 0.97f, 0.88f}, 12, 90);
        const float size = 0.17f * m.foot.z;
        Model mark{m.scene, seenAt(m, end.x, end.y + 85), size, size, 0.01f, "4"};
        mark.foot.z -= 0.01f;
        buildInto(mark, "ring mark");
    }
}

// Day through the panel above the switch.
void roofLight(const Model& m) {
    const bool isBroken = m.is("stone");
    lightRay(m, {496, 0}, isBroken ? gemPlace : Flat{496, 436}, {1, 0.93f, 0.75f}, 70,
             isBroken ? 24 : 120);
}

void settingOfStone(const Model& m) {
    const Vec place = seenAt(m, gemPlace.x, gemPlace.y);
    const float size = 0.02f * m.foot.z;
    const Model at{m.scene, place, size, size, size};
    at.rod({0, -size * 9, size}, {0, -size, size}, size * 0.22f, brass());
    at.ring({0, 0, 0}, {0, 0, 1}, size, size * 0.14f, brass(1.3f));
    if (m.is("green"))
        at.ball(0, -size * 0.8f, -size * 0.5f, size * 1.5f, size * 1.6f, size,
                glowing({0.06f, 0.75f, 0.25f}, 0.9f));
}

void greenStone(const Model& m) {
    m.ball(0, 0, 0, m.width * 0.8f, m.height, m.width * 0.5f, glowing({0.06f, 0.75f, 0.25f}, 0.9f));
}

}  // namespace

Area galleries() {
    using enum Thing::Placing;
    return {.places =
                {
                    {"galleries",
                     {.wall = painted({0.42f, 0.38f, 0.30f}, 1.0f, {0.22f, 0.17f, 0.12f}),
                      .floor = {{0.40f, 0.385f, 0.34f}, Pattern::checker, 0.9f, 0.6f},
                      .ceiling = {{0.30f, 0.28f, 0.24f}, Pattern::plaster},
                      .width = 4.6f,
                      .height = 3.6f,
                      .depth = 6.0f,
                      .haze = {0.035f, 0.033f, 0.028f},
                      .tone = 2.1f,
                      .lights = lightAtriumByDay,
                      .dress = dress}},
                    {"passages",
                     {.wall = painted({0.36f, 0.33f, 0.27f}, 0.9f, {0.20f, 0.16f, 0.12f}),
                      .floor = {{0.34f, 0.32f, 0.28f}, Pattern::tiles, 2.6f, 0.4f},
                      .ceiling = {{0.26f, 0.24f, 0.20f}, Pattern::plaster},
                      .width = 2.8f,
                      .height = 2.8f,
                      .depth = 6.0f,
                      .tone = 1.6f,
                      .lights = lightAtriumByDay,
                      .dress = dressPassage}},
                },
            .things = {
                {"hinged painting", {hangs, {0.9f, 0.7f, 0.04f}, hingedPainting, 4}},
                {"floor switch", {lies, {0.9f, 0.03f, 0.9f}, floorSwitch}},
                {"balustrade", {floor, {2.4f, 0.95f, 0.2f}, balustrade, 4}},
                {"hall from above", {surface, {1, 1, 1}, hallFromAbove}},
                {"far plant", {hangs, {0.9f, 1.3f, 0.6f}, farPlant, 2}},
                {"far hearth", {hangs, {1.7f, 1.35f, 0.1f}, farHearth, 2}},
                {"far picture", {hangs, {1, 0.8f, 0.05f}, farPicture, 2}},
                {"far cabinet", {hangs, {1.1f, 2.0f, 0.5f}, farCabinet, 2}},
                {"broken light", {hangs, {1, 1, 0.01f}, brokenLight, 20}},
                {"light from the roof", {hangs, {0.3f, 1, 0.01f}, roofLight, 20}},
                {"setting of the stone", {hangs, {1, 1, 0.05f}, settingOfStone, 20}},
                {"green stone", {hangs, {1, 0.5f, 0.1f}, greenStone, 3}},
                {"ring mark", {hangs, {0.3f, 0.3f, 0.01f}, ringMark, 1.2f}},
            }};
}

}  // namespace scenery
