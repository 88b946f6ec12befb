/*
 * Runs the wall of gears, on which the player hangs loose gears until the driving gear turns the
 * goal. Each gear is a body in the physics world and a separate picture that copies its place at
 * each frame. A dropped gear goes from hang() through a short wait to mesh(), or sparks and comes
 * off if it overlaps a neighbour too much; release() undoes all this and is also the first step of
 * lifting. The axle, the pivot and the partner lists hold the state, and timers read it for the
 * hum, the intro's explosion and the win.
 */
#include "kvoCustomCode/Puzzles/Gears.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/SoundOperations.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Puzzles.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "main/views/Rule.h"
#include "platform/physics/Trace.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"

using namespace rule;
using namespace flag;
using gearBoard::kinds;
using physics::Filter;
using stage::Point;

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;

constexpr int ofEachKind = 3;

const std::vector<Point> axles = [] {
    std::vector<Point> places;
    for (const gearBoard::Axle& axle : gearBoard::axles) places.push_back({axle.x, axle.y});
    return places;
}();

// Loose gears fall past all others. Gears on axles may reach beyond the walls, which would
// otherwise push them aside.
constexpr Filter sideGear{.category = 1, .mask = 4}, looseGear{.category = 2, .mask = 8},
    hangingGear{.category = 4, .mask = 5}, laidOutGear{.category = 4, .mask = 13},
    wall{.category = 8, .mask = 6}, nothing{.mask = 0};

constexpr size_t usefulAxles = 12;  // the others lead nowhere

double randomFrom(double from, double to) {
    return General::randomBetween(static_cast<int>(from), static_cast<int>(to));
}

}  // namespace

// Above 0 the circles cut into each other, below 0 they are apart. A gear of radius 104.5 on axle
// 6 and one of 129 on axle 2, with 229.04 between them, give 233.5 - 229.04, about 4.5: less than
// the height of a tooth, so they mesh.
double overlap(Point a, double radiusA, Point b, double radiusB) {
    return radiusA + radiusB - std::hypot(a.x - b.x, a.y - b.y);
}

Gears::Gears()
    : solved_(keep({set(hangmanGearPuzzleComplete), objective(1754), set(dadLowered),
                    set(playSterileSobbingWoman), milestone("Puzzle Completed - Gears (Hangman)"),
                    start(&Game::csHangmanLowering)})) {
    game->puzzleGears = [this](bool inIntro) { play(inIntro); };
    game->puzzleGears.endings = {solved_};
    game->closeGearsInIntro = [this] {
        if (inIntro_) puzzle_.fadeAway(-1, 0);
    };
}

// ---- The board.

void Gears::play(bool inIntro) {
    constexpr double gravity = 9.8, updateHumEvery = 200, checkEvery = 250, untilButtons = 1000;
    if (!puzzle_.open("ScreenshotCam_Gears_Background.jpg")) return;
    inIntro_ = inIntro;
    // One object serves every opening, so the state of the last has to go: after an explosion in
    // the intro, for example, freeAxleNear() would refuse all axles.
    hasSignalled_ = hasExploded_ = false;
    fastSince_.reset();
    puzzle_.world.start({.gravity = {0, gravity}, .unitsPerMetre = 90});
    puzzle_.workbench.letTilt(gravity);
    puzzle_.addWalls(width + 10, wall);

    gears_.clear();
    // Room for 14: two side gears and three of each of the four kinds. One more could move the
    // list in memory and leave partners and listeners with dead addresses.
    gears_.reserve(2 + ofEachKind * std::size(kinds));  // they know each other by address
    shadows_ = stage::group();
    puzzle_.layer().insert(shadows_);
    addSideGear(addGear(gearBoard::driving, {0, height / 2}, sideGear),
                {.motor = physics::Motor{.speed = 150, .maxTorque = 5000}});
    // Has to be the second gear added, as checkGoal() reads it as gears_[1].
    addSideGear(addGear(gearBoard::goal, {width, height / 2}, sideGear), {});
    addAxles();
    looseGears_ = stage::group();
    sparks_ = stage::group();
    for (const stage::Object& group : {looseGears_, sparks_}) puzzle_.layer().insert(group);
    for (const gearBoard::Kind& kind : kinds) {
        for (int i = 0; i < ofEachKind; ++i) addLooseGear(kind);
    }
    // Loose gears have been placed by their bodies alone; without this their pictures would stand
    // at (0, 0) until the first frame.
    showTurning();
    turning_.close();
    turning_.onFrame([this] { showTurning(); });

    puzzle_.time().every(updateHumEvery, [this] { updateHum(); });
    if (inIntro) {
        game->gearsInIntro = puzzle_.layer();
        tarnvel.online->callHomeMilestone("Puzzle Started - Gears (Intro)");
        return;
    }
    puzzle_.time().every(checkEvery, [this] { checkGoal(); });
    puzzle_.addButtons({.x = Puzzle::buttonSize,
                        .y = Puzzle::buttonSize,
                        .leave = [this] { close(); },
                        .delay = untilButtons});
}

