/*
 * Plays short effects over the whole screen, most of them on a captured picture of it. The zoom,
 * the surge and the pouring share one cover, so a call to one of them while the cover is there
 * does nothing, and its callback isn't called. They open it with begin and drop it with end, and
 * in between the cover's clock runs their timers. The blur shake does without the cover and puts
 * its picture straight on the stage.
 */
#include "kvoCustomCode/Effects/Effects.h"

#include <utility>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/interface/MessageBoard.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

namespace {

stage::Object atCentre(stage::Object image) {
    image.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    return image;
}

// easing::inBounce without its first and smallest bounce, which in a short surge would be one flash
// too many within a second.
double inFewBounces(double elapsed, double duration, double start, double change) {
    // The first bounce of inBounce fills the first eleventh of its time and ends back at the start
    // value, so leaving it out causes no jump. With a duration of 1100, the curve is read from 100
    // at the beginning, at 600 halfway and at 1100 at the end.
    constexpr double skipped = 1.0 / 11;
    return easing::inBounce(skipped * duration + (1 - skipped) * elapsed, duration, start, change);
}

void logStart(const std::string& type) { printToConsole("EFFECT: Doing " + type); }
void logEnd(const std::string& type) { printToConsole("EFFECT: DESTROYING " + type); }

}  // namespace

void Effects::begin(const char* type, const stage::Object& image) {
    logStart(type_ = type);
    cover_.open();
    cover_.hold(tarnvel.db->isMidStep);
    cover_.layer.insert(image);
}

void Effects::end(const std::function<void()>& callback) {
    logEnd(type_);
    // The cover goes before the callback runs, so that the callback can start another effect; with
    // the cover still there it would be turned away.
    cover_.drop();
    if (callback) callback();
}

// With a callback the effect ends at its strongest, and the callback takes over from there.
// Without one it also dies down again: for 400 milliseconds the whole lasts 400 with a callback
// and 800 without.
void Effects::DoZoomBlurShake(double milliseconds, std::function<void()> callback) {
    constexpr double start = 0.3, intensity = 1.5, amount = 5 * intensity;
    if (cover_.isThere()) return;
    // Taken before begin opens the cover, so that the picture shows the game alone.
    stage::Object capture = atCentre(stage::captureScreen());
    begin("zoomBlurShake", capture);
    General::ShakeGroup(capture, amount, 2 * milliseconds);
    capture.setFilter({"zoomBlur", {{"intensity", {start}}}});
    cover_.time.to(capture, {.filter = {{"intensity", intensity}}, .time = milliseconds});
    if (!callback) {
        cover_.time.to(capture, {.opacity = 0,
                                 .filter = {{"intensity", 0}},
                                 .time = milliseconds,
                                 .delay = milliseconds});
    }
    const double whole = callback ? milliseconds : 2 * milliseconds;
    cover_.time.after(whole, [this, callback = std::move(callback)] { end(callback); });
}

void Effects::DoBlurShake(double amount, double milliseconds) {
    constexpr double start = 20;
    logStart("blurShake");
    tarnvel.frame->redrawSilently();
    // The completion callback below takes a copy, so the hold outlasts this function and ends when
    // that callback is gone.
    const SharedSwitch::Hold skipsRedraw = tarnvel.frame->disableNextDisplayImages.hold();
    stage::Object capture = atCentre(stage::captureScreen());
    tarnvel.frame->displayPushUpOverspillMasks();
    General::ShakeGroup(capture, amount, milliseconds + 250);
    capture.setFilter({"horizontalBlur", {{"size", {start}}}});
    Transition::to(capture, {.filter = {{"size", amount}}, .time = milliseconds});
    // Waits for the first transition, then undoes it. With 300 milliseconds the blur peaks at 300,
    // the shaking stops at 550 and the picture is removed at 600.
    Transition::to(capture, {.opacity = 0,
                             .filter = {{"size", 0}},
                             .time = milliseconds,
                             .delay = milliseconds,
                             .onComplete = [capture, skipsRedraw]() mutable {
                                 logEnd("blurShake");
                                 capture.remove();
                             }});
}

// The glow takes 1000 to 2000 milliseconds, its peak about 500, the drop 100, the dark 1000 to
// 1500 and the return 800, so the whole lasts between about 3.4 and 4.9 seconds.
void Effects::DoSurge(stage::Object image, std::function<void()> callback) {
    constexpr double brightest = 30, dropTime = 100;
    if (cover_.isThere()) return;
    if (!image) {
        tarnvel.frame->redrawSilently();
        // A message still being typed is completed first, so that the capture doesn't freeze half
        // of it.
        tarnvel.messageBoard->finishTyping();
        image = stage::captureScreen();
    }
    begin("surge", atCentre(image));
    image.setFilter({"bloom", {{"addedAlpha", {1}}, {"gamma", {1}}, {"size", {1}}}});
    const double glowTime = General::randomBetween(1000, 2000);
    cover_.time.to(
        image, {.filter = {{"addedAlpha", brightest}}, .time = glowTime, .easing = inFewBounces});
    const sound::Sound hum = tarnvel.sound->soundLoad("gameaudio/PowerSurge.mp3");
    // Without a channel there is nothing to fade, and the surge goes on without the hum.
    if (const sound::Channel channel = tarnvel.sound->playLoadedFile(hum)) {
        sound::setVolume(channel, 0);
        sound::fade(channel, 1, glowTime);
    }
    cover_.time.after(glowTime + General::randomBetween(500, 501), [=, this] {
        cover_.time.to(image, {.filter = {{"addedAlpha", 0}},
                               .time = dropTime,
                               .easing = easing::outQuart,
                               .onComplete = [=]() mutable { image.setTint(stage::black); }});
        tarnvel.sound->soundFile("gameaudio/SparkImpactShort.mp3");
        // The timer's callback holds the silence, so that a restart in the dark ends it, too.
        cover_.time.after(dropTime + General::randomBetween(1000, 1500),
                          [=, this, hum = hum, silence = powerCut_.hold()]() mutable {
                              // The silence has lasted since the drop began. It ends here, before
                              // returnPower plays its sound.
                              silence.reset();
                              hum.dispose();
                              returnPower(image, callback);
                          });
    });
}

void Effects::returnPower(const stage::Object& image, const std::function<void()>& callback) {
    constexpr double returnTime = 800;
    tarnvel.sound->soundFile("gameaudio/PowerOn.mp3");
    cover_.time.to(image, {.opacity = 0, .time = returnTime});
    // Passes no callback to end, as it is called just below. That happens at the start of the
    // fade, so what it changes comes into sight as the dark picture clears; the cover is still
    // there, so it can't start another effect that needs it.
    cover_.time.after(returnTime, [this] { end({}); });
    if (callback) callback();
}

void Effects::DoPourLiquid(int view, const std::string& sound, double x, double y, double scale,
                           double opacity, std::function<void()> callback) {
    // The particles outlast the cover by 500 milliseconds, so the callback runs while the last of
    // them may still be in sight.
    constexpr double pourTime = 2500, flightTime = 3000;
    if (cover_.isThere()) return;
    begin("pourLiquid");
    tarnvel.sound->soundFile(sound);
    tarnvel.particles->SingleShot({.type = "rad_pourLiquid",
                                   .viewList = {view},
                                   .xPos = x,
                                   .yPos = y,
                                   .alpha = opacity,
                                   .scale = scale},
                                  flightTime);
    cover_.time.after(pourTime, [this, callback = std::move(callback)] { end(callback); });
}
