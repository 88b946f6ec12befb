/*
 * Shows newspapers and two notes as scrolling sheets over a blurred picture of the current view,
 * and runs a paper's rules after it is put away. Showing a paper first calls open, which builds
 * the cover and the scrolling content, and then lay, which fills that content with lines of text
 * and fits the background to them. On the way in, both leave behind what putAway needs later: the
 * closing sound and the number of the rules to run.
 */
#include "kvoCustomCode/PaperReader.h"

#include "config/Switches.h"
#include "kvoCustomCode/TextMarkup.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "main/views/Shared.h"
#include "platform/stage/Screen.h"
#include "platform/widgets/ScrollView.h"

using namespace rule;
using namespace flag;

namespace {

// The messages that showNote can lay out. The number serves both as the choice of layout and as
// the key of the text.
constexpr int faq = 10437, suicideNote = 10438;
constexpr double paperLeft = 96, paperWidth = 1088;
constexpr stage::Color print{0, 0, 0, 0.75}, ink{11 / 255.0, 7 / 255.0, 78 / 255.0, 0.75};
constexpr const char* boldFont = "OpenSans-Bold.ttf";
constexpr const char *newsprint = "kvoCustomCode/images/NewspaperTexture.png",
                     *newspaperTitle = "kvoCustomCode/images/newspaperTitle.png",
                     *notePaper = "kvoCustomCode/images/noteBg.png",
                     *noteMask = "tarnvelflexibles/ziridEVA.noteMask.jpg";

}  // namespace

// The rules stand at the index of their newspaper, 1 to 8, and slot 0 is a filler. Numbers 7 and 8
// work together: once the suicide note has been read, 7 sets zevodaKnowsIsSimulation or
// zevodaKnowsMomRecruitedHer, depending on terminalFound3, and 8 chooses its message by these
// flags. With just the second one set, 8 gives 16100 and sets the first, so another reading gives
// 16102.
PaperReader::PaperReader()
    : afterNewspaper_{
          -1,
          keep({message(10547)}),
          keep({message(10548)}),
          keep({message(10549)}),
          keep({when(terminalFound2, {message(10552)}, {message(10551)})}),
          keep({message(10554)}),
          keep({when(disk4Read, {message(10556)}, {message(10555)})}),
          keep({when(!suicideNoteRead, {message(10557)},
                     {when(terminalFound3, {message(10997), set(zevodaKnowsIsSimulation)},
                           {message(10996), set(zevodaKnowsMomRecruitedHer)})})}),
          keep({when(zevodaKnowsIsSimulation, {message(16102)},
                     {when(zevodaKnowsMomRecruitedHer,
                           {message(16100), keepMessage(), set(zevodaKnowsIsSimulation)},
                           {message(16101)})})}),
      },
      afterSuicideNote_(keep({message(10399), when(censored(), {achievement(5)})})) {
    // The hooks capture this object, so it must live as long as the game can call them.
    game->ShowNewspaper = [this](int number) { showNewspaper(number); };
    game->showNote = [this](int messageID) { showNote(messageID); };
    game->ShowNewspaper.endings = afterNewspaper_;
    game->showNote.endings = {afterSuicideNote_};
    game->ShowNewspaper.pictures = {newsprint, newspaperTitle};
    game->showNote.pictures = {notePaper, newsprint, noteMask};
}

void PaperReader::open(const char* sound, int afterwards) {
    afterwards_ = afterwards;
    tarnvel.sound->soundFile(sound);
    // Captured before the cover opens, so that the picture shows the view without it.
    stage::Object view = tarnvel.frame->captureView();
    view.setFilter({"blur", {}});
    cover_.open();
    stage::Object beside = stage::fullScreen();
    stage::Object arrow = stage::image("kvoCustomCode/images/back_arrow.png");
    arrow.setPosition(screen::contentWidth - arrow.width() / 2 - 10,
                      screen::contentHeight - arrow.height());
    for (const stage::Object& each : {beside, arrow}) {
        Display::whenLifted(each, [this](const TouchEvent& event) {
            // A finger that is lifted over the paper was scrolling.
            if (event.x < paperLeft || event.x >= paperLeft + paperWidth) putAway();
        });
    }
    // The scroller is inserted after these and so lies above them.
    for (const stage::Object& each : {beside, view, arrow}) cover_.layer.insert(each);

    const widgets::ScrollView scroller({.x = paperLeft + paperWidth / 2,
                                        .y = screen::contentHeight / 2,
                                        .width = paperWidth,
                                        .height = screen::contentHeight});
    cover_.layer.insert(scroller.object());
    content_ = scroller.content();
}

