// First ./play with nothing to set up: which program it starts, depending on what the environment
// says about a display. Then the setup itself, after accidents.
#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

#include "ProjectFolder.h"
#include "platform/TemporaryHome.h"

namespace fs = std::filesystem;

namespace {

// Puts a script in a program's place. By default it prints its name and arguments.
void standIn(const fs::path& program,
             const std::string& does = "echo \"$(basename \"$0\")\" \"$@\"") {
    // A script that is already there is overwritten, which lets a test change what its fixture has
    // laid down.
    fs::create_directories(program.parent_path());
    std::ofstream(program) << "#!/bin/bash\n" << does << '\n';
    fs::permissions(program, fs::perms::owner_all);
}

std::string outputOf(const std::string& command) {
    FILE* program = popen(command.c_str(), "r");
    std::string output;
    for (int letter = 0; (letter = std::fgetc(program)) != EOF;)
        output += static_cast<char>(letter);
    EXPECT_EQ(pclose(program), 0) << command;
    return output;
}

class PlayTest : public testing::Test {
  protected:
    PlayTest() {
        for (const char* name : {"tools/setup.sh", "build/play/velmarch", "build/play/tour",
                                 "build/play/make-resources"})
            standIn(folder / name);
        fs::create_directories(folder / "build/resources");
        fs::copy(fs::path(projectFolder) / "play", folder / "play");
    }
    std::string play(const std::string& surroundings) const {
        // env -i drops the variables of whoever runs the tests, or their own display would decide
        // the outcome. The outer shell fills in PATH before that happens.
        return outputOf("env -i PATH=\"$PATH\" HOME='" + home.path.string() + "' TMPDIR='" +
                        home.path.string() + "' " + surroundings + " '" +
                        (folder / "play").string() + "' --beta");
    }

    // Must stay above folder, which is initialized from its path.
    const TemporaryHome home;
    // The space and the brackets trip up a script that forgets to quote its paths.
    const fs::path folder = home.path / "game [v2]";
};

TEST_F(PlayTest, WhoNamesADriverGetsTheGameAndWhoHasNoDisplayAPicture) {
    struct Case {
        const char* surroundings;
        bool hasDisplay;
    };
    const Case cases[] = {
        {"SDL_VIDEODRIVER=offscreen", true}, {"DISPLAY=:0", true}, {"SSH_CONNECTION=far", false}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.surroundings);
        const std::string output = play(each.surroundings);
        EXPECT_EQ(output.find("velmarch --beta\n") != std::string::npos, each.hasDisplay);
        EXPECT_EQ(output.find("\ntour ") != std::string::npos, !each.hasDisplay);
    }
}

// The system may kill it where memory is short.
TEST_F(PlayTest, ADrawingThatIsKilledBeginsAgain) {
    // Each start adds a line to begun. The first finds one line and kills itself, the second finds
    // two and ends well, and a third would be killed again.
    standIn(folder / "build/play/make-resources",
            "cd \"$1\"; echo >>begun; [ $(wc -l <begun) = 2 ] || kill -KILL $$");
    // The game polls up to 100 times, 0.1 seconds apart, until begun has exactly two lines;
    // otherwise it ends with status 1.
    standIn(
        folder / "build/play/velmarch",
        "cd \"${0%/*}/../resources\"\n"
        "for i in {1..100}; do [ \"$(wc -l <begun)\" != 2 ] || exit 0; sleep 0.1; done; exit 1");
    play("DISPLAY=:0");  // expects exit status 0
}

