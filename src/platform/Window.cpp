/*
 * Owns one SDL window with its OpenGL context and turns SDL's event queue into calls to the input,
 * stage, application and Events code. handleEvents() empties the queue and hands each kind of
 * event to a small handler. Mouse and finger positions share one path through touch(), which uses
 * view() to turn window positions into content units. The window, its context and two flags are
 * shared by the whole file, so open() must succeed before anything is shown or presented. close()
 * also cleans up after an open() that failed halfway.
 */
#include "platform/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <string>
#include <utility>

#include "platform/input/Dispatch.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Tree.h"
#include "platform/time/Events.h"

namespace {

// Both are owned here and stay null while there is no window; close() relies on that to know what
// exists.
SDL_Window* opened = nullptr;
SDL_GLContext context = nullptr;

// Set by fill(), read by view(), and cleared when the window closes.
bool isFilled = false;
bool wasMaximised = false;  // before it went full screen; SDL forgets it

constexpr FingerId mouse = 0;

struct Key {
    SDL_Keycode code;
    const char* name;
};
// Two codes may share a name, so Escape and the system's back key look the same to listeners. A
// key that isn't listed reaches no key listener.
constexpr Key keys[] = {
    {SDLK_ESCAPE, "back"},       {SDLK_AC_BACK, "back"},        {SDLK_PAGEUP, "volumeUp"},
    {SDLK_VOLUMEUP, "volumeUp"}, {SDLK_PAGEDOWN, "volumeDown"}, {SDLK_VOLUMEDOWN, "volumeDown"},
};

// Measured in the window's own units, as mouse positions are, and not in drawable pixels. Starting
// from 1 keeps a size that SDL leaves unwritten from making touch() divide by zero.
stage::Point size() {
    int width = 1, height = 1;
    SDL_GetWindowSize(opened, &width, &height);
    return {static_cast<double>(width), static_cast<double>(height)};
}

// Aims at the middle of the pixel. The window may have a sliver of black at its edge, thinner than
// half a pixel, which mustn't put the picture's edge out of reach.
void touch(TouchPhase phase, FingerId finger, double xPixel, double yPixel) {
    // Only the fraction of the window matters, so a drawable with more pixels than the window has
    // units changes nothing. In a window 100 wide, position 0 lands at 0.005 of the area's width
    // and position 99 at 0.995.
    const stage::Bounds area = window::view().area;
    input::finger(phase, finger, area.xMin + (xPixel + 0.5) / size().x * area.width(),
                  area.yMin + (yPixel + 0.5) / size().y * area.height());
}

void handleMouse(TouchPhase phase, int x, int y) { touch(phase, mouse, x, y); }

// SDL gives a finger's position as 0 at the first pixel and 1 at the last.
void handleFinger(TouchPhase phase, const SDL_TouchFingerEvent& event) {
    // Adding 1 keeps SDL's finger 0 apart from the mouse, which has the id 0.
    touch(phase, event.fingerId + 1, event.x * (size().x - 1), event.y * (size().y - 1));
}

void handleKey(const SDL_KeyboardEvent& event) {
    const bool isDown = event.type == SDL_KEYDOWN;
    const SDL_Keycode code = event.keysym.sym;
    // Repeats are left out, or holding the key would flip the window back and forth. Returning
    // here also keeps Alt+Return from submitting a text.
    if (isDown && !event.repeat &&
        (code == SDLK_F11 || (code == SDLK_RETURN && (event.keysym.mod & KMOD_ALT)))) {
        return window::toggleFullScreen();
    }
    if (isDown && code == SDLK_BACKSPACE) input::edit(input::Edit::backspace);
    if (isDown && (code == SDLK_RETURN || code == SDLK_KP_ENTER)) input::edit(input::Edit::submit);
    // Comes after the editing, so that holding backspace goes on deleting while key listeners hear
    // of a press only once.
    if (event.repeat) return;
    for (const Key& key : keys) {
        if (key.code == code) input::key({key.name, isDown});
    }
}

void openMotionSensors() {
    // Motion is optional: without sensors the window still opens, and no motion events arrive.
    if (SDL_InitSubSystem(SDL_INIT_SENSOR) != 0) return;
    for (int i = 0; i < SDL_NumSensors(); ++i) {
        if (SDL_SensorGetDeviceType(i) == SDL_SENSOR_ACCEL) SDL_SensorOpen(i);
    }
}

// The sensor measures the force that holds the device up; gravity points the other way.
void handleMotion(const SDL_SensorEvent& event) {
    static Uint32 last = 0;
    // Stores the new time and yields the old one in a single step; the difference is in
    // milliseconds and is passed on in seconds.
    const Uint32 passed = event.timestamp - std::exchange(last, event.timestamp);
    // A device lying flat on its back measures about +9.8 along the axis that points up, which
    // becomes a gravity of -1.
    auto gravity = [&](int axis) { return -event.data[axis] / SDL_STANDARD_GRAVITY; };
    input::motion({gravity(0), gravity(1), gravity(2), passed / 1000.0});
}

void handleWindow(const SDL_WindowEvent& event) {
    switch (event.event) {
        case SDL_WINDOWEVENT_MINIMIZED:
            return application::suspend();
        case SDL_WINDOWEVENT_RESTORED:
            return application::resume();
        case SDL_WINDOWEVENT_EXPOSED:
            return stage::Tree::markChanged();
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            // SDL reports this for every change of size, also one the program made itself, so
            // toggling full screen comes through here too.
            stage::Tree::markChanged();
            return Events::send({Events::resize, ""});
        default:
            return;
    }
}

// Left to itself, SDL would settle for a driver whose pictures nobody sees.
std::string visibleDrivers() {
    std::string names;
    for (int i = 0; i < SDL_GetNumVideoDrivers(); ++i) {
        const std::string name = SDL_GetVideoDriver(i);
        if (name == "offscreen" || name == "dummy" || name == "evdev") continue;
        // Wayland can't run without this variable, and would print a complaint of its own.
        if (name == "wayland" && !std::getenv("XDG_RUNTIME_DIR")) continue;
        // Builds the comma-separated list that SDL's hint expects, in SDL's own order: x11,
        // wayland and dummy become "x11,wayland".
        names += names.empty() ? name : "," + name;
    }
    return names;
}

}  // namespace

