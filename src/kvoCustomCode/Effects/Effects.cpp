#include "kvoCustomCode/Effects/Effects.h"

#include <utility>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/SoundOperations.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/time/Transition.h"

namespace {

stage::Object captureOverView() {
    stage::Object capture = stage::captureScreen();
    capture.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    return capture;
}

}  // namespace

void Effects::blockTaps(double milliseconds, std::function<void()> callback) {
    isBlocking_ = true;
    tarnvel.fns->blockTapsFor(milliseconds, [this, callback = std::move(callback)] {
        isBlocking_ = false;
        if (callback) callback();
    });
}

void Effects::DoZoomBlurShake(double milliseconds, std::function<void()> callback) {
    constexpr double amount = 7.5;
    if (isBlocking_) return;
    // The picture as it stood: the change shows when the effect ends.
    stage::Object capture = captureOverView();
    General::ShakeGroup(capture, amount, 2 * milliseconds);
    blockTaps(milliseconds, [capture, callback = std::move(callback)]() mutable {
        capture.remove();
        if (callback) callback();
    });
}

void Effects::DoBlurShake(double amount, double milliseconds) {
    // The picture with the change that the rule has just made.
    tarnvel.frame->suppressNavSounds = true;
    tarnvel.frame->displayImages();
    tarnvel.frame->disableNextDisplayImages = true;
    tarnvel.frame->suppressNavSounds = false;
    stage::Object capture = captureOverView();
    General::ShakeGroup(capture, amount, milliseconds + 250);
    Transition::to(capture, {.opacity = 0,
                             .time = milliseconds,
                             .delay = milliseconds,
                             .onComplete = [capture]() mutable { capture.remove(); }});
}

void Effects::DoSurge(std::function<void()> callback) {
    constexpr double untilLightReturns = 3500;
    if (!isBlocking_) blockTaps(untilLightReturns, std::move(callback));
}

void Effects::DoPourLiquid(const std::string& sound, std::function<void()> callback) {
    constexpr double pourTime = 2500;
    if (isBlocking_) return;
    tarnvel.sound->soundFile(sound);
    blockTaps(pourTime, std::move(callback));
}
