// What holds for every room of the house, whoever wrote it.
#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "game/GameTest.h"
#include "game/ViewNumbers.h"
#include "main/core/Texts.h"
#include "main/interface/Objectives.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"

namespace {

class RoomsCheck : public GameTest {};

TEST_F(RoomsCheck, EveryWayLeadsSomewhere) {
    for (const auto& [id, room] : allRooms()) {
        auto check = [&, from = id](int target) {
            EXPECT_TRUE(target == 0 || isViewNumber(target) || findRoom(target) != nullptr)
                << from << " leads to " << target;
        };
        for (const RoomData::Way& way : room.arrows) check(way.target);
        visitRoom(room, [&](const rule::Node& node) {
            switch (node.kind) {
                case rule::Kind::overviewFade:
                    check(static_cast<int>(node.number));
                    [[fallthrough]];
                case rule::Kind::go:
                case rule::Kind::arrive:
                case rule::Kind::callTo:
                    check(node.id);
                    break;
                default:
                    break;
            }
        });
    }
}

TEST_F(RoomsCheck, EverythingThatRulesNameIsKnown) {
    for (const auto& [id, room] : allRooms()) {
        visitRoom(room, [&, from = id](const rule::Node& node) {
            switch (node.kind) {
                case rule::Kind::message:
                case rule::Kind::remark:
                case rule::Kind::voice:
                case rule::Kind::note:
                    EXPECT_TRUE(tarnvel.texts->has(node.id)) << from << ": message " << node.id;
                    break;
                case rule::Kind::objective:
                    EXPECT_NE(tarnvel.objectives->find(node.id), nullptr)
                        << from << ": objective " << node.id;
                    break;
                default:
                    break;
            }
        });
    }
}

TEST_F(RoomsCheck, OverlaysLieOnWholeUnitsInsideThePictureAndBelongToOneRoom) {
    std::set<int> pictures;
    for (const auto& [id, room] : allRooms()) {
        for (const RoomData::Overlay& overlay : room.overlays) {
            const double left = overlay.centre.x - overlay.size.width / 2;
            const double top = overlay.centre.y - overlay.size.height / 2;
            const bool isInside = left >= 0 && top >= 0 && left + overlay.size.width <= 1280 &&
                                  top + overlay.size.height <= 720;
            EXPECT_TRUE(isInside) << id << ": picture " << overlay.picture;
            EXPECT_TRUE(left == std::floor(left) && top == std::floor(top))
                << id << ": picture " << overlay.picture << " lies between units";
            EXPECT_TRUE(pictures.insert(overlay.picture).second)
                << id << ": picture " << overlay.picture << " is used twice";
        }
        for (const RoomData::Spot& spot : room.spots) {
            EXPECT_TRUE(spot.place.x1 < spot.place.x2 && spot.place.y1 < spot.place.y2)
                << id << ": a spot without extent";
        }
    }
}

}  // namespace
