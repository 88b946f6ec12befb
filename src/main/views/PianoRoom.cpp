// The piano room.
#include "main/core/ItemList.h"
#include "main/flags/BombRooms.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// What Zevoda concludes from the last reports.
Action simulationRemark(int known) {
    // The second case sets zevodaKnowsIsSimulation, so 16100 is given once and later calls give
    // the caller's own message. 4375 passes 16099 and 4379 passes 16102, and they share the flag:
    // if the conclusion is drawn at one, the other goes straight to its known message.
    return when(zevodaKnowsIsSimulation, {message(known)})
        .orWhen(zevodaKnowsMomRecruitedHer, {message(16100), set(zevodaKnowsIsSimulation)})
        .otherwise({message(16101)});
}
// This builds a Condition for the rules rather than answering at once. 4379 tests it after setting
// newspaperFound8, so the paper just opened is counted.
Condition allNewspapersFound() {
    return newspaperFound1 && newspaperFound2 && newspaperFound3 && newspaperFound4 &&
           newspaperFound5 && newspaperFound6 && newspaperFound7 && newspaperFound8;
}

// Each key below the lamps plays its round, once the round before it is done.
Action playRound(int round) {
    // Round 3, for example, needs pianoRoofMoved to be at least 2; below that the key only gives
    // 11059. A finished round can be played again, since a higher number passes too. While a
    // sequence runs the key does nothing, and with all lights on it only gives 11060.
    return when(pianoAllLightsOn, {message(11060)})
        .orWhen(!isTrue(&Game::isPianoRunning),
                {when(pianoRoofMoved >= round - 1, {start(&Game::PlaySequence, round)},
                      {message(11059)})});
}
// The caller passes the lamps to look at as a Condition. As with the keys, taps are ignored while
// a sequence runs, unless all lights are on.
Action remarkOnLamps(Condition isLit) {
    return when(pianoAllLightsOn, {message(11060)})
        .orWhen(!isTrue(&Game::isPianoRunning), {when(isLit, {message(10226)}, {message(10656)})});
}

}  // namespace

