/*
 * Runs the three boards of wooden blocks as small physics worlds. Opening a board builds its walls
 * and blocks, and a timer then looks again and again whether everything lies still inside the
 * chalk drawing. Once it does, or once the player skips the rocket, the solving step reports the
 * result and the closing step runs the ending that belongs to the board. The number of the open
 * board steers all of this, so it is set before anything is built. The rocket differs from the
 * others: its gravity follows the device, and it can offer a skip.
 */
#include "kvoCustomCode/Puzzles/Blocks.h"

#include <algorithm>
#include <cmath>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Puzzles.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"
#include "main/online/Online.h"
#include "main/views/Rule.h"
#include "main/views/Twins.h"
#include "platform/physics/Trace.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/widgets/Dialogs.h"

using namespace rule;
using namespace flag;
using blocks::Corner;
using blocks::Corners;
using stage::Point;

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
// Boards count from 1, so the lists of boards and endings are read at the number minus 1.
constexpr int house = 1, train = 2, rocket = 3;

// Counts the edges that lie to the right of the point; an odd number means inside. In a square
// from 0 to 10, the point (5, 5) has just the right edge beyond it, so it is inside. This works
// for hollow outlines and for corners in either direction.
bool holds(const Corners& corners, Corner point) {
    bool isInside = false;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Corner a = corners[i], b = corners[(i + 1) % corners.size()];
        // The first half skips level edges, so the division never meets a zero. As it takes a
        // corner at the very height of the point as not below it, a line through a corner isn't
        // counted twice.
        if ((a.y > point.y) != (b.y > point.y) &&
            point.x < a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x)) {
            isInside = !isInside;
        }
    }
    return isInside;
}

}  // namespace

// The corners of the piece aren't enough: where the drawing has a recess, its corner can poke into
// the side of a piece whose own corners are all inside. The second test catches that.
bool blocks::isWithin(const Corners& piece, const Corners& drawing) {
    return std::ranges::all_of(piece, [&](Corner each) { return holds(drawing, each); }) &&
           std::ranges::none_of(drawing, [&](Corner each) { return holds(piece, each); });
}

Blocks::Blocks() {
    // Two endings share this: the rocket's always runs it, the train's just when the rocket
    // already counts as done.
    const Action allBuilt =
        together({set(thirdBuilt), objective(1733), message(10910), set(babyCabUnlocked),
                  rule::play("DoorLockUnlockGeneral"), rule::play("BabyLaugh3")});
    // The order must follow the board numbers, since solve() picks the ending by position.
    solved_ = {
        keep({set(babyBoardBigDone), message(10908), objective(1731), rule::play("BabyLaugh1"),
              milestone("Puzzle Completed - Block #1")}),
        // Without a motion sensor the rocket can't be built, so it counts as done from the start.
        keep({set(babyBoardSmallDone), set(secondBuilt), milestone("Puzzle Completed - Block #2"),
              when(babyBoardTallDone, {allBuilt},
                   {message(10909), objective(1732), rule::play("BabyLaugh2")})}),
        keep({set(babyBoardTallDone), milestone("Puzzle Completed - Block #3"), allBuilt})};
    game->puzzleBlocks = [this](int board) { play(board); };
    game->puzzleBlocks.endings = {solved_.begin(), solved_.end()};
}

// ---- The board.

