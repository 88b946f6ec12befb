// Shares work out among all cores.
#pragma once

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

// Calls `take` with each of them, several at once, and returns when all are done.
template <typename All, typename Take>
void onAllCores(All& all, const Take& take) {
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        threads.emplace_back([&] {
            for (size_t each = next++; each < all.size(); each = next++) take(all[each]);
        });
    }
}