void Gears::addAxles() {
    constexpr double scale = 1.2;
    for (const Point& axle : axles) {
        puzzle_.show("ScreenshotCam_Gears_Axle.png", axle.x, axle.y).setScale(scale);
    }
    puzzle_.workbench.mark(tarnvel.switches->debugMode, [](Workbench& on) {
        for (size_t i = 0; i < axles.size(); ++i) {
            on.label(std::to_string(i + 1), axles[i],
                     i < usefulAxles ? stage::white : Workbench::red);
        }
    });
}

bool Gears::isTaken(int axle) const {
    return std::ranges::any_of(gears_, [&](const Gear& gear) { return gear.axle == axle; });
}

Gears::Gear& Gears::addGear(const gearBoard::Kind& kind, Point place, const Filter& filter) {
    Gear& gear = gears_.emplace_back();
    gear.kind = &kind;
    gear.wheel = puzzle_.show(kind.picture, 0, 0);
    std::vector<physics::Shape> shapes{physics::Circle{kind.radius}};
    if (tarnvel.switches->computeAllOutlines) shapes = physics::trace(gear.wheel);
    gear.body = puzzle_.world.addUnseen(place, {.shapes = shapes,
                                                .density = 10,
                                                .friction = 1,
                                                .bounce = 0.001,
                                                .filter = filter,
                                                .angularDamping = 2});
    gear.turn = randomFrom(0, 45);
    // Shadow and gloss stay where the light is, while the wheel turns between them.
    gear.group = stage::group();
    gear.group.setPosition(place.x, place.y);
    gear.shadow = puzzle_.show("Gear_Shadow.png", 0, 0);
    stage::Object gloss = puzzle_.show("Gear_Gloss.png", 0, 0);
    const double withinTeeth = 2 * (kind.radius - gearBoard::toothHeight);
    for (auto& [part, size] :
         {std::pair{&gear.shadow, gear.wheel.width()}, {&gloss, withinTeeth}}) {
        part->setWidth(size);
        part->setHeight(size);
    }
    gear.group.insert(gear.wheel);
    gear.group.insert(gloss);
    layShadow(gear);
    return gear;
}

// A gear on an axle casts its shadow on the wall, so that none falls on the gears beside it. A
// loose one casts it on whatever it covers.
void Gears::layShadow(Gear& gear) {
    // Larger gears throw it further: 14.3 for a radius of 129, 6.2 for 55.5. A hanging gear's
    // shadow lies outside its group, so the group's place is added; a loose one's moves with the
    // group.
    const double offset = gear.kind->radius / 9;
    if (gear.pivot.exists()) {
        shadows_.insert(gear.shadow);
        gear.shadow.setPosition(gear.group.x() + offset, gear.group.y() + offset);
    } else {
        gear.group.insert(0, gear.shadow);
        gear.shadow.setPosition(offset, offset);
    }
}

// Pins the gear to the wall at the point where it is, around which it then turns.
void Gears::pin(Gear& gear, const physics::Pivot& pivot) {
    // Takes the body's place as it is, so callers move the body first. The group is put there
    // before layShadow() runs, which reads its position.
    const Point place = gear.body.position();
    gear.pin = puzzle_.world.addUnseen(
        place, {.shapes = {physics::Circle{1}}, .isFixed = true, .filter = nothing});
    gear.pivot = puzzle_.world.pivot(gear.pin, gear.body, place, pivot);
    gear.group.setPosition(place.x, place.y);
    layShadow(gear);
}

