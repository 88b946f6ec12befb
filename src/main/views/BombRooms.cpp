// The rooms with the ambulance and the bomb.
#include "main/flags/BombRooms.h"

#include "main/core/ItemList.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// The furthest stage is asked first: with the bomb finished and newspaper 6 found, the answer is
// 15947. Rooms 4278, 4283 and 4660 share this, so their words change together.
Action remarkOnBomb() {
    return when(bombCompleted, {message(15947)})
        .orWhen(newspaperFound6, {message(15948)})
        .otherwise({message(15946)});
}
// newspaperFound6 is asked before the language, so the Russian text 17823 serves only until
// newspaper 6 is found; after that 10423 comes in each language.
Action remarkOnBlackboard() {
    return when(newspaperFound6, {message(10423)})
        .orWhen(languageIs("ru"), {message(17823)})
        .otherwise({message(10116)});
}

// Resets the switches and lamps only. allPegsCorrect and allWiresCorrect keep what the puzzle left
// in them, so the wiring stays, but both switches must be thrown again from the first. Overlays
// that have to outlast this reset add bombCompleted to their test, as in 4283.
Action clearBombPanel() {
    return together({clear(&Game::bombSwitch1On), clear(&Game::bombLight1On),
                     clear(&Game::bombSwitch2On), clear(&Game::bombLight2On)});
}
// Serves the spots of 4660 while the panel is off. Through the reset, a lamp lit under the old
// wiring does not count for the new one.
Action openWiring() { return together({start(&Game::puzzleBomb), clearBombPanel()}); }
// The suitcase can be taken once; later calls do nothing. The move to 4278 leaves the opened view,
// which has no picture for a suitcase that is gone.
Action takeSuitcase() {
    return when(!found(bombSuitcase), {play("CaseClose"), pickUp(bombSuitcase), set(bombFound),
                                       objective(1747), go(4278), clearBombPanel()});
}

// The test keeps the closing sound from playing for a door that is already shut, so callers need
// not ask first.
Action shutAmbulance() {
    return when(ambulanceDoor, {clear(ambulanceDoor), play("AmbulanceDoorClose")});
}

}  // namespace

