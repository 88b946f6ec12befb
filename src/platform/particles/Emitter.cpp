/*
 * Moves, fades and starts particles in steps of game time and turns them into sprites for the
 * stage. The first Emitter subscribes stepAll() to the step event; it collects the winds of the
 * active emissions and passes them to each step(). A step moves the old particles, drops those
 * that are over, starts new ones, rebuilds the sprites and reports whether a drawing is
 * worthwhile. The stage's node owns the Emission, while the Emitter and the list in State hold
 * weak pointers, so an emission ends with its node and the Emitter's calls then do nothing.
 */
#include "platform/particles/Emitter.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>
#include <random>

#include "platform/stage/Screen.h"
#include "platform/stage/Tree.h"
#include "platform/time/Clock.h"
#include "platform/time/Events.h"

namespace particles {

namespace {

constexpr double gravity = 500;  // units per second squared

// Smaller changes add up until they can be seen, so that slow dust doesn't force a drawing in every
// frame.
constexpr double visibleMove = 1;
constexpr double visibleFade = 0.04;

double chance(double from, double to) {
    static std::minstd_rand random;
    return std::uniform_real_distribution(from, to)(random);
}
// The variation is the reach to each side: 100 and 20 give 80 to 120. Zero or less returns the
// value itself, as the distribution needs from <= to.
double around(double value, double variation) {
    return variation > 0 ? chance(value - variation, value + variation) : value;
}

// 0 degrees points up; angles grow clockwise.
stage::Point towards(double degrees, double length) {
    // y grows downward, hence the minus below: 0 degrees and a length of 10 give (0, -10), 90
    // degrees give (10, 0).
    const double angle = degrees * std::numbers::pi / 180;
    return {std::sin(angle) * length, -std::cos(angle) * length};
}
double directionOf(const stage::Point& way) {
    return std::atan2(way.x, -way.y) * 180 / std::numbers::pi;
}

struct Particle {
    // Points to the kind in the emission's sources_, a const vector, so it stays in place.
    const Kind* kind;
    size_t picture;
    stage::Point place, speed;
    double alpha, scale, rotation;
    stage::Color color;
    double age, lifeTime;  // seconds
    double untilTurn;

    double shownAlpha() const {
        constexpr double lastMoments = 0.25;  // seconds; no particle goes out like a lamp
        return std::clamp(alpha, 0.0, 1.0) * std::min(1.0, (lifeTime - age) / lastMoments);
    }
};

stage::Point startIn(const Kind& kind, double direction) {
    switch (kind.emissionShape) {
        case Shape::line:
            return towards(direction + 90, around(0, kind.emissionRadius));
        case Shape::ring:
            return towards(chance(0, 360), kind.emissionRadius);
        case Shape::disc:
            // The root spreads the particles evenly over the area: a quarter of them land within
            // half the radius, since sqrt(0.25) = 0.5.
            return towards(chance(0, 360), kind.emissionRadius * std::sqrt(chance(0, 1)));
        default:
            return {};
    }
}

// Angles vary by half their variation to each side, so a direction of 90 with a variation of 40
// gives 70 to 110; speed, alpha, scale and lifetime vary by the whole amount. The place is
// relative to the emission.
Particle begin(const Kind& kind, double direction) {
    const double way = around(direction, kind.directionVariation / 2);
    return {
        .kind = &kind,
        .picture = static_cast<size_t>(chance(0, static_cast<double>(kind.pictures.size()))),
        .place = startIn(kind, direction),
        .speed = towards(way, around(kind.velocityStart, kind.velocityVariation)),
        .alpha = around(kind.alphaStart, kind.alphaVariation),
        .scale = std::max(0.0, around(kind.scaleStart, kind.scaleVariation)),
        .rotation = around(kind.rotationStart, kind.rotationVariation / 2) +
                    (kind.useEmitterRotation ? direction : 0),
        .color = kind.colorStart,
        .age = 0,
        .lifeTime = around(kind.lifeTime, kind.lifeTimeVariation) / 1000,
        .untilTurn = kind.randomMotionInterval / 1000,
    };
}

}  // namespace

class Emission : public stage::Swarm {
  public:
    Emission(std::vector<Source> all, double towardsDegrees)
        : direction(towardsDegrees), sources_(std::move(all)), due_(sources_.size()) {}

