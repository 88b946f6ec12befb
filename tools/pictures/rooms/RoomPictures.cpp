// What a room's picture shows follows from its rules: a thing stands where a tap answers, and an
// overlay is the same room after a change, cut out.
#include "RoomPictures.h"

#include <algorithm>

#include "../scenery/Prints.h"
#include "../scenery/Things.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"

using scenery::Frame;
using scenery::Placed;
using scenery::Region;
using scenery::thingIn;
using scenery::View;

namespace {

Placed placed(const std::string& words, const Frame& frame) {
    if (!words.starts_with("text: ")) return {thingIn(words), words, frame};
    return {"sign", "", frame, scenery::prints::sign(words.substr(6))};
}

Frame frameOf(const Rectangle& r) {
    return {static_cast<float>(r.x1), static_cast<float>(r.y1), static_cast<float>(r.x2),
            static_cast<float>(r.y2)};
}

Frame frameOf(const RoomData::Overlay& overlay) {
    const auto x = static_cast<float>(overlay.centre.x), y = static_cast<float>(overlay.centre.y);
    const auto halfWidth = static_cast<float>(overlay.size.width / 2),
               halfHeight = static_cast<float>(overlay.size.height / 2);
    return {x - halfWidth, y - halfHeight, x + halfWidth, y + halfHeight};
}

Region regionOf(const RoomData::Overlay& overlay) {
    const Frame frame = frameOf(overlay);
    return {scenery::whole(frame.x1), scenery::whole(frame.y1),
            static_cast<int>(overlay.size.width), static_cast<int>(overlay.size.height)};
}

// The item whose finding a condition asks for.
std::string foundItem(int condition) {
    const rule::Node& node = rule::node(condition);
    if (node.kind == rule::Kind::found) return Items::key(node.items[0]);
    for (int side : {node.left, node.right}) {
        if (side < 0) continue;
        if (std::string item = foundItem(side); !item.empty()) return item;
    }
    return "";
}

// What a tap sets off tells what stands there.
std::string thingOfActions(int list) {
    static const std::pair<const char*, const char*> signs[] = {
        {"Drawer", "drawer"}, {"Cabinet", "cabinet"},    {"Elevator", "elevator"},
        {"Safe", "safe"},     {"Painting", "painting"},  {"Door", "door"},
        {"Book", "shelf"},    {"lightSwitch", "switch"},
    };
    for (rule::Action action : rule::list(list)) {
        const rule::Node& node = rule::node(action);
        if (node.kind == rule::Kind::sound) {
            for (const auto& [sound, thing] : signs) {
                if (std::string(node.text).find(sound) != std::string::npos) return thing;
            }
        }
        if (node.entryWhich == &Game::ShowTerminal) return "terminal";
        for (int side : {node.left, node.right}) {
            if (std::string thing = thingOfActions(side); !thing.empty()) return thing;
        }
    }
    return "";
}

bool takes(int list, const std::string& item) {
    for (rule::Action action : rule::list(list)) {
        const rule::Node& node = rule::node(action);
        const bool isTaken = node.kind == rule::Kind::pickUp && Items::key(node.items[0]) == item;
        if (isTaken || takes(node.left, item) || takes(node.right, item)) return true;
    }
    return false;
}

// The things of one room, while overlays change them.
class Furnishing {
  public:
    explicit Furnishing(const RoomData& room) : room_(room) {
        for (auto spot = room.spots.rbegin(); spot != room.spots.rend(); ++spot) {
            const std::string words = *spot->shows ? spot->shows : thingOfActions(spot->actions);
            add(withinOverlays(placed(words, frameOf(spot->place))));
        }
        for (const RoomData::Overlay& overlay : room.overlays) {
            // An item lies there until it is found, unless something has to open first.
            const std::string item = foundItem(overlay.condition.node);
            if (!*overlay.shows && !item.empty() && !isInside(item))
                add({item, "", frameOf(overlay)});
        }
    }