void Blocks::play(int number) {
    // The number must be from 1 to 3; it isn't checked. Times are in milliseconds.
    constexpr double checkEvery = 400, untilButtons = 1000;
    if (!puzzle_.open(boards_[static_cast<size_t>(number) - 1].picture)) return;
    board_ = number;
    begun_ = Clock::game();
    // This gravity pulls down the screen. On the rocket board it lasts until fallAsTurned()
    // replaces it.
    puzzle_.world.start({.gravity = {0, 13}, .unitsPerMetre = 90});
    if (number == rocket) {
        puzzle_.hold(tarnvel.online->withoutAdverts);
        if (tarnvel.switches->useZiridEVA) addSkip();
        puzzle_.onMotion([this](const MotionEvent& event) { fallAsTurned(event); });
        // After a suspension the device may be held differently, so gravity keeps its last
        // direction until a block is lifted again.
        puzzle_.time().onEvent(Events::system, [this](const Event& event) {
            if (event.phase == "suspend") fallsAsTurned_ = false;
        });
    }
    addWalls();
    pieces_.clear();
    // The list is filled completely before addPiece() runs, because the callbacks made there keep
    // references to its elements, and a growing list could move them.
    for (const blocks::Block& block : board().blocks) pieces_.push_back({.block = &block});
    for (Piece& piece : pieces_) addPiece(piece);
    puzzle_.workbench.mark(tarnvel.switches->showCollisionCount, [this](Workbench& on) {
        on.label(std::to_string(outside()), {50, 50});
    });
    input::setMultitouch(true);
    puzzle_.time().every(checkEvery, [this] { check(); });
    puzzle_.addButtons({.x = Puzzle::buttonSize / 2 + 50,
                        .y = Puzzle::buttonSize / 2 + 50,
                        .leave = [this] { puzzle_.close(); },
                        .hintOpacity = 0.9,
                        .delay = untilButtons});
}

// Each wall's centre lies half its thickness beyond the edge, so its face is exactly on it: a
// bottom edge at 674 gives a centre at 774. The walls are twice as long as the screen, so they
// overlap at the corners and leave no gap.
void Blocks::addWalls() {
    constexpr double thickness = 200, smooth = 0.01, rough = 0.8;
    const blocks::Board& edges = board();
    auto add = [&](Point centre, double wallWidth, double wallHeight, double friction) {
        puzzle_.world.addUnseen(centre, {.shapes = {physics::box(wallWidth, wallHeight)},
                                         .isFixed = true,
                                         .friction = friction,
                                         .bounce = 0.001});
    };
    // The rocket stands on the right wall, so that one stays rough, while blocks slide easily
    // along the other three.
    const double others = board_ == rocket ? smooth : rough;
    add({width / 2, edges.top - thickness / 2}, 2 * width, thickness, others);
    add({width / 2, edges.bottom + thickness / 2}, 2 * width, thickness, others);
    add({edges.left - thickness / 2, height / 2}, thickness, 2 * height, others);
    add({edges.right + thickness / 2, height / 2}, thickness, 2 * height, rough);
}

void Blocks::addPiece(Piece& piece) {
    const blocks::Block& block = *piece.block;
    piece.picture = puzzle_.show(block.picture, block.start.x, block.start.y);
    std::vector<physics::Shape> shapes;
    // The body is put together from convex parts, since an outline such as the bridge's is hollow.
    // Touches and the test against the drawing use the outline instead.
    for (const Corners& part : block.shape.parts) {
        physics::Polygon& polygon =
            std::get<physics::Polygon>(shapes.emplace_back(physics::Polygon{}));
        for (const Corner& corner : part) polygon.push_back({corner.x, corner.y});
    }
    if (tarnvel.switches->computeAllOutlines) shapes = physics::trace(piece.picture);
    piece.body = puzzle_.world.add(piece.picture, {.shapes = shapes,
                                                   .friction = 0.7,
                                                   .bounce = 0.001,
                                                   .linearDamping = 0.5,
                                                   .angularDamping = 1});
    // The threshold keeps light contacts silent, such as blocks settling on each other.
    piece.body.onImpact([&piece](const physics::Body&, double newtonSeconds) {
        constexpr double hard = 3.5;
        if (newtonSeconds > hard) piece.hit.play("gameaudio/WoodenBlockHit.mp3");
    });
    puzzle_.letDrag(
        piece.picture,
        {.lift =
             [this, &piece](Point finger) {
                 fallsAsTurned_ = true;
                 // The limit grows with the mass, so heavy and light blocks follow the finger
                 // equally well, with up to about seven times the starting gravity of 13.
                 return puzzle_.world.touch(
                     piece.body, piece.grip(finger),
                     {.maxForce = 90 * piece.body.mass(), .frequency = 2, .damping = 1});
             },
         .covers = [&piece](Point finger) { return piece.covers(finger); }});
}

