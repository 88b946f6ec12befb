// The hangman rooms.
#include "main/core/ItemList.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Dormitories.h"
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

// The terminal, disk 6, the suicide note and newspaper 7 each set their own flag and then run this
// check, so the four can be found in any order and the last one completes the optional goal. The
// flag must be set before the check: with three flags set and the fourth set afterwards, the test
// would still fail.
Action hangmanStoryCheck() {
    return when(newspaperFound7 && terminalFound6 && suicideNoteRead && diskFound6,
                {optionalComplete()});
}
// The branches are tried from the top, so reading the note outweighs terminal 3. With both flags
// set she says 10994; with terminal 3 alone, 10995; with neither, 10993. Room 4326 uses this for
// the disk's empty place and for the area around it, and room 4359 spells out the same choice
// itself.
Action hangmanStoryRemark() {
    return when(suicideNoteRead, {message(10994)})
        .orWhen(terminalFound3, {message(10995)})
        .otherwise({message(10993)});
}

// For the twins: what she says about the dead man's room depends on whether she has read his note.
Action byNote(int read = 10152, int unread = 17833) {
    // The rooms call this from their censored variants, where the uncensored tap mostly gives the
    // fixed remark 10152. A room with its own pair of lines passes both, the line for after
    // reading first: byNote(10160, 10105) gives 10105 until suicideNoteRead is set and 10160 from
    // then on.
    return when(suicideNoteRead, {message(read)}, {message(unread)});
}

// Walks in from the door, and counts the first step.
Action walkIn(int view) {
    // Room 4364 raises the counter from 1 to 2 when it is first drawn, so 2 means that the player
    // has seen the room but not yet stepped in. The step raises it to 3, and later walks through
    // here no longer match and leave it alone.
    return together({go(view), when(hangmanMessage == 2, {add(hangmanMessage)})});
}
// The first step always leads to the hanged man, whatever is tapped, as long as he hangs there.
Action walkInPastHim(int view) {
    // Both branches go through walkIn(), which is what ends the detour. With the counter at 2, a
    // tap meant for 4363 lands in 4322 and the counter becomes 3; the next such tap reaches 4363.
    // If this called go() directly, the counter would stay at 2 and each tap would lead back to
    // 4322.
    return when(hangmanMessage == 2 && !dadLowered, {walkIn(4322)}, {walkIn(view)});
}

// Once lamp 1 points left and lamp 2 down.
Action openGearWall() {
    // Either crank can make the last move, so rooms 4326 and 4356 both call this, each after
    // testing the other lamp. Setting hangmanWallOpen also locks both cranks, which from then on
    // just give message 10040. The lamps therefore stay at left and down, and the wall can't be
    // opened a second time by turning them.
    return together({set(hangmanWallOpen), set(gearsVisible), objective(1753), message(10362),
                     play("WallSlide")});
}

}  // namespace

