/*
 * Light runs through a small graph of axles; the code works out how far it gets, shows it and ends
 * the puzzle when it arrives. Lifting, dropping or turning a disc changes its axle or the angle of
 * its picture and then calls shine(). That reads the state afresh through seated(), passes it to
 * litWays(), rebuilds the pictures in lit_ and calls win() if the eye is reached. A disc is either
 * loose, with axle 0 and a physics body, or seated, with an axle from 1 to 8 and no body.
 */
#include "kvoCustomCode/Puzzles/Lightbox.h"

#include <algorithm>
#include <cmath>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/flags/BombRooms.h"
#include "main/game/Game.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"

using namespace rule;
using namespace flag;
using lightbox::Way;
using stage::Point;

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr int step = 45, fullTurn = 360;
// The glass without its shadow: 196 / 2 - 18 = 80. It is both the physical shape and the area a
// finger can grab.
constexpr double radius = lightbox::discWidth / 2.0 - lightbox::discMargin;

// Openings turn with their disc, so the sum is wrapped: an opening at 315 on a disc turned by 45
// gives 360, which matches angle 0. The test for an empty axle has to come first, since -1 is no
// index into lightbox::discs.
bool letsThrough(const SeatedDisc& seated, int angle) {
    return seated.disc >= 0 && std::ranges::any_of(lightbox::discs[seated.disc], [&](int opening) {
               return (opening + seated.rotation) % fullTurn == angle % fullTurn;
           });
}

// The way in the direction in which light takes it.
Way taken(const Way& way, int sense) {
    // From its other end, a way points half a turn further: 4 to 8 at 45 becomes 8 to 4 at 225. A
    // sense of 0 also gives the reversed way, so callers have to sort out unlit ways themselves.
    return sense > 0 ? way : Way{way.to, way.from, (way.angle + fullTurn / 2) % fullTurn};
}

}  // namespace

// hasLight marks the places that light can leave again. A way is lit even if the disc at its far
// end turns the light away; it just ends there. For example, openings 45 and 315 on axle 2, turned
// by 45, lie at 90 and 0: light from the lamp travels at 270, comes in at 90 and goes on at 0 to
// axle 8.
LitWays litWays(const SeatedDiscs& discs) {
    LitWays lit{};
    std::array<bool, lightbox::places.size()> hasLight{};
    hasLight[lightbox::lamp] = true;
    // Light goes on from disc to disc until it finds no new way.
    for (bool isNew = true; isNew;) {
        // The passes come to an end because a lit way stays lit, so each way can ask for another
        // pass just once.
        isNew = false;
        for (size_t i = 0; i < lightbox::ways.size(); ++i) {
            for (int sense : {1, -1}) {
                const Way way = taken(lightbox::ways[i], sense);
                const auto from = static_cast<size_t>(way.from), to = static_cast<size_t>(way.to);
                // The eye never gets light in hasLight, so this also keeps a reversed way from
                // reading discs[9], which is out of range.
                if (lit[i] || !hasLight[from]) continue;
                if (way.from != lightbox::lamp && !letsThrough(discs[from], way.angle)) continue;
                lit[i] = sense;
                isNew = true;
                // Light comes in from the side opposite to its travel, so the far disc needs an
                // opening there. The eye has no entry in discs and has to be ruled out first.
                if (way.to != lightbox::eye && letsThrough(discs[to], taken(way, -1).angle))
                    hasLight[to] = true;
            }
        }
    }
    return lit;
}

bool reachesEye(const LitWays& lit) {
    for (size_t i = 0; i < lightbox::ways.size(); ++i) {
        if (lit[i] && lightbox::ways[i].to == lightbox::eye) return true;
    }
    return false;
}

Lightbox::Lightbox()
    : solved_(
          keep({set(hall2DoorUnlocked), objective(1719), message(10097), rule::play("CabinetClose"),
                clear(lightboxOpen), milestone("Puzzle Completed - Lightbox"), go(4413)})) {
    game->puzzleLightbox = [this] { play(); };
    game->puzzleLightbox.endings = {solved_};
}

void Lightbox::play() {
    if (!puzzle_.open("bg.jpg", "INITIALIZING PUZZLE # 1")) return;
    // Has to be false again before shine(), which does nothing after a win.
    hasWon_ = false;
    lit_.clear();
    constexpr double gravity = 12;
    puzzle_.world.start({.gravity = {0, gravity}, .unitsPerMetre = 90});
    puzzle_.workbench.letTilt(gravity);
    puzzle_.addWalls(width + 3);
    puzzle_.addButtons(
        {.x = Puzzle::buttonSize, .y = Puzzle::buttonSize, .leave = [this] { puzzle_.close(); }});
    // pulse() counts from here, so this comes before the first frame and the first shine().
    begin_ = Clock::game();
    light_ = stage::group();
    puzzle_.layer().insert(light_);
    puzzle_.time().onFrame([this] { pulse(); });
    for (size_t which = 0; which < discs_.size(); ++which) addDisc(which);
    puzzle_.workbench.mark(tarnvel.switches->debugMode, [this](Workbench& on) { label(on); });
    shine();
}

