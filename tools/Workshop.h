// Makes the game's pictures and sounds: each is a job that writes one file.
//
// A job runs again only when its inputs or its sources have changed. A file in assets/painted/ with
// the same path is used instead. The making may be interrupted at any time.
//
// While the game runs, it says what it needs next (platform/storage/Coming.h). That is made first.
#pragma once

#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "AllCores.h"

struct Job {
    std::string path;  // in the game's resources
    // The folders and files in tools/ that make it: "pictures/interface". What they include counts,
    // too.
    std::string sources;
    std::string inputs;  // what else decides the result
    std::function<void(const std::string& file)> make;
    // For what is slow to make: tells fast what the sources are about to draw from the inputs. The
    // file stays while that does, whatever else has changed around the sources.
    std::function<uint64_t()> fingerprint = {};
    std::string area = {};  // whose rooms it comes with, if it isn't needed before
    // Takes so much memory that only two are made at once, unless the game waits for more.
    bool isLarge = false;
};
using Jobs = std::vector<Job>;

// All files that decide what these sources make: what they include, too, and the .cpp beside a
// header of tools/.
std::set<std::filesystem::path> filesBehind(const std::string& sources);

// In this order, as far as the game has no wishes. Only paths with `only` in them. False if
// something failed; the rest is made all the same. On a full disk everything fails, unless it waits
// until there is room. With more cores than there are, it works as on a larger machine.
bool makeAll(const Jobs& jobs, const std::string& folder, const std::string& only,
             bool waitsForRoom = false, int cores = countCores());
