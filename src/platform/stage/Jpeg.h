// Reads and writes JPEG files; reads them straight into the four channels of a texture, which
// SDL_image can't.
#pragma once

#include <cstdio>

#include "platform/stage/Picture.h"

namespace stage {

// Nothing when it is no such file, or one of unusual colours, or one that is made to take for ever.
// Both caller's: file and surface.
SDL_Surface* readJpeg(FILE* file, bool& isEndless);

storage::Result writeJpeg(Picture& picture, const std::string& path, storage::Directory directory);

}  // namespace stage
