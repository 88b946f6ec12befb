// Pictures that rush past, usually each less blurred than the one before.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "kvoCustomCode/Cutscenes/Scene.h"

struct BlurredSlide {
    std::string file;  // in the scenes' folder
    double blur;
    double hold = 0, fadeIn = 0;  // milliseconds
    double fadeOut = 12.5;        // 0: it stays until the next one comes
};

// Shows the slides one after another in the scene's layer of pictures, then calls `whenDone`.
void playChain(Scene& scene, const std::vector<BlurredSlide>& slides,
               const std::function<void()>& whenDone);
