// The whole story without a break: from a new game in the menu to the credits and back to the menu,
// by finger alone. Only codes and songs are used that were seen or heard on the way.
#include <algorithm>
#include <array>
#include <fstream>
#include <functional>
#include <sstream>

#include "StorySteps.h"
#include "config/Switches.h"
#include "game/Explorer.h"
#include "game/Reading.h"
#include "game/Shown.h"
#include "game/Solutions.h"
#include "kvoCustomCode/Puzzles/Piano.h"
#include "main/core/ItemList.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/interface/Checklist.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

using namespace flag;

namespace {

// The parameter is the value of censorVelmarch. With true, the tapped points also go to a
// StepWriter; with false, the diary of rooms is compared with the stored one at the end.
class WholeStoryTest : public Explorer, public testing::WithParamInterface<bool> {
  protected:
    WholeStoryTest() {
        restartProgram(Build{});
        tarnvel.switches->censorVelmarch = GetParam();
        if (GetParam()) steps_.emplace();
    }

    // Calls explore() until isOver holds, at most 3000 times, so a story that is stuck fails
    // instead of running forever. After an earlier failure it returns at once, which leaves only
    // the chapter that broke in the report. If explore() returns false the loop ends early, and
    // the last check decides whether the goal was reached.
    void play(const char* chapter, const std::function<bool()>& isOver) {
        if (HasFailure()) return;
        SCOPED_TRACE(chapter);
        for (int taps = 0; taps < 3000 && !isOver(); ++taps) {
            if (!explore()) break;
            // hasEnded can become true during explore(), through solve and watchTheEnd, so it is
            // read after that call. From then on the screen is no longer compared.
            if (!hasEnded) {
                EXPECT_TRUE(isScreenUpToDate()) << report();
            }
            noteOverlays();
        }
        EXPECT_TRUE(isOver()) << report();
    }
    void playUntil(int view) {
        play("the beginning", [=] { return tarnvel.views->viewGet() == view; });
    }
    // The flag is set as the player leaves the sanctuary for the next chapter.
    void play(const char* chapter, BoolFlag isComplete) {
        play(chapter, [=] { return tarnvel.flags->isSet(isComplete); });
    }

    // Notes where the player is, which overlays have begun or ceased to show anywhere in the house,
    // and which items were taken, with the place that was tapped.
    void noteOverlays() { noteOverlays(tarnvel.views->viewGet()); }
    // Writes one line for each change: the view, new overlays with +, vanished ones with -, then
    // the place and the items taken. If view 4653 showed 7 and 9 and now shows 9 and 12, the line
    // is "4653 +12 -7". Without a change nothing is written.
    void noteOverlays(int shownView) {
        // A set counts a picture once even if several rooms have it, and keeps the numbers sorted,
        // so that equal states give equal lines.
        std::set<int> shown;
        for (const auto& [id, room] : allRooms()) {
            for (const RoomData::Overlay& overlay : room.overlays) {
                if (!overlay.isSeenFromHere && rule::holds(overlay.condition))
                    shown.insert(overlay.picture);
            }
        }
        std::ostringstream taken;
        for (const Item& item : *tarnvel.items) {
            // The insertion succeeds only the first time, so an item is noted once although it
            // stays found.
            if (item.found && found_.insert(item.key).second) taken << " " << item.key;
        }
        // lastView_ holds the number after originalOf as well. Going between two views with the
        // same original therefore writes no line by itself.
        const int view = originalOf(shownView);
        if (view == lastView_ && shown == shown_ && taken.str().empty()) return;
        diary_ << view;
        for (const int picture : shown) {
            if (!shown_.contains(picture)) diary_ << " +" << picture;
        }
        for (const int picture : shown_) {
            if (!shown.contains(picture)) diary_ << " -" << picture;
        }
        // The place is the last point given to beforeTap, so that must run before the item is
        // noted.
        if (!taken.str().empty())
            diary_ << " at " << std::lround(tapped_.x) << " " << std::lround(tapped_.y)
                   << taken.str();
        diary_ << "\n";
        lastView_ = view;
        shown_ = shown;
    }

