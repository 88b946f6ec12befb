// The blast, on which the whole story stands, is the loudest moment of the game, and nowhere do so
// many sounds meet that the sound card cuts them off.
#include <algorithm>
#include <cmath>

#include "game/GameTest.h"
#include "game/Scenes.h"
#include "main/core/Frame.h"
#include "main/views/Twins.h"
#include "platform/sound/Recording.h"

namespace {

class LoudnessTest : public GameTest, public testing::WithParamInterface<PlayedScene> {};

TEST_P(LoudnessTest, NothingIsCutOffAndOnlyTheBlastIsLoudest) {
    constexpr double moment = 400, longest = 300000, loudestScare = 0.28;
    startAgain(Build{});
    resume();
    tarnvel.views->viewSet(asShipped(GetParam().view));
    tarnvel.frame->displayImages();
    sound::Recording recording;
    GetParam().start();
    double peak = 0, loudest = 0;
    for (double time = 0; time < longest && !tarnvel.frame->onTop.empty(); time += moment) {
        wait(moment);
        const std::vector<float> samples = recording.take();
        double sum = 0;
        for (const float sample : samples) {
            peak = std::max(peak, std::abs(static_cast<double>(sample)));
            sum += sample * sample;
        }
        loudest = std::max(loudest, std::sqrt(sum / static_cast<double>(samples.size())));
    }
    EXPECT_LE(peak, 1);
    const bool isTheBlast = GetParam().name == std::string("Bomb");
    EXPECT_EQ(loudest > loudestScare, isTheBlast) << loudest;
}

INSTANTIATE_TEST_SUITE_P(Of, LoudnessTest, testing::ValuesIn(playedScenes),
                         [](const auto& test) { return std::string(test.param.name); });

}  // namespace
