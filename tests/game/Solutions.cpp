/*
 * Plays the puzzles with touches on the screen, so that tests can finish them as a player would.
 * solvePuzzle picks a helper by the name under which the puzzle was started. Some helpers go
 * through a fixed list of touches and count on an untouched puzzle. Those for fuses, wires, discs
 * and blocks look up the pieces on the stage and work from where these really are. Where a helper
 * has a method to find its pieces, that must run before anything is moved, because the others
 * index what it found.
 */
#include "game/Solutions.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <deque>
#include <functional>
#include <map>
#include <numbers>
#include <ranges>

#include "game/GearWall.h"
#include "kvoCustomCode/Puzzles/Lightbox.h"
#include "kvoCustomCode/Puzzles/PianoKeys.h"
#include "kvoCustomCode/Puzzles/SlidingBoard.h"
#include "kvoCustomCode/Puzzles/SwitchPlaces.h"

using stage::Point;

namespace {

// Walks the whole stage depth first and tests only objects without children, so a group is never
// returned in place of its parts. The result keeps the order of the stage; callers such as
// BombWires index into it.
std::vector<stage::Object> piecesThat(const std::function<bool(const stage::Object&)>& areWanted) {
    std::vector<stage::Object> found;
    const std::function<void(const stage::Object&)> search = [&](const stage::Object& object) {
        if (object.childCount() == 0 && areWanted(object)) found.push_back(object);
        for (int i = 0; i < object.childCount(); ++i) search(object.child(i));
    };
    search(stage::root());
    return found;
}

}  // namespace

std::vector<stage::Object> piecesOfSize(double width, double height) {
    return piecesThat(
        [=](const auto& each) { return each.width() == width && each.height() == height; });
}

// ---- The stove and the switches.

void StoveDials::turn(int dial, int times) {
    constexpr double places[] = {125, 318, 508, 696, 1150};
    for (int i = 0; i < times; ++i) tap(places[dial], 310);
}

// Turns the dials as the spoons on the kitchen wall point.
void StoveDials::solve() {
    // One tap turns a dial by an eighth, so 6 taps make three quarters of a turn. The counts hold
    // only for dials that still stand as they did at the beginning.
    constexpr int eighths[] = {6, 1, 6, 5, 4};
    for (int dial = 0; dial < 5; ++dial) turn(dial, eighths[dial]);
}

void SwitchRows::flip(int number) {
    constexpr double columns[] = {233, 495, 758, 1024};
    // Switches count from 1, four to a row: number 6 gives column (6 - 1) % 4 = 1, at x = 495, in
    // the lower row. The list in solve counts from 0, hence its + 1.
    tap(columns[(number - 1) % 4], number > 4 ? 480 : 172);
}

void SwitchRows::solve() {
    for (int number : switchPlaces::touches) flip(number + 1);
}

// ---- The electric boxes.

namespace {

// Gives the middle of a cell. Fractions are allowed, and piece needs them for fuses of even
// length.
Point cell(double row, double column) {
    return {slidingBoard::left + slidingBoard::cellWidth * (column + 0.5),
            slidingBoard::top + slidingBoard::cellHeight * (row + 0.5)};
}

}  // namespace

stage::Object FuseBox::piece(const Fuse& fuse) {
    // The way from the middle of the first cell to the middle of the fuse: 0.5 cells for a length
    // of 2, and 1 for a length of 3. A fuse is known by its middle alone, so one that lies
    // elsewhere, or between two places, gives an empty object.
    const double further = (fuse.length - 1) / 2.0;
    const Point middle = cell(fuse.row + (fuse.isUpright ? further : 0),
                              fuse.column + (fuse.isUpright ? 0 : further));
    const auto found = piecesThat([&](const auto& each) {
        return Point{each.x(), each.y()} == middle;
    });
    return found.empty() ? stage::Object() : found[0];
}

// Pushes a fuse by its first cell, over this many cells.
void FuseBox::push(const Fuse& fuse, double cells, double time, double rest) {
    const Point from = cell(fuse.row, fuse.column);
    const Point to =
        cell(fuse.row + (fuse.isUpright ? cells : 0), fuse.column + (fuse.isUpright ? 0 : cells));
    bring(from, to, time, rest);
}

