/*
 * Runs the board of a puzzle: opens it over the game, shows pictures, takes touches, hums, and
 * closes. Listeners bound with time() end with the puzzle. A dragged piece goes from letDrag to
 * follow, which keeps an entry in held_ for the finger, and on to putDown once the last finger
 * lets go. close and fadeAway call letGo first; what is left ends in endWhatGoesOn, when the cover
 * turns its switch off. HitSound stands apart and softens the sounds of pieces that fall together.
 */
#include "kvoCustomCode/Puzzles/Puzzle.h"

#include <algorithm>
#include <cmath>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/interface/Checklist.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/storage/Pending.h"
#include "platform/time/Clock.h"

bool Puzzle::open(const std::string& background, const std::string& step, double fadeIn) {
    if (!cover_.open(fadeIn)) return false;
    log(step);
    cover_.hold(isThere_);
    const std::string pictures = std::string("kvoCustomCode/Puzzles/images/") + folder_;
    storage::pending::await({pictures + "/"});
    cover_.layer.insert(tarnvel.display->displayImageAtGameResolution(pictures, background));
    workbench.open();
    return true;
}

stage::Object Puzzle::show(const std::string& file, double x, double y) {
    stage::Object picture =
        stage::image(std::string("kvoCustomCode/Puzzles/images/") + folder_ + "/" + file);
    picture.setPosition(x, y);
    cover_.layer.insert(picture);
    return picture;
}

stage::Object Puzzle::addShade() {
    stage::Object shade = stage::fullScreen(stage::black);
    shade.setOpacity(0);
    shade.setHitWhileInvisible(true);
    Display::swallowTouches(shade);
    cover_.layer.insert(shade);
    return shade;
}

// Boxes are given by centre and full size, so the inner faces lie at y = 0, x = 0 and x = right.
// The lower wall is centred at 2 * height and measures 2 * height + 10, which puts its top at
// height - 5: pieces come to rest 5 units above the screen's end. The side walls also reach one
// screen height above the screen.
void Puzzle::addWalls(double right, const physics::Filter& filter) {
    constexpr double width = screen::contentWidth, height = screen::contentHeight, thickness = 30;
    auto add = [&](stage::Point centre, double wallWidth, double wallHeight) {
        world.addUnseen(centre, {.shapes = {physics::box(wallWidth, wallHeight)},
                                 .isFixed = true,
                                 .friction = 0.8,
                                 .bounce = 0.2,
                                 .filter = filter});
    };
    add({width / 2, -thickness / 2}, width, thickness);
    add({width / 2, 2 * height}, width, 2 * height + 10);
    add({-thickness / 2, 0}, thickness, 2 * height);
    add({right + thickness / 2, 0}, thickness, 2 * height);
}

void Puzzle::onTouch(stage::Object piece, std::function<void()> action) {
    piece.addTouchListener(time().bind([action = std::move(action)](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) action();
        return true;
    }));
}

void Puzzle::onMotion(std::function<void(const MotionEvent&)> listener) {
    input::setMotionRate(100);
    motion_ = input::onMotion(time().bind(std::move(listener)));
}

// ---- Pieces that follow the finger.

void Puzzle::letDrag(stage::Object piece, const Drag& drag) {
    piece.addTouchListener(time().bind([=, this](const TouchEvent& event) {
        // Refusing the first touch is enough: follow makes no entry for this finger, so it ignores
        // the later events of the same touch.
        if (event.phase == TouchPhase::began && drag.covers && !drag.covers({event.x, event.y}))
            return false;
        follow(piece, drag, event);
        return true;
    }));
}

