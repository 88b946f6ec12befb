// What the object store holds: encrypted bundles of the game's pictures, one of which fits.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct Bundle {
    std::string name;      // "pictures_v70.zip.encrypted"
    int64_t modified = 0;  // seconds since 1970
    uint64_t size = 0;     // bytes
};

// The newest bundle that this version of the game can use, out of the store's listing; of equally
// old ones the later. One from the future would keep all others away: `now` is the store's time.
std::optional<Bundle> bestBundle(const std::string& listing, double gameVersion,
                                 int64_t now = INT64_MAX);
