// How the content space lies on the screen.
#pragma once

#include "platform/stage/Object.h"

namespace screen {

constexpr double contentWidth = 1280;
constexpr double contentHeight = 720;
constexpr stage::Bounds content{0, 0, contentWidth, contentHeight};

// The whole screen in content units. It reaches beyond the content if the screen has other
// proportions. A "resize" event says when it changes.
stage::Bounds visible();

// From now on the content fills the screen, and what doesn't fit is cut off on both sides. Until
// this is called, all of it is shown.
void fill();

}  // namespace screen
