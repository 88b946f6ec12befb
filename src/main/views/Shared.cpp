#include "main/views/Shared.h"

#include <utility>

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace rule {

Action openDrawer(BoolFlag isOpen) { return together({play("DrawerOpen"), set(isOpen)}); }

Action closeDrawer(BoolFlag isOpen) {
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

Action doorSound() { return play("DoorOpenClose"); }

Action emptyKeypad() {
    return call([] { game->safe.reset(true); });
}
Action pressWrongButton() {
    return together({play("ErrorGeneral_reverb"), set(flag::atriumButtons, 0), message(10284)});
}

namespace {

BoolFlag flagWith(int number) { return {static_cast<FlagId>(number)}; }

}  // namespace

Action pullBook(BoolFlag book) {
    return saying(
        {message(10273), message(10910)},
        call([](int flag) { game->books.pullBook(flagWith(flag)); }, static_cast<int>(book.id)));
}
Action paintingFlipAndCheck(BoolFlag painting) {
    return saying({message(24501)},
                  call([](int flag) { game->paintingFlipAndCheck(flagWith(flag)); },
                       static_cast<int>(painting.id)));
}

Action viewEffect(const char* name) {
    return call([](const char* effect) { tarnvel.display->viewEffectSet(effect); }, name);
}

Action footsteps(const char* terrain) {
    return call([](const char* name) { tarnvel.musicManager->steps.Load(name); }, terrain);
}
Action nextMusicLevel() {
    return call([] { tarnvel.musicManager->StartNextLevel(); });
}

Action stopMusic() {
    return call([] { tarnvel.musicManager->StopAll(); });
}
Action restartMusic() {
    return call([] { tarnvel.musicManager->ReturnToGame(); });
}
Action pauseMusic(int fadeTime) {
    return call(
        [](int time) {
            MusicManager& music = *tarnvel.musicManager;
            const bool fades = std::exchange(music.doFading, time > 0);
            const double usual = std::exchange(music.pauseResumeFadeTime, time);
            music.PauseAll();
            music.doFading = fades;
            music.pauseResumeFadeTime = usual;
        },
        fadeTime);
}

}  // namespace rule
