// The blast, on which the whole story rests, is the loudest moment of the game, and nowhere do so
// many sounds meet that the sound card clips them.
#include <algorithm>
#include <cmath>

#include "game/GameTest.h"
#include "game/Scenes.h"
#include "platform/sound/Recording.h"

namespace {

// Plays each scene to its end, records its sound and measures it in blocks, keeping the highest
// sample and the loudest block. Scenes that depend on chance are played with up to eight different
// chances.
class LoudnessTest : public GameTest, public testing::WithParamInterface<PlayedScene> {};

TEST_P(LoudnessTest, NothingIsCutOffAndOnlyTheBlastIsLoudest) {
    constexpr double loudestScare = 0.28;
    constexpr size_t moment = 2 * sound::Recording::rate * 4 / 10;  // samples
    const bool isTheBlast = GetParam().name == "csBomb";
    for (unsigned chance = 1; chance <= 8; ++chance) {
        SCOPED_TRACE("chance " + std::to_string(chance));
        startNewGame(chance);
        sound::Recording recording;
        double peak = 0, loudest = 0;
        std::vector<float> samples;
        GetParam().playToItsEnd([&] {
            for (const float sample : recording.take()) samples.push_back(sample);
            // Samples gather until a block is full. A shorter rest at the end isn't measured.
            if (samples.size() < moment) return;
            double sum = 0;
            for (const float sample : samples) {
                peak = std::max(peak, std::abs(static_cast<double>(sample)));
                sum += sample * sample;
            }
            // The loudness of a block is its root mean square: samples of 0.3 and -0.3 give 0.3.
            loudest = std::max(loudest, std::sqrt(sum / static_cast<double>(samples.size())));
            samples.clear();
        });
        EXPECT_LE(peak, 1);
        // Works both ways: the blast has to exceed the limit, and other scenes must not.
        EXPECT_EQ(loudest > loudestScare, isTheBlast) << loudest;
        // A scene that didn't use chance would sound the same again.
        if (!hasDependedOn(chance)) break;
    }
}

INSTANTIATE_TEST_SUITE_P(Of, LoudnessTest, testing::ValuesIn(PlayedScene::scenes()),
                         [](const auto& test) { return test.param.name; });

}  // namespace
