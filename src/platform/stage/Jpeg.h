// Decodes JPEG files straight into the four channels of a texture, which SDL_image can't.
#pragma once

#include <cstdio>

struct SDL_Surface;

namespace stage {

// Nothing when it is no such file, or one of unusual colours. Both caller's: file and surface.
SDL_Surface* readJpeg(FILE* file);

}  // namespace stage
