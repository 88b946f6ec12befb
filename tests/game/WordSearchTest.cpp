// The letters on the wall, struck out by one finger.
#include "game/PuzzlesTest.h"
#include "game/Solutions.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/flags/Sanctuary.h"

namespace {

using namespace flag;

// The table of strikes and the game's table of words must match in number and text, since the
// tests below solve the wall from the first.
TEST(LetterWallTest, HidesEachWordWhereItCountsFromEitherEnd) {
    ASSERT_EQ(LetterStrikes::places.size(), letterWall::words.size());
    for (const auto& each : LetterStrikes::places) {
        EXPECT_EQ(textBetween(each.first, each.last), each.text);
        const letterWall::Word* word = wordBetween(each.first, each.last);
        ASSERT_TRUE(word) << each.text;
        EXPECT_EQ(word->text, each.text);
        // Compares pointers: both directions must find the same entry, not just an equal text.
        EXPECT_EQ(wordBetween(each.last, each.first), word);
    }
    // One step in one direction and two in the other is neither straight nor diagonal.
    EXPECT_EQ(textBetween({0, 0}, {1, 2}), "") << "not in line";
    EXPECT_EQ(textBetween({2, 2}, {2, 2}), "") << "one letter";
    EXPECT_FALSE(wordBetween({1, 2}, {4, 2})) << "a part of a word";
}

struct WordSearchTest : PuzzlesTest, LetterStrikes {
    WordSearchTest() { openWall(); }
    // Also runs after a restart, so it sets the view and puts the list in hand anew before it taps
    // the wall.
    void openWall() {
        tarnvel.views->viewSet(4661);
        (*tarnvel.items)[item::wordList].found = true;
        tarnvel.items->itemEquipedSet(item::wordList);
        tarnvel.frame->displayImages();
        tap(700, 200);
        EXPECT_TRUE(isOpen());
        wait(500);
    }
    // Leaves a single word open. The 1600 ms outlast the last smear, so a flag that is still unset
    // means a missing word and not a late one.
    void strikeAllBut(const std::string& word) {
        for (const auto& each : places) {
            if (each.text != word) strike(each.first, each.last);
        }
        wait(1600);
        EXPECT_FALSE(tarnvel.flags->isTrue(crosswordComplete));
    }
};

TEST_F(WordSearchTest, LeadsToTheSolvedWallWithItsLastSmear) {
    bool isForward = false;
    for (const auto& each : places) {
        // Every other word is struck from its end to its beginning.
        isForward = !isForward;
        strike(isForward ? each.first : each.last, isForward ? each.last : each.first);
        strike(each.first, each.last);  // counts once
        wait(100);
    }
    EXPECT_FALSE(tarnvel.flags->isTrue(crosswordComplete));
    // With the last 100 ms of the loop this is 1400 ms after the last strike, and 1550 after the
    // next wait. The flag must be set between the two.
    wait(1300);
    EXPECT_FALSE(tarnvel.flags->isTrue(crosswordComplete)) << "the last smear still spreads";
    wait(150);
    EXPECT_TRUE(tarnvel.flags->isTrue(crosswordComplete));
    expectView(4662);
    wait(500);
    EXPECT_FALSE(isOpen());
    expectView(4662);
}

TEST_F(WordSearchTest, KeepsWhatIsFoundWhenTheGameIsLeft) {
    const auto leave = [this] {
        restartProgram(Build{});
        resume();
        openWall();
    };
    strike({7, 0}, {2, 0});
    strike({5, 2}, {1, 2});
    leave();
    // The two words struck before the restart are left out, so the wall can only be completed if
    // they were kept.
    for (const auto& each : places) {
        if (each.text != std::string("UNSAFE") && each.text != std::string("DEATH"))
            strike(each.first, each.last);
    }
    leave();  // before the last smear is complete
    // openWall still saw the puzzle open; during its wait of 500 ms the finished wall closed by
    // itself.
    EXPECT_FALSE(isOpen());
    expectView(4662);
}

// The line counts up to {1, 10}, the last letter reached. The touch never ends here: leaving the
// letters is enough.
TEST_F(WordSearchTest, EndsALineWhereTheFingerLeavesTheLetters) {
    strikeAllBut("SCARRED");
    touch(TouchPhase::began, place({1, 4}).x, place({1, 4}).y);
    move({3, 4});  // a detour, past a letter that isn't in line
    move({3, 5});
    move({1, 10});
    touch(TouchPhase::moved, 1130, 200);  // onto the list
    wait(1600);
    EXPECT_TRUE(tarnvel.flags->isTrue(crosswordComplete));
}

TEST_F(WordSearchTest, EndsALineWhoseFingerLiftsBesideThePicture) {
    strikeAllBut("SCARRED");
    touch(TouchPhase::began, place({1, 10}).x, place({1, 10}).y);
    move({1, 4});
    touch(TouchPhase::ended, -30, place({1, 4}).y);
    wait(1600);
    EXPECT_TRUE(tarnvel.flags->isTrue(crosswordComplete));
}

TEST_F(WordSearchTest, TakesTheListBeforeTheEyesAndBack) {
    tap(1130, 200);
    wait(600);
    strike({7, 0}, {2, 0});  // hits nothing in the dark behind the list
    tap(640, 360);
    wait(600);
    // Its check also proves that the strike behind the list didn't count, for otherwise the wall
    // would be complete now.
    strikeAllBut("UNSAFE");
    strike({7, 0}, {2, 0});
    wait(1600);
    EXPECT_TRUE(tarnvel.flags->isTrue(crosswordComplete));
}

}  // namespace
