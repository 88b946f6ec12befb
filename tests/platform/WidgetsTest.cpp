/*
 * Puts scroll views, tables and buttons under a simulated finger and checks where they come to
 * rest, which listeners hear of it and in what order. Most tests build a view with makeView, move
 * it with drag, let time pass with wait, and then compare the offset and the phases that the
 * view's listener collected. Offsets are zero or negative while content is scrolled within its
 * range, and positive when it is pulled beyond its start. One test draws offscreen instead and
 * reads the pixels of a saved screen.
 */
#include "PlatformTest.h"
#include "platform/time/Transition.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/TableView.h"

using widgets::ScrollPhase;
using widgets::ScrollSpec;
using widgets::ScrollView;
using widgets::TableRowTouch;
using widgets::TableView;

namespace {

constexpr double frame = 1000.0 / 60;

// Views of 400 x 300 in the middle of the screen, from (440, 210) to (840, 510).
class Widgets : public PlatformTest {
  protected:
    // Position, size and listener of the given spec are overwritten; only the rest, such as
    // friction and padding, is the caller's. With content of 1000 in a window of 300, the offset
    // runs from 0 to -700 unless there is padding.
    ScrollView makeView(ScrollSpec spec = {}, double contentHeight = 1000) {
        spec.x = 640;
        spec.y = 360;
        spec.width = 400;
        spec.height = 300;
        spec.listener = [this](ScrollPhase phase, const TouchEvent*) {
            // How many moves are reported depends on the length of the drag, so they are left out
            // to let tests compare the whole list.
            if (phase != ScrollPhase::moved) phases.push_back(phase);
        };
        ScrollView view(spec);
        view.content().insert(stage::rectangle(200, contentHeight / 2, 400, contentHeight));
        return view;
    }

    // Moves a finger, by 20 units per frame.
    void drag(double distance, TouchPhase end = TouchPhase::ended) {
        // Negative distances go up. Only whole steps are made, so -30 would move the finger by 20;
        // a distance of 0 presses and lifts it without a move.
        const double step = distance < 0 ? -20 : 20;
        double y = 360;
        touch(TouchPhase::began, 640, y);
        for (double moved = step; std::abs(moved) <= std::abs(distance); moved += step) {
            // Keeps the new height in y, since the finger is lifted where it was last moved to.
            touch(TouchPhase::moved, 640, y = 360 + moved);
            wait(frame);
        }
        touch(end, 640, y);
    }

    std::vector<ScrollPhase> phases;
};

// Draws offscreen, so that there is a picture to save and look at.
class DrawnWidgets : public PlatformTest {
  protected:
    DrawnWidgets() : PlatformTest(application::Output::offscreen) {}
};

const std::vector<ScrollPhase> untilStopped{ScrollPhase::began, ScrollPhase::ended,
                                            ScrollPhase::stopped};

}  // namespace

TEST_F(Widgets, EveryReleaseEndsInOneStop) {
    // The offset when the finger is lifted, and the range in which it must have come to rest three
    // seconds later.
    struct Case {
        const char* name;
        ScrollSpec spec;
        double distance;
        double released, restsAtLeast, restsAtMost;
    };
    // Beyond either end the content follows at half the finger's speed: 100 past the start shows
    // 50, and -740 is 700 to the end plus half of the other 40. Padding shifts these ends: with 30
    // before, a drag of 60 goes 30 freely and then 15, to 45, and returns to 30. With -100 after,
    // the end is at -600.
    const Case cases[] = {
        {"no momentum", {.friction = 0}, -100, -100, -100, -100},
        {"momentum", {.friction = 0.9}, -100, -100, -500, -400},
        {"a phone's momentum", {}, -100, -100, -690, -650},
        {"pulled beyond the start", {.friction = 0}, 100, 50, 0, 0},
        {"beyond the start with momentum", {.friction = 0.9}, 100, 50, 0, 0},
        {"pushed beyond the end", {.friction = 0}, -740, -720, -700, -700},
        {"flung against the end", {.friction = 0.9}, -680, -680, -700, -700},
        {"no bounce", {.friction = 0.9, .bounces = false}, 100, 0, 0, 0},
        {"padding", {.paddingBefore = 30, .friction = 0}, 60, 45, 30, 30},
        {"negative padding", {.paddingAfter = -100, .friction = 0}, -620, -610, -600, -600},
        {"a finger that rested first", {.friction = 0.9}, 0, 0, 0, 0},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.name);
        ScrollView view = makeView(test.spec);
        phases.clear();
        drag(test.distance);
        EXPECT_NEAR(view.offset(), test.released, 1e-6);
        wait(3000);
        EXPECT_EQ(phases, untilStopped);
        EXPECT_GE(view.offset(), test.restsAtLeast - 1e-6);
        EXPECT_LE(view.offset(), test.restsAtMost + 1e-6);
        // The next view takes the same place, so this one must go first.
        view.remove();
    }
}

