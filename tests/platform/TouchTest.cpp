/*
 * Sends made-up touches, taps, keys and motion through the input code and checks which listeners
 * hear them. Touch listeners append their name and a letter for the phase to `said`, and take()
 * returns that record and clears it, so a test can go on with its next step. A listener's result
 * decides the route: true consumes the event, false lets it go on to what lies behind. Several
 * tests change objects or listeners in the midst of an event.
 */
#include "PlatformTest.h"
#include "platform/time/Timer.h"

namespace {

using enum TouchPhase;
using stage::Object;

class TouchTest : public PlatformTest {
  protected:
    TouchListener says(const std::string& name, bool consumes = false) {
        return [=, this](const TouchEvent& event) {
            // Picks the letter by the number of the phase: b for began, m for moved, e for ended,
            // - for cancelled. It depends on the order of the enumerators.
            said += name + "bme-"[static_cast<int>(event.phase)];
            return consumes;
        };
    }
    TapListener saysTap(const std::string& name, bool consumes = false) {
        return [=, this](const TapEvent& event) {
            said += name + "t" + std::to_string(event.count);
            return consumes;
        };
    }
    // The position is the centre, so the default square covers 50 to 150 in both directions.
    static Object square(double x = 100, double y = 100) {
        return stage::rectangle(x, y, 100, 100);
    }
    std::string take() { return std::exchange(said, {}); }

    std::string said;
};

TEST_F(TouchTest, AnEventGoesFromTheFrontToTheBackUntilItIsConsumed) {
    Object lowest = square(), group = stage::group(), inner = square(), top = square();
    group.insert(inner);
    group.insert(square());  // no listener: lets touches through, but its group is touched
    lowest.addTouchListener(says("l"));
    group.addTouchListener(says("g"));
    inner.addTouchListener(says("i"));
    top.addTouchListener(says("t"));
    // The order is top, inner, group, lowest: a group comes after its children, and just once
    // although two of them lie under the finger.
    touch(began, 100, 100);
    EXPECT_EQ(take(), "tbibgblb");
    TouchListener shield = says("s", true);
    // The group now has two listeners. The first does not consume, so the shield behind it is
    // asked as well, and then the lowest square hears nothing.
    group.addTouchListener(shield);
    touch(moved, 110, 100);
    EXPECT_EQ(take(), "tmimgmsm");
    group.removeTouchListener(shield);
    // Moves the group from under the finger, so the end goes to top and lowest only.
    group.setPosition(200, 0);
    touch(ended, 100, 100);
    EXPECT_EQ(take(), "tele");
}

// The touch at 145, 145 is just inside the square's corner, 45 from the centre in both directions.
// Turned by 45 degrees, the square reaches where both distances add up to about 70.7 at most; here
// they make 90, so it misses.
TEST_F(TouchTest, OnlyWhatCouldBeSeenIsTouched) {
    struct Case {
        const char* name;
        std::function<void(Object& object, Object& group)> change;
        bool isTouched;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"as it is", [](Object&, Object&) {}, true},
             {"barely visible", [](Object&o, Object&) { o.setOpacity(0.01); }, true},
             {"transparent", [](Object&o, Object&) { o.setOpacity(0); }, false},
             {"invisible", [](Object&o, Object&) { o.setVisible(false); }, false},
             {"in a transparent group", [](Object&, Object&g) { g.setOpacity(0); }, false},
             {"in an invisible group", [](Object&, Object&g) { g.setVisible(false); }, false},
             {"invisible, but wanted",
              [](Object&o, Object&) {
                  o.setVisible(false);
                  o.setHitWhileInvisible(true);
              },
              true},
             {"scaled to nothing", [](Object&o, Object&) { o.setScale(0); }, false},
             {"elsewhere", [](Object&o, Object&) { o.move(-60, 0); }, false},
             {"turned so that a corner is cut", [](Object&o, Object&) { o.setRotation(45); },
              false},
         }) {
        Object object = square(), group = stage::group();
        group.insert(object);
        object.addTouchListener(says("x"));
        c.change(object, group);
        touch(began, 145, 145);
        // Lifts the finger again, so that no case starts with one still down from the case before.
        touch(cancelled, 145, 145);
        EXPECT_EQ(take(), c.isTouched ? "xbx-" : "") << c.name;
        group.remove();
    }
}