    // Returns whether the screen has to be drawn again for this.
    bool step(double seconds, const std::vector<Wind>& winds, const stage::Node& node) {
        // A drawing has shown everything up to now, so the changes add up from zero again.
        if (std::exchange(wasDrawn, false)) {
            isOnScreen_ = true;
            change_ = 0;
        }
        if (isPaused) return false;
        const size_t before = particles_.size();
        for (Particle& particle : particles_) move(particle, seconds, winds, node);
        std::erase_if(particles_, [&](const Particle& particle) { return isOver(particle, node); });
        // Comes after the moves, so that a new particle is first shown where it starts.
        if (isActive) emit(seconds);
        if (before == 0 && particles_.empty()) return false;
        showSprites();
        const bool isSeen = change_ >= 1 || before == 0 || particles_.empty();
        return isSeen && std::exchange(isOnScreen_, false);  // nobody sees what is covered
    }
    void clear() {
        particles_.clear();
        sprites.clear();
    }

    double direction;
    bool isActive = false;
    bool isPaused = false;
    std::optional<Wind> wind;

  private:
    void emit(double seconds) {
        const double before = time_;
        time_ += seconds * 1000;
        bool isDone = true;
        for (size_t i = 0; i < sources_.size(); ++i) {
            const Source& source = sources_[i];
            const double end = source.delay + source.duration;
            // Takes only the part of the step in which the source runs. With a delay of 100, a
            // duration of 50 and a step from 90 to 106 ms, that's 106 - 100 = 6 ms; at 250 a
            // second 1.5 particles are due: one starts now and 0.5 waits for a later step.
            const double running =
                std::min(time_, end) - std::max(before, source.delay);  // of this step
            if (running > 0) due_[i] += running / 1000 * source.perSecond;
            for (; due_[i] >= 1; --due_[i]) particles_.push_back(begin(source.kind, direction));
            // One source with once keeps isDone false, so the time runs on and nothing repeats.
            // Otherwise all sources start over together when the last has ended.
            isDone = isDone && !source.once && time_ >= end;
        }
        if (isDone) time_ = 0;
    }

    void move(Particle& particle, double seconds, const std::vector<Wind>& winds,
              const stage::Node& node) {
        const Kind& kind = *particle.kind;
        const Particle before = particle;
        particle.age += seconds;
        auto& [x, y] = particle.speed;
        // An exponential, so that two steps of 0.01 seconds change the speed as much as one of
        // 0.02. With a weight of 1, gravity then adds 500 * 0.02 = 10 to y in the longer one.
        const double share = std::exp(kind.velocityChange * seconds);
        x *= share;
        y = y * share + kind.weight * gravity * seconds;
        for (const Wind& each : winds) blow(particle, each, seconds, node);
        if (kind.randomMotionInterval > 0 && (particle.untilTurn -= seconds) <= 0) {
            // Adds the interval instead of setting it, so that the overshoot counts: with 0.1
            // seconds and steps of 0.03, the fourth leaves -0.02 and the next turn is due in 0.08.
            particle.untilTurn += kind.randomMotionInterval / 1000;
            const double way = around(directionOf(particle.speed), kind.randomMotionAmount / 2);
            // Turns the particle without making it faster or slower. x and y refer to its speed,
            // so the move below already takes the new direction.
            particle.speed = towards(way, std::hypot(x, y));
        }
        particle.place.x += x * seconds;
        particle.place.y += y * seconds;

        const double age = particle.age * 1000;
        particle.alpha +=
            seconds * (age < kind.fadeOutDelay ? kind.fadeInSpeed : kind.fadeOutSpeed);
        // Stops at 1, so that the fade-out shows from its first step instead of using up a
        // surplus.
        if (age < kind.fadeOutDelay) particle.alpha = std::min(particle.alpha, 1.0);
        const double growth = age < kind.scaleOutDelay ? kind.scaleInSpeed : kind.scaleOutSpeed;
        particle.scale = std::clamp(particle.scale + growth * seconds, 0.0, kind.scaleMax);
        particle.rotation += kind.rotationChange * seconds;
        particle.color.red += kind.colorChange.red * seconds;
        particle.color.green += kind.colorChange.green * seconds;
        particle.color.blue += kind.colorChange.blue * seconds;
        noteChange(before, particle);
    }

