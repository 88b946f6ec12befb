#include "main/game/Safes.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Codes.h"
#include "main/views/Rule.h"

const std::vector<Safes::Safe>& Safes::all() {
    using namespace rule;
    using namespace flag;
    static const std::vector<Safe> safes = {
        // 1: the bathroom's
        {codes::bathroomSafe, keep({play("SafeUnlock"), set(bathroomSafeOpen),
                                    set(bathroomSafeOpened), objective(1715)})},
        // 2: that of manor room 2; its code is in the picture of view 4218
        {{4, 0, 8, 6}, keep({play("SafeUnlock"), set(manorRoom2SafeUnlocked, 4)})},
        // 3: the trap; its code is in view 4662, once the word search is solved: the last letters
        // left over are D, E, A, D, and the code is their places in the alphabet
        {{4, 5, 1, 4}, keep({play("SafeUnlock"), set(trapSafeUnlock)})},
        // 4: the atrium's clock; its code is in the close-up of view 4986
        {{9, 1, 4, 3},
         keep({set(atriumKeyPadLightReset, 4), set(clockPuzzleComplete), objective(1779),
               play("DoorLockUnlockGeneral"), message(10395)})},
    };
    return safes;
}

const Safes::Safe& Safes::numbered(int safe) {
    if (safe < 1 || safe > static_cast<int>(all().size())) {
        throw std::out_of_range("there is no safe " + std::to_string(safe));
    }
    return all()[static_cast<size_t>(safe) - 1];
}

void Safes::tryCode(int safe, int digit) {
    const auto& [code, opening] = numbered(safe);
    tarnvel.sound->soundFile("gameaudio/SafeButtonBeep.mp3");
    currentSafeCodeTry.push_back(digit);
    updateDigitCount();
    if (currentSafeCodeTry.size() < code.size()) return;
    if (!std::equal(code.begin(), code.end(), currentSafeCodeTry.begin())) {
        reset(true);
        tarnvel.texts->messageSet(10451);
        return;
    }
    reset(false);
    tarnvel.texts->messageSet(9540);
    rule::run(opening);
    updateDigitCount();
}

void Safes::reset(bool withFeedback) {
    if (currentSafeCodeTry.empty()) return;
    currentSafeCodeTry.clear();
    updateDigitCount();
    if (withFeedback) tarnvel.sound->soundFile("gameaudio/ErrorGeneral.mp3");
}

void Safes::updateDigitCount() {
    const bool isSolved = tarnvel.flags->isTrue(flag::clockPuzzleComplete);
    const auto held = static_cast<double>(currentSafeCodeTry.size());
    tarnvel.flags->set(flag::keypadCombination, isSolved ? 4 : held);
}
