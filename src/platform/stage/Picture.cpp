/*
 * Opens pictures by reading only their headers, and decodes the pixels when read() is called. Both
 * forms of openPicture() lead to open(), which returns the cached picture for a path or makes a
 * FilePicture and adds it to the one shared cache. The cache evicts by age, but only pictures that
 * nobody else holds. isPicture() goes around the cache, and isLit() keeps its own decoded copy
 * inside the picture.
 */
#include "platform/stage/Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <filesystem>
#include <map>

#include "platform/stage/Jpeg.h"
#include "platform/stage/PictureHeader.h"
#include "platform/stage/Stage.h"
#include "platform/stage/Textures.h"
#include "platform/storage/Pending.h"

namespace stage {

namespace {

// Opens the bytes, if there are any, instead of the file.
FILE* openFile(const std::string& path, std::string& bytes) {
    // The stream from fmemopen() reads straight from the string, so the bytes must stay in place
    // as long as it is in use.
    return bytes.empty() ? std::fopen(path.c_str(), "rb")
                         : fmemopen(bytes.data(), bytes.size(), "rb");
}

SDL_Surface* readOther(FILE* file) {
    // readJpeg() has already read from the file, so decoding has to start over from the beginning.
    std::rewind(file);
    // SDL_FALSE leaves the file open for read() to close; the 1 frees only the SDL wrapper around
    // it.
    SDL_Surface* loaded = IMG_Load_RW(SDL_RWFromFP(file, SDL_FALSE), 1);
    if (!loaded) return nullptr;
    SDL_Surface* decoded = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(loaded);
    return decoded;
}

struct FilePicture : Picture {
    ~FilePicture() override {
        SDL_FreeSurface(lit);
        freeTexture(*this);
    }
    SDL_Surface* read() override {
        FILE* file = openFile(path, bytes);
        if (!file) return nullptr;
        bool isEndless = false;
        SDL_Surface* decoded = readJpeg(file, isEndless);
        // Other formats are tried only if readJpeg() returned nothing and didn't set isEndless.
        if (!decoded && !isEndless) decoded = readOther(file);
        std::fclose(file);
        return decoded;
    }
    std::string path;
    std::string bytes;           // instead of a file
    SDL_Surface* lit = nullptr;  // kept once isLit() has needed it
};

// The pictures of the last rooms, so that stepping back and forth decodes nothing.
class Cache {
  public:
    PictureRef find(const std::string& path) {
        const auto known = entries_.find(path);
        if (known == entries_.end()) return nullptr;
        known->second.lastUse = ++uses_;
        return known->second.picture;
    }
    // The path must not be in the cache yet, or its size would be counted twice; open() makes sure
    // by calling find() first. The new picture can't be dropped by the loop, as the caller holds
    // it too.
    void add(const std::string& path, const PictureRef& picture) {
        entries_[path] = {picture, ++uses_};
        bytes_ += size(*picture);
        while (bytes_ > limit && dropOldest()) {
        }
    }
    // A picture still held elsewhere lives on with its holders, but the next opening of its path
    // makes a new one.
    void forget(const std::string& folder) {
        std::erase_if(entries_, [&](const auto& entry) {
            const bool isInside = entry.first.starts_with(folder);
            if (isInside) bytes_ -= size(*entry.second.picture);
            return isInside;
        });
    }

  private:
    static constexpr size_t limit = 128 << 20;

    struct Entry {
        PictureRef picture;
        uint64_t lastUse = 0;
    };

    // Counts four bytes per pixel whether or not the picture has been decoded: 1280 x 720 counts
    // as 3,686,400 bytes, so 36 of that size fit within the limit.
    static size_t size(const Picture& picture) {
        return static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height) * 4;
    }
    bool dropOldest() {
        auto oldest = entries_.end();
        for (auto each = entries_.begin(); each != entries_.end(); ++each) {
            const bool isShown = each->second.picture.use_count() > 1;
            if (isShown) continue;
            if (oldest == entries_.end() || each->second.lastUse < oldest->second.lastUse) {
                oldest = each;
            }
        }
        // When every entry is in use, this ends the loop in add(), and the cache stays above its
        // limit.
        if (oldest == entries_.end()) return false;
        bytes_ -= size(*oldest->second.picture);
        entries_.erase(oldest);
        return true;
    }

    std::map<std::string, Entry> entries_;
    uint64_t uses_ = 0;
    size_t bytes_ = 0;
};

Cache& cache() {
    // The cache is never destroyed, so the pictures left in it don't call freeTexture() while the
    // program exits.
    static auto& cache = *new Cache;
    return cache;
}

PictureRef open(const std::string& path, std::string bytes) {
    if (PictureRef known = cache().find(path)) return known;
    const PictureHeader header = readPictureHeader(openFile(path, bytes));
    if (header.width == 0) return nullptr;
    auto picture = std::make_shared<FilePicture>();
    picture->path = path;
    // The bytes may be moved only now, after the header has been read from them.
    picture->bytes = std::move(bytes);
    picture->width = header.width;
    picture->height = header.height;
    picture->isOpaque = header.isOpaque;
    cache().add(path, picture);
    return picture;
}

}  // namespace

PictureRef openPicture(const std::string& path, storage::Directory directory) {
    const std::string file = storage::pathOf(path, directory);
    PictureRef picture = open(file, {});
    if (picture || directory != storage::resources) return picture;
    // A failed open() leaves no entry behind, so the second attempt looks at the file again.
    // await() gets the path as the caller gave it, not the result of pathOf().
    storage::pending::await({path});
    return open(file, {});
}

PictureRef openPicture(const std::string& name, const std::string& bytes) {
    // The prefix keeps these names apart from the paths of files in the cache.
    return bytes.empty() ? nullptr : open("memory:" + name, bytes);
}

bool isPicture(const std::string& path, storage::Directory directory) {
    FilePicture picture;
    picture.path = storage::pathOf(path, directory);
    // The header comes first, so that a missing or unreadable file is turned down without
    // decoding.
    if (readPictureHeader(std::fopen(picture.path.c_str(), "rb")).width == 0) return false;
    SDL_Surface* decoded = picture.read();
    SDL_FreeSurface(decoded);
    return decoded != nullptr;
}

void forgetPictures(storage::Directory directory) {
    cache().forget(std::filesystem::path(storage::pathOf("", directory)) / "");
}

void forgetPictures() { cache().forget(""); }

bool isLit(Picture& picture, double u, double v) {
    auto* file = dynamic_cast<FilePicture*>(&picture);
    if (!file) return true;
    if (!file->lit) file->lit = file->read();
    // A mask whose pixels can't be had blocks no touches.
    if (!file->lit) return true;
    // A u of 1 on a picture 100 wide gives 100 and is brought back to 99, the last column.
    int x = std::clamp(static_cast<int>(u * file->width), 0, file->lit->w - 1);
    int y = std::clamp(static_cast<int>(v * file->height), 0, file->lit->h - 1);
    const auto* pixel = static_cast<const Uint8*>(file->lit->pixels) + y * file->lit->pitch + x * 4;
    // Red stands for the gray value and is weighted by alpha: white with alpha 128 gives 32640 and
    // is lit, with alpha 127 it gives exactly 32385 and isn't.
    return pixel[0] * pixel[3] > 127 * 255;
}

}  // namespace stage
