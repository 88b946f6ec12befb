// The dining room in the dark, entered through the serving corner behind the pantry. The furniture
// has been moved.
#include "main/core/ItemList.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Shuts both doors of the low cabinet without asking which one is open. The views to either side
// of 4139, and the terminal, run it at redraw, so the player comes back to a closed cabinet. 4139
// itself must not run it, or a door opened there would shut at the next redraw. 4114 and 4117
// leave the doors alone, because their way back leads straight to the cabinet again.
Action shutLowCabinet() {
    return together({closeCabinet(darkDiningCabLeftOpen), closeCabinet(darkDiningCabRightOpen)});
}
// Opening one door shuts the other, so these taps leave at most one open. With the right door
// open, toggle(left, right) opens the left and shuts the right; the same tap again shuts the left
// and leaves both closed.
Action toggle(BoolFlag door, BoolFlag otherDoor) {
    return when(!door, {openCabinet(door), closeCabinet(otherDoor)}, {closeCabinet(door)});
}

// She says something else once she has looked into the pot.
Action sweetSmell(int afterwards = 11101) {
    // headInPotMessage is a number, which the view into the pot, 5903, sets to 1. Until then the
    // answer is 10535. After that it is whatever the caller passed: 15916 before the stove, and
    // the default 11101 at the covered dishes and the counter.
    return when(headInPotMessage > 0, {message(afterwards)}, {message(10535)});
}

// Touching the crooked picture doesn't move it. Its flag is set by the button at 4149, so a tap
// here merely reports which state the picture is in.
Action crookedPicture() {
    return when(darkDiningPainting1Moved, {message(15960)}, {message(9952)});
}
// The first tap moves the picture and does nothing else; onceMoved has its turn from the second
// tap on. The flag is shared, so a first tap on either spot of 4134 counts for both.
Action slide(Action onceMoved) {
    return when(!darkDiningPainting2Moved, {set(darkDiningPainting2Moved), play("PaintingSlide")},
                {onceMoved});
}

// The optional goal needs both the disk and the terminal, in either order. If the terminal came
// first, terminalFound2 is already set and the goal completes here; if not, the tap on the
// terminal at 4131 completes it. The two checks mirror each other and have to be changed together.
// The views here ask found(disk2) and not the two flags set beside it.
Action takeDisk2() {
    return together({pickUp(disk2), set(disk2Found), set(diskFound2),
                     milestone("Computer Disk Found - #2"),
                     when(terminalFound2, {optionalComplete()})});
}

}  // namespace

