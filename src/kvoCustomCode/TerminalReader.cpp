/*
 * Shows the log of a terminal paragraph by paragraph and, where the log has a reply point, lets
 * the player choose one of three answers. ShowTerminal resets the state, and BuildParagraphs lays
 * out the whole log. DrawText then places the paragraph at next_ and schedules itself again, until
 * a full page, a reply point, a power surge or the end interrupts it. Each interruption leads back
 * to DrawText, except the last, which leads to DestroyAndExit. There the tone of the answers is
 * settled first, and then the rule for this terminal runs.
 */
#include "kvoCustomCode/TerminalReader.h"

#include <algorithm>

#include "kvoCustomCode/General.h"
#include "kvoCustomCode/TextMarkup.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "main/views/Shared.h"
#include "platform/data/Utf8.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

using namespace rule;
using namespace flag;

namespace {

// The status and the text are message ids; the other two are shown as they are.
struct Terminal {
    const char *heartRate, *bloodPressure;
    int status, text;
};
// Terminals count from 1, so number n is at n - 1. The texts of the first seven are also listed in
// SancPC.cpp, where the computer shows them again.
constexpr Terminal terminals[] = {
    {"N/A", "N/A", 10182, 10174},    {"192", "180/121", 10183, 10175},
    {"105", "135/93", 10184, 10176}, {"160", "160/110", 10185, 10177},
    {"100", "132/91", 10184, 10178}, {"77", "121/72", 10186, 10179},
    {"72", "120/73", 10186, 10180},  {"N/A", "N/A", 10186, 10809},
    {"N/A", "N/A", 10186, 11113},
};
constexpr int mothersTerminal = 8, lastTerminal = 9;
constexpr int connectionClosed = 11036;  // what her terminal says once the mother has been heard

// Message ids by reply point: scared, confident, aggressive.
using Answers = std::array<int, 3>;
// Reply points count from 1, too: the first row belongs to reply point 1.
constexpr Answers toMother[] = {
    {10810, 10811, 10815}, {10816, 10817, 10818}, {10819, 10820, 10821}, {10822, 10823, 10824},
    {10826, 10828, 10830}, {10831, 10832, 10833}, {10834, 10835, 10836},
};
// At this reply point Zevoda writes something else once she knows that nothing here is real.
constexpr int whereAreYou = 3;
constexpr Answers whereAreYouKnowing = {16103, 16104, 16105};
constexpr Answers toHim[] = {
    {11114, 11115, 11116}, {11117, 11118, 11119}, {11120, 11121, 11122},
    {11123, 11124, 11125}, {11126, 11127, 11128}, {11129, 11130, 11131},
};

// At the last terminal the lights fail after these two paragraphs. The second one starts a new
// page.
constexpr size_t firstSurge = 5, secondSurge = 22;

constexpr const char *monitorPicture = "kvoCustomCode/images/Terminal_Screen.jpg",
                     *monitorMask = "kvoCustomCode/images/Terminal_Screen_Mask.png";
constexpr stage::Color green{0.72, 0.9, 0.16, 0.8};
constexpr double left = 170, width = 950, gap = 20;
constexpr double pageTop = 90, pageBottom = 660;
// Replies start further right than the log, to leave room for the ">" in front of them.
constexpr double replyLeft = 210, replyWidth = 790;
constexpr double lineTime = 50;

std::string textOf(int message) { return tarnvel.texts->messageGet(message); }
void playFile(const std::string& name) { tarnvel.sound->soundFile("gameaudio/" + name + ".mp3"); }

// Only creates the text. The caller must insert it into a group.
stage::Object write(const std::string& text, double x, double y, double wrapWidth = 0) {
    stage::Object object = stage::text({.text = text.empty() ? " " : text,
                                        .width = wrapWidth,
                                        .font = "FSEX300.ttf",
                                        .size = 40,
                                        .align = stage::Align::left,
                                        .color = green});
    object.setAnchor(0, 0);
    object.setPosition(x, y);
    return object;
}

// Gives a condition for the rules, not an answer: it is built once in the constructor and has to
// be tested when the rule runs. That rule lists the setting of terminalFound9 ahead of it, since
// the last terminal counts as well.
Condition allTerminalsFound() {
    return terminalFound1 && terminalFound2 && terminalFound3 && terminalFound4 && terminalFound5 &&
           terminalFound6 && terminalFound7 && terminalFound8 && terminalFound9;
}

// The text is set by outcomes_ when her terminal is left for the first time, so until then it is
// empty.
bool hasMotherSpoken() { return !tarnvel.flags->text(terminalPredominantEmotion).empty(); }

// The message ids of the three answers.
Answers answers(int terminal, int replyPoint) {
    // Must come first: the other terminal has a third reply point of its own, which doesn't depend
    // on what Zevoda knows.
    if (terminal == lastTerminal) return toHim[replyPoint - 1];
    if (replyPoint == whereAreYou && tarnvel.flags->isTrue(zevodaKnowsIsSimulation)) {
        return whereAreYouKnowing;
    }
    return toMother[replyPoint - 1];
}

}  // namespace

