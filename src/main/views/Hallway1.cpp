// The hallway between the elevators and the dining room: lit on the way in, dark on the way out.
// Each half has its own door to the dining room.
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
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

// Doesn't test the lock itself, so callers check hallway1DoorOpened first: tryDoor, the lock spot
// in 4188 and the lock in 4169. It also moves the objective and the music on, which is why the
// door must not be entered with a bare go(4083).
Action enterDiningRoom() {
    return together(
        {openCloseDoor(), go(4083), objective(1710), set(hallway1complete), nextMusicLevel()});
}
// For taps anywhere on the dining room's door except on the lock.
Action tryDoor() {
    // Used for the door's surface in 4188, 4182 and 4169. Those rooms list their special spots,
    // such as the gap and the lock, ahead of it, because this one covers a larger area around
    // them.
    return when(hallway1DoorOpened, {enterDiningRoom()},
                {message(9447), play("CabinetLocked_mixed2")});
}

// The dark side has no lock to test. inDarkDiningRoom is set along with the move, so both spots
// that lead through this door, in 4177 and 4174, use this helper to keep room and flag in step.
Action enterDarkDiningRoom() {
    return together({openCloseDoor(), go(4128), set(inDarkDiningRoom)});
}
// The girl doesn't appear over the pause menu. If it is open when she is due, she waits for the
// next tap in the room.
bool isViewFree() { return tarnvel.frame->onTop.empty(); }
// The first time the player walks on, the girl is there.
Action goOn() { return when(!darkCreepyVoice3, {go(5621)}, {go(5622)}); }

// The first number is used once terminalFound2 is set, the second before that. In 4183,
// byTerminal(10412, 9989) therefore gives 9989 until the flag is set and 10412 afterwards.
// Swapping the arguments would compile without complaint.
Action byTerminal(int read, int unread) {
    return when(terminalFound2, {message(read)}, {message(unread)});
}

}  // namespace

