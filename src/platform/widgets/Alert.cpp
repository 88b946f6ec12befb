// The alerts of Dialogs.h: one at a time, drawn on the overlay and sized for a phone.
#include <algorithm>
#include <deque>
#include <memory>
#include <utility>

#include "platform/input/Keys.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/time/Events.h"
#include "platform/time/Scope.h"
#include "platform/widgets/Dialogs.h"
#include "platform/widgets/ScrollView.h"

namespace dialogs {

namespace {

constexpr size_t mostButtons = 5;

constexpr double panelWidth = 760;
constexpr double margin = 40;
constexpr double gap = 16;
constexpr double width = panelWidth - 2 * margin;  // of text and buttons
// (680 - 16) / 2 = 332.
constexpr double halfWidth = (width - gap) / 2;
constexpr double buttonHeight = 68;
constexpr double titleSize = 34, textSize = 27, labelSize = 28;

constexpr stage::Color shade{0, 0, 0, 0.5};
constexpr stage::Color panelColor{0.05, 0.05, 0.055, 0.92};
constexpr stage::Color edgeColor{0.58, 0.58, 0.58, 0.7};
constexpr stage::Color buttonColor{0.15, 0.15, 0.16};
constexpr stage::Color pressedColor{0.3, 0.3, 0.32};
constexpr stage::Color titleColor{0.72, 0.72, 0.7};
constexpr stage::Color textColor{1, 1, 1};

std::string& font() {
    static std::string name;
    return name;
}

struct Alert {
    std::string title, text;
    std::vector<std::string> buttons;
    std::function<void(const AlertAnswer&)> listener;
};

// The alert that is on the screen.
class OpenAlert {
  public:
    // The group must exist before the fade can start. A resize builds a new group without
    // repeating the fade.
    explicit OpenAlert(Alert alert) : alert_(std::move(alert)) {
        build();
        group_.setOpacity(0.05);  // not 0: it takes touches from now on
        scope_.to(group_, {.opacity = 1, .time = 150});
        scope_.onEvent(Events::resize, [this](const Event&) { build(); });
        keys_ = input::onKey([this](const KeyEvent& event) { return onKey(event); });
    }
    ~OpenAlert() {
        // The key listener holds this, so it has to end with the object.
        keys_.cancel();
        group_.remove();
    }
    // The listeners point to this object, so it must stay where it was created.
    OpenAlert(const OpenAlert&) = delete;
    OpenAlert& operator=(const OpenAlert&) = delete;

    // Not const, because the listener is moved out when the alert closes.
    Alert& alert() { return alert_; }
    stage::Object button(size_t index) const {
        return index < buttons_.size() ? buttons_[index] : stage::Object();
    }

  private:
    void build();
    stage::Object buildWords(double& height);
    stage::Object buildButton(size_t index, stage::Object label, double buttonWidth);
    void answer(const AlertAnswer& answer);
    bool onKey(const KeyEvent& event);

    Alert alert_;
    Scope scope_;
    Subscription keys_;
    stage::Object group_;
    std::vector<stage::Object> buttons_;
    // Whether the back key went down while this alert was open.
    bool backIsDown_ = false;
    bool isAnswered_ = false;
};

struct Alerts {
    std::unique_ptr<OpenAlert> open;
    std::deque<Alert> waiting;

