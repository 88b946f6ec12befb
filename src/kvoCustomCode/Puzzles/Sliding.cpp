/*
 * Plays the box of sliding fuses, in which the red one must reach the contacts on the right. The
 * board is kept twice: fuses_ holds whole cells, pieces_ the pictures and bodies that the physics
 * moves. lift swaps a fixed body for a loose one, aim guides it along its line, and drop turns its
 * position back into a cell and fixes it again. The contacts call win, and complete runs the
 * rules. slidingLayout, fits, restingPlace and fewestMoves work on cells alone and need no open
 * puzzle.
 */
#include "kvoCustomCode/Puzzles/Sliding.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <map>
#include <string_view>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "kvoCustomCode/Puzzles/SlidingBoard.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/ItemList.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/flags/BombRooms.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"
#include "platform/stage/Screen.h"

using namespace rule;
using namespace flag;
using namespace slidingBoard;
using physics::Filter;
using stage::Point;

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;

// Only the red fuse gets past the last cell.
constexpr Filter fuseFilter{.category = 1, .mask = 15}, redFilter{.category = 2, .mask = 21},
    wallFilter{.category = 4, .mask = 3}, exitFilter{.category = 8, .mask = 1},
    contactsFilter{.category = 16, .mask = 2};

constexpr char red = 'X';
// Six rows of six cells, joined into one string; a comma ends a layout. The cells of a fuse share
// a letter, and a dot is a free cell.
constexpr std::string_view layouts[] = {
    ".BCCCE"
    "ABDDDE"
    "ABXX.E"
    "...G.."
    "...GHH"
    "IIJJ..",

    "...CD."
    "..BCDE"
    "XXBCDE"
    "FGG..."
    "FHI..."
    "FHIJJJ",

    "AAABC."
    ".DDBC."
    "EXXG.."
    "E.HGII"
    "E.HJJK"
    "LLL..K"};

// True if the fuse lies in this cell: in the same line, and from 0 to length - 1 cells past its
// start.
bool covers(const Fuse& fuse, int row, int column) {
    const int across = fuse.isUpright ? column - fuse.column : row - fuse.row;
    const int along = (fuse.isUpright ? row : column) - fuse.place();
    return across == 0 && along >= 0 && along < fuse.length;
}

Point centreOf(const Fuse& fuse) {
    const double columns = fuse.isUpright ? 1 : fuse.length;
    const double rows = fuse.isUpright ? fuse.length : 1;
    return {left + cellWidth * (fuse.column + columns / 2),
            top + cellHeight * (fuse.row + rows / 2)};
}

void labelCells(Workbench& on) {
    for (int i = 0; i < slidingSize * slidingSize; ++i) {
        const int row = i / slidingSize, column = i % slidingSize;
        // The labels count from 1, the code from 0.
        on.label("(" + std::to_string(row + 1) + ", " + std::to_string(column + 1) + ")",
                 {left + cellWidth * (column + 0.5), top + cellHeight * (row + 0.5)}, stage::white,
                 {cellWidth - 2, cellHeight - 2});
    }
}

std::vector<int> placesOf(const Fuses& fuses) {
    std::vector<int> places;
    for (const Fuse& fuse : fuses) places.push_back(fuse.place());
    return places;
}

}  // namespace

Fuses slidingLayout(int which) {
    // Layouts are numbered from 1.
    const std::string_view cells = layouts[which - 1];
    Fuses fuses;
    for (size_t first = 0; first < cells.size(); ++first) {
        const char name = cells[first];
        // A fuse is read at its first cell, the upper or left one; its other cells are skipped.
        if (name == '.' || cells.find(name) != first) continue;
        // In the last column the next character belongs to the next row, or lies past the end, so
        // it must not be looked at. In the first layout B, at index 1, is followed by C: it is
        // upright, and its two cells make its length.
        const bool isUpright = first % slidingSize == slidingSize - 1 || cells[first + 1] != name;
        const Fuse fuse{.isUpright = isUpright,
                        .length = static_cast<int>(std::ranges::count(cells, name)),
                        .row = static_cast<int>(first) / slidingSize,
                        .column = static_cast<int>(first) % slidingSize};
        // The red fuse always gets index 0, on which the search, the pictures, the filters and
        // drop rely.
        fuses.insert(name == red ? fuses.begin() : fuses.end(), fuse);
    }
    return fuses;
}

