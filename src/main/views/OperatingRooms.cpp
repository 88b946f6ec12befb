// The operating rooms, with their hallways and elevator.
#include "main/flags/OperatingRooms.h"

#include "main/Tarnvel.h"
#include "main/core/ItemList.h"
#include "main/core/Reports.h"
#include "main/flags/Morgue.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"
#include "platform/Application.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// Four hidden buttons unlock operating room 1; the last one says so.
Action push(BoolFlag button) {
    // The button's own flag is set before the four are tested, so the last press counts itself.
    // With three already pushed, the fourth clicks, finds all four true, sets allButtonsPushed and
    // plays the unlocking sound, in whatever order they were found. Pushing a button again changes
    // no flag: it gives 9517 while the door is shut and 9516 once operatingRoom1Open is set.
    return when(!button,
                {set(button), play("ButtonClick"),
                 when(cabinetLeftButtonPushed && cabinetRightButtonPushed && cabinetButtonPushed &&
                          stretchButtonPushed,
                      {set(allButtonsPushed), play("DoorLockUnlockGeneral"), message(10097)})})
        .orWhen(operatingRoom1Open, {message(9516)})
        .otherwise({message(9517)});
}

// Taking the token is what lets the player leave: shape4Found opens the way from 4005 to 4073, and
// mandatoryComplete() is called in the same step. Once the token is found, a tap only gives a
// message, chosen by whether the terminal has been read, so the objective isn't reported twice.
// Two spots in 4015 share this action, so they can't drift apart.
Action takeCancer() {
    return when(
        found(zodiacCancer), {when(terminalFound1, {message(10403)}, {message(10754)})},
        {message(9976),
         surge({pickUp(zodiacCancer), set(shape4Found), mandatoryComplete(), objective(1767)}),
         set(surgeOperatingDone)});
}

// Called at each redraw of 3948, where this number decides what the open door does: 0 starts
// csOperating, anything else goes straight to 3977. The number then moves on by place: 3977 turns
// 0 into 1, 3960 gives its message at 1 and adds one, and 4005 does the same at 2. Past that,
// these views stay silent about it.
void logDeadGuyMessage() {
    application::log("deadGuyMessage=" + tostringsafe(tarnvel.flags->number(deadGuyMessage)));
}

}  // namespace