void FuseBox::solve(int layout) {
    // This copy is kept in step with the screen: each push starts from where the fuse is, not from
    // where the plan wanted it. The moves build on one another, so a fuse that stopped early is
    // pushed again before the next one's turn.
    Fuses fuses = slidingLayout(layout);
    for (const FuseMove& move : fewestMoves(fuses)) {
        Fuse& fuse = fuses[move.fuse];
        const stage::Object moved = piece(fuse);
        // It slides the last quarter of its length by itself. In haste it may take several pushes.
        for (int pushes = 0; pushes < 5 && fuse.place() != move.to; ++pushes) {
            const double way = move.to - fuse.place();
            // Stops short by a quarter of the length, in either direction: a fuse of 2 cells that
            // has to go 3 is pushed by 2.5.
            push(fuse, way - std::copysign(fuse.length / 4.0, way));
            // Tries each place until the object found there is the one that was pushed. If it
            // hasn't moved, the loop ends at once.
            for (int place = 0; place < slidingSize && piece(fuse) != moved; ++place)
                fuse.setPlace(place);
        }
    }
    push(fuses[0], 1.5);  // to the contacts
}

// ---- The letters on the wall.

const std::vector<LetterStrikes::Place> LetterStrikes::places = {
    {"ALONE", {3, 1}, {7, 1}},      {"CONFUSED", {0, 7}, {0, 0}}, {"CUT", {3, 10}, {5, 10}},
    {"DANGER", {1, 3}, {6, 3}},     {"DEATH", {5, 2}, {1, 2}},    {"ESCAPE", {7, 1}, {7, 6}},
    {"EVIL", {3, 4}, {6, 7}},       {"FRAGILE", {1, 0}, {7, 6}},  {"HELPLESS", {0, 9}, {7, 9}},
    {"LOST", {4, 9}, {4, 6}},       {"SAD", {1, 4}, {3, 6}},      {"SCARRED", {1, 4}, {1, 10}},
    {"TERRIFIED", {5, 10}, {5, 2}}, {"TIRED", {4, 6}, {0, 10}},   {"TRAPPED", {0, 8}, {6, 2}},
    {"UNSAFE", {7, 0}, {2, 0}}};

Point LetterStrikes::place(Letter letter) {
    return {letterWall::columnX(letter.column), letterWall::rowY[static_cast<size_t>(letter.row)]};
}

void LetterStrikes::move(Letter letter) {
    touch(TouchPhase::moved, place(letter).x, place(letter).y);
}

void LetterStrikes::strike(Letter first, Letter last) {
    touch(TouchPhase::began, place(first).x, place(first).y);
    // Whole numbers are halved, so the stop between is a letter again: for EVIL, from {3, 4} to
    // {6, 7}, it is {4, 5}, which lies on the same diagonal.
    move({(first.row + last.row) / 2, (first.column + last.column) / 2});
    move(last);
    touch(TouchPhase::ended, place(last).x, place(last).y);
}

void LetterStrikes::solve() {
    for (const Place& each : places) strike(each.first, each.last);
}

// ---- The piano.

Point PianoFinger::place(char note) {
    if (note == 'B') return {1052, 100};
    // The note has to be one of piano::keys, because its position in that list gives the key's
    // centre. B is handled before and isn't looked up.
    const auto key = std::ranges::find(piano::keys, note, &piano::Key::note);
    return {piano::keyCentre(static_cast<size_t>(key - piano::keys.begin())), 500};
}

void PianoFinger::strike(std::string_view notes) {
    for (char note : notes) tap(place(note).x, place(note).y);
}

// ---- The four rings.

Point CipherRings::place(int ring, double degrees) {
    // Degrees run clockwise from the top around (640, 525), and ring 0 is the outermost. At 0
    // degrees it is touched at (640, 173); each further ring lies 75 closer to the middle.
    const double radius = 352 - 75 * ring, angle = degrees * std::numbers::pi / 180;
    return {640 + radius * std::sin(angle), 525 - radius * std::cos(angle)};
}