// clang-format off
static void addServingCorner() {
    // A spot is {left, right, top, bottom} in a view of 1280 by 720. Spots overlap, and the layout
    // counts on an earlier one being taken before a later one: x 550, y 100 lies both in the way
    // to 4118 and in the way to 4110, and goes to 4118. A modifier such as censored() belongs to
    // the overlay or spot just before it, so the two must be moved together.
    Room(4127, "the serving corner, towards the stove").left(4135).right(4111)
        .overlay(29257, Centre{701, 84}, {230, 112}, potLidOff).shows("pot of the corner, open")
            .uncensoredOnly()
        .spot({438, 1000, 500, 715}, {go(4133)})
        .spot({545, 893, 0, 450}, {go(4118)})
        .spot({0, 563, 0, 460}, {go(4110)})
        .spot({0, 1280, 450, 718}, {go(5906)}).censored({remark(15916)})
        .spot({830, 1280, 0, 453}, {remark(15916)});

    // The close-ups 5905, 5904 and 5907 exist for the uncensored game alone. In the censored one
    // their spots drop out and the taps fall through to the chopping block or to the broad remark,
    // whose rectangles shift by a few pixels there.
    Room(4111, "the serving corner, towards the counter").left(4127).right(4135)
        .spot({105, 455, 193, 618}, {go(5905)}).uncensoredOnly()
        .spot({450, 880, 198, 615}, {go(5904)}).uncensoredOnly()
        .spot({743, 938, 0, 138}, {go(5907)}).uncensoredOnly()
        .spot({883, 1280, 0, 720}, {go(4144)}).censored({875, 1280, 0, 720})
        .spot({0, 885, 0, 720}, {remark(9496)}).censored({0, 888, 0, 720});

    // The picture hangs across the room but is visible from here, so this view needs an overlay
    // for the same flag as the close view 4116.
    Room(4135, "the serving corner, out into the room").left(4111).right(4127)
        .overlay(22577, Centre{654.5, 151.5}, {73, 129}, darkDiningPainting1Moved)
            .shows("crooked picture of the room, moved")
        .atRedraw({remark(10369)})
        .spot({320, 868, 0, 720}, {go(4124)})
        .spot(everywhere, {remark(10369)});

    Room(4110, "the wall beside the stove").rightShift(4118).back(4127)
        .spot({220, 1103, 128, 720}, {remark(11137)}).censored({remark(9977)})
        .spot(everywhere, {remark(15916)});

    // The lid lies across six patches of this view, all tied to potLidOff; a patch with another
    // condition would show half a lid. The first tap on the pot takes the lid off and the next one
    // looks inside. The sound on the way in depends on headInPotMessage still being 0, so later
    // looks go without it.
    Room(4118, "the pot on the stove").back(4127)
        .leftShift(4110).uncensoredOnly().rightShift(5906).uncensoredOnly()
        .overlay(29258, Centre{368, 568}, {18, 22}, potLidOff).shows("pot of the corner, open")
            .uncensoredOnly()
        .overlay(29259, Centre{403.5, 574.5}, {23, 35}, potLidOff).shows("pot of the corner, open")
            .uncensoredOnly()
        .overlay(29260, Centre{663.5, 387}, {577, 316}, potLidOff).shows("pot of the corner, open")
            .uncensoredOnly()
        .overlay(29261, Centre{489, 666}, {108, 34}, potLidOff).shows("pot of the corner, open")
            .uncensoredOnly()
        .overlay(29262, Centre{454.5, 604.5}, {15, 23}, potLidOff).shows("pot of the corner, open")
            .uncensoredOnly()
        .overlay(29263, Centre{403.5, 666}, {61, 30}, potLidOff).shows("pot of the corner, open")
            .uncensoredOnly()
        .spot({415, 660, 208, 435}, {remark(9543)})
        .spot({388, 665, 435, 615}, {remark(15916)})
        .spot({0, 180, 423, 720}, {go(4110)})
        .spot({655, 953, 285, 508},
              {when(!potLidOff, {set(potLidOff), play("potLidRemove")},
                    {go(5903), when(headInPotMessage == 0, {play("Cinematic_Hit_156")})})})
            .uncensoredOnly()
        .spot(everywhere, {remark(9968)})
        .sight(everywhere, "pot of the corner");

    // Arriving is enough to change what sweetSmell() answers; no tap is needed. This runs again at
    // later redraws, where setting 1 a second time changes nothing.
    Room(5903, "in the pot").back(4118)
        .atRedraw({set(headInPotMessage, 1), remark(11101)})
        .spot(everywhere, {remark(11101)}).shows("broth");

    Room(5906, "before the stove").leftShift(4118).back(4127)
        .spot(everywhere, {sweetSmell(15916)});

    Room(4133, "small shoes").back(4127)
        .atRedraw({remark(9978)})
        .spot({0, 1280, 0, 718}, {remark(9978)});

    Room(5905, "covered dishes").rightShift(5904).back(4111)
        .spot(everywhere, {sweetSmell()});

    Room(5904, "the counter").leftShift(5905).back(4111)
        .spot({948, 1280, 8, 268}, {go(4144)})
        .spot(everywhere, {sweetSmell()});

    Room(5907, "above the counter").back(4111)
        .spot(everywhere, {remark(10535)});

    // Uncensored, the middle spot takes three taps: the first moves the lung aside, the second
    // takes the disk, and the third gets 15916. The disk is asked about first, so the lung no
    // longer matters once it is found. Censored, the spot is smaller and has no lung step, so the
    // first tap takes the disk and lungMoved stays as it was. Both ways end in takeDisk2(), which
    // keeps the goal the same.
    Room(4144, "the chopping block").back(4111)
        .up(5907).uncensoredOnly().leftShift(5904).uncensoredOnly()
        .overlay(29256, Centre{647.5, 373.5}, {263, 291}, lungMoved)
            .shows("lung, aside with disk2").uncensoredOnly()
        .overlay(20998, Centre{648, 373.5}, {264, 291}, found(disk2))
            .censored(Centre{675.5, 411.5}, {109, 95})
        .spot({0, 438, 0, 720}, {go(5904)}).censored({remark(9972)})
        .spot({918, 1280, 0, 720}, {remark(9977)})
        .spot({513, 800, 225, 520},
              {when(found(disk2), {message(15916)})
                   .orWhen(!lungMoved, {set(lungMoved), play("Squishy")})
                   .otherwise({takeDisk2()})})
            .censored({573, 785, 313, 513})
            .censored({when(found(disk2), {message(15916)}, {takeDisk2()})})
        .spot({428, 923, 0, 720}, {remark(9977)}).censored({433, 920, 0, 720})
        .sight(everywhere, "chopped wood")
        .sight({526, 770, 240, 508}, "lung")
        .sight({621, 730, 364, 459}, "disk2");
}

