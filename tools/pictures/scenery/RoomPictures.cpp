// Turns a room's data into a place with things in it, and takes its pictures: the room as a new game
// finds it, and each overlay as a patch of the same room in the state in which it shows.
#include "RoomPictures.h"

#include <algorithm>
#include <sstream>

#include "../interface/Canvas.h"
#include "Camera.h"
#include "Places.h"
#include "Scenery.h"
#include "Things.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"

namespace {

// A thing at its place in the picture.
struct Placed {
    // The name chooses what is built, and the state is handed to it as the words that describe it.
    // For "text", the state is what gets written on the board.
    std::string name, state;
    float x1, y1, x2, y2;  // pixels
};

// Rectangles that merely share an edge don't overlap: one from 0 to 100 and one from 100 to 200
// are apart.
bool overlaps(const Placed& a, const Placed& b) {
    return a.x1 < b.x2 && b.x1 < a.x2 && a.y1 < b.y2 && b.y1 < a.y2;
}

// "text: KEEP OUT" becomes a "text" with the state "KEEP OUT". Other words keep their full length
// as the state, and thingIn() picks the name from them; if that is empty, add() drops the thing.
Placed placed(const std::string& words, float x1, float y1, float x2, float y2) {
    const bool isText = words.starts_with("text: ");
    return {isText ? "text" : thingIn(words), isText ? words.substr(6) : words, x1, y1, x2, y2};
}

// The item whose finding a condition asks for.
std::string foundItem(int condition) {
    // Searches the condition's tree depth first, left before right, and stops at the first item.
    // How the parts are joined plays no role. A negative index means that there is no such part.
    const rule::Node& node = rule::node(condition);
    if (node.kind == rule::Kind::found) return Items::key(node.items[0]);
    for (int part : {node.left, node.right}) {
        if (part < 0) continue;
        if (std::string item = foundItem(part); !item.empty()) return item;
    }
    return "";
}

// What a tap sets off tells what stands there.
std::string thingOfActions(int list) {
    // The order decides: a sound with both "Elevator" and "Door" in its name stands for an
    // elevator. Upper and lower case count.
    static const std::pair<const char*, const char*> signs[] = {
        {"Drawer", "drawer"},   {"Cabinet", "cabinet"},    {"Elevator", "elevator"},
        {"Safe", "safe"},       {"Painting", "painting"},  {"Door", "door"},
        {"Book", "shelf"},      {"lightSwitch", "switch"},
    };
    for (rule::Action action : rule::list(list)) {
        const rule::Node& node = rule::node(action);
        if (node.kind == rule::Kind::sound) {
            for (const auto& [sound, thing] : signs) {
                if (std::string(node.text).find(sound) != std::string::npos) return thing;
            }
        }
        if (node.device == &Game::ShowTerminal) return "terminal";
        // Actions can hold further lists, which are searched the same way; the first thing found
        // wins.
        for (int part : {node.left, node.right}) {
            if (std::string thing = thingOfActions(part); !thing.empty()) return thing;
        }
    }
    return "";
}

// A room in one of its states. The constructor settles the list of things, and photograph() only
// reads it, so it can be called repeatedly. The room itself is held by reference: it must outlive
// this object and its copies.
class RoomScene {
  public:
    // With the overlays up to this slot that lie in its way; 0 for none.
    RoomScene(const RoomData& room, int shownSlot) : room_(room) {
        // The last spot comes first. This order matters later: equal ranks keep it when sorted,
        // and apply() changes the first thing that matches.
        for (auto spot = room.spots.rbegin(); spot != room.spots.rend(); ++spot) {
            const Rectangle& r = spot->place;
            // The spot's own words go first; what its tap sets off is a fallback.
            const std::string words = *spot->shows ? spot->shows : thingOfActions(spot->actions);
            add(withinOverlays(placed(words, static_cast<float>(r.x1), static_cast<float>(r.y1),
                                      static_cast<float>(r.x2), static_cast<float>(r.y2))));
        }
        for (const RoomData::Overlay& overlay : room.overlays) {
            // An item lies there until it is found, unless something has to open first.
            const std::string item = foundItem(overlay.condition.node);
            // An overlay that shows nothing and asks for an item is the patch that takes the item
            // away, so its place tells where the item lies. Items that another overlay brings into
            // sight are left to apply().
            if (*overlay.shows || item.empty() || isInside(item)) continue;
            add(at(overlay, item, item));
        }
        for (const RoomData::Overlay& overlay : room.overlays) {
            // Earlier overlays count only where they overlap the shown one. They are applied in
            // the order of the room's list, so a later one can change what an earlier one left.
            if (overlay.slot <= shownSlot && (overlay.slot == shownSlot || touches(overlay, shownSlot))) {
                apply(overlay);
            }
        }
    }

