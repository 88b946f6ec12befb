// Draws the tree of nodes with OpenGL ES 2. The application starts and stops the one renderer.
// Without it (Output::none) the stage still works, but captures have no pixels.
#pragma once

#include <string>

#include "platform/stage/Node.h"

namespace stage {

// The part of the content space that a target shows.
struct View {
    Bounds area;  // content units
    int pixelWidth, pixelHeight;
};

// Needs a current OpenGL context.
bool startRenderer(std::string& error);
void stopRenderer();
bool hasRenderer();

void draw(Node& root, const View& view);  // to the screen

// Draws the node into a new picture, right away.
PictureRef drawToPicture(Node& node, const View& view);

}  // namespace stage