namespace window {

bool open(const application::Settings& settings, std::string& error) {
    const bool isReal = settings.output == application::Output::window;
    auto fail = [&](const char* what) {
        // Reads SDL's error before close(), whose own SDL calls could replace it.
        error = std::string(what) + ": " + SDL_GetError();
        close();
        return false;
    };
    const std::string drivers = isReal ? visibleDrivers() : "offscreen";
    // The hint must be set before the video subsystem starts, because SDL picks its driver then.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, drivers.c_str());
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");  // OpenGL ES under X11
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");   // report each finger only once
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        return fail("There is no display to open a window on");
    }
    // The driver would cache its shaders in a memory-mapped file, and a program that writes to one
    // on a full disk gets killed.
    setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
    // SDL chooses the pixel format when it creates the window, so these attributes have to come
    // first.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 2);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (settings.fullScreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    opened = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED,
                              SDL_WINDOWPOS_CENTERED, settings.width, settings.height, flags);
    if (!opened) return fail("The window can't be opened");
    context = SDL_GL_CreateContext(opened);
    if (!context) return fail("This machine can't draw with OpenGL ES 2");
    SDL_GL_SetSwapInterval(0);  // the main loop sets the pace
    if (isReal) openMotionSensors();
    return true;
}

void hide() { SDL_HideWindow(opened); }

