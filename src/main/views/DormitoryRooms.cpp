// The dormitories: the rooms off the hallway.
#include "main/core/ItemList.h"
#include "main/flags/Dormitories.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// A locker's drawer and its door can't both be open.
Action slideDrawer(BoolFlag drawer, BoolFlag door) {
    // The drawer's own flag picks the branch. Closing the drawer leaves the door alone, since the
    // door was already shut when the drawer opened.
    return when(drawer, {closeDrawer(drawer)}, {openDrawer(drawer), closeCabinet(door)});
}
// Takes the flags in the opposite order to slideDrawer: the part being clicked always comes first.
// Both are BoolFlag, so the compiler won't notice swapped arguments, and the click would then move
// the wrong part.
Action swingDoor(BoolFlag door, BoolFlag drawer) {
    return when(door, {closeCabinet(door)}, {openCabinet(door), closeDrawer(drawer)});
}
// Passed to back() by the locker views, so a locker is closed again when the player steps away.
// That is why the wide views 3986, 3952 and 3978 need no pictures of open lockers. A new way out
// of a locker view needs this too, or must show the locker's state in the view it leads to.
Action shut(BoolFlag drawer, BoolFlag door) {
    return together({closeDrawer(drawer), closeCabinet(door)});
}

}  // namespace

