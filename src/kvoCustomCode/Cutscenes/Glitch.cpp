/*
 * Trembles, brightens and shifts a picture until its time is up, then hides it. DoGlitch sets the
 * state, and show() keeps itself going: it moves the picture and books its next call, or hands
 * over to jump(), which books show() again, or to end(). The timers run in time_, so closing that
 * one scope stops the chain.
 */
#include "kvoCustomCode/Cutscenes/Glitch.h"

#include <algorithm>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "platform/stage/Screen.h"
#include "platform/time/Clock.h"

namespace {

constexpr stage::Point centre{screen::contentWidth / 2, screen::contentHeight / 2};
constexpr double untilJump = 500;

}  // namespace

void Glitch::DoGlitch(const stage::Object& picture, double milliseconds, double bloomStep) {
    constexpr double spare = 150;
    // Comes first because end() hides whatever picture_ holds: after the assignment it would hide
    // the new picture.
    end();
    picture_ = picture;
    place_ = centre;
    jumpsAt_ = Clock::game() + untilJump;
    endsAt_ = Clock::game() + milliseconds - spare;
    bloomStep_ = bloomStep;
    bloom_ = 1;
    blinks_ = jumps_ = 0;
    show();
}

void Glitch::show() {
    constexpr double enlargement = 1.2;
    constexpr int tremor = 4;
    if (!picture_ || Clock::game() >= endsAt_) return end();
    if (Clock::game() >= jumpsAt_) return jump();
    // The enlargement multiplies the picture's own scale and stays, so it may happen just once per
    // glitch.
    if (++blinks_ == 1) {
        picture_.setXScale(enlargement * picture_.xScale());
        picture_.setYScale(enlargement * picture_.yScale());
    } else {
        picture_.setPosition(place_.x + General::randomBetween(-tremor, tremor),
                             place_.y + General::randomBetween(-tremor, tremor));
        bloom_ += bloomStep_;
        picture_.setFilter(
            {"bloom",
             {{"addedAlpha", {bloom_}}, {"gamma", {1}}, {"size", {1}}, {"shoulder", {1}}}});
    }
    picture_.setOpacity(1);
    playRumble();
    // Never later than the end, since the scene's next flash follows at once.
    time_.after(std::min<double>(General::randomBetween(25, 50), endsAt_ - Clock::game()),
                [this] { show(); });
}

void Glitch::jump() {
    constexpr int mostX = 50, mostY = 25, mostTurn = 2;  // so that no edge is seen
    place_ = {centre.x + General::randomBetween(-mostX, mostX),
              centre.y + General::randomBetween(-mostY, mostY)};
    picture_.setRotation(General::randomBetween(-mostTurn, mostTurn));
    // Counted on from the planned moment, not from now, so delays don't add up. With 1800 ms the
    // end is at 1650: jumps come at 500 and 1000, and the one at 1500 is dropped, since 150 ms
    // would be left after it.
    jumpsAt_ += untilJump;
    // No jump shortly before the end: with the scene's next flash it would be one flash too many.
    if (endsAt_ - jumpsAt_ <= untilJump) jumpsAt_ = endsAt_;
    if (++jumps_ == 1) picture_.setOpacity(0);
    time_.after(1, [this] { show(); });
}

void Glitch::playRumble() {
    // Stands before the mute check, so a rumble still playing stops too once the sound is muted.
    rumble_.dispose();
    if (tarnvel.sound->soundIsMuted()) return;
    const std::string number = std::to_string(General::randomBetween(1, 3));
    rumble_ = tarnvel.sound->soundLoad("gameaudio/GlitchRumble_" + number + ".mp3");
    tarnvel.sound->playLoadedFile(rumble_);
}

void Glitch::end() {
    time_.close();
    picture_.setOpacity(0);
    picture_ = {};
    rumble_.dispose();
}
