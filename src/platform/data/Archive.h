// Unpacks zip files.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/storage/Files.h"

namespace data {

struct Unzipped : storage::Result {  // of the kind `damage` if the archive is at fault
    std::vector<std::string> files;  // relative to the folder, in the archive's order
};

// Unpacks into a folder of a writable directory; "" is the directory itself. Files of the same name
// are replaced. Also fails if the files would grow out of all proportion, or if the program ends.
// After a failure none of the archive's files are left.
Unzipped unzip(const std::string& archive, storage::Directory archiveDirectory,
               const std::string& folder, storage::Directory directory);

// The same on another thread, with the answer on the event thread.
void unzipInBackground(const std::string& archive, storage::Directory archiveDirectory,
                       const std::string& folder, storage::Directory directory,
                       std::function<void(const Unzipped&)> done);

}  // namespace data
