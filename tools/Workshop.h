// Makes the game's pictures and sounds: each is a job that writes one file.
//
// A job runs again only when its inputs or its sources have changed. A file with the same path in
// assets/painted/ is used instead. The work may be interrupted at any time.
//
// A running game says what it needs next (platform/storage/Pending.h), and that is made first.
#pragma once

#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "AllCores.h"

struct Job {
    std::string path;  // in the game's resources
    // The folders and files in tools/ that make it, such as "pictures/interface". What they include
    // counts as well.
    std::string sources;
    std::string inputs;  // what else decides the result
    std::function<void(const std::string& file)> make;
    // For slow jobs: quickly computes a fingerprint of what would be drawn. As long as it stays the
    // same, the file is kept, whatever else has changed around the sources.
    std::function<uint64_t()> fingerprint = {};
    std::string area = {};  // made along with this area's rooms, unless it's needed earlier
    // Takes so much memory that only two are made at once, unless the game waits for more.
    bool isLarge = false;
};
using Jobs = std::vector<Job>;

// All files that affect what these sources make: also those they include and, for headers in
// tools/, the .cpp files of the same name.
std::set<std::filesystem::path> filesBehind(const std::string& sources);

// Makes all jobs whose path contains `only`, in this order unless the game asks for others first.
// Returns false if any failed; the rest is made all the same. If the disk is full, everything
// fails, unless `waitsForRoom` is set. `cores` may be larger than the real number, to behave as on
// a larger machine.
bool makeAll(const Jobs& jobs, const std::string& folder, const std::string& only,
             bool waitsForRoom = false, int cores = countCores());