void CipherRings::turn(int ring, double from, double to) {
    const auto touchAt = [&](TouchPhase phase, double degrees) {
        touch(phase, place(ring, degrees).x, place(ring, degrees).y);
    };
    touchAt(TouchPhase::began, from);
    const double direction = to > from ? 1 : -1;
    // Goes in steps of 5 degrees and leaves the end to the two moves below. From -60 to 60 the
    // loop stops at 55, then come 59.4 and 60.
    for (double way = 0; way < std::abs(to - from) - 1; way += 5) {
        touchAt(TouchPhase::moved, from + direction * way);
    }
    touchAt(TouchPhase::moved, to - direction * 0.6);
    touchAt(TouchPhase::moved, to);  // slowly in the end, so that it isn't flicked
    touchAt(TouchPhase::ended, to);
    wait(600);
}

// Turns the rings to what the four marks show.
void CipherRings::solve() {
    turn(0, -60, 60);
    // This ring needs half a turn, made of 140 and 40 degrees. Two touches keep the finger above
    // the rings' centre all the way.
    turn(1, -80, 60);
    turn(1, 0, 40);
    turn(2, -30, 30);
    turn(3, -45, 45);
}

void CipherRings::tryIt() { tap(1185, 625); }

// ---- The bomb's wires.

void BombWires::findPlugs() {
    plugs = piecesOfSize(120, 64);
    ASSERT_EQ(plugs.size(), 8u);
    wait(2500);
}

void BombWires::drag(End end, Point to) {
    // The middle of a plug of 120 by 64. Converting it from the plug's own coordinates finds the
    // right spot even when the plug hangs at an angle.
    const Point from = plugs[end].toContent(60, 32);
    bring(from, to, 1000, 300);
}

bool BombWires::hangs(End end, int peg) const {
    // Pegs count from 1. The eye may be up to 3 away, since a hanging plug needn't come to rest
    // exactly on its peg.
    return std::hypot(eye(end).x - pegs[peg - 1].x, eye(end).y - pegs[peg - 1].y) < 3;
}

void BombWires::hang(End end, int peg) {
    drag(end, pegs[peg - 1]);
    wait(400);
    EXPECT_TRUE(hangs(end, peg)) << end << " on " << peg << ": " << eye(end).x << ", "
                                 << eye(end).y;
}

void BombWires::solve() {
    constexpr std::pair<End, int> order[] = {{blue1, 1}, {blue2, 2},  {white2, 7}, {red1, 6},
                                             {red2, 8},  {green2, 4}, {white1, 3}, {green1, 5}};
    for (const auto& [end, peg] : order) hang(end, peg);
}

// ---- The light box.

void LightDiscs::findDiscs() {
    discs_ = piecesOfSize(lightbox::discWidth, lightbox::discWidth);
    ASSERT_EQ(discs_.size(), std::size(lightbox::discs));
    wait(3000);  // until they have come to rest
}

Point LightDiscs::grip(int number) {
    constexpr double radius = lightbox::discWidth / 2.0 - lightbox::discMargin;
    const stage::Object& wanted = disc(number);
    Point best;
    double most = 0;  // room around it
    for (double x = wanted.x() - radius; x <= wanted.x() + radius; x += 5) {
        for (double y = wanted.y() - radius; y <= wanted.y() + radius; y += 5) {
            // The room at a point is its distance to the nearest rim, be it this disc's own or
            // that of another. A point 10 inside its own rim but 4 from a neighbour has 4. Under
            // another disc the value is negative.
            double room = radius - std::hypot(x - wanted.x(), y - wanted.y());
            for (const stage::Object& each : discs_) {
                if (each != wanted)
                    room = std::min(room, std::hypot(x - each.x(), y - each.y()) - radius);
            }
            // As the best begins at 0, points that are covered or lie outside the disc can't win.
            // If none is left, the expectation below reports it.
            if (room <= most) continue;
            most = room;
            best = {x, y};
        }
    }
    EXPECT_GT(most, 2) << "nothing is seen of disc " << number;
    return best;
}

void LightDiscs::carry(int number, Point to) { bring(grip(number), to, 600, 1000); }

