// A small scene that shows what the stage can do: a developer looks at it, a test plays it.
#pragma once

#include <algorithm>
#include <cmath>
#include <string>

#include "PictureFile.h"
#include "platform/stage/Stage.h"
#include "platform/time/Scope.h"

// drawFiles() has to run first in the constructor: the wall, the mask of the writing and the
// pictures under the filters are loaded from the files it writes.
class StageScene {
  public:
    StageScene() {
        drawFiles();
        stage::image("wall.png", 1280, 720, storage::temporary).setPosition(640, 360);
        layCards();
        writeOnTheWall();
        showFilters();
        placeButton();
    }

    // Public so that whoever plays the scene can reach the parts that change or overlap.
    stage::Object button, writing, lowerCards, upperCards;

  private:
    static void drawFiles() {
        auto write = [](const char* name, int width, int height, auto colorAt) {
            writePicture(storage::pathOf(name, storage::temporary), width, height, colorAt);
        };
        // Planks, lit by a lamp that hangs at the top left.
        write("wall.png", 640, 360, [](int x, int y) {
            // The light is 1 at the lamp and falls to 0.37 at 260 pixels from it. The file is
            // shown at twice its size, so the lamp at 180, 60 appears at 360, 120 on the stage.
            double light = std::exp(-std::hypot(x - 180, y - 60) / 260);
            // Lies between 0 and 1. The inner sine shifts the lines along x, so the grain is wavy
            // instead of straight.
            double grain = 0.5 + 0.5 * std::sin(y * 0.9 + 3 * std::sin(x * 0.02));
            // The first two columns of every 80 are dark, which makes upright planks.
            double gap = x % 80 < 2 ? 0.2 : 1;
            // No factor is above 1, so the colors stay in range without clamping.
            double level = light * gap * (0.75 + 0.25 * grain);
            return stage::Color{0.75 * level, 0.6 * level, 0.45 * level};
        });
        // A window at dusk, with all the colors that a filter could change.
        write("window.png", 200, 140, [](int x, int y) {
            // A border of 8 pixels and an upright bar in the middle, from x = 97 to 103. It is
            // tested first, so it covers the sky, the disc and the hill.
            bool isFrame = x < 8 || y < 8 || x >= 192 || y >= 132 || std::abs(x - 100) < 4;
            if (isFrame) return stage::Color{0.35, 0.2, 0.1};
            if (std::hypot(x - 150, y - 40) < 14) return stage::Color{1, 0.95, 0.8};
            // The edge of the hill runs between y = 85 and 115, well below the bright disc, which
            // ends above y = 54.
            double hill = 100 + 15 * std::sin(x * 0.05);
            if (y > hill) return stage::Color{0.1, 0.3, 0.15};
            // Grows downwards, so the sky turns redder and less blue towards the hill: at y = 100
            // it is 0.8, 0.3, 0.4.
            double height = y / 100.0;
            return stage::Color{std::min(0.2 + 0.6 * height, 1.0), 0.3, 0.6 - 0.2 * height};
        });
        write("fog.png", 320, 80, [](int x, int y) {
            double distance = std::hypot((x - 160) / 160.0, (y - 40) / 40.0);
            // Full up to a distance of 0.375 from the middle, then falling to 0 at a distance of
            // 1, where the ellipse touches the edges of the picture. In the corners the distance
            // is greater, and clamping keeps the level from going below 0.
            double level = std::clamp(1.6 - 1.6 * distance, 0.0, 1.0);
            return stage::Color{level, level, level};
        });
    }

    // Three cards, each 40 further right and 12 lower than the one before, turned by -12, 0 and 12
    // degrees. Their places are relative to the group, so setting its position moves them
    // together.
    static stage::Object cards(double x, double y, const stage::Color& color) {
        stage::Object group = stage::group();
        for (int i = 0; i < 3; ++i) {
            stage::Object card = stage::roundedRectangle(i * 40, i * 12, 90, 130, 12, color);
            card.setStroke(3, stage::black);
            card.setRotation(i * 12 - 12);
            group.insert(card);
        }
        group.setPosition(x, y);
        return group;
    }

    // The second group is only 70 to the right of the first and 50 below it, so the two overlap,
    // and its opacity lets the lower one show through.
    void layCards() {
        lowerCards = cards(180, 480, {0.6, 0.15, 0.12});
        upperCards = cards(250, 530, {0.85, 0.8, 0.65});
        upperCards.setOpacity(0.85);
        stage::line({{90, 640}, {250, 660}, {420, 635}}, 4, {0.8, 0.7, 0.5});
        stage::circle(420, 635, 14, {0.8, 0.7, 0.5});
    }

    void writeOnTheWall() {
        writing =
            stage::text({.text = "Go back.\nНе оглядывайся.", .x = 640, .y = 150, .size = 54.5});
        writing.setMask("fog.png", storage::temporary);
        // Stretches the mask of 320x80 to 704x176, so that it reaches across the writing.
        writing.setMaskScale(2.2, 2.2);
        // Starts invisible; the transition below brings it to full opacity in two seconds.
        writing.setOpacity(0);
        scope_.to(writing, {.opacity = 1, .time = 2000, .easing = easing::inOutSine});
    }

    static void showFilters() {
        // The first filter has no name and stands for the untouched picture. In the last one, the
        // 16 coefficients are four groups of four: 0, 0, 1, 0 takes blue for red, 1, 0, 0, 0 takes
        // red for blue, and green and opacity keep their own.
        const std::vector<stage::Filter> filters = {
            {},
            {"sepia", {{"intensity", {1}}}},
            {"contrast", {{"contrast", {2}}}},
            {"exposure", {{"exposure", {1}}}},
            // Red and blue change places.
            {"colorPolynomial",
             {{"coefficients", {0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1}}}},
        };
        // Five pictures at 560, 705, 850, 995 and 1140; each is 130 wide, which leaves 15 between
        // them.
        double x = 560;
        for (const stage::Filter& filter : filters) {
            stage::Object picture = stage::image("window.png", 130, 91, storage::temporary);
            picture.setPosition(x, 420);
            if (!filter.name.empty()) picture.setFilter(filter);
            stage::text({.text = filter.name.empty() ? "as it is" : filter.name,
                         .x = x,
                         .y = 482,
                         .size = 16});
            x += 145;
        }
    }

    void placeButton() {
        button = stage::group();
        button.insert(stage::roundedRectangle(0, 0, 260, 70, 16, {0.2, 0.25, 0.3}));
        button.insert(stage::text({.text = "Tap me away", .size = 28}));
        button.setPosition(850, 620);
        // The listener holds its own copy of the handle and not `this`, so it doesn't depend on
        // the scene's members. It is mutable because captured copies are const otherwise.
        button.addTouchListener([button = button](const TouchEvent& event) mutable {
            // The button goes as soon as the finger touches it, not when it is lifted.
            if (event.phase == TouchPhase::began) button.remove();
            return true;
        });
    }

    Scope scope_;
};
