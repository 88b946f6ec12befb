/*
 * Plays one long knocking sound and times the pictures to it: the window, the door that trembles
 * at each knock, and finally the view where the disks appear. The window's slides and the door run
 * on separate timers of the same scene, so changing one doesn't move the other. The last part is
 * left to the overview fade, which this class sets up but doesn't own.
 */
#include "kvoCustomCode/Cutscenes/DiskDrop.h"

#include "kvoCustomCode/Cutscenes/ChainedFade.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

// The overview fade is kept by reference and must outlive this object.
DiskDrop::DiskDrop(OverviewFade& overviewFade)
    : overviewFade_(overviewFade),
      afterwards_(keep({achievement(2), when(numDisksDroppedOff == 6, {achievement(12)})})) {
    game->sancDiskDrop = [this](int returnView, const std::vector<BoolFlag>& disks) {
        play(returnView, disks);
    };
}

void DiskDrop::play(int returnView, const std::vector<BoolFlag>& disks) {
    constexpr double fadeIn = 300, untilDoor = 3500, doorTime = 5000, doorSize = 1.2;
    // The slides end after 355, 1133, 1911 and 2739 ms, which must stay below untilDoor, or the
    // chain would clear the door away. Those without a fade-out stay until the next one replaces
    // them.
    const std::vector<BlurredSlide> window = {
        {.file = "CUTSCENE_SANC_WINDOW_1.jpg", .blur = 10, .hold = 305, .fadeIn = 50, .fadeOut = 0},
        {.file = "CUTSCENE_SANC_WINDOW_2.jpg", .blur = 10, .hold = 778, .fadeOut = 0},
        {.file = "CUTSCENE_SANC_WINDOW_3.jpg", .blur = 10, .hold = 778, .fadeOut = 0},
        {.file = "CUTSCENE_SANC_WINDOW_1.jpg", .blur = 10, .hold = 778, .fadeOut = 50}};
    if (!scene_.start(fadeIn)) return;
    scene_.hold(tarnvel.frame->holdsMusicBack);
    scene_.log("SEQUENCE 1 STARTING..");
    tarnvel.sound->soundFile("gameaudio/SancDoorKnockSequence.mp3");
    scene_.log("SEQUENCE 2 STARTING..");
    // Nothing follows from the chain's end, since the door has its own timer.
    playChain(scene_, window, [] {});

    scene_.time().after(untilDoor, [=, this] {
        scene_.log("SEQUENCE 3 STARTING..");
        stage::Object door = scene_.show("CUTSCENE_SANC_DOOR.jpg");
        scene_.time().to(door, {.xScale = doorSize, .yScale = doorSize, .time = doorTime});
        // Counted from the door's appearance, so the first knock comes 3500 + 1554 = 5054 ms into
        // the scene. The last one's trembling ends at 4837, before the disks are due at 5000.
        for (double moment : {1554, 2963, 4337}) {
            scene_.time().after(moment, [=, this] { knock(door); });
        }
        scene_.time().after(doorTime, [=, this] { showDisks(returnView, disks); });
    });
}

void DiskDrop::knock(stage::Object door) {
    constexpr double amount = 10, time = 500, blur = 20;
    General::ShakeGroup(door, amount, time);
    // Set anew at each knock, because the transition below has brought the blur down to 0.
    door.setFilter({"horizontalBlur", {{"size", {blur}}}});
    scene_.time().to(door, {.filter = {{"size", 0}}, .time = time});
}

void DiskDrop::showDisks(int returnView, const std::vector<BoolFlag>& disks) {
    constexpr double fadeTime = 500, changeTime = 750, untilEnd = 1000, fadeOut = 300;
    scene_.log("SEQUENCE 4 STARTING..");
    // Both speeds are set on the shared object before the call that starts the fade.
    overviewFade_.fadeInSpeed = fadeTime;
    overviewFade_.overviewFadeInSpeed = changeTime;
    game->csOverviewFade(5601, returnView, disks, "gameaudio/DiskDropCarpet.mp3");
    scene_.time().after(untilEnd,
                        [this] { scene_.end({.fadeOut = fadeOut, .afterwards = afterwards_}); });
}
