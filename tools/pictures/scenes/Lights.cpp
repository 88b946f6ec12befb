// Light that lies over whole pictures, and the screen of the intro's terminal.
#include <algorithm>
#include <cmath>

#include "../camera/Noise.h"
#include "Scenes.h"

using scenery::clouds;

namespace {

// An overexposed film. Light has eaten into it from its edges, and is weak in the middle.
Picture exposure() {
    Picture picture(1280, 720);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const float u = static_cast<float>(x) / 1280, v = static_cast<float>(y) / 720;
            const float leak = clouds(u * 3, v * 2) - 0.5f, fall = 9 - 9 * leak;
            // The light from all edges is added up, so that no crease runs into the corners.
            float light = 0.27f + 0.12f * leak;
            for (const float toEdge : {u, 1 - u, 0.7f * v, 0.7f * (1 - v)}) {
                light += 0.62f * std::exp(-fall * toEdge);
            }
            const float dark = 1 - std::min(light, 1.0f);
            uint8_t* pixel = picture.at(x, y);
            pixel[0] = 255;
            pixel[1] = static_cast<uint8_t>(250 - 8 * dark);
            pixel[2] = static_cast<uint8_t>(238 - 30 * dark);
            pixel[3] = static_cast<uint8_t>(255 * (1 - dark));
        }
    }
    return picture;
}

// A mask that darkens the screen: its corners, its edge and, a little, every other line.
Picture tube() {
    Picture picture(1280, 720);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            const float u = 2 * static_cast<float>(x) / 1279 - 1,
                        v = 2 * static_cast<float>(y) / 719 - 1;
            // A curved pane with rounded corners, which leaves room for the text.
            const float edge =
                std::pow(std::pow(std::abs(u), 12.0f) + std::pow(std::abs(v), 12.0f), 1 / 12.0f);
            const float frame = std::clamp((edge - 0.98f) / 0.02f, 0.0f, 1.0f);
            const float dim = 0.4f * std::pow(edge, 14.0f), line = y % 4 < 2 ? 0.22f : 0.0f;
            const float dark = std::max(frame, std::min(1.0f, dim + line));
            uint8_t* pixel = picture.at(x, y);
            std::fill_n(pixel, 3, static_cast<uint8_t>(255 * dark));
            pixel[3] = 255;
        }
    }
    return picture;
}

}  // namespace

void addLights(Jobs& jobs) {
    jobs.push_back(pictureJob(std::string(scenesFolder) + "exposure_test.png", "pictures/scenes",
                              "", exposure));
    jobs.push_back(
        pictureJob("kvoCustomCode/images/Screen_Mask_Intro.jpg", "pictures/scenes", "", tube));
}

void addScenes(Jobs& jobs) {
    addLights(jobs);
    addSlides(jobs);
    addCarousel(jobs);
    addIntroPictures(jobs);
}