    Picture photograph(const Region& region) const {
        Scene scene;
        const Place place = roomFor(placeOf(room_.area));
        buildPlace(scene, place, static_cast<uint32_t>(room_.id));
        std::vector<const Placed*> large, small;
        // Pointers into things_ are fine here, as nothing is added to or removed from it while the
        // picture is taken.
        for (const Placed& thing : things_) (items().count(thing.name) ? small : large).push_back(&thing);
        // What lies flat first, then from large to small: small things hang on large ones.
        std::stable_sort(large.begin(), large.end(), [](const Placed* a, const Placed* b) { return rank(*a) > rank(*b); });
        // The scene is prepared anew before each thing, because stand() looks for what is already
        // built at its place.
        for (const Placed* thing : large) {
            scene.prepare();
            stand(scene, place, *thing);
        }
        scene.prepare();
        // The distances are all measured before the first item is built. Otherwise an item could
        // be set in front of its neighbor instead of on what holds them both. The 0.06 brings it
        // just before that surface.
        std::vector<std::pair<const Placed*, float>> distances;
        for (const Placed* thing : small) {
            distances.push_back({thing, distanceBehind(scene, *thing, place.depth) - 0.06f});
        }
        for (const auto& [thing, distance] : distances) {
            build(scene, items().at(thing->name), *thing, distance, thing->name);
        }
        // The items were added after the last call, and render() needs them ready too.
        scene.prepare();
        return render(scene, region);
    }

    // Writes out what photograph() takes from this object: the area, the id and the things. If the
    // picture comes to depend on more of the room's data, that belongs in here as well.
    std::string inputs() const {
        std::ostringstream text;
        text << room_.area << ' ' << room_.id;
        for (const Placed& t : things_) text << '|' << t.name << ',' << t.state << ',' << t.x1 << ',' << t.y1 << ',' << t.x2 << ',' << t.y2;
        return text.str();
    }

  private:
    // From center and size to edges: a center of (400, 300) and a size of 120 by 80 give 340 to
    // 460 across and 260 to 340 down.
    static Placed at(const RoomData::Overlay& overlay, const std::string& name, const std::string& state) {
        const auto halfWidth = static_cast<float>(overlay.size.width / 2), halfHeight = static_cast<float>(overlay.size.height / 2);
        const auto x = static_cast<float>(overlay.centre.x), y = static_cast<float>(overlay.centre.y);
        return {name, state, x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight};
    }

    // Nameless things end here, so the list holds none.
    void add(const Placed& thing) {
        if (!thing.name.empty()) things_.push_back(thing);
    }

    // What an overlay changes must lie inside it from the start.
    Placed withinOverlays(Placed thing) const {
        // A patch redraws only its own rectangle; what stuck out of it would stay in the old
        // state. So a spot from 100 to 300 under a patch from 150 to 400 is cut to 150 to 300. The
        // first overlay that shows the same thing and overlaps it decides, and the overlap keeps
        // the result from being empty.
        for (const RoomData::Overlay& overlay : room_.overlays) {
            if (thing.name.empty() || thingIn(overlay.shows) != thing.name) continue;
            const Placed patch = at(overlay, "", "");
            if (!overlaps(thing, patch)) continue;
            return {thing.name, thing.state, std::max(thing.x1, patch.x1), std::max(thing.y1, patch.y1),
                    std::min(thing.x2, patch.x2), std::min(thing.y2, patch.y2)};
        }
        return thing;
    }

