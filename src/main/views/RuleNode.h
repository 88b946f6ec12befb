// What rules are made of: conditions and actions, small values that stand for nodes in one table.
// Programs can read that table to find out what a room does. Rule.h has the words that rules are
// written in.
#pragma once

#include <functional>
#include <initializer_list>
#include <vector>

#include "main/core/Entry.h"
#include "main/core/Flags.h"
#include "main/core/Items.h"
#include "main/interface/Notes.h"

struct Game;  // main/game/Game.h
struct UnsavedResults;

namespace rule {

struct Condition {
    int node;
    constexpr explicit Condition(int index) : node(index) {}
    Condition(BoolFlag flag);  // holds while the flag is neither empty nor false
};
Condition operator!(Condition condition);
Condition operator&&(Condition left, Condition right);
Condition operator||(Condition left, Condition right);
inline Condition operator!(BoolFlag flag) { return !Condition(flag); }

struct [[nodiscard]] Action {
    int node;
};
using Actions = std::initializer_list<Action>;

struct To {  // a room that code leads to
    int view;
};

// clang-format off
#define ALL_JOINTS(KIND) \
    KIND(negation) KIND(both) KIND(either)
#define ALL_QUESTIONS(KIND) \
    KIND(isSet) KIND(equal) KIND(unequal) KIND(less) KIND(more) KIND(atMost) KIND(atLeast) \
    KIND(textIs) KIND(found) KIND(holding) KIND(noMessagePending) KIND(languageIs) \
    KIND(censored) KIND(developer) KIND(digitsTyped) KIND(result) KIND(question)
#define ALL_ACTIONS(KIND) \
    KIND(go) KIND(arrive) KIND(message) KIND(remark) KIND(sound) KIND(voice) KIND(setFlag) \
    KIND(addToFlag) KIND(setResult) KIND(pickUp) KIND(drop) KIND(hold) KIND(takeOut) \
    KIND(objective) KIND(mandatoryComplete) KIND(optionalComplete) KIND(milestone) \
    KIND(achievement) KIND(note) KIND(removeNotes) KIND(tryCode) KIND(pullBook) \
    KIND(paintingFlipAndCheck) KIND(start) KIND(overviewFade) KIND(after) KIND(timed) \
    KIND(zoomBlurShake) KIND(blurShake) KIND(surge) KIND(pourLiquid) KIND(particles) \
    KIND(redraw) KIND(when) KIND(together) KIND(call) KIND(log)
// clang-format on

enum class Kind : uint8_t {
#define KIND(name) name,
    ALL_JOINTS(KIND) ALL_QUESTIONS(KIND) ALL_ACTIONS(KIND)
#undef KIND
};
// A switch over kinds has no default: it lists the kinds that it handles one by one, and the rest
// by the macros above. So the compiler reports every switch that doesn't know a new kind yet.
#define RULE_CASE(name) case rule::Kind::name:

// Which fields are used depends on the kind. Rooms, messages and entries have fields of their own,
// so programs that follow or check them needn't know the kinds.
struct Node {
    Kind kind;
    bool quiet = false;  // objectives: without popup or sound
    FlagId flag{};
    NoteArrow vertical{}, horizontal{};
    int id = 0;                 // an objective, a safe, which terminal, ...
    int message = -1;           // shown as a message, a caption or a note
    int view = 0;               // the room that it leads to
    int overview = 0;           // the room that overviewFade shows first
    int left = -1, right = -1;  // the conditions it joins, or its lists of actions
    int condition = -1;         // decides which of the two lists runs
    int digit = 0;
    double number = 0;  // that a flag is compared with, or grows by
    double milliseconds = 0, intensity = 0;
    double x = 0, y = 0, scale = 1, opacity = 1;
    const char* text = nullptr;
    std::vector<ItemId> items = {};
    std::vector<BoolFlag> changed = {};
    FlagValue value = {};
    bool UnsavedResults::*result = nullptr;
    bool (*question)() = nullptr;
    std::function<const EntryBase&(const Game&)> entry = {};  // the entry of Game that it starts
    std::function<void(To)> code = {};  // what it runs to start or call something
};

const Node& node(int index);
const Node& node(Condition condition);
const Node& node(Action action);

// Actions are kept in lists. Rooms and nodes hold only a list's number; -1 is the empty list.
int keep(Actions actions);
int keep(const std::vector<Action>& actions);
const std::vector<Action>& list(int number);

// Copies the list and all lists within it. `change` returns what takes each action's place:
// newAction(node) to keep it, or another action.
int rewritten(int listNumber, const std::function<Action(Node)>& change);
Action newAction(Node action);

// Whether an action starts exactly this entry, such as &Game::ShowTerminal. Works without a Game,
// too.
template <class... Arguments>
bool starts(const Node& action, Entry<Arguments...> Game::*what) {
    const auto* entry = action.entry.target<Entry<Arguments...> Game::*>();
    return entry != nullptr && *entry == what;
}

bool holds(Condition condition);
void run(int listNumber);

}  // namespace rule