// A fake build that fails when ninja does: while another one runs, and on files that mislead it.
class SetupTest : public testing::Test {
  protected:
    SetupTest() {
        // With --preset it writes a build.ninja that isn't empty. Otherwise it builds: the folder
        // busy serves as a lock, since mkdir fails if it exists; MEANWHILE runs in mid-build; a
        // file named says is printed and fails the build, as do files dated over a minute ahead
        // and empty ones in build/play. Only then are the programs copied.
        standIn(folder / "bin/cmake", R"sh(
            if [ $1 = --preset ]; then mkdir -p build/play; echo >build/play/build.ninja; exit; fi
            [ -s build/play/build.ninja ] && mkdir build/busy || exit 1
            sleep 0.3; rmdir build/busy; eval "$MEANWHILE"
            cat build/play/says 2>/dev/null && exit 1
            [ -z "$(find . -newermt '1 minute' -o -path './build/play/*' -empty)" ] || exit 1
            cp bin/{velmarch,make-resources} build/play)sh");
        for (const char* name : {"bin/velmarch", "bin/make-resources"}) standIn(folder / name);
        standIn(folder / "tools/fonts/bring-fonts.sh");
        for (const char* name : {"packages.txt", "CMakeLists.txt"}) std::ofstream(folder / name);
        for (const char* name : {"build/resources/texts", "src", "tests", "texts"})
            fs::create_directories(folder / name);
        std::ofstream(folder / "build/resources/drawn");
        for (const char* name : {"texts/en.txt", "build/resources/texts/en.txt"})
            std::ofstream(folder / name) << "Where is this?";
        // The folder tools exists by now, because standIn made it for bring-fonts.sh.
        fs::copy(fs::path(projectFolder) / "tools/setup.sh", folder / "tools");
    }
    // Putting bin first in PATH makes the fakes hide the system's programs. A command that is
    // meant to fail has a ! in front.
    void run(const std::string& command) const {  // expects exit status 0
        outputOf("cd '" + folder.string() +
                 "' && export HOME=\"$PWD\" PATH=\"$PWD/bin:$PATH\" && { " + command + "; }");
    }

    const TemporaryHome home;
    const fs::path folder = home.path / "game [v2]";
    const std::string setUp = "tools/setup.sh play",
                      forPlayer = "PICTURES=--beginning " + setUp + " velmarch make-resources";
};

// wait $! returns the status of the start in the background, so both have to succeed; overlapping
// builds would fail on the folder busy.
TEST_F(SetupTest, OfTwoStartsOneBuildsAfterTheOther) { run(setUp + " & " + setUp + " && wait $!"); }

TEST_F(SetupTest, MendsWhatAccidentsLeave) {
    // The fake build fails on each of these: on an empty file in build/play, an empty build.ninja,
    // or a time one hour ahead. The second start must mend them before it builds.
    for (const char* accident : {
             ": >build/play/house.o",                 // a power cut
             ": >build/play/build.ninja",             // another one
             "touch -d '1 hour' CMakeLists.txt",      // the clock was set back after unpacking
             "touch -d '1 hour' build/play/house.o",  // or after building
         }) {
        SCOPED_TRACE(accident);
        run(setUp + " && " + accident + " && " + setUp);
    }
}

// This apt-get acts like the real one: it refuses while dpkg is interrupted, and mends a package
// that was cut off while it was replaced only when asked to.
TEST_F(SetupTest, FinishesThePackagesThatAPowerCutLeft) {
    standIn(folder / "bin/sudo", "\"$@\"");
    standIn(folder / "bin/dpkg", "rm interrupted; exit 1");
    standIn(folder / "bin/dpkg-query", "[[ \"$*\" != *Eflag* ]] || cat torn");
    // Refuses with 100 until dpkg has removed interrupted and a --reinstall of library has
    // rewritten torn. Only then does an install of paint leave the file painted, which the test
    // looks for.
    standIn(folder / "bin/apt-get", R"sh(
        [[ "$*" != *update ]] || exit 0
        [ ! -e interrupted ] || exit 100
        [[ "$*" != *--reinstall*library* ]] || echo ok library >torn
        grep -q reinstreq torn && exit 100
        [[ "$*" != *paint* ]] || touch painted)sh");
    run("echo paint >packages.txt && touch interrupted && echo reinstreq library >torn && " +
        setUp + " && ls painted");
}

TEST_F(SetupTest, ForAPlayerBuildsADamagedProgramAnewAndKeepsThePictures) {
    // The build can succeed only once says is gone, so the old build/play must have been cleared;
    // drawn lies outside it.
    run(setUp + " && touch src && echo 'undefined reference' >build/play/says && " + forPlayer);
    EXPECT_TRUE(fs::exists(folder / "build/resources/drawn"));
}

