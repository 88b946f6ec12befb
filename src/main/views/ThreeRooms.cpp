// Three rooms off one corridor: a study, a bedroom, a store.
#include "main/flags/ThreeRooms.h"

#include "main/core/ItemList.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// The safe of room 2 holds the door handle.
Action openHandleSafe() { return together({set(manorRoom2SafeOpen), play("SafeClose")}); }
// Until the code is complete, the digit goes to code 2. With the safe unlocked, any key opens a
// shut door, and when it is already open a key does nothing, since the inner case has no other
// branch.
Action doorHandleKey(int digit) {
    return when(manorRoom2SafeUnlocked == 4, {when(!manorRoom2SafeOpen, {openHandleSafe()})},
                {tryCode(2, digit)});
}
// One spot serves each state of the safe. After the code is complete, the first click opens the
// door, the second takes the handle, and from then on there is only the message about the empty
// safe. The door has to be asked about before the handle, or the handle could be taken through a
// shut door.
Action takeDoorHandle() {
    return when(manorRoom2SafeUnlocked != 4, {message(9539)})
        .orWhen(!manorRoom2SafeOpen, {openHandleSafe()})
        .orWhen(found(doorHandle), {message(9469)})
        .otherwise({pickUp(doorHandle), set(doorknobFound)});
}
// For clicks next to the handle: they can open the door but not take what is inside. The caller's
// remark covers two states, the safe still locked and the safe open with the handle in it.
Action besideDoorHandle(int remark) {
    return when(manorRoom2SafeUnlocked == 4 && !manorRoom2SafeOpen, {openHandleSafe()})
        .orWhen(found(doorHandle), {message(9469)})
        .otherwise({message(remark)});
}
// Once the code is right, any key starts the scene, just like a click anywhere else on this safe
// in 4204. Both drops belong to it, so the places that start the scene have to be changed
// together.
Action trapKey(int digit) {
    return when(trapSafeUnlock, {start(&Game::csBaby), drop(brokenGlass), drop(wordList)},
                {tryCode(3, digit)});
}

}  // namespace

// clang-format off
static void addCorridor() {
    // The corridor has to reach both doors: 4222 leads into room 2 and 4203 into room 1.
    beginArea("corridor of the three rooms");

    // The overlays that ask found(hammerSledge) appear in four views of the corridor, so taking
    // the hammer in 4235 changes how all of them look.
    Room(4201, "the corridor").left(4227).right(4220)
        .overlay(29312, Corner{830, 294}, {48, 12}, found(hammerSledge))
        .spot({0, 348, 0, 720}, {go(4227)})
        .spot({348, 1120, 0, 720}, {go(4217)})
        .spot({1113, 1280, 0, 720}, {remark(10098)});

    // No flag is asked, so this door gives the same answer throughout the story.
    Room(4227, "corridor near the landing, with something that stays locked").left(4220).right(4201)
        .spot({388, 1005, 0, 720}, {message(10006), play("CabinetLocked_mixed2")})
        .spot(everywhere, {remark(9489)});

    // Left and right are not mirrored here. Turning left from 4201 passes 4227, then 4220, then
    // comes back to 4201; turning right from 4220 goes straight to 4201 and skips 4227.
    Room(4220, "corridor, at the elevator").left(4201).right(4201)
        .spot({330, 808, 0, 520}, {go(4646)})
        .spot({895, 1280, 0, 720}, {go(4227)})
        .spot(everywhere, {remark(9911)});

    Room(4646).back(4220)
        .spot(everywhere, {message(10140), play("ElevatorButtonUpDown")});

    // Begins the second ring of the corridor: 4217, 4215 and 4207 when turning right. The spots
    // for the two doors lead out of it, to 4222 for room 2 and 4226 for room 1.
    Room(4217, "corridor, between the two doors").left(4207).right(4215)
        .overlay(29313, Corner{838, 314}, {66, 18}, found(hammerSledge))
        .atRedraw({remark(15928)})
        .spot({70, 463, 0, 720}, {go(4222)})
        .spot({573, 1040, 0, 720}, {go(4226)})
        .spot(everywhere, {remark(15928)});

    Room(4207, "the corridor before room 2's door").left(4215).right(4217)
        .spot({863, 1280, 0, 720}, {go(4222)})
        .spot({610, 748, 48, 258}, {remark(9489)})
        .spot({215, 765, 0, 720}, {go(4220)})
        .spot(everywhere, {remark(10092)});

    // Both ways out of room 2 end here. No spot leads on from this view, so the player has to turn
    // first.
    Room(4215, "corridor, the view on stepping out of room 2").left(4217).right(4207)
        .spot({258, 558, 0, 683}, {remark(9509)})
        .spot({875, 1145, 0, 683}, {remark(9509)})
        .spot({0, 1275, 0, 720}, {remark(9489)});

    // Nothing is asked at this door. Entering sets in3roomRoom2, and both exits, in 4209 and 4645,
    // clear it again; a new way in or out has to do the same.
    Room(4222, "corridor, the door of room 2").left(4207).right(4217)
        .spot({335, 970, 0, 720}, {openCloseDoor(), go(4230), set(in3roomRoom2)})
        .spot({0, 1280, 0, 718}, {remark(9510)});

    // The handle consists of two pictures side by side, x 236 to 267 and 268 to 311, so both have
    // the same condition. The spot to the hammer is listed before the larger ones around it.
    Room(4226, "corridor, before room 1's door").left(4233).right(4233)
        .overlay(21079, Centre{251.5, 389.5}, {31, 23}, doorHandle1Placed)
            .shows("handle of room 1")
        .overlay(21078, Centre{289.5, 375.5}, {43, 27}, doorHandle1Placed)
            .shows("handle of room 1")
        .overlay(29308, Corner{772, 350}, {216, 72}, found(hammerSledge))
        .spot({505, 988, 285, 523}, {go(4235)})
        .spot({475, 988, 0, 375}, {remark(9900)})
        .spot({600, 1280, 348, 720}, {remark(10007)})
        .spot({0, 455, 0, 720}, {go(4203)})
        .spot({425, 1280, 0, 718}, {remark(9911)});

    // The question is whether the hammer was found, not whether it is held: it is dropped after
    // breaking the bottle in 4208 and must not be offered here a second time.
    Room(4235, "the corridor").back(4226)
        .overlay(21169, Centre{790, 557.5}, {260, 101}, found(hammerSledge))
        .spot({633, 948, 463, 613},
              {when(found(hammerSledge), {message(10007)}, {pickUp(hammerSledge)})})
        .spot({0, 983, 0, 720}, {remark(10007)})
        .spot({980, 1280, 0, 720}, {remark(9489)})
        .sight({662, 918, 510, 606}, "hammerSledge");

    Room(4233, "the corridor before the door of room 1").left(4226).right(4226)
        .spot({185, 983, 0, 720}, {go(4207)})
        .spot({960, 1280, 0, 720}, {remark(15928)})
        .spot({0, 210, 0, 718}, {remark(15928)});

    // The inner spot, on the place of the handle, is the only one that can fit it: the first click
    // with the handle in hand places and drops it, and the second goes in. The wide spot around it
    // gives just the message until then, even with the handle in hand. Both ways in set
    // in3roomRoom1, which the exits in 4223 and 4200 clear.
    Room(4203, "room 1's door").back(4226)
        .overlay(29307, Corner{590, 340}, {190, 150}, doorHandle1Placed)
            .shows("handle of room 1")
        .spot({530, 845, 300, 493},
              {when(!doorHandle1Placed,
                    {when(holding(doorHandle),
                          {set(doorHandle1Placed), set(doorknobPlaced), play("PlacingDoorHandle"),
                           objective(1728), drop(doorHandle)},
                          {message(10010), play("CabinetLocked_mixed2")})},
                    {go(4213), openCloseDoor(), set(in3roomRoom1)})})
        .spot({0, 975, 0, 720},
              {when(!doorHandle1Placed, {message(10010)},
                    {go(4213), openCloseDoor(), set(in3roomRoom1)})})
        .spot({933, 1280, 0, 720}, {remark(9510)});
}

