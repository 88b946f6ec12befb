// What the hand may hold, and how an item leaves the inventory.
#include <gtest/gtest.h>

#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Frame.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Texts.h"
#include "main/interface/Inventory.h"
#include "platform/widgets/Dialogs.h"

namespace {

// These tests drive the item list and the inventory screen together. Some set the found flags or
// call itemPickUp directly, others tap fixed stage positions, and the results are read back from
// the items, the dialogs and the text on the stage. A tap only hits what is showing at that
// moment, so the waits before the taps matter.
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

    // The crowbar is in the hand, yet dropping the plunger empties it. The crowbar itself stays
    // carried.
    items.itemDrop(item::plunger);
    EXPECT_EQ(items.itemEquipedGet(), item::hand);
    EXPECT_TRUE(items[item::crowbar].isCarried());
    items.itemEquipedSet(item::plunger);
    EXPECT_EQ(items.itemEquipedGet(), item::hand) << "it was dropped";

    items.itemEquipedSet(item::crowbar);
    // Without an argument, itemDrop drops what is held. The second call meets the bare hand, which
    // has to stay carried.
    items.itemDrop();
    EXPECT_FALSE(items[item::crowbar].isCarried());
    items.itemDrop();
    EXPECT_TRUE(items[item::hand].isCarried()) << "nobody drops the hand";
}

TEST_F(ItemsTest, WhatIsPickedUpIsNamedOneAfterAnother) {
    const std::vector<ItemId> found = {item::batteryAA, item::gogOff};
    items.itemPickUp(found);
    for (ItemId each : found) {
        wait(500);
        const std::string name = tarnvel.texts->messageGet(items[each].longNameLanguageID);
        EXPECT_EQ(written(name).text(), name);
        // Puts the first name away so that the second can follow in the next round.
        tap(640, 360);
    }
}

TEST_F(ItemsTest, ChosenItemsMakeANewOneOrStayAsTheyAre) {
    constexpr ItemId left = item::picTopLeft, right = item::picBottLeft, whole = item::picFull;
    tarnvel.inventory->isCombineItemsOffered = true;
    items[left].found = items[right].found = true;
    items.itemEquipedSet(left);
    // Shows the held item, opens the list, chooses the other item and tries the pair.
    const auto combine = [] {
        tarnvel.inventory->inventoryShowWhatsInHand(true);
        wait(500);
        tap(1024, 144);  // "combine"
        wait(700);
        tap(1046, 112);  // the other one in the list
        tap(440, 560);   // "try"
        wait(500);
    };
    // No rule for the pair has been set yet, so the try ends in an alert and both items stay.
    combine();
    EXPECT_EQ(dialogs::alertTitle(), tarnvel.texts->messageGet(11));
    tap(dialogs::alertButton(1));
    EXPECT_TRUE(items[left].isCarried() && items[right].isCarried());

    // Vectors compare in order, so the held left half has to come before the right one chosen from
    // the list.
    tarnvel.inventory->applyCombination = [&](const std::vector<ItemId>& chosen) {
        return chosen == std::vector{left, right} ? std::optional(whole) : std::nullopt;
    };
    items.itemEquipedSet(left);
    combine();
    EXPECT_TRUE(items[whole].isCarried());
    EXPECT_FALSE(items[left].isCarried() || items[right].isCarried());
    EXPECT_TRUE(tarnvel.inventory->isItemShowing);
    tap(640, 360);
    wait(500);
    EXPECT_FALSE(tarnvel.inventory->isItemShowing || tarnvel.inventory->isListShowing);
    EXPECT_EQ(items.itemEquipedGet(), item::hand) << "what she held is used up";
    EXPECT_TRUE(tarnvel.frame->onTop.empty());
}

// Only the button does that: a tap anywhere else puts the item away.
TEST_F(ItemsTest, WhatIsPickedUpCanBeCombinedAtOnce) {
    tarnvel.inventory->isCombineItemsOffered = true;
    items.itemPickUp({item::picTopLeft});
    wait(700);
    tap(1024, 144);  // "combine"
    wait(700);
    EXPECT_TRUE(tarnvel.inventory->isListShowing);
}

}  // namespace
