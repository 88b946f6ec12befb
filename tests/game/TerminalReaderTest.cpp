// Terminals as the player reads them: page by page, with answers, and with what they leave behind.
#include <filesystem>
#include <fstream>

#include "OwnTexts.h"
#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Restart.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"

namespace {

using namespace flag;

constexpr int room = 3994;
// The order matters: read() finds a label by the place of its letter in "sca". The first label
// also serves as the sign that a question is on the screen.
constexpr const char* labels[] = {"Scared", "Calm", "Angry"};

// Opens terminals directly through the game, then plays the reader: readOn() lets time pass until
// there is a prompt, and read() answers or turns the page until the terminal closes.
class TerminalReaderTest : public GameTest {
  protected:
    TerminalReaderTest() : GameTest(Build{}) { enterRoom(); }

    // Tests that restart and then read on call this again.
    void enterRoom() {
        resume();
        tarnvel.views->viewSet(room);
        tarnvel.frame->displayImages();
    }
    void tapOn(const stage::Object& object) {
        const stage::Bounds area = object.bounds();
        tap((area.xMin + area.xMax) / 2, (area.yMin + area.yMax) / 2);
    }

    // Reads until the terminal asks for something. Returns false when it has closed.
    bool readOn() {
        // Waits before it looks, so each call takes at least one second of the game's time and at
        // most sixty.
        for (int second = 0; second < 60; ++second) {
            wait(1000);
            if (written("Continue") || written(labels[0])) return true;
        }
        return game->isTerminalRunning;
    }
    // Reads a terminal to its end, with these answers: "s" for scared, "c" for calm, "a" for angry.
    // Returns the number of pages.
    int read(int terminal, const std::string& answers = "") {
        game->ShowTerminal(terminal);
        tarnvel.frame->displayImages();  // the redraw of the tap
        int pages = 0;
        auto answer = answers.begin();
        // The limit of 30 pages ends the loop if a terminal keeps asking to continue. Answers are
        // not counted as pages.
        while (game->isTerminalRunning && pages < 30) {
            EXPECT_TRUE(readOn()) << "terminal " << terminal << " waits for nothing";
            if (written(labels[0])) {
                // Stops here, since there is no letter left to read from the answers.
                if (answer == answers.end()) {
                    ADD_FAILURE() << "one more answer is asked for";
                    break;
                }
                // For example, 'c' is at place 1 in "sca" and so taps "Calm". Other letters have
                // no place there, so answers may hold only these three.
                tapOn(written(labels[std::string("sca").find(*answer++)]));
            } else {
                ++pages;
                tap(640, 300);
            }
        }
        // Fails if the terminal closed before it had asked for every answer given.
        EXPECT_EQ(answer, answers.end());
        EXPECT_FALSE(game->isTerminalRunning);
        return pages;
    }
};

// The rows show which knowledge changes a remark: terminal 4 leaves 10539 by itself, but 10540
// once terminal 3 has been found.
TEST_F(TerminalReaderTest, LeavesTheRemarkThatFitsWhatIsKnown) {
    struct Case {
        int terminal;
        std::vector<BoolFlag> known;
        int remark;  // 0: none
        bool learnsOfTheSimulation = false;
    };
    const Case cases[] = {
        {1, {}, 10570},
        {3, {}, 0},
        {4, {}, 10539},
        {4, {terminalFound3}, 10540},
        {5, {terminalFound2}, 10542},
        {6, {newspaperFound6}, 10543},
        {6, {newspaperFound6, terminalFound1}, 10544},
        {7, {}, 16101},
        {7, {zevodaKnowsMomRecruitedHer}, 16100, true},
        {7, {zevodaKnowsIsSimulation}, 16099, true},
    };
    for (const Case& each : cases) {
        // Puts both numbers into one: terminal 4 with remark 10540 is traced as 410540.
        SCOPED_TRACE(each.terminal * 100000 + each.remark);
        tarnvel.restart->resetGame();
        // The rows share one game. Without this, the remark 10570 of the first row could still
        // stand when terminal 3 is expected to leave none.
        tarnvel.texts->message.clear();
        tarnvel.texts->messageID = 0;
        for (BoolFlag flag : each.known) tarnvel.flags->set(flag, true);
        read(each.terminal);
        EXPECT_EQ(tarnvel.texts->messageID, each.remark);
        // In the last row the flag is set beforehand; in the one before it, the reading itself has
        // to set it.
        EXPECT_EQ(tarnvel.flags->isTrue(zevodaKnowsIsSimulation), each.learnsOfTheSimulation);
    }
}

// Three rows are ties of three against three, and settle who wins: "sasasac" goes to scared over
// angry, "cacacas" to calm over angry, "scscsca" to calm over scared. Only "aasscca" has a clear
// winner, angry with three against two and two. Calm is stored as "confident", angry as
// "aggressive".
TEST_F(TerminalReaderTest, HerMotherKeepsTheAnswerThatCameMost) {
    const std::pair<std::string, std::string> cases[] = {
        {"sasasac", "scared"},
        {"cacacas", "confident"},
        {"scscsca", "confident"},
        {"aasscca", "aggressive"},
    };
    for (const auto& [answers, emotion] : cases) {
        tarnvel.restart->resetGame();
        read(8, answers);
        EXPECT_EQ(tarnvel.flags->text(terminalPredominantEmotion), emotion) << answers;
        // Without answers, this also fails if the terminal asks a question again.
        read(8);  // she has been cut off
        EXPECT_EQ(tarnvel.flags->text(terminalPredominantEmotion), emotion) << answers;
    }
}

// The touch begins before the terminal opens and ends while it waits for a tap. That release must
// not count; only the whole new tap may close it.
TEST_F(TerminalReaderTest, TheFingerThatOpenedItAnswersNothing) {
    touch(TouchPhase::began, 640, 300);
    game->ShowTerminal(1);
    tarnvel.frame->displayImages();  // the redraw of the tap
    ASSERT_TRUE(readOn());
    touch(TouchPhase::ended, 640, 300);
    EXPECT_TRUE(game->isTerminalRunning);
    tap(640, 300);
    EXPECT_FALSE(game->isTerminalRunning);
}

TEST_F(TerminalReaderTest, WhatIsLearntIsSaidBeforeTheRoomSpeaks) {
    tarnvel.views->viewSet(4375);
    for (BoolFlag flag : {terminalFound7, zevodaKnowsMomRecruitedHer}) {
        tarnvel.flags->set(flag, true);
    }
    read(7);
    // The same remark as in the table above, though another view is open and the terminal counts
    // as found already.
    EXPECT_EQ(tarnvel.texts->messageID, 16100);
}

// Only then does the last elevator open, and the terminal stay closed.
TEST_F(TerminalReaderTest, TheLastTalkCountsOnceItHasBeenHeardToItsEnd) {
    tarnvel.flags->set(terminalFound9, true);  // as older games saved it at its first line
    tarnvel.flags->set(_savedGameVersion, 1);
    // The old state has to be saved before the restart, which then must drop the flag as it loads.
    tarnvel.db->gameSave();
    restartProgram(Build{});
    EXPECT_FALSE(tarnvel.flags->isTrue(terminalFound9));
    enterRoom();
    read(9, "ssssss");
    // Nothing is saved by hand this time, so the flag survives only if the reading has stored it.
    restartProgram(Build{});
    EXPECT_TRUE(tarnvel.flags->isTrue(terminalFound9));
}

TEST_F(TerminalReaderTest, ForgetsATalkThatTheRestartCutsOff) {
    game->ShowTerminal(8);
    // Opened right on top of terminal 8; the words checked below must come from this one.
    game->ShowTerminal(9);
    ASSERT_TRUE(readOn());
    EXPECT_TRUE(written("Is somebody there?")) << "the second terminal hasn't opened";
    tapOn(written("Angry"));
    wait(500);
    tarnvel.restart->gameRestart();
    EXPECT_FALSE(game->isTerminalRunning);
    // Gives lines still due from the old talk the time to appear, if the restart had left them
    // running.
    wait(5000);
    EXPECT_FALSE(written("Is somebody there?"));

    enterRoom();
    // A new talk must ask for all seven answers; four scared against three angry make "scared".
    read(8, "ssssaaa");
    EXPECT_EQ(tarnvel.flags->text(terminalPredominantEmotion), "scared");
}

// After one answer the talk stops at its next prompt, with the line about the court on the screen
// and the one about the lights still to come.
TEST_F(TerminalReaderTest, TheLightsFailTwiceInTheLastTalk) {
    game->ShowTerminal(9);
    ASSERT_TRUE(readOn());
    tapOn(written("Scared"));
    ASSERT_TRUE(readOn());
    EXPECT_TRUE(written("The court gave you")) << "the line that they fail after";
    EXPECT_FALSE(written("Do not mind the lights."));
}

// A talk with one question, and with paragraphs and answers tall enough to matter.
class LongTerminalTest : public TerminalReaderTest {
  protected:
    // Replaces the talk of terminal 8 by one with a single question, and her angry reply to it.
    // Both are added behind the packaged texts in a folder of the test's own.
    void write(const std::string& log, const std::string& angryAnswer) {
        const std::filesystem::path own = home.path / "own";
        linkWithOwnTexts(packaged, own);
        // The stream is a temporary, so the file is closed at the end of this statement, before
        // the program starts again and reads it.
        std::ofstream(own / "texts/en.txt", std::ios::app)
            << "\n[10809]\n"
            << log << "**XXUSERINPUTXX[1]\nDone.\n**XXDONEXX**\n"
            << "[10815]\n"
            << angryAnswer << '\n';
        // Must come before the restart, or the program would start with the former texts.
        packaged = own;
        restartProgram(Build{});
        enterRoom();
    }
    // words(3) gives "word word word"; a count below one still gives one word.
    static std::string words(int count) {
        std::string text = "word";
        while (--count > 0) text += " word";
        return text;
    }
};

// The question would fit below the seven lines if the answers were short. With an answer of twenty
// words it must move to the next page, where question and answer have room together.
TEST_F(LongTerminalTest, KeepsTheQuestionInSightAndTheLongestAnswerOnTheScreen) {
    write("1\n2\n3\n4\n5\n6\n7\nWell?\n", words(20));
    game->ShowTerminal(8);
    ASSERT_TRUE(readOn());
    EXPECT_TRUE(written("7"));
    EXPECT_FALSE(written("Well?")) << "there is room for her short answers only";
    tap(640, 300);
    ASSERT_TRUE(readOn());
    EXPECT_TRUE(written("Well?"));
    // The angry answer is the long one, so it is the one to measure.
    tapOn(written("Angry"));
    wait(12000);
    EXPECT_EQ(written("word").text(), words(20));
    EXPECT_LE(written("word").bounds().yMax, 660);
}

// Neither the paragraph of 200 words nor the answer of 100 may keep the talk from going on: read()
// has to reach the end, and the one answer must count.
TEST_F(LongTerminalTest, ShowsWhatIsTooLongForAnyPage) {
    write(words(200) + "\n", words(100));
    read(8, "a");
    EXPECT_EQ(tarnvel.flags->text(terminalPredominantEmotion), "aggressive");
}

}  // namespace
