// Draws the tree of nodes with OpenGL ES 2. The application owns the one renderer; without one
// (Output::none) the stage works all the same, and captures are pictures without pixels.
#pragma once

#include <string>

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

// The nodes as a picture, drawn at once.
PictureRef drawToPicture(Node& node, const View& view);

}  // namespace stage