// Looks at the cells where the fuse would lie, not at those on the way there. Whoever needs a free
// path must try it cell by cell, as fewestMoves does.
bool fits(const Fuses& fuses, size_t which, int place) {
    Fuse fuse = fuses[which];
    if (place < 0 || place + fuse.length > slidingSize) return false;
    fuse.setPlace(place);
    for (int i = 0; i < fuse.length; ++i) {
        const int row = fuse.row + (fuse.isUpright ? i : 0);
        const int column = fuse.column + (fuse.isUpright ? 0 : i);
        for (size_t other = 0; other < fuses.size(); ++other) {
            if (other != which && covers(fuses[other], row, column)) return false;
        }
    }
    return true;
}

int restingPlace(const Fuses& fuses, size_t which, double place, int direction) {
    constexpr double margin = 0.008;  // by which a fuse is shorter than its cells, at each end
    // Leans towards where the finger last went. A fuse of length 2 at 2.1, pulled onwards, aims at
    // 2.1 + 0.008 + 1.984 / 4 = 2.604 and goes to 3 if that is free; with direction 0 it aims at
    // 2.108 and goes to 2. Longer fuses lean further. If no other place fits, it returns to its
    // old one.
    const double aim = place + margin + direction * (fuses[which].length - 2 * margin) / 4;
    int nearest = fuses[which].place();
    double least = slidingSize;
    for (int each = 0; each < slidingSize; ++each) {
        if (!fits(fuses, which, each) || std::abs(each - aim) >= least) continue;
        nearest = each;
        least = std::abs(each - aim);
    }
    return nearest;
}

std::vector<FuseMove> fewestMoves(Fuses fuses) {
    struct Step {
        std::vector<int> before;
        FuseMove move;
    };
    // A breadth-first search over boards, each written as the places of its fuses. reached
    // remembers the board and the move that first led to each; the start has no board before it,
    // which ends the walk back. As the queue runs in order of moves, the first solved board taken
    // from it needs the fewest. A slide over several cells is one move.
    std::map<std::vector<int>, Step> reached{{placesOf(fuses), {}}};
    for (std::deque<std::vector<int>> next{placesOf(fuses)}; !next.empty(); next.pop_front()) {
        std::vector<int> places = next.front();
        // The red fuse is two cells long, so it is at the exit when it fills the last two columns.
        if (places[0] + 2 == slidingSize) {
            std::vector<FuseMove> moves;
            for (; !reached[places].before.empty(); places = reached[places].before) {
                moves.insert(moves.begin(), reached[places].move);
            }
            return moves;
        }
        for (size_t i = 0; i < fuses.size(); ++i) fuses[i].setPlace(places[i]);
        for (size_t i = 0; i < fuses.size(); ++i) {
            for (int step : {-1, 1}) {
                for (int to = places[i] + step; fits(fuses, i, to); to += step) {
                    std::vector<int> after = places;
                    after[i] = to;
                    if (reached.try_emplace(after, Step{places, {i, places[i], to}}).second) {
                        next.push_back(after);
                    }
                }
            }
        }
    }
    // No way out. The list is also empty if the red fuse is at the exit from the start.
    return {};
}

