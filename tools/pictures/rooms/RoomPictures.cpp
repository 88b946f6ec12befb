// Derives what a room's picture shows from its rules: a thing stands where a tap answers, and an
// overlay is the same room after a change, cut out.
#include "RoomPictures.h"

#include <algorithm>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>

#include "../scenery/Places.h"
#include "../scenery/Prints.h"
#include "../scenery/SharedThing.h"
#include "../scenery/Things.h"
#include "BorrowedOverlays.h"
#include "Situation.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"

using scenery::Frame;
using scenery::isFixed;
using scenery::Placed;
using scenery::Region;
using scenery::stateIn;
using scenery::Thing;
using scenery::thingIn;
using scenery::View;

namespace {

constexpr const char* camera = "pictures/camera";  // the sources that draw all these pictures

// What a room's data says about a thing: "morgue drawer, open with crowbar and disk1", "note:
// Thursday".
struct Shown {
    std::string thing;                    // with its state
    std::string text = {};                // written on it
    std::vector<std::string> items = {};  // inside it
};

int numberAfter(const std::string& words, const std::string& before) {
    const size_t at = words.find(before);
    if (at == std::string::npos) throw std::invalid_argument("no \"" + before + '"');
    return std::stoi(words.substr(at + before.size()));
}

std::string digitsOfSafe(const std::string& words) {
    std::string digits;
    for (int digit : Safes::numbered(numberAfter(words, "safe ")).code)
        digits += std::to_string(digit);
    return digits;
}

Shown understood(const std::string& words) {
    constexpr const char* safe = "code of safe ";
    if (words.starts_with(safe)) return {"sign", digitsOfSafe(words)};
    if (words.starts_with("newspaper "))
        return {"newspaper", scenery::prints::headline(numberAfter(words, "newspaper "))};
    if (const size_t colon = words.find(": "); colon != std::string::npos) {
        const std::string thing = words.substr(0, colon), text = words.substr(colon + 2);
        return {thing == "text" ? "sign" : thing,
                text.starts_with(safe) ? digitsOfSafe(text) : text};
    }
    const size_t inside = words.find(" with ");
    Shown shown{words.substr(0, inside)};
    if (inside == std::string::npos) return shown;
    std::istringstream names(words.substr(inside + 6));
    for (std::string name; names >> name;) {
        if (name.ends_with(',')) name.pop_back();
        if (name != "and") shown.items.push_back(name);
    }
    return shown;
}

// Empty if the words name a code that doesn't exist.
Shown read(const std::string& words) {
    try {
        return understood(words);
    } catch (const std::logic_error&) {
        return {};
    }
}

// "padlock, gone" means that it is there until the overlay shows.
constexpr const char* gone = ", gone";
bool isGone(const std::string& words) { return words.find(gone) != std::string::npos; }
std::string stillThere(std::string words) {
    return words.erase(words.find(gone), std::string(gone).size());
}

Placed placed(const Shown& shown, const Frame& frame) {
    return {thingIn(shown.thing), shown.thing, frame, shown.text};
}

std::vector<std::string> mistakesIn(const std::string& words) {
    if (words.empty()) return {};
    if (isGone(words)) return mistakesIn(stillThere(words));
    const Shown shown = read(words);
    const std::string thing = thingIn(shown.thing), quoted = "shows \"" + words + '"';
    if (thing.empty()) return {quoted + ", which names no thing"};
    std::vector<std::string> mistakes;
    const std::string state = stateIn(shown.thing);
    if (!state.empty() && !scenery::knowsState(thing, state))
        mistakes.push_back(quoted + ", but " + thing + " has no such state");
    for (const std::string& item : shown.items) {
        if (scenery::items().count(item) == 0)
            mistakes.push_back(quoted + ", but " + item + " is no item");
    }
    return mistakes;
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

// The item that has to be found for a condition to hold, if any.
std::string foundItem(int condition) {
    const rule::Node& node = rule::node(condition);
    if (node.kind == rule::Kind::found) return Items::key(node.items[0]);
    for (int side : {node.left, node.right}) {
        if (side < 0) continue;
        if (std::string item = foundItem(side); !item.empty()) return item;
    }
    return "";
}

// Guesses what stands there from what a tap sets off.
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
        if (starts(node, &Game::ShowTerminal)) return "terminal";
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

// Leaves out a margin of this part of the frame's size, but at most `most` pixels wide.
Frame within(const Frame& f, float part, float most) {
    const float rim = std::min({most, f.width() * part, f.height() * part});
    return {f.x1 > 0 ? f.x1 + rim : f.x1, f.y1 > 0 ? f.y1 + rim : f.y1,
            f.x2 < 1280 ? f.x2 - rim : f.x2, f.y2 < 720 ? f.y2 - rim : f.y2};
}

// An item lies inside the overlay that takes it away, and fills it except for a margin.
constexpr float rimPart = 0.12f, widestRim = 14;
Frame itemFrame(const RoomData::Overlay& overlay) {
    return within(frameOf(overlay), rimPart, widestRim);
}

// Whether the overlay does nothing but take an item away.
bool takesAway(const RoomData::Overlay& overlay) {
    return !*overlay.shows && !overlay.isSeenFromHere && !foundItem(overlay.condition.node).empty();
}

const scenery::Stance* stanceIn(const std::string& area, uint32_t number) {
    if (!scenery::isPlace(area)) return nullptr;
    const auto& stances = scenery::placeOf(area).stances;
    const auto found = stances.find(number);
    return found == stances.end() ? nullptr : &found->second;
}

// A censored twin is drawn like its original unless it has a stance of its own.
uint32_t seedOf(const RoomData& room) {
    const auto own = static_cast<uint32_t>(room.id);
    return room.twinOf == 0 || stanceIn(room.area, own) ? own : static_cast<uint32_t>(room.twinOf);
}

// Whether an overlay brings the item into sight: "morgue drawer, open with crowbar".
bool isInside(const std::string& item, const RoomData& room) {
    return std::ranges::any_of(room.overlays, [&](const RoomData::Overlay& overlay) {
        return std::ranges::count(read(overlay.shows).items, item) > 0;
    });
}

// The things in a room, and how overlays change them.
class Furnishing {
  public:
    explicit Furnishing(const RoomData& room) : room_(room) {
        // In a place that is built as a whole, everything is in place already.
        const bool isWhole = stanceOf(room);
        if (isWhole) {
            for (const std::string& words : scenery::startingIn(room.area))
                things.push_back(placed(read(words), frameOf(everywhere)));
        }
        for (auto spot = room.spots.rbegin(); spot != room.spots.rend(); ++spot) {
            const Frame frame = frameOf(spot->place);
            std::string words = spot->shows;
            if (words.empty() && !isWhole && !isInSight(frame))
                words = thingOfActions(spot->actions);
            add(withinOverlays(placed(read(words), frame)));
        }
        for (const RoomData::Sight& sight : room.sights) {
            const Placed thing = placed(read(sight.shows), frameOf(sight.place));
            if (!isInside(thing.thing, room))
                isFixed(thing.thing) ? add(thing) : things.push_back(thing);
        }
        for (const RoomData::Overlay& overlay : room.overlays) {
            if (overlay.isSeenFromHere || isShownBySight(overlay)) continue;
            if (isGone(overlay.shows))
                add(placed(read(stillThere(overlay.shows)), within(frameOf(overlay), 0.2f, 40)));
            // An item is there until it is found, unless something has to open first.
            const std::string item = foundItem(overlay.condition.node);
            if (takesAway(overlay) && !isInside(item, room)) add({item, "", itemFrame(overlay)});
        }
    }

    void apply(const RoomData::Overlay& overlay) {
        if (overlay.isSeenFromHere && !*overlay.shows) return;  // others say what changed
        remove(foundItem(overlay.condition.node));
        if (!*overlay.shows) return;
        const Shown shown = read(overlay.shows);
        Placed changed = placed(shown, frameOf(overlay));
        const auto same = sameThing(changed);
        if (isGone(changed.state)) {
            if (same != things.end()) things.erase(same);
            return;
        }
        const bool isThere = same != things.end();
        if (isThere) {
            if (scenery::findThing(changed.thing)->addsUp) changed.state += stateIn(same->state);
            same->state = changed.state;
            same->text = changed.text;
            changed = *same;
        } else {
            // Just inside the overlay, or wherever it always is.
            changed.frame =
                isFixed(changed.thing) ? frameOf(everywhere) : within(changed.frame, 0.1f, 10);
            add(changed);
        }
        // Of a thing with a fixed place, the overlay shows the part that holds the items.
        if (isFixed(changed.thing)) changed.frame = within(frameOf(overlay), 0.1f, 10);
        if (isThere && stateIn(changed.state).find("open") != std::string::npos)
            removeWhatHangsOn(changed);
        int number = 0;
        for (const std::string& item : shown.items) {
            // What an earlier overlay has put there stays in its place.
            const bool isLaid = std::any_of(things.begin(), things.end(), [&](const Placed& thing) {
                return thing.thing == item && thing.frame.meets(changed.frame);
            });
            if (!isLaid) {
                remove(item);
                add({item, "", placeInside(item, changed.frame, number)});
            }
            ++number;
        }
    }

    std::vector<Placed> things;

  private:
    // Finds the thing that an overlay changes. If there is only one such thing, the overlay may
    // show a part that reaches far, such as an open door.
    std::vector<Placed>::iterator sameThing(const Placed& changed) {
        auto isIt = [&](const Placed& thing) { return thing.thing == changed.thing; };
        const auto near = std::find_if(things.begin(), things.end(), [&](const Placed& thing) {
            return isIt(thing) && thing.frame.meets(changed.frame);
        });
        if (near != things.end() || stateIn(changed.state).empty() ||
            std::count_if(things.begin(), things.end(), isIt) != 1)
            return near;
        return std::find_if(things.begin(), things.end(), isIt);
    }

    // Whether one of the room's sights says what stands there.
    bool isInSight(const Frame& spot) const {
        return std::any_of(room_.sights.begin(), room_.sights.end(), [&](const auto& sight) {
            const Frame f = frameOf(sight.place);
            const float wide = std::min(f.x2, spot.x2) - std::max(f.x1, spot.x1),
                        high = std::min(f.y2, spot.y2) - std::max(f.y1, spot.y1);
            const float smaller = std::min(f.width() * f.height(), spot.width() * spot.height());
            return wide > 0 && high > 0 && wide * high > 0.5f * smaller;
        });
    }

    // Whether one of the room's sights says where the item lies that the overlay takes away.
    bool isShownBySight(const RoomData::Overlay& overlay) const {
        const std::string item = foundItem(overlay.condition.node);
        return !item.empty() && std::any_of(room_.sights.begin(), room_.sights.end(),
                                            [&](const auto& sight) { return item == sight.shows; });
    }

    static bool isSame(const Frame& a, const Frame& b) {
        const float wide = std::min(a.x2, b.x2) - std::max(a.x1, b.x1);
        const float high = std::min(a.y2, b.y2) - std::max(a.y1, b.y1);
        const float smaller = std::min(a.width() * a.height(), b.width() * b.height());
        return wide > 0 && high > 0 && wide * high > 0.2f * smaller;
    }

    void add(const Placed& thing) {
        if (thing.thing.empty()) return;
        // For something that always stands there, the room may say which state it is in.
        if (isFixed(thing.thing)) {
            const auto same = std::ranges::find(things, thing.thing, &Placed::thing);
            same == things.end() ? things.push_back(thing) : void(*same = thing);
            return;
        }
        // Several spots may lie on one thing.
        for (Placed& other : things) {
            if (other.thing != thing.thing || !other.text.empty() ||
                !isSame(other.frame, thing.frame))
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

    // When a door opens, its padlock goes with it.
    void removeWhatHangsOn(const Placed& holder) {
        std::erase_if(things, [&](const Placed& thing) {
            const Frame &f = thing.frame, &h = holder.frame;
            const float x = (f.x1 + f.x2) / 2, y = (f.y1 + f.y2) / 2;
            return scenery::findThing(thing.thing)->placing == scenery::Thing::hangs &&
                   thing.thing != holder.thing && x > h.x1 && x < h.x2 && y > h.y1 && y < h.y2;
        });
    }

    // What an overlay changes must lie inside it from the start; if several do, inside the one that
    // covers most of it.
    Placed withinOverlays(Placed thing) const {
        if (thing.thing.empty()) return thing;
        Frame common{};
        for (const RoomData::Overlay& overlay : room_.overlays) {
            const Frame patch = frameOf(overlay);
            if (thingIn(overlay.shows) != thing.thing || !thing.frame.meets(patch)) continue;
            const Frame part{std::max(thing.frame.x1, patch.x1), std::max(thing.frame.y1, patch.y1),
                             std::min(thing.frame.x2, patch.x2),
                             std::min(thing.frame.y2, patch.y2)};
            if (part.width() * part.height() > common.width() * common.height()) common = part;
        }
        if (common.width() > 0) thing.frame = common;
        return thing;
    }

    // Where an item lies in what holds it: where a sight says so, where a later overlay takes it
    // away, where a tap takes it, or else side by side with the others.
    Frame placeInside(const std::string& item, const Frame& holder, int number) const {
        for (const RoomData::Sight& sight : room_.sights) {
            if (item == sight.shows) return frameOf(sight.place);
        }
        for (const RoomData::Overlay& overlay : room_.overlays) {
            if (takesAway(overlay) && foundItem(overlay.condition.node) == item)
                return itemFrame(overlay);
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

// Whether rooms place such a thing by rectangles. They don't place light, which comes from whatever
// shines, or the people of the house, whom players meet where the story says.
bool isLaid(const std::string& name) {
    static const scenery::Things figures = scenery::figures();
    const Thing* thing = scenery::findThing(name);
    return thing && thing->placing != Thing::fixed && thing->placing != Thing::surface &&
           name != "light" &&
           std::ranges::none_of(figures, [&](const auto& figure) { return figure.first == name; });
}

// All things of one kind that rooms have placed by rectangles in a place that is built as a whole.
// A single room says where they are: the one that shows most of them, and of several the one that
// shows them largest.
struct Lying {
    std::vector<Placed> things;
    float size = 0;                              // in that room's picture
    bool isAtStart = false, comesLater = false;  // as rooms say; a drawer may hide it at first
};
using LyingByKind = std::map<std::string, Lying>;

std::string kindOf(const Placed& thing) {
    return thing.thing + stateIn(thing.state) + ": " + thing.text;
}

void noteLying(LyingByKind& all, const RoomData& room, const std::vector<Placed>& things) {
    LyingByKind own;
    for (size_t i = 0; i < things.size(); ++i) {
        const Frame& f = things[i].frame;
        if (!isLaid(things[i].thing)) continue;
        Lying& lying = own[kindOf(things[i])];
        lying.size += f.width() * f.height();
        lying.things.push_back(things[i]);
        lying.things.back().shared = std::make_shared<scenery::SharedThing>(
            View{.area = room.area,
                 .seed = static_cast<uint32_t>(room.id),
                 .things = {things.begin(), things.begin() + static_cast<std::ptrdiff_t>(i) + 1}});
    }
    for (const auto& [kind, lying] : own) {
        Lying& known = all[kind];
        if (std::pair(lying.things.size(), lying.size) <=
            std::pair(known.things.size(), known.size))
            continue;
        known.things = lying.things;
        known.size = lying.size;
    }
}

// If a thing is known in several states, they share one place: that of the largest.
void layInOnePlace(LyingByKind& all) {
    for (auto& [kind, lying] : all) {
        Placed& own = lying.things.front();
        for (const auto& [other, larger] : all) {
            const Placed& its = larger.things.front();
            if (its.thing != own.thing || larger.size <= lying.size ||
                !its.shared->meets(*own.shared))
                continue;
            View where = its.shared->where();
            where.things.back().state = own.state;
            where.things.back().text = own.text;
            own.shared = std::make_shared<scenery::SharedThing>(where);
        }
    }
}

const LyingByKind& lyingIn(const std::string& area) {
    static const std::map<std::string, LyingByKind> all = [] {
        std::map<std::string, LyingByKind> places;
        for (const auto& [id, room] : allRooms()) {
            if (room.twinOf != 0 || !stanceOf(room)) continue;
            const Furnishing start(room);
            LyingByKind& here = places[room.area];
            noteLying(here, room, start.things);
            for (const Placed& thing : start.things) {
                if (isLaid(thing.thing) && foundChangedIn(room).empty())
                    here[kindOf(thing)].isAtStart = true;
            }
            for (const RoomData::Overlay& overlay : room.overlays) {
                const Shown shown = read(overlay.shows);
                const bool lays = !overlay.isSeenFromHere && !isGone(overlay.shows) &&
                                  (isLaid(thingIn(shown.thing)) || !shown.items.empty());
                if (!lays) continue;
                Furnishing after = start;
                after.apply(overlay);
                const auto isOld = [&](const Placed& thing) {
                    return isLaid(thing.thing) &&
                           std::ranges::count(start.things, kindOf(thing), kindOf) > 0;
                };
                std::erase_if(after.things, isOld);
                noteLying(here, room, after.things);
                for (const Placed& thing : after.things) {
                    if (isLaid(thing.thing)) here[kindOf(thing)].comesLater = true;
                }
            }
        }
        for (auto& [name, here] : places) layInOnePlace(here);
        return places;
    }();
    static const LyingByKind nothing;
    const auto found = all.find(area);
    return found == all.end() ? nothing : found->second;
}

// The room's things in a new game, including those that only other rooms mention.
Furnishing furnished(const RoomData& room) {
    Furnishing furnishing(room);
    if (!stanceOf(room)) return furnishing;
    const LyingByKind& all = lyingIn(room.area);
    for (const auto& [kind, lying] : all) {
        if (!lying.isAtStart || lying.comesLater) continue;
        // The room may already show it in another state.
        const auto isIt = [&](const Placed& thing) {
            if (thing.thing != lying.things.front().thing) return false;
            const auto known = all.find(kindOf(thing));
            return known == all.end() || known->first == kind ||
                   known->second.things.front().shared->meets(*lying.things.front().shared);
        };
        if (std::ranges::any_of(furnishing.things, isIt)) continue;
        furnishing.things.push_back(lying.things.front());
        furnishing.things.back().frame = {};
    }
    return furnishing;
}

// Puts all things where they lie in the house, and adds others of their kind that lie there, too.
std::vector<Placed> inPlace(std::vector<Placed> things, const RoomData& room) {
    if (!stanceOf(room)) return things;
    const LyingByKind& all = lyingIn(room.area);
    std::map<std::string, size_t> met;
    for (Placed& thing : things) {
        const auto known = all.find(kindOf(thing));
        if (known == all.end()) continue;
        const size_t number = met[known->first]++;
        if (number < known->second.things.size())
            thing.shared = known->second.things[number].shared;
    }
    for (const auto& [kind, count] : met) {
        const std::vector<Placed>& lying = all.at(kind).things;
        for (size_t i = count; i < lying.size(); ++i) {
            things.push_back(lying[i]);
            things.back().frame = {};
        }
    }
    return things;
}

}  // namespace

std::vector<Placed> lyingIn(const std::string& area, const std::string& thing) {
    std::vector<Placed> found;
    for (const auto& [kind, lying] : lyingIn(area)) {
        if (lying.things.front().thing == thing)
            found.insert(found.end(), lying.things.begin(), lying.things.end());
    }
    return found;
}

std::set<std::string> foundChangedIn(const RoomData& room) {
    std::set<std::string> found;
    if (!stanceOf(room)) return found;
    const std::vector<std::string>& usual = scenery::startingIn(room.area);
    for (const RoomData::Sight& sight : room.sights) {
        const std::string thing = thingIn(sight.shows);
        if (isFixed(thing) && std::ranges::count(usual, sight.shows) == 0) found.insert(thing);
    }
    return found;
}

std::vector<std::string> changesBy(const RoomData::Overlay& overlay) {
    std::vector<std::string> words;
    if (overlay.isSeenFromHere) return words;
    const Shown shown = read(overlay.shows);
    const std::string thing = thingIn(shown.thing);
    if (isFixed(thing) || isLaid(thing)) words.push_back(shown.thing);
    std::ranges::copy(shown.items, std::back_inserter(words));
    if (takesAway(overlay)) words.push_back(foundItem(overlay.condition.node) + gone);
    return words;
}

Region regionOf(const RoomData::Overlay& overlay) {
    const Frame frame = frameOf(overlay);
    return {scenery::roundDown(frame.x1), scenery::roundDown(frame.y1),
            static_cast<int>(overlay.size.width), static_cast<int>(overlay.size.height)};
}

// A censored twin is the same room without the dead, except for a shape under a clean sheet.
static View censored(View view) {
    static const std::map<std::string, std::string> instead = {{"hanging body", "rope"},
                                                               {"lung", "opened parcel"}};
    view.isCensored = true;
    std::erase_if(view.things, [](const Placed& thing) {
        return thing.thing == "hanged man" || thing.thing == "pool of blood";
    });
    for (Placed& thing : view.things) {
        const auto other = instead.find(thing.thing);
        if (other == instead.end()) continue;
        thing = {other->second, "", thing.frame, "", thing.shared};
        if (!thing.shared) continue;
        View where = thing.shared->where();
        where.things.back() = {thing.thing, "", where.things.back().frame};
        thing.shared = std::make_shared<scenery::SharedThing>(where);
    }
    return view;
}

const scenery::Stance* stanceOf(const RoomData& room) { return stanceIn(room.area, seedOf(room)); }

View viewOf(const RoomData& room) {
    View view{
        .area = room.area, .seed = seedOf(room), .things = inPlace(furnished(room).things, room)};
    if (room.twinOf != 0) view = censored(view);
    for (const RoomData::Spot& spot : room.spots) {
        const Frame frame = frameOf(spot.place);
        if (frame.width() < 1200 || frame.height() < 640) view.clear.push_back(frame);
    }
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (!overlay.isSeenFromHere) view.changing.push_back(frameOf(overlay));
    }
    return view;
}

// Whether a visible overlay takes an item out of what this one has opened. Then this change has
// happened, too, though its own overlay no longer shows.
static bool isEmptied(const RoomData::Overlay& overlay, const RoomData& room,
                      const Choice& isShown) {
    const Frame own = frameOf(overlay);
    return *overlay.shows && std::ranges::any_of(room.overlays, [&](const auto& other) {
        const Frame its = frameOf(other);
        return other.slot > overlay.slot && takesAway(other) && isShown(other) &&
               std::max({std::abs(its.x1 - own.x1), std::abs(its.y1 - own.y1),
                         std::abs(its.x2 - own.x2), std::abs(its.y2 - own.y2)}) < 8;
    });
}

View viewOf(const RoomData& room, const Choice& isShown) {
    Furnishing furnishing = furnished(room);
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (isShown(overlay) || isEmptied(overlay, room, isShown)) furnishing.apply(overlay);
    }
    const View first = viewOf(room);
    View view{.area = first.area, .seed = first.seed, .things = inPlace(furnishing.things, room)};
    if (room.twinOf != 0) view = censored(view);
    view.first = std::make_shared<View>(first);
    return view;
}

View viewAfter(const RoomData& room, const RoomData::Overlay& overlay) {
    return viewOf(room, [&, now = Situation(overlay.condition)](const RoomData::Overlay& other) {
        return now(other) || areSame(other.condition, overlay.condition);
    });
}

View viewBefore(const RoomData& room, const RoomData::Overlay& overlay) {
    return viewOf(room, [&, now = Situation(overlay.condition)](const RoomData::Overlay& other) {
        return now(other) && !areSame(other.condition, overlay.condition);
    });
}

// Whether the same things stand in the same places.
static bool areSame(const View& a, const View& b) {
    return scenery::inputsOf({.things = a.things}) == scenery::inputsOf({.things = b.things});
}

// Whether the room only shows things in front of four walls, and needs no stance.
static bool isArranged(const RoomData& room) {
    const bool namesThings =
        !room.sights.empty() ||
        std::ranges::any_of(room.spots, [](const auto& spot) { return *spot.shows != 0; });
    return scenery::hasBackdrop(room.area) &&
           (namesThings || scenery::placeOf(room.area).stances.empty());
}

std::vector<std::string> mistakesIn(const RoomData& room) {
    std::vector<std::string> mistakes;
    auto note = [&](const std::string& where, const std::string& mistake) {
        mistakes.push_back("room " + std::to_string(room.id) + where + ' ' + mistake);
    };
    if (!scenery::isPlace(room.area))
        note("", "lies in \"" + std::string(room.area) + "\", which has no look");
    else if (!stanceOf(room) && !isArranged(room))
        note("", "has no stance in \"" + std::string(room.area) + '"');
    auto noteAll = [&](const std::string& where, const char* words) {
        for (const std::string& mistake : mistakesIn(words)) note(where, mistake);
    };
    for (const RoomData::Spot& spot : room.spots) noteAll(": a spot", spot.shows);
    for (const RoomData::Sight& sight : room.sights) noteAll(": a sight", sight.shows);
    const View bare = viewOf(room);
    for (const RoomData::Overlay& overlay : room.overlays) {
        if (overlay.isSeenFromHere) continue;  // not written by hand
        const std::string name = ": overlay " + std::to_string(overlay.picture);
        noteAll(name, overlay.shows);
        const View alone = viewOf(
            room, [&](const RoomData::Overlay& other) { return other.slot == overlay.slot; });
        // This overlay may take away what an earlier one brings into sight.
        const View without =
            viewOf(room, [&, now = Situation(overlay.condition)](const RoomData::Overlay& other) {
                return now(other) && other.slot != overlay.slot;
            });
        const bool isSame = areSame(alone, bare) && areSame(without, viewAfter(room, overlay));
        // Once a cabinet is shut again, nobody can tell what was taken out of it.
        const bool isShutAway = isGone(overlay.shows) && isInside(thingIn(overlay.shows), room);
        if (isSame && !isShutAway) note(name, "changes nothing in the picture");
    }
    return mistakes;
}

void addRoomPictures(Jobs& jobs, const RoomData& room) {
    const auto add = [&](const RoomPicture& picture, const View& view, const Region& region) {
        const std::string place = std::to_string(region.x) + ',' + std::to_string(region.y) + ',' +
                                  std::to_string(region.width) + ',' +
                                  std::to_string(region.height);
        jobs.push_back(pictureJob(
            picture.path(), camera, place + inputsOf(view),
            [=] { return photograph(view, region); },
            [=] { return std::hash<std::string>()(place) + 31 * fingerprintOf(view); }));
    };
    add(pictureOf(room), viewOf(room), {});
    const RoomData all = withBorrowedOverlays(room);
    for (const RoomData::Overlay& overlay : room.overlays)
        add(pictureOf(room, overlay), viewAfter(all, overlay), regionOf(overlay));
}

void addRoomPictures(Jobs& jobs, bool arePackaged) {
    std::vector<const RoomData*> rooms;
    for (const auto& [id, room] : allRooms()) {
        if (room.isPackaged == arePackaged) rooms.push_back(&room);
    }
    // With twins next to their originals, the numbers follow the story as far as numbers can.
    std::ranges::stable_sort(rooms, {}, [](const RoomData* room) { return originalOf(room->id); });
    for (const RoomData* room : rooms) addRoomPictures(jobs, *room);
}

void addItemPictures(Jobs& jobs) {
    for (const auto& [key, thing] : scenery::items()) {
        jobs.push_back(pictureJob(
            "tarnvel/items/" + key + ".png", camera, key,
            [key] { return scenery::photographItem(key); },
            [key] { return scenery::fingerprintOfItem(key); }));
    }
}