// Where the player comes in from the serving corner: the buffet, and a horse.
static void addAtTheBuffet() {
    // The voice is heard once: its flag is set in the same step that plays it, and without the
    // flag it would speak again at each redraw. Centre gives the middle and the size of an
    // overlay, so {140, 150.5} with {280, 291} covers x 0 to 280 and y 5 to 296.
    Room(4124, "at the buffet, towards the crooked picture").left(4123).right(4148)
        .overlay(21005, Centre{140, 150.5}, {280, 291}, darkDiningPainting1Moved)
            .shows("crooked picture of the room, moved")
        .atRedraw({when(!darkCreepyVoice1,
                        {set(darkCreepyVoice1), voice("i_am_here", 15420), message(10189)})})
        .spot({255, 585, 0, 443}, {go(4136)})
        .spot({0, 275, 5, 720}, {go(4116)})
        .spot({560, 1125, 70, 605}, {remark(10105)})
        .spot({538, 1280, 0, 720}, {remark(9519)})
        .spot({258, 558, 428, 720}, {remark(10392)});

    Room(4123, "at the buffet, towards the serving corner").left(4148).right(4124)
        .spot({0, 635, 0, 390}, {remark(10441)})
        .spot({775, 1280, 0, 718}, {go(4115)})
        .spot({0, 783, 0, 720}, {remark(10566)});

    Room(4148, "the buffet").left(4124).right(4123)
        .spot({363, 1025, 225, 583}, {go(4125)})
        .spot({295, 1280, 0, 720}, {remark(10566)})
        .spot({0, 310, 0, 720}, {remark(9519)});

    // Going back shuts the drawer and the cupboard, because 4148 has no overlay for either of them
    // open. The small spot at the drawer comes before the broad one around it: once the drawer is
    // open, a tap at x 1000, y 450 gets an answer, while one at x 1200, y 600 shuts it. The broad
    // spots open their own half and shut the other.
    Room(4125, "the buffet's cupboard and drawer")
        .back(4148, {closeDrawer(darkDiningDrawerOpen), closeCabinet(darkDiningCabOpen)})
        .overlay(21003, Centre{663, 151}, {254, 140}, darkDiningDrawerOpen)
            .shows("buffet of the room, drawer open a little")
        .overlay(21004, Centre{717, 467}, {1126, 434}, darkDiningDrawerOpen)
            .shows("buffet of the room, drawer open a little")
        .overlay(24612, Centre{904.5, 192.5}, {81, 79}, darkDiningDrawerOpen)
            .shows("buffet of the room, drawer open a little")
        .overlay(21010, Centre{531.5, 486}, {1063, 468}, darkDiningCabOpen)
            .shows("buffet of the room, cupboard open")
        .overlay(24613, Centre{595.5, 148}, {119, 128}, darkDiningCabOpen)
            .shows("buffet of the room, cupboard open")
        .spot({910, 1095, 395, 505},
              {when(darkDiningDrawerOpen, {message(9543)}, {openDrawer(darkDiningDrawerOpen)})})
        .spot({670, 1280, 258, 720},
              {when(!darkDiningDrawerOpen,
                    {openDrawer(darkDiningDrawerOpen), closeCabinet(darkDiningCabOpen)},
                    {closeDrawer(darkDiningDrawerOpen)})})
        .spot({0, 688, 248, 720},
              {when(!darkDiningCabOpen,
                    {openCabinet(darkDiningCabOpen), message(10391),
                     closeDrawer(darkDiningDrawerOpen)},
                    {closeCabinet(darkDiningCabOpen)})})
        .spot({498, 820, 20, 238}, {message(13191), play("lightSwitch")})
        .spot({0, 1280, 0, 255}, {remark(10566)})
        .sight(everywhere, "buffet of the room");

    Room(4115, "into the serving corner").back(4123)
        .spot({330, 1280, 0, 720}, {go(4111)})
        .spot({0, 430, 0, 720}, {remark(9265)});
}

