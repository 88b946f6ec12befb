// The atrium by day.
#include "main/flags/BrightAtrium.h"

#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/ItemList.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/CurrentRoom.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// The first depends on which terminals the player has read, the second on the answers given at
// terminal 8.
Action terminalRemark(int otherwise) {
    // Terminal 6 is required, and with it at least one of terminals 1 to 3. With 6 and 2 read the
    // player gets 10299; with 6 alone, or with 1, 2 and 3 but not 6, the caller's own message
    // comes instead. The rooms below pass 9953 or 10436 as that fallback.
    return when(terminalFound6 && (terminalFound1 || terminalFound2 || terminalFound3),
                {message(10299)}, {message(otherwise)});
}
// Used both on redraw and on taps in the two terminal views, 4550 and 4554, so that a look and a
// tap give the same remark.
Action emotionRemark() {
    // The three words are compared as text, so they must match what the terminal stores in
    // terminalPredominantEmotion. Any other value falls through to 11057, which makes that the
    // neutral remark.
    return when(terminalPredominantEmotion == "aggressive", {message(11003)})
        .orWhen(terminalPredominantEmotion == "scared", {message(11005)})
        .orWhen(terminalPredominantEmotion == "confident", {message(11004)})
        .otherwise({message(11057)});
}

// The plank pushes aside the back cabinet and both plants. After the last of the three it is
// dropped.
Action push(BoolFlag isMoved, Actions then = {}) {
    // Order matters inside the shake. isMoved is set first, so that the closing test already
    // counts the piece being pushed, and then runs before the plank can go. Pushing cabinet, left
    // plant, right plant drops the plank on the third push; after two pushes one flag is still
    // false and the plank stays in hand. Callers check holding(woodPlank) themselves, as nothing
    // here does.
    return together({play("MovingThingswithPlank"),
                     zoomBlurShake(1000, {set(isMoved), together(then),
                                          when(atriumBackCabMoved && atriumLeftPlantMoved &&
                                                   atriumRightPlantMoved,
                                               {drop(woodPlank)})})});
}
// Pass the flag of the plant being pushed first and that of its neighbour second. Swapping them
// would mark the wrong plant as moved.
Action pushPlant(BoolFlag isMoved, BoolFlag otherPlant) {
    // Testing the other plant alone is enough, because push has set this plant's flag before these
    // steps run. Left first: the right one has not moved, so just the switch sounds. Right next:
    // the left one has moved, so ring 1 unlocks. The reverse order works the same way, and the
    // cabinet plays no part in the ring.
    return push(isMoved, {play("lightSwitch"),
                          when(otherPlant, {set(ring1Unlocked), objective(1782),
                                            play("cipherRingUnlock"), message(10097)})});
}
// For a plant tapped without the plank in hand. Each plant passes a flag of its own, so the
// remarks for the two do not disturb each other.
Action plantRemark(BoolFlag isSecond) {
    // The flag flips on every call, so the remarks alternate: 10491 with the flag clear, then
    // 10323 with it set, then 10491 again. It does not stop at the second remark.
    return when(isSecond, {message(10323), clear(isSecond)}, {message(10491), set(isSecond)});
}

// Any of the three keys fits any of the three slots.
Action placeKey() {
    // Counting and dropping belong together: the key leaves the inventory as the count rises, so
    // the same key cannot be counted twice.
    const auto place = [](ItemId key) {
        return together({add(atriumKeyPlaced), drop(key), play("KeyTurn")});
    };
    // Two steps run in turn when ring 4 is still locked. The first places one key, trying 11, then
    // 12, then 10, so a player with several needs one tap for each. The second step reads the
    // count afterwards: at 2 with a key in hand, the tap makes it 3 and the same tap unlocks ring
    // 4. Without a key, a count of 0 gives 9488 and a count of 1 or 2 gives 10342. The outer test
    // on ring4Unlocked keeps the unlocking from being repeated on later taps.
    return when(
        ring4Unlocked, {message(10097)},
        {when(holding(key11), {place(key11)})
             .orWhen(holding(key12), {place(key12)})
             .orWhen(holding(key10), {place(key10)})
             .orWhen(atriumKeyPlaced == 0, {message(9488)})
             .otherwise({message(10342)}),
         when(atriumKeyPlaced == 3, {set(ring4Unlocked), objective(1785), play("cipherRingUnlock"),
                                     play("DoorLockUnlockGeneral"), message(10097)})});
}

// The first three buttons; the fourth solves the puzzle.
Action pressPanelButton(int number) {
    // atriumButtons holds how many buttons have been pressed in the right order, so button n is
    // accepted only at a count of n - 1. For button 2: a count of 1 becomes 2, a count of 0 is a
    // wrong press, and 2 or more means it is already in. Testing for already pressed first keeps a
    // second tap on a correct button from counting as a mistake.
    return when(atriumButtons >= number, {message(9516)})
        .orWhen(atriumButtons == number - 1, {play("ButtonClick"), add(atriumButtons)})
        .otherwise({pressWrongButton()});
}

// What the blow achieves is left to the caller: room 4548 passes the gem when the fire is lit and
// a mere message when the stone is cold.
Action hitStone(Actions then) {
    // The point 605, 210 is fixed, unlike the sparks of the lighter. It lies within the spot for
    // the stone in room 4548, which spans 543 to 655 across and 153 to 265 down, so it has to move
    // if that spot does.
    const auto sparks = [](double delay) {
        return after(delay, {rule::particles("rad_spark_short", 605, 210, 1000)});
    };
    // The bursts at 5 and 1180 both come before the 1450 given to timed, so the sparks belong to
    // the blow and not to its result. A different sound needs these delays matched to it again.
    return together({sparks(5), sparks(1180), timed("AxeHittingStone", 1450, then)});
}
// Reads the tap position and the current view when the burst fires, not when the rooms are built.
// That is why it is handed to call as a function: at building time there is no tap to read.
void sparksInTheHand() {
    const stage::Point hand = tarnvel.room->lastTap();
    tarnvel.particles->SingleShot({.type = "rad_spark_short",
                                   .viewList = {tarnvel.views->viewGet()},
                                   .xPos = hand.x,
                                   .yPos = hand.y},
                                  200);
}
// Serves both the strike that lights the fire and the one that fails. The caller picks the sound,
// its length and the outcome, while the sparks are the same for both.
Action strikeLighter(const char* soundName, double milliseconds, Actions then) {
    // Wraps sparksInTheHand in a delay, so the position is looked up separately for each burst.
    const auto sparks = [](double delay) { return after(delay, {call(sparksInTheHand)}); };
    // The second burst at 1334 must come before the strike ends. The callers pass 1400 for success
    // and 1600 for failure, which leaves room for it; a length under 1334 would let the outcome
    // come before the last sparks.
    return together({sparks(610), sparks(1334), timed(soundName, milliseconds, then)});
}

}  // namespace

