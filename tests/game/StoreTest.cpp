// The saved game: what it keeps, and that nothing loses it.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <memory>
#include <random>
#include <set>
#include <sstream>
#include <thread>

#include "ProjectFolder.h"
#include "game/DiskCalls.h"
#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Restart.h"
#include "main/core/SavedValue.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/views/CurrentRoom.h"
#include "main/views/Rule.h"
#include "platform/DiskTrouble.h"
#include "platform/input/Keys.h"
#include "platform/storage/Database.h"
#include "platform/time/Events.h"
#include "platform/widgets/Dialogs.h"

using storage::documents;

namespace {

// The tests take this as the size of a database page, which is SQLite's usual one. Offsets below
// it lie in the first page, where SQLite keeps its header, so damage that starts here leaves a
// file that still looks like a database.
constexpr size_t page = 4096;

// The helpers look at the saved file from outside, through a connection of their own. What they
// find has reached the database; it isn't what the game still holds in memory.
class StoreTest : public GameTest {
  protected:
    using Rows = std::map<std::string, std::string>;  // "value, type" by key

    static std::string path() { return storage::pathOf(Store::fileName, documents); }

    // Opens the file anew for each call, so it sees committed rows alone. A failure to open or
    // read fails the test but still returns a map, perhaps an empty one. A row of introWallOpen
    // comes out as "true, 3".
    static Rows rows(const std::string& file = Store::fileName) {
        Rows found;
        storage::Database database;
        EXPECT_TRUE(database.open(file, documents));
        EXPECT_TRUE(database.prepare("SELECT flagKey, flagValue, flagType FROM flags")
                        .run([&](const std::vector<storage::Value>& row) {
                            // Just the value may be NULL. Key and type are dereferenced without a
                            // check.
                            found[*row[0]] = row[1].value_or("NULL") + ", " + *row[2];
                        }));
        return found;
    }

    // The search goes on one character after the last match, so overlapping matches count: "aa" is
    // found twice in "aaa".
    static size_t count(const std::string& part, const std::string& text) {
        size_t times = 0;
        for (size_t at = text.find(part); at != std::string::npos; at = text.find(part, at + 1)) {
            ++times;
        }
        return times;
    }
    static size_t reports() {
        return count("\n====EPIC ERROR", tarnvel.reports->debugMessagesLong);
    }

    // Saves a game with some progress, at view 4004.
    static void playAWhile() {
        // The view and the wall are the two marks that expectTheOldGame looks for. saveNow writes
        // them at once, so a test needn't wait for a frame.
        tarnvel.flags->set(flag::_view, 4004);
        tarnvel.flags->set(flag::introWallOpen, true);
        tarnvel.db->saveNow();
    }
    // Takes away what a lost game could be recovered from, so that a test shows what becomes of
    // the main file alone.
    static void removeSpares() {
        for (const char* end : {".spare", ".spare2"}) {
            storage::remove(Store::fileName + std::string(end), documents);
        }
    }
    // The counterpart of playAWhile. A new game begins at view 5614 with the wall closed, so both
    // checks fail if the game has started over.
    void expectTheOldGame() {
        expectView(4004);
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::introWallOpen));
    }
};

TEST_F(StoreTest, ANewStartFindsTheSameStateInAFileOfWhatChanged) {
    wait(17);
    EXPECT_EQ(rows(), (Rows{{"_savedGameVersion", "4, 2"}, {"_selectedLanguage", "en, 1"}}))
        << "chosen at the first start";
    Flags& flags = *tarnvel.flags;
    flags.set(flag::introWallOpen, true);
    flags.set(flag::_firstLoadOfGameSoNoNews, false);
    flags.set(flag::_view, 4004);
    flags.set(flag::_newsLastDisplayDate, 1766448000123.5);
    // A quote, the end of a statement, a comment sign, Cyrillic letters and a line break. The text
    // comes back unchanged only if it never becomes part of the SQL and nothing trims or recodes
    // it.
    flags.set(flag::_weatherCurrentConditions, "'); DROP TABLE flags; -- Тьма\n");
    // An empty value is a value to be saved, too. Its row holds NULL with type 1, and the restart
    // must read it back as empty instead of falling back to the start value.
    flags.setValue(flag::_serverConfigStringData, {});
    // Back at its start value, the flag must leave no row: thirdKick is missing from the rows
    // expected below.
    flags.set(flag::thirdKick, true);
    flags.set(flag::thirdKick, false);
    // One item is dropped and one kept. Both get a row for found, but presentInInventory is saved
    // for the dropped plunger alone, because a kept item is at its start value there.
    tarnvel.items->itemPickUp({item::plunger, item::crowbar});
    tarnvel.items->itemEquipedSet(item::crowbar);
    tarnvel.items->itemDrop(item::plunger);
    tarnvel.items->itemEquipedSet(item::crowbar);
    tarnvel.db->saveNow();
    EXPECT_EQ(rows(), (Rows{{"_savedGameVersion", "4, 2"},
                            {"_selectedLanguage", "en, 1"},
                            {"introWallOpen", "true, 3"},
                            {"seenInventory", "true, 3"},
                            {"_firstLoadOfGameSoNoNews", "false, 3"},
                            {"_view", "4004, 2"},
                            {"_newsLastDisplayDate", "1766448000123.5, 2"},
                            {"_weatherCurrentConditions", "'); DROP TABLE flags; -- Тьма\n, 1"},
                            {"_serverConfigStringData", "NULL, 1"},
                            {"_handHolding", "crowbar, 1"},
                            {"item.plunger.found", "true, 3"},
                            {"item.plunger.presentInInventory", "false, 3"},
                            {"item.crowbar.found", "true, 3"}}));

    restartProgram();
    for (const FlagInfo& info : Flags::all()) {
        // A flag must differ from its start value exactly if it has a row. This goes through all
        // flags, so it notices a row that wasn't read back as well as a change that nobody saved.
        const bool changed = rows().count(info.name) != 0;
        EXPECT_EQ(tarnvel.flags->value(info.id) != info.start, changed) << info.name;
    }
    expectView(4004);
    EXPECT_EQ(tarnvel.flags->number(flag::_newsLastDisplayDate), 1766448000123.5);
    EXPECT_EQ(tarnvel.flags->text(flag::_weatherCurrentConditions),
              "'); DROP TABLE flags; -- Тьма\n");
    EXPECT_EQ(tarnvel.flags->value(flag::_serverConfigStringData), FlagValue());
    EXPECT_EQ(tarnvel.items->itemEquipedGet(), item::crowbar);
    const Item& dropped = (*tarnvel.items)[item::plunger];
    EXPECT_TRUE(dropped.found && !dropped.presentInInventory);
}

