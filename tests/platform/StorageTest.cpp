/*
 * Runs the storage functions against real files in a fresh temporary folder, then the database on
 * top of them. The fixture's TemporaryHome creates the folder and calls start() before a test body
 * runs, so documents, caches and resources already lead there. DatabaseTest adds an open database
 * holding one row, door = shut, and the transaction tests read that row back to see whether a
 * change was kept. Trouble is provoked by guard objects that last for one block, by a second
 * connection, or by a forked process that holds a lock.
 */
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>

#include "platform/DiskTrouble.h"
#include "platform/TemporaryHome.h"
#include "platform/storage/Database.h"
#include "platform/storage/Files.h"

namespace fs = std::filesystem;
using namespace storage;

namespace {

class StorageTest : public testing::Test {
  protected:
    TemporaryHome temporaryHome;
    // Must stay below temporaryHome: members are initialised in the order of their declaration,
    // and this one copies the finished path.
    const fs::path home = temporaryHome.path;
};

TEST_F(StorageTest, NoNameLeavesItsDirectory) {
    ASSERT_TRUE(write("secret", documents, "s"));
    const fs::path outside = home / "player/documents/secret";
    fs::create_symlink(outside, home / "player/caches/link");
    fs::create_directory_symlink(home / "player/documents", home / "player/caches/folder");
    // Covers climbing out with "..", an absolute path, a link to a file, a link to a directory and
    // an embedded zero. The length 3 matters for the last: without it the string would end at the
    // zero and be the harmless name "x".
    for (const std::string& name :
         {std::string("../documents/secret"), std::string("a/../../documents/secret"),
          outside.string(), std::string("link"), std::string("folder/secret"),
          std::string("x\0y", 3)}) {
        SCOPED_TRACE(name);
        EXPECT_EQ(pathOf(name, caches), "");
        EXPECT_FALSE(exists(name, caches));
        EXPECT_FALSE(read(name, caches));
        EXPECT_FALSE(write(name, caches, "changed"));
        EXPECT_FALSE(rename(name, "taken", caches));
        EXPECT_FALSE(remove(name, caches));
        EXPECT_FALSE(removeAll(name, caches));
        EXPECT_FALSE(makeDirectory(name, caches));
        EXPECT_FALSE(Database().open(name, caches));
    }
    // The refused calls must not have reached the file through one of the links either.
    EXPECT_EQ(read("secret", documents), "s");
    // ".." as such is allowed as long as the result stays inside: "a/.." cancels out and "." is
    // dropped, which leaves "b". No directory "a" has to exist for that.
    EXPECT_EQ(pathOf("a/.././b", caches), home / "player/caches/b");
    EXPECT_FALSE(removeAll("", documents)) << "a forgotten name must not delete everything";
    EXPECT_FALSE(write("new", resources, "")) << "packaged files are read only";
}

TEST_F(StorageTest, FilesAndDirectoriesComeAndGo) {
    // The explicit length keeps the zero in the middle: 3 + 1 + 3 letters and zero, then \r, \n
    // and \xff make 10 bytes. They must come back unaltered, so neither line ends nor invalid
    // UTF-8 may be converted.
    const std::string content("one\0two\r\n\xff", 10);
    EXPECT_FALSE(write("a/b/file", documents, content)) << "its directory is missing";
    ASSERT_TRUE(makeDirectory("a/b", documents));
    ASSERT_TRUE(write("a/b/file", documents, content));
    ASSERT_TRUE(write("a/b/empty", documents, ""));
    EXPECT_EQ(read("a/b/file", documents), content);
    EXPECT_EQ(read("a/b/empty", documents), "");
    // No value means failure, which keeps a directory apart from the empty file above, whose
    // content is "".
    EXPECT_EQ(read("a/b", documents), std::nullopt);
    EXPECT_FALSE(exists("a/b/file", caches));
    ASSERT_TRUE(rename("a/b/file", "a/z", documents));
    EXPECT_EQ(list("a", documents), (std::vector<std::string>{"b", "z"}));
    // remove() takes no directory that still has entries, here b and z; removeAll() below takes
    // the whole tree.
    EXPECT_EQ(remove("a", documents).error, "Directory not empty");
    EXPECT_EQ(remove("none", documents).error, "No such file or directory");
    ASSERT_TRUE(removeAll("a", documents));
    EXPECT_TRUE(list("", documents).empty());
}

TEST_F(StorageTest, FullDiskLeavesTheOldFile) {
    ASSERT_TRUE(write("save", documents, "old"));
    {
        // 5000 bytes cannot fit under a limit of 1000, so the write fails on its way. The guard's
        // block ends before the checks, which then see what the failure left behind.
        const FullDisk full(1000);
        EXPECT_NE(write("save", documents, std::string(5000, 'x')).error, "");
    }
    EXPECT_EQ(read("save", documents), "old");
    // Counts the directory's entries: 1 is "save" itself, so a second one would be a leftover of
    // the failed write.
    EXPECT_EQ(std::distance(fs::directory_iterator(home / "player/documents"), {}), 1)
        << "something half-written is left";
}

TEST_F(StorageTest, TellsAFullDiskFromOneThatMayNotBeWritten) {
    ASSERT_TRUE(write("save", documents, "old"));
    {
        const FullDisk full(0);
        EXPECT_FALSE(isReadOnly("save", documents));
        EXPECT_FALSE(isReadOnly("none/yet/save", documents));
    }
    // "" makes the documents directory read-only, "save" just the file. Both stop a write to
    // "save", but "none/yet/save" needs new directories inside documents, so only the first stands
    // in its way. That is what !*place says: true for the empty string.
    for (const char* place : {"", "save"}) {
        const ReadOnly obstacle({pathOf(place, documents)});
        EXPECT_TRUE(isReadOnly("save", documents)) << place;
        EXPECT_EQ(isReadOnly("none/yet/save", documents), !*place) << place;
    }
}

TEST_F(StorageTest, AStartClearsWhatKilledWritesHaveLeft) {
    const fs::path old = home / "player/documents/folder/.new-abcdef";
    const fs::path fresh = home / "player/documents/.new-ghijkl";
    ASSERT_TRUE(makeDirectory("folder", documents));
    ASSERT_TRUE(write("folder/file", documents, "kept"));
    std::ofstream(old) << "half";
    std::ofstream(fresh) << "another copy is writing it";
    // Both names have the same form, so age alone tells them apart: the one set back by an hour
    // goes, the recent one may belong to a running write. The old one lies in a subfolder, so the
    // clearing has to go down into folders.
    fs::last_write_time(old, fs::last_write_time(fresh) - std::chrono::hours(1));
    start(home / "packaged", home / "player");
    EXPECT_FALSE(fs::exists(old));
    EXPECT_TRUE(fs::exists(fresh));
    EXPECT_EQ(read("folder/file", documents), "kept");
}

TEST_F(StorageTest, ADirectoryIsHeldByOneProgramUntilItEnds) {
    int gate[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, gate), 0);
    const pid_t program = fork();
    if (program == 0) {
        char isHeld = lock(documents) ? 'y' : 'n';
        // Reports the result of lock(), waits for a byte, announces the closing and reports again.
        // The read overwrites isHeld, but the parent sends back the 'y' it received, so the second
        // report is 'y' too.
        while (::write(gate[1], &isHeld, 1) == 1 && ::read(gate[1], &isHeld, 1) == 1)
            announceClosing();
        // Ends the child here, so that it neither goes on with the parent's test nor runs the exit
        // handlers it inherited.
        _exit(1);
    }
    char isHeld = 0;
    for (const bool isEnding : {false, true}) {
        // The first round writes nothing and only awaits the first report. The second wakes the
        // child, and its answer proves that announceClosing() has returned before isClosing() is
        // asked.
        ASSERT_TRUE(!isEnding || ::write(gate[0], &isHeld, 1) == 1);
        ASSERT_EQ(::read(gate[0], &isHeld, 1), 1);
        EXPECT_EQ(isHeld, 'y');
        EXPECT_EQ(isClosing(documents), isEnding);
        const Result refused = lock(documents);
        EXPECT_TRUE(!refused && refused.kind == Result::busy);
    }
    kill(program, SIGKILL);
    // kill() does not wait for the end. Without this line the child could still hold the directory
    // when lock() is tried.
    waitpid(program, nullptr, 0);
    EXPECT_TRUE(lock(documents));
}