// These convert between the screen and the shape, whose numbers count from its middle.
Corner Blocks::Piece::toShape(Point point) const {
    // Local points count from the picture's corner, so in a picture of 190 by 110 the point (95,
    // 55) becomes (0, 0).
    const Point local = picture.toLocal(point.x, point.y);
    return {local.x - picture.width() / 2, local.y - picture.height() / 2};
}
Point Blocks::Piece::toScreen(Corner corner) const {
    return picture.toContent(corner.x + picture.width() / 2, corner.y + picture.height() / 2);
}

// Tests the outline and not the picture's rectangle, so a finger in the empty corner beside a
// gable doesn't take it.
bool Blocks::Piece::covers(Point point) const {
    return holds(block->shape.outline, toShape(point));
}

// The corners are converted as the block lies now, so its rotation is included.
bool Blocks::Piece::isIn(const Corners& drawing) const {
    Corners corners;
    for (const Corner& corner : block->shape.outline) {
        const Point place = toScreen(corner);
        corners.push_back({place.x, place.y});
    }
    return blocks::isWithin(corners, drawing);
}

// A box that is taken near the middle of an edge hangs straight from that point.
Point Blocks::Piece::grip(Point finger) const {
    // Each grip point lies 25 inside its edge and catches fingers up to 25 away in both
    // directions. For a box of 190 by 110 the upper one is (0, -30), so a finger at (5, -40) is
    // moved there. In flat boxes the upper and lower areas overlap, and the upper one wins because
    // it comes first.
    constexpr double reach = 25;
    if (!block->shape.isBox) return finger;
    const double x = picture.width() / 2 - reach, y = picture.height() / 2 - reach;
    const Corner at = toShape(finger);
    const Corner grips[] = {{0, -y}, {0, y}, {-x, 0}, {x, 0}};
    for (const Corner& grip : grips) {
        if (std::abs(at.x - grip.x) <= reach && std::abs(at.y - grip.y) <= reach)
            return toScreen(grip);
    }
    return finger;
}

// ---- Solving it.

int Blocks::outside() const {
    // The drawing already lies 22 outside the finished building, so blocks may reach 32 beyond it.
    // Their home positions aren't compared: any arrangement that fits will do.
    const Corners reach = blocks::widened(board().drawing, blocks::tolerance);
    return static_cast<int>(
        std::ranges::count_if(pieces_, [&](const Piece& piece) { return !piece.isIn(reach); }));
}

void Blocks::check() {
    constexpr double slow = 10;
    // A block in the hand may be motionless too, so being held is tested separately. The limit is
    // above zero because resting bodies can still creep a little.
    const bool lieStill = std::ranges::all_of(pieces_, [&](const Piece& piece) {
        const Point velocity = piece.body.velocity();
        return !puzzle_.isHeld(piece.picture) && std::hypot(velocity.x, velocity.y) <= slow;
    });
    if (lieStill && outside() == 0) solve();
}

// Both a finished board and a skipped rocket end here. The time is in milliseconds, so `soon` is
// ten minutes, and a skip never earns the achievement for speed.
void Blocks::solve(bool isSkipped) {
    constexpr double soon = 600000;
    const double time = Clock::game() - begun_;
    // Returns before the reports and the ending, so a test leaves the story untouched.
    if (tarnvel.switches->testFlag)
        return puzzle_.workbench.sayThatItIsWon(tostringsafe(time / 1000));
    if (board_ == rocket) {
        tarnvel.online->sendEvent("velmarch_puzzle_blocks3",
                                  {{"total_time_in_seconds", std::to_string(time / 1000)},
                                   {"wasSkipped", isSkipped ? "true" : "nil"}});
        if (!isSkipped && time <= soon) tarnvel.online->gmCenterUnlockAchievement(3);
    }
    close(solved_[static_cast<size_t>(board_) - 1]);
}

