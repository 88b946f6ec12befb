// Hallways 2 and 3.
#include "main/flags/BombRooms.h"
#include "main/flags/Morgue.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

// clang-format off
void addHallways2And3() {
    // Both hallways are built alike: a chain of views towards the far end and a chain back to the
    // elevator, joined by turning. In hallway 2 the player walks 4437, 4425, 4434, 4421, 4404 and
    // returns by 4424, 4418, 4411, 4440, 4423.
    beginArea("hallway 2");

    Room(4437, "hallway 2, elevator end").left(4423).right(4423)
        .atRedraw({remark(10992)})
        .spot({370, 1045, 0, 718}, {go(4425)})
        .spot({0, 390, 0, 720}, {remark(10003)})
        .spot({1048, 1280, 0, 720}, {remark(9911)});

    // isMandatoryCompleted decides both the picture and the tap: the elevator looks open and leads
    // to 4072, or it stays shut and the button just sounds. Each view back along the hallway shows
    // the open elevator by the same flag, so a new one needs its own overlay.
    Room(4423, "hallway 2, the elevator door").left(4437).right(4437)
        .overlay(22621, Centre{653, 360}, {478, 720}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .overlay(22629, Centre{933, 436}, {166, 178}, isMandatoryCompleted)
            .shows("call plate at the end, on")
        .spot({238, 1055, 0, 718},
              {when(isMandatoryCompleted, {go(4072)},
                    {message(15911), play("ElevatorButtonUpDown")})})
        .spot({1048, 1280, 0, 720}, {remark(9952)})
        .spot({0, 248, 0, 713}, {remark(9510)});

    // The narrow spot from x 880 to 1080 lies inside the wall on the right and must come before
    // it. Where it meets the way forward, up to x 898, walking on wins.
    Room(4425, "hallway 2").left(4440).right(4440)
        .spot({368, 898, 0, 718}, {go(4434)})
        .spot({0, 373, 0, 720}, {remark(10092)})
        .spot({880, 1080, 98, 535}, {remark(10003)})
        .spot({890, 1280, 0, 720}, {remark(9523)});

    Room(4440, "hallway 2, facing the elevator").left(4425).right(4425)
        .overlay(22624, Centre{623.5, 250}, {167, 350}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .overlay(22628, Centre{721, 259}, {54, 54}, isMandatoryCompleted)
            .shows("call plate at the end, on")
        .spot({0, 498, 0, 720}, {remark(10092)})
        .spot({453, 938, 0, 720}, {go(4423)})
        .spot({935, 1280, 0, 713}, {remark(10014)});

    Room(4434, "hallway 2").left(4411).right(4411)
        .spot({343, 1015, 0, 720}, {go(4421)})
        .spot({0, 1280, 0, 718}, {remark(10092)});

    Room(4411).left(4434).right(4434)
        .overlay(22618, Centre{742.5, 233}, {101, 214}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .overlay(22627, Centre{799, 237}, {36, 40}, isMandatoryCompleted)
            .shows("call plate at the end, on")
        .spot({373, 950, 0, 720}, {go(4440)})
        .spot({930, 1280, 0, 720}, {remark(10092)})
        .spot({0, 380, 0, 720}, {remark(9523)});

    // The small spot in the middle is the light box's end of the hallway and lies wholly inside
    // the way forward. It must come first, or 4413 could not be reached from here and taps would
    // go to the door at 4404.
    Room(4421, "hallway 2, facing the far end").left(4418).right(4418)
        .spot({930, 1280, 0, 718}, {remark(9911)})
        .spot({0, 315, 0, 720}, {remark(9467)})
        .spot({508, 610, 223, 335}, {go(4413)})
        .spot({308, 943, 0, 720}, {go(4404)});

    Room(4418, "hallway 2").left(4421).right(4421)
        .overlay(29601, Corner{600, 200}, {80, 155}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .spot({318, 993, 0, 718}, {go(4411)})
        .spot(everywhere, {remark(9467)});

    // The far end has three views, turning right: 4413, 4404, 4424. Both 4413 and 4424 show the
    // light box, and its close view goes back to 4413 from either.
    Room(4413, "hallway 2, far end").left(4424).right(4404)
        .spot({360, 860, 125, 555}, {go(4430)})
        .spot(everywhere, {remark(10092)});

    Room(4424, "hallway 2, far end").left(4404).right(4413)
        .overlay(29602, Corner{586, 222}, {68, 108}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .spot({1010, 1280, 63, 555}, {go(4430)})
        .spot({348, 973, 0, 718}, {go(4418)})
        .spot({960, 1280, 0, 720}, {remark(9467)})
        .spot({0, 363, 0, 720}, {remark(10092)});

    // The flags for the bomb room are set together with the move: inBombRoom on, exitedBombRoom
    // off. Entering by a bare go(4301) would leave them at their old values. hall2DoorUnlocked is
    // the same flag that retires the light box in 4430.
    Room(4404).left(4413).right(4424)
        .spot({360, 915, 0, 720},
              {when(hall2DoorUnlocked,
                    {openCloseDoor(), go(4301), set(inBombRoom), clear(exitedBombRoom),
                     set(hallway2DoorOpened), nextMusicLevel()},
                    {staysLocked()})})
        .spot({0, 1280, 0, 718}, {remark(9510)});

    // The box takes two taps: the first sets lightboxOpen and shows the glass open, the second
    // starts the puzzle. Once hall2DoorUnlocked is set, that case comes first and gives 10097, and
    // the open picture goes away even if lightboxOpen is still set. Going back closes the box, so
    // on the next visit the first tap opens it again.
    Room(4430, "the light box").back(4413, {closeCabinet(lightboxOpen)})
        .overlay(22749, Centre{640, 360}, {1280, 720}, lightboxOpen && !hall2DoorUnlocked)
            .shows("glass box, open")
        .spot({188, 1083, 55, 655},
              {when(hall2DoorUnlocked, {message(10097)})
                   .orWhen(!lightboxOpen, {set(lightboxOpen), message(15944), play("CabinetOpen")})
                   .otherwise({start(&Game::puzzleLightbox)})})
        .spot({0, 1280, 0, 718}, {remark(9467)});

    beginArea("hallway 3");

    // This redraw does two things. Message 10134 is given while hall3Message is 0, and the add
    // that follows keeps it from coming again. bombRoomComplete is set on every redraw, which
    // changes nothing after the first.
    Room(4416, "hallway 3, elevator end").left(4415).right(4415)
        .atRedraw({when(hall3Message == 0, {message(10134), add(hall3Message)}),
                   set(bombRoomComplete)})
        .spot({353, 1020, 0, 715}, {go(4438)})
        .spot({0, 365, 0, 718}, {remark(10003)})
        .spot({1008, 1280, 0, 718}, {remark(15918)});

    // The same rule as in 4423 with a different message, 10140, while the elevator is shut.
    Room(4415, "hallway 3, the elevator door").left(4416).right(4416)
        .overlay(22617, Centre{654, 360}, {478, 720}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .overlay(22631, Centre{951, 431}, {174, 152}, isMandatoryCompleted)
            .shows("call plate at the end, on")
        .spot({215, 1065, 0, 720},
              {when(isMandatoryCompleted, {go(4072)},
                    {message(10140), play("ElevatorButtonUpDown")})})
        .spot(everywhere, {remark(9987)});

    Room(4438, "hallway 3").left(4441).right(4441)
        .atRedraw({remark(9496)})
        .spot({210, 895, 0, 715}, {go(4439)})
        .spot({0, 1280, 0, 718}, {remark(15918)});

    Room(4441, "hallway 3, facing the elevator").left(4438).right(4438)
        .overlay(22620, Centre{636.5, 250}, {141, 352}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .overlay(22630, Centre{727, 266}, {72, 76}, isMandatoryCompleted)
            .shows("call plate at the end, on")
        .spot({373, 958, 0, 720}, {go(4415)})
        .spot(everywhere, {remark(15918)});

    // The way in runs 4416, 4438, 4439, 4429, 4408, and the way back runs 4427, 4409, 4417, 4441,
    // 4415.
    Room(4439, "hallway 3").left(4417).right(4417)
        .atRedraw({remark(10198)})
        .spot({263, 1073, 0, 720}, {go(4429)})
        .spot({0, 1280, 0, 718}, {remark(10136)});

    Room(4417, "hallway 3, facing the elevator").left(4439).right(4439)
        .overlay(22625, Centre{757, 230}, {104, 214}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .spot({355, 913, 0, 720}, {go(4441)})
        .spot({908, 1280, 0, 520}, {remark(10092)})
        .spot({0, 1280, 0, 715}, {remark(10198)});

    // The voice is guarded by hangmanCreepyVoice1, which is set in the same step, so later redraws
    // give the remark alone. As in 4421, the small spot leads to the far end's other view, here
    // 4407, and has to precede the way to the door at 4408.
    Room(4429, "hallway 3").left(4409).right(4409)
        .atRedraw({when(!hangmanCreepyVoice1,
                        {set(hangmanCreepyVoice1), voice("suffer_as_we_have_suffered", 15426)}),
                   remark(10452)})
        .spot({510, 605, 223, 353}, {go(4407)})
        .spot({283, 1058, 0, 720}, {go(4408)})
        .spot(everywhere, {remark(9288)});

    Room(4409).left(4429).right(4429)
        .overlay(29603, Corner{600, 200}, {80, 155}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .spot({230, 1070, 0, 720}, {go(4417)})
        .spot(everywhere, {remark(15918)});

    Room(4407).left(4427).right(4408)
        .atRedraw({remark(10316)})
        .spot({343, 903, 183, 618}, {go(4426)})
        .spot({0, 1278, 0, 713}, {remark(10136)});

    // The close view's spot at the right edge comes before the remark that covers the whole room.
    Room(4427, "hallway 3, far end").left(4408).right(4407)
        .overlay(29604, Corner{586, 222}, {68, 108}, isMandatoryCompleted)
            .shows("elevator at the end, open")
        .spot({333, 968, 0, 718}, {go(4409)})
        .spot({960, 1280, 163, 550}, {go(4426)})
        .spot({0, 1280, 0, 715}, {remark(9288)});

    // The door sounds on each tap, then lightsTurnedOff picks the way. With the lights on, the
    // first tap starts csHangman and sets hallway3DoorOpened; the second finds it set and goes to
    // 4364. The hangmanMessage test runs beside that choice: it sets both hangman lights while the
    // count is 0, then adds to it, so this happens once. With the lights off, a tap goes to 4340
    // and touches none of these flags.
    Room(4408).left(4407).right(4427)
        .spot({333, 988, 0, 720},
              {play("DoorAjarWalkThrough"),
               when(!lightsTurnedOff,
                    {when(!hallway3DoorOpened, {start(&Game::csHangman), set(hallway3DoorOpened)},
                          {go(4364)}),
                     when(hangmanMessage == 0,
                          {set(hangmanLightUp), set(hangmanLight2Up), add(hangmanMessage)})},
                    {play("GogPowerOn"), go(4340)})})
        .spot(everywhere, {remark(15918)});

    // Opened from 4407 and 4427, but going back leads to 4407 in both cases.
    Room(4426, "hallway 3, close view at the far end").back(4407)
        .spot(everywhere, {remark(10137)});
}
