// Memory that is used for the first time costs more than what is then drawn into it. So what a
// picture leaves free is kept for the next one.
#pragma once

#include <cstddef>

namespace memory {

void keep();  // before other threads start

// Sees to it, on other threads, that so many bytes of what is free aren't new.
void makeReady(size_t size);

}  // namespace memory
