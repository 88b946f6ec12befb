/*
 * Looks a file up by path and write time, so a changed one is opened anew, and drops the entries
 * unused for longest when the total outgrows the room.
 */
#include "platform/sound/SoundCache.h"

#include <algorithm>

namespace sound {
namespace {

constexpr size_t longest = 2 << 20;  // bytes: 6 seconds in stereo
constexpr size_t room = 32 << 20;

}  // namespace

std::shared_ptr<SoundFile> SoundCache::load(const std::string& path) {
    std::error_code ignored;
    const auto written = std::filesystem::last_write_time(path, ignored);
    const auto found = std::find_if(entries_.begin(), entries_.end(), [&](const Entry& entry) {
        return entry.path == path && entry.written == written;
    });
    if (found != entries_.end()) {
        entries_.splice(entries_.begin(), entries_, found);
        return found->file;
    }
    std::shared_ptr<SoundFile> file = SoundFile::open(path);
    // Long files aren't shared: each load gets its own reading position.
    if (!file || file->decodedBytes() > longest) return file;
    file->keep();
    // keep() has tried the first piece; if nothing decodes, it sets the length to 0.
    if (file->duration() == 0) return nullptr;
    entries_.push_front({path, written, file, file->decodedBytes()});
    bytes_ += entries_.front().bytes;
    // Subtracts the stored size, since decodedBytes() may change when decoding reaches the real
    // end.
    for (; bytes_ > room; entries_.pop_back()) bytes_ -= entries_.back().bytes;
    return file;
}

}  // namespace sound
