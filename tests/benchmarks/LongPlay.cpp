// How much memory the program takes in long play, when every room of the house is shown again and
// again: LongPlay [ROUNDS]
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "PassConsent.h"
#include "WholeGame.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/views/Rooms.h"
#include "platform/Application.h"

namespace {

// Linux counts in pages here, and the second number is what currently lies in RAM: 25600 pages of
// 4096 bytes give 100 MB. If the file can't be read, the result is 0.
double megabytes() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

}  // namespace

int main(int count, char** arguments) {
    auto house = openWholeGame();
    if (!house) return EXIT_FAILURE;
    passSplashAndConsent();
    application::advance(1000);
    std::printf("in the menu: %.0f MB\n", megabytes());
    // Something that isn't a number counts as 0 rounds, which leaves only the line about the menu.
    const int rounds = count > 1 ? std::atoi(arguments[1]) : 2;
    // The count of rooms shown runs on through all rounds, so the reports stay 100 rooms apart.
    for (int round = 0, shown = 0; round < rounds; ++round) {
        for (const auto& [id, room] : allRooms()) {
            tarnvel.views->viewSet(id);
            tarnvel.frame->displayImages();
            application::advance(100);
            if (++shown % 100 == 0) std::printf("after %d rooms: %.0f MB\n", shown, megabytes());
        }
    }
    // The game has to go before the platform beneath it stops.
    house.reset();
    application::stop();
}
