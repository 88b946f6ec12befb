// The game's fonts: packaged files by their name, and a system font in place of what isn't there.
#pragma once

#include <SDL_ttf.h>

#include <string>

namespace stage {

// Never closed; nullptr only on a machine without any font.
TTF_Font* openFont(const std::string& name, int pixelSize);

}  // namespace stage