// The rules in afterTerminal_ are found by the number of the terminal, so the first place is
// unused, and -1 stands where there is no rule. Those in outcomes_ follow the order scared,
// confident, aggressive. The rule for terminal 8 reads the emotion that one of the outcomes sets,
// so the outcome has to run before it.
TerminalReader::TerminalReader()
    : afterTerminal_{
          -1,
          keep({message(10570)}),
          keep({message(10537)}),
          -1,
          keep({when(terminalFound3, {message(10540)}, {message(10539)})}),
          keep({when(terminalFound2 || terminalFound3, {message(10542)}, {message(10541)})}),
          keep({when(newspaperFound6 && (terminalFound1 || terminalFound2 || terminalFound3),
                     {message(10544)}, {message(10543)})}),
          keep({when(zevodaKnowsIsSimulation, {message(16099)})
                    .orWhen(zevodaKnowsMomRecruitedHer,
                            {message(16100), keepMessage(), set(zevodaKnowsIsSimulation)})
                    .otherwise({message(16101)})}),
          keep({when(terminalPredominantEmotion == "aggressive", {achievement(9)})
                    .orWhen(terminalPredominantEmotion == "confident", {achievement(10)})
                    .orWhen(terminalPredominantEmotion == "scared", {achievement(11)})}),
          keep({message(10203), set(terminalFound9), set(lastTalkHeard),
                when(allTerminalsFound(), {milestone("Terminal Read - ALL"), achievement(15)}),
                call(&Game::CheckAllStoryMediaHasBeenRead)}),
      },
      outcomes_{
          keep({set(terminalPredominantEmotion, "scared"),
                milestone("Finished Mom's Terminal - Scared")}),
          keep({set(terminalPredominantEmotion, "confident"),
                milestone("Finished Mom's Terminal - Confident")}),
          keep({set(terminalPredominantEmotion, "aggressive"),
                milestone("Finished Mom's Terminal - Aggressive")}),
      },
      running_([this](bool isRunning) {
          game->isTerminalRunning = isRunning;
          // Done on both changes, so that an old hum is gone before a new one is loaded.
          hum_.dispose();
          if (!isRunning) return;
          hum_ = tarnvel.sound->soundLoad("gameaudio/TerminalRunning_Loop.wav");
          tarnvel.sound->playLoadedFile(hum_, true);
      }) {
    game->ShowTerminal = [this](int number) { ShowTerminal(number); };
    game->ShowTerminal.endings = afterTerminal_;
    game->ShowTerminal.pictures = {monitorPicture, monitorMask};
}

// One reader serves all terminals, so whatever the last visit left behind is reset here. Does
// nothing if the cover can't be opened.
void TerminalReader::ShowTerminal(int number) {
    if (!cover_.open()) return;
    tarnvel.online->callHomeMilestone("Terminal Read - #" + std::to_string(number));
    cover_.hold(running_);
    number_ = number;
    next_ = 0;
    isPageEmpty_ = true;
    whenTouched_ = nullptr;
    timesChosen_ = {};

    constexpr double centreX = screen::contentWidth / 2, centreY = screen::contentHeight / 2;
    const stage::Object dark = stage::fullScreen(stage::black);
    glow_ = stage::group();
    stage::Object monitor = stage::image(monitorPicture);
    monitor.setPosition(centreX, centreY);
    monitor.setMask(monitorMask);
    monitor.setMaskLimitsTouches(false);
    // The finger that opened the terminal is still down. Lifting it must not count as a touch.
    monitor.addTouchListener([this, isPressed = false](const TouchEvent& event) mutable {
        if (event.phase == TouchPhase::began) isPressed = true;
        // The action is taken out before it is called, so one touch can't trigger it twice, and it
        // can set the next one itself.
        if (event.phase == TouchPhase::ended && isPressed && whenTouched_ != nullptr) {
            (this->*std::exchange(whenTouched_, nullptr))();
        }
        return true;
    });
    // The monitor lies above the glowing texts and receives the touches. Whatever is to be touched
    // itself must be inserted later, as the buttons are.
    for (const stage::Object& each : {dark, glow_, monitor}) cover_.layer.insert(each);
    DrawHealthStats();
    BuildParagraphs();
    // The texts are all in glow_, so they brighten and dim together.
    General::pulse(cover_.time, glow_, 0.5, 0.9, 1000);
    cover_.time.after(lineTime, [this] { DrawText(); });
}