TEST_F(StoreTest, WhatARuleDoesLaterIsSavedWhole) {
    using namespace rule;
    const std::string dropped = "item.dormKey.presentInInventory", opened = "dormsRoom3Unlocked";
    // Static, so that the lambdas below can reach it without a capture.
    static Rows half;
    tarnvel.items->itemPickUp(item::dormKey);
    tarnvel.db->saveNow();
    // The rule drops the key, looks at the file, and then unlocks the room. So half is what a
    // program killed between the two steps would leave behind. The key's loss may only get there
    // together with the open room.
    tarnvel.room->runLater(100, [] {
        run(keep(
            {drop(item::dormKey), call([] { half = rows(); }), set(flag::dormsRoom3Unlocked)}));
    });
    wait(200);
    EXPECT_FALSE(half.contains(dropped)) << "a kill now costs the key";
    EXPECT_TRUE(rows().contains(dropped) && rows().contains(opened));
}

TEST_F(StoreTest, WhatATapDoesIsSavedRightAfterItsPicture) {
    const auto isSaved = [] { return rows().contains("introWallOpen"); };
    // Starts as true, so that the test also fails if the listener is never called.
    bool isSavedBefore = true;
    application::post([] {
        tarnvel.flags->set(flag::introWallOpen, true);
        tarnvel.frame->displayImages();
    });
    // Looks at the file while the frame is being announced. The change must not be there yet, but
    // it must be once frame() has returned.
    Events::listen(Events::frame, [&](const Event&) { isSavedBefore = isSaved(); });
    application::frame();
    EXPECT_FALSE(isSavedBefore);
    EXPECT_TRUE(isSaved());
}

TEST_F(StoreTest, WhoLeavesRightAfterATapHasItSaved) {
    tarnvel.flags->set(flag::introWallOpen, true);
    tarnvel.frame->displayImages();
    // No frame passes between the change and the suspension, so suspending has to save by itself.
    // The same goes for stop() below.
    application::suspend();
    EXPECT_EQ(rows()["introWallOpen"], "true, 3");
    application::resume();
    tarnvel.flags->set(flag::thirdKick, true);
    tarnvel.frame->displayImages();
    stop();
    EXPECT_EQ(rows()["thirdKick"], "true, 3");
}

TEST_F(StoreTest, ASaveThatChangedNothingWritesNothing) {
    playAWhile();
    // Takes the content of every file listed in the folder, so a write to the log or to a spare
    // file counts as well as one to the game itself.
    auto content = [] {
        std::map<std::string, std::optional<std::string>> files;
        for (const std::string& name : storage::list("", documents)) {
            files[name] = storage::read(name, documents);
        }
        return files;
    };
    const auto before = content();
    // Two changes that cancel each other out. The flag ends where the file already has it, so
    // there is nothing to save although set() was called.
    tarnvel.flags->set(flag::introWallOpen, false);
    tarnvel.flags->set(flag::introWallOpen, true);
    tarnvel.db->saveNow();
    EXPECT_TRUE(content() == before);
    // The counterproof: a real change does show in content(). Without it, the equality above could
    // hold because content() notices nothing.
    tarnvel.flags->set(flag::thirdKick, true);
    tarnvel.db->saveNow();
    EXPECT_FALSE(content() == before);
}

TEST_F(StoreTest, AValueThatDoesNotFitIsReportedAndTheDefaultHolds) {
    // A row put into the file by hand, the value that the flag must have after the next start, and
    // whether the log must name the key.
    struct Case {
        const char* key;
        storage::Value value;
        int type;
        FlagId flag;
        FlagValue expected;
        bool isReported;
    };
    // Type 1 is text, 2 a number and 3 a truth value. "TRUE" isn't "true" and counts as false
    // without a report, while "4004 " with its space is no number, so _view stays at 5614. "1.5e3"
    // is one and gives 1500. The last two rows belong to no flag; _gameMuted is there to have
    // something to compare.
    const Case cases[] = {
        {"introWallOpen", "TRUE", 3, flag::introWallOpen, false, false},
        {"thirdKick", "true", 4, flag::thirdKick, false, true},
        {"isNewGame", {}, 3, flag::isNewGame, true, true},
        {"_view", "4004 ", 2, flag::_view, 5614.0, true},
        {"_lastView", "4004", 1, flag::_lastView, 5614.0, true},
        {"_newsLastDisplayDate", "1.5e3", 2, flag::_newsLastDisplayDate, 1500.0, false},
        {"flagOfAnotherVersion", "x", 7, flag::_gameMuted, false, false},
        {"item.plunger.found", "5", 2, flag::_gameMuted, false, true},
    };
    wait(17);  // until the start is saved
    storage::Database database;
    ASSERT_TRUE(database.open(Store::fileName, documents));
    for (const Case& each : cases) {
        ASSERT_TRUE(database.prepare("INSERT INTO flags VALUES (:key, :value, :type, '1', 'x')")
                        .bind(":key", each.key)
                        .bind(":value", each.value)
                        .bind(":type", static_cast<int64_t>(each.type))
                        .run());
    }
    database.close();
    restartProgram();
    const std::string& log = tarnvel.reports->debugMessagesLong;
    for (const Case& each : cases) {
        EXPECT_EQ(tarnvel.flags->value(each.flag), each.expected) << each.key;
        // Compares a number with a truth value, so a key that must be reported has to be in the
        // log exactly once, and the others not at all.
        EXPECT_EQ(count(std::string(" k:") + each.key, log), each.isReported) << each.key;
    }
    EXPECT_FALSE((*tarnvel.items)[item::plunger].found);
    // A key that the game doesn't know is ignored, but it stays in the file, also after the start
    // has been saved.
    EXPECT_EQ(rows().count("flagOfAnotherVersion"), 1u);
}

// While it lives, the saved game can't be written, and with some obstacles not even read.
using Obstacle = std::shared_ptr<void>;

// The transaction stays open as long as the connection lives, so letting go of the Obstacle gives
// up the lock. BEGIN IMMEDIATE keeps out other writers but not readers. In exclusive locking mode,
// BEGIN EXCLUSIVE keeps out readers, too.
Obstacle lockedByAnotherProgram(const char* lock) {
    auto other = std::make_shared<storage::Database>();
    EXPECT_TRUE(other->open(Store::fileName, documents));
    EXPECT_TRUE(other->execute(lock));
    return other;
}
Obstacle fullDisk() { return std::make_shared<FullDisk>(1000); }
// Lists the files when it is called, so one that is made later isn't covered. The folder itself
// keeps its rights.
Obstacle readOnlyFiles() {
    return std::make_shared<ReadOnly>(filesIn(storage::pathOf("", documents)));
}
// The right to write to a folder governs making, renaming and removing files in it. The files that
// are already there keep their own rights.
Obstacle readOnlyFolder() {
    return std::make_shared<ReadOnly>(
        std::vector<std::filesystem::path>{storage::pathOf("", documents)});
}

