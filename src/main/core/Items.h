// What the player has found, carries and holds.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class ItemId : uint8_t;  // ItemList.h

struct Item {
    const char* key;
    bool defaultFound;
    int shortNameLanguageID;
    int longNameLanguageID;
    std::string makesSound;  // a file in "tarnvel/items/"; empty: none

    bool found;
    bool presentInInventory = true;  // false once it has been dropped
    bool isCarried() const { return found && presentInInventory; }
};

class Items {
  public:
    Items();

    Item& operator[](ItemId id);
    const Item& operator[](ItemId id) const;
    auto begin() { return items_.begin(); }
    auto end() { return items_.end(); }
    auto begin() const { return items_.begin(); }
    auto end() const { return items_.end(); }
    static std::optional<ItemId> find(std::string_view key);
    static const char* key(ItemId id);

    std::vector<ItemId> carried() const;  // including the hand

    ItemId itemEquipedGet() const;     // the held item; `hand` for none
    void itemEquipedSet(ItemId item);  // selects the hand if the item isn't carried

    // Marks them found and carried and shows them one after another.
    void itemPickUp(const std::vector<ItemId>& items);
    void itemPickUp(ItemId item) { itemPickUp(std::vector{item}); }

    // Takes an item out of the inventory, the held one by default, and saves.
    void itemDrop();
    void itemDrop(ItemId item);

    void reset();  // to what a new game begins with

  private:
    std::vector<Item> items_;
};