// clang-format off
// From the hallway door to the gate of the ambulance bay, and back. Where a change reaches beyond
// the frame of an overlay, a larger overlay lies beneath it.
static void addHalls() {
    // bombMessage counts three one-time messages that have to come in order: 0 to 1 here, 1 to 2
    // in the detonator room 4286, and 2 to 3 in 4274 when the loaded ambulance is shut by a tap. A
    // step taken out would hold back those after it. The overlays follow the story as well:
    // bombCompleted opens the gate, and the blast in 4294 sets bombDetonated and bombRoomStairway
    // together, whose pictures come later in the list and so lie on top.
    Room(4301, "place 1, facing into the rooms").left(4276).right(4276)
        .overlay(21219, Centre{674.5, 249}, {131, 106}, bombCompleted).shows("cellar gate, open")
        .overlay(21181, Centre{543, 226}, {74, 38}, bombRoomStairway).shows("glowing crack")
        .overlay(22529, Centre{629, 248}, {174, 170}, bombDetonated).shows("cellar gate, torn")
        .atRedraw({when(bombMessage == 0, {message(10098), add(bombMessage)}), remark(10098)})
        .spot({178, 798, 0, 720}, {go(4290)})
        .spot(everywhere, {remark(10098)});

    Room(4276, "facing the door to the hallway").left(4301).right(4301)
        .spot({440, 800, 83, 598}, {go(4277)})
        .spot({0, 1280, 0, 718}, {remark(9976)});

    // Leaving is more than a go: inBombRoom and hallway2DoorOpened are cleared, exitedBombRoom is
    // set and the music starts again. Another way out to the hallway would need the same steps.
    Room(4277, "the door to the hallway").back(4276)
        .spot({310, 970, 0, 720},
              {openCloseDoor(), go(4424), clear(inBombRoom), set(exitedBombRoom),
               clear(hallway2DoorOpened), restartMusic()})
        .spot(everywhere, {remark(10098)});

    // 4290, 4316 and 4306 are one place seen in three directions. Left runs through them in that
    // order and right runs the other way, so a changed neighbour has to be changed in both rooms.
    Room(4290).left(4316).right(4306)
        .overlay(21232, Centre{695, 218.5}, {148, 119}, bombCompleted).shows("cellar gate, open")
        .overlay(21226, Centre{542, 189}, {88, 44}, bombRoomStairway).shows("glowing crack")
        .overlay(22530, Centre{654.5, 228}, {101, 102}, bombDetonated).shows("cellar gate, torn")
        .spot({323, 898, 0, 718}, {go(4310)})
        .spot({0, 1280, 0, 718}, {remark(10100)});

    Room(4306, "place 2, facing the hallway door").left(4290).right(4316)
        .spot({335, 883, 0, 718}, {go(4276)})
        .spot({0, 363, 0, 720}, {remark(10111)})
        .spot({868, 1280, 0, 718}, {remark(10107)});

    Room(4310, "place 3, facing on").left(4314).right(4314)
        .overlay(21195, Centre{448.5, 187}, {187, 142}, bombCompleted).shows("cellar gate, open")
        .overlay(22531, Centre{410.5, 191.5}, {119, 101}, bombDetonated).shows("cellar gate, torn")
        .overlay(21223, Centre{200, 121}, {160, 78}, bombDetonated).shows("glowing crack")
        .spot({338, 898, 0, 720}, {go(4309)})
        .spot({888, 1280, 0, 720}, {remark(10111)})
        .spot({0, 348, 0, 720}, {remark(10098)});

    Room(4314, "place 3, facing back").left(4310).right(4310)
        .spot({245, 905, 0, 718}, {go(4306)})
        .spot({0, 260, 0, 720}, {remark(10111)})
        .spot({893, 1280, 203, 433}, {remark(10106)})
        .spot({898, 1280, 0, 718}, {remark(10107)});

    // The sliver 22533 belongs to the open gate and to the torn one, so it asks for either flag.
    // The torn pictures come later and lie over the open gate, whose flag stays set after the
    // blast.
    Room(4309, "place 4, facing on").left(4292).right(4291)
        .overlay(21194, Centre{627.5, 141.5}, {191, 155}, bombCompleted).shows("cellar gate, open")
        .overlay(22533, Centre{421.5, 229.5}, {11, 33}, bombCompleted || bombRoomStairway)
            .shows("cellar gate, open")
        .overlay(21220, Centre{183.5, 42}, {29, 60}, bombRoomStairway).shows("cellar gate, torn")
        .overlay(21221, Centre{629.5, 141}, {187, 156}, bombRoomStairway).shows("cellar gate, torn")
        .overlay(21222, Centre{367, 77}, {146, 74}, bombRoomStairway).shows("glowing crack")
        .spot({893, 1280, 0, 718}, {remark(10111)})
        .spot({508, 900, 0, 720}, {go(4281)})
        .spot({0, 518, 350, 720}, {go(4292)})
        .spot({0, 518, 0, 363}, {remark(10100)});

    Room(4291).right(4292)
        .spot({288, 768, 0, 720}, {go(4314)})
        .spot({828, 1053, 173, 343}, {remark(10106)})
        .spot({758, 1278, 0, 718}, {remark(10107)})
        .spot({0, 305, 0, 715}, {remark(10111)});

    Room(4281, "with the stairway once it is open").left(4304).right(4304)
        .overlay(21198, Centre{242, 151.5}, {350, 197}, bombCompleted).shows("cellar gate, open")
        .overlay(29405, Corner{0, 0}, {1280, 720}, bombDetonated).shows("cellar gate, torn")
        .overlay(21177, Centre{241, 156}, {348, 188}, bombRoomStairway).shows("glowing crack")
        .spot({458, 868, 0, 718}, {go(4300)})
        .spot({0, 465, 0, 333}, {remark(10100)})
        .spot({858, 1280, 0, 720}, {remark(10111)})
        .spot({0, 473, 330, 720}, {remark(10107)});

    Room(4304, "place 5, facing back").left(4281).right(4281)
        .spot({380, 883, 0, 720}, {go(4291)})
        .spot({0, 390, 0, 718}, {remark(10111)})
        .spot({868, 1280, 0, 713}, {remark(10107)});

    // Another ring of three views, with 4303 on the left and 4287 on the right. The lower left
    // spot leads to 4303 as well, so the suitcase can be reached without turning.
    Room(4300, "place 6, facing on").left(4303).right(4287)
        .overlay(21208, Centre{364.5, 122.5}, {593, 245}, bombCompleted).shows("cellar gate, open")
        .overlay(29410, Corner{0, 0}, {1280, 720}, bombDetonated).shows("cellar gate, torn")
        .overlay(22532, Centre{450, 210}, {900, 420}, bombRoomStairway).shows("cellar gate, torn")
        .overlay(21230, Centre{130, 58.5}, {28, 17}, bombRoomStairway).shows("cellar gate, torn")
        .spot({573, 1025, 0, 720}, {go(4305)})
        .spot({233, 585, 0, 263}, {when(bombDetonated, {message(15949)}, {message(10118)})})
        .spot({1013, 1280, 0, 718}, {remark(10111)})
        .spot({0, 235, 0, 268}, {remark(10107)})
        .spot({0, 593, 240, 720}, {go(4303)});

    Room(4287).left(4300).right(4303)
        .spot({343, 753, 0, 718}, {go(4304)})
        .spot({0, 348, 0, 718}, {remark(10111)})
        .spot({915, 1280, 0, 348}, {remark(10119)})
        .spot({743, 1280, 478, 720}, {go(4303)})
        .spot({738, 1280, 0, 503}, {remark(10100)});

    // The gate to the bay: until the bomb is finished, nothing here leads to 4297. Then a tap at
    // 700, 100 or at 200, 400 goes through, while one at 200, 100 falls in the second spot, which
    // lies across the other two and only gives a message: 10118, or 15949 after the blast.
    Room(4305, "place 7, facing the way on").left(4275).right(4275)
        .overlay(21243, Centre{640, 360}, {1280, 720}, bombCompleted).shows("cellar gate, open")
        .overlay(21244, Centre{640, 360}, {1280, 720}, bombDetonated).shows("cellar gate, torn")
        .spot({553, 1040, 0, 713},
              {when(bombCompleted || bombRoomStairway, {go(4297)}, {message(10107)})})
        .spot({163, 610, 0, 243},
              {when(bombDetonated, {message(15949)})
                   .orWhen(bombCompleted, {message(10118)})
                   .otherwise({message(10107)})})
        .spot({0, 608, 0, 588},
              {when(bombCompleted || bombRoomStairway, {go(4297)}, {message(10107)})})
        .spot(everywhere, {remark(10111)});

    Room(4275).left(4305).right(4305)
        .spot({350, 893, 0, 718}, {go(4287)})
        .spot({0, 368, 0, 715}, {remark(10111)})
        .spot({870, 1280, 0, 720}, {remark(10107)});
}

