// The toy blocks, stacked by one finger as a child does it: what is in the way is put aside first.
#include <algorithm>
#include <cmath>
#include <random>

#include "game/PuzzlesTest.h"
#include "kvoCustomCode/Puzzles/Blocks.h"
#include "main/core/Flags.h"
#include "main/core/Texts.h"
#include "main/online/Online.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/widgets/Dialogs.h"

namespace {

using namespace flag;
using stage::Point;

TEST(BlockBoardsTest, ABlockLiesWithinWhenNoneOfItSticksOut) {
    using blocks::Corners;
    const Corners drawing{{0, 0}, {100, 0}, {100, 100}, {60, 100}, {50, 40}, {40, 100}, {0, 100}};
    struct Case {
        const char* what;
        Corners piece;
        bool isWithin;
    };
    for (const Case& each : {Case{"inside", {{10, 10}, {90, 10}, {90, 30}, {10, 30}}, true},
                             Case{"a corner out", {{50, 10}, {101, 10}, {60, 30}}, false},
                             Case{"over a notch", {{10, 10}, {90, 10}, {90, 90}, {10, 90}}, false},
                             Case{"elsewhere", {{110, 0}, {120, 0}, {120, 10}}, false}}) {
        EXPECT_EQ(blocks::isWithin(each.piece, drawing), each.isWithin) << each.what;
    }
}

// Where each block belongs, in the order of building.
struct Place {
    size_t block;
    Point at;
};
const std::vector<Place> house{{0, {485, 619}}, {5, {645, 619}}, {2, {800, 619}},
                               {1, {512, 519}}, {3, {768, 519}}, {6, {455, 419}},
                               {4, {790, 419}}, {7, {455, 316}}, {8, {790, 309}}};
const std::vector<Place> train{{6, {380, 602}}, {0, {615, 602}}, {3, {844, 602}}, {10, {1003, 602}},
                               {4, {335, 455}}, {5, {547, 500}}, {8, {755, 500}}, {7, {884, 500}},
                               {2, {342, 322}}, {1, {555, 412}}, {9, {878, 380}}};
const std::vector<Place> rocket{
    {0, {1122, 225}}, {4, {997, 225}}, {5, {842, 225}},  {9, {692, 225}}, {6, {1092, 125}},
    {3, {1092, 325}}, {7, {1107, 58}}, {8, {1107, 392}}, {1, {989, 125}}, {2, {989, 325}}};

struct BlocksTest : PuzzlesTest {
    blocks::Board board;
    std::vector<stage::Object> pictures;
    bool isUpright = false;  // the device: what is up lies to the left

    // By a tap in its room, with the boards before it done.
    void open(int view, const blocks::Board& which) {
        tarnvel.flags->set(babyBoardBigDone, view != 4244);
        tarnvel.flags->set(babyBoardSmallDone, view == 4249);
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
        tap(640, 360);
        find(which);
        wait(2000);
    }

    void find(const blocks::Board& which) {
        board = which;
        pictures.clear();
        const std::function<void(const stage::Object&)> search = [&](const stage::Object& object) {
            for (int i = 0; i < object.childCount(); ++i) {
                const stage::Object child = object.child(i);
                const size_t next = pictures.size();
                if (next < which.blocks.size() &&
                    Point{child.x(), child.y()} ==
                        Point{which.blocks[next].start.x, which.blocks[next].start.y}) {
                    pictures.push_back(child);
                } else {
                    search(child);
                }
            }
        };
        search(stage::root());
        ASSERT_EQ(pictures.size(), which.blocks.size());
    }

    // Half as wide as the block is when it stands as drawn.
    double halfWidth(size_t block) const {
        return (isUpright ? pictures[block].height() : pictures[block].width()) / 2;
    }
    double across(Point point) const { return isUpright ? point.y : point.x; }
    Point at(size_t block) const { return {pictures[block].x(), pictures[block].y()}; }

    Point onScreen(size_t block, Point fromMiddle) const {
        const stage::Object& picture = pictures[block];
        return picture.toContent(picture.width() / 2 + fromMiddle.x,
                                 picture.height() / 2 + fromMiddle.y);
    }
    // Above its middle of gravity, counted from the middle of its picture: from there it hangs
    // straight.
    Point top(size_t block) const {
        const blocks::Corners& outline = board.blocks[block].shape.outline;
        double area = 0;
        Point middle;
        for (size_t i = 0; i < outline.size(); ++i) {
            const blocks::Corner a = outline[i], b = outline[(i + 1) % outline.size()];
            const double part = a.x * b.y - b.x * a.y;
            area += part;
            middle.x += part * (a.x + b.x) / 3;
            middle.y += part * (a.y + b.y) / 3;
        }
        middle = {middle.x / area, middle.y / area};
        const Point up = isUpright ? Point{-1, 0} : Point{0, -1};
        auto isInside = [&](double way) {
            const double x = middle.x + up.x * way, y = middle.y + up.y * way;
            return blocks::isWithin({{x - 1, y - 1}, {x + 1, y - 1}, {x, y + 1}}, outline);
        };
        double way = 0;
        while (isInside(way + 8)) ++way;
        return {middle.x + up.x * way, middle.y + up.y * way};
    }

