// Safes, books, paintings and elevators: the rules that many rooms share.
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "game/GameTest.h"
#include "game/Shown.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Restart.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"
#include "main/views/RuleVisitor.h"
#include "main/views/Shared.h"

using namespace flag;

namespace {

class RulesTest : public GameTest {
  protected:
    static void type(int safe, const std::array<int, 4>& code) {
        for (int digit : code) game->safe.tryCode(safe, digit);
    }
    static bool isSet(BoolFlag flag) { return tarnvel.flags->isSet(flag); }
    static void set(BoolFlag flag, bool value = true) { tarnvel.flags->set(flag, value); }
    static double number(NumberFlag flag) { return tarnvel.flags->number(flag); }
};

const auto& books = BooksPuzzle::books;

TEST_F(RulesTest, AKeypadOpensItsSafeWithItsOwnCodeOnly) {
    auto isOpen = [](int safe) {
        switch (safe) {
            case 1:
                return isSet(bathroomSafeOpen) && isSet(bathroomSafeOpened);
            case 2:
                return number(manorRoom2SafeUnlocked) == 4;
            case 3:
                return isSet(trapSafeUnlock);
            default:
                return isSet(clockPuzzleComplete);
        }
    };
    for (int safe = 1; safe <= 4; ++safe) {
        const auto& right = Safes::numbered(safe).code;
        for (const Safes::Safe& other : Safes::all()) {
            if (other.code != right) type(safe, other.code);
        }
        EXPECT_FALSE(isOpen(safe)) << safe;
        EXPECT_EQ(tarnvel.texts->message, tarnvel.texts->messageGet(10451)) << safe;
        type(safe, right);
        EXPECT_TRUE(isOpen(safe)) << safe;
        EXPECT_TRUE(game->safe.currentSafeCodeTry.empty()) << safe;
    }
    const int missing = static_cast<int>(Safes::all().size()) + 1;
    EXPECT_THROW((void)rule::tryCode(missing, 0), std::out_of_range) << "it could never open";
}

// The programs that draw the rooms do so.
TEST_F(RulesTest, SeveralThreadsCanJoinConditions) {
    const rule::Condition isOpen = rule::isSet(introWallOpen);
    std::atomic<int> wrong = 0;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 8; ++i) {
            threads.emplace_back([&] {
                for (int j = 0; j < 20000; ++j) {
                    const rule::Node joined = rule::node(isOpen && !isOpen);
                    wrong +=
                        joined.left != isOpen.node || rule::node(joined.right).left != isOpen.node;
                }
            });
        }
    }
    EXPECT_EQ(wrong, 0);
}

TEST_F(RulesTest, AnEntryThatTheEndOfTheProgramCutShortBeginsAnew) {
    constexpr int atriumClock = 4;
    const auto& code = Safes::numbered(atriumClock).code;
    game->safe.tryCode(atriumClock, code[0]);
    game->safe.tryCode(atriumClock, code[1]);
    EXPECT_EQ(number(keypadCombination), 2);
    tarnvel.db->gameSave();
    restartProgram();
    EXPECT_EQ(number(keypadCombination), 0);
    type(atriumClock, code);
    EXPECT_TRUE(isSet(clockPuzzleComplete));
    EXPECT_EQ(number(keypadCombination), 4);
    type(1, Safes::numbered(1).code);
    EXPECT_EQ(number(keypadCombination), 4) << "another keypad leaves the clock's lamps alone";
}

TEST_F(RulesTest, SixBooksInTimeOpenTheWay) {
    for (int i = 0; i < 5; ++i) {
        game->books.pullBook(books[i]);
        wait(3000);
    }
    EXPECT_FALSE(isSet(bookPuzzleComplete));
    game->books.pullBook(books[4]);  // again: it doesn't count twice
    EXPECT_FALSE(isSet(bookPuzzleComplete));
    game->books.pullBook(books[5]);
    EXPECT_TRUE(isSet(bookPuzzleComplete));
}

