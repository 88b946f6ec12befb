// The pixels behind image objects: decoded files, captures and snapshots.
//
// Files are decoded when they are first drawn, not when they are opened: their size is read from
// the file's head. Pictures that nobody shows any more stay in a bounded cache.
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

    // RGBA rows from the top; nothing for a picture that was never drawn. The caller frees it.
    virtual SDL_Surface* read() = 0;

    int width = 0, height = 0;  // pixels
    bool isOpaque = false;
    uint32_t texture = 0;       // the renderer's, 0 until it is first drawn
    double uEnd = 1, vEnd = 1;  // the texture may be larger
    bool hasSmallerCopies = false;
    bool isComing = false;  // another thread decodes it, for what has begun to show it
};

using PictureRef = std::shared_ptr<Picture>;

// Nothing when the file is missing or broken.
PictureRef openPicture(const std::string& path, storage::Directory directory);
// One that came inside another file, as the bytes of a PNG or JPEG file. Nobody else may use the
// name: the picture that first had it is kept.
PictureRef openPicture(const std::string& name, const std::string& bytes);

// Whether the whole file can be decoded, which takes a while: for other threads.
bool isPicture(const std::string& path, storage::Directory directory);

void forgetPictures();  // of all directories

// Whether the picture is white enough to be seen at a point given in fractions of its size; a mask
// decides touches by it.
bool isLit(Picture& picture, double u, double v);

}  // namespace stage
