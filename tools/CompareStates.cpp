// Shows which rooms look different after a change, the most different first:
//
//     compare-states --write FOLDER [AREA | VIEW]...   saves what players see now, in every state
//                                                      that the rooms take in the story
//     compare-states BEFORE AFTER SHEETS               shows two such folders side by side
//
// The rooms' pictures must be up to date.
#include <fstream>
#include <map>
#include <mutex>
#include <sstream>

#include "AllCores.h"
#include "NamedRooms.h"
#include "Sheets.h"
#include "pictures/rooms/BorrowedOverlays.h"
#include "pictures/rooms/Seams.h"
#include "pictures/rooms/Story.h"

namespace {

constexpr const char* list = "/states.txt";

int writeStates(const std::string& folder, const std::vector<const RoomData*>& rooms) {
    std::filesystem::create_directories(folder);
    std::ofstream states(folder + list);
    std::mutex listMutex;
    onAllCores(rooms, [&](const RoomData* room) {
        const RoomData whole = withBorrowedOverlays(*room);
        std::vector<State> met = statesOf(whole);
        met.insert(met.begin(), State{});
        met.erase(std::unique(met.begin(), met.end()), met.end());
        int number = 0;
        for (const State& state : met) {
            const std::string name = std::to_string(whole.id) + "-" + std::to_string(number++);
            const auto isShown = [&](const RoomData::Overlay& overlay) {
                return holdsIn(state, whole, overlay.condition);
            };
            save(reducedToSamples(seenIn(*room, isShown)), folder + '/' + name + ".jpg", 95);
            const std::lock_guard lock(listMutex);
            states << whole.id << ' ' << name;
            for (const int overlay : state) states << ' ' << overlay;
            states << '\n';
        }
    });
    return states.flush() ? EXIT_SUCCESS : EXIT_FAILURE;
}

struct Seen {
    std::string name, folder;
    State state;
    Picture picture() const { return load(folder + '/' + name + ".jpg"); }
};
using Rooms = std::map<int, std::vector<Seen>>;  // by view; the one without overlays is first

Rooms readStates(const std::string& folder) {
    std::ifstream states(folder + list);
    Rooms rooms;
    for (std::string line; std::getline(states, line);) {
        std::istringstream words(line);
        int room = 0;
        Seen seen{.folder = folder};
        words >> room >> seen.name;
        for (int overlay = 0; words >> overlay;) seen.state.insert(overlay);
        rooms[room].push_back(std::move(seen));
    }
    return rooms;
}

std::vector<bool> differing(const Seen& before, const Seen& after, int least) {
    const Picture one = before.picture(), other = after.picture();
    std::vector<bool> result(one.pixels.size() / 4);
    for (size_t i = 0; i < result.size(); ++i)
        result[i] = std::abs(one.pixels[4 * i + 1] - other.pixels[4 * i + 1]) >= least;
    return result;
}

// Returns the picture whose overlays match `state` best. They may have been renumbered in between.
const Seen& nearestTo(const State& state, const std::vector<Seen>& all) {
    return *std::ranges::max_element(all, {}, [&](const Seen& seen) {
        const auto common =
            std::ranges::count_if(seen.state, [&](int overlay) { return state.contains(overlay); });
        return 4 * common - std::ssize(state) - std::ssize(seen.state);
    });
}

struct Pair {
    int strength, room;
    const Seen *before, *after;
};

// Differences that already show in a room without its overlays, such as a new stance, aren't
// counted again in its other states.
std::vector<Pair> differentOnes(const Rooms& before, const Rooms& after) {
    std::vector<Pair> pairs;
    for (const auto& [id, seen] : after) {
        const auto old = before.find(id);
        if (old == before.end()) continue;
        const std::vector<bool> atFirst = differing(old->second.front(), seen.front(), 16);
        for (const Seen& each : seen) {
            const Seen& other = nearestTo(each.state, old->second);
            const std::vector<bool> now = differing(other, each, 36);
            int strength = 0;
            for (size_t i = 0; i < now.size(); ++i)
                strength += now[i] && (each.state.empty() || !atFirst[i]);
            if (strength >= 10) pairs.push_back({strength, id, &other, &each});
        }
    }
    std::ranges::stable_sort(pairs, std::greater(), &Pair::strength);
    return pairs;
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    if (words.size() >= 2 && words[0] == "--write")
        return writeStates(words[1], roomsNamed({words.begin() + 2, words.end()}));
    if (words.size() != 3) {
        std::cerr << "compare-states --write FOLDER [AREA | VIEW]... or BEFORE AFTER SHEETS\n";
        return EXIT_FAILURE;
    }
    const Rooms before = readStates(words[0]), after = readStates(words[1]);
    Sheets sheets(words[2], 1280 / betweenSamples, 720 / betweenSamples, 6, 8);
    std::set<int> shown;  // each room appears once, with its most different pair
    for (const Pair& pair : differentOnes(before, after)) {
        std::cout << pair.strength << " of 57600 places differ in " << pair.after->name
                  << " (before: " << pair.before->name << ")\n";
        if (!shown.insert(pair.room).second) continue;
        sheets.add(pair.before->picture(), "before: " + pair.before->name);
        sheets.add(pair.after->picture(), pair.after->name);
    }
}