// The only one that the player can enter from the start.
static void addRoom2() {
    beginArea("three rooms");

    // The four standing views form a ring: 4230, 4238, 4210 and 4231 when turning right. The cut
    // painting is listed after the turned one, as it has to cover it: the painting can be cut only
    // in 4221, which is reached only once it has been turned, so both conditions then hold.
    Room(4230, "room 2, the standing view").left(4231).right(4238)
        .overlay(21057, Centre{878, 303}, {72, 74}, manorRoom2PaintingFlip)
            .shows("painting of room 2, turned")
        .overlay(21058, Centre{28.5, 321.5}, {25, 15}, manorRoom2PaintingFlip)
            .shows("painting of room 2, turned")
        .overlay(29436, Corner{836, 261}, {88, 80}, manorRoom2PaintingCut)
            .shows("painting of room 2, cut open: code of safe 2")
        .overlay(22811, Centre{681.5, 418}, {47, 40}, manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, unlocked")
        .spot({808, 1080, 133, 405}, {go(4224)})
        .spot({573, 748, 335, 495}, {go(4234)})
        .spot({648, 858, 400, 720}, {go(4241)})
        .spot({0, 318, 0, 500}, {go(4229)})
        .spot({0, 1280, 0, 718}, {when(terminalFound3, {message(10401)}, {message(15929)})});

    // The moved plant takes three pictures here, all with the same flag, so they have to appear
    // together.
    Room(4231, "room 2, standing view").left(4210).right(4230)
        .overlay(21061, Centre{872.5, 428}, {33, 10}, manorRoom2PlantMoved)
            .shows("plant of room 2, moved")
        .overlay(21060, Centre{1184, 295}, {28, 26}, manorRoom2PlantMoved)
            .shows("plant of room 2, moved")
        .overlay(21059, Centre{1004, 301.5}, {288, 219}, manorRoom2PlantMoved)
            .shows("plant of room 2, moved")
        .spot({888, 1173, 100, 655}, {go(4198)})
        .spot({3, 903, 3, 720}, {go(4243)})
        .spot({1173, 1280, 70, 480}, {go(4229)})
        .spot({888, 1280, 0, 720}, {remark(9981)});

    Room(4238, "room 2, standing view").left(4230).right(4210)
        .overlay(21049, Centre{837, 371.5}, {116, 39}, bottleBroken)
            .shows("bottle of room 2, broken")
        .spot({293, 710, 0, 718}, {go(4228)})
        .spot({700, 1000, 330, 563}, {go(4208)})
        .spot({0, 210, 0, 355}, {go(4224)})
        .spot({995, 1280, 248, 713}, {remark(10003)})
        .spot({0, 1280, 0, 718}, {remark(9467)});

    // Three things can be reached from here: terminal 3 in 4206, the door in 4645 and the switch
    // beside it in 4209. The spots of the door and the switch meet at x 975.
    Room(4210, "room 2, facing its door").left(4238).right(4231)
        .spot({143, 530, 0, 488}, {go(4206)})
        .spot({613, 975, 0, 583}, {go(4645)})
        .spot({975, 1103, 0, 283}, {go(4209)})
        .spot({225, 605, 495, 720}, {remark(10603)})
        .spot(everywhere, {remark(10014)});

    // The cupboard is shut at redraw because a spot in 4228 leads here directly, past the way back
    // that would shut it. closeCabinet is silent for what is already shut, so a later redraw makes
    // no sound. The painting takes two clicks: the first turns it, and the next leads behind it to
    // 4221.
    Room(4224, "room 2, the painting").leftShift(4234).back(4230)
        .overlay(21066, Centre{386, 429}, {214, 184}, manorRoom2PaintingFlip)
            .shows("painting of room 2, turned")
        .overlay(29433, Corner{259, 325}, {237, 205}, manorRoom2PaintingCut)
            .shows("painting of room 2, cut open: code of safe 2")
        .atRedraw({closeCabinet(manorRoom2TopCabOpen), closeCabinet(manorRoom2BottomCabOpen)})
        .spot({238, 518, 320, 583},
              {when(!manorRoom2PaintingFlip,
                    {set(manorRoom2PaintingFlip), play("PaintingFlip"), message(10394)},
                    {go(4221)})})
        .spot({693, 993, 318, 570}, {remark(10003)})
        .spot({430, 770, 88, 345}, {remark(9959)})
        .spot({0, 1280, 0, 710}, {remark(9959)});

    // Cutting needs the glass in hand, not merely found. The same click shows the writing and
    // marks it as found. Nothing asks whether the painting is cut already, so another click with
    // the glass leads to the writing again and sets flags that are set already.
    Room(4221, "room 2, behind the flipped painting").back(4224)
        .overlay(29434, Corner{312, 44}, {698, 608}, manorRoom2PaintingCut)
            .shows("painting of room 2, cut open: code of safe 2")
        .spot({473, 783, 233, 475},
              {when(holding(brokenGlass), {go(4218), set(manorRoom2PaintingCut), set(writingFound),
                                           play("MuffledPlacement")},
                    {message(10016)})})
        .spot({338, 1005, 100, 635}, {remark(10016)})
        .spot(everywhere, {remark(9467)})
        .sight({340, 1000, 95, 635}, "painting of room 2, turned");

    Room(4218, "room 2, the writing found behind the painting").back(4221)
        .atRedraw({remark(10017)})
        .spot({393, 958, 173, 613}, {remark(10017)})
        .spot(everywhere, {remark(10017)})
        .sight({322, 1000, 54, 642}, "painting of room 2, cut open: code of safe 2");

    // The newspaper counts as found at the moment it is opened, so the message at redraw begins
    // only after that. Its spot overlaps that of the safe between y 418 and 443, where the safe
    // wins. The unlocked safe takes two pictures, which have to share their condition.
    Room(4234, "a close-up of room 2 with the safe and newspaper 5").leftShift(4229).back(4230)
        .overlay(21077, Centre{1188, 83.5}, {184, 133}, manorRoom2PaintingFlip)
            .shows("painting of room 2, turned")
        .overlay(29435, Corner{1090, 9}, {168, 151}, manorRoom2PaintingCut)
            .shows("painting of room 2, cut open: code of safe 2")
        .overlay(21074, Centre{759, 331.5}, {40, 33}, manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, unlocked")
        .overlay(22810, Centre{808, 340}, {32, 58}, manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, unlocked")
        .atRedraw({when(newspaperFound5, {message(10554)})})
        .spot({635, 930, 188, 443}, {go(4237)})
        .spot({460, 770, 418, 593}, {set(newspaperFound5), start(&Game::ShowNewspaper, 5)})
        .spot({1058, 1280, 0, 260}, {go(4224)})
        .spot({835, 1075, 0, 360}, {remark(9900)})
        .spot({730, 1280, 518, 720}, {go(4241)})
        .spot({88, 485, 0, 188}, {remark(9959)})
        .spot({213, 530, 135, 480}, {remark(9510)})
        .spot(everywhere, {remark(10014)});

    // Lamps 1 to 3 follow the digits typed, or stay lit once the safe is unlocked; the fourth
    // waits for the unlocking. The open door fills the whole view, so it is listed after lamps and
    // door, and the picture without the handle after that. Going back shuts an open safe, or else
    // empties the keypad, so that an unfinished code isn't continued on the next visit. The first
    // spot, where the handle lies, has to come before the large one for the door, because the two
    // overlap from x 523 to 595 and only the first can give the handle.
    Room(4237, "safe 2 of room 2, with its keypad and four lamps")
        .back(4234,
              {when(manorRoom2SafeOpen, {clear(manorRoom2SafeOpen), play("SafeClose")},
                    {emptyKeypad()})})
        .overlay(22798, Centre{708.5, 230}, {45, 44}, digitsTyped(1) || manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, 1 lit")
        .overlay(22800, Centre{709, 317.5}, {44, 41}, digitsTyped(2) || manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, 2 lit")
        .overlay(22809, Centre{708.5, 400.5}, {43, 39},
                 digitsTyped(3) || manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, 3 lit")
        .overlay(21087, Centre{352, 356.5}, {304, 309}, manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, unlocked")
        .overlay(21088, Centre{333, 190}, {44, 8}, manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, unlocked")
        .overlay(22802, Centre{709, 478}, {42, 38}, manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, unlocked")
        .overlay(21047, Centre{640, 360}, {1280, 720}, manorRoom2SafeOpen)
            .shows("safe of room 2, unlocked, open with doorHandle")
        .overlay(21062, Centre{640, 360}, {1280, 720}, manorRoom2SafeOpen && found(doorHandle))
        .spot({523, 785, 405, 610}, {takeDoorHandle()})
        .spot({950, 1035, 280, 350}, {doorHandleKey(6)})
        .spot({868, 950, 268, 338}, {doorHandleKey(5)})
        .spot({958, 1035, 198, 283}, {doorHandleKey(3)})
        .spot({775, 863, 173, 275}, {doorHandleKey(1)})
        .spot({860, 960, 183, 273}, {doorHandleKey(2)})
        .spot({783, 870, 270, 345}, {doorHandleKey(4)})
        .spot({945, 1045, 350, 413}, {doorHandleKey(9)})
        .spot({863, 948, 343, 405}, {doorHandleKey(8)})
        .spot({775, 873, 345, 410}, {doorHandleKey(7)})
        .spot({788, 1038, 418, 498}, {doorHandleKey(0)})
        .spot({83, 595, 105, 618}, {besideDoorHandle(9539)})
        .spot({775, 873, 453, 525}, {takeDoorHandle()})
        .spot(everywhere, {besideDoorHandle(9447)})
        .sight({530, 775, 426, 536}, "doorHandle");

    // Sits below 4234, so it repeats the lower edge of the painting and the unlocked safe. It is
    // also the only way to the cabinet in 4658.
    Room(4241, "a close-up of room 2, below").up(4234).back(4230)
        .overlay(29309, Corner{965, 0}, {140, 46}, manorRoom2PaintingFlip)
            .shows("painting of room 2, turned")
        .overlay(29310, Corner{640, 148}, {130, 68}, manorRoom2SafeUnlocked == 4)
            .shows("safe of room 2, unlocked")
        .spot({1120, 1280, 0, 325}, {go(4224)})
        .spot({473, 1135, 168, 330}, {go(4234)})
        .spot({0, 1125, 0, 325}, {remark(9981)})
        .spot({510, 765, 353, 493}, {go(4658)})
        .spot({0, 1280, 303, 720}, {remark(9523)});

    // The close views of this wall lie in a row: 4243, 4198, 4229, 4234 and 4224 from left to
    // right. Shifts lead along it both ways, except for the last step to the right, from 4234 to
    // the painting, which is a spot.
    Room(4229, "a close-up of room 2, between").leftShift(4198).rightShift(4234).back(4230)
        .spot({200, 1075, 0, 720}, {remark(9509)})
        .spot(everywhere, {remark(9901)});

    // Before the plant is moved, either of the first two spots moves it. Afterwards they differ: a
    // click at (400, 400) lies in the first and leads behind the plant, while (400, 100) lies only
    // in the second and gives a message. The long cabinet is shut at redraw, because coming from
    // 4243 by the shift or its spot does not run the way back there.
    Room(4198, "room 2, the plant").leftShift(4243).rightShift(4229).back(4231)
        .overlay(29305, Corner{288, 0}, {817, 543}, manorRoom2PlantMoved)
            .shows("plant of room 2, moved")
        .atRedraw({closeCabinet(manorRoom2LeftCabOpen), closeCabinet(manorRoom2RightCabOpen)})
        .spot({290, 693, 288, 543},
              {when(!manorRoom2PlantMoved, {set(manorRoom2PlantMoved), play("PaintingSlide")},
                    {go(4216)})})
        .spot({288, 693, 0, 538},
              {when(!manorRoom2PlantMoved, {set(manorRoom2PlantMoved), play("PaintingSlide")},
                    {message(9901)})})
        .spot({675, 1105, 0, 533}, {when(!manorRoom2PlantMoved, {message(9901)}, {message(9900)})})
        .spot({0, 318, 0, 720}, {go(4243)})
        .spot({305, 1093, 525, 720}, {play("CabinetLocked_mixed2"), remark(9248)})
        .spot({1075, 1280, 0, 720}, {remark(9901)});

    Room(4216, "room 2, behind the moved plant").back(4198)
        .spot({235, 868, 98, 555}, {remark(10024)})
        .spot({0, 1280, 0, 718}, {remark(9453)})
        .sight({1000, 1280, 0, 720}, "plant of room 2, moved");

    // The first click on a door opens it and shuts the other; the second leads inside. The open
    // doors cover x 21 to 821 and 565 to 1280, so their pictures would overlap if both were open
    // at once. An open door is shut by opening the other one, by going back, or by the redraw of
    // 4198.
    Room(4243, "the left and right cabinet of room 2").rightShift(4198)
        .back(4231, {closeCabinet(manorRoom2RightCabOpen), closeCabinet(manorRoom2LeftCabOpen)})
        .overlay(29311, Corner{1010, 40}, {270, 336}, manorRoom2PlantMoved)
            .shows("plant of room 2, moved")
        .overlay(21083, Centre{421, 570.5}, {800, 299}, manorRoom2LeftCabOpen)
            .shows("long cabinet, left open")
        .overlay(21091, Centre{922.5, 565.5}, {715, 309}, manorRoom2RightCabOpen)
            .shows("long cabinet, right open")
        .spot({668, 1103, 395, 720},
              {when(!manorRoom2RightCabOpen,
                    {openCabinet(manorRoom2RightCabOpen), closeCabinet(manorRoom2LeftCabOpen)},
                    {go(4225)})})
        .spot({160, 680, 398, 720},
              {when(!manorRoom2LeftCabOpen,
                    {openCabinet(manorRoom2LeftCabOpen), closeCabinet(manorRoom2RightCabOpen)},
                    {go(4202)})})
        .spot({1103, 1280, 215, 720}, {go(4198)})
        .spot(everywhere, {remark(9256)});

    // The same two clicks as for the long cabinet, here for an upper and a lower half. The drawer
    // is shut at redraw because it belongs to 4208, whose shift and spot lead here without running
    // its way back. In return, 4208 and 4224 shut this cupboard.
    Room(4228, "room 2, the top and bottom cabinets").rightShift(4208)
        .back(4238, {closeCabinet(manorRoom2TopCabOpen), closeCabinet(manorRoom2BottomCabOpen)})
        .overlay(21147, Centre{1189, 398}, {182, 80}, bottleBroken)
            .shows("bottle of room 2, broken")
        .overlay(21145, Centre{721.5, 595}, {927, 250}, manorRoom2BottomCabOpen)
            .shows("tall cupboard, bottom open")
        .overlay(21119, Centre{668, 285}, {1224, 570}, manorRoom2TopCabOpen)
            .shows("tall cupboard, top open")
        .atRedraw({closeDrawer(manorRoom2DrawerOpen)})
        .spot({343, 1075, 0, 448},
              {when(!manorRoom2TopCabOpen,
                    {openCabinet(manorRoom2TopCabOpen), closeCabinet(manorRoom2BottomCabOpen)},
                    {go(4236)})})
        .spot({375, 1005, 433, 720},
              {when(!manorRoom2BottomCabOpen,
                    {openCabinet(manorRoom2BottomCabOpen), closeCabinet(manorRoom2TopCabOpen)},
                    {go(4199)})})
        .spot({995, 1280, 333, 720}, {go(4208)})
        .spot({0, 160, 0, 338}, {go(4224)})
        .spot(everywhere, {remark(9911)});

    // The bottle takes three clicks: one with the sledgehammer in hand breaks it and uses the
    // hammer up, the next takes the glass, and later ones give a message. The drawer stays locked
    // until the switch in room 1 is on. Then its inner spot opens it, takes the word list and
    // finally shuts it, while the wide spot around it only opens and shuts. The pictures without
    // glass or list are listed after those with them, at the same place, so they cover them.
    Room(4208, "room 2, the bottle above the drawer").leftShift(4228)
        .back(4238, {closeDrawer(manorRoom2DrawerOpen)})
        .overlay(21114, Centre{718.5, 227}, {295, 158}, bottleBroken)
            .shows("bottle of room 2, broken with brokenGlass")
        .overlay(21168, Centre{718.5, 227}, {295, 158}, found(brokenGlass) && bottleBroken)
        .overlay(21140, Centre{724, 522.5}, {1112, 395}, manorRoom2DrawerOpen)
            .shows("dresser of room 2, top open with wordList")
        .overlay(21159, Centre{724, 522.5}, {1112, 395}, found(wordList) && manorRoom2DrawerOpen)
        .atRedraw({closeCabinet(manorRoom2TopCabOpen), closeCabinet(manorRoom2BottomCabOpen)})
        .spot({533, 933, 120, 318},
              {when(!bottleBroken,
                    {when(holding(hammerSledge),
                          {play("GlassBreak"), set(bottleBroken), drop(hammerSledge),
                           message(9469)},
                          {message(10025)})})
                   .orWhen(found(brokenGlass), {message(10026)})
                   .otherwise({pickUp(brokenGlass)})})
        .spot({0, 270, 0, 713}, {go(4228)})
        .spot({705, 1075, 358, 693},
              {when(!manorRoom1Switch, {staysLocked()})
                   .orWhen(!manorRoom2DrawerOpen, {openDrawer(manorRoom2DrawerOpen)})
                   .orWhen(found(wordList), {closeDrawer(manorRoom2DrawerOpen)})
                   .otherwise({pickUp(wordList), set(writingFound), objective(1726)})})
        .spot({265, 1280, 320, 720},
              {when(!manorRoom1Switch, {staysLocked()},
                    {toggleDrawer(manorRoom2DrawerOpen)})})
        .spot({263, 1280, 0, 338}, {remark(10028)})
        .sight({640, 760, 240, 300}, "brokenGlass")
        .sight({790, 960, 400, 490}, "wordList");

    // The case for both terminals has to come first, since terminalFound3 alone would be true
    // there as well. The flag is set by the click that opens the terminal, so the redraw on a
    // first visit gives the last message.
    Room(4206, "terminal 3 in room 2").back(4210)
        .atRedraw({when(terminalFound1 && terminalFound3, {message(10569)})
                       .orWhen(terminalFound3, {message(10401)})
                       .otherwise({message(10393)})})
        .spot({400, 1000, 0, 720}, {set(terminalFound3), start(&Game::ShowTerminal, 3)})
        .spot({0, 1280, 0, 715}, {remark(10043)});

    // The switch answers only after the one in room 1 has been pressed. Its first press moves the
    // bed in room 1, where several overlays and spots ask for manorRoom2Switch; later presses
    // repeat the message. Nothing in these rooms turns it off again.
    Room(4209, "room 2, the switch beside the door").back(4210)
        .overlay(21069, Centre{671.5, 449}, {47, 52}, manorRoom2Switch)
            .shows("switch of room 2, on")
        .spot({535, 798, 345, 560},
              {when(!manorRoom2SwitchUnlocked, {message(10040)})
                   .orWhen(!manorRoom2Switch,
                           {play("clickDistantBedSlide"), set(manorRoom2Switch), objective(1729),
                            message(10371)})
                   .otherwise({message(10371)})})
        .spot({0, 450, 0, 720}, {openCloseDoor(), go(4215), clear(in3roomRoom2)})
        .spot({433, 1280, 0, 720}, {remark(9523)});

    // The second way out of room 2. It has to do the same as the door spot in 4209, including
    // clearing in3roomRoom2.
    Room(4645, "door close-up").back(4210)
        .spot(everywhere, {openCloseDoor(), go(4215), clear(in3roomRoom2)});
}

// Its door can't be opened until its handle is back.
static void addRoom1() {
    // The two rooms depend on each other. The switch here, in 4200, frees the drawer with the word
    // list and the switch in room 2. The list is needed for the wall of letters in 4661, and the
    // switch in room 2 moves the bed, behind which lie zodiacLibra and the trap safe.
    beginArea("three rooms");

    // This view forms a ring with 4223 and 4661; a second ring, 4211, 4219 and 4196, lies further
    // in and is reached by spots. Until the bed has moved, a click on it leads to 4232, and
    // afterwards it gives only a message. The picture of the bed without zodiacLibra is listed
    // after the one with it, which it covers in part.
    Room(4213, "room 1, just inside its door").left(4661).right(4223)
        .overlay(21092, Centre{939, 485}, {682, 404}, manorRoom2Switch)
            .shows("bed of room 1, moved with zodiacLibra")
        .overlay(22578, Centre{746.5, 383.5}, {83, 79}, manorRoom2Switch && found(zodiacLibra))
        .overlay(30108, Corner{424, 316}, {44, 28}, found(disk3))
        .atRedraw({when(manorRoom2Switch, {message(10362)}, {message(10991)})})
        .spot({798, 1280, 323, 720}, {when(!manorRoom2Switch, {go(4232)}, {message(10034)})})
        .spot({610, 945, 218, 548}, {go(4211)})
        .spot({350, 673, 188, 638}, {go(4196)})
        .spot({0, 623, 0, 720}, {when(terminalFound3, {message(10418)}, {message(9467)})})
        .spot({605, 1280, 0, 415}, {remark(10033)})
        .spot({605, 1280, 283, 720}, {remark(9901)})
        .sight({752, 773, 357, 384}, "zodiacLibra")
        .sight({434, 460, 324, 336}, "disk3");

    // Three states come before the puzzle: solved already, the list not found yet, and the list
    // found but no longer in hand. The last two have different messages, so the question about
    // finding has to come before the one about holding.
    Room(4661, "word-search board").left(4223).right(4213)
        .overlay(22739, Corner{432, 44}, {545, 341}, crosswordComplete)
            .shows("wall of letters: code of safe 3")
        .spot({183, 478, 520, 720}, {go(4197)})
        .spot({333, 1065, 0, 465},
              {when(crosswordComplete, {go(4662)})
                   .orWhen(!found(wordList), {message(10037)})
                   .orWhen(!holding(wordList), {message(11068)})
                   .otherwise({start(&Game::puzzleWords)})})
        .spot(everywhere, {remark(9443)})
        .sight({443, 966, 42, 391}, "wall of letters");

    Room(4662, "solved word-search board").back(4661)
        .spot(everywhere, {remark(10216)})
        .sight({280, 1000, 36, 520}, "wall of letters: code of safe 3");

    // The way out clears in3roomRoom1, as does the one in 4200.
    Room(4223, "room 1, its door seen from inside").left(4213).right(4661)
        .overlay(21064, Centre{310, 458}, {16, 20}, manorRoom1Switch)
            .shows("switch of room 1, on")
        .spot({235, 390, 338, 585}, {go(4200)})
        .spot({308, 1078, 0, 718}, {openCloseDoor(), go(4233), clear(in3roomRoom1)})
        .spot(everywhere, {remark(9443)});

    // The message comes with each press, while the sound and the flags belong to the first one
    // only. That press sets two flags: manorRoom1Switch, which the drawer in 4208 asks for, and
    // manorRoom2SwitchUnlocked for the switch in 4209.
    Room(4200, "room 1, the light switch beside the door").back(4223)
        .overlay(29306, Corner{590, 350}, {70, 90}, manorRoom1Switch)
            .shows("switch of room 1, on")
        .spot({518, 730, 258, 528},
              {when(!manorRoom1Switch,
                    {play("lightSwitch"), set(manorRoom1Switch), set(manorRoom2SwitchUnlocked)}),
               message(10039)})
        .spot({760, 1280, 0, 720}, {go(4233), openCloseDoor(), clear(in3roomRoom1)})
        .spot({0, 775, 0, 720}, {remark(9443)});

    // Once the bed has moved, up to three pictures lie on each other: the bed, then the place
    // without zodiacLibra, then the unlocked safe. The last two overlap, at x 391 to 463 and 383
    // to 452, so the safe has to stay last. The spot at the bed leads to 4214 only after the move.
    Room(4211, "room 1, facing the bed").left(4196).right(4219)
        .overlay(21048, Centre{661, 492.5}, {1238, 455}, manorRoom2Switch)
            .shows("bed of room 1, moved with zodiacLibra")
        .overlay(22827, Centre{427, 494}, {72, 54}, found(zodiacLibra) && manorRoom2Switch)
        .overlay(22828, Centre{417.5, 492}, {69, 58},
                 trapSafeUnlock && manorRoom2Switch && found(zodiacLibra))
            .shows("bed of room 1, moved, unlocked")
        .spot({90, 723, 265, 720}, {when(!manorRoom2Switch, {message(10031)}, {go(4214)})})
        .spot({910, 1280, 408, 720}, {when(!manorRoom2Switch, {go(4232)}, {message(10007)})})
        .spot({680, 1280, 288, 720}, {when(!manorRoom2Switch, {message(9911)}, {message(10007)})})
        .spot({0, 1280, 0, 295}, {remark(10033)})
        .spot({0, 130, 285, 720}, {go(4196)})
        .sight({413, 444, 478, 510}, "zodiacLibra");

    // Both spots that lead here require that the bed has not moved, so no overlay is needed for
    // the moved one.
    Room(4232, "a close-up of room 1").back(4213)
        .spot({0, 1045, 0, 598}, {remark(10031)})
        .spot(everywhere, {remark(9981)});

    // zodiacLibra is in front of the safe, so the same spot first picks it up and only then leads
    // to the safe. The safe can therefore be reached only by a player who has taken it.
    Room(4214, "room 1, the Libra zodiac key, with the trap safe behind it").back(4211)
        .overlay(21089, Centre{644.5, 332}, {117, 100}, found(zodiacLibra))
            .shows("zodiacLibra, gone")
        .overlay(22842, Centre{616.5, 318.5}, {119, 115}, trapSafeUnlock)
            .shows("bed of room 1, moved, unlocked")
        .spot({535, 808, 218, 433},
              {when(!found(zodiacLibra), {pickUp(zodiacLibra), message(15943)}, {go(4204)})})
        .spot({280, 990, 73, 595}, {remark(9538)})
        .spot(everywhere, {remark(9288)})
        .sight({300, 990, 100, 600}, "bed of room 1, moved")
        .sight({600, 688, 292, 372}, "zodiacLibra");

    // Digits go to code 3. Unlike the safe in room 2, this one has no door to open: once it is
    // unlocked, the keys and both large spots all start the same scene. The keys are listed first,
    // because the last spot covers them and would otherwise take their clicks. Going back empties
    // the keypad in any case.
    Room(4204, "the trap safe of room 1").back(4214, {emptyKeypad()})
        .overlay(22812, Centre{273, 587.5}, {60, 55}, digitsTyped(1) || trapSafeUnlock)
            .shows("bed of room 1, moved, 1 lit")
        .overlay(22823, Centre{362.5, 587.5}, {59, 55}, digitsTyped(2) || trapSafeUnlock)
            .shows("bed of room 1, moved, 2 lit")
        .overlay(22817, Centre{461.5, 587.5}, {57, 55}, digitsTyped(3) || trapSafeUnlock)
            .shows("bed of room 1, moved, 3 lit")
        .overlay(22523, Centre{418.5, 381.5}, {271, 267}, trapSafeUnlock)
            .shows("bed of room 1, moved, unlocked")
        .overlay(22821, Centre{550.5, 587.5}, {55, 55}, trapSafeUnlock)
            .shows("bed of room 1, moved, unlocked")
        .spot({828, 903, 378, 460}, {trapKey(8)})
        .spot({900, 995, 383, 465}, {trapKey(9)})
        .spot({828, 903, 285, 385}, {trapKey(5)})
        .spot({743, 820, 193, 285}, {trapKey(1)})
        .spot({825, 908, 200, 283}, {trapKey(2)})
        .spot({903, 993, 200, 285}, {trapKey(3)})
        .spot({733, 833, 278, 373}, {trapKey(4)})
        .spot({900, 1008, 280, 385}, {trapKey(6)})
        .spot({738, 840, 370, 463}, {trapKey(7)})
        .spot({743, 1008, 463, 563}, {trapKey(0)})
        .spot({173, 660, 138, 565},
              {when(trapSafeUnlock, {start(&Game::csBaby), drop(brokenGlass), drop(wordList)},
                    {message(9447)})})
        .spot({0, 1280, 0, 718},
              {when(trapSafeUnlock, {start(&Game::csBaby), drop(brokenGlass), drop(wordList)},
                    {message(9447)})})
        .sight(everywhere, "bed of room 1, moved");

    // The spot of the disk is exactly the area of its overlay, x 398 to 460 and y 463 to 518, and
    // lies inside larger spots, so it has to come first. Asking whether the disk was found keeps
    // the flags and the milestone to a single time.
    Room(4196, "room 1").left(4219).right(4211)
        .overlay(29301, Corner{845, 370}, {435, 350}, manorRoom2Switch)
            .shows("bed of room 1, moved with zodiacLibra")
        .overlay(30109, Corner{965, 450}, {80, 72}, manorRoom2Switch && found(zodiacLibra))
        .overlay(29304, Corner{398, 463}, {62, 55}, found(disk3))
        .spot({398, 460, 463, 518},
              {when(found(disk3), {message(10035)},
                    {pickUp(disk3), set(disk3Found), set(diskFound3),
                     milestone("Computer Disk Found - #3")})})
        .spot({330, 538, 425, 720}, {remark(10035)})
        .spot({875, 1280, 198, 720}, {go(4211)})
        .spot({0, 438, 270, 720}, {remark(10007)})
        .spot({733, 928, 60, 360}, {remark(10033)})
        .spot({438, 908, 270, 655}, {remark(9486)})
        .spot({608, 828, 0, 175}, {remark(10036)})
        .spot({0, 1280, 0, 718}, {remark(9523)})
        .sight({984, 1026, 465, 508}, "zodiacLibra");

    // Leads from the inner ring back to the outer one, to the wall of letters in 4661 and the door
    // in 4223.
    Room(4219, "room 1, towards the word-search wall").left(4211).right(4196)
        .overlay(21097, Centre{872.5, 317}, {333, 254}, crosswordComplete)
            .shows("wall of letters: code of safe 3")
        .spot({690, 1280, 148, 515}, {go(4661)})
        .spot({518, 708, 443, 620}, {go(4197)})
        .spot({170, 548, 0, 720}, {go(4223)})
        .spot({550, 710, 130, 303}, {remark(9510)})
        .spot(everywhere, {remark(9975)})
        .sight({704, 1041, 207, 429}, "wall of letters");

    // Reached from 4661 and from 4219, but going back ends in 4661 either way.
    Room(4197, "room 1").back(4661)
        .spot({215, 1018, 113, 715}, {remark(9969)})
        .spot({0, 290, 0, 715}, {go(4223)})
        .spot({283, 1280, 0, 718}, {remark(9443)});
}

static void addCabinets() {
    // None of these views shuts its cabinet, so going back shows the door still open, and the next
    // click on it leads inside again.
    beginArea("inside of a cabinet");

    Room(4225, "room 2, inside the right cabinet").back(4243)
        .spot({278, 1280, 95, 720}, {remark(10029)})
        .spot(everywhere, {remark(10027)})
        .sight(everywhere, "board in a cabinet, coats");

    Room(4202, "room 2").back(4243)
        .spot({330, 1030, 193, 720}, {remark(10030)})
        .spot({0, 1278, 0, 720}, {remark(10027)})
        .sight(everywhere, "board in a cabinet, blankets");

    Room(4658).back(4241)
        .spot(everywhere, {remark(10339)})
        .sight(everywhere, "board in a cabinet");

    // The spots lie inside each other, from the smallest to the whole view, and have to stay in
    // this order for the inner ones to be reached.
    Room(4236, "inside the top cabinet").back(4228)
        .spot({718, 920, 125, 293}, {remark(10022)})
        .spot({435, 980, 0, 693}, {remark(10021)})
        .spot({0, 1280, 0, 718}, {remark(10023)})
        .sight(everywhere, "board in a cabinet, medicine");

    Room(4199, "room 2").back(4228)
        .spot({318, 895, 210, 655}, {remark(10024)})
        .spot(everywhere, {remark(9469)})
        .sight(everywhere, "board in a cabinet, clockwork");
}

// Each part begins its own area, and the two rooms give the same name, so room 1 has to begin its
// area itself rather than rely on being added after room 2.
void addThreeRooms() {
    addCorridor();
    addRoom2();
    addRoom1();
    addCabinets();
}