    void apply(const RoomData::Overlay& overlay) {
        remove(foundItem(overlay.condition.node));
        const std::string words = overlay.shows;
        if (words.empty()) return;
        const size_t inside = words.find(" with ");
        Placed changed = placed(words.substr(0, inside), frameOf(overlay));
        const auto same = std::find_if(things.begin(), things.end(), [&](const Placed& thing) {
            return thing.thing == changed.thing && thing.frame.meets(changed.frame);
        });
        if (same != things.end()) {
            same->state = changed.state;
            changed = *same;
        } else {
            // With its rim inside the patch.
            Frame& f = changed.frame;
            const float rim = std::min({10.0f, f.width() * 0.1f, f.height() * 0.1f});
            f = {f.x1 > 0 ? f.x1 + rim : f.x1, f.y1 > 0 ? f.y1 + rim : f.y1,
                 f.x2 < 1280 ? f.x2 - rim : f.x2, f.y2 < 720 ? f.y2 - rim : f.y2};
            add(changed);
        }
        if (inside == std::string::npos) return;
        int number = 0;
        for (const auto& [key, thing] : scenery::items()) {
            if (words.find(key, inside) == std::string::npos) continue;
            remove(key);
            add({key, "", placeInside(key, changed.frame, number++)});
        }
    }

    std::vector<Placed> things;

  private:
    static bool isSame(const Frame& a, const Frame& b) {
        const float wide = std::min(a.x2, b.x2) - std::max(a.x1, b.x1);
        const float high = std::min(a.y2, b.y2) - std::max(a.y1, b.y1);
        const float smaller = std::min(a.width() * a.height(), b.width() * b.height());
        return wide > 0 && high > 0 && wide * high > 0.2f * smaller;
    }

    void add(const Placed& thing) {
        if (thing.thing.empty()) return;
        // Several places to tap may lie on one thing.
        for (Placed& other : things) {
            if (other.thing != thing.thing || other.image || !isSame(other.frame, thing.frame))
                continue;
            Frame& frame = other.frame;
            frame = {std::min(frame.x1, thing.frame.x1), std::min(frame.y1, thing.frame.y1),
                     std::max(frame.x2, thing.frame.x2), std::max(frame.y2, thing.frame.y2)};
            return;
        }
        things.push_back(thing);
    }
    void remove(const std::string& item) {
        std::erase_if(things, [&](const Placed& thing) { return thing.thing == item; });
    }

    // What an overlay changes must lie inside it from the start.
    Placed withinOverlays(Placed thing) const {
        for (const RoomData::Overlay& overlay : room_.overlays) {
            const Frame patch = frameOf(overlay);
            if (thing.thing.empty() || thingIn(overlay.shows) != thing.thing ||
                !thing.frame.meets(patch))
                continue;
            thing.frame = {std::max(thing.frame.x1, patch.x1), std::max(thing.frame.y1, patch.y1),
                           std::min(thing.frame.x2, patch.x2), std::min(thing.frame.y2, patch.y2)};
            break;
        }
        return thing;
    }

    // Whether an overlay brings the item into sight: "morgue drawer, open with crowbar".
    bool isInside(const std::string& item) const {
        return std::any_of(
            room_.overlays.begin(), room_.overlays.end(), [&](const RoomData::Overlay& overlay) {
                const std::string words = overlay.shows;
                const size_t inside = words.find(" with ");
                return inside != std::string::npos && words.find(item, inside) != std::string::npos;
            });
    }

    // Where a later overlay takes it away, where a tap takes it, or side by side in what holds it.
    Frame placeInside(const std::string& item, const Frame& holder, int number) const {
        for (const RoomData::Overlay& overlay : room_.overlays) {
            if (!*overlay.shows && foundItem(overlay.condition.node) == item)
                return frameOf(overlay);
        }
        for (const RoomData::Spot& spot : room_.spots) {
            const bool isSmall = (spot.place.x2 - spot.place.x1) * 2 < holder.width();
            if (isSmall && takes(spot.actions, item)) return frameOf(spot.place);
        }
        const float width = holder.width() * 0.36f, height = holder.height() * 0.22f;
        const float x = holder.x1 +
                        holder.width() * (0.12f + 0.42f * static_cast<float>(number % 2)),
                    y = holder.y1 + holder.height() * 0.56f;
        return {x, y, x + width, y + height};
    }

