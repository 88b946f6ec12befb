// The sanctuary: bathroom wing, computer, the place where disks are left, fireplace, kitchen and
// bedroom.
#include "main/core/ItemList.h"
#include "main/flags/Dormitories.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Before the safe is open, the digit goes to tryCode; the first argument is 1 for every key. Once
// bathroomSafeOpen is set, the same key opens the view of the inside (4032) instead, so the code
// isn't asked for again and no digit is added to an entry that is finished.
Action bathroomKey(int digit) {
    return when(bathroomSafeOpen, {go(4032), play("SafeClose")}, {tryCode(1, digit)});
}

// The disk is dropped in the same step that marks it placed and loaded. The caller in room 4027
// tests holding(disk), so a disk that stayed in hand would be inserted again on the next click and
// would block the disks listed after it. The caller must check that the disk is held; nothing here
// does.
Action insertDisk(ItemId disk, BoolFlag placed, BoolFlag loaded, int objectiveId) {
    return together(
        {set(placed), play("FloppyInsert"), set(loaded), drop(disk), objective(objectiveId)});
}

// The computer starts on each call, but objective 1701 is tied to computerFound, which is set in
// the same step. A second visit therefore starts the computer without reporting the objective
// again.
Action openComputer() {
    return together({start(&Game::DrawSanctuaryPC),
                     when(!computerFound, {set(computerFound), objective(1701)})});
}

// The condition is the same as the one on the disk pictures in room 5601, so a disk can be taken
// exactly when it is shown; keep the two in step. It tests found rather than holding because
// insertDisk drops the disk again, and a disk already used must not return to the door.
Action takeDisk(ItemId disk, BoolFlag delivered) {
    return when(!found(disk) && delivered, {pickUp(disk)}, {message(9545)});
}

// The music moves on in the same step as the rest, so that nothing is skipped if the program ends
// while the water is being poured.
Action douseFire() {
    // Callers must have checked both kitchenPuzzleComplete and holding(pitcherFull), as room 4035
    // does at its two calls. The three fire flags change along with fireUnlit, so they should be
    // kept together. Setting fireUnlit also switches the computer in 4027 to its dark pictures,
    // frees the token in 4035 and lets the voice play in 4064.
    return pourLiquid(
        4035, "DousingSanctuaryFire", 640, 390, 2, 1,
        {set(fireUnlit), nextMusicLevel(), viewEffect("sanctuaryDark"), clear(sancFireLit),
         clear(startSancFire), set(stopSancFire), drop(pitcherFull), call(&Game::doDarkDust)});
}

// Wraps the move sequence in a plain function so that a rule can hand it to call() with its
// destination, as room 4069 does with To{4394}. It checks nothing itself; the rule that uses it
// has to decide whether the way is open.
void ride(To stop) { game->ExecuteMoveSequence(stop.view, false, "blue"); }

}  // namespace

