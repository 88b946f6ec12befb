#include "Workshop.h"

#include <fcntl.h>
#include <malloc.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <mutex>
#include <set>
#include <sstream>
#include <system_error>
#include <thread>
#include <utility>

#include "AllCores.h"
#include "ProjectFolder.h"
#include "platform/storage/Pending.h"

namespace fs = std::filesystem;

namespace {

const fs::path project = projectFolder;

std::string contentOf(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::ostringstream content;
    content << stream.rdbuf();
    return content.str();
}

// FNV-1a: the same on every machine.
uint64_t hash(const std::string& text, uint64_t start = 14695981039346656037ull) {
    for (unsigned char byte : text) start = (start ^ byte) * 1099511628211ull;
    return start;
}

// The headers that a file includes from src/ and from the folders in tools/. Those directly in
// tools/ don't count, because they draw nothing.
std::vector<fs::path> includedBy(const fs::path& file) {
    const std::string start = "#include \"";
    std::vector<fs::path> headers;
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with(start)) continue;
        const std::string name =
            line.substr(start.size(), line.find('"', start.size()) - start.size());
        for (const fs::path& folder : {file.parent_path(), project / "tools", project / "src"}) {
            const fs::path header = (folder / name).lexically_normal();
            if (!fs::is_regular_file(header)) continue;
            if (header.parent_path() != project / "tools") headers.push_back(header);
            break;
        }
    }
    return headers;
}

// Turns a job's `sources` into files. A folder stands for everything in it, and for the files that
// lie directly in the folders above it, except for tools/ itself.
std::set<fs::path> namedBy(const std::string& sources) {
    const fs::path tools = project / "tools";
    std::set<fs::path> files;
    auto take = [&](const fs::directory_entry& entry) {
        if (entry.is_regular_file()) files.insert(entry.path());
    };
    std::istringstream names(sources);
    for (fs::path source; names >> source;) {
        if (fs::is_regular_file(tools / source)) {
            files.insert(tools / source);
            continue;
        }
        for (const auto& entry : fs::recursive_directory_iterator(tools / source)) take(entry);
        while (!(source = source.parent_path()).empty()) {
            for (const auto& entry : fs::directory_iterator(tools / source)) take(entry);
        }
    }
    return files;
}

uint64_t hashOf(const std::set<fs::path>& files) {
    uint64_t result = hash("");
    for (const fs::path& file : files) result = hash(contentOf(file), result);
    return result;
}

// Whether the file isn't empty and, if it is a picture, ends with its format's end marker.
bool isWhole(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary | std::ios::ate);
    if (!stream || stream.tellg() == std::streampos(0)) return false;
    const std::string end = file.extension() == ".jpg"   ? "\xff\xd9"
                            : file.extension() == ".png" ? "IEND\xae\x42\x60\x82"
                                                         : "";
    std::string found(end.size(), 0);
    stream.seekg(-static_cast<std::streamoff>(end.size()), std::ios::end);
    return stream.read(found.data(), static_cast<std::streamsize>(found.size())) && found == end;
}

// Flushes everything written so far to disk, including the file names. Before that, a power cut
// would leave empty files.
void bringToDisk(const fs::path& folder) {
    const int place = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const int error = place < 0 || syncfs(place) != 0 ? errno : 0;
    if (place >= 0) close(place);
    if (error) throw std::system_error(error, std::system_category(), folder);
}

// Remembers what each file was made from, in a list next to the files. A file is listed only once
// it is safely on disk, so that interrupting the work never leaves the list wrong.
class BuildRecord {
  public:
    explicit BuildRecord(const fs::path& folder) : file_(folder / ".made") {
        std::ifstream stream(file_);
        for (std::string path, key; stream >> key && std::getline(stream >> std::ws, path);) {
            keys_[path] = key;
        }
        stream.close();
        // Drop lines that later ones have replaced. If the disk is full, the old list stays.
        const fs::path fresh = file_.string() + ".new";
        std::ofstream tidy(fresh);
        for (const auto& [path, key] : keys_) tidy << key << ' ' << path << '\n';
        tidy.close();
        if (tidy) {
            bringToDisk(folder);
            fs::rename(fresh, file_);
        } else {
            fs::remove(fresh);
        }
        notes_.open(file_, std::ios::app);
    }
    std::string keyOf(const std::string& path) const {
        const std::lock_guard lock(mutex_);
        const auto found = keys_.find(path);
        return found == keys_.end() ? "" : found->second;
    }
    void note(const std::string& path, const std::string& key) {
        const std::lock_guard lock(mutex_);
        keys_[path] = key;
        notes_.clear();  // a full disk may have failed the last write
        notes_ << key << ' ' << path << std::endl;
    }

  private:
    fs::path file_;
    std::map<std::string, std::string> keys_;
    std::ofstream notes_;
    mutable std::mutex mutex_;
};

