// What the game relies on in drawn pictures: they are the same every time, and patches fit.
#include <gtest/gtest.h>
#include <unistd.h>
#include <zip.h>

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "pictures/scenery/Anatomy.h"
#include "pictures/scenery/Cloth.h"
#include "pictures/scenery/Face.h"
#include "pictures/scenery/Limbs.h"
#include "pictures/scenery/Places.h"
#include "pictures/scenery/Sculpture.h"
#include "pictures/scenery/Things.h"
#include "pictures/scenery/View.h"

using namespace scenery;

namespace {

// Draws small made-up scenes and measures them, so that no stored picture is needed to compare
// with. The first two tests photograph the hall below, whole or by region, closed or with its door
// opened. The others build things, cloth and body parts straight into a scene or a shape and look
// at the points, or check how the body file, words and items are read. The tests share only
// helpers that return fresh values, so they can run in any order.
View hall() {
    return {.area = "sanctuary hall",
            .seed = 13,
            .things = {{"fire place", "fire place", {420, 280, 860, 650}},
                       {"mirror", "mirror", {560, 60, 720, 250}},
                       {"door", "door", {960, 170, 1150, 640}},
                       {"table lamp", "table lamp", {150, 300, 260, 470}}}};
}

// The index is the place of the door in hall(), so a thing put before it there would be opened in
// its stead.
View opened(const View& first) {
    View view = first;
    view.things[2].state = "door, open";
    // The later view owns a copy of the earlier one, so it stays whole when the caller's view is
    // gone.
    view.first = std::make_shared<View>(first);
    return view;
}

// Gives the largest gap among the three colors and leaves out the fourth byte: 200, 10, 10 against
// 190, 10, 13 makes 10. The bytes become int before the subtraction, so a negative result is no
// trouble.
int difference(const uint8_t* a, const uint8_t* b) {
    return std::max({std::abs(a[0] - b[0]), std::abs(a[1] - b[1]), std::abs(a[2] - b[2])});
}

TEST(SceneryTest, APartLooksAsInTheWhole) {
    const View view = hall();
    const Picture all = photograph(view);
    // One part off the grid that starts at the picture's corner, and one at the picture's edge.
    for (const Region& region : {Region{411, 237, 203, 131}, Region{1130, 590, 150, 130}}) {
        // Pixel 0, 0 of the first part must match pixel 411, 237 of the whole. The second part
        // ends at 1130 + 150 = 1280 and 590 + 130 = 720, the last column and row.
        const Picture part = photograph(view, region);
        int changed = 0;
        for (int y = 0; y < region.height; ++y) {
            for (int x = 0; x < region.width; ++x) {
                // A pixel may be rounded the other way.
                changed += difference(part.at(x, y), all.at(region.x + x, region.y + y)) > 1;
            }
        }
        EXPECT_EQ(changed, 0) << "at " << region.x << ", " << region.y;
    }
}

TEST(SceneryTest, AChangeShowsAndLeavesTheRestAsItWas) {
    const View before = hall(), after = opened(before);
    // The first region lies within the door's rectangle, and the pixel compared is 1055, 405. The
    // second lies between the lamp, which ends at x 260, and the fire place, which starts at x
    // 420. Whoever moves things in hall() must keep both so.
    const Region place{1050, 400, 10, 10}, rest{300, 200, 60, 60};
    EXPECT_GT(difference(photograph(after, place).at(5, 5), photograph(before, place).at(5, 5)), 5)
        << "the door looks closed";
    const Picture was = photograph(before, rest), is = photograph(after, rest);
    int changed = 0;
    for (int i = 0; i < 60 * 60; ++i)
        changed += difference(was.at(i % 60, i / 60), is.at(i % 60, i / 60)) > 6;
    // Of the 3600 pixels, up to 19 may differ by more than 6, so small changes away from the door
    // are let pass.
    EXPECT_LT(changed, 20);
}

// A thing's number decides where it has rust, so it must not depend on who looks.
TEST(SceneryTest, AThingLooksTheSameFromTwoPlaces) {
    // Builds the same cabinet at the same spot of the place, as seen from a stance, and returns
    // the number of the thing that a ray meets there. The scene gets toPlace before anything is
    // built, since that is its way back from the eye's coordinates to the place.
    const auto numberSeen = [](const Stance& stance, bool isBuiltLater) {
        Scene scene;
        scene.toPlace = [=](const Vec& seen) { return stance.toPlace(seen); };
        const Vec foot = stance.toEye({1, 0, 4});
        // With the chair built first, a number that merely counted the things built would come out
        // different for the cabinet.
        if (isBuiltLater) buildInto({scene, stance.toEye({7, 0, 2}), 0.5f, 1, 0.5f}, "chair");
        buildInto({scene, foot, 0.8f, 1.8f, 0.4f, "metal"}, "cabinet");
        scene.prepare();
        Hit hit;
        // The ray starts 5 above the foot and goes straight down, so it comes from above whatever
        // the stance.
        EXPECT_TRUE(scene.meet({foot + Vec{0, 5, 0.2f}, {0, -1, 0}}, hit));
        return hit.triangle->thing;
    };
    EXPECT_EQ(numberSeen({0, 0, 0, 300}, false), numberSeen({3, 1, -70, 300}, true));
}

TEST(SceneryTest, ClothLiesOnWhatItHasFallenOn) {
    // The distance to whichever is nearer, floor or ball. The ball's center is as high as its
    // radius, so it touches the floor. At 0, 0.65, 0 the floor is 0.65 away and the ball 0.05,
    // which gives 0.05.
    const auto ballOnFloor = [](const Vec& p) {
        return std::min(p.y, sculpture::ball(p, {0, 0.3f, 0}, 0.3f));
    };
    const Cloth cloth({.columns = 80,
                       .rows = 80,
                       .spread =
                           [](float u, float v) {
                               // Starts as a flat square with sides of 1.7, just above the ball's
                               // top at 0.6. Its corner at u = v = 0 starts at -0.85, 0.65, -0.85.
                               return Vec{1.7f * (u - 0.5f), 0.65f, 1.7f * (v - 0.5f)};
                           },
                       .distance = ballOnFloor});
    float lowest = 1;
    for (int i = 0; i < 41 * 41; ++i) {
        // Dividing by 40 makes 41 steps run from 0 to 1 with both edges included.
        const Vec at = cloth(static_cast<float>(i % 41) / 40, static_cast<float>(i / 41) / 40);
        lowest = std::min(lowest, ballOnFloor(at));
    }
    EXPECT_GT(lowest, 0) << "something looks through";
    EXPECT_LT(cloth(0, 0).y, 0.05f) << "a corner hangs in the air";
    EXPECT_LT(ballOnFloor(cloth(0.5f, 0.5f)), 0.02f) << "it doesn't lie on the ball";
}

TEST(SceneryTest, SkinThatIsCutAndBentHasNoSpikes) {
    Scene scene;
    const Model near{scene, {0, 1.5f, 0.6f}, 0.2f, 0.2f, 0.2f};
    // All three bends go into the same scene, so one pass over its corners covers them all.
    for (const float bent : {0.0f, 0.5f, 1.0f}) {
        buildHand(near, 1, bent, {});
        buildArm(near, {0.2f, 0.4f, 0.1f}, {0.1f, 0.2f, 0}, near, -1, bent, {}, true);
        buildHead(near, 0.2f, bent);
    }
    const std::vector<Vec> corners = scene.corners(0, scene.size());
    float longest = 0;
    // The corners come three to a triangle. The step from the third to the next would lead into
    // another triangle, so it is skipped. The side from third to first isn't measured, but it
    // can't be longer than the other two together, so it stays below 0.06.
    for (size_t i = 0; i + 1 < corners.size(); ++i)
        if (i % 3 != 2) longest = std::max(longest, length(corners[i + 1] - corners[i]));
    EXPECT_LT(longest, 0.03f);
}

// Otherwise everybody with arms or a face would be drawn from garbage, or the program would crash.
TEST(SceneryTest, ABodyFileThatIsMissingOrAnotherIsNamed) {
    // The process number keeps test programs that run at the same time from using the same file.
    const std::string name = testing::TempDir() + "body-" + std::to_string(getpid()) + ".zae";
    // True only if reading throws a runtime_error that names the file. Reading without an error
    // gives false, and an error of another kind leaves the lambda and fails the test.
    const auto isNamed = [&] {
        try {
            readBody(name);
        } catch (const std::runtime_error& error) {
            return std::string(error.what()).find(name) != std::string::npos;
        }
        return false;
    };
    EXPECT_TRUE(isNamed()) << "it is missing";
    // libzip doesn't copy this buffer and reads it only in zip_close, so the string must live
    // until then.
    const std::string other = "<COLLADA/>";
    zip_t* archive = zip_open(name.c_str(), ZIP_CREATE, nullptr);
    zip_file_add(archive, "human.dae", zip_source_buffer(archive, other.data(), other.size(), 0),
                 0);
    // The file is written only here. If that failed, the test must stop, as the next check would
    // pass merely because the file is still missing.
    ASSERT_EQ(zip_close(archive), 0);
    EXPECT_TRUE(isNamed()) << "it is another";
    std::filesystem::remove(name);
}

TEST(SceneryTest, ThingsAreFoundInWords) {
    const std::pair<const char*, const char*> cases[] = {
        {"door, glass", "door"},  // what comes first counts, though "glass" is a thing too
        {"elevator button", "elevator button"},
        {"morgue drawer, open with crowbar", "morgue drawer"},
        {"unlit fire place", "fire place"},
        {"opened", ""},  // no pen in it
        {"nothing of note", "note"},
        {"", ""},
    };
    // A thing may stand behind other words, as in "unlit fire place", but counts only as a whole
    // word. Without one, the result is empty.
    for (const auto& [words, thing] : cases) EXPECT_EQ(thingIn(words), thing) << words;
}

TEST(SceneryTest, ItemsShowOnAClearGround) {
    for (const auto& [key, thing] : items()) {
        const Picture picture = photographItem(key);
        ASSERT_EQ(picture.width, 1024);
        ASSERT_EQ(picture.height, 576);
        // Every eighth pixel both ways makes 128 x 72 = 9216 samples. The limits below are thus
        // about 1 % and 76 % of the picture.
        int covered = 0;
        for (int y = 0; y < picture.height; y += 8) {
            for (int x = 0; x < picture.width; x += 8) covered += picture.at(x, y)[3] > 128;
        }
        // A fork covers little; nothing may fill the frame.
        EXPECT_GT(covered, 90) << key;
        EXPECT_LT(covered, 7000) << key;
        for (int x = 0; x < picture.width; ++x) {
            // Neither value can be negative, so the sum is 0 only if both the top and the bottom
            // row are fully clear here.
            EXPECT_EQ(picture.at(x, 0)[3] + picture.at(x, 575)[3], 0) << key << " is cut off";
        }
    }
}

}  // namespace
