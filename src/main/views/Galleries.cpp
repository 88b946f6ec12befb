// The bright atrium: passages, galleries and roof.
#include "main/core/ItemList.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Sanctuary.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// A tap on a painting in the close-ups 4627 and 4626 ends up here with that painting's own flag.
// Once ring2Unlocked is set, the tap gives message 15982 and never reaches paintingFlipAndCheck,
// so these taps can't turn a painting any more. A new painting spot should go through this helper
// too, or it would skip that test.
Action flip(BoolFlag painting) {
    return when(ring2Unlocked, {message(15982)}, {paintingFlipAndCheck(painting)});
}

// While the player stands on a switch in the floor, the roof above it is open.
Action openRoof() {
    // Both flags are set together because the view from the switch, 4616, reads both: isRoofOpen
    // picks the light from the roof, standingOnAtriumSwitch with gemPlaced brings out the rays.
    // Each way onto the switch runs this after its go(): 4634 to 4616, 4624 to 4611 and 4633 to
    // 4614. The first tap in 4634 while doAtriumBeamCutscene is set goes through overviewFade
    // instead.
    return together({set(isRoofOpen), play("Zodiac_click"), play("clickRoofPanelSlide"),
                     set(standingOnAtriumSwitch)});
}
Action closeRoof() {
    // The sounds depend on isRoofOpen, and that test has to come before the flag is cleared, or
    // the roof would close in silence. The condition also keeps repeated calls quiet: rooms run
    // this at each redraw, and with the roof already shut it merely clears two flags that are
    // clear.
    return together({when(isRoofOpen, {play("Zodiac_click"), play("clickRoofPanelSlide")}),
                     clear(isRoofOpen), clear(standingOnAtriumSwitch)});
}

}  // namespace

