// Flags of the interface and the start.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define INTERFACE_FLAGS(RESETS, KEPT) \
    RESETS(doFireRain, false) \
    RESETS(seenInventory, false) \
    RESETS(seenObjectives, false) \
    RESETS(useElevatorHelper, false) \
    RESETS(useHintButton, false)
// clang-format on
DECLARE_FLAGS(1, INTERFACE_FLAGS)
