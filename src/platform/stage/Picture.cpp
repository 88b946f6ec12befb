#include "platform/stage/Picture.h"

#include <SDL_image.h>

#include <algorithm>

#include "platform/stage/Stage.h"

namespace stage {

namespace {

struct FilePicture : Picture {
    explicit FilePicture(SDL_Surface* decoded) : surface(decoded) {
        width = surface->w;
        height = surface->h;
    }
    ~FilePicture() override { SDL_FreeSurface(surface); }
    SDL_Surface* surface;  // RGBA
};

}  // namespace

PictureRef openPicture(const std::string& path, storage::Directory directory) {
    SDL_Surface* loaded = IMG_Load(storage::pathOf(path, directory).c_str());
    if (!loaded) return nullptr;
    SDL_Surface* decoded = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
    SDL_FreeSurface(loaded);
    return decoded ? std::make_shared<FilePicture>(decoded) : nullptr;
}

bool isLit(Picture& picture, double u, double v) {
    auto* file = dynamic_cast<FilePicture*>(&picture);
    if (!file) return true;
    int x = std::clamp(static_cast<int>(u * file->width), 0, file->width - 1);
    int y = std::clamp(static_cast<int>(v * file->height), 0, file->height - 1);
    const auto* pixel = static_cast<const Uint8*>(file->surface->pixels) +
                        y * file->surface->pitch + x * 4;
    return pixel[0] * pixel[3] > 127 * 255;
}

}  // namespace stage
