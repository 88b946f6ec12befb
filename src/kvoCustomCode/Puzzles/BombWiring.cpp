/*
 * Lets the player hang the plugs of four hinged wires on pegs, and tells Game whether the pegs are
 * filled and the colours right. play() builds the world anew at each opening, and a layout saved
 * by leave() is then laid over it. A dropped plug claims its peg at once; a joint pulls it there
 * while a timer watches, and a pivot replaces the pull on arrival. Lifting the plug undoes
 * whichever stage it has reached. Plug::peg carries this state, and the results are worked out
 * from it.
 */
#include "kvoCustomCode/Puzzles/BombWiring.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"

using namespace rule;
using namespace flag;
using physics::Filter;
using stage::Point;

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;

const std::vector<Point> pegs = [] {
    std::vector<Point> places;
    for (const bombBoard::Peg& peg : bombBoard::pegs) places.push_back({peg.x, peg.y});
    return places;
}();

// Wires pass through each other, but not through themselves: a wire that coils up would be too
// short.
constexpr Filter walls{.category = 2, .mask = 1}, nothing{.mask = 0};
// The mask takes in the walls, category 2, but no wire, category 1. What makes a wire meet itself
// is the group: its pieces share the number of their colour, from 1 for blue to 4 for red, and a
// shared positive group overrides the mask.
Filter wire(WireColour colour) {
    return {.category = 1, .mask = 2, .group = static_cast<int16_t>(colour)};
}

// In a plug's picture: its eye, and where the wire comes out.
constexpr double eyeAt = -37, wireAt = 46;

}  // namespace

// An empty peg that needs a wire ends the search with both answers false, so allWiresCorrect can't
// be true without allPegsCorrect. A wrong colour clears only the second: with all eight pegs
// filled but a blue and a white plug swapped, the result is true, false. Pegs 9 and 10 want no
// wire, and whatever hangs there is passed over.
Wiring assess(const std::array<WireColour, bombPegs>& onPegs) {
    Wiring wiring{true, true};
    for (size_t i = 0; i < onPegs.size(); ++i) {
        const WireColour wanted = bombBoard::pegs[i].wanted;
        if (wanted == WireColour::none) continue;
        if (onPegs[i] == WireColour::none) return {};
        if (onPegs[i] != wanted) wiring.allWiresCorrect = false;
    }
    return wiring;
}

BombWiring::BombWiring() : closed_(keep({clear(bombPanelRemoved)})) {
    game->puzzleBomb = [this] { play(); };
    game->puzzleBomb.endings = {closed_};
}

// ---- The board.

void BombWiring::play() {
    if (!puzzle_.open("Screenshot_Bomb_Circuit.jpg", "STARTING PUZZLE", 0)) return;
    // Has to come before the flag is set below: while it is unset, a layout still in memory
    // belongs to an earlier game.
    if (!tarnvel.flags->isTrue(bombPuzzleSeen)) lastLayout_ = {};  // a new game
    tarnvel.flags->set(bombPuzzleSeen, true);
    puzzle_.log("BUILDING WORLD");
    puzzle_.log(lastLayout_.places.empty() ? "NOT RUNNING, BUILD IT ALL"
                                           : "ALREADY RUNNING, JUST DISPLAY STUFF");
    puzzle_.world.start({.gravity = {0, 11}, .unitsPerMetre = 60, .continuous = false});
    puzzle_.addButtons({.x = Puzzle::buttonSize / 2 + 120,
                        .y = height - Puzzle::buttonSize / 2 - 70,
                        .leave = [this] { leave(); },
                        .hintOpacity = 0.9});
    puzzle_.addWalls(width - 60, walls);  // so that a plug that lies there is seen whole
    pins_.clear();
    for (const Point& peg : pegs) {
        pins_.push_back(puzzle_.world.addUnseen(
            peg, {.shapes = {physics::Circle{1}}, .isFixed = true, .filter = nothing}));
    }
    plugs_.clear();
    plugs_.reserve(8);  // their listeners know them by address
    pieces_.clear();
    const double push = lastLayout_.places.empty() ? 4 : 0.15;  // later they only sway
    addWire(WireColour::blue, {60, 40}, {push, push});
    addWire(WireColour::white, {210, 70}, {2 * push, push});
    addWire(WireColour::green, {360, 100}, {3 * push, push});
    addWire(WireColour::red, {510, 130}, {4 * push, push});
    for (Plug& plug : plugs_) plug.picture.toFront();
    for (const Point& peg : pegs) puzzle_.show("peg.png", peg.x, peg.y);
    puzzle_.workbench.mark(tarnvel.switches->isDebug, [](Workbench& on) {
        for (size_t i = 0; i < pegs.size(); ++i) on.label(std::to_string(i + 1), pegs[i]);
    });
    if (lastLayout_.places.empty()) {
        tarnvel.online->callHomeMilestone("Puzzle Started - Bomb");
    } else {
        // Needs all wires built first, since it matches saved places to pieces by index.
        restore();
    }
}

