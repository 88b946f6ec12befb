// Flags of puzzles and devices.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define PUZZLE_FLAGS(RESETS, KEPT) \
    RESETS(alreadyReportedHardcoreGamerAchievement, false) \
    RESETS(bombPuzzleSeen, false) \
    RESETS(elevatorHelperSelection1, 1.0) \
    RESETS(elevatorHelperSelection2, 2.0) \
    RESETS(elevatorHelperSelection3, 2.0) \
    RESETS(elevatorHelperSelection4, 4.0) \
    RESETS(elevatorHelperSelection5, 5.0) \
    RESETS(elevatorHelperSelection6, 6.0) \
    RESETS(hasBlockPuzzle3SkipButtonDisplayed, false) \
    RESETS(pianoPuzzleCurrentRound, 1.0) \
    RESETS(playSterileSobbingWoman, false) \
    RESETS(round5Complete, false) \
    RESETS(sanctuary6Complete, false) \
    RESETS(sanctuary7Complete, false) \
    RESETS(stovePuzzleSolved, false) \
    RESETS(timerBookPuzzleNumberOfAttempts, 0.0) \
    RESETS(timerPianoCompletion, 0.0)
// clang-format on
DECLARE_FLAGS(12, PUZZLE_FLAGS)
