#include "Story.h"

#include <algorithm>
#include <fstream>
#include <functional>
#include <iterator>
#include <map>
#include <sstream>

#include "ProjectFolder.h"
#include "Situation.h"
#include "ToldChanges.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"

namespace {

// Calls with each room that the player comes into, the state of the house, and whether he has just
// come.
void follow(const std::function<void(const RoomData&, const State&, bool hasCome)>& take) {
    std::ifstream file(projectFolder + std::string("/tools/pictures/rooms/Story.txt"));
    State state;
    int last = 0;
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        int view = 0;
        words >> view;
        for (int picture = 0; words >> picture;)
            picture > 0 ? void(state.insert(picture)) : void(state.erase(-picture));
        if (const RoomData* here = findRoom(view)) take(*here, state, view != last);
        last = view;
    }
}

// By room, the written overlays of all rooms that show when the player is there, or elsewhere in
// the same area.
std::map<int, std::set<State>> readStory() {
    std::map<int, std::set<State>> states;
    follow([&](const RoomData& here, const State& state, bool hasCome) {
        states[here.id].insert(state);
        // Whoever has left a drawer has shut it; the rest is seen wherever one goes next.
        for (auto& [id, met] : states) {
            if (hasCome && id != here.id && findRoom(id)->area == std::string(here.area))
                met.insert(state);
        }
    });
    return states;
}

State stateAfter(const RoomData& room, const Situation& situation) {
    State state;
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (situation(overlay)) state.insert(overlay.picture);
    }
    return state;
}

}  // namespace

std::map<State, std::set<int>> arrivalsIn(const std::string& area) {
    State known;
    for (const auto& [id, room] : allRooms()) {
        if (room.area != area) continue;
        for (const RoomData::Overlay& overlay : withToldChanges(room).overlays)
            known.insert(overlay.picture);
    }
    std::map<State, std::set<int>> arrivals{{{}, {}}};
    follow([&](const RoomData& here, const State& state, bool hasCome) {
        if (!hasCome || here.area != area) return;
        State own;
        std::ranges::set_intersection(state, known, std::inserter(own, own.end()));
        arrivals[own].insert(here.id);
    });
    return arrivals;
}

std::vector<State> statesOf(const RoomData& room) {
    static const std::map<int, std::set<State>> story = readStory();
    std::set<State> states;
    const auto met = story.find(originalOf(room.id));
    if (met != story.end()) {
        for (const State& all : met->second) {
            State own;
            for (const RoomData::Overlay& overlay : room.overlays) {
                if (all.contains(overlay.picture)) own.insert(overlay.picture);
            }
            states.insert(own);
        }
        return {states.begin(), states.end()};
    }
    std::optional<rule::Condition> together;
    for (const RoomData::Overlay& overlay : room.overlays) {
        states.insert(stateAfter(room, Situation(overlay.condition)));
        const rule::Condition next = together ? *together && overlay.condition : overlay.condition;
        const Situation situation(next);
        if (situation.canBePlayed() && situation.holds(next)) together = next;
    }
    if (together) states.insert(stateAfter(room, Situation(together)));
    return {states.begin(), states.end()};
}

bool holdsIn(const State& state, const RoomData& room, rule::Condition condition) {
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (areSame(overlay.condition, condition)) return state.contains(overlay.picture);
    }
    const rule::Node& it = rule::node(condition);
    const auto holds = [&](int side) { return holdsIn(state, room, rule::Condition(side)); };
    switch (it.kind) {
        case rule::Kind::both:
            return holds(it.left) && holds(it.right);
        case rule::Kind::negation:
            return !holds(it.left);
        default:
            return false;
    }
}
