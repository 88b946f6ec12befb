#include "main/shell/Shell.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Console.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Engine.h"

namespace {

enum class Press { leftOrUp, rightOrDown };

constexpr Press sequence[] = {Press::leftOrUp, Press::leftOrUp,    Press::rightOrDown,
                              Press::leftOrUp, Press::rightOrDown, Press::rightOrDown,
                              Press::leftOrUp, Press::rightOrDown};
constexpr int lastStep = std::size(sequence) - 1;

// A wrong press starts over. Once the sequence is complete, its last press opens the console again.
void advance(int& step, Press press, bool quiet) {
    const char* sound = nullptr;
    if (press != sequence[step]) {
        step = 0;
        sound = "tarnvelflexibles/tarnvel.menu.close.mp3";
    } else if (step < lastStep) {
        ++step;
    } else {
        tarnvel.console->showConsole();
        sound = "tarnvelflexibles/tarnvel.menu.open.mp3";
    }
    if (sound != nullptr && !quiet) tarnvel.sound->soundFile(sound);
}

}  // namespace

void Shell::LeftOrUp(bool quiet) {
    printToConsole("[LEFT/UP] - Quiet mode? " + tostringsafe(quiet));
    advance(secretSecret_, Press::leftOrUp, quiet);
}

void Shell::RightOrDown(bool quiet) {
    printToConsole("[RIGHT/DOWN] - Quiet mode? " + tostringsafe(quiet));
    advance(secretSecret_, Press::rightOrDown, quiet);
}

bool Shell::isOptInRequired() const {
    const bool isRequired =
        tarnvel.switches->forceOptInToPlay && !tarnvel.flags->isSet(flag::_hasUserAlreadyOpttedIn);
    printToConsole("\nisPrivacyCheckRequired?:" + tostringsafe(isRequired));
    return isRequired;
}

bool Shell::isAgeCheckRequired() {
    if (!tarnvel.switches->forceAgeCheckToPlay) tarnvel.flags->set(flag::_maturityLevel, "adults");
    const bool isRequired = tarnvel.switches->forceAgeCheckToPlay &&
                            !tarnvel.flags->isSet(flag::_hasUserAlreadyAgeChecked);
    printToConsole("\nisAgeCheckRequired?:" + tostringsafe(isRequired));
    return isRequired;
}