static void addDetonatorRoom() {
    Room(4316, "place 2, facing the detonator room").left(4306).right(4290)
        .overlay(29418, Corner{655, 320}, {155, 155}, bombDetonated)
            .shows("firing box on its table, pressed")
        .spot({355, 1080, 0, 720}, {go(4286)})
        .spot({0, 1280, 0, 718}, {remark(10100)});

    // Both steps at redraw happen once. The voice has its own flag; the message waits for
    // bombMessage to be 1, so 4301 must have been seen, and moves it on to 2 for the ambulance.
    Room(4286, "the detonator room").back(4316)
        .overlay(21176, Centre{657.5, 486}, {31, 18}, bombDetonated)
            .shows("firing box on its table, pressed")
        .atRedraw({when(!bombCreepyVoice1,
                        {set(bombCreepyVoice1), voice("he_is_all_alone", 15425)}),
                   when(bombMessage == 1, {message(10106), add(bombMessage)})})
        .spot({508, 923, 343, 720}, {go(4294)})
        .spot({208, 725, 200, 623}, {go(4289)})
        .spot(everywhere, {remark(10106)});

    // The button's answers follow the suitcase: 10104 before it is taken, 10785 while it has been
    // taken but not placed, the blast once bombPlaced is set, and 10105 afterwards. The blast asks
    // for bombPlaced only, not for a shut ambulance door. It sets bombDetonated, which changes the
    // pictures from the halls to the bay and opens the way on in 4307, and it is set before csBomb
    // starts. The crying in the second spot plays at the first tap only.
    Room(4294, "the detonator").leftShift(4289).back(4286)
        .overlay(21227, Centre{731.5, 585.5}, {31, 55}, bombDetonated)
            .shows("firing box on its table, pressed")
        .spot({645, 793, 520, 640},
              {when(bombPlaced && !bombDetonated,
                    {set(bombDetonated), objective(1748), set(bombRoomStairway),
                     play("lightSwitch"), start(&Game::csBomb)})
                   .orWhen(found(bombSuitcase) && !bombDetonated, {message(10785)})
                   .orWhen(bombDetonated, {message(10105)})
                   .otherwise({message(10104)})})
        .spot({455, 823, 210, 510},
              {when(!babyAudioPlayed, {set(babyAudioPlayed), play("BabyCryingDisturbing")}),
               remark(10105)})
        .spot({0, 355, 90, 720}, {go(4289)})
        .spot({0, 1050, 68, 720}, {remark(10106)})
        .spot(everywhere, {remark(10107)});

    Room(4289, "the detonator room, turned").rightShift(4294).back(4286)
        .overlay(29454, Corner{1146, 327}, {134, 192}, bombDetonated)
            .shows("firing box on its table, pressed")
        .spot({223, 1023, 165, 720}, {remark(10376)})
        .spot({1018, 1280, 163, 718}, {go(4294)})
        .spot({3, 1280, 0, 720}, {remark(10107)});
}

