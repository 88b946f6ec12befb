// The sterile rooms.
#include "main/core/ItemList.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// The same click serves both states: until her scene has been played it starts the scene, and
// after that it leads to the close view.
Action meetGirl() {
    return when(!sterileGirlCutscenePlayed, {start(&Game::csGirl_Sterile)}, {go(4328)});
}

// Taking the last of the three parts puts the goggles together.
Action assembleGoggles(ItemId last) {
    // The last part goes through pickUp although it is dropped again at once, because overlays and
    // spots ask whether it was found. With gogOff as the last part, gogOff and gogOn are picked
    // up, then both batteries and gogOff are dropped, and gogOn is left. The callers check that
    // the other two parts have been found.
    return together({pickUp({last, gogOn}), drop(batteryAA), drop(batteryAA2), drop(gogOff),
                     set(gogglesFound), set(batteriesInserted), objective(1757)});
}

// The order of the cases matters. A shut cabinet is opened first, and the lower half shut with it.
// If the goggles are gone, the click just shuts the cabinet; this has to be asked before the
// batteries, or the goggles could be taken twice. With both batteries found, the goggles are put
// together at once, otherwise only gogOff is picked up.
Action takeGoggles() {
    return when(!sterileCabTopOpen,
                {openCabinet(sterileCabTopOpen), closeCabinet(sterileCabBottomOpen)})
        .orWhen(found(gogOff) || found(gogOn), {closeCabinet(sterileCabTopOpen)})
        .orWhen(found(batteryAA) && found(batteryAA2), {assembleGoggles(gogOff)})
        .otherwise({pickUp(gogOff), set(gogglesFound), objective(1756)});
}

// In the twins the player can't get near the hanged man, so his token lies in this cabinet instead.
Condition tokenIsInCabinet() { return sterileCabTopOpen && !found(zodiacAquarius); }

// Whichever box is opened, it holds the next sliding puzzle.
Action openElectricBox(BoolFlag isOff) {
    // The puzzle depends on how many are done, and isOff only tells it which box was clicked. If
    // the player starts with the third box, it gets puzzle 1 together with sterileElectric3Off;
    // the first box, clicked next, gets puzzle 2 together with sterileElectric1Off. The cases
    // before that turn the player away: the token not found, this box already burnt, the goggles
    // not in hand.
    return when(!found(zodiacAquarius), {message(11071)})
        .orWhen(isOff, {message(11084)})
        .orWhen(!holding(gogOn), {message(10172)})
        .orWhen(!sterileElectricPuzzle1Done, {start(&Game::puzzleSliding, 1, isOff)})
        .orWhen(!sterileElectricPuzzle2Done, {start(&Game::puzzleSliding, 2, isOff)})
        .orWhen(!sterileElectricPuzzle3Done, {start(&Game::puzzleSliding, 3, isOff)})
        .otherwise({});
}

}  // namespace