// clang-format off
void addGalleries() {
    // Places here are sets of views joined by left and right. A place with two views names the
    // same room for both turns, as 4628 and 4623 do; a place with four views forms a ring, where
    // each right must be matched by a left in the next room. When a room is added to a ring, both
    // neighbours need changing.
    beginArea("galleries");

    // Turning right runs 4621, 4631, 4625, 4639 and back to 4621. Two of these views lead on: 4621
    // to 4569 and 4639 to 4628. The other two give a remark.
    Room(4621).left(4639).right(4631)
        .spot(everywhere, {go(4569)});

    Room(4639).left(4625).right(4621)
        .spot(everywhere, {go(4628)});

    Room(4631).left(4621).right(4625)
        .spot(everywhere, {remark(10330)});

    Room(4625).left(4631).right(4639)
        .spot(everywhere, {remark(10298)});

    // Spots are given as left, right, top, bottom, and they may overlap, so the order in the list
    // matters: the earlier one has to win. Here x 825 to 835 lies in both spots and belongs to the
    // close-up 4627. The overlays use the same three flags as 4627 and 4637, so a painting turned
    // in the close-up is turned in the wider views as well.
    Room(4628).left(4623).right(4623)
        .overlay(22381, Centre{935, 167.5}, {82, 291}, leftPaintingMidFlipped)
            .shows("northern middle painting, turned")
        .overlay(22379, Centre{1131, 497}, {298, 446}, leftPaintingRightFlipped)
            .shows("northern right painting, turned")
        .overlay(22376, Centre{880.5, 344}, {55, 154}, leftPaintingLeftFlipped)
            .shows("northern left painting, turned")
        .spot({825, 1280, 0, 720}, {go(4627)})
        .spot({0, 835, 0, 720}, {go(4629)});

    // This view can be entered straight from the switch, through 4611, so it has to shut the roof
    // itself.
    Room(4623).left(4628).right(4628)
        .atRedraw({closeRoof()})
        .spot(everywhere, {go(4631)});

    // Each spot is somewhat larger than the overlay of its painting. The middle overlay, centred
    // on 703.5, 208 and 225 by 316 in size, spans x 591 to 816 and y 50 to 366; its spot spans 513
    // to 898 and 0 to 423. It meets the right painting's spot between x 885 and 898, where the
    // right painting is listed first.
    Room(4627, "close-up of the left painting triple").back(4628)
        .overlay(22380, Centre{703.5, 208}, {225, 316}, leftPaintingMidFlipped)
            .shows("northern middle painting, turned")
        .overlay(22384, Centre{1099, 446.5}, {306, 231}, leftPaintingRightFlipped)
            .shows("northern right painting, turned")
        .overlay(22374, Centre{299.5, 448}, {323, 238}, leftPaintingLeftFlipped)
            .shows("northern left painting, turned")
        .spot({885, 1280, 255, 638}, {flip(leftPaintingRightFlipped)})
        .spot({513, 898, 0, 423}, {flip(leftPaintingMidFlipped)})
        .spot({105, 513, 293, 605}, {flip(leftPaintingLeftFlipped)})
        .spot(everywhere, {remark(10003)});

    // Part of a ring that crosses into the other area: turning right runs 4630, 4629, 4634, 4637
    // and back to 4630. The roof is closed here because 4617, on the switch, leads to this view.
    // Both spots give remarks, so the player leaves by turning.
    Room(4630).left(4637).right(4629)
        .atRedraw({closeRoof()})
        .spot({533, 875, 0, 720}, {remark(10659)})
        .spot(everywhere, {remark(15983)});

    // The left part of 4614 leads here from the switch, hence the closing of the roof. 4629 leads
    // here too, and then closeRoof finds it shut and makes no sound.
    Room(4642).left(4632).right(4632)
        .atRedraw({closeRoof()})
        .spot(everywhere, {go(4622)});

    // The counterpart of 4628 for the right triple: the left side opens the close-up 4626, the
    // rest goes on to 4637. The strip from x 580 to 585 is in both spots and goes to the close-up.
    Room(4632).left(4642).right(4642)
        .overlay(22386, Centre{324, 353}, {170, 214}, rightPaintingLeftFlipped)
            .shows("southern left painting, turned")
        .overlay(22557, Centre{540.5, 300}, {61, 152}, rightPaintingRightFlipped)
            .shows("southern right painting, turned")
        .overlay(22556, Centre{472, 204.5}, {76, 213}, rightPaintingMidFlipped)
            .shows("southern middle painting, turned")
        .spot({0, 585, 0, 720}, {go(4626)})
        .spot({580, 1280, 0, 720}, {go(4637)});

    // The switch has four views, and turning right runs 4616, 4611, 4617, 4614. Turning among them
    // leaves the roof alone. Whatever room a spot here leads to must run closeRoof at its redraw,
    // as 4636 and 4623 do; otherwise both switch flags would stay set after the player has stepped
    // off.
    Room(4611, "on the switch").left(4616).right(4617)
        .spot({0, 1038, 0, 718}, {go(4636)})
        .spot({1033, 1280, 0, 718}, {go(4623)});

    Room(4617, "on the switch").left(4611).right(4614)
        .spot(everywhere, {go(4630)});

    // The ring at the other end, turning right: 4622, 4635, 4638, 4641. From here 4635 leads into
    // the gallery route at 4612, and 4638 leads back to the paintings at 4632.
    Room(4622).left(4641).right(4635)
        .spot({0, 1280, 0, 718}, {remark(10298)});

    Room(4641).left(4638).right(4622)
        .spot({0, 1280, 0, 718}, {remark(10300)});

    // The key shows from this distance as well, so its patch hangs on the same found(key10) as
    // those in 4612 and 4599. It can't be taken from here; a tap goes on to 4612.
    Room(4635).left(4622).right(4638)
        .overlay(22370, Centre{542, 392.5}, {36, 25}, found(key10))
        .spot(everywhere, {go(4612)});

    Room(4638).left(4635).right(4641)
        .spot({0, 1280, 0, 718}, {go(4632)});

    // Works like 4627 with the three flags of the right triple. The three spots don't touch each
    // other, but everywhere covers them and so has to stay last.
    Room(4626, "close-up of the right painting triple").back(4632)
        .overlay(22373, Centre{247, 459}, {300, 222}, rightPaintingLeftFlipped)
            .shows("southern left painting, turned")
        .overlay(22387, Centre{1071, 468}, {316, 226}, rightPaintingRightFlipped)
            .shows("southern right painting, turned")
        .overlay(22375, Centre{675.5, 263}, {219, 302}, rightPaintingMidFlipped)
            .shows("southern middle painting, turned")
        .spot({875, 1280, 313, 625}, {flip(rightPaintingRightFlipped)})
        .spot({533, 813, 80, 445}, {flip(rightPaintingMidFlipped)})
        .spot({0, 408, 323, 585}, {flip(rightPaintingLeftFlipped)})
        .spot(everywhere, {remark(10298)});

    // Reached from 4611, so the roof closes on arrival. The lighter's patch is just 63 by 12,
    // while its spot is 157 by 85, which makes it easier to hit. Once an item is found, its spot
    // gives message 10340, the same text as the rest of the room, so the empty place no longer
    // stands out. Turning right to 4633 gives the way back onto the switch.
    Room(4636, "beside the switch").right(4633)
        .sight({198, 246, 624, 706}, "gasCanDirty")
        .overlay(22337, Centre{904.5, 213}, {63, 12}, found(zippo))
            .shows("lighter upstairs, taken")
        .overlay(22332, Centre{221.5, 623.5}, {53, 89}, found(gasCanDirty))
        .atRedraw({closeRoof()})
        .spot({98, 335, 535, 720},
              {when(found(gasCanDirty), {message(10340)}, {pickUp(gasCanDirty)})})
        .spot({823, 980, 173, 258}, {when(found(zippo), {message(10340)}, {pickUp(zippo)})})
        .spot(everywhere, {remark(10340)});

    // 4575 and 4594 are the two directions of one passage, as are 4569 and 4579. One way runs
    // 4621, 4569, 4594, 4596; the other runs 4575, 4579, 4625.
    Room(4575).left(4594).right(4594)
        .spot(everywhere, {go(4579)});

    Room(4594).left(4575).right(4575)
        .spot(everywhere, {go(4596)});

    Room(4569).left(4579).right(4579)
        .spot(everywhere, {go(4594)});

    Room(4579).left(4569).right(4569)
        .spot(everywhere, {go(4625)});

    Room(4605, "gallery route").left(4607).right(4607)
        .spot(everywhere, {go(4599)});

    Room(4607, "gallery route").left(4605).right(4605)
        .spot(everywhere, {go(4601)});

    // The key can be picked up here or in 4612, whichever direction the player walks. After that
    // the spot does the same as everywhere, so it no longer blocks the way to 4641.
    Room(4599, "gallery route").left(4612).right(4612)
        .overlay(29072, Centre{950.5, 580.5}, {123, 127}, found(key10))
        .spot({860, 1060, 508, 665}, {when(found(key10), {go(4641)}, {pickUp(key10)})})
        .spot(everywhere, {go(4641)});

    Room(4612, "gallery route").left(4599).right(4599)
        .sight({243, 338, 538, 574}, "key10")
        .overlay(22680, Centre{291, 541}, {156, 148}, found(key10))
        .spot({243, 398, 450, 578}, {when(found(key10), {go(4607)}, {pickUp(key10)})})
        .spot(everywhere, {go(4607)});

    // Small patches of the right triple, seen from across the hall. They follow the flags flipped
    // in 4626 and need no state of their own.
    Room(4629).left(4630).right(4634)
        .overlay(22377, Centre{756.5, 262}, {29, 56}, rightPaintingLeftFlipped)
            .shows("southern left painting, turned")
        .overlay(22562, Centre{808, 282.5}, {40, 123}, rightPaintingRightFlipped)
            .shows("southern right painting, turned")
        .overlay(22389, Centre{781.5, 210.5}, {25, 83}, rightPaintingMidFlipped)
            .shows("southern middle painting, turned")
        .spot({0, 1018, 0, 720}, {go(4642)})
        .spot({1000, 1280, 0, 720}, {go(4634)});

    Room(4637).left(4634).right(4630)
        .overlay(22564, Centre{557, 271}, {14, 58}, leftPaintingRightFlipped)
            .shows("northern right painting, turned")
        .overlay(22563, Centre{521, 280.5}, {22, 83}, leftPaintingLeftFlipped)
            .shows("northern left painting, turned")
        .overlay(22560, Centre{539, 209.5}, {14, 87}, leftPaintingMidFlipped)
            .shows("northern middle painting, turned")
        .spot({370, 1280, 0, 720}, {go(4623)})
        .spot({0, 383, 0, 718}, {go(4634)});

    // The hall, seen from above.
    beginArea("bright atrium");

    // Three ways out of this view differ by where the tap lands: 4640 in the middle, 4642 on the
    // left, a remark on the right. Both rooms close the roof at their redraw.
    Room(4614, "on the switch").left(4617).right(4616)
        .spot({288, 955, 0, 718}, {go(4640)})
        .spot({0, 305, 0, 720}, {go(4642)})
        .spot({958, 1280, 0, 720}, {remark(10322)});

    // Stepping on goes to 4611 and opens the roof. 4624 and 4640 are a pair, as 4636 and 4633 are
    // on the other side; the half entered from the switch closes the roof, and the half with the
    // switch in view opens it again.
    Room(4624, "beside the switch").right(4640)
        .spot({308, 893, 0, 720}, {go(4611), openRoof()})
        .spot({885, 1280, 0, 720}, {go(4640)})
        .spot({0, 318, 0, 720}, {remark(10300)});

    Room(4633, "beside the switch").left(4636)
        .spot({433, 960, 0, 718}, {go(4614), openRoof()})
        .spot({0, 438, 0, 720}, {go(4636)})
        .spot({960, 1280, 0, 720}, {remark(10300)});

    // A tap steps onto the switch in one of three ways. With doAtriumBeamCutscene clear, it is a
    // plain go with openRoof. With it set and the stone placed, isRoofOpen is set first and the
    // fade is given the four ray flags; without the stone, the fade is given isRoofOpen itself.
    // Both fades clear doAtriumBeamCutscene beforehand, so the next tap takes the plain way. This
    // room doesn't close the roof at redraw, which is why 4616 does so on its way back.
    Room(4634, "the wide view over the atrium").left(4629).right(4637)
        .overlay(22371, Centre{527.5, 405}, {29, 14}, gemPlaced).shows("green stone")
        .overlay(22225, Centre{1005.5, 303.5}, {17, 21}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22226, Centre{969.5, 244.5}, {63, 19}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22224, Centre{952, 412.5}, {110, 85}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22223, Centre{1023, 404.5}, {32, 69}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22222, Centre{947, 300.5}, {96, 85}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22304, Centre{322, 412.5}, {98, 85}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22307, Centre{280.5, 295.5}, {139, 97}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22300, Centre{250.5, 395}, {21, 16}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22331, Centre{634.5, 194.5}, {41, 25}, map1Placed).shows("family picture, hung")
        .overlay(22255, Centre{877, 245}, {50, 14}, found(woodPlank)).shows("leaning plank, gone")
        .overlay(22293, Centre{629, 383.5}, {42, 27}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(22280, Centre{683.5, 375.5}, {27, 13}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(22287, Centre{605.5, 287}, {153, 114}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({0, 1275, 0, 718},
              {when(!doAtriumBeamCutscene, {go(4616), openRoof()})
                   .orWhen(gemPlaced,
                           {clear(doAtriumBeamCutscene), set(isRoofOpen),
                            overviewFade(4616, 4616,
                                         {greenBeamOn, redBeamOn, whiteBeamOn, purpleBeamOn})})
                   .otherwise({clear(doAtriumBeamCutscene),
                               overviewFade(4616, 4616, {isRoofOpen})})});

    // Roof and stone choose one picture: roof alone 22699, stone alone 22743, both 22742, neither
    // none. Later overlays cover earlier ones, so order counts. The light of 22699 reaches from x
    // 425 to 567 and the fire 22127 starts at 547; 30954 restores the light over that strip. 30955
    // does so for the empty lock and must follow 30954. 30953 needs the stone, those two its
    // absence, so they never meet. Taps just repeat the message; the player leaves by turning or
    // going back.
    Room(4616, "on the switch").left(4614).right(4611).back(4634, {closeRoof()})
        .overlay(22174, Centre{1126, 9}, {50, 18}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(22175, Centre{1033.5, 157}, {197, 250}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22699, Centre{496, 220}, {142, 440}, isRoofOpen && !gemPlaced)
            .shows("light from the roof")
        .overlay(22184, Centre{222.5, 161}, {223, 244}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22185, Centre{172.5, 22}, {45, 32}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22186, Centre{90.5, 86.5}, {33, 31}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22743, Centre{506.5, 257}, {65, 72}, !isRoofOpen && gemPlaced).shows("green stone")
        .overlay(21992, Centre{777, 165.5}, {124, 303}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22127, Centre{693, 158.5}, {292, 317}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(22742, Centre{484.5, 251.5}, {231, 503}, isRoofOpen && gemPlaced)
            .shows("light from the roof, stone")
        // Each ray's own flag must come first: the workshop draws an overlay for the first
        // condition, and the second one would light all the rays.
        .overlay(22026, Centre{439, 365.5}, {140, 233},
                 greenBeamOn || (standingOnAtriumSwitch && gemPlaced)).shows("green ray")
        .overlay(22155, Centre{610, 241}, {482, 482},
                 redBeamOn || (standingOnAtriumSwitch && gemPlaced)).shows("red ray")
        .overlay(22012, Centre{760, 241}, {782, 482},
                 whiteBeamOn || (standingOnAtriumSwitch && gemPlaced)).shows("white ray")
        .overlay(22113, Centre{91, 86.5}, {34, 31},
                 purpleBeamOn || (standingOnAtriumSwitch && gemPlaced)).shows("purple ray")
        .overlay(22114, Centre{631, 241}, {1040, 482},
                 purpleBeamOn || (standingOnAtriumSwitch && gemPlaced)).shows("purple ray")
        .overlay(22180, Centre{631, 285.5}, {1040, 571},
                 standingOnAtriumSwitch && gemPlaced && ringsAligned).shows("open lock")
        .overlay(22028, Centre{631, 285.5}, {1040, 571}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        // Light that earlier overlays would otherwise hide: the rays, and what falls in beside the
        // fire.
        .overlay(30953, Centre{631, 285.5}, {1040, 571},
                 isRoofOpen && standingOnAtriumSwitch && gemPlaced && found(picFull) &&
                     found(emblemFull)).shows("open lock, empty")
        .overlay(30954, Corner{540, 0}, {108, 324}, isRoofOpen && !gemPlaced && atriumFireLit)
            .shows("light from the roof")
        .overlay(30955, Centre{631, 285.5}, {1040, 571},
                 isRoofOpen && !gemPlaced && atriumFireLit && found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .atRedraw({when(gemPlaced, {message(10784)}, {message(10507)})})
        .spot({0, 1275, 0, 720}, {when(gemPlaced, {message(10784)}, {message(10507)})});

    // Entered from 4614 and from 4624. A tap gives just a remark, so turning left to 4624 is the
    // way on.
    Room(4640, "beside the switch").left(4624)
        .atRedraw({closeRoof()})
        .spot(everywhere, {remark(10329)});
}