TEST_F(Widgets, AProgrammedScrollReplacesTheStop) {
    // Exists before its listener does, because the listener scrolls it through a reference; the
    // real view is assigned afterwards.
    ScrollView view;
    bool arrived = false;
    ScrollSpec spec{.x = 640, .y = 360, .width = 400, .height = 300};
    std::vector<ScrollPhase> seen;
    spec.listener = [&](ScrollPhase phase, const TouchEvent*) {
        seen.push_back(phase);
        // Scrolling from within the listener takes the place of the momentum, so no stopped phase
        // follows. It takes 200 ms: not there after 150, there after 250.
        if (phase == ScrollPhase::ended) view.scrollTo(-208, 200, [&] { arrived = true; });
    };
    view = ScrollView(spec);
    // Nothing is inserted as content here, so its length has to be told. The end is then at -700.
    view.setContentLength(1000);
    drag(-60);
    wait(150);
    EXPECT_FALSE(arrived);
    wait(100);
    EXPECT_TRUE(arrived);
    EXPECT_DOUBLE_EQ(view.offset(), -208);
    wait(1000);
    EXPECT_EQ(seen.back(), ScrollPhase::ended);

    view.scrollTo(-1000, 0);  // beyond the end, where no touch could leave it
    EXPECT_DOUBLE_EQ(view.offset(), -1000);
    wait(1000);
    EXPECT_DOUBLE_EQ(view.offset(), -1000);
    EXPECT_EQ(seen.back(), ScrollPhase::ended);
}

TEST_F(Widgets, TapsReachTheContentThatIsSeen) {
    int beneath = 0, taps = 0;
    stage::Object ground = stage::rectangle(640, 360, 1280, 720);
    ground.addTouchListener([&](const TouchEvent&) { return ++beneath, true; });
    ground.addTapListener([&](const TapEvent&) { return ++beneath, true; });
    ScrollView view = makeView({.friction = 0.9});
    stage::Object item = stage::rectangle(200, 400, 400, 100);  // below the window's lower edge
    item.addTapListener([&](const TapEvent&) { return ++taps, true; });
    view.content().insert(item);

    // The item reaches from 560 to 660 on the screen, so it lies under this finger, but the window
    // ends at 510. The ground hears the finger go down and up and then the tap, which makes 3.
    tap(640, 610);
    EXPECT_EQ(taps, 0) << "cut off at the window's edge";
    EXPECT_EQ(beneath, 3);

    beneath = 0;
    // Moves the item to between 310 and 410 on the screen, around the next tap.
    view.scrollTo(-250, 0);
    wait(frame);
    tap(640, 360);
    EXPECT_EQ(taps, 1);
    drag(-40);
    EXPECT_EQ(taps, 1) << "scrolling is no tap";
    // The list still has momentum from the drag. A finger that lands on it only stops it.
    tap(640, 300);
    EXPECT_EQ(taps, 1) << "this finger stopped the moving list";
    wait(800);
    // The same spot taps again now that the list rests. The item lies there for offsets from -360
    // to -260.
    tap(640, 300);
    EXPECT_EQ(taps, 2);

    stage::Object first = stage::rectangle(200, 150, 400, 300);
    first.addTapListener([&](const TapEvent&) { return ++taps, true; });
    view.content().insert(first);
    view.scrollTo(0, 0);
    // Pulls the content beyond its start; 100 ms are too short for it to return.
    drag(100);
    wait(100);
    tap(640, 300);
    EXPECT_EQ(taps, 2) << "it still came back from beyond its start";
    EXPECT_EQ(beneath, 0);
}

