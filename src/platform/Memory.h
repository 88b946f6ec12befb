// Memory that is used for the first time costs more than what is then drawn into it. So what a
// picture leaves free is kept for the next one.
#pragma once

namespace memory {

void keep();  // before other threads start

// Sees to it, on another thread, that there is some for what the next tap may show: a capture, its
// blurred copies, a scene's first picture.
void makeReady();

}  // namespace memory
