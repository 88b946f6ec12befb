#include "kvoCustomCode/Cutscenes/Glitch.h"

#include <algorithm>
#include <cmath>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "platform/stage/Screen.h"
#include "platform/time/Clock.h"

namespace {

// A jump from the value by no more than `most`, which ends no further than `limit` from the middle.
double jump(double value, int most, double middle, double limit) {
    return std::clamp(std::round(value) + General::between(-most, most), middle - limit,
                      middle + limit);
}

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
    constexpr double limitX = 100, limitY = 30, limitTurn = 3;  // so that no edge is seen
    if (!picture_ || Clock::game() >= endsAt_) return end();
    if (++blinks_ == 1) {
        picture_.setXScale(enlargement * picture_.xScale());
        picture_.setYScale(enlargement * picture_.yScale());
    } else {
        picture_.setPosition(jump(picture_.x(), mostMove, screen::contentWidth / 2, limitX),
                             jump(picture_.y(), mostMove, screen::contentHeight / 2, limitY));
        picture_.setRotation(jump(picture_.rotation(), mostTurn, 0, limitTurn));
        bloom_ += bloomStep_;
        picture_.setFilter(
            {"bloom",
             {{"addedAlpha", {bloom_}}, {"gamma", {1}}, {"size", {1}}, {"shoulder", {1}}}});
    }
    picture_.setOpacity(1);
    playRumble();
    time_.after(General::between(25, 50), [this] { show(); });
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
