// Builds the house from the ground up and starts the loop.
#include <algorithm>
#include <filesystem>
#include <iostream>
#include <string>

#include "config/Version.h"
#include "main/House.h"
#include "platform/Application.h"

namespace {

constexpr const char* usage =
    "velmarch [--full-screen] [--developer | --beta] [--market MARKET] [--server ADDRESS]\n"
    "  --developer  starts at the current view, with pages that jump through the story\n"
    "  --market     google (the default), apple, samsung, amazon or windows\n"
    "  --server     downloads the pictures, from the workshop's serve-bundles at this address\n";

bool isMarket(const std::string& name) {
    const auto markets = {"google", "apple", "samsung", "amazon", "windows"};
    return std::find(markets.begin(), markets.end(), name) != markets.end();
}

// Beside the program, as it is built; the environment may say otherwise.
std::filesystem::path resources(const char* program) {
    if (const char* folder = std::getenv("VELMARCH_RESOURCES")) return folder;
    return std::filesystem::weakly_canonical(program).parent_path().parent_path() / "resources";
}

}  // namespace

int main(int count, char** arguments) {
    Build build;
    application::Settings settings;
    settings.title = version::name;
    settings.resources = resources("/proc/self/exe");
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        if (argument == "--full-screen") {
            settings.fullScreen = true;
        } else if (argument == "--developer") {
            build = Build::developerBuild();
        } else if (argument == "--beta") {
            build = {.production = false, .beta = true};
        } else if (argument == "--market" && i + 1 < count && isMarket(arguments[i + 1])) {
            build.market = arguments[++i];
        } else if (argument == "--server" && i + 1 < count) {
            build.server = arguments[++i];
            build.downloadsPictures = true;
        } else {
            std::cerr << usage;
            return EXIT_FAILURE;
        }
    }
    if (!std::filesystem::is_directory(settings.resources)) {
        std::cerr << "There are no pictures and sounds in " << settings.resources
                  << ". ./play makes them.\n";
        return EXIT_FAILURE;
    }
    if (!application::start(settings)) return EXIT_FAILURE;
    int result = EXIT_FAILURE;
    {
        House house(build);
        house.open();
        result = application::run();
    }
    application::stop();
    return result;
}