// Reports progress: on a terminal in a single line, in a log every ten seconds.
class Progress {
  public:
    void show(int done, int all) {
        const std::lock_guard lock(mutex_);
        const auto now = std::chrono::steady_clock::now();
        if (now - last_ < std::chrono::milliseconds(isScreen_ ? 200 : 10000) && done < all) return;
        last_ = now;
        std::cout << (isScreen_ ? "\r" : "") << "Making the game's pictures and sounds: " << done
                  << " of " << all << (isScreen_ && done < all ? "" : "\n") << std::flush;
    }

  private:
    const bool isScreen_ = isatty(STDOUT_FILENO);
    std::chrono::steady_clock::time_point last_ = std::chrono::steady_clock::now();
    std::mutex mutex_;
};

// Hands out the jobs.
class Queue {
  public:
    Queue(const std::vector<const Job*>& jobs, const std::string& folder)
        : jobs_(jobs), folder_(folder) {
        for (const Job* job : jobs) waiting_.insert(job->path), unmade_.insert(job->path);
        announce();
    }
    ~Queue() { storage::pending::announce(folder_, {}); }

    // Returns what the game is waiting for, else what it may need soon, else the next job. Returns
    // null when nothing is left, or only large jobs while enough of those are already being made.
    const Job* take() {
        const std::lock_guard lock(mutex_);
        const storage::pending::Wishes wishes = storage::pending::wishes(folder_);
        const bool evenLarge = large_ < mostLarge;
        const Job* job = takeFirst(wishes.now);
        if (!job) job = takeFirst(wishes.soon, evenLarge);
        const auto next = std::ranges::find_if(
            jobs_, [&](const Job* each) { return evenLarge || !each->isLarge; });
        if (!job && next != jobs_.end()) job = takeFirst({(*next)->path});
        if (job) large_ += job->isLarge;
        return job;
    }
    // Must be called for each job that take() returned.
    void finish(const Job& job) {
        const std::lock_guard lock(mutex_);
        large_ -= job.isLarge;
    }
    const Job* takeAwaited() {
        const std::lock_guard lock(mutex_);
        return takeFirst(storage::pending::wishes(folder_).now);
    }
    // Tells the game not to wait for this job.
    void giveUp(const Job& job) {
        const std::lock_guard lock(mutex_);
        unmade_.erase(job.path);
        announce();
    }

  private:
    const Job* takeFirst(const std::vector<std::string>& names, bool evenLarge = true) {
        for (const std::string& name : names) {
            const auto path = storage::pending::match(waiting_, {name});
            if (path == waiting_.end()) continue;
            const auto place = std::ranges::find(jobs_, *path, &Job::path);
            const Job* const job = *place;
            if (job->isLarge && !evenLarge) continue;
            jobs_.erase(place);
            waiting_.erase(path);
            return job;
        }
        return nullptr;
    }
    void announce() { storage::pending::announce(folder_, unmade_); }

    static constexpr int mostLarge = 2;
    std::vector<const Job*> jobs_;  // not yet begun
    const std::string folder_;
    std::set<std::string> waiting_;  // paths of those
    std::set<std::string> unmade_;   // as announced to the game
    int large_ = 0;                  // from take(), and not finished yet
    std::mutex mutex_;
};

class Workshop {
  public:
    explicit Workshop(const fs::path& folder) : folder_(folder), record_(folder) {}

    // Returns false if the file exists and is up to date.
    bool isDue(const Job& job) {
        const std::string known = record_.keyOf(job.path), key = keyOf(job);
        const bool isThere = isWhole(folder_ / job.path);
        if (isThere && known.substr(0, known.find('/')) == key) return false;
        if (!isThere || !job.fingerprint || fs::exists(byHand(job))) return true;
        if (known.substr(known.find('/') + 1) != fingerprintOf(job)) return true;
        record_.note(job.path, key + '/' + fingerprintOf(job));
        return false;
    }

    void make(const Job& job) {
        const fs::path file = folder_ / job.path;
        fs::create_directories(file.parent_path());
        const fs::path unfinished = file.parent_path() / (".new-" + file.filename().string());
        struct Removal {
            const fs::path& file;
            ~Removal() {
                std::error_code ignored;
                fs::remove(file, ignored);
            }
        } unlessKept{unfinished};
        const bool isByHand = fs::exists(byHand(job));
        if (isByHand) {
            fs::copy_file(byHand(job), unfinished, fs::copy_options::overwrite_existing);
        } else {
            job.make(unfinished.string());
        }
        if (!isWhole(unfinished)) throw std::runtime_error("it could not be written whole");
        record_.note(job.path, "-");  // fits neither the old file nor the new one
        fs::rename(unfinished, file);
        const bool hasFingerprint = job.fingerprint && !isByHand;
        const std::string key = keyOf(job) + (hasFingerprint ? '/' + fingerprintOf(job) : "");
        const std::lock_guard lock(mutex_);
        made_.emplace_back(job.path, key);
    }

