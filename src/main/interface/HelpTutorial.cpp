/*
 * Leads through a fixed series of help pages, each with a text and a place for the arrow.
 * generateTutorial builds one group with a touch catcher over the whole content, and each new
 * touch advances page_ and lets showPage swap the text and move the arrow. When page_ reaches the
 * number of pages, the group first drops to the back and is removed once that touch ends.
 */
#include "main/interface/HelpTutorial.h"

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Texts.h"
#include "platform/stage/Screen.h"
#include "platform/time/Transition.h"

namespace {

constexpr double width = screen::contentWidth, height = screen::contentHeight;
constexpr double bandHeight = 254, bandTop = 50, avatarSize = 230, avatarPadding = 20;

struct Page {
    int messageID;
    double arrowX;
};
// The order here is the reading order. The end is found through std::size, so a page can be added
// or dropped without other changes.
constexpr Page pages[] = {{206, 600},         {207, 600}, {209, width - 100}, {210, width - 100},
                          {211, width - 100}, {214, 50},  {215, 50}};

}  // namespace

void HelpTutorial::generateTutorial() {
    // A second call starts over: the old group goes and page_ returns to the first page.
    group_.remove();
    group_ = stage::group();
    page_ = 0;
    const double middle = bandTop + bandHeight / 2;
    auto add = [this](const char* file, double partWidth, double partHeight, double x, double y) {
        stage::Object part = stage::image(file, partWidth, partHeight);
        part.setPosition(x, y);
        group_.insert(part);
        return part;
    };
    add("tarnvel/tarnvel.tutorial.background.png", width, bandHeight, width / 2, middle);
    add("tarnvelflexibles/message.board.expression.1.png", avatarSize, avatarSize,
        avatarSize / 2 + avatarPadding, middle);
    arrow_ = add("tarnvel/tarnvel.tutorial.arrow.png", 200, 200, pages[0].arrowX, 490);
    bob(50);
    showPage();

    stage::Object catcher = stage::rectangle(width / 2, height / 2, width, height);
    catcher.setOpacity(stage::Object::touchOnlyOpacity);
    catcher.addTouchListener([this](const TouchEvent& event) {
        if (event.phase == TouchPhase::began && page_ < std::size(pages)) {
            event.target->captureTouch(event.finger);  // so that it doesn't tap what lies beneath
            ++page_;
            // After the last page this only sends the group to the back. It has to live on until
            // the finger lifts, because its catcher holds the captured touch; the branch below
            // then removes it.
            showPage();
        } else if (event.phase != TouchPhase::moved && page_ == std::size(pages)) {
            group_.remove();
        }
        return true;
    });
    catcher.addTapListener([](const TapEvent&) { return true; });
    group_.insert(catcher);
    group_.toFront();
}

void HelpTutorial::showPage() {
    if (page_ == std::size(pages)) return group_.toBack();
    text_.remove();
    text_ = stage::text({.text = tarnvel.texts->messageGet(pages[page_].messageID),
                         .width = width - avatarSize - 3 * avatarPadding,
                         .font = tarnvel.display->fontmenu,
                         .size = tarnvel.texts->fontGetSizeScale(52),
                         .align = stage::Align::left});
    // The avatar ends at 20 + 230 = 250 and the text starts at 270, with 20 left free at the
    // right. A long translation is shrunk to 244, which keeps it inside the band.
    stage::shrinkToFit(text_, width, bandHeight - 10);
    text_.setAnchor(0, 0);
    text_.setPosition(avatarSize + 2 * avatarPadding, bandTop);
    group_.insert(text_);
    arrow_.setX(pages[page_].arrowX);
}

void HelpTutorial::bob(double distance) {
    // Each run starts the next with the opposite sign, so the arrow swings between y = 490 and y =
    // 540 and doesn't drift. showPage changes only its x and leaves this motion alone.
    Transition::to(arrow_, {.y = arrow_.y() + distance,
                            .time = 1000,
                            .easing = easing::inOutBack,
                            .onComplete = [this, distance] { bob(-distance); }});
}

void HelpTutorial::raise() {
    // After the last page, lifting the group would put its catcher back over the game.
    if (page_ < std::size(pages)) group_.toFront();
}