Sliding::Sliding() {
    const BoolFlag done[] = {sterileElectricPuzzle1Done, sterileElectricPuzzle2Done,
                             sterileElectricPuzzle3Done};
    const char* milestones[] = {"Puzzle Completed - Sterile Sliding #1",
                                "Puzzle Completed - Sterile Sliding #2",
                                "Puzzle Completed - Sterile Sliding #3"};
    for (size_t i = 0; i < solved_.size(); ++i) {
        // All three lists end with the same condition, so the boxes may be solved in any order.
        // The flag is set first, so that the box just solved counts.
        solved_[i] = keep({set(done[i]), rule::play("BeepEchoy"), milestone(milestones[i]),
                           when(done[0] && done[1] && done[2],
                                {rule::drop(item::combatKnife), set(lightsTurnedOff),
                                 start(&Game::csSterile), nextMusicLevel()})});
    }
    game->puzzleSliding = [this](int layout, BoolFlag box) { play(layout, box); };
    game->puzzleSliding.endings = {solved_.begin(), solved_.end()};
}

void Sliding::play(int layout, BoolFlag box) {
    if (!puzzle_.open("base.jpg", "INITIALIZING PUZZLE # " + std::to_string(layout))) return;
    layout_ = layout;
    box_ = box;
    hasWon_ = false;
    puzzle_.world.start({.gravity = {0, 0}, .unitsPerMetre = 30});
    puzzle_.log("BUILDING GRID (" + std::to_string(slidingSize) + ", " + tostringsafe(cellWidth) +
                " x " + tostringsafe(cellHeight) + ")");
    addWalls();
    fuses_ = slidingLayout(layout);
    puzzle_.workbench.mark(tarnvel.switches->debugMode, labelCells);
    pieces_.assign(fuses_.size(), {});
    for (size_t which = 0; which < fuses_.size(); ++which) addFuse(which);
    // Leaving in the last moment of a won game still counts as solving it.
    puzzle_.addButtons({.x = width - 2 * Puzzle::buttonSize,
                        .y = height - 1.5 * Puzzle::buttonSize,
                        .leave = [this] { hasWon_ ? complete() : puzzle_.close(); },
                        .hintDistance = 75});
    for (const char* rim : {"edge_shadow.png", "edge.png"})
        puzzle_.show(rim, width / 2, height / 2);
}

// Beyond the last column is a wall that only the red fuse passes. It is stopped 12 units further
// on, by the contacts.
void Sliding::addWalls() {
    constexpr double right = width - left, gap = 12;
    auto add = [this](Point centre, double wallWidth, double wallHeight, const Filter& filter) {
        return puzzle_.world.addUnseen(centre, {.shapes = {physics::box(wallWidth, wallHeight)},
                                                .isFixed = true,
                                                .friction = 0.5,
                                                .filter = filter});
    };
    // The walls are centred on the edges of the screen and twice as thick as the border, so that
    // their inner faces lie where the cells begin.
    add({width / 2, 0}, width, 2 * top, wallFilter);
    add({width / 2, height}, width, 2 * top, wallFilter);
    add({0, height / 2}, 2 * left, height, wallFilter);
    // The red fuse's mask, 21 = 16 + 4 + 1, lacks the 8 of this wall, so it passes and meets the
    // contacts. The others have 15 = 8 + 4 + 2 + 1 and are stopped here.
    add({right + gap / 2, height / 2}, gap, height, exitFilter);
    add({(right + gap + width) / 2, height / 2}, width - right - gap, height, contactsFilter)
        .onContact([this](const physics::Contact&) { win(); });
}

void Sliding::addFuse(size_t which) {
    const Fuse& fuse = fuses_[which];
    const std::string kind =
        which == 0 ? "special"
                   : "size_" + std::to_string(fuse.length) + (fuse.isUpright ? "_vert" : "");
    pieces_[which].picture = puzzle_.show("piece_" + kind + ".png", 0, 0);
    rest(which);
    puzzle_.letDrag(pieces_[which].picture,
                    {.lift = [=, this](Point finger) { return lift(which, finger); },
                     .drop = [=, this](Point) { drop(which); },
                     .aim = [=, this](Point finger) { return aim(which, finger); }});
}

