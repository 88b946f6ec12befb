/*
 * Runs a board of eight switches where a touch flips a fixed set of them, and which is solved when
 * all are down. A touch changes the states first, then replaces the pictures of those switches
 * that differ from before, and last tests for the solution. Leaving and solving both go through
 * the same closing method, which differs only in the rules it hands on.
 */
#include "kvoCustomCode/Puzzles/SwitchBoard.h"

#include <algorithm>
#include <vector>

#include "kvoCustomCode/Puzzles/SwitchPlaces.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"

using namespace rule;
using namespace flag;

// The effect isn't mutual: switch 4 also flips 0, but 0 flips only itself. Since every touch just
// inverts its set, the order of touches doesn't matter and a second touch of the same switch
// undoes the first. From all up, 0, 6 and 7 flip {0}, {6, 3, 5} and {7, 1, 4, 2}, which is each
// switch exactly once.
void flip(SwitchesDown& switches, size_t touched) {
    // By switch, from 0: those that it flips.
    static const std::vector<size_t> flipped[] = {{0},    {1, 2},    {2, 3, 7}, {3, 2, 4, 6},
                                                  {4, 0}, {5, 0, 1}, {6, 3, 5}, {7, 1, 4, 2}};
    for (size_t each : flipped[touched]) switches[each] = !switches[each];
}

bool areAllDown(const SwitchesDown& switches) {
    return std::ranges::all_of(switches, [](bool isDown) { return isDown; });
}

SwitchBoard::SwitchBoard()
    : solved_(keep({message(10097), set(nightStandUnlocked), set(switchPuzzleComplete),
                    rule::play("DoorLockUnlockGeneral"), objective(1770),
                    milestone("Puzzle Completed - Sanctuary Switches")})) {
    game->puzzleSwitches = [this] { play(); };
    game->puzzleSwitches.endings = {solved_};
}

void SwitchBoard::play() {
    if (!puzzle_.open("bg.jpg")) return;
    // Every opening starts with all switches up; a half-solved board isn't kept.
    isDown_ = {};
    for (size_t number = 0; number < isDown_.size(); ++number) show(number);
    puzzle_.addButtons({.x = screen::contentWidth - 2 * Puzzle::buttonSize - 50,
                        .y = screen::contentHeight - 1.5 * Puzzle::buttonSize,
                        .leave = [this] { close(); },
                        .hintOpacity = 0.8,
                        .delay = 1000});
}

// Builds the picture anew from isDown_, so the state has to be changed before this is called. The
// old picture goes first, and the new one needs a touch listener of its own.
void SwitchBoard::show(size_t number) {
    const bool isDown = isDown_[number];
    puzzle_.log("BUILDING SWITCH #" + std::to_string(number + 1));
    pictures_[number].remove();
    // Four to a row: switch 6 is in column 6 % 4 = 2 and row 6 / 4 = 1, at 757.66, 480. When down,
    // it is drawn one unit further left.
    pictures_[number] = puzzle_.show(isDown ? "switch_down.png" : "switch_up.png",
                                     switchPlaces::columns[number % 4] - (isDown ? 1 : 0),
                                     switchPlaces::rows[number / 4]);
    puzzle_.layer().insert(1, pictures_[number]);  // on the board, beneath the arrow
    puzzle_.onTouch(pictures_[number], [=, this] { touch(number); });
}

void SwitchBoard::touch(size_t number) {
    puzzle_.log("FLIPPING ALL AFFECTED FOR SWITCH #" + std::to_string(number + 1));
    const SwitchesDown before = isDown_;
    flip(isDown_, number);
    for (size_t each = 0; each < isDown_.size(); ++each) {
        if (isDown_[each] != before[each]) show(each);
    }
    tarnvel.sound->soundFile("gameaudio/lightSwitch.mp3");
    if (!areAllDown(isDown_)) return;
    puzzle_.log("PUZZLE COMPLETED!!");
    close(solved_);
}

// Without an argument, story is -1, which is how the leave button closes the board with no list of
// rules from here.
void SwitchBoard::close(int story) {
    tarnvel.sound->soundFile("gameaudio/CabinetClose.mp3");
    puzzle_.close(story);
}
