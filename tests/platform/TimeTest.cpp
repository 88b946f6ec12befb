/*
 * Drives timers, transitions, easing curves, events and scopes by moving the game's time on with
 * wait() and application::frame(), then compares what happened with a worked-out schedule. Most
 * callbacks append a letter to the string `said`, so one comparison checks which callbacks ran,
 * how often and in what order. Times are in milliseconds and count from the moment a timer or
 * transition was started.
 */
#include <chrono>
#include <cmath>
#include <thread>

#include "PlatformTest.h"
#include "platform/time/Clock.h"
#include "platform/time/Scope.h"

namespace {

class TimeTest : public PlatformTest {
  protected:
    // Returns a callback that adds its name to `said`.
    auto says(const std::string& name) {
        // Copies the name but keeps a pointer to the fixture, so the callback must not run after
        // the test has ended.
        return [this, name] { said += name; };
    }

    std::string said;
    stage::Object object = stage::rectangle(0, 0, 10, 10);
};

// The moments are 5 for a, 6 for b and 12 for both c and d, of which c was started first. The
// count of 1 keeps b from firing again at 12.
TEST_F(TimeTest, TimersFireInTheOrderOfTheirMomentsThenOfTheirStart) {
    Timer::after(12, says("c"));
    Timer::after(5, says("a"));
    Timer::after(12, says("d"));
    Timer::every(6, says("b"), 1);
    wait(17);
    EXPECT_EQ(said, "abcd");
}

// A negative delay counts as none. The inner timer is started while a frame is firing timers and
// still waits for the next one; otherwise the first frame would give "12", and a timer that
// restarts itself would never let the frame end.
TEST_F(TimeTest, ATimerWithoutDelayWaitsForTheNextFrame) {
    for (double delay : {0.0, -50.0}) {
        said.clear();
        Timer::after(delay, [=, this] {
            said += "1";
            Timer::after(delay, says("2"));
        });
        EXPECT_EQ(said, "");
        application::frame();
        EXPECT_EQ(said, "1");
        application::frame();
        EXPECT_EQ(said, "12");
    }
}

TEST_F(TimeTest, ARepeatingTimerKeepsItsBeatAndItsCount) {
    std::vector<double> moments;
    Timer timer = Timer::every(
        100, [&] { moments.push_back(Clock::game()); }, 3);
    // At 299 the runs of 100 and 200 are over and the one of 300 is still due, so the timer stays
    // active. The third run ends it.
    wait(299);
    EXPECT_EQ(moments.size(), 2u);
    EXPECT_TRUE(timer.isActive());
    wait(500);
    ASSERT_EQ(moments.size(), 3u);
    // The tolerance is the same for all three runs: a late frame may delay one, but the delays
    // must not add up.
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(moments[i], 100 * (i + 1), 17);
    EXPECT_FALSE(timer.isActive());
}

TEST_F(TimeTest, AStallFiresATimerOnceAndKeepsItsBeat) {
    Timer::every(100, says("x"));
    Timer::every(1, says("."), 4);
    // Both timers missed many runs and make up for one only. The next x keeps to the beat and is
    // due at 1100, not at 1150, while the dot is due again 1 after the stall. The frame to 1090
    // therefore brings a dot, and the one to 1101 a dot and the x.
    application::frame(1050);
    EXPECT_EQ(said, ".x");
    application::frame(40);
    EXPECT_EQ(said, ".x.");
    application::frame(11);
    EXPECT_EQ(said, ".x..x");
}

TEST_F(TimeTest, ATimerMayEndRestartAndRetimeItselfInItsOwnCallback) {
    // Declared before the callbacks, which refer to these variables and change them while they
    // run.
    Timer cancelled, restarted, retimed, paused;
    cancelled = Timer::every(10, [&] {
        said += "c";
        cancelled.cancel();
    });
    restarted = Timer::after(10, [&] {
        said += "r";
        restarted.cancel();
        // Replaces the handle whose callback is being executed. The new timer fires at 60, long
        // after c, r and p at 10.
        restarted = Timer::after(50, says("R"));
    });
    paused = Timer::every(10, [&] {
        said += "p";
        paused.pause();
    });
    std::vector<double> moments;
    retimed = Timer::every(100, [&] {
        moments.push_back(std::round(Clock::game()));
        // Set during the run at 100, the new period already decides the next one: 300, then 500.
        retimed.setPeriod(200);
    });
    wait(500);
    EXPECT_EQ(said, "crpR");
    EXPECT_EQ(moments, (std::vector<double>{100, 300, 500}));
    paused.resume();
    wait(20);
    EXPECT_EQ(said, "crpRp");
}

TEST_F(TimeTest, APeriodThatChangesBetweenTwoRunsCountsFromTheNextOneOn) {
    std::vector<double> moments;
    Timer timer = Timer::every(100, [&] { moments.push_back(std::round(Clock::game())); });
    wait(50);
    // The run that is due at 100 stays where it is. The new period counts from there, which gives
    // 400 and not 350.
    timer.setPeriod(300);
    wait(400);
    EXPECT_EQ(moments, (std::vector<double>{100, 400}));
}

TEST_F(TimeTest, ATimerMayCancelAnotherThatIsDueInTheSameFrame) {
    Timer other;
    // Started first, so it fires first in the frame in which both are due. The other must be
    // checked again right before its turn.
    Timer::after(10, [&] { other.cancel(); });
    other = Timer::after(10, says("x"));
    wait(100);
    EXPECT_EQ(said, "");
}

TEST_F(TimeTest, PausingKeepsTheTimeThatIsLeft) {
    Timer timer = Timer::after(100, says("t"));
    Transition transition = Transition::to(object, {.x = 100, .time = 100});
    wait(60);
    double x = object.x();
    // 40 of the 100 are left now. Pausing or resuming twice must change nothing, so 35 after the
    // resume the timer is still silent and x is at 95; the 10 after that complete both.
    timer.pause();
    timer.pause();
    transition.pause();
    wait(1000);
    EXPECT_EQ(said, "");
    EXPECT_EQ(object.x(), x);
    timer.resume();
    timer.resume();
    transition.resume();
    wait(35);
    EXPECT_EQ(said, "");
    EXPECT_NEAR(object.x(), 95, 0.01);
    wait(10);
    EXPECT_EQ(said, "t");
    EXPECT_EQ(object.x(), 100);
}

TEST_F(TimeTest, CallsOnEmptyAndEndedHandlesDoNothing) {
    Timer finished = Timer::after(0, [] {});
    Transition gone = Transition::to(object, {.x = 5, .time = 0});
    wait(20);
    // An empty handle and one whose timer has fired. A new period must not bring the latter back
    // to life.
    for (Timer timer : {Timer(), finished}) {
        timer.cancel();
        timer.pause();
        timer.resume();
        timer.setPeriod(5);
        EXPECT_FALSE(timer.isActive());
    }
    // The third is a transition of an empty object, which gives a handle that is inactive from the
    // start.
    for (Transition transition : {Transition(), gone, Transition::to(stage::Object(), {.x = 1})}) {
        transition.cancel();
        transition.pause();
        transition.resume();
        EXPECT_FALSE(transition.isActive());
    }
}

TEST_F(TimeTest, ATransitionReadsItsStartAfterTheDelayAndEndsExactly) {
    // The start is read at 100, when x is already 700. inBack first goes below its start, which on
    // the way down to 0.3 means above 700, as seen at 110. The end falls at 200, so 199 is still
    // silent.
    Transition::to(object, {.x = 0.1 + 0.2,
                            .time = 100,
                            .delay = 100,
                            .easing = easing::inBack,
                            .onComplete = says("done")});
    wait(50);
    object.setX(700);
    wait(60);
    EXPECT_GT(object.x(), 700);  // it draws back first
    wait(89);
    EXPECT_EQ(said, "");
    wait(1);
    EXPECT_EQ(said, "done");
    // Compared without tolerance: the end value has to be set as given, not come out of the curve
    // with a rounding error.
    EXPECT_EQ(object.x(), 0.1 + 0.2);
    wait(100);
    EXPECT_EQ(said, "done");
}

// Even a transition without time changes nothing during the call itself, so the caller can finish
// its own work first.
TEST_F(TimeTest, ATransitionWithoutTimeCompletesInTheNextFrame) {
    Transition::to(object, {.x = 50, .time = 0, .onComplete = says("done")});
    EXPECT_EQ(object.x(), 0);
    EXPECT_EQ(said, "");
    application::frame();
    EXPECT_EQ(object.x(), 50);
    EXPECT_EQ(said, "done");
}

TEST_F(TimeTest, SeveralTransitionsMoveSeveralProperties) {
    stage::Object group = stage::group();
    group.insert(stage::rectangle(0, 0, 40, 20));
    object.setFilter({"contrast", {}});  // whose default is 1
    Transition::to(object, {.width = 20, .opacity = 0, .time = 100});
    // Has no time of its own and takes the default of 500: after 50, a tenth is done, so y is at 3
    // of 30 and the contrast has gone from 1 to 1.1.
    Transition::to(object, {.y = 30, .xScale = -1, .rotation = 90, .filter = {{"contrast", 2}}});
    Transition::to(group, {.height = 0, .time = 100});
    wait(50);
    EXPECT_NEAR(object.width(), 15, 0.01);
    EXPECT_NEAR(object.opacity(), 0.5, 0.01);
    EXPECT_NEAR(object.y(), 3, 0.01);
    EXPECT_NEAR(object.filterField("contrast"), 1.1, 0.01);
    EXPECT_NEAR(group.bounds().height(), 10, 0.01);
    wait(450);
    EXPECT_EQ(object.xScale(), -1);
    EXPECT_EQ(object.rotation(), 90);
    EXPECT_EQ(group.bounds().height(), 0);
    EXPECT_EQ(group.bounds().width(), 40);
}

// The first fades from 1 to 0 until 100. The second waits, takes over the opacity at 50 from about
// 0.5 and brings it to 1 by 70. The first loses that property only: it still moves x and completes
// at 100, hence "21".
TEST_F(TimeTest, TheLaterTransitionTakesAPropertyOverWhenItBegins) {
    Transition::to(object, {.x = 100, .opacity = 0, .time = 100, .onComplete = says("1")});
    Transition::to(object, {.opacity = 1, .time = 20, .delay = 50, .onComplete = says("2")});
    wait(49);
    EXPECT_NEAR(object.opacity(), 0.5, 0.02);
    wait(31);
    EXPECT_EQ(object.opacity(), 1);
    EXPECT_EQ(said, "2");
    wait(30);
    EXPECT_EQ(object.opacity(), 1) << "faded out again";
    EXPECT_EQ(object.x(), 100);
    EXPECT_EQ(said, "21");
}

TEST_F(TimeTest, AnOwnEasingIsCalledForEachPropertyAndFrame) {
    std::vector<std::array<double, 4>> calls;
    // Gets the time passed, the whole time, the start and the change, not the end: opacity goes
    // from 1 to 0.25, so the change is -0.75. What it returns is the new value itself, which is
    // why both properties become 0.75.
    Transition::to(object, {.x = 10, .opacity = 0.25, .time = 40, .easing = [&](auto... values) {
                                calls.push_back({values...});
                                return 0.75;
                            }});
    application::frame(20);
    EXPECT_EQ(calls, (std::vector<std::array<double, 4>>{{20, 40, 0, 10}, {20, 40, 1, -0.75}}));
    EXPECT_EQ(object.x(), 0.75);
    EXPECT_EQ(object.opacity(), 0.75);
}

TEST_F(TimeTest, ATransitionEndsSilentlyWithItsObject) {
    stage::Object group = stage::group();
    group.insert(object);
    Transition moving = Transition::to(object, {.x = 9, .time = 50, .onComplete = says("x")});
    stage::Object other = stage::circle(0, 0, 5);
    Transition::to(other, {.x = 9, .time = 100, .onComplete = [&] {
                               said += "o";
                               // Removes the object while its other transition is due in the same
                               // frame. That one must end without its "y".
                               other.remove();
                           }});
    Transition::to(other, {.y = 9, .time = 100, .onComplete = says("y")});
    wait(20);
    // Takes the object in the group along, so its transition ends without onComplete.
    group.remove();
    EXPECT_FALSE(moving.isActive());
    stage::rectangle(0, 0, 1, 1);  // may get the same place in memory
    wait(100);
    EXPECT_EQ(said, "o");
}

TEST_F(TimeTest, ACancelledTransitionLeavesTheValuesWhereTheyAre) {
    Transition transition =
        Transition::to(object, {.x = 100, .time = 100, .onComplete = says("x")});
    wait(50);
    // Halfway, so x stays at 50: cancelling neither jumps to the end nor back, and does not count
    // as completing.
    transition.cancel();
    wait(100);
    EXPECT_NEAR(object.x(), 50, 0.01);
    EXPECT_EQ(said, "");
}

TEST_F(TimeTest, EasingCurvesPassTheirKnownPoints) {
    using namespace easing;
    // Shares of the change that are reached after a quarter and half of the time. For inQuad these
    // are 0.25² = 0.0625 and 0.5² = 0.25.
    struct Case {
        const char* name;
        Easing curve;
        double quarter, half;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"linear", linear, 0.25, 0.5},
             {"inQuad", inQuad, 0.0625, 0.25},
             {"outQuad", outQuad, 0.4375, 0.75},
             {"inOutQuad", inOutQuad, 0.125, 0.5},
             {"inSine", inSine, 0.0761, 0.2929},
             {"outSine", outSine, 0.3827, 0.7071},
             {"inOutSine", inOutSine, 0.1464, 0.5},
             {"inExpo", inExpo, 0.0055, 0.0313},
             {"outExpo", outExpo, 0.8232, 0.9688},
             {"inOutExpo", inOutExpo, 0.0156, 0.5},
             {"outInExpo", outInExpo, 0.4844, 0.5},
             {"inQuart", inQuart, 0.0039, 0.0625},
             {"outQuart", outQuart, 0.6836, 0.9375},
             {"inOutQuart", inOutQuart, 0.0313, 0.5},
             {"inBack", inBack, -0.0641, -0.0877},
             {"outBack", outBack, 0.8174, 1.0877},
             {"inOutBack", inOutBack, -0.0997, 0.5},
             {"inElastic", inElastic, -0.0055, -0.0156},
             {"outElastic", outElastic, 0.9116, 1.0156},
             {"inOutElastic", inOutElastic, 0.0120, 0.5},
             {"inBounce", inBounce, 0.0273, 0.2344},
             {"outBounce", outBounce, 0.4727, 0.7656},
             {"inOutBounce", inOutBounce, 0.1172, 0.5},
         }) {
        EXPECT_NEAR(c.curve(0, 200, 0, 1), 0, 1e-9) << c.name;
        EXPECT_NEAR(c.curve(50, 200, 0, 1), c.quarter, 1e-4) << c.name;
        // Another start and a negative change show that the curve is scaled properly. The
        // tolerance is wider because the change of 20 multiplies the rounding of the table.
        EXPECT_NEAR(c.curve(100, 200, 10, -20), 10 - 20 * c.half, 2e-3) << c.name;
        EXPECT_EQ(c.curve(200, 200, 0.1, 0.2), 0.1 + 0.2) << c.name;
        // A duration of zero has to give the end, 3 + 4, and not divide by it.
        EXPECT_EQ(c.curve(0, 0, 3, 4), 7) << c.name;
    }
}

