#include "platform/stage/PictureHeader.h"

#include <algorithm>
#include <cstdint>
#include <cstring>
#include <memory>
#include <string_view>

namespace stage {

namespace {

using File = std::unique_ptr<FILE, int (*)(FILE*)>;

constexpr int64_t mostPixels = 32 << 20;  // 128 MB when decoded

int64_t big16(const unsigned char* bytes) { return bytes[0] << 8 | bytes[1]; }
int64_t big32(const unsigned char* bytes) { return big16(bytes) << 16 | big16(bytes + 2); }

PictureHeader header(int64_t width, int64_t height, bool isOpaque) {
    if (width <= 0 || height <= 0 || width * height > mostPixels) return {};
    return {static_cast<int>(width), static_cast<int>(height), isOpaque};
}

// The chunks have to lead to the last one within the file. If several give a size, the first
// counts, as it does for the decoder.
PictureHeader readPng(FILE* file, int64_t size) {
    unsigned char chunk[16];
    int64_t width = 0, height = 0;
    for (int64_t at = 8; std::fseek(file, at, SEEK_SET) == 0;) {
        const size_t count = std::fread(chunk, 1, sizeof chunk, file);
        if (count < 12) return {};
        at += 12 + big32(chunk);
        if (at > size) return {};
        if (std::memcmp(chunk + 4, "IEND", 4) == 0) return header(width, height, false);
        if (width == 0 && std::memcmp(chunk + 4, "IHDR", 4) == 0) {
            width = big32(chunk + 8);
            height = big32(chunk + 12);
        }
    }
    return {};
}

// These markers stand alone. Reading a length after one would lead the search astray.
bool isWithoutLength(unsigned char mark) {
    return mark == 0x01 || (mark >= 0xD0 && mark <= 0xD9) || mark == 0xFF;
}

// Skips from block to block to the one that holds the size, then looks for the end marker, which a
// little more data may follow.
PictureHeader readJpeg(FILE* file, int64_t size) {
    constexpr int64_t tail = 4096;
    unsigned char block[9];
    int64_t at = 2;
    do {
        if (std::fseek(file, at, SEEK_SET) != 0) return {};
        if (std::fread(block, 1, sizeof block, file) < sizeof block || block[0] != 0xFF) return {};
        if (isWithoutLength(block[1]) || big16(block + 2) < 2) return {};
        at += 2 + big16(block + 2);
    } while (block[1] < 0xC0 || block[1] > 0xCF || block[1] == 0xC4 || block[1] == 0xC8 ||
             block[1] == 0xCC);
    char end[tail];
    std::fseek(file, std::max(at, size - tail), SEEK_SET);
    const std::string_view last(end, std::fread(end, 1, sizeof end, file));
    if (last.find("\xFF\xD9") == last.npos) return {};
    return header(big16(block + 7), big16(block + 5), true);
}

}  // namespace

PictureHeader readPictureHeader(FILE* opened) {
    const File file(opened, std::fclose);
    if (!file) return {};
    unsigned char start[4] = {};
    if (std::fread(start, 1, sizeof start, file.get()) < sizeof start) return {};
    std::fseek(file.get(), 0, SEEK_END);
    const int64_t size = std::ftell(file.get());
    if (std::memcmp(start, "\x89PNG", 4) == 0) return readPng(file.get(), size);
    if (std::memcmp(start, "\xFF\xD8", 2) == 0) return readJpeg(file.get(), size);
    return {};
}

}  // namespace stage
