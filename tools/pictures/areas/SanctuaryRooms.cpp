// The rooms around the sanctuary's hall.
#include "../scenery/Dressing.h"
#include "Areas.h"

namespace scenery {

using namespace stuff;

namespace {

void lightBath(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.6f : 0.6f;
    bulb(room, side * 0.5f, 0.55f, {1.0f, 0.80f, 0.55f}, 2.4f * room.span() * room.span());
    lamp(room, -side, 0.6f, 0.04f, {0.55f, 0.75f, 0.85f}, 0.4f);
}
void dressBath(const Room& room, Dice& dice) {
    skirting(room, porcelain(0.5f), 0.12f);
    puddle(room, dice, wet(), 0.6f);
    puddle(room, dice, wet(), 0.3f);
    mark(room, dice, prints::bloodyHand(), 0.16f, 0.28f, 0.5f);
    furnish(room, dice, {"pipes", "vent", "wall shelf"}, 2);
}

// By the light of a screen that nobody has switched off.
void lightScreen(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.3f : 0.3f;
    lamp(room, side, 0.42f, 0.5f, {1.05f, 1.9f, 1.35f}, 0.25f);
    lamp(room, -side * 3, 0.35f, 0.15f, {2.3f, 1.2f, 0.5f}, 0.3f);
}
void dressStudy(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.5f), 0.2f);
    looseCable(room, dice);
    looseCable(room, dice);
    papers(room, dice, 6);
    cobwebs(room);
    furnish(room, dice, {"shelf", "globe", "chair", "wall clock", "painting"}, 3);
}

void lightKitchen(const Room& room, Dice& dice) {
    const float side = dice() < 0.5f ? -0.8f : 0.8f;
    bulb(room, 0.1f, 0.5f, {1.0f, 0.72f, 0.40f}, 2.3f * room.span() * room.span());
    windowLight(room, side, {9, 12, 17});
    lamp(room, side, 0.6f, 0.04f, {0.5f, 0.62f, 0.85f}, 0.4f);
}
void dressKitchen(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.3f), 0.1f);
    puddle(room, dice, wet(), 0.35f);
    mark(room, dice, prints::splatter(dice.below(3)), 0.5f, 0.5f, 0.5f);
    rubble(room, dice, 12, porcelain(0.7f));
    furnish(room, dice, {"wall shelf", "chair", "crate", "barrel", "pot"}, 3);
}

void dressBedroom(const Room& room, Dice& dice) {
    skirting(room, darkWood(1.5f), 0.18f);
    cornice(room, darkWood(1.2f), 0.14f);
    cobwebs(room);
    papers(room, dice, 2);
    furnish(room, dice, {"chair", "dresser", "mirror", "wardrobe", "vase"}, 2);
}

}  // namespace

Area sanctuaryRooms() {
    return {.places = {
                {"bathroom",
                 {.wall = {{0.44f, 0.45f, 0.40f}, Pattern::tiles, 0.9f, 0.66f},
                  .floor = {{0.40f, 0.40f, 0.36f}, Pattern::checker, 0.5f, 0.66f},
                  .ceiling = oldCeiling(),
                  .width = 3.8f,
                  .height = 2.8f,
                  .depth = 3.8f,
                  .haze = {0.045f, 0.045f, 0.042f},
                  .lights = lightBath,
                  .dress = dressBath}},
                {"computer room",
                 {.wall = {{0.085f, 0.055f, 0.04f}, Pattern::panelling, 1, 0.38f},
                  .floor = oldBoards(),
                  .ceiling = {{0.10f, 0.07f, 0.05f}, Pattern::planks, 1.6f},
                  .width = 4.6f,
                  .depth = 3.8f,
                  .lights = lightScreen,
                  .dress = dressStudy}},
                {"kitchen",
                 {.wall = {{0.50f, 0.45f, 0.33f}, Pattern::tiles, 1.1f, 0.6f},
                  .floor = {{0.34f, 0.12f, 0.075f}, Pattern::tiles, 1.5f, 0.45f},
                  .ceiling = oldCeiling(),
                  .width = 4.6f,
                  .depth = 4.0f,
                  .haze = {0.035f, 0.032f, 0.026f},
                  .lights = lightKitchen,
                  .dress = dressKitchen}},
                {"bedroom",
                 {.wall = wallpaper({0.25f, 0.22f, 0.27f}, 0.7f, prints::roses()),
                  .floor = oldBoards(),
                  .ceiling = oldCeiling(),
                  .width = 5.0f,
                  .lights = lightNight,
                  .dress = dressBedroom}},
            }};
}

}  // namespace scenery
