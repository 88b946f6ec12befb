/*
 * Scrolls a clipped group of content along one axis. A finger drags it, a lifted finger lets it
 * glide on or return from beyond an end, and scrollTo() moves it with a transition; the current
 * motion decides which of them may set the offset. A frame listener runs only while something
 * happens, drives the glide and places the bar. The touch listener on the display object owns the
 * shared state, while the view itself is a weak handle, so removing the object ends it all.
 */
#include "platform/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/input/FlickTracker.h"
#include "platform/time/Clock.h"
#include "platform/time/Events.h"
#include "platform/time/Timer.h"
#include "platform/time/Transition.h"

namespace widgets {

namespace {

constexpr double frameTime = 1000.0 / 60;
constexpr double slowest = 0.25;       // units a frame; below it the content is at rest
constexpr double tooFast = 2;          // units a frame; a finger then only stops it, without a tap
constexpr double beyondDamping = 0.5;  // factor on the speed and the finger's pull beyond an end
constexpr double returnShare = 0.8;    // how much of the way back is left after a frame
constexpr double barWidth = 6;

}  // namespace

// Has to be held by a shared_ptr before watchFrames(), scrollTo() or onTouch() is called, since
// they take references to it from itself.
struct ScrollView::State : std::enable_shared_from_this<State> {
    // With none, the content is at rest or has just jumped. Gliding includes the way back from
    // beyond an end.
    enum class Motion { none, finger, gliding, programmed };

    ScrollSpec spec;
    stage::Object object, content, bar;
    std::optional<double> length;
    bool locked = false;

    Motion motion = Motion::none;
    // Can be set while the motion isn't finger: a scrollTo() during a touch takes the content
    // over, but the touch stays captured until it ends.
    std::optional<FingerId> finger;
    double fingerAt = 0;        // along the axis, in the view's units
    bool caught = false;        // the finger stopped the content, so it can't tap
    double speed = 0;           // units a frame
    input::FlickTracker flick;  // of the finger, along the axis
    double lastFrame = 0;
    Subscription frames;
    Transition scroll, barFade;
    Timer arrival;  // for a scroll that takes no time

    ~State() {
        // The two transitions need no call: they end when their objects are removed.
        frames.cancel();
        arrival.cancel();
    }

    double window() const { return spec.horizontal ? spec.width : spec.height; }
    double along(stage::Point p) const { return spec.horizontal ? p.x : p.y; }

    // How far the content's origin lies from the view's near edge. It's 0 at the edge and negative
    // once scrolled on: in a window of 400, a content position of -250 is an offset of -50.
    double offset() const { return along({content.x(), content.y()}) + window() / 2; }
    void setOffset(double offset) {
        if (spec.horizontal)
            content.setX(offset - window() / 2);
        else
            content.setY(offset - window() / 2);
    }

    double contentLength() const {
        // A length that was set wins over the measured one, which follows the children as they are
        // inserted.
        if (length) return *length;
        if (content.childCount() == 0) return 0;
        const stage::Bounds bounds = content.bounds();
        return along(content.toLocal(bounds.xMax, bounds.yMax));
    }
    // The furthest offsets. The one that the view begins with always lies between them.
    double startLimit() const { return spec.paddingBefore; }
    double endLimit() const {
        // A window of 400, content of 1000 and padding of 20 give -620. Content shorter than the
        // window would give a positive limit; the 0 keeps it from being pushed to the far end. The
        // result never exceeds startLimit(), which the clamp below depends on.
        return std::min({window() - contentLength() - spec.paddingAfter, startLimit(), 0.0});
    }
    double withinLimits(double offset) const {
        return std::clamp(offset, endLimit(), startLimit());
    }

    void tell(ScrollPhase phase, const TouchEvent* event = nullptr) {
        if (spec.listener) spec.listener(phase, event);
    }

    bool onTouch(const TouchEvent& event) {
        const auto alive = shared_from_this();  // the listener may remove the view
        if (event.phase == TouchPhase::began) {
            take(event);
        } else if (finger == event.finger) {
            if (event.phase == TouchPhase::moved) {
                follow(event);
                tell(ScrollPhase::moved, &event);
            } else {
                // The touch is released before the listener hears of it, so the listener can start
                // a scroll of its own.
                letGo();
                tell(event.phase == TouchPhase::ended ? ScrollPhase::ended : ScrollPhase::cancelled,
                     &event);
            }
        }
        return true;
    }

    void take(const TouchEvent& event) {
        // A second finger is ignored until the first is lifted. The lock is checked only here, so
        // a drag that has already begun goes on.
        if (locked || (finger && finger != event.finger)) return;
        const double beyond = offset() - withinLimits(offset());
        // Must be worked out before the motion and speed are reset below. Catching a slow glide,
        // or a programmed scroll, still allows a tap.
        caught = motion == Motion::gliding && (std::abs(speed) > tooFast || std::abs(beyond) > 1);
        stopScroll();
        finger = event.finger;
        object.captureTouch(event.finger);
        fingerAt = along(object.toLocal(event.x, event.y));
        speed = 0;
        flick = {};
        // The tracker is fed one axis only, as x, even if the view scrolls vertically.
        flick.follow({fingerAt, 0});
        motion = Motion::finger;
        watchFrames();
        tell(ScrollPhase::began, &event);
    }