TEST_F(TimeTest, ListenersComeAndGoWhileAnEventIsSent) {
    Subscription first, second, third;
    first = Events::listen("ring", [&](const Event& event) {
        said += "1" + event.phase;
        first.cancel();
        third.cancel();
        // The returned subscription is dropped, yet the listener stays. It does not hear the event
        // during which it was added, so "4" first appears with the second ring.
        Events::listen("ring", [&](const Event&) { said += "4"; });
    });
    second = Events::listen("ring", [&](const Event&) { said += "2"; });
    third = Events::listen("ring", [&](const Event&) { said += "3"; });
    Events::send({"silence", ""});
    Events::send({"ring", "!"});
    // The first listener ended itself and the third while the event was on its way: the second
    // still gets it, the third no longer does.
    EXPECT_EQ(said, "1!2");
    EXPECT_FALSE(third.isActive());
    Events::send({"ring", "!"});
    EXPECT_EQ(said, "1!224");
    second.cancel();
    second.cancel();
    Events::send({"ring", "!"});
    EXPECT_EQ(said, "1!2244");
}

// Time that passes in a paused scope does not count for what was started in it. After the resume
// the delays of 10 begin at zero: the frame of 8 brings only f, the one of 2 completes them, with
// timers before transitions and these before frame listeners.
TEST_F(TimeTest, APausedScopeHoldsWhatStartsMeanwhile) {
    Scope scope;
    scope.pause();
    scope.after(10, says("a"));
    scope.every(10, says("e"), 1);
    scope.to(object, {.x = 9, .time = 10, .onComplete = says("t")});
    scope.onFrame(says("f"));
    wait(500);
    EXPECT_EQ(said, "");
    EXPECT_EQ(object.x(), 0);
    scope.resume();
    application::frame(8);
    EXPECT_EQ(said, "f");
    application::frame(2);
    EXPECT_EQ(said, "faetf");
    scope.pause();
    // Closing ends the pause too, or the timer started next would stay silent.
    scope.close();
    scope.after(10, says("!"));
    wait(20);
    EXPECT_EQ(said, "faetf!") << "it is used again";
}

