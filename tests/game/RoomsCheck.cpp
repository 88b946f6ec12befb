// What holds for every room of the house, whoever wrote it.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "game/GameTest.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/game/ChapterMap.h"
#include "main/game/Elevators.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"

namespace {

class RoomsCheck : public GameTest {};

using rule::Kind;

// Visits the list and all lists inside it.
void visitLists(int list, const std::function<void(int list)>& visitor) {
    visitor(list);
    for (const rule::Action action : rule::list(list)) {
        visitLists(rule::node(action).left, visitor);
        visitLists(rule::node(action).right, visitor);
    }
}

bool has(int list, Kind kind) {
    return std::ranges::any_of(rule::list(list), [&](const rule::Action action) {
        return rule::node(action).kind == kind;
    });
}

// Whether the overlay's condition depends on what the action does.
bool changes(const rule::Node& action, const RoomData::Overlay& overlay) {
    const bool setsFlag = action.kind == Kind::addToFlag ||
                          (action.kind == Kind::setFlag && action.value != FlagValue(false));
    bool does = false;
    visitCondition(overlay.condition.node, [&](const rule::Node& asked) {
        const bool asksForFlag =
            asked.kind == Kind::isSet || (asked.kind >= Kind::equal && asked.kind <= Kind::atLeast);
        does |= (setsFlag && asksForFlag && asked.flag == action.flag) ||
                (action.kind == Kind::setResult && asked.result == action.result) ||
                (action.kind == Kind::pickUp && asked.kind == Kind::found &&
                 std::ranges::find(action.items, asked.items[0]) != action.items.end());
    });
    return does;
}
// Whether the spot itself changes the overlay, and not a puzzle that it starts.
bool changes(const RoomData::Spot& spot, const RoomData::Overlay& overlay) {
    bool does = false;
    visitLists(spot.actions, [&](int list) {
        for (const rule::Action action : rule::list(list))
            does |= changes(rule::node(action), overlay);
    });
    return does;
}

// How much of the smaller one lies within the other, from 0 to 1.
double sharedPart(const RoomData::Overlay& overlay, const Rectangle& spot) {
    const auto [x, y] = overlay.centre;
    const auto [width, height] = overlay.size;
    const double wide = std::min<double>(x + width / 2, spot.x2) -
                        std::max<double>(x - width / 2, spot.x1),
                 high = std::min<double>(y + height / 2, spot.y2) -
                        std::max<double>(y - height / 2, spot.y1);
    const double whole =
        std::min<double>(width * height, (spot.x2 - spot.x1) * (spot.y2 - spot.y1));
    return std::max(wide, 0.0) * std::max(high, 0.0) / whole;
}

// Whether the rules set a message whichever branch they take.
bool speaks(int list);
bool speaks(const rule::Node& node) {
    return node.kind == Kind::message || node.kind == Kind::remark ||
           (node.kind == Kind::together && speaks(node.left)) ||
           (node.kind == Kind::when && speaks(node.left) && speaks(node.right));
}
bool speaks(int list) {
    return std::ranges::any_of(rule::list(list),
                               [](rule::Action each) { return speaks(rule::node(each)); });
}

// Whether some remark is never heard, because it gives way to a message that already waits.
bool hasUnheardRemark(int list, bool messageWaits) {
    return std::ranges::any_of(rule::list(list), [&](const rule::Action action) {
        const rule::Node& node = rule::node(action);
        const bool isUnheard = (node.kind == Kind::remark && messageWaits) ||
                               hasUnheardRemark(node.left, messageWaits) ||
                               hasUnheardRemark(node.right, messageWaits);
        messageWaits = messageWaits || speaks(node);
        return isUnheard;
    });
}

TEST_F(RoomsCheck, EveryWayLeadsSomewhere) {
    for (const auto& [id, room] : allRooms()) {
        for (int target : waysOut(room)) {
            EXPECT_NE(findRoom(target), nullptr) << id << " leads to " << target;
        }
    }
}

TEST_F(RoomsCheck, SomeWayLeadsToEveryRoom) {
    const std::set<int> byCode = {5614, 3981, 4657, 4659, 4664, 4670, 4671, 5725};
    std::set<int> reached = byCode;
    for (int stop : elevatorStops()) reached.insert({stop, originalOf(stop)});
    for (int chapter = 1; chapter <= 14; ++chapter) {
        cheat::JumpTo(chapter);
        reached.insert({tarnvel.views->viewGet(), originalOf(tarnvel.views->viewGet())});
    }
    for (const auto& [id, room] : allRooms()) {
        for (int target : waysOut(room)) {
            if (target != id) reached.insert(target);
        }
    }
    std::string unreached;
    for (const auto& [id, room] : allRooms()) {
        if (!reached.contains(id)) unreached += ' ' + std::to_string(id);
    }
    EXPECT_EQ(unreached, "");
}

TEST_F(RoomsCheck, NobodyIsCaught) {
    // Something else leads on: a ride, the pause menu, the notepad, a page of tests.
    const std::set<int> ledOnByCode = {4072, 4073, 4657, 4659, 4670, 4671, 4653, 5602, 4656, 5725};
    for (const auto& [id, room] : allRooms()) {
        std::set<int> ways = waysOut(room);
        ways.erase(id);
        bool startsScene = false;  // which doesn't name its endings
        visitRoom(room, [&](const rule::Node& node) {
            const EntryBase* entry = startedBy(node);
            startsScene |= entry != nullptr && entry->endings.empty();
        });
        EXPECT_TRUE(!ways.empty() || startsScene || ledOnByCode.contains(id))
            << "no way leads out of " << id;
    }
}

TEST_F(RoomsCheck, EverythingThatRulesNameIsKnown) {
    for (const auto& [id, room] : allRooms()) {
        visitRoom(room, [&, from = id](const rule::Node& node) {
            if (node.message >= 0) {
                EXPECT_TRUE(tarnvel.texts->has(node.message))
                    << from << ": message " << node.message;
            }
            if (node.kind == rule::Kind::objective) {
                EXPECT_NE(tarnvel.objectives->find(node.id), nullptr)
                    << from << ": objective " << node.id;
            }
            if (const EntryBase* entry = startedBy(node)) {
                EXPECT_TRUE(*entry) << from << ": " << entry->name();
            }
        });
    }
}

TEST_F(RoomsCheck, OverlaysLieOnWholeUnitsInsideThePictureAndBelongToOneRoom) {
    std::set<std::string> pictures;
    for (const auto& [id, room] : allRooms()) {
        for (const RoomData::Overlay& overlay : room.overlays) {
            const double left = overlay.centre.x - overlay.size.width / 2;
            const double top = overlay.centre.y - overlay.size.height / 2;
            const bool isInside = left >= 0 && top >= 0 && left + overlay.size.width <= 1280 &&
                                  top + overlay.size.height <= 720;
            EXPECT_TRUE(isInside) << id << ": picture " << overlay.picture;
            EXPECT_TRUE(left == std::floor(left) && top == std::floor(top))
                << id << ": picture " << overlay.picture << " lies between units";
            EXPECT_TRUE(pictures.insert(pictureOf(room, overlay).path()).second)
                << id << ": picture " << overlay.picture << " is used twice";
        }
        for (const RoomData::Spot& spot : room.spots) {
            EXPECT_TRUE(spot.place.x1 < spot.place.x2 && spot.place.y1 < spot.place.y2)
                << id << ": a spot without extent";
        }
    }
}

// A spot whose guard doesn't hold leaves the tap to the next one.
TEST_F(RoomsCheck, EverySpotCanBeTapped) {
    for (const auto& [id, room] : allRooms()) {
        std::vector<Rectangle> before;
        for (const RoomData::Spot& spot : room.spots) {
            const Rectangle& place = spot.place;
            // Tries a point in each field between the edges that cross the spot.
            std::set<int> across = {place.x1, place.x2}, down = {place.y1, place.y2};
            for (const Rectangle& each : before) {
                across.insert({each.x1, each.x2});
                down.insert({each.y1, each.y2});
            }
            bool isReached = false;
            for (auto x = across.begin(); std::next(x) != across.end(); ++x) {
                for (auto y = down.begin(); std::next(y) != down.end(); ++y) {
                    const double middle = (*x + *std::next(x)) / 2.0,
                                 height = (*y + *std::next(y)) / 2.0;
                    isReached |= place.contains(middle, height) &&
                                 std::ranges::none_of(before, [&](const Rectangle& each) {
                                     return each.contains(middle, height);
                                 });
                }
            }
            EXPECT_TRUE(isReached) << id << ": others cover the spot from " << place.x1 << ", "
                                   << place.y1 << " to " << place.x2 << ", " << place.y2;
            if (!spot.guard) before.push_back(place);
        }
    }
}

// Unless it is made from something in the hand, or the player leaves with it.
TEST_F(RoomsCheck, WhatIsTakenIsGone) {
    for (const auto& [id, room] : allRooms()) {
        for (const RoomData::Spot& spot : room.spots) {
            visitLists(spot.actions, [&, from = id, &overlays = room.overlays](int list) {
                if (has(list, Kind::drop) || has(list, Kind::go)) return;
                for (const rule::Action each : rule::list(list)) {
                    const rule::Node& action = rule::node(each);
                    if (action.kind != Kind::pickUp) continue;
                    EXPECT_TRUE(std::ranges::any_of(
                        overlays, [&](const auto& overlay) { return changes(action, overlay); }))
                        << from << ": no overlay takes " << Items::key(action.items[0])
                        << " away when it is found";
                }
            });
        }
    }
}

// At least one of the things that it changes does: a key may also open a door elsewhere. Where
// several spots change the same things, it is enough that one of them lies there.
TEST_F(RoomsCheck, WhatATapChangesLiesWhereItIsTapped) {
    for (const auto& [id, room] : allRooms()) {
        std::map<std::set<int>, double> parts;  // by the overlays that the spots change
        for (const RoomData::Spot& spot : room.spots) {
            if (*spot.shows) continue;  // it names what is tapped there
            std::set<int> changed;
            double most = 0;
            for (const RoomData::Overlay& overlay : room.overlays) {
                if (overlay.isSeenFromHere || !changes(spot, overlay)) continue;
                changed.insert(overlay.picture);
                most = std::max(most, sharedPart(overlay, spot.place));
            }
            if (!changed.empty()) parts[changed] = std::max(parts[changed], most);
        }
        for (const auto& [changed, part] : parts)
            EXPECT_GT(part, 0.5) << id << ": a spot lies beside what it changes, as in overlay "
                                 << *changed.begin();
    }
}

TEST_F(RoomsCheck, EveryRemarkOnArrivingIsHeard) {
    std::map<int, bool> isAnnounced;  // whether every way there brings a message
    const auto arrive = [&](int view, bool speaks) {
        isAnnounced.try_emplace(view, true).first->second &= speaks;
    };
    const std::function<void(int)> follow = [&](int actions) {
        visitLists(actions, [&](int list) {
            for (const rule::Action action : rule::list(list)) {
                const rule::Node& node = rule::node(action);
                arrive(node.view, speaks(list));
                if (const EntryBase* entry = startedBy(node)) {
                    for (const int ending : entry->endings) follow(ending);
                }
            }
        });
    };
    for (const auto& [id, room] : allRooms()) {
        for (const RoomData::Way& way : room.arrows) {
            arrive(way.target, speaks(way.actions));
            follow(way.actions);
        }
        for (const RoomData::Spot& spot : room.spots) follow(spot.actions);
    }
    for (const auto& [id, room] : allRooms()) {
        const bool messageWaits =
            isAnnounced[id] && std::ranges::all_of(room.spots, [](const RoomData::Spot& spot) {
                return speaks(spot.actions);
            });
        EXPECT_FALSE(hasUnheardRemark(room.atRedraw, messageWaits))
            << id << ": a remark in atRedraw is never heard, since a message always waits there";
    }
}

}  // namespace