void Gears::addSideGear(Gear& gear, const physics::Pivot& pivot) {
    const Point place = gear.body.position();
    puzzle_.layer().insert(gear.group);
    pin(gear, pivot);
    stage::Object panel = puzzle_.show("ScreenshotCam_Gears_WallPanel.png", place.x, place.y);
    const double scale = (gear.wheel.height() + 30) / panel.height();
    panel.setScale(scale);
    if (place.x > 0) panel.setXScale(-scale);
}

void Gears::addLooseGear(const gearBoard::Kind& kind) {
    // Whoever lays out the board needs gears that push each other aside.
    Gear& gear = addGear(kind, {}, tarnvel.switches->puzzleBuildingMode ? laidOutGear : looseGear);
    looseGears_.insert(gear.group);
    const double margin = gear.wheel.width();
    gear.body.setPosition(
        {randomFrom(margin, width - margin), randomFrom(margin, height - margin)});
    gear.body.onContact([&gear](const physics::Contact& contact) {
        constexpr double fast = 200;
        if (std::max(contact.velocity.x, contact.velocity.y) <= fast) return;
        gear.hit.play("gameaudio/IMPACT_Metal_Cling_Deep_Damped_mono.mp3");
    });
    stage::Object grip = stage::circle(0, 0, kind.radius);
    grip.setOpacity(0);
    grip.setHitWhileInvisible(true);
    gear.group.insert(grip);
    if (puzzle_.workbench.layOut(grip, gear.body)) return;
    // A tap on its rim doesn't pull a gear off its axle.
    puzzle_.letDrag(grip,
                    {.lift = [this, &gear](Point) { return lift(gear); },
                     .drop = [this, &gear](Point) { drop(gear); },
                     .hasFreePlaceAt = [this](Point finger) { return freeAxleNear(finger) >= 0; },
                     .distance = input::tapDistance});
}

void Gears::showTurning() {
    if (!puzzle_.layer()) return turning_.close();
    for (Gear& gear : gears_) {
        const Point place = gear.body.position();
        gear.group.setPosition(place.x, place.y);
        // The physics engine turns meshing gears equally fast, so the pictures of small ones turn
        // faster.
        const double ratio = static_cast<double>(gearBoard::driving.teeth) / gear.kind->teeth;
        // The driving gear has 25 teeth, so the smallest kind, with 13, turns its picture by 25 /
        // 13: 90 degrees of the body show as 173. gear.turn is added on top, in degrees of the
        // picture.
        gear.wheel.setRotation(ratio * gear.body.rotation() + gear.turn);
    }
}

// Puts gears on axles beneath the loose ones, and large gears beneath small ones.
void Gears::stack() {
    for (bool areHanging : {true, false}) {
        for (Gear& gear : loose()) {
            if ((gear.axle >= 0) == areHanging) gear.group.toFront();
        }
    }
}

// ---- What the player does.

physics::Joint Gears::lift(Gear& gear) {
    release(gear);
    // Has to follow release(), which restacks the gears and could put others over this one.
    gear.group.toFront();
    return puzzle_.world.touch(gear.body, gear.body.position(),
                               {.maxForce = 150 * gear.body.mass(), .frequency = 3, .damping = 1});
}

int Gears::freeAxleNear(Point place) const {
    constexpr double reach = 50;
    const int axle = Puzzle::targetNear(place, reach, axles);
    return hasExploded_ || isTaken(axle) ? -1 : axle;
}

void Gears::drop(Gear& gear) {
    const int axle = freeAxleNear(gear.body.position());
    if (axle >= 0) {
        hang(gear, axle);
    } else {
        // lift() has released it already; here it is the stacking that matters, as the gear was
        // brought to the front.
        release(gear);
    }
}

