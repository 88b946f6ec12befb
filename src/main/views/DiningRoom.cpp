// The dining room. Laying its table for three unlocks the small cupboard in the buffet, which holds
// the way on.
//
// The table runs from south to north, with one place at each end and one on its west side. The
// hutch and a high chair are in the south, the buffet is in the west, the pantry in the north, and
// the fire and the door without a handle are in the east. The player stands on one of the table's
// four sides.
#include "main/flags/DiningRoom.h"

#include "main/core/ItemList.h"
#include "main/flags/Sanctuary.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Twelve flags: the mat, six pieces at the south end, two on the west side and three at the north
// end. The numbers in the flags belong to places and not to pieces, so spoon2Placed is true when
// either spoon lies on the west side. A new place must be added here, or the cupboard would unlock
// without it.
Condition tableIsLaid() {
    return spoon1Placed && spoon2Placed && fork1Placed && fork2Placed && knife1Placed &&
           knife2Placed && platePlaced && wineGlass1Placed && wineGlass2Placed && mug1Placed &&
           mug2Placed && matPlaced;
}

// Each place on the table takes any piece that fits. The last piece unlocks the small cupboard.
Action lay(BoolFlag isLaid, std::initializer_list<ItemId> pieces, const char* soundName,
           Action otherwise = message(9960)) {
    // The answer is built from the inside out. It starts with the reply for a hand that holds
    // nothing fitting, and each turn of the loop wraps another question around it.
    Action answer = otherwise;
    // The last piece in the list ends up outermost and is asked about first: for {fork, fork2} the
    // finished rule tries fork2, then fork, then the fallback. The list is read only while the
    // rule is built, so a braced list at the call lives long enough.
    for (const ItemId piece : pieces) {
        // The flag is set before tableIsLaid() is asked, so the piece just laid counts. The other
        // way round, the twelfth flag would still be missing from the check and the last piece
        // would unlock nothing.
        answer = when(holding(piece),
                      {play(soundName), set(isLaid), drop(piece),
                       when(tableIsLaid(), {set(diningSmallCabUnlocked),
                                            play("DoorLockUnlockGeneral"), message(10390)})},
                      {answer});
    }
    // A place that is already laid is dealt with before the hand is looked at, so a second fitting
    // piece is neither laid nor dropped. The answer there is 9961 while something is still
    // missing, and 10390 once the cupboard is unlocked.
    return when(isLaid, {when(diningSmallCabUnlocked, {message(10390)}, {message(9961)})},
                {answer});
}

// At the south end, tableware that doesn't fit gets an answer of its own.
Action layFirst(BoolFlag isLaid, std::initializer_list<ItemId> pieces, const char* soundName) {
    // This replaces only the innermost fallback of lay(). With a mug in hand, a tap on the place
    // for the fork gets 10389; with an empty hand it gets 9960. The list has to name all the
    // tableware, since a piece left out would be treated like an empty hand. The fork is written
    // item::fork because the bare name would clash with the POSIX function fork() wherever that is
    // declared.
    return lay(isLaid, pieces, soundName,
               when(holding({item::fork, fork2, diningKnife, diningKnife2, spoon, spoon2, glass,
                             glass2, mug, mug2, plate}),
                    {message(10389)}, {message(9960)}));
}

// Run at redraw by the views to the left and right of the hutch and by the close views into it, so
// the player finds the lower doors closed on coming back. 4100 must not run it, or its doors would
// not stay open.
Action shutHutch() { return together({closeCabinet(diningCabRight), closeCabinet(diningCabLeft)}); }

// The same for the buffet: 4085 and 4101, to either side of 4078, run it at redraw. The close view
// 4077 does not, since the cupboard has to be open still when the player steps back from it.
Action shutBuffet() {
    return together({closeCabinet(diningCabSmallOpen), closeDrawer(diningCabDrawerOpen)});
}