static void addMiddle() {
    // Both picture spots give the same answer, and the second encloses the first. Between x 1148
    // and 1163 the picture also overlaps the way to the door, and comes before it.
    Room(4116, "the crooked picture").left(4141).right(4136)
        .overlay(21006, Centre{739, 367}, {870, 524}, darkDiningPainting1Moved)
            .shows("crooked picture of the room, moved")
        .spot({408, 630, 388, 578}, {crookedPicture()})
        .spot({308, 1163, 0, 720}, {crookedPicture()})
        .spot({1148, 1280, 0, 720}, {go(4130)})
        .spot({0, 323, 0, 713}, {remark(9265)});

    Room(4136, "in the middle, towards the way out").left(4116).right(4129)
        .overlay(21009, Centre{179.5, 302}, {359, 604}, darkDiningPainting1Moved)
            .shows("crooked picture of the room, moved")
        .spot({283, 525, 0, 718}, {go(4130)})
        .spot({0, 298, 0, 720}, {go(4116)})
        .spot({513, 745, 0, 720}, {go(4140)})
        .spot({743, 1280, 0, 720}, {go(4139)});

    Room(4129, "in the middle, towards the high chair").left(4136).right(4141)
        .overlay(21017, Centre{297, 70.5}, {208, 141}, darkDiningPainting2Moved)
            .shows("sliding picture of the room, moved")
        .spot({410, 645, 0, 425}, {go(4120)})
        .spot({975, 1280, 0, 445}, {go(4123)})
        .spot({580, 988, 0, 373}, {go(4148)})
        .spot({0, 473, 95, 720}, {remark(9976)})
        .spot(everywhere, {remark(10566)});

    Room(4141, "in the middle, towards the serving corner").left(4129).right(4116)
        .spot({560, 888, 0, 400}, {go(4115)})
        .spot({133, 573, 0, 238}, {go(4123)})
        .spot({0, 170, 0, 438}, {go(4148)})
        .spot({565, 883, 385, 720}, {remark(10565)})
        .spot(everywhere, {remark(10566)});
}