void Gears::hang(Gear& gear, int axle) {
    constexpr double untilMeshed = 50;
    const Point place = axles[static_cast<size_t>(axle)];
    gear.axle = axle;
    // From here on it meets side gears and other hanging ones, categories 1 and 4 in its mask of
    // 5, but neither loose gears nor walls.
    gear.body.setFilter(hangingGear);
    gear.body.setPosition(place);
    gear.body.setVelocity({});
    gear.body.setDamping(0, 2);
    pin(gear, {});
    stack();
    tarnvel.sound->soundFile("gameaudio/IMPACT_Incoming_Buzz_Metal_01_mono.mp3");
    // Gears may overlap by up to a tooth's height, 10. Two of the largest on axles 2 and 6 come to
    // 258 - 229.04, about 29, so the new one is thrown off before it meshes with anything.
    for (const Gear& other : gears_) {
        if (&other == &gear || !other.pivot.exists()) continue;
        if (overlap(place, gear.kind->radius, other.body.position(), other.kind->radius) >
            gearBoard::toothHeight)
            return releaseSparking(gear, other);
    }
    // The copied pivot stands for this one hanging: if the gear is taken off and hung up again
    // within the wait, the old pivot is gone and only the newer timer meshes it.
    puzzle_.time().after(untilMeshed, [this, &gear, pivot = gear.pivot] {
        if (pivot.exists()) mesh(gear);
    });
}

// Partner lists are symmetric, so the gear is struck from each partner's list as its own is
// emptied. The order of the rest matters, too: layShadow() asks whether the pivot still exists,
// the test for the damping needs the old axle, and stack() needs the new one.
void Gears::release(Gear& gear) {
    for (Gear* partner : std::exchange(gear.partners, {})) std::erase(partner->partners, &gear);
    gear.pivot.remove();
    gear.pin.remove();
    gear.body.setFilter(looseGear);
    if (gear.axle >= 0) gear.body.setDamping(0, 0);  // it spins on in the hand
    gear.axle = -1;
    layShadow(gear);
    stack();
}

void Gears::releaseSparking(Gear& gear, const Gear& other) {
    constexpr double sparkTime = 3000, untilOff = 100;
    const Point a = gear.body.position(), b = other.body.position();
    tarnvel.particles->SingleShot({.type = "rad_spark_short",
                                   .xPos = (a.x + b.x) / 2,
                                   .yPos = (a.y + b.y) / 2,
                                   .alpha = 1,
                                   .scale = 2,
                                   .rotation = other.body.angularVelocity() > 0 ? 45 : 0},
                                  sparkTime, sparks_);
    tarnvel.sound->soundFile("gameaudio/GearBadPlacement.mp3");
    puzzle_.time().after(untilOff, [this, &gear, pivot = gear.pivot] {
        if (pivot.exists()) release(gear);
    });
}

// ---- Teeth.

void Gears::mesh(Gear& gear) {
    for (Gear& other : gears_) {
        if (&other == &gear || !other.pivot.exists()) continue;
        // Two gears hung in quick succession each have a timer, and the first may already have
        // joined them.
        if (std::ranges::find(gear.partners, &other) != gear.partners.end()) continue;
        if (overlap(gear.body.position(), gear.kind->radius, other.body.position(),
                    other.kind->radius) < 0)
            continue;
        // Comes before the two are made partners: fitTeeth() follows the partner lists and would
        // otherwise reach the other gear straight away.
        fitTeeth(gear, other);
        puzzle_.world.gear(other.pivot, gear.pivot);
        gear.partners.push_back(&other);
        other.partners.push_back(&gear);
    }
}

