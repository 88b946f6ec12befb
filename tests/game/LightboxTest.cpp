// The light box, solved by one finger.
#include "config/Switches.h"
#include "game/PuzzlesTest.h"
#include "game/Solutions.h"
#include "kvoCustomCode/Puzzles/Lightbox.h"
#include "main/core/Flags.h"
#include "main/flags/BombRooms.h"
#include "main/game/Game.h"
#include "platform/widgets/Dialogs.h"

namespace {

using namespace flag;

using Seat = LightDiscs::Seat;
// A vector, so that the tests can pass it to lightOf and cut it short.
const std::vector<Seat> solution(lightbox::solution.begin(), lightbox::solution.end());

// Returns the names of the lit pictures in the order of lightbox::ways, with a space between them,
// so that a whole board compares as one string.
std::string lightOf(const std::vector<Seat>& seats) {
    SeatedDiscs discs;
    for (const Seat& each : seats) {
        // Discs count from 1 in a seat but from 0 on the board, and the axle is the index. The
        // seat {3, 2, 45} becomes discs[2] = {2, 45}.
        discs[static_cast<size_t>(each.axle)] = {each.disc - 1, each.rotation};
    }
    const auto lit = litWays(discs);
    std::string pictures;
    for (size_t i = 0; i < lit.size(); ++i) {
        const std::string picture = lightbox::pictureOf(lightbox::ways[i]);
        // Cuts five characters from the front and four from the end, so a path of 14 characters
        // leaves a name of 5.
        const std::string name = picture.substr(5, picture.size() - 9);
        // Several ways may share a picture, so a name that is already listed isn't added again.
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
    // Without the last disc the same ways are lit, but the light doesn't reach FINISH.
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

// Joins the common puzzle steps with the handling of the discs. The constructor sets lightboxOpen,
// which the tests expect to be cleared only by a real win.
struct LightboxTest : PuzzlesTest, LightDiscs {
    LightboxTest() { tarnvel.flags->set(lightboxOpen, true); }
    void open() {
        tarnvel.views->viewSet(4430);
        tarnvel.frame->displayImages();
        tap(640, 360);
        ASSERT_TRUE(isOpen());
        // Looks the discs up anew at each opening, once the puzzle is known to be on the stage.
        findDiscs();
    }
    // Returns the strongest glow of the object and all within it.
    static double glare(const stage::Object& object) {
        double most = object.filterField("gamma");
        for (int i = 0; i < object.childCount(); ++i) most = std::max(most, glare(object.child(i)));
        return most;
    }
};

TEST_F(LightboxTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzleLightbox(); }, {90, 90});
}

// At whatever moment it is opened.
TEST_F(LightboxTest, ItsLightFlaresUpFirst) {
    for (const double moment : {0, 400, 1000}) {
        wait(moment);
        game->puzzleLightbox();
        const double first = glare(stage::root());
        wait(800);
        // The glow right after opening has to be more than five times what is left 800 ms later.
        // If 1 is left, it must have begun above 5.
        EXPECT_GT(first, 5 * glare(stage::root())) << moment;
        tap(90, 90);
        wait(500);
    }
}

TEST_F(LightboxTest, UnlocksTheDoorWhenTheLightArrives) {
    open();
    hang(solution[0]);
    tap(90, 90);  // leaves halfway
    wait(500);
    EXPECT_FALSE(isOpen());
    expectView(4430);

    open();
    // The stage's y grows downwards, so a large value means that the disc lies at the bottom and
    // its seat wasn't kept.
    EXPECT_GT(disc(solution[0].disc).y(), 400) << "it has fallen down again";
    solve();
    // Checked at 900 and again at 1050 ms, so the door has to unlock between the two and not as
    // soon as the last disc hangs.
    wait(900);
    EXPECT_FALSE(tarnvel.flags->isTrue(hall2DoorUnlocked));
    wait(150);
    EXPECT_TRUE(tarnvel.flags->isTrue(hall2DoorUnlocked));
    EXPECT_FALSE(tarnvel.flags->isTrue(lightboxOpen));
    expectView(4413);
    wait(500);
    EXPECT_FALSE(isOpen());
}

TEST_F(LightboxTest, WhoLaysItOutOnlyHearsThatItIsWon) {
    // In debug mode a win only brings up the alert. The puzzle stays open and its flags stay as
    // they were.
    tarnvel.switches->debugMode = true;
    open();
    solve();
    EXPECT_EQ(dialogs::alertTitle(), "YOU WON!");
    wait(2000);
    EXPECT_TRUE(isOpen());
    EXPECT_TRUE(tarnvel.flags->isTrue(lightboxOpen));
}

TEST_F(LightboxTest, HangsOneDiscOnAnAxle) {
    open();
    hang({3, 5, 0});
    // Disc 1 finds the axle taken by disc 3 and falls. Once disc 3 has been carried away, the same
    // axle accepts it.
    carry(1, {749, 86});
    wait(2000);
    EXPECT_GT(disc(1).y(), 300) << "it falls";
    carry(3, {100, 400});
    wait(2000);
    EXPECT_GT(disc(3).y(), 300);
    hang({1, 5, 0});
}

TEST_F(LightboxTest, AQuickHandTakesTheNextDiscWhileTheLastIsOnItsWay) {
    open();
    // Each disc is carried in 300 ms with a pause of 100, so the next one is taken before the last
    // has settled.
    haste = Haste{.time = 300, .pause = 100};
    for (const Seat& each : solution) {
        const lightbox::Place axle = lightbox::places[static_cast<size_t>(each.axle)];
        carry(each.disc, {axle.x, axle.y});
    }
    wait(500);
    for (const Seat& each : solution)
        EXPECT_EQ(disc(each.disc).x(), lightbox::places[static_cast<size_t>(each.axle)].x);
}

}  // namespace