TEST_F(SetupTest, AFullDiskCostsNoBuild) {
    standIn(folder / "bin/df", "echo Avail; echo 4");
    run(setUp + " && touch src && echo 'undefined reference' >build/play/says && ! " + forPlayer);
    EXPECT_TRUE(fs::exists(folder / "build/play/says"));
}

TEST_F(SetupTest, OnAFullDiskAFinishedGameStartsAndAChangedOneNamesTheDisk) {
    standIn(folder / "bin/df", "echo Avail; echo 4");
    // Any build would now fail, so a start that succeeds has done without one.
    const std::string accident = ": >build/play/house.o && echo failed >build/play/says && ";
    run(setUp + " && " + accident + forPlayer);
    run("! " + setUp + " && " + forPlayer);  // the first one wants everything, and fails
    run("! " + forPlayer + " tour");         // which was never built
    for (const char* change : {"touch CMakeLists.txt", ": >build/resources/texts/en.txt"}) {
        SCOPED_TRACE(change);
        run("rm build/play/says && " + setUp + " && " + change + " && " + accident + "! " +
            forPlayer + " 2>told && grep 'disk is nearly full' told");
    }
}

// ninja would rebuild everything after an update of the system's headers, and every time in the
// second folder.
TEST_F(SetupTest, WhatIsFinishedIsPlayedAsItIs) {
    for (const std::string place : {"\"../games\"", "\"../Anna's games\""}) {
        SCOPED_TRACE(place);
        // At first says stays, as nothing was built. After touch src it goes with the old build.
        // Texts touched during the new build count as a later change, so the last start builds
        // again.
        run("cp -r . " + place + " && cd " + place + " && " + setUp +
            " && echo failed >build/play/says && " + forPlayer + " && [ -e build/play/says ]" +
            " && touch src && MEANWHILE='touch texts' " + forPlayer +
            " && [ ! -e build/play/says ] && echo failed >build/play/says && " + forPlayer +
            " && [ ! -e build/play/says ]");
    }
}

TEST_F(SetupTest, WhatIsSavedDuringABuildIsBuiltToo) {
    // The first build creates src/new, which asks for another; the second finds it there, so
    // builds ends at two lines.
    run("MEANWHILE='echo >>builds; [ -e src/new ] || touch src/new' " + setUp +
        " && [ $(wc -l <builds) = 2 ]");
}

TEST_F(SetupTest, WhatLacksALibraryIsBuiltAnew) {
    // house.o serves as a mark: it outlasts a start that builds nothing, and vanishes when the
    // folder is built anew.
    run(setUp + " && echo old >build/play/house.o && " + forPlayer + " && ls build/play/house.o");
    standIn(folder / "bin/ldd", "echo 'libzip.so.4 => not found'");
    run(forPlayer + " && [ ! -e build/play/house.o ]");
}

TEST_F(SetupTest, WhatIsNotFinishedIsNeverPlayed) {
    // The second puts the finish an hour ahead, so that src looks older; the third brings in a
    // file with yesterday's time. Looking only for newer files would miss both.
    for (const std::string& change : {
             "touch src && ! " + setUp,                                          // a failed build
             std::string("touch -d '1 hour' build/play.finished && touch src"),  // by a wrong clock
             std::string("touch -d yesterday old && cp -p old CMakeLists.txt"),  // from a backup
         }) {
        SCOPED_TRACE(change);
        run("rm -f build/play/says build/play.finished && " + setUp +
            " && echo 'a.cpp:3:5: error: no' >build/play/says && " + change + " && ! " + forPlayer);
    }
}

TEST_F(SetupTest, AnErrorInTheCodeIsToldAndCostsNoBuild) {
    // Unlike the undefined reference above, an error with file and line doesn't lead to a build
    // from scratch, so says survives.
    run(setUp + " && touch src && echo 'a.cpp:3:5: error: no' >build/play/says && ! " + forPlayer);
    EXPECT_TRUE(fs::exists(folder / "build/play/says"));
}

}  // namespace
