/*
 * Slides the objectives panel in from the lower edge, fills its table and answers touches on the
 * rows. checklistShow lays a touch catcher, registers with place_, rebuilds the rows and starts
 * the slide; checklistHide slides back and then lets putAway undo all this. Both slides take their
 * positions from partsAt. isChecklistShowing holds from the start of the slide in to the end of
 * the slide out, while the transition flag blocks hiding and row touches during either slide.
 * createChecklistIconAndBack has to run first, since the layout reads the heights of panel and
 * title.
 */
#include "main/interface/Checklist.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Interface.h"
#include "main/interface/Hints.h"
#include "main/interface/MessageBoard.h"
#include "main/interface/Notes.h"
#include "main/interface/Objectives.h"
#include "main/online/Online.h"
#include "platform/data/Utf8.h"
#include "platform/stage/Screen.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr double stripHeight = 60;  // how much of the parked panel shows as a tab
constexpr double slideIn = 500, slideOut = 250;
constexpr double rowHeight = 70, spacerHeight = 30;
constexpr double belowTable = 6, tabTitleY = 26;

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }
double scaled(double size) { return tarnvel.texts->fontGetSizeScale(size); }

// As shipped, the panel slides to the middle; otherwise it is a tab at the lower edge.
bool isCentred() { return tarnvel.switches->useCentredObjectivesFormat; }

void alertAbout(int titleID, int textID) {
    tarnvel.reports->showAlert(messageText(titleID), messageText(textID), {messageText(10)});
}

}  // namespace

// ---- The panel.

double Checklist::parkedY() const {
    // The panel's y is its centre. Centred, its top edge parks exactly at the lower edge of the
    // content; as a tab it parks 60 higher, so a panel 600 high gets height + 300 - 60 = height +
    // 240.
    return height + panel_.height() / 2 - (isCentred() ? 0 : stripHeight);
}

void Checklist::createChecklistIconAndBack() {
    Display& display = *tarnvel.display;
    panel_ = stage::image("tarnvelflexibles/tarnvel.checklist.background.png");
    display.displayFloatObject(panel_, Vertical::bottom, Horizontal::center);
    panel_.setY(height + panel_.height() / 2 - stripHeight);
    panel_.toBack();
    tapStrip_ = stage::rectangle(0, 0, 450, 80);
    tapStrip_.setOpacity(stage::Object::touchOnlyOpacity);
    display.displayFloatObject(tapStrip_, Vertical::bottom, Horizontal::center);
    // Only the tab opens the panel by touch. In the centred format the strip gets no listener.
    if (!isCentred()) {
        tapStrip_.addTouchListener([this](const TouchEvent& event) {
            if (event.phase == TouchPhase::began) checklistShow();
            return true;
        });
        tapStrip_.toBack();
    }
    title_ = stage::text({.text = messageText(isCentred() ? 16005 : 2),
                          .width = 0.85 * panel_.width(),
                          .font = display.font,
                          .size = scaled(36)});
    display.displayFloatObject(title_, Vertical::bottom, Horizontal::center);
    title_.move(0, 100);
}

void Checklist::bringListToFront() {
    panel_.toFront();
    title_.toFront();
    tapStrip_.toFront();
}

// Panel, title and rows keep their distances, so that they move as one.
Checklist::Parts Checklist::partsAt(double panelY) const {
    // As a tab, the title sits 60 + 26 = 86 below the panel's top edge. When the panel is open
    // that edge lies at y = -60, which puts the title at y = 26. The table's value is the y of its
    // lower edge, 6 above that of the panel.
    const double half = panel_.height() / 2;
    const double title = isCentred() ? title_.height() / 2 + 12 : stripHeight + tabTitleY;
    return {panelY, panelY - half + title, panelY + half - belowTable};
}

void Checklist::place(const Parts& parts) {
    panel_.setY(parts.panel);
    title_.setY(parts.title);
    table_.object().setY(parts.table);
}

void Checklist::slide(double panelY, double time, std::function<void()> whenDone) {
    const Parts parts = partsAt(panelY);
    isChecklistTransitioningHappening_ = true;
    // Drops the transitions and the timer of an earlier slide, so that its whenDone can't fire in
    // the middle of this one.
    sliding_.close();
    sliding_.to(panel_, {.y = parts.panel, .time = time});
    sliding_.to(title_, {.y = parts.title, .time = time});
    sliding_.to(table_.object(), {.y = parts.table, .time = time});
    // A timer, not the end of the panel's transition: a missing picture must not lock the list.
    sliding_.after(time, std::move(whenDone));
}

