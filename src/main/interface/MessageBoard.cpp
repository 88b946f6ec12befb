/*
 * Shows the pending message from Texts in a bubble next to a face, either typed letter by letter
 * or set down whole. A new text discards the old group of objects and builds another, into which
 * the typewriter then inserts letters on a timer. That timer must therefore be stopped before the
 * group is replaced. The text last shown is remembered, so asking for it again just brings the
 * board forward until putAway forgets it.
 */
#include "main/interface/MessageBoard.h"

#include <utility>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "platform/data/Utf8.h"

namespace {

constexpr double fontSize = 28;
constexpr double margin = 15;
constexpr double inset = 7;
constexpr double boxShare = 0.8;  // of the pictures' height; the rest of them is empty

stage::Object boardPart(const std::string& name) {
    return stage::image("tarnvelflexibles/message.board." + name + ".png");
}

// Both edges count on x being the centre of the object: at x 100 with width 40 they are 80 and
// 120.
double leftEdge(const stage::Object& object) { return object.x() - object.width() / 2; }
double rightEdge(const stage::Object& object) { return object.x() + object.width() / 2; }

}  // namespace

// The timer's callback points into this object, so it must not outlive it.
MessageBoard::~MessageBoard() { typewriter_.stop(); }

double MessageBoard::bubbleHeight() const { return boxShare * bubbleRepeater_.height(); }

// Returns "1" or "2", the end of a picture's name. When the message has no usable expression, the
// problem is reported and "1" is used, so the board can still be drawn.
std::string MessageBoard::face(const std::string& text) const {
    const int id = tarnvel.texts->messageID;
    auto report = [](const std::string& problem) {
        tarnvel.reports->displayEpicErrorToNoneClients(problem);
        return std::string("1");
    };
    if (id < 1) return report("ERROR: I do not know what NPC to use for message " + text);
    const std::string expression = tarnvel.texts->expression(id);
    if (expression.empty()) {
        return report("ERROR: This message " + text + " does not have a valid expression set.");
    }
    if (expression != "1" && expression != "2") {
        return report("ERROR: I ended with an out of range expression value for ID " +
                      std::to_string(id) + " for message " + text);
    }
    return expression;
}

void MessageBoard::displayNPCMessageBox() {
    const std::string text = tarnvel.texts->message;
    if (text.empty()) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: trying to display an empty Message ");
        return;
    }
    const std::string expression = face(text);
    // Leaves text whole, because that is a copy. Another call before a new message is set ends at
    // the check for an empty one.
    tarnvel.texts->message.clear();
    // Typing that is under way carries on, since neither the group nor the typewriter is touched.
    if (text == lastMessageShown_) {
        npcTextGroup_.toFront();
        return;
    }
    lastMessageShown_ = text;
    typewriter_.stop();
    npcTextGroup_.remove();
    npcTextGroup_ = stage::group();

    Display& display = *tarnvel.display;
    stage::Object icon = boardPart("expression." + expression);
    stage::Object left = boardPart("left");
    stage::Object right = boardPart("right");
    bubbleRepeater_ = boardPart("repeat");
    display.displayFloatObject(icon, Vertical::top, Horizontal::left);
    display.displayFloatObject(left, Vertical::top, Horizontal::left, 0, icon.width());
    display.displayFloatObject(right, Vertical::top, Horizontal::right);
    display.displayFloatObject(bubbleRepeater_, Vertical::top, Horizontal::center);
    // The middle piece is stretched to fill the gap between the ends: if left ends at 150 and
    // right begins at 850, it is centred at 500 and 700 wide.
    bubbleRepeater_.setX((rightEdge(left) + leftEdge(right)) / 2);
    bubbleRepeater_.setWidth(leftEdge(right) - rightEdge(left));
    for (const stage::Object& part : {icon, left, right, bubbleRepeater_}) {
        npcTextGroup_.insert(part);
    }

    const double start = leftEdge(left), end = rightEdge(right);
    const double top = left.y() - left.height() / 2 + margin;
    // Laid out even when the text will be typed, because its height decides how tall the bubble
    // must be.
    stage::Object plain = stage::text({.text = text,
                                       .width = end - start - 2 * margin - inset,
                                       .font = display.font,
                                       .size = tarnvel.texts->fontGetSizeScale(fontSize),
                                       .align = stage::Align::left});
    // The bubble grows with a long text. The factor is there because typed lines are further apart.
    const double height = (1.2 * plain.height() + 2 * margin) / boxShare;
    // A text 100 high needs (120 + 30) / 0.8 = 187.5. A part 150 high then grows by 37.5 and moves
    // down by half of that, which keeps its top edge in place. Parts that are tall enough stay as
    // they are.
    for (stage::Object* part : {&left, &right, &bubbleRepeater_}) {
        const double growth = height - part->height();
        if (growth <= 0) continue;
        part->setHeight(height);
        part->move(0, growth / 2);
    }
    const bool isTyped = tarnvel.switches->doNpcTextAnimation;
    const bool knowsLetters = tarnvel.switches->includedUTF8Plugins;
    // The exchange comes last so that hasWarned_ is set only when the warning is really given, and
    // it is given once.
    if (isTyped && !knowsLetters && !std::exchange(hasWarned_, true)) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: NPC Animation feature requires UTF-8 plugin! Check configs!");
    }
    if (isTyped && knowsLetters) {
        // It has served for measuring; left in place, it would show the whole text at once.
        plain.remove();
        stage::Object typed = stage::group();
        npcTextGroup_.insert(typed);
        typewriter_.start(text, typed, start + 2 * margin - 5, top, right.x() - margin - inset);
    } else {
        plain.setAnchor(0.5, 0);
        plain.setPosition((start + end) / 2 + inset, top);
        npcTextGroup_.insert(plain);
    }
    npcTextGroup_.toFront();
}

