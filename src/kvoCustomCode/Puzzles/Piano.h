// The piano whose songs open the roof. Lamps play them, and the player repeats them on the keys:
// one song per round, and in the last round all of them in a row.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "kvoCustomCode/Puzzles/PianoKeys.h"
#include "kvoCustomCode/Puzzles/Puzzle.h"
#include "main/core/Cover.h"

constexpr int lastPianoRound = pianoSongs.size() + 1;

// How far the player has come in a round since the last wrong note.
struct PianoProgress {
    size_t song = 0;  // used only in the last round
    size_t notes = 0;

    enum Result { wrong, right, won };
    Result strike(int round, char note);
};

class Piano {
  public:
    Piano();  // fills in Game::puzzlePiano and PlaySequence

  private:
    void play();
    void addKey(const std::string& picture, double x, char note);
    void strike(char note);
    void close(int story = -1);

    void playRound(int round);
    void light(std::string_view notes);
    void endShow();

    Puzzle puzzle_{"PIANO PUZZLE", "Piano"};
    PianoProgress progress_;
    double opened_ = 0;                    // when the board was opened, by the monotonic clock
    std::array<int, lastPianoRound> won_;  // rules, by round

    // The lamps play in the open room, without its interface.
    Scope show_;
    OnTop place_;
    SharedSwitch::Hold hidesInterfaces_;
};
