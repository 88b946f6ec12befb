/*
 * Unpacks a zip archive in two passes. The first checks each name and counts the places needed
 * before anything is written; the second writes the files through Target, which all draw on one
 * shared allowance of bytes. A single saveAll() follows, and if any step fails, the files written
 * so far are removed again. The background variant runs the same function on another thread and
 * hands its answer to a callback.
 */
#include "platform/data/Archive.h"

#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <memory>

#include "platform/Application.h"

namespace data {
namespace {

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;

// Marks the archive itself as the cause, unlike other failures such as the end of the program.
storage::Result damage(const std::string& error) { return {error, storage::Result::damage}; }

class Target {
  public:
    // The folder gets a closing slash so that an entry can simply be appended: "levels" becomes
    // "levels/", while "" stays empty.
    Target(const std::string& folder, storage::Directory directory)
        : folder_(folder.empty() || folder.ends_with('/') ? folder : folder + "/"),
          directory_(directory) {}

    // Whether the entry stays inside the folder, and the folder inside the directory.
    bool holds(const std::string& entry) const {
        // Compares the resolved paths, not the names as written. The entry's path must begin with
        // the folder's and be longer, so an empty name, which resolves to the folder itself, is
        // refused.
        const std::string place = storage::pathOf(folder_, directory_);
        const std::string path = storage::pathOf(folder_ + entry, directory_);
        return !place.empty() && !entry.starts_with('/') && path.size() > place.size() &&
               path.starts_with(place);
    }

    // Unpacks one file. `room` is how many bytes may still be written, and shrinks by the file's
    // size.
    storage::Result write(zip_t* archive, zip_uint64_t index, const std::string& entry,
                          int64_t& room) const {
        // For "a/b/c.png" this is "a/b" below the folder. It is empty for a file directly in the
        // directory, where nothing has to be made.
        const std::string parent = std::filesystem::path(folder_ + entry).parent_path();
        if (!parent.empty()) {
            const storage::Result made = storage::makeDirectory(parent, directory_);
            if (!made) return made;
        }
        const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(
            zip_fopen_index(archive, index, 0), zip_fclose);
        if (!file) return damage(zip_strerror(archive));
        storage::FileWriter target(folder_ + entry, directory_);
        // Reading in pieces of 65536 bytes keeps a large file from being held in memory whole.
        std::string piece(1 << 16, '\0');
        zip_int64_t size;
        while ((size = zip_fread(file.get(), piece.data(), piece.size())) > 0) {
            if (application::isEnding()) return {"the program ends"};
            // Counts the bytes that really come out and does so before writing them, so the piece
            // that exceeds the allowance never reaches the file.
            if ((room -= size) < 0)
                return damage("the files are too large for such a small archive");
            target.write({piece.data(), static_cast<size_t>(size)});
        }
        // The loop ends both at the end of the file, with 0, and on a read error, with a negative
        // size; only the former keeps the file.
        return size < 0 ? damage(zip_file_strerror(file.get())) : target.keepForNow();
    }

    void remove(const std::string& entry) const { storage::remove(folder_ + entry, directory_); }

  private:
    std::string folder_;
    storage::Directory directory_;
};

}  // namespace

Unzipped unzip(const std::string& name, storage::Directory archiveDirectory,
               const std::string& folder, storage::Directory directory) {
    const std::string path = storage::pathOf(name, archiveDirectory);
    int code = 0;
    const Archive archive(zip_open(path.c_str(), ZIP_RDONLY, &code), zip_discard);
    if (!archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        // The text is copied because zip_error_fini() may free the original.
        const std::string text = zip_error_strerror(&error);
        zip_error_fini(&error);
        return {damage(text), {}};
    }
    const Target target(folder, directory);
    const auto count = static_cast<zip_uint64_t>(zip_get_num_entries(archive.get(), 0));
    const auto nameOf = [&archive](zip_uint64_t index) {
        const char* entry = zip_get_name(archive.get(), index, 0);
        // A missing name becomes "", which holds() then refuses.
        return std::string(entry ? entry : "");
    };
    // Every file and folder takes up space on the disk, even an empty one.
    constexpr int64_t mostPlaces = 20000;
    int64_t places = 0;
    for (zip_uint64_t i = 0; i < count; ++i) {
        const std::string entry = nameOf(i);
        // "a/b/c.png" counts as 3: the file and two folders. Folders shared by several files are
        // counted again each time, so the sum may be higher than what is really made.
        places += 1 + std::count(entry.begin(), entry.end(), '/');
        if (places > mostPlaces) return {damage("too many files and folders"), {}};
        if (!target.holds(entry)) return {damage("not a name for a file: " + entry), {}};
    }
    // Pictures hardly shrink in an archive, and texts are small. An archive that grows by more than
    // this is only out to fill the disk.
    std::error_code ignored;
    // If the size can't be read, the cast yields -1, which merely lowers the allowance by 10
    // bytes. An archive of 1 MiB may grow to 26 MiB.
    const auto size = static_cast<int64_t>(std::filesystem::file_size(path, ignored));
    int64_t room = (16 << 20) + 10 * size;
    storage::Result result;
    std::vector<std::string> files;
    for (zip_uint64_t i = 0; result && i < count; ++i) {
        const std::string entry = nameOf(i);
        if (entry.ends_with('/')) continue;  // a directory, made with its first file
        result = target.write(archive.get(), i, entry, room);
        // Only files written successfully are listed, and these are the ones the clean-up below
        // removes.
        if (result) files.push_back(entry);
    }
    if (result) result = storage::saveAll(directory);
    if (!result) {
        for (const std::string& written : files) target.remove(written);
        files.clear();
    }
    return {result, files};
}

void unzipInBackground(const std::string& archive, storage::Directory archiveDirectory,
                       const std::string& folder, storage::Directory directory,
                       std::function<void(const Unzipped&)> done) {
    // Both functions hold this result, so it lives until the callback has run. The arguments are
    // copied too, since the caller's may be gone before the other thread starts.
    const auto unzipped = std::make_shared<Unzipped>();
    application::inBackground(
        [=] { *unzipped = unzip(archive, archiveDirectory, folder, directory); },
        [unzipped, done = std::move(done)] { done(*unzipped); });
}

}  // namespace data