    // Whether an overlay brings the item into sight: "morgue drawer, open with crowbar".
    bool isInside(const std::string& item) const {
        // Only what follows " with " counts as content. An item named before it is the thing
        // itself.
        return std::any_of(room_.overlays.begin(), room_.overlays.end(), [&](const RoomData::Overlay& overlay) {
            const std::string words = overlay.shows;
            const size_t inside = words.find(" with ");
            return inside != std::string::npos && words.find(item, inside) != std::string::npos;
        });
    }

    bool touches(const RoomData::Overlay& overlay, int slot) const {
        // If no overlay has this slot, as with 0 for none, nothing touches it.
        for (const RoomData::Overlay& other : room_.overlays) {
            if (other.slot == slot) return overlaps(at(overlay, "", ""), at(other, "", ""));
        }
        return false;
    }

    void remove(const std::string& item) {
        std::erase_if(things_, [&](const Placed& thing) { return thing.name == item; });
    }

    // Brings the list into the state after this overlay: the item it asks for goes, the thing it
    // shows changes or is added, and what that contains is put into it. An overlay without words
    // ends after the first step.
    void apply(const RoomData::Overlay& overlay) {
        const std::string item = foundItem(overlay.condition.node);
        remove(item);
        const std::string words = overlay.shows;
        if (words.empty()) return;
        const size_t inside = words.find(" with ");
        // "morgue drawer, open with crowbar" gives the state "morgue drawer, open" and leaves the
        // crowbar for the loop below. Without " with ", the state is the whole text.
        const std::string state = words.substr(0, inside);
        const std::string name = thingIn(state);
        const Placed place = at(overlay, name, state);
        const auto same = std::find_if(things_.begin(), things_.end(), [&](const Placed& thing) {
            return thing.name == name && overlaps(thing, place);
        });
        // A copy, since the loop below adds to and removes from things_, which would leave a
        // pointer or iterator into it dangling.
        Placed holder = place;
        if (same != things_.end()) {
            // A thing that stands there already keeps its own rectangle and changes its state
            // alone, so it doesn't jump or appear twice.
            same->state = state;
            holder = *same;
        } else {
            add(place);
        }
        if (inside == std::string::npos) return;
        int number = 0;
        for (const auto& [key, thing] : items()) {
            if (words.find(key, inside) == std::string::npos) continue;
            // The item may be in the list already; this keeps it from being there twice.
            remove(key);
            // From afar, nothing can be made out in something that lies flat.
            const Thing* kind = findThing(name);
            const bool isSeen = !kind || kind->placing != Thing::lies || isLookedDownOn(holder);
            // The number goes up only for items that are shown, so hidden ones leave no gap.
            if (isSeen) add(placeInside(key, holder, number++));
        }
    }

    // Where a later overlay takes it away, or side by side in what holds it.
    Placed placeInside(const std::string& item, const Placed& holder, int number) const {
        // If a later patch takes the item away, the item has to lie within that patch, or part of
        // it would remain in the picture.
        for (const RoomData::Overlay& overlay : room_.overlays) {
            if (!*overlay.shows && foundItem(overlay.condition.node) == item) return at(overlay, item, item);
        }
        const float width = (holder.x2 - holder.x1) * 0.4f, height = (holder.y2 - holder.y1) * 0.3f;
        // Two columns: number 0 covers 8% to 48% of the holder's width, number 1 covers 53% to
        // 93%, and number 2 starts at 8% again.
        const float x = holder.x1 + (holder.x2 - holder.x1) * (0.08f + 0.45f * static_cast<float>(number % 2));
        const float y = holder.y1 + (holder.y2 - holder.y1) * 0.6f;
        return {item, item, x, y, x + width, y + height};
    }

