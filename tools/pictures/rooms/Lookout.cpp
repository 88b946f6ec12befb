/*
 * Tells by rays what one view of a place shows, and which changes a room sees without telling of
 * them. The constructor sends a grid of rays through the picture and keeps what each meets in the
 * place's own coordinates, so that views from different stances can be compared. For the changes,
 * the overlays of the rooms are gathered once, and for each thing and area the room that tells
 * most is kept. changesToldElsewhere then asks a Lookout where such a change would show, and
 * finally adds what is laid by a rectangle.
 */
#include "Lookout.h"

#include <map>
#include <set>

#include "../scenery/Arrangement.h"
#include "../scenery/Places.h"
#include "../scenery/Things.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"

using scenery::Eye;
using scenery::Hit;
using scenery::Named;
using scenery::Region;
using scenery::Scene;
using scenery::Stance;
using scenery::Thing;
using scenery::Vec;

namespace {

constexpr int apart = 8;  // pixels between two rays
// 160 by 90 rays, 14400 in all. Ray i belongs to column i % across and row i / across, an order
// that all loops over sights_ share.
constexpr int across = 1280 / apart, down = 720 / apart;

bool isFixed(const std::string& thing) {
    const Thing* found = scenery::findThing(thing);
    return found && found->placing == Thing::fixed;
}

}  // namespace

struct Lookout::Sight {
    Vec place;  // in the place's own metres
    // Measured from this view's eye, so it can be compared only with rays of the same view.
    float distance;
    // Null where the ray met nothing. Otherwise it belongs to the Lookout's own scene, which names
    // its thing and material.
    const scenery::Triangle* triangle = nullptr;
};

Lookout::Lookout(const RoomData& room) : Lookout(room, viewOf(room)) {}

// The room must have a stance, and must outlive the Lookout, which keeps only a reference to it.
Lookout::Lookout(const RoomData& room, const scenery::View& view)
    : room_(room), view_(view), stance_(*stanceOf(room)), scene_(arranged(view)) {
    scene_.prepare();
    for (int i = 0; i < across * down; ++i) {
        // A ray goes through the middle of its square of 8 by 8 pixels: ray 161 is in column 1 and
        // row 1 and goes through 12, 12.
        const auto ray = scene_.eye.through(static_cast<float>(i % across * apart + apart / 2),
                                            static_cast<float>(i / across * apart + apart / 2));
        Hit hit;
        scene_.meet(ray, hit);
        sights_.push_back(
            {stance_.toPlace(ray.from + ray.way * hit.distance), hit.distance, hit.triangle});
    }
}
// Defined here and not in the header, since a vector of Sight can be destroyed or moved only where
// Sight is complete.
Lookout::~Lookout() = default;
Lookout::Lookout(Lookout&&) noexcept = default;

Lookout::Again Lookout::seenAgain(const RoomData::Spot& spot, const Lookout& other) const {
    std::map<std::string, int> tapped;
    const auto nameOf = [](const Scene& scene, const scenery::Triangle* triangle) {
        std::string name;
        for (const Named& thing : scene.named()) {
            // There is no break, so of several named things that share the triangle the last one
            // counts.
            if (triangle && scene.isPartOf(*triangle, thing)) name = thing.name;
        }
        return name;
    };
    int all = 0, again = 0;
    for (int i = 0; i < across * down; ++i) {
        const double x = i % across * apart + apart / 2, y = i / across * apart + apart / 2;
        // A tap goes to the first spot that contains it. Guarded spots are passed over, except the
        // one asked about, so rays that an earlier unguarded spot catches don't count here.
        const auto first = std::ranges::find_if(room_.spots, [&](const RoomData::Spot& each) {
            return (&each == &spot || !each.guard) && each.place.contains(x, y);
        });
        if (first == room_.spots.end() || &*first != &spot) continue;
        const Sight& sight = sights_[static_cast<size_t>(i)];
        if (!sight.triangle) continue;
        ++all;
        ++tapped[nameOf(scene_, sight.triangle)];
        const Vec seen = other.stance_.toEye(sight.place);
        // What lies behind the other eye, or almost in it, has no sensible column and row.
        if (seen.z < 0.1f) continue;
        const float column = other.scene_.eye.column(seen), row = other.scene_.eye.row(seen);
        if (column < 0 || column >= 1280 || row < 0 || row >= 720) continue;
        const auto ray = other.scene_.eye.through(column, row);
        Hit hit;
        other.scene_.meet(ray, hit);
        // The point counts as seen if nothing is clearly nearer on the way to it. At 2 metres the
        // ray must get beyond 2 * 0.97 - 0.05 = 1.89, which leaves room for the surface itself to
        // be met a little early.
        again += hit.distance > length(seen - ray.from) * 0.97f - 0.05f;
    }
    // Some things show another side.
    std::string names;
    for (const auto& [name, count] : tapped) {
        // Names with less than a twentieth of the rays are left out: of 100 rays, a thing needs at
        // least 5.
        if (name.empty() || count * 20 < all) continue;
        names += (names.empty() ? "" : ", ") + name;
        const auto isIt = [&](const Sight& sight) {
            return nameOf(other.scene_, sight.triangle) == name;
        };
        // If one of the main things fills more than 288 of the other view's 14400 rays, the whole
        // spot counts as seen again, whichever side is shown.
        if (std::ranges::count_if(other.sights_, isIt) * 50 > across * down) again = all;
    }
    // A spot on which no ray met anything gets the full share, which also avoids dividing by zero.
    return {all == 0 ? 1 : static_cast<double>(again) / all, names};
}

