// The doors with the twelve signs, which have neither handles nor keyholes: the father built them
// like a clock. Beside each hang four plates, with a sign above and a hollow for its token below,
// and where the door meets its frame a clock's hand lies across the gap.
//
// Positions are those of the whole sanctuary: x runs east, z north. Its hall is in
// SanctuaryHallWhole.cpp.
#include <cmath>

#include "../scenery/Prints.h"
#include "../scenery/Stuff.h"
#include "../scenery/Whole.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

constexpr const char* signsOfZodiac[] = {
    "Aries", "Taurus",  "Gemini",      "Cancer",    "Leo",      "Virgo",
    "Libra", "Scorpio", "Sagittarius", "Capricorn", "Aquarius", "Pisces",
};

// Two disks, a small one with the sign and a large one with the hollow.
void zodiacPlate(const Model& m) {
    const float r = std::min(m.width * 0.5f, m.height * 0.31f), sign = (m.height - 2 * r) / 2,
                above = 2 * r + sign * 0.94f;
    std::string token = "zodiacAries";
    for (const char* name : signsOfZodiac) {
        if (m.state.find(name) != std::string::npos) token = std::string("zodiac") + name;
    }
    auto disc = [&](float y, float radius) {
        m.rod({0, y, -0.2f * r}, {0, y, 0}, radius, brass(0.34f));
        m.ring({0, y, -0.21f * r}, {0, 0, 1}, radius * 0.94f, radius * 0.07f, brass(0.85f));
    };
    disc(above, sign);
    disc(r, r);
    const float small = sign * 1.72f;
    buildInto(m.part(0, above - small / 2, -0.23f * r, small, small, small), token);
    m.rod({0, r, -0.215f * r}, {0, r, 0}, r * 0.8f, nothing());
    if (!m.is("filled")) return;
    const float size = r * 1.62f;
    buildInto(m.part(0, r - size / 2, -0.28f * r, size, size, size), token);
    m.ring({0, r, -0.23f * r}, {0, 0, 1}, r * 0.9f, r * 0.055f,
           glowing({1.0f, 0.55f, 0.14f}, 0.55f));
}

// The hand points across the gap while the door is barred, and up once it is free.
void clockworkBolt(const Model& space) {
    const float r = std::min(space.width, space.height) / 2, y = space.height / 2;
    const bool isDrawn = space.is("drawn");
    const Model m = space.part(0, 0, -0.09f, 1, 1, 1);  // in front of the frame
    m.rod({0, y, 0}, {0, y, 0.09f}, r * 0.7f, brass(0.3f));
    m.rod({0, y, -0.05f * r}, {0, y, 0.1f * r}, r, brass(0.4f));
    m.ring({0, y, -0.06f * r}, {0, 0, 1}, r * 0.93f, r * 0.07f, brass(0.9f));
    m.rod({0, y, -0.07f * r}, {0, y, 0}, r * 0.8f,
          isDrawn ? glowing({1.0f, 0.42f, 0.08f}, 0.16f) : black(1.5f));
    for (int i = 0; i < 12; ++i) {
        const float turn = static_cast<float>(i) * pi / 6;
        m.ball(cosine(turn) * r * 0.68f, y + sine(turn) * r * 0.68f, -0.08f * r, r * 0.09f,
               r * 0.09f, r * 0.05f, brass());
    }
    const float turn = isDrawn ? pi / 2 : 0, c = cosine(turn) * r, s = sine(turn) * r;
    m.rod({-c * 0.9f, y - s * 0.9f, -0.16f * r}, {c * 0.9f, y + s * 0.9f, -0.16f * r}, r * 0.13f,
          chrome(isDrawn ? 0.8f : 1.2f));
    m.ball(0, y, -0.18f * r, r * 0.4f, r * 0.4f, r * 0.2f, brass(1.1f));
}

// Each door has its own heavenly body, so that one knows where one stands.
void crescent(const Model& m, float y, float r) {
    std::vector<Flat> outline;
    for (int i = 0; i <= 20; ++i) {
        const float turn = mix(0.28f, 1.72f, static_cast<float>(i) / 20) * pi;
        outline.push_back({cosine(turn) * r, sine(turn) * r});
    }
    const Flat tip = outline.front();
    const float inner = length(Vec{tip.x - 0.36f * r, tip.y, 0}),
                start = std::atan2(tip.y, tip.x - 0.36f * r);
    for (int i = 1; i < 20; ++i) {
        const float turn = mix(2 * pi - start, start, static_cast<float>(i) / 20);
        outline.push_back({0.36f * r + cosine(turn) * inner, sine(turn) * inner});
    }
    m.plate({0, y, 0}, outline, r * 0.12f, gold(1.2f));
}
void ringedPlanet(const Model& m, float y, float r) {
    m.ball(0, y, 0.014f, r * 1.1f, r * 1.1f, r * 0.34f, gold(1.2f));
    // The ring passes behind the planet above, and in front of it below.
    std::vector<Vec> ring;
    for (int i = 0; i <= 36; ++i) {
        const float turn = static_cast<float>(i) * pi / 18, along = cosine(turn) * r,
                    up = sine(turn) * 0.26f * r;
        ring.push_back({along * 0.94f - up * 0.34f, y + along * 0.34f + up * 0.94f,
                        up > 0 ? 0.0f : -0.22f * r});
    }
    m.tube(ring, r * 0.06f, gold(1.4f));
}