// clang-format off
void addPianoRoom() {
    // Four views, 4391, 4376, 4389 and 4387, form a ring by left and right, and up from any of
    // them leads to the roof in 4396. The keys in 4387 and the puzzle in 4372 are the two tasks;
    // pianoRoofMoved carries the progress that the pictures, the keys and the roof all read.
    beginArea("piano room");

    // The slats replace each other while the keys add up. At pianoRoofMoved 2 the picture for two
    // slats shows alone, but the second and third keys both show. From 3 on, the slats look the
    // same from here.
    Room(4397).left(4386).right(4386)
        .overlay(21417, Centre{643.5, 70.5}, {271, 55}, pianoRoofMoved == 1)
            .shows("slats of the room, one")
        .overlay(21367, Centre{643.5, 69.5}, {271, 57}, pianoRoofMoved == 2)
            .shows("slats of the room, two")
        .overlay(21352, Centre{643.5, 69.5}, {271, 57}, pianoRoofMoved >= 3)
            .shows("slats of the room, three")
        .overlay(21408, Centre{387.5, 273}, {223, 324}, pianoAllLightsOn)
            .shows("song lamps, all")
        .overlay(22849, Centre{519, 313}, {26, 40}, pianoRoofMoved >= 1)
            .shows("song keys, two")
        .overlay(22850, Centre{522.5, 311}, {25, 44}, pianoRoofMoved >= 2)
            .shows("song keys, three")
        .overlay(22851, Centre{526, 307.5}, {32, 51}, pianoRoofMoved >= 3)
            .shows("song keys, four")
        .overlay(22852, Centre{531.5, 304}, {37, 58}, pianoRoofMoved >= 4)
            .shows("song keys, five")
        .atRedraw({remark(17769)})
        .spot(everywhere, {go(4391)});

    // As in the operating rooms, the picture and the way out have separate flags. Picking up
    // zodiacPisces on the roof sets shape12Found, which opens the way to 4072, and calls
    // mandatoryComplete() in the same action.
    Room(4386).left(4397).right(4397)
        .overlay(22643, Centre{692.5, 360}, {749, 720}, isMandatoryCompleted)
            .shows("elevator of the room, open")
        .spot({193, 1070, 0, 718},
              {when(shape12Found, {go(4072)}, {message(9476), play("ElevatorButtonUpDown")})})
        .spot({0, 1280, 0, 718}, {remark(10028)});

    Room(4391).left(4387).right(4376).up(4396)
        .spot({818, 1150, 448, 615}, {go(4401)})
        .spot({350, 1018, 180, 543}, {go(4381)})
        .spot(everywhere, {remark(9467)});

    // The five keys lie inside the wide lamp spots and so come first. Their rounds run from 1 to 5
    // across the view. The first doesn't use playRound(): no round precedes it, and it also sets
    // pianoButton and songButtonPushed. Yellow, turquoise and purple don't follow pianoAllLightsOn
    // themselves; the two wide side pictures do.
    Room(4387).left(4389).right(4391).up(4396)
        .overlay(22716, Centre{640, 304}, {470, 536},
                 isTrue(&Game::pianoGreenLight) || pianoAllLightsOn)
            .shows("song lamps, green")
        .overlay(21348, Centre{257, 360.5}, {128, 271},
                 isTrue(&Game::pianoBlueLight) || pianoAllLightsOn)
            .shows("song lamps, blue")
        .overlay(22712, Centre{123, 363.5}, {196, 467},
                 isTrue(&Game::pianoOrangeLight) || pianoAllLightsOn)
            .shows("song lamps, orange")
        .overlay(22713, Centre{244, 318.5}, {214, 535}, isTrue(&Game::pianoYellowLight))
            .shows("song lamps, yellow")
        .overlay(21390, Centre{1042, 405.5}, {118, 327},
                 isTrue(&Game::pianoRedLight) || pianoAllLightsOn)
            .shows("song lamps, red")
        .overlay(22717, Centre{1050.5, 324}, {191, 496}, isTrue(&Game::pianoTurquoiseLight))
            .shows("song lamps, turquoise")
        .overlay(22715, Centre{1168, 353}, {196, 460}, isTrue(&Game::pianoPurpleLight))
            .shows("song lamps, purple")
        .overlay(25025, Centre{1103, 329.5}, {354, 485}, pianoAllLightsOn)
            .shows("song lamps, right")
        .overlay(21394, Centre{188.5, 372.5}, {265, 399}, pianoAllLightsOn)
            .shows("song lamps, left")
        .overlay(22705, Centre{534, 604}, {26, 22}, pianoRoofMoved >= 1)
            .shows("song keys, two")
        .overlay(22706, Centre{677.5, 601.5}, {25, 19}, pianoRoofMoved >= 2)
            .shows("song keys, three")
        .overlay(22709, Centre{831, 604.5}, {26, 25}, pianoRoofMoved >= 3)
            .shows("song keys, four")
        .overlay(22704, Centre{985.5, 601}, {19, 20}, pianoRoofMoved >= 4)
            .shows("song keys, five")
        .spot({328, 443, 548, 638},
              {when(pianoAllLightsOn, {message(11060)})
                   .orWhen(!isTrue(&Game::isPianoRunning),
                           {set(pianoButton), set(songButtonPushed),
                            start(&Game::PlaySequence, 1)})})
        .spot({483, 570, 555, 643}, {playRound(2)})
        .spot({630, 715, 545, 638}, {playRound(3)})
        .spot({778, 870, 550, 643}, {playRound(4)})
        .spot({930, 1015, 538, 643}, {playRound(5)})
        .spot({0, 370, 0, 720},
              {remarkOnLamps(isTrue(&Game::pianoBlueLight) || isTrue(&Game::pianoPurpleLight) ||
                             isTrue(&Game::pianoYellowLight))})
        .spot({368, 923, 0, 720}, {remarkOnLamps(isTrue(&Game::pianoGreenLight))})
        .spot({918, 1280, 0, 720},
              {remarkOnLamps(isTrue(&Game::pianoBlueLight) || isTrue(&Game::pianoPurpleLight) ||
                             isTrue(&Game::pianoYellowLight))});

    // The way up, the full width down to 100, is offered as a spot as well as by the up direction.
    // The last spot covers what the others leave.
    Room(4376).left(4391).right(4389).up(4396)
        .spot({370, 920, 168, 598}, {go(4372)})
        .spot({1075, 1280, 443, 718}, {go(4380)})
        .spot({0, 1280, 0, 100}, {go(4396)})
        .spot({145, 390, 478, 688}, {go(4401)})
        .spot({0, 175, 418, 720}, {go(4391)})
        .spot({0, 1280, 98, 720}, {when(!pianoPuzzleComplete, {message(9523)}, {message(11048)})});

    beginArea("roof of the piano room");
    // The pictures change one for one as pianoRoofMoved goes from 1 to 6. After the pickup the
    // picture for six still matches, so the one without zodiacPisces has to come last to cover it.
    // The token can be taken only from 6 on, and only once. At 5 a tap anywhere sets
    // pianoHelperMessageSeen, which makes 4372 give 17784 until the puzzle is complete.
    Room(4396).back(4387)
        .overlay(21357, Centre{640, 284.5}, {1280, 569}, pianoRoofMoved == 1)
            .shows("roof slats, one")
        .overlay(21425, Centre{640, 284.5}, {1280, 569}, pianoRoofMoved == 2)
            .shows("roof slats, two")
        .overlay(21356, Centre{640, 284.5}, {1280, 569}, pianoRoofMoved == 3)
            .shows("roof slats, three")
        .overlay(21402, Centre{640, 284.5}, {1280, 569}, pianoRoofMoved == 4)
            .shows("roof slats, four")
        .overlay(21391, Centre{640, 284.5}, {1280, 569}, pianoRoofMoved == 5)
            .shows("roof slats, five")
        .overlay(29067, Centre{640, 284.5}, {1280, 569}, pianoRoofMoved == 6)
            .shows("roof slats, six with zodiacPisces")
        .overlay(21401, Centre{640, 284.5}, {1280, 569}, found(zodiacPisces))
        .spot({785, 928, 360, 480},
              {when(pianoRoofMoved >= 6 && !found(zodiacPisces),
                    {pickUp(zodiacPisces), set(shape12Found), mandatoryComplete(), objective(1721)})
                   .orWhen(pianoRoofMoved >= 6, {message(10221)})
                   .orWhen(pianoRoofMoved == 5, {message(17783), set(pianoHelperMessageSeen)})
                   .orWhen(pianoRoofMoved > 0, {message(10223)})
                   .otherwise({message(10222)})})
        .spot(everywhere,
              {when(pianoRoofMoved >= 6, {message(10221)})
                   .orWhen(pianoRoofMoved == 5, {message(17783), set(pianoHelperMessageSeen)})
                   .orWhen(pianoRoofMoved > 0, {message(10223)})
                   .otherwise({message(10222)})})
        .sight({40, 1240, 20, 540}, "roof slats")
        .sight({790, 925, 360, 480}, "zodiacPisces");

    // The area is begun again because the roof has one of its own; without this, the views below
    // would be listed after the roof's heading.
    beginArea("piano room");
    Room(4389).left(4376).right(4387).up(4396)
        .overlay(22644, Centre{750.5, 278.5}, {163, 283}, isMandatoryCompleted)
            .shows("elevator of the room, open")
        .spot({465, 658, 80, 505}, {go(4375)})
        .spot({0, 478, 358, 720}, {go(4380)})
        .spot({655, 925, 78, 533}, {go(4386)})
        .spot({0, 1280, 0, 715}, {remark(9467)});

    Room(4401).up(4381).back(4391)
        .spot({753, 1280, 208, 533},
              {when(pianoPuzzleComplete, {message(17782)}, {message(10220)})})
        .spot(everywhere, {remark(10220)});

    // Any one of the first three terminals will do, but terminal 7 and newspaper 8 are both
    // required. Terminals 1 and 7 without the newspaper, for instance, still give 10217.
    Room(4381).back(4391)
        .spot({655, 1280, 228, 718},
              {when((terminalFound1 || terminalFound2 || terminalFound3) && terminalFound7 &&
                    newspaperFound8,
                    {message(10435)}, {message(10217)})})
        .spot(everywhere, {remark(10007)});

    // The puzzle starts from the lower part of the view and only until it is complete. Completion
    // is tested first at redraw, so it replaces the helper message even when
    // pianoHelperMessageSeen is set.
    Room(4372).back(4376)
        .atRedraw({when(pianoPuzzleComplete, {message(17785)})
                       .orWhen(pianoHelperMessageSeen, {message(17784)})})
        .spot({0, 1280, 0, 375}, {remark(10224)})
        .spot({0, 1278, 363, 720},
              {when(!pianoPuzzleComplete, {start(&Game::puzzlePiano)}, {message(13583)})});

    Room(4380).back(4389)
        .spot({673, 978, 360, 610}, {go(4379)})
        .spot({1068, 1280, 0, 238}, {go(4375)})
        .spot(everywhere, {remark(9467)});

    // Terminal 7 and newspaper 8 together make up the optional goal. Each view sets its own flag
    // and then tests the other's, so optionalComplete() comes with whichever is opened second, in
    // either order.
    Room(4375).back(4389)
        .overlay(22645, Centre{969, 269.5}, {180, 539}, isMandatoryCompleted)
            .shows("elevator of the room, open")
        .atRedraw({when(terminalFound7, {simulationRemark(16099)}, {message(11027)})})
        .spot({0, 923, 0, 720},
              {set(terminalFound7), start(&Game::ShowTerminal, 7),
               when(newspaperFound8, {optionalComplete()})})
        .spot({898, 1280, 0, 720}, {go(4386)});

    // newspaperFound8 is set before the two tests, or this paper would be left out of the full
    // count when it is the last one found. alreadyReportedAllNewspapers keeps the milestone to a
    // single report, while achievement(16) is called again at each reading once all eight are
    // found.
    Room(4379).back(4380)
        .atRedraw({when(newspaperFound8, {simulationRemark(16102)}, {message(15959)})})
        .spot({465, 930, 208, 675},
              {start(&Game::ShowNewspaper, 8), set(newspaperFound8),
               when(allNewspapersFound(),
                    {when(!alreadyReportedAllNewspapers,
                          {milestone("Newspaper Read - ALL"), set(alreadyReportedAllNewspapers)}),
                     achievement(16)}),
               when(terminalFound7, {optionalComplete()})})
        .spot(everywhere, {remark(9467)})
        .sight(everywhere, "desk top")
        .sight({465, 930, 208, 675}, "newspaper 8");
}
