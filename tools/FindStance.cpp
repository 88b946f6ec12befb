// Finds where the camera must stand in a place so that things appear where the picture needs them:
//
//     find-stance 4449                  fits the things that the room's data names
//     find-stance 4449 "carved door 290,790,50,498" ...
//                                       fits these things instead: x from, to, y from, to
//     find-stance 4449 --from -7.2,1.4,180
//                                       starts from this guess: x, z and turn
//
// Prints the view's row for `.stances`, and by how many pixels each thing misses its rectangle.
// Without a guess it starts from the view's own stance or, if it has none, from that of the view
// whose tap leads there. Things far out of sight from there aren't built, so it can't find them.
#include <array>
#include <cstdio>
#include <iostream>
#include <sstream>

#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "pictures/rooms/RoomPictures.h"
#include "pictures/scenery/Arrangement.h"
#include "pictures/scenery/Places.h"
#include "pictures/scenery/Things.h"

using namespace scenery;

namespace {

// A thing, and the rectangle of the picture that it should fill.
struct Wanted {
    std::string thing;
    Frame frame;
    std::vector<std::array<Vec, 8>> candidates = {};  // corners of each thing that may be meant
    size_t chosen = 0;

    float size() const { return frame.width() * frame.height(); }
};

Frame seenFrom(const Stance& stance, const std::array<Vec, 8>& corners) {
    const Eye eye{stance.height, stance.horizon};
    Frame frame{1e9f, 1e9f, -1e9f, -1e9f};
    for (const Vec& corner : corners) {
        Vec at = stance.toEye(corner);
        at.z = std::max(at.z, 0.1f);
        const float x = eye.column(at), y = eye.row(at);
        frame = {std::min(frame.x1, x), std::min(frame.y1, y), std::max(frame.x2, x),
                 std::max(frame.y2, y)};
    }
    return frame;
}

// In squared pixels. A thing that the picture's edge cuts off may extend beyond it.
float miss(const Frame& is, const Frame& wanted) {
    const auto low = [](float a, float b) { return b <= 5 && a <= 5 ? 0 : (a - b) * (a - b); };
    const auto high = [](float a, float b, float edge) {
        return b >= edge - 5 && a >= edge - 5 ? 0 : (a - b) * (a - b);
    };
    return low(is.x1, wanted.x1) + low(is.y1, wanted.y1) + high(is.x2, wanted.x2, 1280) +
           high(is.y2, wanted.y2, 720);
}

float miss(const Stance& stance, const std::vector<Wanted>& all) {
    float sum = 0, total = 0;
    for (const Wanted& wanted : all) {
        const float weight = std::sqrt(wanted.size());
        sum += weight * miss(seenFrom(stance, wanted.candidates[wanted.chosen]), wanted.frame);
        total += weight;
    }
    // People stand upright and stoop only a little for low things, and film can't be shifted
    // forever.
    const float bent = 90 * (stance.height - 1.55f),
                tilted =
                    std::max(0.0f, -200 - stance.horizon) + std::max(0.0f, stance.horizon - 400);
    return sum / total + bent * bent + 0.05f * tilted * tilted;
}

// Moves the stance by ever smaller steps for as long as that helps. Only if `turns` may it turn,
// too. Returns how far the things still miss.
float improve(Stance& stance, const std::vector<Wanted>& all, bool turns) {
    float best = miss(stance, all);
    for (float step = 0.5f; step > 0.001f; step /= 2) {
        for (int round = 0; round < 80; ++round) {
            const float before = best;
            for (int i = 0; i < (turns ? 10 : 8); ++i) {
                Stance next = stance;
                const float way = i % 2 ? step : -step;
                if (i / 2 == 0) next.x += way;
                if (i / 2 == 1) next.z += way;
                if (i / 2 == 2) next.height += way;
                if (i / 2 == 3) next.horizon += way * 300;
                if (i / 2 == 4) next.turn += way * 20;
                if (const float now = miss(next, all); now < best) {
                    best = now;
                    stance = next;
                }
            }
            if (best == before) break;
        }
    }
    return best;
}

std::array<Vec, 8> cornersOf(const Scene& scene, const Named& thing, const Stance& stance) {
    Vec low{1e9f, 1e9f, 1e9f}, high = -low;
    for (const Vec& corner : scene.corners(thing.from, thing.to)) {
        low = lowest(low, stance.toPlace(corner));
        high = highest(high, stance.toPlace(corner));
    }
    std::array<Vec, 8> corners;
    for (size_t i = 0; i < 8; ++i)
        corners[i] = {i & 1 ? high.x : low.x, i & 2 ? high.y : low.y, i & 4 ? high.z : low.z};
    return corners;
}

// The view whose tap leads to this one; `tapped` becomes the rectangle that is tapped there.
const RoomData* originOf(const RoomData& room, Frame& tapped) {
    const RoomData* from = findRoom(room.arrows[RoomData::back].target);
    if (!from || std::string(from->area) != room.area) return nullptr;
    for (const RoomData::Spot& spot : from->spots) {
        if (!waysOut(spot.actions).contains(room.id)) continue;
        const auto [x1, x2, y1, y2] = spot.place;
        tapped = {static_cast<float>(x1), static_cast<float>(y1), static_cast<float>(x2),
                  static_cast<float>(y2)};
        return from;
    }
    return from;
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    const RoomData* room = words.empty() ? nullptr : findRoom(std::atoi(words[0].c_str()));
    if (!room) {
        std::cerr << "find-stance VIEW [--from X,Z,TURN] [\"THING X1,X2,Y1,Y2\"]...\n";
        return EXIT_FAILURE;
    }
    const Place& place = placeOf(room->area);

    Stance start{0, 0, 0, 250};
    Frame tapped{0, 0, 1280, 720};
    const RoomData* from = room;
    if (const Stance* own = stanceOf(*room)) {
        start = *own;
    } else if (const RoomData* origin = originOf(*room, tapped); origin && stanceOf(*origin)) {
        start = *stanceOf(*origin);
        from = origin;
    }
    std::vector<Wanted> all;
    for (size_t i = 1; i < words.size(); ++i) {
        char comma;
        if (words[i] == "--from") {
            std::istringstream(words.at(++i)) >> start.x >> comma >> start.z >> comma >> start.turn;
            from = nullptr;
            continue;
        }
        const size_t last = words[i].rfind(' ');
        Frame f{};
        std::istringstream(words[i].substr(last + 1)) >> f.x1 >> comma >> f.x2 >> comma >> f.y1 >>
            comma >> f.y2;
        all.push_back({words[i].substr(0, last), f});
    }
    const View view = viewOf(*room);
    if (all.empty()) {
        for (const Placed& placed : view.things) {
            if (placed.frame.width() * placed.frame.height() < 1280 * 720)
                all.push_back({placed.thing, placed.frame});
        }
    }
    if (!place.build) {
        std::cerr << room->area << " isn't built as a whole\n";
        return EXIT_FAILURE;
    }
    if (all.empty()) {
        std::cerr << "The data of " << room->id
                  << " names nothing small. Say what the picture is to "
                  << "show, and where: \"spoon of the hutch 763,850,188,232\"\n";
        return EXIT_FAILURE;
    }

    const Scene scene = arranged(from ? viewOf(*from) : view, start);
    for (Wanted& wanted : all) {
        for (const Named& thing : scene.named()) {
            if (thing.name != wanted.thing || thing.from == thing.to) continue;
            const std::array<Vec, 8> corners = cornersOf(scene, thing, start);
            if (from == room || !from || seenFrom(start, corners).meets(tapped))
                wanted.candidates.push_back(corners);
        }
        if (wanted.candidates.empty())
            std::cout << "no " << wanted.thing << " is seen from there\n";
    }
    std::erase_if(all, [](const Wanted& wanted) { return wanted.candidates.empty(); });
    if (all.empty()) return EXIT_FAILURE;
    std::ranges::sort(all, std::greater{}, &Wanted::size);

    // The largest thing is fitted first, from every side; the others only refine the result.
    Stance best = start;
    std::vector<Wanted> bestAll;
    float least = 1e30f;
    for (size_t main = 0; main < all[0].candidates.size(); ++main) {
        for (const float turn : {0.0f, 90.0f, 180.0f, 270.0f, start.turn}) {
            std::vector<Wanted> some{all[0]};
            some[0].chosen = main;
            const std::array<Vec, 8>& corners = some[0].candidates[main];
            const Vec middle = (corners[0] + corners[7]) / 2;
            Stance stance{middle.x - 1.5f * sine(turn * pi / 180),
                          middle.z - 1.5f * cosine(turn * pi / 180), turn, 250};
            improve(stance, some, false);
            for (size_t i = 1; i < all.size(); ++i) {
                Wanted next = all[i];
                float nearest = 1e30f;
                for (size_t c = 0; c < next.candidates.size(); ++c) {
                    const float off = miss(seenFrom(stance, next.candidates[c]), next.frame);
                    if (off >= nearest) continue;
                    nearest = off;
                    next.chosen = c;
                }
                some.push_back(next);
            }
            improve(stance, some, false);
            // A closer look keeps to the same side of a thing; on the other there may be a wall.
            const float aside =
                std::abs(std::remainder(turn - start.turn, 360.0f)) > 100 ? 3e4f : 0;
            const float off = improve(stance, some, some.size() > 1) + aside;
            if (off >= least) continue;
            least = off;
            best = stance;
            bestAll = some;
        }
    }
    std::printf("{%d, {%.2ff, %.2ff, %.1ff, %.0f, %.2ff}},\n", room->id, best.x, best.z,
                std::remainder(best.turn, 360.0f), best.horizon, best.height);
    for (const Wanted& wanted : bestAll) {
        const Frame is = seenFrom(best, wanted.candidates[wanted.chosen]), &f = wanted.frame;
        std::printf("  %s: left %+.0f, top %+.0f, right %+.0f, bottom %+.0f\n",
                    wanted.thing.c_str(), is.x1 - f.x1, is.y1 - f.y1, is.x2 - f.x2, is.y2 - f.y2);
        if (wanted.candidates.size() > 1)
            std::printf("    (one of %zu; what a mirror shows counts, too)\n",
                        wanted.candidates.size());
    }
}
