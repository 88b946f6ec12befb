#include "main/game/Safes.h"

#include <algorithm>

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/game/Codes.h"
#include "main/interface/Objectives.h"

void Safes::tryCode(int keypad, int digit) {
    const codes::SafeCode& code = codes::safes[static_cast<size_t>(keypad) - 1];
    tarnvel.sound->soundFile("gameaudio/SafeButtonBeep.mp3");
    currentSafeCodeTry.push_back(digit);
    matchCount();
    if (currentSafeCodeTry.size() < code.size()) return;
    if (!std::equal(code.begin(), code.end(), currentSafeCodeTry.begin())) {
        reset(true);
        tarnvel.texts->messageSet(10451);
        return;
    }
    reset(false);
    tarnvel.texts->messageSet(9540);
    open(keypad);
    matchCount();
}

void Safes::open(int keypad) {
    Flags& flags = *tarnvel.flags;
    if (keypad != atriumClock) tarnvel.sound->soundFile("gameaudio/SafeUnlock.mp3");
    switch (keypad) {
        case bathroom:
            flags.set(flag::bathroomSafeOpen, true);
            flags.set(flag::bathroomSafeOpened, true);
            tarnvel.objectives->objectiveShowCompleted(1715);
            break;
        case manorRoom2:
            flags.set(flag::manorRoom2SafeUnlocked, 4);
            break;
        case trap:
            flags.set(flag::trapSafeUnlock, true);
            break;
        case atriumClock:
            flags.set(flag::atriumKeyPadLightReset, 4);
            flags.set(flag::clockPuzzleComplete, true);
            tarnvel.objectives->objectiveShowCompleted(1779);
            tarnvel.sound->soundFile("gameaudio/DoorLockUnlockGeneral.mp3");
            tarnvel.texts->messageSet(10395);
            break;
    }
}

void Safes::reset(bool withFeedback) {
    if (currentSafeCodeTry.empty()) return;
    currentSafeCodeTry.clear();
    matchCount();
    if (withFeedback) tarnvel.sound->soundFile("gameaudio/ErrorGeneral.mp3");
}

void Safes::matchCount() {
    const bool isSolved = tarnvel.flags->isTrue(flag::clockPuzzleComplete);
    const auto held = static_cast<double>(currentSafeCodeTry.size());
    tarnvel.flags->set(flag::keypadCombination, isSolved ? 4 : held);
}