    static void blow(Particle& particle, const Wind& wind, double seconds,
                     const stage::Node& node) {
        if (wind.fxID != particle.kind->fxID) return;
        // Only the distance is measured in content coordinates; the push is added to the speed as
        // it is. A strength of 100 pushes as hard as gravity, and equally everywhere within the
        // radius.
        const stage::Point place = stage::contentMatrix(node).apply(particle.place);
        if (std::hypot(place.x - wind.x, place.y - wind.y) > wind.radius) return;
        const stage::Point push = towards(wind.rotation, wind.strength / 100 * gravity * seconds);
        particle.speed.x += push.x;
        particle.speed.y += push.y;
    }

    bool isOver(const Particle& particle, const stage::Node& node) const {
        const Kind& kind = *particle.kind;
        if (particle.age >= particle.lifeTime) return true;
        // A particle may start at alpha 0 and fade in, so being invisible ends it only from
        // fadeOutDelay on.
        if (particle.alpha <= 0 && particle.age * 1000 >= kind.fadeOutDelay) return true;
        if (!kind.killOutsideScreen) return false;
        const stage::Point place = stage::contentMatrix(node).apply(particle.place);
        const double reach = std::max(kind.width, kind.height) * particle.scale;
        const stage::Bounds screen = screen::visible();
        return place.x < screen.xMin - reach || place.x > screen.xMax + reach ||
               place.y < screen.yMin - reach || place.y > screen.yMax + reach;
    }

    // What counts is the largest change of any one particle, not the sum of all.
    void noteChange(const Particle& before, const Particle& now) {
        const double size = std::max(now.kind->width, now.kind->height) / 2;
        const double way = std::hypot(now.place.x - before.place.x, now.place.y - before.place.y) +
                           size * std::abs(now.scale - before.scale);
        const double alpha = now.shownAlpha();
        // From 1 on it's visible: a move of 0.5 at alpha 0.8 gives 0.4, and fading from 0.82 to
        // 0.8 gives 0.5 more, so this 0.9 waits for further steps.
        const double change =
            way * alpha / visibleMove + std::abs(alpha - before.shownAlpha()) / visibleFade;
        largest_ = std::max(largest_, change);
    }

    void showSprites() {
        change_ += std::exchange(largest_, 0);
        sprites.clear();
        for (const Particle& particle : particles_) {
            const Kind& kind = *particle.kind;
            if (kind.pictures.empty()) continue;
            stage::Color color = particle.color;
            for (double* part : {&color.red, &color.green, &color.blue}) {
                *part = std::clamp(*part, 0.0, 1.0);
            }
            color.alpha = particle.shownAlpha();
            const double brightness = (color.red + color.green + color.blue) / 3;
            // The index is capped because rounding can let chance() return its upper end.
            sprites.push_back({
                .picture = kind.pictures[std::min(particle.picture, kind.pictures.size() - 1)],
                .x = particle.place.x,
                .y = particle.place.y,
                .width = kind.width * particle.scale,
                .height = kind.height * particle.scale,
                .xReference = kind.xReference * particle.scale,
                .yReference = kind.yReference * particle.scale,
                .rotation =
                    particle.rotation + (kind.autoOrientation ? directionOf(particle.speed) : 0),
                .color = color,
                .cover = kind.blendMode == Blend::alpha ? 1
                         : kind.blendMode == Blend::add ? 0
                                                        : brightness,
            });
        }
    }