TEST_F(Widgets, AFingerFlingsAScrollViewThoughItRestsForAMomentBeforeItIsLifted) {
    // The last move is already one frame old when the rest begins, so the finger is still for
    // about 47 ms, which flings, or 117 ms, which leaves the content where it is.
    for (const auto& [rest, least, most] : {std::tuple(30, -690, -650), {100, -100, -100}}) {
        ScrollView view = makeView();
        touch(TouchPhase::began, 640, 360);
        for (int moved = 20; moved <= 100; moved += 20) {
            touch(TouchPhase::moved, 640, 360 - moved);
            wait(frame);
        }
        wait(rest);
        touch(TouchPhase::ended, 640, 260);
        wait(3000);
        EXPECT_GE(view.offset(), least) << rest;
        EXPECT_LE(view.offset(), most) << rest;
        view.remove();
    }
}

TEST_F(Widgets, AScrollViewFollowsTheFingerInAScaledGroupAndOnlyUnlocked) {
    stage::Object group = stage::group();
    group.setScale(0.5);
    ScrollView view = makeView({.friction = 0});
    group.insert(view.object());
    // At half scale this is (640, 360) on the screen, under the finger that drag moves. The
    // finger's 40 units on the screen are 80 in the view's own.
    view.object().setPosition(1280, 720);
    view.setLocked(true);
    drag(-40);
    EXPECT_EQ(view.offset(), 0);
    EXPECT_TRUE(phases.empty());
    view.setLocked(false);
    drag(-40);
    EXPECT_DOUBLE_EQ(view.offset(), -80);
}

// The listener owns the view that owns the listener. Only remove can break this circle, and it
// runs while that very listener is being called, in each phase in turn.
TEST_F(Widgets, AScrollViewMayGoInItsOwnListener) {
    auto held = std::make_shared<int>();
    const std::weak_ptr<int> watched = held;
    for (const ScrollPhase last : {ScrollPhase::began, ScrollPhase::ended, ScrollPhase::stopped}) {
        auto view = std::make_shared<ScrollView>();
        *view = ScrollView({.x = 640,
                            .y = 360,
                            .width = 400,
                            .height = 300,
                            .listener = [view, held, last](ScrollPhase phase, const TouchEvent*) {
                                if (phase == last) view->remove();
                            }});
        drag(-40);
        wait(1000);
        EXPECT_FALSE(view->object().exists());
        // Scrolling a removed view must do no harm and leave its offset at 0.
        view->scrollTo(-10, 100);
        EXPECT_EQ(view->offset(), 0);
    }
    // Gives up the test's own reference; a listener still alive would hold another.
    held.reset();
    EXPECT_TRUE(watched.expired()) << "a removed view still holds its listener";
}

TEST_F(Widgets, RowsTellTapsFromHoldsAndScrolling) {
    std::vector<std::string> touched;
    TableView table({.x = 640,
                     .y = 360,
                     .width = 400,
                     .height = 300,
                     .render = {},
                     .onRowTouch = [&](const TableRowTouch& touch) {
                         const bool isTap = touch.kind == TableRowTouch::Kind::tap;
                         touched.push_back((isTap ? "tap " : "press ") + touch.row.id + " at " +
                                           std::to_string(touch.index));
                     }});
    for (const char* id : {"a", "b", "c", "d", "e", "f"})
        table.insertRow({.id = id, .height = 100});
    using Touched = std::vector<std::string>;

    // Rows are counted from 1 and 100 high. The window begins at 210, so 460 is 250 down, in the
    // third row.
    tap(640, 460);
    EXPECT_EQ(touched, Touched({"tap c at 3"}));

    touched.clear();
    wait(frame);
    touch(TouchPhase::began, 640, 260);
    // Long enough for a press, which is reported while the finger is down; lifting it adds
    // nothing.
    wait(600);
    touch(TouchPhase::ended, 640, 260);
    EXPECT_EQ(touched, Touched({"press a at 1"})) << "a held row isn't tapped as well";

    touched.clear();
    drag(-100);
    wait(2000);
    EXPECT_EQ(touched, Touched());

    table.scrollToRow(2);
    tap(640, 260);
    EXPECT_EQ(touched, Touched({"tap b at 2"}));

    // The last row can't scroll up to the top, and deleted rows leave no gap in view.
    touched.clear();
    // Six rows are 600 high, so the window of 300 stops at d, e and f. The second deletion counts
    // in the shortened table and takes d. Of b, c, e and f the last three then fill the window.
    table.scrollToRow(6);
    table.deleteRow(1);
    table.deleteRow(3);
    tap(640, 460);
    tap(640, 260);
    EXPECT_EQ(touched, Touched({"tap f at 4", "tap c at 2"}));
    table.deleteAllRows();
    tap(640, 260);
    EXPECT_EQ(table.rowCount(), 0);
    EXPECT_EQ(touched.size(), 2u);
}