void close() {
    // The context goes before the window it was made for.
    if (context) SDL_GL_DeleteContext(context);
    if (opened) SDL_DestroyWindow(opened);
    context = nullptr;
    opened = nullptr;
    isFilled = false;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    // Sensors are only started for a real window, and may have failed to start even then.
    if (SDL_WasInit(SDL_INIT_SENSOR)) SDL_QuitSubSystem(SDL_INIT_SENSOR);
}

void handleEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        switch (event.type) {
            case SDL_QUIT:
                application::quit();
                break;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT) {
                    handleMouse(TouchPhase::began, event.button.x, event.button.y);
                }
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) {
                    handleMouse(TouchPhase::ended, event.button.x, event.button.y);
                }
                break;
            case SDL_MOUSEMOTION:
                // Movement counts only while the left button is held, so a hovering mouse sends
                // nothing.
                if (event.motion.state & SDL_BUTTON_LMASK) {
                    handleMouse(TouchPhase::moved, event.motion.x, event.motion.y);
                }
                break;
            case SDL_FINGERDOWN:
                handleFinger(TouchPhase::began, event.tfinger);
                break;
            case SDL_FINGERMOTION:
                handleFinger(TouchPhase::moved, event.tfinger);
                break;
            case SDL_FINGERUP:
                handleFinger(TouchPhase::ended, event.tfinger);
                break;
            case SDL_KEYDOWN:
            case SDL_KEYUP:
                handleKey(event.key);
                break;
            case SDL_SENSORUPDATE:
                handleMotion(event.sensor);
                break;
            case SDL_TEXTINPUT:
                input::typed(event.text.text);
                break;
            case SDL_WINDOWEVENT:
                handleWindow(event.window);
                break;
            default:
                break;
        }
    }
}

bool stayAlive() {
    // Fetches what the system has sent but handles none of it. The events, a request to quit
    // included, stay queued for handleEvents().
    SDL_PumpEvents();
    return !SDL_HasEvent(SDL_QUIT);
}

void forgetNewTouches() {
    // Only the beginnings are dropped. Ends stay queued, so that fingers already down still come
    // up; input::finger() ignores moves and ends of a finger it doesn't know.
    SDL_FlushEvent(SDL_MOUSEBUTTONDOWN);
    SDL_FlushEvent(SDL_FINGERDOWN);
}

void present() { SDL_GL_SwapWindow(opened); }

// The content lies in the middle. When all of it is shown, the rest of the window lies around it.
stage::View view() {
    int width = 1, height = 1;
    if (opened) SDL_GL_GetDrawableSize(opened, &width, &height);
    width = std::max(width, 1);
    height = std::max(height, 1);
    // With content of 800 by 600 in a drawable of 1600 by 600, the ratios are 0.5 and 1. Showing
    // everything takes 1, which leaves margins of 400 units at the left and right. Filling takes
    // 0.5, which makes the vertical margin -150, so that 150 units are cut off at the top and at
    // the bottom.
    const auto [fewer, more] =
        std::minmax({screen::contentWidth / width, screen::contentHeight / height});
    const double unitsPerPixel = isFilled ? fewer : more;
    const double xMargin = (width * unitsPerPixel - screen::contentWidth) / 2;
    const double yMargin = (height * unitsPerPixel - screen::contentHeight) / 2;
    return {{-xMargin, -yMargin, screen::contentWidth + xMargin, screen::contentHeight + yMargin},
            width,
            height};
}

void fill() { isFilled = true; }

void toggleFullScreen() {
    const Uint32 flags = SDL_GetWindowFlags(opened);
    const bool isFull = flags & SDL_WINDOW_FULLSCREEN_DESKTOP;
    // Must be noted before the switch, and only on the way into full screen; on the way back it
    // would overwrite what has to be restored.
    if (!isFull) wasMaximised = flags & SDL_WINDOW_MAXIMIZED;
    SDL_SetWindowFullscreen(opened, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    if (isFull && wasMaximised) SDL_MaximizeWindow(opened);
}

}  // namespace window