// Lays out a wire straight to the right. Each piece covers the end of the one before, where the two
// are hinged.
void BombWiring::addWire(WireColour colour, Point start, Point push) {
    // With the two plugs that makes 28 pieces. The blue wire starts at 60: its links run from 106
    // to 606, and the last plug sits at 672, hinged at 626.
    constexpr int links = 26;
    constexpr double step = 20, bend = 25;
    const std::string name = bombBoard::nameOf(colour);
    puzzle_.log("CREATING " + name + " WIRE PHYSICS");
    physics::Body before;
    auto add = [&](const std::string& file, double x, double rotation, double joint,
                   const physics::Polygon& shape, double density) {
        stage::Object picture = puzzle_.show(file, x, start.y);
        picture.setRotation(rotation);
        physics::Body body = puzzle_.world.add(picture, {.shapes = {shape},
                                                         .density = density,
                                                         .friction = 0.5,
                                                         .bounce = 0.2,
                                                         .filter = wire(colour),
                                                         .linearDamping = 0.5,
                                                         .angularDamping = 10});
        if (before.exists()) {
            puzzle_.world.pivot(before, body, {joint, start.y},
                                {.limits = physics::Limits{-bend, bend}});
        }
        body.applyForce(push, push.x);
        before = body;
        pieces_.push_back(picture);
        return body;
    };
    auto addPlug = [&](double x, double rotation, double joint) {
        const physics::Body body =
            add("wire_end_" + name + ".png", x, rotation, joint, physics::box(104, 40), 0.5);
        plugs_.push_back({.wire = colour, .picture = pieces_.back(), .body = body});
    };
    addPlug(start.x, 0, 0);
    double x = start.x + wireAt;
    for (int i = 0; i < links; ++i, x += step)
        add("wire_" + name + ".png", x, 0, x, physics::box(30, 14), 0.2);
    addPlug(x + wireAt, 180, x);

    for (Plug& plug : std::span(plugs_).last(2)) {
        puzzle_.letDrag(plug.picture,
                        {.lift =
                             [this, &plug](Point finger) {
                                 puzzle_.log("CONNECTOR GRABBED");
                                 // Comes first, so that neither an old pull nor an old pivot holds
                                 // the plug against the finger.
                                 release(plug);
                                 plug.grip = plug.picture.toLocal(finger.x, finger.y);
                                 return puzzle_.world.touch(
                                     plug.body, finger,
                                     {.maxForce = 80, .frequency = 8, .damping = 1});
                             },
                         .drop = [this, &plug](Point finger) { drop(plug, finger); }});
    }
}

void BombWiring::restore() {
    for (size_t i = 0; i < pieces_.size(); ++i) {
        const Layout::Place& place = lastLayout_.places[i];
        pieces_[i].setPosition(place.x, place.y);
        pieces_[i].setRotation(place.rotation);
    }
    for (size_t i = 0; i < plugs_.size(); ++i) {
        plugs_[i].peg = lastLayout_.pegs[i];
        if (plugs_[i].peg >= 0) bring(plugs_[i]);
    }
    updateResults();
}

// ---- Plugs and pegs.

Point BombWiring::Plug::eye() const {
    // Goes through the picture's own coordinates, so the eye turns with the plug: the right-hand
    // plug, laid out turned by 180 degrees, has it 37 to the right of its centre instead of to the
    // left.
    return picture.toContent(picture.width() / 2 + eyeAt, picture.height() / 2);
}

