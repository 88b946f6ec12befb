// Shows the scene of the stage or of the widgets in a window, or writes what it looks like into a
// file: stage-demo [widgets] [--screenshot FILE]
#include <filesystem>
#include <iostream>
#include <optional>
#include <string>

#include "StageScene.h"
#include "WidgetScene.h"
#include "platform/Application.h"

int main(int count, char** arguments) {
    const bool hasWidgets = count > 1 && std::string(arguments[1]) == "widgets";
    if (hasWidgets) {
        // Drops "widgets" so that the check for --screenshot finds its words at the same places in
        // both cases.
        --count;
        ++arguments;
    }
    const bool isScreenshot = count == 3 && std::string(arguments[1]) == "--screenshot";
    // Whatever is left has to be exactly --screenshot and a file; anything else, even a missing
    // file name, prints the usage.
    if (count > 1 && !isScreenshot) {
        std::cerr << "stage-demo [widgets] [--screenshot FILE]\n";
        return EXIT_FAILURE;
    }
    using application::Output;
    const auto home = std::filesystem::temp_directory_path() / "stage-demo";
    if (!application::start({.output = isScreenshot ? Output::offscreen : Output::window,
                             .title = "Stage",
                             .audible = !isScreenshot,
                             .resources = home,
                             .home = home})) {
        return EXIT_FAILURE;
    }
    int result = EXIT_SUCCESS;
    {
        // Only the chosen scene is built. The block around them ends before application::stop(),
        // so the scene is destroyed while the application still runs.
        std::optional<StageScene> stageScene;
        std::optional<WidgetScene> widgetScene;
        if (hasWidgets)
            widgetScene.emplace();
        else
            stageScene.emplace();
        if (isScreenshot) {
            // Long enough for the writing of StageScene, which takes 2000 ms to appear.
            application::advance(3000);
            std::error_code error;
            if (stage::saveScreen("stage.jpg", storage::temporary)) {
                // The screen is saved in the storage first and copied from there to the path that
                // was asked for. With an error code instead of an exception, a failed copy and a
                // failed save end in the same message, and stop() is still reached.
                std::filesystem::copy_file(
                    storage::pathOf("stage.jpg", storage::temporary), arguments[2],
                    std::filesystem::copy_options::overwrite_existing, error);
            } else {
                error = std::make_error_code(std::errc::io_error);
            }
            if (error) {
                std::cerr << arguments[2] << ": " << error.message() << '\n';
                result = EXIT_FAILURE;
            }
        } else {
            result = application::run();
        }
    }
    application::stop();
    return result;
}
