// A button cut from an image sheet in nine pieces, so that its corners keep their size.
#pragma once

#include <functional>
#include <string>

#include "platform/stage/Stage.h"

namespace widgets {

struct ButtonSpec {
    std::string label = {};
    double x = 0, y = 0, width = 100, height = 40;
    stage::Sheet sheet = {};
    // Frames of the nine pieces, row by row from the top left.
    int firstNormalFrame = 0;
    int firstPressedFrame = 9;
    std::string font = {};
    double fontSize = 16;
    stage::Color labelColor = stage::white;
    stage::Color labelPressedColor = stage::white;
    std::function<void()> action = {};  // when a finger goes down
};

// A group; remove it like any other object.
stage::Object button(const ButtonSpec& spec);

}  // namespace widgets
