// Flags of the bomb rooms, the hangman and the sterile room.
#pragma once

#include "main/core/Flag.h"

// clang-format off
#define BOMB_FLAGS(RESETS, KEPT) \
    RESETS(ambulanceDoor, false) \
    RESETS(babyAudioPlayed, false) \
    RESETS(batteriesInserted, false) \
    RESETS(BatteryFound, 0.0) \
    RESETS(bombCreepyVoice1, false) \
    RESETS(bombCreepyVoice2, false) \
    RESETS(bombCreepyVoice2AtBlackboard, false) \
    RESETS(bombCreepyVoice2AtBomb, false) \
    RESETS(bombCreepyVoice3, false) \
    RESETS(bombDetonated, false) \
    RESETS(bombFound, false) \
    RESETS(bombMessage, 0.0) \
    RESETS(bombPlaced, false) \
    RESETS(bombRoomStairway, false) \
    RESETS(bookPuzzleComplete, false) \
    RESETS(clockPlaced, false) \
    RESETS(dadLowered, false) \
    RESETS(disk4Read, false) \
    RESETS(disk5Found, false) \
    RESETS(disk5Read, false) \
    RESETS(disk6Found, false) \
    RESETS(exitedBombRoom, false) \
    RESETS(farFloorCabOpen, false) \
    RESETS(farLeftBookPulled, false) \
    RESETS(farRightBookPulled, false) \
    RESETS(firstViewOfDadMessage, false) \
    RESETS(gearsVisible, false) \
    RESETS(gogglesFound, false) \
    RESETS(hall2DoorUnlocked, false) \
    RESETS(hall3Message, 0.0) \
    RESETS(hallway2DoorOpened, false) \
    RESETS(hallway3DoorOpened, false) \
    RESETS(hangmanCreepyVoice1, false) \
    RESETS(hangmanGearPuzzleComplete, false) \
    RESETS(hangmanLight2Down, false) \
    RESETS(hangmanLight2Left, false) \
    RESETS(hangmanLight2Right, false) \
    RESETS(hangmanLight2Up, false) \
    RESETS(hangmanLightDown, false) \
    RESETS(hangmanLightLeft, false) \
    RESETS(hangmanLightRight, false) \
    RESETS(hangmanLightUp, false) \
    RESETS(hangmanMessage, 0.0) \
    RESETS(hangmanRoomEntered, false) \
    RESETS(hangmanWallOpen, false) \
    RESETS(inBombRoom, false) \
    RESETS(leftStairBookPulled, false) \
    RESETS(lightboxOpen, false) \
    RESETS(lightsTurnedOff, false) \
    RESETS(newspaperFound6, false) \
    RESETS(sanctuary5Complete, false) \
    RESETS(sterileCab2BottomOpen, false) \
    RESETS(sterileCab2TopOpen, false) \
    RESETS(sterileCabBottomOpen, false) \
    RESETS(sterileCabTopOpen, false) \
    RESETS(sterileCreepyVoice1, false) \
    RESETS(sterileElectric1Off, false) \
    RESETS(sterileElectric2Off, false) \
    RESETS(sterileElectric3Off, false) \
    RESETS(sterileElectricPuzzle1Done, false) \
    RESETS(sterileElectricPuzzle2Done, false) \
    RESETS(sterileElectricPuzzle3Done, false) \
    RESETS(sterileGirlCutscenePlayed, false) \
    RESETS(sterileRoomMessage, 0.0) \
    RESETS(suicideNoteRead, false) \
    RESETS(terminalFound5, false) \
    RESETS(terminalFound6, false) \
    RESETS(zevodaKnowsIsSimulation, false) \
    RESETS(zevodaKnowsMomRecruitedHer, false) \
    RESETS(zevodaKnowsSheKilledHer, false)
// clang-format on
DECLARE_FLAGS(9, BOMB_FLAGS)
