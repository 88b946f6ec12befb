/*
 * Lets a finger draw a straight line over a wall of letters and smears over the word it spells.
 * Touches pass from follow to take, which keeps the first and the latest valid last letter, and
 * endLine judges the pair. A hit is saved as text before its smear starts, and smearAgain rebuilds
 * the smears from that text at the next opening. A word counts as found when its smear begins, but
 * the puzzle closes only when the last smear has finished spreading.
 */
#include "kvoCustomCode/Puzzles/WordSearch.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>
#include <set>
#include <sstream>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

using namespace rule;
using flag::crosswordStrikes;
using letterWall::Word;
using stage::Point;

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;

Point centreOf(Letter letter) {
    return {letterWall::columnX(letter.column), letterWall::rowY[static_cast<size_t>(letter.row)]};
}

// From 1, row by row.
std::string idOf(Letter letter) {
    return std::to_string(letter.row * letterWall::columns + letter.column + 1);
}

// For the log.
std::string nameOf(Letter letter) {
    return "(id = " + idOf(letter) + ", " +
           letterWall::rows[static_cast<size_t>(letter.row)][static_cast<size_t>(letter.column)] +
           ")";
}

}  // namespace

// Each letter owns a field of 85 by 75 around its centre, borders included. A finger outside all
// of these gives no letter; where fields met, the first in reading order would win.
std::optional<Letter> letterAt(Point finger) {
    constexpr double halfWidth = 42.5, halfHeight = 37.5;
    for (int row = 0; row < static_cast<int>(letterWall::rows.size()); ++row) {
        for (int column = 0; column < letterWall::columns; ++column) {
            const Point centre = centreOf({row, column});
            if (std::abs(finger.x - centre.x) <= halfWidth &&
                std::abs(finger.y - centre.y) <= halfHeight) {
                return Letter{row, column};
            }
        }
    }
    return {};
}

std::string textBetween(Letter first, Letter last) {
    const int down = last.row - first.row, right = last.column - first.column;
    const int steps = std::max(std::abs(down), std::abs(right));
    // The longer distance gives the number of steps, and the other must be 0 or just as long. Down
    // 2 and right 4 gives 4 steps, and 2 % 4 isn't 0, so it is no line. Down 3 and left 3 gives 3
    // steps and four letters. Testing for 0 steps first avoids a division by zero when both
    // letters are the same.
    if (steps == 0 || std::abs(down) % steps != 0 || std::abs(right) % steps != 0) return {};
    std::string text;
    for (int i = 0; i <= steps; ++i) {
        const std::string_view row =
            letterWall::rows[static_cast<size_t>(first.row + i * down / steps)];
        text += row[static_cast<size_t>(first.column + i * right / steps)];
    }
    return text;
}

// The pointer leads into letterWall::words itself, so the same word always gives the same pointer;
// found_ relies on that to recognize repeats.
const Word* wordBetween(Letter first, Letter last) {
    const std::string text = textBetween(first, last), reversed(text.rbegin(), text.rend());
    const auto found = std::ranges::find_if(letterWall::words, [&](const Word& word) {
        return word.text == text || word.text == reversed;
    });
    return found == letterWall::words.end() ? nullptr : &*found;
}

WordSearch::WordSearch()
    : solved_(keep(
          {set(flag::crosswordComplete), milestone("Puzzle Completed - Word Search"), go(4662)})) {
    game->puzzleWords = [this] { play(); };
    game->puzzleWords.endings = {solved_};
}

void WordSearch::play() {
    if (!puzzle_.open("bg.jpg")) return;
    // The object outlives each opening, so what the last one left has to go before smearAgain
    // fills found_ anew.
    first_ = last_ = {};
    found_.clear();
    smeared_ = 0;
    smears_ = stage::group();
    // Has to go in before the letters, so that smears added to this group later still lie beneath
    // them.
    puzzle_.layer().insert(smears_);
    puzzle_.show("letters.png", width / 2, height / 2).setOpacity(0.8);
    addList();
    smearAgain();
    puzzle_.workbench.mark(tarnvel.switches->debugMode,
                           [this](Workbench& on) { labelLetters(on); });
    puzzle_.layer().addTouchListener(
        puzzle_.time().bind([this](const TouchEvent& event) { return follow(event); }));
}