void Checklist::checklistShow() {
    if (isChecklistShowing) return;
    isChecklistShowing = true;
    catcher_ = stage::rectangle(width / 2, height / 2, width, height, stage::black);
    catcher_.setOpacity(stage::Object::touchOnlyOpacity);
    catcher_.addTouchListener([this](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) checklistHide();
        return true;
    });
    // The first callback lifts the layers again after a redraw; the second takes the panel down at
    // once, without a slide.
    place_.hold([this] { raise(); }, [this] { putAway(); });
    place_.skipRedraw();
    tarnvel.messageBoard->setVisible(false);  // the panel would lie across it
    // The language may have changed since the start.
    title_.setText(messageText(isCentred() ? 16005 : 2));
    title_.setFontSize(scaled(36));
    // The first call creates the table, so this has to come before place and slide, which move it.
    // It also has to follow the title's new text and size, because the table's height depends on
    // the title's.
    updateObjectiveList();
    tarnvel.frame->displayPushUpOverspillMasks();

    auto shown = [this] {
        isChecklistTransitioningHappening_ = false;
        tarnvel.notes->displayNotes("checklist");
    };
    // Makes the table's y mean its lower edge, which is what partsAt computes.
    table_.object().setAnchor(0.5, 1);
    place(partsAt(parkedY()));
    slide(isCentred() ? height / 2 : panel_.height() / 2 - stripHeight, slideIn, shown);
    card.bringPopupToFront();
    tarnvel.flags->set(flag::seenObjectives, true);
    tarnvel.notes->deleteNotes();
}

void Checklist::checklistHide() {
    // A tap during the slide in is dropped, so the panel has to arrive before it can be closed.
    // isChecklistShowing stays true until putAway, which keeps checklistShow from starting again
    // during the slide out.
    if (!isChecklistShowing || isChecklistTransitioningHappening_) return;
    auto hidden = [this] {
        // Releases place_ before the redraw, so that the redraw no longer lifts a panel that has
        // gone.
        putAway();
        tarnvel.frame->redrawIfOwed();
    };
    slide(parkedY(), slideOut, hidden);
    tarnvel.notes->deleteNotes("checklist");
}

void Checklist::raise() {
    // The order of these calls makes the stack. The catcher lies above panel and title but below
    // the table, so the rows get their touches and a touch beside them closes the panel.
    bringListToFront();
    catcher_.toFront();
    table_.object().toFront();
    card.bringPopupToFront();
}

// Works from any point of a slide: a running one is closed first, or it would go on moving the
// parts after they have jumped to their parked places.
void Checklist::putAway() {
    sliding_.close();
    place(partsAt(parkedY()));
    isChecklistTransitioningHappening_ = isChecklistShowing = false;
    tarnvel.messageBoard->setVisible(true);
    catcher_.remove();
    place_.release();
}

// ---- Its rows.

