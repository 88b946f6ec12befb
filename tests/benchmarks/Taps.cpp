// How long a player waits from a tap to the next picture, through the whole story:
//
//     Taps [N] [VIEW...]
//
// Takes every Nth step, and if views are given, only the steps from these. Each is taken in the
// state in which the story takes it, after the player has looked around for a moment. Drawing is
// included, also where the machine has no graphics card; the save that ends the tap is listed
// beside it. Needs a machine with nothing else to do, and the steps that this writes down:
// `game-tests --gtest_filter='*WholeStory*AsShipped'`
#include <GLES2/gl2.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <set>
#include <thread>
#include <vector>

#include "StorySteps.h"
#include "WholeGame.h"
#include "main/core/Frame.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/interface/Notes.h"
#include "main/views/CurrentRoom.h"
#include "platform/Application.h"
#include "platform/input/Dispatch.h"
#include "platform/time/Events.h"

namespace {

using Clock = std::chrono::steady_clock;
constexpr double frameTime = 1000.0 / 60;

double since(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

struct Wait {
    double picture, save;
    int step, from, to;  // views
};

// A tenth of a second, in which other threads may work. Nobody taps again sooner.
void lookAround() {
    for (int i = 0; i < 12; ++i) {
        application::frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(8));
    }
}

// Puts the game into this state, with nothing left over from the last step.
void stand(const story::Json& state) {
    tarnvel.frame->endWhatIsOnTop();
    tarnvel.room->forgetPendingActions();
    tarnvel.notes->deleteNotes("*");
    tarnvel.texts->message.clear();
    story::restore(state);
    tarnvel.frame->redrawSilently();
}

Clock::time_point drawn;  // when the last frame was drawn; the save comes next

Wait tap(const story::StepReader& step, int number) {
    const int from = tarnvel.views->viewGet();
    const auto start = Clock::now();
    input::finger(TouchPhase::began, 1, step.x, step.y);
    input::finger(TouchPhase::ended, 1, step.x, step.y);
    application::frame();
    const double all = since(start), save = since(drawn);
    return {all - save, save, number, from, tarnvel.views->viewGet()};
}

void print(const char* what, std::vector<Wait> waits, double Wait::*part) {
    std::ranges::sort(waits, {}, part);
    const auto at = [&](double share) {
        return waits[static_cast<size_t>(share * static_cast<double>(waits.size() - 1))].*part;
    };
    std::printf(
        "%-12s half of them %5.1f ms, nine in ten %5.1f, 99 in 100 %5.1f, the slowest %5.1f\n",
        what, at(0.5), at(0.9), at(0.99), at(1));
}

}  // namespace

int main(int count, char** arguments) {
    const int every = count > 1 ? std::atoi(arguments[1]) : 1;
    std::set<int> views;
    for (int i = 2; i < count; ++i) views.insert(std::atoi(arguments[i]));
    Subscription listener;
    auto house = openWholeGame({}, [&] {  // must hear it before the game, which then saves
        listener = Events::listen(Events::drawn, [](const Event&) {
            glFinish();
            drawn = Clock::now();
        });
    });
    if (!house) return EXIT_FAILURE;
    goOnPlaying();
    std::vector<Wait> waits;
    story::StepReader step;
    for (int number = 1; step.next(); ++number) {
        const bool isWanted = views.empty() || views.contains(step.before["_view"].get<int>());
        if (number % every != 0 || !isWanted) continue;
        stand(step.before);
        lookAround();
        waits.push_back(tap(step, number));
    }
    house.reset();
    application::stop();
    if (waits.empty()) {
        std::puts(
            "No steps are noted there. This notes them:\n"
            "build/play/game-tests --gtest_filter='*WholeStory*AsShipped'");
        return EXIT_FAILURE;
    }

    print("the picture", waits, &Wait::picture);
    print("the save", waits, &Wait::save);
    std::ranges::sort(waits, std::greater(), &Wait::picture);
    const auto slow =
        std::ranges::count_if(waits, [](const Wait& wait) { return wait.picture > frameTime; });
    for (size_t i = 0; i < std::min<size_t>(waits.size(), std::max<size_t>(slow, 10)); ++i) {
        const Wait& wait = waits[i];
        std::printf("%5.1f ms from %d to %d, step %d\n", wait.picture, wait.from, wait.to,
                    wait.step);
    }
    std::printf("%td of %zu steps take longer than a frame\n", slow, waits.size());
}
