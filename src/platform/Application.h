// Starts the program, runs its main loop, and ends it.
//
// All callbacks run on one thread, the event thread: one at a time, each to completion. The order
// in a frame is: ends of sounds, input, posted functions, timers, transitions, physics, frame
// listeners, drawing, and then whatever can wait until the frame is drawn.
#pragma once

#include <cstdio>
#include <functional>
#include <string>

namespace application {

enum class Output {
    window,     // a real window
    offscreen,  // drawn, but into memory: for screenshots and tests of pictures
    none,       // nothing is drawn, but sizes and touches work as usual
};

struct Settings {
    Output output = Output::window;
    std::string title = "Velmarch";
    int width = 1280, height = 720;  // of the window, in pixels
    bool fullScreen = false;
    bool audible = true;    // false: sound is mixed into memory
    std::string resources;  // the folder of the packaged files
    std::string home = {};  // where the writable directories go; empty: the system's usual places
};

// Returns false if this machine can't run the game, and says why in one line on standard error.
bool start(const Settings& settings);
int run();  // runs until quit(); returns the exit code
void quit();
bool hasEnded();
void stop();  // forgets everything, so that a test can start anew

// Advances all clocks by hand, in frames of a 60th of a second. Only the last frame is drawn.
void advance(double milliseconds);
// Runs one frame, with whatever has arrived since the last one.
void frame(double milliseconds = 1000.0 / 60);

void suspend();
void resume();
bool isSuspended();

// From any thread: runs the function on the event thread, in the next frame.
void post(std::function<void()> function);
// Does `work` on another thread, then `done` on the event thread.
void inBackground(std::function<void()> work, std::function<void()> done);
// From any thread: whether the program is only waiting for its background work to end. Work that
// can be redone later should give up then.
bool isEnding();

// The hook gets the text of an exception that escaped a callback. If it returns true, the program
// goes on; otherwise it exits.
void onUnhandledError(std::function<bool(const std::string& text)> hook);
// Runs a callback the way the loop does: no exception escapes.
void dispatch(const std::function<void()>& callback);

// Writes one line to the log.
void log(const std::string& line);
void logTo(std::FILE* file);  // standard output, unless told otherwise

}  // namespace application
