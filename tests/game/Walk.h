// For tests that walk through rooms by taps, as a player does.
#pragma once

#include "game/GameTest.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"

class Walk : public GameTest {
  protected:
    void standAt(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
    }
    const Display::Buttons& arrows() const { return tarnvel.display->buttons; }
    // On the way, by taps: where each leads.
    struct Step {
        double x, y;
        int view;
    };
    void walk(std::initializer_list<Step> steps) {
        for (const Step& step : steps) {
            tap(step.x, step.y);
            EXPECT_EQ(tarnvel.views->viewGet(), step.view) << "by " << step.x << ", " << step.y;
        }
    }

    bool found(ItemId item) const { return (*tarnvel.items)[item].found; }
    void find(ItemId item) {
        (*tarnvel.items)[item].found = (*tarnvel.items)[item].presentInInventory = true;
    }
    void hold(ItemId item) {
        find(item);
        tarnvel.items->itemEquipedSet(item);
    }
    bool isSet(FlagId flag) const { return tarnvel.flags->isSet(flag); }

    // A pick-up shows the item; a tap puts it away once it has faded in.
    void putAwayPickUp() {
        wait(500);
        tap(640, 360);
        wait(500);
    }
};