TEST_F(StoreTest, WhatHasAnotherNameTodayIsFoundByTheOneThatWasSaved) {
    Store::formerNames = {{"wallIsOpen", "gapInWall"},  // renamed twice
                          {"gapInWall", "introWallOpen"},
                          {"viewBefore", "_lastView"}};
    wait(17);  // until the start is saved
    // The present name gets 4004, and the former one gets 4005 below. With both in the file, the
    // present name must win.
    tarnvel.flags->set(flag::_lastView, 4004);
    tarnvel.db->saveNow();
    {
        storage::Database database;
        ASSERT_TRUE(database.open(Store::fileName, documents));
        ASSERT_TRUE(
            database.execute("INSERT INTO flags VALUES ('wallIsOpen', 'true', 3, '1', 'x'), "
                             "('viewBefore', '4005', 2, '1', 'x')"));
    }
    restartProgram();
    EXPECT_TRUE(tarnvel.flags->isTrue(flag::introWallOpen));
    EXPECT_EQ(tarnvel.flags->number(flag::_lastView), 4004) << "saved later, by its new name";
    // The list belongs to Store and not to this test's game, so the invented names would otherwise
    // still be there for later tests.
    Store::formerNames.clear();
}

// Each line of the list ends with a checksum of its name. So the test notices a new name even if
// somebody has replaced it everywhere, the list included.
TEST(SavedNamesTest, NoNameInSavedGamesIsLost) {
    const std::string list = "tests/game/SavedNames.txt";
    // A line is the name, the type and the lowest 16 bits of the digest as four hex digits. The
    // digest is taken of an empty value, so that the sum depends on the name and type and not on
    // what a flag holds.
    const auto lineOf = [](const std::string& name, int type) {
        char sum[sizeof "ffff"];
        std::snprintf(sum, sizeof sum, "%04x",
                      static_cast<unsigned>(SavedValue{{}, type}.digest(name) & 0xffff));
        return name + ' ' + std::to_string(type) + ' ' + sum;
    };
    // What the list has, and what the game would save today. The test compares both ways: each
    // known line must still lead to something, and each new name must be listed.
    std::set<std::string> known, now;
    std::ifstream file(projectFolder + ('/' + list));
    for (std::string line; std::getline(file, line);) {
        if (!line.starts_with('#')) known.insert(line);
    }
    auto add = [&](const std::string& name, const FlagValue& value) {
        now.insert(lineOf(name, SavedValue::of(value).type));
    };
    for (const FlagInfo& flag : Flags::all()) add(flag.name, flag.start);
    // Items have no entries among the flags, so their keys are put together here, as in
    // "item.plunger.found". The false stands just for the type, a truth value.
    for (const Item& item : Items()) {
        add(std::string("item.") + item.key + ".found", false);
        add(std::string("item.") + item.key + ".presentInInventory", false);
    }
    for (const std::string& line : known) {
        std::istringstream words(line);
        std::string name;
        int type = 0;
        words >> name >> type;
        // Must come before the loop, which may replace the name. The sum belongs to the name as it
        // is listed.
        const bool isAsItWas = line == lineOf(name, type);
        // One pass follows several renamings, but only if they are listed from old to new:
        // "wallIsOpen" becomes "gapInWall" at the first pair and "introWallOpen" at the next. In
        // the opposite order it would stop halfway.
        for (const auto& [former, next] : Store::formerNames) {
            if (name == former) name = next;
        }
        EXPECT_TRUE(isAsItWas && now.contains(lineOf(name, type)))
            << "Players have saved what " << list << " lists as \"" << line << "\", by the name "
            << "that this sum belongs to. If it has another name now, note both in "
            << "OldSaves.cpp, and put the line back. If nothing needs it anymore, take it out.";
    }
    for (const std::string& line : now)
        EXPECT_TRUE(known.contains(line))
            << "New in saved games. Add it to " << list << ": " << line;
}

TEST_F(StoreTest, ASaveThatFailsIsToldOnceAndMadeUpFor) {
    for (bool isLocked : {true, false}) {
        SCOPED_TRACE(isLocked ? "locked" : "full disk");
        playAWhile();
        const size_t reportsBefore = reports();
        {
            // Lives to the end of the block. Both saves in it fail, each with a change of its own,
            // and yet there may be just one report.
            const Obstacle obstacle =
                isLocked ? lockedByAnotherProgram("BEGIN IMMEDIATE") : fullDisk();
            tarnvel.flags->set(flag::thirdKick, true);
            tarnvel.db->saveNow();
            tarnvel.flags->set(flag::_lastView, 3999);
            tarnvel.db->saveNow();
            EXPECT_EQ(reports(), reportsBefore + 1);
        }
        // With the obstacle gone, one save must bring both changes: thirdKick from the first
        // failure and the last view from the second.
        tarnvel.db->saveNow();
        restartProgram();
        expectTheOldGame();
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::thirdKick));
        EXPECT_EQ(tarnvel.views->viewGetLast(), 3999);
        // The second round needs thirdKick to be unset again, or its first save would have nothing
        // to fail at.
        tarnvel.restart->resetGame();
    }
}

TEST_F(StoreTest, ASmallDiskTakesAnyNumberOfSaves) {
    playAWhile();
    const size_t reportsBefore = reports();
    const FullDisk small(150000);
    // Each round changes a value, so there are 300 real saves. None may fail, so the space they
    // take must not keep growing with their number.
    for (int i = 0; i < 300; ++i) {
        tarnvel.flags->set(flag::_newsLastDisplayDate, i);
        tarnvel.db->saveNow();
    }
    EXPECT_EQ(reports(), reportsBefore);
}

TEST_F(StoreTest, AFileThatIsGoneDuringPlayIsWrittenAnew) {
    for (const std::string& gone : {path(), storage::pathOf("", documents)}) {
        playAWhile();
        // First the file goes, then its whole folder. Nothing has changed since the last save, so
        // saveNow would have no reason to write. It must notice that the file is gone, and then
        // write the whole game instead of the changes.
        std::filesystem::rename(gone, gone + "-gone");
        tarnvel.db->saveNow();
        restartProgram();
        expectTheOldGame();
    }
}

TEST_F(StoreTest, AFailedSaveIsTriedAgainWithoutATapAndThePlayerIsToldWhenItLasts) {
    playAWhile();
    {
        const Obstacle obstacle = fullDisk();
        tarnvel.flags->set(flag::thirdKick, true);
        tarnvel.db->saveNow();
        dialogs::forgetAlerts();  // the report that only developers see
        // The alert must come between 1500 and 3500 after the failure (1500 + 2000). In the 60000
        // that follow, it must not come a second time.
        wait(1500);
        EXPECT_FALSE(dialogs::isAlertOpen()) << "it may pass";
        wait(2000);
        EXPECT_TRUE(dialogs::isAlertOpen());
        dialogs::forgetAlerts();
        wait(60000);
        EXPECT_FALSE(dialogs::isAlertOpen()) << "told again";
    }
    // Nobody calls saveNow here. The game must try again by itself and succeed within this time.
    wait(1000);
    EXPECT_EQ(rows()["thirdKick"], "true, 3");
}

