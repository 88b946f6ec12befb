// The program itself, started as a player starts it.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <functional>
#include <sstream>
#include <string>
#include <thread>

#include "platform/TemporaryHome.h"

namespace fs = std::filesystem;

namespace {

// Whether the program catches SIGTERM yet. From then on the signal asks it to quit, as closing the
// window does.
bool handlesItsEnd(pid_t program) {
    std::ifstream status("/proc/" + std::to_string(program) + "/status");
    uint64_t caught = 0;
    for (std::string name; status >> name && name != "SigCgt:";) {
    }
    status >> std::hex >> caught;
    return caught & 1u << (SIGTERM - 1);
}

// Starts the game while an earlier run still holds the saved game.
class MainTest : public testing::Test {
  protected:
    MainTest() {
        fs::create_directories(saved);
        before = open(saved.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    }
    ~MainTest() override { close(before); }

    // Starts the program, closes it as soon as `mayBeClosed` says so, and returns its status.
    int startAndClose(const std::function<bool(pid_t program)>& mayBeClosed) const {
        const pid_t program = fork();
        if (program == 0) {
            setenv("XDG_DATA_HOME", home.path.c_str(), 1);
            setenv("XDG_CACHE_HOME", home.path.c_str(), 1);
            setenv("SDL_VIDEODRIVER", "offscreen", 1);
            setenv("ALSOFT_DRIVERS", "null", 1);
            setenv("ASAN_OPTIONS", "detect_leaks=0", 1);  // graphics drivers leak
            std::freopen(told.c_str(), "w", stderr);
            const fs::path path = fs::read_symlink("/proc/self/exe").parent_path() / "velmarch";
            execl(path.c_str(), path.c_str(), nullptr);
            _exit(EXIT_FAILURE);
        }
        using namespace std::chrono_literals;
        const auto end = std::chrono::steady_clock::now() + 1min;
        int status = -1;
        bool isAsked = false;
        while (waitpid(program, &status, WNOHANG) == 0 && std::chrono::steady_clock::now() < end) {
            if (!isAsked && mayBeClosed(program)) isAsked = kill(program, SIGTERM) == 0;
            std::this_thread::sleep_for(10ms);
        }
        if (status == -1) {
            kill(program, SIGKILL);
            waitpid(program, &status, 0);
        }
        EXPECT_TRUE(isAsked);
        return status;
    }

    const TemporaryHome home;
    const fs::path saved = home.path / "velmarch/documents", told = home.path / "told";
    int before;
};

TEST_F(MainTest, WhileItWaitsItCanBeClosed) {
    ASSERT_EQ(flock(before, LOCK_SH), 0);  // the earlier window is closed, but its disk is slow
    EXPECT_EQ(startAndClose(handlesItsEnd), EXIT_SUCCESS);
}

TEST_F(MainTest, WhereTheGameIsOpenItSaysSoAndLeavesTheSavedOneAlone) {
    ASSERT_EQ(flock(before, LOCK_EX), 0);
    const auto hasSaidSo = [this](pid_t) {
        std::ostringstream text;
        text << std::ifstream(told).rdbuf();
        return text.str().find("is already open") != std::string::npos;
    };
    EXPECT_NE(startAndClose(hasSaidSo), EXIT_SUCCESS);
    EXPECT_TRUE(fs::is_empty(saved));
}

}  // namespace
