// The panel that lists the objectives and slides in from below.
#pragma once

#include "main/core/Cover.h"
#include "main/interface/CompletionCard.h"
#include "main/interface/HintViewer.h"
#include "platform/stage/Stage.h"
#include "platform/time/Scope.h"
#include "platform/widgets/TableView.h"

class Checklist {
  public:
    void createChecklistIconAndBack();
    void bringListToFront();
    void checklistShow();
    void checklistHide();
    bool isChecklistShowing = false;  // also while it slides
    stage::Object firstLamp;          // beside the uppermost objective that has hints

    CompletionCard card;

  private:
    void raise();  // above a redraw
    void putAway();
    double parkedY() const;
    void updateObjectiveList();
    void handleRowTouch(const widgets::TableRowTouch& touch);
    void renderOwnRow(stage::Object group, int objectiveID);
    struct Parts {
        double panel, title, table;  // the y of each
    };
    Parts partsAt(double panelY) const;
    void place(const Parts& parts);
    void slide(double panelY, double time, std::function<void()> whenDone);

    stage::Object panel_, title_, tapStrip_, catcher_;
    OnTop place_;
    HintViewer hints_;
    widgets::TableView table_;
    Scope sliding_;
    bool isChecklistTransitioningHappening_ = false;
};
