#include "platform/stage/Picture.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <map>

#include "platform/stage/Renderer.h"
#include "platform/stage/Stage.h"

namespace stage {

namespace {

struct FilePicture : Picture {
    ~FilePicture() override {
        SDL_FreeSurface(lit);
        freeTexture(*this);
    }
    SDL_Surface* read() override {
        SDL_Surface* loaded =
            bytes.empty()
                ? IMG_Load(path.c_str())
                : IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
        if (!loaded) return nullptr;
        SDL_Surface* decoded = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(loaded);
        return decoded;
    }
    std::string path;
    std::string bytes;           // instead of a file
    SDL_Surface* lit = nullptr;  // kept once a mask has been asked for a touch
};

struct Head {
    int width = 0, height = 0;
    bool isOpaque = false;
};

int big16(const unsigned char* bytes) { return bytes[0] << 8 | bytes[1]; }

Head readPng(const unsigned char* head) {
    return {big16(head + 18), big16(head + 22), false};  // as far as anyone knows before decoding
}

// Skips from block to block up to the one that holds the size.
Head readJpeg(FILE* file) {
    std::fseek(file, 2, SEEK_SET);
    unsigned char block[9];
    while (std::fread(block, 1, sizeof block, file) == sizeof block && block[0] == 0xFF) {
        const int kind = block[1];
        const bool isSize =
            kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC;
        if (isSize) return {big16(block + 7), big16(block + 5), true};
        std::fseek(file, big16(block + 2) - 7, SEEK_CUR);
    }
    return {};
}

Head readHead(FILE* file) {
    if (!file) return {};
    unsigned char start[24] = {};
    const size_t size = std::fread(start, 1, sizeof start, file);
    Head head;
    if (size == sizeof start && std::memcmp(start, "\x89PNG", 4) == 0) {
        head = readPng(start);
    } else if (size > 3 && start[0] == 0xFF && start[1] == 0xD8) {
        head = readJpeg(file);
    }
    std::fclose(file);
    return head;
}

// The pictures of the last rooms, so that stepping back and forth decodes nothing.
class Cache {
  public:
    PictureRef find(const std::string& path) {
        const auto known = entries_.find(path);
        if (known == entries_.end()) return nullptr;
        known->second.lastUse = ++uses_;
        return known->second.picture;
    }
    void add(const std::string& path, const PictureRef& picture) {
        entries_[path] = {picture, ++uses_};
        bytes_ += size(*picture);
        while (bytes_ > limit && dropOldest()) {
        }
    }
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
    static auto& cache = *new Cache;
    return cache;
}

PictureRef open(const std::string& path, std::string bytes) {
    if (PictureRef known = cache().find(path)) return known;
    const Head head = readHead(bytes.empty() ? std::fopen(path.c_str(), "rb")
                                             : fmemopen(bytes.data(), bytes.size(), "rb"));
    if (head.width <= 0 || head.height <= 0) return nullptr;
    auto picture = std::make_shared<FilePicture>();
    picture->path = path;
    picture->bytes = std::move(bytes);
    picture->width = head.width;
    picture->height = head.height;
    picture->isOpaque = head.isOpaque;
    cache().add(path, picture);
    return picture;
}

}  // namespace

PictureRef openPicture(const std::string& path, storage::Directory directory) {
    return open(storage::pathOf(path, directory), {});
}

PictureRef openPicture(const std::string& name, const std::string& bytes) {
    return bytes.empty() ? nullptr : open("memory:" + name, bytes);
}

void forgetPictures(storage::Directory directory) {
    cache().forget(std::filesystem::path(storage::pathOf("", directory)) / "");
}

void forgetPictures() { cache().forget(""); }

bool isLit(Picture& picture, double u, double v) {
    auto* file = dynamic_cast<FilePicture*>(&picture);
    if (!file) return true;
    if (!file->lit) file->lit = file->read();
    if (!file->lit) return true;
    int x = std::clamp(static_cast<int>(u * file->width), 0, file->lit->w - 1);
    int y = std::clamp(static_cast<int>(v * file->height), 0, file->lit->h - 1);
    const auto* pixel = static_cast<const Uint8*>(file->lit->pixels) + y * file->lit->pitch + x * 4;
    return pixel[0] * pixel[3] > 127 * 255;
}

}  // namespace stage
