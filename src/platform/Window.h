// The real window, or an invisible surface in its place: an SDL window with an OpenGL ES 2 context.
// Passes what fingers, mouse and keys do to Dispatch.h. For the platform's own files.
#pragma once

#include <string>

#include "platform/Application.h"
#include "platform/stage/Renderer.h"

namespace window {

// Returns false, with the reason in `error`, when there is no display or no OpenGL ES 2.
bool open(const application::Settings& settings, std::string& error);
void hide();
void close();
void handleEvents();  // may call application::quit(), suspend() and resume()
// Called during a long frame, to show the system that the program is still alive. Returns false
// when the window should close.
bool stayAlive();
void forgetNewTouches();  // those that haven't been handled yet
void present();
stage::View view();  // the whole window in content units
void fill();         // see screen::fill()
void toggleFullScreen();

}  // namespace window
