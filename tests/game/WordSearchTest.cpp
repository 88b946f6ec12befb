// The letters on the wall, struck out by one finger.
#include "game/PuzzlesTest.h"
#include "kvoCustomCode/Puzzles/WordSearch.h"
#include "main/core/Flags.h"
#include "main/core/Items.h"

namespace {

using namespace flag;

const struct {
    const char* text;
    Letter first, last;
} places[] = {
    {"ALONE", {3, 1}, {7, 1}},      {"CONFUSED", {0, 7}, {0, 0}}, {"CUT", {3, 10}, {5, 10}},
    {"DANGER", {1, 3}, {6, 3}},     {"DEATH", {5, 2}, {1, 2}},    {"ESCAPE", {7, 1}, {7, 6}},
    {"EVIL", {3, 4}, {6, 7}},       {"FRAGILE", {1, 0}, {7, 6}},  {"HELPLESS", {0, 9}, {7, 9}},
    {"LOST", {4, 9}, {4, 6}},       {"SAD", {1, 4}, {3, 6}},      {"SCARRED", {1, 4}, {1, 10}},
    {"TERRIFIED", {5, 10}, {5, 2}}, {"TIRED", {4, 6}, {0, 10}},   {"TRAPPED", {0, 8}, {6, 2}},
    {"UNSAFE", {7, 0}, {2, 0}}};

TEST(LetterWallTest, HidesEachWordWhereItCountsFromEitherEnd) {
    ASSERT_EQ(std::size(places), letterWall::words.size());
    for (const auto& each : places) {
        EXPECT_EQ(textBetween(each.first, each.last), each.text);
        const letterWall::Word* word = wordBetween(each.first, each.last);
        ASSERT_TRUE(word) << each.text;
        EXPECT_EQ(word->text, each.text);
        EXPECT_EQ(wordBetween(each.last, each.first), word);
    }
    EXPECT_EQ(textBetween({0, 0}, {1, 2}), "") << "not in line";
    EXPECT_EQ(textBetween({2, 2}, {2, 2}), "") << "one letter";
    EXPECT_FALSE(wordBetween({1, 2}, {4, 2})) << "a part of a word";
}

struct WordSearchTest : PuzzlesTest {
    WordSearchTest() {
        tarnvel.views->viewSet(4661);
        (*tarnvel.items)[item::wordList].found = true;
        tarnvel.items->itemEquipedSet(item::wordList);
        tarnvel.frame->displayImages();
        tap(700, 200);
        EXPECT_TRUE(isOpen());
        wait(500);
    }
    static stage::Point place(Letter letter) {
        return {letterWall::columnX(letter.column),
                letterWall::rowY[static_cast<size_t>(letter.row)]};
    }
    void move(Letter letter) { touch(TouchPhase::moved, place(letter).x, place(letter).y); }
    void strike(Letter first, Letter last) {
        touch(TouchPhase::began, place(first).x, place(first).y);
        move({(first.row + last.row) / 2, (first.column + last.column) / 2});
        move(last);
        touch(TouchPhase::ended, place(last).x, place(last).y);
    }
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
        isForward = !isForward;
        strike(isForward ? each.first : each.last, isForward ? each.last : each.first);
        strike(each.first, each.last);  // counts once
        wait(100);
    }
    EXPECT_FALSE(tarnvel.flags->isTrue(crosswordComplete));
    wait(1300);
    EXPECT_FALSE(tarnvel.flags->isTrue(crosswordComplete)) << "the last smear still spreads";
    wait(150);
    EXPECT_TRUE(tarnvel.flags->isTrue(crosswordComplete));
    expectView(4662);
    wait(500);
    EXPECT_FALSE(isOpen());
    expectView(4662);
}

TEST_F(WordSearchTest, EndsALineWhereTheFingerLeavesTheLetters) {
    strikeAllBut("SCARRED");
    touch(TouchPhase::began, place({1, 4}).x, place({1, 4}).y);
    move({3, 4});  // by another way, past a letter that isn't in line
    move({3, 5});
    move({1, 10});
    touch(TouchPhase::moved, 1130, 200);  // onto the list
    wait(1600);
    EXPECT_TRUE(tarnvel.flags->isTrue(crosswordComplete));
}

TEST_F(WordSearchTest, TakesTheListBeforeTheEyesAndBack) {
    tap(1130, 200);
    wait(600);
    strike({7, 0}, {2, 0});  // in the dark behind it
    tap(640, 360);
    wait(600);
    strikeAllBut("UNSAFE");
    strike({7, 0}, {2, 0});
    wait(1600);
    EXPECT_TRUE(tarnvel.flags->isTrue(crosswordComplete));
}

}  // namespace
