// Flags of the piano wing and the dark atrium.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define PIANO_FLAGS(RESETS, KEPT) \
    RESETS(alreadyReportedAllNewspapers, false) \
    RESETS(atriumBooksPulled, 0.0) \
    RESETS(atriumButtons, 0.0) \
    RESETS(atriumKeyPadLightReset, 0.0) \
    RESETS(atriumKeyPlaced, 0.0) \
    RESETS(backClockLeftCabOpen, false) \
    RESETS(backRightFloorCabOpen, false) \
    RESETS(buttonPuzzleComplete, false) \
    RESETS(carouselHallDone, false) \
    RESETS(carouselMessagesShown, 0.0) \
    RESETS(clockPuzzleComplete, false) \
    RESETS(darkAtriumComplete, false) \
    RESETS(darkButtonPuzzleComplete, false) \
    RESETS(fakeDoorCutsceneOver, false) \
    RESETS(fakeDoorOpen, false) \
    RESETS(fakeDoorUnlock, false) \
    RESETS(leftClockCabOpen, false) \
    RESETS(map1Found, false) \
    RESETS(map2Found, false) \
    RESETS(map3Found, false) \
    RESETS(midCenterpieceCabOpen, false) \
    RESETS(newspaperFound8, false) \
    RESETS(pianoAllLightsOn, false) \
    RESETS(pianoBlueLight, false) \
    RESETS(pianoButton, false) \
    RESETS(pianoGreenLight, false) \
    RESETS(pianoHelperMessageSeen, false) \
    RESETS(pianoPurpleLight, false) \
    RESETS(pianoPuzzleComplete, false) \
    RESETS(pianoRoofMoved, 0.0) \
    RESETS(pianoYellowLight, false) \
    RESETS(rightCenterpieceCabOpen, false) \
    RESETS(rightStairBookPulled, false) \
    RESETS(ring4Unlocked, false) \
    RESETS(shard2Found, false) \
    RESETS(shard3Found, false) \
    RESETS(shard4Found, false) \
    RESETS(songButtonPushed, false) \
    RESETS(terminalFound7, false) \
    RESETS(terminalFound9, false) \
    RESETS(lastTalkHeard, false) \
    RESETS(upstairsLeftBookPulled, false) \
    RESETS(upstairsRightBookPulled, false)
// clang-format on
DECLARE_FLAGS(10, PIANO_FLAGS)