TEST_F(StoreTest, WhoQuitsIsToldWhatIsntSaved) {
    // Presses the back key and takes the second text on the overlay, which is the question. With
    // fewer than two texts, at() throws, and the test fails rather than reading beyond the end.
    const auto question = [] {
        dialogs::forgetAlerts();
        input::key({"back", false});
        std::vector<stage::Object> texts;
        addTexts(stage::overlay(), texts);
        return texts.at(1).text();
    };
    playAWhile();
    const std::string usual = tarnvel.texts->messageGet(559);
    {
        const Obstacle obstacle = fullDisk();
        tarnvel.flags->set(flag::thirdKick, true);
        tarnvel.db->saveNow();
        EXPECT_TRUE(question().starts_with(usual + "\n\nNothing has been saved since "));
    }
    // No save is asked for after the obstacle has gone. The question must find out for itself that
    // the warning no longer applies.
    EXPECT_EQ(question(), usual) << "there is room again";
}

// A scene brings the second half of a step, so that step isn't saved before the scene ends.
// Everything else is, as soon as there is room.
TEST_F(StoreTest, AFullDiskIsToldDuringAndAfterAScene) {
    // Asks right after an attempt to save, so the answer is about what is unsaved now and not
    // about an earlier failure.
    const auto isTold = [] {
        tarnvel.db->saveNow();
        return !tarnvel.db->isSaved();
    };
    playAWhile();
    SharedSwitch::Hold scene;
    {
        const Obstacle obstacle = fullDisk();
        tarnvel.flags->set(flag::thirdKick, true);
        EXPECT_TRUE(isTold());
        // The scene lasts as long as this hold, here until reset(). Of the three changes,
        // thirdKick is made before the first scene, playerOutOfCubbie in it, and plungerFound in a
        // second one that is still running when there is room again.
        scene = tarnvel.db->isMidStep.hold();
        tarnvel.flags->set(flag::playerOutOfCubbie, true);
        EXPECT_TRUE(isTold()) << "in the scene";
        scene.reset();
        EXPECT_TRUE(isTold()) << "after it";
        scene = tarnvel.db->isMidStep.hold();
        tarnvel.flags->set(flag::plungerFound, true);
    }
    // In the middle of the second scene, everything from before it must reach the file. The open
    // step doesn't count as unsaved, so isSaved() is true although plungerFound isn't in the file.
    EXPECT_FALSE(isTold());
    EXPECT_EQ(rows()["playerOutOfCubbie"], "true, 3");
    EXPECT_NE(rows()["plungerFound"], "true, 3") << "half a step";
}

TEST_F(StoreTest, NoOldGameComesBackAfterARestartOnAFullDisk) {
    playAWhile();
    SharedSwitch::Hold scene;
    {
        const Obstacle obstacle = fullDisk();
        tarnvel.restart->resetGame();
        tarnvel.db->saveNow();
        scene = tarnvel.db->isMidStep.hold();
        tarnvel.flags->set(flag::thirdKick, true);
        tarnvel.db->saveNow();
        EXPECT_FALSE(tarnvel.db->isSaved());
    }
    // The file must now get the state between the reset and the scene. The old game is gone, and
    // the step that has just begun isn't there yet.
    tarnvel.db->saveNow();
    EXPECT_TRUE(tarnvel.db->isSaved());
    EXPECT_NE(rows()["introWallOpen"], "true, 3");
    EXPECT_NE(rows()["thirdKick"], "true, 3") << "half a step";
}

TEST_F(StoreTest, ASaveIsForcedToTheDisk) {
    // Counts the calls that force data to the disk. Data that is merely written can still be lost
    // when the power fails.
    const int before = disk::syncs();
    playAWhile();
    EXPECT_GT(disk::syncs(), before);
}

// As on some network disks.
TEST_F(StoreTest, AHomeWithoutLocksKeepsAGame) {
    for (const int error : {ENOLCK, EOPNOTSUPP}) {
        SCOPED_TRACE(error);
        playAWhile();
        stop();
        {
            // First a game that was made with locks is opened without them. Then the folder is
            // removed, and a new game has to be made without locks from the start.
            const disk::WithoutLocks obstacle(error);
            start();
            expectTheOldGame();
            tarnvel.flags->set(flag::thirdKick, true);
            restartProgram();
            EXPECT_TRUE(tarnvel.flags->isTrue(flag::thirdKick));
            stop();
            std::filesystem::remove_all(storage::pathOf("", documents));
            start();
            playAWhile();
            restartProgram();
            expectTheOldGame();
        }
    }
}

TEST_F(StoreTest, AGameMayLieElsewhereByALink) {
    const std::filesystem::path elsewhere = home.path / "synchronized game";
    playAWhile();
    stop();
    // With a spare file left, the game could come back even if nobody followed the link, and the
    // test would prove nothing.
    removeSpares();
    std::filesystem::rename(path(), elsewhere);
    std::filesystem::create_symlink(elsewhere, path());
    start();
    expectTheOldGame();
    tarnvel.flags->set(flag::thirdKick, true);
    restartProgram();
    EXPECT_TRUE(tarnvel.flags->isTrue(flag::thirdKick));
    // Putting a new file in place by its name would replace the link and leave the real game
    // behind it out of date.
    EXPECT_TRUE(std::filesystem::is_symlink(path()));
    // Forgetting must remove the file that the link leads to. Taking away the link would leave the
    // player's data where it is.
    tarnvel.db->forget();
    EXPECT_FALSE(std::filesystem::exists(elsewhere));
}

TEST_F(StoreTest, AGameThatCanOnlyBeReadAfterTheStartIsComeBackTo) {
    playAWhile();
    stop();
    {
        const Obstacle obstacle =
            lockedByAnotherProgram("PRAGMA locking_mode=EXCLUSIVE; BEGIN EXCLUSIVE");
        start();
        // The lock keeps out readers, too, so the start has nothing to go on and begins a new
        // game. What is played there is only for the time being.
        expectView(5614);
        tarnvel.flags->set(flag::thirdKick, true);
        tarnvel.db->saveNow();
    }
    // Time for the game to find by itself that the file can be read again. It then returns to the
    // old game and drops thirdKick, which belongs to the other one.
    wait(1100);
    expectTheOldGame();
    EXPECT_FALSE(tarnvel.flags->isTrue(flag::thirdKick)) << "two games are mixed";
    tarnvel.flags->set(flag::cubbieOpen, true);
    tarnvel.db->saveNow();
    restartProgram();
    expectTheOldGame();
    EXPECT_TRUE(tarnvel.flags->isTrue(flag::cubbieOpen));
}

