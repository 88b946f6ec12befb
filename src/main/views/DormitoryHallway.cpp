// The dormitories: the hallway that joins the rooms. From the elevator it passes the padlocked door
// of room 3 and the glass door of room 2, and ends at the open doorway of room 1.
#include "main/core/ItemList.h"
#include "main/flags/Dormitories.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Builds the hallway as Room views joined by turns and clickable areas, with pictures laid over
// them when flags are set. The way down runs 3974, 3970, 3933, 4019, 3961; turned round, it runs
// 3946, 3990, 4012, 4008, 3997. The flags of a door are set in its close view, 4011 or 3958, and
// read by overlays in other views, so a door opened there also looks open from a distance. Items
// fix the order of play: the cinder block breaks into room 2, dormKey unlocks room 3, and
// zodiacGemini gives access to the elevator.
Action openRoom2() { return together({play("DoorOpen"), set(dormsRoom2Open), objective(1703)}); }
// Leaves dormsRoom3Unlocked set, so callers must test dormsRoom3Open first. Asked the other way
// round, each click would open the door again and the player could never go in.
Action openRoom3() { return together({objective(1704), set(dormsRoom3Open), play("DoorOpen")}); }

// Sets no flag, so a refused click can be repeated until the player has what the door needs. Room
// 3 passes 11032 and room 2 passes 9254.
Action locked(int remark) { return together({message(remark), play("CabinetLocked_mixed2")}); }

}  // namespace