TEST_F(Widgets, ATableIsMovedWithItsRows) {
    std::vector<std::string> drawn;
    TableView table(
        {.x = 640,
         .y = 1080,
         .width = 400,
         .height = 300,
         .render = [&](const stage::Object& group, int index, const widgets::TableRow& row) {
             EXPECT_TRUE(group.exists());
             drawn.push_back(row.id + std::to_string(index));
         }});
    table.insertRow({.id = "a"});
    table.insertRow({.id = "b"});
    // Rows are drawn as soon as they are inserted, although the table still lies below the
    // screen's edge at 720.
    EXPECT_EQ(drawn, std::vector<std::string>({"a1", "b2"}));
    stage::Object object = table.object();
    Transition::to(object, {.y = 360, .time = 200});
    wait(250);
    EXPECT_EQ(object.bounds(), (stage::Bounds{440, 210, 840, 510}));
    // Puts the window's lower edge, not its middle, at y = 360.
    object.setAnchor(0.5, 1);
    EXPECT_EQ(object.bounds().yMax, 360) << "an anchor counts for the window, not for its rows";
}

TEST_F(Widgets, AButtonActsWhenTheFingerGoesDown) {
    int actions = 0, beneath = 0;
    stage::Object ground = stage::rectangle(640, 360, 1280, 720);
    ground.addTouchListener([&](const TouchEvent&) { return ++beneath, true; });
    ground.addTapListener([&](const TapEvent&) { return ++beneath, true; });
    stage::Object button = widgets::button(
        {.label = "Go", .x = 640, .y = 360, .width = 200, .height = 80, .action = [&] {
             ++actions;
         }});
    // Just inside the upper left corner, as the button reaches from (540, 320) to (740, 400).
    touch(TouchPhase::began, 545, 325);
    EXPECT_EQ(actions, 1);
    // The finger belongs to the button until it is lifted: leaving it neither repeats the action
    // nor lets the ground hear anything.
    touch(TouchPhase::moved, 300, 325);
    touch(TouchPhase::ended, 300, 325);
    tap(640, 360);
    EXPECT_EQ(actions, 2);
    EXPECT_EQ(beneath, 0);
    EXPECT_EQ(button.width(), 200);
}

TEST_F(DrawnWidgets, NothingIsSeenOutsideTheWindow) {
    stage::Object group = stage::group();
    group.setScale(0.5);
    ScrollView view({.x = 1280, .y = 720, .width = 400, .height = 300, .scrollBar = false});
    group.insert(view.object());
    // Overhangs the window at both sides and below, and after the scroll above as well, so each
    // edge has something to cut off.
    view.content().insert(stage::rectangle(200, 500, 800, 1000));
    view.scrollTo(-100, 0);
    ASSERT_TRUE(stage::saveScreen("screen.jpg", storage::temporary));
    SDL_Surface* screen = IMG_Load(storage::pathOf("screen.jpg", storage::temporary).c_str());
    ASSERT_NE(screen, nullptr);
    // At half scale the window covers 540 to 740 across and 285 to 435 down. The unseen points lie
    // 10 units outside each edge.
    const struct {
        int x, y;
        bool isSeen;
    } points[] = {{640, 360, true},  {550, 290, true},  {730, 430, true}, {530, 360, false},
                  {750, 360, false}, {640, 275, false}, {640, 445, false}};
    for (const auto& [x, y, isSeen] : points) {
        // Rows are pitch bytes apart, which may be more than their pixels take. The first byte of
        // a pixel is enough to tell light from dark, and half the range allows for what JPEG
        // changes.
        const auto* pixel = static_cast<const Uint8*>(screen->pixels) + y * screen->pitch +
                            x * screen->format->BytesPerPixel;
        EXPECT_EQ(*pixel > 127, isSeen) << x << ", " << y;
    }
    SDL_FreeSurface(screen);
}
