// Graphics drivers leave memory behind, and are gone before anyone could tell it was theirs: a
// program that draws isn't searched for leaks.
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
