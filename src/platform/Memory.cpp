#include "platform/Memory.h"

#include <malloc.h>

#include <cstring>
#include <memory>
#include <vector>

#include "platform/Application.h"

namespace memory {

void keep() {
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, -1);  // never give memory back
    mallopt(M_ARENA_MAX, 1);        // a picture is decoded on one thread and freed on another
}

void makeReady(size_t size) {
    // Several pieces, each large enough for any picture, so that the next tap finds one free.
    constexpr size_t pieceSize = 16 << 20;
    static std::weak_ptr<char[]> last;
    if (!last.expired()) return;  // the last call is still at work
    std::vector<std::shared_ptr<char[]>> pieces(size / pieceSize);
    for (auto& piece : pieces) piece.reset(new char[pieceSize]);
    for (const auto& piece : pieces) {
        application::inBackground([=] { std::memset(piece.get(), 1, pieceSize); }, nullptr);
    }
    last = pieces.back();
}

}  // namespace memory