static void addBlackboard() {
    Room(4292).left(4291).right(4309)
        .spot({305, 975, 0, 713}, {go(4288)})
        .spot(everywhere, {remark(10107)});

    // Two voices are shared with the suitcase view 4278, and whichever view comes first gets the
    // first voice. Seen here first, bombCreepyVoice2 and bombCreepyVoice2AtBlackboard are set;
    // coming back here stays silent, as that flag bars the second voice, and 4278 then plays it.
    // The other order works the same way through bombCreepyVoice2AtBomb. A change to one chain
    // needs the same change in the other.
    Room(4288, "the blackboard").back(4292)
        .atRedraw({when(!bombCreepyVoice2,
                        {set(bombCreepyVoice2), voice("he_lusts_for_flesh", 15423),
                         set(bombCreepyVoice2AtBlackboard)})
                       .orWhen(!bombCreepyVoice3 && !bombCreepyVoice2AtBlackboard,
                               {set(bombCreepyVoice3), voice("give_him_what_he_wants", 15424)}),
                   remark(10115)})
        .spot({55, 410, 180, 490}, {go(4280)})
        .spot({405, 853, 180, 498}, {go(4313)})
        .spot({850, 1135, 185, 495}, {go(4279)})
        .spot(everywhere, {remark(10115)});

    // The three close views stand in a row, 4280, 4313, 4279, and each shift has its counterpart
    // in the neighbour. The spot at the side towards the middle does the same as the shift, and
    // back from each leads to 4288.
    Room(4280, "the left-hand part of the blackboard").rightShift(4313).back(4288)
        .spot({320, 988, 68, 693}, {remark(10024)})
        .spot({988, 1280, 0, 720}, {go(4313)})
        .spot({0, 1000, 0, 718}, {remark(10107)});

    Room(4313, "close view of the middle of the blackboard").leftShift(4280).rightShift(4279)
        .back(4288)
        .atRedraw({remarkOnBlackboard()})
        .spot(everywhere, {remarkOnBlackboard()});

    Room(4279, "the right-hand part of the blackboard").leftShift(4313).back(4288)
        .spot({245, 898, 0, 720}, {remark(10024)})
        .spot({0, 278, 0, 715}, {go(4313)})
        .spot({880, 1280, 0, 720}, {remark(10107)});
}