void LightDiscs::hang(const Seat& seat) {
    const lightbox::Place axle = lightbox::places[static_cast<size_t>(seat.axle)];
    // Where other discs lie in the way it takes a few pushes. One that can't give way is put aside.
    for (int push = 0; push < 4 && disc(seat.disc).x() != axle.x; ++push) {
        // Others are moved only from the third push on, since the first two may succeed by shoving
        // them away. They go to the opposite half of the screen.
        for (int other = 1; push > 1 && other <= static_cast<int>(discs_.size()); ++other) {
            const double apart = std::hypot(disc(other).x() - axle.x, disc(other).y() - axle.y);
            if (other != seat.disc && apart < lightbox::discWidth)
                carry(other, {axle.x < 640 ? 1100.0 : 180.0, 300});
        }
        // The aim shifts with each push, from 20 above the axle to 20, 60 and 100 below it. A disc
        // that has caught on the axle has exactly the axle's x, and that ends the loop.
        carry(seat.disc, {axle.x + 30, axle.y - 20 + 40 * push});
    }
    EXPECT_EQ(disc(seat.disc).x(), axle.x) << seat.disc;
    for (int i = 0; i < 8; ++i) {
        // Whole turns are ignored: a disc at 450 degrees is right for a seat of 90. The grip is
        // looked up for each tap, in case the disc has shifted.
        if (std::lround(disc(seat.disc).rotation() - seat.rotation) % 360 == 0) return;
        const Point place = grip(seat.disc);
        tap(place.x, place.y);
    }
    ADD_FAILURE() << "disc " << seat.disc << " doesn't turn";
}

// The disc beside the lamp comes last. It has only one right rotation.
void LightDiscs::solve() {
    for (const Seat& each : std::views::reverse(lightbox::solution)) hang(each);
}

// ---- The toy blocks.

namespace {

const BlockBuilder::Plan plans[] = {{{0, 5, 2, 1, 3, 6, 4, 7, 8}, {{5, 375}, {905, 1275}}},
                                    {{6, 0, 3, 10, 4, 5, 8, 7, 2, 1, 9}, {{5, 260}, {1040, 1275}}},
                                    {{0, 4, 5, 9, 6, 3, 7, 8, 1, 2}, {{430, 713}}}};

}  // namespace

void BlockBuilder::findBlocks(int number) {
    board_ = number == 1 ? blocks::building() : number == 2 ? blocks::train() : blocks::rocket();
    plan_ = &plans[number - 1];
    places_.clear();
    // The places follow the plan's order of building, while the pictures below follow the board's
    // numbering. A place therefore carries the number of its block.
    for (size_t block : plan_->order) {
        const blocks::Corner home = board_.blocks[block].home;
        places_.push_back({block, {home.x, home.y}});
    }
    pictures.clear();
    const std::function<void(const stage::Object&)> search = [&](const stage::Object& object) {
        for (int i = 0; i < object.childCount(); ++i) {
            const stage::Object child = object.child(i);
            const size_t next = pictures.size();
            // A picture is taken only if it lies where the next block of the board starts, so that
            // pictures[i] belongs to blocks[i]. This works only before the blocks fall, which is
            // why the wait comes last.
            if (next < board_.blocks.size() &&
                Point{child.x(), child.y()} ==
                    Point{board_.blocks[next].start.x, board_.blocks[next].start.y}) {
                pictures.push_back(child);
            } else {
                search(child);
            }
        }
    };
    search(stage::root());
    ASSERT_EQ(pictures.size(), board_.blocks.size());
    wait(2000);  // until they have come to rest
}

void BlockBuilder::holdUpright() {
    isUpright_ = true;
    // Turns gravity so that blocks fall towards greater x. From here on "up" means smaller x, and
    // the other methods swap their axes by isUpright_.
    input::motion({.yGravity = -1, .deltaTime = 1});
    wait(3000);
}

// Half the width of the block when it stands as drawn.
double BlockBuilder::halfWidth(size_t block) const {
    return (isUpright_ ? pictures[block].height() : pictures[block].width()) / 2;
}

Point BlockBuilder::onScreen(size_t block, Point fromMiddle) const {
    const stage::Object& picture = pictures[block];
    // Conversion counts from the picture's corner, hence the added halves. It takes account of how
    // the block is turned at the moment.
    return picture.toContent(picture.width() / 2 + fromMiddle.x,
                             picture.height() / 2 + fromMiddle.y);
}

