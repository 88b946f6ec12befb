/*
 * Plays a recording with two captions, then moves the story on. play() waits for the fade-in
 * before walk() starts the sound, and either the timer there or the skip leads to end().
 */
#include "kvoCustomCode/Cutscenes/Opening.h"

#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Engine.h"
#include "main/flags/Opening.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

Opening::Opening()
    : story_(
          keep({clear(isNewGame), set(openingCutsceneDone), footsteps("BootsOnWood"), go(5614)})),
      afterwards_(keep({message(15869), redraw()})) {
    game->csOpening = [this] { play(); };
}

void Opening::play() {
    constexpr double fadeIn = 500;
    if (!scene_.start(fadeIn)) return;
    // The skip can come before walk() has set a channel; the 0 keeps end() from using one left
    // from an earlier run.
    soundtrack_ = 0;
    scene_.offerSkip([this] { end(); });
    scene_.time().after(fadeIn, [this] { walk(); });
}

void Opening::walk() {
    scene_.log("SEQUENCE 1 STARTING..");
    soundtrack_ = tarnvel.sound->playLoadedFile(
        tarnvel.sound->soundLoad("gameaudio/openingSequence_walkingToRoom.mp3"));
    auto say = [this](double moment, int messageID) {
        constexpr double time = 5000;
        scene_.time().after(moment, [=] { tarnvel.sound->showCaption(messageID, time); });
    };
    // The captions cover 1000 to 6000 ms and 7500 to 12500, so they don't overlap and are over
    // before the end at 13750.
    say(1000, 15872);
    say(7500, 15874);
    scene_.time().after(13750, [this] { end(); });
}

void Opening::end() {
    constexpr double fadeOut = 2000;
    sound::fadeOut(soundtrack_, fadeOut);
    scene_.end({.story = story_, .fadeOut = fadeOut, .afterwards = afterwards_});
}
