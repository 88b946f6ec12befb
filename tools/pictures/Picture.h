// A drawn picture. To add pictures to the game, write a function that appends jobs to the list, as
// interface/Buttons.cpp does.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "../Workshop.h"

// 8-bit red, green, blue and alpha, not premultiplied.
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

Picture reduced(const Picture& picture);  // to two fifths of its size
// The file name's ending decides the format. Throws on failure. At the default quality a JPEG keeps
// its grain, and all rooms together stay below 100 MB.
void save(const Picture& picture, const std::string& file, int jpegQuality = 74);

Picture load(const std::string& jpeg);  // throws if there is none
// Where `top` is transparent, `below` stays as it is.
void layOver(Picture& below, const Picture& top, int left, int upper);

Job pictureJob(const std::string& path, const std::string& sources, const std::string& inputs,
               std::function<Picture()> draw, std::function<uint64_t()> fingerprint = {});
