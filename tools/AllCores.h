// Shares work out among all cores.
#pragma once

#include <sched.h>

#include <algorithm>
#include <atomic>
#include <functional>
#include <thread>
#include <vector>

// That this program may use.
inline int countCores() {
    cpu_set_t cores;
    CPU_ZERO(&cores);
    sched_getaffinity(0, sizeof cores, &cores);
    return std::max(1, CPU_COUNT(&cores));
}

// Whoever lets go of them waits for them.
inline std::vector<std::jthread> workers(const std::function<void(const std::stop_token&)>& work,
                                         int count = countCores()) {
    std::vector<std::jthread> all;
    for (int i = 0; i < count; ++i) all.emplace_back(work);
    return all;
}

// Calls `take` with each of them, several at once, and returns when all are done.
template <typename All, typename Take>
void onAllCores(All& all, const Take& take) {
    std::atomic<size_t> next = 0;
    workers([&](const std::stop_token&) {
        for (size_t each = next++; each < all.size(); each = next++) take(all[each]);
    }).clear();
}