TEST_F(RulesTest, BooksGoBackWhenTheTimeIsUpAndTheNextAttemptCounts) {
    for (int i = 0; i < 5; ++i) game->books.pullBook(books[i]);
    tarnvel.views->viewSet(4460);  // in front of one of them
    tarnvel.frame->displayImages();
    wait(18600);
    for (BoolFlag book : books) EXPECT_FALSE(isSet(book));
    EXPECT_TRUE(isScreenUpToDate());
    for (BoolFlag book : books) game->books.pullBook(book);
    EXPECT_TRUE(isSet(bookPuzzleComplete));
    EXPECT_EQ(number(timerBookPuzzleNumberOfAttempts), 2);
}

TEST_F(RulesTest, BooksOfAnAttemptThatTheEndOfTheProgramCutShortGoBack) {
    tarnvel.views->viewSet(4478);  // where some are seen from afar
    game->books.pullBook(books[0]);
    tarnvel.db->gameSave();
    restartProgram();
    EXPECT_FALSE(isSet(books[0]));

    tarnvel.flags->set(books[0], true);
    tarnvel.views->viewSet(4460);  // in front of one of them
    tarnvel.frame->displayImages();
    EXPECT_FALSE(isSet(books[0]));
}

TEST_F(RulesTest, PaintingsOpenTheRingInOnePatternOnly) {
    constexpr BoolFlag paintings[] = {leftPaintingLeftFlipped,  leftPaintingMidFlipped,
                                      leftPaintingRightFlipped, rightPaintingLeftFlipped,
                                      rightPaintingMidFlipped,  rightPaintingRightFlipped};
    for (int i : {0, 1, 2, 4, 5}) game->paintingFlipAndCheck(paintings[i]);
    EXPECT_FALSE(isSet(ring2Unlocked));
    game->paintingFlipAndCheck(paintings[1]);
    EXPECT_TRUE(isSet(ring2Unlocked));
}

TEST_F(RulesTest, TripsLeadOnWithAndWithoutCensorship) {
    struct Case {
        int tripsMade;
        bool tutorialIsOver;
        int cancelView, censoredCancelView, completionView;
    };
    constexpr Case cases[] = {
        {0, false, 5602, 5602, 0},   {0, true, 3934, 3934, 4106}, {1, true, 3974, 3974, 4106},
        {2, true, 3967, 5742, 4106}, {3, true, 4189, 5807, 4106}, {4, true, 4266, 5829, 4106},
        {5, true, 4437, 4437, 4416}, {6, true, 4416, 5892, 4106}, {7, true, 4397, 4397, 4106},
        {8, true, 4478, 4478, 0},    {9, true, 4547, 4547, 4106},
    };
    for (const Case& each : cases) {
        for (bool censored : {false, true}) {
            tarnvel.switches->censorVelmarch = censored;
            const auto trip = elevatorTrip(each.tripsMade, each.tutorialIsOver);
            ASSERT_TRUE(trip);
            EXPECT_EQ(trip->cancelView, censored ? each.censoredCancelView : each.cancelView);
            EXPECT_EQ(trip->completionView, each.completionView) << each.tripsMade;
        }
    }
    EXPECT_FALSE(elevatorTrip(10, true));
}

TEST_F(RulesTest, TheSanctuarysElevatorLeadsToTheNextAreaAndTripsCompleteTheirLevels) {
    std::vector<int> rides;
    game->ExecuteMoveSequence = [&](int view, bool, const std::string&) { rides.push_back(view); };
    game->enterSancElevator();
    EXPECT_TRUE(rides.empty());
    EXPECT_EQ(tarnvel.texts->message, tarnvel.texts->messageGet(10140))
        << "the area isn't finished";

    set(isMandatoryCompleted);
    // First the morgue's trip, then each area there and back. The dark atrium completes itself.
    for (int trip = 1; trip <= 10; ++trip) {
        game->UpdateCompletionFlags();
        if (trip != 6 && trip != 9 && trip != 10) game->enterSancElevator();
    }
    const bool isCensored = tarnvel.switches->censorVelmarch;
    EXPECT_EQ(rides, (std::vector{3974, isCensored ? 5742 : 3967, 4151, 4201, 4437, 4397, 4478}));
    game->enterSancElevator();
    EXPECT_EQ(tarnvel.texts->message, tarnvel.texts->messageGet(10308)) << "everything is complete";
}

