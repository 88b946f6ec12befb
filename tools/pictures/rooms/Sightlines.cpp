/*
 * Casts rays from a room's eye through a model of its place to learn what the picture shows, and
 * decides from this which other rooms' overlays the room has to show as well. A Sightlines object
 * casts one grid of rays when it is made and keeps what they met in coordinates of the place, so
 * that a point found in one view can be turned into another view's eye coordinates and tested
 * there with a new ray. The second half gathers how things change, as the rooms' overlays tell it,
 * into one table that is built on first use. overlaysToBorrow goes through that table, asks
 * changedBy whether a change would be visible, and lets firstAbove find where the borrowed overlay
 * lies among the room's own. Things that are built in come first and laid ones last, because the
 * latter are looked for in a view that includes the overlays found so far.
 */
#include "Sightlines.h"

#include <iomanip>
#include <map>
#include <set>
#include <sstream>

#include "../scenery/Arrangement.h"
#include "../scenery/Places.h"
#include "../scenery/SharedThing.h"
#include "../scenery/Things.h"
#include "Story.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"

using scenery::Frame;
using scenery::Hit;
using scenery::isFixed;
using scenery::Material;
using scenery::Named;
using scenery::Placed;
using scenery::Region;
using scenery::Scene;
using scenery::Stance;
using scenery::Thing;
using scenery::Vec;

namespace {

// Gives a grid of 160 by 90, so 14400 rays for a picture of 1280 by 720 pixels.
constexpr int apart = 8;  // pixels between two rays
constexpr int across = 1280 / apart, down = 720 / apart;

// Inside out, so that joining it with any frame gives just that frame. Its width and height are
// negative, which lets later size checks treat it as empty.
constexpr Frame nothingYet{1e9f, 1e9f, -1e9f, -1e9f};
Frame joined(const Frame& a, const Frame& b) {
    return {std::min(a.x1, b.x1), std::min(a.y1, b.y1), std::max(a.x2, b.x2), std::max(a.y2, b.y2)};
}

// The part of the picture that these triangles take up; all of it if they reach behind the eye.
Frame seenOf(const Scene& scene, size_t from, size_t to) {
    Frame frame = nothingYet;
    bool isBehind = false;
    for (const Vec& corner : scene.corners(from, to)) {
        // Corners this close to the eye or behind it have no usable place in the picture, so they
        // are only noted. If all corners are like that, the frame stays empty and the thing counts
        // as out of sight.
        isBehind |= corner.z < 0.1f;
        if (corner.z < 0.1f) continue;
        const float x = scene.eye.column(corner), y = scene.eye.row(corner);
        frame = joined(frame, {x, y, x, y});
    }
    return isBehind && frame.x1 < frame.x2 ? Frame{0, 0, 1280, 720} : frame;
}

// Whether the thing is within the room's picture, hidden or not, and is more than a speck.
bool isInPicture(const RoomData& room, const std::string& thing) {
    // The room must have a stance, or this reads through a null pointer. overlaysToBorrow checks
    // that before it gets here.
    const Stance& stance = *stanceOf(room);
    Scene alone;
    // The scene holds nothing but the thing, so whatever would stand in front of it plays no part.
    alone.eye = {stance.height, stance.horizon};
    for (const Placed& lying : lyingIn(room.area, thing)) lying.shared->addTo(alone, stance);
    const Frame seen = seenOf(alone, 0, alone.size());
    return seen.x1 < 1280 && seen.x2 > 0 && seen.y1 < 720 && seen.y2 > 0 &&
           std::max(seen.width(), seen.height()) > 4;
}

bool looksLike(const Material& one, const Material& other) {
    return length(one.color - other.color) < 0.03f && one.image == other.image &&
           std::abs(one.glow - other.glow) < 0.05f;
}

}  // namespace

// Kept in coordinates of the place, not of the eye, because views of different rooms share only
// those. The triangle is null where the ray met nothing.
struct Sightlines::Sight {
    Vec place;  // in the place's coordinates, in meters
    float distance;
    const scenery::Triangle* triangle = nullptr;
};

Sightlines::Sightlines(const RoomData& room) : Sightlines(room, viewOf(room)) {}

