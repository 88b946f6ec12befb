/*
 * Describes five series of pictures as data and ties each to the entry of Game that starts it.
 * Each function builds one table, which the constructor hands to a player that keeps it. The rules
 * in a table don't run while it is built: keep returns a number for the list, and the scene runs
 * that list when it begins or ends. The sounds, pauses and pictures can thus be changed here
 * without touching the player.
 */
#include "kvoCustomCode/Cutscenes/SlideShows.h"

#include "main/Tarnvel.h"
#include "main/core/ItemList.h"
#include "main/flags/DiningRoom.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"
#include "tarnvel/musicmanager/MusicManager.h"

using namespace rule;
using namespace flag;
using namespace item;

namespace {

// The player steps into the operating room and meets the ambulance's driver.
SlideShow operating() {
    // The last row waits 500 in black, then its picture appears within the default 1 millisecond
    // and stands for 100. The slides take 3800 + 601 = 4401 milliseconds, and with the end pause
    // the fade-out begins at 4626.
    return {
        .subject = "OPERATING ROOM CUTSCENE",
        .sound = "gameaudio/operatingCutscene.mp3",
        .hit = "gameaudio/Cinematic_Hit_016.mp3",
        .lastHit = "gameaudio/Cinematic_Hit_071.mp3",
        .slides =
            {
                {Slide::glitch, "CUTSCENE_OPERATING_DEADGUY_5Uncensored.jpg", 1400},
                {Slide::flash, "CUTSCENE_OPERATING_DEADGUY_1Uncensored.jpg", 150},
                {Slide::flash, "CUTSCENE_OPERATING_DEADGUY_2Uncensored.jpg", 400},
                {Slide::flash, "CUTSCENE_OPERATING_DEADGUY_3Uncensored.jpg", 550},
                {Slide::flash, "CUTSCENE_OPERATING_DEADGUY_4Uncensored.jpg", 1300},
                {Slide::fade, "CUTSCENE_OPERATING_DEADGUY_5Uncensored.jpg", 100, 500},
            },
        .endPause = 225,
        .fadeOut = 225,
        .story = keep({arrive(3977)}),
        .afterwards = keep({message(9525), redraw()}),
    };
}

// The dining room goes dark.
SlideShow pantry() {
    // The last picture has just 1 millisecond of its own, but it isn't cleared, so it stays
    // through the end pause and the fade-out. In the story, the flag and the dust change before
    // the arrival, so that the view is drawn with both in place.
    return {
        .subject = "PANTRY CUTSCENE",
        .sound = "gameaudio/pantryCutscene.mp3",
        .hit = "gameaudio/Cinematic_Hit_016.mp3",
        .lastHit = "gameaudio/Cinematic_Hit_092.mp3",
        .slides =
            {
                {Slide::glitch, "CUTSCENE_PANTRY_1_1Uncensored.jpg", 1500},
                {Slide::flash, "CUTSCENE_PANTRY_1_3Uncensored.jpg", 350},
                {Slide::flash, "CUTSCENE_PANTRY_1_4Uncensored.jpg", 100},
                {Slide::flash, "CUTSCENE_PANTRY_1_5Uncensored.jpg", 1000},
                {Slide::flash, "CUTSCENE_PANTRY_1_6Uncensored.jpg", 150},
                {Slide::flash, "CUTSCENE_PANTRY_1_7Uncensored.jpg", 350},
                {Slide::flash, "CUTSCENE_PANTRY_1_8Uncensored.jpg", 1500},
                {Slide::fade, "CUTSCENE_PANTRY_1_2Uncensored.jpg", 1, 1000},
            },
        .endPause = 100,
        .fadeOut = 300,
        .story =
            keep({nextMusicLevel(), set(inDarkDiningRoom), call(&Game::doDarkDust), arrive(4126)}),
        .afterwards = keep({message(9972), redraw()}),
    };
}

// Behind the door at the hallway's end somebody hangs.
SlideShow hangman() {
    // The flashes take 2877 milliseconds, then come 1500 of black before the last picture. The
    // achievement is given only when the censor switch is off.
    return {
        .subject = "HANGMAN ENTRY CUTSCENE",
        .sound = "gameaudio/dadGunshot.mp3",
        .hit = "gameaudio/Cinematic_Hit_101.mp3",
        .lastHit = "gameaudio/Cinematic_Hit_102.mp3",
        .slides =
            {
                {Slide::flash, "CUTSCENE_Hangman_1_1Uncensored.jpg", 250},
                {Slide::flash, "CUTSCENE_Hangman_1_2Uncensored.jpg", 250},
                {Slide::flash, "CUTSCENE_Hangman_1_3Uncensored.jpg", 750},
                {Slide::flash, "CUTSCENE_Hangman_1_4Uncensored.jpg", 1627},
                {Slide::fade, "CUTSCENE_Hangman_1_5Uncensored.jpg", 1, 1500},
            },
        .endPause = 300,
        .fadeOut = 300,
        .story = keep({nextMusicLevel(), arrive(4364)}),  // the room has a message of its own
        .afterwards = keep({when(!censored(), {achievement(5)})}),
    };
}

// The gears have lowered the hanged man.
SlideShow hangmanLowering() {
    // The move to the new view stands in `beginning`, not in `story`, as it must be part of what
    // is saved before the first slide. The first row takes 1000 of black, 1000 of fading in and
    // 1068 of standing, 3068 in all; the second follows without a wait and takes 1990.
    return {
        .subject = "HANGMAN LOWERING CUTSCENE",
        .sound = "gameaudio/HangmanDropCabinetSlide.mp3",
        .hit = nullptr,
        .lastHit = nullptr,
        .slides =
            {
                {Slide::fade, "CUTSCENE_Hangman_2_1Uncensored.jpg", 1068, 1000, 1000},
                {Slide::fade, "CUTSCENE_Hangman_2_2Uncensored.jpg", 1800, 0, 190},
            },
        .endPause = 300,
        .fadeOut = 300,
        .story = -1,
        .afterwards = keep({message(10159), redraw()}),
        .beginning = keep({arrive(4365)}),  // saved at once: the gears stay solved
    };
}

// The picture is whole, and the dark atrium turns bright.
SlideShow atrium() {
    // The first row has no file, so it shows the view the player is leaving, and no hit sounds
    // until the second. These names don't contain "Uncensored", so the censor switch changes
    // nothing here. The slides take 5500 milliseconds.
    return {
        .subject = "ATRIUM CHANGE CUTSCENE",
        .sound = "gameaudio/AtriumDarkDoneCutsceneMusic.mp3",
        .hit = "gameaudio/Cinematic_Hit_040.mp3",
        .lastHit = "gameaudio/Cinematic_Hit_040.mp3",
        .hitsEndEachOther = true,
        .slides =
            {
                {Slide::glitch, nullptr, 1000},
                {Slide::flash, "CUTSCENE_ATRIUM_1_6.jpg", 900},
                {Slide::flash, "CUTSCENE_ATRIUM_1_2.jpg", 800},
                {Slide::flash, "CUTSCENE_ATRIUM_1_4.jpg", 700},
                {Slide::flash, "CUTSCENE_ATRIUM_1_8.jpg", 600},
                {Slide::flash, "CUTSCENE_ATRIUM_1_10.jpg", 1500},
            },
        .endPause = 300,
        .fadeOut = 300,
        .story = keep({call(&Game::doNormalDust), drop(atriumDarkKey), go(4547)}),
        .afterwards = keep({message(10294), redraw(), achievement(8)}),
    };
}

}  // namespace

SlideShows::SlideShows()
    : operating_(operating()),
      pantry_(pantry()),
      hangman_(hangman()),
      hangmanLowering_(hangmanLowering()),
      atrium_(atrium()) {
    // The entries hold `this`, so the object must stay in place for as long as Game can call them.
    game->csOperating = [this] { operating_.play(); };
    game->csPantry = [this] { pantry_.play(); };
    game->csHangman = [this] { hangman_.play(); };
    game->csHangmanLowering = [this] { hangmanLowering_.play(); };
    game->csAtrium = [this] {
        // play returns once its first timers are set, so the music stops as the scene begins, not
        // when it ends.
        atrium_.play();
        tarnvel.musicManager->StopAll();  // the redraw at the end starts what is due then
    };
}
