/*
 * Turns pictures into textures and back. Decoding reads a picture, premultiplies it and pads its
 * sides, and may run on any thread; upload needs the one with the OpenGL context. A Decoded
 * carries the result from one to the other. load waits for its pictures, while prepare and
 * loadInBackground return at once and upload later. newDrawnPicture skips decoding and fills its
 * texture by drawing.
 */
#include "platform/stage/Textures.h"

#include <GLES2/gl2.h>
#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <bit>
#include <cmath>
#include <cstring>
#include <future>
#include <memory>
#include <optional>
#include <utility>

#include "platform/Application.h"
#include "platform/Memory.h"
#include "platform/stage/Renderer.h"
#include "platform/stage/Tree.h"

namespace stage {

namespace {

// Calls `act` with a framebuffer for drawing into a texture, or reading from it.
void inFramebuffer(GLuint texture, const std::function<void(GLuint framebuffer)>& act) {
    // The caller may be in the middle of drawing into another framebuffer, so that one is bound
    // again afterwards.
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    GLuint framebuffer = 0;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    act(framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    // The texture stays; only the framebuffer around it goes.
    glDeleteFramebuffers(1, &framebuffer);
}

// What was drawn into a texture of its own: captures and snapshots.
struct DrawnPicture : Picture {
    ~DrawnPicture() override { freeTexture(*this); }
    SDL_Surface* read() override {
        if (!texture || !hasRenderer()) return nullptr;
        // The caller must free the surface. Its format has the byte order that glReadPixels
        // writes.
        SDL_Surface* surface =
            SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
        inFramebuffer(texture, [&](GLuint) {
            glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, surface->pixels);
        });
        return surface;
    }
};

// Premultiplies by alpha, so that colors blend without dark or bright seams. Returns whether
// nothing shows through.
bool multiplyAlpha(SDL_Surface& surface) {
    // Expects four bytes per pixel with alpha last.
    bool isOpaque = true;
    for (int y = 0; y < surface.h; ++y) {
        // Rows may be longer in memory than their pixels, so each start is found by the pitch.
        auto* pixel = static_cast<Uint8*>(surface.pixels) + y * surface.pitch;
        for (int x = 0; x < surface.w; ++x, pixel += 4) {
            const unsigned alpha = pixel[3];
            if (alpha == 255) continue;
            isOpaque = false;
            for (int part = 0; part < 3; ++part) {
                // Adding 127 rounds to the nearest value: 3 at alpha 128 is about 1.5 and becomes
                // 2, where plain division would give 1.
                pixel[part] = static_cast<Uint8>((pixel[part] * alpha + 127) / 255);
            }
        }
    }
    return isOpaque;
}

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

struct Decoded {
    Surface surface = nullptr;
    bool isOpaque = false;
};

Surface newSurface(int width, int height) {
    return Surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
}

// For sides that are powers of two, the driver would compile every way of drawing a second time,
// which takes longer than a frame. Such a side gets one more pixel, a copy of the last one.
Surface avoidPowerOfTwoSides(Surface surface) {
    const int width = surface->w, height = surface->h;
    // Each is 1 for a side that needs the extra pixel, and 0 otherwise: 256 by 100 becomes 257 by
    // 100.
    const int right = std::has_single_bit(static_cast<unsigned>(width));
    const int bottom = std::has_single_bit(static_cast<unsigned>(height));
    if (right + bottom == 0) return surface;
    Surface larger = newSurface(width + right, height + bottom);
    if (!larger) return surface;
    // Copies the pixels with their alpha; blending would mix them with the empty surface.
    SDL_SetSurfaceBlendMode(surface.get(), SDL_BLENDMODE_NONE);
    // The shifted copies come first and the one at (0, 0) last. It covers all but the extra column
    // and row, where the shifted copies have left the last pixels.
    for (const int x : {right, 0}) {
        for (const int y : {bottom, 0}) {
            SDL_Rect place = {x, y, width, height};
            SDL_BlitSurface(surface.get(), nullptr, larger.get(), &place);
        }
    }
    return larger;
}

Decoded decode(Picture* picture, bool hasNoAlpha) {
    Surface surface(picture->read());
    if (!surface) return {};
    // A picture known to have no alpha is spared the pass over its pixels.
    const bool isOpaque = hasNoAlpha || multiplyAlpha(*surface);
    return {avoidPowerOfTwoSides(std::move(surface)), isOpaque};
}

// fitIntoTexture may have to ask OpenGL for its limit, so this belongs to the upload and can't
// move into decode. The result is null if there is no memory for the smaller surface.
Surface drawable(Surface surface) {
    int width = surface->w, height = surface->h;
    fitIntoTexture(width, height);
    if (width == surface->w && height == surface->h) return surface;
    Surface smaller = newSurface(width, height);
    if (smaller) SDL_SoftStretchLinear(surface.get(), nullptr, smaller.get(), nullptr);
    return smaller;
}

void upload(Picture& picture, Decoded decoded) {
    if (decoded.surface) {
        // The share of the texture that the picture fills, without the extra pixel: 256 / 257 for
        // a width of 256. It is worked out before drawable shrinks the surface, which leaves the
        // share as it is.
        picture.uEnd = static_cast<double>(picture.width) / decoded.surface->w;
        picture.vEnd = static_cast<double>(picture.height) / decoded.surface->h;
    }
    if (const Surface surface = decoded.surface ? drawable(std::move(decoded.surface)) : nullptr) {
        picture.texture = newTexture(surface->w, surface->h, surface->pixels);
    } else {
        constexpr Uint8 nothing[4] = {};
        // One transparent pixel stands in for a broken picture. As it now has a texture, prepare
        // won't try to decode it again.
        picture.texture = newTexture(1, 1, nothing);
        // What a broken picture was meant to cover shows after all.
        if (picture.isOpaque) Tree::markChanged();
    }
    // Comes after the check above, which needs the value assumed before decoding.
    picture.isOpaque = decoded.isOpaque;
}

}  // namespace

void fitIntoTexture(int& width, int& height) {
    static const int largest = [] {
        // Asked once, so the first call needs the OpenGL context. Every OpenGL ES 2 promises at
        // least 64.
        GLint size = 0;
        glGetIntegerv(GL_MAX_TEXTURE_SIZE, &size);
        return std::max(size, 64);
    }();
    constexpr double mostPixels = 32 << 20;
    // The smallest share wins, so the proportions stay. If the card allows such sides, 8192 by
    // 8192 has twice the most pixels, and a share of about 0.707 makes it 5792 by 5792. Dividing
    // in doubles one side at a time keeps the product from overflowing an int.
    const double share = std::min({1.0, static_cast<double>(largest) / std::max(width, height),
                                   std::sqrt(mostPixels / width / height)});
    // A very thin picture would otherwise round down to no pixels at all.
    width = std::max(static_cast<int>(width * share), 1);
    height = std::max(static_cast<int>(height * share), 1);
}

void setSmoothing(bool isSmooth) {
    const GLint kind = isSmooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, kind);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, kind);
}

