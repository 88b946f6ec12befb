// Flags of the opening room and the cubbie.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define OPENING_FLAGS(RESETS, KEPT) \
    RESETS(cubbieShowOtherMessage, false) \
    RESETS(doBreathing, false) \
    RESETS(firstKick, false) \
    RESETS(introComplete, false) \
    RESETS(introWallOpen, false) \
    RESETS(isOptionalCompleted, false) \
    RESETS(openingCutsceneDone, false) \
    RESETS(outOfCubbie, false) \
    RESETS(playerOutOfCubbie, false) \
    RESETS(secondKick, false) \
    RESETS(thirdKick, false) \
    RESETS(tutorialBegan, false)
// clang-format on
DECLARE_FLAGS(2, OPENING_FLAGS)