    void carry(size_t block, Point to) {
        const stage::Object picture = pictures[block];
        const Point grip = top(block);
        // A box may as well stand on its head, and a square one on any side.
        std::vector<Point> ways{grip};
        if (board.blocks[block].shape.isBox) ways.push_back({-grip.x, -grip.y});
        if (board.blocks[block].shape.isBox && picture.width() == picture.height()) {
            ways.push_back({grip.y, grip.x});
            ways.push_back({-grip.y, -grip.x});
        }
        Point from = onScreen(block, grip);
        for (const Point& way : ways) {
            const Point point = onScreen(block, way);
            if (isUpright ? point.x < from.x : point.y < from.y) from = point;
        }
        const Point above = isUpright ? Point{60, from.y} : Point{from.x, 40};
        const Point there = isUpright ? Point{60, to.y} : Point{to.x, 40};
        touch(TouchPhase::began, from.x, from.y);
        Point last = from;
        for (const Point& next : {above, there, {to.x + grip.x, to.y + grip.y}}) {
            constexpr int steps = 20;
            for (int i = 1; i <= steps; ++i) {
                touch(TouchPhase::moved, last.x + (next.x - last.x) * i / steps,
                      last.y + (next.y - last.y) * i / steps);
                wait(50);
            }
            last = next;
            wait(next == there ? 8000 : 500);
        }
        touch(TouchPhase::ended, last.x, last.y);
        wait(700);
    }
    bool isThere(const Place& place) const {
        const Point now = at(place.block);
        if (std::hypot(now.x - place.at.x, now.y - place.at.y) > 10) return false;
        blocks::Corners corners;
        for (const blocks::Corner& corner : board.blocks[place.block].shape.outline) {
            const Point there = onScreen(place.block, {corner.x, corner.y});
            corners.push_back({there.x, there.y});
        }
        return blocks::isWithin(corners, board.drawing);
    }
    // How much of the ground a block takes, and how high it reaches.
    struct Span {
        double from, to, top;
        bool meets(const Span& other) const { return from < other.to && other.from < to; }
    };
    Span span(size_t block) const {
        const stage::Bounds area = pictures[block].bounds();
        return isUpright ? Span{area.yMin, area.yMax, area.xMin}
                         : Span{area.xMin, area.xMax, area.yMin};
    }
    Span span(const Place& place) const {
        const double half = halfWidth(place.block), middle = across(place.at);
        return {middle - half, middle + half, 1e9};
    }

    // On the ground beside the drawing: of two places at random, where there is more room.
    using Ground = std::vector<std::pair<double, double>>;
    void putAside(size_t block, const Ground& aside) {
        const double half = halfWidth(block);
        double place = 0, height = 0;
        for (int attempt = 0; attempt < 2; ++attempt) {
            const auto& [from, to] = aside[random_() % aside.size()];
            const double middle = std::uniform_real_distribution(
                from + half, std::max(from + half, to - half))(random_);
            const Span there{middle - half, middle + half, 0};
            double highest = isUpright ? board.right : board.bottom;
            for (size_t other = 0; other < pictures.size(); ++other) {
                if (other != block && span(other).meets(there))
                    highest = std::min(highest, span(other).top);
            }
            if (highest <= height) continue;
            place = middle;
            height = highest;
        }
        const stage::Object& picture = pictures[block];
        const double centre = height - 8 - (isUpright ? picture.width() : picture.height()) / 2;
        carry(block, isUpright ? Point{centre, place} : Point{place, centre});
    }
    std::minstd_rand random_{1};