    void follow(const TouchEvent& event) {
        const double at = along(object.toLocal(event.x, event.y));
        // After a scrollTo() during the touch, the finger is still tracked but no longer moves the
        // content.
        if (motion == Motion::finger) move(at - fingerAt);
        flick.follow({at, 0});
        fingerAt = at;
    }

    // Moves the content, but less far beyond an end. Returns how far it went.
    double move(double step) {
        const double before = offset();
        // The way left to the end in this direction, 0 if the content is already beyond it. At
        // offset -10 with the limit at 0, a step of 30 goes 10 in full and the other 20 at half,
        // so the content ends 10 beyond. Steps back towards the content count in full.
        const double room =
            step > 0 ? std::max(startLimit() - before, 0.0) : std::min(endLimit() - before, 0.0);
        if (std::abs(step) > std::abs(room))
            step = room + (spec.bounces ? (step - room) * beyondDamping : 0);
        setOffset(before + step);
        return step;
    }

    void letGo() {
        stage::Object::releaseTouch(*finger);
        finger.reset();
        watchFrames();
        if (motion != Motion::finger) return;
        // The tracker's speed is per millisecond: 0.6 becomes 10 units a frame. Without friction
        // there is no flick, but the glide still runs, to bring the content back from beyond an
        // end and to report the stop.
        speed = spec.friction > 0 ? flick.speed().x * frameTime : 0;
        motion = Motion::gliding;
    }

    void watchFrames() {
        showBar();
        if (frames.isActive()) return;
        // The first step counts from here, not from the last time the view moved.
        lastFrame = Clock::game();
        // The state holds this subscription, so a strong reference would keep both alive forever.
        frames = Events::listen(Events::frame, [weak = weak_from_this()](const Event&) {
            if (const auto state = weak.lock()) state->onFrame();
        });
    }

    void onFrame() {
        // Elapsed time in frames of a 60th of a second, so the motion doesn't depend on the real
        // frame rate. It's 0 while the game clock stands still.
        const double time = (Clock::game() - lastFrame) / frameTime;
        if (time <= 0) return;
        lastFrame = Clock::game();
        // Kept until a frame after the lift, so that the shield can still stop the tap that
        // follows the touch.
        if (!finger) caught = false;
        const bool stops = motion == Motion::gliding && !glide(time);
        placeBar();
        if (stops || motion == Motion::none) rest();
        // Told last, when everything is at rest, so that a scroll started by the listener isn't
        // undone.
        if (stops) tell(ScrollPhase::stopped);
    }

    // Returns false once the content is at rest.
    bool glide(double time) {
        const double before = offset();
        const double limit = withinLimits(before);
        if (std::abs(before - limit) < 1e-6) {
            // With a friction of 0.81, a speed of 10 drops to 9 in one frame.
            speed *= std::pow(spec.friction, time / 2);  // two frames are a 30th of a second
            const bool moves = move(speed * time) != 0;
            // Goes on if the step led beyond an end, however slow it is, since the content must
            // still come back. A step of 0 at an end without bounce stops it at once.
            return offset() != withinLimits(offset()) || (moves && std::abs(speed) >= slowest);
        }
        speed *= std::pow(beyondDamping, time);
        // Beyond an end, the distance shrinks to 80% a frame and the halved speed is added. From
        // 10 beyond with an outward speed of 4, one frame gives 8 + 2 = 10, the next 8 + 1 = 9.
        const double next = limit + (before - limit) * std::pow(returnShare, time) + speed * time;
        // Close enough, or past the limit: the content snaps to it and stops, so leftover speed
        // doesn't carry it on.
        const bool isBack = std::abs(next - limit) < 0.5 || (next > limit) != (before > limit);
        setOffset(isBack ? limit : next);
        return !isBack;
    }

    void rest() {
        motion = Motion::none;
        speed = 0;
        frames.cancel();
        hideBar();
    }

    void scrollTo(double target, double milliseconds, std::function<void()> onComplete) {
        // The previous scroll ends without its onComplete.
        stopScroll();
        speed = 0;
        watchFrames();
        auto arrive = [weak = weak_from_this(), done = std::move(onComplete)] {
            // Another motion may have begun by then and must not be reset.
            if (const auto state = weak.lock(); state && state->motion == Motion::programmed)
                state->motion = Motion::none;
            if (done) done();
        };
        if (milliseconds <= 0) {
            motion = Motion::none;
            setOffset(target);
            // The content jumps at once, but onComplete waits for the timer, so it doesn't run
            // inside this call. The target isn't clamped, here or below.
            arrival = Timer::after(0, std::move(arrive));
            return;
        }
        motion = Motion::programmed;
        TransitionTargets targets{.time = milliseconds, .easing = easing::outQuad};
        (spec.horizontal ? targets.x : targets.y) = target - window() / 2;
        targets.onComplete = std::move(arrive);
        scroll = Transition::to(content, std::move(targets));
    }
    void stopScroll() {
        scroll.cancel();
        arrival.cancel();
    }

