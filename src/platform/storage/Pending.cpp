/*
 * Lets the game and the process that makes its files talk through two small text files and a lock
 * on the resource folder. A request is cut down to the missing names; await() then polls while one
 * of them is still coming, whereas expect() and isPending() leave a wish and return. All three
 * share `expected`, because each write replaces the whole list of wishes.
 */
#include "platform/storage/Pending.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <optional>
#include <thread>
#include <utility>

#include "platform/storage/Files.h"

namespace storage::pending {
namespace {

// Both lie in the folder with the resources. Each line names a file; a wish begins with "now " or
// "soon ".
constexpr const char* announced = ".coming";
constexpr const char* wished = ".wishes";

std::function<bool(double)> workWhileWaiting;
double timeWaited = 0;
std::vector<std::string> expected;

// Replaces the file in one go, so that nobody sees it half-written. On a full disk it returns
// false, and the file stays as it was.
bool write(const std::filesystem::path& file, const std::string& lines) {
    const std::string fresh = file.string() + ".new";
    std::ofstream stream(fresh);
    stream << lines;
    // Flushes what is buffered, so that a full disk shows in the stream before the rename.
    stream.close();
    std::error_code error;
    if (stream) std::filesystem::rename(fresh, file, error);
    return stream && !error;
}

bool isBeingMade() {
    const int folder = open(pathOf("", resources).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return false;
    // The shared lock is refused with EWOULDBLOCK just while someone holds an exclusive one. If
    // it's granted, closing the folder gives it back at once.
    const bool isLocked = flock(folder, LOCK_SH | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    close(folder);
    return isLocked;
}

// Returns nothing until the workshop has announced its files.
std::optional<std::set<std::string>> announcement() {
    std::ifstream file(pathOf(announced, resources));
    if (!file) return {};
    std::set<std::string> files;
    for (std::string line; std::getline(file, line);) files.insert(line);
    return files;
}

// A folder counts as missing even if it exists, since some of its files may still be to come; the
// announcement settles it.
bool isMissing(const std::string& name) { return name.ends_with('/') || !exists(name, resources); }

bool isOnItsWay(const std::vector<std::string>& names) {
    if (std::ranges::none_of(names, isMissing) || !isBeingMade()) return false;
    std::optional<std::set<std::string>> files = announcement();
    if (!files) return true;
    for (auto file = match(*files, names); file != files->end(); file = match(*files, names)) {
        if (!exists(*file, resources)) return true;
        // Moves the search on: with "a/" asked for and "a/1" already there, the next match is
        // "a/2". Without this the loop would find "a/1" forever.
        files->erase(file);
    }
    return false;
}

bool wish(const std::vector<std::string>& now) {
    std::string lines;
    for (const std::string& name : now) lines += "now " + name + '\n';
    for (const std::string& name : expected) lines += "soon " + name + '\n';
    return write(pathOf(wished, resources), lines);
}

}  // namespace

void await(const std::vector<std::string>& names) {
    std::vector<std::string> missing = names;
    std::erase_if(missing, [](const std::string& name) { return !isMissing(name); });
    if (!isOnItsWay(missing)) return;
    using namespace std::chrono;
    const auto start = steady_clock::now();
    double waited = 0;
    bool isWished = false;
    do {
        // Tried again each round until one write succeeds, then left alone.
        isWished = isWished || wish(missing);
        std::this_thread::sleep_for(10ms);
        waited = duration<double, std::milli>(steady_clock::now() - start).count();
    } while ((!workWhileWaiting || workWhileWaiting(waited)) && isOnItsWay(missing));
    // Drops the "now" lines but repeats those for `expected`.
    wish({});
    timeWaited += waited;
}

void expect(const std::vector<std::string>& names) {
    std::vector<std::string> missing = names;
    std::erase_if(missing, [](const std::string& name) { return !isMissing(name); });
    if (missing == expected || !isBeingMade()) return;
    expected = std::move(missing);
    wish({});
}

bool isPending(const std::string& name) {
    if (!isOnItsWay({name})) return false;
    if (std::ranges::find(expected, name) == expected.end()) {
        expected.insert(expected.begin(), name);
        wish({});
    }
    return true;
}

void whileWaiting(std::function<bool(double)> work) { workWhileWaiting = std::move(work); }

double takeTimeWaited() { return std::exchange(timeWaited, 0); }

bool isDiskFull(const std::string& folder, uintmax_t more) {
    constexpr uintmax_t room = 16 << 20;
    constexpr off_t picture = 1 << 20;
    std::error_code unknown;
    // If the space can't be found out, `available` is the largest number, and the trial below
    // decides.
    if (std::filesystem::space(folder, unknown).available < room + more) return true;
    std::string trial = folder + "/.room-XXXXXX";
    const int file = mkostemp(trial.data(), O_CLOEXEC);
    // Quotas and a lack of inodes may show only when a file is really made. posix_fallocate()
    // returns its error instead of setting errno.
    const int error = file < 0 ? errno : posix_fallocate(file, 0, picture);
    if (file >= 0) {
        unlink(trial.c_str());
        close(file);
    }
    return error == ENOSPC || error == EDQUOT;
}

void announce(const std::string& folder, const std::set<std::string>& files) {
    const std::filesystem::path file = std::filesystem::path(folder) / announced;
    std::string lines;
    for (const std::string& name : files) lines += name + '\n';
    std::error_code ignored;
    // An empty file would read as "nothing more to come"; without the file, a locked folder still
    // means that something may come.
    files.empty() ? std::filesystem::remove(file, ignored) : write(file, lines);
}

Wishes wishes(const std::string& folder) {
    Wishes all;
    std::ifstream lines(std::filesystem::path(folder) / wished);
    // The name is the rest of the line, so "now a b.png" keeps its space.
    for (std::string when, name; lines >> when && std::getline(lines >> std::ws, name);)
        (when == "now" ? all.now : all.soon).push_back(name);
    return all;
}

std::set<std::string>::const_iterator match(const std::set<std::string>& files,
                                            const std::vector<std::string>& names) {
    for (const std::string& name : names) {
        // In sorted order, whatever starts with "a/" follows directly from where "a/" would stand,
        // so one look is enough.
        const auto found = files.lower_bound(name);
        if (found == files.end()) continue;
        if (name.ends_with('/') ? found->starts_with(name) : *found == name) return found;
    }
    return files.end();
}

}  // namespace storage::pending
