/*
 * Builds the panel as one stage group: a half-clear backdrop larger than the screen, the panel
 * picture, and the texts added later. open creates the group and holds a place in front through
 * place_, so the methods that add texts come after it; close removes the group and releases the
 * place. Those methods all go through addText and hand back the stage object, which the caller can
 * go on changing.
 */
#include "main/shell/Wall.h"

#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Texts.h"
#include "platform/data/Utf8.h"
#include "platform/stage/Screen.h"

void Wall::open(std::function<void(bool isBeside)> touched, const Look& look) {
    constexpr double beyondScreen = 1.3, size = 0.85;
    close();
    group = stage::group();
    stage::Object backdrop = stage::image(look.backdrop, beyondScreen * screen::contentWidth,
                                          beyondScreen * screen::contentHeight);
    backdrop.setOpacity(0.7);
    const stage::Object panel = stage::image(look.panel, panelWidth, panelHeight);
    for (stage::Object part : {backdrop, panel}) {
        group.insert(part);
        // The comparison is made now and captured, so a finger on the backdrop reports true and
        // one on the panel picture false.
        Display::whenTouched(part, [touched, isBeside = part == backdrop] {
            if (touched) touched(isBeside);
        });
        // Returning true marks the tap as handled, so it does not reach what lies under the wall.
        part.addTapListener([](const TapEvent&) { return true; });
    }
    group.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    group.setScale(size);
    place_.hold([this] { group.toFront(); }, [this] { close(); });
    tarnvel.frame->displayPushUpOverspillMasks();
}

void Wall::close() {
    group.remove();
    place_.release();
}

stage::Object Wall::addText(const std::string& text, double x, double y, double width, double size,
                            stage::Align align) {
    stage::Object object = stage::text({.text = text,
                                        .x = x,
                                        .y = y,
                                        .width = width,
                                        .font = tarnvel.display->fontmenu,
                                        .size = tarnvel.texts->fontGetSizeScale(size),
                                        .align = align});
    group.insert(object);
    return object;
}

stage::Object Wall::addLink(const std::string& text, double y, double size,
                            std::function<void()> action) {
    const stage::Object link = addText(utf8::upper(text), 0, y, 0, size, stage::Align::centre);
    stage::shrinkToFit(link, panelWidth - 100);
    Display::whenTouched(link, std::move(action));
    return link;
}

stage::Object Wall::addTitle(const std::string& text) {
    constexpr double belowTop = 80, size = 60;
    // The title's y is 80 - 687.5 / 2 = -263.75, as positions count from the panel's middle.
    const stage::Object title =
        addText(utf8::upper(text), 0, belowTop - panelHeight / 2, 0, size, stage::Align::centre);
    stage::shrinkToFit(title, panelWidth - belowTop);
    return title;
}

stage::Object Wall::addNotice(const std::string& text, double y) {
    constexpr double width = 600, height = 330, size = 25;
    const stage::Object notice = addText(text, 0, y, width, size, stage::Align::left);
    stage::shrinkToFit(notice, width, height);
    return notice;
}

stage::Object Wall::addAnswer(const std::string& text, Side side, std::function<void()> action) {
    // The width is 742.5 / 2 - 40 = 331.25, so the two middles lie at -165.625 and 165.625, and
    // the touch areas meet at the panel's centre without overlapping.
    constexpr double width = panelWidth / 2 - 40, y = 280, size = 40;
    const double middle = side == left ? -width / 2 : width / 2;
    stage::Object answer = addText(utf8::upper(text), middle, y, 0, size,
                                   side == left ? stage::Align::left : stage::Align::right);
    stage::shrinkToFit(answer, width - 20);
    answer.setWidth(width);  // the touch area is wider than the letters
    Display::whenTouched(answer, std::move(action));
    return answer;
}
