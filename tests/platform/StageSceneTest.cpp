/*
 * Plays the demo scene once: the writing fades in over two seconds, and of two taps only the one
 * on the button removes it from the stage.
 */
#include "PlatformTest.h"
#include "demo/StageScene.h"

namespace {

using StageSceneTest = PlatformTest;

TEST_F(StageSceneTest, TheSceneCanBePlayed) {
    StageScene scene;
    EXPECT_EQ(scene.writing.opacity(), 0);
    wait(1000);
    EXPECT_NEAR(scene.writing.opacity(), 0.5, 0.01);
    tap(850, 700);  // beside the button
    EXPECT_TRUE(scene.button.exists());
    const int before = stage::root().childCount();
    tap(850, 620);
    EXPECT_FALSE(scene.button.exists());
    EXPECT_EQ(stage::root().childCount(), before - 1);
    wait(1000);
    EXPECT_EQ(scene.writing.opacity(), 1);
    scene.lowerCards.toFront();
    // One child has gone, so before - 2 is the index of the topmost one.
    EXPECT_EQ(stage::root().child(before - 2), scene.lowerCards);
}

}  // namespace
