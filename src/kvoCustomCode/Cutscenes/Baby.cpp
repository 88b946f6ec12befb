/*
 * Plays the fall as a sound with two pictures that fade in and out on the scene's clock. The
 * constructor registers the rules and hooks play() into the game; play() schedules everything at
 * once. Skipping and the last timer both lead to end(), which hands the rules to the scene.
 */
#include "kvoCustomCode/Cutscenes/Baby.h"

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"
#include "tarnvel/musicmanager/MusicManager.h"

using namespace rule;
using namespace flag;

Baby::Baby()
    : story_(keep(
          {when(!deviceHasAccelerometer,
                {log("BABY CUTSCENE: No accelerometer!  Hiding rocket!"), set(babyBoardTallDone)}),
           arrive(4260)})),
      afterwards_(keep({redraw()})) {
    game->csBaby = [this] { play(); };
}

void Baby::play() {
    constexpr double fadeIn = 300, untilSkip = 1500;
    if (!scene_.start(fadeIn)) return;
    // Has to come before end() can be reached, because the story's first rule depends on
    // deviceHasAccelerometer.
    tarnvel.fns->DoAccelerometerCheck();
    scene_.offerSkip([this] { end(); }, untilSkip);
    scene_.log("SEQUENCE 1 STARTING..");
    tarnvel.sound->soundFile(tarnvel.switches->censorVelmarch
                                 ? "gameaudio/FallingIntoRoomNoBlood.mp3"
                                 : "gameaudio/FallingIntoBloodyRoom.mp3");
    Scope& time = scene_.time();
    time.after(500, [] {
        // The nursery sets this, too, but too late for its music.
        tarnvel.flags->set(safeOpened, true);
        tarnvel.musicManager->StartNextLevel();
    });
    time.after(2500, [] { tarnvel.sound->soundFile("gameaudio/female-grunt-long-strain.mp3"); });
    // Each picture takes 2500 ms in all: this one is gone at 5500, before the next starts at 6100,
    // and that one at 8600, just before the end at 8700. Longer fades in show() would need later
    // times here.
    time.after(3000, [this] { show(1, "CUTSCENE_BABY_1_1Uncensored.jpg"); });
    time.after(6100, [this] { show(2, "CUTSCENE_BABY_1_2Uncensored.jpg"); });
    time.after(8700, [this] { end(); });
}

// She opens her eyes, and closes them again.
void Baby::show(int number, const char* file) {
    constexpr double fadeIn = 1000, hold = 1000, fadeOut = 500;
    scene_.log("FADING IMAGE # " + std::to_string(number));
    stage::Object picture = scene_.show(file);
    picture.setOpacity(0);
    scene_.time().to(picture, {.opacity = 1, .time = fadeIn});
    scene_.time().to(picture, {.opacity = 0, .time = fadeOut, .delay = fadeIn + hold});
}

// Reached early if the player skips, so nothing that the story depends on may rely on the pictures
// having been shown.
void Baby::end() {
    constexpr double fadeOut = 300;
    scene_.log("ENDING..");
    scene_.end({.story = story_, .fadeOut = fadeOut, .afterwards = afterwards_});
}