// A door with two rows of tall fields and a dial of twelve studs, in a frame as thick as a bank's.
void zodiacDoor(const Model& m) {
    const float w = m.width, h = m.height, rim = w * 0.1f;
    const Material frame = darkWood(1.5f), leaf{{0.19f, 0.085f, 0.042f}, Pattern::wood, 1, 0.5f};
    for (float side : {-1.0f, 1.0f}) {
        m.box(side * (w / 2 + rim * 0.4f), 0, -0.06f, rim * 0.9f, h + rim, 0.1f, frame);
        m.box(side * (w / 2 + rim * 0.4f), 0, -0.08f, rim * 0.4f, h + rim, 0.04f, frame);
        m.box(side * (w / 2 + rim * 0.4f), 0, -0.09f, rim * 1.1f, rim * 1.6f, 0.06f, frame);
    }
    m.box(0, h, -0.07f, w + rim * 2.2f, rim * 1.1f, 0.1f, frame);
    m.box(0, h + rim * 1.1f, -0.1f, w + rim * 2.8f, rim * 0.35f, 0.12f, frame);
    m.panel(0, 0, 0.08f, w, h, nothing());
    m.box(0, 0, 0.02f, w * 0.985f, h * 0.995f, 0.05f, leaf);
    for (const auto& [low, high] : {std::pair{0.05f, 0.4f}, {0.72f, 0.95f}}) {
        for (float side : {-1.0f, 1.0f}) {
            const Model field =
                m.part(side * w * 0.23f, low * h, 0.008f, w * 0.38f, (high - low) * h, 0.02f);
            field.box(0, 0, 0, field.width, field.height, 0.02f, darkWood(1.9f));
            field.box(0, rim * 0.4f, -0.008f, field.width - rim * 0.8f, field.height - rim * 0.8f,
                      0.02f, leaf);
        }
    }
    const float r = std::min(w * 0.4f, h * 0.14f), y = h * 0.56f;
    m.ring({0, y, 0.012f}, {0, 0, 1}, r, r * 0.05f, brass(0.8f));
    m.ring({0, y, 0.012f}, {0, 0, 1}, r * 0.62f, r * 0.03f, brass(0.7f));
    for (int i = 0; i < 12; ++i) {
        const float turn = static_cast<float>(i) * pi / 6, c = cosine(turn), s = sine(turn);
        m.rod({c * r * 0.64f, y + s * r * 0.64f, 0.012f}, {c * r, y + s * r, 0.012f}, r * 0.02f,
              brass(0.7f));
        m.ball(c * r * 0.82f, y + s * r * 0.82f, 0.01f, r * 0.11f, r * 0.11f, r * 0.08f, brass());
    }
    if (m.is("moon")) return crescent(m, y, r * 0.46f);
    if (m.is("planet")) return ringedPlanet(m, y, r * 0.46f);
    m.ball(0, y, 0.014f, r * 0.6f, r * 0.6f, r * 0.16f, gold(1.2f));
    for (int i = 0; i < 16; ++i) {
        const float turn = static_cast<float>(i) * pi / 8, far = i % 2 ? 0.5f : 0.58f;
        m.rod({cosine(turn) * r * 0.3f, y + sine(turn) * r * 0.3f, 0.012f},
              {cosine(turn) * r * far, y + sine(turn) * r * far, 0.012f}, r * 0.045f, gold(1.2f),
              0.2f);
    }
}

