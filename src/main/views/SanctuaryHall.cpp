// The sanctuary, hub of the house: its hall, and what can be seen up close there.
#include "main/core/ItemList.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Happens once, when the player comes back from a level.
Action announce(int objectiveId, const char* levelCompleted) {
    // Adding 1 to messageNumber is what makes this happen once: the cases in room 4106 each wait
    // for one value. With messageNumber 0 and the morgue complete, this leaves 1, so the first
    // case no longer holds and the one for the dormitories can.
    return together({add(messageNumber), clear(sanctElevatorOpen), objective(objectiveId),
                     milestone(levelCompleted)});
}
// For levels that end with one fixed message. Levels 4 and 8 choose theirs first, and then use the
// shorter form directly.
Action announce(int remark, int objectiveId, const char* levelCompleted) {
    return together({message(remark), announce(objectiveId, levelCompleted)});
}

// Tests nothing itself. Room 4043 uses it only while the elevator is shown open, but room 4055
// uses it at any time, so enterSancElevator is also called while the elevator is shown shut.
Action enterElevator() {
    // The two numbers have to be kept in step by hand with what enterSancElevator can say.
    return saying({message(10140), message(10308)}, call(&Game::enterSancElevator));
}

}  // namespace

// clang-format off
void addSanctuaryHall() {
    // Pictures and taps share one view of 1280 by 720. Centre gives the middle of an overlay and
    // Corner its top left, so Centre{640, 360} with the size {1280, 720} covers the same area as
    // Corner{0, 0}. A spot is left, right, top, bottom. Spots overlap a lot, and the narrow ones
    // are listed before the wide ones around them; keep that order when adding one. A thing that
    // is seen from several rooms has overlays in each, so a change to its condition has to be made
    // in all of them.
    beginArea("sanctuary hall");

    // At redraw, at most one level is announced, and strictly in order, since each case needs its
    // own messageNumber from 0 to 7. If the dormitories are complete while messageNumber is still
    // 0, nothing is said about them until the morgue has been announced; two levels finished
    // together take two redraws. Level 4 picks its message by terminalFound2. Level 8 picks by
    // terminalFound8 and then by the emotion; with an emotion other than the three listed it has
    // no message, but is still announced, so messageNumber moves on regardless.
    Room(4106, "elevator spot, the centre view").packaged().left(4056).right(4063)
        .overlay(20841, Centre{723, 264.5}, {22, 29}, geminiKeyPlaced)
            .shows("hollow for Gemini, filled")
        .overlay(20842, Centre{721.5, 291.5}, {25, 25}, cancerKeyPlaced)
            .shows("hollow for Cancer, filled")
        .overlay(20840, Centre{725, 204.5}, {32, 33}, ariesKeyPlaced)
            .shows("hollow for Aries, filled")
        .overlay(29049, Centre{725, 233.5}, {32, 25}, taurusKeyPlaced)
            .shows("hollow for Taurus, filled")
        .overlay(20794, Centre{670.5, 240.5}, {27, 27}, door1Open)
            .shows("bolt of the bathroom door, drawn")
        .overlay(20830, Centre{1058, 586}, {422, 268}, boardMoved)
            .shows("board by the settee, moved with zodiacTaurus")
        .overlay(22520, Centre{967.5, 665.5}, {141, 101}, found(zodiacTaurus))
        .overlay(20805, Centre{401.5, 365}, {41, 84}, found(combatKnife))
            .shows("knife in the table, pulled out")
        .overlay(20821, Centre{463, 342.5}, {38, 73}, found(candle))
            .shows("candle on the table, taken")
        .overlay(20822, Centre{341.5, 348.5}, {33, 55}, found(candle))
            .shows("candle on the table, taken")
        .overlay(20834, Centre{634, 360}, {1268, 720}, fireUnlit).shows("sanctuary hearth, out")
        .atRedraw({call(&Game::AssessOptionalObjectivesInSanctuary),
                   when(morgueComplete && messageNumber == 0,
                        {announce(9450, 1706, "Level Completed: 1 - Morgue/Tutorial")})
                       .orWhen(dormComplete && messageNumber == 1,
                               {announce(10987, 1736, "Level Completed: 2 - Dorms")})
                       .orWhen(operatingRoomComplete && messageNumber == 2,
                               {announce(9532, 1712, "Level Completed: 3 - Operating Rooms")})
                       .orWhen(manorDiningComplete && messageNumber == 3,
                               {when(terminalFound2, {message(9997)}, {message(10990)}),
                                announce(1792, "Level Completed: 4 - Dining Room & Pantry")})
                       .orWhen(babyRoomComplete && messageNumber == 4,
                               {announce(10113, 1759, "Level Completed: 5 - 3_Room & Baby Room")})
                       .orWhen(sterileRoomComplete && messageNumber == 5,
                               {announce(10206, 1768, "Level Completed: 6 - Hangman/Sterile")})
                       .orWhen(manorPianoComplete && messageNumber == 6,
                               {announce(10229, 1750, "Level Completed: 7 - Piano")})
                       .orWhen(manorAtriumComplete && messageNumber == 7,
                               {when(!terminalFound8, {message(10303)})
                                    .orWhen(terminalPredominantEmotion == "scared",
                                            {message(11029)})
                                    .orWhen(terminalPredominantEmotion == "aggressive",
                                            {message(11030)})
                                    .orWhen(terminalPredominantEmotion == "confident",
                                            {message(11008)}),
                                announce(1722, "Level Completed: 8 - Dark & Bright Atrium")})})
        .spot({830, 1280, 488, 720}, {go(4051)})
        .spot({133, 565, 240, 555}, {go(4065)})
        .spot({0, 278, 525, 713}, {go(4058)})
        .spot({1055, 1280, 0, 528}, {go(4067)})
        .spot({0, 1280, 0, 718}, {go(4048)})
        .sight({958, 982, 652, 674}, "zodiacTaurus");

    // A disk shows from the time its showSancDisk flag is set until it is found, so both halves of
    // the condition are needed. All six lie within the spot that leads to 5601, and nothing is
    // picked up in this view. The spot for 4037 lies wholly inside the one for 4050 and so has to
    // come first: (600, 100) is in both.
    Room(4056, "elevator spot, facing the disk drop-off spot").packaged().left(4055).right(4106)
        .overlay(20428, Centre{1060, 356.5}, {440, 713}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(28788, Centre{459.5, 634.5}, {51, 39}, showSancDisk1 && !found(disk1))
            .shows("disk1")
        .overlay(28794, Centre{536, 668.5}, {52, 37}, showSancDisk2 && !found(disk2)).shows("disk2")
        .overlay(28830, Centre{622, 668.5}, {46, 39}, showSancDisk3 && !found(disk3)).shows("disk3")
        .overlay(28810, Centre{542, 621}, {50, 34}, showSancDisk4 && !found(disk4)).shows("disk4")
        .overlay(28829, Centre{690.5, 632}, {47, 36}, showSancDisk5 && !found(disk5)).shows("disk5")
        .overlay(28832, Centre{617, 598.5}, {40, 35}, showSancDisk6 && !found(disk6)).shows("disk6")
        .spot({863, 1280, 420, 720}, {go(4058)})
        .spot({893, 1280, 0, 438}, {remark(9452)})
        .spot({0, 283, 0, 720}, {remark(9466)})
        .spot({475, 713, 0, 290}, {go(4037)})
        .spot({285, 888, 438, 720}, {go(5601)})
        .spot({278, 903, 0, 440}, {go(4050)});

    // Two spots lead to 4044, because together they form a shape that one rectangle can't. A
    // single one from 395 to 1055 over the full height would also take in (950, 100), which now
    // gets remark 9454. The hollows and the bolt lie within these two spots, so tapping them leads
    // closer. The pitcher's spot leads to 4038 whether or not the pitcher is still there.
    Room(4063, "elevator spot, facing the kitchen door").packaged().left(4106).right(4055)
        .overlay(22513, Centre{795.5, 430.5}, {101, 101}, kitchenDoorOpen)
            .shows("bolt of the kitchen door, drawn")
        .overlay(22493, Centre{897, 374.5}, {58, 61}, leoKeyPlaced).shows("hollow for Leo, filled")
        .overlay(22494, Centre{891, 478}, {54, 58}, libraKeyPlaced)
            .shows("hollow for Libra, filled")
        .overlay(22496, Centre{889.5, 526.5}, {43, 47}, scorpioKeyPlaced)
            .shows("hollow for Scorpio, filled")
        .overlay(22495, Centre{894.5, 430.5}, {47, 51}, virgoKeyPlaced)
            .shows("hollow for Virgo, filled")
        .overlay(20410, Centre{272, 487}, {110, 90}, found(pitcher))
            .shows("pitcher on the cabinet, taken")
        .spot({1045, 1280, 0, 720}, {go(4025)})
        .spot({825, 1055, 275, 720}, {go(4044)})
        .spot({155, 378, 385, 565}, {go(4038)})
        .spot({0, 445, 398, 720}, {go(4067)})
        .spot({0, 433, 110, 393}, {go(4023)})
        .spot({395, 883, 0, 718}, {go(4044)})
        .spot({0, 418, 0, 135}, {remark(9453)})
        .spot({865, 1065, 0, 300}, {remark(9454)});

    // Button and elevator share one condition: they light up and open when the mandatory
    // objectives are complete, and go back once the final key is placed. The button's spot is cut
    // out of the elevator's by coming first: a tap at (1000, 528) goes to the close view 4043,
    // while one at (600, 400) enters the elevator at once.
    Room(4055, "elevator spot, facing the elevator").packaged().left(4063).right(4056)
        .overlay(20521, Centre{984.5, 528}, {37, 32}, isMandatoryCompleted && !finalKeyPlaced)
            .shows("call button of the hall, on")
        .overlay(20522, Centre{626.5, 378}, {535, 684}, isMandatoryCompleted && !finalKeyPlaced)
            .shows("elevator of the hall, open")
        .spot({0, 243, 0, 718}, {go(4025)})
        .spot({1093, 1280, 0, 718}, {remark(9454)})
        .spot({890, 1108, 405, 720}, {go(4043)})
        .spot({230, 1108, 0, 720}, {enterElevator()});

    // The cases run from the last stage back to the first, because boardMoved stays set after
    // zodiacTaurus is found; tested the other way round, the item could be picked up again. The
    // stages take separate taps: with the knife in hand, the first tap moves the board, and the
    // next one picks up the item and no longer needs the knife. boardMoved is set only when the
    // shake of 867 milliseconds ends, so the board isn't shown as moved before that.
    Room(4051, "the floorboard").packaged().back(4106)
        .overlay(20446, Centre{853, 313.5}, {854, 577}, boardMoved)
            .shows("board by the settee, moved with zodiacTaurus")
        .overlay(20469, Centre{853, 313.5}, {854, 577}, found(zodiacTaurus))
        .overlay(20415, Centre{640, 301}, {1280, 602}, fireUnlit).shows("sanctuary hearth, out")
        .spot({330, 1280, 0, 720},
              {when(found(zodiacTaurus), {message(9452)})
                   .orWhen(boardMoved, {pickUp(zodiacTaurus), set(shape2Found), objective(1705)})
                   .orWhen(holding(combatKnife),
                           {play("SancFloorboardMove"),
                            zoomBlurShake(867, {set(boardMoved), message(9540)})})
                   .otherwise({message(9451)})})
        .spot({0, 343, 0, 720}, {remark(9452)})
        .sight({764, 836, 339, 411}, "zodiacTaurus");

    // Taking the knife changes this view in two separate places, so it needs two overlays with the
    // same condition. Among the spots, 4029 comes before the window, 4041, as they share a strip
    // from 263 to 318: (600, 300) leads to the table. The window in turn comes before remark 9454,
    // whose area spans it.
    Room(4065, "fire-place spot, facing the computer").packaged().left(4036).right(4048)
        .overlay(20516, Centre{462.5, 212}, {19, 42}, found(combatKnife))
            .shows("knife in the table, pulled out")
        .overlay(20517, Centre{610, 335.5}, {42, 97}, found(combatKnife))
            .shows("knife in the table, pulled out")
        .overlay(20499, Centre{751, 345.5}, {58, 121}, found(candle))
            .shows("candle on the table, taken")
        .overlay(20472, Centre{640, 360}, {1280, 720}, fireUnlit).shows("sanctuary hearth, out")
        .spot({753, 1125, 213, 720}, {go(4027)})
        .spot({475, 758, 263, 463}, {go(4029)})
        .spot({408, 968, 0, 318}, {go(4041)})
        .spot({0, 350, 235, 720}, {go(4058)})
        .spot({333, 1113, 300, 720}, {remark(9507)})
        .spot({0, 433, 0, 163}, {remark(9464)})
        .spot({0, 1113, 0, 313}, {remark(9454)})
        .spot({1113, 1280, 0, 715}, {go(4024)});

    // Repeats from afar what 4063, 4055 and 4056 show, with the same conditions, so that a key, a
    // disk or the open elevator doesn't vanish when the player steps back. Three of the spots meet
    // near the disks: (1010, 570) lies in those for 4056, 4058 and 4055, and the order gives it to
    // 4056.
    Room(4036, "fire-place spot, facing the kitchen door and the elevator").packaged().left(4067)
        .right(4065)
        .overlay(20850, Centre{271.5, 383.5}, {29, 37}, scorpioKeyPlaced)
            .shows("hollow for Scorpio, filled")
        .overlay(20848, Centre{262, 349}, {18, 32}, libraKeyPlaced)
            .shows("hollow for Libra, filled")
        .overlay(22400, Centre{640, 300.5}, {224, 355}, isMandatoryCompleted && !finalKeyPlaced)
            .shows("elevator of the hall, open")
        .overlay(20852, Centre{219, 324}, {40, 40}, kitchenDoorOpen)
            .shows("bolt of the kitchen door, drawn")
        .overlay(20851, Centre{260, 315}, {36, 36}, virgoKeyPlaced)
            .shows("hollow for Virgo, filled")
        .overlay(20570, Centre{250.5, 275.5}, {13, 27}, leoKeyPlaced)
            .shows("hollow for Leo, filled")
        .overlay(20566, Centre{1251, 606}, {58, 134}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20559, Centre{1267, 504}, {26, 46}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20563, Centre{1173, 711.5}, {26, 17}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(28835, Centre{974, 531.5}, {34, 17}, showSancDisk1 && !found(disk1)).shows("disk1")
        .overlay(28802, Centre{972, 559.5}, {34, 19}, showSancDisk2 && !found(disk2)).shows("disk2")
        .overlay(28825, Centre{998.5, 592.5}, {41, 21}, showSancDisk3 && !found(disk3))
            .shows("disk3")
        .overlay(28783, Centre{1012, 560}, {32, 20}, showSancDisk4 && !found(disk4)).shows("disk4")
        .overlay(28816, Centre{1062.5, 626.5}, {41, 27}, showSancDisk5 && !found(disk5))
            .shows("disk5")
        .overlay(28808, Centre{1059.5, 588}, {43, 24}, showSancDisk6 && !found(disk6))
            .shows("disk6")
        .spot({0, 308, 0, 720}, {go(4063)})
        .spot({978, 1280, 0, 580}, {go(4056)})
        .spot({1003, 1280, 560, 720}, {go(4058)})
        .spot({290, 1015, 0, 720}, {go(4055)});

    // Shows the same four hollows and the same bolt as 4106, by the same flags. They all lie
    // within the spot for 4024, so no key is placed from here. The spot for 4027 has to stay ahead
    // of that one, since both contain (300, 500). The last spot catches whatever is left over and
    // must remain last.
    Room(4048, "fire-place spot, facing door 1 and the fire place").packaged().left(4065)
        .right(4067)
        .overlay(22492, Centre{687, 419.5}, {50, 43}, cancerKeyPlaced)
            .shows("hollow for Cancer, filled")
        .overlay(22489, Centre{692.5, 282.5}, {47, 51}, ariesKeyPlaced)
            .shows("hollow for Aries, filled")
        .overlay(22490, Centre{690.5, 327.5}, {51, 47}, taurusKeyPlaced)
            .shows("hollow for Taurus, filled")
        .overlay(22491, Centre{688.5, 374.5}, {47, 47}, geminiKeyPlaced)
            .shows("hollow for Gemini, filled")
        .overlay(20520, Centre{601.5, 338}, {45, 48}, door1Open)
            .shows("bolt of the bathroom door, drawn")
        .overlay(20507, Centre{640, 371.5}, {1280, 697}, fireUnlit).shows("sanctuary hearth, out")
        .spot({900, 1280, 233, 720}, {go(4035)})
        .spot({0, 318, 385, 720}, {go(4027)})
        .spot({220, 750, 0, 720}, {go(4024)})
        .spot({733, 1005, 0, 243}, {remark(9453)})
        .spot(everywhere, {remark(9454)});

    // Closes the book if the player left it open at the stand. Clearing the flag along with the
    // sound keeps later redraws silent. Rooms 4038 and 4023 do the same, so the book ends up shut
    // by each of the three ways out of 4028; a new way out would need this rule too.
    Room(4067, "fire-place spot, facing the book stand").packaged().left(4048).right(4036)
        .overlay(20444, Centre{1010.5, 394.5}, {267, 157}, found(pitcher))
            .shows("pitcher on the cabinet, taken")
        .overlay(20445, Centre{1153.5, 340.5}, {19, 21}, found(pitcher))
            .shows("pitcher on the cabinet, taken")
        .overlay(29701, Corner{0, 0}, {1280, 720}, fireUnlit).shows("sanctuary hearth, out")
        .atRedraw({when(sanctBookOpen, {clear(sanctBookOpen), play("BookClose")})})
        .spot({813, 1113, 260, 498}, {go(4038)})
        .spot({593, 820, 240, 510}, {remark(9466)})
        .spot({300, 558, 278, 548}, {go(4028)})
        .spot({1098, 1280, 0, 720}, {go(4044)})
        .spot({123, 1098, 0, 263}, {go(4023)})
        .spot({153, 1103, 450, 720}, {remark(10382)})
        .spot(everywhere, {remark(9467)});

    // Once newspaperFound1 is set, message 10547 comes at every redraw, as nothing here clears the
    // flag. It is set before the newspaper starts, and so is already there when the objectives are
    // assessed. The spot for 5601 covers all the disks and has to precede the one for 4056: (100,
    // 400), on disk4, lies in both.
    Room(4058, "the newspaper corner").packaged().back(4065)
        .overlay(20427, Centre{835, 476}, {78, 20}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20426, Centre{830.5, 231}, {899, 462}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20425, Centre{685.5, 601}, {181, 96}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(28793, Centre{11, 418.5}, {22, 35}, showSancDisk1 && !found(disk1)).shows("disk1")
        .overlay(28791, Centre{43.5, 481.5}, {79, 51}, showSancDisk2 && !found(disk2))
            .shows("disk2")
        .overlay(28790, Centre{140.5, 495}, {77, 54}, showSancDisk3 && !found(disk3)).shows("disk3")
        .overlay(28789, Centre{96, 418}, {68, 48}, showSancDisk4 && !found(disk4)).shows("disk4")
        .overlay(28779, Centre{258, 455}, {70, 52}, showSancDisk5 && !found(disk5)).shows("disk5")
        .overlay(28795, Centre{195.5, 400.5}, {59, 45}, showSancDisk6 && !found(disk6))
            .shows("disk6")
        .atRedraw({when(newspaperFound1, {message(10547)})})
        .spot({375, 800, 288, 625},
              {set(newspaperFound1), start(&Game::ShowNewspaper, 1),
               call(&Game::AssessOptionalObjectivesInSanctuary)})
        .spot({868, 1280, 213, 728}, {remark(9452)})
        .spot({0, 390, 285, 620}, {go(5601)})
        .spot({0, 503, 0, 425}, {go(4056)})
        .spot(everywhere, {remark(9454)});

    // Beside the paper, the sound plays at every tap, but the remark is dropped if a message is
    // still pending.
    Room(4037, "the question-and-answer paper").packaged().back(4056)
        .spot({363, 878, 0, 720}, {start(&Game::showNote, 10437)})
        .spot(everywhere, {play("CabinetLocked_mixed2"), remark(9447)});

    // The spot for 4037 lies inside the one below it, which spans the whole width, so it must stay
    // first or (300, 200) would only rattle the cabinet.
    Room(4050).packaged().back(4056)
        .overlay(20502, Centre{1126.5, 360}, {307, 720}, fireUnlit).shows("sanctuary hearth, out")
        .spot({0, 583, 0, 340}, {go(4037)})
        .spot({0, 1280, 0, 718}, {play("CabinetLocked_mixed2"), remark(9478)});

    // The first case that holds decides, so the message follows the player's progress. The first
    // two give the same one: 9471 stays until both the operating rooms and the baby room are
    // complete. Then 10088 lasts until the bomb room is, and after that 10207 needs
    // hangmanComplete; without it, the tap says nothing. Elsewhere, either newspaperFound7 or
    // disk6Read is enough for message 9987.
    Room(4025).packaged().back(4055)
        .spot({330, 945, 0, 720},
              {when(!operatingRoomComplete, {message(9471)})
                   .orWhen(!babyRoomComplete, {message(9471)})
                   .orWhen(!bombRoomComplete, {message(10088)})
                   .orWhen(hangmanComplete, {message(10207)})})
        .spot(everywhere, {when(newspaperFound7 || disk6Read, {message(9987)}, {message(9442)})});

    // The test for found(pitcher) keeps the pitcher from being picked up twice, as its spot stays
    // active after it is gone. That spot comes first because two wider remarks also cover it:
    // (700, 300) lies in all three. The redraw rule shuts the book for a player who shifts here
    // from 4028.
    Room(4038, "beside the book stand").packaged().up(4023).leftShift(4028).back(4067)
        .overlay(20400, Centre{936, 383.5}, {674, 389}, found(pitcher))
            .shows("pitcher on the cabinet, taken")
        .atRedraw({when(sanctBookOpen, {clear(sanctBookOpen), play("BookClose")})})
        .spot({563, 825, 150, 588}, {when(found(pitcher), {message(9452)}, {pickUp(pitcher)})})
        .spot({0, 288, 0, 720}, {remark(9466)})
        .spot({275, 1093, 115, 428}, {remark(9464)})
        .spot({233, 1280, 0, 720}, {remark(9452)});

    // The redraw rule matters when the player looks up from the open book in 4028. Coming from
    // 4038 or 4067, the book has already been shut there, so the test fails and no second sound is
    // heard.
    Room(4023).packaged().back(4067)
        .atRedraw({when(sanctBookOpen, {clear(sanctBookOpen), play("BookClose")})})
        .spot({0, 1280, 0, 718}, {remark(9470)});

    // The inner spot opens and closes the book, while the larger one around it can only close it.
    // With the book shut, a tap at (700, 400) opens it and one at (400, 300) has nothing to run;
    // with it open, either closes it. The arrow back has the same closing rule as the redraw of
    // 4067, and whichever runs first clears the flag, so the sound comes once. The four overlays
    // are parts of one open book and need the same condition.
    Room(4028, "the book stand").packaged().up(4023).rightShift(4038)
        .back(4067, {when(sanctBookOpen, {clear(sanctBookOpen), play("BookClose")})})
        .overlay(20401, Centre{12.5, 298.5}, {25, 15}, sanctBookOpen)
            .shows("book on its rest, open")
        .overlay(20402, Centre{162, 117.5}, {68, 39}, sanctBookOpen).shows("book on its rest, open")
        .overlay(20403, Centre{204, 127}, {16, 22}, sanctBookOpen).shows("book on its rest, open")
        .overlay(20404, Centre{576, 379}, {706, 506}, sanctBookOpen).shows("book on its rest, open")
        .spot({623, 935, 230, 635},
              {when(!sanctBookOpen, {set(sanctBookOpen), message(9468), play("BookOpen")},
                    {clear(sanctBookOpen), play("BookClose")})})
        .spot({290, 930, 118, 670},
              {when(sanctBookOpen, {clear(sanctBookOpen), play("BookClose")})})
        .spot(everywhere, {remark(9452)});

    // Overlays and taps test the same condition, so what is seen and what a tap does agree; change
    // them together, and those in 4055 and 4036 as well. While it holds, the button only gives
    // message 10757 and the door lets the player in. Otherwise the button clicks with message
    // 9474, and the door answers with 9476. The two spots overlap, and the button comes first:
    // (700, 400) is the button.
    Room(4043, "the elevator door").packaged().back(4055)
        .overlay(20342, Centre{233.5, 360}, {467, 720}, isMandatoryCompleted && !finalKeyPlaced)
            .shows("elevator of the hall, open")
        .overlay(20343, Centre{736, 367.5}, {102, 97}, isMandatoryCompleted && !finalKeyPlaced)
            .shows("call button of the hall, on")
        .spot({455, 965, 100, 655},
              {when(isMandatoryCompleted && !finalKeyPlaced, {message(10757)},
                    {message(9474), play("ElevatorButtonUpDown")})})
        .spot({0, 945, 5, 720},
              {when(isMandatoryCompleted && !finalKeyPlaced, {enterElevator()},
                    {message(9476)})})
        .spot({930, 1280, 0, 720}, {remark(9523)});

    // The knife has two spots that pick it up in the same way, so a change to one belongs in the
    // other. They differ only once it is gone, when each gives the message of the surface next to
    // it: 10655 as above, or 10379 as at the lower left. Overlay 30104 lies entirely within the
    // area of the knife's overlay, and adds what is different there only when the candle is taken
    // too. Knife and candle can be taken in either order.
    Room(4029, "the combat knife and the candle").packaged().back(4065)
        .overlay(22567, Centre{685.5, 327.5}, {589, 561}, found(combatKnife))
            .shows("knife in the table, pulled out")
        .overlay(20378, Centre{687.5, 67}, {15, 20}, found(candle))
            .shows("candle on the table, taken")
        .overlay(22566, Centre{1124.5, 298.5}, {311, 395}, found(candle))
            .shows("candle on the table, taken")
        .overlay(30104, Corner{580, 340}, {200, 150}, found(candle) && found(combatKnife))
            .shows("candle on the table, taken")
        .overlay(20316, Centre{1130, 318}, {300, 298}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20317, Centre{310.5, 46.5}, {85, 93}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20318, Centre{133, 57}, {266, 114}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20319, Centre{753.5, 223}, {363, 446}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20320, Centre{58, 200.5}, {116, 41}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20321, Centre{178.5, 166.5}, {55, 21}, fireUnlit).shows("sanctuary hearth, out")
        .spot({958, 1280, 0, 538}, {when(found(candle), {message(9452)}, {pickUp(candle)})})
        .spot({480, 975, 0, 160}, {remark(10655)})
        .spot({330, 723, 428, 638}, {remark(10379)})
        .spot({0, 505, 0, 213}, {remark(9454)})
        .spot({728, 898, 108, 340},
              {when(found(combatKnife), {message(10655)},
                    {pickUp(combatKnife), set(knifeFound), objective(1697)})})
        .spot({505, 978, 148, 465},
              {when(found(combatKnife), {message(10379)},
                    {pickUp(combatKnife), set(knifeFound), objective(1697)})})
        .spot({3, 1280, 183, 720}, {remark(9452)});

    // Message 15652 comes once, at the first tap after any of the disks has been put out; its flag
    // then leaves all later taps to the second list. There the first unfinished level decides:
    // with the dormitories and operating rooms complete but not the dining room, it is 9533.
    // manorAtriumComplete is tested before hangmanComplete, so 10304 wins if both are set. The
    // last when stands apart from that chain and so adds its effect to any of these messages: a
    // scratch with the knife in hand, otherwise a bang and a shake of 25 milliseconds.
    Room(4041, "the window").packaged().back(4065)
        // Each thing outside has two overlays: one for when the fire burns, one for when it's out.
        .overlay(30172, Corner{690, 150}, {232, 330}, babyRoomComplete && !fireUnlit)
            .shows("light outside, chair below")
        .overlay(30173, Corner{690, 150}, {232, 330}, hangmanComplete && !fireUnlit)
            .shows("light outside, somebody below")
        .overlay(20339, Centre{640, 360}, {1280, 720}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(30174, Corner{690, 150}, {232, 330}, babyRoomComplete && fireUnlit)
            .shows("light outside, chair below")
        .overlay(30175, Corner{690, 150}, {232, 330}, hangmanComplete && fireUnlit)
            .shows("light outside, somebody below")
        .spot({0, 1280, 0, 718},
              {when((showSancDisk1 || showSancDisk2 || showSancDisk3 || showSancDisk4 ||
                    showSancDisk5 || showSancDisk6) && !sancScaryDudeMsg,
                    {message(15652), set(sancScaryDudeMsg)},
                    {when(!dormComplete, {message(9479)})
                         .orWhen(!operatingRoomComplete, {message(9508)})
                         .orWhen(!manorDiningComplete, {message(9533)})
                         .orWhen(!babyRoomComplete, {message(9998)})
                         .orWhen(!bombRoomComplete, {message(10073)})
                         .orWhen(manorAtriumComplete, {message(10304)})
                         .orWhen(hangmanComplete, {message(10998)}),
                     when(holding(combatKnife), {play("knife-impact-glass-scratch-hit-stab-04")},
                          {play("windowBang"), blurShake(10, 25)})})});
}
