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

void Effects::blockTaps(double milliseconds, const stage::Object& image,
                        std::function<void()> callback) {
    cover_.open();
    cover_.layer.insert(image);
    cover_.time.after(milliseconds, [this, callback = std::move(callback)] {
        cover_.drop();
        if (callback) callback();
    });
}

void Effects::DoZoomBlurShake(double milliseconds, std::function<void()> callback) {
    constexpr double amount = 7.5;
    if (cover_.isThere()) return;
    // The picture as it stood: the change shows when the effect ends.
    const stage::Object capture = captureOverView();
    General::ShakeGroup(capture, amount, 2 * milliseconds);
    blockTaps(milliseconds, capture, std::move(callback));
}

void Effects::DoBlurShake(double amount, double milliseconds) {
    // The picture with the change that the rule has just made.
    tarnvel.frame->redrawSilently();
    tarnvel.frame->disableNextDisplayImages = true;
    stage::Object capture = captureOverView();
    General::ShakeGroup(capture, amount, milliseconds + 250);
    Transition::to(capture, {.opacity = 0,
                             .time = milliseconds,
                             .delay = milliseconds,
                             .onComplete = [capture]() mutable { capture.remove(); }});
}

void Effects::DoSurge(stage::Object image, std::function<void()> callback) {
    constexpr double untilLightReturns = 3500;
    if (cover_.isThere()) return;
    if (!image) {
        tarnvel.frame->redrawSilently();
        image = captureOverView();
    }
    blockTaps(untilLightReturns, image, std::move(callback));
}

void Effects::DoPourLiquid(int, const std::string& sound, double, double, double, double,
                           std::function<void()> callback) {
    constexpr double pourTime = 2500;
    if (cover_.isThere()) return;
    tarnvel.sound->soundFile(sound);
    blockTaps(pourTime, {}, std::move(callback));
}