static void addAtTheDoor() {
    Room(4128, "at the door, into the room").left(4140).right(4130)
        .spot({405, 875, 0, 520}, {go(4141)})
        .spot({870, 1280, 0, 720}, {go(4116)})
        .spot({105, 425, 163, 518}, {go(4148)})
        .spot({418, 923, 508, 720}, {remark(10565)})
        .spot({0, 428, 0, 720}, {remark(10566)});

    // The message at redraw depends on noticedDiningKnobMissing, which the lit room sets when this
    // door is tapped at 4089. Going through clears inDarkDiningRoom, so another way out of these
    // rooms would have to clear it as well.
    Room(4130, "the door without a handle").left(4128).right(4140)
        .atRedraw({when(noticedDiningKnobMissing, {message(10601)})})
        .spot({210, 1160, 0, 720}, {openCloseDoor(), go(4183), clear(inDarkDiningRoom)})
        .spot(everywhere, {remark(9925)});

    Room(4140, "at the door, towards the screen").left(4130).right(4128)
        .atRedraw({remark(10370)})
        .spot({588, 1083, 0, 715}, {go(4139)})
        .spot({1075, 1280, 0, 720}, {go(4142)})
        .spot({243, 598, 273, 613}, {go(4131)})
        .spot({0, 605, 0, 720}, {remark(9925)});
}

