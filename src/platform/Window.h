// The real window, or the drawing surface in its place: an SDL window with an OpenGL ES 2 context.
// It hands what fingers, mouse and keys do to Dispatch.h. Only the application uses it.
#pragma once

#include <string>

#include "platform/Application.h"
#include "platform/stage/Renderer.h"

namespace window {

// False with the reason when there is no display or no OpenGL.
bool open(const application::Settings& settings, std::string& error);
void hide();
void close();
void handleEvents();  // may call application::quit(), suspend() and resume()
// In the midst of a long frame: the system sees that the program lives. False when the window is
// to close.
bool stayAlive();
void forgetNewTouches();  // those that wait to be handled
void present();
stage::View view();  // the whole window in content units
void fill();         // see screen::fill()
void toggleFullScreen();

}  // namespace window