TEST_F(StoreTest, CopiesThatStartTogetherOnANewHomeAllSave) {
    stop();
    for (int round = 0; round < 10; ++round) {
        std::filesystem::remove_all(storage::pathOf("", documents));
        // A starting gate. Each copy waits in read(), which returns once no process has the
        // writing end open. So each copy must close its own end first, and the parent opens the
        // gate for all three by closing the last.
        int gate[2];
        ASSERT_EQ(pipe(gate), 0);
        std::vector<pid_t> copies;
        for (int i = 0; i < 3; ++i) {
            copies.push_back(fork());
            if (copies.back() != 0) continue;
            House house(Build::developerBuild());
            close(gate[1]);
            char opened;
            read(gate[0], &opened, 1);  // waits until the other end is closed
            tarnvel.db->gameLoad();
            const bool isLoaded = reports() == 0;
            playAWhile();
            // _exit runs no destructors, so the copy leaves the file as a killed program would. A
            // crash gives a status other than 0, too, so the check below covers both.
            _exit(isLoaded ? 0 : 1);
        }
        close(gate[0]);
        close(gate[1]);
        for (const pid_t copy : copies) {
            int status = 0;
            waitpid(copy, &status, 0);
            EXPECT_EQ(status, 0) << "round " << round;
        }
        EXPECT_EQ(rows()["_view"], "4004, 2");
    }
}

TEST_F(StoreTest, AStartThatCannotWriteLeavesTheOldGameAlone) {
    struct Case {
        const char* name;
        std::function<Obstacle()> begin;
        // True if the old game can't even be read under this obstacle, so that there is nothing to
        // expect before the reset.
        bool hidesTheGame;
    };
    const Case cases[] = {
        {"locked",
         [] { return lockedByAnotherProgram("PRAGMA locking_mode=EXCLUSIVE; BEGIN EXCLUSIVE"); },
         true},
        {"read-only", readOnlyFiles, false},
        {"read-only folder", readOnlyFolder, false},
        {"full disk", fullDisk, false},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        playAWhile();
        stop();
        {
            const Obstacle obstacle = each.begin();
            start();
            if (!each.hidesTheGame) expectTheOldGame();
            // If the reset got through to the file, the old game would be lost. As nothing can be
            // written, the next start must find the old game whole.
            tarnvel.restart->resetGame();
            stop();
        }
        start();
        expectTheOldGame();
    }
}

// Its last saves are only in the log beside the file.
TEST_F(StoreTest, AKilledGameIsReadWhereNothingCanBeWritten) {
    namespace fs = std::filesystem;
    playAWhile();
    const fs::path place = storage::pathOf("", documents), killed = home.path / "killed";
    // Copied while the game still runs, which is how a kill would leave the files. An orderly stop
    // moves the log into the main file, and then there would be nothing to test.
    fs::copy(place, killed);
    ASSERT_GT(fs::file_size(killed / (std::string(Store::fileName) + "-wal")), 0u);
    stop();
    fs::remove_all(place);
    fs::rename(killed, place);
    {
        std::vector<fs::path> all{home.path};
        for (const auto& entry : fs::recursive_directory_iterator(home.path)) all.push_back(entry);
        const ReadOnly obstacle(all);
        start();
        expectTheOldGame();
        stop();
    }
    // Now the files can be written again. The start that could only read them must have left the
    // log as useful as it was.
    start();
    expectTheOldGame();
}

TEST_F(StoreTest, ADamagedFileIsPutAsideAndPlayGoesOn) {
    struct Case {
        const char* name;
        std::function<std::string(std::string)> damage;
    };
    // The first has nothing of a database. The second keeps one page of 4096 bytes, whose header
    // speaks of more. The third keeps the 100 bytes of SQLite's header and loses what follows in
    // that page.
    const Case cases[] = {
        {"no database", [](const std::string&) { return std::string(5000, 'x'); }},
        {"cut short", [](const std::string& file) { return file.substr(0, 4096); }},
        {"a bad first page",
         [](std::string file) { return file.replace(100, 3000, std::string(3000, '\xaa')); }},
    };
    int number = 0;
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        playAWhile();
        stop();
        removeSpares();
        const std::string damaged = each.damage(*storage::read(Store::fileName, documents));
        ASSERT_TRUE(storage::write(Store::fileName, documents, damaged));
        start({}, false);
        expectView(5614);
        wait(100);
        EXPECT_TRUE(dialogs::isAlertOpen()) << "the player isn't told";
        // The number goes up with each case, .broken1 to .broken3, so a damaged file never takes
        // the place of an earlier one. It must also keep its bytes exactly as they were.
        const std::string aside =
            std::string(Store::fileName) + ".broken" + std::to_string(++number);
        EXPECT_TRUE(storage::read(aside, documents) == damaged);
        playAWhile();
        restartProgram();
        expectTheOldGame();
    }
}

TEST_F(StoreTest, ALostGameGoesOnFromItsSpareFile) {
    struct Case {
        const char* name;
        std::function<Obstacle()> damage;
    };
    // Makes a damage that replaces the game with this content. The closure holds a copy, because
    // it is called long after the argument is gone. The result is an empty Obstacle, as there is
    // nothing to undo.
    const auto write = [](const std::string& content) {
        return [=] {
            EXPECT_TRUE(storage::write(Store::fileName, documents, content));
            return Obstacle();
        };
    };
    const Case cases[] = {
        {"no database", write(std::string(5000, 'x'))},
        {"empty", write("")},
        {"gone",
         [] {
             std::filesystem::remove(path());
             return Obstacle();
         }},
        {"a folder",
         [] {
             std::filesystem::remove(path());
             std::filesystem::create_directory(path());
             return Obstacle();
         }},
        {"a pipe",
         [] {
             std::filesystem::remove(path());
             mkfifo(path().c_str(), 0666);
             return Obstacle();
         }},
        {"without the right to read it",
         [] {
             return std::make_shared<WithoutPermissions>(std::vector<std::filesystem::path>{path()},
                                                         std::filesystem::perms::all);
         }},
        {"a broken first sector", [] { return std::make_shared<disk::BrokenSector>(path()); }},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        playAWhile();
        const auto rights = std::filesystem::status(path()).permissions();
        stop();
        Obstacle obstacle = each.damage();
        // The first start recovers the game from the spare file and tells the player. The second
        // must find it in order and say nothing. The file must have its former rights both times.
        for (const bool isFirst : {true, false}) {
            start({}, false);
            expectTheOldGame();
            EXPECT_EQ(std::filesystem::status(path()).permissions(), rights);
            wait(100);
            EXPECT_EQ(dialogs::isAlertOpen(), isFirst);
            stop();
        }
        obstacle.reset();
        start();
        tarnvel.restart->resetGame();
        stop();
        // The same damage, but after the player has restarted on purpose. Now the spare file must
        // not bring back the game that was given up.
        obstacle = each.damage();
        start({}, false);
        expectView(5614);
        obstacle.reset();
        tarnvel.restart->resetGame();
    }
}

TEST_F(StoreTest, APipeBesideTheGameHoldsNobodyUp) {
    for (const char* part : {"-journal", "-wal", "-shm"}) {
        SCOPED_TRACE(part);
        playAWhile();
        stop();
        // Opening a pipe waits until somebody opens its other end, and SQLite looks for files by
        // these names beside the database, so a start could hang here. mkfifo fails if the name is
        // taken, so this also checks that the stop has left no such file.
        ASSERT_EQ(mkfifo((path() + part).c_str(), 0666), 0);
        start();
        expectTheOldGame();
        EXPECT_FALSE(dialogs::isAlertOpen());
        tarnvel.flags->set(flag::thirdKick, true);
        tarnvel.db->saveNow();
        EXPECT_TRUE(tarnvel.db->isSaved());
        tarnvel.restart->resetGame();
    }
}

