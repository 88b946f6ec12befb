// Plays the wall of gears as a player does: finds the loose gears on the screen, and hangs them on
// axles with a finger.
#pragma once

#include <algorithm>
#include <cmath>
#include <functional>
#include <span>
#include <vector>

#include "game/Finger.h"
#include "kvoCustomCode/Puzzles/GearBoard.h"
#include "platform/Application.h"
#include "platform/stage/Stage.h"

namespace gearwall {

struct Wheel {
    int kind;  // 1, the largest, to 4
    double radius;
    stage::Point place;
    stage::Object picture;

    // The distance from its rim, negative inside.
    double distance(stage::Point point) const {
        return std::hypot(point.x - place.x, point.y - place.y) - radius;
    }
    bool liesOnTheFloor() const { return std::abs(715 - place.y - radius) < 4; }
};

// Returns all gears on the screen, the lowest layer first.
inline std::vector<Wheel> wheels() {
    std::vector<Wheel> found;
    const std::function<void(const stage::Object&)> search = [&](const stage::Object& object) {
        // A gear has a picture, a gloss and a grip, and usually a shadow beneath.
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

// Returns the surest point at which to grab a gear of this kind that lies on the floor.
inline stage::Point grip(int kind) {
    const std::vector<Wheel> all = wheels();
    stage::Point best;
    double most = 0;  // room around it
    for (size_t i = 0; i < all.size(); ++i) {
        if (all[i].kind != kind || !all[i].liesOnTheFloor()) continue;
        for (double x = -1; x <= 1; x += 0.05) {
            for (double y = -1; y <= 0.8; y += 0.05) {
                const stage::Point point{all[i].place.x + x * all[i].radius,
                                         all[i].place.y + y * all[i].radius};
                double room = -all[i].distance(point);
                for (size_t above = i + 1; above < all.size(); ++above)
                    room = std::min(room, all[above].distance(point));
                if (room <= most) continue;
                most = room;
                best = point;
            }
        }
    }
    return best;
}

inline void drag(stage::Point from, stage::Point to) { Finger::bring(from, to, 50, 1500); }
inline void hang(int kind, stage::Point axle) {
    // A gear that began high up may still be falling.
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
