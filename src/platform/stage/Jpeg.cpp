#include "platform/stage/Jpeg.h"

#include <SDL.h>
#include <jpeglib.h>

#include <csetjmp>

namespace stage {

namespace {

struct Errors : jpeg_error_mgr {
    std::jmp_buf escape;  // the library's way out
};

}  // namespace

SDL_Surface* readJpeg(FILE* file) {
    SDL_Surface* volatile surface = nullptr;
    jpeg_decompress_struct jpeg;
    Errors errors;
    jpeg.err = jpeg_std_error(&errors);
    errors.output_message = [](j_common_ptr) {};
    errors.error_exit = [](j_common_ptr failed) {
        std::longjmp(static_cast<Errors*>(failed->err)->escape, 1);
    };
    jpeg_create_decompress(&jpeg);
    if (setjmp(errors.escape) == 0) {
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
    jpeg_destroy_decompress(&jpeg);
    return surface;
}

}  // namespace stage