class DatabaseTest : public StorageTest {
  protected:
    void SetUp() override {
        ASSERT_TRUE(database.open("game.db", documents));
        ASSERT_TRUE(database.execute("CREATE TABLE flags (key TEXT PRIMARY KEY, value TEXT)"));
        ASSERT_TRUE(set("door", "shut"));
    }

    // The key is the primary key, so REPLACE overwrites a row that has it already instead of
    // failing.
    Result set(const std::string& key, const Value& value) {
        return database.prepare("REPLACE INTO flags VALUES (:key, :value)")
            .bind(":key", key)
            .bind(":value", value)
            .run();
    }

    // Without a matching row the callback does not run and the result is a default Value, the same
    // as for a stored Value().
    Value get(const std::string& key) {
        Value found;
        EXPECT_TRUE(database.prepare("SELECT value FROM flags WHERE key = :key")
                        .bind(":key", key)
                        .run([&found](const std::vector<Value>& row) { found = row.at(0); }));
        return found;
    }

    // Belongs to the derived class, so it is destroyed before temporaryHome deletes the folder its
    // file is in.
    Database database;
};

TEST_F(DatabaseTest, KeepsAnyTextUnderAnyKey) {
    const std::string nasty = "'); DROP TABLE flags; --";
    // The text serves as key and value at once. Binding keeps its quote from ending the statement,
    // and the intact "door" row shows that the table survived.
    for (const Value& value : {Value(nasty), Value(""), Value("Тьма"), Value()}) {
        ASSERT_TRUE(set(nasty, value));
        EXPECT_EQ(get(nasty), value);
    }
    EXPECT_EQ(get("door"), "shut");
}