static void addBomb() {
    // Two small overlays take the suitcase out of the picture. They ask found, not holding, since
    // the suitcase is dropped again when it is put in the ambulance and must not reappear on its
    // table.
    Room(4303, "place 6, facing the bomb suitcase").left(4287).right(4300)
        .overlay(21210, Centre{1109, 15}, {36, 16}, bombRoomStairway).shows("glowing crack")
        .overlay(21211, Centre{1226, 25}, {108, 50}, bombRoomStairway).shows("glowing crack")
        .overlay(29407, Corner{644, 134}, {64, 52}, found(bombSuitcase))
        .overlay(21193, Centre{668, 211}, {36, 16}, found(bombSuitcase))
        .spot({345, 945, 0, 718}, {go(4278)})
        .spot({0, 1280, 0, 715}, {remark(10100)})
        .sight({649, 703, 142, 184}, "bombSuitcase");

    // Until bombCompleted is set, a tap on the suitcase opens it in 4283; afterwards it takes the
    // bomb away, once. This spot shares a corner with the one for the newspaper and comes first,
    // so 560, 400 opens the suitcase while 400, 500 goes to 4318. bombFound is first set in 4283,
    // so before the suitcase has been opened the surroundings give 9710. The voices at redraw are
    // the other half of the pair described in 4288.
    Room(4278, "the bomb suitcase on its table").back(4303)
        .overlay(22580, Centre{640, 360}, {1280, 720}, found(bombSuitcase))
        .atRedraw({when(!bombCreepyVoice2,
                        {set(bombCreepyVoice2), voice("he_lusts_for_flesh", 15423),
                         set(bombCreepyVoice2AtBomb)})
                       .orWhen(!bombCreepyVoice3 && !bombCreepyVoice2AtBomb,
                               {set(bombCreepyVoice3), voice("give_him_what_he_wants", 15424)})})
        .spot({530, 913, 125, 438},
              {when(!bombCompleted, {go(4283), play("CaseOpen")})
                   .orWhen(!found(bombSuitcase),
                           {pickUp(bombSuitcase), set(bombFound), objective(1747)})
                   .otherwise({message(9486)})})
        .spot({353, 603, 350, 550}, {go(4318)})
        .spot({130, 1118, 80, 720}, {when(bombFound, {remarkOnBomb()}, {message(9710)})})
        .spot(everywhere, {remark(10107)})
        .sight({545, 905, 130, 450}, "bombSuitcase");

    // The newspaper's spot comes first and wins where it overlaps the suitcase: 850, 400 opens the
    // newspaper, 1000, 400 works the suitcase just as in 4278. Setting newspaperFound6 here also
    // changes the remarks at the bomb, the blackboard and the ambulance. The suitcase's sight runs
    // to 1720 and starts at -120, since it describes the whole object, of which the screen shows a
    // part.
    Room(4318, "close view of the closed bomb suitcase with newspaper 6").back(4278)
        .overlay(22581, Centre{640, 360}, {1280, 720}, found(bombSuitcase))
        .atRedraw({when(!newspaperFound6, {message(15959)})
                       .orWhen(disk4Read, {message(10556)})
                       .otherwise({message(10555)})})
        .spot({338, 925, 150, 663}, {set(newspaperFound6), start(&Game::ShowNewspaper, 6)})
        .spot({778, 1280, 0, 630},
              {when(!bombCompleted, {go(4283), play("CaseOpen")})
                   .orWhen(!found(bombSuitcase),
                           {pickUp(bombSuitcase), set(bombFound), objective(1747)})
                   .otherwise({message(9486)})})
        .spot({245, 1280, 0, 720},
              {when(!bombFound, {message(9710)})
                   .orWhen(newspaperFound6, {message(15948)})
                   .otherwise({message(15946)})})
        .spot({0, 275, 0, 720}, {remark(10107)})
        .sight({345, 920, 152, 660}, "newspaper 6")
        .sight({800, 1720, -120, 560}, "bombSuitcase");

    beginArea("opened suitcase");

    // The tests with bombCompleted keep switches and lamps in the picture after clearBombPanel has
    // reset them. The overlays for the missing panel come last, to cover both. With the panel on,
    // a tap at 400, 300 goes to the close view 4660 and one at 550, 200 takes the panel off; with
    // it off, both start the wiring puzzle, and with the bomb finished, both take the suitcase.
    // Going back puts the panel on again. The redraw sets bombFound, with its objective, the first
    // time only.
    Room(4283, "the opened suitcase").back(4278, {play("CaseClose"), clear(bombPanelRemoved)})
        .overlay(21242, Centre{770, 314}, {300, 214}, bombCompleted).shows("opened bomb, running")
        .overlay(21235, Centre{423, 325.5}, {30, 35}, isTrue(&Game::bombSwitch1On) || bombCompleted)
            .shows("opened bomb, first switch")
        .overlay(21179, Centre{426.5, 310.5}, {37, 65}, isTrue(&Game::bombLight1On) || bombCompleted)
            .shows("opened bomb, first lamp")
        .overlay(21229, Centre{464, 326}, {28, 34}, isTrue(&Game::bombSwitch2On) || bombCompleted)
            .shows("opened bomb, second switch")
        .overlay(21205, Centre{470.5, 290.5}, {27, 23}, isTrue(&Game::bombLight2On) || bombCompleted)
            .shows("opened bomb, both lamps")
        .overlay(21206, Centre{464, 326.5}, {28, 33}, isTrue(&Game::bombLight2On) || bombCompleted)
            .shows("opened bomb, both lamps")
        .overlay(30951, Corner{380, 388}, {192, 40}, isTrue(&Game::allWiresCorrect) || bombCompleted)
            .shows("opened bomb, wired")
        // Takes away the panel's edges, too: the next overlay is a few pixels too narrow for them.
        .overlay(30803, Corner{328, 163}, {295, 276}, bombPanelRemoved)
            .shows("opened bomb, panel off")
        .overlay(21218, Centre{475.5, 301}, {279, 260}, bombPanelRemoved)
            .shows("opened bomb, panel off")
        .overlay(29455, Centre{475.5, 301}, {279, 260},
                 bombPanelRemoved && isTrue(&Game::allWiresCorrect))
            .shows("opened bomb, panel off, wired")
        .atRedraw({when(!bombFound, {objective(1746), set(bombFound)}), remarkOnBomb()})
        .spot({0, 150, 110, 545}, {when(!found(bombSuitcase), {play("CaseClose"), go(4318)})})
        .spot({383, 495, 268, 378},
              {when(bombCompleted, {takeSuitcase()})
                   .orWhen(!bombPanelRemoved, {go(4660)})
                   .otherwise({start(&Game::puzzleBomb), clearBombPanel()})})
        .spot({378, 613, 165, 410},
              {when(bombCompleted, {takeSuitcase()})
                   .orWhen(!bombPanelRemoved,
                           {play("lightSwitch"), set(bombPanelRemoved), clearBombPanel()})
                   .otherwise({start(&Game::puzzleBomb)})})
        .spot({148, 1045, 0, 705}, {when(bombCompleted, {takeSuitcase()})})
        .spot({0, 1278, 0, 720}, {remarkOnBomb()})
        .sight({-76, 104, 130, 470}, "newspaper 6");

    // The switches have to be thrown in order. The first lights its lamp only if allPegsCorrect
    // holds; the second answers 11067 until that lamp is on, and then needs allWiresCorrect. With
    // the pegs right and a wire wrong, the first lamp lights, the second switch moves, and 10687
    // comes. Any tap that takes the panel off or opens the wiring clears it all, so a new attempt
    // begins at the first switch. With everything right the second switch sets bombCompleted,
    // which opens the gate in the halls. A switch that is on stays on, and its sound does not
    // repeat.
    Room(4660, "the bomb panel").back(4283)
        .overlay(22724, Centre{501, 489.5}, {54, 81}, isTrue(&Game::bombSwitch1On))
            .shows("opened bomb, first switch")
        .overlay(22726, Centre{510.5, 400.5}, {55, 51}, isTrue(&Game::bombLight1On))
            .shows("opened bomb, first lamp")
        .overlay(22728, Centre{593.5, 489.5}, {49, 81}, isTrue(&Game::bombSwitch2On))
            .shows("opened bomb, second switch")
        .overlay(22721, Centre{597, 400.5}, {54, 51}, isTrue(&Game::bombLight2On))
            .shows("opened bomb, both lamps")
        .overlay(30952, Corner{404, 636}, {432, 64}, isTrue(&Game::allWiresCorrect) || bombCompleted)
            .shows("opened bomb, wired")
        .overlay(22730, Centre{640.5, 284.5}, {279, 75}, bombCompleted)
            .shows("opened bomb, running")
        .overlay(22733, Centre{1104.5, 406.5}, {225, 219}, bombCompleted)
            .shows("opened bomb, running")
        .overlay(22723, Centre{640, 419}, {1280, 602}, bombPanelRemoved)
            .shows("opened bomb, panel off")
        .overlay(29456, Centre{640, 419}, {1280, 602},
                 bombPanelRemoved && isTrue(&Game::allWiresCorrect))
            .shows("opened bomb, panel off, wired")
        .spot({458, 543, 430, 560},
              {when(bombPanelRemoved, {openWiring()},
                    {when(!isTrue(&Game::bombSwitch1On),
                          {set(&Game::bombSwitch1On), play("lightSwitch")}),
                     when(isTrue(&Game::allPegsCorrect),
                          {when(!isTrue(&Game::bombLight1On),
                                {set(&Game::bombLight1On), play("BeepEchoy")}),
                           message(11066)},
                          {message(10687)})})})
        .spot({555, 630, 433, 558},
              {when(bombPanelRemoved, {openWiring()})
                   .orWhen(!isTrue(&Game::bombLight1On), {message(11067)})
                   .otherwise({when(!isTrue(&Game::bombSwitch2On),
                                    {set(&Game::bombSwitch2On), play("lightSwitch")}),
                               when(isTrue(&Game::allWiresCorrect),
                                    {set(&Game::bombLight2On), play("BeepEchoy"),
                                     play("BombPowerOn"), set(bombCompleted),
                                     clear(bombPanelRemoved),
                                     overviewFade(4300, 4283, {bombCompleted}),
                                     milestone("Puzzle Completed - Bomb")},
                                    {message(10687)})})})
        .spot({405, 878, 193, 670},
              {when(bombPanelRemoved, {openWiring()},
                    {set(bombPanelRemoved), play("lightSwitch"), clearBombPanel()})})
        .spot(everywhere, {remarkOnBomb()});
}