    // Finds the size that fills the pixel rectangle when seen at this distance. The thing's origin
    // is the middle of its lower edge, and y2 is the lower one, as pixels count downward.
    static void build(Scene& scene, const Thing& thing, const Placed& at, float distance, const std::string& state) {
        const float left = camera::worldX(at.x1, distance), right = camera::worldX(at.x2, distance);
        const float bottom = camera::worldY(at.y2, distance), top = camera::worldY(at.y1, distance);
        thing.build({scene, {(left + right) / 2, bottom, distance}, right - left, top - bottom, thing.depth, state});
    }

    // The larger rank is built first. The 1e9 lifts what lies flat above the area of a whole
    // picture, 921600, while such things are still sorted by size among themselves.
    static float rank(const Placed& thing) {
        const Thing* kind = findThing(thing.name);
        const float area = (thing.x2 - thing.x1) * (thing.y2 - thing.y1);
        return kind && kind->placing == Thing::lies ? 1e9f + area : area;
    }

    // What stands there already, as seen from the eye: the nearest of it.
    static float distanceBehind(const Scene& scene, const Placed& thing, float otherwise) {
        // Tries the middle and four points near the corners. The ray's length times way.z is the
        // depth into the room, which is what the callers compare. If no ray meets anything nearer,
        // `otherwise` comes back unchanged.
        for (const auto& [x, y] : {std::pair{0.5f, 0.5f}, {0.1f, 0.1f}, {0.9f, 0.1f}, {0.1f, 0.9f}, {0.9f, 0.9f}}) {
            const Ray ray = camera::rayThrough(std::lerp(thing.x1, thing.x2, x), std::lerp(thing.y1, thing.y2, y));
            Hit hit;
            if (scene.meet(ray, hit)) otherwise = std::min(otherwise, hit.distance * ray.way.z);
        }
        return otherwise;
    }

    bool has(const std::string& name) const {
        return std::any_of(things_.begin(), things_.end(), [&](const Placed& thing) { return thing.name == name; });
    }

    static bool hangs(const Placed& thing) {
        const Thing* kind = findThing(thing.name);
        return thing.name == "text" || (kind && kind->placing == Thing::wall);
    }

    // A thing beside the back wall gets a piece of wall of its own, unless that would hide others:
    // then the room is made wide enough.
    Place roomFor(Place place) const {
        if (has("corridor")) {
            // A corridor has fixed measures and is never widened for what hangs in it.
            place.width = 2.4f;
            place.depth = 13;
            return place;
        }
        // Half the back wall's width in pixels, as it appears at its depth. Things that hang and
        // reach further from the middle than this would miss it.
        const float half = place.width / 2 / place.depth * camera::focus;
        for (const Placed& thing : things_) {
            const float reach = std::max(camera::width / 2 - thing.x1, thing.x2 - camera::width / 2);
            if (!hangs(thing) || reach <= half) continue;
            // The piece of wall would be wider than the thing, so 70 pixels are allowed on both
            // sides. Whatever overlaps the thing itself isn't counted as hidden.
            const bool hides = std::any_of(things_.begin(), things_.end(), [&](const Placed& other) {
                const float from = std::max(thing.x1 - 70, other.x1), to = std::min(thing.x2 + 70, other.x2);
                return &other != &thing && from < to && !overlaps(thing, other);
            });
            // The formula for `half` turned around, with 25 pixels to spare, so that the back wall
            // just reaches past the thing.
            if (hides) place.width = std::max(place.width, 2 * (reach + 25) / camera::focus * place.depth);
        }
        return place;
    }

    // Too large and too high in the picture to lie on the floor before the eye.
    bool isLookedDownOn(const Placed& thing) const {
        return thing.x2 - thing.x1 > 900 && thing.y1 < camera::height / 2 - 40;
    }