// clang-format off
static void addLitHalf() {
    // From the elevator to the door. Each place also has the view back.
    Room(4151, "out of the elevator").left(4191).right(4191)
        .overlay(30150, Corner{1084, 500}, {96, 48}, found(pen)).shows("pen of the hallway, taken")
        .overlay(30151, Corner{680, 134}, {24, 46}, found(familyPicture))
            .shows("picture of the hallway, taken")
        .atRedraw({when(hallway1Message == 0, {message(9898), add(hallway1Message)})})
        .spot({750, 1280, 0, 553}, {go(4180)})
        .spot({105, 938, 0, 720}, {go(4153)})
        .spot({0, 1280, 0, 718}, {remark(10298)});

    // There is no way on from here: the elevator spot plays its button and gives a remark, and the
    // player has to turn round to 4151.
    Room(4191, "the elevator").left(4151).right(4151)
        .spot({105, 1100, 0, 720}, {play("ElevatorButtonUpDown"), remark(15911)})
        .spot(everywhere, {remark(10298)});

    // Going back leads to 4151 even when the player came from 4159. The spot around the pen gives
    // 9900 once the pen is taken, the same text as the larger area behind it.
    Room(4180, "the pen beside the telephone").back(4151)
        .overlay(21044, Centre{783, 443.5}, {206, 127}, found(pen))
            .shows("pen of the hallway, taken")
        .spot({590, 955, 308, 585}, {when(found(pen), {message(9900)}, {pickUp(pen)})})
        .spot({263, 1000, 0, 715}, {remark(9900)})
        .spot({0, 1280, 0, 718}, {remark(9523)});

    // The picture's spot lies partly inside the way forward, from x 843 to 995, and must stay
    // ahead of it. The walk towards the door runs 4151, 4153, 4152, 4194, 4188.
    Room(4153, "down the hallway, past the picture").left(4159).right(4159)
        .overlay(21041, Centre{925.5, 221.5}, {57, 127}, found(familyPicture))
            .shows("picture of the hallway, taken")
        .spot({843, 1025, 108, 360}, {go(4187)})
        .spot({270, 995, 0, 720}, {go(4152)})
        .spot({0, 1278, 0, 718}, {remark(9910)});

    // The telephone and the way forward overlap between x 365 and 545 down to y 500. A tap there
    // goes to the telephone, since that spot comes first.
    Room(4159, "back to the elevator, past the telephone").left(4153).right(4153)
        .overlay(30152, Corner{240, 436}, {28, 36}, found(pen)).shows("pen of the hallway, taken")
        .spot({0, 545, 0, 500}, {go(4180)})
        .spot({365, 1118, 0, 720}, {go(4191)})
        .spot({0, 1280, 0, 718}, {remark(9523)});

    // The order of the cases matters. found comes first, so the picture can't be taken twice,
    // whatever the player holds. The pen gets a message of its own, the knife cuts the picture
    // loose, and anything else gives 9927. The pick-up is handed to zoomBlurShake, not run beside
    // it. Once found is set, six rooms show the bare wall, from 4151 to 4173.
    Room(4187, "the family picture").back(4155)
        .overlay(21034, Centre{663.5, 358.5}, {645, 475}, found(familyPicture))
            .shows("picture of the hallway, taken")
        .spot({0, 1278, 0, 718},
              {when(found(familyPicture), {message(9467)})
                   .orWhen(holding(pen), {message(10968)})
                   .orWhen(holding(combatKnife),
                           {play("RemovingFamilyPortraitMixdown"),
                            zoomBlurShake(1000, {pickUp(familyPicture), message(10445)})})
                   .otherwise({message(9927)})});

    Room(4152, "at the picture, towards the door").left(4154).right(4155)
        .spot({278, 970, 0, 720}, {go(4194)})
        .spot({0, 305, 0, 720}, {remark(9922)})
        .spot({943, 1280, 0, 718}, {remark(9910)});

    Room(4154, "at the picture, back to the elevator").left(4155).right(4153)
        .spot({258, 1005, 0, 720}, {go(4159)})
        .spot({913, 1280, 298, 720}, {remark(9922)})
        .spot(everywhere, {remark(9910)});

    Room(4155, "at the picture, facing it").left(4152).right(4154)
        .overlay(21039, Centre{666.5, 311.5}, {253, 197}, found(familyPicture))
            .shows("picture of the hallway, taken")
        .spot({388, 943, 113, 525}, {go(4187)})
        .spot(everywhere, {remark(9910)});

    // From y 158 down, the clock wins over the way forward between x 725 and 925. Above that line
    // the same columns lead on to the door at 4188.
    Room(4194, "at the clock, towards the door").left(4168).right(4168)
        .spot({725, 1043, 158, 720}, {go(4184)})
        .spot({153, 925, 0, 720}, {go(4188)})
        .spot(everywhere, {remark(9925)});

    Room(4168, "at the clock, back to the elevator").left(4194).right(4194)
        .overlay(21037, Centre{491, 233.5}, {18, 75}, found(familyPicture))
            .shows("picture of the hallway, taken")
        .spot({345, 1065, 0, 720}, {go(4154)})
        .spot({0, 1278, 0, 720}, {remark(9910)});

    // Both 4194 and 4173 open this view, but going back leads to 4194, facing the door.
    Room(4184, "the clock").back(4194)
        .spot({330, 1120, 0, 720}, {remark(9900)})
        .spot(everywhere, {remark(9925)});

    // paintingPlaced stays set while the later flags are added, so 21043 keeps being drawn and the
    // two pictures after it have to cover it. It spans x 663 to 757 and y 649 to 681; 21042 and
    // 21036 both reach beyond that on every side. Moving 21043 to the end would put the picture
    // back under the door. The gap and the lock lie within the door's spot and must come before
    // it.
    Room(4188, "at the door").left(4173).right(4173)
        .overlay(21043, Centre{710, 665}, {94, 32}, paintingPlaced)
            .shows("picture at the door, under it")
        .overlay(21042, Centre{698.5, 683}, {119, 74}, paintingWithKey && !paintingWithoutKey)
            .shows("picture at the door, key on it")
        .overlay(21036, Centre{698.5, 684}, {119, 72}, paintingWithoutKey && found(hall1Key))
            .shows("picture at the door")
        .spot({475, 845, 585, 720}, {go(4182)})
        .spot({645, 840, 268, 440}, {when(hallway1DoorOpened, {enterDiningRoom()}, {go(4169)})})
        .spot({308, 888, 0, 720}, {tryDoor()})
        .spot(everywhere, {remark(9925)});

    Room(4173, "at the door, back to the elevator").left(4188).right(4188)
        .overlay(30165, Corner{602, 312}, {18, 28}, found(familyPicture))
            .shows("picture of the hallway, taken")
        .spot({95, 550, 228, 720}, {go(4184)})
        .spot({333, 1113, 0, 720}, {go(4168)})
        .spot({0, 1280, 0, 718}, {remark(9925)});

    // The puzzle alternates with the lock in 4169. The family picture in hand sets paintingPlaced;
    // the pen in the lock sets keyPushed; a tap here pulls the picture out and sets
    // paintingWithKey; the next tap takes the key and sets paintingWithoutKey. Each step tests the
    // one before it, so none can be skipped. The hand is selected before the picture leaves the
    // inventory. With no picture placed and none held, the spot has no case to run and does
    // nothing.
    Room(4182, "the gap below the door").up(4169).back(4188)
        .overlay(21038, Centre{807, 413.5}, {246, 71}, paintingPlaced && !paintingWithKey)
            .shows("picture at the door, under it")
        .overlay(21040, Centre{766, 517}, {390, 280}, paintingWithKey)
            .shows("picture at the door, key on it")
        .overlay(21035, Centre{766, 519}, {390, 276}, paintingWithoutKey && found(hall1Key))
            .shows("picture at the door")
        .spot({600, 975, 328, 600},
              {when(paintingPlaced,
                    {when(!keyPushed, {message(9925)})
                         .orWhen(!paintingWithKey,
                                 {message(9555), play("PaperUnderDoor"), set(paintingWithKey)})
                         .orWhen(found(hall1Key), {message(11046)})
                         .otherwise({pickUp(hall1Key), set(paintingWithoutKey), message(11046)})})
                   .orWhen(holding(familyPicture),
                           {play("PaperUnderDoor"), hold(hand), takeOut(familyPicture),
                            set(paintingPlaced)})})
        .spot({223, 1103, 0, 350}, {tryDoor()})
        .spot({213, 1088, 333, 500}, {remark(10444)})
        .spot(everywhere, {remark(9925)});

    // The picture must be under the door before the lock reacts to anything else; until then the
    // pen gives 10384 and sets nothing. This keeps the key from falling where it couldn't be
    // reached. The open door is tested before the items, so later taps walk through whatever is in
    // hand. The pen is dropped in the same step that sets keyPushed, and from then on a tap
    // without the key reports a locked door.
    Room(4169, "the lock").back(4188)
        .spot({538, 955, 0, 450},
              {when(!paintingPlaced, {when(holding(pen), {message(10384)}, {message(9928)})})
                   .orWhen(hallway1DoorOpened, {enterDiningRoom()})
                   .orWhen(holding(hall1Key),
                           {play("DoorLockUnlockGeneral"), set(hallway1DoorOpened), drop(hall1Key),
                            message(11132)})
                   .orWhen(holding(pen),
                           {play("PenFishingforKeyMixdown"),
                            zoomBlurShake(1200,
                                          {message(11138), set(keyPushed), drop(pen)})})
                   .orWhen(keyPushed, {message(9447), play("CabinetLocked_mixed2")})
                   .otherwise({message(9627)})})
        .spot({0, 928, 0, 720}, {tryDoor()})
        .spot({900, 1280, 0, 720}, {remark(9910)});
}