// Keeps references to the room and its stance, so the room must outlive this object and must have
// a stance. The view is used only to arrange the scene.
Sightlines::Sightlines(const RoomData& room, const scenery::View& view)
    : room_(room), stance_(*stanceOf(room)), scene_(arranged(view)) {
    scene_.prepare();
    for (int i = 0; i < across * down; ++i) {
        // Each ray goes through the middle of its 8 pixel square: ray 161 is in column 1 and row
        // 1, so it passes through pixel 12, 12.
        const auto ray = scene_.eye.through(static_cast<float>(i % across * apart + apart / 2),
                                            static_cast<float>(i / across * apart + apart / 2));
        Hit hit;
        scene_.meet(ray, hit);
        // Rays that meet nothing are stored, too, because seenAgain works out a ray's pixel from
        // its index here.
        sights_.push_back(
            {stance_.toPlace(ray.from + ray.way * hit.distance), hit.distance, hit.triangle});
    }
}
// This and the move constructor are defined here since the header only declares Sight, and a
// vector needs the complete type to destroy its elements.
Sightlines::~Sightlines() = default;
Sightlines::Sightlines(Sightlines&&) noexcept = default;

// Takes the rays on which a tap would reach this spot, and follows each point they met into the
// other view: it is seen again if the other eye's ray gets that far without meeting something
// nearer.
Sightlines::Again Sightlines::seenAgain(const RoomData::Spot& spot, const Sightlines& other) const {
    std::map<std::string, int> tapped;
    const auto nameOf = [](const Scene& scene, const scenery::Triangle* triangle) {
        std::string name;
        for (const Named& thing : scene.named()) {
            // Goes on after a match, so that the last one wins. Parts are named before the thing
            // they belong to, so this gives the name of the whole thing, while parts() looks for
            // the smallest part.
            if (triangle && scene.isPartOf(*triangle, thing)) name = thing.name;
        }
        return name;
    };
    int all = 0, again = 0;
    for (int i = 0; i < across * down; ++i) {
        const double x = i % across * apart + apart / 2, y = i / across * apart + apart / 2;
        // The first spot that contains the pixel takes the tap. Other spots that have a guard are
        // passed over, so they never cover this one, whereas earlier spots without a guard do.
        const auto first = std::ranges::find_if(room_.spots, [&](const RoomData::Spot& each) {
            return (&each == &spot || !each.guard) && each.place.contains(x, y);
        });
        if (first == room_.spots.end() || &*first != &spot) continue;
        const Sight& sight = sights_[static_cast<size_t>(i)];
        if (!sight.triangle) continue;
        ++all;
        ++tapped[nameOf(scene_, sight.triangle)];
        // From here on, a point that is behind the other eye or outside its picture has been
        // counted in `all` but not in `again`, and so lowers the share.
        const Vec seen = other.stance_.toEye(sight.place);
        if (seen.z < 0.1f) continue;
        const float column = other.scene_.eye.column(seen), row = other.scene_.eye.row(seen);
        if (column < 0 || column >= 1280 || row < 0 || row >= 720) continue;
        const auto ray = other.scene_.eye.through(column, row);
        Hit hit;
        other.scene_.meet(ray, hit);
        // The slack of 3 percent and 5 centimeters keeps a surface from hiding itself: a point 4
        // meters away counts as seen if the ray gets farther than 3.83 meters.
        again += hit.distance > length(seen - ray.from) * 0.97f - 0.05f;
    }
    // The other view may show the same things from another side.
    std::string names;
    for (const auto& [name, count] : tapped) {
        // Leaves out what has no name and what makes up less than a twentieth of the spot.
        if (name.empty() || count * 20 < all) continue;
        names += (names.empty() ? "" : ", ") + name;
        const auto isIt = [&](const Sight& sight) {
            return nameOf(other.scene_, sight.triangle) == name;
        };
        // One such thing is enough to count the whole spot as seen again, if more than 288 of the
        // other view's 14400 rays meet it.
        if (std::ranges::count_if(other.sights_, isIt) * 50 > across * down) again = all;
    }
    // A spot on which no ray met anything counts as fully seen, which also avoids dividing by
    // zero.
    return {all == 0 ? 1 : static_cast<double>(again) / all, names};
}