// A tap on the small cupboard. What happens once its door is open depends on where it is tapped.
Action smallCupboard(Action whenOpen) {
    // Three cases in order. Unlocked, a tap opens a closed door, or does whenOpen if it is open
    // already. Locked while the table is laid, a tap only sets the flag, without sound or message,
    // and the next one opens the door. Otherwise it stays locked. Opening the door shuts the
    // drawer, because the two are drawn over the same part of the view.
    return when(diningSmallCabUnlocked,
                {when(diningCabSmallOpen, {whenOpen},
                      {openCabinet(diningCabSmallOpen), closeDrawer(diningCabDrawerOpen)})})
        .orWhen(tableIsLaid(), {set(diningSmallCabUnlocked)})
        .otherwise({staysLocked()});
}

// Shared by two spots of 4091, the plate itself and the broad shelf around it, so that both agree
// on whether the plate is still there.
Action takePlate() { return when(found(plate), {message(9958)}, {pickUp(plate)}); }

}  // namespace

// clang-format off
static void addSouthOfTheTable() {
    // matPlaced is set here, so a player who comes in this way finds the first of the twelve flags
    // already true. It is also what opens the way from 4109 to the place at the south end.
    Room(4083, "just inside, before the table")
        .atRedraw({message(9944), set(matPlaced)})
        .spot({0, 350, 0, 720}, {go(4079)})
        .spot({340, 880, 0, 720}, {go(4109)})
        .spot({875, 1280, 0, 720}, {go(4090)})
        .sight(everywhere, "southern placemat");  // it lies there from the first moment

    // The southern place can be entered only with the mat on the table. Without it, a tap needs
    // the placemat in hand and lays it, and the next tap goes to 4103. Laying the mat doesn't ask
    // whether the table is complete; that is left to lay() and smallCupboard(). The overlays
    // repeat in small what 4103 shows close up, so a new piece needs one in both views.
    Room(4109, "south of the table, along it").left(4079).right(4081)
        .overlay(20939, Centre{657.5, 553.5}, {187, 77}, matPlaced).shows("southern placemat")
        .overlay(22472, Centre{596.5, 562.5}, {21, 47}, fork1Placed).shows("southern fork")
        .overlay(22474, Centre{607.5, 503}, {29, 72}, wineGlass1Placed).shows("southern glass")
        .overlay(22471, Centre{717.5, 562.5}, {25, 47}, knife1Placed).shows("southern knife")
        .overlay(22473, Centre{714, 517.5}, {40, 43}, mug1Placed).shows("southern mug")
        .overlay(22470, Centre{656.5, 522.5}, {69, 11}, spoon1Placed).shows("southern spoon")
        .overlay(22469, Centre{661.5, 557}, {87, 58}, platePlaced).shows("southern plate")
        .overlay(20943, Centre{587, 373.5}, {20, 41}, wineGlass2Placed).shows("western glass")
        .overlay(30166, Corner{260, 352}, {28, 8}, found(fork2)).shows("fork of the chair, gone")
        .spot({395, 900, 475, 720},
              {when(!matPlaced,
                    {when(holding(placemat),
                          {play("PlacingPlacemat"), set(matPlaced), drop(placemat)},
                          {message(10385)})},
                    {go(4103)})})
        .spot({895, 1280, 0, 718}, {go(4090)})
        .spot({398, 918, 0, 300}, {remark(9953)})
        .spot({528, 620, 343, 413}, {go(4093)})
        .spot({478, 783, 303, 475}, {remark(9951)})
        .spot({770, 913, 290, 485}, {go(4090)})
        .spot({385, 490, 290, 490}, {go(4085)})
        .spot({0, 400, 0, 720}, {go(4085)});

    // The hutch is next to this view, so its doors are shut here. The knife on the trolley is seen
    // from several places, each with its own overlay for found(diningKnife); the close view where
    // it is taken is 4088.
    Room(4079, "south of the table, towards the trolley").left(4100).right(4109)
        .overlay(30155, Corner{396, 455}, {78, 16}, found(diningKnife))
            .shows("knife of the trolley, gone")
        .atRedraw({shutHutch()})
        .spot({205, 588, 263, 673}, {go(4088)})
        .spot({780, 1078, 0, 388}, {go(4096)})
        .spot({0, 180, 0, 720}, {go(4100)})
        .spot({165, 1278, 0, 718}, {remark(9953)});

    Room(4081, "south of the table, towards the door").left(4109).right(4100)
        .overlay(20987, Centre{846.5, 573.5}, {159, 97}, found(spoon)).shows("spoon of the high chair, gone")
        .atRedraw({shutHutch()})
        .spot({0, 295, 0, 720}, {go(4095)})
        .spot({715, 1015, 450, 720}, {go(4094)})
        .spot({283, 778, 0, 720}, {go(4089)})
        .spot({983, 1280, 0, 720}, {go(4100)})
        .spot({740, 1015, 0, 498}, {remark(9953)});

    // Each door has a picture for being open alone, which is why the overlays also ask that the
    // other is closed. The spots keep to that by shutting one door when they open the other. The
    // fork, the spoon and the plate are seen from here but taken at 4091, so their overlays follow
    // found() and go on showing the gap wherever the piece ends up.
    Room(4100, "the hutch").left(4081).right(4079)
        .overlay(20865, Centre{710.5, 235}, {83, 44}, found(item::fork))
            .shows("fork of the hutch, gone")
        .overlay(20985, Centre{819, 588}, {612, 264}, diningCabRight && !diningCabLeft)
            .shows("hutch of the room, right open")
        .overlay(20983, Centre{455.5, 586}, {593, 268}, diningCabLeft && !diningCabRight)
            .shows("hutch of the room, left open")
        .overlay(20864, Centre{806.5, 210}, {87, 44}, found(spoon2))
            .shows("spoon of the hutch, gone")
        .overlay(20863, Centre{87, 626}, {152, 130}, found(spoon)).shows("spoon of the high chair, gone")
        .overlay(30153, Corner{786, 234}, {114, 40}, found(plate)).shows("plate of the hutch, gone")
        .spot({625, 1130, 435, 720},
              {when(!diningCabRight, {openCabinet(diningCabRight), closeCabinet(diningCabLeft)},
                    {closeCabinet(diningCabRight)})})
        .spot({200, 633, 440, 718},
              {when(!diningCabLeft, {openCabinet(diningCabLeft), closeCabinet(diningCabRight)},
                    {closeCabinet(diningCabLeft)})})
        .spot({0, 220, 518, 720}, {go(4094)})
        .spot({175, 625, 0, 173}, {go(4084)})
        .spot({165, 628, 160, 343}, {go(4074)})
        .spot({613, 1043, 153, 328}, {go(4091)})
        .spot(everywhere, {remark(9953)})
        .sight(everywhere, "hutch of the room");

    // The knife's spot lies inside that of the trolley and has to come first. Once the knife is
    // found, it gives the trolley's own answer, so the two feel like one.
    Room(4088, "the knife on the trolley").back(4079)
        .overlay(20612, Centre{685, 424}, {194, 48}, found(diningKnife))
            .shows("knife of the trolley, gone")
        .spot({490, 880, 310, 550},
              {when(found(diningKnife), {message(9900)}, {pickUp(diningKnife)})})
        .spot({265, 995, 0, 610}, {remark(9900)})
        .spot(everywhere, {remark(15914)});

    Room(4096, "the picture of a father").back(4079)
        .spot({380, 1078, 0, 720}, {remark(15915)})
        .spot(everywhere, {remark(9953)});

    // The tap is remembered beyond this room: in the dark, at 4130, the flag decides whether 10601
    // is said at the same door.
    Room(4089, "the door without a handle").back(4081)
        .spot({258, 1063, 0, 718}, {set(noticedDiningKnobMissing), remark(9955)})
        .spot({0, 1280, 0, 718}, {remark(15914)});

    // The hutch stands in the background. 4100 leads here without shutting its doors, so an open
    // left door must be drawn; going back to 4081 shuts it. Corner gives the upper left point and
    // the size: {766, 60} with {514, 660} reaches exactly to 1280 and 720.
    Room(4094, "the spoon on the high chair").back(4081)
        .overlay(30960, Corner{766, 60}, {514, 660}, diningCabLeft && !diningCabRight)
            .shows("hutch of the room, left open")
        .overlay(20694, Centre{716.5, 384.5}, {43, 27}, found(spoon)).shows("spoon of the high chair, gone")
        .overlay(20695, Centre{635, 407.5}, {108, 33}, found(spoon)).shows("spoon of the high chair, gone")
        .spot({508, 833, 260, 523}, {when(found(spoon), {message(15914)}, {pickUp(spoon)})})
        .spot({0, 1280, 0, 718}, {remark(15914)});

    // One spot serves both mugs, wherever on the shelf the tap falls. The first tap takes mug, the
    // second mug2, and from the third on the shelf answers 9957. The overlays follow the same
    // order, so the mug that vanishes need not be the one tapped.
    Room(4084, "the mugs in the hutch").back(4100)
        .overlay(20613, Centre{819.5, 494}, {101, 100}, found(mug)).shows("mug of the hutch, gone")
        .overlay(20645, Centre{598, 471.5}, {114, 73}, found(mug2)).shows("second mug of the hutch, gone")
        .atRedraw({shutHutch()})
        .spot({235, 1265, 345, 650},
              {when(!found(mug), {pickUp(mug)})
                   .orWhen(!found(mug2), {pickUp(mug2)})
                   .otherwise({message(9957)})})
        .spot(everywhere, {remark(9545)})
        .sight(everywhere, "hutch of the room, looked into");

    // As with the mugs, the first tap takes glass and the second glass2. The second glass has two
    // overlays on one condition, which must stay together or part of it would remain on the shelf.
    Room(4074, "the glasses in the hutch").up(4084).rightShift(4091).back(4100)
        .overlay(20719, Centre{755, 247}, {108, 132}, found(glass2)).shows("second glass of the hutch, gone")
        .overlay(20720, Centre{759, 347}, {70, 58}, found(glass2)).shows("second glass of the hutch, gone")
        .overlay(20632, Centre{468, 280.5}, {90, 187}, found(glass)).shows("glass of the hutch, gone")
        .atRedraw({shutHutch()})
        .spot({0, 1280, 538, 720}, {remark(9545)})
        .spot({83, 1175, 120, 495},
              {when(!found(glass), {pickUp(glass)})
                   .orWhen(!found(glass2), {pickUp(glass2)})
                   .otherwise({message(9956)})})
        .spot({0, 1280, 0, 540}, {remark(9956)})
        .sight(everywhere, "hutch of the room, looked into");

    // Here the position does matter. The spoon and the fork come before the broad spot around
    // them, which takes the plate: x 700, y 200 takes the spoon, while x 600, y 400 misses all
    // three pieces and still takes the plate. With the broad spot first, neither fork nor spoon
    // could be reached.
    Room(4091, "the silver in the hutch").leftShift(4074).back(4100)
        .overlay(20869, Centre{452, 248}, {210, 62}, found(item::fork))
            .shows("fork of the hutch, gone")
        .overlay(20868, Centre{680, 184.5}, {210, 51}, found(spoon2))
            .shows("spoon of the hutch, gone")
        .overlay(20867, Centre{806.5, 380}, {297, 138}, found(plate))
            .shows("plate of the hutch, gone")
        .atRedraw({shutHutch()})
        .spot({550, 818, 93, 255}, {when(found(spoon2), {message(9958)}, {pickUp(spoon2)})})
        .spot({300, 575, 153, 313},
              {when(found(item::fork), {message(9958)}, {pickUp(item::fork)})})
        .spot({638, 988, 285, 478}, {takePlate()})
        .spot({215, 1050, 48, 538}, {takePlate()})
        .spot({0, 1280, 0, 718}, {remark(9953)});

    // The three ways in, from 4109, 4093 and 4101, ask for matPlaced first, so nothing is laid
    // here without the mat. Some spots overlap, and the order settles it: at x 815, y 400 the
    // plate comes before the knife, and at x 850, y 310 the mug does. Each spot names both pieces
    // of a pair, so that either fork fits.
    Room(4103, "the place at the south end").back(4109)
        .overlay(20732, Centre{674.5, 405.5}, {623, 423}, matPlaced).shows("placemat")
        .overlay(20974, Centre{866, 237}, {126, 120}, mug1Placed).shows("mug")
        .overlay(20970, Centre{676, 421.5}, {282, 293}, platePlaced).shows("plate")
        .overlay(20971, Centre{463, 219}, {152, 206}, wineGlass1Placed).shows("glass")
        .overlay(20972, Centre{656, 244.5}, {206, 47}, spoon1Placed).shows("spoon")
        .overlay(20975, Centre{459.5, 458}, {43, 206}, fork1Placed).shows("fork")
        .overlay(20976, Centre{866, 450.5}, {54, 213}, knife1Placed).shows("diningKnife")
        .spot({393, 508, 335, 583}, {layFirst(fork1Placed, {item::fork, fork2}, "PlacingCutlery")})
        .spot({533, 820, 280, 568}, {layFirst(platePlaced, {plate}, "PlacingPlate")})
        .spot({338, 543, 73, 325}, {layFirst(wineGlass1Placed, {glass, glass2}, "PlacingGlass")})
        .spot({533, 785, 173, 275}, {layFirst(spoon1Placed, {spoon, spoon2}, "PlacingCutlery")})
        .spot({780, 975, 143, 318}, {layFirst(mug1Placed, {mug, mug2}, "PlacingMug")})
        .spot({808, 943, 305, 563},
              {layFirst(knife1Placed, {diningKnife, diningKnife2}, "PlacingCutlery")})
        .spot(everywhere, {remark(9951)})
        .sight(everywhere, "table cloth");
}