static void addBay() {
    // The whole-screen picture after the blast comes last, over the stretcher and the arch. The
    // stretcher's spot changes its words with newspaperFound6, as do 4284 and 4302 behind the
    // arch.
    Room(4297, "place 8, facing on").left(4298).right(4298)
        .overlay(21344, Centre{135.5, 479}, {271, 134}, bombCompleted)
            .shows("stretcher of the garage")
        .overlay(21324, Centre{678.5, 218}, {77, 24}, bombDetonated).shows("walled arch, open")
        .overlay(29408, Corner{0, 0}, {1280, 720}, bombDetonated).shows("stolen ambulance, burnt")
        .spot({278, 1058, 0, 715}, {go(4295)})
        .spot({0, 303, 298, 620}, {when(newspaperFound6, {message(10126)}, {message(15945)})})
        .spot({0, 1280, 0, 718}, {remark(10107)})
        .sight({115, 288, 404, 551}, "stretcher of the garage, bare");

    Room(4298, "place 8, facing back").left(4297).right(4297)
        .spot({268, 1053, 208, 715}, {go(4275)})
        .spot({3, 1280, 0, 455}, {remark(10111)})
        .spot({0, 1280, 410, 715}, {remark(10100)});

    Room(4295).left(4308).right(4308)
        .overlay(21301, Centre{602.5, 194}, {135, 80}, bombDetonated).shows("walled arch, open")
        .overlay(29452, Corner{0, 0}, {1280, 720}, bombDetonated).shows("stolen ambulance, burnt")
        .spot({215, 1093, 0, 718}, {go(4307)})
        .spot(everywhere, {remark(10107)});

    Room(4308, "place 9, facing back").left(4295).right(4295)
        .overlay(29426, Corner{0, 0}, {1280, 720}, bombDetonated).shows("stolen ambulance, burnt")
        .spot({250, 463, 215, 605}, {remark(10127)})
        .spot({455, 1003, 0, 720}, {go(4298)})
        .spot(everywhere, {remark(10107)});

    // The second barrier, after the gate in 4305: the way to 4299 opens only with bombDetonated,
    // and until then the middle gives the same 10107 as the rest. Left leads to 4315 and right to
    // 4285, which faces the ambulance.
    Room(4307, "place 10, facing the way on").left(4315).right(4285)
        .overlay(21345, Centre{649, 287.5}, {488, 575}, bombDetonated).shows("walled arch, open")
        .overlay(29453, Corner{0, 0}, {1280, 720}, bombDetonated).shows("stolen ambulance, burnt")
        .spot({343, 980, 0, 715}, {when(bombDetonated, {go(4299)}, {message(10107)})})
        .spot(everywhere, {remark(10107)});

    Room(4315, "place 10, facing back").left(4285).right(4307)
        .overlay(29427, Corner{0, 0}, {1280, 720}, bombDetonated).shows("stolen ambulance, burnt")
        .spot({370, 1280, 0, 713}, {go(4308)})
        .spot({0, 393, 0, 718}, {remark(10107)});

    // A tap anywhere goes on to 4274, before and after the blast; what can be done with the
    // ambulance is decided there.
    Room(4285, "facing the ambulance").left(4307).right(4315)
        .overlay(29419, Corner{0, 0}, {1280, 720}, bombDetonated)
            .shows("stolen ambulance, burnt")
        .overlay(22422, Centre{613, 199}, {438, 238}, bombDetonated || !bombCompleted)
            .shows("stolen ambulance, burnt")
        .atRedraw({when(!bombDetonated, {message(10118)})})
        .spot(everywhere, {go(4274)});

    // The back door's spot runs by order of tests. Before bombFound it does nothing. With the
    // suitcase in hand, the first tap opens the door, the second loads the bomb and sets
    // bombPlaced, and the third shuts the door, with 10130 if bombMessage is 2. After the blast it
    // only gives 15949. The ways back and to the terminal shut the door too, but leave bombMessage
    // alone. The burnt picture covers door and load, and the one for the taken disk comes after
    // it, so that it shows.
    Room(4274, "the ambulance, with its back door").back(4285, {shutAmbulance()})
        .overlay(21184, Centre{377.5, 340.5}, {203, 483}, ambulanceDoor)
            .shows("stolen ambulance, open")
        .overlay(21187, Centre{413, 646.5}, {60, 45}, ambulanceDoor).shows("stolen ambulance, open")
        .overlay(22796, Centre{443, 454}, {84, 126}, bombPlaced && ambulanceDoor)
            .shows("stolen ambulance, open and loaded")
        .overlay(22421, Centre{640, 360}, {1280, 720}, bombDetonated || !bombCompleted)
            .shows("stolen ambulance, burnt with disk5")
        .overlay(21245, Centre{564, 579}, {282, 196}, found(disk5))
        .spot({983, 1280, 0, 720}, {shutAmbulance(), go(4293)})
        .spot({475, 688, 500, 688},
              {when(bombDetonated, {when(!found(disk5), {go(4312)}, {message(15949)})})
                   .orWhen(newspaperFound6, {message(15951)})
                   .orWhen(newspaperFound3, {message(15950)})
                   .otherwise({message(10130)})})
        .spot({290, 473, 140, 545},
              {when(bombDetonated, {message(15949)})
                   .orWhen(!bombFound, {})
                   .orWhen(!ambulanceDoor, {set(ambulanceDoor), play("AmbulanceDoorOpen")})
                   .orWhen(bombPlaced,
                           {shutAmbulance(),
                            when(bombMessage == 2, {message(10130), add(bombMessage)})})
                   .orWhen(holding(bombSuitcase),
                           {play("BombInAmbulance"), set(bombPlaced), drop(bombSuitcase)})
                   .otherwise({shutAmbulance()})})
        .spot(everywhere,
              {when(bombDetonated, {message(15949)})
                   .orWhen(newspaperFound6, {message(15951)})
                   .orWhen(newspaperFound3, {message(15950)})
                   .otherwise({message(10130)})})
        .sight({583, 607, 647, 671}, "disk5");

    // Taking the disk and using terminal 5 in 4293 can come in either order. Each sets its own
    // flag and asks for the other's, so optionalComplete runs at whichever comes second.
    Room(4312, "close view of disk 5, from the ambulance view").back(4274)
        .overlay(21217, Centre{634.5, 371}, {143, 132}, found(disk5))
        .spot({445, 828, 195, 560},
              {when(found(disk5), {message(15949)},
                    {pickUp(disk5), set(disk5Found), set(diskFound5),
                     milestone("Computer Disk Found - #5"),
                     when(terminalFound5, {optionalComplete()})})})
        .spot(everywhere, {remark(15949)})
        .sight(everywhere, "ashes")
        .sight({577, 693, 320, 423}, "disk5");

    // The first redraws give 11027, until a tap has set terminalFound5; later ones give 10542 if
    // terminal 2 or 3 has been found too, else 10541. The test on diskFound5 is the counterpart of
    // the one in 4312.
    Room(4293, "terminal 5, beside the ambulance").back(4274)
        .overlay(29425, Corner{0, 0}, {1280, 720}, bombDetonated).shows("stolen ambulance, burnt")
        .atRedraw({when(terminalFound5,
                        {when(terminalFound2 || terminalFound3, {message(10542)},
                              {message(10541)})},
                        {message(11027)})})
        .spot({475, 875, 0, 600},
              {set(terminalFound5), start(&Game::ShowTerminal, 5),
               when(diskFound5, {optionalComplete()})})
        .spot({0, 1280, 0, 718}, {remark(11027)});
}