bool Lookout::sees(const scenery::Placed& placed) const {
    const auto laid = laidIn(view_, placed);
    if (!laid->seenFrom(stance_)) return false;
    // Large things are only sampled: 1000 triangles give a step of 5 and so 200 points. Up to 399
    // triangles are all tried.
    const size_t step = std::max<size_t>(1, laid->triangles.size() / 200);
    for (size_t i = 0; i < laid->triangles.size(); i += step) {
        const scenery::Corner* c = laid->triangles[i].corners;
        // The middle of the triangle stands for all of it.
        const Vec seen = stance_.toEye((c[0].place + c[1].place + c[2].place) * (1 / 3.0f));
        if (seen.z < 0.1f) continue;
        const float x = scene_.eye.column(seen), y = scene_.eye.row(seen);
        if (x < 0 || x >= 1280 || y < 0 || y >= 720) continue;
        const auto ray = scene_.eye.through(x, y);
        Hit hit;
        // The thing needn't be part of this scene. Its point is visible if the ray meets nothing,
        // or nothing clearly nearer: at 3 metres, nothing before 2.95.
        if (!scene_.meet(ray, hit) || hit.distance > length(seen - ray.from) * 0.99f - 0.02f)
            return true;
    }
    return false;
}

std::optional<Region> Lookout::changedBy(const std::string& words, int least) const {
    const std::string name = scenery::thingIn(words);
    Scene changed;
    changed.eye = scene_.eye;
    // The second scene holds the changed thing alone, seen by the same eye. For a thing that is
    // gone it stays empty, so each ray that met the thing before counts as changed.
    if (words.find(", gone") == std::string::npos) buildInto(stance_.before(changed, words), name);
    changed.prepare();
    const auto now = std::ranges::find(scene_.named(), name, &Named::name);
    // The corners start inside out, so that the first changed ray sets all four.
    int x1 = across, y1 = down, x2 = 0, y2 = 0, count = 0;
    for (int i = 0; i < across * down; ++i) {
        const Sight& sight = sights_[static_cast<size_t>(i)];
        const int x = i % across, y = i / across;
        Hit hit;
        const bool isHit =
            changed.meet(scene_.eye.through(static_cast<float>(x * apart + apart / 2),
                                            static_cast<float>(y * apart + apart / 2)),
                         hit);
        const bool wasThere =
            now != scene_.named().end() && sight.triangle && scene_.isPartOf(*sight.triangle, *now);
        // Where the thing stood before, nothing was in front of it, so any hit counts. Elsewhere
        // the thing must come before what the ray met, by more than 3 millimetres, or it stays
        // hidden.
        const bool isThere = isHit && (wasThere || hit.distance < sight.distance - 0.003f);
        if (!wasThere && !isThere) continue;
        if (wasThere && isThere) {
            const auto &was = scene_.material(*sight.triangle),
                       &is = changed.material(*hit.triangle);
            // The thing covers this ray before and after, so the ray counts only if distance,
            // colour, image or glow differs noticeably.
            const bool isSame = std::abs(hit.distance - sight.distance) < 0.01f &&
                                length(was.color - is.color) < 0.03f && was.image == is.image &&
                                std::abs(was.glow - is.glow) < 0.05f;
            if (isSame) continue;
        }
        ++count;
        x1 = std::min(x1, x);
        y1 = std::min(y1, y);
        x2 = std::max(x2, x + 1);
        y2 = std::max(y2, y + 1);
    }
    // `least` has to be 1 or more, since without any changed ray the corners mean nothing.
    if (count < least) return {};
    // Widens the region by one ray on each side, because the edge may lie between two rays.
    // Columns 10 to 12 become 9 to 13, which gives x = 72 and a width of 40.
    x1 = std::max(0, x1 - 1);
    y1 = std::max(0, y1 - 1);
    x2 = std::min(across, x2 + 1);
    y2 = std::min(down, y2 + 1);
    return Region{x1 * apart, y1 * apart, (x2 - x1) * apart, (y2 - y1) * apart};
}