static void addWestOfTheTable() {
    // The drawer and the small cupboard share the picture, and opening one shuts the other. At the
    // knife, successive taps open the drawer, take diningKnife2 and shut the drawer; the broad
    // spot around it only opens and shuts. There the cupboard is shut only if unlocked, since
    // smallCupboard() never opens a locked one. The open cupboard has one overlay with zodiacVirgo
    // and one without, so exactly one of them shows, and the pressed button lies on top of the
    // second.
    Room(4078, "the buffet").left(4101).right(4085)
        .overlay(20614, Centre{931.5, 549.5}, {697, 341}, diningCabDrawerOpen)
            .shows("buffet of the room, drawer open with diningKnife2")
        .overlay(20992, Centre{1043.5, 542.5}, {293, 137},
                 found(diningKnife2) && diningCabDrawerOpen)
        .overlay(20711, Centre{509.5, 548.5}, {1019, 343},
                 diningCabSmallOpen && !found(zodiacVirgo))
            .shows("buffet of the room, cupboard open, button with zodiacVirgo")
        .overlay(20660, Centre{509.5, 548.5}, {1019, 343}, diningCabSmallOpen && found(zodiacVirgo))
            .shows("buffet of the room, cupboard open, button")
        .overlay(22579, Centre{461, 432.5}, {162, 149},
                 diningCabSmallOpen && found(zodiacVirgo) && diningButtonPushed)
            .shows("buffet of the room, cupboard open, button pressed")
        .spot({975, 1218, 435, 600},
              {when(!diningCabDrawerOpen,
                    {openDrawer(diningCabDrawerOpen), closeCabinet(diningCabSmallOpen)})
                   .orWhen(!found(diningKnife2), {pickUp(diningKnife2)})
                   .otherwise({closeDrawer(diningCabDrawerOpen)})})
        .spot({718, 1280, 323, 720},
              {when(!diningCabDrawerOpen,
                    {openDrawer(diningCabDrawerOpen),
                     when(diningSmallCabUnlocked, {closeCabinet(diningCabSmallOpen)})},
                    {closeDrawer(diningCabDrawerOpen)})})
        .spot({225, 525, 0, 260}, {remark(9964)})
        .spot({505, 945, 0, 333}, {remark(9965)})
        .spot({0, 1280, 0, 343}, {remark(9953)})
        .spot({325, 593, 333, 563}, {smallCupboard(go(4077))})
        .spot({0, 723, 345, 720}, {smallCupboard(closeCabinet(diningCabSmallOpen))})
        .sight(everywhere, "buffet of the room")
        .sight({453, 513, 411, 471}, "zodiacVirgo")
        .sight({935, 1155, 566, 600}, "diningKnife2");

    Room(4085, "west of the table, towards the pantry").left(4078).right(4093)
        .overlay(30167, Corner{416, 442}, {22, 12}, found(fork2)).shows("fork of the chair, gone")
        .atRedraw({shutBuffet()})
        .spot({0, 373, 323, 720}, {go(4078)})
        .spot({175, 385, 75, 638}, {remark(9953)})
        .spot({410, 805, 33, 325}, {go(4098)})
        .spot({383, 1280, 0, 720}, {go(4075)})
        .spot(everywhere, {remark(15914)});

    // Two places are laid from this side, and both count for tableIsLaid(), so the last piece may
    // well be laid here. The way to the south end depends on the mat: without it the player goes
    // to 4109, where it can be laid.
    Room(4093, "west of the table, across it").left(4085).right(4101)
        .overlay(20615, Centre{652.5, 376}, {139, 24}, spoon2Placed).shows("western spoon")
        .overlay(20644, Centre{520.5, 356.5}, {85, 155}, wineGlass2Placed).shows("western glass")
        .spot({570, 733, 323, 413}, {lay(spoon2Placed, {spoon, spoon2}, "PlacingCutlery")})
        .spot({450, 585, 255, 450}, {lay(wineGlass2Placed, {glass, glass2}, "PlacingGlass")})
        .spot({383, 913, 245, 625}, {remark(9966)})
        .spot({385, 908, 0, 268}, {remark(9900)})
        .spot({1015, 1280, 0, 720}, {when(!matPlaced, {go(4109)}, {go(4103)})})
        .spot({0, 218, 0, 720}, {go(4082)})
        .spot(everywhere, {remark(9951)});

    // Turning here from the buffet shuts it. The pieces of the hutch and the trolley are visible
    // in the distance, so each has a small overlay of its own that must follow the same found() as
    // the close view.
    Room(4101, "west of the table, towards the hutch").left(4093).right(4078)
        .overlay(30156, Corner{180, 271}, {36, 12}, found(item::fork))
            .shows("fork of the hutch, gone")
        .overlay(30157, Corner{218, 262}, {36, 12}, found(spoon2)).shows("spoon of the hutch, gone")
        .overlay(30158, Corner{212, 284}, {46, 11}, found(plate)).shows("plate of the hutch, gone")
        .overlay(30159, Corner{876, 386}, {18, 12}, found(diningKnife))
            .shows("knife of the trolley, gone")
        .atRedraw({shutBuffet()})
        .spot({0, 608, 0, 588}, {go(4100)})
        .spot({610, 988, 285, 635}, {go(4088)})
        .spot({0, 183, 450, 720}, {when(!matPlaced, {go(4109)}, {go(4103)})})
        .spot(everywhere, {remark(9953)});

    // One spot in three steps: the first tap takes zodiacVirgo, the second presses the button
    // behind it, and later ones get 9516. The button can't be pressed before the piece is taken,
    // so mandatoryComplete() comes before pantryOpened. Its flag also drives the pressed overlay
    // at 4078, where the player steps back to a cupboard that is still open.
    Room(4077, "the small cupboard in the buffet").back(4078, {closeDrawer(diningCabDrawerOpen)})
        .overlay(20698, Centre{636, 423.5}, {164, 117}, found(zodiacVirgo))
        .overlay(20667, Centre{636, 408.5}, {164, 147}, diningButtonPushed)
            .shows("buffet of the room, cupboard open, button pressed")
        .spot({475, 793, 195, 545},
              {when(!found(zodiacVirgo),
                    {pickUp(zodiacVirgo), set(shape6Found), mandatoryComplete(), objective(1771)})
                   .orWhen(diningButtonPushed, {message(9516)})
                   .otherwise({play("DoorLockUnlockGeneral_withClick"), set(diningButtonPushed),
                               set(pantryOpened), objective(1720), message(10097)})})
        .spot({0, 1275, 0, 718}, {remark(9469)})
        .sight(everywhere, "buffet of the room, cupboard open, button")
        .sight({594, 678, 405, 489}, "zodiacVirgo");
}

