/*
 * Passes requests on to the window, or uses the bare content area without a renderer.
 */
#include "platform/stage/Screen.h"

#include "platform/Window.h"

void screen::fill() { window::fill(); }

stage::Bounds screen::visible() {
    if (!stage::hasRenderer()) return content;
    return window::view().area;
}