    // A scene shows its changes one by one, while nobody stands on the switch.
    void noteChangesOneByOne(const rule::Node& fade) {
        // Clears all changed flags, then notes the overview before each one is set and once more
        // after the last: three flags make four notes. Afterwards all of them are set, whatever
        // they were before.
        Flags& flags = *tarnvel.flags;
        const bool stands = flags.isSet(standingOnAtriumSwitch);
        flags.set(standingOnAtriumSwitch, false);
        for (const BoolFlag flag : fade.changed) flags.set(flag, false);
        for (const BoolFlag flag : fade.changed) {
            noteOverlays(fade.overview);
            flags.set(flag, true);
        }
        noteOverlays(fade.overview);
        // The story goes on after this, so the player's place on the switch must be as it was.
        flags.set(standingOnAtriumSwitch, stands);
    }

    // The states in which the workshop looks for seams follow from the diary.
    void expectKnownDiary() {
        // After a failure the diary breaks off somewhere and must not be offered as the new one.
        if (HasFailure()) return;
        std::ostringstream known;
        // If the file can't be opened, known stays empty, which differs from any written diary and
        // ends in the failure below.
        known << std::ifstream(projectFolder + std::string("/tools/pictures/rooms/Story.txt"))
                     .rdbuf();
        if (known.str() == diary_.str()) return;
        // Written before the failure is reported, since the message tells the reader to copy this
        // file.
        std::ofstream(projectFolder + std::string("/build/Story.txt")) << diary_.str();
        ADD_FAILURE() << "The story meets rooms in other states now: say cp build/Story.txt "
                         "tools/pictures/rooms/";
    }

    // Does what the tutorial's notes ask for, which lie over the view.
    void followTheNotesToThePlunger() {
        if (HasFailure()) return;
        go(300, 500, 4020);
        go(arrows().backView, 4655);
        tap(170, 670);  // the hints
        wait(600);
        EXPECT_TRUE(tarnvel.checklist->isChecklistShowing);
        tap(640, 20);
        wait(300);
        go(900, 400, 4653);
        // The loop in play() isn't running here, so the diary is kept by hand: once before the
        // plunger is taken, for the view, and once after, for the item.
        noteOverlays();
        // Sets tapped_ to 550 450, the place that the next note writes beside the plunger.
        beforeTap({550, 450});
        take(550, 450, item::plunger);
        noteOverlays();
        tap(20, 324);  // the drawer
        wait(400);
        tap(110, 100);
        wait(600);
        EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::plunger);
        tap(50, 670);  // the menu
        for (int step = 0; step < 3; ++step) tap(640, 110);
        wait(600);
        expectView(3953);
    }

    // What the tutorial asks for after the first elevator's panel.
    void openTheNotepadAgain() {
        if (HasFailure()) return;
        tap(290, 670);
        wait(1500);
        tap(311, 437);  // its cross
        wait(500);
        expectView(3934);
    }

    void beforeTap(stage::Point at) override {
        tapped_ = at;
        if (steps_) steps_->add(at.x, at.y);
    }

    // Songs and the ending have their own handling and return early. An overview scene is only
    // noted here and then goes on to solvePuzzle like the rest.
    void solve(const std::string& started) override {
        if (int action = 0; std::sscanf(started.c_str(), "overview %d", &action) == 1)
            noteChangesOneByOne(rule::node(rule::Action{action}));
        // The round is the last character alone: a name ending in 3 fills song 3.
        if (started.starts_with("PlaySequence")) return listen(started.back() - '0');
        if (started == "csCarouselEnding") return watchTheEnd();
        // These three may open more than once. Any other puzzle that opens a second time fails the
        // test, because it should have been solved at its first opening.
        const bool mayStayUnsolved =
            started == "puzzleBomb" || started == "puzzlePiano" || started == "puzzleRingCipher";
        if (started.starts_with("puzzle") && !mayStayUnsolved) {
            EXPECT_TRUE(solved_.insert(started).second) << started << " has opened again";
        }
        solvePuzzle(started);
        if (started == "puzzleRingCipher") {
            // Until all four rings have been read, the cipher is only tried and stays for a later
            // visit.
            const auto isKnown = [this](const char* ring) { return hasRead(ring); };
            if (std::ranges::all_of(std::array{"ring 1", "ring 2", "ring 3", "ring 4"}, isKnown))
                CipherRings::solve();
            CipherRings::tryIt();
        } else if (started == "puzzlePiano") {
            playWhatWasHeard();
        }
        wait(1000);
    }

