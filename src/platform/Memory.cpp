#include "platform/Memory.h"

#include <malloc.h>

#include <cstring>
#include <memory>

#include "platform/Application.h"

namespace memory {

void keep() {
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, -1);  // never
    mallopt(M_ARENA_MAX, 1);        // a picture is decoded on one thread and freed on another
}

void makeReady() {
    constexpr size_t size = 24 << 20;
    static std::weak_ptr<char[]> last;
    if (!last.expired()) return;  // it is still at it
    const std::shared_ptr<char[]> some(new char[size]);
    last = some;
    application::inBackground([=] { std::memset(some.get(), 1, size); }, nullptr);
}

}  // namespace memory
