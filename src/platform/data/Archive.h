// Unpacks zip files.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/storage/Files.h"

namespace data {

struct Unzipped : storage::Result {  // damage where the archive is at fault
    std::vector<std::string> files;  // below the folder, in the archive's order
};

// Into a folder of a writable directory, "" for the directory itself. Files of the same name are
// replaced. After an error none of the archive's files is left. One that would grow beyond all
// measure is an error, too, and so is the end of the program.
Unzipped unzip(const std::string& archive, storage::Directory archiveDirectory,
               const std::string& folder, storage::Directory directory);

// The same on another thread, with the answer on the event thread.
void unzipInBackground(const std::string& archive, storage::Directory archiveDirectory,
                       const std::string& folder, storage::Directory directory,
                       std::function<void(const Unzipped&)> done);

}  // namespace data
