/*
 * Plays a scene in three steps, driven by the data in scare_: play() shows the first picture and
 * moves it with rush() or sway(), scream() glitches the second, and flash() flashes the third and
 * ends the scene. Each step books the next in the scene's time by a fixed delay, so the order
 * doesn't depend on when the pictures' own movements finish.
 */
#include "kvoCustomCode/Cutscenes/JumpScare.h"

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/SoundOperations.h"
#include "main/views/Rule.h"

namespace {

constexpr double fullSize = 1.5;  // of the first picture

}  // namespace

void JumpScarePlayer::play() {
    if (!scene_.start(scare_.fadeIn)) return;
    rule::run(scare_.beginning);
    scene_.log("SEQUENCE 1 STARTING..");
    tarnvel.sound->soundFile(scare_.sound);
    stage::Object picture = scene_.show(scare_.pictures[0]);
    if (scare_.isFiltered) tarnvel.display->applyViewFilter(picture);
    if (scare_.pictureFadeIn > 0) {
        scene_.log("FADING IMAGE # 1");
        picture.setOpacity(0);
        scene_.time().to(picture, {.opacity = 1, .time = scare_.pictureFadeIn});
    }
    // Either way leads to scream(), after 2300 ms from rush() and 5400 from sway().
    scare_.rushesTo ? rush(picture) : sway(picture);
}

void JumpScarePlayer::rush(stage::Object picture) {
    constexpr double time = 2300, size = 2 * fullSize, turn = 25;
    scene_.log("SHE LUNGES");
    picture.setScale(fullSize);
    // Size and place move separately because their easings differ: inBack lets the size dip below
    // 1.5 before it climbs to 3, as if she drew back first.
    scene_.time().to(
        picture,
        {.xScale = size, .yScale = size, .rotation = turn, .time = time, .easing = easing::inBack});
    scene_.time().to(
        picture,
        {.x = scare_.rushesTo->x, .y = scare_.rushesTo->y, .time = time, .easing = easing::inQuad});
    scene_.time().after(time, [this] { scream(); });
}

void JumpScarePlayer::sway(stage::Object picture) {
    // The picture grows from 1.2 towards 1.8, but the scream comes at 0.9 * 6000 = 5400 ms, before
    // the growth is finished.
    constexpr double time = 6000, until = 0.9 * time, from = 0.8 * fullSize, to = 1.2 * fullSize;
    auto about = [](double x, double y) {
        return stage::Point{x + General::randomBetween(-10, 10),
                            y + General::randomBetween(-10, 10)};
    };
    const stage::Point first = about(640, 480), second = about(640, 475);
    picture.setPosition(640, second.y);
    picture.setScale(from);
    scene_.time().to(picture,
                     {.xScale = to, .yScale = to, .time = time, .easing = easing::outInExpo});
    swing(picture, first, second, true);
    scene_.time().after(until, [this] { scream(); });
}

// Calls itself with the two points exchanged and has no end of its own. isFirst flips too, so the
// swings take 1800, 1200, 1800 ms and so on; the scream at 5400 falls into the fourth, which began
// at 4800.
void JumpScarePlayer::swing(stage::Object picture, stage::Point to, stage::Point back,
                            bool isFirst) {
    scene_.log("SHE SWAYS");
    scene_.time().to(picture, {.x = to.x,
                               .y = to.y,
                               .rotation = General::randomBetween(-1, 1),
                               .time = isFirst ? 1800.0 : 1200.0,
                               .easing = easing::inSine,
                               .onComplete = [=, this] { swing(picture, back, to, !isFirst); }});
}

void JumpScarePlayer::scream() {
    constexpr double time = 1800, whole = 2000;
    const JumpScare::Scream& how = scare_.scream;
    scene_.log("SEQUENCE 2 STARTING..");
    scene_.clearSlides();
    for (const char* sound : how.sounds) tarnvel.sound->soundFile(sound);
    // Kept in a member so that flash() can stop it.
    wail_ = tarnvel.sound->soundLoad("gameaudio/Wails_short_incomplete.mp3");
    tarnvel.sound->playLoadedFile(wail_);

    stage::Object picture = scene_.show(scare_.pictures[1]);
    if (scare_.isFiltered) picture = scene_.inViewsLight(picture);
    scene_.log("FADING IMAGE # 2");
    picture.setOpacity(0);
    // The glitch starts when the fade is over, so how.fadeIn + 1800 must not exceed 2000, or
    // flash() would come before its time is up. A fade of 200 just fits.
    scene_.time().to(picture, {.opacity = 1, .time = how.fadeIn, .onComplete = [=, this] {
                                   scene_.glitch(picture, time, how.bloomStep);
                                   if (how.grows) scene_.grow(picture, time);
                               }});
    scene_.time().after(whole, [this] { flash(); });
}

void JumpScarePlayer::flash() {
    constexpr double time = 1500, whole = 3000;
    scene_.log("SEQUENCE 3 STARTING..");
    tarnvel.sound->soundFile("gameaudio/Cinematic_Hit_102.mp3");
    wail_.dispose();
    scene_.log("FLASHING IMAGE # 3");
    stage::Object picture = scene_.show(scare_.pictures[2]);
    if (scare_.isFiltered) picture = scene_.inViewsLight(picture);
    scene_.flash(picture, time);
    // This leaves 1500 ms between the end of the flash's time and the end of the scene.
    scene_.time().after(whole, [this] {
        scene_.end(
            {.story = scare_.story, .fadeOut = scare_.fadeOut, .afterwards = scare_.afterwards});
    });
}
