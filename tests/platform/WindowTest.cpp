// How the window passes on mouse, fingers and keys, and where it puts the content.
#include <SDL.h>

#include <cstdlib>
#include <filesystem>
#include <sstream>

#include "PlatformTest.h"
#include "platform/Window.h"
#include "platform/input/Keys.h"
#include "platform/stage/Screen.h"

namespace {

// Every listener writes what it hears into said, so a test compares one string that also shows the
// order. The usual way is through hear, which sends one event, runs one frame and returns the
// text.
class WindowTest : public PlatformTest {
  protected:
    WindowTest() : PlatformTest(application::Output::offscreen) {
        // Far larger than the 1280 x 720 content, so that touches beside it are heard as well.
        stage::Object everywhere = stage::rectangle(640, 360, 3000, 3000);
        everywhere.addTouchListener([this](const TouchEvent& event) {
            // Indexed by the value of the phase, so the order must be that of TouchPhase.
            constexpr const char* phases[] = {"began", "moved", "ended", "cancelled"};
            said << phases[static_cast<int>(event.phase)] << ' ' << event.x << ',' << event.y
                 << ' ';
            return true;
        });
        input::onKey([this](const KeyEvent& key) {
            said << key.name << (key.isDown ? " down " : " up ");
            return true;
        });
        Events::listen(Events::system, [this](const Event& event) { said << event.phase << ' '; });
        Events::listen(Events::resize, [this](const Event&) { said << "resize "; });
        // Lets the first frame report what it has to, then forgets it, so that tests start with
        // silence.
        application::frame();
        said.str("");
    }

    // Sends an event, and returns what the listeners heard of it.
    std::string hear(SDL_Event event) {
        // SDL copies the event into its queue; the frame then takes it out and passes it on.
        SDL_PushEvent(&event);
        application::frame();
        std::string heard = said.str();
        said.str("");
        return heard;
    }

    static SDL_Event button(Uint32 type, int x, int y, Uint8 button = SDL_BUTTON_LEFT) {
        SDL_Event event{.type = type};
        event.button.button = button;
        event.button.x = x;
        event.button.y = y;
        return event;
    }
    static SDL_Event key(Uint32 type, SDL_Keycode code, Uint8 repeat = 0) {
        SDL_Event event{.type = type};
        event.key.keysym.sym = code;
        event.key.repeat = repeat;
        return event;
    }
    static SDL_Event window(Uint8 what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = what;
        return event;
    }