void Lightbox::addDisc(size_t which) {
    // The handlers below keep this reference. It holds because discs_ is an array, whose elements
    // stay in place as long as the Lightbox does.
    Disc& disc = discs_[which];
    disc = {.picture = puzzle_.show("disc_" + std::to_string(which + 1) + ".png", 0, 0)};
    const int margin = lightbox::discWidth;
    disc.picture.setPosition(General::randomBetween(margin, static_cast<int>(width) - margin),
                             General::randomBetween(margin, static_cast<int>(height) - margin));
    disc.picture.setRotation(General::randomBetween(0, step));
    loosen(disc);
    if (puzzle_.workbench.layOut(disc.picture, disc.body)) return;
    puzzle_.letDrag(disc.picture,
                    {.lift = [this, &disc](Point) { return lift(disc); },
                     .drop = [this, &disc](Point) { drop(disc); },
                     .hasFreePlaceAt = [this](Point finger) { return freeAxleNear(finger) != 0; },
                     .distance = 20,
                     .tap = [this, &disc] { turn(disc); },
                     .covers =
                         [&disc](Point finger) {
                             return General::GetDistance(
                                        finger, {disc.picture.x(), disc.picture.y()}) <= radius;
                         }});
}

void Lightbox::loosen(Disc& disc) {
    disc.axle = 0;
    disc.body.remove();
    disc.body = puzzle_.world.add(disc.picture, {.shapes = {physics::Circle{radius}},
                                                 .friction = 0.5,
                                                 .bounce = 0.1,
                                                 .angularDamping = 0.5});
    disc.body.onContact([&disc](const physics::Contact& contact) {
        if (contact.begins) disc.hit.play("gameaudio/WoodenBlockHit.mp3");
    });
}

physics::Joint Lightbox::lift(Disc& disc) {
    puzzle_.log("KNOB GRABBED");
    // Comes first because a seated disc has no body to drag, and because shine() then finds the
    // axle empty and darkens what lay behind it.
    if (disc.axle != 0) loosen(disc);
    shine();
    disc.picture.toFront();
    // The pull grows with the mass, so a disc of another size would follow the finger just as
    // briskly.
    return puzzle_.world.touch(disc.body, disc.body.position(),
                               {.maxForce = 150 * disc.body.mass(), .frequency = 3, .damping = 1});
}

int Lightbox::freeAxleNear(Point place) const {
    constexpr double reach = 75;
    std::vector<Point> axles;
    for (size_t i = 1; i < lightbox::eye; ++i) {
        axles.push_back({lightbox::places[i].x, lightbox::places[i].y});
    }
    // The list starts with axle 1, so its index is one less than the axle. If the nearest axle is
    // taken, the result is 0 and no other is tried. A dragged disc doesn't block the axle it came
    // from, since lift() has already loosened it.
    const int axle = Puzzle::targetNear(place, reach, axles) + 1;
    return std::ranges::find(discs_, axle, &Disc::axle) == discs_.end() ? axle : 0;
}

void Lightbox::drop(Disc& disc) {
    puzzle_.log("KNOB DROPPED");
    const int axle = freeAxleNear(disc.body.position());
    if (axle == 0) return;
    puzzle_.log("SNAPPING TO AXLE");
    tarnvel.sound->soundFile("gameaudio/lightSwitch.mp3");
    disc.axle = axle;
    // The position has been read above, while the body was still there. Without a body, the disc
    // stays put and loose ones can fall across it.
    disc.body.remove();
    const lightbox::Place place = lightbox::places[static_cast<size_t>(axle)];
    disc.picture.setPosition(place.x, place.y);
    // Turned on to the next eighth.
    const double rotation = disc.picture.rotation();
    // Rounding down first forgives a fraction of a degree: 90.4 becomes 90 and stays, while 91.2
    // becomes 91 and goes on to 135. Below zero, -50.5 becomes -51 and then -45.
    disc.picture.setRotation(std::ceil(std::floor(rotation) / step) * step);
    // Loose discs stay above it, since they may still fall over it.
    for (Disc& other : discs_) {
        if (other.axle == 0) other.picture.toFront();
    }
    shine();
}

void Lightbox::turn(Disc& disc) {
    if (disc.axle == 0) return;
    tarnvel.sound->soundFile("gameaudio/LightCrank.mp3");
    disc.picture.setRotation(disc.picture.rotation() + step);
    shine();
}

// ---- The light.

SeatedDiscs Lightbox::seated() const {
    SeatedDiscs seated;
    for (size_t i = 0; i < discs_.size(); ++i) {
        // Seated discs stand at multiples of 45, so rounding removes just the floating-point
        // error. The angle may be negative or grow with every tap, hence the double remainder
        // below: -45 becomes 315, and 405 becomes 45.
        const int rotation = static_cast<int>(std::lround(discs_[i].picture.rotation()));
        if (discs_[i].axle == 0) continue;
        seated[static_cast<size_t>(discs_[i].axle)] = {static_cast<int>(i),
                                                       (rotation % fullTurn + fullTurn) % fullTurn};
    }
    return seated;
}

