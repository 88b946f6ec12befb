/*
 * Reads, writes and locks files in five places, which start() has to set first: until then
 * pathOf() returns an empty path for every name. The other functions take a name and a Directory
 * and get their path from pathOf(), which refuses names that lead out of the place. Those that
 * change something ask changeable() as well. New content goes through FileWriter, which fills a
 * file beside the target and then renames it, so that nobody sees half of it. The locks are held
 * on the folders themselves.
 */
#include "platform/storage/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cerrno>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string_view>
#include <system_error>
#include <utility>

#include "platform/storage/Places.h"

namespace fs = std::filesystem;

namespace storage {
namespace {

// Indexed by Directory.
std::array<fs::path, 5> places;
// The open folder that carries the lock from lock(). Closing it would give up the lock.
int held = -1;

// The dot hides these files from list(), and clearUnfinished() knows them by this beginning.
constexpr std::string_view unfinished = ".new-";

Result failure(int code) { return {std::system_category().message(code)}; }
// No error gives an empty text, so callers can pass on their code without looking at it. The one
// above makes a text even of 0.
Result failure(const std::error_code& code) { return {code ? code.message() : std::string()}; }

// Relative paths in these variables don't count.
fs::path systemPlace(const char* variable, const char* underHome) {
    const char* set = std::getenv(variable);
    if (set && *set == '/') return set;
    const char* home = std::getenv("HOME");
    if (!home || *home != '/') {
        const passwd* user = getpwuid(getuid());
        home = user && user->pw_dir ? user->pw_dir : "/";
    }
    return fs::path(home) / underHome;
}

// Sets `path` if the file may be changed; otherwise returns the reason why not.
Result changeable(const std::string& name, Directory directory, std::string& path) {
    if (directory == resources) return failure(EROFS);
    path = pathOf(name, directory);
    // An empty name, "." or "a/.." means the place itself. Without this check, removeAll() could
    // delete all of it.
    if (path.empty() || path == pathOf("", directory)) return failure(EPERM);
    return {};
}

// Flushes the folder itself to disk. Otherwise a new name in it may be lost in a power failure.
void keepNames(const fs::path& folder) {
    const int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file);
    close(file);
}

// Removes what interrupted writes have left behind. The newest files stay: another copy of the game
// may still be writing them.
void clearUnfinished(const fs::path& folder) {
    const auto longAgo = fs::file_time_type::clock::now() - std::chrono::minutes(1);
    // Only `error` ends the walk. A file that can't be removed is passed over.
    std::error_code error, ignored;
    fs::recursive_directory_iterator entry(folder, error);
    for (const fs::recursive_directory_iterator end; !error && entry != end;
         entry.increment(error)) {
        const fs::path& path = entry->path();
        if (!path.filename().string().starts_with(unfinished)) continue;
        if (fs::last_write_time(path, ignored) < longAgo) fs::remove(path, ignored);
    }
}

}  // namespace

// With a `home`, everything lies under it, such as "/srv/g/documents" and "/srv/g/caches". Without
// one, the data and the caches go to the user's own folders for each.
void start(const std::string& resourceFolder, const std::string& home) {
    fs::path data = home, cache = home;
    if (home.empty()) {
        data = systemPlace("XDG_DATA_HOME", ".local/share") / "velmarch";
        cache = systemPlace("XDG_CACHE_HOME", ".cache") / "velmarch";
    }
    const auto place = [](Directory directory, const fs::path& path) {
        places[static_cast<size_t>(directory)] =
            path.empty() ? path : fs::absolute(path).lexically_normal();
        std::error_code ignored;
        if (directory != resources) fs::create_directories(path, ignored);
    };
    place(resources, resourceFolder);
    place(documents, data / "documents");
    place(applicationSupport, data / "support");
    place(caches, cache / "caches");
    place(temporary, cache / "temporary");
    clearUnfinished(data);
    if (cache != data) clearUnfinished(cache);
    // Without these, the system would kill the program for writing to a file that has reached its
    // size limit, or to a console that is gone. Now both are errors like a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    std::signal(SIGPIPE, SIG_IGN);
}

