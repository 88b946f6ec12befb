/*
 * Lets bodies fall, collide, turn and hang for a simulated while, and compares the stage objects
 * that they move with results worked out by hand. The fixture's world pulls down, towards larger
 * y, at 9.8 meters per second squared, with 90 stage units to the meter. Positions are in stage
 * units and angles in degrees, while masses, forces and impulses are metric. The later cases
 * remove bodies, joints or the whole world in awkward orders and go on using the old handles.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

#include "PlatformTest.h"
#include "platform/physics/World.h"
#include "platform/time/Transition.h"

using namespace physics;

namespace {

class PhysicsTest : public PlatformTest {
  protected:
    PhysicsTest() { world.start({.gravity = {0, 9.8}, .unitsPerMetre = 90}); }

    stage::Object square(double x, double y, double size = 90) {
        // The default size makes a square of one meter by one meter.
        return stage::rectangle(x, y, size, size);
    }
    // A wheel that turns about an axle in the wall.
    Joint axle(const Body& wheel, const Pivot& pivot = {}) {
        // The pin is fixed and sits at the wheel's center, so the joint takes all freedom but
        // turning.
        return world.pivot(
            world.addUnseen(wheel.position(), {.shapes = {Circle{1}}, .isFixed = true}), wheel,
            wheel.position(), pivot);
    }
    Body wheelAt(double x, double radius = 90) {
        // An empty mask lets the wheel touch nothing, so neither its pin nor a neighbor at its rim
        // slows it down.
        return world.add(stage::circle(x, 0, radius),
                         {.shapes = {Circle{radius}}, .filter = {.mask = 0}});
    }

    World world;
};

TEST_F(PhysicsTest, ThingsFallAsFastAsTheWorldSaysAndOnlyWhileTheClockRuns) {
    stage::Object stone = square(300, 0);
    world.add(stone, {});
    wait(1000);
    // After one second that is 441 units. The tolerance leaves room for motion in steps, which
    // differs a little from the exact formula.
    EXPECT_NEAR(stone.y(), 0.5 * 9.8 * 90, 10);
    EXPECT_NEAR(stone.x(), 300, 0.01);
    const double there = stone.y();
    application::suspend();
    wait(1000);
    application::resume();
    EXPECT_EQ(stone.y(), there);
    world.stop();
    wait(1000);
    // Stopping the world leaves the objects on the stage, where they were.
    EXPECT_EQ(stone.y(), there);
    EXPECT_TRUE(stone.exists());
}

TEST_F(PhysicsTest, UnevenFramesDontChangeHowFarThingsFall) {
    stage::Object even = square(0, 0);
    world.add(even, {});
    wait(1000);
    // The first square goes on falling during the second half, so its distance has to be noted
    // now.
    const double fallen = even.y();
    stage::Object uneven = square(500, 0);
    world.add(uneven, {});
    for (int i = 0; i < 30; ++i) {
        // Frames of 14 and 19.3 ms take turns. Thirty pairs add up to the same 1000 ms as above,
        // so the distance must be the same, however the time is cut up.
        application::frame(14);
        application::frame(1000.0 / 30 - 14);
    }
    EXPECT_NEAR(uneven.y(), fallen, 1);
}

TEST_F(PhysicsTest, AMovedObjectTakesItsBodyAlongInItsOwnGroup) {
    stage::Object group = stage::group();
    group.setPosition(1000, 1000);
    stage::Object platform = square(0, 200), stone = square(0, 100);
    group.insert(platform);
    group.insert(stone);
    world.add(platform, {.isFixed = true});
    world.add(stone, {.friction = 1});
    Transition::to(platform, {.y = 500, .time = 2000});
    wait(4000);
    // Half the platform and half the stone, 45 each, lie between their centers: 500 - 90 = 410.
    // Both are positions within the group, so its own offset doesn't show.
    EXPECT_NEAR(stone.y(), 410, 3);  // it has come down with the platform
    platform.setX(600);
    wait(500);
    // Half a second of free fall is about 110 units, from 410 to 520.
    EXPECT_GT(stone.y(), 500);
    stone.setPosition(600, 100);
    wait(3000);
    EXPECT_NEAR(stone.y(), 410, 3);
    platform.remove();
    wait(1000);
    EXPECT_GT(stone.y(), 800);
}

TEST_F(PhysicsTest, ABoxLiesWhereItsObjectIsSeenWhateverItsAnchorAndScale) {
    world.addUnseen({0, 500}, {.shapes = {box(2000, 100)}, .isFixed = true});
    // The scale of 2 makes this 45-unit square as large as the others, and its anchor is now a
    // corner instead of the center. A body that ignored either one would come to rest elsewhere.
    stage::Object stone = square(0, 0, 45);
    stone.setAnchor(0, 0);
    stone.setScale(2);
    world.add(stone, {.canRotate = false});
    wait(3000);
    // The floor is 100 high around 500, so its upper side is at 450.
    EXPECT_NEAR(stone.bounds().yMax, 450, 3);
}

TEST_F(PhysicsTest, ContactsComeInPairsAlsoWhenTheOtherBodyGoes) {
    enum Way { leaves, isRemoved, objectIsRemoved, isFilteredOut };
    for (Way way : {leaves, isRemoved, objectIsRemoved, isFilteredOut}) {
        // Starting again replaces the world of the round before. Without gravity the visitor stays
        // where it is put.
        world.start({.gravity = {}, .unitsPerMetre = 90});
        // The two boxes meet at x = 50. The visitor reaches from 30 to 70 and so touches both,
        // which makes two contacts with the same body.
        Body sensor = world.addUnseen({0, 0}, {.shapes = {box(100, 100), box(100, 100, {100, 0})},
                                               .isFixed = true,
                                               .isSensor = true});
        stage::Object object = square(50, 0, 40);
        Body visitor = world.add(object, {});
        int inside = 0, most = 0;
        sensor.onContact([&](const Contact& contact) {
            EXPECT_TRUE(contact.other == visitor && contact.self == sensor);
            inside += contact.begins ? 1 : -1;
            most = std::max(most, inside);
        });
        wait(100);
        EXPECT_EQ(inside, 2);
        if (way == leaves) object.setX(1000);
        if (way == isRemoved) visitor.remove();
        if (way == objectIsRemoved) object.remove();
        if (way == isFilteredOut) visitor.setFilter({.mask = 0});
        wait(100);
        // Each contact that began must also end, whichever way the visitor goes. A listener that
        // counts would otherwise be wrong from then on.
        EXPECT_EQ(inside, 0) << way;
        EXPECT_EQ(most, 2);
    }
}

TEST_F(PhysicsTest, AContactTellsTheSpeedBeforeItAndHowHardItWas) {
    world.addUnseen({0, 500}, {.shapes = {box(2000, 100)}, .isFixed = true});
    Body stone = world.add(square(0, 0), {});
    double speed = 0, hardest = 0, last = 0;
    stone.onContact([&](const Contact& contact) { speed = contact.velocity.y; });
    stone.onImpact(
        [&](const Body&, double impulse) { hardest = std::max(hardest, last = impulse); });
    wait(3000);
    // The stone's center falls from 0 to 405, which is 4.5 m, and arrives at about 9.4 m/s.
    const double atGround = std::sqrt(2 * 9.8 * 4.5);  // meters a second, after a fall of 4.5 m
    // A contact's velocity is in stage units, so the speed is multiplied by 90. Impulses stay
    // metric and are not.
    EXPECT_NEAR(speed, atGround * 90, 20);
    EXPECT_NEAR(hardest, stone.mass() * atGround, 1);
    // At rest, each step of 1/60 s has to cancel the speed that gravity adds in that time.
    EXPECT_NEAR(last, stone.mass() * 9.8 / 60, 0.01);  // now it only rests there
}

TEST_F(PhysicsTest, AContactsListenerMayTearTheWorldDown) {
    world.addUnseen({0, 500}, {.shapes = {box(2000, 100)}, .isFixed = true});
    int calls = 0;
    // The three stones land together. The first listener stops the world, and the contacts of the
    // other two, though of the same moment, must no longer be reported.
    for (double x : {-200, 0, 200}) {
        Body stone = world.add(square(x, 0), {});
        stone.onContact(
            [&, other = world.add(square(x, -300), {})](const Contact& contact) mutable {
                // Removes a body that isn't part of the contact, then the world, then the body
                // whose listener is running. The last removal finds it already gone.
                ++calls;
                other.remove();
                world.stop();
                Body(contact.self).remove();
            });
    }
    wait(3000);
    EXPECT_EQ(calls, 1);
}

// Forces are in newtons, and densities in kilograms per square meter.
TEST_F(PhysicsTest, AMotorReachesItsSpeedAsFastAsItsTorqueAllows) {
    Body wheel = wheelAt(0);  // with a radius of one meter
    EXPECT_NEAR(wheel.mass(), std::numbers::pi, 0.01);
    axle(wheel, {.motor = Motor{.speed = 150, .maxTorque = 1}});
    wait(500);
    // A disc's inertia is half its mass times its radius squared, and the radius is 1 here. A
    // torque of 1 for half a second gives 0.5 / 1.57 = 0.32 radians a second, or about 18 degrees.
    const double inertia = wheel.mass() / 2;
    EXPECT_NEAR(wheel.angularVelocity(), 0.5 / inertia * 180 / std::numbers::pi, 1);
    wait(10000);
    // The motor needs some four seconds to get to 150 and must then hold that speed without
    // passing it.
    EXPECT_NEAR(wheel.angularVelocity(), 150, 0.1);
}

TEST_F(PhysicsTest, ATouchPullsABodyUpOnlyIfItIsStrongerThanItsWeight) {
    for (double strength : {0.9, 3.0}) {
        stage::Object object = square(0, 0);
        Body stone = world.add(object, {});
        // The pull may use 0.9 or 3 times the stone's weight. The weaker one can't keep it from
        // falling, the stronger one carries it to the target.
        Joint pull = world.touch(stone, {0, 0}, {.maxForce = strength * 9.8 * stone.mass()});
        pull.setTarget({300, -200});
        wait(5000);
        if (strength < 1) {
            EXPECT_GT(object.y(), 300);
        } else {
            EXPECT_NEAR(object.x(), 300, 1);
            // The weight still drags at the stone while it hangs, so its height is allowed more
            // deviation than its x.
            EXPECT_NEAR(object.y(), -200, 5);
            pull.remove();
            wait(500);
            EXPECT_GT(object.y(), -100);
        }
    }
}

TEST_F(PhysicsTest, RopesLimitsAndWeldsHold) {
    Body nail = world.addUnseen({0, 0}, {.shapes = {Circle{1}}, .isFixed = true});
    stage::Object hanging = square(0, 0, 20);
    // The square starts at the nail itself and falls until the rope is taut, 200 units below.
    world.rope(nail, world.add(hanging, {}), 200);

    stage::Object beam = stage::rectangle(500, 0, 200, 10);
    // Held at its left end, the beam swings down clockwise, which counts as positive, until it
    // meets the upper limit.
    world.pivot(world.addUnseen({400, 0}, {.shapes = {Circle{1}}, .isFixed = true}),
                world.add(beam, {}), {400, 0}, {.limits = Limits{-25, 25}});

    stage::Object welded = stage::rectangle(900, 0, 200, 10);
    world.weld(world.addUnseen({800, 0}, {.shapes = {Circle{1}}, .isFixed = true}),
               world.add(welded, {}), {800, 0});
    wait(5000);
    EXPECT_NEAR(hanging.y(), 200, 2);
    EXPECT_NEAR(beam.rotation(), 25, 1);
    EXPECT_NEAR(welded.rotation(), 0, 1);
}

TEST_F(PhysicsTest, GearsTurnAgainstEachOtherAndEndInAnyOrder) {
    // Each round removes a different part first: a pivot, an axle's pin, a wheel, a gear, or the
    // whole world. The sanitizers of the "check" build notice what is used after it's gone.
    for (int first = 0; first < 6; ++first) {
        world.start({.gravity = {0, 9.8}, .unitsPerMetre = 90});
        Body wheels[] = {wheelAt(0), wheelAt(180), wheelAt(360)};
        Body pins[3];
        Joint pivots[3];
        for (int i = 0; i < 3; ++i) {
            pins[i] =
                world.addUnseen(wheels[i].position(), {.shapes = {Circle{1}}, .isFixed = true});
            Pivot pivot;
            // Only the first wheel is driven. The others turn through the gears alone, and each
            // gear reverses the direction.
            if (i == 0) pivot.motor = Motor{150, 5000};
            pivots[i] = world.pivot(pins[i], wheels[i], wheels[i].position(), pivot);
        }
        Joint gears[] = {world.gear(pivots[0], pivots[1]), world.gear(pivots[1], pivots[2])};
        wait(1000);
        EXPECT_NEAR(wheels[1].angularVelocity(), -150, 1);
        EXPECT_NEAR(wheels[2].angularVelocity(), 150, 1);
        if (first == 0) pivots[1].remove();
        if (first == 1) pins[1].remove();
        if (first == 2) wheels[1].remove();
        if (first == 3) pivots[0].remove();
        if (first == 4) gears[1].remove();
        if (first == 5) world.stop();
        wait(100);
        // A gear ends with either of its pivots, and a pivot with either of its bodies. The middle
        // wheel's parts belong to both gears, so losing one ends both. Without the first pivot the
        // second gear stays, and without the second gear the first one stays.
        EXPECT_EQ(gears[0].exists(), first == 4) << first;
        EXPECT_EQ(gears[1].exists(), first == 3) << first;
        // Some of these are already gone by now. Removing them again must do nothing, and the
        // steps after it must still run.
        gears[0].remove();
        pivots[1].remove();
        wait(100);
    }
}

TEST_F(PhysicsTest, ABodyMadeAnewOrFilteredAnewGoesOn) {
    Body floor = world.addUnseen({0, 500}, {.shapes = {box(2000, 100)}, .isFixed = true});
    stage::Object stone = square(0, 300);
    Body body = world.add(stone, {});
    wait(2000);
    // The floor's upper side at 450 less half the stone's size is 405.
    EXPECT_NEAR(stone.y(), 405, 3);  // at rest, and asleep
    body.setAngularVelocity(90);
    // The stone sleeps on the floor. Its new filter must wake it and end the contact, so that it
    // falls through, and must keep the spin it has just been given.
    body.setFilter({.mask = 0});
    wait(500);
    EXPECT_GT(stone.y(), 500);
    EXPECT_NEAR(body.angularVelocity(), 90, 1);

    body.remove();
    const double there = stone.y();
    wait(500);
    // Without a body, the object stays where the body left it and can be given a new one.
    EXPECT_EQ(stone.y(), there);
    stone.setPosition(0, 300);
    stone.setRotation(0);
    body = world.add(stone, {});
    wait(2000);
    EXPECT_NEAR(stone.y(), 405, 3);
    world.setGravity({0, -9.8});  // wakes it
    wait(500);
    EXPECT_LT(stone.y(), 350);
}

TEST_F(PhysicsTest, OutlinesLieWhereTheirShapesAre) {
    struct Case {
        Shape shape;
        double width, height;  // of the outline
    };
    // A quarter turn takes the shape's offset from 100 below the object's center to 100 left of
    // it, so both outlines center on 200, 200. The box's 60 by 20 becomes 20 wide and 60 high, and
    // the circle is 40 each way.
    for (const auto& [shape, width, height] :
         {Case{box(60, 20, {0, 100}), 20, 60}, {Circle{20, {0, 100}}, 40, 40}}) {
        stage::Object board = square(300, 200);
        board.setRotation(90);
        world.add(board, {.shapes = {shape}, .isFixed = true});
        const std::vector<std::vector<Point>> outlines = world.outlines();
        ASSERT_EQ(outlines.size(), 1u);
        const auto [left, right] = std::ranges::minmax(outlines[0], {}, &Point::x);
        const auto [top, bottom] = std::ranges::minmax(outlines[0], {}, &Point::y);
        EXPECT_NEAR(left.x, 200 - width / 2, 0.1);
        EXPECT_NEAR(right.x, 200 + width / 2, 0.1);
        EXPECT_NEAR(top.y, 200 - height / 2, 0.1);
        EXPECT_NEAR(bottom.y, 200 + height / 2, 0.1);
        // The world must have dropped this board's body before the next round, which expects a
        // single outline.
        board.remove();
        wait(100);
    }
}

TEST_F(PhysicsTest, DeadHandlesAreHarmless) {
    Body nobody, stopped = world.add(square(0, 0), {}), other = world.add(square(90, 0), {});
    Joint joint = world.weld(stopped, other, {});
    // A body can't be joined to itself, and a gear needs two pivots, not one weld twice. Both
    // calls return a dead handle.
    EXPECT_FALSE(world.pivot(stopped, stopped, {}).exists());
    EXPECT_FALSE(world.gear(joint, joint).exists());
    world.stop();
    // One handle never had a body, and the other outlived its world. Both must behave alike:
    // changes do nothing, and the mass reads 0.
    for (Body body : {nobody, stopped}) {
        body.setFilter({});
        body.applyImpulse({1, 1}, {});
        body.onContact([](const Contact&) {});
        EXPECT_EQ(body.mass(), 0);
        body.remove();
    }
    joint.setTarget({});
    joint.remove();
    EXPECT_FALSE(joint.exists());
    EXPECT_FALSE(world.add(square(0, 0), {}).exists());  // it hasn't been started again
    world.setGravity({});
    world.start({});
    // Starting the world again doesn't bring old handles back to life.
    EXPECT_FALSE(world.weld(stopped, nobody, {}).exists());
}

TEST_F(PhysicsTest, APolygonThatTheEngineWouldChangeIsRefused) {
    // The first has nine corners, all in one place, the second has no area, and the third bends
    // inwards at 5, 4, which lies within the triangle of the other three points.
    const Polygon nine(9, Point{1, 1}), line = {{0, 0}, {10, 0}},
                                        dented = {{0, 0}, {10, 0}, {5, 4}, {5, 10}};
    for (const Polygon& polygon : {nine, line, dented}) {
        EXPECT_THROW(world.add(square(0, 0), {.shapes = {polygon}}), std::invalid_argument);
    }
    // The refused shapes may leave nothing behind that would trouble the world's next steps.
    wait(100);
}

}  // namespace
