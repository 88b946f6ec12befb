/*
 * Passes text to the platform's log and keeps the tail of it in two buffers, and builds error
 * reports, alerts and a dump of the state on top of that. An error is logged first and then goes
 * to analytics or an alert, depending on the build and the device. printToConsole() also works
 * while there is no Reports object, but the buffers then miss the line.
 */
#include "main/core/Reports.h"

#include <charconv>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Items.h"
#include "main/flags/Engine.h"
#include "main/online/Online.h"
#include "platform/Application.h"
#include "platform/services/Device.h"
#include "platform/storage/Files.h"
#include "platform/time/Timer.h"

namespace {

// Cuts more than necessary, so that not every new line has to move the whole text.
void appendLine(std::string& buffer, const std::string& line, size_t limit) {
    constexpr size_t reserve = 249;
    buffer += "\n" + line;
    // Leaves limit - reserve bytes: with a limit of 5000, a buffer of 5010 loses its first 259 and
    // keeps 4751, so the next 249 bytes fit without another cut. The cut can fall in the middle of
    // a line.
    if (buffer.size() > limit) buffer.erase(0, buffer.size() - limit + reserve);
}

// Has an overload for each type that a flag's value can hold, as std::visit requires. The quotes
// keep the text "5" apart from the number 5.
struct AsSource {
    std::string operator()(std::monostate) const { return "nil"; }
    std::string operator()(bool value) const { return tostringsafe(value); }
    std::string operator()(double value) const { return tostringsafe(value); }
    std::string operator()(const std::string& value) const { return '"' + value + '"'; }
};

}  // namespace

void printToConsole(const std::string& text) {
    application::log(text);
    if (tarnvel.reports == nullptr) return;
    appendLine(tarnvel.reports->debugMessages, text, 5000);
    appendLine(tarnvel.reports->debugMessagesLong, text, 50000);
    if (tarnvel.reports->onNewLine) tarnvel.reports->onNewLine();
}

std::string tostringsafe(double number) {
    // Enough for any finite double in fixed notation: the largest have 309 digits, and the
    // smallest need fewer than 330 characters with their sign, zeros and point. That is why the
    // result isn't checked for an overflow.
    char text[400];
    // The shortest text that reads back as the same number, with a point in every locale.
    const auto end = std::to_chars(text, text + sizeof text, number, std::chars_format::fixed);
    // std::to_chars writes no terminating null, so the end must come from its result.
    return std::string(text, end.ptr);
}

std::string tostringsafe(bool value) { return value ? "true" : "false"; }

void Reports::displayEpicErrorToNoneClients(const std::string& text) {
    printToConsole("\n\n====EPIC ERROR====\n" + text + "\n====END OF EPIC ERROR====\n\n");
    if (tarnvel.switches->build.production && device().environment != "simulator") {
        // A damaged saved game may be noticed only at the program's end, when Online is gone.
        if (tarnvel.online) tarnvel.online->callHomeEpicError(text, "(no stacktrace)");
    } else {
        showAlert("EPIC ERROR", text, {"Tell Kestwold!"});
    }
}

void Reports::noteInSimulator(const std::string& text) {
    if (device().environment == "simulator") showAlert("NOTE", text, {"Close note."});
}

void Reports::gameDevDump() {
    std::string dump = "\n\n========CUT FROM HERE\n";
    for (const FlagInfo& info : Flags::all()) {
        // These two flags are left out, so running the dump doesn't restore them.
        if (info.id == flag::_serverConfigVersion || info.id == flag::_serverConfigStringData)
            continue;
        dump += std::string("tarnvel.flags.") + info.name + "=" +
                std::visit(AsSource(), tarnvel.flags->value(info.id)) + "\n";
    }
    for (const Item& item : *tarnvel.items) {
        const std::string name = std::string("tarnvel.items[\"") + item.key + "\"]";
        dump += name + ".found=" + tostringsafe(item.found) + "\n";
        dump += name + ".presentInInventory=" + tostringsafe(item.presentInInventory) + "\n";
    }
    dump += "tarnvel.objectivesEvaluate()\n========END CUT HERE \n\n";
    printToConsole(dump);
    // The file holds the whole dump, whereas debugMessages can't: 76 items with two lines each
    // already take more than its 5000 bytes, so just the end stays there.
    const storage::Result written = storage::write("debugdump.txt", storage::documents, dump);
    if (!written) printToConsole("DEBUG: File error: " + written.error);
}

void Reports::applyAndroidImmesiveSticky() {
    if (!tarnvel.switches->hideAndroidSoftButtons) return;
    device().systemBars = device().platformName == "Android" ? "immersive" : "hidden";
}

void Reports::showAlert(const std::string& title, const std::string& text,
                        const std::vector<std::string>& buttons,
                        std::function<void(const dialogs::AlertAnswer&)> listener) {
    if (!tarnvel.switches->useRefactoredDialogs) {
        return dialogs::alert(title, text, buttons, std::move(listener));
    }
    dialogs::alert(title, text, buttons,
                   [listener = std::move(listener)](const dialogs::AlertAnswer& answer) {
                       // The listener is empty by default, and calling an empty std::function
                       // would throw.
                       if (listener) listener(answer);
                       // The dialog has brought back the system's bars.
                       Timer::after(1, [] {
                           // Looks the object up again instead of capturing it, as it may be gone
                           // when the timer fires.
                           if (tarnvel.reports) tarnvel.reports->applyAndroidImmesiveSticky();
                       });
                   });
}