// Returns an empty path for a name that isn't allowed, and the place itself for an empty name.
// "a/../b" becomes "b", but in "../b" the ".." remains and is refused. A zero byte is refused
// because system calls would end the name there.
std::string pathOf(const std::string& name, Directory directory) {
    const fs::path& place = places[static_cast<size_t>(directory)];
    const fs::path inside = fs::path(name).lexically_normal();
    if (place.empty() || inside.is_absolute() || name.find('\0') != std::string::npos) return {};
    fs::path path = place;
    for (const fs::path& part : inside) {
        if (part == "..") return {};
        if (part.empty() || part == ".") continue;
        path /= part;
        // Packaged files may be laid out with links, and players may keep their saved game in a
        // folder that they share. Downloaded files mustn't lead out by a link.
        std::error_code ignored;
        const bool mayBeLink = directory == resources || directory == documents;
        // Looks at each part, since a link in the middle leads elsewhere just as one at the end
        // does.
        if (!mayBeLink && fs::is_symlink(path, ignored)) return {};
    }
    return path;
}

bool exists(const std::string& name, Directory directory) {
    const std::string path = pathOf(name, directory);
    return !path.empty() && access(path.c_str(), F_OK) == 0;
}

bool isReadOnly(const std::string& name, Directory directory) {
    const auto isAllowed = [](const fs::path& path, int what) {
        // Asks for the effective user, whose rights count when a file is opened. Plain access()
        // would ask for the real one.
        return faccessat(AT_FDCWD, path.c_str(), what, AT_EACCESS) == 0;
    };
    fs::path path = pathOf(name, directory);
    if (isAllowed(path, F_OK) && !isAllowed(path, W_OK)) return true;
    // A missing folder would be made in the nearest one above that exists.
    do {
        path = path.parent_path();
    } while (!isAllowed(path, F_OK) && path.has_relative_path());
    // The folder matters even if the file itself may be written, because FileWriter makes a new
    // file in it. A name that pathOf() refuses counts as read-only, too.
    return !isAllowed(path, W_OK);
}

std::optional<std::string> read(const std::string& name, Directory directory, uint64_t from,
                                size_t size) {
    const std::string path = pathOf(name, directory);
    std::error_code error;
    if (path.empty() || !fs::is_regular_file(path, error)) return {};
    const uint64_t whole = fs::file_size(path, error);
    if (error) return {};
    // Cut to what is there: of 10 bytes, from 8 with a size of 100 gives 2. From 12 it gives an
    // empty string, not a failure.
    std::string content(std::min<uint64_t>(size, whole - std::min(from, whole)), '\0');
    std::ifstream file(path, std::ios::binary);
    file.seekg(static_cast<std::streamoff>(from));
    if (!file.read(content.data(), static_cast<std::streamsize>(content.size()))) return {};
    return content;
}

Result write(const std::string& name, Directory directory, const std::string& content) {
    FileWriter file(name, directory);
    // An error here or in the constructor stays in the writer, and keep() returns it.
    file.write(content);
    return file.keep();
}

Result rename(const std::string& from, const std::string& to, Directory directory) {
    std::string source, target;
    if (const Result allowed = changeable(from, directory, source); !allowed) return allowed;
    if (const Result allowed = changeable(to, directory, target); !allowed) return allowed;
    return std::rename(source.c_str(), target.c_str()) == 0 ? Result{} : failure(errno);
}

Result remove(const std::string& name, Directory directory) {
    std::string path;
    if (const Result allowed = changeable(name, directory, path); !allowed) return allowed;
    // Also removes an empty folder. A name that doesn't exist is an error here, but not in
    // removeAll().
    return std::remove(path.c_str()) == 0 ? Result{} : failure(errno);
}

Result removeAll(const std::string& name, Directory directory) {
    std::string path;
    if (const Result allowed = changeable(name, directory, path); !allowed) return allowed;
    std::error_code error;
    fs::remove_all(path, error);
    return failure(error);
}

Result makeDirectory(const std::string& name, Directory directory) {
    std::string path;
    if (const Result allowed = changeable(name, directory, path); !allowed) return allowed;
    std::error_code error;
    fs::create_directories(path, error);
    return failure(error);
}