// The program that recovers a broken game is killed, or finds the disk full, at one call that
// changes the disk: at the first, then at the second, and so on to its end.
TEST_F(StoreTest, NoTroubleWhileAGameIsRecoveredLosesIt) {
    namespace fs = std::filesystem;
    const fs::path folder = storage::pathOf("", documents), broken = home.path / "broken";
    playAWhile();
    stop();
    ASSERT_TRUE(storage::write(Store::fileName, documents, std::string(5000, 'x')));
    fs::rename(folder, broken);
    const House house(Build::developerBuild());
    // The exit codes of the child. The loop below goes on until a child is untroubled, which means
    // that it came to its end before the chosen call.
    enum End { untroubled, troubled, lost };
    const auto recover = [&](disk::Trouble trouble, int calls) {
        fs::remove_all(folder);
        fs::copy(broken, folder);
        const pid_t program = fork();
        if (program == 0) {
            disk::troubleAfter(calls, trouble);
            {
                Store store;
                store.gameLoad();
                if (!tarnvel.flags->isTrue(flag::introWallOpen)) _exit(lost);
                tarnvel.flags->set(flag::thirdKick, true);
                store.saveNow();
            }
            _exit(disk::isTroubled() ? troubled : untroubled);
        }
        int status = 0;
        waitpid(program, &status, 0);
        // A killed child has no exit code and counts as troubled, so the loop goes on to the next
        // call.
        return WIFEXITED(status) ? WEXITSTATUS(status) : troubled;
    };
    for (const disk::Trouble trouble : {disk::Trouble::killed, disk::Trouble::full}) {
        int end = troubled;
        for (int calls = 0; end != untroubled; ++calls) {
            SCOPED_TRACE(calls);
            end = recover(trouble, calls);
            EXPECT_NE(end, lost);
            SaveFile::Rows found;
            // Read by this process, which has no trouble. Whatever happened to the child, the old
            // game must be readable from what it left.
            EXPECT_TRUE(SaveFile().read(found));
            EXPECT_EQ(found["introWallOpen"].text, "true");
        }
    }
}

// The disk fails for a moment, at each read of a start in turn. The last saves are only in the log.
TEST_F(StoreTest, AReadThatFailsOnceCostsNothing) {
    namespace fs = std::filesystem;
    playAWhile();
    // The restart puts the game so far into the main file. Then thirdKick is saved and the folder
    // copied before the stop, so thirdKick is in the log alone, and a start that leaves out the
    // log is found out.
    restartProgram();
    tarnvel.flags->set(flag::thirdKick, true);
    tarnvel.db->saveNow();
    const fs::path folder = storage::pathOf("", documents), killed = home.path / "killed";
    fs::copy(folder, killed);
    stop();
    const House house(Build::developerBuild());
    bool hasFailed = true;
    for (int reads = 0; hasFailed; ++reads) {
        SCOPED_TRACE(reads);
        fs::remove_all(folder);
        fs::copy(killed, folder);
        // All rounds share these flags. Without this, thirdKick would still be set from the round
        // before, and the check would pass even if nothing was read.
        tarnvel.flags->reset();
        disk::failReadAfter(reads);
        {
            Store store;
            store.gameLoad();
        }
        // The loop ends with the first start that needs no more than this many reads, because then
        // each read has had its turn.
        hasFailed = disk::hasReadFailed();
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::thirdKick));
        // One failed read must not be taken for damage, or a good file would be put aside.
        EXPECT_FALSE(storage::exists(Store::fileName + std::string(".broken1"), documents));
    }
}

// At each call in turn that changes the disk, the program is killed, or finds the disk full.
TEST_F(StoreTest, ADamagedGameStaysUntilTheNewOneIsThere) {
    namespace fs = std::filesystem;
    const fs::path folder = storage::pathOf("", documents);
    playAWhile();
    stop();
    const std::string good = *storage::read(Store::fileName, documents);
    for (const disk::Trouble trouble : {disk::Trouble::killed, disk::Trouble::full}) {
        int status = 1;
        for (int calls = 0; status != 0; ++calls) {
            SCOPED_TRACE(calls);
            fs::remove_all(folder);
            fs::create_directory(folder);
            ASSERT_TRUE(storage::write(Store::fileName, documents, good));
            const pid_t program = fork();
            if (program == 0) {
                const House house(Build::developerBuild());
                tarnvel.db->gameLoad();
                removeSpares();
                storage::Database other;  // makes the game read the file again
                other.open(Store::fileName, documents);
                other.execute("CREATE TABLE another (name)");
                // Starts at the second page, so the file still opens as a database. Opening it
                // with ios::in keeps the stream from emptying it first.
                std::ofstream(path(), std::ios::in | std::ios::binary).seekp(page)
                    << std::string(60000, '\xaa');
                disk::troubleAfter(calls, trouble);
                tarnvel.flags->set(flag::thirdKick, true);
                tarnvel.db->saveNow();
                // Gives 1 if there was trouble and 0 if not. A kill makes the status other than 0,
                // too, so the loop ends after the first child that gets through all its calls.
                _exit(disk::isTroubled());
            }
            waitpid(program, &status, 0);
            // The folder began with the game alone, and the child removed the spares before the
            // damage. Wherever it was cut off, the file or a new spare must be there.
            EXPECT_TRUE(storage::exists(Store::fileName, documents) ||
                        storage::exists(Store::fileName + std::string(".spare"), documents));
        }
    }
}

