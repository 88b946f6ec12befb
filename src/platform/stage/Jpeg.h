// Reads and writes JPEG files. Reading goes straight into the four channels of a texture, which
// SDL_image can't do.
#pragma once

#include <cstdio>

#include "platform/stage/Picture.h"

namespace stage {

// Returns nothing if the file isn't a JPEG, has unusual colors, or was made to take forever
// (`isEndless`). The caller owns both the file and the surface.
SDL_Surface* readJpeg(FILE* file, bool& isEndless);

storage::Result writeJpeg(Picture& picture, const std::string& path, storage::Directory directory);

}  // namespace stage