    void showBar() {
        // A fade still waiting for its delay would otherwise hide the bar during the new motion.
        barFade.cancel();
        placeBar();
        bar.setOpacity(1);
    }
    void hideBar() { barFade = Transition::to(bar, {.opacity = 0, .time = 400, .delay = 600}); }
    void placeBar() {
        // With limits 0 and -600 and a window of 400, the whole is 1000 and the bar 160 long. At
        // offset -300 its share is 0.5 and it sits in the middle; at -600 it is 120 further on, at
        // the end of its track.
        const double whole = startLimit() - endLimit() + window();
        bar.setVisible(spec.scrollBar && whole > window() + 1);  // less is rounding
        if (!bar.isVisible()) return;
        const double size = std::max(window() * window() / whole, 4 * barWidth);
        // The offset is clamped, so the bar stays in its track while the content is beyond an end.
        // The divisor is more than 1 here, because a smaller range has hidden the bar above.
        const double share = (startLimit() - withinLimits(offset())) / (whole - window());
        const double at = (share - 0.5) * (window() - size);
        if (spec.horizontal) {
            bar.setWidth(size);
            bar.setX(at);
        } else {
            bar.setHeight(size);
            bar.setY(at);
        }
    }
};

ScrollView::ScrollView(const ScrollSpec& spec) {
    const auto state = std::make_shared<State>();
    state_ = state;
    state->spec = spec;
    state->object = stage::group();
    state->object.setPosition(spec.x, spec.y);
    state->object.setAnchorsChildren(true);
    state->object.setClip({-spec.width / 2, -spec.height / 2, spec.width / 2, spec.height / 2});
    const stage::Object ground = stage::rectangle(0, 0, spec.width, spec.height, spec.background);
    state->content = stage::group();
    // The content's origin is the view's top left corner, while the view itself is placed by its
    // centre.
    state->content.setPosition(-spec.width / 2, -spec.height / 2);
    stage::Object shield = stage::rectangle(0, 0, spec.width, spec.height, {1, 1, 1, 0});
    const stage::Color grey{0.7, 0.7, 0.7, 0.7};
    state->bar = spec.horizontal
                     ? stage::roundedRectangle(0, spec.height / 2 - barWidth, 4 * barWidth,
                                               barWidth, barWidth / 2, grey)
                     : stage::roundedRectangle(spec.width / 2 - barWidth, 0, barWidth, 4 * barWidth,
                                               barWidth / 2, grey);
    // The order matters: the shield has to lie above the content to get taps first, and the bar is
    // drawn on top.
    for (const stage::Object& part : {ground, state->content, shield, state->bar})
        state->object.insert(part);
    // Negative padding starts the content scrolled on; positive padding can be pulled into view
    // but isn't shown at first.
    state->setOffset(std::min(0.0, spec.paddingBefore));

    // This listener owns the state, so that it goes with the display object.
    state->object.addTouchListener(
        [state](const TouchEvent& event) { return state->onTouch(event); });
    state->object.addTapListener([](const TapEvent&) { return true; });
    // Takes the tap if the finger stopped a moving view, otherwise lets it through to the content.
    // The reference is weak, so that the touch listener alone owns the state.
    shield.addTapListener([weak = state_](const TapEvent&) {
        const auto owner = weak.lock();
        return !owner || owner->caught;
    });

    // The content is inserted after this call. In the first frames the bar then shows that there is
    // more.
    state->watchFrames();
}

stage::Object ScrollView::object() const {
    const auto state = state_.lock();
    return state ? state->object : stage::Object();
}

stage::Object ScrollView::content() const {
    const auto state = state_.lock();
    return state ? state->content : stage::Object();
}

double ScrollView::offset() const {
    const auto state = state_.lock();
    return state ? state->offset() : 0;
}

void ScrollView::scrollTo(double offset, double milliseconds, std::function<void()> onComplete) {
    // Once the view is gone, onComplete isn't called.
    if (const auto state = state_.lock())
        state->scrollTo(offset, milliseconds, std::move(onComplete));
}

void ScrollView::setContentLength(double length) {
    const auto state = state_.lock();
    if (!state) return;
    state->length = length;
    // During another motion the offset is left alone, so the content doesn't jump under a finger.
    if (state->motion == State::Motion::none)
        state->setOffset(state->withinLimits(state->offset()));
}

void ScrollView::setLocked(bool locked) {
    if (const auto state = state_.lock()) state->locked = locked;
}

void ScrollView::takeTouch(const TouchEvent& event) {
    // For a touch that began on another object: the view captures it and follows it from its
    // present position.
    if (const auto state = state_.lock()) state->take(event);
}

void ScrollView::remove() { object().remove(); }

}  // namespace widgets
