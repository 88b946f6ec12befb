// The pixels behind image objects: decoded files, captures and snapshots.
//
// Files are decoded when they are first drawn, not when they are opened: their size is read from
// the file's header. Pictures that are no longer shown stay in a cache of limited size.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "platform/storage/Files.h"

struct SDL_Surface;

namespace stage {

struct Picture {
    Picture() = default;
    Picture(const Picture&) = delete;
    virtual ~Picture() = default;

    // RGBA rows from the top, or nullptr if there are no pixels. The caller frees it.
    virtual SDL_Surface* read() = 0;

    int width = 0, height = 0;  // pixels
    bool isOpaque = false;
    uint32_t texture = 0;       // the renderer's, 0 until it is first drawn
    double uEnd = 1, vEnd = 1;  // the texture may be larger
    bool hasSmallerCopies = false;
    bool isLoading = false;  // another thread is decoding it, as it has begun to fade in
};

using PictureRef = std::shared_ptr<Picture>;

// Returns nothing if the file is missing or broken.
PictureRef openPicture(const std::string& path, storage::Directory directory);
// Opens a picture that came inside another file, as the bytes of a PNG or JPEG file. The name must
// be unique: the first picture that had it is kept.
PictureRef openPicture(const std::string& name, const std::string& bytes);

// Whether the whole file can be decoded. This takes a while, so do it on another thread.
bool isPicture(const std::string& path, storage::Directory directory);

void forgetPictures();  // of all directories

// Whether a mask is more than half white at this point, given in fractions of its size. That
// decides whether the point can be touched.
bool isLit(Picture& picture, double u, double v);

}  // namespace stage