// Shows those letters in red at which a line from the first one may end.
void WordSearch::labelLetters(Workbench& on) const {
    for (int row = 0; row < static_cast<int>(letterWall::rows.size()); ++row) {
        for (int column = 0; column < letterWall::columns; ++column) {
            const Letter letter{row, column};
            // Before a line is begun all labels are white. The first letter itself stays white
            // too, as a line of no length has no text.
            const bool isInLine = first_ && !textBetween(*first_, letter).empty();
            on.label(idOf(letter), centreOf(letter), isInLine ? Workbench::red : stage::white,
                     {83, 73});
        }
    }
}

// ---- The line from letter to letter.

bool WordSearch::follow(const TouchEvent& event) {
    constexpr double edge = 20;
    if (event.phase == TouchPhase::began) {
        // A new touch takes over: the line of an earlier finger is judged first, and from then on
        // only events of the new finger count.
        endLine();
        finger_ = event.finger;
        puzzle_.layer().captureTouch(event.finger);  // it may leave the picture
    }
    if (event.finger != finger_) return true;
    // Reaching the edge or the word list ends the line as lifting the finger does, so a word
    // spelled up to there still counts.
    const bool isAway = event.x < edge || event.x > width - edge || event.y < edge ||
                        event.y > height - edge ||
                        General::IsEventWithinBounds(list_, event.x, event.y);
    if (event.phase == TouchPhase::ended || event.phase == TouchPhase::cancelled || isAway) {
        // Only the start of a touch may set the first letter. A finger that goes down between
        // letters, or whose line has ended, draws nothing until it touches again.
        endLine();
    } else if (event.phase == TouchPhase::began || first_) {
        if (const auto letter = letterAt({event.x, event.y})) take(*letter);
    }
    return true;
}

void WordSearch::take(Letter letter) {
    if (!first_) {
        puzzle_.log("LOGGING FIRST LETTER " + nameOf(letter));
        first_ = letter;
        return;
    }
    // A letter out of line is passed over and the line keeps its last valid end, so a finger may
    // stray a little. Returning to the first letter doesn't shorten the line either.
    if (letter == last_ || textBetween(*first_, letter).empty()) return;
    last_ = letter;
    line_.remove();
    line_ = stage::line({centreOf(*first_), centreOf(letter)}, 15);
    line_.setStrokePicture("kvoCustomCode/Puzzles/images/WordSearch/stroke_smooth.png");
    line_.setOpacity(0.7);
    puzzle_.layer().insert(line_);
}

void WordSearch::endLine() {
    line_.remove();
    // Both ends are emptied before anything can return, so calling this again, or with no line
    // begun, does nothing. A touch on a single letter has no last one and isn't judged.
    const auto first = std::exchange(first_, {}), last = std::exchange(last_, {});
    if (!first) return;
    puzzle_.log(last ? "LAST LETTER " + nameOf(*last) : "ERROR! LAST LETTER WAS NIL!");
    if (!last) return;
    puzzle_.log("CheckGuessedWord");
    const Word* word = wordBetween(*first, *last);
    if (!word || std::ranges::find(found_, word) != found_.end()) {
        return puzzle_.log("WORD NOT IN WORD LIST! (" + textBetween(*first, *last) + ")");
    }
    // The only way out is to quit the game, which mustn't cost the words that were found.
    Flags& flags = *tarnvel.flags;
    // The space separates the words for smearAgain, which splits the text at white space.
    flags.set(crosswordStrikes, flags.text(crosswordStrikes) + textBetween(*first, *last) + ' ');
    tarnvel.db->gameSave();
    smear(*word, *first, *last, 1500);
    tarnvel.sound->soundFile("gameaudio/WordSearchBloodSmear.mp3");
}

// Smears again over the words found before the player quit. Each was saved as the finger spelled
// it.
void WordSearch::smearAgain() {
    std::istringstream texts(tarnvel.flags->text(crosswordStrikes));
    const std::set<std::string> struck{std::istream_iterator<std::string>(texts), {}};
    constexpr int columns = letterWall::columns, letters = columns * letterWall::rows.size();
    // Tries every ordered pair of letters, packed into one number: with 100 letters, 205 would
    // mean from letter 2 to letter 5. If nothing was saved, the search is skipped altogether.
    for (int i = 0; i < letters * letters && !struck.empty(); ++i) {
        const int from = i / letters, to = i % letters;
        const Letter first{from / columns, from % columns}, last{to / columns, to % columns};
        const Word* word = wordBetween(first, last);
        // wordBetween accepts both directions, so the spelled text is compared as well. That way
        // the smear starts at the same end as it did under the finger.
        if (word && struck.contains(textBetween(first, last))) smear(*word, first, last, 0);
    }
}

