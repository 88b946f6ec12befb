/*
 * Replays the recorded story and tells which overlays show in each room along the way. readStory()
 * keeps one running state for the whole house, changes it line by line, and files copies under the
 * rooms where the player can meet it. The result is read once and shared by statesOf(), statesIn()
 * and takings(). For rooms without an entry, statesOf() builds states from the overlays'
 * conditions with Situation instead. endsOnLeaving() and holdsIn() judge single conditions, the
 * first by the rooms' rules and the second by the overlays that show.
 */
#include "Story.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <map>
#include <sstream>

#include "BorrowedOverlays.h"
#include "ProjectFolder.h"
#include "Situation.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"

namespace {

struct Story {
    // By room: the written overlays, of all rooms, that show while the player is there or elsewhere
    // in the same area.
    std::map<int, std::set<State>> states;
    std::vector<Taking> takings;
};

Story readStory() {
    std::ifstream file(projectFolder + std::string("/tools/pictures/rooms/Story.txt"));
    Story all;
    auto& states = all.states;
    State state;
    int last = 0;
    for (std::string line; std::getline(file, line);) {
        const State before = state;
        std::istringstream words(line);
        int view = 0;
        words >> view;
        std::string word;
        // A line such as "12 305 -301 at 40 60 key" enters room 12, shows picture 305 and hides
        // 301. Without "at" the stream has failed by the end of this loop, so no taking is read
        // below.
        while (words >> word && word != "at") {
            const int picture = std::stoi(word);
            picture > 0 ? void(state.insert(picture)) : void(state.erase(-picture));
        }
        // The tap belongs to the room of the line before, as the line's own number is where the
        // player is afterwards.
        Taking taking{last, "", 0, 0, before, state};
        // Items that the player starts with aren't taken.
        if (words >> taking.x >> taking.y >> taking.item && last != 0)
            all.takings.push_back(std::move(taking));
        // A line with an unknown room still changes the state, but it neither files it nor counts
        // as the last room.
        const RoomData* here = findRoom(view);
        if (!here) continue;
        states[view].insert(state);
        // Whoever has left a drawer has shut it. Everything else stays visible wherever the player
        // goes next.
        for (auto& [id, met] : states) {
            // Only rooms that were entered before have an entry here, and only known ones, so
            // findRoom() finds them.
            if (view != last && id != view && findRoom(id)->area == std::string(here->area))
                met.insert(state);
        }
        last = view;
    }
    return all;
}

const Story& story() {
    // Read at the first call and kept until the program ends, so references into it stay valid.
    static const Story all = readStory();
    return all;
}

State stateAfter(const RoomData& room, const Situation& situation) {
    State state;
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (situation(overlay)) state.insert(overlay.picture);
    }
    return state;
}

}  // namespace

std::vector<State> statesOf(const RoomData& room) {
    std::set<State> states;
    const auto met = story().states.find(originalOf(room.id));
    if (met != story().states.end()) {
        for (const State& all : met->second) {
            State own;
            for (const RoomData::Overlay& overlay : room.overlays) {
                // The story's states cover the whole house. Cut down to this room's overlays, many
                // become equal, and the set keeps one of each.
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
        // Conditions join one by one, in the overlays' order. With a, then not a, then b, the
        // second is dropped, and a and b remain together.
        if (situation.canBePlayed() && situation.holds(next)) together = next;
    }
    if (together) states.insert(stateAfter(room, Situation(together)));
    return {states.begin(), states.end()};
}

std::map<State, std::set<int>> statesIn(const std::string& area) {
    State lasting;
    for (const auto& [id, room] : allRooms()) {
        if (room.area != area) continue;
        for (const RoomData::Overlay& overlay : withBorrowedOverlays(room).overlays) {
            if (!endsOnLeaving(area, overlay.condition)) lasting.insert(overlay.picture);
        }
    }
    // The state without overlays is listed even if no room is entered in it.
    std::map<State, std::set<int>> states{{{}, {}}};
    for (const auto& [id, met] : story().states) {
        if (findRoom(id)->area != area) continue;
        for (const State& all : met) {
            State own;
            std::ranges::set_intersection(all, lasting, std::inserter(own, own.end()));
            // States that differed only in what ends on leaving are now the same key, and their
            // rooms are gathered under it.
            states[own].insert(id);
        }
    }
    return states;
}

const std::vector<Taking>& takings() { return story().takings; }

bool endsOnLeaving(const std::string& area, rule::Condition condition) {
    static const auto ended = [] {
        std::map<std::string, std::set<FlagId>> flags;
        for (const auto& [id, room] : allRooms()) {
            const auto note = [&](const rule::Node& node) {
                // A variant's false and 0.0 are different values, so both ways to reset a flag are
                // checked.
                if (node.kind == rule::Kind::setFlag &&
                    (node.value == FlagValue(false) || node.value == FlagValue(0.0)))
                    flags[room.area].insert(node.flag);
            };
            for (const RoomData::Way& way : room.arrows) visit(way.actions, note);
            visit(room.atRedraw, note);  // arriving elsewhere shuts it, too
        }
        return flags;
    }();
    const auto here = ended.find(area);
    bool isOver = false;
    visitCondition(condition.node, [&](const rule::Node& node) {
        // One such part ends the whole condition, however deep it is nested.
        isOver |= node.kind == rule::Kind::digitsTyped ||
                  (here != ended.end() && here->second.contains(node.flag));
    });
    return isOver;
}

bool holdsIn(const State& state, const RoomData& room, rule::Condition condition) {
    for (const RoomData::Overlay& overlay : room.overlays) {
        // An overlay with the very same condition decides at once. Only without one is the
        // condition taken apart.
        if (areSame(overlay.condition, condition)) return state.contains(overlay.picture);
    }
    const rule::Node& it = rule::node(condition);
    const auto holds = [&](int side) { return holdsIn(state, room, rule::Condition(side)); };
    switch (it.kind) {
        case rule::Kind::both:
            return holds(it.left) && holds(it.right);
        case rule::Kind::either:
            return holds(it.left) || holds(it.right);
        case rule::Kind::negation:
            return !holds(it.left);
            ALL_QUESTIONS(RULE_CASE)  // no overlay shows these
            ALL_ACTIONS(RULE_CASE)
            break;
    }
    // What no overlay shows counts as false, so its negation counts as true.
    return false;
}
