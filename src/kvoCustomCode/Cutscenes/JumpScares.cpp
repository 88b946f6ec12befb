/*
 * Describes three scenes as data and ties them to their entries in Game. Each builder fills in one
 * JumpScare and stores its rule lists through keep(), which happens while the constructor makes
 * the players. The entries hold this, so the object has to stay where it is for as long as they
 * can be called.
 */
#include "kvoCustomCode/Cutscenes/JumpScares.h"

#include "main/flags/BombRooms.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

// Named because two places need the same file: the scene itself and the list of pictures of its
// entry in Game.
constexpr const char* babyHallGirl = "CUTSCENE_BABY_2_1_1080pUncensored.jpg";

// The scene itself has no fade-in, but its first picture takes 250 ms to appear. She then rushes
// to (490, 720). The outer braces there are for the optional, the inner ones for the point.
JumpScare hallway1() {
    return {
        .subject = "GIRL - HALL 1 CUTSCENE",
        .sound = "gameaudio/Hall1girl_cutscene.mp3",
        .pictures = {"CUTSCENE_HALL1DARK_GIRL_1080p.jpg", "CUTSCENE_HALL1DARK_GIRL_2.jpg",
                     "CUTSCENE_HALL1DARK_GIRL_3.jpg"},
        .fadeIn = 0,
        .pictureFadeIn = 250,
        .rushesTo = {{490, 720}},
        .scream = {.sounds = {}, .fadeIn = 200, .bloomStep = 0.75, .grows = true},
        .isFiltered = false,
        .fadeOut = 500,
        .beginning = keep({set(darkCreepyVoice3)}),
        .story = keep({arrive(5622)}),
        .afterwards = keep({redraw(), voice("he_knows_youre_here", 15421)}),
    };
}

// The music box has stopped.
JumpScare babyHall() {
    // With pictureFadeIn at 0, play() leaves the picture's opacity alone and starts the rush at
    // once. The flag is in beginning, so it is set when the scene starts, not when it ends.
    return {
        .subject = "GIRL - BABY HALL CUTSCENE",
        .sound = "gameaudio/Hall1girl_cutscene.mp3",
        .pictures = {babyHallGirl, "CUTSCENE_BABY_2_2Uncensored.jpg",
                     "CUTSCENE_BABY_2_3Uncensored.jpg"},
        .fadeIn = 0,
        .pictureFadeIn = 0,
        .rushesTo = {{340, 510}},
        .scream = {.sounds = {}, .fadeIn = 200, .bloomStep = 0.75, .grows = false},
        .isFiltered = true,
        .fadeOut = 25,
        .beginning = keep({set(babySecondCutscenePlayed)}),
        .story = keep({arrive(4256)}),
        .afterwards = keep({message(15854), redraw()}),
    };
}

// The empty rushesTo makes her sway. The lower bloomStep brightens the glitch more slowly: after
// ten steps the bloom is 1 + 10 * 0.4 = 5, against 8.5 with the 0.75 of the other two.
JumpScare sterileRoom() {
    return {
        .subject = "GIRL - STERILE GIRL CUTSCENE",
        .sound = "gameaudio/girl_sterileCutscene.mp3",
        .pictures = {"CUTSCENE_STERILE_GIRL_1_1_1080p.jpg", "CUTSCENE_STERILE_GIRL_1_2_1080p.jpg",
                     "CUTSCENE_STERILE_GIRL_1_3.jpg"},
        .fadeIn = 2000,
        .pictureFadeIn = 650,
        .rushesTo = {},
        .scream = {.sounds = {"gameaudio/Female_Scream_033_reverb.mp3",
                              "gameaudio/Cinematic_Hit_016.mp3"},
                   .fadeIn = 50,
                   .bloomStep = 0.4,
                   .grows = true},
        .isFiltered = false,
        .fadeOut = 50,
        // The level's music fades out while she comes nearer. The redraw at the end brings it back.
        .beginning = keep(
            {pauseMusic(8000), set(sterileGirlCutscenePlayed), clear(playSterileSobbingWoman)}),
        .story = keep({arrive(4328)}),
        .afterwards = keep({message(10125), redraw()}),
    };
}

}  // namespace

JumpScares::JumpScares()
    : hallway1_(hallway1()), babyHall_(babyHall()), sterileRoom_(sterileRoom()) {
    game->csGirl_Hall1 = [this] { hallway1_.play(); };
    game->csGirl_BabyHall = [this] { babyHall_.play(); };
    game->csGirl_Sterile = [this] { sterileRoom_.play(); };
    game->csGirl_BabyHall.pictures = {Scene::pathOf(babyHallGirl)};
}