// After every board but the last, an overview over the board shows what has changed in the room.
void Blocks::close(int story) {
    // Uses the same flag as the train's ending, so the overview is left out exactly when that
    // ending runs allBuilt.
    const bool isLast =
        board_ == rocket || (board_ == train && tarnvel.flags->isTrue(babyBoardTallDone));
    if (isLast) return puzzle_.close(story);
    const bool isHouse = board_ == house;
    puzzle_.fadeAway(story);
    {
        // Draws the board as it is built now. The message has to wait until the overview is over.
        const auto hidden = tarnvel.frame->hideInterfaces.hold();
        // The interfaces are hidden just until the end of this block, which covers the redraw but
        // not the overview.
        tarnvel.frame->redrawSilently();
    }
    game->csOverviewFade(
        inCurrentVersion(isHouse ? 4268 : 4249), inCurrentVersion(isHouse ? 4254 : 4268),
        {isHouse ? babyBoardBigDone : babyBoardSmallDone}, "gameaudio/ChalkWriting.mp3");
}

// ---- The rocket.

void Blocks::fallAsTurned(const MotionEvent& event) {
    constexpr double strength = 9.8, half = 0.5;
    // A player who is reading holds the device in another way.
    if (tarnvel.checklist->isChecklistShowing || dialogs::isAlertOpen()) fallsAsTurned_ = false;
    // Once off, this stays off until a block is lifted, so the pile doesn't tumble the moment the
    // checklist closes.
    if (!fallsAsTurned_) return;
    // Gravity snaps to one of four directions. A yGravity of -1 pulls to the right, towards the
    // wall on which the rocket stands. The x axis is tested first and wins on a diagonal; with the
    // device nearly flat no case applies, and the last direction remains.
    if (event.xGravity <= -half) {
        puzzle_.world.setGravity({0, strength});
    } else if (event.xGravity > half) {
        puzzle_.world.setGravity({0, -strength});
    } else if (event.yGravity > half) {
        puzzle_.world.setGravity({-strength, 0});
    } else if (event.yGravity <= -half) {
        puzzle_.world.setGravity({strength, 0});
    }
}

// Writes the label on the wall from the bottom up, to be read with the device held upright.
void Blocks::addSkip() {
    constexpr double untilOffered = 180000, chalkTime = 1500;
    skip_ = stage::text({.text = tarnvel.texts->messageGet(11069),
                         .font = tarnvel.display->fontHandwriting,
                         .size = 100});
    // Comes before the placing, which depends on the final size.
    stage::shrinkToFit(skip_, 500);
    skip_.setMask("tarnvelflexibles/ziridEVA.noteMask.jpg");
    skip_.setMaskLimitsTouches(false);
    skip_.setRotation(-90);
    // After the quarter turn the text's width runs up the wall, so width and height swap roles. A
    // label 500 wide has its centre 280 above the bottom, which leaves 30 free below it.
    skip_.setPosition(skip_.height() / 2, height - 30 - skip_.width() / 2);
    skip_.setOpacity(0);
    puzzle_.layer().insert(skip_);
    puzzle_.letDrag(skip_, {.distance = height, .tap = [this] { askSkip(); }});
    // Once offered, the label is there from the start on later visits. Until then the three
    // minutes begin anew whenever the board is opened.
    if (tarnvel.flags->isTrue(hasBlockPuzzle3SkipButtonDisplayed)) return skip_.setOpacity(1);
    puzzle_.time().after(untilOffered, [this] {
        tarnvel.sound->soundFile("gameaudio/ChalkWriting.mp3");
        puzzle_.time().to(skip_, {.opacity = 1, .time = chalkTime});
        tarnvel.flags->set(hasBlockPuzzle3SkipButtonDisplayed, true);
        // Saved at once, so the offer is remembered even if the player quits without solving the
        // board.
        tarnvel.db->gameSave();
    });
}

void Blocks::askSkip() {
    dialogs::alert(tarnvel.texts->messageGet(559), tarnvel.texts->messageGet(17830),
                   {tarnvel.texts->messageGet(12), tarnvel.texts->messageGet(29)},
                   puzzle_.time().bind([this](const dialogs::AlertAnswer& answer) {
                       // Any other answer leaves the board as it is.
                       if (answer.button != 1) return;
                       tarnvel.online->gmCenterUnlockAchievement(20);
                       tarnvel.online->callHomeMilestone("Puzzle Skipped - Block #3");
                       // Takes the same way as a built rocket, so the ending still sets its flags
                       // and the story can go on.
                       solve(true);
                   }));
}
