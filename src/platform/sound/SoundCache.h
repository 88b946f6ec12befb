// Keeps the short sounds that were used last, since scenes load the same ones over and over.
#pragma once

#include <filesystem>
#include <list>
#include <memory>
#include <string>

#include "platform/sound/SoundFile.h"

namespace sound {

class SoundCache {
  public:
    // Returns a file that keeps what it decodes, if it's short. Returns nothing if it can't be
    // read.
    std::shared_ptr<SoundFile> load(const std::string& path);

  private:
    struct Entry {
        std::string path;
        std::filesystem::file_time_type written;
        std::shared_ptr<SoundFile> file;
        size_t bytes;  // once it is decoded
    };

    std::list<Entry> entries_;  // the last used first
    size_t bytes_ = 0;
};

}  // namespace sound