// Puts three values in one row: the first at the left, the last at the right, and the pressure
// between them. They go into glow_ and not into page_, so they stay when a page is cleared.
void TerminalReader::DrawHealthStats() {
    constexpr double top = 20, ruleTop = 50, statsLeft = 180, statsRight = 1100, spacing = 25;
    printToConsole("TERMINAL: Drawing Health Stats...");
    const Terminal& terminal = terminals[number_ - 1];
    stage::Object heart = write(textOf(10281) + " " + terminal.heartRate, statsLeft, top);
    stage::Object pressure = write(textOf(10282) + terminal.bloodPressure, 0, top);
    stage::Object state = write(textOf(10283) + " " + textOf(terminal.status), statsRight, top);
    stage::Object rule = write(std::string(52, '='), left, ruleTop);
    double size = 35;
    // Sets all three to the current size and returns the width they need. The loop lowers the size
    // from 35 until that is at most 1100 - 180 = 920, so long translations fit as well.
    const auto resize = [&] {
        for (stage::Object* each : {&heart, &pressure, &state}) each->setFontSize(size);
        return heart.width() + pressure.width() + state.width() + 2 * spacing;
    };
    while (resize() > statsRight - statsLeft) --size;
    rule.setFontSize(35);
    // Anchored at its right edge, so it ends at statsRight whatever its width.
    state.setAnchor(1, 0);
    pressure.setAnchor(0.5, 0);
    // The middle of the free space between the other two. With a heart rate 200 wide and a state
    // 300 wide, that space runs from 380 to 800, and the pressure is centred at 590.
    pressure.setX((statsLeft + heart.width() + statsRight - state.width()) / 2);
    for (const stage::Object& each : {heart, pressure, state, rule}) glow_.insert(each);
}

// Lays out all paragraphs at once, so that none causes a delay later.
void TerminalReader::BuildParagraphs() {
    // Once the mother has been heard, her terminal has no conversation any more, so the answers
    // can't be given twice.
    const int text = number_ == mothersTerminal && hasMotherSpoken() ? connectionClosed
                                                                     : terminals[number_ - 1].text;
    page_ = stage::group();
    glow_.insert(page_);
    // An invisible place for the finished paragraphs, until ShowCurrentLine moves each onto the
    // page.
    stage::Object store = stage::group();
    store.setVisible(false);
    cover_.layer.insert(store);
    paragraphs_.clear();
    for (const std::string& line : markup::cutIntoLines(textOf(text))) {
        Paragraph paragraph;
        // 0 marks an ordinary paragraph, which is why reply points have to start at 1.
        paragraph.replyPoint = markup::replyPoint(line).value_or(0);
        paragraph.text = write(paragraph.replyPoint ? ">" : line, left, 0, width);
        store.insert(paragraph.text);
        if (paragraph.replyPoint) {
            // It isn't known yet which answer will be chosen, so room is kept for the highest of
            // the three. They are measured with the width in which they will be typed.
            for (int answer : answers(number_, paragraph.replyPoint)) {
                stage::Object measured = write(textOf(answer), replyLeft, 0, replyWidth);
                paragraph.replyHeight = std::max(paragraph.replyHeight, measured.height());
                measured.remove();
            }
        }
        paragraphs_.push_back(paragraph);
    }
}

// ---- The log: each paragraph leads to the next, unless something must happen first.

