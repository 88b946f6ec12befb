// Lists what one room's picture shows of a place and another one's doesn't, though it looks there:
//
//     list-lone-things ["bright atrium"]...
//
// Each line says: the area; why (laid by a rectangle, built for some eyes only, "untold": it
// changes and the other doesn't learn of it, "state": both have it, but not the same, "found so":
// one is entered only when it is so); what; the room that shows it; the one that doesn't; how large
// it would be there in pixels, how many metres away, and where; when. "bright atrium+galleries"
// compares two that are built in the same axes. It takes minutes.
#include <algorithm>
#include <iostream>
#include <map>
#include <set>

#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "pictures/rooms/Lookout.h"
#include "pictures/rooms/RoomPictures.h"
#include "pictures/rooms/Situation.h"
#include "pictures/rooms/ToldChanges.h"
#include "pictures/scenery/Arrangement.h"
#include "pictures/scenery/Things.h"

namespace {

using namespace scenery;

// One room's picture, built.
struct Shot {
    const RoomData* room;
    const Stance* stance;
    View view;
    Scene scene;
    struct Part {
        std::string name;
        size_t from, to;
        bool isLaid;
        int rays = 0;                  // that meet it
        std::vector<Vec> points = {};  // of its surfaces, in the place
        std::vector<Vec> corners = {};
        Vec low{1e9f, 1e9f, 1e9f}, high{-1e9f, -1e9f, -1e9f};  // its box in the place
        bool meets(const Part& o) const {
            constexpr float near = 0.12f;
            return low.x < o.high.x + near && o.low.x < high.x + near && low.y < o.high.y + near &&
                   o.low.y < high.y + near && low.z < o.high.z + near && o.low.z < high.z + near;
        }
        float away(const Vec& eye) const {
            const Vec out{std::max({low.x - eye.x, 0.0f, eye.x - high.x}),
                          std::max({low.y - eye.y, 0.0f, eye.y - high.y}),
                          std::max({low.z - eye.z, 0.0f, eye.z - high.z})};
            return length(out);
        }
    };
    std::vector<Part> parts;

    Shot(const RoomData& its, const View& shown)
        : room(&its), stance(stanceOf(its)), view(shown), scene(arranged(shown)) {
        scene.prepare();
        for (const Named& laid : scene.laid) parts.push_back({laid.name, laid.from, laid.to, true});
        for (const Named& named : scene.named()) {
            const bool isOfOther = std::ranges::any_of(scene.laid, [&](const Named& laid) {
                return named.from >= laid.from && named.to <= laid.to;
            });
            if (!isOfOther) parts.push_back({named.name, named.from, named.to, false});
        }
        std::erase_if(parts, [](const Part& part) { return part.to <= part.from; });
        const Triangle* first = scene.first();
        for (int i = 0; i < 160 * 90; ++i) {
            Hit hit;
            const auto x = static_cast<float>(i % 160 * 8 + 4),
                       y = static_cast<float>(i / 160 * 8 + 4);
            if (!scene.meet(scene.eye.through(x, y), hit)) continue;
            const auto number = static_cast<size_t>(hit.triangle - first);
            for (Part& part : parts) part.rays += number >= part.from && number < part.to;
        }
        // Small things fall between the rays.
        for (Part& part : parts) {
            for (size_t i = part.from; i < part.to; ++i) {
                for (const scenery::Corner& corner : first[i].corners) {
                    const Vec at = stance->toPlace(corner.place);
                    part.low = {std::min(part.low.x, at.x), std::min(part.low.y, at.y),
                                std::min(part.low.z, at.z)};
                    part.high = {std::max(part.high.x, at.x), std::max(part.high.y, at.y),
                                 std::max(part.high.z, at.z)};
                }
            }
            if (part.rays == 0 && !part.isLaid) continue;
            const size_t step = std::max<size_t>(1, (part.to - part.from) / 160);
            for (size_t i = part.from; i < part.to; i += step) {
                const scenery::Corner* c = first[i].corners;
                const Vec middle = (c[0].place + c[1].place + c[2].place) * (1 / 3.0f);
                part.points.push_back(stance->toPlace(middle));
                for (int k = 0; k < 3; ++k) part.corners.push_back(stance->toPlace(c[k].place));
            }
        }
    }

    const Lookout& lookout() const {
        if (!lookout_) lookout_ = std::make_unique<Lookout>(*room, view);
        return *lookout_;
    }

    void forgetLookout() { lookout_.reset(); }

