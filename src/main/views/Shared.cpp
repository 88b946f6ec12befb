/*
 * Builds the actions that many rooms use, by joining simpler rules or by wrapping a lambda in
 * call. The lambdas look up tarnvel and game when they run, not when the action is built.
 */
#include "main/views/Shared.h"

#include <utility>

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/PianoWing.h"
#include "main/game/Game.h"
#include "main/shell/MapView.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace rule {

Action openDrawer(BoolFlag isOpen) { return together({play("DrawerOpen"), set(isOpen)}); }

Action closeDrawer(BoolFlag isOpen) {
    // The sound has to come before the clearing, or its test would find the flag already clear.
    // Closing what is shut is silent, so rooms may do it without asking.
    return together({when(isOpen, {play("DrawerClose")}), clear(isOpen)});
}

Action toggleDrawer(BoolFlag isOpen) {
    return when(isOpen, {closeDrawer(isOpen)}, {openDrawer(isOpen)});
}

Action openCabinet(BoolFlag isOpen) { return together({play("CabinetOpen"), set(isOpen)}); }

Action closeCabinet(BoolFlag isOpen) {
    return together({when(isOpen, {play("CabinetClose")}), clear(isOpen)});
}

Action toggleCabinet(BoolFlag isOpen) {
    return when(isOpen, {closeCabinet(isOpen)}, {openCabinet(isOpen)});
}

Action openCloseDoor() { return play("DoorOpenClose"); }

Action staysLocked(int remark) { return together({message(remark), play("CabinetLocked_mixed2")}); }

Action keepMessage() {
    return call([] { tarnvel.texts->keepMessage(); });
}

Action emptyKeypad() {
    return call([] { game->safe.reset(true); });
}
Action pressWrongButton() {
    return together({play("ErrorGeneral_reverb"), set(flag::atriumButtons, 0), message(10284)});
}

// Only the pointer is captured, so the name has to outlive the action, as a string literal does.
Action viewEffect(const char* name) {
    return call([name] { tarnvel.display->viewEffectSet(name); });
}

Action mapEnable() {
    return call([] { tarnvel.map->inUse = true; });
}
Action mapDisable() {
    return call([] { tarnvel.map->inUse = false; });
}
Action mapGoToView(int view) {
    return call([](To place) { tarnvel.map->mapGoToView(place.view); }, To{view});
}

Action footsteps(const char* terrain) {
    return call([terrain] { tarnvel.musicManager->steps.Load(terrain); });
}
Action nextMusicLevel() {
    return call([] { tarnvel.musicManager->StartNextLevel(); });
}

Action stopMusic() {
    return call([] { tarnvel.sound->soundBackgroundMusicFadeOut(0); });
}
Action restartMusic() {
    return call([] { tarnvel.musicManager->ReturnToGame(); });
}
Action pauseMusic(int fadeTime) {
    // Both settings belong to the music manager, so they are swapped in for this one PauseAll and
    // then put back. A fadeTime of 500 turns fading on for 500 milliseconds; 0 turns it off,
    // whatever the usual setting is.
    return call([fadeTime] {
        MusicManager& music = *tarnvel.musicManager;
        const bool fades = std::exchange(music.doFading, fadeTime > 0);
        const double usual = std::exchange(music.pauseResumeFadeTime, fadeTime);
        music.PauseAll();
        music.doFading = fades;
        music.pauseResumeFadeTime = usual;
    });
}

}  // namespace rule