std::vector<std::string> list(const std::string& name, Directory directory) {
    std::vector<std::string> names;
    const std::string path = pathOf(name, directory);
    std::error_code error;
    if (path.empty()) return names;
    for (fs::directory_iterator entry(path, error), end; !error && entry != end;
         entry.increment(error)) {
        const std::string entryName = entry->path().filename();
        if (entryName[0] != '.') names.push_back(entryName);  // skips unfinished files, too
    }
    // The system lists them in no particular order.
    std::sort(names.begin(), names.end());
    return names;
}

FileWriter::FileWriter(const std::string& name, Directory directory) {
    error_ = changeable(name, directory, path_).error;
    if (!error_.empty()) return;
    // In the target's own folder, since a rename works only within one file system. The process
    // number and the counter keep writers apart, as in ".new-4711-1".
    const std::string start =
        fs::path(path_).parent_path() / (std::string(unfinished) + std::to_string(getpid()) + "-");
    static std::atomic<int> number;
    do {  // not mkstemp(), whose files nobody else may read
        fresh_ = start + std::to_string(++number);
        // O_EXCL fails if the name is taken, for example by a leftover of an earlier process with
        // the same number. Then the next number is tried.
        file_ = open(fresh_.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    } while (file_ < 0 && errno == EEXIST);
    if (file_ < 0) fail(errno);
}

FileWriter::~FileWriter() {
    // Still open means never kept, so the unfinished file goes and the target stays as it was.
    if (file_ < 0) return;
    close(file_);
    unlink(fresh_.c_str());
}

Result FileWriter::write(std::string_view piece) {
    while (error_.empty() && !piece.empty()) {
        // May take only part of the piece, or be interrupted by a signal before it takes any. The
        // loop goes on with the rest.
        const ssize_t count = ::write(file_, piece.data(), piece.size());
        if (count > 0) piece.remove_prefix(static_cast<size_t>(count));
        if (count < 0 && errno != EINTR) fail(errno);
    }
    return {error_};
}

Result FileWriter::keep() {
    // Has to come before the rename. Otherwise a power failure could leave the new name with
    // content that never reached the disk.
    if (error_.empty() && fsync(file_) != 0) fail(errno);
    const Result kept = keepForNow();
    if (kept) keepNames(fs::path(path_).parent_path());
    return kept;
}

// Replaces the target in one step but doesn't wait for the disk. After many files, one saveAll()
// can do that for all of them.
Result FileWriter::keepForNow() {
    if (error_.empty() && std::rename(fresh_.c_str(), path_.c_str()) != 0) fail(errno);
    if (!error_.empty()) return {error_};
    close(std::exchange(file_, -1));
    // Makes any later write() or keep() fail, since the file is closed.
    error_ = "the file has been kept already";
    return {};
}

void FileWriter::fail(int code) { error_ = failure(code).error; }

Result saveAll(Directory directory) {
    const int file = open(pathOf("", directory).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return failure(errno);
    // Flushes the whole file system that holds the folder. The error is saved first because
    // close() may change errno.
    const int error = syncfs(file) == 0 ? 0 : errno;
    close(file);
    return error ? failure(error) : Result{};
}

Result lock(Directory directory) {
    // O_CLOEXEC keeps programs started from this one from inheriting the lock and holding it after
    // the end. A second call is refused as busy even in the same program, since the lock belongs
    // to the first opening of the folder.
    const int file = open(pathOf("", directory).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return failure(errno);
    if (flock(file, LOCK_EX | LOCK_NB) == 0) {
        held = file;  // for as long as it is open
        return {};
    }
    const int error = errno;
    close(file);
    return {failure(error).error, error == EWOULDBLOCK ? Result::busy : Result::trouble};
}

// A shared lock still keeps away those who want the directory for themselves.
void announceClosing() { flock(held, LOCK_SH | LOCK_NB); }

bool isClosing(Directory directory) {
    const int file = open(pathOf("", directory).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // Works once the holder has changed to a shared lock, but also if nobody holds one. While the
    // holder's lock is exclusive, it fails at once.
    const bool isShared = flock(file, LOCK_SH | LOCK_NB) == 0;
    close(file);
    return isShared;
}

}  // namespace storage
