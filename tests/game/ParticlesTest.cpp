// Which particle effects play where the player stands.
#include <gtest/gtest.h>

#include "game/GameTest.h"
#include "kvoCustomCode/ParticleSetup.h"
#include "main/ambience/Particles.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Sanctuary.h"
#include "platform/stage/Stage.h"

namespace {

// Moves the player between views, sets story flags and then looks at which emitters exist and
// which of them are active. Setting a flag or a view is not enough in these tests: standAt calls
// loadAndDisplay afterwards, which brings the effects in line with both. One-off effects are
// started through SingleShot and followed as children of a stage group. The weather is checked by
// counting the sound channels that play.
class ParticlesInRooms : public GameTest {
  protected:
    void standAt(int view) {
        tarnvel.views->viewSet(view);
        particles().loadAndDisplay();
    }
    static Particles& particles() { return *tarnvel.particles; }
    // False can mean two things: no emitter has this key, or there is one and it is not active.
    static bool isActive(const std::string& key) {
        const EffectGroup* effect = particles().particleRadiance.GetEmitter(key);
        return effect && effect->isActive();
    }
    static void set(BoolFlag flag, bool value = true) { tarnvel.flags->set(flag, value); }
    // Counts in the whole log, which may hold errors from earlier on, so callers compare the
    // number before and after a step.
    static size_t errors() {
        const std::string& log = tarnvel.reports->debugMessages;
        size_t count = 0;
        for (size_t at = log.find("ERROR: "); at != std::string::npos;
             at = log.find("ERROR: ", at + 1)) {
            ++count;
        }
        return count;
    }
};

TEST_F(ParticlesInRooms, EveryEffectOfTheGameIsThere) {
    const size_t before = errors();
    for (const char* type :
         {"rad_spark_short", "rad_pourLiquid", "rad_explosion", "rad_introBombDust", "rad_smoke"}) {
        particles().SingleShot({.type = type}, 1000);
    }
    // Meets the conditions of one row after another, then stands in the row's first view, or in
    // 3994 if it lists none. Flags are not cleared between rows, so later rows run with those of
    // the earlier ones still set.
    for (const ParticleRow& row : particleFXConfigs()) {
        for (const auto& needed : {row.forceStartFlag, row.playIfThisFlagTrue}) {
            if (needed) tarnvel.flags->setValue(*needed, true);
        }
        for (FlagId needed : row.flagList) tarnvel.flags->setValue(needed, true);
        standAt(row.viewList.empty() ? 3994 : row.viewList[0]);
    }
    EXPECT_EQ(errors(), before);
    EXPECT_EQ(particles().particleRadiance.GetEmitterCount(), 8u)
        << "the opening room shares its dust";
}

TEST_F(ParticlesInRooms, SmokePersistsUntilItsStopFlag) {
    standAt(3994);
    set(flag::sterileElectric1Off);
    standAt(3994);
    const std::string smoke = "rad_smoke_0";
    EXPECT_TRUE(isActive(smoke)) << "it gets under way before it is seen";
    wait(3100);
    // The same smoke has gone quiet in view 3994 but plays in 4343, so being active depends on the
    // view and not on the flag alone.
    EXPECT_FALSE(isActive(smoke));
    standAt(4343);
    EXPECT_TRUE(isActive(smoke));
    set(flag::sterileElectric1Off, false);
    set(flag::sterileElectric2Off);
    standAt(4343);
    EXPECT_EQ(particles().particleRadiance.GetEmitterCount(), 4u) << "two boxes, in two views";
    set(flag::lightsTurnedOff);
    standAt(4343);
    EXPECT_EQ(particles().particleRadiance.GetEmitterCount(), 0u);
}

TEST_F(ParticlesInRooms, OneKindOfDustTakesThePlaceOfTheOther) {
    set(flag::doNormalDustParticle);
    standAt(5614);
    EXPECT_TRUE(isActive("rad_dustGlobal"));
    set(flag::doNormalDustParticle, false);
    set(flag::doDarkDustParticle);
    standAt(5614);
    EXPECT_TRUE(isActive("rad_dustGlobal")) << "this room has its own";
    standAt(3994);
    EXPECT_FALSE(isActive("rad_dustGlobal"));
    EXPECT_TRUE(isActive("rad_darkDustGlobal"));
    // removeAll clears what plays but not the flag, so the next standAt brings the dark dust back.
    particles().removeAll();
    EXPECT_FALSE(isActive("rad_darkDustGlobal"));
    standAt(3994);
    EXPECT_TRUE(isActive("rad_darkDustGlobal"));
}

TEST_F(ParticlesInRooms, AOneOffEndsByItselfOrWithItsGroup) {
    standAt(3994);
    stage::Object scene = stage::group();
    particles().SingleShot({.type = "rad_explosion"}, 1000, scene);
    EXPECT_EQ(scene.childCount(), 1);
    // The two waits bracket the end: the child is still there after 1900 ms and gone after 2100
    // ms.
    wait(1900);
    EXPECT_EQ(scene.childCount(), 1);
    wait(200);
    EXPECT_EQ(scene.childCount(), 0);

    const size_t before = errors();
    particles().SingleShot({.type = "rad_unknown"}, 1000);
    // The second call with the same unknown type must add nothing to the log: the count rises by
    // one, not two.
    particles().SingleShot({.type = "rad_unknown"}, 1000);
    EXPECT_EQ(errors(), before + 1);
    tarnvel.switches->useRadianceParticles = false;
    particles().SingleShot({.type = "rad_explosion"}, 1000, scene);
    EXPECT_EQ(scene.childCount(), 0);
    tarnvel.switches->useRadianceParticles = true;
    // With its group removed, the effect must not fall back to the stage root, so the root's child
    // count has to stay the same.
    scene.remove();
    const int onStage = stage::root().childCount();
    particles().SingleShot({.type = "rad_explosion"}, 1000, scene);  // of a scene that was skipped
    EXPECT_EQ(stage::root().childCount(), onStage);
}

TEST_F(ParticlesInRooms, TheWeatherIsHeardWhereItIsSeen) {
    // Has two rows of its own in place of the game's table, so that other effects can't add to the
    // channels counted. The weather is changed through particles(), and this object has to follow
    // it.
    Particles own(
        {{.type = "masterweather", .viewList = {3994}}, {.type = "electric", .viewList = {3998}}});
    auto stand = [&](int view) {
        tarnvel.views->viewSet(view);
        own.loadAndDisplay();
        // The sounds get time to start or stop after the change of view before the channels are
        // counted.
        wait(600);
        int playing = 0;
        for (sound::Channel channel = sound::reserved() + 1; channel < 20; ++channel) {
            playing += sound::isPlaying(channel);
        }
        return playing;
    };
    EXPECT_EQ(stand(3994), 0);
    particles().weatherChangetoRainning();
    EXPECT_EQ(stand(3994), 1);
    particles().weatherChangetoSnowing();
    EXPECT_EQ(stand(3994), 1);
    EXPECT_EQ(stand(3999), 0);
    EXPECT_EQ(stand(3998), 1) << "an effect without a flag plays";
    particles().weatherOff();
    EXPECT_EQ(stand(3994), 0);
    particles().weatherOn();
    // Switching the weather off and on keeps the last kind chosen, here snow and not the earlier
    // rain.
    EXPECT_EQ(particles().weatherCurrent(), "snowing");
}

}  // namespace