// The father's clock above the fire: it has signs for hours, and stopped at twenty to ten.
void zodiacClock(const Model& m) {
    const float r = std::min(m.width, m.height) / 2, y = m.height / 2;
    m.rod({0, y, -0.05f * r}, {0, y, 0}, r, darkWood(1.3f));
    m.rod({0, y, -0.06f * r}, {0, y, 0}, r * 0.62f,
          {{0.05f, 0.07f, 0.13f}, Pattern::plain, 1, 0.5f});
    for (const auto& [size, thick] : {std::pair{0.98f, 0.03f}, {0.62f, 0.02f}, {0.3f, 0.012f}})
        m.ring({0, y, -0.06f * r}, {0, 0, 1}, r * size, r * thick, brass());
    for (int i = 0; i < 12; ++i) {
        const float turn = pi / 2 - static_cast<float>(i) * pi / 6, size = r * 0.32f;
        buildInto(m.part(cosine(turn) * r * 0.8f, y + sine(turn) * r * 0.8f - size / 2, -0.1f * r,
                         size, size, size),
                  std::string("zodiac") + signsOfZodiac[i]);
    }
    auto hand = [&](float hours, float length, float thick) {
        const float turn = pi / 2 - hours * pi / 6;
        m.rod({-cosine(turn) * r * 0.1f, y - sine(turn) * r * 0.1f, -0.12f * r},
              {cosine(turn) * r * length, y + sine(turn) * r * length, -0.12f * r}, r * thick,
              gold(1.5f), 0.4f);
    };
    hand(9.667f, 0.4f, 0.035f);
    hand(8, 0.58f, 0.025f);
    m.ball(0, y, -0.12f * r, r * 0.16f, r * 0.16f, r * 0.1f, gold(1.4f));
}

// What locks one of the doors: where its plates and its bolt hang.
struct Lock {
    Vec highest;  // the middle of its first plate
    float apart;  // how far below it the next one hangs
    Vec bolt;     // its middle
    float boltSize, facing;
    float aside = 0;  // how much further west each one hangs
};
constexpr Lock locks[] = {
    // Bathroom. In a straight column its lowest plate would lie beneath the arrow that leads back.
    {{-0.765f, 1.6f, 4.65f}, 0.183f, {-1.13f, 1.38f, 4.65f}, 0.13f, toSouth, 0.018f},
    {{2.0f, 1.44f, -1.87f}, 0.18f, {2.0f, 1.25f, -1.52f}, 0.17f, toWest},   // kitchen
    {{3.55f, 1.56f, 2.25f}, 0.17f, {3.82f, 1.37f, 2.25f}, 0.17f, toSouth},  // bedroom
};

void plateBesideDoor(const Model& m) {
    const auto sign = std::ranges::find_if(
        signsOfZodiac, [&](const char* name) { return m.state.find(name) != std::string::npos; });
    // Where only a state is checked, no sign is named, and any of them will do.
    const auto number =
        sign == std::end(signsOfZodiac) ? 0 : static_cast<int>(sign - signsOfZodiac);
    const Lock& lock = locks[number / 4];
    if (!isAhead(m, lock.highest.x, lock.highest.z, 0.2f)) return;
    const float wide = 0.12f, tall = 0.16f, above = static_cast<float>(number % 4);
    zodiacPlate(m.part(lock.highest.x - above * lock.aside,
                       lock.highest.y - above * lock.apart - tall / 2, lock.highest.z, wide, tall,
                       0.03f, "", {lock.facing, 0, 0}));
}

void boltOf(const Model& m, const Lock& lock) {
    clockworkBolt(m.part(lock.bolt.x, lock.bolt.y - lock.boltSize / 2, lock.bolt.z, lock.boltSize,
                         lock.boltSize, 0.05f, "", {lock.facing, 0, 0}));
}
void boltOfBathroom(const Model& m) { boltOf(m, locks[0]); }
void boltOfKitchen(const Model& m) { boltOf(m, locks[1]); }
void boltOfBedroom(const Model& m) { boltOf(m, locks[2]); }

}  // namespace

Area zodiacDoors() {
    return {.things = {
                {"zodiac door", {Thing::stands, {1.05f, 2.1f, 0.05f}, zodiacDoor, 1.35f, ""}},
                {"zodiac clock", {Thing::hangs, {0.9f, 0.9f, 0.08f}, zodiacClock, 1.2f}},
                {"hollow for Aries", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Taurus", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Gemini", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Cancer", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Leo", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Virgo", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Libra", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Scorpio", fromStart({"sanctuary hall"}, plateBesideDoor)},
                {"hollow for Sagittarius", fromStart({"kitchen"}, plateBesideDoor)},
                {"hollow for Capricorn", fromStart({"kitchen"}, plateBesideDoor)},
                {"hollow for Aquarius", fromStart({"kitchen"}, plateBesideDoor)},
                {"hollow for Pisces", fromStart({"kitchen"}, plateBesideDoor)},
                {"bolt of the bathroom door", fromStart({"sanctuary hall"}, boltOfBathroom)},
                {"bolt of the kitchen door", fromStart({"sanctuary hall"}, boltOfKitchen)},
                {"bolt of the bedroom door", fromStart({"kitchen"}, boltOfBedroom)},
            }};
}

}  // namespace scenery
