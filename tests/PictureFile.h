// Draws a small picture into a file, pixel by pixel, for tests and demos.
#pragma once

#include <SDL_image.h>

#include <cmath>
#include <functional>
#include <string>

#include "platform/stage/Object.h"

// Asks colorAt for each pixel, row by row, packs the answers into a 32-bit RGBA surface and saves
// it as a PNG; false means that the surface or the file couldn't be made.
inline bool writePicture(const std::string& path, int width, int height,
                         const std::function<stage::Color(int x, int y)>& colorAt) {
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    if (!surface) return false;
    // Expects parts from 0 to 1: 0.5 gives 127.5, which becomes 128.
    auto byte = [](double value) { return static_cast<Uint8>(std::lround(value * 255)); };
    for (int y = 0; y < height; ++y) {
        // Rows may be padded, so each starts at a multiple of pitch.
        auto* row = static_cast<Uint8*>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < width; ++x) {
            stage::Color c = colorAt(x, y);
            for (double part : {c.red, c.green, c.blue, c.alpha}) *row++ = byte(part);
        }
    }
    bool isWritten = IMG_SavePNG(surface, path.c_str()) == 0;
    SDL_FreeSurface(surface);
    return isWritten;
}