void Puzzle::follow(const stage::Object& piece, const Drag& drag, const TouchEvent& event) {
    if (event.phase == TouchPhase::began) {
        piece.captureTouch(event.finger);
        std::erase_if(held_, [&](const Held& each) { return each.finger == event.finger; });
        held_.push_back({.piece = piece, .finger = event.finger});
    }
    const auto held = std::ranges::find_if(held_, [&](const Held& each) {
        return each.piece == piece && each.finger == event.finger;
    });
    if (held == held_.end()) return;  // it began elsewhere
    const stage::Point finger{event.x, event.y};
    if (event.phase == TouchPhase::ended || event.phase == TouchPhase::cancelled) {
        stage::Object::releaseTouch(event.finger);
        // The entry outlives its finger, as the piece may still be on its way. If another finger
        // holds the piece, just this finger's joint and entry go, and nothing is dropped.
        held->finger.reset();
        if (held->isLifted && !isHeld(piece)) return putDown(held->pull, drag, finger);
        const bool isTap = !held->isLifted;
        held->pull.remove();
        held_.erase(held);
        if (isTap && drag.tap) drag.tap();
        return;
    }
    // With distance 0 this holds at the first touch, since 0 >= 0, and the piece is lifted and
    // pulled at once. With distance 10 and no tap it is lifted at once but pulled after 10 units.
    // With tap it isn't even lifted until then, and letting go earlier calls tap.
    if (std::hypot(event.x - event.xStart, event.y - event.yStart) >= drag.distance)
        held->isDragged = true;
    if (!held->isLifted && (held->isDragged || !drag.tap)) {
        held->isLifted = true;
        // A piece let go a moment ago may still be pulled along by putDown. Without its joint, the
        // timer waiting there ends, and the piece isn't dropped while the new finger holds it.
        for (Held& each : held_) {
            if (each.piece == piece && !each.finger) each.pull.remove();  // caught on its way
        }
        if (drag.lift) held->pull = drag.lift(finger);
    }
    if (held->isDragged) held->pull.setTarget(drag.aim ? drag.aim(finger) : finger);
}

void Puzzle::putDown(physics::Joint pull, const Drag& drag, stage::Point finger) {
    constexpr double frame = 1000.0 / 60, resting = 100;  // units per second, or slower
    if (drag.hasFreePlaceAt && drag.hasFreePlaceAt(finger) && pull.speed() > resting) {
        // Copies of the joint, the drag and the last position go into the timer, as it runs after
        // the caller has returned. A joint removed in the meantime, by follow or letGo, calls the
        // drop off.
        time().after(frame, [=, this] {
            if (pull.exists()) putDown(pull, drag, finger);
        });
        return;
    }
    pull.remove();
    std::erase_if(held_, [](const Held& each) { return !each.finger && !each.pull.exists(); });
    if (drag.drop) drag.drop(finger);
}

bool Puzzle::isHeld(const stage::Object& piece) const {
    return std::ranges::any_of(
        held_, [&](const Held& each) { return each.piece == piece && each.finger; });
}

int Puzzle::targetNear(stage::Point piece, double tolerance,
                       const std::vector<stage::Point>& targets) {
    // The order of the targets decides, not the distance: with a tolerance of 10, a piece at x =
    // 108 gets the target at 100 before a later one at 112, though that is nearer.
    const auto found = std::ranges::find_if(targets, [&](stage::Point target) {
        return std::abs(target.x - piece.x) <= tolerance &&
               std::abs(target.y - piece.y) <= tolerance;
    });
    return found == targets.end() ? -1 : static_cast<int>(found - targets.begin());
}

// ---- The way out.

void Puzzle::addButtons(const Buttons& buttons) {
    auto add = [=, this] {
        addButton("back_arrow.png", buttons.x, buttons.y, 1, [=, this] {
            if (!workbench.logPlaces()) buttons.leave();
        });
        if (buttons.hintDistance == 0) return;
        addButton("hint_button.png", buttons.x + buttons.hintDistance, buttons.y,
                  buttons.hintOpacity, [] {
                      tarnvel.checklist->bringListToFront();
                      tarnvel.checklist->checklistShow();
                  });
    };
    if (buttons.delay > 0) {
        time().after(buttons.delay, add);
    } else {
        add();
    }
}

