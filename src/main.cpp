// Reads the command line, builds the game (House) and runs its main loop.
#include <algorithm>
#include <chrono>
#include <filesystem>
#include <iostream>
#include <random>
#include <string>
#include <thread>

#include "config/Version.h"
#include "kvoCustomCode/General.h"
#include "main/House.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/SaveFile.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "platform/Application.h"
#include "platform/services/Device.h"
#include "platform/storage/Files.h"
#include "platform/widgets/Dialogs.h"

namespace {

constexpr const char* usage =
    "velmarch [--full-screen] [--developer | --beta | --try-configuration]\n"
    "         [--market MARKET] [--server ADDRESS]\n"
    "  --developer  starts at the current view, with pages that jump through the story\n"
    "  --try-configuration\n"
    "               for the publisher: a developer's game that tries the next configuration,\n"
    "               prints the keys that it still needs, and shows its news. The server is asked\n"
    "               once the player's age is known, and he is asked when the game is restarted\n"
    "               from its menu. The news comes after a restart, too, but not with google.\n"
    "  --market     google (the default), apple, samsung, amazon or windows\n"
    "  --server     downloads the pictures, from the workshop's serve-bundles at this address\n";

bool isMarket(const std::string& name) {
    const auto markets = {"google", "apple", "samsung", "amazon", "windows"};
    return std::find(markets.begin(), markets.end(), name) != markets.end();
}

// The packaged files are in a folder beside the program's own, unless VELMARCH_RESOURCES names
// another one.
std::filesystem::path resources(const char* program) {
    if (const char* folder = std::getenv("VELMARCH_RESOURCES")) return folder;
    return std::filesystem::weakly_canonical(program).parent_path().parent_path() / "resources";
}

// Whether another copy of the game is running: two would overwrite each other's saved game. If the
// system can't tell, we assume that there is none.
bool isOpenAlready() {
    using namespace std::chrono_literals;
    using std::chrono::steady_clock;
    auto end = steady_clock::now() + 2s;  // the other copy may be about to close its window
    while (!application::hasEnded()) {
        const storage::Result locked = storage::lock(storage::documents);
        if (locked || locked.kind != storage::Result::busy) return false;
        // Its window is closed, and it is only finishing up: give it as long as the disk takes.
        if (storage::isClosing(storage::documents)) end = steady_clock::now() + 2s;
        if (steady_clock::now() > end) return true;
        application::frame();  // lets the player close this one meanwhile
        std::this_thread::sleep_for(20ms);
    }
    return false;
}

void sayThatItIsOpen() {
    Texts& texts = *tarnvel.texts;
    SaveFile::Rows saved;  // read only to learn which language the player has chosen
    SaveFile::peek(saved);
    tarnvel.flags->set(flag::_selectedLanguage, saved["_selectedLanguage"].text.value_or(""));
    texts.setBestMatchLanguage();
    std::cerr << texts.messageGet(23895) << '\n';
    dialogs::alert(texts.messageGet(11), texts.messageGet(23895), {texts.messageGet(10)},
                   [](const dialogs::AlertAnswer&) { application::quit(); });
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
        } else if (argument == "--developer" || argument == "--try-configuration") {
            build.production = build.beta = false;
            build.developer = true;
            build.testServerConfiguration = argument == "--try-configuration";
        } else if (argument == "--beta") {
            build.production = build.developer = false;
            build.beta = true;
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
    if (build.testServerConfiguration) device().environment = "simulator";
    for (std::minstd_rand* dice : {&General::dice(), &General::nonStoryDice()})
        dice->seed(std::random_device{}());
    {
        House house(build);
        const bool isSecond = isOpenAlready();
        if (isSecond) {
            sayThatItIsOpen();
        } else if (!application::hasEnded()) {
            house.open();
        }
        result = application::run();
        storage::announceClosing();
        if (isSecond) result = EXIT_FAILURE;
    }
    application::stop();
    return result;
}