TEST_F(DatabaseTest, TransactionIsAllOrNothing) {
    // An error returned by the callback undoes its changes and comes out of transaction() as it
    // is.
    EXPECT_EQ(database
                  .transaction([this] {
                      EXPECT_TRUE(set("door", "open"));
                      return Result{"changed my mind"};
                  })
                  .error,
              "changed my mind");
    EXPECT_EQ(get("door"), "shut");

    // An exception undoes the changes as well and then travels on to the caller.
    EXPECT_THROW(database.transaction([this]() -> Result {
        EXPECT_TRUE(set("door", "open"));
        throw std::runtime_error("script error");
    }),
                 std::runtime_error);
    EXPECT_EQ(get("door"), "shut");

    {
        // The limit is the file's present size, so the 20000 characters find no room to grow into.
        // The change to "door", which succeeded before, has to go with them.
        const FullDisk full(fs::file_size(pathOf("game.db", documents)));
        EXPECT_FALSE(database.transaction([this] {
            EXPECT_TRUE(set("door", "open"));
            return set("note", std::string(20000, 'x'));
        }));
    }
    EXPECT_EQ(get("door"), "shut");

    // A nested transaction is refused, and does the outer one no harm.
    EXPECT_TRUE(database.transaction([this] {
        EXPECT_TRUE(set("door", "open"));
        EXPECT_FALSE(database.transaction([] { return Result{}; }));
        return Result{};
    }));
    EXPECT_EQ(get("door"), "open");
}

TEST_F(DatabaseTest, TellsThatAnotherProgramHoldsTheFile) {
    Database other;
    ASSERT_TRUE(other.open("game.db", documents));
    // With the file held exclusively the transaction cannot even begin, so its callback must not
    // run. Closing the other connection lets go of the file.
    ASSERT_TRUE(other.execute("BEGIN EXCLUSIVE"));
    bool worked = false;
    EXPECT_EQ(database
                  .transaction([&worked] {
                      worked = true;
                      return Result{};
                  })
                  .error,
              "database is locked");
    EXPECT_FALSE(worked);
    other.close();
    EXPECT_TRUE(set("door", "open"));
}

TEST_F(DatabaseTest, MisuseIsAnAnswerAndNoCrash) {
    EXPECT_FALSE(database.execute("CREATE NONSENSE"));
    EXPECT_FALSE(database.prepare("SELECT nothing FROM nowhere"));
    EXPECT_FALSE(database.prepare("SELECT nothing FROM nowhere").bind(":key", "a").run());
    EXPECT_FALSE(database.prepare("SELECT :a").bind(":b", "1").run());
    // Outlives the connection it was made from. Its result is ignored: running it merely must not
    // crash.
    Statement early = database.prepare("SELECT value FROM flags");
    database.close();
    early.run();
    EXPECT_FALSE(database.execute("SELECT 1"));
    EXPECT_FALSE(database.prepare("SELECT 1").run());
    EXPECT_FALSE(database.transaction([] { return Result{}; }));
}

TEST_F(DatabaseTest, OpensAgainHundredsOfTimes) {
    for (int i = 0; i < 1500; ++i) {  // more files than a process may have open
        // Still alive while open() replaces the connection, so a forgotten statement must not keep
        // the old file open.
        const Statement forgotten = database.prepare("SELECT * FROM flags");
        ASSERT_TRUE(database.open("game.db", documents)) << i;
        ASSERT_TRUE(get("door")) << i;
    }
}

}  // namespace