// Acts when a finger is lifted on the button, or as near as a tap may slip. The finger must have
// gone down on it, too: the one that opened the puzzle may be where a button has appeared since.
void Puzzle::addButton(const char* picture, double x, double y, double opacity,
                       std::function<void()> action) {
    stage::Object button = stage::image(std::string("kvoCustomCode/images/") + picture);
    button.setPosition(x, y);
    button.setOpacity(opacity);
    cover_.layer.insert(button);
    auto lifted = [button, action = std::move(action)](const TouchEvent& event) {
        constexpr stage::Point slip{input::tapDistance, input::tapDistance};
        if (General::IsEventWithinBounds(button, event.x, event.y, slip)) action();
    };
    Display::whenLifted(button, time().bind(std::move(lifted)));
}

void Puzzle::hum(const std::string& path, double volume) {
    constexpr double fadeTime = 100;
    if (volume <= 0) return sound::stop(humChannel_);
    // Channel 0 means that nothing plays. While sound is muted none is started, so a later call
    // tries again.
    if (humChannel_ == 0 && !tarnvel.sound->soundIsMuted()) {
        if (!hum_) hum_ = tarnvel.sound->soundLoad(path);
        humChannel_ = sound::play(hum_, {.loops = sound::forEver,
                                         .onEnd = time().bind([this] { humChannel_ = 0; }),
                                         .endsWhenStopped = true});
        sound::setVolume(humChannel_, 0);
    }
    sound::fade(humChannel_, volume, fadeTime);
}

void Puzzle::letGo(double fadeOut) {
    for (Held& held : std::exchange(held_, {})) held.pull.remove();
    world.forgetListeners();
    // With humChannel_ at 0 the sound is left to its fade, and endWhatGoesOn doesn't cut it off.
    sound::fadeOut(std::exchange(humChannel_, 0), fadeOut);
}

void Puzzle::endWhatGoesOn() {
    world.stop();
    motion_.cancel();
    held_.clear();
    sound::stop(std::exchange(humChannel_, 0));
    hum_ = {};
}

void Puzzle::close(int story, double fadeOut) {
    if (!isOpen()) return;
    letGo(fadeOut);
    // The rules run before the cover closes, so that the view redrawn then shows what they
    // changed.
    rule::run(story);
    cover_.close(fadeOut, [this] { log("DESTROYING"); });
}

void Puzzle::fadeAway(int story, double fadeOut) {
    if (!isOpen()) return;
    letGo(fadeOut);
    time().close();  // its pieces get no more touches
    time().to(layer(), {.opacity = 0, .time = fadeOut, .onComplete = [this] {
                            log("DESTROYING");
                            cover_.drop();
                        }});
    rule::run(story);
}

void Puzzle::log(const std::string& step) const {
    printToConsole(std::string(subject_) + ": " + step);
}

void HitSound::play(const std::string& path) {
    // Whole seconds are compared, not the time between hits: hits at 5.9 and 6.1 both play, but of
    // hits at 6.1 and 6.9 just the first.
    const double second = std::floor(Clock::wall());
    if (second == lastSecond_) return;
    lastSecond_ = second;
    // When pieces fall together, each further one is quieter, or a dozen would drown out a blast.
    constexpr double halfLife = 100;
    // Shared by all HitSound objects, while lastSecond_ belongs to one. After a silence, three
    // objects that hit at the same moment bring heard to about 1, 2 and 3, and play at volumes 1,
    // 1/4 and 1/9. A hit 100 after a lone one gets 1.5 and about 0.44. The abs keeps heard from
    // shooting up if the game clock has jumped back.
    static double heard = 0, moment = 0;
    heard = 1 + heard * std::exp2(-std::abs(Clock::game() - moment) / halfLife);
    moment = Clock::game();
    tarnvel.sound->soundFile(path, 1 / (heard * heard));
}