TEST_F(TouchTest, AMaskLimitsTouchesToWhatItShows) {
    // The left half is black and hides, the right half is white and shows. Unscaled and centred,
    // the mask lets touches through from 0 to 25 right of its centre and hides everything outside
    // the picture, such as 40.
    writePicture("mask.png", 50, 50,
                 [](int x, int) { return x < 25 ? stage::black : stage::white; });
    Object object = square(), group = stage::group();
    group.insert(square(300, 100));
    // The copies are handles of the same objects, so changes made through them last.
    for (Object masked : {object, group}) {
        masked.addTouchListener(says("x"));
        masked.setMask("mask.png");
    }
    // An object's mask is placed relative to the object, a group's in the coordinates of the
    // group, whose child lies at 300, 100.
    group.setMaskPosition(300, 100);
    struct Point {
        double x;
        bool isLit;
    };
    auto expectLit = [&](std::initializer_list<Point> points) {
        for (Point point : points) {
            for (double left : {100, 300}) {
                touch(began, left + point.x, 100);
                touch(cancelled, left + point.x, 100);
                EXPECT_EQ(take(), point.isLit ? "xbx-" : "") << left + point.x;
            }
        }
    };
    expectLit({{-40, false}, {-10, false}, {10, true}, {20, true}, {40, false}});
    // Moves the bright part to between -20 and 5: -10 is lit, 10 no longer.
    object.setMaskPosition(-20, 0);
    group.setMaskPosition(280, 100);
    expectLit({{-10, true}, {10, false}});
    // The negative scale mirrors the mask, and the bright part now reaches from -20 to the left,
    // to -70. The square itself ends at -50, so -60 stays dark.
    for (Object masked : {object, group}) masked.setMaskScale(-2, 2);
    expectLit({{-60, false}, {-30, true}, {10, false}});
    for (Object masked : {object, group}) masked.setMaskLimitsTouches(false);
    expectLit({{-30, true}, {10, true}, {45, true}});
    // A missing picture must do no harm, and after clearing, the scale of -2 is back at 1 for the
    // next mask.
    object.setMask("missing.png");
    object.clearMask();
    EXPECT_EQ(object.maskXScale(), 1);
}

TEST_F(TouchTest, ListenersOfOneObjectRunInTheirOrderAndCountOnce) {
    Object object = square();
    TouchListener second = says("2");
    object.addTouchListener(says("1"));
    object.addTouchListener(second);
    // Adding the same listener again has no effect, so it is called once per event.
    object.addTouchListener(second);
    object.addTouchListener([&](const TouchEvent&) {
        // The second listener has had its turn by now, so its removal shows with the next event.
        // So does the new listener: it must not hear the event during which it was added.
        object.removeTouchListener(second);
        object.addTouchListener(says("4"));
        return false;
    });
    touch(began, 100, 100);
    EXPECT_EQ(take(), "1b2b");
    touch(ended, 100, 100);
    EXPECT_EQ(take(), "1e4e");
}

TEST_F(TouchTest, TheTouchThatReplacesAnObjectIsNotDeliveredToItsSuccessor) {
    std::function<void()> replace;
    Object view = square();
    auto listen = [&] {
        view.addTouchListener([&](const TouchEvent& event) {
            said += "v";
            EXPECT_EQ(*event.target, view);
            // The successor lies at the same place but must not get the event that created it, or
            // it would replace itself endlessly.
            if (event.phase == began) replace();
            return false;
        });
        view.addTapListener(saysTap("v"));
    };
    replace = [&] {
        view.remove();
        view = square();
        listen();
    };
    listen();
    touch(began, 100, 100);
    EXPECT_EQ(take(), "v");
    touch(ended, 100, 100);  // the new object hears this, but no tap: the finger went down before
    EXPECT_EQ(take(), "v");
    // Touch began and ended make "vv". No tap follows, as the first of them replaced the object
    // again.
    tap(100, 100);
    EXPECT_EQ(take(), "vv");
}

