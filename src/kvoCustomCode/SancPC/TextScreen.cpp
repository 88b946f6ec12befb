/*
 * Types a text onto the screen by letting drawLine schedule itself again for each line. DrawScreen
 * stores the lines, the layout and what to do at the end; lineCount_ is the next line to be typed.
 * A paged text stops at a full page or a page break, and askToContinue leaves it to a touch to
 * call goOn, which clears the page and resumes or finishes. A menu finishes without a touch, and
 * the number is then asked for below it. open must come first, since it makes the groups
 * everything is drawn into.
 */
#include "kvoCustomCode/SancPC/TextScreen.h"

#include "kvoCustomCode/General.h"
#include "kvoCustomCode/TextMarkup.h"
#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

namespace {

constexpr double centreX = screen::contentWidth / 2, centreY = screen::contentHeight / 2;
// A text begins at firstTop. Its later pages begin at yStart, where ClearScreen puts them.
constexpr double left = 20, firstTop = 20, yStart = 10, maxLinePosY = 675;
constexpr double wrapWidth = 1230, menuWidth = 975;  // a menu leaves room for the keypad
constexpr double lineTime = 50;

}  // namespace

void TextScreen::open() {
    constexpr double growTime = 200, smallest = 5 / screen::contentWidth;
    stage::Object dark = stage::fullScreen(stage::black);
    screenGroup_ = stage::group();
    optionGroup_ = stage::group();
    invalidGroup_ = stage::group();
    stage::Object glass = stage::image(glassPicture);
    glass.setPosition(centreX, centreY);
    glass.setMask(glassMask);
    // Touches count on the whole picture, even where the mask hides it.
    glass.setMaskLimitsTouches(false);
    glass.addTouchListener([this](const TouchEvent& event) {
        if (event.phase != TouchPhase::began) return true;
        if (whenTouched_) {
            // Emptied before the call, so that the action can set the next one without losing it.
            std::exchange(whenTouched_, {})();
        } else {
            printToConsole("SANC PC: blocking taps!!");
        }
        return true;
    });
    keyboardGroup = stage::group();
    // The order is from back to front. The glass lies over the texts and catches touches there,
    // while the keypad lies above it and stays usable.
    for (const stage::Object& each :
         {dark, screenGroup_, optionGroup_, invalidGroup_, glass, keyboardGroup}) {
        cover_.layer.insert(each);
    }
    for (stage::Object growing : {dark, glass}) {
        growing.setScale(smallest);
        cover_.time.to(growing, {.xScale = 1, .yScale = 1, .time = growTime});
    }
    whenTouched_ = {};
    nextLinePosY = firstTop;
}

stage::Object TextScreen::write(const std::string& text, double x, double y, double width) {
    // An empty line is written as a space, so that it still has the height of a line.
    stage::Object object = stage::text({.text = text.empty() ? " " : text,
                                        .width = width,
                                        .font = "FSEX300.ttf",
                                        .size = 40,
                                        .align = stage::Align::left});
    object.setAnchor(0, 0);
    object.setPosition(x, y);
    screenGroup_.insert(object);
    return object;
}

void TextScreen::ClearScreen() {
    // The error message is in neither group. It fades by itself and is removed when the next one
    // comes.
    for (stage::Object* group : {&screenGroup_, &optionGroup_}) {
        while (group->childCount() > 0) group->child(0).remove();
    }
    nextLinePosY = yStart;
}

void TextScreen::DrawScreen(const std::string& text, const Layout& layout,
                            std::function<void()> whenDone) {
    ClearScreen();
    nextLinePosY = firstTop;
    layout_ = layout;
    whenDone_ = std::move(whenDone);
    lines_ = markup::cutIntoLines(text);
    lineCount_ = 0;
    cover_.time.after(lineTime, [this] { drawLine(); });
}

