// Reads what the object store holds, and finds the bundle of pictures that fits this game.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct Bundle {
    std::string name;      // "pictures_v70.zip.encrypted"
    int64_t modified = 0;  // seconds since 1970
    uint64_t size = 0;     // bytes
};

// The newest bundle in the store's listing that this version of the game can use; of equally new
// ones, the one listed last. Bundles dated after `now`, the store's own time, don't count: one of
// them would keep out all later ones.
std::optional<Bundle> bestBundle(const std::string& listing, double gameVersion,
                                 int64_t now = INT64_MAX);
