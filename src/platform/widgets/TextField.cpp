// The text field of Dialogs.h. It lies on the overlay, above the stage and beneath the alerts.
#include <algorithm>
#include <memory>
#include <utility>

#include "platform/input/Dispatch.h"
#include "platform/stage/Stage.h"
#include "platform/time/Timer.h"
#include "platform/widgets/Dialogs.h"

namespace dialogs {

namespace {

constexpr double inset = 12;
constexpr double caretWidth = 2;
constexpr double blinkTime = 500;
constexpr stage::Color edge{0.4, 0.4, 0.45}, focusedEdge{0.8, 0.8, 0.85};

// In UTF-8 the bytes after a character's first have the form 10xxxxxx. For "é", C3 A9, the loop
// drops A9 and the last line drops C3. An empty text stays empty.
void removeLastCharacter(std::string& utf8) {
    const auto continues = [](char c) { return (c & 0xC0) == 0x80; };
    while (!utf8.empty() && continues(utf8.back())) utf8.pop_back();
    if (!utf8.empty()) utf8.pop_back();
}

}  // namespace

// What a field shows and knows. The text receiver serves all fields and passes input to the one in
// focused(); hasFocus tells whether that field still has the keyboard.
struct TextField::State : std::enable_shared_from_this<State> {
    double width = 0;  // of the part that holds text
    bool isCentred = false;
    stage::Object group, face, words, caret;
    std::string text;
    std::function<void(const std::string&)> submitted;
    bool hasFocus = false;
    Timer blinking;
    Subscription back;

    ~State() { setFocus(false); }

    void setFocus(bool has) {
        // More than a shortcut: the destructor comes through here too, and a field without focus
        // mustn't take the text receiver away from the field that has it.
        if (has == hasFocus) return;
        hasFocus = has;
        face.setStroke(2, has ? focusedEdge : edge);
        caret.setVisible(has);
        blinking.cancel();
        if (has)
            blinking = Timer::every(
                blinkTime, [caret = caret]() mutable { caret.setVisible(!caret.isVisible()); });
        // There is one receiver for the whole program and it is static, so the pointer stays valid
        // after this field is gone.
        input::setTextReceiver(has ? &receiver() : nullptr);
        back.cancel();
        // The back key puts the keyboard away, as on a phone.
        if (has)
            back = input::onKey([weak = weak_from_this()](const KeyEvent& event) {
                const auto state = weak.lock();
                if (!state || event.name != "back") return false;
                // Focus goes when the key is released, not when it is pressed. Otherwise the
                // subscription would end between the two, and the release would go on to other
                // listeners.
                if (!event.isDown) state->setFocus(false);
                return true;
            });
    }

    void show() {
        words.setText(text);
        // A text that is too long shows its end, where the caret is.
        const double seen = std::min(words.width(), width - caretWidth);
        // Positions count from the middle of the field. With a width of 200, a text of 80 ends at
        // -20 and starts at -100, or runs from -40 to 40 if centred. A text of 300 counts as 198,
        // ends at 98 and starts at -202, where the clip cuts it off.
        const double end = seen - (isCentred ? seen : width) / 2;
        words.setX(end - words.width());
        caret.setX(end + caretWidth / 2);
    }

    void type(const std::string& utf8) {
        // Drops control characters such as line breaks. Without the cast, the bytes of non-ASCII
        // characters would be negative where char is signed, and would be lost as well.
        for (const char c : utf8)
            if (static_cast<unsigned char>(c) >= ' ') text += c;
        show();
    }

    void edit(input::Edit what) {
        // Submitting neither clears the text nor gives up the focus; that is left to the callback.
        if (what == input::Edit::submit && submitted) submitted(text);
        if (what != input::Edit::backspace) return;
        removeLastCharacter(text);
        show();
    }

    // Weak, so it doesn't keep a removed field alive. It isn't reset when focus is lost and then
    // still names the last field that had it.
    static std::weak_ptr<State>& focused() {
        static std::weak_ptr<State> focused;
        return focused;
    }
    static const input::TextReceiver& receiver() {
        static const input::TextReceiver receiver{
            .typed =
                [](const std::string& utf8) {
                    // The lock keeps the field alive during the call, even if something in it
                    // removes the field. The same holds for edit below, where submitted may do so.
                    if (const auto field = focused().lock()) field->type(utf8);
                },
            .edit =
                [](input::Edit what) {
                    if (const auto field = focused().lock()) field->edit(what);
                },
        };
        return receiver;
    }
};

TextField::TextField(double x, double y, double width, double height,
                     std::function<void(const std::string& text)> submitted, stage::Align align) {
    const auto state = std::make_shared<State>();
    state_ = state;
    state->width = width - 2 * inset;
    state->isCentred = align == stage::Align::centre;
    state->submitted = std::move(submitted);

    state->group = stage::group();
    state->group.setPosition(x, y);
    state->face = stage::roundedRectangle(0, 0, width, height, 6, {0.1, 0.1, 0.12, 0.95});
    state->face.setStroke(2, edge);
    state->words = stage::text({.size = height * 0.55});
    // Anchored at the left edge, since show() works out where the text begins.
    state->words.setAnchor(0, 0.5);
    state->caret = stage::rectangle(0, 0, caretWidth, height * 0.65);
    state->caret.setVisible(false);

    stage::Object line = stage::group();
    // Only the text and caret are clipped, to the width inside the insets; the frame lies outside
    // this group.
    line.setClip({-state->width / 2, -height / 2, state->width / 2, height / 2});
    line.insert(state->words);
    line.insert(state->caret);
    state->group.insert(state->face);
    state->group.insert(line);
    stage::overlay().insert(0, state->group);
    state->show();

    // The listener owns the state, so that it goes with the display object.
    state->face.addTouchListener([state, field = *this](const TouchEvent& event) mutable {
        // Focus comes as soon as the finger lands, without waiting for a tap.
        if (event.phase == TouchPhase::began) field.focus();
        return true;
    });
    state->face.addTapListener([](const TapEvent&) { return true; });
}

std::string TextField::text() const {
    const auto state = state_.lock();
    return state ? state->text : "";
}

void TextField::setText(const std::string& text) {
    const auto state = state_.lock();
    if (!state) return;
    state->text.clear();
    // Goes through type, so that control characters are dropped here too and the display is
    // renewed.
    state->type(text);
}

void TextField::focus() {
    const auto state = state_.lock();
    if (!state) return;
    // The order matters: the old field is found through focused(), so it must let go before that
    // names the new one. Its setFocus(false) also clears the text receiver, which the new field
    // sets afterwards. A field that already has focus skips this and keeps its blinking
    // undisturbed.
    if (!state->hasFocus) dropKeyboardFocus();
    State::focused() = state;
    state->setFocus(true);
}

void TextField::remove() {
    // With the group goes the listener that owns the state, and the state's destructor gives up
    // the focus.
    if (const auto state = state_.lock()) state->group.remove();
}

bool TextField::exists() const { return !state_.expired(); }

void dropKeyboardFocus() {
    if (const auto field = TextField::State::focused().lock()) field->setFocus(false);
}

}  // namespace dialogs