uint32_t newTexture(int width, int height, const void* pixels) {
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    // The default filter expects mipmaps, and without them the texture would count as incomplete.
    // Clamping is needed too, since OpenGL ES 2 by itself repeats only textures whose sides are
    // powers of two.
    setSmoothing(true);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    return texture;
}

// Without a renderer this only forgets the number.
void freeTexture(Picture& picture) {
    if (picture.texture && hasRenderer()) glDeleteTextures(1, &picture.texture);
    picture.texture = 0;
}

void load(const std::vector<Picture*>& pictures) {
    std::vector<std::future<Decoded>> decoded;
    for (Picture* picture : pictures) {
        // The last one is decoded on this thread, which would only wait otherwise.
        const auto way = picture == pictures.back() ? std::launch::deferred : std::launch::async;
        // isOpaque is copied here, so the other thread doesn't have to read it from the picture.
        decoded.push_back(std::async(way, decode, picture, picture->isOpaque));
    }
    // Starts with the last picture, since get() decodes that one right here while the other
    // threads go on. The other way round, this thread would first sit idle.
    for (size_t i = pictures.size(); i-- > 0;) upload(*pictures[i], decoded[i].get());
}

void loadInBackground(const PictureRef& picture, const std::function<bool()>& isWanted) {
    // Stays without a value if the picture was no longer wanted. That differs from a Decoded
    // without a surface, which means a broken picture and does get uploaded.
    const auto decoded = std::make_shared<std::optional<Decoded>>();
    application::inBackground(
        [=, source = picture.get(), hasNoAlpha = picture->isOpaque] {
            if (isWanted()) *decoded = decode(source, hasNoAlpha);
        },
        // Only this function holds the picture, since its texture must be freed on the event
        // thread.
        [=] {
            // Cleared in either case, also when nothing was decoded.
            picture->isLoading = false;
            // Looks again, since the picture may have got its texture by another way in the
            // meantime, or the renderer may have stopped.
            if (*decoded && !picture->texture && hasRenderer())
                upload(*picture, *std::move(*decoded));
        });
}

void prepare(const std::vector<PictureRef>& pictures) {
    // Atomic because other threads compare it while this one counts up. Jobs of the first call
    // hold turn 1; after a second call `latest` is 2, so those that haven't begun skip their work.
    static std::atomic<int> latest = 0;
    const int turn = ++latest;
    for (const PictureRef& picture : pictures) {
        if (!picture->texture) loadInBackground(picture, [=] { return turn == latest; });
    }
    // Once these pictures have taken their memory, readies more for what the next tap may show: a
    // capture, its blurred copies, a scene's first picture.
    application::inBackground([] {}, [] { memory::makeReady(32 << 20); });
}

void makeSmallerCopies(Picture& picture) {
    // Without this extension, OpenGL ES 2 makes mipmaps only for sides that are powers of two.
    static const bool isPossible = [] {
        const auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
        return extensions && std::strstr(extensions, "GL_OES_texture_npot");
    }();
    // The flag is set only where copies are possible, and lets them be made just once. The picture
    // must have its texture by then.
    if (!isPossible || std::exchange(picture.hasSmallerCopies, true)) return;
    glBindTexture(GL_TEXTURE_2D, picture.texture);
    glGenerateMipmap(GL_TEXTURE_2D);
    // A later setSmoothing on this texture would replace this filter.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
}

PictureRef newDrawnPicture(int width, int height, const std::function<void(uint32_t)>& draw) {
    auto picture = std::make_shared<DrawnPicture>();
    picture->width = width;
    picture->height = height;
    if (!hasRenderer()) return picture;
    // The new texture's content is undefined, so `draw` has to clear or cover all of it. It must
    // set the viewport as well, since inFramebuffer doesn't.
    picture->texture = newTexture(width, height, nullptr);
    inFramebuffer(picture->texture, draw);
    return picture;
}

}  // namespace stage