// Needs the content_ that open() has just made. Returns the group of lines so that the caller can
// treat them further, as the suicide note does with its mask.
stage::Object PaperReader::lay(const Sheet& sheet, int messageID) {
    closingSound_ = sheet.closingSound;
    stage::Object background = stage::image(sheet.background);
    background.setAnchor(0, 0);
    background.setPosition(0, 0);
    content_.insert(0, background);

    stage::Object lines = stage::group();
    content_.insert(lines);
    double y = sheet.top;
    size_t number = 0;
    // A copy of each line, because the style function may strip its markup.
    for (std::string line : markup::cutIntoLines(tarnvel.texts->messageGet(messageID))) {
        // Must run before the text is made, since it can change the line as well as choose the
        // font.
        const Style style = sheet.style(number++, line);
        // A blank line becomes a space, so that it keeps its height and the gap stays. The width
        // leaves a margin on both sides: 1088 - 2 * 40 = 1008 for a newspaper.
        stage::Object text = stage::text({.text = line.empty() ? " " : line,
                                          .width = paperWidth - 2 * sheet.sideMargin,
                                          .font = style.font,
                                          .size = style.size,
                                          .align = stage::Align::left,
                                          .color = sheet.ink});
        text.setAnchor(0, 0);
        text.setPosition(sheet.sideMargin, y);
        lines.insert(text);
        y += text.height();
    }
    background.setWidth(paperWidth);
    // The height is known only now that the lines have been stacked, so the background, inserted
    // first to lie beneath them, is sized last.
    background.setHeight(y + sheet.bottomMargin);
    return lines;
}

void PaperReader::showNewspaper(int number) {
    if (cover_.isThere()) return;
    tarnvel.online->callHomeMilestone("Newspaper Read - #" + std::to_string(number));
    open("gameaudio/newspaperPickup.mp3", afterNewspaper_.at(static_cast<size_t>(number)));

    // Counted from 0, while the rules are counted from 1: newspaper 1 has text 9513 and the rules
    // at index 1. The number must be from 1 to 8.
    constexpr int texts[] = {9513, 9891, 9892, 9893, 9894, 9895, 9896, 9897};
    constexpr double titleX = 536, titleY = 100;
    // Made before the sheet, whose top depends on its height: a title 120 high, centred at 100,
    // puts the first line at 170.
    stage::Object title = stage::image(newspaperTitle);
    const Sheet sheet{.background = newsprint,
                      .closingSound = "gameaudio/newpaperPutdown.mp3",
                      .sideMargin = 40,
                      .top = titleY + title.height() / 2 + 10,
                      .bottomMargin = 30,
                      .ink = print,
                      .style = [](size_t line, std::string&) {
                          // A small top line, a second one, the headline, the body.
                          constexpr double sizes[] = {25, 30, 65, 30};
                          // Lines from the fourth on share the last size.
                          return Style{boldFont, sizes[std::min<size_t>(line, 3)]};
                      }};
    lay(sheet, texts[number - 1]);
    title.setScale(1.1);
    title.setPosition(titleX, titleY);
    content_.insert(title);
}

void PaperReader::showNote(int messageID) {
    if (cover_.isThere()) return;
    const bool isSuicideNote = messageID == suicideNote;
    // Just the suicide note has rules to run afterwards; -1 stands for none, as in slot 0 of the
    // newspapers.
    open("gameaudio/ViewNote.mp3", isSuicideNote ? afterSuicideNote_ : -1);
    closingSound_ = "gameaudio/PaperUnderDoor.mp3";
    if (isSuicideNote) {
        printToConsole("FAQ / SUICIDE: SHOWING SUICIDE NOTE");
        tarnvel.online->callHomeMilestone("Suicide Note Read");
        stage::Object lines = lay({.background = notePaper,
                                   .closingSound = closingSound_,
                                   .sideMargin = 120,
                                   // The screen's lower edge then cuts through a line, which shows
                                   // that the letter goes on.
                                   .top = 30,
                                   .bottomMargin = 130,
                                   .ink = ink,
                                   .style =
                                       [](size_t, std::string&) {
                                           return Style{tarnvel.display->fontHandwriting, 40};
                                       }},
                                  messageID);
        // The mask covers the lines but not the paper behind them, and is stretched to five times
        // its height because the letter is longer than the screen.
        lines.setMask(noteMask);
        lines.setMaskPosition(screen::contentWidth / 2, screen::contentHeight / 2);
        lines.setMaskScale(1, 5);
        lines.setMaskLimitsTouches(false);
    } else if (messageID == faq) {
        printToConsole("FAQ / SUICIDE: SHOWING FAQ");
        tarnvel.online->callHomeMilestone("FAQ Read");
        lay({.background = newsprint,
             .closingSound = closingSound_,
             .sideMargin = 40,
             .top = 10,
             .bottomMargin = 130,
             .ink = print,
             .style =
                 [](size_t, std::string& line) {
                     // Tested first, so that the end marker is shown unchanged.
                     if (line == markup::endMarker) return Style{"Times New Roman", 32};
                     // Counts leading asterisks, two at most: "*Title" gives 60 and "**Title" 40,
                     // both without the asterisks. An empty line finds no other character and
                     // would count as 2, hence the test for it below.
                     const size_t marks = std::min<size_t>(line.find_first_not_of('*'), 2);
                     if (marks == 0 || line.empty()) return Style{"Times New Roman", 32};
                     line.erase(0, marks);
                     return Style{boldFont, marks == 2 ? 40.0 : 60.0};
                 }},
            messageID);
    } else {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: INVALID NOTE!  MUST BE SUICIDE OR FAQ!");
    }
}

// The cover goes first, then the rules run, and the redraw comes last so that it shows what they
// have changed.
void PaperReader::putAway() {
    tarnvel.sound->soundFile(closingSound_);
    cover_.drop();
    tarnvel.texts->message.clear();  // a kept one would block the one that the rules set
    run(afterwards_);
    tarnvel.frame->redrawSilently();
}
