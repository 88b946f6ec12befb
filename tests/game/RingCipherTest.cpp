// The lock of four rings, turned by a finger.
#include "game/PuzzlesTest.h"
#include "game/Solutions.h"
#include "kvoCustomCode/Puzzles/RingCipher.h"
#include "main/core/Flags.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/PianoWing.h"

namespace {

using namespace flag;

TEST(RingStopsTest, LieThirtyDegreesApart) {
    struct Case {
        double rotation, nearest;
    };
    for (const Case& each :
         {Case{0, 0}, {14.9, 0}, {15, 0}, {15.1, 30}, {-16, -30}, {352, 360}, {120, 120}}) {
        EXPECT_EQ(nearestRingStop(each.rotation), each.nearest) << each.rotation;
    }
    struct Flick {
        const char* what;
        double rotation, speed, target;
    };
    for (const Flick& each : {Flick{"slow, to the next stop", 32, 40, 60},
                              {"slow, back", 32, -40, 30},
                              {"120 degrees freely and on", 2, 410, 150},
                              {"the same backwards", 2, -410, -120}}) {
        EXPECT_EQ(stopAfterFlick(each.rotation, each.speed), each.target) << each.what;
    }
}

TEST(RingStopsTest, OpenAtFourSixTwoAndThreeO_Clock) {
    struct Case {
        RingRotations rotations;
        bool isRight;
    };
    for (const Case& each : {Case{{120, 180, 60, 90}, true},
                             {{-240, 540, 60, 90}, true},  // the same stops, by other turns
                             {{0, 0, 0, 0}, false},
                             {{90, 60, 180, 120}, false},  // counted from the inside
                             {{120, 180, 60, 89}, false}}) {
        EXPECT_EQ(areRingsRight(each.rotations), each.isRight) << each.rotations[0];
    }
}

struct RingCipherTest : PuzzlesTest, CipherRings {
    RingCipherTest() { tarnvel.views->viewSet(4571); }
    void open(std::initializer_list<BoolFlag> unlocked) {
        for (BoolFlag each : unlocked) tarnvel.flags->set(each, true);
        tarnvel.frame->displayImages();
        tap(640, 200);
        ASSERT_TRUE(isOpen());
        wait(600);
    }
    void tryIt() {
        CipherRings::tryIt();
        EXPECT_TRUE(isOpen());
        wait(600);
        EXPECT_FALSE(isOpen());
    }
};

TEST_F(RingCipherTest, OpensByFourFingersOfTheClock) {
    open({ring1Unlocked, ring2Unlocked, ring3Unlocked, ring4Unlocked});
    turn(0, -60, 52);  // nearly four: it goes on to the stop by itself
    turn(1, -80, 60);
    tryIt();  // not right yet: the rings start over
    EXPECT_FALSE(tarnvel.flags->isTrue(ringsAligned));

    open({});
    turn(0, -60, 60);
    turn(1, -80, 60);
    turn(1, 0, 40);
    turn(2, -30, 30);
    turn(3, 80, -10);
    turn(3, -90, 90);
    tryIt();
    EXPECT_TRUE(tarnvel.flags->isTrue(ringsAligned));
    expectView(4571);
}

TEST_F(RingCipherTest, SpinsWhenFlickedAndRestsOnAStop) {
    open({ring1Unlocked, ring2Unlocked, ring3Unlocked, ring4Unlocked});
    turn(1, -80, 60);
    turn(1, 0, 40);
    turn(2, -30, 30);
    turn(3, -45, 45);
    // A last step of five degrees flicks the outer ring: it spins 117 degrees freely, and on to the
    // next stop.
    touch(TouchPhase::began, place(0, 0).x, place(0, 0).y);
    touch(TouchPhase::moved, place(0, -2).x, place(0, -2).y);
    touch(TouchPhase::moved, place(0, 2.9).x, place(0, 2.9).y);
    touch(TouchPhase::ended, place(0, 2.9).x, place(0, 2.9).y);
    wait(1500);
    tryIt();
    EXPECT_TRUE(tarnvel.flags->isTrue(ringsAligned));
}

TEST_F(RingCipherTest, StaysWhereARestingFingerLeavesIt) {
    open({ring1Unlocked, ring2Unlocked, ring3Unlocked, ring4Unlocked});
    turn(1, -80, 60);
    turn(1, 0, 40);
    turn(2, -30, 30);
    turn(3, -45, 45);
    for (double to : {0.0, 60.0, 110.0, 122.0}) {  // in haste, then the finger rests
        const stage::Point at = place(0, to);
        touch(to == 0 ? TouchPhase::began : TouchPhase::moved, at.x, at.y);
    }
    wait(200);
    touch(TouchPhase::ended, place(0, 122).x, place(0, 122).y);
    wait(1500);
    tryIt();
    EXPECT_TRUE(tarnvel.flags->isTrue(ringsAligned));
}

TEST_F(RingCipherTest, StaysWhereItStoodWhenHardlyMoved) {
    open({ring1Unlocked, ring2Unlocked, ring3Unlocked, ring4Unlocked});
    solve();
    // Let go after its first step, which counts from where the ring stands.
    touch(TouchPhase::began, place(3, 10).x, place(3, 10).y);
    touch(TouchPhase::moved, place(3, 10.6).x, place(3, 10.6).y);
    touch(TouchPhase::ended, place(3, 10.6).x, place(3, 10.6).y);
    wait(1500);
    tryIt();
    EXPECT_TRUE(tarnvel.flags->isTrue(ringsAligned));
}

TEST_F(RingCipherTest, TurnsOnlyWhatIsUnlocked) {
    open({ring2Unlocked, ring3Unlocked, ring4Unlocked});
    solve();
    tryIt();
    EXPECT_FALSE(tarnvel.flags->isTrue(ringsAligned));
    EXPECT_EQ(tarnvel.frame->onTop.size(), 0u);
}

}  // namespace