TEST_F(RulesTest, OptionalObjectivesWantEveryFoundDiskRead) {
    set(newspaperFound1);
    set(disk4Found);
    game->AssessOptionalObjectivesInSanctuary();
    EXPECT_FALSE(isSet(isOptionalCompleted));
    set(disk4Read);
    game->AssessOptionalObjectivesInSanctuary();
    EXPECT_TRUE(isSet(isOptionalCompleted));
}

TEST_F(RulesTest, DisksLeftBehindInFinishedAreasAreBroughtOnce) {
    std::vector<FlagId> brought;
    game->sancDiskDrop = [&](int, const std::vector<BoolFlag>& disks) {
        brought.assign(disks.begin(), disks.end());
    };
    set(dormComplete);
    set(manorDiningComplete);
    set(diskFound1);
    game->CheckForDisks();
    EXPECT_EQ(brought, std::vector<FlagId>{showSancDisk2});
    brought.clear();
    game->CheckForDisks();
    EXPECT_TRUE(brought.empty());
}

// The jump leaves the player where the elevator of that part of the story would have.
TEST_F(RulesTest, ChaptersBeginWhereTheStoryStands) {
    struct Case {
        int chapter;
        std::vector<ItemId> carried, gone;
    };
    const Case cases[] = {{1, {item::combatKnife}, {}},
                          {2, {item::combatKnife}, {}},
                          {7, {item::combatKnife}, {item::disk3, item::zodiacLibra}},
                          {10, {item::pitcher}, {item::combatKnife, item::disk5}},
                          {11, {item::shard1}, {item::shard2}},
                          {12, {item::shard1, item::shard4, item::picTopLeft}, {}}};
    for (const Case& each : cases) {
        tarnvel.restart->resetGame();
        cheat::JumpTo(each.chapter);
        const int trips = static_cast<int>(number(elevatorCompletionCount));
        const auto trip = elevatorTrip(trips, true);
        ASSERT_TRUE(trip) << each.chapter;
        expectView(trip->cancelView);
        EXPECT_EQ(number(elevatorHelperSelection1), 4) << "the lesson's signs are on the notepad";
        for (ItemId item : each.carried)
            EXPECT_TRUE((*tarnvel.items)[item].isCarried()) << each.chapter << Items::key(item);
        for (ItemId item : each.gone)
            EXPECT_FALSE((*tarnvel.items)[item].isCarried()) << each.chapter << Items::key(item);
    }
}

TEST_F(RulesTest, ConditionsAreTheSameWhereTheyAskTheSame) {
    using namespace rule;
    const auto isIn = [](const char* code) { return firstKick && !languageIs(code); };
    EXPECT_TRUE(areSame(isIn("de"), isIn("de")));
    EXPECT_FALSE(areSame(isIn("de"), isIn("fr")));
    EXPECT_FALSE(areSame(isIn("de"), firstKick && languageIs("de")));
}

TEST_F(RulesTest, WordsOfRulesDoWhatTheySay) {
    using namespace rule;
    const int list = keep({
        when(firstKick, {rule::set(secondKick)})
            .orWhen(thirdKick, {go(3994)})
            .otherwise({go(3953)}),
        together({rule::set(&Game::bombSwitch1On), call(&Game::doDarkDust)}),
        openDrawer(cubbieOpen),
    });
    auto goesTo = [&] {
        tarnvel.views->viewSet(4004);
        run(list);
        return tarnvel.views->viewGet();
    };
    EXPECT_EQ(goesTo(), 3953);
    set(thirdKick);
    EXPECT_EQ(goesTo(), 3994);
    set(firstKick);
    EXPECT_EQ(goesTo(), 4004);
    EXPECT_TRUE(isSet(secondKick));
    EXPECT_TRUE(holds(isTrue(&Game::bombSwitch1On)));
    EXPECT_TRUE(isSet(doDarkDustParticle));
    EXPECT_TRUE(isSet(cubbieOpen));
}

}  // namespace
