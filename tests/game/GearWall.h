// The wall of gears as a player meets it: finds the loose gears on the screen and hangs them on
// axles by a finger.
#pragma once

#include <algorithm>
#include <cmath>
#include <functional>
#include <span>
#include <vector>

#include "kvoCustomCode/Puzzles/GearBoard.h"
#include "platform/Application.h"
#include "platform/input/Dispatch.h"
#include "platform/stage/Stage.h"

namespace gearwall {

struct Wheel {
    int kind;  // 1, the largest, to 4
    double radius;
    stage::Point place;
    stage::Object picture;

    bool covers(stage::Point point) const {
        return std::hypot(point.x - place.x, point.y - place.y) <= radius;
    }
    bool liesOnTheFloor() const {
        constexpr double teeth = 9;  // of a body that has some
        const double above = 715 - place.y;
        return above > radius - 4 && above < radius + teeth;
    }
};

// From the lowest up.
inline std::vector<Wheel> wheels() {
    std::vector<Wheel> found;
    const std::function<void(const stage::Object&)> search = [&](const stage::Object& object) {
        // Its picture, its gloss and its grip, and mostly a shadow beneath.
        const int parts = object.childCount();
        const stage::Object picture = object.child(parts - 3);
        int number = 0;
        for (const gearBoard::Kind& kind : gearBoard::kinds) {
            ++number;
            if (picture.width() != kind.width || object.child(parts - 1).width() != 2 * kind.radius)
                continue;
            found.push_back({number, kind.radius, {object.x(), object.y()}, picture});
            return;
        }
        for (int i = 0; i < parts; ++i) search(object.child(i));
    };
    search(stage::root());
    return found;
}

// Where a finger meets a gear of this kind that lies on the floor.
inline stage::Point grip(int kind) {
    const std::vector<Wheel> all = wheels();
    for (size_t i = 0; i < all.size(); ++i) {
        if (all[i].kind != kind || !all[i].liesOnTheFloor()) continue;
        for (double x = -1; x <= 1; x += 0.05) {
            for (double y = -1; y <= 0.8; y += 0.05) {
                const stage::Point point{all[i].place.x + x * all[i].radius,
                                         all[i].place.y + y * all[i].radius};
                const bool isFree =
                    std::none_of(all.begin() + static_cast<std::ptrdiff_t>(i) + 1, all.end(),
                                 [&](const Wheel& other) { return other.covers(point); });
                if (isFree && all[i].covers(point)) return point;
            }
        }
    }
    return {};
}

inline void drag(stage::Point from, stage::Point to) {
    input::finger(TouchPhase::began, 1, from.x, from.y);
    application::advance(50);
    input::finger(TouchPhase::moved, 1, to.x, to.y);
    application::advance(1500);
    input::finger(TouchPhase::ended, 1, to.x, to.y);
}
inline void hang(int kind, stage::Point axle) {
    // One that began high up may still be falling.
    for (int i = 0; i < 20 && grip(kind).y == 0; ++i) application::advance(250);
    drag(grip(kind), axle);
}

// The small ones first, since they lie on top.
inline void hang(std::span<const gearBoard::Link> links) {
    for (int kind = 4; kind > 0; --kind) {
        for (const gearBoard::Link& link : links) {
            if (link.kind == kind) hang(kind, {link.axle.x, link.axle.y});
        }
    }
}
inline void solve() { hang(gearBoard::chain); }
inline void solveIntro() { hang(std::span(gearBoard::chain).first(3)); }

}  // namespace gearwall
