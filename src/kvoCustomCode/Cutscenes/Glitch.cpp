#include "kvoCustomCode/Cutscenes/Glitch.h"

#include <cmath>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "platform/time/Clock.h"

namespace {

double about(double value, int most) { return std::round(value) + General::between(-most, most); }

}  // namespace

void Glitch::DoGlitch(const stage::Object& picture, double milliseconds, double bloomStep) {
    constexpr double spare = 150;
    end();
    picture_ = picture;
    endsAt_ = Clock::game() + milliseconds - spare;
    bloomStep_ = bloomStep;
    bloom_ = 1;
    blinks_ = 0;
    show();
}

void Glitch::show() {
    constexpr int mostMove = 25, mostTurn = 2;
    constexpr double enlargement = 1.2;
    if (!picture_ || Clock::game() >= endsAt_) return end();
    if (++blinks_ == 1) {
        picture_.setXScale(enlargement * picture_.xScale());
        picture_.setYScale(enlargement * picture_.yScale());
    } else {
        picture_.setPosition(about(picture_.x(), mostMove), about(picture_.y(), mostMove));
        picture_.setRotation(about(picture_.rotation(), mostTurn));
        bloom_ += bloomStep_;
        picture_.setFilter({"bloom", {{"addedAlpha", {bloom_}}, {"gamma", {1}}, {"size", {1}}}});
    }
    picture_.setOpacity(1);
    playRumble();
    time_.after(General::between(25, 50), [this] { hide(); });
}

void Glitch::hide() {
    constexpr double gap = 1;
    picture_.setOpacity(0);
    if (Clock::game() >= endsAt_) return end();
    time_.after(gap, [this] { show(); });
}

void Glitch::playRumble() {
    rumble_.dispose();
    if (tarnvel.sound->soundIsMuted()) return;
    const std::string number = std::to_string(General::between(1, 3));
    rumble_ = tarnvel.sound->soundLoad("gameaudio/GlitchRumble_" + number + ".mp3");
    tarnvel.sound->playLoadedFile(rumble_);
}

void Glitch::end() {
    time_.close();
    picture_.setOpacity(0);
    picture_ = {};
    rumble_.dispose();
}