TEST_F(StoreTest, AKilledAndBrokenGameGoesBackByAFewSaves) {
    stop();
    const pid_t program = fork();
    if (program == 0) {
        House house(Build::developerBuild());
        tarnvel.db->gameLoad();
        for (int save = 1; save <= 105; ++save) {
            tarnvel.flags->set(flag::_newsLastDisplayDate, save);
            playAWhile();
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        _exit(0);
    }
    waitpid(program, nullptr, 0);
    // Breaks the game and its first spare file, which leaves .spare2. That one is older, so some
    // saves are lost, but at most 105 - 50 = 55 of them.
    for (const char* end : {"", ".spare"}) {
        ASSERT_TRUE(storage::write(Store::fileName + std::string(end), documents, "broken"));
    }
    start();
    expectTheOldGame();
    EXPECT_GE(tarnvel.flags->number(flag::_newsLastDisplayDate), 50) << "90 on an idle disk";
}

TEST_F(StoreTest, WhoAsksToBeForgottenIsToldWhenItIsTrue) {
    const auto play = [] {
        tarnvel.flags->set(flag::_hasUserAlreadyOpttedIn, true);
        playAWhile();
    };
    play();
    restartProgram();  // by now there is a spare file
    {
        // Removing a file is a change to its folder, so nothing can be forgotten as long as this
        // lives. Until then the player must hear nothing; the alert comes after the obstacle has
        // gone.
        const Obstacle obstacle = readOnlyFolder();
        tarnvel.restart->forgetMe();
        wait(17);
        dialogs::forgetAlerts();  // the report that only developers see
        wait(2900);
        EXPECT_FALSE(dialogs::isAlertOpen());
    }
    wait(3000);
    EXPECT_TRUE(dialogs::isAlertOpen());
    play();
    {
        // Here the game ends right after the request, on a full disk. The next start must still
        // find neither the progress nor the flag.
        const Obstacle obstacle = fullDisk();
        tarnvel.restart->forgetMe();
        stop();
    }
    start();
    expectView(5614);
    EXPECT_FALSE(tarnvel.flags->isTrue(flag::_hasUserAlreadyOpttedIn));
}

TEST_F(StoreTest, AnEndThatIsCutOffCostsNothing) {
    // The first cut leaves an incomplete last page, the others take off one or two whole ones.
    // Each time, the file is shorter than its header says.
    for (const size_t cut : {size_t{100}, page, 2 * page}) {
        SCOPED_TRACE(cut);
        playAWhile();
        stop();
        const std::string good = *storage::read(Store::fileName, documents);
        ASSERT_TRUE(storage::write(Store::fileName, documents, good.substr(0, good.size() - cut)));
        start();
        expectTheOldGame();
        tarnvel.flags->set(flag::_lastView, 3999);
        restartProgram();
        EXPECT_EQ(tarnvel.views->viewGetLast(), 3999);
    }
}

// With the digest, and without it, as in some older saved games.
TEST_F(StoreTest, AFileThatIsCutAnywhereIsReadWholeOrNotAtAll) {
    // Fills the table with more than 200 rows, so that it takes several pages and a cut can
    // separate one part of the rows from another.
    for (const FlagInfo& flag : Flags::all()) {
        if (std::holds_alternative<bool>(flag.start)) tarnvel.flags->setValue(flag.id, true);
    }
    playAWhile();
    stop();
    const House house(Build::developerBuild());  // takes the reports
    // Makes the folder anew each time, so that no log and no spare file can supply what the cut
    // has taken away.
    const auto readAlone = [](const std::string& content) {
        std::filesystem::remove_all(storage::pathOf("", documents));
        std::filesystem::create_directory(storage::pathOf("", documents));
        EXPECT_TRUE(storage::write(Store::fileName, documents, content));
        SaveFile::Rows found;
        SaveFile().read(found);
        return found;
    };
    for (const char* sql : {"", "DROP TABLE whole"}) {
        storage::Database database;
        ASSERT_TRUE(database.open(Store::fileName, documents));
        database.execute(sql);
        database.close();
        const std::string good = *storage::read(Store::fileName, documents);
        const SaveFile::Rows all = readAlone(good);
        ASSERT_GT(all.size(), 200u);
        // A page of 4096 bytes isn't a multiple of 333 (12 * 333 = 3996), so the cuts fall at
        // changing places within the pages.
        for (size_t size = 0; size < good.size(); size += 333) {
            const SaveFile::Rows found = readAlone(good.substr(0, size));
            // Nothing is a proper answer, since the game can then turn to a spare file. A part of
            // the rows would pass for a game that was never played.
            EXPECT_TRUE(found.empty() || found == all) << found.size() << " rows of " << size;
        }
        // The last cut is still in place of the game, and the next round has to open a whole file
        // to change it.
        readAlone(good);
    }
}

// Except in the first page, which says what the others are.
TEST_F(StoreTest, AChangedByteCostsNothing) {
    for (BoolFlag each : {flag::thirdKick, flag::cubbieOpen, flag::introComplete}) {
        tarnvel.flags->set(each, true);
    }
    playAWhile();
    stop();
    const std::string good = *storage::read(Store::fileName, documents);
    ASSERT_GE(good.size(), 4 * page);
    std::minstd_rand random(1);
    std::vector<size_t> places;
    // Aims at the saved values themselves, where a changed byte is least likely to upset SQLite.
    // The 30 random places add the rest of the file, always behind the first page.
    for (size_t at = good.find("true"); at != std::string::npos; at = good.find("true", at + 1)) {
        if (at > page) places.push_back(at);
    }
    ASSERT_FALSE(places.empty());
    for (int i = 0; i < 30; ++i) places.push_back(page + random() % (good.size() - page));
    for (const size_t place : places) {
        std::string damaged = good;
        // Flips one of the eight bits. With the lowest one, the "t" of a "true" becomes a "u". The
        // fixed seed makes a failure come back in the next run.
        damaged[place] = static_cast<char>(damaged[place] ^ (1 << random() % 8));
        ASSERT_TRUE(storage::write(Store::fileName, documents, damaged));
        start();
        SCOPED_TRACE(place);
        expectTheOldGame();
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::cubbieOpen));
        tarnvel.flags->set(flag::_lastView, 3999);
        restartProgram();
        EXPECT_EQ(tarnvel.views->viewGetLast(), 3999);
        stop();
    }
}

// Another release of the game, or somebody with a database editor.
TEST_F(StoreTest, WhatAnotherProgramWritesHolds) {
    // The first changes a value while the game's triggers are in place, so they can follow the
    // change. The second removes the table whole with its triggers and brings a different trigger
    // by a name that the game uses as well.
    for (const char* sql :
         {"UPDATE flags SET flagValue = '3999' WHERE flagKey = '_view'",
          "DROP TABLE whole; DROP TRIGGER inserted; DROP TRIGGER updated; DROP TRIGGER deleted;"
          "CREATE TABLE copies (flagKey TEXT PRIMARY KEY, flagValue TEXT);"
          "CREATE TRIGGER updated AFTER UPDATE ON flags BEGIN "
          "DELETE FROM copies WHERE flagKey = NEW.flagKey; END"}) {
        playAWhile();
        stop();
        storage::Database database;
        ASSERT_TRUE(database.open(Store::fileName, documents));
        ASSERT_TRUE(database.execute(sql));
        database.close();
        start();
        expectView(sql[0] == 'U' ? 3999 : 4004);
        tarnvel.flags->set(flag::thirdKick, true);
        restartProgram();
        EXPECT_TRUE(tarnvel.flags->isTrue(flag::thirdKick));
        EXPECT_EQ(reports(), 0u);
    }
}

TEST_F(StoreTest, DamageWhileTheGameRunsCostsNothing) {
    playAWhile();
    restartProgram();
    std::fstream file(path(), std::ios::in | std::ios::out | std::ios::binary);
    file.seekp(4096);
    file << std::string(60000, '\xaa');
    file.close();
    // Set after the damage, so no spare file can have it. It must come from what the running game
    // holds in memory.
    tarnvel.flags->set(flag::thirdKick, true);
    tarnvel.db->saveNow();
    restartProgram();
    expectTheOldGame();
    EXPECT_TRUE(tarnvel.flags->isTrue(flag::thirdKick));
}

