/*
 * Builds one hint page as a group of its own over the game: background, title with page count, the
 * objective's text, the hint with its picture, and the buttons. Paging doesn't alter the open
 * group; the button closes it and calls doHints again for the next page. place_ keeps the open
 * page above redraws and can close it from outside.
 */
#include "main/interface/HintViewer.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/interface/Checklist.h"
#include "main/interface/Hints.h"
#include "main/interface/Objectives.h"
#include "main/online/Online.h"
#include "platform/stage/Screen.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;

std::string messageText(int id) { return tarnvel.texts->messageGet(id); }
double scaled(double size) { return tarnvel.texts->fontGetSizeScale(size); }

}  // namespace

// page counts from 0, so page 0 of 3 is titled "1 / 3". The objective has to exist and page has to
// be below its number of hints, since neither is checked here; handleRowTouch and the condition on
// the second button see to it.
void HintViewer::doHints(int objectiveID, size_t page) {
    tarnvel.online->callHomeSawHint();
    if (tarnvel.switches->trackIfAnyHintsWereUsed) {
        tarnvel.flags->set(flag::_wasHintUsed, true);
        // Saves at once, so the mark that hints were used doesn't depend on a later save.
        tarnvel.db->gameSave();
    }
    // Starts the slide out when the first page opens from the list. On later pages the list is
    // already sliding or gone, and the call returns early.
    tarnvel.checklist->checklistHide();

    constexpr double middle = height / 2 - 20;
    // Text and picture are centred 286 to either side of the middle. The text, 512 wide, thus ends
    // 30 before the middle. The buttons, 340 wide, are centred 200 from it, which leaves 60
    // between them.
    constexpr double columnOffset = 30 + 512 / 2;
    constexpr double buttonOffset = 30 + 340 / 2;
    Display& display = *tarnvel.display;
    const Objective& objective = *tarnvel.objectives->find(objectiveID);
    const Hint& hint = hintWithID(objective.hints[page]);
    const size_t pages = objective.hints.size();

    page_ = stage::group();
    // A copy of the handle for the callbacks, because page_ is assigned anew by the next page and
    // they must remove the page they were made for.
    stage::Object viewer = page_;
    auto close = [this, viewer]() mutable {
        viewer.remove();
        place_.release();
    };
    place_.hold([viewer]() mutable { viewer.toFront(); }, close);
    const stage::Object background =
        display.displayImageAtGameResolution("tarnvelflexibles", "hints.background.jpg");
    viewer.insert(background);
    Display::swallowTouches(background);
    auto addBar = [&](double y, double barHeight) {
        stage::Object bar = display.createStockHorizontalBar(barHeight);
        bar.setY(y);
        bar.setOpacity(0.8);
        viewer.insert(bar);
    };
    auto addText = [&](const std::string& text, double x, double y, double textWidth,
                       double textHeight, double size, double grey, stage::Align align) {
        const stage::Object object = stage::text({.text = text,
                                                  .x = x,
                                                  .y = y,
                                                  .width = textWidth,
                                                  .font = display.font,
                                                  .size = scaled(size),
                                                  .align = align,
                                                  .color = {grey, grey, grey}});
        stage::shrinkToFit(object, textWidth, textHeight);
        viewer.insert(object);
        return object;
    };
    addBar(100, 85);
    const std::string count = std::to_string(page + 1) + " / " + std::to_string(pages);
    const stage::Object title = addText(messageText(557) + " - " + count, width / 2, 90, width / 2,
                                        60, 40, 1, stage::Align::centre);
    addText(messageText(objective.descriptionLanguageID), width / 2,
            title.y() + title.height() / 2 + 10, 0.9 * width, 40, 26, 0.8, stage::Align::centre);
    addBar(middle, 1.1 * 288);
    addText(messageText(hint.HintDescriptionLanguageID), width / 2 - columnOffset, middle, 512, 288,
            36, 1, stage::Align::left);
    // Decided when the page is built. A change of the condition while the page is open doesn't
    // swap the picture.
    const bool isOther = hint.other && rule::holds(hint.other->when);
    stage::Object picture =
        stage::image("tarnvel/hints/" + (isOther ? hint.other->image : hint.HintImage));
    picture.setPosition(width / 2 + columnOffset, middle);
    viewer.insert(picture);

    auto addButton = [&](int labelID, double x, std::function<void()> action) {
        stage::Object button = display.createStockButton(
            messageText(labelID), 340, 100,
            [close, action = std::move(action)]() mutable {
                // Closing has to come first: the action may open the next page, which holds place_
                // again, and a later release would let go of that new hold.
                close();
                if (action) action();
                return true;
            },
            32);
        button.setPosition(x, height - 120 - 50);
        viewer.insert(button);
    };
    // The redraw belongs to this button and not to close, because turning a page closes one too
    // and the next covers the game straight away.
    addButton(58, width / 2 - buttonOffset, [] { tarnvel.frame->redrawIfOwed(); });
    if (page + 1 < pages) {
        // The label changes when the next page is the last: with 3 pages, page 0 shows message 18,
        // page 1 shows 19, and page 2 has no such button.
        addButton(page + 2 == pages ? 19 : 18, width / 2 + buttonOffset,
                  [this, objectiveID, page] { doHints(objectiveID, page + 1); });
    }
    tarnvel.frame->displayPushUpOverspillMasks();
}
