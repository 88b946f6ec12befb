// No file is made again without a reason, and none is ever left half-made.
#include <gtest/gtest.h>
#include <sched.h>
#include <sys/mount.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <sstream>
#include <thread>

#include "ProjectFolder.h"
#include "Workshop.h"

namespace {

// Checks when makeAll makes a file anew, in which order it works, and what remains when the work
// breaks off. The tests share a folder that is emptied before and after each of them, so no result
// carries over. Some go through `made`, which runs a single job and reads the file back; others
// pass jobs whose callbacks count calls or record the order. Wishes must lie in the folder before
// makeAll runs. The test of the full disk works in child processes, because it changes what its
// process sees as the file system.
struct WorkshopTest : testing::Test {
    WorkshopTest() { std::filesystem::remove_all(folder); }
    ~WorkshopTest() override { std::filesystem::remove_all(folder); }

    // Makes one file, and returns what it then holds.
    std::string made(const std::string& inputs, uint64_t seen, bool isInterrupted = false) {
        // Writes in two parts, so that an interruption leaves a piece behind: "a door" breaks off
        // after "a d". The tests expect that this piece never shows up under the final name.
        auto make = [=](const std::string& file) {
            std::ofstream stream(file);
            stream << inputs.substr(0, 3);
            if (isInterrupted) throw std::runtime_error("interrupted");
            stream << inputs.substr(3);
        };
        makeAll({{"rooms/1.txt", "pictures/camera", inputs, make, [=] { return seen; }}}, folder,
                "");
        std::ostringstream content;
        // If the file doesn't exist, nothing is inserted and the result is "", the same as for an
        // empty file.
        content << std::ifstream(folder + "/rooms/1.txt").rdbuf();
        return content.str();
    }

    // The process id keeps test runs that overlap from deleting each other's files. As a member it
    // is initialized before the constructor's body uses it.
    const std::string folder = testing::TempDir() + "workshop-test-" + std::to_string(getpid());
};

TEST_F(WorkshopTest, AFileChangesWithWhatItShows) {
    EXPECT_EQ(made("a door", 1), "a door");
    // The inputs differ but `seen` is still 1, so the old text must stay. In the next call `seen`
    // becomes 2, and the file is replaced.
    EXPECT_EQ(made("a door in other words", 1), "a door") << "though it looks the same";
    EXPECT_EQ(made("a window", 2), "a window");
    std::filesystem::remove(folder + "/rooms/1.txt");
    EXPECT_EQ(made("a window", 2), "a window") << "though it was made before";
}

// Otherwise whoever changes one of them would go on seeing the old picture.
TEST_F(WorkshopTest, SourcesAreAllThatDecidesAPicture) {
    struct Case {
        const char *sources, *file;
    };
    const Case cases[] = {
        {"pictures/puzzles/WordSearch.cpp", "tools/pictures/interface/Canvas.cpp"},
        {"pictures/puzzles/WordSearch.cpp", "tools/pictures/scenery/Face.cpp"},  // by its prints
        {"pictures/puzzles/Lightbox.cpp", "tools/pictures/puzzles/Relief.cpp"},
        {"pictures/devices", "tools/pictures/camera/Noise.cpp"},
        {"pictures/particles", "tools/pictures/Picture.cpp"},
        {"pictures/puzzles/Gears.cpp", "src/kvoCustomCode/Puzzles/GearBoard.h"},
        {"pictures/scenes", "src/main/core/Flag.h"},  // by way of other headers
        {"sounds/Things.cpp", "tools/sounds/Wave.cpp"},
    };
    for (const Case& each : cases)
        EXPECT_TRUE(
            filesBehind(each.sources).contains(projectFolder + ('/' + std::string(each.file))))
            << each.sources << " draws with " << each.file;
}

TEST_F(WorkshopTest, InterruptedWorkIsDoneAgain) {
    EXPECT_EQ(made("a door", 1, true), "");
    EXPECT_EQ(made("a door", 1), "a door");
    // The finished file outlives a failed attempt to replace it. The attempt must not count as
    // done either, or the next call, with the same inputs, would keep "a door".
    EXPECT_EQ(made("a window", 2, true), "a door");
    EXPECT_EQ(made("a window", 2), "a window");
}

// As after a power cut: the notes say that the file is finished.
TEST_F(WorkshopTest, AnEmptyOrCutPictureIsDrawnAgain) {
    struct Case {
        const char* name;
        std::string whole;
    };
    const Case cases[] = {{"door.jpg", "\xff\xd8 a door \xff\xd9"},
                          {"door.png", "\x89PNG a door IEND\xae\x42\x60\x82"},
                          {"door.wav", "a door's creak"}};
    for (const Case& each : cases) {
        const std::string file = folder + '/' + each.name;
        int times = 0;
        // Puts `content` in place of the file behind makeAll's back, then lets it decide whether
        // the file needs work. Only `times` tells whether it was drawn, as the file is whole
        // afterwards either way.
        auto make = [&](const std::string& content) {
            std::ofstream(file) << content;
            makeAll({{each.name, "pictures/camera", "",
                      [&](const std::string& path) {
                          ++times;
                          std::ofstream(path) << each.whole;
                      }}},
                    folder, "");
        };
        std::filesystem::create_directories(folder);
        make("");
        // The right bytes, though freshly written, are no reason to draw, so the count stays at 1.
        make(each.whole);
        EXPECT_EQ(times, 1) << each.name;
        make("");
        EXPECT_EQ(times, 2) << each.name << " is empty";
        if (std::string(each.name).ends_with(".wav")) continue;
        // Eight bytes keep the beginning but lose the end: the JPEG has 12 bytes here, the PNG 20.
        make(each.whole.substr(0, 8));
        EXPECT_EQ(times, 3) << each.name << " is cut short";
    }
}

TEST_F(WorkshopTest, WhatTheGameWaitsForIsMadeFirst) {
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/.wishes") << "now gears/\nsoon z.txt\n";
    std::mutex mutex;
    std::vector<std::string> made;
    Jobs jobs;
    const auto add = [&](const std::string& path) {
        // `path` is copied because the jobs run after add() has returned, when the string it
        // refers to may be gone.
        jobs.push_back({path, "pictures/camera", "", [&, path](const std::string& file) {
                            std::this_thread::sleep_for(std::chrono::milliseconds(2));
                            std::ofstream(file) << path;
                            // Jobs run on several threads, and all of them append to the same
                            // vector.
                            const std::lock_guard lock(mutex);
                            made.push_back(path);
                        }});
    };
    for (int i = 0; i < 300; ++i) add("room " + std::to_string(i));
    for (const char* path : {"gears/1.txt", "gears/2.txt", "z.txt"}) add(path);
    EXPECT_TRUE(makeAll(jobs, folder, ""));
    EXPECT_EQ(made.size(), jobs.size());
    // These were added last, at 300 to 302, yet must finish among the first 100. The limit is
    // loose because threads finish in no exact order. A path that was never made is found at the
    // end and fails, too.
    for (const char* path : {"gears/1.txt", "gears/2.txt", "z.txt"})
        EXPECT_LT(std::ranges::find(made, path) - made.begin(), 100) << path;
}

// That holds whatever else the game waits for, and even if it may need some of them soon.
TEST_F(WorkshopTest, LargeOnesAreAllMadeButOnlyTwoAtOnce) {
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/.wishes") << "now awaited/\nsoon next scene/\n";
    std::atomic<int> atWork = 0, made = 0;
    Jobs jobs;
    const auto add = [&](const std::string& path, int milliseconds, bool isAwaited) {
        jobs.push_back({path, "pictures/camera", "",
                        [&, path, milliseconds, isAwaited](const std::string& file) {
                            // Adds 1 for a file that isn't awaited and 0 for an awaited one, so
                            // the latter don't count towards the two. The atomic `+=` returns the
                            // new sum, which leaves no gap between counting and checking.
                            EXPECT_LE(atWork += !isAwaited, 2) << path;
                            std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
                            std::ofstream(file) << path;
                            atWork -= !isAwaited;
                            ++made;
                        }});
        jobs.back().isLarge = true;
    };
    // Twenty others at 20 ms, two at once, take about 200 ms, so they can all run while these two
    // are still at work.
    for (const char* path : {"awaited/1.txt", "awaited/2.txt"}) add(path, 300, true);
    for (const char* scene : {"next scene/", "later scene/"})
        for (int i = 0; i < 10; ++i) add(scene + std::to_string(i), 20, false);
    constexpr int cores = 8;  // on two, no more would be made at once anyway
    EXPECT_TRUE(makeAll(jobs, folder, "", false, cores));
    EXPECT_EQ(made, jobs.size());
}

// Mounts a small disk that only this process sees. Returns false where the system forbids it.
bool putSmallDiskAt(const std::string& folder, const char* size) {
    // The ids must be read before unshare(), since afterwards they are unmapped. "0 1000 1" makes
    // user 1000 outside appear as root inside, for one id.
    const std::string user = "0 " + std::to_string(getuid()) + " 1",
                      group = "0 " + std::to_string(getgid()) + " 1";
    // A process with several threads can't enter a new user namespace, so this has to come before
    // any thread is started.
    if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0) return false;
    // Without privileges, the kernel accepts a gid_map only after setgroups has been denied.
    std::ofstream("/proc/self/setgroups") << "deny";
    std::ofstream("/proc/self/uid_map") << user;
    std::ofstream("/proc/self/gid_map") << group;
    return mount("small", folder.c_str(), "tmpfs", 0, size) == 0;
}

