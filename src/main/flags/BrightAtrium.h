// Flags of the bright atrium.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define ATRIUM_FLAGS(RESETS, KEPT) \
    RESETS(allShardsFound, false) \
    RESETS(atriumBackCabMoved, false) \
    RESETS(atriumBackDoorOpen, false) \
    RESETS(atriumBookOpen, false) \
    RESETS(atriumFireLit, false) \
    RESETS(atriumFireLitYup, false) \
    RESETS(atriumLeftPlantMoved, false) \
    RESETS(atriumRightPlantMoved, false) \
    RESETS(chessPaperPlaced, false) \
    RESETS(doAmbulance, false) \
    RESETS(doAtriumBeamCutscene, false) \
    RESETS(elevatorPuzzleComplete, false) \
    RESETS(gasPlaced, false) \
    RESETS(gemPlaced, false) \
    RESETS(greenBeamOn, false) \
    RESETS(leftPlantFirstTap, false) \
    RESETS(map1Placed, false) \
    RESETS(mapComplete, false) \
    RESETS(purpleBeamOn, false) \
    RESETS(redBeamOn, false) \
    RESETS(rightPaintingLeftFlipped, false) \
    RESETS(rightPaintingMidFlipped, false) \
    RESETS(rightPaintingRightFlipped, false) \
    RESETS(rightPlantFirstTap, false) \
    RESETS(ring1Unlocked, false) \
    RESETS(ring2Unlocked, false) \
    RESETS(ring3Unlocked, false) \
    RESETS(ringsAligned, false) \
    RESETS(shape13Found, false) \
    RESETS(whiteBeamOn, false) \
    RESETS(woodChopped, false) \
    RESETS(woodPlaced, false)
// clang-format on
DECLARE_FLAGS(11, ATRIUM_FLAGS)