void TextScreen::drawLine() {
    if (lineCount_ == lines_.size()) {
        // A paged text waits for one more touch on its last page; goOn then calls whenDone_.
        return layout_.isPaged ? askToContinue() : std::exchange(whenDone_, {})();
    }
    const std::string& text = lines_[lineCount_];
    // Must be asked before write, which puts the new line into this group.
    const bool isPageEmpty = screenGroup_.childCount() == 0;
    if (layout_.isPaged && text == markup::pageBreak) {
        // Uses up the page break, so that the next page starts with the line after it.
        ++lineCount_;
        return askToContinue();
    }
    stage::Object line = write(text, left, nextLinePosY, layout_.isPaged ? wrapWidth : 0);
    if (!layout_.isPaged) stage::shrinkToFit(line, menuWidth);
    if (layout_.isPaged && !isPageEmpty && nextLinePosY + line.height() >= maxLinePosY) {
        line.remove();
        return askToContinue();
    }
    ++lineCount_;
    nextLinePosY += line.height() + layout_.lineGap;
    tarnvel.sound->soundFile("gameaudio/ComputerScan_HighPitch_Short_Loop.wav");
    cover_.time.after(lineTime, [this] { drawLine(); });
}

void TextScreen::askToContinue() {
    constexpr double right = 1260, bottom = 710, blinkTime = 1000;
    stage::Object prompt = write(tarnvel.texts->messageGet(9939), right, bottom);
    // Anchored at its lower right corner, so a longer translation grows to the left and stays on
    // the screen.
    prompt.setAnchor(1, 1);
    General::pulse(cover_.time, prompt, 0.1, 1, blinkTime);
    whenTouched([this] { goOn(); });
}

void TextScreen::goOn() {
    constexpr double screenRedrawDelay = 200;
    tarnvel.sound->soundFile("gameaudio/ComputerEnterKey.mp3");
    ClearScreen();
    // Taken out before the call, because what follows may start a new text with its own whenDone_.
    if (lineCount_ == lines_.size()) return std::exchange(whenDone_, {})();
    cover_.time.after(screenRedrawDelay, [this] { drawLine(); });
}

void TextScreen::DrawOptionEnter(const std::string& typed) {
    constexpr double blinkTime = 1000;
    while (optionGroup_.childCount() > 0) optionGroup_.child(0).remove();
    double x = left;
    stage::Object cursor;
    for (const std::string& part :
         {tarnvel.texts->messageGet(9947) + " ", typed, std::string("_")}) {
        if (part.empty()) continue;
        cursor = write(part, x, nextLinePosY);
        // Moves the part out of screenGroup_, so that each key can replace this row without
        // touching the menu. nextLinePosY stays as it is, which keeps the row in place.
        optionGroup_.insert(cursor);
        x += cursor.width() - 2;
    }
    // The last part is "_", which is never empty, so it is always the cursor that blinks.
    General::pulse(cover_.time, cursor, 0, 1, blinkTime / 2);
}

// The number typed stays on the screen, and another one can be typed at once.
void TextScreen::DrawInvalidInput(int message) {
    constexpr double below = 40, flashTime = 200;
    constexpr int flashes = 3;
    constexpr stage::Color yellow{1, 1, 0};
    tarnvel.sound->soundFile("gameaudio/SancPCBeep.mp3");
    while (invalidGroup_.childCount() > 0) invalidGroup_.child(0).remove();
    stage::Object text = write(tarnvel.texts->messageGet(message), left, nextLinePosY + below);
    text.setTint(yellow);
    text.setOpacity(0);
    invalidGroup_.insert(text);
    // The message lights up at 0, 200 and 400 ms and fades for 200 ms each time, so it is
    // invisible again after 600.
    for (int i = 0; i < flashes; ++i) {
        cover_.time.after(i * flashTime, [=, this]() mutable {
            text.setOpacity(1);
            cover_.time.to(text, {.opacity = 0, .time = flashTime});
        });
    }
}
