// Graphics drivers leak memory, and are unloaded before the leak checker could tell that it was
// theirs. So a program that draws isn't checked for leaks.
#pragma once

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

#include "platform/Application.h"

inline void forgiveDriverLeaks([[maybe_unused]] application::Output output) {
#ifdef __SANITIZE_ADDRESS__
    if (output != application::Output::none) __lsan_disable();
#endif
}
