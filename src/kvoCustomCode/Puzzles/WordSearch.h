// A wall of letters, in which the player strikes out sixteen words with a bloody finger. It stays
// open until all are found. A player who quits the game in between finds the smears still there.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kvoCustomCode/Puzzles/Puzzle.h"
#include "main/game/LetterWall.h"

struct Letter {
    int row, column;  // from 0, at the upper left
    bool operator==(const Letter&) const = default;
};
std::optional<Letter> letterAt(stage::Point finger);
// The letters from one to the other; empty unless they share a row, a column or a diagonal.
std::string textBetween(Letter first, Letter last);
// The hidden word that is spelled there, forward or backward, or nullptr.
const letterWall::Word* wordBetween(Letter first, Letter last);

class WordSearch {
  public:
    WordSearch();  // fills in Game::puzzleWords

  private:
    void play();
    bool follow(const TouchEvent& event);
    void take(Letter letter);
    void endLine();
    void smearAgain();
    void smear(const letterWall::Word& word, Letter first, Letter last, double time);
    void labelLetters(Workbench& on) const;
    void addList();
    void enlargeList(bool isLarge);

    Puzzle puzzle_{"WORD SEARCH PUZZLE", "WordSearch"};
    std::optional<Letter> first_, last_;  // of the line that is being drawn
    FingerId finger_ = 0;                 // that draws it
    stage::Object line_;
    stage::Object smears_;  // beneath the letters, which stay readable
    std::vector<const letterWall::Word*> found_;
    size_t smeared_ = 0;
    stage::Object list_, shade_;  // the paper with the words, and what darkens the wall behind it
    int solved_;                  // a list of rules
};
