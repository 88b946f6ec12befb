// What a rule is: conditions and actions, small values that stand for nodes in one table. So rooms
// can be read by programs that question them. Rule.h has the words that they are written in.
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
    Condition(BoolFlag flag);  // set: neither nothing nor false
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
    KIND(censored) KIND(developer) KIND(digitsTyped) KIND(result) KIND(that)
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
// A switch over kinds has no default: it names those that it knows one by one, and the other sorts
// by their lists. So the compiler tells where a new one has no meaning yet.
#define RULE_CASE(name) case rule::Kind::name:

// Which fields count depends on the kind. Rooms, messages and entries are named in fields that
// nothing else uses: programs that follow or check them needn't know the kinds.
struct Node {
    Kind kind;
    bool quiet = false;  // objectives
    FlagId flag{};
    NoteArrow vertical{}, horizontal{};
    int id = 0;                 // an objective, a safe, which terminal, ...
    int message = -1;           // that is shown, also as a caption or a note
    int view = 0;               // the room that it leads to
    int overview = 0;           // the one that is shown before
    int left = -1, right = -1;  // conditions that it joins, or lists of actions
    int condition = -1;         // that decides between them
    int digit = 0;
    double number = 0;  // that a flag is compared with, gets or grows by
    double milliseconds = 0, intensity = 0;
    double x = 0, y = 0, scale = 1, opacity = 1;
    const char* text = nullptr;
    std::vector<ItemId> items = {};
    std::vector<BoolFlag> changed = {};
    FlagValue value = {};
    bool UnsavedResults::*result = nullptr;
    bool (*question)() = nullptr;
    std::function<const EntryBase&(const Game&)> entry = {};  // that it starts
    std::function<void(To)> code = {};                        // that it starts or calls
};

const Node& node(int index);
const Node& node(Condition condition);
const Node& node(Action action);

// Actions are kept as lists; a list's number is what rooms and nodes hold. -1 is the empty one.
int keep(Actions actions);
int keep(const std::vector<Action>& actions);
const std::vector<Action>& list(int number);

// A copy of the list and all lists in it, in which `change` gives each action anew: remade(it) as
// it is, or another one.
int rewritten(int listNumber, const std::function<Action(Node)>& change);
Action remade(Node action);

// Whether an action starts just this, say &Game::ShowTerminal; also without a game.
template <class... Arguments>
bool starts(const Node& action, Entry<Arguments...> Game::*what) {
    const auto* entry = action.entry.target<Entry<Arguments...> Game::*>();
    return entry != nullptr && *entry == what;
}

bool holds(Condition condition);
void run(int listNumber);

}  // namespace rule
