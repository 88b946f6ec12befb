// The panel that lists the objectives, its hint viewer, and the card that announces a completion.
#pragma once

#include "platform/stage/Stage.h"

class Checklist {
 public:
    Checklist();
    ~Checklist();

    void createChecklistIconAndBack();
    void checklistShow();
    void checklistHide();
    void bringListToFront();
    void bringPopupToFront();
    void deletePopupUI();
    void showCompletionCard(int objectiveID);
    void doHints(int objectiveID, int page);

    bool isChecklistShowing = false;

 private:
    struct State;
    State* state_;
};
