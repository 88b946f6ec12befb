#include "Workshop.h"

#include <atomic>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

namespace {

const fs::path project = PROJECT_DIRECTORY;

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

// Of the folder and those it lies in, up to tools/ without that one.
uint64_t hashOfSources(const fs::path& folder) {
    uint64_t result = hash("");
    for (fs::path place = folder; !place.empty(); place = place.parent_path()) {
        std::map<std::string, fs::path> files;  // in a fixed order
        for (const auto& entry : fs::directory_iterator(project / "tools" / place)) {
            if (entry.is_regular_file()) files[entry.path().string()] = entry.path();
        }
        for (const auto& [name, path] : files) result = hash(contentOf(path), result);
    }
    return result;
}

// What each file was made from, beside the files.
class Memory {
  public:
    explicit Memory(const fs::path& folder) : file_(folder / ".made") {
        std::ifstream stream(file_);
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

bool makeAll(const Jobs& jobs, const std::string& target, const std::string& only) {
    const fs::path folder = target;
    fs::create_directories(folder);
    std::map<std::string, uint64_t> sources;
    for (const Job& job : jobs) {
        if (sources.count(job.sources) == 0) sources[job.sources] = hashOfSources(job.sources);
    }
    Memory memory(folder);
    std::atomic<size_t> next = 0;
    std::atomic<int> made = 0, failed = 0;
    auto work = [&] {
        for (size_t index = next++; index < jobs.size(); index = next++) {
            const Job& job = jobs[index];
            if (job.path.find(only) == std::string::npos) continue;
            const fs::path byHand = project / "assets/painted" / job.path;
            const fs::path file = folder / job.path;
            const bool isByHand = fs::exists(byHand);
            const uint64_t key =
                isByHand ? hash(contentOf(byHand)) : hash(job.inputs, sources.at(job.sources));
            if (fs::exists(file) && memory.knows(job.path, std::to_string(key))) continue;
            try {
                fs::create_directories(file.parent_path());
                if (isByHand) {
                    fs::copy_file(byHand, file, fs::copy_options::overwrite_existing);
                } else {
                    job.make(file.string());
                }
                memory.remember(job.path, std::to_string(key));
                ++made;
            } catch (const std::exception& error) {
                std::cerr << job.path + ": " + error.what() + "\n";
                ++failed;
            }
        }
    };
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        workers.emplace_back(work);
    }
    workers.clear();
    memory.save();
    std::cout << "pictures and sounds: " << jobs.size() << ", made now: " << made << "\n";
    return failed == 0;
}
