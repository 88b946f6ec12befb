/*
 * Carries out rules that act mostly through the shared flags: the dust, the breathing loop, the
 * painting puzzle, and the steps after a load or a restart. The breathing's sound and channel live
 * in the object instead of in flags, so afterRestart() has to stop them itself.
 */
#include "main/game/Game.h"

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Sanctuary.h"
#include "main/game/OldSaves.h"
#include "main/interface/Objectives.h"

Game* game = nullptr;

// Writes both flags on every call, so that one kind of dust replaces the other.
void Game::setDust(bool isDark, const std::string& who) {
    printToConsole(who + " -> Setting to " + (isDark ? "DARK" : "NORMAL"));
    tarnvel.flags->set(flag::doDarkDustParticle, isDark);
    tarnvel.flags->set(flag::doNormalDustParticle, !isDark);
}

void Game::startZevodaBreathing() {
    constexpr double fadeIn = 3000;
    printToConsole("STARTING ZEVODA BREATHING");
    breathing_ = tarnvel.sound->soundLoad("gameaudio/ZevodaBreathing.mp3");
    breathingChannel_ = tarnvel.sound->playLoadedFile(breathing_, true);
    if (breathingChannel_ == 0) return;  // muted
    // The loop is already playing here, so it is silenced before the fade brings it up over three
    // seconds.
    sound::setVolume(breathingChannel_, 0);
    sound::fade(breathingChannel_, 1, fadeIn);
}

void Game::stopZevodaBreathing() {
    printToConsole("STOPPING ZEVODA BREATHING");
    breathing_.dispose();
    breathing_ = {};
    breathingChannel_ = 0;
}

// Turns a painting over. The right ones of the six open the second ring of the cipher.
void Game::paintingFlipAndCheck(BoolFlag painting) {
    struct Painting {
        BoolFlag flag;
        bool isFlipped;
    };
    static constexpr Painting solution[] = {
        {flag::leftPaintingLeftFlipped, true},  {flag::leftPaintingMidFlipped, false},
        {flag::leftPaintingRightFlipped, true}, {flag::rightPaintingLeftFlipped, false},
        {flag::rightPaintingMidFlipped, true},  {flag::rightPaintingRightFlipped, true},
    };
    tarnvel.flags->set(painting, !tarnvel.flags->isSet(painting));
    tarnvel.sound->soundFile("gameaudio/PaintingFlip.mp3");
    // All six have to match, and a painting that is flipped but shouldn't be counts as a mismatch,
    // too. The first mismatch ends the check without any feedback beyond the flip.
    for (const Painting& each : solution) {
        if (tarnvel.flags->isSet(each.flag) != each.isFlipped) return;
    }
    tarnvel.flags->set(flag::ring2Unlocked, true);
    tarnvel.sound->soundFile("gameaudio/cipherRingUnlock.mp3");
    tarnvel.objectives->objectiveShowCompleted(1783);
    tarnvel.texts->messageSet(10097);
}

void Game::afterLoad() {
    repairOldSave();
    books.afterLoad();
    safe.updateDigitCount();
}

void Game::afterRestart() {
    // Resets only the base part. The entries that the scripts filled in are members of Game itself
    // and must survive.
    static_cast<UnsavedResults&>(*this) = {};
    books.endSilently();
    // The digit count is derived from this list, so the list is emptied first.
    safe.currentSafeCodeTry.clear();
    safe.updateDigitCount();
    stopZevodaBreathing();
}
