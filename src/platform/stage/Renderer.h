// Draws the tree of nodes with OpenGL ES 2. The application owns the one renderer; without one
// (Output::none) the stage works all the same, and captures are pictures without pixels.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "platform/stage/Node.h"

namespace stage {

// The part of the content space that a target shows.
struct View {
    Bounds area;  // content units
    int pixelWidth, pixelHeight;
};

// With the current OpenGL context.
bool startRenderer(std::string& error);
void stopRenderer();
bool hasRenderer();

void draw(Node& root, const View& view);  // to the screen

// Decodes them on other threads, so that the frame that shows them needn't. What the last call
// brought and nobody has begun is dropped.
void prepare(const std::vector<PictureRef>& pictures);

// The nodes as a picture, drawn at once.
PictureRef drawToPicture(Node& node, const View& view);

// A picture that `draw` fills, into whose framebuffer it draws.
PictureRef newDrawnPicture(int width, int height,
                           const std::function<void(uint32_t framebuffer)>& draw);

// Writes a picture's pixels as JPEG.
storage::Result writeJpeg(Picture& picture, const std::string& path, storage::Directory directory);

// Four bytes for each pixel; without them the texture is still to be filled.
uint32_t newTexture(int width, int height, const void* pixels);
void freeTexture(Picture& picture);

}  // namespace stage