    // Where the picture would show what another one does, if it doesn't.
    std::optional<Region> misses(const Part& part) const {
        const bool isThere = std::ranges::any_of(
            parts, [&](const Part& own) { return own.name == part.name && own.meets(part); });
        if (isThere) return {};
        int inside = 0, free = 0;
        for (const Vec& point : part.points) {
            const Vec seen = stance->toEye(point);
            if (seen.z < 0.15f) continue;
            const float x = scene.eye.column(seen), y = scene.eye.row(seen);
            if (x < 0 || x >= 1280 || y < 0 || y >= 720) continue;
            ++inside;
            const Ray ray = scene.eye.through(x, y);
            const float far = length(seen - ray.from);
            Hit hit;
            const bool isHit = scene.meet(ray, hit);
            if (!isHit || hit.distance > far * 0.99f - 0.02f) ++free;
        }
        if (free * 4 < inside || free < 2) return {};
        Frame frame{1e9f, 1e9f, -1e9f, -1e9f};
        for (const Vec& point : part.corners) {
            const Vec seen = stance->toEye(point);
            if (seen.z < 0.1f) continue;
            const float x = std::clamp(scene.eye.column(seen), 0.0f, 1280.0f),
                        y = std::clamp(scene.eye.row(seen), 0.0f, 720.0f);
            frame = {std::min(frame.x1, x), std::min(frame.y1, y), std::max(frame.x2, x),
                     std::max(frame.y2, y)};
        }
        const Region region{static_cast<int>(frame.x1), static_cast<int>(frame.y1),
                            static_cast<int>(frame.width()), static_cast<int>(frame.height())};
        const bool isLarge = std::max(region.width, region.height) >= 14 &&
                             std::min(region.width, region.height) >= 5;
        return isLarge ? std::optional(region) : std::nullopt;
    }

  private:
    mutable std::unique_ptr<Lookout> lookout_;
};

struct Pair {
    std::string kind, thing;
    int shown, missing;
    Region place;
    float far;  // metres from the eye that misses it
    std::string when;
};

std::string wordsOf(const std::optional<rule::Condition>& condition) {
    if (!condition) return "from the start";
    std::string words;
    visitCondition(condition->node, [&](const rule::Node& node) {
        using rule::Kind;
        if (node.kind == Kind::both || node.kind == Kind::either) return;
        if (node.kind == Kind::negation) {
            words += " not";
            return;
        }
        if (!words.empty()) words += ' ';
        if (!node.items.empty())
            words += "found " + std::string(Items::key(node.items.front()));
        else
            words += std::string(Flags::info(node.flag).name);
    });
    return words;
}

std::string withoutItems(const std::string& words) { return words.substr(0, words.find(" with ")); }

class Area {
  public:
    explicit Area(const std::string& name) {
        for (const auto& [id, room] : allRooms()) {
            // "bright atrium+galleries": two that are built in the same axes.
            const bool isHere =
                ('+' + name + '+').find('+' + std::string(room.area) + '+') != std::string::npos;
            if (!isHere || room.twinOf != 0 || !stanceOf(room) || id < 1000) continue;
            rooms_.push_back(withToldChanges(room));
        }
        for (const RoomData& room : rooms_) {
            const auto note = [&](const rule::Node& node) {
                if (node.kind == rule::Kind::setFlag &&
                    (node.value == FlagValue(false) || node.value == FlagValue(0.0)))
                    ended_.insert(node.flag);
            };
            for (const RoomData::Way& way : room.arrows) visit(way.actions, note);
            visit(room.atRedraw, note);
        }
        situations_.push_back({});
        if (name.find('+') != std::string::npos) return;
        for (const RoomData& room : rooms_) {
            for (const RoomData::Overlay& overlay : room.overlays) {
                const bool isKnown = std::ranges::any_of(situations_, [&](const auto& other) {
                    return other && areSame(*other, overlay.condition);
                });
                if (!isKnown) situations_.push_back(overlay.condition);
            }
        }
    }
    void measure() {
        std::map<std::string, std::shared_ptr<Shot>> known;
        std::set<std::string> compared;
        std::vector<std::shared_ptr<Shot>> first;  // met again and again
        for (const auto& condition : situations_) {
            const Situation now(condition);
            if (condition && (!now.canBePlayed() || !now.holds(*condition))) continue;
            if (isOver(condition)) continue;  // who looks from elsewhere has shut it
            std::vector<std::pair<std::string, std::shared_ptr<Shot>>> shots;
            for (const RoomData& room : rooms_) {
                const View view = viewOf(room, now);
                const std::string inputs =
                    std::to_string(room.id) + inputsOf({.things = view.things});
                std::shared_ptr<Shot>& shot = known[inputs];
                if (!shot) shot = std::make_shared<Shot>(room, view);
                shots.push_back({inputs, shot});
            }
            for (const auto& [name, shown] : shots) {
                for (const auto& [otherName, other] : shots) {
                    if (other == shown || !compared.insert(name + '\n' + otherName).second)
                        continue;
                    compare(*shown, *other, wordsOf(condition));
                }
            }
            for (const auto& [name, shot] : shots) shot->forgetLookout();
            shots.clear();
            if (!condition) {
                for (const auto& [name, shot] : known) first.push_back(shot);
                continue;
            }
            std::erase_if(known, [](const auto& each) { return each.second.use_count() == 1; });
        }
    }
    std::vector<Pair> pairs;
    size_t rooms() const { return rooms_.size(); }