// The smear spreads from the letter where the finger went down.
void WordSearch::smear(const Word& word, Letter first, Letter last, double time) {
    // Entered at once, not when the smear is done, so that the word can't be struck a second time
    // while it spreads.
    found_.push_back(&word);
    constexpr double hidden = 300, maskWidth = 256, maskHeight = 512;
    puzzle_.log("SMEARING OVER WORD '" + std::string(word.text) + "'");
    const Point from = centreOf(first), to = centreOf(last);
    // The smear reaches beyond the centres of the outer letters, most on a diagonal. Two centres
    // 300 apart in a row give a length of 300 + 120 = 420.
    const double beyond = first.row == last.row ? 120 : first.column == last.column ? 150 : 180;
    const double length = General::GetDistance(from, to) + beyond;
    stage::Object picture = puzzle_.show(word.smear, from.x, from.y);
    smears_.insert(picture);
    picture.setAnchor(0.5, word.start);
    picture.setHeight(length);
    // The unturned picture runs downwards: a line straight down gives 90 - 90 = 0 degrees, one to
    // the right 0 - 90 = -90.
    picture.setRotation(std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi - 90);
    // In its final place the mask is as large as the smear, with its soft ends beyond.
    picture.setMask("kvoCustomCode/Puzzles/images/WordSearch/smear_mask.jpg");
    picture.setMaskScale(picture.width() / maskWidth, (length + 2 * hidden) / maskHeight);
    // For a length of 420 the mask is 420 + 2 * 300 = 1020 long and starts 420 + 300 = 720 back.
    // That is half of both lengths together, 510 + 210, so the mask begins just short of the
    // smear.
    picture.setMaskPosition(0, -(length + hidden));
    puzzle_.time().to(picture, {.maskY = 0, .time = time, .onComplete = [this] {
                                    // Counts finished smears, as several can spread at once;
                                    // closing on found_ instead would cut off the last of them.
                                    if (++smeared_ == letterWall::words.size()) {
                                        puzzle_.log("PUZZLE COMPLETED!!");
                                        puzzle_.close(solved_);
                                    }
                                }});
}

// ---- The word list: a touch enlarges it, another one puts it back.

void WordSearch::addList() {
    list_ = puzzle_.show("wordList.png", width - 150, 200);
    list_.setScale(0.5);
    // An empty shade_ also means that the list is small, which the listener below goes by, so one
    // from an earlier opening mustn't remain.
    shade_ = {};
    list_.addTouchListener(puzzle_.time().bind([this](const TouchEvent& event) {
        // Only the start of a touch switches the size, or lifting the finger would switch it back.
        if (event.phase != TouchPhase::began) return false;
        enlargeList(!shade_);
        return true;
    }));
}

void WordSearch::enlargeList(bool isLarge) {
    constexpr double time = 500;
    puzzle_.log(isLarge ? "MAKING WORD LIST BIG" : "MAKING WORD LIST SMALL");
    if (isLarge) {
        // Another finger may still be drawing, so its line is judged before the wall is darkened.
        endLine();
        shade_ = puzzle_.addShade();
        puzzle_.time().to(shade_, {.opacity = 0.9, .time = time});
    } else {
        // Emptied at once, so that a touch during the fading already counts as enlarging and gets
        // a new shade. The old one is held by the callback, which removes it when it has faded.
        stage::Object shade = std::exchange(shade_, {});
        puzzle_.time().to(shade, {.opacity = 0, .time = time, .onComplete = [shade]() mutable {
                                      shade.remove();
                                  }});
    }
    list_.toFront();
    const double scale = isLarge ? 0.95 : 0.5;
    // The small place and scale repeat those in addList and have to be changed together with them.
    puzzle_.time().to(list_, {.x = isLarge ? width / 2 : width - 150,
                              .y = isLarge ? height / 2 : 200,
                              .xScale = scale,
                              .yScale = scale,
                              .time = time});
}