static void addAtTheLowCabinet() {
    // The small spot on the right door differs from the broad one once that door is open: a tap at
    // x 800, y 550 then goes inside, while one at x 1000, y 650 shuts the door. While it is
    // closed, both open it and shut the left one. The left door has nothing to enter, so one
    // toggle is enough.
    Room(4139, "the low cabinet").left(4146).right(4142)
        .overlay(21019, Centre{894, 612}, {550, 216}, darkDiningCabRightOpen)
            .shows("low cabinet of the room, right open")
        .overlay(21018, Centre{98.5, 230}, {197, 54}, darkDiningCabRightOpen)
            .shows("low cabinet of the room, right open")
        .overlay(20997, Centre{458.5, 613}, {801, 214}, darkDiningCabLeftOpen)
            .shows("low cabinet of the room, left open")
        .spot({0, 250, 125, 490}, {go(4131)})
        .spot({348, 575, 380, 498}, {go(4117)})
        .spot({200, 635, 470, 720}, {toggle(darkDiningCabLeftOpen, darkDiningCabRightOpen)})
        .spot({690, 935, 498, 618},
              {when(darkDiningCabRightOpen, {go(4114)},
                    {openCabinet(darkDiningCabRightOpen), closeCabinet(darkDiningCabLeftOpen)})})
        .spot({638, 1025, 473, 720}, {toggle(darkDiningCabRightOpen, darkDiningCabLeftOpen)})
        .spot(everywhere, {remark(10391)})
        .sight(everywhere, "low cabinet of the room");

    Room(4142, "at the low cabinet, towards the curtain").left(4139).right(4121)
        .overlay(21021, Centre{915, 178}, {278, 244}, darkDiningPainting2Moved)
            .shows("sliding picture of the room, moved")
        .atRedraw({shutLowCabinet()})
        .spot({713, 1055, 0, 378}, {go(4134)})
        .spot({208, 520, 185, 598}, {go(4143)})
        .spot({868, 1280, 230, 720}, {remark(9519)})
        .spot(everywhere, {remark(9519)});

    Room(4121, "at the low cabinet, towards the high chair").left(4142).right(4146)
        .overlay(21007, Centre{1267, 243.5}, {10, 7}, darkDiningPainting1Moved)
            .shows("crooked picture of the room, moved")
        .overlay(21008, Centre{1217, 113.5}, {126, 227}, darkDiningPainting1Moved)
            .shows("crooked picture of the room, moved")
        .spot({128, 360, 263, 495}, {go(4120)})
        .spot({1138, 1280, 0, 255}, {go(4116)})
        .spot({878, 1280, 0, 720}, {go(4141)})
        .spot({0, 915, 0, 720}, {remark(9519)});

    Room(4146, "at the low cabinet, towards the door").left(4121).right(4139)
        .overlay(21016, Centre{167, 201.5}, {334, 351}, darkDiningPainting1Moved)
            .shows("crooked picture of the room, moved")
        .atRedraw({shutLowCabinet()})
        .spot({733, 1020, 153, 418}, {go(4131)})
        .spot({925, 1280, 0, 720}, {go(4139)})
        .spot({0, 710, 555, 720}, {go(4112)})
        .spot({385, 743, 0, 563}, {go(4130)})
        .spot({0, 400, 0, 575}, {go(4116)})
        .spot({680, 958, 0, 718}, {remark(9265)});

    Room(4120, "the high chair").back(4121)
        .spot({500, 773, 258, 425}, {remark(9543)})
        .spot(everywhere, {remark(9519)});

    // The other half of the check in takeDisk2(): with the disk already found, using the terminal
    // completes the optional goal. The doors are shut at redraw because 4139 leads straight here,
    // past the views beside it that would have shut them.
    Room(4131, "the terminal").back(4140)
        .atRedraw({when(terminalFound2, {message(10537)}, {message(10370)}), shutLowCabinet()})
        .spot({450, 875, 0, 720},
              {set(terminalFound2), when(found(disk2), {optionalComplete()}),
               start(&Game::ShowTerminal, 2)})
        .spot(everywhere, {});

    // The message at redraw follows two flags. It is 15959 until the newspaper has been opened,
    // then 10551, or 10552 if the terminal has been used too.
    Room(4117, "the newspaper on the low cabinet").back(4139)
        .atRedraw({when(newspaperFound4, {when(terminalFound2, {message(10552)}, {message(10551)})},
                        {message(15959)})})
        .spot({350, 940, 228, 650}, {set(newspaperFound4), start(&Game::ShowNewspaper, 4)})
        .spot({0, 1280, 0, 718}, {remark(15959)})
        .sight({400, 890, 100, 680}, "newspaper 4");

    Room(4112, "the way to the door, by touch").up(4130).back(4146)
        .spot({0, 1063, 155, 720}, {remark(9983)})
        .spot(everywhere, {remark(9265)});

    Room(4143, "the curtain").back(4142)
        .spot({395, 1025, 0, 720}, {remark(9900)})
        .spot(everywhere, {remark(9265)});

    // Before the picture has moved, both spots slide it. Afterwards only the inner one leads on to
    // the button, and the rest of the picture answers 10003.
    Room(4134, "the sliding picture").back(4142)
        .overlay(21011, Centre{757, 379.5}, {576, 681}, darkDiningPainting2Moved)
            .shows("sliding picture of the room, moved")
        .spot({488, 695, 255, 515}, {slide(go(4149))})
        .spot({400, 1050, 0, 720}, {slide(message(10003))})
        .spot({0, 1275, 0, 720}, {remark(9265)});

    // This view is entered through the moved picture, so its sight can say moved without a
    // condition. The button works once: it also sets darkDiningPainting1Moved, which the overlays
    // of the crooked picture wait for, from the serving corner to the low cabinet. Later taps get
    // 9517.
    Room(4149, "the button behind the picture").back(4134)
        .overlay(20995, Centre{649.5, 359.5}, {67, 57}, darkDiningButtonPushed)
            .shows("sliding picture of the room, moved, pressed")
        .spot({460, 775, 150, 598},
              {when(darkDiningButtonPushed, {message(9517)},
                    {set(darkDiningButtonPushed), set(darkDiningPainting1Moved),
                     play("ButtonClickPaintingSlide"), message(10337)})})
        .spot({730, 1280, 0, 720}, {remark(9901)})
        .spot({0, 750, 0, 720}, {remark(9485)})
        .sight(everywhere, "sliding picture of the room, moved");
}

void addDarkDiningRoom() {
    beginArea("dark dining room");
    addServingCorner();
    addAtTheBuffet();
    addMiddle();
    addAtTheDoor();
    addAtTheLowCabinet();

    // The inside of the cabinet is an area of its own, so 4114 has to come after this call and
    // rooms of the dining room before it.
    beginArea("inside of a cabinet");

    Room(4114, "in the low cabinet").back(4139)
        .spot({530, 850, 80, 345}, {remark(9543)})
        .spot({0, 1280, 0, 718}, {remark(9469)})
        .sight(everywhere, "hollow in wood");
}