// Sorts the stored sights by the smallest part they belong to, then thins out each part's points
// and drops parts that are too fine to compare between views.
std::vector<Sightlines::Part> Sightlines::parts() const {
    constexpr size_t enough = 150;  // points
    // A thing's parts are named before the thing itself, so this finds the smallest one.
    const auto partAt = [&](const scenery::Triangle& triangle) {
        return std::ranges::find_if(
            scene_.named(), [&](const Named& named) { return scene_.isPartOf(triangle, named); });
    };
    // A part is known by its index among the named things or, if it has no name, by the number that
    // its triangles share.
    const auto partOf = [&](const scenery::Triangle& triangle) {
        const auto it = partAt(triangle);
        // The two kinds of key can't clash: an index is never negative, and parts without a name
        // all have -1 in front.
        return it == scene_.named().end()
                   ? std::pair{-1, triangle.thing}
                   : std::pair{static_cast<int>(it - scene_.named().begin()), 0};
    };
    std::map<std::pair<int, int>, Part> parts;
    for (const Sight& sight : sights_) {
        // What is sheer is left out altogether; what lies behind it isn't looked for instead.
        if (!sight.triangle || scene_.material(*sight.triangle).isSheer) continue;
        Part& part = parts[partOf(*sight.triangle)];
        // The first point that is met sets the view and the names, from the smallest part to the
        // whole, or the position if nothing there has a name.
        if (part.points.empty()) {
            part.view = room_.id;
            for (const Named& named : scene_.named()) {
                if (scene_.isPartOf(*sight.triangle, named)) part.names.push_back(named.name);
            }
            if (part.names.empty()) {
                std::ostringstream name;
                name << std::fixed << std::setprecision(1) << "what is at " << sight.place.x << ", "
                     << sight.place.y << ", " << sight.place.z;
                part.names.push_back(name.str());
            }
        }
        const scenery::Corner* corners = sight.triangle->corners;
        // The order of a triangle's corners may make the cross product point either way. It is
        // turned towards the eye, so that `front` lies on the side that was seen; misses() uses
        // this to tell when another room looks at the back.
        const Vec at = stance_.toEye(sight.place),
                  across = cross(corners[1].place - corners[0].place,
                                 corners[2].place - corners[0].place),
                  front = normalized(dot(across, at - eye()) > 0 ? -across : across);
        part.points.push_back(
            {sight.place, stance_.toPlace(at + front), scene_.material(*sight.triangle).color});
    }
    // What is thinner than three pixels can't be made out from farther away.
    const auto isHair = [&](const Part::Point& point, const std::pair<int, int>& part) {
        const Vec at = stance_.toEye(point.place);
        const auto isMet = [&](float right, float down) {
            Hit hit;
            // The triangle may be read only if the ray met something, so the order of these two
            // tests matters.
            return scene_.meet(
                       scene_.eye.through(scene_.eye.column(at) + right, scene_.eye.row(at) + down),
                       hit) &&
                   partOf(*hit.triangle) == part;
        };
        // Asks for three pixels in a row that include the point: one on each side, or two on the
        // same side. On a part that covers only columns 10 and 11, a point in column 10 finds 11
        // but not 12, and fails.
        const auto isWide = [&](float right, float down) {
            const bool isBefore = isMet(-right, -down), isAfter = isMet(right, down);
            return (isBefore && isAfter) || (isBefore && isMet(-2 * right, -2 * down)) ||
                   (isAfter && isMet(2 * right, 2 * down));
        };
        return !isWide(1, 0) || !isWide(0, 1);
    };
    std::vector<Part> result;
    for (auto& [number, part] : parts) {
        // Takes points evenly from the whole part, at most 150: 600 points give a step of 5 and
        // thus 120 points.
        const size_t step = part.points.size() / enough + 1;
        std::vector<Part::Point> points;
        for (size_t i = 0; i < part.points.size(); i += step) {
            if (!isHair(part.points[i], number)) points.push_back(part.points[i]);
        }
        // Drops the part if fewer than half of the points tried were wide enough, such as 59 of
        // those 120. Since this also drops parts with no points left, each part returned has at
        // least one.
        if (2 * step * points.size() < part.points.size()) continue;  // hair, dust
        part.points = points;
        result.push_back(part);
    }
    return result;
}