int BombWiring::freePegNear(Point eye) const {
    constexpr double reach = 90;
    const int peg = Puzzle::targetNear(eye, reach, pegs);
    // A peg counts as taken from the moment a plug is dropped for it, not only once it hangs
    // there. If no peg is near, -1 comes out either way, as plugs without a peg carry -1, too.
    return std::ranges::find(plugs_, peg, &Plug::peg) == plugs_.end() ? peg : -1;
}

void BombWiring::drop(Plug& plug, Point finger) {
    puzzle_.log("CONNECTOR DROPPED");
    // A quick finger is lifted before the plug has caught up with it.
    const Point eye = plug.eye(), grip = plug.picture.toContent(plug.grip.x, plug.grip.y);
    // Works out where the eye would be if the held spot were already under the finger. With the
    // eye at (600, 300), the grip at (640, 300) and the finger at (515, 115) that is (475, 115),
    // within reach of peg 1, while the eye itself is not.
    int peg = freePegNear({eye.x + finger.x - grip.x, eye.y + finger.y - grip.y});
    if (peg < 0) peg = freePegNear(eye);
    if (peg < 0) return;
    puzzle_.log("SNAPPING TO PEG");
    plug.peg = peg;
    updateResults();
    bring(plug);
}

// Expects plug.peg to be set. The joint takes hold at the eye, so it is the eye and not the plug's
// centre that is drawn to the peg.
void BombWiring::bring(Plug& plug) {
    constexpr int checks = 11;
    plug.pull =
        puzzle_.world.touch(plug.body, plug.eye(), {.maxForce = 70, .frequency = 8, .damping = 1});
    plug.pull.setTarget(pegs[static_cast<size_t>(plug.peg)]);
    approach(plug, checks);
}

// Watches a plug on the way to its peg. If it stops short, it is let go.
void BombWiring::approach(Plug& plug, int checksLeft) {
    constexpr double checkEvery = 50, near = 2, resting = 100;
    const Point eye = plug.eye(), peg = pegs[static_cast<size_t>(plug.peg)];
    if (std::hypot(eye.x - peg.x, eye.y - peg.y) <= near) return hang(plug);
    if (checksLeft == 0) return release(plug);
    // Only checks that find the pull slow use up the count, so a plug still moving briskly is left
    // alone. One that is stuck from the start is let go after 11 waits of 50.
    if (plug.pull.speed() <= resting) --checksLeft;
    // The copied joint stands for this one approach: if the plug is lifted and dropped again
    // during the wait, the old joint is gone and this watch ends, while the newer one goes on.
    puzzle_.time().after(checkEvery, [=, this, &plug, pull = plug.pull] {
        if (pull.exists()) approach(plug, checksLeft);  // else the player has taken it again
    });
}

void BombWiring::hang(Plug& plug) {
    const size_t peg = static_cast<size_t>(plug.peg);
    plug.pull.remove();
    plug.pivot = puzzle_.world.pivot(pins_[peg], plug.body, pegs[peg]);
}

void BombWiring::release(Plug& plug) {
    plug.pull.remove();
    plug.pivot.remove();
    plug.peg = -1;
    updateResults();
}

void BombWiring::updateResults() {
    // Starts with none on every peg. No entry is written twice, because freePegNear() gives a peg
    // to one plug at a time.
    std::array<WireColour, bombPegs> onPegs{};
    for (const Plug& plug : plugs_) {
        if (plug.peg >= 0) onPegs[static_cast<size_t>(plug.peg)] = plug.wire;
    }
    const Wiring wiring = assess(onPegs);
    game->allPegsCorrect = wiring.allPegsCorrect;
    game->allWiresCorrect = wiring.allWiresCorrect;
}

void BombWiring::leave() {
    // play() takes a layout with places in it as the sign that the board was built before. The
    // pieces are saved in the order of pieces_, on which restore() relies.
    lastLayout_ = {};
    for (const stage::Object& each : pieces_)
        lastLayout_.places.push_back({each.x(), each.y(), each.rotation()});
    for (const Plug& each : plugs_) lastLayout_.pegs.push_back(each.peg);
    puzzle_.close(closed_);
}
