// Flags of the dormitories.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define DORMITORY_FLAGS(RESETS, KEPT) \
    RESETS(disk1Found, false) \
    RESETS(disk1Placed, false) \
    RESETS(diskFound1, false) \
    RESETS(dorm2Cab1CabOpen, false) \
    RESETS(dorm2Cab1DrawerOpen, false) \
    RESETS(dorm2Cab2CabOpen, false) \
    RESETS(dorm2Cab2DrawerOpen, false) \
    RESETS(dorm2Cab3CabOpen, false) \
    RESETS(dorm2Cab3DrawerOpen, false) \
    RESETS(dorm3Cab1CabOpen, false) \
    RESETS(dorm3Cab1DrawerOpen, false) \
    RESETS(dorm3Cab2CabOpen, false) \
    RESETS(dorm3Cab2DrawerOpen, false) \
    RESETS(dorm3Cab3CabOpen, false) \
    RESETS(dorm3Cab3DrawerOpen, false) \
    RESETS(dormCab1CabOpen, false) \
    RESETS(dormCab1DrawerOpen, false) \
    RESETS(dormCab2CabOpen, false) \
    RESETS(dormCab2DrawerOpen, false) \
    RESETS(dormComplete, false) \
    RESETS(dormsGlassBroken, false) \
    RESETS(dormsRoom2Open, false) \
    RESETS(dormsRoom3Open, false) \
    RESETS(dormsRoom3Unlocked, false) \
    RESETS(dormsTablePushed, false) \
    RESETS(elevatorCompletionCount, 0.0) \
    RESETS(geminiKeyPlaced, false) \
    RESETS(newspaperFound1, false) \
    RESETS(newspaperFound2, false) \
    RESETS(sanctuary1Complete, false) \
    RESETS(shape3Found, false) \
    RESETS(shape3Placed, false)
// clang-format on
DECLARE_FLAGS(4, DORMITORY_FLAGS)
