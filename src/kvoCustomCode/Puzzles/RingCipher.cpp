/*
 * Plays the lock of four rings: a finger turns a ring, which then runs on to a stop, and leaving
 * compares them all with the solution. Touches reach follow through the layer; grip fills drag_
 * for an unlocked ring, follow turns it, and letGo passes it to turnTo unless it already rests at
 * a stop. One ring is in hand at a time, while others may still be rolling. updateHum works out
 * the sound from drag_ and the rings' turning, so it must be called after either changes.
 */
#include "kvoCustomCode/Puzzles/RingCipher.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "kvoCustomCode/Puzzles/RingDial.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/PianoWing.h"
#include "main/game/Game.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

using namespace rule;
using namespace flag;
using ringDial::radii;
using ringDial::stop;
using stage::Point;

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr Point middle{width / 2, height / 2 + 165};
constexpr double scale = 1.3;  // of the pictures
constexpr double fullTurn = 360;

const char* const moveSound = "gameaudio/cipherRingMove.wav";
const char* const stopSound = "gameaudio/cipherRingStop.mp3";

double angleOf(const TouchEvent& finger) {
    return std::atan2(finger.y - middle.y, finger.x - middle.x) * 180 / std::numbers::pi;
}

}  // namespace

bool areRingsRight(const RingRotations& rotations) {
    return std::ranges::equal(rotations, ringDial::right, [](double rotation, double right) {
        // Rotations add up beyond a full turn, so whole turns are taken off: 480 against 120
        // leaves 0. The comparison can be exact because turnTo ends at multiples of 30; a ring
        // caught between stops counts as wrong.
        return std::remainder(rotation - right, fullTurn) == 0;
    });
}

// Halfway goes to the lower stop: 45 gives ceil(1.5 - 0.5) * 30 = 30, while 46 gives 60.
double nearestRingStop(double rotation) { return std::ceil(rotation / stop - 0.5) * stop; }

double stopAfterFlick(double rotation, double speed) {
    // It runs freely until it is slow, then on to the next stop.
    constexpr double damping = 3, slow = 50;
    // At rotation 10 and speed 200 the way is (200 - 50) / 3 = 50, which leads to 60; at speed
    // -200 it leads to -40 and on to -60. Rounding away from the start keeps the ring from ever
    // turning back.
    const double way = std::max(0.0, std::abs(speed) - slow) / damping;
    return speed > 0 ? std::ceil((rotation + way) / stop) * stop
                     : std::floor((rotation - way) / stop) * stop;
}

RingCipher::RingCipher()
    : solved_(keep({set(ringsAligned), rule::play("cipherRingComplete"),
                    milestone("Puzzle Completed - Ring Cipher")})) {
    game->puzzleRingCipher = [this] { play(); };
    game->puzzleRingCipher.endings = {solved_};
}

void RingCipher::play() {
    constexpr double fadeIn = 500;
    if (!puzzle_.open("bg.jpg", "SHOWING RINGS", fadeIn)) return;
    // The last game may have ended with a finger on a ring or in the middle of a jiggle, and its
    // timers ended with it.
    drag_ = {};
    isJiggling_ = false;
    const struct {
        const char* picture;
        BoolFlag isUnlocked;
    } kinds[] = {{"outer_ring.png", ring1Unlocked},
                 {"outer_middle_ring.png", ring2Unlocked},
                 {"inner_middle_ring.png", ring3Unlocked},
                 {"inner_ring.png", ring4Unlocked}};
    for (size_t i = 0; i < rings_.size(); ++i) {
        rings_[i] = {.picture = puzzle_.show(kinds[i].picture, middle.x, middle.y),
                     .isUnlocked = tarnvel.flags->isTrue(kinds[i].isUnlocked)};
        rings_[i].picture.setScale(scale);
    }
    puzzle_.show("iris.png", middle.x, middle.y + 4);
    puzzle_.show("goldBorder.png", width / 2, middle.y - 121).setScale(scale);
    puzzle_.addButtons({.x = width - Puzzle::buttonSize / 2 - 50,
                        .y = height - Puzzle::buttonSize / 2 - 50,
                        .leave = [this] { assess(); },
                        .hintDistance = 0});
    puzzle_.layer().addTouchListener(
        puzzle_.time().bind([this](const TouchEvent& event) { return follow(event); }));
}

bool RingCipher::follow(const TouchEvent& event) {
    if (event.phase == TouchPhase::began && !drag_ && !isJiggling_) {
        const double distance = std::hypot(event.x - middle.x, event.y - middle.y) / scale;
        // The radii shrink, so the first one below the distance is the inner edge of the ring
        // touched, and the ring's index is one less. At 200 that is 184, index 2, hence ring 1.
        // The first radius means outside the lock, none means on the lid; neither grips anything.
        const auto inner =
            std::ranges::find_if(radii, [&](double each) { return each < distance; });
        if (inner != radii.begin() && inner != radii.end()) {
            grip(static_cast<size_t>(inner - radii.begin()) - 1, event);
        }
    }
    if (!drag_ || drag_->finger != event.finger) return true;
    if (event.phase == TouchPhase::ended || event.phase == TouchPhase::cancelled) {
        constexpr double rest = 80;  // milliseconds
        // A finger that stood still before it was lifted doesn't flick the ring, however fast it
        // moved earlier.
        if (event.time - drag_->movedAt > rest) drag_->step = 0;
        letGo();
    } else if (event.phase == TouchPhase::moved) {
        const double angle = angleOf(event);
        drag_->movedAt = event.time;
        // Crossing from 179 to -179 degrees gives -358, which the remainder turns into a step of 2
        // instead of nearly a full turn back.
        drag_->step = std::remainder(angle - std::exchange(drag_->angle, angle), fullTurn);
        stage::Object& ring = rings_[drag_->ring].picture;
        ring.setRotation(ring.rotation() + drag_->step);
        updateHum();
    }
    return true;
}