TEST_F(TimeTest, EmptyCallbacksAreCalledInSilence) {
    bool hasFailed = false;
    application::onUnhandledError([&](const std::string&) { return hasFailed = true; });
    Scope scope;
    // Calling an empty std::function throws std::bad_function_call. It would reach the handler
    // above if one of these calls went through.
    const std::function<void()> nothing;
    Timer::after(0, nothing);
    scope.onFrame(nothing);
    scope.after(0, scope.bind(nothing));
    scope.onEvent("ring", nullptr);
    application::post(nothing);
    wait(50);
    Events::send({"ring", ""});
    EXPECT_FALSE(hasFailed);
}

TEST_F(TimeTest, NothingReachesAClosedScope) {
    auto scope = std::make_unique<Scope>();
    auto startAll = [&] {
        scope->after(10, says("a"));
        scope->every(10, says("e"));
        scope->to(object, {.x = 9, .time = 10, .onComplete = says("t")});
        scope->onFrame(says("f"));
        scope->onEvent("ring", [&](const Event&) { said += "r"; });
    };
    startAll();
    // A bound callback passes its argument and result through while the scope is open. Once
    // closed, it is not called and the answer is a default value, 0 for an int.
    auto answer = scope->bind([&](int value) {
        said += "b";
        return value;
    });
    scope->pause();
    wait(30);
    EXPECT_EQ(said, "");
    scope->resume();
    application::frame(10);
    EXPECT_EQ(said, "aetf");
    EXPECT_EQ(answer(7), 7);

    said.clear();
    scope->close();
    wait(50);
    Events::send({"ring", ""});
    EXPECT_EQ(answer(7), 0);
    EXPECT_EQ(said, "");

    // A closed scope can be used again, and its own callback may destroy it.
    scope->after(10, [&] {
        said += "last";
        // Destroys the scope from inside a callback that it owns. This timer was started before
        // those of startAll() and is due at the same moment, so all of them are still waiting and
        // must be dropped.
        scope.reset();
    });
    startAll();
    wait(10);
    wait(50);
    EXPECT_EQ(said, "last");
}

}  // namespace