// clang-format off
void addOperatingRooms() {
    // The way through runs from the elevator to the four buttons, two in the cabinets of operating
    // room 2 and two in the room across. With all four pushed, the door in 3948 still takes three
    // taps: one uses up the oil can and sets oilCanUsed, the next opens the door, and the one
    // after goes in. The can must be in hand for the first of these. Behind the door waits the
    // token that frees the elevator.
    beginArea("operating hallway");

    // The spot to 3966 lies wholly inside the wider one to 3973, so it has to come first or it
    // could never be tapped.
    Room(3967, "out of the elevator").left(4005).right(4005)
        .overlay(20233, Corner{608, 313}, {20, 80}, operatingRoom1Open)
            .shows("door of operating room 1, open")
        .atRedraw({remark(10989)})
        .spot({350, 533, 83, 720}, {go(3966)})
        .spot({243, 1028, 0, 720}, {go(3973)})
        .spot({1028, 1280, 0, 465}, {remark(9509)})
        .spot({0, 1280, 0, 718}, {remark(10989)});

    // The pictures follow isMandatoryCompleted while the way to 4073 follows shape4Found;
    // takeCancer() sees to both, so a change to one belongs with the other. The message at redraw
    // comes once, because adding to deadGuyMessage moves it off 2.
    Room(4005, "the elevator doors").left(3967).right(3967)
        .overlay(24056, Corner{356, 0}, {662, 720}, isMandatoryCompleted)
            .shows("elevator of the operating rooms, open")
        .overlay(24614, Corner{962, 362}, {224, 224}, isMandatoryCompleted)
            .shows("call plate at the end, on")
        .atRedraw({when(deadGuyMessage == 2, {message(9531), add(deadGuyMessage)})})
        .spot({140, 1138, 0, 720},
              {when(shape4Found, {go(4073)}, {message(9484), play("ElevatorButtonUpDown")})})
        .spot(everywhere, {when(isMandatoryCompleted, {message(9531)}, {message(9484)})});

    Room(3966, "at the elevator, towards the room across").left(3979).right(3973)
        .spot({125, 1128, 0, 720}, {go(3965)})
        .spot(everywhere, {remark(9512)});

    // The views at the elevator, 3966, 3973 and 3979, form a ring by left and right. The open
    // elevator is drawn again, smaller, in views further off: 216 by 359 here, 128 by 217 in 3959,
    // 68 by 138 in 3940, 53 by 109 in 3954 and 40 by 80 in 3945. They test the same flag, so they
    // agree.
    Room(3979, "at the elevator, facing it").left(3973).right(3966)
        .overlay(22604, Corner{553, 147}, {216, 359}, isMandatoryCompleted)
            .shows("elevator of the operating rooms, open")
        .overlay(22613, Corner{770, 308}, {54, 57}, isMandatoryCompleted).shows("call plate at the end, on")
        .spot({338, 1058, 0, 720}, {go(4005)})
        .spot({0, 425, 0, 375}, {message(9509)})
        .spot(everywhere, {message(9485)});

    // A lamp belongs to a button, not to the order of pressing: first the left cabinet, second the
    // right cabinet, third the stretcher, fourth the button beside the cabinets. The same order
    // holds in 3989, 3969 and 3948. The lamps end at 274 and the open door starts at 281, so here
    // they stay visible beside it. The door comes in two pieces that meet at 385.
    Room(3973, "at the elevator, down the corridor").left(3966).right(3979)
        .overlay(30644, Corner{636, 267}, {7, 7}, cabinetLeftButtonPushed)
            .shows("first lamp over the door, lit")
        .overlay(30645, Corner{643, 267}, {7, 7}, cabinetRightButtonPushed)
            .shows("second lamp over the door, lit")
        .overlay(30646, Corner{650, 267}, {7, 7}, stretchButtonPushed)
            .shows("third lamp over the door, lit")
        .overlay(30647, Corner{657, 267}, {7, 7}, cabinetButtonPushed)
            .shows("fourth lamp over the door, lit")
        .overlay(20225, Corner{635, 386}, {24, 25}, operatingRoom1Open)
            .shows("door of operating room 1, open")
        .overlay(20226, Corner{633, 281}, {34, 104}, operatingRoom1Open)
            .shows("door of operating room 1, open")
        .spot({230, 1003, 0, 720}, {go(3989)})
        .spot({0, 1280, 0, 718}, {when(newspaperFound3, {message(10404)}, {message(10406)})});

    // The first spot lies inside the second and so comes before it. Both lead to the views at
    // operating room 1: 3941 looks on towards operating room 2, 3969 faces the door.
    Room(3989, "the corridor, towards operating room 1").left(3959).right(3959)
        .overlay(30640, Corner{541, 241}, {9, 9}, cabinetLeftButtonPushed)
            .shows("first lamp over the door, lit")
        .overlay(30641, Corner{550, 241}, {8, 9}, cabinetRightButtonPushed)
            .shows("second lamp over the door, lit")
        .overlay(30642, Corner{558, 241}, {9, 9}, stretchButtonPushed)
            .shows("third lamp over the door, lit")
        .overlay(30643, Corner{567, 241}, {9, 9}, cabinetButtonPushed)
            .shows("fourth lamp over the door, lit")
        .overlay(20245, Corner{539, 251}, {40, 141}, operatingRoom1Open)
            .shows("door of operating room 1, open")
        .spot({268, 478, 3, 720}, {go(3941)})
        .spot({250, 928, 0, 720}, {go(3969)})
        .spot({895, 1280, 455, 720}, {remark(9511)})
        .spot({1125, 1280, 0, 480}, {remark(9509)})
        .spot({0, 1150, 0, 720}, {remark(9489)});

    // The two ways on overlap between 868 and 893, where the earlier spot takes the player into
    // the room across, at 4009, rather than along the corridor to 3979.
    Room(3959, "the corridor, towards the elevator").left(3989).right(3989)
        .overlay(22607, Corner{606, 194}, {128, 217}, isMandatoryCompleted)
            .shows("elevator of the operating rooms, open")
        .overlay(22612, Corner{723, 286}, {51, 47}, isMandatoryCompleted)
            .shows("call plate at the end, on")
        .spot({868, 1280, 0, 720}, {go(4009)})
        .spot({388, 893, 0, 720}, {go(3979)})
        .spot({0, 390, 0, 720}, {remark(9512)});

    Room(3940, "at operating room 1, down the corridor").left(3969).right(3941)
        .overlay(22608, Corner{636, 217}, {68, 138}, isMandatoryCompleted)
            .shows("elevator of the operating rooms, open")
        .overlay(22611, Corner{701, 268}, {26, 32}, isMandatoryCompleted).shows("call plate at the end, on")
        .spot({420, 1153, 0, 720}, {go(3959)})
        .spot({138, 453, 415, 720}, {remark(9511)})
        .spot(everywhere, {remark(9510)});

    // The oil can is visible from here, from 4013 and 3935, and close up in 3971. The four views
    // test found(oilCanDirty), so picking it up removes it from all of them together.
    Room(3941, "at operating room 1, towards operating room 2").left(3940).right(3969)
        .overlay(30053, Corner{662, 350}, {24, 32}, found(oilCanDirty))
            .shows("oil can on the crate, gone")
        .spot({290, 1113, 0, 720}, {go(4013)})
        .spot(everywhere, {remark(9489)});

    // The lamps and the open door are drawn apart here, with the lamps ending at 207 and the door
    // starting at 225, so their order doesn't matter as it does in the close view.
    Room(3969, "at operating room 1, facing its door").left(3941).right(3940)
        .overlay(30604, Corner{529, 187}, {18, 20}, cabinetLeftButtonPushed)
            .shows("first lamp over the door, lit")
        .overlay(30605, Corner{548, 187}, {18, 20}, cabinetRightButtonPushed)
            .shows("second lamp over the door, lit")
        .overlay(30606, Corner{566, 187}, {18, 20}, stretchButtonPushed)
            .shows("third lamp over the door, lit")
        .overlay(30607, Corner{584, 187}, {18, 20}, cabinetButtonPushed)
            .shows("fourth lamp over the door, lit")
        .overlay(20153, Corner{520, 225}, {92, 280}, operatingRoom1Open)
            .shows("door of operating room 1, open")
        .spot({355, 1028, 0, 715}, {go(3948)})
        .spot({1018, 1280, 0, 453}, {remark(9249)})
        .spot(everywhere, {remark(9510)});

    // The lamps' overlays come first, so that the open door covers them. It opens only when all are
    // lit.
    Room(3948, "the door of operating room 1").left(3954).right(3954)
        .overlay(30600, Corner{424, 24}, {34, 40}, cabinetLeftButtonPushed)
            .shows("first lamp over the door, lit")
        .overlay(30601, Corner{459, 24}, {34, 40}, cabinetRightButtonPushed)
            .shows("second lamp over the door, lit")
        .overlay(30602, Corner{493, 24}, {34, 40}, stretchButtonPushed)
            .shows("third lamp over the door, lit")
        .overlay(30603, Corner{527, 24}, {34, 40}, cabinetButtonPushed)
            .shows("fourth lamp over the door, lit")
        .overlay(20194, Corner{260, 0}, {359, 720}, operatingRoom1Open)
            .shows("door of operating room 1, open")
        .atRedraw({call(logDeadGuyMessage)})
        .spot({188, 650, 0, 720},
              {when(!allButtonsPushed, {staysLocked()})
                   .orWhen(operatingRoom1Open,
                           {when(deadGuyMessage == 0, {start(&Game::csOperating)}, {go(3977)})})
                   .orWhen(holding(oilCanDirty),
                           {drop(oilCanDirty), play("Oilcan"), set(oilCanUsed)})
                   .orWhen(oilCanUsed,
                           {set(operatingRoom1Open), set(lockedRoomOpened), objective(1745),
                            play("DoorOpen")})
                   .otherwise({message(9541), play("CabinetLocked_mixed2")})})
        .spot({630, 1280, 0, 310}, {remark(9509)})
        .spot({638, 1280, 305, 720}, {remark(9446)})
        .spot({0, 208, 0, 720}, {remark(9489)});

    // Between 805 and 943 the two ways overlap; the narrow one to 3941 comes first, and the rest
    // of the wide one leads to 3940.
    Room(3954, "from the door of operating room 1").left(3948).right(3948)
        .overlay(22606, Corner{706, 221}, {53, 109}, isMandatoryCompleted)
            .shows("elevator of the operating rooms, open")
        .overlay(22610, Corner{752, 268}, {18, 25}, isMandatoryCompleted).shows("call plate at the end, on")
        .spot({805, 1018, 123, 553}, {go(3941)})
        .spot({365, 943, 0, 720}, {go(3940)})
        .spot({0, 400, 0, 388}, {remark(9249)})
        .spot(everywhere, {remark(9510)});

    // Operating room 2 and the room across are rings of four views, joined by left and right:
    // 4013, 4018, 3950 and 3935, then 3965, 3991, 4001 and 4009. One view in each leads out, 3950
    // to 3969 and 3991 to 3973. Operating room 1 has just two views, 3977 and 3945, with the door
    // behind the second.
    beginArea("operating rooms");

    // Operating room 2, which is open.
    Room(4013, "operating room 2: two cabinets on the wall").left(3935).right(4018)
        .overlay(20217, Corner{709, 572}, {20, 45}, found(oilCanDirty))
            .shows("oil can on the crate, gone")
        .spot({630, 793, 518, 718}, {go(3971)})
        .spot({683, 925, 0, 365}, {go(4016)})
        .spot({370, 690, 0, 393}, {go(4022)})
        .spot({0, 290, 213, 720}, {go(3935)})
        .spot({1008, 1280, 318, 720}, {go(4018)})
        .spot({0, 1280, 0, 718}, {when(newspaperFound3, {message(10404)}, {message(10406)})});

    // The way to 3950 and the remark on the whole view overlap from 128 to 243, so the remark has
    // to stay last.
    Room(3935, "operating room 2: the table").left(3950).right(4013)
        .overlay(30061, Corner{1068, 468}, {96, 92}, found(oilCanDirty))
            .shows("oil can on the crate, gone")
        .spot({338, 1005, 130, 720}, {remark(9493)})
        .spot({0, 243, 0, 720}, {go(3950)})
        .spot({1133, 1280, 0, 503}, {go(4022)})
        .spot({128, 1280, 0, 720}, {remark(9519)});

    // The way to the cabinet in 4017 comes before the remark beside it; they share the strip from
    // 440 to 478.
    Room(4018, "operating room 2: the drain").left(4013).right(3950)
        .spot({440, 933, 265, 720}, {go(4017)})
        .spot({0, 228, 0, 518}, {go(4016)})
        .spot({0, 478, 273, 720}, {remark(9522)})
        .spot({225, 1280, 0, 720}, {remark(9489)});

    Room(3950, "operating room 2, towards the way out").left(4018).right(3935)
        .spot({393, 1058, 0, 720}, {go(3969)})
        .spot(everywhere, {remark(9512)});

    // At most one wall cabinet stays open: this redraw closes the left one, the redraw of 4022
    // closes this one, and stepping back closes it too. The first spot lies inside the door's, so
    // a first tap there opens the cabinet and a second goes to the button, while a tap on the rest
    // of the door toggles it. The pressed button needs the open flag as well, since a shut door
    // hides it, and is drawn after the full-size open cabinet, which would cover it.
    Room(4016, "the cabinet that opens at the top").leftShift(4022)
        .back(4013, {closeCabinet(operatingRoom2CabRightOpen)})
        .overlay(20252, Corner{0, 0}, {1280, 720}, operatingRoom2CabRightOpen)
            .shows("right wall cabinet, open")
        .overlay(22441, Corner{374, 159}, {29, 38},
                 cabinetRightButtonPushed && operatingRoom2CabRightOpen)
            .shows("button in the right cabinet, pressed")
        .atRedraw({closeCabinet(operatingRoom2CabOpen)})
        .spot({305, 590, 113, 328},
              {when(!operatingRoom2CabRightOpen, {openCabinet(operatingRoom2CabRightOpen)},
                    {go(3972)})})
        .spot({233, 990, 0, 548}, {toggleCabinet(operatingRoom2CabRightOpen)})
        .spot({0, 355, 0, 720}, {go(4022)})
        .spot({975, 1278, 0, 720}, {remark(9446)})
        .spot({355, 988, 530, 720}, {play("CabinetLocked_mixed2"), remark(9471)});

    // The same rules as in 4016, with the flags swapped. The open cabinet is made of two pictures
    // on one flag, and the pressed button lies within the first of them, at 485 to 510 by 423 to
    // 481, so it has to be drawn after that. Coming back from 3957 leaves the cabinet open,
    // because that view's back carries no closing action.
    Room(4022, "the cabinet that opens at the bottom").rightShift(4016)
        .back(4013, {closeCabinet(operatingRoom2CabOpen)})
        .overlay(20219, Corner{432, 417}, {481, 303}, operatingRoom2CabOpen)
            .shows("left wall cabinet, open")
        .overlay(29052, Corner{152, 333}, {311, 210}, operatingRoom2CabOpen)
            .shows("left wall cabinet, open")
        .overlay(22418, Corner{485, 423}, {25, 58},
                 cabinetLeftButtonPushed && operatingRoom2CabOpen)
            .shows("button in the left cabinet, pressed")
        .atRedraw({closeCabinet(operatingRoom2CabRightOpen)})
        .spot({428, 583, 390, 578},
              {when(operatingRoom2CabOpen, {go(3957)}, {openCabinet(operatingRoom2CabOpen)})})
        .spot({420, 963, 390, 720}, {toggleCabinet(operatingRoom2CabOpen)})
        .spot({268, 1003, 0, 720}, {remark(9469)})
        .spot({1000, 1280, 0, 718}, {go(4016)})
        .spot({0, 283, 0, 718}, {remark(9512)});

    // No flag is read or set here: the taps only bring remarks, and back is the way out.
    Room(4017, "a cabinet that won't open").back(4018)
        .spot({508, 1153, 0, 525}, {remark(9520)})
        .spot({0, 528, 0, 235}, {remark(9511)})
        .spot({0, 1158, 213, 720}, {remark(9452)})
        .spot({1140, 1280, 0, 720}, {remark(9510)});

    // The tap and the picture both test found(oilCanDirty), so they change together, and a second
    // tap gives a message instead of another can. The can is needed in 3948, once all four buttons
    // are pushed.
    Room(3971, "the oil can").back(4013)
        .overlay(20250, Corner{675, 218}, {66, 138}, found(oilCanDirty))
            .shows("oil can on the crate, gone")
        .spot({518, 875, 113, 460},
              {when(found(oilCanDirty), {message(10406)}, {pickUp(oilCanDirty)})})
        .spot({0, 1280, 0, 718}, {remark(10406)});

    // The room across the corridor.
    Room(3965, "the room across: a table with a newspaper").left(4009).right(3991)
        .spot({563, 825, 403, 565}, {go(4021)})
        .spot({338, 1018, 260, 720}, {remark(9493)})
        .spot({0, 405, 413, 720}, {remark(9519)})
        .spot(everywhere, {remark(9510)});

    // The close view of the button lies inside the stretcher's own spot, so it must be listed
    // first. The pressed button is drawn here too, on the flag that 3987 sets.
    Room(4009, "the room across: a stretcher").left(4001).right(3965)
        .overlay(22415, Corner{795, 528}, {40, 40}, stretchButtonPushed)
            .shows("stretcher at the wall, pressed")
        .spot({728, 903, 473, 720}, {go(3987)})
        .spot({525, 988, 305, 720}, {message(9522)})
        .spot({490, 1145, 0, 215}, {go(3936)})
        .spot({0, 530, 0, 720}, {go(4001)})
        .spot({533, 1280, 0, 720}, {when(newspaperFound3, {message(10404)}, {message(10406)})});

    // The cabinets in 3962 and 3980 are dead ends; 3975 holds the button that lights the fourth
    // lamp.
    Room(4001, "the room across: two cabinets and a button").left(3991).right(4009)
        .spot({320, 653, 0, 715}, {go(3962)})
        .spot({655, 953, 0, 720}, {go(3980)})
        .spot({963, 1075, 413, 540}, {go(3975)})
        .spot(everywhere, {remark(9512)});

    Room(3991, "the room across, towards the way out").left(3965).right(4001)
        .spot({413, 913, 0, 720}, {go(3973)})
        .spot({0, 1280, 0, 718}, {remark(9485)});

    // newspaperFound3 does more than change this view's message. It switches the remarks in 3973,
    // 4013, 4009 and 3987 from 10406 to 10404, and it is one of the eight that the piano room
    // counts for its achievement.
    Room(4021, "the newspaper on the table").back(3965)
        .atRedraw({when(newspaperFound3, {message(10549)}, {message(15959)})})
        .spot({350, 883, 198, 600}, {set(newspaperFound3), start(&Game::ShowNewspaper, 3)})
        .spot({3, 1280, 0, 720}, {remark(9493)});

    // The button's spot must precede the one that covers everything, or a tap would only bring a
    // message. The press lights the third lamp.
    Room(3987, "the button beneath the stretcher").back(4009)
        .overlay(22416, Corner{662, 336}, {141, 131}, stretchButtonPushed)
            .shows("stretcher at the wall, pressed")
        .spot({615, 830, 290, 503}, {push(stretchButtonPushed)})
        .spot(everywhere, {when(newspaperFound3, {message(10404)}, {message(10406)})});

    Room(3936, "the scratched wall").back(4009)
        .spot(everywhere, {remark(9521)});

    Room(3962, "the left cabinet, locked").back(4001)
        .spot({370, 958, 0, 718}, {play("CabinetLocked_mixed2"), remark(9520)})
        .spot({958, 1280, 0, 713}, {go(3980)})
        .spot({0, 388, 0, 720}, {remark(9486)});

    // Nothing opens this cabinet or its neighbour in 3962: a tap plays the locked sound and
    // remarks, whatever the flags. The sides lead from one to the other, and a shift to the right
    // reaches the button in 3975.
    Room(3980, "the right cabinet, locked").rightShift(3975).back(4001)
        .spot({350, 958, 0, 720}, {play("CabinetLocked_mixed2"), remark(9520)})
        .spot({0, 365, 0, 720}, {go(3962)})
        .spot({935, 1280, 0, 720}, {remark(9485)});

    Room(3975, "the button beside the cabinets").back(4001)
        .overlay(22417, Corner{633, 322}, {141, 152}, cabinetButtonPushed)
            .shows("button by the lockers, pressed")
        .spot({533, 855, 240, 550}, {push(cabinetButtonPushed)})
        .spot({0, 1280, 0, 718}, {remark(9489)});

    // Operating room 1.
    Room(3977, "operating room 1").left(3945).right(3945)
        .overlay(22792, Corner{401, 384}, {62, 72}, found(zodiacCancer)).shows("token on the table, gone")
            .censored(Centre{432, 409}, {62, 58})
        .atRedraw({when(deadGuyMessage == 0, {set(deadGuyMessage, 1)})})
        .spot({0, 605, 0, 715}, {go(3960)})
        .spot({600, 1280, 0, 713}, {go(3938)});

    // The way out leads to 3954, which looks away from the door, so the player must turn round to
    // enter again.
    Room(3945, "operating room 1, towards the door").left(3977).right(3977)
        .overlay(30170, Corner{592, 160}, {40, 80}, isMandatoryCompleted)
            .shows("elevator of the operating rooms, open")
        .spot({333, 963, 0, 720}, {go(3954)})
        .spot(everywhere, {remark(9530)});

    // The first visit after 3977 finds deadGuyMessage at 1, gives 9527 and moves it to 2, which
    // arms the message at the elevator in 4005. Later redraws fall through to the second case and
    // speak only once the terminal has been read.
    Room(3960, "operating room 1: the terminal and the table").back(3977)
        .overlay(20232, Corner{750, 387}, {26, 24}, found(zodiacCancer)).shows("token on the table, gone")
        .atRedraw({when(deadGuyMessage == 1, {message(9527), add(deadGuyMessage)})
                       .orWhen(terminalFound1, {message(10403)})})
        .spot({0, 690, 0, 443}, {go(3996)})
        .spot({558, 1280, 378, 720}, {go(4015)})
        .spot(everywhere, {remark(9530)});

    Room(3938, "the lamp").back(3977)
        .spot({0, 1280, 0, 718}, {remark(9526)});

    // A tap on the terminal counts only while it isn't running, so it can't be started twice over.
    // During a run the tap passes to the last spot, whose condition the first tap has already met,
    // and brings remark 9529. Before the terminal is first used, taps beside it do nothing.
    Room(3996, "the terminal").back(3960)
        .atRedraw({when(terminalFound1, {message(10570)}, {message(15910)})})
        .spot({308, 1088, 0, 720}, !isTrue(&Game::isTerminalRunning),
              {set(terminalFound1), start(&Game::ShowTerminal, 1), optionalComplete()})
        .spot(everywhere, terminalFound1, {remark(9529)});

    // The token sits elsewhere in the censored picture, so it has a second place and a second
    // spot. Normally it covers 57 to 292 by 232 to 412, inside the first spot; censored, it covers
    // 723 to 788 by 203 to 282, inside the spot from 685 to 815. None of the spots listed before
    // that one reaches into it, so it still gets its taps.
    Room(4015, "beside the terminal: the operating table").back(3960)
        .overlay(20154, Corner{57, 232}, {235, 180}, found(zodiacCancer))
            .shows("token on the table, gone").censored(Centre{755.5, 242.5}, {65, 79})
        .spot({0, 340, 145, 495}, {takeCancer()})
        .spot({383, 1280, 0, 160}, {when(!terminalFound1, {message(10443)}, {message(10403)})})
        .spot({823, 1280, 163, 720}, {when(!terminalFound1, {message(10754)}, {message(10403)})})
        .spot({0, 845, 363, 720}, {when(!terminalFound1, {message(10754)}, {message(10403)})})
        .spot({685, 815, 170, 345}, {takeCancer()}).censoredOnly()
        .spot({0, 868, 0, 720}, {when(!terminalFound1, {message(9528)}, {message(10403)})})
            .censored({0, 838, 0, 370});

    // Inside the two cabinets on the wall.
    Room(3972, "the button in the upper cabinet").back(4016)
        .overlay(20182, Corner{600, 310}, {45, 61}, cabinetRightButtonPushed)
            .shows("button in the right cabinet, pressed")
        .spot({453, 740, 243, 500}, {push(cabinetRightButtonPushed)})
        .spot({813, 1280, 255, 720}, {remark(9520)})
        .spot(everywhere, {remark(9523)})
        .sight(everywhere, "right wall cabinet, open");

    // The flag set here shows in three kinds of place: this close view, the open cabinet in 4022,
    // and the first lamp in the views of the door.
    Room(3957, "the button in the lower cabinet").back(4022)
        .overlay(20187, Corner{608, 327}, {44, 57}, cabinetLeftButtonPushed)
            .shows("button in the left cabinet, pressed")
        .spot({463, 758, 223, 493}, {push(cabinetLeftButtonPushed)})
        .spot({0, 1280, 0, 715}, {remark(9469)})
        .sight(everywhere, "left wall cabinet, open");
}