  private:
    void note(const Pair& pair) {
        if (seen_.insert({pair.kind + pair.thing, pair.shown, pair.missing}).second)
            pairs.push_back(pair);
    }
    // Whether one of them is entered only when the thing is as it says, or shuts it on leaving.
    static bool isFoundSo(const Shot& shown, const Shot& other, const std::string& thing) {
        return std::ranges::any_of(std::initializer_list{&shown, &other}, [&](const Shot* shot) {
            return std::ranges::any_of(shot->room->sights, [&](const RoomData::Sight& sight) {
                return thingIn(sight.shows) == thing && findThing(thing)->placing == Thing::fixed;
            });
        });
    }
    void compare(const Shot& shown, const Shot& other, const std::string& when) {
        for (const Shot::Part& part : shown.parts) {
            if (part.points.empty() || (!part.isLaid && part.rays < 4)) continue;
            // Of a thing that changes, the parts are told of with it.
            const bool isPart = std::ranges::any_of(shown.view.things, [&](const Placed& placed) {
                const Thing* thing = findThing(placed.thing);
                return thing && thing->placing == Thing::fixed &&
                       std::ranges::any_of(shown.parts, [&](const Shot::Part& whole) {
                           return whole.name == placed.thing && &whole != &part &&
                                  whole.from <= part.from && whole.to >= part.to;
                       });
            });
            if (isPart || part.name == "light") continue;
            const Thing* known = findThing(part.name);
            const bool changes = known && known->placing == Thing::fixed;
            const std::string kind = part.isLaid                          ? "laid"
                                     : !changes                           ? "built"
                                     : isFoundSo(shown, other, part.name) ? "found so"
                                                                          : "untold";
            if (seen_.contains({kind + part.name, shown.room->id, other.room->id})) continue;
            if (const auto place = other.misses(part))
                note({kind, part.name, shown.room->id, other.room->id, *place,
                      part.away(other.stance->toPlace({0, other.stance->height, 0})), when});
        }
        // What both know, in other states.
        for (const Placed& its : shown.view.things) {
            const Thing* thing = findThing(its.thing);
            if (!thing || thing->placing != Thing::fixed) continue;
            const auto own = std::ranges::find(other.view.things, its.thing, &Placed::thing);
            if (own == other.view.things.end() ||
                withoutItems(own->state) == withoutItems(its.state))
                continue;
            const auto isSeen = [&](const Shot& shot) {
                return std::ranges::any_of(shot.parts, [&](const Shot::Part& part) {
                    return part.name == its.thing && part.rays > 2;
                });
            };
            if (!isSeen(shown)) continue;
            const std::string words = withoutItems(its.state) + " | " + withoutItems(own->state);
            if (!asked_.insert({words, shown.room->id, other.room->id}).second) continue;
            // As the other would show it, if it did as this one does; and both must see that.
            const auto there = other.lookout().changedBy(withoutItems(its.state), 3),
                       here = shown.lookout().changedBy(withoutItems(own->state), 3);
            if (there && here)
                note({isFoundSo(shown, other, its.thing) ? "found so" : "state", words,
                      shown.room->id, other.room->id, *there, 0, when});
        }
    }

    // Whether it is over as soon as one leaves: a drawer that one shuts.
    bool isOver(const std::optional<rule::Condition>& condition) const {
        bool isOver = false;
        if (condition)
            visitCondition(condition->node,
                           [&](const rule::Node& node) { isOver |= ended_.contains(node.flag); });
        return isOver;
    }

    std::vector<RoomData> rooms_;
    std::set<FlagId> ended_;
    std::vector<std::optional<rule::Condition>> situations_;
    std::set<std::tuple<std::string, int, int>> seen_, asked_;
};

}  // namespace

int main(int count, char** arguments) {
    std::set<std::string> areas(arguments + 1, arguments + count);
    if (areas.empty()) {
        for (const auto& [id, room] : allRooms()) {
            if (stanceOf(room) && id >= 1000) areas.insert(room.area);
        }
    }
    for (const std::string& name : areas) {  // one after the other: each takes some gigabytes
        Area area(name);
        area.measure();
        for (const Pair& pair : area.pairs)
            std::cout << name << '\t' << pair.kind << '\t' << pair.thing << '\t' << pair.shown
                      << '\t' << pair.missing << '\t' << pair.place.width << 'x'
                      << pair.place.height << '\t' << pair.far << '\t' << pair.place.x << ','
                      << pair.place.y << '\t' << pair.when << '\n';
        std::cout << std::flush;
    }
}
