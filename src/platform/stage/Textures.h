// Brings pictures to the graphics card: decodes them, uploads them as textures, and draws into
// them.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/stage/Picture.h"

namespace stage {

// `pixels` has four bytes per pixel; with nullptr the texture is to be filled later.
uint32_t newTexture(int width, int height, const void* pixels);
void freeTexture(Picture& picture);
void setSmoothing(bool isSmooth);  // of the texture that is currently bound

// Reduces a size that is too large for a texture. Less sharp is better than empty.
void fitIntoTexture(int& width, int& height);

// Decodes pictures side by side and uploads them. None of them may have a texture yet.
void load(const std::vector<Picture*>& pictures);
// Decodes a picture on another thread, if it's still wanted when its turn comes.
void loadInBackground(const PictureRef& picture, const std::function<bool()>& isWanted);
// Decodes pictures ahead of the frame that shows them. Drops those of the last call that are still
// waiting.
void prepare(const std::vector<PictureRef>& pictures);

// Makes mipmaps: without them a picture that is shown much smaller than it is would lose its thin
// lines. Does nothing on a machine that can't make them for all sizes.
void makeSmallerCopies(Picture& picture);

// A new picture, which `draw` fills by drawing into its framebuffer. Without a renderer it has no
// pixels.
PictureRef newDrawnPicture(int width, int height,
                           const std::function<void(uint32_t framebuffer)>& draw);

}  // namespace stage