// Tests each point that this view has a clear line to from the right side, and counts whether a
// surface of the same color is there. Points that can't be judged count neither way.
std::optional<Region> Sightlines::misses(const Part& part) const {
    int same = 0, missing = 0;
    Frame place = nothingYet;
    for (const Part::Point& point : part.points) {
        const Vec at = stance_.toEye(point.place);
        if (at.z < 0.15f) continue;
        const float x = scene_.eye.column(at), y = scene_.eye.row(at);
        if (x < 0 || x >= 1280 || y < 0 || y >= 720) continue;
        const float far = length(at - eye());
        if (dot(stance_.toEye(point.front) - at, at - eye()) >= 0) continue;  // seen from behind
        const auto meet = [&](float right, float down) {
            Hit hit;
            scene_.meet(scene_.eye.through(x + right, y + down), hit);
            return hit;
        };
        // The slack keeps the surface from counting as its own obstacle: for a point 5 meters
        // away, only what is nearer than 4.994 meters is in front.
        if (meet(0, 0).distance < 0.999f * far - 0.001f) continue;  // something is in front
        // Distant things are built more simply: their surface may lie a little deeper, or next to
        // the point.
        const float beside = std::max(2.0f, scene_.eye.column(at + Vec{0.035f, 0, 0}) - x);
        // The surface may lie deeper by 1 percent and 2 centimeters, so up to 5.07 meters for a
        // point at 5 meters, but its color must match.
        const auto isMet = [&](const std::pair<float, float>& shift) {
            const Hit hit = meet(shift.first * beside, shift.second * beside);
            return hit.distance < 1.01f * far + 0.02f &&
                   length(scene_.material(*hit.triangle).color - point.color) < 0.03f;
        };
        constexpr std::pair<float, float> around[] = {{0, 0},  {0.5f, 0}, {-0.5f, 0}, {1, 0},
                                                      {-1, 0}, {0, 1},    {0, -1}};
        const bool isThere = std::ranges::any_of(around, isMet);
        ++(isThere ? same : missing);
        if (!isThere) place = joined(place, {x, y, x, y});
    }
    const bool isLarge = std::max(place.width(), place.height()) >= 14 &&
                         std::min(place.width(), place.height()) >= 8;
    // A few stray points are no proof. If 40 points are there, at least 14 must be missing, and
    // these must spread over at least 14 by 8 pixels. With none missing, the empty frame is not
    // large, either.
    if (missing < 3 || missing * 3 < same || !isLarge) return {};
    return Region{static_cast<int>(place.x1), static_cast<int>(place.y1),
                  static_cast<int>(place.width()), static_cast<int>(place.height())};
}

bool Sightlines::hides(const Part& part, const Sightlines& from) const {
    // Takes the other eye through the place into this view's coordinates, because the ray has to
    // run through this view's scene.
    const Vec eye = stance_.toEye(from.stance_.toPlace(from.eye()));
    const auto isHidden = [&](const Part::Point& point) {
        const Vec way = stance_.toEye(point.place) - eye;
        Hit hit;
        scene_.meet({eye, normalized(way)}, hit);
        return hit.distance < 0.999f * length(way) - 0.001f;
    };
    // Exactly half is not enough: of 120 points, at least 61 must be hidden.
    return 2 * std::ranges::count_if(part.points, isHidden) > std::ssize(part.points);
}

