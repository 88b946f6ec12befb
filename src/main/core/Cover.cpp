#include "main/core/Cover.h"

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/interface/Inventory.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

void OnTop::hold(std::function<void()> raise, std::function<void()> end) {
    release();
    raise_ = std::move(raise);
    end_ = std::move(end);
    tarnvel.frame->onTop.push_back(this);
}

void OnTop::release() {
    if (raise_ || end_) std::erase(tarnvel.frame->onTop, this);
    raise_ = end_ = {};
    skipsRedraw_.reset();
}

void OnTop::skipRedraw() {
    Frame& frame = *tarnvel.frame;
    if (!frame.isDrawing) skipsRedraw_ = frame.disableNextDisplayImages.hold();
}

bool Cover::open(double fadeIn) {
    if (isThere()) return false;
    tarnvel.inventory->closeForOverlay();
    catcher_ = stage::fullScreen();
    catcher_.setOpacity(0);
    catcher_.setHitWhileInvisible(true);
    Display::swallowTouches(catcher_);
    layer = stage::group();
    place_.hold([this] { raise(); }, [this] { drop(); });
    place_.skipRedraw();
    if (fadeIn > 0) {
        layer.setOpacity(0);
        time.to(layer, {.opacity = 1, .time = fadeIn});
    }
    tarnvel.frame->raiseWhatIsOnTop();
    return true;
}

void Cover::raise() {
    catcher_.toFront();
    layer.toFront();
    if (isClosing_) catcher_.toFront();
}

void Cover::close(double fadeOut, std::function<void()> whenGone, const Easing& easing) {
    if (!isOpen()) return;
    isClosing_ = true;
    time.close();
    tarnvel.frame->redrawSilently();
    if (!isThere()) return;  // the view's rules may have started something that dropped it
    Transition::to(layer, {.opacity = 0, .time = fadeOut, .easing = easing});
    fading_.after(fadeOut, [this, whenGone = std::move(whenGone)] {
        drop();
        if (whenGone) whenGone();
    });
}

void Cover::letGo(const SharedSwitch& which) {
    std::erase_if(held_, [&](const SharedSwitch::Hold& each) { return each.get() == &which; });
}

void Cover::drop() {
    if (!isThere()) return;
    time.close();
    fading_.close();
    place_.release();
    layer.remove();
    catcher_.remove();
    held_.clear();
    isClosing_ = false;
}
