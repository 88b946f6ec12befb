// The pause menu of the heads-up display, which also greets the player at every start.
#pragma once

#include <functional>
#include <string>

#include "main/core/Entry.h"
#include "platform/stage/Stage.h"

class PauseMenu {
 public:
    PauseMenu();
    ~PauseMenu();

    void PauseGame();
    void DestroyPauseMenu(bool fade);
    void GoResume();
    void UpdateSoundOnOffText(bool recentre);
    bool isOpen() const;

    // Opens the menu anew and saves: the pause button, the drawer's hand-on and the start call it.
    void handleMenuIconTouchEvent();

    // One row of the checklist as the heads-up display draws it.
    void renderObjectiveTableRow(const stage::Object& group, int objectiveID);

    Entry<> CALLBACK_NEWGAME{"CALLBACK_NEWGAME"};
    Entry<> CALLBACK_ON_PAUSE{"CALLBACK_ON_PAUSE"};

 private:
    struct State;
    State* state_;
};