TEST_F(TouchTest, AnObjectMayRemoveItselfAndWhatLiesBeneathIt) {
    Object lowest = square(), middle = square(), top = square();
    lowest.addTouchListener(says("l"));
    middle.addTouchListener(says("m"));
    // Both removals happen while the event is under way. The top object's own second listener and
    // the middle one are skipped, but the event still reaches the lowest.
    top.addTouchListener([&](const TouchEvent&) {
        top.remove();
        middle.remove();
        return false;
    });
    top.addTouchListener(says("never"));
    touch(began, 100, 100);
    EXPECT_EQ(take(), "lb");
}

TEST_F(TouchTest, AFocusedObjectGetsItsFingerUntilItLetsGo) {
    Object object = square(), below = square(300, 100);
    below.addTouchListener(says("b"));
    object.addTouchListener([&](const TouchEvent& event) {
        said += "o";
        if (event.phase == began) object.captureTouch(event.finger);
        // Lets go at 360. This event still belongs to the object; the next one finds its way by
        // position again and goes to the square below.
        if (event.x > 350) Object::releaseTouch(event.finger);
        return true;
    });
    touch(began, 100, 100);
    touch(moved, 300, 100);
    touch(moved, 360, 100);
    EXPECT_EQ(take(), "ooo");
    touch(moved, 300, 100);
    touch(ended, 300, 100);
    EXPECT_EQ(take(), "bmbe");

    // The focus ends when its object goes or its finger lifts.
    touch(began, 100, 100);
    touch(ended, 100, 100);
    touch(began, 300, 100);
    EXPECT_EQ(take(), "oobb");
    touch(ended, 300, 100);
    touch(began, 100, 100);
    // The finger is still captured here. Without its object the capture must end, so the finger's
    // end goes to what lies under it.
    object.remove();
    take();
    touch(ended, 300, 100);
    EXPECT_EQ(take(), "be");
}

TEST_F(TouchTest, AnEventTellsWhereAndWhenItsFingerWentDown) {
    std::vector<TouchEvent> events;
    square().addTouchListener([&](const TouchEvent& event) {
        events.push_back(event);
        return true;
    });
    touch(began, 90, 80, 5);
    wait(100);
    touch(moved, 90.2, 80.2, 5);  // too little to be seen
    touch(moved, 95, 80, 5);
    // The movement by 0.2 sends no event, so the second is the one to 95. It still carries the
    // start at 90, 80.
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[1].xStart, 90);
    EXPECT_EQ(events[1].yStart, 80);
    EXPECT_EQ(events[1].x, 95);
    EXPECT_EQ(events[1].finger, 5);
    EXPECT_NEAR(events[1].time - events[0].time, 100, 0.001);
}

TEST_F(TouchTest, SeveralFingersOnlyWhenSwitchedOn) {
    square().addTouchListener(says("x"));
    auto useTwoFingers = [&] {
        for (TouchPhase phase : {began, ended}) {
            for (FingerId finger : {1, 2}) touch(phase, 100, 100, finger);
        }
    };
    // Without multitouch the second finger is ignored from its beginning to its end.
    useTwoFingers();
    EXPECT_EQ(take(), "xbxe");
    input::setMultitouch(true);
    useTwoFingers();
    EXPECT_EQ(take(), "xbxbxexe");
}

TEST_F(TouchTest, AFingerWhoseEndGotLostMakesWayForOthers) {
    square().addTouchListener(says("x", true));
    touch(began, 100, 100, 1);
    wait(2900);
    // Too small a movement for an event, but a sign that the finger is still there. At 5800 it has
    // been silent for 2900 and finger 2 is refused. At 6000 it has been silent for 3100, so it is
    // cancelled, "x-", and finger 3 takes its place.
    touch(moved, 100, 100.2, 1);
    wait(2900);
    touch(began, 100, 100, 2);
    EXPECT_EQ(take(), "xb") << "it only rested";
    wait(200);
    touch(began, 100, 100, 3);
    touch(ended, 100, 100, 3);
    EXPECT_EQ(take(), "x-xbxe");
}