    // Has to be declared before due_, which takes its size from it in the constructor.
    const std::vector<Source> sources_;
    std::vector<double> due_;  // how many particles each source owes
    std::vector<Particle> particles_;
    double time_ = 0;
    double change_ = 0, largest_ = 0;  // since the last drawing, and in one step; visible from 1 on
    bool isOnScreen_ = false;
};

namespace {

struct Running {
    stage::Object object;
    std::weak_ptr<Emission> emission;
};

struct State {
    std::vector<Running> all;
    Subscription steps;
    double lastStep = 0;
};

State& state() {
    static auto& state = *new State;
    return state;
}

void stepAll() {
    constexpr double longest = 0.25;  // seconds; after a stall nothing leaps across the screen
    const double now = Clock::game();
    const double seconds = std::clamp((now - state().lastStep) / 1000, 0.0, longest);
    state().lastStep = now;
    // The locks below rely on this: what is left still has its node, which owns the emission.
    std::erase_if(state().all, [](const Running& each) { return each.emission.expired(); });
    // Collected before any emission moves, so that a wind also reaches emissions earlier in the
    // list. A paused emission still blows, a stopped one doesn't.
    std::vector<Wind> winds;
    for (const Running& each : state().all) {
        const auto emission = each.emission.lock();
        if (emission->wind && emission->isActive) winds.push_back(*emission->wind);
    }
    for (const Running& each : state().all) {
        const auto emission = each.emission.lock();
        if (emission->step(seconds, winds, *stage::Node::of(each.object))) {
            stage::Tree::markChanged();
        }
    }
}

}  // namespace

Emitter::Emitter(std::vector<Source> sources, double direction) {
    const auto emission = std::make_shared<Emission>(std::move(sources), direction);
    stage::Node& node = stage::Tree::add(stage::Kind::swarm);
    node.swarm = emission;
    object_ = node.self;
    emission_ = emission;
    if (!state().steps.isActive()) {
        state().steps = Events::listen(Events::step, [](const Event&) { stepAll(); });
        state().lastStep = Clock::game();
    }
    state().all.push_back({object_, emission_});
}

void Emitter::setDirection(double degrees) {
    if (const auto emission = emission_.lock()) emission->direction = degrees;
}

void Emitter::setWind(const Wind& wind) {
    if (const auto emission = emission_.lock()) emission->wind = wind;
}

// Also ends a pause. The schedule goes on where stop() left it, since time_ isn't reset.
void Emitter::start() {
    const auto emission = emission_.lock();
    if (!emission) return;
    emission->isActive = true;
    emission->isPaused = false;
}

void Emitter::stop() {
    if (const auto emission = emission_.lock()) emission->isActive = false;
}

// Freezes the particles too, as step() returns before it moves them; after stop() they live on.
void Emitter::pause() {
    if (const auto emission = emission_.lock()) emission->isPaused = true;
}

void Emitter::clear() {
    const auto emission = emission_.lock();
    if (!emission) return;
    emission->clear();
    // With no particles left, the next step may return false and so not ask for this drawing.
    stage::Tree::markChanged();
}

// Stays true after sources with once have ended, since nothing but stop() resets the emission's
// flag.
bool Emitter::isActive() const {
    const auto emission = emission_.lock();
    return emission && emission->isActive && !emission->isPaused;
}

// Counts the sprites of the last step, so particles of a kind without pictures are left out.
int Emitter::particleCount() const {
    const auto emission = emission_.lock();
    return emission ? static_cast<int>(emission->sprites.size()) : 0;
}

}  // namespace particles
