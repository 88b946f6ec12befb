// The pantry, which leads into the dark dining room.
#include "main/flags/DiningRoom.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

// clang-format off
void addPantry() {
    beginArea("dining room");

    // pantryOpened is only read here; until it is set, the door stays locked. This view and 4098
    // stand side by side, and both step back to 4075.
    Room(4097, "the pantry door").leftShift(4098).back(4075)
        .spot({300, 1088, 0, 718},
              {when(pantryOpened, {openCloseDoor(), go(4122)},
                    {staysLocked()})})
        .spot(everywhere, {remark(15914)});

    Room(4098, "the picture beside the pantry door").rightShift(4097).back(4075)
        .spot({130, 1130, 0, 680}, {remark(15915)})
        .spot(everywhere, {remark(15914)});

    beginArea("pantry");

    // No left, right or back is given, so the tap that starts csPantry and stops the music is the
    // one way on.
    Room(4122, "the pantry")
        .atRedraw({message(9967)})
        .spot(everywhere, {start(&Game::csPantry), stopMusic()})
        .sight({60, 500, 60, 690}, "shelf of jars")
        .sight({790, 1230, 60, 690}, "shelf of jars")
        .sight({600, 690, 440, 640}, "chair");

    beginArea("dark pantry");

    // Each redraw sets darkPantrySeen, so arriving is enough. The left part leads to 4127, the
    // right to 4111.
    Room(4126, "the pantry, dark, with its back wall gone")
        .atRedraw({message(9972), set(darkPantrySeen)})
        .spot({0, 530, 0, 720}, {go(4127)})
        .spot({533, 1280, 0, 720}, {go(4111)})
        .sight({390, 710, 40, 690}, "broken wall")
        .sight({-40, 330, 60, 690}, "shelf of jars, empty")
        .sight({790, 1160, 60, 690}, "shelf of jars, empty");
}
