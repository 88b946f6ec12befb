/*
 * Builds a scrolling row of the numbers 1 to 150 between two pictures and brings it to rest with
 * one number in the middle. build() works out a scroll offset for each number, follow() decides
 * from the touches when the wheel has run down, and settle() picks the nearest offset, sets the
 * age and slides there. The listener hears false when a drag starts and true once the slide is
 * over; until then the age isn't final.
 */
#include "main/shell/AgeWheel.h"

#include <algorithm>
#include <cmath>

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/SoundOperations.h"
#include "main/shell/Wall.h"

void AgeWheel::build(stage::Object group, double y, std::function<void(bool isStill)> onChange) {
    constexpr double width = Wall::panelWidth - 28, middle = 360;
    constexpr double first = 345, gap = 50, size = 100;
    onChange_ = std::move(onChange);
    age_ = 1;
    isMoving_ = false;
    auto stretched = [&](const char* file) {
        stage::Object picture = stage::image(file);
        height_ = picture.height();
        // Loaded once to learn its height, then again with that height and the wheel's width, so
        // that only the width is stretched.
        picture = (picture.remove(), stage::image(file, width, height_));
        picture.setPosition(0, y);
        return picture;
    };
    group.insert(stretched("tarnvelflexibles/age.scroller.background.png"));
    numbers_ = widgets::ScrollView(
        {.y = y,
         .width = width,
         .height = height_,
         .horizontal = true,
         .paddingAfter = -100,
         .friction = 0.9,
         .scrollBar = false,
         .listener = [this](widgets::ScrollPhase phase, const TouchEvent* event) {
             follow(phase, event);
         }});
    group.insert(numbers_.object());
    double x = first;
    stops_.clear();
    for (int number = 1; number <= oldest; ++number) {
        stage::Object text = stage::text(
            {.text = std::to_string(number), .font = tarnvel.display->font, .size = size});
        text.setAnchor(0, 0.5);
        text.setPosition(x, height_ / 2 + 5);
        numbers_.content().insert(text);
        // The offset that brings the number's center to 360. If "1" is 40 wide, that is -(345 +
        // 20) + 360 = -5.
        stops_.push_back(std::floor(-(x + text.width() / 2)) + middle);
        x += text.width() + gap;
    }
    numbers_.setContentLength(x + middle);
    numbers_.scrollTo(stops_.front(), 0);
    group.insert(stretched("tarnvelflexibles/age.scroller.foreground.png"));
}

void AgeWheel::follow(widgets::ScrollPhase phase, const TouchEvent* event) {
    constexpr double momentum = 750;
    switch (phase) {
        case widgets::ScrollPhase::began:
            // Cancels a pending settle() or the report of a slide, which would otherwise arrive
            // during the new drag.
            time_.close();
            isMoving_ = true;
            lastX_ = event ? event->x : 0;
            lastStep_ = 0;
            return onChange_(false);
        case widgets::ScrollPhase::moved:
            if (event) lastStep_ = std::abs(event->x - std::exchange(lastX_, event->x));
            return;
        case widgets::ScrollPhase::ended:
        case widgets::ScrollPhase::cancelled:
            // A flung wheel runs on for a while.
            if (std::floor(lastStep_) <= 1) return settle();
            time_.after(momentum, [this] { settle(); });
            return;
        case widgets::ScrollPhase::stopped:
            return settle();
    }
}

void AgeWheel::settle() {
    constexpr double slide = 200;
    // The timer and the stopped phase can both end a movement; the second one finds nothing left
    // to do.
    if (!std::exchange(isMoving_, false)) return;
    time_.close();
    auto distance = [this](double stop) { return std::abs(stop - numbers_.offset()); };
    const auto nearest = std::min_element(stops_.begin(), stops_.end(), [&](double a, double b) {
        return distance(a) < distance(b);
    });
    // With stops at -5 and -95, an offset of -60 is 55 and 35 away from them: index 1, so age 2.
    age_ = static_cast<int>(nearest - stops_.begin()) + 1;
    numbers_.scrollTo(*nearest, slide, time_.bind([this] {
        tarnvel.sound->soundFile("tarnvelflexibles/age.scroller.click.mp3");
        onChange_(true);
    }));
}
