// Makes the game's pictures and sounds:
//
//     make-resources FOLDER [PART OF A PATH]   all, or those with this in their path
//     make-resources FOLDER --beginning        what the player needs to begin
//     make-resources FOLDER --ask              waits while another process makes those
//     make-resources FOLDER --for-game         all, while the game runs; waits if the disk is full
//
// The rest is made while the game runs, in the order in which the player can reach it.
#include <malloc.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <iostream>
#include <iterator>
#include <limits>
#include <map>
#include <optional>
#include <tuple>
#include <utility>
#include <vector>

#include "Workshop.h"
#include "main/core/Flags.h"
#include "main/core/SaveFile.h"
#include "main/flags/Engine.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"
#include "pictures/devices/Devices.h"
#include "pictures/interface/Interface.h"
#include "pictures/particles/Particles.h"
#include "pictures/puzzles/Puzzles.h"
#include "pictures/rooms/RoomPictures.h"
#include "pictures/scenes/Scenes.h"
#include "platform/storage/Pending.h"
#include "platform/storage/Places.h"
#include "server/DefaultCarousel.h"
#include "sounds/Sounds.h"

namespace {

// The view in which the saved game stands, if there is one.
std::optional<int> savedView() {
    SaveFile::Rows rows;
    if (!SaveFile::peek(rows) || !rows.contains("_view")) return {};
    return std::atoi(rows["_view"].text.value_or("").c_str());
}

// For each room that can be reached from the view, how many taps it takes.
std::map<int, int> distancesFrom(int view) {
    std::map<int, int> distances{{view, 0}};
    std::vector<int> reached{view};
    for (size_t i = 0; i < reached.size(); ++i) {
        const RoomData* room = findRoom(reached[i]);
        if (!room) continue;
        for (const int target : waysOut(*room)) {
            if (distances.try_emplace(target, distances[room->id] + 1).second) {
                reached.push_back(target);
            }
        }
    }
    return distances;
}

// What must be there before the game opens: title, menu, the first scene and the first puzzle. Of
// the rooms it needs the player's own and those one tap away.
bool isForTheBeginning(const Job& job) {
    for (const char* later : {"tarnvel/items/", "tarnvel/hints/"})
        if (job.path.starts_with(later)) return false;
    for (const char* early : {"tarnvel", "licences/", "kvoCustomCode/Particles/", "/images/Gears/",
                              "music/menu", "openingSequence_", "Footstep_"})
        if (job.path.find(early) != std::string::npos) return true;
    return false;
}
constexpr int tapsForTheBeginning = 1;

bool isMusic(const Job& job) { return job.path.starts_with("gameaudio/music/"); }
// Items and puzzles are small, and the game waits for each when it needs it.
bool isThing(const Job& job) {
    return job.path.find("/items/") != std::string::npos ||
           job.path.find("/Puzzles/") != std::string::npos;
}

void moveJobs(Jobs& from, Jobs& to, const std::function<bool(const Job&)>& which) {
    std::ranges::copy_if(from, std::back_inserter(to), which);
    std::erase_if(from, which);
}

// First what the beginning needs, then, unless `onlyBeginning`, the rest in the order in which
// players reach it.
Jobs inOrder(bool onlyBeginning) {
    Jobs all, jobs;
    addInterface(all);
    addDevices(all);
    addParticles(all);
    addLicences(all);
    addDefaultCarousel(all);
    addSounds(all);
    addScenes(all);
    addPuzzles(all);
    addItemPictures(all);
    moveJobs(all, jobs, isForTheBeginning);

    // Nearest rooms first, twins next to their originals.
    const int start = static_cast<int>(std::get<double>(Flags::info(flag::_view).start));
    const std::map<int, int> distances = distancesFrom(savedView().value_or(start));
    auto distance = [&](const RoomData* room) {
        const auto found = distances.find(room->id);
        return found == distances.end() ? std::numeric_limits<int>::max() : found->second;
    };
    std::vector<const RoomData*> rooms;
    for (const auto& [id, room] : allRooms()) rooms.push_back(&room);
    std::ranges::stable_sort(rooms, {}, [&](const RoomData* room) {
        return std::tuple(distance(room), !room->isPackaged, originalOf(room->id));
    });
    size_t next = 0;
    for (; distance(rooms[next]) <= tapsForTheBeginning; ++next)
        addRoomPictures(jobs, *rooms[next]);
    if (onlyBeginning) return jobs;

    // Music follows the story, so it is spread evenly over the rooms. Scenes come with their area.
    Jobs music;
    moveJobs(all, music, isMusic);
    size_t played = 0;
    for (; next < rooms.size(); ++next) {
        const RoomData& room = *rooms[next];
        for (; played * rooms.size() < next * music.size(); ++played) jobs.push_back(music[played]);
        moveJobs(all, jobs, [&](const Job& job) {
            if (job.area.empty()) return !isThing(job) || !room.isPackaged;
            return job.area == room.area;
        });
        addRoomPictures(jobs, room);
    }
    std::ranges::move(all, std::back_inserter(jobs));
    addHintPictures(jobs, true);
    addHintPictures(jobs, false);
    return jobs;
}

void askFor(const Jobs& jobs) {
    std::vector<std::string> paths;
    for (const Job& job : jobs) paths.push_back(job.path);
    storage::pending::whileWaiting([isTold = false](double) mutable {
        if (!std::exchange(isTold, true))
            std::cout << "The game's pictures are being drawn already: the first rooms come next"
                      << std::endl;
        return true;
    });
    storage::pending::await(paths);
}

}  // namespace

int main(int argc, char** argv) {
    // Every picture needs the same large blocks of memory, so keep them instead of returning them
    // and fetching them again. All threads share one pool; otherwise each would keep the most that
    // it ever needed.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, 64 << 20);
    mallopt(M_ARENA_MAX, 1);
    if (argc < 2 || argv[1][0] == '-') {
        std::cerr << "make-resources FOLDER [PART OF A PATH | --beginning | --ask | --for-game]\n";
        return 2;
    }
    const std::string folder = argv[1], choice = argc > 2 ? argv[2] : "";
    const bool asks = choice == "--ask", isForGame = choice == "--for-game",
               onlyBeginning = asks || choice == "--beginning";
    const std::string part = isForGame || onlyBeginning ? "" : choice;
    storage::start(folder);
    const Jobs jobs = inOrder(onlyBeginning);
    if (std::ranges::none_of(
            jobs, [&](const Job& job) { return job.path.find(part) != std::string::npos; })) {
        std::cerr << "No picture or sound has \"" << part << "\" in its path.\n";
        return 2;
    }
    if (asks) {
        askFor(jobs);
        return 0;
    }
    return makeAll(jobs, folder, part, isForGame) ? 0 : 1;
}