    // Saves the work of a few seconds at a time: syncing after each file would take too long.
    void keepNowAndThen() {
        constexpr std::chrono::seconds pause(5);
        {
            const std::lock_guard lock(mutex_);
            const auto now = std::chrono::steady_clock::now();
            if (now - lastKept_ < pause) return;
            lastKept_ = now;
        }
        keep();
    }
    void keep() {
        std::vector<std::pair<std::string, std::string>> made;
        {
            const std::lock_guard lock(mutex_);
            made.swap(made_);
        }
        if (made.empty()) return;
        bringToDisk(folder_);
        for (const auto& [path, key] : made) record_.note(path, key);
    }

  private:
    static fs::path byHand(const Job& job) { return project / "assets/painted" / job.path; }

    std::string keyOf(const Job& job) {
        if (fs::exists(byHand(job))) return std::to_string(hash(contentOf(byHand(job))));
        // What the fingerprint depends on may be anywhere in the sources' top folder.
        const std::string sources =
            job.fingerprint ? job.sources.substr(0, job.sources.find('/')) : job.sources;
        return std::to_string(hash(job.inputs, sum(sources, true)));
    }
    // The files that the sources include needn't be hashed: the fingerprint already reflects them.
    std::string fingerprintOf(const Job& job) {
        return std::to_string(hash(std::to_string(job.fingerprint()), sum(job.sources, false)));
    }
    uint64_t sum(const std::string& sources, bool withIncluded) {
        const std::lock_guard lock(mutex_);
        const auto [place, isNew] = sums_.try_emplace({sources, withIncluded});
        if (isNew) place->second = hashOf(withIncluded ? filesBehind(sources) : namedBy(sources));
        return place->second;
    }

    fs::path folder_;
    BuildRecord record_;
    std::map<std::pair<std::string, bool>, uint64_t> sums_;
    std::vector<std::pair<std::string, std::string>> made_;  // path and key, not yet noted
    std::chrono::steady_clock::time_point lastKept_ = std::chrono::steady_clock::now();
    std::mutex mutex_;
};

}  // namespace

std::set<fs::path> filesBehind(const std::string& sources) {
    const fs::path tools = project / "tools";
    std::set<fs::path> files, open = namedBy(sources);
    while (!open.empty()) {
        const fs::path file = open.extract(open.begin()).value();
        if (!files.insert(file).second) continue;
        for (const fs::path& header : includedBy(file)) {
            open.insert(header);
            const fs::path behind = fs::path(header).replace_extension(".cpp");
            const bool isOfTools = *header.lexically_relative(tools).begin() != "..";
            if (isOfTools && fs::is_regular_file(behind)) open.insert(behind);
        }
    }
    return files;
}

bool makeAll(const Jobs& jobs, const std::string& folder, const std::string& only,
             bool waitsForRoom, int cores) {
    fs::create_directories(folder);
    storage::pending::announce(folder, {});
    Workshop workshop(folder);
    std::vector<const Job*> due;
    std::mutex mutex;
    onAllCores(jobs, [&](const Job& job) {
        try {
            if (job.path.find(only) == std::string::npos || !workshop.isDue(job)) return;
        } catch (const std::exception&) {
            // It can't be drawn. The attempt to make it will say why.
        }
        const std::lock_guard lock(mutex);
        due.push_back(&job);
    });
    std::ranges::sort(due);  // back into the order of the list
    Queue queue(due, folder);
    Progress progress;
    std::atomic<int> done = 0, failed = 0;
    auto attempt = [&](const std::string& what, const std::function<void()>& work) {
        try {
            work();
            return true;
        } catch (const std::exception& error) {
            std::cerr << what + ": " + error.what() + "\n";
            return false;
        }
    };
    auto isFull = [&] { return storage::pending::isDiskFull(folder); };
    auto make = [&](const Job& job) {
        bool isMade = false;
        do {
            while (waitsForRoom && isFull())
                std::this_thread::sleep_for(std::chrono::milliseconds(100));
            isMade = !isFull() && attempt(job.path, [&] {
                workshop.make(job);
                workshop.keepNowAndThen();
            });
        } while (!isMade && waitsForRoom && isFull());
        if (!isMade) {
            ++failed;
            queue.giveUp(job);
        }
        const int number = ++done;
        // Returns memory that only the largest jobs needed, since the game may be running, too. It
        // isn't done more often because the next jobs have to fetch some of it again.
        if (number % 1024 == 0) malloc_trim(0);
        progress.show(number, static_cast<int>(due.size()));
    };
    // What the game is waiting for starts at once, whatever the other threads are doing.
    const auto hurry = [&](const std::stop_token& end) {
        for (; !end.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(10))) {
            while (const Job* job = queue.takeAwaited()) make(*job);
        }
    };
    const auto work = [&](const std::stop_token&) {
        while (const Job* job = queue.take()) {
            make(*job);
            queue.finish(*job);
        }
    };
    std::vector<std::jthread> hurried = workers(hurry, cores);
    workers(work, cores).clear();
    hurried.clear();
    if (!attempt(folder, [&] { workshop.keep(); })) ++failed;
    if (failed > 0 && isFull()) std::cerr << "The disk is full.\n";
    return failed == 0;
}