    // Chooses the depth at which a thing stands, as the data knows only its rectangle in the
    // picture. Depending on its kind, that follows from the row of its foot, the side walls or
    // what is already behind it. It gets its own copy of the thing, because the rectangle is
    // adjusted on the way.
    void stand(Scene& scene, const Place& place, Placed thing) const {
        if (thing.name == "text") return write(scene, place, thing);
        // Not checked for null: apart from "text", a name in the list must be one that findThing()
        // knows.
        const Thing& kind = *findThing(thing.name);
        const float eye = camera::eyeHeight - place.floorLevel;
        // The depth at which the floor appears in row y. With an eye 1.6 above the floor, a focus
        // of 800 and a row 320 below the middle, it is 4. Rows at or above the middle never meet
        // the floor; the 1 makes them very far instead of dividing by zero or less.
        auto floorDepth = [&](float y) { return camera::focus * eye / std::max(1.0f, y - camera::height / 2); };
        if (kind.placing == Thing::lies && isLookedDownOn(thing)) return lookDownOn(scene, place, kind, thing);
        if (kind.placing == Thing::lies) {
            float near = std::max(1.1f, floorDepth(std::min(thing.y2, 719.0f))), level = place.floorLevel;
            if (near > place.depth - 1.2f) {
                // Too far up for the floor: it stands on something.
                near = place.depth - 2.2f;
                level = camera::worldY(thing.y2 - 20, near);
            }
            const float front = camera::eyeHeight - level;
            const float highest = std::max(thing.y1, camera::height / 2 + 25);
            // Where a surface at this level would reach the thing's upper edge. That edge is kept
            // 25 pixels below the middle, since nearer to it the depth would grow without bounds.
            const float far = std::min(place.depth - 0.1f, camera::focus * front / (highest - camera::height / 2));
            const float left = camera::worldX(thing.x1, near), right = camera::worldX(thing.x2, near);
            // For what lies, the height passed on is that of its surface above the floor, 0 if it
            // lies on the floor itself. Its depth is at least 0.3.
            kind.build({scene, {(left + right) / 2, level, near}, right - left, level - place.floorLevel, std::max(0.3f, far - near), thing.state});
            return;
        }
        // So far away that it still stands between the side walls.
        const float reach = std::max(std::abs(thing.x1 - camera::width / 2), std::abs(thing.x2 - camera::width / 2));
        // The depth at which the side wall appears as far out as the thing's outer edge: in a room
        // 4 wide, with a focus of 800 and a reach of 400, it is 4.
        const float between = place.width / 2 * camera::focus / std::max(1.0f, reach);
        float distance = std::min(place.depth, std::max(1.2f, between));
        if (kind.placing == Thing::floor) {
            // The upper bound leaves room for the thing's own depth before the back wall. It is at
            // least 1.25 because std::clamp requires that the bounds don't cross.
            distance = std::clamp(floorDepth(thing.y2), 1.2f, std::max(1.25f, place.depth - kind.depth));
            // It reaches the floor even where only its upper part can be tapped.
            thing.y2 = std::max(thing.y2, camera::height / 2 + camera::focus * eye / distance);
            // Half the room's width in pixels at this distance. A rectangle may go beyond the side
            // walls by 30%, but no further.
            const float room = place.width / 2 * camera::focus / distance;
            thing.x1 = std::max(thing.x1, camera::width / 2 - room * 1.3f);
            thing.x2 = std::min(thing.x2, camera::width / 2 + room * 1.3f);
        } else if (kind.placing == Thing::ceiling) {
            distance = place.depth * 0.66f;
        } else {
            // Below this row, the back wall has ended and the floor begins. A thing that reaches
            // lower must hang nearer, or its lower part would be under the floor.
            if (thing.y2 > camera::height / 2 + camera::focus * eye / place.depth) {
                distance = std::min(distance, std::max(1.2f, floorDepth(thing.y2)));
            }
            // What stands there already carries the thing, which is set 0.01 before it. A piece of
            // wall is built only if nothing is near and the back wall is further off.
            const float behind = distanceBehind(scene, thing, place.depth);
            if (behind < distance + 0.05f) {
                distance = behind - 0.01f;
            } else if (distance < place.depth - 0.05f) {
                // A piece of wall comes forward to carry it.
                const float left = camera::worldX(thing.x1, distance) - 0.1f, right = camera::worldX(thing.x2, distance) + 0.1f;
                const Model pier{scene, {(left + right) / 2, place.floorLevel, distance}, right - left, place.height, place.depth - distance};
                pier.box(0, 0, 0.01f, pier.width, pier.height, pier.depth, place.wall);
            }
        }
        build(scene, kind, thing, distance, thing.state);
    }