    std::ostringstream said;
};

TEST_F(WindowTest, MouseAndFingersTouchTheContent) {
    SDL_Event moved{.type = SDL_MOUSEMOTION};
    moved.motion.x = 400;
    moved.motion.y = 300;
    EXPECT_EQ(hear(moved), "");  // no button is down
    EXPECT_EQ(hear(button(SDL_MOUSEBUTTONDOWN, 5, 5, SDL_BUTTON_RIGHT)), "");
    // A mouse position names a whole pixel, and the touch is put in its middle: 320 becomes 320.5.
    EXPECT_EQ(hear(button(SDL_MOUSEBUTTONDOWN, 320, 180)), "began 320.5,180.5 ");
    // The same motion was ignored above; the button state it carries makes it a touch.
    moved.motion.state = SDL_BUTTON_LMASK;
    EXPECT_EQ(hear(moved), "moved 400.5,300.5 ");
    EXPECT_EQ(hear(button(SDL_MOUSEBUTTONUP, 400, 300)), "ended 400.5,300.5 ");

    SDL_Event finger{.type = SDL_FINGERDOWN};
    // SDL gives fingers as fractions of the window: 0.5 of 1280 is 640. A y of 1 would be 720,
    // just outside, so it is held back to 719.5, the middle of the last row.
    finger.tfinger.x = 0.5f;
    finger.tfinger.y = 1;  // the last row
    EXPECT_EQ(hear(finger), "began 640,719.5 ");
}

TEST_F(WindowTest, KeysHaveTheGamesNames) {
    EXPECT_EQ(hear(key(SDL_KEYDOWN, SDLK_ESCAPE)), "back down ");
    // A key held down repeats its event, but only the first one is passed on.
    EXPECT_EQ(hear(key(SDL_KEYDOWN, SDLK_ESCAPE, 1)), "");
    EXPECT_EQ(hear(key(SDL_KEYUP, SDLK_ESCAPE)), "back up ");
    EXPECT_EQ(hear(key(SDL_KEYDOWN, SDLK_PAGEUP)), "volumeUp down ");
    EXPECT_EQ(hear(key(SDL_KEYDOWN, SDLK_PAGEDOWN)), "volumeDown down ");
    // A key without a name in the game is not reported at all.
    EXPECT_EQ(hear(key(SDL_KEYDOWN, SDLK_x)), "");
}

TEST_F(WindowTest, F11FillsTheScreenAndGivesTheWindowBack) {
    for (const bool isFull : {true, false}) {
        // Called for its effect only: the first press fills the screen, the second undoes it.
        hear(key(SDL_KEYDOWN, SDLK_F11));
        const Uint32 flags = SDL_GetWindowFlags(SDL_GL_GetCurrentWindow());
        EXPECT_EQ((flags & SDL_WINDOW_FULLSCREEN) != 0, isFull);
    }
}

TEST_F(WindowTest, TheMotionSensorTellsWhichWayThingsFall) {
    input::setMotionRate(1e6);
    input::onMotion([this](const MotionEvent& event) {
        said << event.xGravity << ',' << event.yGravity << ',' << event.zGravity;
    });
    SDL_Event event{.type = SDL_SENSORUPDATE};
    // A device at rest measures the push that holds it up, in m/s². Gravity points the other way
    // and is told in units of itself, so 9.80665 becomes -1, and the zeros turn into -0.
    event.sensor.data[1] = SDL_STANDARD_GRAVITY;  // held upright
    EXPECT_EQ(hear(event), "-0,-1,-0");
}

TEST_F(WindowTest, AMinimisedWindowSuspendsAndAClosedOneQuits) {
    EXPECT_EQ(hear(window(SDL_WINDOWEVENT_MINIMIZED)), "suspend ");
    EXPECT_EQ(hear(window(SDL_WINDOWEVENT_RESTORED)), "resume ");
    EXPECT_EQ(hear({.type = SDL_QUIT}), "exit ");
}

TEST_F(WindowTest, IsGoneAsSoonAsItIsClosedWhateverStillHasToEnd) {
    const auto isHidden = [] {
        return (SDL_GetWindowFlags(SDL_GL_GetCurrentWindow()) & SDL_WINDOW_HIDDEN) != 0;
    };
    EXPECT_FALSE(isHidden());
    application::quit();
    // Returns because quit was called before. The window is hidden rather than destroyed at this
    // point, so its flags can still be read.
    application::run();
    EXPECT_TRUE(isHidden());
}

TEST_F(WindowTest, TouchesFollowTheWindowsSize) {
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 1600, 720);
    application::frame();
    // The height still fits, so the scale stays 1 and the 320 additional units are split: 160 on
    // either side. Pixel 160 is therefore the content's x = 0.
    EXPECT_EQ(window::view().area, (stage::Bounds{-160, 0, 1440, 720}));
    EXPECT_NE(said.str().find("resize"), std::string::npos);
    // The resize was heard in a frame outside hear, so it has to be cleared by hand.
    said.str("");
    EXPECT_EQ(hear(button(SDL_MOUSEBUTTONDOWN, 160, 10)), "began 0.5,10.5 ");
    screen::fill();
    // Filling the width scales by 1600 / 1280 = 1.25. Only 720 / 1.25 = 576 units of the height
    // are seen then, with 72 cut off above and below.
    EXPECT_NEAR(window::view().area.yMin, 72, 0.001);
    EXPECT_NEAR(window::view().area.height(), 576, 0.001);
}

// The driver would map its shader cache into memory. Where the disk is full, writing to such a file
// ends the program.
TEST(GraphicsDriverTest, WritesNoFile) {
    forgiveDriverLeaks(application::Output::offscreen);
    const TemporaryHome home;
    const std::filesystem::path place = home.path / "driver";
    // The directory must exist, as is_empty throws for a path that doesn't.
    std::filesystem::create_directory(place);
    // Has to be set before the start, which is when the driver gets loaded and looks for its cache
    // directory.
    setenv("MESA_SHADER_CACHE_DIR", place.c_str(), 1);
    ASSERT_TRUE(application::start({.output = application::Output::offscreen,
                                    .audible = false,
                                    .resources = home.path / "packaged",
                                    .home = home.path / "player"}));
    // Gives the frame something to draw, so that shaders are used that could be cached.
    stage::rectangle(0, 0, 100, 100);
    application::frame();
    // Stops before looking, so that files written while the driver shuts down would be found too.
    application::stop();
    EXPECT_TRUE(std::filesystem::is_empty(place));
}

}  // namespace