// Fixes a fuse in its cells, so that no other fuse can push it.
void Sliding::rest(size_t which) {
    Piece& piece = pieces_[which];
    const Point place = centreOf(fuses_[which]);
    // The old body goes before the picture is moved, and the new one is made where the picture
    // then stands.
    piece.body.remove();
    piece.picture.setPosition(place.x, place.y);
    piece.body = puzzle_.world.add(
        piece.picture,
        {.isFixed = true, .friction = 0.5, .filter = which == 0 ? redFilter : fuseFilter});
}

physics::Joint Sliding::lift(size_t which, Point finger) {
    Piece& piece = pieces_[which];
    // Set before aim is called below, which then sees no movement and leaves the direction at 0.
    piece.finger = fuses_[which].isUpright ? finger.y : finger.x;
    piece.direction = 0;
    piece.body.remove();
    piece.body = puzzle_.world.add(
        piece.picture,
        {.friction = 0.5, .filter = which == 0 ? redFilter : fuseFilter, .canRotate = false});
    // The force grows with the mass, so long fuses follow the finger as readily as short ones.
    return puzzle_.world.touch(piece.body, aim(which, finger),
                               {.maxForce = 500 * piece.body.mass(), .frequency = 3, .damping = 1});
}

// Keeps the fuse in its row or column.
Point Sliding::aim(size_t which, Point finger) {
    Piece& piece = pieces_[which];
    const bool isUpright = fuses_[which].isUpright;
    const double now = isUpright ? finger.y : finger.x;
    // A finger that pauses, or moves just across the line, keeps its last direction for drop.
    if (now != piece.finger) piece.direction = now > piece.finger ? 1 : -1;
    piece.finger = now;
    const Point line = centreOf(fuses_[which]);
    return isUpright ? Point{line.x, finger.y} : Point{finger.x, line.y};
}

void Sliding::drop(size_t which) {
    if (hasWon_ && which == 0) return;  // it stays at the contacts
    Fuse& fuse = fuses_[which];
    const Point now = pieces_[which].body.position(), before = centreOf(fuse);
    const double way =
        fuse.isUpright ? (now.y - before.y) / cellHeight : (now.x - before.x) / cellWidth;
    // A fuse from column 1 that was moved by 1.3 cells is at 2.3 here. fuses_ still holds the old
    // place, from which the way was measured.
    fuse.setPlace(restingPlace(fuses_, which, fuse.place() + way, pieces_[which].direction));
    rest(which);
}

void Sliding::win() {
    constexpr double untilEnd = 600, sparkTime = 2000;
    constexpr double sparks[] = {100, 215, 321};
    // The contacts may be touched more than once; the sparks and the ending must come once.
    if (std::exchange(hasWon_, true)) return;
    tarnvel.sound->soundFile("gameaudio/ElectricalSparksShort.mp3");
    for (double moment : sparks) {
        puzzle_.time().after(moment, [=, this] {
            tarnvel.particles->SingleShot(
                {.type = "rad_spark_short",
                 .xPos = static_cast<double>(General::randomBetween(1050, 1100)),
                 .yPos = static_cast<double>(General::randomBetween(275, 350)),
                 .alpha = 1,
                 .scale = 2,
                 .rotation = moment == sparks[2] ? 45.0 : 0},
                sparkTime, puzzle_.layer());
        });
    }
    // Runs on the puzzle's time, so if the arrow has already completed the game, this doesn't do
    // it again.
    puzzle_.time().after(untilEnd, [this] { complete(); });
}

void Sliding::complete() {
    puzzle_.log("PUZZLE COMPLETED!!");
    const int story = solved_[static_cast<size_t>(layout_ - 1)];
    // Set before the rules run, so that they find the box solved.
    tarnvel.flags->set(box_, true);
    // The scene that follows the last box lies over the view and draws it.
    if (layout_ == 3) {
        puzzle_.fadeAway(story);
    } else {
        puzzle_.close(story);
    }
}
