// ./play with nothing to set up: which program it starts, by what the player's surroundings say of
// a display.
#include <gtest/gtest.h>

#include <cstdio>
#include <fstream>

#include "ProjectFolder.h"
#include "platform/TemporaryHome.h"

namespace fs = std::filesystem;

namespace {

// One that says its name and arguments stands for each program.
void standIn(const fs::path& program) {
    fs::create_directories(program.parent_path());
    std::ofstream(program) << "#!/bin/bash\necho \"$(basename \"$0\")\" \"$@\"\n";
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

TEST(PlayTest, WhoNamesADriverGetsTheGameAndWhoHasNoDisplayAPicture) {
    const TemporaryHome home;
    const fs::path folder = home.path / "game [v2]";
    for (const char* name :
         {"tools/setup.sh", "build/play/velmarch", "build/play/tour", "build/play/make-resources"})
        standIn(folder / name);
    fs::create_directories(folder / "build/resources");
    fs::copy(fs::path(projectFolder) / "play", folder / "play");

    struct Case {
        const char* surroundings;
        bool hasDisplay;
    };
    const Case cases[] = {
        {"SDL_VIDEODRIVER=offscreen", true}, {"DISPLAY=:0", true}, {"SSH_CONNECTION=far", false}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.surroundings);
        const std::string output =
            outputOf("env -i PATH=\"$PATH\" HOME='" + home.path.string() + "' TMPDIR='" +
                     home.path.string() + "' " + each.surroundings + " '" +
                     (folder / "play").string() + "' --beta");
        EXPECT_EQ(output.find("velmarch --beta\n") != std::string::npos, each.hasDisplay);
        EXPECT_EQ(output.find("\ntour ") != std::string::npos, !each.hasDisplay);
    }
}

}  // namespace