// The part that the blast has opened up.
static void addBehindTheBay() {
    // These rooms are entered from 4307, which asks for bombDetonated, so none of them tests it
    // again. The way back runs through 4296 to 4315.
    Room(4299, "place 11, facing on").left(4296).right(4296)
        .spot({265, 1103, 0, 718}, {go(4282)})
        .spot(everywhere, {remark(10107)});

    Room(4296).left(4299).right(4299)
        .spot({225, 963, 0, 720}, {go(4315)})
        .spot({915, 1280, 0, 720}, {remark(10100)})
        .spot({0, 240, 0, 718}, {remark(10107)})
        .sight(everywhere, "stolen ambulance, burnt");

    Room(4282).left(4284).right(4284)
        .spot({295, 1175, 0, 718}, {go(4311)})
        .spot(everywhere, {remark(10107)});

    Room(4284).left(4282).right(4282)
        .spot({1053, 1280, 353, 630}, {when(newspaperFound6, {message(10126)}, {message(15945)})})
        .spot({313, 1135, 0, 718}, {go(4296)})
        .spot(everywhere, {remark(10107)})
        .sight(everywhere, "stolen ambulance, burnt");

    // The token's overlay and the one in 4317 ask the same found, so it is gone from both views at
    // once.
    Room(4311, "place 13, facing the Capricorn token").left(4302).right(4302)
        .overlay(22527, Centre{652.5, 401.5}, {47, 43}, found(zodiacCapricorn))
        .spot({268, 983, 0, 718}, {go(4317)})
        .spot({0, 1280, 0, 718}, {remark(10129)})
        .sight({637, 669, 393, 410}, "zodiacCapricorn");

    Room(4302, "place 13, facing back").left(4311).right(4311)
        .spot({1020, 1280, 0, 720}, {when(newspaperFound6, {message(10126)}, {message(15945)})})
        .spot({0, 360, 0, 720}, {remark(10127)})
        .spot({343, 1028, 0, 720}, {go(4284)})
        .sight(everywhere, "stolen ambulance, burnt");

    // The token is taken once; after that the spot gives 10027. Taking it sets shape10Found and
    // calls mandatoryComplete, as zodiacScorpio does in the baby room.
    Room(4317, "close view of the Capricorn token").back(4311)
        .overlay(21197, Centre{721, 472.5}, {100, 105}, found(zodiacCapricorn))
        .spot({625, 795, 388, 553},
              {when(found(zodiacCapricorn), {message(10027)},
                    {pickUp(zodiacCapricorn), set(shape10Found), mandatoryComplete(),
                     objective(1693)})})
        .spot({0, 1280, 0, 715}, {remark(10133)})
        .sight({672, 770, 446, 499}, "zodiacCapricorn");
}

// The order of the calls matters, because an area's name holds for the rooms added after it.
// addBomb begins the area of the opened suitcase at its end, so it has to come last among the bomb
// rooms, and the ambulance bay needs its own beginArea before addBay.
void addBombRooms() {
    beginArea("bomb rooms");
    addHalls();
    addDetonatorRoom();
    addBlackboard();
    addBomb();
    beginArea("ambulance bay");
    addBay();
    addBehindTheBay();
}
