// Flags of the dining room, the pantry and hallway 1.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define DINING_FLAGS(RESETS, KEPT) \
    RESETS(darkCreepyVoice1, false) \
    RESETS(darkDiningButtonPushed, false) \
    RESETS(darkDiningCabLeftOpen, false) \
    RESETS(darkDiningCabOpen, false) \
    RESETS(darkDiningCabRightOpen, false) \
    RESETS(darkDiningDrawerOpen, false) \
    RESETS(darkDiningPainting1Moved, false) \
    RESETS(darkDiningPainting2Moved, false) \
    RESETS(darkPantrySeen, false) \
    RESETS(diningButtonPushed, false) \
    RESETS(diningCabDrawerOpen, false) \
    RESETS(diningCabLeft, false) \
    RESETS(diningCabRight, false) \
    RESETS(diningCabSmallOpen, false) \
    RESETS(diningPaintingDown, false) \
    RESETS(diningSmallCabUnlocked, false) \
    RESETS(disk2Found, false) \
    RESETS(disk2Read, false) \
    RESETS(fork1Placed, false) \
    RESETS(fork2Placed, false) \
    RESETS(hallway1complete, false) \
    RESETS(hallway1DoorOpened, false) \
    RESETS(hallway1Message, 0.0) \
    RESETS(headInPotMessage, 0.0) \
    RESETS(inDarkDiningRoom, false) \
    RESETS(keyPushed, false) \
    RESETS(knife1Placed, false) \
    RESETS(knife2Placed, false) \
    RESETS(lungMoved, false) \
    RESETS(matPlaced, false) \
    RESETS(mug1Placed, false) \
    RESETS(mug2Placed, false) \
    RESETS(newspaperFound4, false) \
    RESETS(noticedDiningKnobMissing, false) \
    RESETS(paintingPlaced, false) \
    RESETS(paintingWithKey, false) \
    RESETS(paintingWithoutKey, false) \
    RESETS(pantryOpened, false) \
    RESETS(platePlaced, false) \
    RESETS(potLidOff, false) \
    RESETS(sanctuary3Complete, false) \
    RESETS(spoon1Placed, false) \
    RESETS(spoon2Placed, false) \
    RESETS(wineGlass1Placed, false) \
    RESETS(wineGlass2Placed, false)
// clang-format on
DECLARE_FLAGS(7, DINING_FLAGS)
