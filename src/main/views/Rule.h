// The words that rooms are written in: conditions and actions.
//
//     when(isMandatoryCompleted, {message(10757)}, {message(9474), play("ElevatorButtonUpDown")})
//
// Both are small values, numbers into one table of nodes, so that a room costs nothing to compile
// and other programs can ask what it says. What the vocabulary can't say is a named function that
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
Condition holding(std::initializer_list<ItemId> items);  // one of them
inline Condition holding(ItemId item) { return holding({item}); }
Condition noMessagePending();
Condition languageIs(const char* code);
Condition censored();                // the censor switch is on
Condition developer();               // a developer build
Condition digitsTyped(int atLeast);  // on the keypad in use
Condition that(bool UnsavedResults::*result);
// A field of the rules table, of a puzzle or of a device.
Condition that(bool (*question)());

// ---- Actions.

Action go(int view);
Action arrive(int view);  // or at its censored twin, with the switch on; for scenes and devices
Action message(int id);
Action remark(int id);                        // a message only when none is pending
Action play(const char* name);                // of the folder gameaudio, without its ending
Action voice(const char* name, int caption);  // of gameaudio/voices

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

Action tryCode(int safe, int digit);  // typed on its keypad: game/Safes.cpp
Action pullBook(BoolFlag book);
Action paintingFlipAndCheck(BoolFlag painting);

Action start(Entry<> Game::*what);  // a scene or a puzzle
// With what it asks for. The first stays data: which terminal, newspaper or board of a puzzle.
template <class Which, class... More>
Action start(Entry<Which, More...> Game::*what, std::type_identity_t<Which> which,
             std::type_identity_t<More>... more);
// A view as it was, then each flag as it is; then the view to return to.
Action overviewFade(int overview, int returnView, std::initializer_list<BoolFlag> changed = {},
                    const char* soundName = "");
Action after(double milliseconds, Actions actions);  // taps go on; ends with redraw() if it is seen

// They block taps, and redraw when their actions have run:
// A sound, and the actions when the time has passed.
Action timed(const char* soundName, double milliseconds, Actions actions);
// The screen shakes, and then the actions run.
Action zoomBlurShake(double milliseconds, Actions actions);
// The lights flare, die and come back; the actions run as they return.
Action surge(Actions actions);
Action pourLiquid(int view, const char* soundName, double x, double y, double scale, double opacity,
                  Actions actions);

Action blurShake(double intensity, double milliseconds);
// Once, over the present view: an effect file's name.
Action particles(const char* type, double x, double y, double milliseconds);
Action redraw();  // only where nobody else does: after a while, or before a scene begins

// when(a, {..}).orWhen(b, {..}).otherwise({..}); for two cases also when(a, {..}, {..}).
struct [[nodiscard]] When : Action {
    int last;  // the node that has no "else" yet
    When orWhen(Condition condition, Actions yes) const;
    Action otherwise(Actions no) const;
};
When when(Condition condition, Actions yes, Actions no = {});
Action together(Actions actions);  // several where one is asked for
Action together(const std::vector<Action>& actions);

// Code, for what these words can't say. A room that it leads to is handed to it, so that it stays
// data: call(ride, To{4394}).
Action call(std::function<void()> code);
Action call(void (Game::*operation)());
Action call(std::function<void(To)> code, To target);
// Code that sets messages itself: they are named beside it, so that programs that read the rooms
// know them. They are never performed.
Action saying(Actions messages, Action code);
Action log(const char* text);

template <class Which, class... More>
Action start(Entry<Which, More...> Game::*what, std::type_identity_t<Which> which,
             std::type_identity_t<More>... more) {
    const auto code = [=](To) { (game->*what)(which, more...); };
    return remade({.kind = Kind::start, .id = which, .entry = what, .code = code});
}

}  // namespace rule