namespace {

// A thing that knows its own place, in one of its states, and the overlay that says when.
struct Change {
    std::string thing, state;
    std::set<std::pair<int, int>> asked;  // flags and items
    const RoomData::Overlay* overlay;
};
using Changes = std::vector<Change>;

// What a room tells, in the order in which its overlays lie over each other.
Changes changesOf(const RoomData& room) {
    Changes changes;
    for (const RoomData::Overlay& overlay : room.overlays) {
        const std::string words = overlay.shows, thing = scenery::thingIn(words);
        if (overlay.isSeenFromHere || !isFixed(thing)) continue;
        // The words before " with " are the state: "left palm, moved with a shadow" would give
        // "left palm, moved". Without " with " all the words are.
        Change change{thing, words.substr(0, words.find(" with ")), {}, &overlay};
        visitCondition(overlay.condition.node, [&](const rule::Node& node) {
            // These two only combine or turn round what the nodes beneath them ask. So `asked`
            // tells what a condition depends on, not which answer it wants.
            if (node.kind == rule::Kind::both || node.kind == rule::Kind::negation) return;
            // The leading 0 or 1 keeps a flag and an item with the same number apart.
            change.asked.insert({0, static_cast<int>(node.flag)});
            for (const ItemId item : node.items) change.asked.insert({1, static_cast<int>(item)});
        });
        changes.push_back(change);
    }
    return changes;
}

// Whether a condition is one of those of which another asks for any.
bool isAnyOf(rule::Condition one, rule::Condition other) {
    // Goes down through nested alternatives: B is one of "A or (B or C)". A condition that needs
    // both of two others is only compared as a whole.
    const rule::Node& either = rule::node(other);
    return areSame(one, other) ||
           (either.kind == rule::Kind::either && (isAnyOf(one, rule::Condition(either.left)) ||
                                                  isAnyOf(one, rule::Condition(either.right))));
}

// Each of a thing's states once: of several overlays that show it, those that ask for least.
void leaveOutRepeated(Changes& changes) {
    // Compares with a full copy, so that the result doesn't depend on what has been erased
    // already.
    const Changes all = changes;
    std::erase_if(changes, [&](const Change& change) {
        return std::ranges::any_of(all, [&](const Change& other) {
            if (other.state != change.state || other.overlay == change.overlay) return false;
            // Of two overlays with the same state and condition, the one with the lower slot
            // stays.
            if (other.overlay->slot < change.overlay->slot &&
                areSame(other.overlay->condition, change.overlay->condition))
                return true;
            // Asking for a flag alone beats asking for that flag and an item. The size must be
            // strictly smaller, or two overlays that ask for the same would remove each other.
            return other.asked.size() < change.asked.size() &&
                   std::ranges::includes(change.asked, other.asked);
        });
    });
}

// Whether it is over as soon as one leaves: a drawer that one shuts, digits that one typed.
class Ended {
  public:
    explicit Ended(const std::vector<const RoomData*>& rooms) {
        for (const RoomData* room : rooms) {
            const auto note = [&](const rule::Node& node) {
                // Only setting a flag back to false or 0 ends something. Setting it to another
                // value on the way out doesn't count.
                if (node.kind == rule::Kind::setFlag &&
                    (node.value == FlagValue(false) || node.value == FlagValue(0.0)))
                    flags_.insert(node.flag);
            };
            for (const RoomData::Way& way : room->arrows) visit(way.actions, note);
            visit(room->atRedraw, note);  // who arrives elsewhere has shut it
        }
    }
    bool operator()(const Change& change) const {
        bool isOver = false;
        // One such flag or typed digits anywhere in the condition is enough, whatever else it
        // asks.
        visitCondition(change.overlay->condition.node, [&](const rule::Node& node) {
            isOver |= node.kind == rule::Kind::digitsTyped || flags_.contains(node.flag);
        });
        return isOver;
    }