    // Shows a thing as if the eye were bent over it: the rectangle's height becomes its depth, and
    // a piece of floor comes with it.
    static void lookDownOn(Scene& scene, const Place& place, const Thing& kind, const Placed& thing) {
        constexpr float distance = 1.5f, wide = 5;
        const float left = camera::worldX(thing.x1, distance), right = camera::worldX(thing.x2, distance);
        const float top = camera::worldY(thing.y1, distance), bottom = camera::worldY(thing.y2, distance);
        const Vec foot{(left + right) / 2, bottom, distance};
        // Points to a local variable, so it must be cleared before this returns. Floor and thing
        // are built in between, so that the same hinge holds for both.
        scene.hinge = &foot;
        const Model model{scene, foot, right - left, 0.1f, top - bottom, thing.state};
        model.box(0, -0.1f, -wide / 2, wide, 0.1f, wide, place.floor);
        kind.build(model);
        scene.hinge = nullptr;
        // Replaces the lights set so far with one lamp near the eye. rank() puts what lies flat
        // first, so this happens before other kinds of things are built.
        scene.lights = {{{-0.7f, camera::eyeHeight + 0.75f, 0.5f}, place.light * 0.16f, 0.12f, true}};
    }

    static void write(Scene& scene, const Place& place, const Placed& thing) {
        const float distance = place.depth - 0.02f;
        // As many pixels as the board covers in the picture, so the letters appear at about the
        // size given here.
        Canvas sheet(static_cast<int>(thing.x2 - thing.x1), static_cast<int>(thing.y2 - thing.y1));
        sheet.roundedBox(2, 2, sheet.width - 4, sheet.height - 4, 8);
        sheet.fillShaded(grey(0.34), grey(0.22));
        std::istringstream words(thing.state);
        float y = 0.5f * static_cast<float>(sheet.height) - 30;
        // One word to a line, 34 pixels apart. The first starts 30 above the middle however many
        // there are: three words stand at -30, 4 and 38.
        for (std::string word; words >> word; y += 34) sheet.text(word, sheet.width / 2, y, 26, grey(0.95));
        Material board{{0.3f, 0.3f, 0.3f}, Pattern::image, 1, 0, 0.25f};
        board.image = std::make_shared<Picture>(sheet.picture());
        const float left = camera::worldX(thing.x1, distance), right = camera::worldX(thing.x2, distance);
        const float bottom = camera::worldY(thing.y2, distance), top = camera::worldY(thing.y1, distance);
        const Model model{scene, {(left + right) / 2, bottom, distance}, right - left, top - bottom, 0.02f};
        model.box(0, 0, 0, model.width, model.height, 0.02f, board);
    }

