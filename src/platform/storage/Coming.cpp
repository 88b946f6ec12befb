/*
 * Lets the running game and the workshop talk through two small files and a lock on the resource
 * folder. The workshop lists in one file what it will still make, and the game writes into the
 * other what it needs now or soon. await() polls the lock, the list and the files themselves until
 * nothing that it asked for is on its way, which is also the case when the lock is free. So a file
 * may still be missing when it returns.
 */
#include "platform/storage/Coming.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <optional>
#include <thread>
#include <utility>

#include "platform/storage/Files.h"

namespace storage::coming {
namespace {

// Both lie in the folder with the resources. Each line names a file; a wish begins with "now " or
// "soon ".
constexpr const char* announced = ".coming";
constexpr const char* wished = ".wishes";

std::function<void()> workWhileWaiting;
double timeWaited = 0;
// Kept because wish() replaces the whole file and has to repeat the "soon" lines each time.
std::vector<std::string> expected;

// Never seen half-written. On a full disk it stays as it was.
void write(const std::filesystem::path& file, const std::string& lines) {
    const std::string fresh = file.string() + ".new";
    std::ofstream stream(fresh);
    stream << lines;
    stream.close();
    std::error_code ignored;
    // Checked only after closing, since buffered lines may fail to reach the disk as late as that.
    if (stream) std::filesystem::rename(fresh, file, ignored);
}

// The workshop holds the lock while it works, however it ends.
bool isBeingMade() {
    const int folder = open(pathOf("", resources).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return false;
    // Shared, so that several who ask at once don't take each other for the workshop. Only an
    // exclusive lock refuses it, and close() gives it back.
    const bool isLocked = flock(folder, LOCK_SH | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    close(folder);
    return isLocked;
}

// Nothing before the workshop knows it.
std::optional<std::set<std::string>> announcement() {
    std::ifstream file(pathOf(announced, resources));
    if (!file) return {};
    std::set<std::string> files;
    for (std::string line; std::getline(file, line);) files.insert(line);
    return files;
}

// A folder always counts as missing, since its being there doesn't tell whether all its files are.
// The announcement decides.
bool isMissing(const std::string& name) { return name.ends_with('/') || !exists(name, resources); }

bool isOnItsWay(const std::vector<std::string>& names) {
    if (!isBeingMade()) return false;
    std::optional<std::set<std::string>> files = announcement();
    if (!files) return true;
    for (auto file = match(*files, names); file != files->end(); file = match(*files, names)) {
        if (!exists(*file, resources)) return true;
        // Makes way for the next match: if "rooms/a" is there, "rooms/" goes on to find "rooms/b".
        files->erase(file);
    }
    return false;
}

void wish(const std::vector<std::string>& now) {
    std::string lines;
    for (const std::string& name : now) lines += "now " + name + '\n';
    for (const std::string& name : expected) lines += "soon " + name + '\n';
    write(pathOf(wished, resources), lines);
}

}  // namespace

void await(const std::vector<std::string>& names) {
    std::vector<std::string> missing = names;
    std::erase_if(missing, [](const std::string& name) { return !isMissing(name); });
    if (missing.empty() || !isOnItsWay(missing)) return;
    using namespace std::chrono;
    const auto start = steady_clock::now();
    wish(missing);
    do {
        std::this_thread::sleep_for(10ms);
        if (workWhileWaiting) workWhileWaiting();
    } while (isOnItsWay(missing));
    // Takes back the "now" lines but keeps the "soon" ones.
    wish({});
    timeWaited += duration<double, std::milli>(steady_clock::now() - start).count();
}

void expect(const std::vector<std::string>& names) {
    std::vector<std::string> missing = names;
    std::erase_if(missing, [](const std::string& name) { return !isMissing(name); });
    if (missing == expected || !isBeingMade()) return;
    expected = std::move(missing);
    wish({});
}

void whileWaiting(std::function<void()> work) { workWhileWaiting = std::move(work); }

double takeTimeWaited() { return std::exchange(timeWaited, 0); }

void announce(const std::string& folder, const std::set<std::string>& files) {
    const std::filesystem::path file = std::filesystem::path(folder) / announced;
    std::string lines;
    for (const std::string& name : files) lines += name + '\n';
    std::error_code ignored;
    files.empty() ? void(std::filesystem::remove(file, ignored)) : write(file, lines);
}

Wishes wishes(const std::string& folder) {
    Wishes all;
    std::ifstream lines(std::filesystem::path(folder) / wished);
    // The name is the rest of the line, so it may contain spaces.
    for (std::string when, name; lines >> when && std::getline(lines >> std::ws, name);)
        (when == "now" ? all.now : all.soon).push_back(name);
    return all;
}

std::set<std::string>::const_iterator match(const std::set<std::string>& files,
                                            const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        // Names that start with "rooms/" sort directly from "rooms/" on, so if the first one found
        // doesn't match, none does. An earlier wish wins, whatever the order of the files.
        const auto found = files.lower_bound(name);
        if (found == files.end()) continue;
        if (name.ends_with('/') ? found->starts_with(name) : *found == name) return found;
    }
    return files.end();
}

}  // namespace storage::coming