    // Blocks that lie in the way wait at the places aside. Whatever can't be pulled out is freed
    // from what lies on it.
    void build(const std::vector<Place>& places, const Ground& aside) {
        const Place* stuck = nullptr;
        for (int carried = 0; carried < 150 && isOpen(); ++carried) {
            const Place* next = &*std::ranges::find_if(places, [&](const Place& each) {
                return !isThere(each) || &each == &places.back();
            });
            const auto highestOn = [&](const Span& area) {
                const Place* highest = nullptr;
                for (const Place* other = next + 1; other <= &places.back(); ++other) {
                    const Span its = span(other->block);
                    if (its.meets(area) && its.top < area.top &&
                        (!highest || its.top < span(highest->block).top))
                        highest = other;
                }
                return highest;
            };
            const Place* which = highestOn(span(*next));
            if (!which) which = next;
            if (which == stuck) {
                while (const Place* on = highestOn(span(which->block))) which = on;
            }
            if (which == next) {
                carry(next->block, next->at);
                stuck = isThere(*next) ? nullptr : next;
            } else {
                putAside(which->block, aside);
                stuck = span(which->block).meets(span(*next)) ? which : nullptr;
            }
        }
        wait(1000);
    }
};

TEST_F(BlocksTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleBlocks(1); }, {95, 95});
}

TEST_F(BlocksTest, TheHouse) {
    open(4244, blocks::building());
    build(house, {{5, 375}, {905, 1275}});
    EXPECT_TRUE(tarnvel.flags->isTrue(babyBoardBigDone));
    wait(10000);  // the overview shows it
    EXPECT_FALSE(isOpen());
    expectView(4254);
    EXPECT_EQ(tarnvel.texts->messageID, 10908);
}

TEST_F(BlocksTest, TheTrain) {
    open(4262, blocks::train());
    build(train, {{5, 260}, {1040, 1275}});
    EXPECT_TRUE(tarnvel.flags->isTrue(babyBoardSmallDone));
    EXPECT_TRUE(tarnvel.flags->isTrue(secondBuilt));
    EXPECT_FALSE(tarnvel.flags->isTrue(babyCabUnlocked));
    EXPECT_EQ(tarnvel.texts->messageID, 10909);
    expectView(4268);
}

TEST_F(BlocksTest, TheTrainIsTheLastWhereNoRocketCanBeBuilt) {
    tarnvel.flags->set(babyBoardTallDone, true);
    open(4262, blocks::train());
    build(train, {{5, 260}, {1040, 1275}});
    for (BoolFlag each : {babyBoardSmallDone, secondBuilt, thirdBuilt, babyCabUnlocked}) {
        EXPECT_TRUE(tarnvel.flags->isTrue(each)) << Flags::info(each).name;
    }
    EXPECT_EQ(tarnvel.texts->messageID, 10910);
    expectView(4262);
}

TEST_F(BlocksTest, TheRocketIsBuiltWithTheDeviceHeldUpright) {
    open(4249, blocks::rocket());
    EXPECT_TRUE(tarnvel.online->withoutAdverts);
    isUpright = true;
    // Held across, all fall out of the drawing; held upright, they slide to its foot.
    input::motion({.xGravity = -1, .deltaTime = 1});
    wait(3000);
    input::motion({.yGravity = -1, .deltaTime = 1});
    wait(3000);
    build(rocket, {{430, 713}});
    for (BoolFlag each : {babyBoardTallDone, thirdBuilt, babyCabUnlocked}) {
        EXPECT_TRUE(tarnvel.flags->isTrue(each)) << Flags::info(each).name;
    }
    EXPECT_EQ(tarnvel.texts->messageID, 10910);
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(tarnvel.online->withoutAdverts);
}

TEST_F(BlocksTest, TheRocketMayBeSkippedAfterThreeMinutes) {
    constexpr Point skip{60, 600};
    open(4249, blocks::rocket());
    wait(170000);
    tap(skip.x, skip.y);
    EXPECT_FALSE(dialogs::isAlertOpen());
    wait(10000);
    EXPECT_TRUE(tarnvel.flags->isTrue(hasBlockPuzzle3SkipButtonDisplayed));

    // While the question is open, the blocks stay where they are however the device is held.
    input::motion({.yGravity = -1, .deltaTime = 1});
    wait(2000);
    const Point before = at(0);
    tap(skip.x, skip.y);
    EXPECT_TRUE(dialogs::isAlertOpen());
    input::motion({.xGravity = -1, .deltaTime = 1});
    wait(1000);
    EXPECT_NEAR(at(0).y, before.y, 1);
    tap(dialogs::alertButton(2));
    wait(500);
    EXPECT_TRUE(isOpen());
    tap(95, 95);
    wait(500);

    open(4249, blocks::rocket());
    tap(skip.x, skip.y);
    tap(dialogs::alertButton(1));
    wait(1000);
    EXPECT_TRUE(tarnvel.flags->isTrue(babyCabUnlocked));
    EXPECT_FALSE(isOpen());
}

}  // namespace