// Builds the thing alone in its new state and sends the same rays through this and the view's own
// scene. A ray counts if the thing appears, disappears, or looks different there.
std::optional<Region> Sightlines::changedBy(const std::string& words, int least) const {
    const std::string name = scenery::thingIn(words);
    Scene changed;
    changed.eye = scene_.eye;
    // For a thing that is gone the new scene stays empty, so that every ray that met the thing
    // before counts as a change.
    if (words.find(", gone") == std::string::npos) {
        if (isFixed(name)) buildInto(stance_.wholePlace(changed, words), name);
        for (const Placed& lying : lyingIn(room_.area, name)) lying.shared->addTo(changed, stance_);
    }
    changed.prepare();
    // The thing as it is in this view, which may not have it yet. Then only its appearing can
    // count.
    const auto now = std::ranges::find(scene_.named(), name, &Named::name);
    const bool isKnown = now != scene_.named().end();
    // Looks both where the thing will be and where it was, since something that moves changes the
    // picture in both places.
    Frame around = seenOf(changed, 0, changed.size());
    if (isKnown) around = joined(around, seenOf(scene_, now->from, now->to));
    around = {std::max(around.x1, 0.0f), std::max(around.y1, 0.0f), std::min(around.x2, 1280.0f),
              std::min(around.y2, 720.0f)};
    // Also ends here if the thing is in neither scene: the empty frame still has a negative size
    // after it was cut to the picture.
    if (around.width() <= 0 || around.height() <= 0) return {};

    // The smaller the area, the closer together the rays.
    const int step =
        std::clamp(static_cast<int>(std::min(around.width(), around.height()) / 6), 2, apart);
    Frame place = nothingYet;
    int count = 0;
    for (float y = around.y1 + step / 2.0f; y < around.y2; y += step) {
        for (float x = around.x1 + step / 2.0f; x < around.x2; x += step) {
            const auto ray = scene_.eye.through(x, y);
            Hit was, is;
            scene_.meet(ray, was);
            // Where the old state was seen, nothing stood in front of it, so the new one needs no
            // comparison. Elsewhere it must be more than 3 millimeters nearer than what is seen
            // now, or it is hidden.
            const bool wasThere = isKnown && was.triangle && scene_.isPartOf(*was.triangle, *now),
                       isThere = changed.meet(ray, is) &&
                                 (wasThere || is.distance < was.distance - 0.003f);
            if (!wasThere && !isThere) continue;
            // Parts of the thing that stay in place and keep their look are no change.
            if (wasThere && isThere && std::abs(is.distance - was.distance) < 0.01f &&
                looksLike(scene_.material(*was.triangle), changed.material(*is.triangle)))
                continue;
            ++count;
            // The change may go on almost until the next ray, which didn't meet it, so the place
            // grows by a step on each side. This may pass the picture's edge, which is why `cell`
            // clamps.
            place = joined(place, {x - step, y - step, x + step, y + step});
        }
    }
    // With a `least` of 1 or more, at least one ray has been joined into the place when the code
    // below uses it.
    if (count < least) return {};
    const auto cell = [](float pixels, int most) {
        return std::clamp(static_cast<int>(std::lround(pixels)), 0, most);
    };
    const int x = cell(place.x1, 1280), y = cell(place.y1, 720);
    return Region{x, y, cell(place.x2, 1280) - x, cell(place.y2, 720) - y};
}