// clang-format off
void addDormitoryHallway() {
    // Areas are {left, right, top, bottom} and the first match wins, so the catch-all everywhere
    // must stand last. Overlays give a corner and a size instead: Corner{317, 232} with {110, 488}
    // spans x 317 to 427 and y 232 to 720.
    beginArea("dormitory hallway");

    // At the elevator.
    Room(3974, "out of the elevator, into the hallway").left(3997).right(3997)
        .overlay(22744, Corner{387, 398}, {43, 54}, dormsRoom3Unlocked)
            .shows("door of dormitory 3, unlocked")
        .overlay(20167, Corner{317, 232}, {110, 488}, dormsRoom3Open)
            .shows("door of dormitory 3, open")
        .overlay(30000, Corner{530, 256}, {14, 176}, dormsRoom2Open)
            .shows("door of dormitory 2, open")
        .atRedraw({remark(11031)})
        .spot({305, 415, 205, 715}, {go(4011)})
        .spot({450, 880, 173, 720}, {go(3970)})
        .spot(everywhere, {remark(11031)});

    // Passage depends on found(zodiacGemini), but the open doors and the lit plate follow
    // shape3Found. Room 3955 makes both true in one click; if they were separated, the picture and
    // the click would disagree. The doors are listed before the plate, so a click at x 920, y 500,
    // which lies in both areas, counts as the doors.
    Room(3997, "the elevator doors").left(3974).right(3974)
        .overlay(22593, Corner{343, 0}, {562, 720}, shape3Found)
            .shows("elevator of the dormitories, open")
        .overlay(22603, Corner{933, 481}, {155, 167}, shape3Found)
            .shows("call plate of the dormitories, on")
        .spot({388, 925, 15, 720}, {when(found(zodiacGemini), {go(4073)}, {message(9484)})})
        .spot({915, 1078, 473, 645},
              {when(!found(zodiacGemini), {message(9484), play("ElevatorButtonUpDown")})})
        .spot(everywhere, {remark(9489)});

    // At the door of room 3.
    Room(3970, "at room 3, down the hallway").left(4011).right(4008)
        .overlay(20162, Corner{539, 268}, {39, 225}, dormsRoom2Open)
            .shows("door of dormitory 2, open")
        .spot({375, 815, 173, 720}, {go(3933)})
        .spot(everywhere, {remark(9489)});

    // Takes three clicks to pass: the first, on the padlock with dormKey in hand, sets
    // dormsRoom3Unlocked; the second opens the door; the third enters 3978. The key works only in
    // the small padlock area, which is listed first because the door area overlaps it. At x 800, y
    // 450 the key is used, while at x 300, y 450 the door still answers that it is locked.
    Room(4011, "the padlocked door of room 3").left(4008).right(3970)
        .overlay(20175, Corner{770, 410}, {113, 79}, dormsRoom3Unlocked)
            .shows("door of dormitory 3, unlocked")
        .overlay(20205, Corner{196, 0}, {739, 720}, dormsRoom3Open)
            .shows("door of dormitory 3, open")
        .spot({763, 898, 368, 520},
              {when(dormsRoom3Open, {go(3978)})
                   .orWhen(dormsRoom3Unlocked, {openRoom3()})
                   .orWhen(holding(dormKey),
                           {play("PadlockOpenDrop"),
                            zoomBlurShake(1100, {drop(dormKey), set(dormsRoom3Unlocked)})})
                   .otherwise({locked(11032)})})
        .spot({190, 873, 0, 720},
              {when(dormsRoom3Open, {go(3978)})
                   .orWhen(dormsRoom3Unlocked, {openRoom3()})
                   .otherwise({locked(11032)})})
        .spot(everywhere, {remark(9255)});

    // The call plate is just a picture here. Its overlay spans x 806 to 879, inside the area from
    // 443 to 990 that leads to 3997, so a click on it walks up to the elevator.
    Room(4008, "at room 3, towards the elevator").left(3970).right(4011)
        .overlay(22595, Corner{597, 141}, {211, 386}, shape3Found)
            .shows("elevator of the dormitories, open")
        .overlay(22602, Corner{806, 315}, {73, 72}, shape3Found)
            .shows("call plate of the dormitories, on")
        .spot({443, 990, 0, 720}, {go(3997)})
        .spot(everywhere, {remark(11031)});

    // Half way.
    Room(3933, "half way, down the hallway").left(4012).right(4012)
        .overlay(20188, Corner{348, 187}, {101, 422}, dormsRoom2Open)
            .shows("door of dormitory 2, open")
        .spot({495, 795, 0, 720}, {go(4019)})
        .spot({335, 463, 160, 613}, {go(3958)})
        .spot({813, 1120, 455, 720}, {message(9493)})
        .spot(everywhere,
              {when(newspaperFound1 || newspaperFound2, {message(10406)}, {message(9262)})});

    // The open door must be listed after the unlocked padlock, because both flags are set once the
    // door is open. Its picture, x 911 to 1168 and y 119 to 720, then hides the padlock patch at x
    // 1063 to 1135.
    Room(4012, "half way, back to the elevator").left(3933).right(3933)
        .overlay(22745, Corner{1063, 402}, {72, 86}, dormsRoom3Unlocked)
            .shows("door of dormitory 3, unlocked")
        .overlay(20146, Corner{911, 119}, {257, 601}, dormsRoom3Open)
            .shows("door of dormitory 3, open")
        .overlay(22590, Corner{617, 166}, {126, 245}, shape3Found)
            .shows("elevator of the dormitories, open")
        .overlay(22599, Corner{745, 279}, {43, 57}, shape3Found)
            .shows("call plate of the dormitories, on")
        .spot({518, 843, 0, 720}, {go(4008)})
        .spot({923, 1153, 78, 720}, {go(4011)})
        .spot({188, 510, 295, 720}, {remark(9494)})
        .spot(everywhere, {remark(9489)});

    // At the door of room 2.
    Room(4019, "at room 2, down the hallway").left(3958).right(3990)
        .spot({895, 1128, 403, 720}, {remark(9250)})
        .spot({748, 1018, 270, 605}, {remark(10406)})
        .spot({790, 958, 593, 720}, {remark(9446)})
        .spot({330, 733, 0, 720}, {go(3961)})
        .spot({838, 1235, 0, 293}, {remark(9249)})
        .spot(everywhere, {remark(9495)});

    // Needs four clicks on the glass: break it with the cinder block, push the table, open the
    // door, enter 3952. No step clears an earlier flag, so the latest state is tested first and
    // drawn last. The five patches of broken glass all lie within x 628 to 738 and y 166 to 575,
    // which the dormsTablePushed picture covers exactly. The larger door area has no case for the
    // block or the table, so those two steps work only on the glass.
    Room(3958, "the glass door of room 2").left(3990).right(4019)
        .overlay(20240, Corner{638, 287}, {73, 52}, dormsGlassBroken)
            .shows("door of dormitory 2, broken")
        .overlay(20241, Corner{628, 377}, {43, 18}, dormsGlassBroken)
            .shows("door of dormitory 2, broken")
        .overlay(20242, Corner{628, 562}, {103, 13}, dormsGlassBroken)
            .shows("door of dormitory 2, broken")
        .overlay(20243, Corner{711, 275}, {26, 190}, dormsGlassBroken)
            .shows("door of dormitory 2, broken")
        .overlay(20244, Corner{648, 166}, {90, 108}, dormsGlassBroken)
            .shows("door of dormitory 2, broken")
        .overlay(20150, Corner{628, 166}, {110, 409}, dormsTablePushed)
            .shows("door of dormitory 2, broken, free")
        .overlay(20151, Corner{412, 0}, {576, 720}, dormsRoom2Open)
            .shows("door of dormitory 2, open")
        .spot({620, 740, 153, 585},
              {when(dormsRoom2Open, {go(3952)})
                   .orWhen(dormsTablePushed, {openRoom2()})
                   .orWhen(dormsGlassBroken,
                           {play("dormTableMove"),
                            zoomBlurShake(600, {set(dormsTablePushed)})})
                   .orWhen(holding(cinderBlock),
                           {play("GlassBreak"), set(dormsGlassBroken), drop(cinderBlock)})
                   .otherwise({locked(9254)})})
        .spot({408, 960, 0, 720},
              {when(dormsRoom2Open, {go(3952)})
                   .orWhen(dormsTablePushed, {openRoom2()})
                   .otherwise({locked(9254)})})
        .spot(everywhere, {remark(9262)});

    // The first area overlaps the way back to 4012 and wins by being listed earlier: x 500, y 500
    // gives remark 9493, while x 500, y 300 walks on.
    Room(3990, "at room 2, back to the elevator").left(4019).right(3958)
        .overlay(20155, Corner{776, 238}, {52, 256}, dormsRoom3Open)
            .shows("door of dormitory 3, open")
        .overlay(22596, Corner{595, 238}, {87, 164}, shape3Found)
            .shows("elevator of the dormitories, open")
        .overlay(22598, Corner{680, 304}, {21, 43}, shape3Found)
            .shows("call plate of the dormitories, on")
        .spot({340, 620, 440, 693}, {remark(9493)})
        .spot({445, 883, 0, 720}, {go(4012)})
        .spot({85, 425, 0, 355}, {remark(9249)})
        .spot(everywhere, {remark(11031)});

    // At the end.
    Room(3961, "the open doorway of room 1").left(3946).right(3946)
        .spot({495, 790, 0, 720}, {go(3986)})
        .spot({948, 1280, 3, 263}, {remark(9249)})
        .spot(everywhere, {remark(9485)});

    // The area at x 843 to 960 leads to 3958 whether or not room 2 is open; that view alone
    // decides what a click on the door does.
    Room(3946, "from the end, back to the elevator").left(3961).right(3961)
        .overlay(20247, Corner{847, 258}, {72, 355}, dormsRoom2Open)
            .shows("door of dormitory 2, open")
        .overlay(30001, Corner{770, 292}, {12, 156}, dormsRoom3Open)
            .shows("door of dormitory 3, open")
        .overlay(22589, Corner{663, 290}, {63, 116}, shape3Found)
            .shows("elevator of the dormitories, open")
        .overlay(22588, Corner{671, 272}, {45, 12}, shape3Found).shows("light over the door")
        .overlay(22597, Corner{727, 344}, {14, 25}, shape3Found)
            .shows("call plate of the dormitories, on")
        .spot({163, 558, 348, 750}, {remark(10406)})
        .spot({528, 813, 0, 720}, {go(3990)})
        .spot({843, 960, 210, 610}, {go(3958)})
        .spot({0, 343, 0, 385}, {remark(9249)})
        .spot(everywhere, {remark(9489)});
}
