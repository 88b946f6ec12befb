// How long a player waits from a tap to the next picture: Taps [EVERY SO MANY ROOMS ONE]
//
// Every way out of the rooms is taken while nothing is decoded yet, and again after the player has
// looked around for a moment. Drawing is included; where the machine has no graphics card, other
// threads do it in software, so the event thread's own work is shown apart. Beside it stands what
// decoding the same picture alone takes.
#include <GLES2/gl2.h>
#include <SDL_image.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <string>
#include <thread>
#include <vector>

#include "PastTheWalls.h"
#include "ProjectFolder.h"
#include "WholeGame.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "platform/Application.h"
#include "platform/stage/Stage.h"

namespace {

using Clock = std::chrono::steady_clock;

double since(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

double ownTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

struct Wait {
    double all, own;
    int view;
};

Wait show(int view) {
    const auto start = Clock::now();
    const double before = ownTime();
    tarnvel.views->viewSet(view);
    tarnvel.frame->displayImages();
    application::frame();
    glFinish();
    return {since(start), ownTime() - before, view};
}

// Real time, in which other threads may work.
void lookAround(int frames) {
    for (int i = 0; i < frames; ++i) {
        application::frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(16));
    }
}

void print(const char* what, std::vector<Wait> waits, double Wait::*part) {
    std::ranges::sort(waits, {}, part);
    const auto at = [&](double share) {
        return waits[static_cast<size_t>(share * static_cast<double>(waits.size() - 1))];
    };
    std::printf("%-20s half of them %5.1f ms, nine in ten %5.1f, the slowest %5.1f (view %d)\n",
                what, at(0.5).*part, at(0.9).*part, at(1).*part, at(1).view);
}

}  // namespace

int main(int count, char** arguments) {
    const int step = count > 1 ? std::atoi(arguments[1]) : 10;  // every so many rooms one
    const std::filesystem::path resources = projectFolder + std::string("/build/resources");
    auto house = openWholeGame();
    if (!house) return EXIT_FAILURE;
    passSplashAndWalls();
    application::advance(1000);
    std::vector<Wait> cold, ready, decoding;
    int number = 0;
    for (const auto& [id, room] : allRooms()) {
        if (number++ % step != 0) continue;
        for (int next : waysOut(room)) {
            if (findRoom(next) == nullptr) continue;
            show(id);
            stage::forgetPictures(storage::resources);
            cold.push_back(show(next));
            show(id);
            lookAround(12);
            ready.push_back(show(next));

            const auto start = Clock::now();
            SDL_FreeSurface(IMG_Load((resources / pictureOf(*findRoom(next)).path()).c_str()));
            decoding.push_back({since(start), 0, next});
        }
    }
    print("cold", cold, &Wait::all);
    print("  its own work", cold, &Wait::own);
    print("ready", ready, &Wait::all);
    print("  its own work", ready, &Wait::own);
    print("bare decoding", decoding, &Wait::all);
    house.reset();
    application::stop();
}