void Lightbox::shine() {
    constexpr double volumeEach = 0.05;
    // After a win the light stays as it is, and win() can't run again while the board waits to
    // close.
    if (hasWon_) return;
    puzzle_.log("PROPAGATING POWER!");
    const LitWays lit = litWays(seated());
    puzzle_.log("REMOVING ALL POWER (except for START)");
    // Leaves lit_ empty, so that contains() below finds just the pictures shown by this call.
    for (auto& [picture, piece] : std::exchange(lit_, {})) piece.remove();
    for (size_t i = 0; i < lightbox::ways.size(); ++i) {
        const std::string picture = lightbox::pictureOf(lightbox::ways[i]);
        // Ways that share a picture show it once. With preventPowerAnimation nothing is shown, but
        // the puzzle can still be won, since reachesEye() looks at lit.
        if (!lit[i] || lit_.contains(picture) || tarnvel.switches->preventPowerAnimation) continue;
        const Way way = taken(lightbox::ways[i], lit[i]);
        if (way.from != lightbox::lamp && way.to != lightbox::eye) {
            puzzle_.log("***ADDING POWER FROM AXLE # " + std::to_string(way.from) + " TO AXLE # " +
                        std::to_string(way.to) + " AT " + std::to_string(taken(way, -1).angle) +
                        " DEGREES");
        }
        const lightbox::Place centre = lightbox::centreOf(lightbox::ways[i]);
        lit_[picture] = puzzle_.show(picture, centre.x, centre.y);
        lit_[picture].setFilter({"bloom", {{"size", {1}}}});
        light_.insert(lit_[picture]);
    }
    pulse();
    puzzle_.log("ADJUSTING VOLUME OF STATIC");
    // Counts pictures, not ways: without any seated disc there is one, for 0.05, and the solution
    // lights seven, for 0.35.
    puzzle_.hum("gameaudio/ElectricHumLoop.wav", volumeEach * static_cast<double>(lit_.size()));
    if (reachesEye(lit)) win();
}

// Labels the axles with their numbers, and the discs on them with whether light comes in.
void Lightbox::label(Workbench& on) const {
    const SeatedDiscs discs = seated();
    const LitWays lit = litWays(discs);
    for (int axle = 1; axle < lightbox::eye; ++axle) {
        const SeatedDisc& disc = discs[static_cast<size_t>(axle)];
        bool hasLight = false;
        for (size_t i = 0; i < lit.size(); ++i) {
            const Way way = taken(lightbox::ways[i], lit[i]);
            // A way that ends at closed glass leaves the disc dark, and so does one that merely
            // starts here.
            hasLight |= lit[i] && way.to == axle && letsThrough(disc, taken(way, -1).angle);
        }
        const lightbox::Place place = lightbox::places[static_cast<size_t>(axle)];
        std::string text = std::to_string(axle);
        if (disc.disc >= 0) text += hasLight ? ": lit" : ": dark";
        on.label(text, {place.x, place.y});
    }
}

// All lit ways pulse together: they flare up as the box opens, then grow brighter and dimmer.
void Lightbox::pulse() {
    constexpr double time = 850, faint = 1, weak = 3.5, strong = 6, glaring = 10;
    const double beats = (Clock::game() - begin_) / time;
    // Rises from 0 to 1 during one beat and falls back during the next: 0.5, 1 and 1.5 beats give
    // 0.5, 1 and 0.5.
    const double phase = 1 - std::abs(std::fmod(beats, 2) - 1);
    // The lower end changes from 1 to 3.5 at beat 1 without a jump, because the phase is 1 there
    // and both give 6. At beat 1.5 the result is 4.75.
    const double addedAlpha = std::lerp(beats < 1 ? faint : weak, strong, phase);
    const double gamma = std::lerp(glaring, 1, std::min(beats, 1.0));
    for (auto& [picture, piece] : lit_) {
        piece.setFilterField("addedAlpha", addedAlpha);
        piece.setFilterField("gamma", gamma);
    }
}

void Lightbox::win() {
    constexpr double untilEnd = 1000;
    // hasWon_ stays false here, so the light keeps following the discs.
    if (tarnvel.switches->debugMode) return puzzle_.workbench.sayThatItIsWon();
    hasWon_ = true;
    puzzle_.log("PUZZLE COMPLETED!!");
    constexpr lightbox::Place place = lightbox::places[lightbox::eye];
    stage::Object eye = puzzle_.show("eye.png", place.x, place.y);
    eye.setOpacity(0);
    puzzle_.time().to(eye, {.opacity = 1, .time = 200});
    puzzle_.addShade();
    tarnvel.sound->soundFile("gameaudio/DoorLockUnlockGeneral.mp3");
    puzzle_.time().after(untilEnd, [this] { puzzle_.close(solved_); });
}