void TerminalReader::DrawText() {
    // The whole log has been shown. It stays readable until a touch closes the terminal.
    if (next_ == paragraphs_.size()) {
        printToConsole("TERMINAL: Text done.. Cancelling everything..");
        return DrawContinueButton(&TerminalReader::DestroyAndExit);
    }
    const Paragraph& now = paragraphs_[next_];
    const bool isLast = next_ + 1 == paragraphs_.size();
    const bool isLastTerminal = number_ == lastTerminal;
    const bool surges = isLastTerminal && (next_ == firstSurge || next_ == secondSurge);

    // The line before an answer must stay in sight while the player chooses.
    const bool leadsToAnswer = !isLast && paragraphs_[next_ + 1].replyPoint;
    // With bottom_ at 500, a paragraph 100 high goes from 520 to 620 and fits above 660. If a
    // reply 80 high follows, 20 + 80 are added, which makes 720, and the paragraph waits for a new
    // page.
    double height = now.text.height();
    if (leadsToAnswer) height += gap + paragraphs_[next_ + 1].replyHeight;
    const double top = isPageEmpty_ ? pageTop : bottom_ + gap;
    const bool isTooLong = top + height >= pageBottom;
    // A paragraph too long for a whole page must be shown all the same.
    if (!isPageEmpty_ && (isTooLong || (surges && next_ == secondSurge))) {
        if (isTooLong) {
            printToConsole(leadsToAnswer
                               ? "TERMINAL: Pausing Timer...always need to keep paragraph "
                                 "prior to user input visible"
                               : "TERMINAL: Pausing Timer...bottom of screen");
        }
        // next_ has not moved, so after the touch the same paragraph is tried again, this time on
        // an empty page.
        return DrawContinueButton(&TerminalReader::ResetScreenAndContinue);
    }
    // Moves next_ on. What is needed of the old position, such as isLast and surges, had to be
    // worked out before.
    ShowCurrentLine(top);
    // Stops the log here. It resumes from DisplayWaitingForResponse when the reply has been typed.
    if (now.replyPoint) return GetUserInput(now.replyPoint);
    if (surges) {
        // The picture of the screen is taken with the paragraph already on it. The log goes on
        // only after the effect and a touch.
        return game->effects.DoSurge(stage::captureScreen(), cover_.time.bind([this] {
            DrawContinueButton(&TerminalReader::ResetScreenAndContinue);
        }));
    }
    if (isLastTerminal && isLast) {
        printToConsole("TERMINAL: END OF THE GAME!");
        playFile("ElevatorOpen");
    }
    cover_.time.after(lineTime, [this] { DrawText(); });
}

void TerminalReader::ShowCurrentLine(double top) {
    if (isPageEmpty_) printToConsole("TERMINAL: Starting at the top of the screen");
    stage::Object text = paragraphs_[next_++].text;
    text.setY(top);
    // Takes the paragraph out of the invisible store, which is what makes it appear.
    page_.insert(text);
    bottom_ = top + text.height();
    isPageEmpty_ = false;
    playFile("ComputerProcessingSingle");
}

void TerminalReader::DrawContinueButton(void (TerminalReader::*whenTouched)()) {
    constexpr double right = 1080, rightInGerman = 1110, bottom = 695;
    printToConsole("TERMINAL: Drawing Continue..");
    stage::Object prompt =
        write(textOf(9939), tarnvel.texts->language == "de" ? rightInGerman : right, bottom);
    // The given place is the lower right corner, so the prompt grows to the left.
    prompt.setAnchor(1, 1);
    page_.insert(prompt);
    General::pulse(cover_.time, prompt, 0.1, 1, 1000);
    printToConsole(whenTouched == &TerminalReader::DestroyAndExit
                       ? "TERMINAL: Continue will DESTROY"
                       : "TERMINAL: Continue will RESET");
    // From now on a touch anywhere on the monitor will do, not just one on the prompt.
    whenTouched_ = whenTouched;
}

void TerminalReader::ResetScreenAndContinue() {
    constexpr double pause = 200;
    printToConsole("TERMINAL: Clearing and resuming..");
    playFile("ComputerEnterKey");
    // Takes the paragraphs, typed replies and the prompt with it. bottom_ can keep its old value,
    // as DrawText ignores it on an empty page.
    page_.remove();
    page_ = stage::group();
    glow_.insert(page_);
    isPageEmpty_ = true;
    cover_.time.after(pause, [this] { DrawText(); });
}

// ---- The answers.

void TerminalReader::GetUserInput(int replyPoint) {
    constexpr double firstLeft = 290, spacing = 100, margin = 20, radius = 20;
    constexpr double fingerRoom = 20;  // the labels alone are too low for a finger
    // In the order of the emotions, which index this array, the answers and timesChosen_ alike.
    constexpr int labels[] = {10841, 10839, 10840};
    printToConsole("TERMINAL: Pausing Timer...waiting for user input");
    // ShowCurrentLine has already moved on, so the reply point is the paragraph before next_. The
    // buttons share the row of its ">".
    const double top = paragraphs_[next_ - 1].text.y();
    stage::Object buttons = stage::group();
    // Above the monitor, which would otherwise catch the touches.
    cover_.layer.insert(buttons);
    double x = firstLeft;
    for (int emotion = scared; emotion < numEmotions; ++emotion) {
        const stage::Object label = write(textOf(labels[emotion]), x, top);
        const double centreX = x + label.width() / 2, centreY = top + label.height() / 2;
        const double buttonWidth = label.width() + 2 * margin;
        stage::Object pill =
            stage::roundedRectangle(centreX, centreY, buttonWidth, label.height(), radius,
                                    {green.red, green.green, green.blue, 0.2});
        pill.setStroke(5, green);
        // Reaches 20 + 20 = 40 beyond the label on each side. The labels are 100 apart, so 20
        // remain between two areas and they never overlap.
        stage::Object area = stage::rectangle(centreX, centreY, buttonWidth + 2 * fingerRoom,
                                              label.height() + 2 * fingerRoom);
        area.setOpacity(0);
        // An opacity of 0 alone would keep the area from being touched.
        area.setHitWhileInvisible(true);
        area.addTouchListener([=, this](const TouchEvent& event) mutable {
            if (event.phase != TouchPhase::began) return true;
            ++timesChosen_[emotion];
            // Removes all three buttons at once, so only one answer can be given.
            buttons.remove();
            WriteUserResponse(textOf(answers(number_, replyPoint)[emotion]), top);
            return true;
        });
        for (const stage::Object& each : {pill, label, area}) buttons.insert(each);
        x += label.width() + spacing;
    }
}