    // Called after each new alert and after each closed one. It does nothing while an alert is
    // open, which keeps them in order and one at a time.
    void showNext() {
        if (open || waiting.empty()) return;
        Alert next = std::move(waiting.front());
        waiting.pop_front();
        dropKeyboardFocus();
        open = std::make_unique<OpenAlert>(std::move(next));
    }
};

Alerts& alerts() {
    // Never destroyed, so no alert is torn down among the other static objects when the program
    // exits.
    static auto& alerts = *new Alerts;
    return alerts;
}

// Runs at the start and again after each resize. It discards the whole group and lays everything
// out anew for the present screen.
void OpenAlert::build() {
    const stage::Bounds screen = screen::visible();
    group_.remove();
    group_ = stage::group();
    group_.setPosition((screen.xMin + screen.xMax) / 2, (screen.yMin + screen.yMax) / 2);
    stage::overlay().insert(group_);

    // In a tall window the content is small, but there is room for larger letters.
    const double scale = std::max(1.0, std::min(screen.width() / (panelWidth + 2 * gap),
                                                screen.height() / screen::contentHeight));
    // From here on lengths are in the group's units, so the screen's are divided by the scale. A
    // screen 990 wide gives 990 / 792 = 1.25, if its height allows that, and the shade is then 792
    // units wide.
    group_.setScale(scale);
    const double screenHeight = screen.height() / scale;
    // Covers the visible screen and consumes touches and taps, so that nothing below the alert
    // reacts.
    stage::Object ground = stage::rectangle(0, 0, screen.width() / scale, screenHeight, shade);
    ground.addTouchListener([](const TouchEvent&) { return true; });
    ground.addTapListener([](const TapEvent&) { return true; });
    group_.insert(ground);

    double wordsHeight = 0;
    stage::Object words = buildWords(wordsHeight);
    std::vector<stage::Object> labels;
    bool fitsHalf = true;
    for (const std::string& text : alert_.buttons) {
        labels.push_back(stage::text({.text = text, .font = font(), .size = labelSize}));
        // One label wider than 332 - 40 = 292 is enough to rule out two columns. buildButton()
        // leaves the same margin, so labels that pass aren't shrunk.
        fitsHalf = fitsHalf && labels.back().width() <= halfWidth - margin;
    }

    // Two buttons stand side by side if their labels fit. More than two do so only to leave room
    // for a long text.
    const size_t count = labels.size();
    // The gap stands only between rows: two rows take 2 * 84 - 16 = 152.
    auto heightOf = [](size_t rows) { return rows * (buttonHeight + gap) - gap; };
    // What words and buttons can share: the screen without a gap above and below the panel, and
    // without the three margins above, between and below them.
    const double room = screenHeight - 2 * gap - 3 * margin;
    // Measured with one button per row, the tallest arrangement.
    const bool isCrowded = wordsHeight > room - heightOf(count);
    const size_t columns = fitsHalf && (count == 2 || (count > 2 && isCrowded)) ? 2 : 1;
    // Rows are rounded up: three buttons in two columns need (3 + 2 - 1) / 2 = 2 rows.
    const double buttonsHeight = heightOf((count + columns - 1) / columns);
    // Words that are taller than this scroll; the buttons keep their full height.
    const double shownHeight = std::min(wordsHeight, room - buttonsHeight);
    const double panelHeight = shownHeight + buttonsHeight + 3 * margin;

    stage::Object panel = stage::roundedRectangle(0, 0, panelWidth, panelHeight, 18, panelColor);
    panel.setStroke(2, edgeColor);
    group_.insert(panel);
    // The view is 40 wider than the words, which leaves room for the bar at its edge. The handle
    // may go out of scope, as the display object owns the view's state.
    const widgets::ScrollView view({
        .y = -panelHeight / 2 + margin + shownHeight / 2,
        .width = panelWidth - margin,
        .height = shownHeight,
        .bounces = shownHeight < wordsHeight,
    });
    // The content begins at the view's left edge, 360 left of the centre. Shifted by 20, the words
    // span -340 to 340, just like a full row of buttons.
    words.setX(margin / 2);
    view.content().insert(words);
    group_.insert(view.object());

    // The old entries belong to the group that was removed above.
    buttons_.clear();
    // The centre of the first row. The last row then ends one margin above the panel's lower edge.
    const double top = panelHeight / 2 - margin - buttonsHeight + buttonHeight / 2;
    for (size_t i = 0; i < count; ++i) {
        // The last of an odd number has a row to itself and takes the full width: with five
        // buttons in two columns, that's index 4.
        const bool hasNeighbour = columns == 2 && (i % 2 == 1 || i + 1 < count);
        stage::Object button = buildButton(i, labels[i], hasNeighbour ? halfWidth : width);
        // Half-width buttons stand 174 to the left and right of the centre.
        const double x = hasNeighbour ? (i % 2 == 0 ? -1 : 1) * (halfWidth + gap) / 2 : 0;
        // The integer division gives the row: index 3 in two columns is in row 1.
        button.setPosition(x, top + i / columns * (buttonHeight + gap));
    }
}

// Title and text, one below the other, from the group's own position down.
stage::Object OpenAlert::buildWords(double& height) {
    stage::Object words = stage::group();
    auto add = [&](const std::string& text, double size, const stage::Color& color) {
        if (text.empty()) return;
        // No gap above the first part, so a missing title leaves no empty space.
        if (height > 0) height += gap;
        stage::Object object = stage::text(
            {.text = text, .width = width, .font = font(), .size = size, .color = color});
        // Objects are placed by their centre. After a title 40 high, a text 100 high begins at 56,
        // has its centre at 106 and brings the height to 156.
        object.setPosition(width / 2, height + object.height() / 2);
        height += object.height();
        words.insert(object);
    };
    add(alert_.title, titleSize, titleColor);
    add(alert_.text, textSize, textColor);
    return words;
}

stage::Object OpenAlert::buildButton(size_t index, stage::Object label, double buttonWidth) {
    stage::Object button = stage::group();
    stage::Object face = stage::roundedRectangle(0, 0, buttonWidth, buttonHeight, 12, buttonColor);
    face.setStroke(1, edgeColor);
    stage::shrinkToFit(label, buttonWidth - margin);
    label.setPosition(0, 0);
    button.insert(face);
    button.insert(label);
    group_.insert(button);
    // Buttons are built in index order, so the position in this list is the answer's index.
    buttons_.push_back(button);

    // Answers when the finger is lifted over the button, and only if it also came down there.
    auto isPressed = std::make_shared<bool>(false);
    // The flag is shared, so that copies of this listener would still see the same press.
    face.addTouchListener([this, index, face, isPressed](const TouchEvent& event) mutable {
        const stage::Bounds area = face.bounds();
        const bool isInside = event.x >= area.xMin && event.x <= area.xMax &&
                              event.y >= area.yMin && event.y <= area.yMax;
        if (event.phase == TouchPhase::began) {
            *isPressed = true;
            // With the touch captured, the lift arrives here even if the finger has left the
            // button.
            face.captureTouch(event.finger);
        }
        const bool isOver =
            event.phase == TouchPhase::ended || event.phase == TouchPhase::cancelled;
        // Sliding off the button takes the highlight away, and sliding back restores it.
        face.setTint(*isPressed && isInside && !isOver ? pressedColor : buttonColor);
        if (!isOver) return true;
        stage::Object::releaseTouch(event.finger);
        // The press is cleared at every end of a touch, but a cancelled one gives no answer.
        if (std::exchange(*isPressed, false) && isInside && event.phase == TouchPhase::ended)
            answer({.clicked = true, .button = static_cast<int>(index) + 1});
        return true;
    });
    return button;
}

// The alert stays until the next frame, so that it also catches the tap that follows the touch.
void OpenAlert::answer(const AlertAnswer& answer) {
    // The first answer counts; a second finger or the back key in the same frame changes nothing.
    if (std::exchange(isAnswered_, true)) return;
    Timer::after(0, [answer] {
        // The listener is taken out before the alert that holds it is destroyed. The next waiting
        // alert opens before the listener runs, so an alert that the listener asks for queues up
        // behind it.
        const auto listener = std::move(alerts().open->alert().listener);
        alerts().open.reset();
        alerts().showNext();
        if (listener) listener(answer);
    });
}

bool OpenAlert::onKey(const KeyEvent& event) {
    if (event.name != "back") return false;
    // Dismisses on release, and only if the press was seen here too. The release of a press from
    // before the alert opened doesn't close it. The empty answer means dismissed.
    if (!event.isDown && backIsDown_) answer({});
    backIsDown_ = event.isDown;
    return true;
}

}  // namespace

void alert(const std::string& title, const std::string& text,
           const std::vector<std::string>& buttons,
           std::function<void(const AlertAnswer&)> listener) {
    Alert alert{title, text, buttons, std::move(listener)};
    if (alert.buttons.empty()) alert.buttons = {"OK"};  // something must close it
    // Of seven buttons the first five remain.
    if (alert.buttons.size() > mostButtons) alert.buttons.resize(mostButtons);
    alerts().waiting.push_back(std::move(alert));
    alerts().showNext();
}

// Read at each build, so an alert that is already open keeps its font until a resize.
void setAlertFont(const std::string& name) { font() = name; }

// Still true in the frame of the answer, until the timer closes the alert.
bool isAlertOpen() { return alerts().open != nullptr; }

std::string alertTitle() { return isAlertOpen() ? alerts().open->alert().title : ""; }

stage::Object alertButton(int number) {
    // Number 0 becomes -1 and, as a size_t, lies beyond every index, so it gives an empty object
    // like any other wrong number.
    return isAlertOpen() ? alerts().open->button(number - 1) : stage::Object();
}

void forgetAlerts() {
    alerts().waiting.clear();
    alerts().open.reset();
}

}  // namespace dialogs
