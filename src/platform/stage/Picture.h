// The pixels behind image objects: decoded files, captures and snapshots.
//
// Files are decoded when they are first drawn, not when they are opened: their size is read from the
// file's head. Pictures that nobody shows stay in a bounded cache.
#pragma once

#include <memory>
#include <string>

#include "platform/storage/Files.h"

namespace stage {

struct Picture {
    virtual ~Picture() = default;
    int width = 0, height = 0;  // pixels
};

using PictureRef = std::shared_ptr<Picture>;

// Nothing when the file is missing or broken.
PictureRef openPicture(const std::string& path, storage::Directory directory);

// Whether the picture is white enough to be seen at a point given in fractions of its size; a mask
// decides touches by it.
bool isLit(Picture& picture, double u, double v);

}  // namespace stage
