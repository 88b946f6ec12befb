// How the content space lies on the screen.
#pragma once

#include "platform/stage/Object.h"

namespace screen {

constexpr double contentWidth = 1280;
constexpr double contentHeight = 720;
constexpr stage::Bounds content{0, 0, contentWidth, contentHeight};

// The whole screen in content units; reaches beyond the content where the screen has other
// proportions. A "resize" event tells when it changes.
stage::Bounds visible();

// From now on the content fills the screen, and what doesn't fit is cut off on both sides. Until
// then it is shown whole.
void fill();

}  // namespace screen
