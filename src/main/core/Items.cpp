/*
 * Keeps the state of the items in a vector indexed by ItemId, and remembers the held one as a key
 * text in a flag. The constructor, find() and key() expand the same list, which keeps positions,
 * ids and keys consistent. Picking up and dropping change the two booleans behind isCarried(),
 * then turn to the inventory display or the saved game.
 */
#include "main/core/Items.h"

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/flags/Engine.h"
#include "main/interface/Inventory.h"

Items::Items() {
// The key also names the sound: crowbar gives "crowbar.mp3", but hand, whose last column is false,
// gets an empty text. The first found is the default for reset(), the second the current state.
#define ADD(key, found, shortName, longName, sound) \
    items_.push_back({#key, found, shortName, longName, sound ? #key ".mp3" : "", found});
    ALL_ITEMS(ADD)
#undef ADD
}

Item& Items::operator[](ItemId id) { return items_[static_cast<size_t>(id)]; }
const Item& Items::operator[](ItemId id) const { return items_[static_cast<size_t>(id)]; }

std::optional<ItemId> Items::find(std::string_view key) {
#define COMPARE(name, found, shortName, longName, sound) \
    if (key == #name) return ItemId::name;
    ALL_ITEMS(COMPARE)
#undef COMPARE
    return std::nullopt;
}

const char* Items::key(ItemId id) {
    static constexpr const char* keys[] = {
#define KEY(name, found, shortName, longName, sound) #name,
        ALL_ITEMS(KEY)
#undef KEY
    };
    return keys[static_cast<size_t>(id)];
}

std::vector<ItemId> Items::carried() const {
    std::vector<ItemId> carried;
    for (size_t id = 0; id < items_.size(); ++id) {
        if (items_[id].isCarried()) carried.push_back(static_cast<ItemId>(id));
    }
    return carried;
}

// A text in the flag that matches no key counts as the hand.
ItemId Items::itemEquipedGet() const {
    return find(tarnvel.flags->text(flag::_handHolding)).value_or(item::hand);
}

void Items::itemEquipedSet(ItemId item) {
    const Item& held = (*this)[(*this)[item].isCarried() ? item : item::hand];
    tarnvel.flags->set(flag::_handHolding, held.key);
}

void Items::itemPickUp(const std::vector<ItemId>& items) {
    for (ItemId item : items) {
        (*this)[item].found = true;
        (*this)[item].presentInInventory = true;
    }
    tarnvel.inventory->inventoryShowItems(items);
}

void Items::itemDrop() { itemDrop(itemEquipedGet()); }

void Items::itemDrop(ItemId item) {
    if (item == item::hand) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: You're trying to drop the hand object, not happening.");
        return;
    }
    // Must be done here, because itemEquipedGet() doesn't check whether the held item is still
    // carried.
    itemEquipedSet(item::hand);
    (*this)[item].presentInInventory = false;
    tarnvel.db->gameSave();  // written at the end of the frame, when the tap is complete
}

void Items::reset() {
    for (Item& item : items_) {
        item.found = item.defaultFound;
        // True even for items not found yet, since isCarried() needs both.
        item.presentInInventory = true;
    }
}
