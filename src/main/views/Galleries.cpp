// The bright atrium: passages, galleries and roof.
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

Action flip(BoolFlag painting) {
    return when(ring2Unlocked, {message(15982)}, {paintingFlipAndCheck(painting)});
}

// While the player stands on a switch in the floor, the roof above it is open.
Action openRoof() {
    return together({set(isRoofOpen), play("Zodiac_click"), play("clickRoofPanelSlide"),
                     set(standingOnAtriumSwitch)});
}
Action closeRoof() {
    return together({when(isRoofOpen, {play("Zodiac_click"), play("clickRoofPanelSlide")}),
                     clear(isRoofOpen), clear(standingOnAtriumSwitch)});
}

}  // namespace

// clang-format off
void addGalleries() {
    beginArea("galleries");

    Room(4621).left(4639).right(4631)
        .spot(everywhere, {go(4569)});

    Room(4639).left(4625).right(4621)
        .spot(everywhere, {go(4628)});

    Room(4631).left(4621).right(4625)
        .spot(everywhere, {remark(10330)});

    Room(4625).left(4631).right(4639)
        .spot(everywhere, {remark(10298)});

    Room(4628).left(4623).right(4623)
        .overlay(22381, Centre{935, 167.5}, {82, 291}, leftPaintingMidFlipped)
        .overlay(22379, Centre{1131, 497}, {298, 446}, leftPaintingRightFlipped)
        .overlay(22376, Centre{880.5, 344}, {55, 154}, leftPaintingLeftFlipped)
        .spot({825, 1280, 0, 720}, {go(4627)})
        .spot({0, 835, 0, 720}, {go(4629)});

    Room(4623).left(4628).right(4628)
        .atRedraw({closeRoof()})
        .spot(everywhere, {go(4631)});

    Room(4627, "close-up of the left painting triple").back(4628)
        .overlay(22380, Centre{703.5, 208}, {225, 316}, leftPaintingMidFlipped)
        .overlay(22384, Centre{1099, 446.5}, {306, 231}, leftPaintingRightFlipped)
        .overlay(22374, Centre{299.5, 448}, {323, 238}, leftPaintingLeftFlipped)
        .spot({885, 1280, 255, 638}, {flip(leftPaintingRightFlipped)}).shows("right painting")
        .spot({513, 898, 0, 423}, {flip(leftPaintingMidFlipped)}).shows("middle painting")
        .spot({105, 513, 293, 605}, {flip(leftPaintingLeftFlipped)}).shows("left painting")
        .spot(everywhere, {remark(10003)});

    Room(4629).left(4630).right(4634)
        .overlay(22377, Centre{756.5, 262}, {29, 56}, rightPaintingLeftFlipped)
        .overlay(22562, Centre{808, 282.5}, {40, 123}, rightPaintingRightFlipped)
        .overlay(22389, Centre{781.5, 210.5}, {25, 83}, rightPaintingMidFlipped)
        .spot({0, 1018, 0, 720}, {go(4642)})
        .spot({1000, 1280, 0, 720}, {go(4634)});

    Room(4630).left(4637).right(4629)
        .atRedraw({closeRoof()})
        .spot({533, 875, 0, 720}, {remark(10659)})
        .spot(everywhere, {remark(15983)});

    Room(4634, "the wide view over the atrium").left(4629).right(4637)
        .overlay(22371, Centre{527.5, 405}, {29, 14}, gemPlaced)
        .overlay(22225, Centre{1005.5, 303.5}, {17, 21}, atriumLeftPlantMoved)
        .overlay(22226, Centre{969.5, 244.5}, {63, 19}, atriumLeftPlantMoved)
        .overlay(22224, Centre{952, 412.5}, {110, 85}, atriumLeftPlantMoved)
        .overlay(22223, Centre{1023, 404.5}, {32, 69}, atriumLeftPlantMoved)
        .overlay(22222, Centre{947, 300.5}, {96, 85}, atriumLeftPlantMoved)
        .overlay(22304, Centre{322, 412.5}, {98, 85}, atriumRightPlantMoved)
        .overlay(22307, Centre{280.5, 295.5}, {139, 97}, atriumRightPlantMoved)
        .overlay(22300, Centre{250.5, 395}, {21, 16}, atriumRightPlantMoved)
        .overlay(22331, Centre{634.5, 194.5}, {41, 25}, map1Placed)
        .overlay(22255, Centre{877, 245}, {50, 14}, found(woodPlank))
        .overlay(22293, Centre{629, 383.5}, {42, 27}, atriumFireLit)
        .overlay(22280, Centre{683.5, 375.5}, {27, 13}, atriumFireLit)
        .overlay(22287, Centre{605.5, 287}, {153, 114}, atriumFireLit)
        .spot({0, 1275, 0, 718},
              {when(!doAtriumBeamCutscene, {go(4616), openRoof()})
                   .orWhen(gemPlaced,
                           {clear(doAtriumBeamCutscene), set(isRoofOpen),
                            overviewFade(4616, 4616,
                                         {greenBeamOn, redBeamOn, whiteBeamOn, purpleBeamOn})})
                   .otherwise({clear(doAtriumBeamCutscene),
                               overviewFade(4616, 4616, {isRoofOpen})})})
            .shows("step onto the roof switch");

    Room(4637).left(4634).right(4630)
        .overlay(22564, Centre{557, 271}, {14, 58}, leftPaintingRightFlipped)
        .overlay(22563, Centre{521, 280.5}, {22, 83}, leftPaintingLeftFlipped)
        .overlay(22560, Centre{539, 209.5}, {14, 87}, leftPaintingMidFlipped)
        .spot({370, 1280, 0, 720}, {go(4623)})
        .spot({0, 383, 0, 718}, {go(4634)});

    Room(4642).left(4632).right(4632)
        .atRedraw({closeRoof()})
        .spot(everywhere, {go(4622)});

    Room(4632).left(4642).right(4642)
        .overlay(22386, Centre{324, 353}, {170, 214}, rightPaintingLeftFlipped)
        .overlay(22557, Centre{540.5, 300}, {61, 152}, rightPaintingRightFlipped)
        .overlay(22556, Centre{472, 204.5}, {76, 213}, rightPaintingMidFlipped)
        .spot({0, 585, 0, 720}, {go(4626)})
        .spot({580, 1280, 0, 720}, {go(4637)});

    Room(4616, "on the switch").left(4614).right(4611).back(4634, {closeRoof()})
        .overlay(22174, Centre{1126, 9}, {50, 18}, atriumLeftPlantMoved)
        .overlay(22175, Centre{1033.5, 157}, {197, 250}, atriumLeftPlantMoved)
        .overlay(22699, Centre{496, 220}, {142, 440}, isRoofOpen && !gemPlaced)
        .overlay(22184, Centre{222.5, 161}, {223, 244}, atriumRightPlantMoved)
        .overlay(22185, Centre{172.5, 22}, {45, 32}, atriumRightPlantMoved)
        .overlay(22186, Centre{90.5, 86.5}, {33, 31}, atriumRightPlantMoved)
        .overlay(22743, Centre{506.5, 257}, {65, 72}, !isRoofOpen && gemPlaced)
        .overlay(21992, Centre{777, 165.5}, {124, 303}, atriumBackCabMoved)
        .overlay(22127, Centre{693, 158.5}, {292, 317}, atriumFireLit)
        .overlay(22742, Centre{484.5, 251.5}, {231, 503}, isRoofOpen && gemPlaced)
        .overlay(22026, Centre{439, 365.5}, {140, 233},
                 (standingOnAtriumSwitch && gemPlaced) || greenBeamOn)
        .overlay(22155, Centre{610, 241}, {482, 482},
                 (standingOnAtriumSwitch && gemPlaced) || redBeamOn)
        .overlay(22012, Centre{760, 241}, {782, 482},
                 (standingOnAtriumSwitch && gemPlaced) || whiteBeamOn)
        .overlay(22113, Centre{91, 86.5}, {34, 31},
                 (standingOnAtriumSwitch && gemPlaced) || purpleBeamOn)
        .overlay(22114, Centre{631, 241}, {1040, 482},
                 (standingOnAtriumSwitch && gemPlaced) || purpleBeamOn)
        .overlay(22180, Centre{631, 285.5}, {1040, 571},
                 standingOnAtriumSwitch && gemPlaced && ringsAligned)
        .overlay(22028, Centre{631, 285.5}, {1040, 571}, found(picFull) && found(emblemFull))
        .atRedraw({when(gemPlaced, {message(10784)}, {message(10507)})})
        .spot({0, 1275, 0, 720}, {when(gemPlaced, {message(10784)}, {message(10507)})});

    Room(4614, "on the switch").left(4617).right(4616)
        .spot({288, 955, 0, 718}, {go(4640)})
        .spot({0, 305, 0, 720}, {go(4642)})
        .spot({958, 1280, 0, 720}, {remark(10322)});

    Room(4611, "on the switch").left(4616).right(4617)
        .spot({0, 1038, 0, 718}, {go(4636)})
        .spot({1033, 1280, 0, 718}, {go(4623)});

    Room(4617, "on the switch").left(4611).right(4614)
        .spot(everywhere, {go(4630)});

    Room(4622).left(4641).right(4635)
        .spot({0, 1280, 0, 718}, {remark(10298)});

    Room(4641).left(4638).right(4622)
        .spot({0, 1280, 0, 718}, {remark(10300)});

    Room(4635).left(4622).right(4638)
        .overlay(22370, Centre{542, 392.5}, {36, 25}, found(key10))
        .spot(everywhere, {go(4612)});

    Room(4638).left(4635).right(4641)
        .spot({0, 1280, 0, 718}, {go(4632)});

    Room(4626, "close-up of the right painting triple").back(4632)
        .overlay(22373, Centre{247, 459}, {300, 222}, rightPaintingLeftFlipped)
        .overlay(22387, Centre{1071, 468}, {316, 226}, rightPaintingRightFlipped)
        .overlay(22375, Centre{675.5, 263}, {219, 302}, rightPaintingMidFlipped)
        .spot({875, 1280, 313, 625}, {flip(rightPaintingRightFlipped)}).shows("right painting")
        .spot({533, 813, 80, 445}, {flip(rightPaintingMidFlipped)}).shows("middle painting")
        .spot({0, 408, 323, 585}, {flip(rightPaintingLeftFlipped)}).shows("left painting")
        .spot(everywhere, {remark(10298)});

    Room(4640, "beside the switch").left(4624)
        .atRedraw({closeRoof()})
        .spot(everywhere, {remark(10329)});

    Room(4624, "beside the switch").right(4640)
        .spot({308, 893, 0, 720}, {go(4611), openRoof()})
        .spot({885, 1280, 0, 720}, {go(4640)})
        .spot({0, 318, 0, 720}, {remark(10300)});

    Room(4636, "beside the switch").right(4633)
        .overlay(22337, Centre{904.5, 213}, {63, 12}, found(zippo))
        .overlay(22332, Centre{221.5, 623.5}, {53, 89}, found(gasCanDirty))
        .atRedraw({closeRoof()})
        .spot({98, 335, 535, 720},
              {when(found(gasCanDirty), {message(10340)}, {pickUp(gasCanDirty)})}).shows("gas can")
        .spot({823, 980, 173, 258}, {when(found(zippo), {message(10340)}, {pickUp(zippo)})})
            .shows("lighter")
        .spot(everywhere, {remark(10340)});

    Room(4633, "beside the switch").left(4636)
        .spot({433, 960, 0, 718}, {go(4614), openRoof()})
        .spot({0, 438, 0, 720}, {go(4636)})
        .spot({960, 1280, 0, 720}, {remark(10300)});

    Room(4576).left(4583).right(4583)
        .overlay(21683, Centre{233, 360}, {466, 720}, atriumLeftPlantMoved)
        .overlay(21684, Centre{523, 541}, {58, 30}, atriumLeftPlantMoved)
        .overlay(21685, Centre{476, 490}, {20, 24}, atriumLeftPlantMoved)
        .overlay(21686, Centre{549.5, 511.5}, {19, 21}, atriumLeftPlantMoved)
        .overlay(21847, Centre{640, 54}, {34, 14}, chessPaperPlaced)
        .overlay(21828, Centre{1048, 550}, {464, 340}, atriumBackCabMoved)
        .overlay(21835, Centre{1035, 122.5}, {242, 115}, ringsAligned)
        .overlay(21837, Centre{888, 110}, {52, 62}, ringsAligned)
        .overlay(21763, Centre{1035, 125}, {242, 110}, found(picFull) && found(emblemFull))
        .spot({0, 1280, 0, 715}, {go(4588)});

    Room(4583).left(4576).right(4576)
        .overlay(21757, Centre{1097.5, 469.5}, {37, 25}, found(woodPlank))
        .overlay(21758, Centre{943, 472.5}, {16, 19}, found(woodPlank))
        .overlay(21891, Centre{226, 699}, {28, 42}, atriumFireLit)
        .overlay(21892, Centre{82, 518.5}, {164, 197}, atriumFireLit)
        .spot({0, 1275, 0, 720}, {go(4553)});

    Room(4600).left(4604).right(4604)
        .overlay(22040, Centre{994, 657}, {52, 94}, atriumFireLit)
        .overlay(22041, Centre{938, 148}, {40, 30}, atriumFireLit)
        .overlay(22042, Centre{928.5, 189}, {29, 20}, atriumFireLit)
        .overlay(22043, Centre{940, 653}, {38, 86}, atriumFireLit)
        .overlay(22044, Centre{825.5, 187}, {43, 30}, atriumFireLit)
        .spot({0, 1280, 0, 718}, {go(4542)});

    Room(4604).left(4600).right(4600)
        .overlay(22192, Centre{351, 240.5}, {36, 33}, ring2Unlocked)
        .overlay(22193, Centre{367, 211.5}, {32, 33}, ring3Unlocked)
        .overlay(22194, Centre{382.5, 182.5}, {29, 33}, ring4Unlocked)
        .overlay(22059, Centre{1054.5, 360}, {451, 720}, atriumRightPlantMoved)
        .overlay(22551, Centre{329, 278.5}, {50, 43}, ring1Unlocked)
        .overlay(22073, Centre{308, 190}, {52, 58}, ringsAligned)
        .overlay(22190, Centre{143, 212.5}, {286, 119}, ringsAligned)
        .overlay(22191, Centre{175.5, 175.5}, {105, 69}, found(picFull) && found(emblemFull))
        .overlay(22091, Centre{261.5, 144.5}, {27, 17}, gemPlaced)
        .spot({0, 1280, 0, 718}, {go(4606)});
}