// A point above the block's center of gravity, counted from the middle of its picture. Held there,
// the block hangs straight.
Point BlockBuilder::top(size_t block) const {
    const blocks::Corners& outline = board_.blocks[block].shape.outline;
    double area = 0;
    Point middle;
    for (size_t i = 0; i < outline.size(); ++i) {
        const blocks::Corner a = outline[i], b = outline[(i + 1) % outline.size()];
        // Twice the signed area of the triangle between this edge and the origin, which weighs
        // that triangle's center. For the corners (0, 0), (3, 0) and (0, 3) only one edge counts,
        // with 9, and the center comes out at (1, 1). The signs cancel in the division, so the
        // outline may run either way round.
        const double part = a.x * b.y - b.x * a.y;
        area += part;
        middle.x += part * (a.x + b.x) / 3;
        middle.y += part * (a.y + b.y) / 3;
    }
    middle = {middle.x / area, middle.y / area};
    const Point up = isUpright_ ? Point{-1, 0} : Point{0, -1};
    auto isInside = [&](double way) {
        const double x = middle.x + up.x * way, y = middle.y + up.y * way;
        return blocks::isWithin({{x - 1, y - 1}, {x + 1, y - 1}, {x, y + 1}}, outline);
    };
    // Climbs from the center of gravity until a tiny triangle 8 further up would leave the
    // outline. In a box 40 high the grip ends up about 12 above the middle, clear of the edge.
    double way = 0;
    while (isInside(way + 8)) ++way;
    return {middle.x + up.x * way, middle.y + up.y * way};
}

void BlockBuilder::carry(size_t block, Point to) {
    const stage::Object picture = pictures[block];
    const Point grip = top(block);
    // A box may as well stand on its head, and a square one on any side.
    std::vector<Point> ways{grip};
    if (board_.blocks[block].shape.isBox) ways.push_back({-grip.x, -grip.y});
    if (board_.blocks[block].shape.isBox && picture.width() == picture.height()) {
        ways.push_back({grip.y, grip.x});
        ways.push_back({-grip.y, -grip.x});
    }
    Point from = onScreen(block, grip);
    for (const Point& way : ways) {
        const Point point = onScreen(block, way);
        // Of the grips allowed, the one now highest on the screen is taken, so that a box lying
        // upside down needn't swing round.
        if (isUpright_ ? point.x < from.x : point.y < from.y) from = point;
    }
    // The way leads up, across near the top of the play area and down again, so that the block
    // passes over the others instead of pushing through them.
    const Point above = isUpright_ ? Point{60, from.y} : Point{from.x, 40};
    const Point there = isUpright_ ? Point{60, to.y} : Point{to.x, 40};
    touch(TouchPhase::began, from.x, from.y);
    Point last = from;
    for (const Point& next : {above, there, {to.x + grip.x, to.y + grip.y}}) {
        constexpr int steps = 20;
        for (int i = 1; i <= steps; ++i) {
            touch(TouchPhase::moved, last.x + (next.x - last.x) * i / steps,
                  last.y + (next.y - last.y) * i / steps);
            wait(50);
        }
        last = next;
        // Above its goal the block gets 8 seconds to stop swinging. Lowered earlier it would land
        // askew.
        wait(next == there ? 8000 : 500);
    }
    touch(TouchPhase::ended, last.x, last.y);
    wait(700);
}

bool BlockBuilder::isThere(const Place& place) const {
    const Point now = at(place.block);
    if (std::hypot(now.x - place.at.x, now.y - place.at.y) > 10) return false;
    blocks::Corners corners;
    for (const blocks::Corner& corner : board_.blocks[place.block].shape.outline) {
        const Point there = onScreen(place.block, {corner.x, corner.y});
        corners.push_back({there.x, there.y});
    }
    // The middle can be right while the block is turned the wrong way. Then some corner sticks out
    // of the drawing.
    return blocks::isWithin(corners, board_.drawing);
}

BlockBuilder::Span BlockBuilder::span(size_t block) const {
    const stage::Bounds area = pictures[block].bounds();
    return isUpright_ ? Span{area.yMin, area.yMax, area.xMin}
                      : Span{area.xMin, area.xMax, area.yMin};
}

BlockBuilder::Span BlockBuilder::span(const Place& place) const {
    const double half = halfWidth(place.block), middle = across(place.at);
    // Smaller values are higher up, so a top of 1e9 lies below everything. Any block that overlaps
    // this place then counts as lying on it.
    return {middle - half, middle + half, 1e9};
}

