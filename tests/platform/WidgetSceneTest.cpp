/*
 * Plays the demo scene with simulated touches: a sideways drag lowers the volume of the humming, a
 * drag across the slider scrolls the paper, and an alert's button stops the sound.
 */
#include "PlatformTest.h"
#include "demo/WidgetScene.h"

using WidgetSceneTest = PlatformTest;

TEST_F(WidgetSceneTest, TheSceneCanBePlayed) {
    WidgetScene scene;
    const double x = scene.knob.bounds().xMax - 24, y = scene.knob.bounds().yMax - 24;
    EXPECT_EQ(sound::volume(scene.humming), 1);
    touch(TouchPhase::began, x, y);
    touch(TouchPhase::moved, x - 150, y);
    touch(TouchPhase::ended, x - 150, y);
    // The volume glides from 1 to 0.5: halfway there after 100 ms, and at its goal by 250 ms.
    wait(100);
    EXPECT_NEAR(sound::volume(scene.humming), 0.75, 0.05);
    wait(150);
    EXPECT_DOUBLE_EQ(sound::volume(scene.humming), 0.5);

    // The same finger, moved across the slider, scrolls.
    touch(TouchPhase::began, x - 150, y);
    touch(TouchPhase::moved, x - 150, y - 30);
    // The first 30 units, which turn the touch into scrolling, don't move the paper: of 90 units
    // 60 remain.
    touch(TouchPhase::moved, x - 150, y - 90);
    EXPECT_DOUBLE_EQ(scene.paper.offset(), -60);
    touch(TouchPhase::ended, x - 150, y - 90);

    tap(1090, 270);
    EXPECT_EQ(dialogs::alertTitle(), "Stop the humming?");
    const stage::Bounds stop = dialogs::alertButton(2).bounds();
    tap(stop.xMin + 5, stop.yMin + 5);
    wait(1100);
    EXPECT_FALSE(sound::isPlaying(scene.humming));
}
