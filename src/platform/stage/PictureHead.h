// What a picture's file says of itself, read without decoding it.
#pragma once

#include <cstdio>

namespace stage {

struct PictureHead {
    int width = 0, height = 0;
    bool isOpaque = false;  // as far as anyone knows before decoding
};

// No size when the file is missing or cut short, or when decoding it would freeze the game: the
// decoders believe what they read.
PictureHead readPictureHead(FILE* file);  // closes it; nothing for none

}  // namespace stage