// Puts a block on the ground beside the drawing: of two random places, where there is more room.
void BlockBuilder::putAside(size_t block) {
    const double half = halfWidth(block);
    double place = 0, height = 0;
    for (int attempt = 0; attempt < 2; ++attempt) {
        // The greater value means the lower pile, and so more room. Choosing at random keeps build
        // from repeating the same useless move.
        const auto& [from, to] = plan_->aside[random_() % plan_->aside.size()];
        const double middle =
            std::uniform_real_distribution(from + half, std::max(from + half, to - half))(random_);
        const Span there{middle - half, middle + half, 0};
        double highest = isUpright_ ? board_.right : board_.bottom;
        for (size_t other = 0; other < pictures.size(); ++other) {
            if (other != block && span(other).meets(there))
                highest = std::min(highest, span(other).top);
        }
        if (highest <= height) continue;
        place = middle;
        height = highest;
    }
    const stage::Object& picture = pictures[block];
    // Lets go 8 above what lies there: over a pile whose top is at 500, a block 100 high gets its
    // middle at 442.
    const double centre = height - 8 - (isUpright_ ? picture.width() : picture.height()) / 2;
    carry(block, isUpright_ ? Point{centre, place} : Point{place, centre});
}

// Blocks that lie in the way are put aside. One that can't be pulled out is first freed from what
// lies on it.
void BlockBuilder::build() {
    const Place* stuck = nullptr;
    // The blocks vanish from the stage when the puzzle is done, which ends the loop. The limit of
    // 150 ends it when the building doesn't succeed.
    for (int carried = 0; carried < 150 && pictures[0]; ++carried) {
        // Finds the first block that isn't in place. The last one matches in any case, so there is
        // always a result, and when all seem right the last is carried once more.
        const Place* next = &*std::ranges::find_if(
            places_, [&](const Place& each) { return !isThere(each) || &each == &places_.back(); });
        const auto highestOn = [&](const Span& area) {
            const Place* highest = nullptr;
            // Only blocks later in the plan are looked at; those before are already where they
            // belong and must stay.
            for (const Place* other = next + 1; other <= &places_.back(); ++other) {
                const Span its = span(other->block);
                if (its.meets(area) && its.top < area.top &&
                    (!highest || its.top < span(highest->block).top))
                    highest = other;
            }
            return highest;
        };
        const Place* which = highestOn(span(*next));
        if (!which) which = next;
        // The last attempt with this block failed, so the search climbs to the topmost one above
        // it. Each step goes strictly higher, so it comes to an end.
        if (which == stuck) {
            while (const Place* on = highestOn(span(which->block))) which = on;
        }
        if (which == next) {
            carry(next->block, next->at);
            stuck = isThere(*next) ? nullptr : next;
        } else {
            putAside(which->block);
            // A block that still overlaps the place after being put aside didn't come loose, and
            // is remembered for the next round.
            stuck = span(which->block).meets(span(*next)) ? which : nullptr;
        }
    }
    wait(1000);
}

// ---- All of them.

void solvePuzzle(const std::string& started) {
    // The last character is the number, as in "puzzleSliding2". For names without one the value is
    // meaningless, and their branches don't use it.
    const int number = started.back() - '0';
    if (started.starts_with("puzzleBlocks")) {
        // Handled before the common wait, because findBlocks must see the blocks at their starting
        // points and does its own waiting.
        BlockBuilder builder;
        builder.findBlocks(number);
        if (number == 3) builder.holdUpright();
        return builder.build();
    }
    Finger::wait(2000);
    if (started == "csIntro") {
        Finger::wait(1000);  // the gears fall
        gearwall::solveIntro();
    } else if (started == "puzzleStove") {
        StoveDials::solve();
    } else if (started == "puzzleSwitches") {
        SwitchRows::solve();
    } else if (started == "puzzleWords") {
        LetterStrikes::solve();
    } else if (started == "puzzleGears") {
        gearwall::solve();
    } else if (started == "puzzleLightbox") {
        LightDiscs discs;
        discs.findDiscs();
        discs.solve();
    } else if (started == "puzzleBomb") {
        BombWires wires;
        wires.findPlugs();
        wires.solve();
        Finger::tap(165, 605);
    } else if (started.starts_with("puzzleSliding")) {
        FuseBox::solve(number);
    }
}
