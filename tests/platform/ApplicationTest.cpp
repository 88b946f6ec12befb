/*
 * Drives the application's loop and checks what it promises to the code on top of it: the order
 * within a frame, the clocks during a pause, the way of an exception, work on other threads, and
 * stopping and starting again. Most tests let their callbacks add words to one string. Comparing
 * the whole string then checks the order and the number of calls at once, and a call that
 * shouldn't happen shows up as an extra word.
 */
#include <atomic>
#include <chrono>
#include <stdexcept>
#include <thread>

#include "PlatformTest.h"
#include "platform/time/Clock.h"
#include "platform/time/Events.h"
#include "platform/time/Timer.h"
#include "platform/time/Transition.h"

namespace {

using namespace std::chrono_literals;

class ApplicationTest : public PlatformTest {
  protected:
    std::string said;
};

// The callbacks are registered in exactly the reverse of the expected order, so the order can't
// come from the registration. With a time of 0 the timer and the transition are due in this very
// frame.
TEST_F(ApplicationTest, AFrameHasAFixedOrder) {
    Events::listen(Events::frame, [&](const Event&) { said += "frame "; });
    Events::listen(Events::step, [&](const Event&) { said += "step "; });
    Transition::to(stage::group(),
                   {.x = 1, .time = 0, .onComplete = [&] { said += "transition "; }});
    Timer::after(0, [&] { said += "timer "; });
    application::post([&] { said += "input "; });
    application::frame();
    EXPECT_EQ(said, "input timer transition step frame ");
}

TEST_F(ApplicationTest, TimeStandsStillWhileSuspended) {
    Events::listen(Events::system, [&](const Event& event) { said += event.phase + " "; });
    stage::Object object = stage::rectangle(0, 0, 10, 10);
    object.addTouchListener([&](const TouchEvent& event) {
        if (event.phase == TouchPhase::cancelled) said += "cancelled ";
        return true;
    });
    // Half of the 100 ms pass before the pause and half after it. The 10000 ms between don't count
    // for the timer.
    Timer::after(100, [&] { said += "timer "; });
    wait(50);
    touch(TouchPhase::began, 0, 0);
    double game = Clock::game(), monotonic = Clock::monotonic(), wall = Clock::wall();
    application::suspend();
    // Suspending twice counts once: a single resume has to end it, and each event is heard only
    // one time.
    application::suspend();
    wait(10000);
    EXPECT_EQ(Clock::game(), game);
    EXPECT_NEAR(Clock::monotonic() - monotonic, 10000, 0.01);
    // The wall clock counts seconds and the monotonic one milliseconds, so the same pause is 10
    // here and 10000 above.
    EXPECT_NEAR(Clock::wall() - wall, 10, 0.001);
    application::resume();
    application::resume();
    EXPECT_EQ(said, "cancelled suspend resume ");
    wait(50);
    EXPECT_EQ(said, "cancelled suspend resume timer ");
}

TEST_F(ApplicationTest, AnExceptionGoesToTheHookAndTheRestRunsOn) {
    // Returning true suppresses the error, and the program runs on.
    application::onUnhandledError([&](const std::string& text) {
        said += text + " ";
        return true;
    });
    auto fail = [](const char* where) { throw std::runtime_error(where); };
    stage::Object below = stage::rectangle(0, 0, 10, 10), top = stage::rectangle(0, 0, 10, 10);
    below.addTouchListener([&](const TouchEvent&) { return said += "below ", true; });
    // The touch ends with this exception: "below" is missing from the expected text.
    top.addTouchListener([&](const TouchEvent&) { return fail("touch"), false; });
    Timer::after(0, [&] { fail("timer"); });
    // Due in the same frame as the failing timer before it, and still has to run.
    Timer::after(0, [&] { said += "next "; });
    Transition::to(top, {.x = 1, .time = 0, .onComplete = [&] { fail("transition"); }});
    // An int carries no text, so the hook gets "Unknown error".
    Events::listen(Events::frame, [&](const Event&) { throw 7; });
    touch(TouchPhase::began, 0, 0);
    application::frame();
    EXPECT_EQ(said, "touch timer next transition Unknown error ");
}

TEST_F(ApplicationTest, AnExceptionThatNobodySuppressesEndsTheProgramWithItsText) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // the sound output has a thread of its own
    // Each EXPECT_EXIT runs its frame in a child process. The timer therefore stays due in this
    // one and serves the second check too.
    Timer::after(0, [] { throw std::runtime_error("The lamp went out"); });
    EXPECT_EXIT(application::frame(), testing::ExitedWithCode(EXIT_FAILURE), "The lamp went out");
    // A hook that throws doesn't suppress anything, and the text of the first exception must still
    // come out.
    application::onUnhandledError([](const std::string&) -> bool { throw 1; });
    EXPECT_EXIT(application::frame(), testing::ExitedWithCode(EXIT_FAILURE), "The lamp went out");
}