void MessageBoard::finishTyping() { typewriter_.finish(); }

void MessageBoard::putAway() {
    typewriter_.stop();
    // Lets the same message be built and typed afresh the next time it comes.
    lastMessageShown_.clear();
    npcTextGroup_.toBack();
}

void MessageBoard::setVisible(bool isVisible) { npcTextGroup_.setVisible(isVisible); }

void MessageBoard::Typewriter::start(const std::string& text, const stage::Object& group,
                                     double left, double top, double limit) {
    stop();
    letters_.clear();
    // Splits by character and not by byte, so a letter of several bytes, such as é, becomes one
    // object.
    for (const std::string& letter : utf8::characters(text)) letters_.push_back({letter, {}});
    next_ = 0;
    group_ = group;
    left_ = x_ = left;
    y_ = top;
    limit_ = limit;
    timer_ = Timer::every(1, [this] { typeNext(); });
}

// typeNext cancels the timer once no letters are left, and that ends the loop. If nothing is being
// typed, this does nothing.
void MessageBoard::Typewriter::finish() {
    while (timer_.isActive()) typeNext();
}

void MessageBoard::Typewriter::stop() { timer_.cancel(); }

// Puts the letter at the current position and moves that on: by 11 for a letter 12 wide, by 6 for
// a space 6 wide. breakLine uses it again for letters that already exist.
void MessageBoard::Typewriter::place(Letter& letter) {
    letter.object.setPosition(x_, y_);
    // Letters overlap a little; a space keeps its full width.
    x_ += letter.object.width() - (letter.text == " " ? 0 : 1);
}

void MessageBoard::Typewriter::typeNext() {
    if (next_ == letters_.size()) return stop();
    // next_ moves on first, so breakLine finds it one past the letter just typed.
    Letter& letter = letters_[next_++];
    if (letter.text == "\n") return startLine();
    letter.object = stage::text({.text = letter.text,
                                 .font = tarnvel.display->font,
                                 .size = tarnvel.texts->fontGetSizeScale(fontSize),
                                 .align = stage::Align::left});
    letter.object.setAnchor(0, 0);
    group_.insert(letter.object);
    lineHeight_ = letter.object.height() + 5;
    place(letter);
    if (x_ >= limit_) breakLine();
}

void MessageBoard::Typewriter::startLine() {
    x_ = left_;
    y_ += lineHeight_;
}

// Moves the word that has reached the edge to a line of its own, unless it fills this one.
void MessageBoard::Typewriter::breakLine() {
    auto isGap = [](const Letter& letter) { return letter.text == " " || letter.text == "\n"; };
    // A word that is complete may stay although it has touched the edge.
    const bool wordEnds = next_ < letters_.size() && isGap(letters_[next_]);
    if (wordEnds) return;
    // Walks back to the first letter of the word. In "ab cde", if d reaches the edge, next_ is 5
    // and wordStart becomes 3, so c and d are placed again on the new line and e follows them.
    size_t wordStart = next_;
    while (wordStart > 0 && !isGap(letters_[wordStart - 1])) --wordStart;
    // If the letter just typed is a space, there is no word to move. A word that already starts at
    // the left edge would gain nothing from a new line.
    if (wordStart == next_ || letters_[wordStart].object.x() == left_) return;
    startLine();
    for (size_t index = wordStart; index < next_; ++index) place(letters_[index]);
}
