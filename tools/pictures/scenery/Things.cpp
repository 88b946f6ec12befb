/*
 * Joins the tables of things into one map by name and answers questions about names and states
 * from it. The map and the lists of what starts where are built once, on first use, and stay
 * unchanged, so pointers and references into them remain valid. Bad data, such as a name used
 * twice or an unknown place, throws at that first use. Text from the rooms' data is split by
 * thingIn and stateIn; the name then leads through findThing to the function that builds the
 * thing.
 */
#include "Things.h"

#include <stdexcept>

#include "../areas/Areas.h"

namespace scenery {

Thing fromStart(std::vector<const char*> places, void (*build)(const Model&), const char* state) {
    return {.placing = Thing::fixed,
            .size = {1, 1, 1},
            .build = build,
            .startsIn = std::move(places),
            .startsAs = state};
}
// With no places, startingIn never lists it.
Thing onceShown(void (*build)(const Model&)) { return fromStart({}, build); }

const ThingsByName& allThings() {
    static const ThingsByName things = [] {
        ThingsByName joined = items();
        auto take = [&](const Things& more) {
            for (const auto& [name, thing] : more) {
                // try_emplace keeps the entry that is there and reports false, so a clash is
                // noticed instead of one thing hiding another.
                if (!joined.try_emplace(name, thing).second)
                    throw std::logic_error("two things are called " + name);
            }
        };
        for (const Things& more : {openings(), furniture(), fittings(), hospital(), vehicles(),
                                   figures(), keepsakes(), elevatorParts(), doorParts()})
            take(more);
        for (const Area& area : areas()) take(area.things);
        return joined;
    }();
    return things;
}

// Null for an unknown name; callers that follow the pointer unchecked, as knowsState and buildInto
// do, need a known one.
const Thing* findThing(const std::string& name) {
    const auto found = allThings().find(name);
    return found == allThings().end() ? nullptr : &found->second;
}

const std::vector<std::string>& startingIn(const std::string& place) {
    // Turns the areas' tables around, from thing to places into place to things. Each entry is the
    // name followed by its state, so ", empty" is simply appended. The order of the tables is
    // kept, as places build in it.
    static const auto all = [] {
        std::map<std::string, std::vector<std::string>> starting;
        for (const Area& area : areas()) {
            for (const auto& [name, thing] : area.things) {
                for (const char* where : thing.startsIn) {
                    if (!isPlace(where))
                        throw std::logic_error("\"" + name + "\" starts in \"" + where +
                                               "\", which is no place");
                    starting[where].push_back(name + thing.startsAs);
                }
            }
        }
        return starting;
    }();
    // Static, because a reference to it is returned.
    static const std::vector<std::string> nothing;
    const auto found = all.find(place);
    return found == all.end() ? nothing : found->second;
}

std::string thingIn(const std::string& words) {
    // Digits count as letters, too. For a name at the very start, `at - 1` wraps around to the
    // largest size_t, which fails the test against the size, so the start of the text counts as a
    // word's edge.
    auto isLetter = [&](size_t i) {
        return i < words.size() && std::isalnum(static_cast<unsigned char>(words[i]));
    };
    std::string best;
    size_t first = words.size();
    for (const auto& [name, thing] : allThings()) {
        const size_t at = words.find(name);
        if (at == std::string::npos || isLetter(at - 1) || isLetter(at + name.size())) continue;
        // The leftmost name wins, and of two that start at the same spot the longer: if "door" and
        // "door frame" were both known, "door frame, open" would give "door frame".
        if (at < first || (at == first && name.size() > best.size())) {
            first = at;
            best = name;
        }
    }
    return best;
}

std::string stateIn(const std::string& words) {
    const size_t comma = words.find(", ");
    // The comma stays in the result, so that name and state can be joined again as they were.
    return comma == std::string::npos ? "" : words.substr(comma);
}

bool isFixed(const std::string& name) {
    const Thing* thing = findThing(name);
    return thing && thing->placing == Thing::fixed;
}

bool knowsState(const std::string& name, const std::string& state) {
    const Thing& thing = *findThing(name);
    std::vector<std::string> words{"side", "above", "gone"};  // as any thing can be
    // An empty word means a hole in every state, so it says nothing about this one.
    if (thing.hole && *thing.hole) words.push_back(thing.hole);
    Scene scene;
    // The thing is built into a scene that is thrown away, just to collect in `words` what its
    // function asks about the state.
    Model model{scene, {}, thing.size.x, thing.size.y, thing.size.z, state};
    model.asked = &words;
    thing.build(model);
    // A thing asks only for what differs from its usual state, but rooms may name the usual one,
    // too.
    static const std::pair<const char*, const char*> opposites[] = {
        {"open", "closed"}, {"off", "on"},        {"on", "off"},
        {"empty", "full"},  {"unlit", "burning"}, {"lit", "unlit"},
    };
    // If a thing asks for "open", the state ", closed" is known as well, through the pair above. A
    // pair works only from left to right, which is why "on" and "off" are listed both ways.
    auto isSaid = [&](const std::string& word) { return says(state, word); };
    return std::any_of(words.begin(), words.end(), [&](const std::string& word) {
        return isSaid(word) ||
               std::any_of(std::begin(opposites), std::end(opposites), [&](const auto& pair) {
                   return word == pair.first && isSaid(pair.second);
               });
    });
}

void buildInto(const Model& space, const std::string& name) {
    Scene& scene = space.scene;
    const size_t before = scene.size();
    // The part is numbered by its foot and name, not by what was built before it. The old count is
    // put back afterwards, so the surrounding thing goes on as if nothing had come between.
    const int count = scene.countFrom(scene.numberAt(space.foot, name));
    findThing(name)->build(space);
    scene.countFrom(count);
    // Names only what was added since `before`.
    scene.name(name, before);
}

}  // namespace scenery