namespace {

// One state of a thing that knows its own place, and the overlay that says when it applies.
struct Change {
    std::string thing, state;
    std::set<std::pair<int, int>> asked;  // flags (0) and items (1) in the overlay's condition
    // Points into the room's own list of overlays, so a Change must not outlive that room.
    const RoomData::Overlay* overlay;
};
using Changes = std::vector<Change>;

Changes changesOf(const RoomData::Overlay& overlay) {
    std::set<std::pair<int, int>> asked;
    visitCondition(overlay.condition.node, [&](const rule::Node& node) {
        // These only combine or turn around other conditions. The set therefore tells what a
        // condition depends on, but not which way.
        if (node.kind == rule::Kind::both || node.kind == rule::Kind::negation) return;
        asked.insert({0, static_cast<int>(node.flag)});
        for (const ItemId item : node.items) asked.insert({1, static_cast<int>(item)});
    });
    Changes changes;
    for (const std::string& words : changesBy(overlay))
        changes.push_back({scenery::thingIn(words), words, asked, &overlay});
    return changes;
}

// All changes that a room's overlays show, in the order in which these lie over each other.
Changes changesOf(const RoomData& room) {
    Changes changes;
    for (const RoomData::Overlay& overlay : room.overlays)
        std::ranges::copy(changesOf(overlay), std::back_inserter(changes));
    return changes;
}

// Whether `other` is the same condition, or offers it as one of several alternatives.
bool isAnyOf(rule::Condition one, rule::Condition other) {
    const rule::Node& either = rule::node(other);
    return areSame(one, other) ||
           (either.kind == rule::Kind::either && (isAnyOf(one, rule::Condition(either.left)) ||
                                                  isAnyOf(one, rule::Condition(either.right))));
}

// Keeps each of a thing's states only once: from the overlay that asks for least.
void leaveOutRepeated(Changes& changes) {
    // Compares with a copy, because erase_if moves elements while it still asks about others.
    const Changes all = changes;
    std::erase_if(changes, [&](const Change& change) {
        return std::ranges::any_of(all, [&](const Change& other) {
            if (other.state != change.state || other.overlay == change.overlay) return false;
            // Of two overlays with the same condition, the one in the lower slot stays, so they
            // can't remove each other.
            if (other.overlay->slot < change.overlay->slot &&
                areSame(other.overlay->condition, change.overlay->condition))
                return true;
            // A state that is shown for flag A and also for A with B keeps only the first. If one
            // overlay asks for A and the other for B, both stay. The sets are sorted, as
            // std::includes needs.
            return other.asked.size() < change.asked.size() &&
                   std::ranges::includes(change.asked, other.asked);
        });
    });
}

// Whether the room itself says which state the thing is in.
bool names(const RoomData& room, const std::string& thing) {
    return std::ranges::any_of(room.sights, [&](const RoomData::Sight& sight) {
        return scenery::thingIn(sight.shows) == thing;
    });
}

// Whether the room finds the thing in a state that other rooms never see, such as a cupboard that
// players shut before they leave. Then other rooms don't see what changes in it, either.
bool findsOpened(const RoomData& room, const std::string& thing) {
    return std::ranges::any_of(room.sights, [&](const RoomData::Sight& sight) {
        // A sight that gives only the thing's name says nothing about a special state, so it
        // doesn't count.
        return scenery::thingIn(sight.shows) == thing && sight.shows != thing;
    });
}

// By thing and area: how the thing changes, as told by the room that knows most about it, in the
// most common words.
using KnownChanges = std::map<std::string, std::map<std::string, Changes>>;
void collect(const std::string& area, const std::vector<const RoomData*>& rooms,
             KnownChanges& known) {
    std::map<std::string, int> usual;
    for (const RoomData* room : rooms) {
        for (const Change& change : changesOf(*room)) ++usual[change.state];
    }
    // The number of changes decides first and the wording only between equal numbers, as long as
    // the counts add up to less than 1000: three changes worded as nowhere else give 3003, two
    // whose words occur four times each give 2008.
    const auto worth = [&](const Changes& changes) {
        int sum = 0;
        for (const Change& change : changes) sum += 1000 + usual[change.state];
        return sum;
    };
    for (const RoomData* room : rooms) {
        std::map<std::string, Changes> own;
        for (const Change& change : changesOf(*room)) {
            if (!endsOnLeaving(area, change.overlay->condition) &&
                !findsOpened(*room, change.thing))
                own[change.thing].push_back(change);
        }
        for (auto& [thing, changes] : own) {
            leaveOutRepeated(changes);
            Changes& most = known[thing][area];
            // On a tie the earlier room keeps its place. An empty list is worth 0, so any change
            // at all replaces it.
            if (worth(changes) > worth(most)) most = changes;
        }
    }
}

const KnownChanges& allKnownChanges() {
    // Built once, on the first call. The changes keep pointers to overlays in allRooms(), so those
    // rooms must stay where they are for as long as the table is used.
    static const KnownChanges all = [] {
        std::map<std::string, std::vector<const RoomData*>> areas;
        for (const auto& [id, room] : allRooms()) {
            if (room.twinOf == 0 && stanceOf(room)) areas[room.area].push_back(&room);
        }
        KnownChanges known;
        for (const auto& [area, rooms] : areas) collect(area, rooms, known);
        return known;
    }();
    return all;
}

// Halls that look alike have things of the same name, so changes from the same area come first.
const Changes& knownChangesOf(const std::string& thing, const std::string& area) {
    // Lets the function return a reference even if nothing is known of the thing.
    static const Changes nothing;
    const auto areas = allKnownChanges().find(thing);
    if (areas == allKnownChanges().end()) return nothing;
    const auto here = areas->second.find(area);
    // Without an entry for this area, takes the first area by name. There is one, because
    // collect() adds a thing only together with an area.
    return (here == areas->second.end() ? areas->second.begin() : here)->second;
}

// The wording, the flags and items asked for, or the condition may match; one is enough. The last
// test depends on the order of the arguments, see isAnyOf.
bool isSameChange(const Change& one, const Change& other) {
    return one.thing == other.thing && (one.state == other.state || one.asked == other.asked ||
                                        isAnyOf(one.overlay->condition, other.overlay->condition));
}

// Returns the first of the room's own overlays that must lie above a change that others tell of, or
// 0. Its own changes to the same thing count as later, unless the others know them to be earlier.
int firstAbove(const RoomData& room, const RoomData::Overlay& borrowed) {
    const Changes own = changesOf(room);
    auto first = own.end();
    for (const Change& change : changesOf(borrowed)) {
        const Changes& known = knownChangesOf(change.thing, room.area);
        const auto now = std::ranges::find_if(
            known, [&](const Change& other) { return isSameChange(other, change); });
        const auto isLater = [&](const Change& other) {
            const auto isSame = [&](const Change& each) { return isSameChange(other, each); };
            if (isSameChange(other, change))  // above only if it passes, as light does
                return endsOnLeaving(room.area, other.overlay->condition);
            return other.thing == change.thing && (std::any_of(now, known.end(), isSame) ||
                                                   std::none_of(known.begin(), now, isSame));
        };
        // All these iterators point into `own`, which is in the order of the overlays, so the
        // smallest one is the lowest overlay that must lie above.
        first = std::min(first, std::ranges::find_if(own, isLater));
    }
    return first == own.end() ? 0 : first->overlay->picture;
}

// Things placed by a rectangle come and go in all rooms that see them.
void addLaid(const RoomData& room, const Changes& own, std::vector<BorrowedOverlay>& found) {
    for (const auto& [thing, areas] : allKnownChanges()) {
        const auto here = areas.find(room.area);
        if (isFixed(thing) || here == areas.end()) continue;
        for (const Change& change : here->second) {
            const auto isSame = [&](const Change& other) { return isSameChange(other, change); };
            const int picture = change.overlay->picture;
            // One overlay may change several things but is borrowed once. These quick tests come
            // before the view is built and its rays are cast.
            if (std::ranges::any_of(own, isSame) ||
                std::ranges::count(found, picture, &BorrowedOverlay::picture) > 0 ||
                !isInPicture(room, thing))
                continue;
            // Made anew for each change, because `found` grows in this loop and each overlay in it
            // may alter what can be seen.
            const RoomData all = withBorrowedOverlays(room, found);
            // What goes away can only be missed in a view that still has it, so this takes the
            // view before the change.
            const bool goes = change.state.ends_with(", gone");
            const Sightlines sightlines(
                room, goes ? viewBefore(all, *change.overlay) : viewAfter(all, *change.overlay));
            if (sightlines.changedBy(change.state, 1))
                found.push_back({room.id, picture, firstAbove(room, *change.overlay)});
        }
    }
}

}  // namespace

