// Flags of the operating rooms.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define OPERATING_FLAGS(RESETS, KEPT) \
    RESETS(allButtonsPushed, false) \
    RESETS(cabinetButtonPushed, false) \
    RESETS(cabinetLeftButtonPushed, false) \
    RESETS(cabinetRightButtonPushed, false) \
    RESETS(cancerKeyPlaced, false) \
    RESETS(deadGuyMessage, 0.0) \
    RESETS(lockedRoomOpened, false) \
    RESETS(newspaperFound3, false) \
    RESETS(oilCanUsed, false) \
    RESETS(operatingRoom1Open, false) \
    RESETS(operatingRoom2CabOpen, false) \
    RESETS(operatingRoom2CabRightOpen, false) \
    RESETS(operatingRoomComplete, false) \
    RESETS(sanctuary2Complete, false) \
    RESETS(shape4Found, false) \
    RESETS(shape4Placed, false) \
    RESETS(stretchButtonPushed, false) \
    RESETS(surgeOperatingDone, false) \
    RESETS(terminalFound1, false)
// clang-format on
DECLARE_FLAGS(5, OPERATING_FLAGS)