void Checklist::updateObjectiveList() {
    const bool usesDisplay = tarnvel.switches->useZiridEVA;
    const bool onlyActive = tarnvel.switches->useActiveObjectivesOnly;
    // As a tab, the table fills the space from the title's lower edge to 6 above the panel's. A
    // panel 600 high with a title 40 high leaves 600 - 6 - 60 - 26 - 20 = 488.
    const double tableHeight =
        isCentred() ? 0.95 * (panel_.height() - title_.height())
                    : panel_.height() - belowTable - stripHeight - tabTitleY - title_.height() / 2;
    // The table is built once and later calls only replace its rows. The callbacks therefore find
    // the objective through the row's id, and usesDisplay keeps the value it had at the first call
    // for them.
    if (!table_.object()) {
        table_ = widgets::TableView(
            {.x = width / 2,
             .y = 1.5 * height,
             .width = (isCentred() ? 0.95 : 0.8) * panel_.width(),
             .height = tableHeight,
             .background = {0, 0, 0, 0.01},
             .render =
                 [this, usesDisplay](const stage::Object& group, int,
                                     const widgets::TableRow& row) {
                     // Spacers and the filler carry no id, and std::stoi would throw on an empty
                     // string.
                     if (row.id.empty()) return;
                     const int id = std::stoi(row.id);
                     if (usesDisplay) {
                         const stage::Object lamp =
                             PauseMenu::renderObjectiveTableRow(group, id, rowHeight);
                         // Keeps the first lamp that a row yields; rows drawn later leave it
                         // alone.
                         if (!firstLamp) firstLamp = lamp;
                     } else {
                         renderOwnRow(group, id);
                     }
                 },
             .onRowTouch = [this](const widgets::TableRowTouch& touch) { handleRowTouch(touch); }});
    }
    tarnvel.objectives->objectivesEvaluate();
    table_.deleteAllRows();
    const stage::Color rowColor{0.25, 0.25, 0.25, usesDisplay ? 0.0 : 0.9};
    const stage::Color spacerColor{0, 0, 0, 0.01};
    int firstAvailable = 0;
    double filled = 0;
    for (const Objective& objective : tarnvel.objectives->all()) {
        const bool isAvailable = objective.state == ObjectiveState::available;
        if (isAvailable && firstAvailable == 0) firstAvailable = objective.displayOrder;
        if (onlyActive && !isAvailable) continue;
        table_.insertRow(
            {.id = std::to_string(objective.id), .height = rowHeight, .color = rowColor});
        table_.insertRow({.id = "", .height = spacerHeight, .color = spacerColor});
        filled += rowHeight + spacerHeight;
    }
    // Pads a short list to the table's full height. Three objectives take 3 * (70 + 30) = 300, so
    // a table 488 high gets a filler of 188.
    if (tableHeight > filled) {
        table_.insertRow({.id = "", .height = tableHeight - filled, .color = spacerColor});
    }
    table_.object().toFront();
    // Scrolls so that the objective before the first available one is on top.
    const bool showsStart = onlyActive || firstAvailable <= 3;
    // An objective takes two rows, its own and a spacer, so number n starts at row 2n - 1. If 5 is
    // the first available one, (5 - 2) * 2 + 1 = 7 is the row of number 4. This needs displayOrder
    // to count from 1 in list order without gaps. With none available firstAvailable is 0 and the
    // list starts at the top, as it does with onlyActive, where skipped objectives would upset the
    // count.
    table_.scrollToRow(showsStart ? 1 : (firstAvailable - 2) * 2 + 1);
}

void Checklist::renderOwnRow(stage::Object group, int objectiveID) {
    const Objective* objective = tarnvel.objectives->find(objectiveID);
    const bool isUnavailable = objective->state == ObjectiveState::unavailable;
    const char* state = isUnavailable                                   ? "unavailable"
                        : objective->state == ObjectiveState::available ? "available"
                                                                        : "completed";
    std::string text = isUnavailable ? messageText(9) + " " : "";
    if (tarnvel.switches->build.developer) text += "#" + std::to_string(objectiveID) + ": ";
    text += messageText(objective->descriptionLanguageID);
    const double grey = isUnavailable ? 0.61 : 0.82;
    stage::Object label = stage::text({.text = text,
                                       .font = tarnvel.display->font,
                                       .size = scaled(26),
                                       .align = stage::Align::left,
                                       .color = {grey, grey, grey}});
    label.setAnchor(0, 0.5);
    label.setPosition(100, rowHeight / 2);
    group.insert(label);
    auto addIcon = [&](const std::string& name, double x, double iconHeight) {
        stage::Object icon = stage::image("tarnvel/checklist." + name + ".png", 75, iconHeight);
        icon.setPosition(x, rowHeight / 2);
        group.insert(icon);
    };
    addIcon(state, 50, 75);
    if (objective->state == ObjectiveState::available) {
        // The label is anchored at its left edge, so x + width is where its text ends. A label 300
        // wide puts this icon's centre at 100 + 300 + 50 = 450.
        addIcon("hint", label.x() + label.width() + 50, 50);
    }
}

void Checklist::handleRowTouch(const widgets::TableRowTouch& touch) {
    // Past the checks below, only an available objective with at least one hint reaches the
    // viewer; the others get an alert that fits their state.
    if (touch.row.id.empty() || isChecklistTransitioningHappening_) return;
    const Objective* objective = tarnvel.objectives->find(std::stoi(touch.row.id));
    if (objective == nullptr) return;
    printToConsole(std::string("\nTARNVEL.HINT -> ") +
                   (touch.kind == widgets::TableRowTouch::Kind::tap ? "tap" : "press"));
    if (objective->state == ObjectiveState::unavailable) {
        alertAbout(9, 34);
    } else if (objective->state == ObjectiveState::completed) {
        alertAbout(36, 33);
    } else if (objective->hints.empty()) {
        alertAbout(11, 547);
    } else {
        tarnvel.online->callHomeRequestedHint();
        // Page 0 exists because the hints aren't empty here. doHints hides this panel itself.
        hints_.doHints(objective->id, 0);
    }
}