// clang-format off
static void addLit() {
    // A spot is left, right, top, bottom in a view of 1280 by 720. Centre gives the middle of an
    // overlay and Corner its upper left: Centre{161, 392.5} with {122, 231} covers x 100 to 222
    // and y 277 to 508. Spots overlap, and the earlier one has to win: at x 480 the click goes to
    // 4354, not to the girl.
    Room(4370).left(4329).right(4323)
        .overlay(28914, Centre{161, 392.5}, {122, 231}, sterileGirlCutscenePlayed)
            .shows("girl by the screen")
        .overlay(30986, Corner{700, 300}, {70, 36}, found(gogOff))
            .shows("goggles by the sink, gone")
        .overlay(31206, Corner{637, 333}, {264, 160}, sterileCabBottomOpen)
            .shows("cabinet by the sink, lower open")
        .overlay(31208, Corner{595, 171}, {352, 176}, sterileCabTopOpen)
            .shows("cabinet by the sink, upper open")
        .atRedraw({remark(10169)})
        .spot({450, 1093, 0, 720}, {go(4354)})
        .spot({0, 505, 0, 720}, {meetGirl()})
        .spot({975, 1280, 0, 720}, {remark(10169)});

    // Both halves of the cabinet are drawn here too, because 4369 can be left through 4337 without
    // shutting them, and 4337 leads back here.
    Room(4354, "sterile room, close view").back(4370)
        .overlay(30984, Corner{572, 378}, {185, 80}, found(gogOff))
            .shows("goggles by the sink, gone")
        .overlay(31210, Corner{493, 473}, {624, 247}, sterileCabBottomOpen)
            .shows("cabinet by the sink, lower open")
        .overlay(31212, Corner{395, 135}, {808, 408}, sterileCabTopOpen)
            .shows("cabinet by the sink, upper open")
        .spot({505, 1030, 0, 720}, {go(4369)})
        .spot({188, 525, 430, 720}, {go(4337)})
        .spot({0, 100, 0, 720}, {meetGirl()})
        .spot({88, 1280, 0, 720}, {remark(9485)});

    // Opening one half shuts the other, so at most one is open, and going back shuts whichever it
    // is with a single sound. Overlays listed later lie on top: with gogOff found but not gogOn,
    // both 21253 and 21302 show, and 21302 covers the other. In the twin, the spot of the goggles
    // gives the token first, and only then do the usual cases of takeGoggles apply. That spot is
    // listed before the one for the upper doors, which surrounds it.
    Room(4369).back(4354, {closeCabinet(sterileCabBottomOpen), closeCabinet(sterileCabTopOpen)})
        .overlay(30980, Corner{328, 184}, {361, 138}, found(gogOff))
            .shows("goggles by the sink, gone")
        .overlay(30982, Corner{328, 184}, {361, 138}, !found(zodiacAquarius))
            .shows("token by the sink").censoredOnly()
        .overlay(30983, Corner{328, 184}, {361, 138}, found(gogOff) && found(zodiacAquarius))
            .shows("goggles by the sink, gone").censoredOnly()
        .overlay(21253, Centre{640, 305}, {1280, 610},
                 sterileCabTopOpen && (!found(gogOff) || !found(gogOn)))
            .shows("cabinet by the sink, upper open").uncensoredOnly()
        .overlay(29246, Centre{640, 305}, {1280, 610}, tokenIsInCabinet())
            .shows("cabinet by the sink, upper open").censoredOnly()
        .overlay(21252, Centre{966.5, 637}, {43, 52}, sterileCabTopOpen)
            .shows("cabinet by the sink, upper open")
        .overlay(21276, Centre{701.5, 543}, {803, 354}, sterileCabBottomOpen)
            .shows("cabinet by the sink, lower open")
        .overlay(29276, Centre{640, 305}, {1280, 610},
                 sterileCabTopOpen && found(zodiacAquarius) && (!found(gogOff) || !found(gogOn)))
            .shows("cabinet by the sink, upper open").censoredOnly()
        .overlay(21302, Centre{640, 305}, {1280, 610},
                 sterileCabTopOpen && (found(gogOff) || found(gogOn)))
            .shows("cabinet by the sink, upper open")
        .overlay(30800, Centre{640, 305}, {1280, 610},
                 sterileCabTopOpen && found(zodiacAquarius) && (found(gogOff) || found(gogOn)))
            .shows("cabinet by the sink, upper open").censoredOnly()
        .spot({260, 1073, 388, 720},
              {when(!sterileCabBottomOpen,
                    {openCabinet(sterileCabBottomOpen), closeCabinet(sterileCabTopOpen)},
                    {closeCabinet(sterileCabBottomOpen)})})
        .spot({0, 360, 333, 720}, {go(4337)})
        .spot({580, 745, 155, 310}, {takeGoggles()})
            .censored({when(tokenIsInCabinet(),
                            {pickUp(zodiacAquarius), set(shape11Found), mandatoryComplete(),
                             objective(1693)},
                            {takeGoggles()})})
        .spot({183, 1173, 0, 408},
              {when(!sterileCabTopOpen,
                    {openCabinet(sterileCabTopOpen), closeCabinet(sterileCabBottomOpen)},
                    {closeCabinet(sterileCabTopOpen)})})
        .spot({0, 1280, 0, 718}, {remark(10169)});

    // The overlays reach exactly to the right edge, x 1181 plus 99 being 1280. They are needed
    // because the way here from 4369 leaves an open cabinet open.
    Room(4337, "sterile room, close view").back(4354)
        .overlay(31214, Corner{1181, 316}, {99, 404}, sterileCabBottomOpen)
            .shows("cabinet by the sink, lower open")
        .overlay(31216, Corner{1181, 0}, {99, 720}, sterileCabTopOpen)
            .shows("cabinet by the sink, upper open")
        .spot({268, 1175, 0, 720}, {remark(10170)})
        .spot(everywhere, {remark(9901)});

    // meetGirl leads here only once her scene has been played, which is also when the overlay
    // shows.
    Room(4328, "the girl, close view").back(4370)
        .overlay(28915, Centre{589.5, 438}, {303, 564}, sterileGirlCutscenePlayed)
            .shows("girl by the screen")
        .spot(everywhere, {when(newspaperFound6, {message(10434)}, {message(10190)})});

    // The four pictures of the girl are patches that have to change together, so they share one
    // condition: 28901 ends at y 381 and 28902 begins at y 382. The overlay for the missing
    // battery need not ask for clockPlaced, because in these rooms batteryAA can be taken only
    // from the placed clock. It is listed after the clock, so that it covers it.
    Room(4329, "sterile room, with the clock place, close view, and the girl").left(4325)
        .right(4370)
        .overlay(22547, Centre{603.5, 454}, {253, 126}, clockPlaced).shows("placed clock")
        .overlay(21346, Centre{593, 430.5}, {58, 21}, found(batteryAA))
            .shows("placed clock, without a battery")
        .overlay(28900, Centre{846.5, 361.5}, {11, 31}, sterileGirlCutscenePlayed)
            .shows("girl by the screen")
        .overlay(28901, Centre{897, 311.5}, {74, 139}, sterileGirlCutscenePlayed)
            .shows("girl by the screen")
        .overlay(28902, Centre{881.5, 401.5}, {45, 39}, sterileGirlCutscenePlayed)
            .shows("girl by the screen")
        .overlay(28903, Centre{600.5, 395}, {31, 10}, sterileGirlCutscenePlayed)
            .shows("girl by the screen")
        .spot({180, 855, 390, 705}, {go(4358)})
        .spot({858, 1120, 180, 508}, {meetGirl()})
        .spot({618, 863, 185, 390}, {meetGirl()})
        .spot(everywhere, {remark(10169)});

    // One spot leads through all the steps. With the clock in hand it is placed and dropped;
    // without it there is only a message. After that the combat knife is needed to get the battery
    // out. If batteryAA2 and gogOff were found before, batteryAA is the last part and the goggles
    // are put together, otherwise it is just picked up. The question whether the battery is gone
    // comes before the knife, so it can't be taken twice. The sight begins at y -183, above the
    // edge of the view.
    Room(4358, "the clock place").back(4329)
        .overlay(22548, Centre{678, 378}, {742, 452}, clockPlaced).shows("placed clock")
        .overlay(22549, Centre{656.5, 329.5}, {141, 65}, clockPlaced && found(batteryAA))
            .shows("placed clock, without a battery")
        .spot({455, 860, 170, 550},
              {when(holding(item::clock) && !clockPlaced,
                    {play("PlaceMetalOnMetal"), set(clockPlaced), drop(item::clock)})
                   .orWhen(!clockPlaced, {message(10188)})
                   .orWhen(found(batteryAA), {message(10363)})
                   .orWhen(holding(combatKnife),
                           {play("Metal_Scrape_Saw_Blade_Drag"),
                            zoomBlurShake(700,
                                          {when(found(batteryAA2) && found(gogOff),
                                                {assembleGoggles(batteryAA)}, {pickUp(batteryAA)})})})
                   .otherwise({message(15963)})})
        .spot({0, 1280, 120, 720}, {remark(10188)})
        .spot({643, 1280, 0, 150}, {meetGirl()})
        .spot({0, 655, 0, 138}, {remark(10169)})
        .sight({780, 1165, -183, 348}, "folding screen");

    // An open cabinet can be seen from here although 4366 shuts it on the way back: the spot from
    // there to 4343 shuts nothing, and 4343 leads back here.
    Room(4323, "sterile room").left(4370).right(4325)
        .overlay(21340, Centre{883, 203}, {44, 36}, sterileElectric1Off)
            .shows("first electric box, burnt")
        .overlay(21289, Centre{873, 345.5}, {44, 39}, sterileElectric2Off)
            .shows("second electric box, burnt")
        .overlay(21304, Centre{863.5, 477.5}, {45, 39}, sterileElectric3Off)
            .shows("third electric box, burnt")
        .overlay(31218, Corner{82, 571}, {480, 149}, sterileCab2BottomOpen)
            .shows("cabinet by the boxes, lower open")
        .overlay(31220, Corner{15, 263}, {632, 352}, sterileCab2TopOpen)
            .shows("cabinet by the boxes, upper open")
        .spot({245, 695, 0, 720}, {go(4366)})
        .spot({693, 1280, 0, 720}, {go(4343)})
        .spot({0, 263, 0, 718}, {remark(10169)});

    // Works like the cabinet by the sink: opening one half shuts the other, and going back shuts
    // both. The two spots overlap between y 345 and 353, where the upper doors win because they
    // are listed first.
    Room(4366, "cabinet 2 with its upper and lower doors")
        .back(4323, {closeCabinet(sterileCab2TopOpen), closeCabinet(sterileCab2BottomOpen)})
        .overlay(21339, Centre{684, 528.5}, {724, 383}, sterileCab2BottomOpen)
            .shows("cabinet by the boxes, lower open")
        .overlay(21258, Centre{640, 351.5}, {1280, 703}, sterileCab2TopOpen)
            .shows("cabinet by the boxes, upper open")
        .spot({50, 1145, 0, 353},
              {when(!sterileCab2TopOpen,
                    {openCabinet(sterileCab2TopOpen), closeCabinet(sterileCab2BottomOpen)},
                    {closeCabinet(sterileCab2TopOpen)})})
        .spot({223, 1068, 345, 720},
              {when(!sterileCab2BottomOpen,
                    {openCabinet(sterileCab2BottomOpen), closeCabinet(sterileCab2TopOpen)},
                    {closeCabinet(sterileCab2BottomOpen)})})
        .spot({1120, 1280, 0, 510}, {go(4343)})
        .spot(everywhere, {remark(10169)});

    // The first box has a second action: once it is burnt, a click gives the message and also
    // smoke, at x 434, the middle of the burnt picture. It asks for the token again, because
    // openElectricBox answers with another message while that is missing.
    Room(4343, "the three electric boxes").back(4323)
        .overlay(21341, Centre{434, 87}, {70, 52}, sterileElectric1Off)
            .shows("first electric box, burnt")
        .overlay(21248, Centre{452.5, 346}, {69, 52}, sterileElectric2Off)
            .shows("second electric box, burnt")
        .overlay(21299, Centre{469, 563.5}, {66, 49}, sterileElectric3Off)
            .shows("third electric box, burnt")
        .spot({330, 573, 0, 260},
              {openElectricBox(sterileElectric1Off),
               when(found(zodiacAquarius) && sterileElectric1Off,
                    {particles("rad_smoke", 434, 149, 100000)})})
        .spot({343, 568, 260, 483}, {openElectricBox(sterileElectric2Off)})
        .spot({355, 573, 480, 720}, {openElectricBox(sterileElectric3Off)})
        .spot({558, 1058, 0, 720}, {remark(10173)})
        .spot({0, 1280, 0, 718}, {remark(9901)});

    // item::clock is written out in full here and elsewhere, since the bare name could also mean
    // the C library's clock function.
    Room(4325, "sterile room").left(4323).right(4329)
        .overlay(21278, Centre{734, 170.5}, {62, 55}, found(item::clock))
            .shows("clock of the workshop, gone")
        .spot({268, 448, 448, 635}, {go(4355)})
        .spot({0, 308, 0, 720}, {go(4343)})
        .spot({300, 993, 0, 720}, {go(4363)})
        .spot({1125, 1280, 358, 720}, {go(4329)})
        .spot({975, 1280, 0, 720}, {remark(10169)})
        .sight({771, 787, 257, 277}, "note");

    // The counterpart of the battery in the clock: whichever of the three parts is taken last puts
    // the goggles together. With batteryAA and gogOff found, this click ends with gogOn, otherwise
    // just with the battery. The check for a battery already taken has to stay first.
    Room(4355, "the second battery").back(4325)
        .overlay(21300, Centre{611.5, 454.5}, {71, 29}, found(batteryAA2))
        .spot({505, 693, 368, 525},
              {when(found(batteryAA2), {message(9469)})
                   .orWhen(found(batteryAA) && found(gogOff), {assembleGoggles(batteryAA2)})
                   .otherwise({pickUp(batteryAA2)})})
        .spot({308, 898, 225, 720}, {remark(10181)})
        .spot(everywhere, {remark(10169)})
        .sight({582, 641, 442, 467}, "batteryAA2");

    // This view repeats the state of several others at a smaller size, so a new state in one of
    // those usually needs an overlay here as well. The clock without its battery covers y 307 to
    // 364, almost the same area as the placed clock at 306 to 364, and has to stay behind it in
    // the list to lie on top.
    Room(4335, "the sterile room seen from the passage behind the father").back(4342)
        .overlay(21277, Centre{366, 335}, {124, 58}, clockPlaced).shows("placed clock")
        .overlay(28920, Centre{530, 291.5}, {98, 199}, sterileGirlCutscenePlayed)
            .shows("girl by the screen")
        .overlay(21287, Centre{366, 335.5}, {124, 57}, found(batteryAA))
            .shows("placed clock, without a battery")
        .overlay(30988, Corner{880, 240}, {48, 24}, found(gogOff))
            .shows("goggles by the sink, gone")
        .overlay(31222, Corner{839, 261}, {200, 120}, sterileCabBottomOpen)
            .shows("cabinet by the sink, lower open")
        .overlay(31224, Corner{809, 148}, {256, 128}, sterileCabTopOpen)
            .shows("cabinet by the sink, upper open")
        .overlay(31226, Corner{1249, 341}, {31, 180}, sterileCab2BottomOpen)
            .shows("cabinet by the boxes, lower open")
        .overlay(31228, Corner{1239, 124}, {41, 210}, sterileCab2TopOpen)
            .shows("cabinet by the boxes, upper open")
        .atRedraw({when(!sterileGirlCutscenePlayed, {message(10433)})})
        .spot({65, 493, 288, 635}, {go(4329)})
        .spot(everywhere, {go(4370)});
}

