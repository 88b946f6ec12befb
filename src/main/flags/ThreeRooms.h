// Flags of the three rooms and the baby room.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define THREE_ROOMS_FLAGS(RESETS, KEPT) \
    RESETS(babyBoardBigDone, false) \
    RESETS(babyBoardSmallDone, false) \
    RESETS(babyBoardTallDone, false) \
    RESETS(babyCabCabOpen, false) \
    RESETS(babyCabDrawerOpen, false) \
    RESETS(babyCabUnlocked, false) \
    RESETS(babyCreepyVoice1, false) \
    RESETS(babyDresserDrawerBottOpen, false) \
    RESETS(babyDresserDrawerMidOpen, false) \
    RESETS(babyDresserDrawerTopOpen, false) \
    RESETS(babyRoomFirstMessage, false) \
    RESETS(babyRoomSecondMessage, false) \
    RESETS(babySecondCutscenePlayed, false) \
    RESETS(bearMoved, false) \
    RESETS(bottleBroken, false) \
    RESETS(deviceHasAccelerometer, false) \
    RESETS(disk3Found, false) \
    RESETS(disk3Read, false) \
    RESETS(disk4Found, false) \
    RESETS(doorHandle1Placed, false) \
    RESETS(doorknobFound, false) \
    RESETS(doorknobPlaced, false) \
    RESETS(in3roomRoom1, false) \
    RESETS(manorRoom1Switch, false) \
    RESETS(manorRoom2BottomCabOpen, false) \
    RESETS(manorRoom2DrawerOpen, false) \
    RESETS(manorRoom2LeftCabOpen, false) \
    RESETS(manorRoom2PaintingCut, false) \
    RESETS(manorRoom2PaintingFlip, false) \
    RESETS(manorRoom2PlantMoved, false) \
    RESETS(manorRoom2RightCabOpen, false) \
    RESETS(manorRoom2SafeOpen, false) \
    RESETS(manorRoom2SafeUnlocked, 0.0) \
    RESETS(manorRoom2Switch, false) \
    RESETS(manorRoom2SwitchUnlocked, false) \
    RESETS(manorRoom2TopCabOpen, false) \
    RESETS(musicboxFixed, false) \
    RESETS(musicboxStopped, false) \
    RESETS(newspaperFound5, false) \
    RESETS(safeOpened, false) \
    RESETS(sanctuary4Complete, false) \
    RESETS(secondBuilt, false) \
    RESETS(terminalFound3, false) \
    RESETS(terminalFound4, false) \
    RESETS(thirdBuilt, false) \
    RESETS(trapSafeUnlock, false) \
    RESETS(writingFound, false)
// clang-format on
DECLARE_FLAGS(8, THREE_ROOMS_FLAGS)
