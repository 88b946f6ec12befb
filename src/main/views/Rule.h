// The words that rooms are written in: conditions and actions.
//
//     when(isMandatoryCompleted, {message(10757)}, {message(9474), play("ElevatorButtonUpDown")})
//
// Both are small values, indexes into one table of nodes. So rooms compile quickly, and other
// programs can read what they say. Whatever this vocabulary can't express is a named function that
// the room calls.
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <vector>

#include "main/views/RuleNode.h"

extern Game* game;  // main/game/Game.h

namespace rule {

// ---- Conditions: flags alone, comparisons, and the functions below, joined by !, && and ||.

Condition isSet(FlagId flag);
Condition operator==(NumberFlag flag, double number);
Condition operator!=(NumberFlag flag, double number);
Condition operator<(NumberFlag flag, double number);
Condition operator>(NumberFlag flag, double number);
Condition operator<=(NumberFlag flag, double number);
Condition operator>=(NumberFlag flag, double number);
Condition operator==(TextFlag flag, const char* text);

Condition found(ItemId item);
Condition holding(std::initializer_list<ItemId> items);  // any one of them
inline Condition holding(ItemId item) { return holding({item}); }
Condition noMessagePending();
Condition languageIs(const char* code);
Condition censored();                // the censor switch is on
Condition developer();               // a developer build
Condition digitsTyped(int atLeast);  // on the keypad in use
Condition isTrue(bool UnsavedResults::*result);
// Whatever else a function can answer. It is called each time the rule is tested.
Condition isTrue(bool (*question)());

// ---- Actions.

Action go(int view);
// Like go(), but to the censored twin if the censor switch is on. For scenes and devices.
Action arrive(int view);
Action message(int id);
Action remark(int id);                        // a message, unless another one is pending
Action play(const char* name);                // a file in gameaudio/, without its extension
Action voice(const char* name, int caption);  // a file in gameaudio/voices/

Action set(BoolFlag flag, bool value = true);
Action clear(BoolFlag flag);
Action set(NumberFlag flag, double number);
Action set(TextFlag flag, const char* text);
Action add(NumberFlag flag, double amount = 1);
Action set(bool UnsavedResults::*result, bool value = true);
Action clear(bool UnsavedResults::*result);

Action pickUp(std::initializer_list<ItemId> items);  // one after another in one display
inline Action pickUp(ItemId item) { return pickUp({item}); }
Action drop(ItemId item);
Action hold(ItemId item);
Action takeOut(ItemId item);  // out of the inventory, without dropping it from the hand

Action objective(int id);
Action objectiveQuietly(int id);
Action mandatoryComplete();
Action mandatoryCompleteQuietly();
Action optionalComplete();
Action milestone(const char* text);
Action achievement(int number);
Action note(int id, double x, double y, NoteArrow vertical = NoteArrow::none,
            NoteArrow horizontal = NoteArrow::none);
Action removeNotes();

Action tryCode(int safe, int digit);  // as typed on its keypad (game/Safes.cpp)
Action pullBook(BoolFlag book);
Action paintingFlipAndCheck(BoolFlag painting);

Action start(Entry<> Game::*what);  // a scene or a puzzle
// With its arguments. The first one also stays readable as data: it says which terminal, newspaper
// or puzzle board is meant.
template <class Which, class... More>
Action start(Entry<Which, More...> Game::*what, std::type_identity_t<Which> which,
             std::type_identity_t<More>... more);
// Shows the overview as it was, then one changed flag after another, then the view to return to.
Action overviewFade(int overview, int returnView, std::initializer_list<BoolFlag> changed = {},
                    const char* soundName = "");
// Doesn't block taps. End the actions with redraw() if they change what is seen.
Action after(double milliseconds, Actions actions);

// The next four block taps, and redraw when their actions have run. This one plays a sound, and
// runs them when the time has passed.
Action timed(const char* soundName, double milliseconds, Actions actions);
// The screen shakes, and then the actions run.
Action zoomBlurShake(double milliseconds, Actions actions);
// The lights flare, die and come back; the actions run as they return.
Action surge(Actions actions);
Action pourLiquid(int view, const char* soundName, double x, double y, double scale, double opacity,
                  Actions actions);

Action blurShake(double intensity, double milliseconds);
// Plays a particle effect once over the current view. `type` is the name of its effect file.
Action particles(const char* type, double x, double y, double milliseconds);
Action redraw();  // needed only where nothing else redraws, as in after() or before a scene

// when(a, {..}).orWhen(b, {..}).otherwise({..}); with only two cases also when(a, {..}, {..}).
struct [[nodiscard]] When : Action {
    int last;  // the node that has no "else" yet
    When orWhen(Condition condition, Actions yes) const;
    Action otherwise(Actions no) const;
};
When when(Condition condition, Actions yes, Actions no = {});
Action together(Actions actions);  // several actions where one is expected
Action together(const std::vector<Action>& actions);

// Runs code, for what these words can't say. If it leads to a room, pass that as an argument, so
// that other programs can see it: call(ride, To{4394}).
Action call(std::function<void()> code);
Action call(void (Game::*operation)());
Action call(std::function<void(To)> code, To target);
// For code that sets messages itself. The messages listed here are never run; they only tell
// programs that read the rooms what the code may say.
Action saying(Actions messages, Action code);
Action log(const char* text);

template <class Which, class... More>
Action start(Entry<Which, More...> Game::*what, std::type_identity_t<Which> which,
             std::type_identity_t<More>... more) {
    const auto code = [=](To) { (game->*what)(which, more...); };
    return newAction({.kind = Kind::start, .id = which, .entry = what, .code = code});
}

}  // namespace rule