// clang-format off
void addHangmanRooms() {
    // Spots and sights are given as left, right, top and bottom in a view of 1280 by 720, overlays
    // as a position and a size. Where spots overlap, the one listed first takes the tap, so small
    // targets come before wide ones and "everywhere" stays last. A modifier such as censored() or
    // uncensoredOnly() belongs to the entry just before it.
    beginArea("hangman rooms");

    // The clock's patch 21364 reaches from x 992 to 1074 and the open gate's picture 21388 from
    // 499 to 1045, so they overlap. Once the gate is open and the clock is gone, 21366 covers
    // both, from 499 to 1074. The first redraw moves hangmanMessage from 1 to 2, which walkIn()
    // and walkInPastHim() rely on; the censored variant leaves out message 10141 but must still
    // move the counter and set the objective. Censored taps use plain walkIn(), so they are never
    // diverted to 4322.
    Room(4364, "hangman room seen from its door").left(4362).right(4362)
        .overlay(21387, Centre{246, 360}, {492, 720}, dadLowered).shows("drop gate, open")
            .censored(Centre{334.5, 360}, {669, 720})
        .overlay(21388, Centre{772, 285}, {546, 570}, dadLowered && !found(zodiacAquarius))
            .shows("drop gate, open").uncensoredOnly()
        .overlay(21403, Centre{772, 285}, {546, 570}, found(zodiacAquarius))
            .shows("drop gate, open").uncensoredOnly()
        .overlay(21386, Centre{494, 203.5}, {60, 51}, hangmanLightLeft).shows("eastern lamp, left")
        .overlay(21369, Centre{521.5, 217.5}, {43, 59}, hangmanLightDown)
            .shows("eastern lamp, down")
        .overlay(21354, Centre{532, 200.5}, {70, 45}, hangmanLightRight)
            .shows("eastern lamp, right")
        .overlay(21424, Centre{514, 183}, {46, 56}, hangmanLightUp).shows("eastern lamp, up")
        // These include the planks that the lamp lights up. The open gate lights the same planks,
        // so the first four show only while it is shut and the token behind it hasn't been found.
        // By the time it opens, the lamp points to the left.
        .overlay(30406, Corner{440, 120}, {112, 150},
                 hangmanLightDown && !dadLowered && !found(zodiacAquarius))
            .shows("eastern lamp, down")
        .overlay(30408, Corner{440, 120}, {112, 150},
                 hangmanLightRight && !dadLowered && !found(zodiacAquarius))
            .shows("eastern lamp, right")
        .overlay(30410, Corner{440, 120}, {112, 150},
                 hangmanLightUp && !dadLowered && !found(zodiacAquarius))
            .shows("eastern lamp, up")
        .overlay(30412, Corner{440, 120}, {112, 150},
                 hangmanLightLeft && !dadLowered && !found(zodiacAquarius))
            .shows("eastern lamp, left")
        .overlay(30420, Corner{440, 120}, {112, 150}, hangmanLightLeft && dadLowered)
            .shows("eastern lamp, left")
        .overlay(21364, Centre{1033, 196}, {82, 78}, found(item::clock))
            .shows("clock of the workshop, gone")
        .overlay(21366, Centre{786.5, 285}, {575, 570}, dadLowered && found(item::clock))
            .shows("drop gate, open").uncensoredOnly()
        .atRedraw({when(hangmanMessage == 1,
                        {message(10141), set(hangmanRoomEntered), objective(1751),
                         add(hangmanMessage)})})
            .censored({when(hangmanMessage == 1, {set(hangmanRoomEntered), objective(1751),
                                                  add(hangmanMessage)})})
        .spot({438, 813, 0, 720}, {when(!dadLowered, {walkIn(4322)}, {walkIn(4324)})})
            .censored({walkIn(4331)})
        .spot({798, 1278, 0, 720}, {walkInPastHim(4363)})
            .censored({walkIn(4363)})
        .spot({240, 453, 0, 423}, {walkInPastHim(4361)})
            .censored({walkIn(4361)})
        .spot({0, 450, 0, 720}, {walkInPastHim(4342)})
            .censored({walkIn(4342)})
        .sight({1095, 1122, 356, 393}, "note");

    // From the door there are just two directions to look in, so left and right both turn back to
    // 4364. The door's spot must stay ahead of the nearly full-screen one, which would otherwise
    // take its taps and leave no way out to 4427.
    Room(4362, "hangman room, facing its door to hallway 3").left(4364).right(4364).rightShift(4352)
        .spot({278, 1090, 0, 720}, {play("DoorAjarWalkThrough"), go(4427)})
        .spot({0, 1280, 0, 718}, {remark(10152)}).censored({byNote()});

    // The flag is set before the terminal starts, so the story check behind it already counts this
    // terminal. On redraw, 11027 shows until then; afterwards it is 10544 if one of terminals 1 to
    // 3 and newspaper 6 have been found, and 10543 otherwise. The empty spot at the end makes taps
    // beside the screen do nothing, except in the censored variant, which gives a line there.
    Room(4352, "terminal 6").leftShift(4362).rightShift(4342).back(4356)
        .atRedraw({when(terminalFound6,
                        {when((terminalFound1 || terminalFound2 || terminalFound3) &&
                              newspaperFound6,
                              {message(10544)}, {message(10543)})},
                        {message(11027)})})
        .spot({363, 1000, 0, 718},
              {set(terminalFound6), start(&Game::ShowTerminal, 6), hangmanStoryCheck()})
        .spot(everywhere, {}).censored({byNote()});

    // The test for sterileRoomMessage == 0 has to come before the plain dadLowered test, which
    // would also match and make 4335 unreachable from here. With the gate open the way leads to
    // 4335 while that counter is 0 and to 4370 afterwards. While the gate is shut, nobody gets
    // through, and the two variants differ just in the line spoken, 10151 or 9493.
    Room(4342, "the passage behind the father").back(4365)
        .overlay(21249, Centre{723, 360}, {1114, 720}, dadLowered).shows("drop gate, open")
        .overlay(29431, Corner{452, 220}, {50, 127}, sterileGirlCutscenePlayed && dadLowered)
            .shows("girl by the screen")
        .spot({0, 250, 165, 455}, {go(4352)})
        .spot({333, 943, 0, 718},
              {when(sterileRoomMessage == 0 && dadLowered, {go(4335)})
                   .orWhen(dadLowered, {go(4370)})
                   .otherwise({message(10151)})})
            .censored({when(sterileRoomMessage == 0 && dadLowered, {go(4335)})
                           .orWhen(dadLowered, {go(4370)})
                           .otherwise({message(9493)})})
        .spot({0, 1275, 0, 720}, {when(dadLowered, {message(10362)}, {message(10151)})})
            .censored({when(dadLowered, {message(10362)}, {message(9493)})});

    // Both walkInPastHim() and room 4365 lead here while dadLowered is unset. The greeting 10605
    // sets its own flag, so it comes once and not on each redraw. The spot for 10606 lies inside
    // the larger one below it and has to stay first. Holding the combat knife changes the line but
    // nothing else: this view doesn't lower him.
    Room(4322, "the hanging father, close view").back(4365)
        .overlay(22762, Centre{1012.5, 548}, {391, 344}, hangmanLightLeft)
            .shows("eastern lamp, left")
        .overlay(22763, Centre{1065, 552}, {430, 336}, hangmanLightDown)
            .shows("eastern lamp, down")
        .overlay(22764, Centre{1083, 550}, {394, 340}, hangmanLightRight)
            .shows("eastern lamp, right")
        .overlay(22765, Centre{1083, 508}, {394, 322}, hangmanLightUp).shows("eastern lamp, up")
        .atRedraw({when(!firstViewOfDadMessage, {set(firstViewOfDadMessage), message(10605)})})
        .spot({523, 660, 508, 620}, {message(10606)})
        .spot({495, 910, 0, 720}, {when(holding(combatKnife), {message(11089)}, {message(10150)})})
        .spot(everywhere, {remark(10152)});

    // Rooms 4364 and 4365 lead here once dadLowered is set, and their censored variants go
    // elsewhere. The token's spot overlaps both wide ones, so it must come first: a tap at 540,
    // 600 lies in all three and takes the token instead of walking on to 4342. The completion and
    // the objective belong to the pickup, so later taps just give 9739.
    Room(4324, "the Aquarius token").back(4365)
        .overlay(21308, Centre{591.5, 575}, {87, 76}, found(zodiacAquarius))
        .spot({503, 700, 480, 658},
              {when(found(zodiacAquarius), {message(9739)},
                    {pickUp(zodiacAquarius), set(shape11Found), mandatoryComplete(),
                     objective(1693)})})
        .spot({535, 1280, 0, 720}, {remark(10159)})
        .spot({0, 558, 0, 720}, {go(4342)})
        .sight(everywhere, "drop gate, open")
        .sight({555, 628, 544, 607}, "zodiacAquarius");

    // The note's spot lies within the larger area that gives 10160, so it has to be listed before
    // it. In the censored variant that area gives 10105 until the note has been read, and then the
    // same 10160 as the uncensored one.
    Room(4363, "hangman room, facing the clock, close view").left(4331).right(4356)
        .overlay(21259, Centre{610, 83}, {130, 130}, found(item::clock))
            .shows("clock of the workshop, gone")
        .spot({478, 750, 0, 205}, {go(4368)})
        .spot({720, 923, 428, 578}, {go(4347)})
        .spot({333, 605, 198, 540}, {remark(9900)})
        .spot({600, 950, 315, 720}, {remark(10160)})
            .censored({byNote(10160, 10105)})
        .spot({1028, 1280, 203, 598}, {remark(10152)}).censored({byNote()})
        .spot(everywhere, {remark(10152)}).censored({byNote()})
        .sight({815, 880, 449, 530}, "note");

    // The disk can be seen here but is taken in 4326. Its sight, from x 616 to 625, lies within
    // the spot that leads there, and overlay 21437 paints it out once it is found. Both views test
    // found(disk6), so they agree.
    Room(4331, "hangman room").left(4365).right(4363)
        .overlay(21437, Centre{620.5, 412.5}, {11, 37}, found(disk6))
        .overlay(22538, Centre{453.5, 136}, {315, 264}, hangmanLightLeft)
            .shows("eastern lamp, left")
        .overlay(22539, Centre{495.5, 199}, {325, 282}, hangmanLightDown)
            .shows("eastern lamp, down")
        .overlay(22540, Centre{522.5, 144.5}, {271, 289}, hangmanLightRight)
            .shows("eastern lamp, right")
        .overlay(22541, Centre{482.5, 110.5}, {329, 221}, hangmanLightUp).shows("eastern lamp, up")
        .overlay(22682, Centre{77.5, 284}, {155, 568}, dadLowered).shows("drop gate, open")
        .spot({25, 368, 80, 320}, {go(4361)})
        .spot({370, 1163, 0, 715}, {go(4326)})
        .spot(everywhere, {remark(10152)}).censored({byNote()})
        .sight({616, 625, 396, 429}, "disk6");

    // Each tap on the crank moves lamp 2 one step: up, right, down, left, and up again. Just one
    // branch runs per tap, so a flag set by one step can't trigger the next one at once. The step
    // from right to down is the one that can open the wall: with lamp 1 at left, it calls
    // openGearWall(). If lamp 1 isn't there yet, the wall stays shut until lamp 1 is turned to
    // left or lamp 2 comes round to down again. Completing the gear puzzle ends both the open
    // wall's pictures and the way to 4341.
    Room(4356, "hangman room").left(4363).right(4365)
        .overlay(21426, Centre{447.5, 16}, {77, 16}, hangmanWallOpen && !hangmanGearPuzzleComplete)
            .shows("gear wall, open")
        .overlay(21427, Centre{362, 571}, {52, 30}, hangmanWallOpen && !hangmanGearPuzzleComplete)
            .shows("gear wall, open")
        .overlay(21428, Centre{375, 6.5}, {64, 13}, hangmanWallOpen && !hangmanGearPuzzleComplete)
            .shows("gear wall, open")
        .overlay(21429, Centre{260, 267.5}, {520, 475},
                 hangmanWallOpen && !hangmanGearPuzzleComplete).shows("gear wall, open")
        .overlay(21430, Centre{430, 554.5}, {24, 17}, hangmanWallOpen && !hangmanGearPuzzleComplete)
            .shows("gear wall, open")
        .overlay(22583, Centre{902, 360}, {756, 720}, dadLowered).shows("drop gate, open")
        .overlay(21413, Centre{571.5, 219}, {99, 88}, hangmanLight2Left)
            .shows("western lamp, left")
        .overlay(22582, Centre{618.5, 208}, {239, 250}, hangmanLight2Right)
            .shows("western lamp, right")
        .overlay(21359, Centre{606, 245}, {92, 116}, hangmanLight2Down).shows("western lamp, down")
        .overlay(21380, Centre{580.5, 169.5}, {117, 127}, hangmanLight2Up)
            .shows("western lamp, up")
        .spot({0, 525, 0, 503},
              {when(hangmanWallOpen && !hangmanGearPuzzleComplete, {go(4341)}, {message(10152)})})
            .censored({when(hangmanWallOpen && !hangmanGearPuzzleComplete, {go(4341)}, {byNote()})})
        .spot({1118, 1280, 0, 720}, {go(4365)})
        .spot({900, 1098, 168, 398}, {go(4352)})
        .spot({640, 790, 105, 503}, {go(4362)})
        .spot({548, 630, 173, 255},
              {when(hangmanWallOpen || hangmanGearPuzzleComplete, {message(10040)})
                   .orWhen(hangmanLight2Up,
                           {play("LightCrank"), set(hangmanLight2Right), clear(hangmanLight2Up)})
                   .orWhen(hangmanLight2Right,
                           {play("LightCrank"), clear(hangmanLight2Right), set(hangmanLight2Down),
                            when(hangmanLightLeft, {openGearWall()})})
                   .orWhen(hangmanLight2Down,
                           {play("LightCrank"), set(hangmanLight2Left), clear(hangmanLight2Down)})
                   .otherwise({play("LightCrank"), set(hangmanLight2Up),
                               clear(hangmanLight2Left)})})
        .spot(everywhere, {remark(10152)}).censored({byNote()});

    // While he hangs, the upper spot leads to the close view 4322, and once dadLowered is set it
    // leads to the passage. The passage can be reached before that too: a tap at 600, 200 is left
    // of the first spot and above the second, so the third takes it to 4342. The censored variant
    // goes straight to the passage and never to 4322 or the token, which is why the token's patch
    // and sight are uncensored only.
    Room(4365, "hangman room, facing the father and terminal 6").left(4356).right(4331)
        .overlay(22775, Centre{640, 360}, {1280, 720}, dadLowered)
            .shows("drop gate, open with zodiacAquarius").uncensoredOnly()
        .overlay(29274, Centre{640, 360}, {1280, 720}, dadLowered).shows("drop gate, open")
            .censoredOnly()
        .overlay(22766, Centre{685, 664}, {156, 112}, found(zodiacAquarius)).uncensoredOnly()
        .spot({683, 1063, 0, 345}, {when(dadLowered, {go(4342)}, {go(4322)})}).censored({go(4342)})
        .spot({558, 1058, 330, 720}, {when(dadLowered, {go(4324)}, {message(10152)})})
            .censored({byNote()})
        .spot({480, 1058, 0, 468}, {go(4342)})
        .spot({265, 490, 0, 400}, {go(4352)})
        .spot({0, 268, 0, 718}, {go(4362)})
        .spot({1033, 1280, 0, 450}, {when(dadLowered, {message(10151)}, {message(10152)})})
            .censored({byNote()})
        .spot({245, 1280, 380, 720}, {remark(10152)}).censored({byNote()})
        .sight({667, 703, 647, 683}, "zodiacAquarius").uncensoredOnly();

    // Message 10155 needs both the note and newspaper 7; with just one of them she still says
    // 15958. The view is a side step from the crank view 4326, and both go back to 4331.
    Room(4361, "hangman room, close view beside the crank view").rightShift(4326).back(4331)
        .overlay(22683, Centre{97.5, 360}, {195, 720}, dadLowered).shows("drop gate, open")
        .spot({195, 1103, 0, 678},
              {when(suicideNoteRead && newspaperFound7, {message(10155)}, {message(15958)})})
        .spot(everywhere, {remark(10152)}).censored({byNote()});

    // Lamp 1 turns in the same order as lamp 2 in 4356, but its winning step is from down to left,
    // with lamp 2 at down. There is no fallback branch, so one of the four flags must already be
    // set for a tap to turn it. The pickup tests disks 1 to 5 alone for the "ALL" milestone, since
    // this one is number 6, and runs the story check after its flag is set. The disk's spot must
    // precede the wide one below, which covers the same place.
    Room(4326, "the crank of the first light, with computer disk 6").leftShift(4361).back(4331)
        .overlay(21436, Centre{512, 556}, {36, 76}, found(disk6))
        .overlay(22534, Centre{280, 161}, {394, 322}, hangmanLightLeft).shows("eastern lamp, left")
        .overlay(22535, Centre{320, 233}, {438, 380}, hangmanLightDown).shows("eastern lamp, down")
        .overlay(22536, Centre{401, 152}, {412, 304}, hangmanLightRight)
            .shows("eastern lamp, right")
        .overlay(22537, Centre{320, 137.5}, {488, 275}, hangmanLightUp).shows("eastern lamp, up")
        .spot({738, 1005, 435, 673}, {go(4359)})
        .spot({0, 175, 68, 383}, {go(4361)})
        .spot({273, 375, 100, 215},
              {when(hangmanWallOpen || hangmanGearPuzzleComplete, {message(10040)})
                   .orWhen(hangmanLightUp,
                           {play("LightCrank"), set(hangmanLightRight), clear(hangmanLightUp)})
                   .orWhen(hangmanLightRight,
                           {play("LightCrank"), set(hangmanLightDown), clear(hangmanLightRight)})
                   .orWhen(hangmanLightDown,
                           {play("LightCrank"), set(hangmanLightLeft), clear(hangmanLightDown),
                            when(hangmanLight2Down, {openGearWall()})})
                   .orWhen(hangmanLightLeft,
                           {play("LightCrank"), set(hangmanLightUp), clear(hangmanLightLeft)})})
        .spot({453, 570, 473, 630},
              {when(diskFound6, {hangmanStoryRemark()},
                    {pickUp(disk6), set(disk6Found), set(diskFound6),
                     milestone("Computer Disk Found - #6"),
                     when(diskFound1 && diskFound2 && diskFound3 && diskFound4 && diskFound5,
                          {milestone("Computer Disk Found - ALL"), achievement(13)}),
                     hangmanStoryCheck()})})
            .censored({448, 578, 478, 640})
        .spot({0, 1280, 248, 720}, {hangmanStoryRemark()}).censored({0, 1280, 260, 720})
        .spot({0, 1280, 0, 253}, {remark(10152)}).censored({0, 1280, 0, 265}).censored({byNote()})
        .sight({494, 530, 519, 593}, "disk6");

    // The name is written as item::clock because the C library also has a function called clock.
    // Rooms 4363 and 4364 test the same pickup, so the clock disappears from all three views
    // together.
    Room(4368, "the clock on the wall, close view").back(4363)
        .overlay(21293, Centre{658, 381.5}, {324, 323}, found(item::clock))
            .shows("clock of the workshop, gone")
        .spot({435, 900, 160, 605},
              {when(found(item::clock), {message(10027)}, {pickUp(item::clock)})})
        .spot(everywhere, {remark(10152)}).censored({byNote()});

    // Tapping the note sets suicideNoteRead, but zevodaKnowsSheKilledHer is set by the next redraw
    // of this view, along with the line about it. That line is 15956 if newspaper 7 has been found
    // and 15955 if not. The flag set here also switches byNote() and hangmanStoryRemark() to their
    // later lines.
    Room(4347, "the suicide note").back(4363)
        .atRedraw({when(suicideNoteRead,
                        {when(newspaperFound7, {message(15956)}, {message(15955)}),
                         set(zevodaKnowsSheKilledHer)},
                        {message(15954)})})
        .spot({520, 823, 278, 563},
              {start(&Game::showNote, 10438), set(suicideNoteRead), hangmanStoryCheck()})
        .spot({0, 1280, 0, 718}, {remark(10160)}).censored({byNote(10160, 15954)})
        .sight({530, 815, 285, 560}, "note");

    // Room 4356 leads here while the wall is open and the gear puzzle isn't complete. The view
    // just starts the puzzle; hangmanGearPuzzleComplete isn't set here, although 4356 depends on
    // it to close this way again.
    Room(4341, "the gear wall, close view").back(4356)
        .atRedraw({remark(15952)})
        .spot({0, 1280, 0, 715}, {start(&Game::puzzleGears, false)})
        .sight({60, 1220, 20, 690}, "gear wall, open");

    // The redraw stops at the first thing still lacking: the newspaper, then the note. Once both
    // are read, terminal 3 decides what she concludes: with it, 10997 and zevodaKnowsIsSimulation;
    // without it, 10996 and zevodaKnowsMomRecruitedHer. A player who returns after finding
    // terminal 3 can end up with both flags, since neither branch clears the other.
    Room(4359, "newspaper 7").back(4326)
        .atRedraw({when(!newspaperFound7, {message(15959)})
                       .orWhen(!suicideNoteRead, {message(10557)})
                       .orWhen(terminalFound3, {message(10997), set(zevodaKnowsIsSimulation)})
                       .otherwise({message(10996), set(zevodaKnowsMomRecruitedHer)})})
        .spot({430, 928, 138, 538},
              {start(&Game::ShowNewspaper, 7), set(newspaperFound7), hangmanStoryCheck()})
        .spot({0, 1280, 0, 710},
              {when(!suicideNoteRead, {when(terminalFound3, {message(10995)}, {message(10993)})},
                    {message(10994)})});
}
