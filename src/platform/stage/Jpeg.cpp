/*
 * Decodes JPEG files into RGBA surfaces with libjpeg, and encodes pictures through SDL_image. The
 * library reports a fatal error by calling a handler that mustn't return, so reading jumps back to
 * its start and cleans up there. The same way out stops files with too many scans. Writing
 * collects the whole file in memory before it reaches storage.
 */
#include "platform/stage/Jpeg.h"

#include <SDL_image.h>
#include <jpeglib.h>

#include <csetjmp>
#include <vector>

namespace stage {

namespace {

// Derives from the library's own struct, so that the handler can cast `err` back and reach
// `escape`.
struct Errors : jpeg_error_mgr {
    std::jmp_buf escape;  // where the library jumps on an error
};

constexpr int mostScans = 100;  // ten are usual, and a file of thousands would take minutes

// The library calls this while it decodes. The cast holds only because it is installed for reading
// alone.
void countScans(j_common_ptr jpeg) {
    if (reinterpret_cast<j_decompress_ptr>(jpeg)->input_scan_number > mostScans)
        jpeg->err->error_exit(jpeg);
}

}  // namespace

SDL_Surface* readJpeg(FILE* file, bool& isEndless) {
    // Volatile, because it changes between setjmp and longjmp; otherwise its value would be
    // undefined after the jump, and it couldn't be freed.
    SDL_Surface* volatile surface = nullptr;
    jpeg_decompress_struct jpeg = {};
    Errors errors;
    jpeg.err = jpeg_std_error(&errors);
    errors.output_message = [](j_common_ptr) {};
    errors.error_exit = [](j_common_ptr failed) {
        std::longjmp(static_cast<Errors*>(failed->err)->escape, 1);
    };
    jpeg_progress_mgr progress = {};
    progress.progress_monitor = countScans;
    if (setjmp(errors.escape) == 0) {
        jpeg_create_decompress(&jpeg);
        // Must come after jpeg_create_decompress, which clears the struct except for a few fields
        // such as `err`.
        jpeg.progress = &progress;
        jpeg_stdio_src(&jpeg, file);
        jpeg_read_header(&jpeg, TRUE);
        jpeg.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&jpeg);
        surface = SDL_CreateRGBSurfaceWithFormat(0, static_cast<int>(jpeg.output_width),
                                                 static_cast<int>(jpeg.output_height), 32,
                                                 SDL_PIXELFORMAT_RGBA32);
        while (surface && jpeg.output_scanline < jpeg.output_height) {
            auto* row = static_cast<JSAMPROW>(surface->pixels) +
                        static_cast<size_t>(surface->pitch) * jpeg.output_scanline;
            jpeg_read_scanlines(&jpeg, &row, 1);
        }
    } else {
        SDL_FreeSurface(surface);
        surface = nullptr;
    }
    // Scan 101 raises the error, so a file stopped for its scans arrives here with a number above
    // the limit.
    isEndless = jpeg.input_scan_number > mostScans;
    jpeg_destroy_decompress(&jpeg);
    return surface;
}

storage::Result writeJpeg(Picture& picture, const std::string& path, storage::Directory directory) {
    constexpr int quality = 100;
    SDL_Surface* pixels = picture.read();
    if (!pixels) return {"there is nothing to write"};
    SDL_Surface* opaque = SDL_ConvertSurfaceFormat(pixels, SDL_PIXELFORMAT_RGB24, 0);
    SDL_FreeSurface(pixels);
    // Goes through memory, so that the file is written whole or not at all.
    std::vector<char> buffer(static_cast<size_t>(opaque->w) * opaque->h * 4 + 65536);
    SDL_RWops* target = SDL_RWFromMem(buffer.data(), static_cast<int>(buffer.size()));
    // The 0 keeps `target` open, since its position afterwards tells how many bytes were written.
    const bool isDone = IMG_SaveJPG_RW(opaque, target, 0, quality) == 0;
    const std::string jpeg(buffer.data(), static_cast<size_t>(SDL_RWtell(target)));
    SDL_RWclose(target);
    SDL_FreeSurface(opaque);
    if (!isDone) return {IMG_GetError()};
    return storage::write(path, directory, jpeg);
}

}  // namespace stage
