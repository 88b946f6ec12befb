// The box that works with light, solved by one finger.
#include <algorithm>
#include <cmath>
#include <ranges>

#include "game/PuzzlesTest.h"
#include "kvoCustomCode/Puzzles/Lightbox.h"
#include "main/core/Flags.h"

namespace {

using namespace flag;

// By disc, from 1: axle and turn.
struct Seat {
    int disc, axle, rotation;
};
const std::vector<Seat> solution = {{4, 2, 45}, {2, 8, 180}, {5, 4, 0},
                                    {3, 6, 45}, {6, 3, 135}, {1, 1, 0}};

std::string lightOf(const std::vector<Seat>& seats) {
    SeatedDiscs discs;
    for (const Seat& each : seats) {
        discs[static_cast<size_t>(each.axle)] = {each.disc - 1, each.rotation};
    }
    const auto lit = litWays(discs);
    std::string pictures;
    for (size_t i = 0; i < lit.size(); ++i) {
        const std::string picture = lightbox::pictureOf(lightbox::ways[i]);
        const std::string name = picture.substr(5, picture.size() - 9);
        if (!lit[i] || pictures.find(name) != std::string::npos) continue;
        pictures += (pictures.empty() ? "" : " ") + name;
    }
    return pictures;
}

TEST(LitWaysTest, FollowTheOpeningsOfTheDiscs) {
    struct Case {
        const char* what;
        std::vector<Seat> seats;
        const char* lit;
    };
    const std::vector<Seat> withoutLast(solution.begin(), solution.end() - 1);
    for (const Case& each :
         {Case{"an empty board", {}, "START"},
          Case{"a disc that looks away from the lamp", {{3, 2, 45}}, "START"},
          Case{"towards an empty axle", {{3, 2, 0}}, "START 2_4"},
          Case{"to a disc that doesn't let it in", {{3, 2, 0}, {3, 4, 90}}, "START 2_4"},
          Case{"and to one that does", {{3, 2, 0}, {3, 4, 0}}, "START 2_4"},
          Case{"round corners", {{3, 2, 0}, {1, 4, 0}}, "START 2_4 4_7"},
          Case{
              "in a ring", {{3, 2, 0}, {1, 4, 0}, {2, 7, 180}, {4, 6, 0}}, "START 2_4 3_6 4_7 6_7"},
          Case{"to the end but for one", withoutLast, "START 1_3 2_8 3_6 4_6 4_8"},
          Case{"to the eye", solution, "START FINISH 1_3 2_8 3_6 4_6 4_8"}}) {
        EXPECT_EQ(lightOf(each.seats), each.lit) << each.what;
    }
}

struct LightboxTest : PuzzlesTest {
    LightboxTest() { tarnvel.flags->set(lightboxOpen, true); }
    void open() {
        tarnvel.views->viewSet(4430);
        tarnvel.frame->displayImages();
        tap(640, 360);
        ASSERT_TRUE(isOpen());
        discs_.clear();
        findDiscs(stage::root());
        ASSERT_EQ(discs_.size(), std::size(lightbox::discs));
        wait(3000);  // until they have come to rest
    }
    // In the order in which they were made.
    void findDiscs(const stage::Object& object) {
        if (object.childCount() == 0 && object.width() == lightbox::discWidth &&
            object.height() == lightbox::discWidth) {
            discs_.push_back(object);
        }
        for (int i = 0; i < object.childCount(); ++i) findDiscs(object.child(i));
    }
    stage::Object& disc(int number) { return discs_[static_cast<size_t>(number - 1)]; }
    // Where a finger meets it and no other one.
    stage::Point grip(int number) {
        constexpr double radius = lightbox::discWidth / 2.0 - lightbox::discMargin;
        auto covers = [](const stage::Object& disc, double x, double y, double reach) {
            return std::hypot(x - disc.x(), y - disc.y()) < reach;
        };
        const stage::Object& wanted = disc(number);
        for (double x = wanted.x() - radius; x <= wanted.x() + radius; x += 5) {
            for (double y = wanted.y() - radius; y <= wanted.y() + radius; y += 5) {
                const bool isFree = std::ranges::none_of(discs_, [&](const stage::Object& each) {
                    return each != wanted && covers(each, x, y, radius + 2);
                });
                if (isFree && covers(wanted, x, y, radius - 2)) return {x, y};
            }
        }
        ADD_FAILURE() << "nothing is seen of disc " << number;
        return {};
    }
    void carry(int number, stage::Point to) {
        const stage::Point from = grip(number);
        touch(TouchPhase::began, from.x, from.y);
        for (int step = 1; step <= 20; ++step) {
            touch(TouchPhase::moved, from.x + (to.x - from.x) * step / 20,
                  from.y + (to.y - from.y) * step / 20);
            wait(30);
        }
        wait(1000);
        touch(TouchPhase::ended, to.x, to.y);
    }
    void hang(const Seat& seat) {
        const lightbox::Place axle = lightbox::places[static_cast<size_t>(seat.axle)];
        // Where others lie in the way it takes a push.
        for (int push = 0; push < 4 && disc(seat.disc).x() != axle.x; ++push) {
            carry(seat.disc, {axle.x + 30, axle.y - 20 + 40 * push});
        }
        EXPECT_EQ(disc(seat.disc).x(), axle.x) << seat.disc;
        for (int i = 0; i < 8; ++i) {
            if (std::lround(disc(seat.disc).rotation() - seat.rotation) % 360 == 0) return;
            const stage::Point place = grip(seat.disc);
            tap(place.x, place.y);
        }
        ADD_FAILURE() << "disc " << seat.disc << " doesn't turn";
    }
    std::vector<stage::Object> discs_;
};

TEST_F(LightboxTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleLightbox(); }, {90, 90});
}

TEST_F(LightboxTest, UnlocksTheDoorWhenTheLightArrives) {
    open();
    hang(solution[0]);
    tap(90, 90);  // half-way
    wait(500);
    EXPECT_FALSE(isOpen());
    expectView(4430);

    open();
    EXPECT_GT(disc(solution[0].disc).y(), 400) << "it has fallen down again";
    // The one beside the lamp comes last, which has only one right turn.
    for (const Seat& each : std::views::reverse(solution)) {
        EXPECT_FALSE(tarnvel.flags->isTrue(hall2DoorUnlocked));
        hang(each);
    }
    wait(900);
    EXPECT_FALSE(tarnvel.flags->isTrue(hall2DoorUnlocked));
    wait(150);
    EXPECT_TRUE(tarnvel.flags->isTrue(hall2DoorUnlocked));
    EXPECT_FALSE(tarnvel.flags->isTrue(lightboxOpen));
    expectView(4413);
    wait(500);
    EXPECT_FALSE(isOpen());
}

TEST_F(LightboxTest, HangsOneDiscOnAnAxle) {
    open();
    hang({3, 5, 0});
    carry(1, {749, 86});
    wait(2000);
    EXPECT_GT(disc(1).y(), 300) << "it falls";
    carry(3, {100, 400});
    wait(2000);
    EXPECT_GT(disc(3).y(), 300);
    hang({1, 5, 0});
}

}  // namespace