  private:
    std::set<FlagId> flags_;
};

// Whether the room itself says in which state it finds the thing.
bool names(const RoomData& room, const std::string& thing) {
    return std::ranges::any_of(room.sights, [&](const RoomData::Sight& sight) {
        return scenery::thingIn(sight.shows) == thing;
    });
}

// Whether the room finds the thing in a state that others don't see: a cupboard open, which one
// shuts before one leaves. Then what changes in it isn't seen by them either.
bool findsOpened(const RoomData& room, const std::string& thing) {
    return std::ranges::any_of(room.sights, [&](const RoomData::Sight& sight) {
        // A sight that shows more than the bare name of the thing tells of a special state.
        return scenery::thingIn(sight.shows) == thing && sight.shows != thing;
    });
}

// By thing and area, how the thing changes as the room tells that knows most of it, in the usual
// words.
using Told = std::map<std::string, std::map<std::string, Changes>>;
void collect(const std::string& area, const std::vector<const RoomData*>& rooms, Told& told) {
    const Ended isEnded(rooms);
    std::map<std::string, int> usual;
    for (const RoomData* room : rooms) {
        // All rooms are counted before any is judged, since worth() needs the complete numbers.
        for (const Change& change : changesOf(*room)) ++usual[change.state];
    }
    const auto worth = [&](const Changes& changes) {
        int sum = 0;
        // The number of changes weighs most, and common wording decides between equals: three
        // changes give over 3000, two that five rooms word alike only 2010.
        for (const Change& change : changes) sum += 1000 + usual[change.state];
        return sum;
    };
    for (const RoomData* room : rooms) {
        std::map<std::string, Changes> own;
        for (const Change& change : changesOf(*room)) {
            if (!isEnded(change) && !findsOpened(*room, change.thing))
                own[change.thing].push_back(change);
        }
        for (auto& [thing, changes] : own) {
            leaveOutRepeated(changes);
            Changes& most = told[thing][area];
            // A new entry is empty and worth 0, so the first room with a change fills it. On a tie
            // the earlier room stays.
            if (worth(changes) > worth(most)) most = changes;
        }
    }
}

const Told& allTold() {
    // Built at the first call and then kept for all rooms. Its changes point at overlays of the
    // rooms in allRooms().
    static const Told all = [] {
        std::map<std::string, std::vector<const RoomData*>> areas;
        for (const auto& [id, room] : allRooms()) {
            if (room.twinOf == 0 && stanceOf(room)) areas[room.area].push_back(&room);
        }
        Told told;
        for (const auto& [area, rooms] : areas) collect(area, rooms, told);
        return told;
    }();
    return all;
}

// What only others lay by a rectangle comes and goes for all who see it.
void addLaidElsewhere(const RoomData& room, const Lookout& lookout,
                      std::vector<ToldChange>& found) {
    const auto add = [&](int picture) {
        const auto isIt = [&](const ToldChange& told) { return told.picture == picture; };
        // A picture that is already listed keeps its entry, along with the later picture noted
        // there.
        if (std::ranges::none_of(found, isIt)) found.push_back({room.id, picture, 0});
    };
    const auto wide = [](const scenery::Placed& laid) {
        return laid.frame.width() * laid.frame.height();
    };
    std::map<std::string, scenery::Placed> largest;  // what comes
    std::map<std::string, const RoomData::Overlay*> comes, goes;
    // These things have no entry in `comes`, unless an overlay lays them larger further down.
    for (const scenery::Placed& laid : laidIn(room.area)) largest[laid.thing] = laid;
    std::vector<const RoomData*> rooms;
    for (const auto& [id, other] : allRooms()) {
        if (other.area == std::string(room.area) && other.twinOf == 0 && stanceOf(other))
            rooms.push_back(&other);
    }
    const Ended isEnded(rooms);
    for (const RoomData* other : rooms) {
        for (const RoomData::Overlay& overlay : other->overlays) {
            // Ended reads only the overlay of a change, so the other fields can stay empty here.
            if (overlay.isSeenFromHere || isEnded({"", "", {}, &overlay})) continue;
            // If several overlays take the same item, the first one found stands for them all.
            if (const std::string item = takenBy(overlay); !item.empty())
                goes.try_emplace(item, &overlay);
            if (!*overlay.shows) continue;
            for (const scenery::Placed& laid : laidBy(*other, overlay)) {
                // The largest rectangle stands for the thing, and between equals the earlier one
                // stays. Only a larger one makes its overlay the one with which the thing comes.
                if (largest.contains(laid.thing) && wide(largest[laid.thing]) >= wide(laid))
                    continue;
                largest[laid.thing] = laid;
                comes[laid.thing] = &overlay;
            }
        }
    }
    for (const auto& [thing, laid] : largest) {
        if (lays(room, thing)) continue;
        const auto coming = comes.find(thing);
        // A thing that comes later is judged by the view just before it comes, as something may
        // have been opened by then that hides its place in a new game.
        const bool isSeen = coming == comes.end()
                                ? lookout.sees(laid)
                                : Lookout(room, viewBefore(room, *coming->second)).sees(laid);
        if (!isSeen) continue;
        if (coming != comes.end()) add(coming->second->picture);
        if (goes.contains(thing)) add(goes[thing]->picture);
    }
}

// Rooms may word the same change differently, so besides equal words it is enough that both depend
// on the same flags and items, or that the first condition is an alternative within the second.
bool tells(const Change& one, const Change& other) {
    return one.thing == other.thing && (one.state == other.state || one.asked == other.asked ||
                                        isAnyOf(one.overlay->condition, other.overlay->condition));
}

}  // namespace

