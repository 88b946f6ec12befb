#include "main/game/Game.h"

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/Twins.h"

Game* game = nullptr;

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
    sound::setVolume(breathingChannel_, 0);
    sound::fade(breathingChannel_, 1, fadeIn);
}

void Game::stopZevodaBreathing() {
    printToConsole("STOPPING ZEVODA BREATHING");
    breathing_.dispose();
    breathing_ = {};
    breathingChannel_ = 0;
}

// Six paintings open the second ring of the cipher when the right ones are turned over.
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
    for (const Painting& each : solution) {
        if (tarnvel.flags->isSet(each.flag) != each.isFlipped) return;
    }
    tarnvel.flags->set(flag::ring2Unlocked, true);
    tarnvel.sound->soundFile("gameaudio/cipherRingUnlock.mp3");
    tarnvel.objectives->objectiveShowCompleted(1783);
    tarnvel.texts->messageSet(24501);
}

namespace {

// A tap that came before its music once completed a later part of the story, too: the hanged man's
// door turned the lights out, and the music box ended the nursery. Who stands in the dark without
// its goggles goes back to that door.
void mendLevels() {
    constexpr int hangedMansDoor = 4408, tripsToEndNursery = 5;
    Flags& flags = *tarnvel.flags;
    if (flags.number(flag::elevatorCompletionCount) < tripsToEndNursery)
        flags.set(flag::babyRoomComplete, false);
    const bool isLightOut = flags.isTrue(flag::sterileRoomComplete) ||
                            (flags.isTrue(flag::sterileElectricPuzzle1Done) &&
                             flags.isTrue(flag::sterileElectricPuzzle2Done) &&
                             flags.isTrue(flag::sterileElectricPuzzle3Done));
    if (isLightOut || !flags.isTrue(flag::lightsTurnedOff)) return;
    flags.set(flag::lightsTurnedOff, false);
    const RoomData* room = findRoom(tarnvel.views->viewGet());
    if (room && room->area == std::string_view("dark sterile rooms"))
        tarnvel.views->viewSet(asHere(hangedMansDoor));
}

// The music box once counted as stopped before the surge had made the nursery dark. Who ended the
// program in between, and is still there, stops it again; who has gone on has the dark at least.
void mendMusicBox() {
    constexpr int musicBox = 4252;
    Flags& flags = *tarnvel.flags;
    const bool isDark = flags.text(flag::_currentFilterEffect) == "babyDarkening";
    if (isDark || !flags.isTrue(flag::musicboxStopped) || flags.isTrue(flag::babyRoomComplete))
        return;
    const bool isTokenTaken = (*tarnvel.items)[item::zodiacScorpio].found;
    if (originalOf(tarnvel.views->viewGet()) == musicBox && !isTokenTaken) {
        flags.set(flag::musicboxStopped, false);
    } else {
        tarnvel.display->viewEffectSet("babyDarkening");
    }
}

// Games of version 0 don't tell whether the painting of room 2 was cut open.
void mendPainting() {
    Flags& flags = *tarnvel.flags;
    if (flags.number(flag::_savedGameVersion) >= 1) return;
    flags.set(flag::_savedGameVersion, 1);
    if (flags.isTrue(flag::writingFound) && flags.isTrue(flag::manorRoom2PaintingFlip))
        flags.set(flag::manorRoom2PaintingCut, true);
}

}  // namespace

void Game::afterLoad() {
    // While the house ended behind the morgue's elevator, who entered it was put into the first
    // room, from which no way leads back, and saved there.
    constexpr int elevatorDoor = 3999, firstRoom = 5612, lastRoom = 5619;
    const int view = tarnvel.views->viewGet();
    if (tarnvel.flags->isTrue(flag::morgueElevatorOpened) && view >= firstRoom &&
        view <= lastRoom) {
        tarnvel.views->viewSet(elevatorDoor);
    }
    // The last terminal once counted as read from its first line on, and couldn't be opened again.
    if (!tarnvel.flags->isTrue(flag::lastTalkHeard)) {
        tarnvel.flags->set(flag::terminalFound9, false);
    }
    mendLevels();
    mendMusicBox();
    mendPainting();
    safe.matchCount();
    books.afterLoad();
}

void Game::afterRestart() {
    static_cast<UnsavedResults&>(*this) = {};
    books.endSilently();
    safe.currentSafeCodeTry.clear();
    safe.matchCount();
    stopZevodaBreathing();
}