    void watchTheEnd() {
        // Looks every 500 ms for up to 50 seconds, so a missing text fails the next check instead
        // of hanging the test.
        for (int i = 0; i < 100 && !written("Thanks for playing!"); ++i) wait(500);
        EXPECT_TRUE(written("Thanks for playing!"));
        wait(62000 + 4100);  // and the splash page
        hasEnded = true;
    }

    // The lamps have the colors of the keys.
    void listen(int round) {
        // Looks at the lamps every 20 ms and adds a letter only when they go from dark to lit.
        // Orange for three looks, dark, orange, dark, blue gives "CCD". This relies on a dark look
        // between two notes.
        constexpr std::pair<bool UnsavedResults::*, char> lamps[] = {
            {&Game::pianoOrangeLight, 'C'}, {&Game::pianoBlueLight, 'D'},
            {&Game::pianoYellowLight, 'E'}, {&Game::pianoGreenLight, 'F'},
            {&Game::pianoRedLight, 'G'},    {&Game::pianoTurquoiseLight, 'A'},
            {&Game::pianoPurpleLight, 'B'}};
        std::string& song = songs_[round];
        // A song that is heard again replaces what was noted before.
        song.clear();
        for (bool wasLit = false; game->isPianoRunning; wait(20)) {
            const auto lit =
                std::ranges::find_if(lamps, [](const auto& lamp) { return game->*lamp.first; });
            const bool isLit = lit != std::end(lamps);
            if (isLit && !wasLit) song += lit->second;
            wasLit = isLit;
        }
    }
    // The last round wants all songs.
    void playWhatWasHeard() {
        const int round = static_cast<int>(tarnvel.flags->number(pianoPuzzleCurrentRound));
        for (const auto& [number, song] : songs_) {
            // The map is sorted by round, so the last round gets the songs in the order of their
            // numbers. Any other round gets only its own, or none if it wasn't heard.
            if (number == round || round == lastPianoRound) PianoFinger::strike(song);
        }
        tap(1125, 625);
    }
    std::map<int, std::string> songs_;
    std::set<std::string> solved_;
    std::optional<story::StepWriter> steps_;  // only for the game as shipped
    std::ostringstream diary_;
    // No view has been noted yet and shown_ is empty, so the first line lists all overlays showing
    // at the start as new.
    int lastView_ = 0;
    std::set<int> shown_;
    std::set<std::string> found_;
    stage::Point tapped_;
};

// All chapters share one running game, and each begins where the one before ended, so their order
// can't be changed.
TEST_P(WholeStoryTest, LeadsFromTheMenuToTheCreditsByFingersAlone) {
    tap(written("Start"));
    playUntil(4655);
    followTheNotesToThePlunger();
    playUntil(5602);
    openTheNotepadAgain();
    play("the morgue", sanctuary1Complete);
    play("the dormitories", sanctuary2Complete);
    play("the operating rooms", sanctuary3Complete);
    play("the dining room", sanctuary4Complete);
    play("the three rooms and the nursery", sanctuary5Complete);
    play("the bomb and the hanged man", sanctuary6Complete);
    play("the piano room", sanctuary7Complete);
    play("the atrium", sanctuary8Complete);
    play("the carousel", [this] { return hasEnded; });
    EXPECT_TRUE(tarnvel.pauseMenu->isOpen());
    EXPECT_TRUE(written("Start"));
    // One stored diary serves the uncensored run only; the other run keeps a diary too but doesn't
    // compare it.
    if (!GetParam()) expectKnownDiary();
}

INSTANTIATE_TEST_SUITE_P(Played, WholeStoryTest, testing::Bool(), [](const auto& test) {
    return std::string(test.param ? "AsShipped" : "Uncensored");
});

}  // namespace
