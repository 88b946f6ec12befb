// Emitters throw out particles on time, and cause a redraw only when something is seen to move.
#include "platform/PlatformTest.h"
#include "platform/particles/Emitter.h"
#include "platform/stage/Tree.h"

namespace {

using particles::Emitter;

// Times are in milliseconds, so each speck lives for one second.
const particles::Kind speck{.width = 10, .height = 10, .velocityStart = 100, .lifeTime = 1000};

class ParticlesTest : public PlatformTest {
  protected:
    Emitter running(const particles::Source& source) {
        writePicture(home.path / "packaged/speck.png", 4, 4, [](int, int) { return stage::white; });
        // The picture can be opened only after it has been written to the temporary home, so it is
        // added to a copy of the source here.
        particles::Source shown = source;
        shown.kind.pictures = {stage::openPicture("speck.png", storage::resources)};
        Emitter emitter({shown});
        emitter.start();
        return emitter;
    }
};

TEST_F(ParticlesTest, TheyComeAndGoInTheirTime) {
    // Twenty a second, each living for one second, keep about 20 alive. One more or less depends
    // on where a frame falls.
    Emitter emitter = running({speck, 20});
    wait(3000);
    EXPECT_NEAR(emitter.particleCount(), 20, 1);
    emitter.pause();
    // Three lifetimes pass. A pause that only stopped new particles would leave none.
    wait(3000);
    EXPECT_NEAR(emitter.particleCount(), 20, 1);
    emitter.start();
    application::suspend();
    wait(3000);
    application::resume();
    EXPECT_NEAR(emitter.particleCount(), 20, 1);
    emitter.stop();
    // After stop() the living ones age on without successors. Half a lifetime later half of them
    // are left, and after 1100 ms none.
    wait(500);
    EXPECT_NEAR(emitter.particleCount(), 10, 1);
    wait(600);
    EXPECT_EQ(emitter.particleCount(), 0);
    emitter.object().remove();
    emitter.start();
    EXPECT_FALSE(emitter.isActive());
}

TEST_F(ParticlesTest, ABurstStartsAnewUnlessItComesOnce) {
    // Fifty a second for 200 ms make 10 particles. The repeated burst waits 1800 ms before each
    // round, so it is empty at 250 ms and has 10 at 2250 ms, born between 1800 and 2000. The
    // single one starts at once and is over for good by 1200 ms.
    Emitter repeated = running({speck, 50, 200, 1800}), single = running({speck, 50, 200, 0, true});
    wait(250);
    EXPECT_EQ(repeated.particleCount(), 0);
    EXPECT_NEAR(single.particleCount(), 10, 1);
    for (int burst = 0; burst < 3; ++burst) {
        wait(2000);
        EXPECT_NEAR(repeated.particleCount(), 10, 1);
        EXPECT_EQ(single.particleCount(), 0);
    }
}

// Wind that one emitter sets also drives another one's particles if they fly where it blows.
TEST_F(ParticlesTest, WindDrivesWhatFliesInItsPlaceOnTheScreen) {
    particles::Kind still = speck;
    still.velocityStart = 0;
    Emitter inside = running({still, 20}), outside = running({still, 20});
    inside.object().setPosition(300, 300);
    outside.object().setPosition(900, 300);
    // The wind's centre is where the other emitter stands, given in the stage's coordinates.
    // Particles count from their own emitter, hence the 0 expected for the one at 900.
    outside.setWind({.x = 300, .y = 300, .radius = 50, .strength = 10, .rotation = 90});
    // Less than a lifetime, so the first particle is still there to be looked at.
    wait(900);
    const auto way = [](const Emitter& emitter) {
        return stage::Node::of(emitter.object())->swarm->sprites.front().x;
    };
    EXPECT_GT(way(inside), 10);
    EXPECT_EQ(way(outside), 0);
}

TEST_F(ParticlesTest, OnlyWhatIsSeenToMoveIsDrawnAnew) {
    particles::Kind still = speck;
    still.velocityStart = 0;
    still.lifeTime = 1e6;
    // The resting emitter throws out 50 specks within 50 ms and then has nothing left that moves
    // or dies while the test runs.
    Emitter fast = running({speck, 20}), resting = running({still, 1000, 50, 0, true});
    wait(1000);
    auto asksForDrawing = [&](const Emitter& emitter) {
        // Forgets the changes up to now, so that only those of the next 200 ms count.
        stage::Tree::takeChange();
        stage::Node::of(emitter.object())->swarm->wasDrawn = true;  // as the renderer does
        wait(200);
        return stage::Tree::takeChange();
    };
    // The fast one moves during this check, too, but it hasn't been marked as drawn and so asks
    // for nothing.
    EXPECT_FALSE(asksForDrawing(resting));
    EXPECT_TRUE(asksForDrawing(fast));
    wait(200);
    EXPECT_FALSE(stage::Tree::takeChange()) << "it wasn't drawn again, so something covers it";
}

}  // namespace
