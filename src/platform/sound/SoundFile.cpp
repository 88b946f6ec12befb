#include "platform/sound/SoundFile.h"

#include <algorithm>

namespace sound {
namespace {

// Whether to believe what a file says of itself. A broken one may never end if it was cut short, or
// take up all memory if its rate is wrong.
bool isPlausible(const SF_INFO& info) {
    constexpr int lowestRate = 4000, highestRate = 192000;
    constexpr int64_t longest = 3600;  // seconds
    return info.channels <= 2 && info.samplerate >= lowestRate && info.samplerate <= highestRate &&
           info.frames > 0 && info.frames / info.samplerate < longest;
}

}  // namespace

std::shared_ptr<SoundFile> SoundFile::open(const std::string& path) {
    auto opened = std::make_shared<SoundFile>();
    opened->file_.reset(sf_open(path.c_str(), SFM_READ, &opened->info_));
    if (!opened->file_ || !isPlausible(opened->info_)) return nullptr;
    return opened;
}

void SoundFile::keep() {
    isKept_ = true;
    sf_seek(file_.get(), 0, SEEK_SET);
    decoded_.reserve(info_.frames * info_.channels);
    decodeUpTo(1);
}

void SoundFile::decodeUpTo(int64_t frame) {
    constexpr sf_count_t most = 1 << 12;
    std::vector<float> piece;
    while (file_ && framesDecoded() < frame) {
        piece.resize(most * info_.channels);
        const sf_count_t count = sf_readf_float(file_.get(), piece.data(), most);
        if (count > 0) {
            decoded_.insert(decoded_.end(), piece.begin(), piece.begin() + count * info_.channels);
        } else {
            info_.frames = framesDecoded();  // an MP3's header may only have guessed this
            file_.reset();
        }
    }
}

size_t SoundFile::read(int64_t position, float* stereo, size_t count) {
    if (isKept_) decodeUpTo(position + static_cast<int64_t>(count));
    const int64_t end = isKept_ ? framesDecoded() : info_.frames;
    if (position >= end) return 0;
    if (isKept_) {
        count = std::min<size_t>(count, end - position);
        std::copy_n(&decoded_[position * info_.channels], count * info_.channels, stereo);
    } else {
        if (position != position_) sf_seek(file_.get(), position, SEEK_SET);
        count = std::max<sf_count_t>(sf_readf_float(file_.get(), stereo, count), 0);
        position_ = position + count;
    }
    if (info_.channels == 1) {
        for (size_t n = count; n-- > 0;) stereo[2 * n] = stereo[2 * n + 1] = stereo[n];
    }
    return count;
}

}  // namespace sound
