#include "kvoCustomCode/Cutscenes/Glitch.h"

#include <algorithm>
#include <cmath>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "platform/stage/Screen.h"
#include "platform/time/Clock.h"

void Glitch::DoGlitch(const stage::Object& picture, double milliseconds, double bloomStep) {
    constexpr double spare = 150;
    end();
    picture_ = picture;
    startedAt_ = Clock::game();
    endsAt_ = startedAt_ + milliseconds - spare;
    bloomStep_ = bloomStep;
    bloom_ = 1;
    blinks_ = 0;
    show();
}

void Glitch::show() {
    constexpr double enlargement = 1.2;
    constexpr double rangeX = 40, rangeY = 24, mostTurn = 1;  // so that no edge is seen
    if (!picture_ || Clock::game() >= endsAt_) return end();
    if (++blinks_ == 1) {
        picture_.setXScale(enlargement * picture_.xScale());
        picture_.setYScale(enlargement * picture_.yScale());
    } else {
        const double elapsed = Clock::game() - startedAt_;
        picture_.setPosition(
            screen::contentWidth / 2 + General::sway(elapsed, rangeX, General::swayX),
            screen::contentHeight / 2 + General::sway(elapsed, rangeY, General::swayY));
        picture_.setRotation(mostTurn * std::sin(elapsed / General::swayX));
        bloom_ += bloomStep_;
        picture_.setFilter(
            {"bloom",
             {{"addedAlpha", {bloom_}}, {"gamma", {1}}, {"size", {1}}, {"shoulder", {1}}}});
    }
    picture_.setOpacity(1);
    playRumble();
    // Never later: what flashes next follows at once.
    time_.after(std::min<double>(General::between(25, 50), endsAt_ - Clock::game()),
                [this] { show(); });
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
