#include "Places.h"

#include <map>

#include "Noise.h"
#include "Things.h"

using namespace stuff;

namespace {

void skirting(const Model& room, const Material& material, float height) {
    room.box(0, 0, room.depth - 0.03f, room.width, height, 0.03f, material);
    for (float side : {-1.0f, 1.0f}) room.box(side * (room.width / 2 - 0.015f), 0, 0, 0.03f, height, room.depth, material);
}

void ceilingPipes(const Model& room, uint32_t seed) {
    Dice dice(seed);
    for (int i = 0; i < 3; ++i) {
        const float x = dice(-0.45f, 0.45f) * room.width, y = room.height - dice(0.08f, 0.2f), radius = dice(0.025f, 0.06f);
        room.rod({x, y, 0.5f}, {x, y, room.depth}, radius, iron(1.2f));
    }
    const float y = room.height - 0.16f;
    room.rod({-room.width / 2, y, room.depth - 0.1f}, {room.width / 2, y, room.depth - 0.1f}, 0.04f, iron());
}

void cable(const Model& room, uint32_t seed) {
    Dice dice(seed + 5);
    Vec at{dice(-0.4f, 0.4f) * room.width, room.height, room.depth - 0.01f};
    for (int i = 0; i < 7; ++i) {
        const Vec next = at + Vec{dice(-0.1f, 0.1f), -room.height * 0.06f, 0};
        room.rod(at, next, 0.006f, black());
        at = next;
    }
}

void dressMorgue(const Model& room, uint32_t seed) {
    skirting(room, steel(0.5f), 0.1f);
    ceilingPipes(room, seed);
    Dice dice(seed + 2);
    for (int i = 0; i < 5; ++i) {
        const float x = dice(-0.45f, 0.45f) * room.width, z = dice(1.6f, room.depth - 0.3f), size = dice(0.1f, 0.5f);
        room.rod({x, 0.001f, z}, {x, 0.003f, z}, size * 0.4f, blood());
    }
}

void dressOld(const Model& room, uint32_t seed) {
    skirting(room, darkWood(1.3f), 0.16f);
    cable(room, seed);
    Dice dice(seed);
    for (int i = 0; i < 14; ++i) {
        const float size = dice(0.01f, 0.06f);
        room.turned({dice(-0.47f, 0.47f) * room.width, size / 2, dice(1.5f, room.depth - 0.1f)}, {size * 1.5f, size, size}, {dice(0, 90), 0, 0}, {{0.28f, 0.25f, 0.21f}, Pattern::concrete, 1, 0});
    }
}

void dressCar(const Model& room, uint32_t) {
    for (float height : {0.02f, 0.86f, 1.0f}) {
        for (float side : {-1.0f, 1.0f}) room.box(side * (room.width / 2 - 0.03f), height, 0, 0.05f, 0.07f, room.depth, steel(0.8f));
        room.box(0, height, room.depth - 0.05f, room.width, 0.07f, 0.05f, steel(0.8f));
    }
    // The doors, and what tells the floor.
    room.box(0, 0.1f, room.depth - 0.012f, 0.012f, 2.1f, 0.01f, black());
    for (float x : {-0.62f, 0.62f}) room.box(x, 0.1f, room.depth - 0.02f, 0.03f, 2.1f, 0.02f, steel(0.4f));
    room.box(0, 2.22f, room.depth - 0.03f, 0.5f, 0.16f, 0.03f, black());
    for (int i = 0; i < 5; ++i) room.box((static_cast<float>(i) - 2) * 0.085f, 2.26f, room.depth - 0.035f, 0.045f, 0.08f, 0.01f, glowing({0.9f, 0.15f, 0.05f}, i == 2 ? 2.5f : 0.12f));
    room.box(0, room.height - 0.03f, room.depth * 0.3f, room.width * 0.5f, 0.02f, room.depth * 0.3f, glowing({1, 0.9f, 0.7f}, 1.6f));
}

void dressHall(const Model& room, uint32_t seed) {
    skirting(room, darkWood(1.6f), 0.22f);
    room.box(0, room.height - 0.16f, room.depth - 0.08f, room.width, 0.16f, 0.08f, darkWood(1.5f));
    findThing("rug")->build(room.part(0, 0, room.depth * 0.42f, room.width * 0.55f, 0.01f, room.depth * 0.45f));
    (void)seed;
}

void dressAtrium(const Model& room, uint32_t seed) {
    // A gallery with its railing, and columns.
    const float level = room.height * 0.56f;
    room.box(0, level, room.depth - 0.7f, room.width, 0.14f, 0.7f, enamel(0.55f));
    for (float x = -room.width / 2; x < room.width / 2; x += 0.16f) room.post(x, level + 0.14f, room.depth - 0.66f, 0.012f, 0.75f, iron(0.8f));
    room.rod({-room.width / 2, level + 0.9f, room.depth - 0.66f}, {room.width / 2, level + 0.9f, room.depth - 0.66f}, 0.03f, brass());
    for (float x : {-0.42f, 0.42f}) {
        room.post(x * room.width, 0, room.depth - 0.95f, 0.17f, room.height, {{0.45f, 0.43f, 0.38f}, Pattern::marble, 1, 0.25f}, 0.88f);
        room.box(x * room.width, 0, room.depth - 1.2f, 0.5f, 0.16f, 0.5f, {{0.45f, 0.43f, 0.38f}, Pattern::marble, 1, 0.25f});
    }
    Dice dice(seed);
    for (float x : {-0.3f, 0.29f}) findThing("plant")->build(room.part(x * room.width, 0, room.depth - 1.1f, 0.9f, dice(1.0f, 1.5f), 0.5f));
}

const std::map<std::string, Place>& all() {
    const Material whiteTiles{{0.52f, 0.55f, 0.52f}, Pattern::tiles, 0.8f, 0.35f};
    const Material oldPlaster{{0.40f, 0.37f, 0.31f}, Pattern::plaster, 1, 0};
    const Material darkPlaster{{0.20f, 0.19f, 0.18f}, Pattern::plaster, 1, 0};
    const Material boards{{0.27f, 0.17f, 0.10f}, Pattern::planks, 1, 0.15f};
    const Material stoneFloor{{0.34f, 0.33f, 0.31f}, Pattern::concrete, 1, 0.12f};
    static const std::map<std::string, Place> places = {
        {"opening room", {.wall = oldPlaster, .floor = boards, .ceiling = darkPlaster, .dress = dressOld}},
        {"cubbie", {.wall = steel(0.75f), .floor = steel(0.5f), .ceiling = steel(0.6f), .width = 1.5f, .height = 0.86f, .depth = 1.7f, .floorLevel = 1.08f, .light = {0.10f, 0.13f, 0.15f}, .ambient = {0.05f, 0.06f, 0.07f}}},
        {"morgue", {.wall = whiteTiles, .floor = {{0.30f, 0.33f, 0.32f}, Pattern::tiles, 1.5f, 0.45f}, .ceiling = {{0.35f, 0.36f, 0.35f}, Pattern::concrete, 1, 0}, .light = {3.9f, 4.8f, 4.9f}, .ambient = {0.03f, 0.042f, 0.048f}, .dress = dressMorgue}},
        {"dormitories", {.wall = {{0.30f, 0.34f, 0.28f}, Pattern::plaster, 1, 0}, .floor = boards, .ceiling = darkPlaster, .light = {4.4f, 4.1f, 3.1f}, .dress = dressOld}},
        {"operating rooms", {.wall = {{0.30f, 0.42f, 0.38f}, Pattern::tiles, 0.7f, 0.4f}, .floor = {{0.28f, 0.29f, 0.28f}, Pattern::checker, 0.8f, 0.4f}, .ceiling = {{0.34f, 0.35f, 0.33f}, Pattern::concrete, 1, 0}, .light = {4.6f, 4.9f, 4.4f}, .dress = dressMorgue}},
        {"sanctuary", {.wall = {{0.21f, 0.12f, 0.07f}, Pattern::panelling, 1, 0.15f}, .floor = boards, .ceiling = {{0.16f, 0.11f, 0.075f}, Pattern::planks, 1.4f, 0}, .light = {5.4f, 3.5f, 1.9f}, .dress = dressHall}},
        {"dining room", {.wall = {{0.28f, 0.09f, 0.075f}, Pattern::wallpaper, 1, 0}, .floor = boards, .ceiling = oldPlaster, .light = {5.2f, 3.8f, 2.2f}, .dress = dressHall}},
        {"hallway", {.wall = {{0.17f, 0.21f, 0.16f}, Pattern::wallpaper, 0.8f, 0}, .floor = {{0.23f, 0.07f, 0.06f}, Pattern::carpet, 1, 0}, .ceiling = darkPlaster, .width = 3.4f, .light = {3.9f, 3.2f, 2.2f}, .dress = dressOld}},
        {"baby room", {.wall = {{0.40f, 0.37f, 0.24f}, Pattern::wallpaper, 0.6f, 0}, .floor = boards, .ceiling = oldPlaster, .light = {4.6f, 3.9f, 2.8f}, .dress = dressOld}},
        {"bomb rooms", {.wall = {{0.34f, 0.33f, 0.31f}, Pattern::concrete, 1, 0}, .floor = stoneFloor, .ceiling = darkPlaster, .light = {4.9f, 4.0f, 2.6f}, .dress = ceilingPipes}},
        {"piano room", {.wall = {{0.13f, 0.14f, 0.21f}, Pattern::wallpaper, 1.2f, 0}, .floor = boards, .ceiling = oldPlaster, .light = {4.6f, 3.7f, 2.6f}, .dress = dressHall}},
        {"atrium", {.wall = {{0.36f, 0.34f, 0.29f}, Pattern::plaster, 1, 0}, .floor = {{0.42f, 0.41f, 0.38f}, Pattern::checker, 1.3f, 0.45f}, .ceiling = {{0.20f, 0.24f, 0.28f}, Pattern::tiles, 4, 0.5f}, .width = 8.6f, .height = 5.6f, .depth = 7.5f, .light = {11, 11.5f, 11}, .dress = dressAtrium}},
        {"elevator cars", {.wall = steel(0.62f), .floor = {{0.16f, 0.15f, 0.14f}, Pattern::checker, 0.5f, 0.4f}, .ceiling = steel(0.5f), .width = 2.7f, .height = 2.6f, .depth = 2.9f, .light = {2.1f, 1.8f, 1.35f}, .dress = dressCar}},
        {"test pages", {.wall = {{0.05f, 0.055f, 0.06f}, Pattern::plain, 1, 0}, .floor = stoneFloor, .ceiling = darkPlaster, .width = 9, .height = 9, .floorLevel = -3, .light = {6, 6, 6}, .ambient = {0.3f, 0.3f, 0.3f}}},
    };
    return places;
}

}  // namespace

const Place& placeOf(const std::string& area) {
    const auto found = all().find(area);
    return found == all().end() ? all().at("opening room") : found->second;
}

void buildPlace(Scene& scene, const Place& place, uint32_t seed) {
    constexpr float thick = 0.2f, behind = 1.5f;  // the eye stands inside
    scene.ambient = place.ambient;
    const Model room{scene, {0, place.floorLevel, 0}, place.width, place.height, place.depth};
    const float outer = place.width + 2 * thick;
    room.box(0, -thick, -behind, outer, thick, place.depth + behind + thick, place.floor);
    room.box(0, place.height, -behind, outer, thick, place.depth + behind + thick, place.ceiling);
    room.box(0, 0, place.depth, outer, place.height, thick, place.wall);
    for (float side : {-1.0f, 1.0f}) {
        room.box(side * (place.width + thick) / 2, 0, -behind, thick, place.height, place.depth + behind, place.wall);
    }
    // One light, to one side, high up.
    const float side = noiseAt(static_cast<int>(seed), 1) > 0.5f ? 0.3f : -0.3f;
    room.light(side * place.width, place.height * 0.9f, place.depth * 0.42f, place.light, 0.16f * place.height / 3, true);
    if (place.dress) place.dress(room, seed);
}