static void addNorthOfTheTable() {
    Room(4075, "north of the table, towards the pantry").left(4099).right(4076)
        .spot({730, 1280, 0, 720}, {go(4097)})
        .spot({0, 760, 0, 423}, {go(4098)})
        .spot({0, 758, 410, 720}, {remark(15914)});

    // The way to the fork on the chair exists only while the fork is there. After that the same
    // spot gives an answer, and the close view is no longer offered from here.
    Room(4099, "north of the table, towards the buffet").left(4076).right(4075)
        .overlay(29079, Centre{951, 488.5}, {86, 115}, found(fork2))
            .shows("fork of the chair, gone")
        .spot({0, 318, 0, 720}, {go(4101)})
        .spot({888, 1280, 580, 720}, {remark(15914)})
        .spot({895, 988, 435, 550}, {when(!found(fork2), {go(5724)}, {message(9953)})})
        .spot({375, 965, 223, 595}, {go(4078)})
        .spot({300, 943, 0, 720}, {remark(9953)})
        .spot({940, 1280, 0, 583}, {remark(15914)});

    // The whole table is seen from behind, so the overlays mix two kinds: pieces laid, which
    // appear with their Placed flags, and pieces taken from the chair or the hutch, which leave a
    // gap by found(). The small spots across the table come before the broad remark that would
    // swallow them.
    Room(4076, "north of the table, back along it").left(4075).right(4099)
        .overlay(20981, Centre{741, 365.5}, {14, 29}, spoon2Placed).shows("western spoon")
        .overlay(20980, Centre{763, 355}, {22, 58}, wineGlass2Placed).shows("western glass")
        .overlay(20979, Centre{593, 570}, {28, 62}, fork2Placed).shows("northern fork")
        .overlay(22478, Centre{445, 308}, {94, 94}, found(spoon)).shows("spoon of the high chair, gone")
        .overlay(20610, Centre{765, 573}, {24, 56}, knife2Placed).shows("northern knife")
        .overlay(22476, Centre{763, 503}, {108, 94}, mug2Placed).shows("northern mug")
        .overlay(30801, Corner{584, 186}, {23, 9}, found(item::fork))
            .shows("fork of the hutch, gone")
        .overlay(30802, Corner{608, 179}, {22, 10}, found(spoon2)).shows("spoon of the hutch, gone")
        .spot({0, 283, 0, 493}, {go(4080)})
        .spot({485, 615, 320, 423}, {go(4087)})
        .spot({263, 483, 5, 593}, {go(4080)})
        .spot({480, 820, 433, 720}, {go(4082)})
        .spot({873, 1280, 0, 720}, {go(4101)})
        .spot({683, 875, 300, 428}, {go(4093)})
        .spot(everywhere, {remark(9953)});

    // Three places are laid here with plain lay(), so a piece that doesn't fit gets the same 9960
    // as an empty hand. The mug and the knife overlap between y 298 and 305, where the mug comes
    // first. The sights without a condition name what is part of this place from the start.
    Room(4082, "the place at the north end").back(4076)
        .overlay(20633, Centre{468, 467}, {32, 194}, fork2Placed).shows("fork2")
        .overlay(20675, Centre{897, 448}, {44, 216}, knife2Placed).shows("diningKnife2")
        .overlay(22477, Centre{907.5, 208}, {195, 178}, mug2Placed).shows("placemat with mug2")
        .spot({780, 1008, 98, 305}, {lay(mug2Placed, {mug, mug2}, "PlacingMug")})
        .spot({798, 995, 298, 595},
              {lay(knife2Placed, {diningKnife, diningKnife2}, "PlacingCutlery")})
        .spot({388, 523, 333, 583}, {lay(fork2Placed, {item::fork, fork2}, "PlacingCutlery")})
        .spot({245, 1050, 0, 650}, {remark(9966)})
        .spot({0, 1280, 0, 718}, {remark(9951)})
        .sight({363, 986, 178, 617}, "placemat")
        .sight({540, 820, 300, 590}, "plate, clean")
        .sight({553, 759, 221, 268}, "spoon")
        .sight({387, 539, 116, 322}, "glass, full")
        .sight({828, 941, 163, 270}, "mug2");

    // The chair and the way to the buffet overlap between x 470 and 555, and the chair comes first
    // so that the whole fork can be taken. Both overlays hang on the same found(fork2) and must
    // change together.
    Room(5724, "the fork on the chair").back(4099)
        .overlay(29081, Centre{638, 436}, {76, 142}, found(fork2))
        .overlay(30154, Corner{580, 270}, {116, 330}, found(fork2))
        .spot({470, 773, 275, 588}, {when(found(fork2), {message(15914)}, {pickUp(fork2)})})
        .spot({0, 555, 0, 720}, {go(4078)})
        .spot({545, 1280, 0, 720}, {remark(15914)})
        .sight(everywhere, "seat of a chair")
        .sight({600, 676, 285, 585}, "fork2");
}

