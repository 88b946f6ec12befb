/*
 * Shows five dials that each touch turns by one eighth, until they all stand at the board's right
 * positions. The positions live in the game's stoveDials, not in this class, so every opening
 * draws the dials from there and every touch writes back to it. The touch that completes the set
 * closes the puzzle with the rules kept in the constructor; leaving closes it without them.
 */
#include "kvoCustomCode/Puzzles/Stove.h"

#include "kvoCustomCode/Puzzles/StoveBoard.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"

using namespace rule;
using namespace flag;
using namespace stoveBoard;

// Turns one way only and wraps, so a position stays within 0 to 7: after 7 comes (7 + 1) % 8 = 0.
void turnDial(StoveDials& dials, size_t dial) { dials[dial] = (dials[dial] + 1) % stepsAround; }

bool areRight(const StoveDials& dials) { return dials == stoveBoard::right; }

Stove::Stove()
    : solved_(keep({message(10084), set(kitchenPuzzleComplete), set(stovePuzzleSolved),
                    objective(1730), rule::play("EmblemFallDownChimney"),
                    milestone("Puzzle Completed - Sanctuary Stove")})) {
    game->puzzleStove = [this] { play(); };
    game->puzzleStove.endings = {solved_};
}

void Stove::play() {
    if (!puzzle_.open("bg.jpg")) return;
    for (size_t dial = 0; dial < places.size(); ++dial) {
        stage::Object picture = puzzle_.show("knob.png", places[dial].x, places[dial].y);
        picture.setAnchor(0.5, shaft);
        picture.setRotation(step * game->stoveDials[dial]);
        puzzle_.onTouch(picture, [=, this] { turn(dial, picture); });
    }
    puzzle_.addButtons({.x = screen::contentWidth - 2 * Puzzle::buttonSize,
                        .y = screen::contentHeight - 1.5 * Puzzle::buttonSize,
                        .leave = [this] { puzzle_.close(); },
                        .hintOpacity = 0.9});
}

void Stove::turn(size_t dial, stage::Object picture) {
    constexpr double turnTime = 80;
    const double before = step * game->stoveDials[dial];
    // A touch during the last turn first snaps the dial to where that turn was to end, so that
    // picture and position can't drift apart. The target may be a full circle: from position 7 it
    // turns from 315 to 360 degrees, not back to 0.
    picture.setRotation(before);
    puzzle_.time().to(picture, {.rotation = before + step, .time = turnTime});
    turnDial(game->stoveDials, dial);
    tarnvel.sound->soundFile("gameaudio/lightSwitch.mp3");
    if (!areRight(game->stoveDials)) return;
    puzzle_.log("PUZZLE COMPLETED!!");
    picture.setRotation(before + step);  // nothing turns while the puzzle closes
    puzzle_.close(solved_);
}