// clang-format off
void addDormitoryRooms() {
    beginArea("dormitory rooms");

    // The area of the bed with the disk lies almost wholly inside the remark area after it, so it
    // has to come first. The last area ends at x 990 instead of using everywhere; together with
    // the one from 988 to 1280 it still spans the full width.
    Room(3986, "room 1: two beds, two lockers").back(3961)
        .overlay(22681, Corner{1041, 452}, {91, 83}, found(disk1)).shows("disk on the bed, gone")
        .spot({0, 243, 328, 550}, {go(4003)})
        .spot({985, 1233, 320, 525}, {go(3993)})
        .spot({988, 1280, 0, 725}, {remark(9446)})
        .spot({540, 795, 220, 400}, {go(3943)})
        .spot({0, 990, 0, 720}, {remark(9255)});

    // The door can't use swingDoor, because a click on the open door must first take the block:
    // click one opens, click two picks it up, click three closes. The test is found and not
    // holding, since the block is dropped after breaking the glass of room 2 and must not reappear
    // here. Drawer and door areas overlap from y 380 to 393, where the drawer wins.
    Room(4003, "room 1, the locker with the cinder block")
        .back(3986, {shut(dormCab1DrawerOpen, dormCab1CabOpen)})
        .overlay(20165, Corner{199, 341}, {191, 304}, dormCab1DrawerOpen)
            .shows("left locker of room 1, drawer open")
        .overlay(20164, Corner{483, 318}, {361, 292}, dormCab1DrawerOpen)
            .shows("left locker of room 1, drawer open")
        .overlay(20159, Corner{284, 445}, {133, 274}, dormCab1CabOpen)
            .shows("left locker of room 1, door open")
        .overlay(20160, Corner{426, 389}, {325, 331}, dormCab1CabOpen)
            .shows("left locker of room 1, door open with cinderBlock")
        .overlay(20281, Corner{426, 389}, {325, 331}, dormCab1CabOpen && found(cinderBlock))
            .shows("left locker of room 1, door open")
        // The cinder block inside once more, large enough to include the shadow.
        .overlay(30008, Corner{160, 360}, {840, 360}, dormCab1CabOpen && !found(cinderBlock))
            .shows("left locker of room 1, door open with cinderBlock")
        .spot({500, 750, 275, 393}, {slideDrawer(dormCab1DrawerOpen, dormCab1CabOpen)})
        .spot({500, 743, 380, 538},
              {when(!dormCab1CabOpen,
                    {openCabinet(dormCab1CabOpen), closeDrawer(dormCab1DrawerOpen)})
                   .orWhen(!found(cinderBlock), {pickUp(cinderBlock)})
                   .otherwise({closeCabinet(dormCab1CabOpen)})})
        .spot({908, 1280, 0, 720}, {remark(9259)})
        .spot({0, 913, 0, 720}, {remark(9485)})
        .sight({538, 682, 384, 473}, "cinderBlock");

    // The rewards are given once: pickUp makes found(disk1) true, so later clicks get message
    // 9496. The same condition removes the disk from the picture here and in 3986.
    Room(3993, "room 1, the disk on the bed").back(3986)
        .overlay(20177, Corner{655, 451}, {58, 59}, found(disk1)).shows("disk on the bed, gone")
        .spot({635, 740, 435, 525},
              {when(found(disk1), {message(9496)},
                    {set(disk1Found), pickUp(disk1), optionalComplete(), set(diskFound1),
                     milestone("Computer Disk Found - #1")})})
        .spot({475, 858, 78, 673}, {remark(9496)})
        .spot(everywhere, {remark(9255)});

    // The step to 3982 runs no shut, so the locker stays as it is while the player looks at the
    // newspaper. Between y 385 and 388 neither part of the locker reacts, and the click falls
    // through to remark 9494.
    Room(3943, "room 1, the far locker").back(3986, {shut(dormCab2DrawerOpen, dormCab2CabOpen)})
        .overlay(20283, Corner{352, 324}, {608, 359}, dormCab2DrawerOpen)
            .shows("far locker of room 1, drawer open")
        .overlay(20282, Corner{484, 393}, {262, 314}, dormCab2CabOpen)
            .shows("far locker of room 1, door open")
        .spot({443, 790, 310, 385}, {slideDrawer(dormCab2DrawerOpen, dormCab2CabOpen)})
        .spot({448, 788, 388, 505}, {swingDoor(dormCab2CabOpen, dormCab2DrawerOpen)})
        .spot({830, 1173, 298, 565}, {go(3982)})
        .spot(everywhere, {remark(9494)});

    // Repeats the locker of 3943 at the left edge, because it may have been left open. Both
    // pictures fill the same 400 by 460 corner, which works because drawer and door are never open
    // together. The flag is set before the newspaper starts, so the next redraw gives message
    // 10548 instead of 15959; the newspaper can be opened again on each click.
    Room(3982, "room 1, the newspaper").back(3943)
        .overlay(30004, Corner{0, 0}, {400, 460}, dormCab2CabOpen)
            .shows("far locker of room 1, door open")
        .overlay(30005, Corner{0, 0}, {400, 460}, dormCab2DrawerOpen)
            .shows("far locker of room 1, drawer open")
        .atRedraw({when(newspaperFound2, {message(10548)}, {message(15959)})})
        .spot({380, 913, 185, 590}, {set(newspaperFound2), start(&Game::ShowNewspaper, 2)})
        .spot(everywhere, {remark(9452)});

    // The key is visible from here but can't be taken. Its patch, x 564 to 662, lies inside the
    // area that leads to 3937, where the pickup happens.
    Room(3952, "room 2: two beds, three lockers").back(3958)
        .overlay(29074, Corner{564, 275}, {98, 47}, found(dormKey)).shows("key on the locker, gone")
        .spot({180, 340, 333, 500}, {go(3949)})
        .spot({535, 670, 248, 395}, {go(3937)})
        .spot({958, 1138, 333, 500}, {go(3992)})
        .spot(everywhere, {remark(9255)});

    // The open drawer is drawn in two pieces, y 331 to 489 and y 492 to 550. Both need the same
    // condition, or half a drawer would be seen.
    Room(3949, "room 2, the left locker").back(3952, {shut(dorm2Cab1DrawerOpen, dorm2Cab1CabOpen)})
        .overlay(20286, Corner{468, 492}, {288, 58}, dorm2Cab1DrawerOpen)
            .shows("left locker of room 2, drawer open")
        .overlay(20285, Corner{501, 331}, {273, 158}, dorm2Cab1DrawerOpen)
            .shows("left locker of room 2, drawer open")
        .overlay(20284, Corner{531, 398}, {210, 255}, dorm2Cab1CabOpen)
            .shows("left locker of room 2, door open")
        .spot({495, 773, 323, 385}, {slideDrawer(dorm2Cab1DrawerOpen, dorm2Cab1CabOpen)})
        .spot({500, 768, 385, 500}, {swingDoor(dorm2Cab1CabOpen, dorm2Cab1DrawerOpen)})
        .spot(everywhere, {remark(9486)});

    // The key's area comes before the drawer's because they share y 358 to 368; there a click
    // takes the key, and after that gives message 9259 instead of moving the drawer. As with the
    // cinder block, found is asked because the key is dropped at the padlock of room 3 and must
    // stay gone from the locker.
    Room(3937, "room 2, the locker with the key")
        .back(3952, {shut(dorm2Cab2DrawerOpen, dorm2Cab2CabOpen)})
        .overlay(22797, Corner{598, 320}, {125, 51}, found(dormKey))
            .shows("key on the locker, gone")
        .overlay(22785, Corner{351, 387}, {459, 333}, dorm2Cab2CabOpen)
            .shows("far locker of room 2, door open")
        .overlay(29075, Corner{477, 380}, {431, 239}, dorm2Cab2DrawerOpen)
            .shows("far locker of room 2, drawer open")
        .spot({588, 735, 300, 368}, {when(found(dormKey), {message(9259)}, {pickUp(dormKey)})})
        .spot({543, 825, 358, 428}, {slideDrawer(dorm2Cab2DrawerOpen, dorm2Cab2CabOpen)})
        .spot({550, 823, 435, 550}, {swingDoor(dorm2Cab2CabOpen, dorm2Cab2DrawerOpen)})
        .spot({345, 948, 0, 720}, {remark(9259)})
        .spot(everywhere, {remark(9489)});

    // The area above the locker reaches down to y 345, while the drawer starts at y 338. The
    // drawer is listed first, so a click at x 600, y 340 slides it.
    Room(3992, "room 2, the locker beneath the window")
        .back(3952, {shut(dorm2Cab3DrawerOpen, dorm2Cab3CabOpen)})
        .overlay(20295, Corner{404, 346}, {502, 322}, dorm2Cab3DrawerOpen)
            .shows("right locker of room 2, drawer open")
        .overlay(20294, Corner{921, 407}, {71, 136}, dorm2Cab3DrawerOpen)
            .shows("right locker of room 2, drawer open")
        .overlay(20289, Corner{501, 419}, {305, 301}, dorm2Cab3CabOpen)
            .shows("right locker of room 2, door open")
        .spot({498, 840, 338, 408}, {slideDrawer(dorm2Cab3DrawerOpen, dorm2Cab3CabOpen)})
        .spot({495, 823, 408, 525}, {swingDoor(dorm2Cab3CabOpen, dorm2Cab3DrawerOpen)})
        .spot({453, 868, 90, 345}, {remark(9520)})
        .spot(everywhere, {remark(9493)});

    // Entered from 4011 once dormsRoom3Open is set. The token isn't shown at this distance; it is
    // seen and taken in 3955.
    Room(3978, "room 3: two beds, three lockers").back(4011)
        .spot({110, 298, 280, 508}, {go(3984)})
        .spot({665, 815, 218, 373}, {go(3995)})
        .spot({990, 1185, 280, 473}, {go(3955)})
        .spot(everywhere, {remark(9485)});

    // The last two areas replace everywhere: x 0 to 875 and x 863 to 1280 leave no gap, and the
    // first one wins where they overlap.
    Room(3984, "room 3, the left locker").back(3978, {shut(dorm3Cab1DrawerOpen, dorm3Cab1CabOpen)})
        .overlay(20297, Corner{455, 383}, {317, 117}, dorm3Cab1DrawerOpen)
            .shows("left locker of room 3, drawer open")
        .overlay(20298, Corner{317, 504}, {653, 216}, dorm3Cab1DrawerOpen)
            .shows("left locker of room 3, drawer open")
        .overlay(20296, Corner{465, 439}, {352, 281}, dorm3Cab1CabOpen)
            .shows("left locker of room 3, door open")
        .spot({475, 765, 363, 430}, {slideDrawer(dorm3Cab1DrawerOpen, dorm3Cab1CabOpen)})
        .spot({488, 748, 433, 545}, {swingDoor(dorm3Cab1CabOpen, dorm3Cab1DrawerOpen)})
        .spot({505, 735, 93, 340}, {remark(9259)})
        .spot({0, 875, 0, 720}, {remark(9446)})
        .spot({863, 1280, 0, 720}, {remark(9493)});

    // The pictures of the open drawer and the open door overlap between x 444 and 817, so they
    // rely on the two helpers to keep one of the flags clear.
    Room(3995, "room 3, the far locker").back(3978, {shut(dorm3Cab2DrawerOpen, dorm3Cab2CabOpen)})
        .overlay(20301, Corner{337, 267}, {665, 386}, dorm3Cab2DrawerOpen)
            .shows("far locker of room 3, drawer open")
        .overlay(20303, Corner{444, 416}, {373, 304}, dorm3Cab2CabOpen)
            .shows("far locker of room 3, door open")
        .spot({413, 868, 263, 405}, {slideDrawer(dorm3Cab2DrawerOpen, dorm3Cab2CabOpen)})
        .spot({448, 823, 405, 640}, {swingDoor(dorm3Cab2CabOpen, dorm3Cab2DrawerOpen)})
        .spot(everywhere, {remark(9489)});

    // The token's area is active only while the drawer is open, and it is listed first because it
    // lies over parts of the drawer and door areas. At x 600, y 450 a click swings the door when
    // the drawer is closed, but takes the token when it is open, and later gives message 10339.
    // The open drawer can still be closed at y 300, above that area. The pickup also sets
    // shape3Found, which changes the elevator's look throughout the hallway.
    Room(3955, "room 3, the locker with the token")
        .back(3978, {shut(dorm3Cab3DrawerOpen, dorm3Cab3CabOpen)})
        // Covers the spot where the closed drawer's front was. It must come first, because the last
        // visible overlay decides what is seen in the drawer.
        .overlay(30007, Corner{520, 264}, {480, 120}, dorm3Cab3DrawerOpen)
            .shows("right locker of room 3, drawer open wide")
        .overlay(20299, Corner{307, 324}, {808, 396}, dorm3Cab3DrawerOpen && !found(zodiacGemini))
            .shows("right locker of room 3, drawer open wide, token inside")
        .overlay(20302, Corner{307, 324}, {808, 396}, dorm3Cab3DrawerOpen && found(zodiacGemini))
            .shows("right locker of room 3, drawer open wide")
        .overlay(20300, Corner{475, 414}, {375, 306}, dorm3Cab3CabOpen)
            .shows("right locker of room 3, door open")
        .spot({550, 813, 373, 525}, dorm3Cab3DrawerOpen,
              {when(found(zodiacGemini), {message(10339)},
                    {pickUp(zodiacGemini), set(shape3Found), mandatoryComplete(),
                     objective(1767)})})
        .spot({495, 923, 288, 400}, {slideDrawer(dorm3Cab3DrawerOpen, dorm3Cab3CabOpen)})
        .spot({500, 993, 400, 663}, {swingDoor(dorm3Cab3CabOpen, dorm3Cab3DrawerOpen)})
        .spot(everywhere, {remark(9485)});
}