TEST_F(ApplicationTest, BackgroundWorkReportsOnTheEventThread) {
    const auto eventThread = std::this_thread::get_id();
    application::onUnhandledError([&](const std::string& text) { return said = text, true; });
    // Counted by several threads at once, hence atomic. A plain int is enough for done, which only
    // the event thread changes.
    std::atomic<int> worked = 0;
    int done = 0;
    for (int i = 0; i < 50; ++i) {
        application::inBackground(
            [&] {
                EXPECT_NE(std::this_thread::get_id(), eventThread);
                ++worked;
            },
            [&] {
                EXPECT_EQ(std::this_thread::get_id(), eventThread);
                ++done;
            });
    }
    // Work that fails reports to the hook and not to its second function, so done stays at 50.
    application::inBackground([] { throw std::runtime_error("broken"); }, [&] { ++done; });
    // Even work that is finished by now can't have reported, because this thread hasn't run the
    // loop since.
    EXPECT_EQ(done, 0);
    waitUntil([&] { return done == 50 && said == "broken"; });
    EXPECT_EQ(worked, 50);
}

TEST_F(ApplicationTest, StoppingForgetsEverythingAndAllowsANewStart) {
    // The text is captured by value, since the parameter is gone when the callback runs.
    auto says = [&](const char* what) { return [&, what] { said += what; }; };
    Timer::after(10, says("timer"));
    Transition::to(stage::group(), {.x = 5, .time = 10, .onComplete = says("transition")});
    Events::listen(Events::frame, [&](const Event&) { said += "frame"; });
    stage::Object old = stage::rectangle(0, 0, 10, 10);
    application::post(says("post"));
    // stop() has to meet work that is under way. The loop below waits until it has begun, and its
    // sleep keeps it busy for a while.
    std::atomic<bool> isWorking = false;
    application::inBackground(
        [&] {
            isWorking = true;
            std::this_thread::sleep_for(20ms);
        },
        says("background"));
    while (!isWorking) std::this_thread::yield();
    application::stop();
    ASSERT_TRUE(application::start({.output = application::Output::none,
                                    .resources = home.path / "packaged",
                                    .home = home.path / "player"}));
    // Far longer than the 10 ms of the timer and the transition, so anything left over would have
    // spoken by now.
    wait(100);
    EXPECT_EQ(said, "");
    EXPECT_FALSE(old.exists());
    EXPECT_EQ(stage::root().childCount(), 0);
    int answers = 0;
    application::inBackground([] {}, [&] { ++answers; });
    waitUntil([&] { return answers == 1; });
}

TEST_F(ApplicationTest, WithoutADisplayItSaysSoInOneLine) {
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER", "XDG_RUNTIME_DIR"}) {
        unsetenv(name);
    }
    testing::internal::CaptureStderr();
    EXPECT_FALSE(
        application::start({.resources = home.path / "packaged", .home = home.path / "player"}));
    const std::string text = testing::internal::GetCapturedStderr();
    EXPECT_NE(text.find("no display"), std::string::npos) << text;
    // The first line break is also the last character, so the message is exactly one line.
    EXPECT_EQ(text.find('\n'), text.size() - 1) << text;
}

TEST_F(ApplicationTest, TheLoopRunsInRealTimeUntilItIsToldToQuit) {
    Events::listen(Events::system, [&](const Event& event) { said += event.phase; });
    int frames = 0;
    Events::listen(Events::frame, [&](const Event&) { ++frames; });
    Timer::after(200, [] { application::quit(); });
    const auto start = std::chrono::steady_clock::now();
    const std::clock_t processor = std::clock();
    EXPECT_EQ(application::run(), EXIT_SUCCESS);
    // One millisecond less than the timer, to allow for rounding.
    EXPECT_GE(std::chrono::steady_clock::now() - start, 199ms);
    // Processor time, not time passed: a loop that spins instead of sleeping would use about 200
    // ms and fail.
    EXPECT_LT(std::clock() - processor, CLOCKS_PER_SEC / 10);
    EXPECT_LE(frames, 15);
    EXPECT_EQ(said, "exit");
}

}  // namespace