// clang-format off
void addBrightAtrium() {
    // Rooms are laid out for a view of 1280 by 720. A spot is left, right, top, bottom; an overlay
    // is a centre or corner, then width and height. Both lists depend on their order. Where spots
    // overlap, the more specific comes first and a wide or everywhere spot last, so moving a wide
    // one up would swallow those after it. Where overlays overlap, the later one is meant to lie
    // on top, as with an emptied lock over an open one.
    beginArea("bright atrium");

    // Turning right runs 4547, 4564, 4557 and back to 4547; left runs the other way. Any redraw
    // here marks the dark atrium as complete, and repeating that changes nothing. The emptied lock
    // covers nearly the same patch as the open one and is listed after it, because ringsAligned is
    // still true once the contents have been taken.
    Room(4547, "the arrival view").left(4557).right(4564)
        .overlay(21681, Centre{759, 311}, {22, 14}, gemPlaced).shows("light")
        .overlay(21507, Centre{381.5, 361}, {25, 14}, chessPaperPlaced).shows("chess sheet")
        .overlay(30950, Corner{352, 328}, {56, 32}, chessPaperPlaced).shows("chess sheet")
        .overlay(21532, Centre{572, 361.5}, {44, 45}, ringsAligned).shows("open lock")
        .overlay(21533, Centre{654.5, 362}, {109, 56}, ringsAligned).shows("open lock")
        .overlay(21595, Centre{654.5, 361.5}, {109, 55}, found(emblemFull) && found(picFull))
            .shows("open lock, empty")
        .overlay(29687, Corner{754, 317}, {15, 18}, gemPlaced).shows("green stone")
        .overlay(29904, Corner{0, 275}, {331, 445}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(29905, Corner{716, 337}, {192, 312}, atriumBackCabMoved).shows("back cabinet, moved")
        .atRedraw({set(darkAtriumComplete)})
        .spot({880, 1280, 335, 625}, {go(4545)})
        .spot(everywhere, {remark(10436)});

    // The doorway takes the middle, from 338 to 1080 over the full height, and leads out of the
    // atrium's own views. Taps to either side of it fall to the remark.
    Room(4557, "the doorway to the elevator").left(4564).right(4547)
        .spot({338, 1080, 0, 720}, {go(4073)})
        .spot(everywhere, {remark(10298)});

    // The way on to 4553 ends at 870 while the remark on the right begins at 863. In the shared
    // strip the earlier entry, the way on, is the one that counts. The four hearth pieces hang on
    // the same flag, so they appear together.
    Room(4564).left(4547).right(4557)
        .overlay(21545, Centre{783.5, 281}, {53, 38}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21546, Centre{660.5, 281}, {119, 40}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21547, Centre{703.5, 356}, {203, 88}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21548, Centre{728.5, 283.5}, {13, 33}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({268, 870, 0, 718}, {go(4553)})
        .spot({863, 1280, 0, 520}, {remark(10302)})
        .spot({0, 273, 0, 710}, {remark(10298)})
        .spot({870, 1280, 513, 720}, {remark(10298)});

    // Second loop of three: turning right runs 4545, 4553, 4561 and back to 4545. A tap does not
    // stay within the loop but walks on to 4576, from where 4588 leads into the views around the
    // ring cipher.
    Room(4545).left(4561).right(4553)
        .overlay(21680, Centre{1085, 240.5}, {36, 25}, gemPlaced).shows("light")
        .overlay(29688, Corner{1075, 205}, {20, 22}, gemPlaced).shows("green stone")
        .overlay(21612, Centre{12, 386}, {24, 34}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(21613, Centre{374.5, 146}, {121, 108}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21614, Centre{339, 434}, {400, 464}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21504, Centre{647, 211.5}, {30, 17}, chessPaperPlaced).shows("chess sheet")
        .overlay(21665, Centre{809, 256.5}, {20, 33}, ringsAligned).shows("open lock")
        .overlay(21666, Centre{910, 270}, {176, 76}, ringsAligned).shows("open lock")
        .overlay(21920, Centre{902, 244.5}, {62, 25}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .overlay(29906, Corner{911, 233}, {248, 424}, atriumBackCabMoved).shows("back cabinet, moved")
        .spot({0, 1275, 0, 713}, {go(4576)});

    // The overlay hides the plank that the room picture contains. It asks found and not holding,
    // because push drops the plank after the third piece: with holding, the plank would then be
    // leaning here again and could be picked up a second time.
    Room(4561, "where the wood plank lies").left(4553).right(4545)
        .overlay(21556, Centre{363, 576}, {256, 288}, found(woodPlank)).shows("leaning plank, gone")
        .spot({205, 518, 405, 720}, {when(found(woodPlank), {message(10300)}, {pickUp(woodPlank)})})
        .spot({0, 195, 0, 543}, {remark(10302)})
        .spot(everywhere, {go(4557)});

    // The remark for 758 to 1118 by 48 to 525 sits inside the wider one for the right-hand side,
    // so it must stay ahead of it. The left side up to 525 leads on to 4543.
    Room(4553).left(4545).right(4561)
        .overlay(21611, Centre{296.5, 311.5}, {101, 73}, map1Placed).shows("family picture, hung")
        .overlay(21627, Centre{106.5, 569}, {63, 144}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21628, Centre{43.5, 635.5}, {57, 77}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21629, Centre{34, 554}, {68, 82}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(21630, Centre{40.5, 439.5}, {21, 45}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21631, Centre{8, 458.5}, {16, 65}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(21633, Centre{74, 434.5}, {18, 21}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21634, Centre{100, 434}, {18, 26}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(21635, Centre{173, 557.5}, {68, 113}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({0, 525, 0, 720}, {go(4543)})
        .spot({758, 1118, 48, 525}, {remark(10302)})
        .spot({518, 1280, 0, 720}, {remark(10298)});

    // Turning either way gives 4555, so these two views form a pair. The map wall lies inside the
    // area that leads to 4546: a tap at 700, 200 is in both and opens the close-up because that is
    // listed first, while 700, 500 is below the wall and walks on.
    Room(4543).left(4555).right(4555)
        .overlay(21570, Centre{762, 268.5}, {144, 207}, map1Placed).shows("family picture, hung")
        .overlay(21602, Centre{207, 558.5}, {414, 323}, atriumFireLit).shows("light")
        .spot({633, 900, 80, 455}, {go(4562), play("Zodiac_click")})
        .spot({125, 918, 0, 720}, {go(4546)})
        .spot({0, 1280, 0, 718}, {remark(10300)});

    // Other half of the pair with 4543. The right side leads back to the view with the plank, and
    // the strip from 683 to 693, shared with the remark, belongs to the way on.
    Room(4555).left(4543).right(4543)
        .spot({683, 1280, 0, 720}, {go(4561)})
        .spot({0, 693, 0, 720}, {remark(10659)});

    // Hanging picFull is the last use of what is taken behind the rings in 4578. map1Placed is
    // tested first, so the picture cannot be hung twice, and because it is set in the step that
    // drops picFull, found is enough for the second test. Without the picture a tap gives 10319.
    // Until it hangs, each redraw also brings 10509. Hanging it marks the elevator puzzle as
    // complete.
    Room(4562, "close-up of the map wall").back(4543)
        .overlay(21542, Centre{662, 390}, {870, 532}, map1Placed).shows("family picture, hung")
        .atRedraw({when(!map1Placed, {message(10509)})})
        .spot(everywhere,
              {when(map1Placed, {message(10320)})
                   .orWhen(found(picFull),
                           {play("PutPaperUp"), set(map1Placed), drop(picFull),
                            set(elevatorPuzzleComplete)})
                   .otherwise({message(10319)})});

    // Paired with 4556 in both directions. The step forward leads to the loop around terminal 8,
    // starting at 4574.
    Room(4546).left(4556).right(4556)
        .overlay(29696, Corner{28, 338}, {70, 34}, chessPaperPlaced).shows("chess sheet")
        .overlay(21641, Centre{313.5, 399}, {171, 54}, ringsAligned).shows("open lock")
        .overlay(30811, Corner{436, 324}, {22, 22}, gemPlaced).shows("green stone")
        .spot({343, 1280, 0, 720}, {go(4574)})
        .spot({0, 358, 0, 720}, {terminalRemark(9953)});

    // The map wall can be entered from here as well as from 4543, but the close-up's way back is
    // fixed to 4543, so a player who goes in from here comes out facing the other way.
    Room(4556).left(4546).right(4546)
        .overlay(21597, Centre{450, 305.5}, {190, 241}, map1Placed).shows("family picture, hung")
        .spot({283, 583, 68, 540}, {go(4562), play("Zodiac_click")})
        .spot(everywhere, {go(4555)});

    // Turning right runs 4574, 4550, 4542 and back to 4574. The dials follow one ring flag each
    // and so appear in whatever order the rings are unlocked. In these rooms ring 1 comes from the
    // two plants, ring 3 from the buttons and ring 4 from the keys, while ring 2 is merely read.
    Room(4574, "terminal viewpoint").left(4542).right(4550)
        .overlay(21926, Centre{475.5, 374.5}, {33, 29}, ring1Unlocked).shows("first dial")
        .overlay(21744, Centre{951.5, 659}, {53, 80}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21741, Centre{960, 585}, {50, 64}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21742, Centre{944, 282.5}, {304, 289}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21743, Centre{858.5, 556}, {147, 168}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22439, Centre{484.5, 352.5}, {21, 25}, ring2Unlocked).shows("second dial")
        .overlay(22437, Centre{495.5, 334.5}, {15, 25}, ring3Unlocked).shows("third dial")
        .overlay(22438, Centre{504, 315}, {18, 22}, ring4Unlocked).shows("light")
        .overlay(21770, Centre{468, 319.5}, {18, 27}, ringsAligned).shows("open lock")
        .overlay(21772, Centre{368.5, 330}, {169, 72}, ringsAligned).shows("open lock")
        .overlay(21922, Centre{381.5, 307.5}, {55, 37}, found(emblemFull) && found(picFull))
            .shows("open lock, empty")
        .overlay(21921, Centre{454, 300.5}, {32, 15}, gemPlaced).shows("light")
        .overlay(29689, Corner{419, 270}, {20, 21}, gemPlaced).shows("green stone")
        .overlay(29697, Corner{153, 281}, {56, 29}, chessPaperPlaced).shows("chess sheet")
        .spot({0, 1280, 0, 718}, {go(4604)});

    // Leads back towards the map wall on the right. On the left the smaller remark area, 75 to 458
    // down, has to stay ahead of the full-height one that encloses it.
    Room(4542, "terminal viewpoint").left(4550).right(4574)
        .overlay(21596, Centre{954, 276}, {112, 78}, map1Placed).shows("family picture, hung")
        .overlay(21527, Centre{1038, 532.5}, {194, 137}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21528, Centre{1242, 670}, {14, 34}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21529, Centre{1226, 562}, {34, 12}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({633, 1280, 0, 720}, {go(4556)})
        .spot({0, 568, 75, 458}, {remark(10302)})
        .spot({0, 638, 0, 720}, {remark(10298)});

    // The remark about the player's answers comes on redraw and again on a tap beside the
    // terminal. It is worked out afresh each time, so new answers show at the next redraw or tap.
    Room(4550, "terminal viewpoint, facing the terminal").left(4574).right(4542)
        .atRedraw({emotionRemark()})
        .spot({543, 885, 138, 593}, {go(4554)})
        .spot({0, 1275, 0, 718}, {emotionRemark()});

    // A tap anywhere records the terminal as found before opening it with number 8, and then
    // reports the optional part as complete. It does not check for an earlier visit, so terminal 8
    // can be read as often as the player likes.
    Room(4554, "close-up of terminal 8").back(4550)
        .atRedraw({emotionRemark()})
        .spot(everywhere, {set(terminalFound8), start(&Game::ShowTerminal, 8), optionalComplete()});

    // Key 12 is one of the three that placeKey accepts. The found test outlasts the drop at the
    // slots, so the hook stays empty and the key cannot be taken twice. The small spot for the
    // hook lies within the larger remark area and must come before it.
    Room(4541, "key-12 close-up").back(4551)
        .overlay(29058, Centre{441, 457.5}, {130, 163}, found(key12)).shows("key on the hook, gone")
        .overlay(21558, Centre{640, 360}, {1280, 720}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({405, 500, 383, 503}, {when(found(key12), {message(10341)}, {pickUp(key12)})})
        .spot({330, 945, 100, 720}, {remark(10341)})
        .spot(everywhere, {terminalRemark(9953)});

    // The overlays compare with == because each picture shows the whole row for one count and
    // replaces the one before; at 0 none is shown. The picture follows the count and not the slot
    // tapped. The slots share a strip from 708 to 713, which makes no difference because they do
    // the same thing. The cabinet in 4560 must be moved before this view can be entered.
    Room(4544, "key-slot close-up").back(4560)
        .overlay(22671, Centre{528, 206}, {296, 412}, atriumKeyPlaced == 1)
            .shows("turned keys, one")
        .overlay(22675, Centre{647.5, 202.5}, {441, 405}, atriumKeyPlaced == 3)
            .shows("turned keys, three")
        .overlay(22672, Centre{587.5, 208}, {373, 416}, atriumKeyPlaced == 2)
            .shows("turned keys, two")
        .spot({505, 625, 230, 405}, {placeKey()})
        .spot({625, 713, 230, 405}, {placeKey()})
        .spot({708, 848, 213, 408}, {placeKey()})
        .spot(everywhere, {remark(10300)});

    // Lighting the fire takes three taps: firewood, petrol, lighter. The lower spot checks what is
    // still lacking, so a player holding petrol and lighter with just the wood in place pours
    // first; the lighter alone fails and is kept. Once lit, the lighter is gone and the stone can
    // be broken. A blow on the cold stone keeps the axe, a blow on the hot one trades it for the
    // gem. The axe can be given up then, because the burning wood had to be chopped with it in
    // 4565.
    Room(4548, "the hearth").up(4558).back(4551)
        .overlay(22440, Centre{651, 514}, {448, 318}, woodPlaced && !atriumFireLit)
            .shows("hearth of the hall, wood")
        .overlay(21615, Centre{612.5, 652.5}, {29, 25}, gasPlaced && !atriumFireLit)
            .shows("hearth of the hall, wood, petrol")
        .overlay(21617, Centre{635.5, 527.5}, {253, 213}, gasPlaced && !atriumFireLit)
            .shows("hearth of the hall, wood, petrol")
        .overlay(21648, Centre{1235.5, 353}, {89, 162}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21649, Centre{60, 620.5}, {120, 197}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21650, Centre{1236, 652.5}, {88, 135}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21651, Centre{23.5, 260}, {47, 30}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21652, Centre{45.5, 340}, {75, 96}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21653, Centre{660.5, 451}, {1045, 538}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(22670, Centre{604, 193.5}, {246, 149}, found(greenGem))
            .shows("hearth of the hall, fire, broken")
        .spot({543, 655, 153, 265},
              {when(atriumFireLit && found(greenGem), {terminalRemark(9953)})
                   .orWhen(!holding(axe), {message(10685)})
                   .orWhen(atriumFireLit, {hitStone({pickUp(greenGem), drop(axe)})})
                   .otherwise({hitStone({message(10686)})})})
        .spot({330, 948, 370, 720},
              {when(!woodPlaced,
                    {when(holding(firewood), {play("WoodDrop"), set(woodPlaced), drop(firewood)},
                          {message(10660)})})
                   .orWhen(atriumFireLit, {message(10072)})
                   .orWhen(holding(zippo) && gasPlaced,
                           {strikeLighter("ZippoLightFire", 1400,
                                          {set(atriumFireLit), set(atriumFireLitYup), drop(zippo),
                                           redraw(), overviewFade(4558, 4548, {atriumFireLit})})})
                   .orWhen(gasPlaced, {message(15875)})
                   .orWhen(holding(gasCanDirty),
                           {pourLiquid(4548, "PouringGas", 640, 440, 1.5, 1,
                                       {set(gasPlaced), drop(gasCanDirty)})})
                   .orWhen(holding(zippo),
                           {strikeLighter("ZippoLightFire_fail", 1600, {message(10687)})})
                   .otherwise({message(15876)})})
        .spot(everywhere, {terminalRemark(9953)});

    // One spot steps the book through its states: the first tap opens it, the second takes
    // chessNumbers, the third closes it, and from then on taps open and close it. The picture
    // without the sheet has the same place and size as the one with it and is listed later, so it
    // covers the sheet once that is taken.
    Room(4558, "above the hearth").back(4548)
        .overlay(21566, Centre{447, 521.5}, {496, 163}, atriumBookOpen)
            .shows("book on the hearth, open, sheet")
        .overlay(21536, Centre{447, 521.5}, {496, 163}, found(chessNumbers) && atriumBookOpen)
            .shows("book on the hearth, open")
        .overlay(22769, Centre{697.5, 221}, {499, 326}, atriumFireLit).shows("hot stone")
        .spot({183, 570, 410, 595},
              {when(!atriumBookOpen, {play("BookOpen"), set(atriumBookOpen)})
                   .orWhen(found(chessNumbers), {play("BookClose"), clear(atriumBookOpen)})
                   .otherwise({pickUp(chessNumbers)})})
        .spot({580, 1120, 413, 655}, {remark(10340)})
        .spot({453, 933, 45, 388}, {when(atriumFireLit, {message(15965)}, {message(9824)})})
        .spot(everywhere, {remark(10300)});

    // Turning right runs 4549, 4551, 4560, 4559 and back to 4549: back door, fire place, back
    // cabinet, ring cipher. The door fills the middle down to 550, and a tap elsewhere brings the
    // remark.
    Room(4549, "facing the back door").left(4559).right(4551)
        .overlay(21619, Centre{1097.5, 217.5}, {243, 145}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21620, Centre{1128.5, 599.5}, {23, 21}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21621, Centre{1121, 639}, {46, 28}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21622, Centre{1167, 673.5}, {66, 17}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21623, Centre{1112, 451.5}, {336, 153}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .emptySlot()
        .overlay(21625, Centre{1083, 712}, {22, 16}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21626, Centre{1187, 572.5}, {40, 9}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({468, 850, 0, 550}, {go(4563)})
        .spot(everywhere, {remark(10436)});

    // The ring cipher and the way to 4606 share the strip from 990 to 1050, where the cipher comes
    // first. Both lead out of this loop into the turning views, which have loops of their own.
    Room(4559, "facing the ring cipher").left(4560).right(4549)
        .overlay(21657, Centre{827, 270.5}, {20, 15}, gemPlaced).shows("green stone")
        .overlay(21643, Centre{660, 350.5}, {234, 61}, ringsAligned).shows("open lock")
        .overlay(21601, Centre{660, 352}, {234, 58}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .overlay(29684, Corner{288, 266}, {72, 42}, chessPaperPlaced).shows("chess sheet")
        .spot({295, 1050, 165, 718}, {go(4597)})
        .spot({990, 1280, 148, 720}, {go(4606)})
        .spot(everywhere, {terminalRemark(10436)});

    // The book needs its three overlays in this order. Open with the sheet inside, the first
    // shows. Once the sheet is taken, the shut book's condition holds whether or not the book is
    // open, so the picture of the open, empty book has to come after it and cover it. The broken
    // stone likewise follows the full-size fire picture, which would otherwise hide it.
    Room(4551, "facing the fire place").left(4549).right(4560)
        .overlay(29059, Centre{531.5, 405.5}, {51, 43}, found(key12))
            .shows("key on the hook, gone")
        .overlay(21638, Centre{1164.5, 478.5}, {157, 89}, woodPlaced && !atriumFireLit)
            .shows("hearth of the hall, wood")
        .overlay(21568, Centre{1164.5, 478.5}, {157, 89}, gasPlaced && !atriumFireLit)
            .shows("hearth of the hall, wood, petrol")
        .overlay(29076, Centre{640, 360}, {1280, 720}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21584, Centre{1105, 280.5}, {26, 19}, found(greenGem)).shows("light")
        // These two end at the book's edge.
        .overlay(21673, Centre{1107, 216}, {100, 12}, atriumBookOpen)
            .shows("book on the hearth, open, sheet")
        .overlay(21598, Centre{1110, 216}, {106, 12}, found(chessNumbers))
            .shows("book on the hearth, shut")
        .overlay(30252, Corner{1000, 208}, {240, 40}, atriumBookOpen && found(chessNumbers))
            .shows("book on the hearth, open")
        .overlay(29680, Corner{1200, 235}, {80, 85}, found(greenGem))
            .shows("hearth of the hall, fire, broken")
        .spot({825, 1280, 0, 718}, {go(4548)})
        .spot({330, 880, 188, 718}, {go(4541)})
        .spot({0, 850, 0, 720}, {terminalRemark(10436)});

    // The cabinet gives way to the plank and uncovers the key slots, so the same spot afterwards
    // leads to 4544. The moved left palm needs two pictures: with the cabinet in place it fills
    // 890 to 1280 by 326 to 720, but the moved cabinet reaches across that area, so then just the
    // part from 1100 to 1280 by 326 to 416 is drawn. The conditions exclude each other. The
    // right-hand spot tests the cabinet's flag because the cabinet stands there after the push.
    Room(4560, "facing the back cabinet").left(4551).right(4559)
        .overlay(21534, Centre{89.5, 382.5}, {179, 557}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(21535, Centre{749.5, 360}, {1061, 720}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22661, Centre{596.5, 193.5}, {65, 113}, atriumKeyPlaced == 1)
            .shows("turned keys, one")
        .overlay(22662, Centre{602, 190}, {90, 126}, atriumKeyPlaced == 2).shows("turned keys, two")
        .overlay(22663, Centre{624, 192}, {134, 130}, atriumKeyPlaced == 3)
            .shows("turned keys, three")
        .overlay(29907, Corner{890, 326}, {390, 394}, atriumLeftPlantMoved && !atriumBackCabMoved).shows("left palm, moved")
        .overlay(29908, Corner{1100, 326}, {180, 90}, atriumLeftPlantMoved && atriumBackCabMoved).shows("left palm, moved")
        .spot({378, 803, 80, 640},
              {when(atriumBackCabMoved, {go(4544)})
                   .orWhen(holding(woodPlank), {push(atriumBackCabMoved)})
                   .otherwise({message(10006), play("CabinetLocked_mixed2")})})
        .spot({785, 1090, 403, 503},
              {when(!atriumBackCabMoved, {message(10006), play("CabinetLocked_mixed2")})})
        .spot({830, 1280, 113, 628},
              {when(atriumBackCabMoved, {message(10006), play("CabinetLocked_mixed2")},
                    {message(10298)})})
        .spot(everywhere, {remark(10298)});

    // Ring 4, unlocked by the three keys, opens the door. The narrow spot goes by steps: open the
    // door, take the axe, then close it. The wide spot around it opens and closes without touching
    // the axe, so it must come second. Going back shuts an open door, which means the room is
    // entered with it closed. The picture without the axe lies exactly over the one with it and
    // depends on being later.
    Room(4563, "the back door")
        .back(4549, {when(atriumBackDoorOpen, {play("DoorClose"), clear(atriumBackDoorOpen)})})
        .overlay(21605, Centre{875.5, 360}, {809, 720}, atriumBackDoorOpen)
            .shows("back door, open with axe")
        .overlay(21654, Centre{875.5, 360}, {809, 720}, atriumBackDoorOpen && found(axe))
            .shows("back door, open")
        .spot({688, 963, 333, 718},
              {when(!ring4Unlocked, {staysLocked()})
                   .orWhen(!atriumBackDoorOpen, {play("DoorOpen"), set(atriumBackDoorOpen)})
                   .orWhen(found(axe), {play("DoorClose"), clear(atriumBackDoorOpen)})
                   .otherwise({pickUp(axe)})})
        .sight({716, 934, 346, 706}, "axe")
        .spot({460, 1148, 0, 720},
              {when(!ring4Unlocked, {staysLocked()})
                   .orWhen(atriumBackDoorOpen, {play("DoorClose"), clear(atriumBackDoorOpen)})
                   .otherwise({play("DoorOpen"), set(atriumBackDoorOpen)})})
        .spot(everywhere, {remark(10298)});

    // Turning right runs 4597, 4593, 4570, 4595 and back to 4597. Buttons use >= so that earlier
    // ones stay lit as the count rises: at 3 the first three show and the fourth does not. The gem
    // socket checks gemPlaced first, since the gem has left the inventory by then and the tap
    // would otherwise end in the remark for an empty hand. Placing the gem also raises the flag
    // for the beam cutscene.
    Room(4597, "turning view towards the ring cipher and the gem socket").left(4595).right(4593)
        .overlay(21682, Centre{402.5, 451}, {25, 16}, atriumButtons >= 2).shows("second button")
        .overlay(22553, Centre{902, 288}, {32, 18}, atriumButtons >= 4).shows("fourth button")
        .overlay(22552, Centre{396, 286}, {40, 22}, atriumButtons >= 3).shows("third button")
        .overlay(21714, Centre{900.5, 452.5}, {25, 15}, atriumButtons >= 1).shows("first button")
        .overlay(21811, Centre{1117, 131.5}, {52, 27}, gemPlaced).shows("green stone")
        .overlay(21710, Centre{648, 310.5}, {462, 159}, ringsAligned).shows("open lock")
        .overlay(21903, Centre{648, 312.5}, {462, 155}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .overlay(29685, Corner{6, 122}, {146, 72}, chessPaperPlaced).shows("chess sheet")
        .spot({0, 255, 0, 718}, {go(4580)})
        .spot({1018, 1280, 250, 720}, {go(4618)})
        .spot({250, 1025, 0, 223}, {remark(10300)})
        .spot({1025, 1280, 0, 258},
              {when(gemPlaced, {message(9931)})
                   .orWhen(holding(greenGem),
                           {set(gemPlaced), message(9931), drop(greenGem), play("PlacingMug"),
                            set(doAtriumBeamCutscene)})
                   .otherwise({message(10368)})})
        .spot({235, 385, 195, 353}, {go(4580)})
        .spot({915, 1073, 215, 360}, {go(4618)})
        .spot({253, 1023, 213, 720}, {go(4571)});

    // The moved cabinet is drawn from 0 to 634 across and 31 to 714 down, which takes in the large
    // palm piece at 299 to 634 by 31 to 379. With both moved, the order of these overlays decides
    // what is seen there.
    Room(4595, "turning view towards the chess-paper viewpoint").left(4570).right(4597)
        .overlay(21690, Centre{606.5, 403.5}, {37, 35}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21688, Centre{594.5, 10}, {27, 20}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(21689, Centre{466.5, 205}, {335, 348}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21687, Centre{468.5, 10}, {31, 20}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(21895, Centre{317, 372.5}, {634, 683}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .spot({243, 688, 75, 643}, {go(4589)})
        .spot({0, 605, 0, 720}, {go(4560)})
        .spot({600, 1280, 0, 720}, {go(4582)});

    // The plant's side leads to 4620 and the left side to 4602; in the strip from 608 to 625 the
    // plant's side is first. The remark at the bottom right takes over below 633.
    Room(4593, "turning view towards the fourth button viewpoint").left(4597).right(4570)
        .overlay(21814, Centre{751, 15.5}, {46, 31}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21815, Centre{880, 18}, {52, 36}, atriumRightPlantMoved).shows("right palm, moved")
        .overlay(21816, Centre{738, 228.5}, {300, 349}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21817, Centre{681.5, 431.5}, {43, 45}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .spot({608, 1280, 0, 633}, {go(4620)})
        .spot({0, 625, 0, 720}, {go(4602)})
        .spot({613, 1280, 620, 720}, {remark(10298)});

    // The fire picture covers the small piece for the broken stone at 868 to 897 by 235 to 250.
    // The last overlay puts the broken stone back on top of the fire, at 796 to 924 by 209 to 251,
    // and so has to stay behind it in the list.
    Room(4570, "turning view towards the fire place corner").left(4593).right(4595)
        .overlay(30300, Corner{550, 268}, {28, 36}, found(key12)).shows("key on the hook, gone")
        .overlay(21856, Centre{1059, 43}, {234, 86}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(21857, Centre{1081.5, 400.5}, {397, 623}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22660, Centre{882.5, 242.5}, {29, 15}, found(greenGem))
            .shows("hearth of the hall, broken")
        .overlay(21883, Centre{822.5, 356}, {915, 712}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(30810, Corner{796, 209}, {128, 42}, found(greenGem))
            .shows("hearth of the hall, fire, broken")
        .spot({288, 1045, 0, 720}, {go(4551)})
        .spot({1043, 1280, 0, 720}, {go(4560)})
        .spot({0, 300, 0, 718}, {go(4549)});

    // Turning right runs 4606, 4603, 4610, 4613 and back to 4606. The spots divide the width into
    // four ways on, and the small overlaps go to the entry listed first: a tap at 450 lies in both
    // 448 to 980 and 160 to 455 and leads to 4618.
    Room(4606, "turning view").left(4613).right(4603)
        .overlay(22195, Centre{430.5, 427}, {43, 36}, ring3Unlocked).shows("third dial")
        .overlay(22196, Centre{468.5, 405}, {33, 36}, ring4Unlocked).shows("fourth dial")
        .overlay(22090, Centre{200.5, 259}, {45, 26}, gemPlaced).shows("green stone")
        .overlay(22554, Centre{292.5, 494}, {87, 90}, ring1Unlocked).shows("first dial")
        .overlay(22555, Centre{372.5, 467}, {73, 72}, ring2Unlocked).shows("second dial")
        .overlay(21946, Centre{316, 394}, {170, 70}, ringsAligned).shows("open lock")
        .overlay(21948, Centre{107, 389}, {214, 116}, ringsAligned).shows("open lock")
        .overlay(22117, Centre{107, 401.5}, {214, 91}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .overlay(22120, Centre{177.5, 342}, {41, 26}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .spot({448, 980, 0, 720}, {go(4618)})
        .spot({975, 1280, 0, 720}, {go(4602)})
        .spot({160, 455, 0, 720}, {go(4601)})
        .spot({0, 163, 0, 713}, {go(4597)});

    // The two left-hand spots lead to the same view, 4595, so the border at 233 to 238 does not
    // matter to the player. From 968 on, the tap goes to the ring dials in 4601.
    Room(4613, "turning view").left(4610).right(4606)
        .overlay(22202, Centre{779, 436}, {40, 26}, atriumButtons >= 1).shows("first button")
        .overlay(22197, Centre{999.5, 264}, {69, 44}, gemPlaced).shows("green stone")
        .overlay(29699, Corner{1058, 243}, {78, 46}, chessPaperPlaced).shows("chess sheet")
        .overlay(22201, Centre{743, 385}, {32, 18}, atriumButtons >= 2).shows("second button")
        .overlay(22176, Centre{509.5, 145.5}, {23, 19}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22177, Centre{510.5, 273}, {191, 216}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22179, Centre{578.5, 145}, {23, 20}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22199, Centre{280.5, 347}, {409, 188}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22000, Centre{1088, 592}, {48, 44}, ring1Unlocked).shows("first dial")
        .overlay(21942, Centre{1268.5, 595.5}, {23, 37}, ring2Unlocked).shows("second dial")
        .overlay(21989, Centre{318, 547}, {108, 150}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(21983, Centre{30, 662.5}, {60, 31}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22200, Centre{68.5, 534}, {137, 170}, atriumFireLit).shows("light")
        .overlay(22081, Centre{1143.5, 417.5}, {273, 149}, ringsAligned).shows("open lock")
        .overlay(22088, Centre{920, 419}, {96, 68}, ringsAligned).shows("open lock")
        .overlay(22031, Centre{1143.5, 422}, {273, 140}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .spot({233, 968, 0, 720}, {go(4595)})
        .spot({0, 238, 0, 720}, {go(4595)})
        .spot({963, 1280, 0, 720}, {go(4601)});

    // Three ways on side by side: 4619 at the left, 4609 in the middle, and the right plant's
    // close-up at the right. The plant is listed first and so gets the strip from 875 to 885.
    Room(4603, "turning view").left(4606).right(4610)
        .overlay(21967, Centre{1081, 358.5}, {398, 717}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .spot({875, 1280, 0, 718}, {go(4608)})
        .spot({0, 393, 0, 720}, {go(4619)})
        .spot({385, 885, 0, 720}, {go(4609)});

    // The wood overlay does not ask whether the fire is lit. It lies at 1110 to 1168 by 459 to
    // 492, inside the fire picture that is listed after it and covers it once the fire burns. The
    // broken stone lies inside the fire picture too and therefore comes last.
    Room(4610, "turning view").left(4603).right(4613)
        .overlay(22205, Centre{866, 184}, {84, 54}, map1Placed).shows("family picture, hung")
        .overlay(22204, Centre{1112, 403}, {26, 18}, gemPlaced).shows("light")
        .overlay(22168, Centre{1139, 475.5}, {58, 33}, woodPlaced).shows("hearth of the hall, wood")
        .overlay(22104, Centre{300.5, 705}, {55, 30}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22106, Centre{167, 339.5}, {334, 679}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22768, Centre{1025, 474}, {510, 492}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(29683, Corner{1088, 320}, {34, 30}, found(greenGem))
            .shows("hearth of the hall, fire, broken")
        .spot({0, 368, 0, 720}, {go(4608)})
        .spot({358, 988, 0, 720}, {go(4600)})
        .spot({975, 1280, 0, 718}, {go(4551)});

    // Turning right runs 4580, 4596, 4589, 4582 and back to 4580. The place for the sheet comes
    // first because it overlaps the way to 4591: a tap at 500, 400 lies in both and opens the
    // close-up.
    Room(4580, "turning view with the chess-paper place").left(4582).right(4596)
        .overlay(21804, Centre{413.5, 443.5}, {147, 73}, chessPaperPlaced).shows("chess sheet")
        .spot({283, 545, 368, 530}, {go(4581)})
        .spot({0, 338, 0, 720}, {remark(10436)})
        .spot({470, 765, 143, 428}, {go(4591)})
        .spot({978, 1280, 413, 720}, {go(4596)})
        .spot({748, 1280, 0, 720}, {go(4568)})
        .spot({330, 755, 0, 720}, {remark(10436)});

    // The top strip down to 145 is left to the remark. It overlaps the two ways on by a few rows,
    // and there the ways on are listed first.
    Room(4582, "turning view without overlays").left(4589).right(4580)
        .spot({548, 1280, 140, 718}, {go(4586)})
        .spot({0, 560, 113, 720}, {go(4590)})
        .spot({0, 1280, 0, 145}, {terminalRemark(9953)});

    // The third button has two pictures with opposite conditions, below 3 and from 3 on, so
    // exactly one of them shows at any count. The fourth can be tested with == 4 here and >= 4
    // elsewhere: each press adds one from the count just below its own number, so pressing correct
    // buttons cannot carry the count past 4.
    Room(4596, "turning view with the button panel").left(4580).right(4589)
        .overlay(22369, Centre{936.5, 349}, {29, 18}, atriumButtons >= 1).shows("first button")
        .overlay(22368, Centre{611, 325.5}, {22, 15}, atriumButtons == 4).shows("fourth button")
        .overlay(22241, Centre{814, 211}, {26, 12}, gemPlaced).shows("light")
        .overlay(29692, Corner{786, 182}, {22, 32}, gemPlaced).shows("green stone")
        .overlay(22312, Centre{1050, 51}, {32, 22}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22314, Centre{969.5, 50.5}, {29, 23}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22310, Centre{945.5, 149}, {205, 146}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22313, Centre{907, 278}, {98, 112}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22311, Centre{990, 270.5}, {64, 53}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22340, Centre{593, 398.5}, {528, 195}, ringsAligned).shows("open lock")
        .overlay(22235, Centre{593, 405.5}, {528, 181}, found(emblemFull) && found(picFull))
            .shows("open lock, empty")
        .overlay(22367, Centre{559, 499.5}, {40, 29}, atriumButtons < 3).shows("light")
        .overlay(22336, Centre{557, 494}, {22, 14}, atriumButtons >= 3).shows("third button")
        .spot({1030, 1280, 0, 720}, {go(4593)})
        .spot({188, 1045, 0, 248}, {remark(10300)})
        .spot({0, 203, 0, 720}, {go(4568)})
        .spot({865, 1035, 218, 498}, {go(4593)})
        .spot({33, 313, 155, 493}, {go(4568)})
        .spot({198, 1048, 233, 720}, {go(4584)});

    // Moving the left plant uncovers key 11. Its removal is drawn last, at 904 to 1110 by 503 to
    // 622, inside the picture of the moved plant that still contains the key. Listed earlier, it
    // would be covered and the key would seem to be back.
    Room(4589, "turning view towards the left plant and the ring-cipher viewpoint").left(4596)
        .sight({920, 950, 558, 578}, "key11")
        .right(4582)
        .overlay(22344, Centre{975, 327}, {488, 654}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(22345, Centre{711.5, 269}, {31, 42}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(22346, Centre{617, 475}, {26, 14}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(22358, Centre{476.5, 244}, {85, 50}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22359, Centre{404, 433.5}, {204, 329}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22398, Centre{256.5, 374.5}, {499, 359}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(22276, Centre{395, 167.5}, {54, 39}, map1Placed).shows("family picture, hung")
        .overlay(22656, Centre{1007, 562.5}, {206, 119}, found(key11) && atriumLeftPlantMoved)
        .spot({810, 1280, 0, 720}, {go(4567)})
        .spot({338, 823, 0, 720}, {go(4592)})
        .spot({0, 345, 0, 720}, {go(4570)});

    // Turning right runs 4618, 4602, 4620, 4601 and back to 4618. The broad spot from 223 to 915
    // is the fallback for the middle and has to follow the smaller one that leads to 4577.
    Room(4618).left(4601).right(4602)
        .overlay(22061, Centre{121.5, 610.5}, {45, 41}, ring4Unlocked).shows("fourth dial")
        .spot({0, 230, 0, 158}, {remark(9543)})
        .spot({900, 1280, 310, 718}, {go(4615)})
        .spot({905, 1280, 0, 330}, {remark(10300)})
        .spot({493, 778, 143, 435}, {go(4577)})
        .spot({0, 220, 408, 720}, {go(4601)})
        .spot({0, 230, 148, 425}, {go(4572)})
        .spot({223, 915, 0, 720}, {go(4572)});

    // The second button works the other way round from the third: its overlay is there at counts 0
    // and 1 and goes at 2, where the third button's appears at 3. For the fourth, != 4 and == 4
    // between them cover each count. The lower half leads to the close-up with the fourth button,
    // and the shared rows from 343 to 363 belong to it.
    Room(4601).left(4620).right(4618)
        .overlay(22364, Centre{629.5, 188}, {29, 14}, atriumButtons >= 3).shows("third button")
        .overlay(22296, Centre{221.5, 108}, {265, 216}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(22365, Centre{224.5, 213.5}, {29, 15}, atriumButtons < 2).shows("light")
        .overlay(22427, Centre{191.5, 562.5}, {195, 185}, ring1Unlocked).shows("first dial")
        .overlay(22428, Centre{504.5, 555.5}, {199, 213}, ring2Unlocked).shows("second dial")
        .overlay(22429, Centre{849.5, 548.5}, {203, 199}, ring3Unlocked).shows("third dial")
        .overlay(22430, Centre{1144.5, 544.5}, {191, 171}, ring4Unlocked).shows("fourth dial")
        .overlay(22273, Centre{47, 215.5}, {94, 139}, atriumBackCabMoved)
            .shows("light")
        .overlay(22361, Centre{638.5, 275}, {705, 246}, ringsAligned).shows("open lock")
        .overlay(22362, Centre{643.5, 166.5}, {137, 65}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .overlay(22363, Centre{676, 392.5}, {58, 33}, atriumButtons != 4).shows("light")
        .overlay(22322, Centre{678.5, 387}, {29, 20}, atriumButtons == 4).shows("fourth button")
        .spot({150, 1150, 343, 720}, {go(4598)})
        .spot({150, 1150, 0, 363}, {remark(10508)})
        .spot({0, 160, 0, 715}, {go(4595)})
        .spot({1148, 1280, 0, 720}, {go(4572)});

    // No overlays here, as none of the flags changes this picture. The left and middle lead to
    // 4619 and 4609, and the shared strip from 630 to 635 goes to 4619.
    Room(4602).left(4618).right(4620)
        .spot({0, 635, 0, 715}, {go(4619)})
        .spot({630, 963, 0, 720}, {go(4609)})
        .spot({958, 1280, 0, 720}, {remark(10300)});

    // Wood and fire exclude each other here, as the wood asks for an unlit fire. The broken stone
    // at 1006 to 1040 by 280 to 308 lies inside the fire picture and must be drawn after it.
    Room(4620).left(4602).right(4601)
        .overlay(22027, Centre{999.5, 396.5}, {29, 23}, woodPlaced && !atriumFireLit)
            .shows("hearth of the hall, wood")
        .overlay(22144, Centre{213, 307.5}, {426, 615}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22166, Centre{1143.5, 365}, {273, 316}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(22045, Centre{820, 156}, {48, 38}, map1Placed).shows("family picture, hung")
        .overlay(22165, Centre{992, 365}, {576, 316}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(29682, Corner{1006, 280}, {34, 28}, found(greenGem))
            .shows("hearth of the hall, fire, broken")
        .spot({0, 423, 0, 715}, {go(4608)})
        .spot({418, 898, 0, 720}, {go(4610)})
        .spot({898, 1280, 0, 720}, {go(4570)});

    // The first button is at the right and the second at the left; the third waits in 4584 and the
    // fourth in 4598, so the full order cannot be entered from this view. Starting with the left
    // one at a count of 0 is a wrong press. The cipher itself has two spots, above and below, with
    // the same effect: until the rings are aligned they start the puzzle, and afterwards they lead
    // to 4578 behind them.
    Room(4571, "close-up of the ring cipher").back(4597)
        .overlay(21721, Centre{206.5, 457}, {43, 30}, atriumButtons >= 2).shows("second button")
        .overlay(21887, Centre{1046, 455}, {42, 30}, atriumButtons >= 1).shows("first button")
        .overlay(21728, Centre{628.5, 161.5}, {641, 261}, ringsAligned).shows("open lock")
        .overlay(21852, Centre{628.5, 164}, {641, 256}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .overlay(22657, Centre{276.5, 114}, {97, 68}, atriumButtons >= 3).shows("third button")
        .overlay(22658, Centre{976, 113.5}, {72, 47}, atriumButtons >= 4).shows("fourth button")
        .spot({258, 998, 0, 293},
              {when(ringsAligned, {go(4578)}, {start(&Game::puzzleRingCipher)})})
        .spot({960, 1160, 405, 538}, {pressPanelButton(1)})
        .spot({143, 285, 413, 523}, {pressPanelButton(2)})
        .spot({0, 273, 0, 290}, {go(4580)})
        .spot({995, 1280, 0, 293}, {go(4618)})
        .spot({315, 940, 285, 720},
              {when(ringsAligned, {go(4578)}, {start(&Game::puzzleRingCipher)})})
        .spot({0, 1280, 290, 720}, {remark(10508)});

    // Own flag first, then the left plant's: whichever plant is pushed second unlocks ring 1. Once
    // this one has moved, the remark tells whether the ring is open, 10097, or the other plant is
    // still to do, 11007. The plank is tested after the flag, so a plant already moved is not
    // pushed again while the plank is kept for the rest.
    Room(4608, "close-up of the right plant").back(4603)
        .overlay(22068, Centre{149.5, 205.5}, {67, 43}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22069, Centre{532.5, 351.5}, {637, 703}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .spot({195, 873, 0, 720},
              {when(atriumRightPlantMoved,
                    {when(ring1Unlocked, {message(10097)}, {message(11007)})})
                   .orWhen(holding(woodPlank),
                           {pushPlant(atriumRightPlantMoved, atriumLeftPlantMoved)})
                   .otherwise({plantRemark(rightPlantFirstTap)})})
        .spot({0, 198, 0, 720}, {terminalRemark(9953)})
        .spot({1040, 1280, 3, 720}, {go(4600)})
        .spot({840, 1280, 495, 720}, {go(4600)})
        .spot({868, 1050, 0, 505}, {terminalRemark(9953)});

    // Entered from 4602 and also from 4603, but the way back is fixed to 4602.
    Room(4619).back(4602)
        .spot(everywhere, {remark(10330)});

    // Entered from 4603 and also from 4602, with the way back fixed to 4603. A tap anywhere passes
    // on to 4605.
    Room(4609).back(4603)
        .spot(everywhere, {go(4605)});

    // Takes the sheet found in the book in 4558. chessPaperPlaced is set in the step that drops
    // the sheet, and it is tested first, so later taps get 10327 instead of the remark for an
    // empty place. The close-up can be entered from 4572 as well, but going back leads to 4580.
    Room(4581, "close-up of the chess-paper place").back(4580)
        .overlay(22655, Centre{707, 390.5}, {756, 427}, chessPaperPlaced).shows("chess sheet")
        .spot({388, 1058, 195, 573},
              {when(chessPaperPlaced, {message(10327)})
                   .orWhen(holding(chessNumbers),
                           {play("PaperUnderDoor"), set(chessPaperPlaced), drop(chessNumbers)})
                   .otherwise({message(10328)})})
        .spot({233, 1280, 75, 720}, {remark(10328)})
        .spot({0, 1280, 0, 718}, {remark(10298)});

    // Reached from 4580, 4587 and 4572; the way back is the same for all three and leads to 4572.
    Room(4591).back(4572)
        .spot(everywhere, {remark(10330)});

    // Turning right runs 4568, 4572, 4587 and back to 4568. The small spot for 4615 lies inside
    // the broad way to 4602 and would never be reached if it came after it.
    Room(4568).left(4587).right(4572)
        .overlay(29911, Corner{865, 209}, {150, 210}, atriumRightPlantMoved).shows("right palm, moved")
        .spot({0, 405, 0, 720}, {go(4577)})
        .spot({615, 758, 335, 465}, {go(4615)})
        .spot({398, 1280, 0, 720}, {go(4602)});

    // The middle gives just a remark; the ways on are the edges, 4591 at the left and 4577 at the
    // right. At 120 to 130 and at 1130 to 1133 the remark is listed first and wins.
    Room(4587).left(4572).right(4568)
        .spot({120, 1133, 0, 720}, {remark(10332)})
        .spot({0, 130, 0, 720}, {go(4591)})
        .spot({1130, 1280, 0, 718}, {go(4577)});

    // The chopping place has three states: untouched, chopped with the wood still there, and
    // taken. The first overlay asks for the wood not to be found, so it gives way to the other two
    // when the wood is picked up. The chopping block and the sheet's place lie inside larger areas
    // that lead to 4582 or bring a remark, so they are listed ahead of the broad one.
    Room(4572).left(4568).right(4587)
        .overlay(21720, Centre{470.5, 636.5}, {195, 167}, woodChopped && !found(firewood))
            .shows("place to chop, chopped")
        .overlay(21692, Centre{476, 661.5}, {26, 39}, found(firewood)).shows("place to chop, taken")
        .overlay(21691, Centre{434.5, 596}, {117, 86}, found(firewood))
            .shows("place to chop, taken")
        .overlay(21886, Centre{589, 291}, {74, 20}, chessPaperPlaced).shows("chess sheet")
        .overlay(21907, Centre{84, 587}, {168, 266}, ringsAligned).shows("open lock")
        .overlay(29909, Corner{384, 280}, {136, 184}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(29910, Corner{40, 310}, {152, 120}, atriumBackCabMoved).shows("back cabinet, moved")
        .spot({795, 1280, 0, 720}, {go(4591)})
        .spot({308, 583, 475, 720}, {go(4565)})
        .spot({0, 383, 0, 398}, {go(4582)})
        .spot({0, 390, 393, 720}, {remark(10508)})
        .spot({515, 648, 263, 353}, {go(4581)})
        .spot({383, 805, 0, 720}, {go(4582)});

    // Also entered from 4573, though the way back leads to 4582.
    Room(4586).back(4582)
        .spot(everywhere, {remark(10330)});

    // Also entered from 4582, though the way back leads to 4573. A tap passes straight on to 4575.
    Room(4590).back(4573)
        .spot({0, 1275, 0, 715}, {go(4575)});

    // The third button is accepted at a count of 2, so both buttons beside the ring cipher have to
    // be pressed first. Its spot reaches down to 490 and lies inside the upper remark area, so it
    // must stay ahead of that.
    Room(4584, "close-up of the button panel").back(4596)
        .overlay(21806, Centre{642.5, 409}, {37, 16}, atriumButtons >= 3).shows("third button")
        .overlay(21807, Centre{642, 431.5}, {38, 17}, atriumButtons >= 3).shows("third button")
        .overlay(21745, Centre{656, 184}, {1054, 368}, ringsAligned).shows("open lock")
        .spot({563, 718, 370, 490}, {pressPanelButton(3)})
        .spot({0, 1280, 493, 720}, {remark(9486)})
        .spot({0, 1280, 0, 500}, {remark(10322)});

    // The inner spot and the larger one around it differ merely in the remark without the plank:
    // the inner one repeats 10323, the outer one alternates through plantRemark. With the plank
    // both push the plant, and after that both lead to 4566, where key 11 lies. The overlay for
    // the taken key has the same place and size as the large plant picture and so must be last. It
    // need not ask whether the plant has moved, since the key cannot be reached before.
    Room(4567, "close-up of the left plant").back(4592)
        .sight({642, 742, 628, 678}, "key11")
        .overlay(21693, Centre{206.5, 355}, {129, 44}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21694, Centre{219.5, 470}, {41, 38}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21695, Centre{817.5, 359.5}, {713, 719}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21696, Centre{210.5, 243.5}, {57, 61}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21697, Centre{324.5, 592.5}, {25, 19}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21698, Centre{262, 307.5}, {22, 35}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21820, Centre{817.5, 359.5}, {713, 719}, found(key11))
        .spot({0, 418, 0, 713}, {go(4583)})
        .spot({1185, 1280, 0, 718}, {remark(10298)})
        .spot({645, 983, 393, 633},
              {when(atriumLeftPlantMoved, {go(4566)})
                   .orWhen(holding(woodPlank),
                           {pushPlant(atriumLeftPlantMoved, atriumRightPlantMoved)})
                   .otherwise({message(10323)})})
        .spot({420, 1188, 0, 720},
              {when(atriumLeftPlantMoved, {go(4566)})
                   .orWhen(holding(woodPlank),
                           {pushPlant(atriumLeftPlantMoved, atriumRightPlantMoved)})
                   .otherwise({plantRemark(leftPlantFirstTap)})});

    // Turning right runs 4592, 4573, 4588, 4585 and back to 4592. The large fire picture spans 0
    // to 515 by 163 to 720 and so covers the family picture's place on the wall, 352 to 397 by 167
    // to 210. The last overlay puts the bare wall back there as long as map1Placed is false.
    Room(4592).left(4585).right(4573)
        .overlay(21730, Centre{1025, 360}, {510, 720}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21731, Centre{694, 656.5}, {42, 35}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21737, Centre{369, 510}, {236, 420}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(21740, Centre{460.5, 265.5}, {101, 65}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(21858, Centre{374.5, 188.5}, {45, 43}, map1Placed).shows("family picture, hung")
        .overlay(21773, Centre{37, 106}, {16, 22}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(21775, Centre{257.5, 441.5}, {515, 557}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(22677, Centre{390.5, 190}, {87, 54}, atriumFireLit && !map1Placed)
            .shows("family picture, bare")
        .spot({998, 1280, 0, 718}, {go(4567)})
        .spot({263, 1005, 0, 718}, {go(4583)})
        .spot({0, 275, 0, 720}, {go(4551)});

    // The small lock piece at 568 to 601 lies on almost the same patch as one piece of the moved
    // right palm. It is listed later, so it is on top when both conditions hold.
    Room(4585).left(4588).right(4592)
        .overlay(21924, Centre{397.5, 468.5}, {51, 33}, atriumButtons >= 2).shows("second button")
        .overlay(21925, Centre{428.5, 407}, {39, 18}, atriumButtons >= 1).shows("first button")
        .overlay(21893, Centre{347, 269.5}, {28, 19}, gemPlaced).shows("light")
        .overlay(29691, Corner{340, 268}, {20, 28}, gemPlaced).shows("green stone")
        .overlay(21736, Centre{584.5, 376.5}, {33, 25}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21734, Centre{686.5, 137}, {29, 20}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21735, Centre{606, 259}, {172, 208}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21733, Centre{615, 133}, {28, 20}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(21781, Centre{584.5, 377}, {33, 24}, ringsAligned).shows("open lock")
        .overlay(21784, Centre{207.5, 459}, {125, 90}, ringsAligned).shows("open lock")
        .overlay(21787, Centre{44, 481}, {88, 128}, ringsAligned).shows("open lock")
        .overlay(21865, Centre{1072.5, 53.5}, {15, 23}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21866, Centre{1141, 384}, {278, 254}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(21868, Centre{1154, 192}, {252, 128}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({158, 920, 0, 720}, {go(4593)})
        .spot({913, 1280, 0, 720}, {go(4570)})
        .spot({0, 170, 0, 720}, {remark(10508)});

    // The picture of the moved plant contains key 11, so its removal is drawn afterwards over 0 to
    // 235 by 452 to 597. Forward the view splits into 4590 and 4586, and at the left it leads to
    // the plant's close-up.
    Room(4573).left(4592).right(4588)
        .sight({75, 135, 538, 572}, "key11")
        .overlay(21777, Centre{162.5, 713}, {77, 14}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21778, Centre{194, 386}, {388, 616}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21779, Centre{90.5, 24.5}, {29, 23}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(21780, Centre{27.5, 29}, {55, 36}, atriumLeftPlantMoved)
            .shows("left palm, moved with key11")
        .overlay(24057, Centre{117.5, 524.5}, {235, 145}, found(key11))
        .spot({633, 983, 0, 575}, {go(4590)})
        .spot({985, 1280, 0, 508}, {go(4586)})
        .spot({0, 408, 0, 720}, {go(4567)})
        .spot({393, 1275, 0, 718}, {remark(10298)});

    // The left strip up to 360 runs the full height, while the middle and right ways on begin at
    // 113 and 110. Above them the remark takes over, and the few shared rows go to the ways on.
    Room(4588).left(4573).right(4585)
        .overlay(21923, Centre{618.5, 284}, {87, 40}, chessPaperPlaced).shows("chess sheet")
        .overlay(21808, Centre{1001, 337.5}, {154, 75}, ringsAligned).shows("light")
        .overlay(21809, Centre{1193, 331.5}, {174, 133}, ringsAligned).shows("open lock")
        .overlay(21749, Centre{1193, 333}, {174, 130}, found(emblemFull) && found(picFull))
            .shows("open lock, empty")
        .spot({0, 360, 0, 720}, {go(4582)})
        .spot({355, 1033, 113, 720}, {go(4580)})
        .spot({1033, 1280, 110, 720}, {go(4585)})
        .spot({360, 1280, 0, 118}, {remark(10322)});

    // Entered from 4618 and also from 4568, with the way back fixed to 4618.
    Room(4615).back(4618)
        .spot(everywhere, {remark(10336)});

    // Entered from 4568, 4587 and 4618, with the way back fixed to 4568.
    Room(4577).back(4568)
        .spot(everywhere, {remark(10330)});

    // The last button does not go through pressPanelButton, because it also ends the puzzle. At a
    // count of 3 it makes the count 4, unlocks ring 3 and sets a new objective; at 0, 1 or 2 it is
    // a wrong press; at 4 it repeats the closing message and changes nothing. The dials give 10333
    // as soon as any one ring is unlocked, whichever it is, and 10334 before that.
    Room(4598, "close-up of the fourth panel button").back(4601)
        .overlay(22107, Centre{609.5, 328.5}, {39, 35}, atriumButtons == 4).shows("fourth button")
        .overlay(22431, Centre{103, 445}, {198, 152}, ring1Unlocked).shows("first dial")
        .overlay(22432, Centre{419.5, 452}, {231, 152}, ring2Unlocked).shows("second dial")
        .overlay(22433, Centre{817.5, 456}, {253, 144}, ring3Unlocked).shows("third dial")
        .overlay(22434, Centre{1162.5, 466.5}, {235, 159}, ring4Unlocked).shows("fourth dial")
        .overlay(22133, Centre{629, 147}, {984, 294}, ringsAligned).shows("open lock")
        .spot({545, 668, 280, 393},
              {when(atriumButtons == 4, {message(10661)})
                   .orWhen(atriumButtons == 3,
                           {play("ButtonClick"), add(atriumButtons), set(buttonPuzzleComplete),
                            set(ring3Unlocked), objective(1784), play("cipherRingUnlock"),
                            message(10661)})
                   .otherwise({pressWrongButton()})})
        .spot({0, 1280, 370, 513},
              {when(ring1Unlocked || ring2Unlocked || ring3Unlocked || ring4Unlocked,
                    {message(10333)}, {message(10334)})})
        .spot({0, 1280, 0, 380}, {remark(10508)})
        .spot({0, 1280, 498, 720}, {remark(10298)});

    // Entered from 4571 once the rings are aligned. Both items are picked up in one step, so the
    // paired found tests for the emptied lock change together. The same tap drops the four shards
    // and the three picture pieces and marks the map as complete, and the found test in front
    // keeps all this from running twice. picFull is then carried to the map wall in 4562.
    Room(4578, "close-up behind the aligned rings").back(4571)
        .sight({420, 895, 130, 403}, "open lock")
        .overlay(21805, Centre{672, 261}, {364, 192}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .spot({420, 895, 130, 403},
              {when(found(picFull) && found(emblemFull), {message(10027)},
                    {pickUp({picFull, emblemFull}), set(mapComplete), objective(1791),
                     set(allShardsFound), set(shape13Found), mandatoryComplete(), objective(1790),
                     drop(shard1), drop(shard2), drop(shard3), drop(shard4), drop(picBottLeft),
                     drop(picBottRight), drop(picTopLeft)})})
        .spot(everywhere, {remark(10338)});

    // One tap, one step: chop with the axe, then pick up the wood, then just a remark. The tests
    // run from the last state back to the first; with the axe tested first, a player still holding
    // it would go on chopping and never get the wood. The axe is kept here, because the stone in
    // 4548 needs it too.
    Room(4565, "close-up of the chopping block").back(4572)
        .overlay(21863, Centre{703.5, 494.5}, {355, 451}, woodChopped && !found(firewood))
            .shows("place to chop, chopped")
        .overlay(21810, Centre{682, 399}, {176, 260}, found(firewood)).shows("place to chop, taken")
        .overlay(21855, Centre{291.5, 101}, {583, 202}, ringsAligned).shows("open lock")
        .spot({480, 913, 195, 720},
              {when(found(firewood), {message(10027)})
                   .orWhen(woodChopped, {pickUp(firewood)})
                   .orWhen(holding(axe),
                           {play("AxeChoppingWood"),
                            zoomBlurShake(1050, {set(woodChopped)})})
                   .otherwise({message(10331)})})
        .spot({573, 1280, 0, 275}, {go(4582)})
        .spot(everywhere, {remark(10027)});

    // Entered from 4567 after the plant has been pushed aside. The key is guarded by found, so it
    // does not return after being used in a slot, and the small spot precedes the remark that
    // covers nearly the whole view.
    Room(4566, "close-up of the place of key 11").back(4567)
        .sight({0, 1280, 0, 720}, "left palm, moved")
        .overlay(22435, Centre{663.5, 497.5}, {395, 163}, found(key11))
        .spot({548, 738, 450, 583}, {when(found(key11), {message(10129)}, {pickUp(key11)})})
        .spot({0, 1280, 0, 718}, {remark(10129)});

    // Paired with 4583: turning either way shows the other one. This half leads further in to
    // 4588, its partner back out to 4553.
    Room(4576).left(4583).right(4583)
        .overlay(21683, Centre{233, 360}, {466, 720}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21684, Centre{523, 541}, {58, 30}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(21685, Centre{476, 490}, {20, 24}, atriumLeftPlantMoved).shows("left palm, moved")
        .overlay(21686, Centre{549.5, 511.5}, {19, 21}, atriumLeftPlantMoved)
            .shows("left palm, moved")
        .overlay(21847, Centre{640, 54}, {34, 14}, chessPaperPlaced).shows("chess sheet")
        .overlay(21828, Centre{1048, 550}, {464, 340}, atriumBackCabMoved)
            .shows("back cabinet, moved")
        .overlay(21835, Centre{1035, 122.5}, {242, 115}, ringsAligned).shows("open lock")
        .overlay(21837, Centre{888, 110}, {52, 62}, ringsAligned).shows("open lock")
        .overlay(21763, Centre{1035, 125}, {242, 110}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .spot({0, 1280, 0, 715}, {go(4588)});

    // The two small pieces ask found for the plank, so this distant view agrees with 4561 and goes
    // on doing so after the plank has been dropped.
    Room(4583).left(4576).right(4576)
        .overlay(21757, Centre{1097.5, 469.5}, {37, 25}, found(woodPlank)).shows("light")
        .overlay(21758, Centre{943, 472.5}, {16, 19}, found(woodPlank)).shows("light")
        .overlay(21891, Centre{226, 699}, {28, 42}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(21892, Centre{82, 518.5}, {164, 197}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({0, 1275, 0, 720}, {go(4553)});

    // Paired with 4604 in both directions. Going on from this half leads to the loop around
    // terminal 8.
    Room(4600).left(4604).right(4604)
        .overlay(22040, Centre{994, 657}, {52, 94}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(22041, Centre{938, 148}, {40, 30}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(22042, Centre{928.5, 189}, {29, 20}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .overlay(22043, Centre{940, 653}, {38, 86}, atriumFireLit).shows("hearth of the hall, fire")
        .overlay(22044, Centre{825.5, 187}, {43, 30}, atriumFireLit)
            .shows("hearth of the hall, fire")
        .spot({0, 1280, 0, 718}, {go(4542)});

    // Other half of the pair with 4600, leading on to the turning view 4606. The four dials again
    // follow their own ring flags, and the emptied lock is listed after both open lock pieces
    // because it overlaps them while ringsAligned is still true.
    Room(4604).left(4600).right(4600)
        .overlay(22192, Centre{351, 240.5}, {36, 33}, ring2Unlocked).shows("second dial")
        .overlay(22193, Centre{367, 211.5}, {32, 33}, ring3Unlocked).shows("third dial")
        .overlay(22194, Centre{382.5, 182.5}, {29, 33}, ring4Unlocked).shows("light")
        .overlay(22059, Centre{1054.5, 360}, {451, 720}, atriumRightPlantMoved)
            .shows("right palm, moved")
        .overlay(22551, Centre{329, 278.5}, {50, 43}, ring1Unlocked).shows("first dial")
        .overlay(22073, Centre{308, 190}, {52, 58}, ringsAligned).shows("open lock")
        .overlay(22190, Centre{143, 212.5}, {286, 119}, ringsAligned).shows("open lock")
        .overlay(22191, Centre{175.5, 175.5}, {105, 69}, found(picFull) && found(emblemFull))
            .shows("open lock, empty")
        .overlay(22091, Centre{261.5, 144.5}, {27, 17}, gemPlaced).shows("light")
        .overlay(29690, Corner{261, 106}, {31, 32}, gemPlaced).shows("green stone")
        .spot({0, 1280, 0, 718}, {go(4606)});
}
