#include "platform/stage/Screen.h"

#include "platform/Window.h"

void screen::fill() { window::fill(); }

stage::Bounds screen::visible() {
    if (!stage::hasRenderer()) return {0, 0, contentWidth, contentHeight};
    return window::view().area;
}
