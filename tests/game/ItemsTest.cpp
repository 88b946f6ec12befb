// What the hand may hold, and how an item leaves the inventory.
#include <gtest/gtest.h>

#include "game/GameTest.h"
#include "main/core/Items.h"

namespace {

class ItemsTest : public GameTest {
  protected:
    Items& items = *tarnvel.items;
};

TEST_F(ItemsTest, TheHandHoldsOnlyWhatIsCarried) {
    items.itemEquipedSet(item::crowbar);
    EXPECT_EQ(items.itemEquipedGet(), item::hand) << "not found yet";
    items[item::crowbar].found = items[item::plunger].found = true;
    items.itemEquipedSet(item::crowbar);
    EXPECT_EQ(items.itemEquipedGet(), item::crowbar);

    items.itemDrop(item::plunger);
    EXPECT_EQ(items.itemEquipedGet(), item::hand);
    EXPECT_TRUE(items[item::crowbar].isCarried());
    items.itemEquipedSet(item::plunger);
    EXPECT_EQ(items.itemEquipedGet(), item::hand) << "it was dropped";

    items.itemEquipedSet(item::crowbar);
    items.itemDrop();
    EXPECT_FALSE(items[item::crowbar].isCarried());
    items.itemDrop();
    EXPECT_TRUE(items[item::hand].isCarried()) << "nobody drops the hand";
}

}  // namespace
