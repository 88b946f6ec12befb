// The program's frame: start, the loop on the event thread, and the end.
//
// One thread runs every callback, one at a time and to its end. In a frame the order is: ends of
// sounds, input, timers, transitions, physics, frame listeners, drawing, and what can wait for it.
#pragma once

#include <cstdio>
#include <functional>
#include <string>

namespace application {

enum class Output {
    window,     // a real window
    offscreen,  // drawn, but into memory: for screenshots and tests of pictures
    none,       // nothing is drawn; sizes and touches are right all the same
};

struct Settings {
    Output output = Output::window;
    std::string title = "Velmarch";
    int width = 1280, height = 720;  // of the window, in pixels
    bool fullScreen = false;
    bool audible = true;    // false: sound is mixed into memory
    std::string resources;  // the packaged files
    std::string home = {};  // where the writable directories go; empty: the system's own places
};

// False with one line of reason on standard error when the machine can't.
bool start(const Settings& settings);
int run();  // until quit(); the exit code
void quit();
bool hasEnded();
void stop();  // forgets everything, so that a test can start anew

// Drives all clocks by hand, in frames of a 60th of a second.
void advance(double milliseconds);
// One frame with what has arrived since the last one.
void frame(double milliseconds = 1000.0 / 60);

void suspend();
void resume();
bool isSuspended();

// From any thread: runs the function on the event thread, in the next frame.
void post(std::function<void()> function);
// Does `work` on another thread, then `done` on the event thread.
void inBackground(std::function<void()> work, std::function<void()> done);
// From any thread: whether the program waits only for work in the background to end. What can be
// made again is given up then.
bool isEnding();

// Called with the text of an exception that left a callback; true lets the program go on.
void onUnhandledError(std::function<bool(const std::string& text)> hook);
// Runs a callback the way the loop does: no exception leaves it.
void dispatch(const std::function<void()>& callback);

// One line to the plain log.
void log(const std::string& line);
void logTo(std::FILE* file);  // standard output, unless told otherwise

}  // namespace application
