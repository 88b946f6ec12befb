// The piano: its lamps play a song, and one finger repeats it.
#include "game/PuzzlesTest.h"
#include "game/Shown.h"
#include "game/Solutions.h"
#include "kvoCustomCode/Puzzles/Piano.h"
#include "main/core/Flags.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "platform/services/Services.h"

namespace {

using namespace flag;

// Checks the piano on two levels: first the counting of notes by itself, one strike at a time,
// then the whole puzzle with views, lamps, fingers and a running clock. The puzzle counts notes
// only once songButtonPushed is set, so tests that don't listen to a song set it themselves.
// Progress between visits is kept in flags: the current round, how far the roof has moved and the
// time spent.
TEST(PianoProgressTest, CountsTheNotesOfARound) {
    struct Case {
        const char* what;
        int round;
        std::string notes;
        // Only the result of the final strike is compared; what the earlier strikes return is
        // overwritten.
        PianoProgress::Result last;
    };
    // The five songs in a row, 11, 11, 8, 8 and 11 notes long. Cutting after 40 stops two notes
    // into the fifth song; the wrong C sends the player back to the start, and the full row then
    // wins. Cutting after 30 stops exactly after the third song; after the wrong C the rest goes
    // on with the fourth, which fails because the first song's C is due.
    const std::string all = "CCFFFFFFEFGCCGGGGGGFGAAABBBBDDBBAAAGFFAAGGGFEEDEF";
    for (const Case& each :
         {Case{"the third song", 3, "AABBBBDD", PianoProgress::won},
          Case{"another song", 3, "C", PianoProgress::wrong},
          Case{"a key without a note", 3, std::string("A") + piano::none, PianoProgress::wrong},
          Case{"from the start after a mistake", 4, "BBCBBAAAGFF", PianoProgress::won},
          Case{"one song of the last round", 6, "CCFFFFFFEFG", PianoProgress::right},
          Case{"all songs", 6, all, PianoProgress::won},
          Case{"the last round starts with the first song again", 6, all.substr(0, 40) + "C" + all,
               PianoProgress::won},
          Case{"and not with the one of the mistake", 6, all.substr(0, 30) + "C" + all.substr(30),
               PianoProgress::wrong}}) {
        PianoProgress progress;
        PianoProgress::Result result{};
        for (char note : each.notes) result = progress.strike(each.round, note);
        EXPECT_EQ(result, each.last) << each.what;
    }
}

struct PianoTest : PuzzlesTest, PianoFinger {
    void standAt(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
    }
    // The wait of 50 ms belongs to the time spent at the piano, so the totals expected of the
    // timer have to include it.
    void open() {
        standAt(4372);
        tap(640, 600);
        EXPECT_TRUE(isOpen());
        wait(50);
    }
    static bool isTrue(BoolFlag flag) { return tarnvel.flags->isTrue(flag); }
};

TEST_F(PianoTest, ShowsASongByItsLamps) {
    standAt(4387);
    tap(385, 590);
    EXPECT_TRUE(isTrue(songButtonPushed));
    EXPECT_TRUE(game->pianoOrangeLight);
    EXPECT_TRUE(tarnvel.frame->hideInterfaces);
    wait(550);
    EXPECT_FALSE(game->pianoOrangeLight);
    tap(385, 590);  // it plays already
    // Together with the 550 ms before, this reaches 6450 ms, just before the last lamp goes out at
    // about 6500; the next 100 ms lead just past it. If the second tap had started the song again,
    // it would still be playing then.
    wait(6500 - 550 - 50);
    EXPECT_TRUE(game->pianoRedLight) << "the last of eleven notes";
    EXPECT_TRUE(isScreenUpToDate());
    wait(100);
    EXPECT_FALSE(game->pianoRedLight);
    EXPECT_TRUE(isScreenUpToDate());
    EXPECT_FALSE(game->isPianoRunning);
    EXPECT_FALSE(tarnvel.frame->hideInterfaces);

    tap(385, 590);
    wait(100);
    tarnvel.restart->gameRestart();
    EXPECT_FALSE(game->isPianoRunning);
    EXPECT_FALSE(tarnvel.frame->hideInterfaces);
    // Waits past the moments at which the interrupted song would have lit further lamps, to show
    // that the restart cancelled them.
    wait(2000);
    EXPECT_FALSE(game->pianoOrangeLight);
}

TEST_F(PianoTest, OpensItsRoofInSixRounds) {
    open();
    strike(pianoSongs[0]);  // in vain: nobody has listened to the song yet
    EXPECT_TRUE(isOpen());
    tap(1125, 625);
    wait(500);
    EXPECT_FALSE(isOpen());
    // The time of a visit made before listening to the song is not counted.
    EXPECT_EQ(tarnvel.flags->number(timerPianoCompletion), 0);

    tarnvel.flags->set(songButtonPushed, true);
    for (int round = 1; round <= lastPianoRound; ++round) {
        open();
        wait(1000);
        const bool isLast = round == lastPianoRound;
        // Plays only a part: three notes, or in the last round one song out of five. Had these
        // notes been kept, the complete playing on the next visit would begin in the wrong place.
        strike(isLast ? pianoSongs[0] : pianoSongs[static_cast<size_t>(round - 1)].substr(0, 3));
        tap(1125, 625);  // leaves halfway, which is forgotten
        wait(500);
        EXPECT_FALSE(isOpen());
        open();
        if (isLast) {
            for (std::string_view song : pianoSongs) strike(song);
        } else {
            strike(pianoSongs[static_cast<size_t>(round - 1)]);
        }
        wait(500);
        EXPECT_FALSE(isOpen());
        EXPECT_EQ(tarnvel.flags->number(pianoRoofMoved), round);
        // The round moves on after the last one too, so it ends one above lastPianoRound.
        EXPECT_EQ(tarnvel.flags->number(pianoPuzzleCurrentRound), round + 1);
        EXPECT_EQ(isTrue(pianoPuzzleComplete), isLast);
    }
    EXPECT_TRUE(isTrue(pianoAllLightsOn));
    EXPECT_TRUE(isTrue(round5Complete));
    // Six times one second, and 50 ms for each visit but the one that solved it.
    EXPECT_NEAR(tarnvel.flags->number(timerPianoCompletion), 6000 + 11 * 50, 100);
}

TEST_F(PianoTest, TakesTheNextFingerBeforeTheLastOneIsUp) {
    tarnvel.flags->set(songButtonPushed, true);
    open();
    FingerId finger = 1;
    for (char note : pianoSongs[0]) {
        touch(TouchPhase::began, place(note).x, place(note).y, ++finger);
        wait(30);
        // Lifts the finger before the current one, 30 ms after the new one came down, so two
        // fingers overlap from the second note on. It goes up at 0, 0, away from the keys, which
        // must not matter.
        touch(TouchPhase::ended, 0, 0, finger - 1);
        wait(90);
    }
    EXPECT_EQ(tarnvel.flags->number(pianoRoofMoved), 1);
}

struct Achievements : services::GameServices {
    // Puts itself in place of the real service for as long as it lives, so it has to exist before
    // initGameCenter is called.
    Achievements() { services::replacements().googleGameServices = this; }
    ~Achievements() override { services::replacements().googleGameServices = nullptr; }
    void initialise(std::function<void(const services::GameServicesEvent&)> listener) override {
        listener({"init"});
    }
    void signIn(bool) override {}
    void signOut() override {}
    bool isConnected() override { return true; }
    void unlockAchievement(const std::string& id) override { unlocked = id; }
    void showAchievements() override {}
    std::string unlocked;
};

TEST_F(PianoTest, PraisesWhoeverNeedsNoMoreThanTenMinutes) {
    Achievements achievements;
    tarnvel.online->initGameCenter();
    tarnvel.flags->set(songButtonPushed, true);
    // The slow run comes first because unlocked is never cleared: it must still be empty after
    // that run.
    for (bool isQuick : {false, true}) {
        tarnvel.flags->set(pianoPuzzleComplete, false);
        tarnvel.flags->set(pianoPuzzleCurrentRound, lastPianoRound);
        tarnvel.flags->set(timerPianoCompletion, 540000);
        open();
        // Nine minutes are on the timer already. With the 50 ms of open(), the quick run comes to
        // 540000 + 50 + 59000 = 599050 ms, below the 600000 of ten minutes, and the slow one to
        // 601050, above it.
        wait(isQuick ? 59000 : 61000);
        for (std::string_view song : pianoSongs) strike(song);
        wait(500);
        EXPECT_TRUE(isTrue(pianoPuzzleComplete));
        EXPECT_EQ(achievements.unlocked, isQuick ? "velmarch_achievement_06" : "");
    }
}

TEST_F(PianoTest, LeavesAndComesBack) {
    leavesAndComesBack([] { game->puzzlePiano(); }, {1125, 625});
}

}  // namespace
