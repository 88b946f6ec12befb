// Flags of the morgue and the tutorial.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define MORGUE_FLAGS(RESETS, KEPT) \
    RESETS(bloodDrained, false) \
    RESETS(boodDrained, false) \
    RESETS(crowbarTaken, false) \
    RESETS(cubbieOpen, false) \
    RESETS(cubbieUnlocked, false) \
    RESETS(isMandatoryCompleted, false) \
    RESETS(morgueComplete, false) \
    RESETS(morgueElevatorOpened, false) \
    RESETS(morgueKeyFound, false) \
    RESETS(plungerFound, false) \
    RESETS(shape1Found, false) \
    RESETS(tutorial1done, false) \
    RESETS(tutorial2done, false) \
    RESETS(tutorial3done, false) \
    RESETS(tutorial4done, false) \
    RESETS(tutorial5done, false) \
    RESETS(tutorial6done, false) \
    RESETS(tutorial7done, false) \
    RESETS(tutorial8done, false) \
    RESETS(tutorial9done, false) \
    RESETS(tutorial10done, false) \
    RESETS(tutorial11done, false) \
    RESETS(tutorial12done, false) \
    RESETS(tutorial13done, false) \
    RESETS(tutorial14done, false) \
    RESETS(tutorial15done, false) \
    RESETS(tutorial16done, false) \
    RESETS(tutorial17done, false) \
    RESETS(tutorial18done, false) \
    RESETS(tutorial19done, false) \
    RESETS(tutorialEnded, false)
// clang-format on
DECLARE_FLAGS(3, MORGUE_FLAGS)