// SQLite doesn't notice such damage. The check that precedes each new spare file does, also when
// the game ends.
TEST_F(StoreTest, HiddenDamageWhileTheGameRunsCostsNothing) {
    // With one save, the game ends soon after the damage, and the check at the end must find it.
    // With 30 saves, 30 ms apart, there is time for a new spare file, and so for a check, during
    // play.
    for (const int saves : {1, 30}) {
        playAWhile();
        restartProgram(Build{});  // as players have it: it reports the damage to the server
        storage::Database other;
        ASSERT_TRUE(other.open(Store::fileName, documents));
        ASSERT_TRUE(
            other.execute("DROP TRIGGER updated; UPDATE flags SET flagValue = 'false' "
                          "WHERE flagKey = 'introWallOpen'"));
        other.close();
        for (int save = 1; save <= saves; ++save) {
            tarnvel.flags->set(flag::_newsLastDisplayDate, save);
            tarnvel.db->saveNow();
            std::this_thread::sleep_for(std::chrono::milliseconds(saves));
        }
        if (saves > 1) {
            // The running game must have mended the file itself by now, not just be able to
            // recover at the next start.
            EXPECT_EQ(rows()["introWallOpen"], "true, 3");
        }
        restartProgram();
        expectTheOldGame();
        EXPECT_EQ(tarnvel.flags->number(flag::_newsLastDisplayDate), saves);
    }
}

TEST_F(StoreTest, TwoRunningCopiesNeverMixTheirGames) {
    playAWhile();
    // Shares the flags with the running game but has its own knowledge of what the file holds, as
    // a second program would.
    Store otherCopy;
    otherCopy.gameLoad();
    tarnvel.flags->set(flag::cubbieOpen, true);
    otherCopy.saveNow();

    // For this copy nothing has changed: its last save had no cubbieOpen either. If it wrote its
    // own differences alone, the other copy's true would stay in the file, and the two games would
    // be mixed.
    tarnvel.flags->set(flag::cubbieOpen, false);  // as this copy has had it all along
    tarnvel.flags->set(flag::_lastView, 3999);
    tarnvel.db->saveNow();
    restartProgram();
    expectTheOldGame();
    EXPECT_EQ(tarnvel.views->viewGetLast(), 3999);
    EXPECT_FALSE(tarnvel.flags->isSet(flag::cubbieOpen));
}

// A program that does nothing but save, and is killed again and again. A save's number decides all
// that it holds, so a mix of two can't pass for a whole one.
class KilledProgram : public testing::TestWithParam<int> {
  protected:
    static constexpr NumberFlag number = flag::_newsLastDisplayDate;  // a restart keeps it
    static constexpr int failed = -1;

    // Saves 0, 4, 8 and so on are restarts. Save 0 is also the state of an empty home, so the
    // first load needs no special case.
    static bool isNewGame(int save) { return save % 4 == 0; }

    // Save 6 has truth values at true, numbers at 6 and texts at "6"; save 7 has false, 7 and "7";
    // save 8 has the start values. What a restart leaves alone stays at its start value, apart
    // from the number itself.
    static FlagValue expected(const FlagInfo& info, int save) {
        if (info.id == number) return static_cast<double>(save);
        if (!info.resetsOnRestart || isNewGame(save)) return info.start;
        if (std::holds_alternative<bool>(info.start)) return save % 2 == 0;
        if (std::holds_alternative<double>(info.start)) return static_cast<double>(save);
        return std::to_string(save);
    }

    static void play(int save) {
        // Comes before the reset, which keeps this flag. So a new game has its number, too, and
        // load() can tell which one it is.
        tarnvel.flags->set(number, save);
        if (isNewGame(save)) return tarnvel.restart->resetGame();
        for (const FlagInfo& flag : Flags::all())
            tarnvel.flags->setValue(flag.id, expected(flag, save));
        (*tarnvel.items)[item::plunger].found = true;
    }

    // The number of the save that the file holds.
    static int load() {
        tarnvel.db->gameLoad();
        // The number is read first, since it decides what all the rest must be. A single value of
        // another save makes the result failed.
        const int save = static_cast<int>(tarnvel.flags->number(number));
        for (const FlagInfo& flag : Flags::all()) {
            if (tarnvel.flags->value(flag.id) != expected(flag, save)) return failed;
        }
        return (*tarnvel.items)[item::plunger].found == !isNewGame(save) ? save : failed;
    }

    // Reports the number of the save that it has loaded, then of each one that it has made.
    [[noreturn]] void run(int pipe) const {
        // The child would otherwise write its output into that of the test.
        dup2(open("/dev/null", O_WRONLY), STDOUT_FILENO);
        auto tell = [pipe](int save) {
            if (write(pipe, &save, sizeof save) != sizeof save) _exit(1);
        };
        if (!application::start({.output = application::Output::none,
                                 .audible = false,
                                 .resources = home.path / "packaged",
                                 .home = home.path})) {
            _exit(1);
        }
        // A new House after every three saves, so that a kill can also hit a game that is closing
        // or loading.
        for (;;) {
            House house(Build::developerBuild());
            int save = load();
            tell(save);
            for (int i = 0; i < 3; ++i) {
                play(++save);
                tarnvel.db->saveNow();
                tell(save);
            }
        }
    }

    // One home for all rounds of a test, so each program loads what the killed one before it has
    // left.
    TemporaryHome home;
};

TEST_P(KilledProgram, LeavesAWholeSaveTheLastOrTheOneBefore) {
    std::minstd_rand random(static_cast<unsigned>(GetParam()));
    std::uniform_int_distribution<int> saves(0, 5);
    std::uniform_int_distribution<useconds_t> microseconds(0, 5000);
    int told = 0;
    for (int round = 0; round < 30; ++round) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t program = fork();
        if (program == 0) run(ends[1]);
        // The child must have the only writing end. Otherwise read() would never come to an end
        // after the kill, and the last loop would hang.
        close(ends[1]);
        int save = failed;
        auto hear = [&] { return read(ends[0], &save, sizeof save) == sizeof save; };
        ASSERT_TRUE(hear());
        // One more than was told is right, too: the program was killed when the save was on the
        // disk but not yet reported.
        EXPECT_TRUE(save == told || save == told + 1)
            << "told of save " << told << ", found " << save << " in round " << round;
        told = save;
        for (int i = saves(random); i > 0 && hear(); --i) told = save;
        usleep(microseconds(random));
        kill(program, SIGKILL);
        // After this nobody writes to the home, and the pipe still holds what was told before the
        // kill. It must be read to its end, or the next round would compare with a save that is
        // too old.
        waitpid(program, nullptr, 0);
        while (hear()) told = save;
        ASSERT_NE(told, failed) << "half a save in round " << round;
        close(ends[0]);
    }
}
// Seeds 0 to 7 with 30 rounds each, 240 kills in all. The seed is the test's parameter, so a
// failure names the series to repeat.
INSTANTIATE_TEST_SUITE_P(Store, KilledProgram, testing::Range(0, 8));

}  // namespace
