// The game waits for a file that is still being made, but never for one that won't come.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <thread>

#include "platform/TemporaryHome.h"
#include "platform/storage/Pending.h"

using namespace std::chrono_literals;
namespace pending = storage::pending;

namespace {

class PendingTest : public testing::Test {
  protected:
    PendingTest() { std::filesystem::create_directories(folder / "gears"); }

    // Makes the files that the game wishes for, one every few milliseconds. Fails at "broken.png".
    std::jthread workshop(std::set<std::string> files) {
        const int lock = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
        EXPECT_EQ(flock(lock, LOCK_EX | LOCK_NB), 0);
        return std::jthread([=, this](const std::stop_token& stop) mutable {
            std::this_thread::sleep_for(50ms);  // finding out what is missing takes a while
            for (pending::announce(folder, files); !stop.stop_requested();
                 std::this_thread::sleep_for(5ms)) {
                const auto next = pending::match(files, pending::wishes(folder).now);
                if (next == files.end()) continue;
                if (*next != "broken.png") std::ofstream(folder / *next) << "made";
                files.erase(next);
                pending::announce(folder, files);
            }
            close(lock);
        });
    }
    bool isThere(const char* name) const { return std::filesystem::exists(folder / name); }

    const TemporaryHome home;
    const std::filesystem::path folder = home.path / "packaged";
};

TEST_F(PendingTest, AFileIsWaitedForWhileSomebodyMakesIt) {
    pending::await({"door.png"});  // returns at once, since nobody is making it
    pending::takeTimeWaited();
    const std::jthread working =
        workshop({"door.png", "gears/1.png", "gears/2.png", "room.png", "broken.png"});
    pending::await({"door.png"});
    EXPECT_TRUE(isThere("door.png"));
    EXPECT_GT(pending::takeTimeWaited(), 50);
    pending::await({"gears/"});
    EXPECT_TRUE(isThere("gears/1.png") && isThere("gears/2.png"));
    EXPECT_FALSE(isThere("room.png"));
    pending::await({"broken.png", "never heard of.png"});
}

TEST_F(PendingTest, NobodyWhoClosesTheWindowWaits) {
    const std::jthread working = workshop({});
    double waited = 0;
    pending::whileWaiting([&](double milliseconds) {
        waited = milliseconds;
        return waited < 30;
    });
    pending::await({"door.png"});  // the workshop hasn't yet said what it will make
    EXPECT_GE(waited, 30);
    pending::whileWaiting({});
}

TEST_F(PendingTest, WhatIsNotWorthAWaitIsMadeSoon) {
    EXPECT_FALSE(pending::isPending("creak.mp3"));
    const std::jthread working = workshop({"creak.mp3"});
    EXPECT_TRUE(pending::isPending("creak.mp3"));
    EXPECT_EQ(pending::wishes(folder).soon, std::vector<std::string>{"creak.mp3"});
    std::ofstream(folder / "creak.mp3") << "made";
    EXPECT_FALSE(pending::isPending("creak.mp3"));
}

}  // namespace
