// Keeps freed memory ready for the next picture. The first use of fresh memory costs more than
// drawing into it.
#pragma once

#include <cstddef>

namespace memory {

void keep();  // call it before other threads start

// Touches this many bytes of free memory on other threads, so that no picture pays for their first
// use.
void makeReady(size_t size);

}  // namespace memory