// Once the three boxes are off.
static void addDark() {
    // 4360, 4371, 4367 and 4327 form a ring: turning right passes them in this order and turning
    // left in reverse. Each link is written in both rooms, so a change to one needs the matching
    // change in its neighbour.
    Room(4360, "dark view").left(4327).right(4371)
        .spot({600, 1280, 0, 520}, {go(4345)})
        .spot({0, 620, 0, 598}, {go(4330)})
        .spot({0, 1280, 508, 720}, {remark(15961)});

    // The only spot of this ring that leads to the door, 4336, and so out of the dark rooms.
    Room(4327, "dark view").left(4367).right(4360)
        .spot({510, 958, 98, 718}, {go(4336)})
        .spot({0, 1278, 0, 720}, {remark(10105)});

    Room(4371).left(4360).right(4367)
        .spot({193, 1280, 0, 565}, {remark(10105)})
        .spot(everywhere, {remark(10203)});

    // atRedraw runs again with each redraw, so the flag is set in the same action that plays the
    // voice; without it the voice would start over each time. The remark comes either way.
    Room(4367, "dark view").left(4371).right(4327)
        .atRedraw({when(!sterileCreepyVoice1,
                        {set(sterileCreepyVoice1), voice("do_you_know_me", 16097)}),
                   remark(9970)})
        .spot({238, 1028, 300, 718}, {remark(9970)})
        .spot({1023, 1280, 438, 720}, {go(4327)})
        .spot({0, 255, 445, 720}, {go(4371)})
        .spot({0, 1280, 0, 470}, {remark(9970)})
        .sight({461, 487, 364, 397}, "note");

    // The second ring, further in: 4345, 4353, 4346 and 4330 when turning right. Only 4345 has a
    // way back to 4360; from 4346 a spot leads to 4367 in the first ring.
    Room(4345, "dark view").left(4330).right(4353).back(4360)
        .spot({510, 1280, 0, 720}, {go(4320)})
        .spot({0, 520, 0, 720}, {go(4321)});

    Room(4330, "dark view").left(4346).right(4345)
        .spot({375, 600, 163, 380}, {go(4357)})
        .spot({0, 855, 455, 720}, {go(4350)})
        .spot({585, 1280, 0, 608}, {go(4321)})
        .spot({0, 1280, 185, 718}, {remark(10198)})
        .spot({0, 598, 0, 208}, {remark(15961)});

    Room(4353, "dark view").left(4345).right(4346)
        .spot({520, 773, 100, 380}, {go(4334)})
        .spot({180, 593, 0, 720}, {go(4332)})
        .spot({743, 1280, 0, 720}, {go(4344)})
        .spot({0, 763, 0, 720}, {remark(10198)});

    Room(4346, "dark view").left(4353).right(4330)
        .spot({925, 1280, 0, 355}, {go(4333)})
        .spot({318, 938, 0, 720}, {go(4367)})
        .spot({0, 1280, 305, 718}, {remark(15961)})
        .spot({0, 333, 0, 325}, {remark(15961)});

    // The door has two views, this one and 4340, and turning either way swaps them. Any click here
    // leaves the dark rooms and sets hangmanComplete, whatever was done inside.
    Room(4336, "dark view of the door to hallway 3, facing out").left(4340).right(4340)
        .spot(everywhere,
              {play("DoorAjarWalkThrough"), go(4427), play("GogPowerDown"), set(hangmanComplete)});

    Room(4340, "dark view from the door of hallway 3, facing in").left(4336).right(4336)
        .spot({0, 523, 0, 720}, {go(4360)})
        .spot({518, 1280, 0, 720}, {remark(10203)});

    // Four close views, 4351, 4349, 4339 and 4338, are reached from here and have this one as
    // their way back.
    Room(4320, "dark close view").back(4345)
        .spot({998, 1280, 0, 513}, {go(4351)})
        .spot({510, 1018, 0, 718}, {go(4349)})
        .spot({113, 518, 0, 363}, {go(4339)})
        .spot({175, 525, 488, 720}, {go(4338)})
        .spot({0, 185, 0, 720}, {go(4321)})
        .spot({173, 1280, 355, 718}, {remark(10169)});

    // Reached from 4345, 4330, 4320 and 4350, but going back ends in 4345 in each case.
    Room(4321, "dark close view").back(4345)
        .spot({638, 925, 0, 388}, {go(4348)})
        .spot(everywhere, {remark(10125)});

    Room(4357, "dark close view").back(4330)
        .spot({385, 870, 43, 575}, {remark(10198)})
        .spot({0, 1280, 0, 718}, {remark(15961)});

    Room(4350, "dark close view").back(4330)
        .spot({705, 1275, 0, 373}, {go(4321)})
        .spot(everywhere, {remark(15961)});

    Room(4334, "dark close view").back(4353)
        .spot({425, 973, 38, 573}, {remark(10194)})
        .spot({230, 1275, 0, 718}, {remark(15961)})
        .spot({0, 250, 0, 720}, {remark(10169)});

    // The sight is taller than the view: it begins at y -90.
    Room(4332, "dark close view").back(4353)
        .spot({530, 930, 355, 648}, {remark(10105)})
        .spot({175, 1093, 0, 368}, {remark(9486)})
        .spot({0, 1280, 0, 718}, {remark(10198)})
        .sight({215, 1070, -90, 710}, "cabinet by the boxes, upper open, lower open, dark");

    Room(4344, "dark close view").back(4353)
        .spot({0, 1280, 0, 713}, {remark(10169)});

    Room(4333, "dark close view").back(4346)
        .spot({438, 933, 0, 480}, {remark(9312)})
        .spot({418, 1280, 143, 720}, {remark(10200)})
        .spot(everywhere, {remark(10200)});

    // 4351 and 4349 lie side by side: a spot on the edge of each leads to the other without going
    // back to 4320.
    Room(4351, "dark close view").back(4320)
        .spot({535, 905, 0, 720}, {remark(9312)})
        .spot({0, 448, 0, 720}, {go(4349), remark(10169)})
        .spot({445, 1280, 0, 720}, {remark(10169)});

    Room(4349, "dark close view").back(4320)
        .spot({975, 1280, 0, 393}, {go(4351)})
        .spot({0, 383, 358, 718}, {go(4338)})
        .spot({363, 1280, 383, 720}, {remark(15961)})
        .spot({0, 388, 0, 388}, {remark(10198)})
        .spot({375, 993, 0, 398}, {remark(9469)});

    Room(4339, "dark close view").back(4320)
        .spot({363, 995, 88, 578}, {remark(15962)})
        .spot({1135, 1280, 0, 720}, {go(4349)})
        .spot({355, 1148, 113, 718}, {remark(10198)})
        .spot({0, 1143, 0, 718}, {remark(10169)});

    Room(4338, "dark close view").back(4320)
        .spot({0, 1280, 0, 718}, {remark(10198)});

    Room(4348, "dark close view").back(4321)
        .spot({593, 910, 100, 378}, {remark(9312)})
        .spot({0, 1280, 0, 718}, {remark(10130)});
}

// beginArea has to come before the rooms that belong to its area.
void addSterileRooms() {
    beginArea("sterile rooms");
    addLit();
    beginArea("dark sterile rooms");
    addDark();
}
