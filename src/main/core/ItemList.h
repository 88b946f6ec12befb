// Every item that the player can carry, in the order of the inventory: its key, whether a new game
// begins with it, the message ids of its short and long names, and whether showing it makes a
// sound.
#pragma once

#include <cstdint>

// clang-format off
#define ALL_ITEMS(ITEM) \
    ITEM(hand, true, 105, 527, false) \
    ITEM(cameraItem, true, 150, 980, true) \
    ITEM(crowbar, false, 9293, 9294, true)
// clang-format on

enum class ItemId : uint8_t {
#define DECLARE(key, found, shortName, longName, sound) key,
    ALL_ITEMS(DECLARE)
#undef DECLARE
        count
};

namespace item {
#define DECLARE(key, found, shortName, longName, sound) inline constexpr ItemId key = ItemId::key;
ALL_ITEMS(DECLARE)
#undef DECLARE
}  // namespace item