// clang-format off
void addSanctuaryRooms() {
    // Spots are given as left, right, top, bottom, while overlays give a corner or centre followed
    // by width and height. Drive 1 in room 4027, Corner{852, 110} with {208, 50}, covers x 852 to
    // 1060 and y 110 to 160, inside the drive spot {820, 1120, 70, 473}. Many spots overlap, with
    // small ones listed ahead of the wide ones that catch the rest, so their order matters.
    beginArea("sanctuary hall");

    // Each drive has one picture for the lit room and one for the dark, split on fireUnlit, so at
    // most one of the pair applies. The large dark picture 20352 comes before the dark drive
    // pictures that lie within it. The drive spot works through the disks in order and inserts one
    // for each click: with disk1 and disk3 in hand, the first click places disk1 and the next
    // disk3. With no disk in hand, it opens the computer.
    Room(4027, "computer").packaged().back(4065)
        .overlay(20322, Centre{13.5, 39.5}, {27, 51}, found(candle))
            .shows("candle on the table, taken")
        .overlay(20323, Centre{186.5, 444}, {283, 406}, found(candle))
            .shows("candle on the table, taken")
        .overlay(30620, Corner{852, 110}, {208, 50}, disk1Placed && !fireUnlit)
            .shows("drive 1 of the station, full")
        .overlay(30621, Corner{852, 163}, {208, 50}, disk2Placed && !fireUnlit)
            .shows("drive 2 of the station, full")
        .overlay(30622, Corner{852, 217}, {208, 50}, disk3Placed && !fireUnlit)
            .shows("drive 3 of the station, full")
        .overlay(30623, Corner{852, 270}, {208, 50}, disk4Placed && !fireUnlit)
            .shows("drive 4 of the station, full")
        .overlay(30624, Corner{852, 323}, {208, 50}, disk5Placed && !fireUnlit)
            .shows("drive 5 of the station, full")
        .overlay(30625, Corner{852, 376}, {208, 50}, disk6Placed && !fireUnlit)
            .shows("drive 6 of the station, full")
        .overlay(20352, Centre{640, 337}, {1280, 674}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20353, Centre{1260.5, 706.5}, {39, 27}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(30626, Corner{852, 110}, {208, 50}, disk1Placed && fireUnlit)
            .shows("drive 1 of the station, full")
        .overlay(30627, Corner{852, 163}, {208, 50}, disk2Placed && fireUnlit)
            .shows("drive 2 of the station, full")
        .overlay(30628, Corner{852, 217}, {208, 50}, disk3Placed && fireUnlit)
            .shows("drive 3 of the station, full")
        .overlay(30629, Corner{852, 270}, {208, 50}, disk4Placed && fireUnlit)
            .shows("drive 4 of the station, full")
        .overlay(30630, Corner{852, 323}, {208, 50}, disk5Placed && fireUnlit)
            .shows("drive 5 of the station, full")
        .overlay(30631, Corner{852, 376}, {208, 50}, disk6Placed && fireUnlit)
            .shows("drive 6 of the station, full")
        .spot({0, 363, 200, 720}, {when(found(candle), {message(9452)}, {pickUp(candle)})})
        .spot({1120, 1280, 0, 720}, {go(4024)})
        .spot({820, 1120, 70, 473},
              {when(holding(disk1), {insertDisk(disk1, disk1Placed, diskLoaded1, 1708)})
                   .orWhen(holding(disk2), {insertDisk(disk2, disk2Placed, diskLoaded2, 1724)})
                   .orWhen(holding(disk3), {insertDisk(disk3, disk3Placed, diskLoaded3, 1737)})
                   .orWhen(holding(disk4), {insertDisk(disk4, disk4Placed, diskLoaded4, 1738)})
                   .orWhen(holding(disk5), {insertDisk(disk5, disk5Placed, diskLoaded5, 1760)})
                   .orWhen(holding(disk6), {insertDisk(disk6, disk6Placed, diskLoaded6, 1761)})
                   .otherwise({openComputer()})})
        .spot({363, 825, 145, 528}, {openComputer()})
        .spot({360, 968, 533, 720}, {remark(10533)})
        .spot({0, 783, 0, 218}, {go(4041)})
        .spot({773, 1133, 0, 720}, {remark(9925)});

    // The six disk spots must stay ahead of the two wide ones. The area for disk6 starts at y 265,
    // inside the strip down to y 320 that leads to 4050, so a click at (700, 300) lies in both. A
    // disk spot whose disk is absent or already taken answers with 9545, the same number the wide
    // remark below uses.
    Room(5601, "disk drop-off spot at the sanctuary door").packaged().up(4050).back(4056)
        .overlay(28818, Centre{398, 402}, {96, 84}, showSancDisk1 && !found(disk1)).shows("disk1")
        .overlay(28826, Centre{553.5, 482.5}, {95, 81}, showSancDisk2 && !found(disk2))
            .shows("disk2")
        .overlay(28827, Centre{726, 486}, {84, 86}, showSancDisk3 && !found(disk3)).shows("disk3")
        .overlay(28828, Centre{558, 373.5}, {94, 75}, showSancDisk4 && !found(disk4))
            .shows("disk4")
        .overlay(28792, Centre{854, 403.5}, {88, 79}, showSancDisk5 && !found(disk5))
            .shows("disk5")
        .overlay(28831, Centre{703.5, 329.5}, {77, 67}, showSancDisk6 && !found(disk6))
            .shows("disk6")
        .spot({340, 455, 348, 448}, {takeDisk(disk1, showSancDisk1)})
        .spot({485, 625, 428, 533}, {takeDisk(disk2, showSancDisk2)})
        .spot({655, 795, 428, 550}, {takeDisk(disk3, showSancDisk3)})
        .spot({505, 610, 313, 420}, {takeDisk(disk4, showSancDisk4)})
        .spot({790, 913, 350, 460}, {takeDisk(disk5, showSancDisk5)})
        .spot({648, 755, 265, 385}, {takeDisk(disk6, showSancDisk6)})
        .spot({0, 1280, 0, 320}, {go(4050)})
        .spot({0, 1280, 313, 720}, {remark(9545)});

    // Both spots follow the same progress. Full pitcher without the kitchen puzzle gives 10654 and
    // the water is kept; the puzzle without a full pitcher gives 9499; both together douse the
    // fire. Only after that can the small spot hand over the token, and found() keeps its flag and
    // objective from being repeated. Picture 20375 has the same area as the dark hearth 20329 and
    // is listed after it, since the token can be taken only once the fire is out.
    Room(4035, "fire place").packaged().back(4048)
        .overlay(30101, Corner{166, 36}, {68, 56}, ariesKeyPlaced)
            .shows("hollow for Aries, filled")
        .overlay(29710, Corner{160, 96}, {68, 56}, taurusKeyPlaced)
            .shows("hollow for Taurus, filled")
        .overlay(29711, Corner{154, 158}, {68, 56}, geminiKeyPlaced)
            .shows("hollow for Gemini, filled")
        .overlay(29712, Corner{148, 218}, {68, 56}, cancerKeyPlaced)
            .shows("hollow for Cancer, filled")
        .overlay(20406, Centre{758, 481.5}, {34, 25}, kitchenPuzzleComplete)
            .shows("token in the hearth, shining")
        .overlay(20329, Centre{588.5, 402.5}, {1153, 635}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20330, Centre{565, 74}, {468, 8}, fireUnlit).shows("sanctuary hearth, out")
        .overlay(20375, Centre{588.5, 402.5}, {1153, 635}, found(zodiacSagittarius))
            .shows("token in the hearth, taken")
        .atRedraw({call(&Game::CheckForDisks)})
        .spot({695, 820, 428, 538},
              {when(fireUnlit,
                    {when(found(zodiacSagittarius), {message(9535)},
                          {pickUp(zodiacSagittarius), set(shape9Found), objective(1716)})})
                   .orWhen(kitchenPuzzleComplete,
                           {when(holding(pitcherFull), {douseFire()}, {message(9499)})})
                   .orWhen(holding(pitcherFull), {message(10654)})
                   .otherwise({message(10071)})})
        .spot({0, 1280, 0, 718},
              {when(!operatingRoomComplete, {message(9455)})
                   .orWhen(!manorDiningComplete, {message(10071)})
                   .orWhen(fireUnlit, {message(9535)})
                   .orWhen(holding(pitcherFull),
                           {when(kitchenPuzzleComplete, {douseFire()}, {message(10654)})})
                   .orWhen(kitchenPuzzleComplete, {message(9499)})
                   .otherwise({message(10072)})});

    // The four wing spots form a ring. Turning left goes 4060, 4066, 4068, 4057 and back to 4060,
    // and turning right runs the other way. A change to one left() or right() needs the matching
    // change in its neighbour, or turning back would not return to the same view.
    beginArea("bathroom");

    // The counter bathroomMessage lets message 9537 appear at a redraw only while it is 0; the add
    // in the same step ends that, so later redraws stay quiet. The picture of the open safe lies
    // inside the moved mirror's area and is listed after it.
    Room(4060, "wing spot, arrival from door 1").left(4066).right(4057)
        .overlay(20447, Centre{778, 247.5}, {346, 257}, candlePlaced)
            .shows("mirror of the bathroom, moved")
        .overlay(20448, Centre{485, 409}, {152, 186}, candlePlaced).shows("candle on the plate")
        .overlay(22843, Centre{683.5, 251.5}, {65, 61}, bathroomSafeOpen)
            .shows("mirror of the bathroom, moved, safe open")
        .atRedraw({when(bathroomMessage == 0, {message(9537), add(bathroomMessage)})})
        .spot({475, 820, 363, 720}, {go(4070)})
        .spot({458, 975, 0, 388}, {go(4042)})
        .spot({0, 463, 170, 370}, {remark(9469)})
        .spot({213, 518, 448, 720}, {remark(9546)})
        .spot({0, 483, 360, 720}, {remark(9486)})
        .spot({815, 1280, 378, 720}, {remark(9452)})
        .spot({0, 1280, 0, 413}, {remark(9467)});

    // The two close-ups reached from here, 4039 and 4062, both come back to this view. The strip
    // at the left edge repeats the left turn to 4068.
    Room(4066, "wing spot").left(4068).right(4060)
        .spot({268, 650, 0, 298}, {go(4039)})
        .spot({275, 745, 295, 720}, {go(4062)})
        .spot({0, 230, 0, 720}, {go(4068)})
        .spot({753, 1280, 0, 715}, {remark(9469)})
        .spot({0, 1280, 0, 718}, {remark(9545)});

    Room(4057, "wing spot").left(4060).right(4068)
        .spot({283, 1050, 288, 720}, {go(4059)})
        .spot({418, 855, 138, 300}, {remark(9469)})
        .spot({0, 308, 300, 720}, {remark(9486)})
        .spot({0, 1278, 0, 718}, {remark(9452)});

    // The first spot reaches into the door's area, from x 550 to 608 below y 375. A click at (580,
    // 500) lies in both and belongs to the earlier one, which goes to 4047 rather than through the
    // door.
    Room(4068, "wing spot with the door to the hall").left(4057).right(4066)
        .spot({0, 608, 375, 720}, {go(4047)})
        .spot({550, 1150, 0, 720}, {openCloseDoor(), go(4036)})
        .spot(everywhere, {remark(9545)});

    // Placing the candle sets candlePlaced and mirrorMoved together, and rooms 4060 and 4042 rely
    // on that, drawing parts of the moved mirror from one flag or the other. Message 9547 covers
    // two cases: no candle held or placed yet, and a placed candle with babyRoomComplete set but
    // hangmanComplete not.
    Room(4070, "candle close-up").up(4042).back(4060)
        .overlay(20494, Centre{1180.5, 88.5}, {199, 177}, mirrorMoved)
            .shows("mirror of the bathroom, moved")
        .overlay(20495, Centre{207, 264}, {342, 472}, candlePlaced).shows("candle on the plate")
        .overlay(20496, Centre{738.5, 78.5}, {427, 157}, mirrorMoved)
            .shows("mirror of the bathroom, moved")
        .spot({0, 433, 0, 575},
              {when(holding(candle),
                    {set(candlePlaced), set(mirrorMoved), set(heavyObjectPlaced),
                     play("CandlePlaceMirrorSlide"), drop(candle)})
                   .orWhen(candlePlaced && !babyRoomComplete, {message(9548)})
                   .orWhen(candlePlaced && hangmanComplete, {message(10211)})
                   .otherwise({message(9547)})})
        .spot({288, 1280, 138, 720}, {remark(9549)})
        .spot({375, 1280, 0, 130}, {go(4042)})
        .spot({0, 328, 548, 720}, {remark(9546)});

    // The keypad in 4033 can be reached from here only once mirrorMoved is set, which the candle
    // in 4070 does. The open-safe picture 20360 fills the same area as 20335 and follows it in the
    // list, because both conditions hold once the safe is open.
    Room(4042, "mirror close-up").back(4060)
        .overlay(20335, Centre{641, 360}, {626, 720}, candlePlaced)
            .shows("mirror of the bathroom, moved")
        .overlay(20336, Centre{1118.5, 360}, {323, 720}, mirrorMoved)
            .shows("mirror of the bathroom, moved")
        .overlay(20360, Centre{641, 360}, {626, 720}, bathroomSafeOpen)
            .shows("mirror of the bathroom, moved, safe open")
        .atRedraw({when(mirrorMoved, {remark(15913)})})
        .spot({375, 950, 0, 720}, {when(mirrorMoved, {go(4033)}, {message(9550)})})
        .spot(everywhere,
              {when(!mirrorMoved, {message(15912)})
                   .orWhen(hangmanComplete, {message(9551)})
                   .otherwise({message(15913)})});

    Room(4039).back(4066)
        .spot(everywhere, {remark(9543)})
        .sight(everywhere, "cabinet above the bath, open, empty");

    Room(4062).up(4039).back(4066)
        .spot(everywhere, {remark(10380)});

    // manorDiningComplete chooses between the two messages of the large area, 9542 before and 9999
    // after. The strip above overlaps it from y 140 to 163.
    Room(4059).back(4057)
        .spot({0, 1280, 140, 720}, {when(!manorDiningComplete, {message(9542)}, {message(9999)})})
        .spot({0, 1280, 0, 163}, {remark(9486)});

    Room(4047).back(4068)
        .spot({95, 1033, 275, 720}, {remark(9486)})
        .spot({0, 1278, 0, 718}, {remark(9545)});

    // Leaving empties the keypad, so a half-typed code doesn't wait for the next visit. The first
    // three lights also test bathroomSafeOpen, which keeps them on after the entry is over; the
    // fourth shows only with the safe open. Key areas overlap slightly: (800, 268) lies in both 1
    // and 4, and 1 is listed first. Key 0 needs two rectangles because it is wider than the
    // others.
    Room(4033, "bathroom safe keypad").back(4042, {emptyKeypad()})
        .overlay(22829, Centre{714.5, 209.5}, {69, 67}, digitsTyped(1) || bathroomSafeOpen)
            .shows("mirror of the bathroom, moved, one digit typed")
        .overlay(22831, Centre{714, 306.5}, {70, 67}, digitsTyped(2) || bathroomSafeOpen)
            .shows("mirror of the bathroom, moved, two digits typed")
        .overlay(22837, Centre{713.5, 402}, {71, 68}, digitsTyped(3) || bathroomSafeOpen)
            .shows("mirror of the bathroom, moved, three digits typed")
        .overlay(20396, Centre{323.5, 348.5}, {391, 387}, bathroomSafeOpen)
            .shows("mirror of the bathroom, moved, safe open")
        .overlay(22839, Centre{712, 495}, {68, 66}, bathroomSafeOpen)
            .shows("mirror of the bathroom, moved, safe open")
        .spot({775, 880, 163, 273}, {bathroomKey(1)})
        .spot({880, 978, 163, 265}, {bathroomKey(2)})
        .spot({980, 1075, 155, 268}, {bathroomKey(3)})
        .spot({778, 878, 263, 350}, {bathroomKey(4)})
        .spot({878, 978, 263, 350}, {bathroomKey(5)})
        .spot({980, 1070, 265, 343}, {bathroomKey(6)})
        .spot({783, 878, 350, 423}, {bathroomKey(7)})
        .spot({878, 980, 340, 425}, {bathroomKey(8)})
        .spot({980, 1070, 350, 423}, {bathroomKey(9)})
        .spot({778, 883, 415, 505}, {bathroomKey(0)})
        .spot({875, 1070, 418, 513}, {bathroomKey(0)})
        .spot({0, 1280, 0, 718},
              {when(bathroomSafeOpen, {go(4032), play("SafeClose")}, {message(9539)})})
        .sight(everywhere, "mirror of the bathroom, moved");

    // bathroomSafeOpen is not cleared on the way out, so the player can return through any key of
    // 4033 without the code. The token's flag and objective sit behind found(zodiacLeo), so they
    // are handled once, and later clicks give the same 9538 as the rest of the view.
    Room(4032, "inside of the bathroom safe").back(4033, {play("SafeClose")})
        .overlay(20351, Centre{738.5, 455}, {217, 168}, found(zodiacLeo))
        .spot({545, 938, 298, 603},
              {when(found(zodiacLeo), {message(9538)},
                    {pickUp(zodiacLeo), set(shape5Found), objective(1749)})})
        .spot(everywhere, {remark(9538)})
        .sight({0, 1280, 0, 720}, "inside of the safe");

    // Rooms 4064, 4071 and 4053 form a ring: left goes through them in that order and right in
    // reverse. The entrance 4049 stands outside it, leading into 4064 or 4053, and none of the
    // three leads back to it.
    beginArea("kitchen");

    // The first redraw shows message 10076 and sets roomEnterExit; raising kitchenMessage in the
    // same step stops both from happening again.
    Room(4049, "kitchen entrance")
        .overlay(22504, Centre{96, 360}, {98, 90}, sagittariusKeyPlaced)
            .shows("hollow for Sagittarius, filled")
        .overlay(29611, Corner{70, 379}, {48, 43}, capricornKeyPlaced)
            .shows("hollow for Capricorn, filled")
        .overlay(29612, Corner{70, 429}, {48, 45}, aquariusKeyPlaced)
            .shows("hollow for Aquarius, filled")
        .overlay(29613, Corner{70, 480}, {48, 46}, picsesKeyPlaced)
            .shows("hollow for Pisces, filled")
        .overlay(20471, Centre{184, 404}, {40, 44}, bedroomOpen)
            .shows("bolt of the bedroom door, drawn")
        .overlay(30106, Corner{780, 594}, {130, 62}, kitchenPuzzleComplete)
            .shows("stove of the kitchen, dials set")
        .atRedraw({when(kitchenMessage == 0,
                        {message(10076), set(roomEnterExit), add(kitchenMessage)})})
        .spot({0, 525, 0, 720}, {go(4064)})
        .spot({523, 1280, 0, 720}, {go(4053)});

    // The voice needs the fire to be out, and sancCreepyVoice1 is set as it plays, so further
    // redraws don't repeat it. The lower right corner opens the drawer close-up 4026, whose way
    // back leads to 4053 and not to this view.
    Room(4064, "kitchen, bedroom-door side").left(4071).right(4053)
        .overlay(22505, Centre{499, 277}, {58, 62}, sagittariusKeyPlaced)
            .shows("hollow for Sagittarius, filled")
        .overlay(22506, Centre{500.5, 331.5}, {47, 47}, capricornKeyPlaced)
            .shows("hollow for Capricorn, filled")
        .overlay(22508, Centre{504.5, 423.5}, {47, 43}, picsesKeyPlaced)
            .shows("hollow for Pisces, filled")
        .overlay(22507, Centre{501, 378.5}, {54, 47}, aquariusKeyPlaced)
            .shows("hollow for Aquarius, filled")
        .overlay(22679, Centre{578.5, 335}, {87, 76}, bedroomOpen)
            .shows("bolt of the bedroom door, drawn")
        .atRedraw({when(fireUnlit && !sancCreepyVoice1,
                        {set(sancCreepyVoice1), voice("i_know_what_youve_done2", 15417)})})
        .spot({438, 925, 0, 718}, {go(4046)})
        .spot({0, 460, 0, 720}, {remark(15942)})
        .spot({910, 1280, 0, 450}, {remark(10086)})
        .spot({925, 1280, 450, 720}, {go(4026)});

    Room(4071, "kitchen, hall-door side").left(4053).right(4064)
        .spot({310, 680, 408, 720}, {go(4030)})
        .spot({680, 1280, 0, 720}, {openCloseDoor(), go(4056)})
        .spot({0, 325, 250, 718}, {remark(9545)})
        .spot({250, 695, 0, 433}, {remark(9545)})
        .spot({0, 260, 0, 263}, {remark(10086)});

    // The dial area must come first, since it lies almost wholly inside the larger spot and also
    // crosses the one for the drawer: (400, 500) is in all three. Once kitchenPuzzleComplete is
    // set the puzzle can't be started from here again. The same flag is what allows the fire in
    // 4035 to be doused.
    Room(4053, "kitchen, stove side").left(4064).right(4071)
        .overlay(30105, Corner{388, 508}, {252, 74}, kitchenPuzzleComplete)
            .shows("stove of the kitchen, dials set")
        .spot({368, 670, 480, 608},
              {when(!kitchenPuzzleComplete, {start(&Game::puzzleStove)}, {message(10084)})})
        .spot({373, 1030, 138, 720},
              {when(sterileRoomComplete, {message(10212)}, {message(10382)})})
        .spot({0, 418, 473, 720}, {go(4026)})
        .spot({0, 1280, 0, 718}, {remark(9545)});

    // The inner spot carries a condition and counts only while the drawer is open. With the drawer
    // closed, a click at (700, 400) falls through to the last spot and opens it; with it open, the
    // same click gives the remark, and a click outside the area closes it. Going back closes it
    // too.
    Room(4026, "kitchen drawer close-up").back(4053, {closeDrawer(kitchenDrawerOpen)})
        .overlay(20397, Centre{640, 360}, {1280, 720}, kitchenDrawerOpen)
            .shows("table in the kitchen, open")
        .spot({570, 848, 308, 575}, kitchenDrawerOpen, {remark(9543)})
        .spot(everywhere, {toggleDrawer(kitchenDrawerOpen)});

    // Filling swaps the empty pitcher for the full one in a single step, so the player never holds
    // both or neither. The second branch asks whether the full pitcher was found, not whether it
    // is held, because douseFire drops it after use.
    Room(4030, "pitcher close-up").back(4071)
        .spot({233, 1073, 135, 720},
              {when(holding(pitcher), {drop(pitcher), pickUp(pitcherFull)})
                   .orWhen(found(pitcherFull), {message(17768)})
                   .otherwise({message(10374)})})
        .spot({0, 1280, 0, 713}, {remark(9523)});

    // Room 4061 is the centre of this area: the switch cabinet, the night stand and the emblem
    // wall are entered from it and come back to it. The emblem slot 4034 lies one step further,
    // behind 4069.
    beginArea("bedroom");

    // Both pictures depend on finalKeyPlaced, which is set in 4034, so the open passage shows from
    // here as well. Message 10230 appears only while bedroomMessage is 0.
    Room(4061, "bedroom").back(4064, {openCloseDoor()})
        .overlay(20504, Centre{917.5, 294}, {149, 546}, finalKeyPlaced)
            .shows("wall before the passage, open")
        .overlay(29614, Corner{970, 206}, {34, 47}, finalKeyPlaced)
            .shows("hollow for the emblem, filled")
        .atRedraw({when(bedroomMessage == 0, {message(10230), add(bedroomMessage)})})
        .spot({0, 488, 0, 720}, {go(4052)})
        .spot({475, 800, 0, 720}, {go(4031)})
        .spot({800, 1280, 0, 720}, {go(4069)});

    // The puzzle can be started only until switchPuzzleComplete is set; after that the cabinet
    // answers as locked.
    Room(4052, "switch cabinet close-up").back(4061)
        .spot({105, 1145, 50, 720},
              {when(!switchPuzzleComplete, {play("CabinetOpen"), start(&Game::puzzleSwitches)},
                    {staysLocked()})})
        .spot({0, 1280, 0, 718}, {remark(10231)});

    // The inner spot takes up to three clicks in turn: with nightStandUnlocked set, the first
    // opens the stand, the second takes shard1 and sets sanctElevatorOpen, and the third gives
    // 11000. A click on the stand outside that area opens or closes it. Picture 20311 needs both
    // the open stand and the taken shard, since it replaces 20338 over the same area and would
    // otherwise show an open stand while it is closed. Going back closes it.
    Room(4031, "night stand close-up").back(4061, {closeCabinet(bedroomTableOpen)})
        .overlay(20337, Centre{227.5, 448.5}, {75, 79}, bedroomTableOpen)
            .shows("night stand by the bed, open with shard1")
        .overlay(20338, Centre{869.5, 480}, {821, 480}, bedroomTableOpen)
            .shows("night stand by the bed, open with shard1")
        .overlay(20310, Centre{225.5, 448.5}, {81, 79}, found(shard1)).shows("shard1, gone")
        .overlay(20311, Centre{869.5, 480}, {821, 480}, bedroomTableOpen && found(shard1))
        .spot({575, 750, 320, 483},
              {when(bedroomTableOpen,
                    {when(found(shard1), {message(11000)},
                          {pickUp(shard1), set(sanctElevatorOpen), mandatoryComplete(),
                           set(shard1Found), objective(1774), message(15938)})})
                   .orWhen(nightStandUnlocked, {openCabinet(bedroomTableOpen)})
                   .otherwise({staysLocked(10233)})})
        .spot({425, 833, 208, 515},
              {when(nightStandUnlocked, {toggleCabinet(bedroomTableOpen)},
                    {staysLocked(10233)})})
        .spot({0, 1275, 0, 718}, {remark(10231)})
        .sight({614, 696, 414, 496}, "shard1");

    // The slot's spot must precede the passage, because they share x 888 to 938: a click at (900,
    // 400) should reach the close-up. The ride to 4394 is guarded here by finalKeyPlaced, as ride
    // itself tests nothing.
    Room(4069, "bedroom wall with the emblem slot").back(4061)
        .overlay(20454, Centre{973, 414.5}, {100, 93}, finalKeyPlaced)
            .shows("hollow for the emblem, filled")
        .overlay(22413, Centre{677, 360}, {486, 720}, finalKeyPlaced)
            .shows("wall before the passage, open")
        .spot({888, 1045, 313, 493}, {go(4034)})
        .spot({375, 938, 0, 720}, {when(finalKeyPlaced, {call(ride, To{4394})}, {message(10237)})})
        .spot(everywhere, {remark(10231)});

    // Placing the emblem sets finalKeyPlaced, which opens the wall in this view, in 4069 and in
    // 4061. The emblem is dropped in the same step, so a second click on the slot finds it no
    // longer held and gives 9472 without repeating the objective. Outside the slot, a click gives
    // 9472 at first, but returns to 4069 once the emblem is in.
    Room(4034, "emblem slot close-up").back(4069)
        .overlay(20405, Centre{731.5, 347.5}, {375, 389}, finalKeyPlaced)
            .shows("hollow for the emblem, filled")
        .overlay(22414, Centre{218.5, 360}, {437, 720}, finalKeyPlaced)
            .shows("wall before the passage, open")
        .spot({438, 953, 85, 610},
              {when(holding(emblemFull),
                    {takeOut(emblemFull), objective(1793), set(finalKeyPlaced), set(shape13Placed),
                     mandatoryComplete(), drop(emblemFull), message(10240)},
                    {message(9472)})})
        .spot({0, 1280, 0, 715}, {when(!finalKeyPlaced, {message(9472)}, {go(4069)})});
}