TEST_F(TouchTest, ATapFollowsAFingerThatStayedNearItsStart) {
    Object object = square();
    // Consuming the touches does not prevent the tap, which comes after the end.
    object.addTouchListener(says("x", true));
    object.addTapListener(saysTap("x"));
    tap(100, 100);
    EXPECT_EQ(take(), "xbxext1");
    // Soon after the first and only 2 away, so it counts as the second of a series. The wait of
    // 400 below ends the series.
    tap(102, 100);
    EXPECT_EQ(take(), "xbxext2");
    wait(400);
    touch(began, 100, 100);
    // Once the finger has been 40 away there is no tap, even though it lifts exactly where it
    // started.
    touch(moved, 140, 100);
    touch(ended, 100, 100);
    EXPECT_EQ(take(), "xbxmxe");
    tap(100, 100);
    EXPECT_EQ(take(), "xbxext1");
}

TEST_F(TouchTest, ABlockerThatComesUpUnderTheFingerSwallowsTheTap) {
    Object object = square(), blocker;
    object.addTapListener(saysTap("x"));
    object.addTouchListener([&](const TouchEvent&) {
        // Covers everything as soon as the finger is down. The end then meets the blocker and not
        // the object that was pressed, so neither gets a tap; the second tap goes to the blocker
        // altogether.
        blocker = stage::rectangle(640, 360, 1280, 720);
        blocker.setOpacity(0.01);
        blocker.addTouchListener([](const TouchEvent&) { return true; });
        blocker.addTapListener([](const TapEvent&) { return true; });
        return true;
    });
    tap(100, 100);
    tap(100, 100);
    EXPECT_EQ(take(), "");
    blocker.remove();
}

TEST_F(TouchTest, CodeCanSendAMadeUpTouch) {
    Object object = square(), below = square();
    below.addTouchListener(says("never"));
    // The result tells whether a listener consumed the touch, so without listeners it is false.
    EXPECT_FALSE(object.sendTouch({}));
    object.addTouchListener([&](const TouchEvent& event) {
        // The sender gave no target; sendTouch() fills it in. The touch goes to this object alone:
        // the square below stays silent even when it is not consumed.
        said += event.isForwarded && *event.target == object ? "!" : "?";
        return event.x > 5;
    });
    EXPECT_TRUE(object.sendTouch({.x = 10, .isForwarded = true}));
    EXPECT_FALSE(object.sendTouch({.x = 1, .isForwarded = true}));
    EXPECT_EQ(take(), "!!");
}

TEST_F(TouchTest, TheLastKeyListenerIsAskedFirst) {
    Subscription first = input::onKey([&](const KeyEvent& event) {
        said += event.name + (event.isDown ? " down" : " up");
        return false;
    });
    // Added later, so it is asked before the first. It consumes keys going down and lets them go
    // up, hence the first hears only "back up".
    Subscription second = input::onKey([&](const KeyEvent& event) { return event.isDown; });
    EXPECT_TRUE(input::key({"back", true}));
    EXPECT_FALSE(input::key({"back", false}));
    EXPECT_EQ(take(), "back up");
    second.cancel();
    EXPECT_FALSE(input::key({"volumeUp", true}));
    EXPECT_EQ(take(), "volumeUp down");
}

TEST_F(TouchTest, MotionComesAtTheRateThatWasAskedFor) {
    std::vector<double> times;
    Subscription motion =
        input::onMotion([&](const MotionEvent& event) { times.push_back(event.deltaTime); });
    input::setMotionRate(10);
    // 10 per second means one event in 0.1 seconds. Two steps of 0.05 are added up for each, and
    // the fifth waits for a sixth.
    for (int i = 0; i < 5; ++i) input::motion({.yGravity = -1, .deltaTime = 0.05});
    EXPECT_EQ(times, (std::vector{0.1, 0.1}));
}

}  // namespace
