// Pictures as the graphics card has them: decoded, brought there, and drawn into.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/stage/Picture.h"

namespace stage {

// Four bytes for each pixel; without them the texture is still to be filled.
uint32_t newTexture(int width, int height, const void* pixels);
void freeTexture(Picture& picture);
void setSmoothing(bool isSmooth);  // of the texture that is bound

// Makes a size smaller that no texture can have. Less sharp is better than empty.
void fitIntoTexture(int& width, int& height);

// Several at once are decoded side by side. They have no texture yet.
void load(const std::vector<Picture*>& pictures);
// On another thread, if it is still wanted when its turn comes.
void loadMeanwhile(const PictureRef& picture, const std::function<bool()>& isWanted);
// So that the frame that shows them needn't. What the last call brought and nobody has begun is
// dropped.
void prepare(const std::vector<PictureRef>& pictures);

// A picture that is shown much smaller than it is would lose its thin lines. Not every machine can
// do this for all sizes.
void makeSmallerCopies(Picture& picture);

// A picture that `draw` fills, into whose framebuffer it draws; without a renderer one without
// pixels.
PictureRef newDrawnPicture(int width, int height,
                           const std::function<void(uint32_t framebuffer)>& draw);

}  // namespace stage
