/*
 * Writes, reads and combines pictures held as rows of four bytes per pixel, without gaps between
 * the rows. save() chooses between PNG, which keeps the alpha, and JPEG, which drops it, while
 * load() reads JPEGs only and makes them opaque. pictureJob() ties a drawing function to save(),
 * so that nothing is drawn until the job is run. Failures to open or write a file are thrown as
 * std::runtime_error.
 */
#include "Picture.h"

#include <cstdio>
//
#include <jpeglib.h>
#include <png.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <stdexcept>

namespace {

// Compresses in memory first, because on a full disk the library would end the program.
void saveJpeg(const Picture& picture, const std::string& name, int quality) {
    // The library allocates this buffer and enlarges it as needed. Both values are final only
    // after jpeg_finish_compress().
    unsigned char* data = nullptr;
    unsigned long size = 0;
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &data, &size);
    jpeg.image_width = static_cast<JDIMENSION>(picture.width);
    jpeg.image_height = static_cast<JDIMENSION>(picture.height);
    jpeg.input_components = 3;
    jpeg.in_color_space = JCS_RGB;
    // The defaults depend on the colour space, so that has to be set before, and whatever departs
    // from the defaults after.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, quality, TRUE);
    // By default, colour is stored at half the resolution in both directions. Above 90, it gets
    // the full one, so that fine coloured edges stay sharp.
    if (quality > 90) jpeg.comp_info[0].h_samp_factor = jpeg.comp_info[0].v_samp_factor = 1;
    // Computes Huffman tables for this very picture: slower, but the file gets smaller without any
    // loss.
    jpeg.optimize_coding = TRUE;
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<uint8_t> row(static_cast<size_t>(picture.width) * 3);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            for (int part = 0; part < 3; ++part) {
                row[static_cast<size_t>(x) * 3 + part] = picture.at(x, y)[part];
            }
        }
        JSAMPROW rows[] = {row.data()};
        jpeg_write_scanlines(&jpeg, rows, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    // The buffer comes from malloc, so it needs std::free. The owner releases it even if the write
    // below throws.
    const std::unique_ptr<unsigned char, void (*)(void*)> whole(data, std::free);
    std::ofstream file(name, std::ios::binary);
    file.write(reinterpret_cast<const char*>(data), static_cast<std::streamsize>(size));
    // Closing flushes what is still buffered. Checked any earlier, a full disk could go unnoticed.
    file.close();
    if (!file) throw std::runtime_error("can't write " + name);
}

void savePng(const Picture& picture, const std::string& name) {
    png_image png = {};
    png.version = PNG_IMAGE_VERSION;
    png.width = static_cast<png_uint_32>(picture.width);
    png.height = static_cast<png_uint_32>(picture.height);
    png.format = PNG_FORMAT_RGBA;
    // The first 0 keeps the samples as they are, the second says that the rows follow each other
    // without padding.
    if (!png_image_write_to_file(&png, name.c_str(), 0, picture.pixels.data(), 0, nullptr)) {
        throw std::runtime_error("can't write " + name + ": " + png.message);
    }
}

}  // namespace

// The ending is compared exactly, and any name without ".png" at its end becomes a JPEG.
// `jpegQuality` has no effect on a PNG.
void save(const Picture& picture, const std::string& file, int jpegQuality) {
    if (file.ends_with(".png")) {
        savePng(picture, file);
    } else {
        saveJpeg(picture, file, jpegQuality);
    }
}

Picture load(const std::string& name) {
    const std::unique_ptr<FILE, int (*)(FILE*)> file(std::fopen(name.c_str(), "rb"), std::fclose);
    if (!file) throw std::runtime_error("can't read " + name);
    jpeg_decompress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_decompress(&jpeg);
    jpeg_stdio_src(&jpeg, file.get());
    jpeg_read_header(&jpeg, TRUE);
    jpeg_start_decompress(&jpeg);
    // The output size is set by jpeg_start_decompress(), so the picture can't be created earlier.
    Picture picture(static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
    std::vector<uint8_t> row(static_cast<size_t>(picture.width) * 3);
    for (int y = 0; y < picture.height; ++y) {
        JSAMPROW rows[] = {row.data()};
        jpeg_read_scanlines(&jpeg, rows, 1);
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = picture.at(x, y);
            std::copy_n(&row[static_cast<size_t>(x) * 3], 3, pixel);
            // A JPEG has no alpha.
            pixel[3] = 255;
        }
    }
    jpeg_finish_decompress(&jpeg);
    jpeg_destroy_decompress(&jpeg);
    return picture;
}

// Where `top` is transparent, `below` stays as it is.
void layOver(Picture& below, const Picture& top, int left, int upper) {
    // The limits cut off what lies outside `below`. With `left` at -10, for example, x starts at
    // 10 and lands in column 0.
    for (int y = std::max(0, -upper); y < top.height && upper + y < below.height; ++y) {
        for (int x = std::max(0, -left); x < top.width && left + x < below.width; ++x) {
            const uint8_t* from = top.at(x, y);
            uint8_t* to = below.at(left + x, upper + y);
            // Weighs both colours by the alpha of `top`: 200 over 100 at alpha 128 gives (200 *
            // 128 + 100 * 127) / 255 = 150. At 0 the old colour stays, at 255 it is replaced.
            for (int part = 0; part < 3; ++part)
                to[part] =
                    static_cast<uint8_t>((from[part] * from[3] + to[part] * (255 - from[3])) / 255);
            // The alpha that `below` had is not considered: the covered area becomes opaque, even
            // where `top` is transparent.
            to[3] = 255;
        }
    }
}

Picture reduced(const Picture& picture) {
    // Rounds down: 1000 by 500 becomes 400 by 200, and a side shorter than 3 pixels becomes 0.
    Picture result(picture.width * 2 / 5, picture.height * 2 / 5);
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            // Each new pixel covers two and a half old ones in each direction.
            int sums[4] = {}, total = 0;
            for (int dy = 0; dy < 3; ++dy) {
                for (int dx = 0; dx < 3; ++dx) {
                    const int weight = ((x + dx) % 2 == 0 ? 2 : 1) * ((y + dy) % 2 == 0 ? 2 : 1);
                    const uint8_t* from = picture.at(std::min(x * 5 / 2 + dx, picture.width - 1),
                                                     std::min(y * 5 / 2 + dy, picture.height - 1));
                    for (int part = 0; part < 4; ++part) sums[part] += weight * from[part];
                    total += weight;
                }
            }
            for (int part = 0; part < 4; ++part)
                result.at(x, y)[part] = static_cast<uint8_t>(sums[part] / total);
        }
    }
    return result;
}

Job pictureJob(const std::string& path, const std::string& sources, const std::string& inputs,
               std::function<Picture()> draw, std::function<uint64_t()> fingerprint) {
    // The order must match the fields of Job. `area` and `isLarge` keep their defaults, so a
    // caller who needs them sets them on the result. The picture is saved at the default quality.
    return {path, sources, inputs,
            [draw = std::move(draw)](const std::string& file) { save(draw(), file); },
            std::move(fingerprint)};
}