TEST_F(WorkshopTest, OnAFullDiskTheGamesPicturesWaitForRoom) {
    // One disk runs out of room, the other one out of files that it can hold.
    const auto makeOnFullDisk = [&](const char* size) {
        // Where such a disk can't be mounted, the child reports success and the test passes
        // without trying anything.
        if (!putSmallDiskAt(folder, size)) std::_Exit(EXIT_SUCCESS);
        const std::string filler = folder + "/filler";
        std::filesystem::create_directory(filler);
        // Takes 10 of the 20 MiB on the first disk. On the second, the empty files below use up
        // the 50 inodes; streams that can't be opened then fail without an exception.
        std::ofstream(filler + "/0") << std::string(10 << 20, '.');
        for (int i = 1; i < 100; ++i) std::ofstream(filler + '/' + std::to_string(i));
        bool isFull = true;
        std::jthread makesRoom([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(300));
            isFull = false;
            std::filesystem::remove_all(filler);
        });
        // While the disk counts as full, the job returns normally but leaves no file, so makeAll
        // can't go by exceptions alone.
        const Job job{"room.txt", "pictures/camera", "", [&](const std::string& file) {
                          if (!isFull) std::ofstream(file) << "a room";
                      }};
        // Ends the child at once, without waiting for `makesRoom` or running destructors. The exit
        // code is all that the parent learns.
        std::_Exit(makeAll({job}, folder, "", true) ? EXIT_SUCCESS : EXIT_FAILURE);
    };
    // The mount point must exist before the child mounts its disk there.
    std::filesystem::create_directories(folder);
    for (const char* size : {"size=20m", "size=100m,nr_inodes=50"})
        EXPECT_EXIT(makeOnFullDisk(size), testing::ExitedWithCode(EXIT_SUCCESS), "") << size;
}

}  // namespace
