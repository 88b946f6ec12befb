// Reads a sound file piece by piece, as it plays.
#pragma once

#include <sndfile.h>

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace sound {

class SoundFile {
  public:
    // Returns nothing if the file is missing, broken or has more than two channels.
    static std::shared_ptr<SoundFile> open(const std::string& path);

    int rate() const { return info_.samplerate; }
    double duration() const { return 1000.0 * info_.frames / info_.samplerate; }
    size_t decodedBytes() const { return sizeof(float) * info_.channels * info_.frames; }

    // Keeps whatever is decoded from now on, so that several voices can read it at once.
    void keep();
    bool isKept() const { return isKept_; }
    bool isDecoded() const { return !file_; }  // to its end

    // Reads up to `count` stereo frames from a position on. Returns how many it has read; 0 at the
    // end.
    size_t read(int64_t position, float* stereo, size_t count);

  private:
    struct Close {
        void operator()(SNDFILE* file) const { sf_close(file); }
    };

    int64_t framesDecoded() const { return static_cast<int64_t>(decoded_.size()) / info_.channels; }
    void decodeUpTo(int64_t frame);

    std::unique_ptr<SNDFILE, Close> file_;
    SF_INFO info_ = {};
    int64_t position_ = 0;  // in the file
    bool isKept_ = false;
    std::vector<float> decoded_;
};

}  // namespace sound