std::vector<ToldChange> changesToldElsewhere(const RoomData& room) {
    std::vector<ToldChange> found;
    if (room.twinOf != 0 || !stanceOf(room)) return found;  // twins show what their originals do
    const Changes own = changesOf(room);
    std::set<std::string> standing;
    for (const scenery::Placed& thing : viewOf(room).things) standing.insert(thing.thing);
    const Lookout lookout(room);
    for (const auto& [thing, areas] : allTold()) {
        // Halls that look alike have things of the same name, so the room's own area comes first.
        const auto here = areas.find(room.area);
        // If the room's own area tells nothing of the thing, it must at least stand in the room's
        // view. Then the first area by name that tells of it is used.
        const bool isFromHere = here != areas.end();
        if (names(room, thing) || !(isFromHere || standing.contains(thing))) continue;
        const Changes& changes = isFromHere ? here->second : areas.begin()->second;
        for (auto change = changes.begin(); change != changes.end(); ++change) {
            const auto isTold = [&](const Change& other) { return tells(other, *change); };
            if (std::ranges::any_of(own, isTold)) continue;
            // Into another area one looks through a door, which opens first.
            const auto place =
                isFromHere
                    ? lookout.changedBy(change->state, 1)
                    : Lookout(room, viewBefore(room, *change->overlay)).changedBy(change->state, 1);
            if (!place) continue;
            // What comes later is shown later.
            const auto next = std::ranges::find_if(own, [&](const Change& other) {
                // Both lists follow the order of their overlays. The first of the room's own
                // changes that matches a later one here is noted, so that the told change can go
                // before it; 0 means that there is none.
                return std::any_of(change + 1, changes.end(),
                                   [&](const Change& later) { return tells(other, later); });
            });
            found.push_back({room.id, change->overlay->picture,
                             next == own.end() ? 0 : next->overlay->picture});
        }
    }
    // Comes last, because it adds only pictures that aren't in `found` yet.
    addLaidElsewhere(room, lookout, found);
    return found;
}
