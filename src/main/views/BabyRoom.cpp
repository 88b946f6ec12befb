// The baby room and its hall.
#include "main/core/ItemList.h"
#include "main/flags/Morgue.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Only one of the dresser's three drawers can be open at a time.
Action toggleDresserDrawer(BoolFlag drawer, BoolFlag second, BoolFlag third) {
    // An open drawer just closes; a shut one opens and the other two close. With the middle drawer
    // open, a tap on the top one leaves only the top flag set. The tapped drawer must be passed
    // first; the order of the other two does not change the outcome.
    return when(drawer, {closeDrawer(drawer)},
                {openDrawer(drawer), closeDrawer(second), closeDrawer(third)});
}
// Clears the flags directly instead of through closeDrawer. It serves the resets that come along
// with something else: each redraw of 4259 and the way back from the big board in 4244.
Action shutDresser() {
    return together({clear(babyDresserDrawerTopOpen), clear(babyDresserDrawerMidOpen),
                     clear(babyDresserDrawerBottOpen)});
}

}  // namespace

// clang-format off
void addBabyRoom() {
    beginArea("baby room");

    // A spot gives its ranges as left, right, top, bottom; an overlay gives a point, then width
    // and height. The spot here counts taps: without terminalFound3 the first shows 10756 and the
    // second goes to 4259; with it the first shows 10755, the second 10756, and the third goes on.
    // Once babyRoomFirstMessage is set, the redraw gives no message either.
    Room(4260, "arrival")
        .atRedraw({when(!babyRoomFirstMessage,
                        {when(terminalFound3, {message(10419)}, {message(9438)})}),
                   set(safeOpened), footsteps("Blood")})
            .censored({when(!babyRoomFirstMessage,
                            {when(terminalFound3, {message(10419)})
                                 .orWhen(censored(), {message(10260)})
                                 .otherwise({message(9438)})}),
                       set(safeOpened)})
        .spot({0, 1280, 0, 718},
              {when(!babyRoomFirstMessage,
                    {when(terminalFound3, {message(10755)}, {message(10756)}),
                     set(babyRoomFirstMessage)})
                   .orWhen(terminalFound3 && !babyRoomSecondMessage,
                           {message(10756), set(babyRoomSecondMessage)})
                   .otherwise({go(4259)})});

    // Later overlays lie over earlier ones, so a finished stage need not switch off the one
    // before: 22738 stays on, and 21111, which spans 818 to 1015, covers its 871 to 940 once the
    // rocket is built. The redraw shuts the dresser, so no open drawer has to be drawn. Narrow
    // spots stand before the wide remarks that overlap them, which would otherwise take their
    // taps.
    Room(4259, "the room, facing the dresser and the cabinet").left(4273).right(4265)
        .overlay(21108, Centre{237.5, 272.5}, {299, 169}, babyBoardBigDone)
            .shows("first board, house built")
        .overlay(21173, Centre{1106.5, 251.5}, {137, 83}, babyBoardBigDone && !babyBoardSmallDone)
            .shows("second board, train")
        .overlay(21155, Centre{1145, 254}, {230, 120}, babyBoardSmallDone)
            .shows("second board, train built")
        .overlay(22738, Centre{905.5, 215}, {69, 112}, babyBoardSmallDone)
            .shows("third board, rocket")
        .overlay(21111, Centre{916.5, 218}, {197, 148}, babyBoardTallDone)
            .shows("third board, rocket built")
        .overlay(29944, Corner{576, 96}, {80, 144}, isMandatoryCompleted)
            .shows("elevator of the baby hall, open")
        .atRedraw({shutDresser()})
        .spot({405, 570, 25, 285}, {go(4250)})
        .spot({95, 533, 180, 595}, {go(4254)})
        .spot({55, 373, 0, 243}, {remark(10003)})
        .spot({0, 243, 0, 718}, {go(4273)})
        .spot({728, 1280, 110, 463}, {go(4268)})
        .spot({523, 593, 238, 405}, {go(4250)})
        .spot({245, 1280, 320, 718}, {remark(9243)}).censored({remark(11031)})
        .spot({350, 1280, 0, 355}, {remark(15939)});

    // The dresser can be open here, because going from 4254 to the bear does not shut it, and back
    // from the bear leads to this view. toggleDresserDrawer lets at most one of the three strips
    // show; each ends at the screen's edge, 1036 + 244 = 1280. The overlay for the taken disk has
    // the rectangle of the moved bear and comes second, so it covers it.
    Room(4273, "the room, facing the bear").left(4255).right(4259)
        .overlay(21137, Centre{661.5, 467}, {157, 56}, bearMoved)
            .shows("chest of the bear, moved with disk4")
        .overlay(21163, Centre{661.5, 467}, {157, 56}, found(disk4))
        .overlay(21150, Centre{1200.5, 326.5}, {159, 199}, babyBoardBigDone)
            .shows("first board, house built")
        .overlay(31200, Corner{1036, 472}, {244, 112}, babyDresserDrawerTopOpen)
            .shows("dresser of toys, top open")
        .overlay(31202, Corner{1036, 504}, {244, 112}, babyDresserDrawerMidOpen)
            .shows("dresser of toys, middle open")
        .overlay(31204, Corner{1036, 536}, {244, 120}, babyDresserDrawerBottOpen)
            .shows("dresser of toys, bottom open")
        .spot({450, 1115, 320, 580}, {go(4269)})
        .spot({0, 470, 315, 720}, {remark(10060)})
        .spot({218, 488, 0, 393}, {remark(10003)})
        .spot({440, 1150, 0, 453}, {remark(10059)})
        .spot({448, 1280, 493, 720}, {remark(9438)}).censored({remark(15939)})
        .spot({0, 253, 0, 335}, {remark(15939)})
        .spot({1113, 1280, 0, 498}, {go(4254)})
        .sight({642, 662, 471, 485}, "disk4");

    // The voice comes once, at this room's first redraw after the music box was stopped in 4252.
    // The two pictures of the closed box share a rectangle, and found(zodiacScorpio) chooses
    // between them.
    Room(4265, "the room, facing the music box").left(4259).right(4246)
        .overlay(22526, Centre{582.5, 340}, {29, 36}, musicboxFixed)
            .shows("box on the table")
        .overlay(21129, Centre{597, 340}, {94, 60}, !found(zodiacScorpio) && musicboxStopped)
            .shows("box on the table, closed with zodiacScorpio")
        .overlay(21141, Centre{597, 340}, {94, 60}, found(zodiacScorpio) && musicboxStopped)
        .overlay(21172, Centre{148.5, 231.5}, {181, 101}, babyBoardBigDone && !babyBoardSmallDone)
            .shows("second board, train")
        .overlay(21125, Centre{175, 235.5}, {276, 129}, babyBoardSmallDone)
            .shows("second board, train built")
        .atRedraw({when(musicboxStopped && !babyCreepyVoice1,
                        {set(babyCreepyVoice1), voice("he_will_never_forgive_you", 15422)})})
        .spot({923, 1280, 0, 445}, {go(4271)})
        .spot({1003, 1280, 440, 720}, {go(4246)})
        .spot({385, 790, 300, 465}, {go(4252)})
        .spot({450, 655, 0, 320}, {go(4270)})
        .spot({40, 320, 153, 320}, {go(4262)})
        .spot({0, 323, 103, 568}, {go(4268)})
        .spot({3, 1048, 370, 720}, {remark(15939)})
        .spot({0, 940, 0, 385}, {remark(10048)});

    Room(4255, "the room, facing terminal 4").left(4246).right(4273)
        .spot({423, 743, 130, 295}, {go(4257)})
        .spot({763, 1063, 293, 583}, {go(4253)})
        .spot({203, 453, 405, 660}, {go(4258)})
        .spot(everywhere, {remark(10048)});

    Room(4246, "the room, just inside its door").left(4265).right(4255)
        .spot({433, 883, 363, 720}, {go(4251)})
        .spot({295, 655, 0, 348}, {go(4271)})
        .spot({905, 1280, 0, 338}, {go(4258)})
        .spot({0, 1280, 388, 720}, {remark(10036)}).censored({remark(10043)})
        .spot({0, 1280, 0, 408}, {remark(10043)});

    // The message spot lies inside the way out and comes before it: uncensored, a tap at 600, 500
    // gives a message and one at 600, 200 leaves. The first way out after the music box has
    // stopped runs csGirl_BabyHall instead of go(4256), for as long as babySecondCutscenePlayed is
    // clear.
    Room(4250, "the room's door to the hall").back(4259)
        .overlay(29946, Corner{424, 100}, {104, 190}, isMandatoryCompleted)
            .shows("elevator of the baby hall, open")
        .spot({470, 910, 338, 718},
              {when(babySecondCutscenePlayed, {message(10373)}, {message(10065)})}).uncensoredOnly()
        .spot({270, 1280, 0, 718},
              {footsteps("Default"),
               when(musicboxStopped && !babySecondCutscenePlayed, {start(&Game::csGirl_BabyHall)},
                    {go(4256)})})
        .spot({0, 300, 0, 720}, {remark(10014)});

    // The bottom drawer's spot comes before the middle one's, and they overlap between 538 and 550
    // down the screen, so a tap at 500, 545 works the bottom drawer. Going back shuts all three,
    // but the spot on the left to 4269 does not, which is how 4273 can show a drawer open.
    Room(4254, "the dresser with its three drawers")
        .back(4259,
              {closeDrawer(babyDresserDrawerTopOpen), closeDrawer(babyDresserDrawerMidOpen),
               closeDrawer(babyDresserDrawerBottOpen)})
        .overlay(21151, Centre{679.5, 560}, {621, 294}, babyDresserDrawerTopOpen)
            .shows("dresser of toys, top open").censored(Centre{682.5, 546}, {615, 268})
        .overlay(21146, Centre{671, 592.5}, {504, 255}, babyDresserDrawerMidOpen)
            .shows("dresser of toys, middle open").censored(Centre{657.5, 592.5}, {557, 255})
        .overlay(21161, Centre{671, 622.5}, {438, 195}, babyDresserDrawerBottOpen)
            .shows("dresser of toys, bottom open").censored(Centre{662, 622.5}, {528, 195})
        .overlay(21136, Centre{564, 156}, {356, 312}, babyBoardBigDone)
            .shows("first board, house built")
        .spot({343, 730, 0, 330}, {when(!babyBoardBigDone, {go(4244)}, {message(10908)})})
        .spot({0, 370, 0, 720}, {go(4269)})
        .spot({363, 935, 538, 720},
              {toggleDresserDrawer(babyDresserDrawerBottOpen, babyDresserDrawerMidOpen,
                                   babyDresserDrawerTopOpen)})
        .spot({358, 940, 475, 550},
              {toggleDresserDrawer(babyDresserDrawerMidOpen, babyDresserDrawerBottOpen,
                                   babyDresserDrawerTopOpen)})
        .spot({358, 963, 373, 475},
              {toggleDresserDrawer(babyDresserDrawerTopOpen, babyDresserDrawerMidOpen,
                                   babyDresserDrawerBottOpen)})
        .spot({718, 898, 143, 355}, {when(!babyBoardBigDone, {go(4244)}, {message(10908)})})
        .spot({918, 1280, 0, 488}, {go(4250)})
        .spot({870, 1280, 455, 720}, {remark(15939)})
        .spot({358, 958, 0, 430}, {remark(15939)});

    // Opening the drawer closes the door and the other way round, so they are not open together.
    // The first tap opens, the next goes to the close view, 4267 or 4245; the door answers
    // staysLocked until babyCabUnlocked is set. Without an accelerometer the third board's picture
    // shows at each stage, and the built one, listed after it and larger, covers it at the end.
    Room(4268, "the cabinet")
        .back(4259, {closeDrawer(babyCabDrawerOpen), closeCabinet(babyCabCabOpen)})
        .overlay(21115, Centre{948.5, 563}, {607, 210}, babyCabDrawerOpen)
            .shows("cabinet of toys, drawer open").censored(Centre{948, 574.5}, {606, 233})
        .overlay(21162, Centre{424.5, 593.5}, {727, 253}, babyCabCabOpen)
            .shows("cabinet of toys, door open with musicboxFigure")
            .censored(Centre{425.5, 593.5}, {725, 253})
        .overlay(21122, Centre{424.5, 593.5}, {727, 253}, babyCabCabOpen && found(musicboxFigure))
            .censored(Centre{425.5, 593.5}, {725, 253})
        .overlay(22736, Centre{944, 242}, {246, 210}, babyBoardBigDone && !babyBoardSmallDone)
            .shows("second board, train")
        .overlay(21126, Centre{1005.5, 281}, {457, 298}, babyBoardSmallDone)
            .shows("second board, train built")
        .overlay(21127, Centre{552, 186}, {122, 232},
                 (babyBoardBigDone && babyBoardSmallDone && !babyBoardTallDone) ||
                 !deviceHasAccelerometer)
            .shows("third board, rocket")
        .overlay(24059, Centre{582, 219}, {470, 438}, babyBoardTallDone)
            .shows("third board, rocket built")
        .spot({698, 1280, 453, 720},
              {when(babyCabDrawerOpen, {go(4267)},
                    {openDrawer(babyCabDrawerOpen), closeCabinet(babyCabCabOpen)})})
        .spot({108, 710, 455, 720},
              {when(!babyCabUnlocked, {staysLocked()})
                   .orWhen(babyCabCabOpen, {go(4245)})
                   .otherwise({openCabinet(babyCabCabOpen), closeDrawer(babyCabDrawerOpen)})})
        .spot({333, 710, 0, 453},
              {when(!babyBoardTallDone, {go(4249)})
                   .orWhen(!deviceHasAccelerometer, {message(11547)})
                   .otherwise({message(10910)})})
        .spot({693, 1280, 0, 453},
              {when(!babyBoardSmallDone, {go(4262)})
                   .orWhen(deviceHasAccelerometer, {message(10909)})
                   .otherwise({message(10910)})})
        .spot({0, 370, 0, 718}, {remark(15939)})
        .sight({420, 520, 565, 695}, "musicboxFigure");

    // The first tap moves the bear, the second takes disk 4. Only the inner spot offers the disk:
    // a tap at 700, 450 falls in the outer one, which moves the bear and from then on gives 10061.
    // Taking the disk also sets diskFound4, which terminal 4 asks for in 4253.
    Room(4269, "the bear").back(4273)
        .overlay(21134, Centre{613.5, 457}, {339, 206}, bearMoved)
            .shows("chest of the bear, moved with disk4")
        .overlay(21128, Centre{613.5, 457}, {339, 206}, found(disk4))
        .spot({428, 625, 363, 553},
              {when(!bearMoved, {set(bearMoved), play("MoveSoftThing")})
                   .orWhen(!found(disk4),
                           {pickUp(disk4), set(disk4Found), set(diskFound4),
                            milestone("Computer Disk Found - #4")})
                   .otherwise({message(10062)})})
        .spot({415, 803, 340, 573},
              {when(!bearMoved, {set(bearMoved), play("MoveSoftThing")}, {message(10061)})})
        .spot(everywhere, {remark(10062)})
        .sight({556, 624, 482, 540}, "disk4");

    Room(4271).back(4246)
        .spot({548, 798, 290, 495}, {remark(15941)})
        .spot({0, 1280, 0, 715}, {remark(9985)});

    // One spot carries the box through its stages, and the order of the tests keeps them apart.
    // Unfixed, it needs the figure in hand, then sets musicboxFixed and drops the figure. Fixed,
    // the next tap sets musicboxStopped, pauses the music and starts the surge. Stopped, a tap
    // takes zodiacScorpio and calls mandatoryComplete; after that it gives 10056. As the token
    // cannot be taken before the box is stopped, found(zodiacScorpio) implies musicboxStopped.
    Room(4252, "the music box").back(4265)
        .overlay(29066, Centre{625.5, 313}, {383, 380}, musicboxFixed)
            .shows("box on the table")
        .overlay(21116, Centre{727.5, 256}, {589, 420}, musicboxStopped)
            .shows("box on the table, closed with zodiacScorpio")
        .overlay(21153, Centre{727.5, 256}, {589, 420}, musicboxStopped && found(zodiacScorpio))
        .spot({328, 673, 0, 200}, {go(4270)})
        .spot({803, 1053, 453, 618}, {remark(9750)})
        .spot({298, 440, 283, 428}, {remark(9750)})
        .spot({450, 785, 253, 560},
              {when(!musicboxStopped && !musicboxFixed,
                    {when(holding(musicboxFigure),
                          {set(musicboxFixed), play("MuffledPlacement"), drop(musicboxFigure)},
                          {when(terminalFound4, {message(10422)}, {message(10421)})})})
                   .orWhen(!musicboxStopped,
                           {play("CaseClose"), set(musicboxStopped), pauseMusic(),
                            surge({viewEffect("babyDarkening"), nextMusicLevel(),
                                   play("DeadChildrenAmbientExplosion"), objective(1734),
                                   message(11048)})})
                   .orWhen(found(zodiacScorpio), {message(10056)})
                   .otherwise({pickUp(zodiacScorpio), set(shape7Found), mandatoryComplete(),
                               objective(1755)})})
        .spot({0, 1280, 218, 720}, {remark(10036)}).censored({remark(9438)})
        .spot({0, 1280, 0, 228}, {remark(15939)})
        .sight({551, 621, 270, 340}, "zodiacScorpio");

    Room(4270).back(4252)
        .spot({580, 843, 285, 523}, {remark(9312)})
        .spot({0, 495, 443, 720}, {remark(15939)})
        .spot(everywhere, {remark(10048)});

    // The second argument of puzzleBlocks is the board's number. The boards open in turn: the
    // first needs nothing, this one needs babyBoardBigDone, and the third in 4249 needs both.
    // Before its turn this board only gives 10028.
    Room(4262, "the second block board").back(4268)
        .overlay(21138, Centre{647, 389}, {748, 526}, babyBoardBigDone && !babyBoardSmallDone)
            .shows("second board, train")
        .overlay(21152, Centre{644.5, 360}, {1271, 720}, babyBoardSmallDone)
            .shows("second board, train built")
        .spot(everywhere,
              {when(!babyBoardBigDone, {message(10028)})
                   .orWhen(!babyBoardSmallDone, {start(&Game::puzzleBlocks, 2)})
                   .otherwise({message(10909)})});

    Room(4257, "a close-up reached by the up arrow of the terminal view").back(4255)
        .spot({345, 873, 58, 465}, {remark(10047)})
        .spot(everywhere, {remark(10043)});

    // A tap on the terminal sets terminalFound4, so later redraws give 10540 or 10539, by
    // terminalFound3, and no longer 10442. optionalComplete runs if terminalFound3 and diskFound4
    // are both set at that tap.
    Room(4253, "terminal 4").up(4257).back(4255)
        .atRedraw({when(terminalFound4 && terminalFound3, {message(10540)})
                       .orWhen(terminalFound4 && !terminalFound3, {message(10539)})
                       .otherwise({message(10442)})})
        .spot({240, 1010, 0, 718},
              {set(terminalFound4), start(&Game::ShowTerminal, 4),
               when(terminalFound3 && diskFound4, {optionalComplete()})})
        .spot({0, 1280, 0, 715}, {remark(9911)});

    Room(4258).back(4246)
        .spot({593, 788, 338, 520}, {remark(9312)})
        .spot({0, 1280, 0, 715}, {remark(10014)});

    Room(4251, "a close view of the room").back(4246)
        .spot({545, 700, 373, 510}, {remark(15940)})
        .spot({293, 983, 213, 543}, {remark(10052)})
        .spot({0, 598, 0, 218}, {go(4271)})
        .spot({120, 1280, 195, 718}, {remark(10051)})
        .spot({0, 155, 373, 720}, {remark(15939)})
        .spot({5, 1280, 0, 438}, {remark(15939)})
        .sight(everywhere, "cradle from above");

    // Going back shuts the dresser, whichever drawer was open before the player came to the board.
    // The view starts puzzle 1 until babyBoardBigDone is set; after that 4254 gives 10908 itself
    // and no longer leads here.
    Room(4244, "the big block board, close up")
        .back(4254, {shutDresser()})
        .overlay(21118, Centre{683.5, 378}, {1061, 684}, babyBoardBigDone)
            .shows("first board, house built")
        .spot({0, 1280, 0, 715},
              {when(!babyBoardBigDone, {start(&Game::puzzleBlocks, 1)}, {message(10908)})});

    // Going back leaves babyCabDrawerOpen set, so 4268 still shows the drawer open and a tap on it
    // leads straight in again.
    Room(4267, "the cabinet's drawer").back(4268, {closeCabinet(babyCabCabOpen)})
        .spot({508, 993, 128, 403}, {remark(9689)})
        .spot({0, 1280, 0, 718}, {remark(10027)})
        .sight(everywhere, "lined drawer, pacifier");

    // Taking the figure changes the picture in two places, hence two overlays on one test. The
    // sights follow them: 21164 is 127 wide around 419.5, which gives 356 to 483, the range of the
    // wrapping paper, and the dancer's sight lies 4 inside 21165 on each side. The test is found
    // and not holding, because the figure is dropped again at the music box in 4252.
    Room(4245, "the inside of the cabinet").back(4268)
        .overlay(21164, Centre{419.5, 293.5}, {127, 133}, found(musicboxFigure))
            .shows("wrapping paper, creased")
        .overlay(21165, Centre{640, 393}, {80, 168}, found(musicboxFigure))
            .shows("lying dancer, gone")
        .spot({318, 780, 165, 528},
              {when(found(musicboxFigure), {message(10027)}, {pickUp(musicboxFigure)})})
        .spot({0, 1280, 0, 713}, {remark(10027)})
        .sight(everywhere, "lined drawer, velvet")
        .sight({356, 483, 227, 360}, "wrapping paper")
        .sight({604, 676, 313, 473}, "lying dancer");

    // Until both other boards are done, the middle gives the same 15939 as the border. Then it
    // starts puzzle 3, and once babyBoardTallDone is set, 4268 answers by itself and stops leading
    // here.
    Room(4249, "the tall block board").back(4268)
        .overlay(21110, Centre{653.5, 370.5}, {305, 533},
                 babyBoardBigDone && babyBoardSmallDone && !babyBoardTallDone)
            .shows("third board, rocket")
        .overlay(21143, Centre{702, 360}, {912, 720}, babyBoardTallDone)
            .shows("third board, rocket built")
        .spot({210, 1190, 0, 718},
              {when(!babyBoardSmallDone || !babyBoardBigDone, {message(15939)})
                   .orWhen(!babyBoardTallDone, {start(&Game::puzzleBlocks, 3)})
                   .otherwise({message(10910)})})
        .spot({0, 1280, 0, 718}, {remark(15939)});

    beginArea("baby hall");

    // The message spot cuts into the way on: uncensored, a tap at 700, 600 gives a message and one
    // at 700, 300 goes to 4247. In the censored form the whole middle leads on.
    Room(4256, "the hall, facing the elevator").left(4248).right(4248)
        .overlay(24610, Centre{746.5, 253.5}, {47, 51}, isMandatoryCompleted)
            .shows("call plate of the baby hall, on")
        .overlay(21166, Centre{667, 243}, {124, 238}, isMandatoryCompleted)
            .shows("elevator of the baby hall, open")
        .spot({543, 1038, 523, 720},
              {when(babySecondCutscenePlayed, {message(10373)}, {message(10065)})}).uncensoredOnly()
        .spot({325, 1163, 0, 718}, {go(4247)})
        .spot({0, 348, 0, 673}, {remark(9509)})
        .spot(everywhere, {remark(10048)});

    // 21148 can do without musicboxStopped, as the token comes only from the stopped box. The
    // overlay before it needs both tests, because it shows the closed box with the token still
    // there.
    Room(4248, "the hall, facing the room").left(4256).right(4256)
        .overlay(22684, Centre{665, 270}, {22, 18}, musicboxFixed)
            .shows("box on the table")
        .overlay(21130, Centre{660.5, 267}, {39, 30}, musicboxStopped && !found(zodiacScorpio))
            .shows("box on the table, closed with zodiacScorpio")
        .overlay(21148, Centre{660.5, 264.5}, {39, 25}, found(zodiacScorpio))
            .shows("box on the table, closed")
        .spot({358, 983, 0, 720}, {footsteps("Blood"), go(4246)}).censored({go(4246)})
        .spot({0, 1278, 0, 720}, {remark(15939)});

    // The pictures ask isMandatoryCompleted, while the tap asks for the steps behind it in 4252:
    // the stopped box and the found token. If one is missing, the button sounds and 15911 comes
    // instead of the move to 4072.
    Room(4247, "the elevator door at the end of the hall").left(4266).right(4266)
        .overlay(21133, Centre{627.5, 684}, {39, 8}, isMandatoryCompleted)
            .shows("elevator of the baby hall, open")
        .overlay(21132, Centre{680, 352.5}, {376, 645}, isMandatoryCompleted)
            .shows("elevator of the baby hall, open")
        .overlay(24611, Centre{917, 401.5}, {134, 137}, isMandatoryCompleted)
            .shows("call plate of the baby hall, on")
        .spot({318, 1020, 0, 720},
              {when(musicboxStopped && found(zodiacScorpio), {go(4072)},
                    {message(15911), play("ElevatorButtonUpDown")})})
        .spot({0, 1280, 0, 718}, {remark(10048)});

    // After the cutscene this message comes at each redraw, except in the censored form.
    Room(4266, "the end of the hall, facing away from the elevator").left(4247).right(4247)
        .atRedraw({when(babySecondCutscenePlayed, {message(10373)})}).uncensoredOnly()
        .spot({263, 1088, 0, 713}, {go(4248)})
        .spot({1080, 1280, 0, 450}, {remark(9509)})
        .spot(everywhere, {remark(9981)});
}
