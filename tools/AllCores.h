// Spreads work over all cores.
#pragma once

#include <sched.h>

#include <algorithm>
#include <atomic>
#include <functional>
#include <thread>
#include <vector>

// The number of cores that this program may use.
inline int countCores() {
    cpu_set_t cores;
    CPU_ZERO(&cores);
    sched_getaffinity(0, sizeof cores, &cores);
    return std::max(1, CPU_COUNT(&cores));
}

// Starts threads that each run `work`. Destroying them waits for them to finish.
inline std::vector<std::jthread> workers(const std::function<void(const std::stop_token&)>& work,
                                         int count = countCores()) {
    std::vector<std::jthread> all;
    for (int i = 0; i < count; ++i) all.emplace_back(work);
    return all;
}

// Calls `take` for each element, several at a time, and returns when all are done.
template <typename All, typename Take>
void onAllCores(All& all, const Take& take) {
    std::atomic<size_t> next = 0;
    workers([&](const std::stop_token&) {
        for (size_t each = next++; each < all.size(); each = next++) take(all[each]);
    }).clear();
}
