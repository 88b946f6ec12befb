// What holds for every room of the house, whoever wrote it.
#include <gtest/gtest.h>

#include <cmath>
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
        jumpToChapter(chapter);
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

}  // namespace
