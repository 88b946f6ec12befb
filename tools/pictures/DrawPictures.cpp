// Draws the game's pictures into its resources: draw-pictures FOLDER [only paths with this in them]
#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

#include "Picture.h"
#include "interface/Interface.h"
#include "scenery/Scenery.h"

namespace fs = std::filesystem;

namespace {

const fs::path project = PROJECT_DIRECTORY;

// A file that can't be opened gives an empty string here, not an error.
std::string contentOf(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::ostringstream content;
    content << stream.rdbuf();
    return content.str();
}

// FNV-1a: the same on every machine.
uint64_t hash(const std::string& text, uint64_t start = 14695981039346656037ull) {
    // Feeding in an earlier result as `start` continues it: hash(b, hash(a)) equals hash(a + b).
    // The bytes must be unsigned, or those above 127 would be sign-extended where char is signed
    // and give another result there.
    for (unsigned char byte : text) start = (start ^ byte) * 1099511628211ull;
    return start;
}

// Looks only at files lying directly in the two folders, not in folders below them. A change in
// tools/pictures itself therefore affects all jobs, one in a job's own folder only the jobs that
// name it.
uint64_t hashOfSources(const std::string& folder) {
    // A directory is listed in no particular order, but the chained hash depends on the order, so
    // the map sorts the files by path first.
    std::map<std::string, fs::path> files;  // in a fixed order
    for (const fs::path& place : {project / "tools/pictures" / folder, project / "tools/pictures"}) {
        for (const auto& entry : fs::directory_iterator(place)) {
            if (entry.is_regular_file()) files[entry.path().string()] = entry.path();
        }
    }
    uint64_t result = hash("");
    for (const auto& [name, path] : files) {
        // This file only runs the jobs, so editing it doesn't cause everything to be drawn again.
        if (path.filename() != "DrawPictures.cpp") result = hash(contentOf(path), result);
    }
    return result;
}

// What each file was made from, beside the pictures.
class Memory {
  public:
    explicit Memory(const fs::path& folder) : file_(folder / ".drawn") {
        std::ifstream stream(file_);
        // The key comes first because it has no spaces; the rest of the line is the path, which
        // may have some. Without a file the map stays empty, and everything is drawn.
        for (std::string path, key; stream >> key && std::getline(stream >> std::ws, path);) {
            keys_[path] = key;
        }
    }
    bool knows(const std::string& path, const std::string& key) const {
        const auto found = keys_.find(path);
        return found != keys_.end() && found->second == key;
    }
    void remember(const std::string& path, const std::string& key) {
        const std::lock_guard lock(mutex_);
        keys_[path] = key;
    }
    // Takes no lock, so it must run after the workers have ended. Entries that this run didn't
    // touch are written back as well.
    void save() const {
        std::ofstream stream(file_);
        for (const auto& [path, key] : keys_) stream << key << ' ' << path << '\n';
    }

  private:
    fs::path file_;
    std::map<std::string, std::string> keys_;
    std::mutex mutex_;
};

}  // namespace

int main(int argc, char** argv) {
    if (argc < 2) {
        std::cerr << "draw-pictures FOLDER [PART OF A PATH]\n";
        return 2;
    }
    const fs::path folder = argv[1];
    const std::string only = argc > 2 ? argv[2] : "";
    fs::create_directories(folder);

    PictureJobs jobs;
    addInterface(jobs);
    addItemPictures(jobs);
    addRoomPictures(jobs);

    std::map<std::string, uint64_t> sources;
    for (const PictureJob& job : jobs) {
        // Each folder is hashed once, before the workers start. They only read this map, so it
        // needs no lock.
        if (sources.count(job.folder) == 0) sources[job.folder] = hashOfSources(job.folder);
    }
    Memory memory(folder);
    std::atomic<size_t> next = 0;
    std::atomic<int> drawn = 0, failed = 0;
    auto work = [&] {
        // The atomic counter gives each index to exactly one worker.
        for (size_t index = next++; index < jobs.size(); index = next++) {
            const PictureJob& job = jobs[index];
            // An empty `only` is found in every path, so nothing is skipped then.
            if (job.path.find(only) == std::string::npos) continue;
            const fs::path painted = project / "assets/painted" / job.path;
            const fs::path target = folder / job.path;
            const bool isPainted = fs::exists(painted);
            const uint64_t key =
                isPainted ? hash(contentOf(painted)) : hash(job.inputs, sources.at(job.folder));
            // The key alone isn't enough: a picture that was deleted from the folder has to be
            // made again.
            if (fs::exists(target) && memory.knows(job.path, std::to_string(key))) continue;
            // An exception that left a thread would end the whole program. Caught here, it costs
            // one picture.
            try {
                fs::create_directories(target.parent_path());
                if (isPainted) {
                    fs::copy_file(painted, target, fs::copy_options::overwrite_existing);
                } else {
                    save(job.draw(), target);
                }
                // Only after the file is written, so that a failed picture is tried again in the
                // next run.
                memory.remember(job.path, std::to_string(key));
                ++drawn;
            } catch (const std::exception& error) {
                std::cerr << job.path + ": " + error.what() + "\n";
                ++failed;
            }
        }
    };
    std::vector<std::jthread> workers;
    // hardware_concurrency() may return 0 if the number is unknown.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        workers.emplace_back(work);
    }
    // Destroying a jthread waits for its end. The memory and the counts below are complete only
    // after that.
    workers.clear();
    memory.save();
    std::cout << "pictures: " << jobs.size() << ", drawn now: " << drawn << "\n";
    return failed == 0 ? 0 : 1;
}
