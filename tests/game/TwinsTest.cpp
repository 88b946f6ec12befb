// Censored twins of rooms: which ways lead to them, and what they take from their originals.
#include <gtest/gtest.h>

#include <set>

#include "game/GameTest.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Twins.h"

using namespace rule;

namespace {

class TwinsTest : public GameTest {};

TEST_F(TwinsTest, EveryTwinBelongsToOneOriginal) {
    int twins = 0;
    for (int view = 5727; view <= 5901; ++view) {
        if (originalOf(view) == view) continue;
        EXPECT_EQ(censoredTwin(originalOf(view)), view);
        ++twins;
    }
    EXPECT_EQ(twins, 173);
}

// With censorship on, whoever enters a censored area sees only twins until leaving it.
TEST_F(TwinsTest, TwinsLeadToTwinsAndToTheElevators) {
    for (const auto& [id, room] : allRooms()) {
        if (room.twinOf == 0) continue;
        for (int target : waysOut(room)) {
            EXPECT_TRUE(originalOf(target) != target || target == 4072 || target == 4073)
                << id << " leads to " << target;
        }
    }
}

TEST_F(TwinsTest, TwinsLeadWhereTheirOriginalsDo) {
    const std::set<int> closeUps = {4322, 4324, 5903, 5904, 5905, 5906, 5907};  // without twins
    for (const auto& [id, room] : allRooms()) {
        if (room.twinOf == 0) continue;
        std::set<int> expected;
        if (id == 5880) expected.insert(5847);  // straight on, where nobody hangs in the way
        for (int target : waysOut(*findRoom(room.twinOf))) {
            if (closeUps.contains(target)) continue;
            expected.insert(censoredTwin(target) != 0 ? censoredTwin(target) : target);
        }
        EXPECT_EQ(waysOut(room), expected) << id << ", the twin of " << room.twinOf;
    }
}

TEST_F(TwinsTest, APuzzleGoesOnInTheFormInWhichItWasStarted) {
    for (bool censored : {false, true}) {
        tarnvel.switches->censorVelmarch = censored;
        tarnvel.views->viewSet(4244);
        EXPECT_EQ(inCurrentVersion(4254), 4254);
        tarnvel.views->viewSet(5810);
        EXPECT_EQ(inCurrentVersion(4254), 5820);
        EXPECT_EQ(twinIfCensored(4254), censored ? 5820 : 4254);
    }
}

}  // namespace