void RingCipher::grip(size_t which, const TouchEvent& event) {
    Ring& ring = rings_[which];
    puzzle_.log("TOUCH STARTED");
    puzzle_.log(ring.isUnlocked ? "RING UNLOCKED" : "RING LOCKED!!");
    if (!ring.isUnlocked) return jiggle(ring);
    ring.turning.cancel();
    drag_ = {.ring = which, .finger = event.finger, .angle = angleOf(event)};
    puzzle_.layer().captureTouch(event.finger);
    updateHum();
}

void RingCipher::letGo() {
    constexpr double flickStep = 1, speedOfStep = 80;
    puzzle_.log("TOUCH ENDED");
    const Drag drag = *std::exchange(drag_, {});
    stage::Object::releaseTouch(drag.finger);
    Ring& ring = rings_[drag.ring];
    const double rotation = ring.picture.rotation();
    if (std::abs(drag.step) >= flickStep) {
        // outQuad starts at twice its average speed, hence the 2. A last step of 2.5 degrees
        // counts as speed 200; from rotation 10 to 60 this takes 2 * 50 / 200 * 1000 = 500
        // milliseconds. With steps of at least 1 the speed is at least 80, so the target always
        // lies ahead.
        const double speed = drag.step * speedOfStep, target = stopAfterFlick(rotation, speed);
        // Takes just long enough to start as fast as the ring was let go.
        turnTo(ring, target, 2 * (target - rotation) / speed * 1000, easing::outQuad);
    } else if (nearestRingStop(rotation) != rotation) {
        turnTo(ring, nearestRingStop(rotation), 500, easing::linear);
    }
    updateHum();
}

void RingCipher::turnTo(Ring& ring, double rotation, double milliseconds, const Easing& easing) {
    ring.turning = puzzle_.time().to(
        ring.picture,
        {.rotation = rotation, .time = milliseconds, .easing = easing, .onComplete = [=, this] {
             printToConsole("FINAL ROTATION POSITION: " + tostringsafe(rotation));
             tarnvel.sound->soundFile(stopSound);
             updateHum();
         }});
}

// Shows that something holds the ring: it moves a little this way, a little that way, and back.
void RingCipher::jiggle(Ring& ring) {
    constexpr double time = 50, turn = 5;
    // Blocks all rings for 150 milliseconds. A second jiggle begun midway would take a tilted
    // position for the one to return to.
    isJiggling_ = true;
    const double rotation = ring.picture.rotation();
    for (int i = 0; i < 3; ++i) {
        puzzle_.time().to(ring.picture, {.rotation = rotation + (i == 0   ? turn
                                                                 : i == 1 ? -turn
                                                                          : 0),
                                         .time = time,
                                         .delay = i * time});
    }
    puzzle_.time().after(3 * time, [this] {
        isJiggling_ = false;
        tarnvel.sound->soundFile(stopSound);
    });
}

// Plays the sound of the rings while one of them moves.
void RingCipher::updateHum() {
    const bool isMoving =
        (drag_ && drag_->step != 0) ||
        std::ranges::any_of(rings_, [](const Ring& ring) { return ring.turning.isActive(); });
    puzzle_.hum(moveSound, isMoving ? 1 : 0);
}

void RingCipher::assess() {
    constexpr double time = 500;
    RingRotations rotations;
    std::ranges::transform(rings_, rotations.begin(),
                           [](const Ring& ring) { return ring.picture.rotation(); });
    const bool isRight = areRingsRight(rotations);
    puzzle_.log("ASSESSING RINGS");
    puzzle_.log(isRight ? "RINGS IN **CORRECT** ORDER" : "RINGS IN **WRONG** ORDER");
    puzzle_.close(isRight ? solved_ : -1, time);
    if (isRight) return;
    // Neighboring rings turn back in opposite directions while the board fades.
    bool isAnyOff = false;
    for (size_t i = 0; i < rings_.size(); ++i) {
        // Brings the rotation into one turn, so -90 becomes 270 and a ring wound up several times
        // turns back by less than a full turn. Rounded to 0 or 360, it already stands at the top
        // and stays.
        const double off = rotations[i] - std::floor(rotations[i] / fullTurn) * fullTurn;
        if (std::lround(off) % std::lround(fullTurn) == 0) continue;
        isAnyOff = true;
        rings_[i].picture.setRotation(off);
        // Not run by puzzle_.time(), as the puzzle is already closing.
        Transition::to(rings_[i].picture, {.rotation = i % 2 == 0 ? 0 : fullTurn, .time = time});
    }
    if (isAnyOff) {
        sound::fadeOut(tarnvel.sound->playLoadedFile(tarnvel.sound->soundLoad(moveSound)), time);
    }
}
