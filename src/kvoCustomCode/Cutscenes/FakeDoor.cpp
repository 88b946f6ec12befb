/*
 * Rushes through seven numbered pictures that grow sharper, then ends the scene with its rules.
 * All timing is left to playChain(), whose callback is the way to the end.
 */
#include "kvoCustomCode/Cutscenes/FakeDoor.h"

#include "kvoCustomCode/Cutscenes/ChainedFade.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/flags/PianoWing.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

FakeDoor::FakeDoor()
    : story_(keep({clear(fakeDoorOpen), set(fakeDoorCutsceneOver), go(4465)})),
      afterwards_(keep({rule::play("DoorClose"), message(15845), redraw()})) {
    game->csAtriumDarkDoor = [this] { play(); };
    // The slides start at number 2, so this is the first one shown.
    game->csAtriumDarkDoor.pictures = {Scene::pathOf("CUTSCENE_ATRIUM_DOOR_2.jpg")};
}

void FakeDoor::play() {
    constexpr double fade = 300, lastHold = 100;
    constexpr int first = 2, last = 8;
    if (!scene_.start(fade)) return;
    scene_.log("SEQUENCE 1 STARTING..");
    tarnvel.sound->soundFile("gameaudio/AtriumDarkDoorCutscene.mp3");
    std::vector<BlurredSlide> slides;
    for (int i = first; i <= last; ++i) {
        // The blur falls in steps of 4, from 24 for picture 2 to 0 for picture 8.
        slides.push_back({.file = "CUTSCENE_ATRIUM_DOOR_" + std::to_string(i) + ".jpg",
                          .blur = 4.0 * (last - i)});
    }
    // The sharp picture stays for 100 ms and doesn't fade by itself, so it is still there when the
    // scene fades out.
    slides.back().hold = lastHold;
    slides.back().fadeOut = 0;
    playChain(scene_, slides, [this] {
        scene_.end({.story = story_, .fadeOut = fade, .afterwards = afterwards_});
    });
}
