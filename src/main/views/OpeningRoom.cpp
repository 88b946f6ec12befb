// Where a new game begins: a room with a wall that opens, and the cubbie that follows the intro,
// which the player kicks open from inside.
#include "main/Tarnvel.h"
#include "main/flags/Opening.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

// The sixth idle tap in the cubbie, and every later one, shows where to kick.
void countIdleTap() {
    // The test reads the count before this tap is added. Starting from 0, taps one to five see 0
    // to 4 and only raise it; the sixth sees 5 and shows the note. The cubbie calls this from its
    // outer spot until the first kick, so taps on the hatch don't count.
    if (game->initialTapCount >= 5) {
        tarnvel.notes->notesAdd(-310, 200, 10957, NoteArrow::up, NoteArrow::right);
    }
    ++game->initialTapCount;
}

}  // namespace

// clang-format off
void addOpeningRooms() {
    // Left and right join the views into two rings of three: 5613, 5614 and 5618, then 5612, 5615
    // and 5619. Spots in 5612 and 5614 cross from one ring to the other.
    beginArea("opening room");

    // The overlays share introWallOpen, so the opening appears as a whole. The same flag turns the
    // first spot from a message into the way to 5616.
    Room(5612, "the room, facing the opening in the wall").packaged().left(5615).right(5619)
        .overlay(28921, Corner{959, 273}, {64, 45}, introWallOpen).shows("wall that opens, open")
        .overlay(28922, Corner{339, 562}, {39, 20}, introWallOpen).shows("wall that opens, open")
        .overlay(28923, Corner{965, 220}, {65, 35}, introWallOpen).shows("wall that opens, open")
        .overlay(28924, Corner{0, 126}, {514, 379}, introWallOpen).shows("wall that opens, open")
        .overlay(28925, Corner{510, 543}, {29, 15}, introWallOpen).shows("wall that opens, open")
        .spot({0, 618, 125, 508}, {when(introWallOpen, {go(5616)}, {message(15865)})})
        .spot({640, 805, 83, 495}, {go(5618)})
        .spot({898, 1083, 180, 348}, {go(5613)})
        .spot(everywhere, {remark(15865)});

    // The wall opens once: a second tap on the brick skips the flag and the sounds but still gives
    // message 15863. The brick's spot overlaps the lower one between 323 and 408, so it has to
    // come first.
    Room(5613, "the brick that opens the wall").packaged().left(5618).right(5614)
        .overlay(28926, Corner{443, 108}, {216, 181}, introWallOpen).shows("wall that opens, open")
        .overlay(28927, Corner{475, 337}, {192, 260}, introWallOpen).shows("wall that opens, open")
        .spot({435, 718, 50, 408},
              {when(!introWallOpen, {set(introWallOpen), play("cipherRingUnlock"), play("WallSlide")}),
               message(15863)})
        .spot({430, 725, 323, 618}, {when(introWallOpen, {message(15863)}, {message(15864)})})
        .spot(everywhere, {remark(15864)});

    // The two corner spots need developer() and lie inside the wide ones below them, so they must
    // come first to be reached at all.
    Room(5614, "the first view").packaged().left(5613).right(5618)
        .spot({0, 165, 0, 98}, developer(), {go(4665), stopMusic()})
        .spot({1110, 1280, 0, 103}, developer(), {go(4656)})
        .spot({0, 828, 0, 720}, {go(5619)})
        .spot({825, 1280, 0, 720}, {go(5615)});

    Room(5615, "a chair beneath a lamp").packaged().left(5619).right(5612)
        .spot({533, 685, 13, 155}, {remark(15867)})
        .spot({155, 1058, 155, 720}, {remark(15871)})
        .spot(everywhere, {remark(15865)});

    // A tap here starts the intro, and 5612 leads here only with the wall open, so the brick has
    // to be pushed first.
    Room(5616, "behind the wall").packaged().back(5612)
        .atRedraw({remark(15868)})
        .spot(everywhere, {start(&Game::csIntro)})
        .sight(everywhere, "wall that opens, open");

    Room(5617, "a close look at the picture").packaged().back(5619)
        .spot({115, 1145, 0, 720}, {remark(15866)})
        .spot(everywhere, {remark(15865)});

    Room(5618, "the locked door").packaged().left(5614).right(5613)
        .spot({260, 1088, 0, 720}, {play("CabinetLocked_mixed2"), message(15870)})
        .spot(everywhere, {remark(15865)});

    Room(5619, "a table by the wall").packaged().left(5612).right(5615)
        .spot({23, 405, 83, 335}, {go(5617)})
        .spot({300, 1200, 185, 623}, {remark(15871)})
        .spot(everywhere, {remark(15865)});

    beginArea("cubbie");

    // The three kick flags are steps, and each hatch overlay excludes the later ones, so one at
    // most is shown. Taps on the hatch set firstKick, secondKick and thirdKick in turn; the fourth
    // leaves for 4654. It also clears thirdKick, since a redraw with that flag set starts
    // csCubbie. Breathing begins with the first kick and stops with the third.
    Room(3981, "inside the cubbie").packaged()
        .overlay(22516, Corner{0, 0}, {1280, 720},
                 firstKick && !secondKick && !thirdKick).shows("hatch, dented")
        .overlay(22517, Corner{0, 0}, {1280, 720}, secondKick && !thirdKick)
            .shows("hatch, ajar")
        .overlay(22518, Corner{0, 0}, {1280, 720}, thirdKick).shows("hatch, open")
        .atRedraw({when(!firstKick && !cubbieShowOtherMessage,
                        {message(9241), set(introComplete)}),
                   when(thirdKick, {start(&Game::csCubbie)})})
        .spot({590, 860, 205, 388},
              {set(isOptionalCompleted),
               when(!firstKick,
                    {set(doBreathing), set(firstKick), play("CubbieSqueakKick"), message(9433)},
                    {when(!secondKick,
                          {set(secondKick), play("CubbieSqueakKick"), message(9434)},
                          {when(!thirdKick,
                                {clear(doBreathing), set(thirdKick),
                                 play("CubbieSqueakKickFinalKick"),
                                 call(&Game::stopZevodaBreathing), message(9435)},
                                {go(4654), set(playerOutOfCubbie), clear(thirdKick),
                                 call(&Game::doNormalDust)})})})}).shows("hatch")
        .spot(everywhere,
              {when(!firstKick, {call(countIdleTap)},
                    {when(firstKick && !secondKick, {message(9433)},
                          {when(secondKick && !thirdKick, {message(9434)},
                                {when(thirdKick, {message(9435)},
                                      {set(cubbieShowOtherMessage), message(10439)})})})})});

    beginArea("morgue");

    // The redraw sets playerOutOfCubbie itself, so the flag holds however the player got here. The
    // empty spot gives taps no action, which leaves right, to 4655, as the way on.
    Room(4654, "outside the cubbie").packaged().right(4655)
        .atRedraw({note(10958, 200, -100, NoteArrow::down, NoteArrow::right), set(outOfCubbie),
                   set(playerOutOfCubbie)})
        .spot(everywhere, {});
}
