// Keeps the short sounds that were decoded last, since scenes load the same ones over and over.
#pragma once

#include <filesystem>
#include <list>
#include <memory>
#include <string>

#include "platform/sound/SoundFile.h"

namespace sound {

class SoundCache {
  public:
    // Decoded when it is short; a long one would hold up the frame. Nothing when it can't be read.
    std::shared_ptr<SoundFile> load(const std::string& path);

  private:
    struct Entry {
        std::string path;
        std::filesystem::file_time_type written;
        std::shared_ptr<SoundFile> file;
    };

    std::list<Entry> entries_;  // the last used first
    size_t bytes_ = 0;
};

}  // namespace sound