static void addEastOfTheTable() {
    Room(4090, "east of the table, towards the pantry").left(4087).right(4095)
        .spot({0, 475, 0, 508}, {go(4075)})
        .spot({0, 480, 473, 720}, {go(4076)})
        .spot({470, 840, 0, 573}, {go(4097)})
        .spot({465, 1280, 0, 720}, {remark(15914)});

    // From here the table is seen across its width, with pieces of all three places at the edges.
    // Each overlay repeats a flag that is set in another view, so a change to what a flag means
    // reaches this picture too.
    Room(4087, "east of the table, across it").left(4080).right(4090)
        .overlay(30164, Corner{0, 176}, {56, 56}, matPlaced).shows("southern placemat")
        .overlay(21170, Centre{1191.5, 211}, {177, 108}, diningPaintingDown)
            .shows("drawing on the table")
        .overlay(20656, Centre{645, 152.5}, {40, 87}, wineGlass2Placed).shows("western glass")
        .overlay(20991, Centre{1253, 338}, {54, 40}, fork2Placed).shows("northern fork")
        .overlay(21171, Centre{1236.5, 213.5}, {87, 73}, found(placemat)).shows("placemat")
        .overlay(20990, Centre{1157, 235.5}, {102, 29}, knife2Placed).shows("northern knife")
        .overlay(20619, Centre{1080, 218.5}, {54, 47}, mug2Placed).shows("northern mug")
        .spot({1020, 1280, 0, 440}, {go(4082)})
        .spot({325, 713, 0, 353}, {remark(9900)})
        .spot({273, 850, 353, 645}, {remark(10388)})
        .spot({0, 1278, 0, 715}, {remark(9951)});

    Room(4095, "the picture of a mother").left(4090).right(4080)
        .spot({318, 1105, 75, 668}, {remark(15915)})
        .spot({3, 1280, 0, 720}, {remark(9953)});

    // The spoon, the fork and the plate are drawn as missing from this side as well. The hutch is
    // tapped before the broad remark, and the high chair only where the door's spot to the left of
    // it ends.
    Room(4080, "east of the table, towards the hutch").left(4095).right(4087)
        .overlay(22479, Centre{598.5, 495.5}, {127, 101}, found(spoon)).shows("spoon of the high chair, gone")
        .overlay(30160, Corner{762, 353}, {29, 11}, found(item::fork))
            .shows("fork of the hutch, gone")
        .overlay(30161, Corner{791, 345}, {29, 12}, found(spoon2)).shows("spoon of the hutch, gone")
        .overlay(30162, Corner{802, 361}, {38, 11}, found(plate)).shows("plate of the hutch, gone")
        .spot({233, 570, 0, 720}, {go(4089)})
        .spot({0, 245, 0, 720}, {go(4095)})
        .spot({728, 1280, 0, 563}, {go(4100)})
        .spot({580, 750, 413, 638}, {go(4094)})
        .spot({563, 1280, 0, 720}, {remark(9953)});
}

void addDiningRoom() {
    // Opens the area before the four sides of the table add their rooms, so that they are counted
    // to it. The sides refer to one another by room number alone.
    beginArea("dining room");
    addSouthOfTheTable();
    addWestOfTheTable();
    addNorthOfTheTable();
    addEastOfTheTable();
}
