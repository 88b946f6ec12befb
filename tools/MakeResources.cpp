// Makes the game's pictures and sounds:
//
//     make-resources FOLDER [PART OF A PATH]   all, or those with this in their path
//     make-resources FOLDER --beginning        what the player needs to begin: of a new game until its
//                                              first elevator ride, of a saved one where it stands
//
// The rooms come from near to far, as the player may walk into them meanwhile.
#include <malloc.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <limits>
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "Workshop.h"
#include "main/core/Flags.h"
#include "main/core/SaveFile.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"
#include "pictures/devices/Devices.h"
#include "pictures/interface/Interface.h"
#include "pictures/particles/Particles.h"
#include "pictures/puzzles/Puzzles.h"
#include "pictures/rooms/RoomPictures.h"
#include "pictures/scenes/Scenes.h"
#include "platform/storage/Places.h"
#include "server/DefaultCarousel.h"
#include "sounds/Sounds.h"

namespace {

// Where the saved game stands; nothing for a new one.
std::optional<int> savedView() {
    storage::start("");
    SaveFile::Rows rows;
    if (!SaveFile().peek(rows) || !rows.contains("_view")) return {};
    return std::atoi(rows["_view"].text.value_or("").c_str());
}

// How many taps lead there from the view, for each room that taps lead to.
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

// From near to far, twins beside their originals.
void addRooms(Jobs& jobs, bool onlyBeginning) {
    const std::optional<int> saved = savedView();
    const int start = static_cast<int>(std::get<double>(Flags::info(flag::_view).start));
    const std::map<int, int> distances = distancesFrom(saved.value_or(start));
    auto distance = [&](const RoomData* room) {
        const auto found = distances.find(room->id);
        return found == distances.end() ? std::numeric_limits<int>::max() : found->second;
    };
    std::vector<const RoomData*> rooms;
    for (const auto& [id, room] : allRooms()) {
        const bool isEarly = saved ? distance(&room) <= 1 : room.isPackaged;
        if (isEarly || !onlyBeginning) rooms.push_back(&room);
    }
    std::ranges::stable_sort(rooms, {}, [&](const RoomData* room) {
        return std::pair(distance(room), originalOf(room->id));
    });
    for (const RoomData* room : rooms) addRoomPictures(jobs, *room);
}

}  // namespace

int main(int argc, char** argv) {
    // Each picture takes the same large pieces of memory: those are kept, not given back and fetched
    // again.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, 64 << 20);
    if (argc < 2 || argv[1][0] == '-') {
        std::cerr << "make-resources FOLDER [PART OF A PATH | --beginning]\n";
        return 2;
    }
    const std::string choice = argc > 2 ? argv[2] : "";
    const bool onlyBeginning = choice == "--beginning";
    Jobs jobs;
    addInterface(jobs);
    addRooms(jobs, onlyBeginning);
    addSounds(jobs);
    addLicences(jobs);
    addDevices(jobs);
    addParticles(jobs);
    addPuzzles(jobs);
    addItemPictures(jobs);
    addHintPictures(jobs, true);
    addScenes(jobs);
    addDefaultCarousel(jobs);
    if (!onlyBeginning) addHintPictures(jobs, false);
    // The game tells the player, who would wait in a black room.
    const std::filesystem::path note = std::filesystem::path(argv[1]) / "incomplete";
    std::filesystem::remove(note);
    if (makeAll(jobs, argv[1], onlyBeginning ? "" : choice)) return 0;
    std::ofstream{note};
    return 1;
}
