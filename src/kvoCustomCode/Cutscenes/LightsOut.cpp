/*
 * Flares up a picture of the room, then ends the scene in a glare. The game itself moves on first:
 * the rules in story_ run and are saved before the picture appears, so end() gets no story.
 */
#include "kvoCustomCode/Cutscenes/LightsOut.h"

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/SoundOperations.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"

using namespace rule;

LightsOut::LightsOut() : story_(keep({arrive(4360)})), afterwards_(keep({redraw()})) {
    game->csSterile = [this] { play(); };
}

void LightsOut::play() {
    constexpr double fadeIn = 1000, flareTime = 2500, amount = 100, size = 1.2;
    constexpr double untilFlare = 1600, glareTime = 100;
    if (!scene_.start(fadeIn)) return;
    // The order counts: the save has to hold what these rules change, and the redraw has to show
    // it.
    run(story_);
    scene_.saveAtOnce();
    tarnvel.frame->redrawSilently();  // the room is dark already when the scene fades in over it
    scene_.log("SEQUENCE 1 STARTING..");
    tarnvel.sound->soundFile("gameaudio/ElectricalFailure.mp3");
    General::ShakeGroupIncreasing(scene_.slides, amount, flareTime);
    stage::Object room = scene_.show("CUTSCENE_STERILE_1_1.jpg");
    room.setFilter({"bloom", {{"addedAlpha", {1}}, {"gamma", {0}}, {"size", {0}}}});
    // The growth lasts the whole 2500 ms; the flare waits 1600 and takes the remaining 900, so
    // both finish as the glare comes.
    scene_.time().to(room, {.xScale = size, .yScale = size, .time = flareTime});
    // The flare starts late, or everything would be white for too long.
    scene_.time().to(room, {.filter = {{"addedAlpha", 5}, {"gamma", 20}, {"size", 40}},
                            .time = flareTime - untilFlare,
                            .delay = untilFlare,
                            .easing = easing::inQuad});
    scene_.time().after(flareTime, [this] {
        scene_.glare();
        scene_.end({.fadeOut = glareTime, .afterwards = afterwards_});
    });
}
