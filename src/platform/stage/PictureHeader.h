// Reads a picture's size from its file without decoding it.
#pragma once

#include <cstdio>

namespace stage {

struct PictureHeader {
    int width = 0, height = 0;
    bool isOpaque = false;  // as far as one can tell before decoding
};

// The size is 0 if the file is missing or cut short, or if decoding it would freeze the game: the
// decoders believe whatever they read.
PictureHeader readPictureHeader(FILE* file);  // closes the file; nullptr is allowed

}  // namespace stage