// Turns the picture of one gear a little, so that its teeth lie in the other's gaps. All gears that
// mesh with it already turn along.
void Gears::fitTeeth(Gear& gear, Gear& other) {
    constexpr double idle = 1;
    // A gear without partners is itself the one turned. If it already has some, it is turned along
    // with them only while the other gear runs; otherwise the idle other one gives way.
    const bool gearMoves = gear.partners.empty() || std::abs(other.body.angularVelocity()) > idle;
    Gear& still = gearMoves ? other : gear;
    Gear& moved = gearMoves ? gear : other;
    const Point from = still.body.position(), to = moved.body.position();
    const double way = std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi;
    auto teethAt = [](const Gear& which, double angle) {
        return (angle - which.wheel.rotation()) * which.kind->teeth / 360;
    };
    // The teeth fit when this sum is a whole number and a half.
    const double off = teethAt(still, way) + teethAt(moved, way + 180) - 0.5;
    const double teeth = off - std::round(off);

    std::vector<std::pair<Gear*, double>> reached{{&moved, teeth}};
    // The list grows while it is walked, hence the index. Neighbours turn opposite ways by the
    // same number of teeth, so the sign flips at each step and teeth that already fit stay fitted.
    for (size_t i = 0; i < reached.size(); ++i) {
        for (Gear* partner : reached[i].first->partners) {
            const auto isKnown = [&](const auto& each) { return each.first == partner; };
            if (std::ranges::none_of(reached, isKnown))
                reached.push_back({partner, -reached[i].second});
        }
    }
    // If the gears close a ring, the gear that should keep still would turn along, too. In a ring
    // that jams, the teeth fit if all gears turn by half as much. In a ring that runs they never
    // fit exactly: then only the one gear turns, by half, so that it is off equally little on both
    // sides.
    const auto follower = std::ranges::find(reached, &still, &std::pair<Gear*, double>::first);
    if (follower != reached.end()) {
        // Equal signs mean a ring with an odd number of gears. With three, the moved and the still
        // one both get +teeth and the one between them -teeth, so after halving, two halves add up
        // to the whole at the new contact. Opposite signs would cancel out there.
        if (follower->second != teeth) reached.resize(1);
        for (auto& [each, by] : reached) by /= 2;
    }
    for (auto& [each, by] : reached) each->turn += by * 360 / each->kind->teeth;
    // Redrawn at once because mesh() may fit the next gear right away, and teethAt() reads the
    // rotation of the pictures.
    showTurning();
}

// ---- What the turning gears set off.

void Gears::updateHum() {
    constexpr double spinning = 30, volumeEach = 0.1, untilExplosion = 1500;
    int count = 0;
    bool turns = false;
    for (const Gear& gear : loose()) {
        if (gear.partners.empty()) continue;
        // Rounded down, so a gear counts from a speed of 31 on, and one slower than 1 is taken as
        // standing still.
        const double speed = std::floor(std::abs(gear.body.angularVelocity()));
        if (speed > spinning) ++count;
        if (speed > 0) turns = true;
    }
    puzzle_.hum("gameaudio/GearLoop.wav", turns ? volumeEach * count : 0);
    // The exchange stands last, so that the flag is set only when three gears do turn, and the
    // signal goes out once per opening.
    if (!inIntro_ || count < 3 || std::exchange(hasSignalled_, true)) return;
    Events::send({"Intro_ThreeGearsAttached"});
    puzzle_.time().after(untilExplosion, [this] { explode(); });
}

void Gears::explode() {
    constexpr double strongest = 500, dustTime = 3000;
    hasExploded_ = true;
    for (Gear& gear : loose()) {
        release(gear);
        const Point place = gear.body.position();
        // The push lands 10 to the left of the centre and 10 above it, so it can set the gear
        // spinning as well. It needs the gear released first, or the pivot would hold it.
        gear.body.applyImpulse(
            {randomFrom(-strongest, strongest), randomFrom(-strongest, strongest)},
            {place.x - 10, place.y - 10});
        tarnvel.particles->SingleShot(
            {.type = "rad_introBombDust", .xPos = width / 2, .yPos = -150, .alpha = 1, .scale = 1},
            dustTime, puzzle_.layer());
    }
}

void Gears::checkGoal() {
    constexpr double fastEnough = 100, longEnough = 3000;
    const int needed = tarnvel.switches->gearNeededToEndGame;
    // The sign counts: the goal has to turn the same way as the driving gear, which it does with
    // the chain's eleven gears between them. A single check that finds it too slow starts the wait
    // of 3000 afresh.
    if (gears_[1].body.angularVelocity() < fastEnough || (needed > 0 && !isTaken(needed - 1)))
        return fastSince_.reset();
    if (!fastSince_) fastSince_ = Clock::game();
    if (Clock::game() - *fastSince_ < longEnough) return;
    if (tarnvel.switches->testFlag) return puzzle_.workbench.sayThatItIsWon();
    close(solved_);
}

void Gears::close(int story) {
    // The scene that the rules begin lies over the view and draws it.
    if (story == solved_) {
        puzzle_.fadeAway(story);
    } else {
        puzzle_.close(story);
    }
}
