// A drawn picture, and the list of all pictures that the game needs.
//
// To add pictures: write a function that appends jobs to the list (an example: interface/Buttons.cpp)
// and call it in DrawPictures.cpp. A job is drawn again only when its inputs or the sources of its
// folder have changed. A file in assets/painted/ with the same path is used instead of drawing.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

// 8-bit red, green, blue, alpha; alpha isn't multiplied in.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels = {};

    Picture() = default;
    Picture(int w, int h) : width(w), height(h), pixels(static_cast<size_t>(w) * h * 4) {}
    uint8_t* at(int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; }
    const uint8_t* at(int x, int y) const {
        return &pixels[(static_cast<size_t>(y) * width + x) * 4];
    }
};

struct PictureJob {
    std::string path;    // in the game's resources; ".jpg" or ".png"
    std::string folder;  // of the sources that draw it: "interface", "scenery"
    std::string inputs;  // what else decides its looks
    std::function<Picture()> draw;
};
using PictureJobs = std::vector<PictureJob>;

void save(const Picture& picture, const std::string& file);  // by its ending; throws