static void addDarkHalf() {
    // From the dining room's door to the red elevator. Each place also has the view back.
    Room(4177, "at the dining room's door").left(4195).right(4183)
        .spot({383, 523, 280, 425}, {go(4174)})
        .spot({495, 905, 0, 718}, {enterDarkDiningRoom()})
        .spot(everywhere, {remark(15917)});

    // Most of the right side is the door itself and leads through it, as in 4177. The signs are
    // listed before the wall, which covers the same area.
    Room(4174, "the wet signs beside the door").back(4177)
        .spot({850, 1280, 0, 720}, {enterDarkDiningRoom()})
        .spot({558, 778, 170, 400}, {remark(9986)})
        .spot({0, 853, 0, 720}, {remark(15917)});

    // Two spots form one bent area at the left edge: x 0 to 203 low down and 0 to 163 above. Both
    // use goOn, which moves to 5621 without a sound or a timer; there the next tap starts the
    // scene.
    Room(4195, "at the dining room's door, facing the wall").left(4183).right(4177)
        .overlay(29942, Corner{110, 240}, {120, 180}, darkCreepyVoice3)
            .shows("girl at the elevator, gone")
        .spot({0, 203, 490, 713}, {goOn()})
        .spot({0, 163, 0, 503}, {goOn()})
        .spot(everywhere, {remark(15918)})
        .sight(everywhere, "girl at the elevator");

    // The first walk goes to 5621 at once and starts the scene from a timer. isViewFree is handed
    // over as a function, so it is asked when the timer fires and not at the tap; a menu opened in
    // between is noticed. If the view isn't free, nothing is retried here, and the tap in 5621
    // takes over.
    Room(4183, "at the dining room's door, down the hallway").left(4177).right(4195)
        .overlay(29940, Corner{665, 285}, {90, 160}, darkCreepyVoice3)
            .shows("girl at the elevator, gone")
        .atRedraw({byTerminal(10412, 9989)})
        .spot({250, 1038, 0, 600},
              {when(!darkCreepyVoice3,
                    {go(5621), play("Cinematic_Hit_013_short"),
                     after(750, {when(isTrue(isViewFree), {start(&Game::csGirl_Hall1)})})},
                    {go(5622)})})
        .spot(everywhere, {byTerminal(10412, 9989)})
        .sight(everywhere, "girl at the elevator");

    // This room has no turns and no way back, so its single spot must lead on in both cases: it
    // starts the scene while darkCreepyVoice3 is clear and goes to 5622 once it is set.
    Room(5621, "the girl")
        .spot(everywhere, {when(darkCreepyVoice3, {go(5622)}, {start(&Game::csGirl_Hall1)})})
        .sight(everywhere, "girl in the way");

    Room(5622, "where the girl stood").left(4178).right(4178)
        .atRedraw({byTerminal(10122, 15919)})
        .spot({315, 908, 0, 720}, {go(4164)})
        .spot(everywhere, {remark(15918)});

    Room(4178, "where the girl stood, back to the door").left(5622).right(5622)
        .spot({488, 1280, 0, 720}, {go(4177)})
        .spot({0, 508, 0, 718}, {remark(15918)});

    // Three views in a ring, turning right: 4164, 4165, 4186. Walking to the red elevator runs
    // 5622, 4164, 4179, 4160; walking back runs 4189, 4193, 4165, 4178, 4177.
    Room(4164, "half way, towards the red elevator").left(4186).right(4165)
        .spot({455, 963, 0, 718}, {go(4179)})
        .spot({0, 273, 150, 663}, {go(4186)})
        .spot(everywhere, {remark(15918)});

    Room(4165, "half way, back to the door").left(4164).right(4186)
        .spot({380, 908, 0, 720}, {go(4178)})
        .spot(everywhere, {remark(9992)});

    Room(4186, "half way, facing the mirror").left(4165).right(4164)
        .atRedraw({remark(9991)})
        .spot({450, 873, 95, 440}, {go(4176)})
        .spot(everywhere, {remark(15917)});

    // Before terminalFound2 is set, the mirror gives 9991, the remark already made in 4186;
    // afterwards it has a text of its own.
    Room(4176, "the mirror").back(4186)
        .spot({805, 1095, 0, 263}, {remark(9986)})
        .spot({0, 1280, 0, 718}, {byTerminal(10413, 9991)});

    Room(4179, "close to the red elevator").left(4193).right(4193)
        .atRedraw({byTerminal(10122, 10125)})
        .spot(everywhere, {go(4160)});

    // The mirror's spot overlaps both the way forward, from x 915 to 940, and the wall, from 935
    // on. It comes before both, or most of it would be lost to the wall.
    Room(4193, "close to the red elevator, back to the door").left(4179).right(4179)
        .spot({0, 433, 0, 720}, {remark(15918)})
        .spot({915, 1033, 163, 385}, {go(4186)})
        .spot({423, 940, 0, 720}, {go(4165)})
        .spot({935, 1280, 0, 720}, {remark(15917)});

    Room(4160, "the red elevator").left(4189).right(4189)
        .spot({245, 1043, 0, 720}, {go(4072)})
        .spot(everywhere, {remark(15917)});

    Room(4189, "at the red elevator, back to the door").left(4160).right(4160)
        .spot({133, 888, 0, 720}, {go(4193)})
        .spot({938, 1280, 0, 573}, {remark(15917)})
        .spot(everywhere, {remark(15918)});
}

void addHallway1() {
    // beginArea is called before each half adds its rooms, so the halves must stay behind their
    // own call. Swapping the lines would put lit rooms under the dark hallway's name.
    beginArea("hallway 1");
    addLitHalf();
    beginArea("dark hallway 1");
    addDarkHalf();
}