    const RoomData& room_;
    std::vector<Placed> things_;
};

// The edge of a patch goes over into the picture beneath it, so that no seam shows.
Picture patch(const RoomScene& before, const RoomScene& after, const Region& region) {
    constexpr int border = 7;
    // Both pictures are taken of the same region, so their pixels match one to one.
    const Picture below = before.photograph(region);
    Picture result = after.photograph(region);
    for (int y = 0; y < region.height; ++y) {
        for (int x = 0; x < region.width; ++x) {
            // The picture's own edges have nothing beyond them.
            int inside = border;
            if (region.x > 0) inside = std::min(inside, x);
            if (region.y > 0) inside = std::min(inside, y);
            if (region.x + region.width < 1280) inside = std::min(inside, region.width - 1 - x);
            if (region.y + region.height < 720) inside = std::min(inside, region.height - 1 - y);
            // At the edge the share is 0 and the old picture shows; 3 pixels in it is 109 of 256,
            // and from 7 pixels on it is 256, which is the new picture alone.
            const int share = inside * 256 / border;
            for (int part = 0; part < 3; ++part) {
                uint8_t& value = result.at(x, y)[part];
                value = static_cast<uint8_t>((value * share + below.at(x, y)[part] * (256 - share)) / 256);
            }
        }
    }
    return result;
}

// For the pages of hints: two fifths of the size.
Picture reduced(const Picture& picture) {
    // 1280 by 720 becomes 512 by 288.
    Picture result(picture.width * 2 / 5, picture.height * 2 / 5);
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            // Each new pixel lies over two and a half old ones each way.
            int sums[4] = {}, total = 0;
            for (int dy = 0; dy < 3; ++dy) {
                for (int dx = 0; dx < 3; ++dx) {
                    const int weight = ((x + dx) % 2 == 0 ? 2 : 1) * ((y + dy) % 2 == 0 ? 2 : 1);
                    // In a picture 1280 wide, the last column, 511, reads from 1277 to 1279. The
                    // limits are for sizes that don't divide so evenly.
                    const uint8_t* from = picture.at(std::min(x * 5 / 2 + dx, picture.width - 1), std::min(y * 5 / 2 + dy, picture.height - 1));
                    for (int part = 0; part < 4; ++part) sums[part] += weight * from[part];
                    total += weight;
                }
            }
            // The weights add up differently from pixel to pixel, so dividing by a fixed number
            // would change the brightness.
            for (int part = 0; part < 4; ++part) result.at(x, y)[part] = static_cast<uint8_t>(sums[part] / total);
        }
    }
    return result;
}

}  // namespace

Picture pictureOf(const RoomData& room, const Region& region, int overlaySlot) {
    return RoomScene(room, overlaySlot).photograph(region);
}

void addRoomPictures(Jobs& jobs) {
    for (const auto& [id, room] : allRooms()) {
        const std::string folder = room.isPackaged ? "gameimages/" : "RAD_VIEW/";
        const RoomScene scene(room, 0);
        // The job runs later, so it takes its own copy of the scene. That copy still refers to the
        // room, which has to live until the jobs are done.
        jobs.push_back(pictureJob(folder + std::to_string(id) + ".jpg", "pictures/scenery",
                                  scene.inputs(), [scene] { return scene.photograph({}); }));
        for (const RoomData::Overlay& overlay : room.overlays) {
            // The patch needs both states: the new one for its middle, and the one a slot earlier
            // for its edge.
            const RoomScene after(room, overlay.slot), before(room, overlay.slot - 1);
            const Region region{static_cast<int>(overlay.centre.x - overlay.size.width / 2),
                                static_cast<int>(overlay.centre.y - overlay.size.height / 2),
                                static_cast<int>(overlay.size.width), static_cast<int>(overlay.size.height)};
            std::ostringstream inputs;
            // A patch changes with either state and with its region, so all three are written
            // down.
            inputs << after.inputs() << '/' << before.inputs() << '/' << region.x << ',' << region.y << ',' << region.width << ',' << region.height;
            const std::string name = "overview_" + std::to_string(overlay.picture) + ".jpg";
            jobs.push_back(pictureJob(folder + name, "pictures/scenery", inputs.str(),
                                      [=] { return patch(before, after, region); }));
        }
    }
}

void addHintPictures(Jobs& jobs) {
    for (const Objective& objective : objectiveTable()) {
        for (int id : objective.hints) {
            const Hint hint = hintWithID(id);
            const RoomData* room = findRoom(hint.view);
            // A hint whose view has no room gets no picture.
            if (room == nullptr) continue;
            // The hint's overlay is the shown slot here, so the room appears with it and the
            // earlier ones that overlap it. Unlike the patches, this is a picture of the whole
            // room.
            const RoomScene scene(*room, hint.overlay);
            jobs.push_back(pictureJob("tarnvel/hints/" + hint.HintImage, "pictures/scenery", scene.inputs(),
                                      [scene] { return reduced(scene.photograph({})); }));
        }
    }
}
