// For tests that walk through rooms by taps, as a player does.
#pragma once

#include <map>
#include <string>

#include "game/GameTest.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Items.h"
#include "main/game/Codes.h"
#include "main/views/Twins.h"

class Walk : public GameTest {
  protected:
    void standAt(int view) {
        tarnvel.views->viewSet(view);
        tarnvel.frame->displayImages();
    }
    const Display::Buttons& arrows() const { return tarnvel.display->buttons; }
    // A tap, and the view that it leads to.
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
    // Taps, and expects to arrive in this room or in its censored twin.
    void go(double x, double y, int original) {
        tap(x, y);
        EXPECT_EQ(originalOf(tarnvel.views->viewGet()), original) << "by " << x << ", " << y;
    }
    void go(const stage::Object& arrow, int original) { go(arrow.x(), arrow.y(), original); }

    bool found(ItemId item) const { return (*tarnvel.items)[item].found; }
    void find(ItemId item) {
        (*tarnvel.items)[item].found = (*tarnvel.items)[item].presentInInventory = true;
    }
    void hold(ItemId item) {
        find(item);
        tarnvel.items->itemEquipedSet(item);
    }
    // Takes something in hand that the player carries already.
    void use(ItemId item) {
        EXPECT_TRUE(found(item)) << Items::key(item);
        tarnvel.items->itemEquipedSet(item);
    }
    bool isSet(FlagId flag) const { return tarnvel.flags->isSet(flag); }

    // A pick-up shows the item; a tap puts it away once it has faded in.
    void putAwayPickUp() {
        wait(500);
        tap(640, 360);
        wait(500);
    }
    void take(double x, double y, ItemId item) {
        EXPECT_FALSE(found(item)) << Items::key(item);
        tap(x, y);
        EXPECT_TRUE(found(item)) << Items::key(item) << " at " << x << ", " << y;
        putAwayPickUp();
    }

    // Presses a button on an elevator's panel, which must have slid in by now.
    void press(const std::string& label) {
        const std::map<std::string, double> rows = {{"3", 102}, {"2", 212},  {"1", 320},
                                                    {"0", 423}, {"B1", 531}, {"B2", 630}};
        tap(850, rows.at(label));
    }
    void enterCode(const codes::ElevatorCode& code) {
        for (const char* label : code) press(label);
    }
    // One column shows the sign before the right one.
    void setTheNotepadOfTheTutorial() {
        constexpr double x = 368, y = 150, sign = 104 * 0.95;
        touch(TouchPhase::began, x, y);
        touch(TouchPhase::moved, x, y - 25);
        touch(TouchPhase::moved, x, y - sign);
        touch(TouchPhase::ended, x, y - sign);
        wait(400);
    }
};