std::vector<BorrowedOverlay> overlaysToBorrow(const RoomData& room) {
    std::vector<BorrowedOverlay> found;
    if (room.twinOf != 0 || !stanceOf(room)) return found;  // twins show what their originals do
    Changes own = changesOf(room);
    // Changes that pass when the player leaves don't count as the room's own here, so a lasting
    // overlay for the same change can still be borrowed; firstAbove then puts it below the passing
    // one.
    std::erase_if(own, [&](const Change& change) {
        return endsOnLeaving(room.area, change.overlay->condition);
    });
    std::set<std::string> standing;
    for (const scenery::Placed& thing : viewOf(room).things) standing.insert(thing.thing);
    const Sightlines sightlines(room);
    for (const auto& [thing, areas] : allKnownChanges()) {
        const bool isFromHere = areas.contains(room.area);
        // Leaves laid things to addLaid, skips things whose state the room itself tells, and takes
        // things from other areas only if they stand in this room's view.
        if (!isFixed(thing) || names(room, thing) || !(isFromHere || standing.contains(thing)))
            continue;
        const Changes& changes = knownChangesOf(thing, room.area);
        for (auto change = changes.begin(); change != changes.end(); ++change) {
            const auto isSame = [&](const Change& other) { return isSameChange(other, *change); };
            if (std::ranges::any_of(own, isSame)) continue;
            // Another area is seen through a door, which has to open first.
            const auto place = isFromHere ? sightlines.changedBy(change->state, 1)
                                          : Sightlines(room, viewBefore(room, *change->overlay))
                                                .changedBy(change->state, 1);
            // A single ray that sees a difference is enough, since changedBy was called with 1.
            if (place)
                found.push_back(
                    {room.id, change->overlay->picture, firstAbove(room, *change->overlay)});
        }
    }
    addLaid(room, own, found);  // last: changes found so far may uncover these
    return found;
}