// Types the reply key by key. A word that no longer fits jumps to the next row while it is typed.
void TerminalReader::WriteUserResponse(const std::string& reply, double top) {
    constexpr double untilEnter = 200;
    printToConsole("TERMINAL: WRITING USER RESPONSE");
    stage::Object row = write("", replyLeft, top, replyWidth);
    page_.insert(row);
    std::string typed;
    double time = 0;
    // Schedules all keys in advance, each with the whole text up to it. For "Hi", "H" comes after
    // 1 ms and "Hi" 50 to 150 ms later. Splitting by characters keeps an accented letter in one
    // piece.
    for (const std::string& key : utf8::characters(reply)) {
        time += typed.empty() ? 1 : General::randomBetween(50, 150);
        typed += key;
        cover_.time.after(time, [row, typed, isSpace = key == " "]() mutable {
            const double height = row.height();
            row.setText(typed);
            if (row.height() > height) {
                printToConsole("TERMINAL: MOVING CURRENT WORD TO NEW LINE");
            }
            playFile(isSpace ? "keyboardKeys_spacebar"
                             : "keyboardKeys" + std::to_string(General::randomBetween(1, 5)));
        });
    }
    // The time is now that of the last key, so this follows 200 ms after it.
    cover_.time.after(time + untilEnter, [this, row] {
        playFile("ComputerEnterKey");
        // Uses the real height of the reply, which may be less than the room kept for it.
        bottom_ = row.y() + row.height();
        DisplayWaitingForResponse();
    });
}

// The longer the answer, the longer it takes.
void TerminalReader::DisplayWaitingForResponse() {
    constexpr double timePerUnit = 50, blinkTime = 2500;
    // A reply point must be followed by another paragraph, because its height is read here.
    const double top = bottom_ + gap, height = paragraphs_[next_].text.height();
    if (top + height >= pageBottom) return DrawText();  // the answer comes on the next page
    stage::Object waiting = write("[...]", left, top);
    page_.insert(waiting);
    General::pulse(cover_.time, waiting, 0, 1, blinkTime / 2);
    // An answer 80 high takes 80 * 50 = 4000 ms.
    cover_.time.after(timePerUnit * height, [this, waiting]() mutable {
        // Must go first, since the answer is written in the same place.
        waiting.remove();
        DrawText();
    });
}

// ---- The end.

void TerminalReader::DestroyAndExit() {
    printToConsole("TERMINAL: Destroying and exiting terminal screen..");
    playFile("ComputerEnterKey");
    // Lets go of running_, which stops the hum and tells the game that no terminal is running.
    cover_.drop();
    tarnvel.texts->message.clear();  // a kept one would block the one that the rules set
    // Only the first conversation decides. Opening her terminal again leaves the emotion as it is.
    if (number_ == mothersTerminal && !hasMotherSpoken()) {
        const auto [isScared, isConfident, isAggressive] = timesChosen_;
        // Aggressive wins only with more answers than each of the others, and scared only with
        // more than confident. With 2 scared, 2 confident and 3 aggressive it is aggressive; with
        // 3, 1 and 3 it is scared; with 1, 3 and 3 it is confident.
        run(outcomes_[isAggressive > isScared && isAggressive > isConfident ? aggressive
                      : isScared > isConfident                              ? scared
                                                                            : confident]);
    }
    // Comes after the outcome, as the rule for the mother's terminal picks its achievement by the
    // emotion just set.
    run(afterTerminal_[number_]);
    // Comes last, so that the room is drawn with what the rules have changed.
    tarnvel.frame->redrawSilently();
}