    const RoomData& room_;
};

// For the pages of hints: two fifths of the size.
Picture reduced(const Picture& picture) {
    Picture result(picture.width * 2 / 5, picture.height * 2 / 5);
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            // Each new pixel lies over two and a half old ones each way.
            int sums[4] = {}, total = 0;
            for (int dy = 0; dy < 3; ++dy) {
                for (int dx = 0; dx < 3; ++dx) {
                    const int weight = ((x + dx) % 2 == 0 ? 2 : 1) * ((y + dy) % 2 == 0 ? 2 : 1);
                    const uint8_t* from = picture.at(std::min(x * 5 / 2 + dx, picture.width - 1),
                                                     std::min(y * 5 / 2 + dy, picture.height - 1));
                    for (int part = 0; part < 4; ++part) sums[part] += weight * from[part];
                    total += weight;
                }
            }
            for (int part = 0; part < 4; ++part)
                result.at(x, y)[part] = static_cast<uint8_t>(sums[part] / total);
        }
    }
    return result;
}

}  // namespace

View viewOf(const RoomData& room, int overlaySlot) {
    Furnishing furnishing(room);
    View first{
        .area = room.area, .seed = static_cast<uint32_t>(room.id), .things = furnishing.things};
    for (const RoomData::Spot& spot : room.spots) {
        const Frame frame = frameOf(spot.place);
        if (frame.width() < 1200 || frame.height() < 640) first.clear.push_back(frame);
    }
    for (const RoomData::Overlay& overlay : room.overlays) first.clear.push_back(frameOf(overlay));
    if (overlaySlot == 0) return first;

    const auto shown =
        std::find_if(room.overlays.begin(), room.overlays.end(),
                     [&](const RoomData::Overlay& overlay) { return overlay.slot == overlaySlot; });
    for (const RoomData::Overlay& overlay : room.overlays) {
        // Only those that lie in its way.
        const bool isBeneath =
            overlay.slot < overlaySlot &&
            (shown == room.overlays.end() || frameOf(overlay).meets(frameOf(*shown)));
        if (isBeneath || overlay.slot == overlaySlot) furnishing.apply(overlay);
    }
    View view{.area = first.area, .seed = first.seed, .things = furnishing.things};
    view.first = std::make_shared<View>(first);
    return view;
}

void addRoomPictures(Jobs& jobs) {
    for (const auto& [id, room] : allRooms()) {
        const std::string folder = room.isPackaged ? "gameimages/" : "RAD_VIEW/";
        const View view = viewOf(room);
        jobs.push_back(pictureJob(folder + std::to_string(id) + ".jpg", "pictures/scenery",
                                  inputsOf(view), [view] { return photograph(view); }));
        for (const RoomData::Overlay& overlay : room.overlays) {
            const View after = viewOf(room, overlay.slot), before = viewOf(room, overlay.slot - 1);
            const Region region = regionOf(overlay);
            const std::string place = std::to_string(region.x) + ',' + std::to_string(region.y) +
                                      ',' + std::to_string(region.width) + ',' +
                                      std::to_string(region.height);
            jobs.push_back(
                pictureJob(folder + "overview_" + std::to_string(overlay.picture) + ".jpg",
                           "pictures/scenery", place + inputsOf(before) + inputsOf(after),
                           [=] { return scenery::patch(before, after, region); }));
        }
    }
}

void addItemPictures(Jobs& jobs) {
    for (const auto& [key, thing] : scenery::items()) {
        const std::string path = key == "hand" ? "tarnvelflexibles/tarnvel.inventory.hand.png"
                                               : "tarnvel/items/" + key + ".png";
        jobs.push_back(pictureJob(path, "pictures/scenery", key,
                                  [key] { return scenery::photographItem(key); }));
    }
}

void addHintPictures(Jobs& jobs) {
    for (const Objective& objective : objectiveTable()) {
        for (int id : objective.hints) {
            const Hint hint = hintWithID(id);
            const RoomData* room = findRoom(hint.view);
            if (room == nullptr) continue;
            const View view = viewOf(*room, hint.overlay);
            jobs.push_back(pictureJob("tarnvel/hints/" + hint.HintImage, "pictures/scenery",
                                      inputsOf(view),
                                      [view] { return reduced(photograph(view)); }));
        }
    }
}
