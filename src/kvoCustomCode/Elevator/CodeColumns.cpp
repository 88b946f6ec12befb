/*
 * Keeps six scrolling strips of symbols and, for each, the number from 1 to 6 of the symbol in its
 * window. build() reads these numbers from flags and works out the offsets to which handleScroll()
 * later brings a strip to rest. Turning a column changes its selection in memory; saveSelections()
 * writes the numbers to the flags, so a panel closed before that leaves the saved ones as they
 * were.
 */
#include "kvoCustomCode/Elevator/CodeColumns.h"

#include <algorithm>
#include <cmath>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Puzzles.h"

namespace {

constexpr NumberFlag selections[] = {
    flag::elevatorHelperSelection1, flag::elevatorHelperSelection2, flag::elevatorHelperSelection3,
    flag::elevatorHelperSelection4, flag::elevatorHelperSelection5, flag::elevatorHelperSelection6};

// In the order of the floor buttons, from the top.
constexpr const char* symbols[] = {"3_red_triangle",    "2_orange_square",  "1_yellow_circle",
                                   "0_green_rectangle", "B1_blue_pentagon", "B2_purple_diamond"};

// windowY is the middle of the window and the height at which ElevatorPanel places the display
// behind the columns, so the two must change together.
constexpr double windowY = -27, firstSymbolY = 65, gap = 20, padding = 75;

// At the top and bottom of each column, to show that it can be turned.
void addArrows(stage::Object parent, double x, double windowHeight) {
    // Side -1 is the top. In a window 200 high its tip lies at -27 - 83 = -110 and its foot at
    // -103, so it points up; at the bottom they lie at 56 and 49.
    constexpr double halfWidth = 9, height = 7, inset = 17;
    constexpr stage::Color ink{0.2, 0.16, 0.12};
    for (int side : {-1, 1}) {
        const double tip = windowY + side * (windowHeight / 2 - inset), foot = tip - side * height;
        parent.insert(
            stage::line({{x - halfWidth, foot}, {x, tip}, {x + halfWidth, foot}}, 3, ink));
    }
}

bool hasDragged(const TouchEvent& touch) {
    return std::hypot(touch.x - touch.xStart, touch.y - touch.yStart) > input::tapDistance;
}

void click() { tarnvel.sound->soundFile("gameaudio/lightSwitch.mp3"); }

}  // namespace

void CodeColumns::build(stage::Object parent, const stage::Object& above, double screenWidth,
                        double windowHeight, std::function<void()> whenTurned) {
    whenTurned_ = std::move(whenTurned);
    const double width = screenWidth / count;
    for (size_t i = 0; i < count; ++i) {
        Column& column = columns_[i];
        column.selection = static_cast<int>(tarnvel.flags->number(selections[i]));
        column.view = widgets::ScrollView(
            {.x = (static_cast<double>(i) + 0.5) * width - screenWidth / 2,
             .y = windowY,
             .width = width,
             .height = windowHeight,
             .paddingAfter = 30,
             .friction = 0,
             .scrollBar = false,
             .listener = [this, i](widgets::ScrollPhase phase, const TouchEvent* touch) {
                 handleScroll(i, phase, touch);
             }});
        stage::Object strip =
            stage::image("kvoCustomCode/images/strip" + std::to_string(i + 1) + ".jpg");
        strip.setAnchor(0, 0.3);
        strip.setPosition(0, 0);
        column.view.content().insert(strip);

        // Each column refills the list with the same values; without this it would grow to
        // thirty-six entries.
        offsets_.clear();
        double y = firstSymbolY;
        for (const char* name : symbols) {
            stage::Object symbol =
                stage::image(std::string("kvoCustomCode/images/") + name + ".png");
            symbol.setPosition(width / 2, y);
            column.view.content().insert(symbol);
            // Offsets fall from 0. If symbols are 100 high, the second stands at y = 185, which
            // gives 65 - 185 + 6 = -114, and the third at 305, which gives -234.
            offsets_.push_back(offsets_.empty() ? 0 : firstSymbolY - y + 6);
            y += symbol.height() + gap;
        }
        strip.setWidth(width);
        strip.setHeight(2 * y);
        column.view.setContentLength(y - padding + 8);
        // The saved number must be from 1 to 6, since it picks an offset once 1 is taken off.
        column.view.scrollTo(offsets_[static_cast<size_t>(column.selection) - 1], 0);
        parent.insert(column.view.object());
        addArrows(above, column.view.object().x(), windowHeight);
    }
    setLocked(true);
}

void CodeColumns::setLocked(bool locked) {
    for (Column& column : columns_) column.view.setLocked(locked);
}

// Settles the selection when the finger leaves, then brings the strip to that symbol. The touch is
// read in the moved and ended phases alone, so it may be null in the others.
void CodeColumns::handleScroll(size_t index, widgets::ScrollPhase phase, const TouchEvent* touch) {
    constexpr double scrollAdjustmentSpeed = 200;
    Column& column = columns_[index];
    if (phase == widgets::ScrollPhase::began) column.isTapped = true;
    // A touch that has dragged is no longer a tap, even if the finger returns to where it began.
    if (phase == widgets::ScrollPhase::moved && hasDragged(*touch)) column.isTapped = false;
    // The branches for a strip beyond its ends set the selection but neither scroll nor call back;
    // both are done here.
    if (phase == widgets::ScrollPhase::stopped) {
        // When it comes back from beyond an end, it stops slightly off the symbol.
        column.view.scrollTo(offsets_[static_cast<size_t>(column.selection) - 1],
                             scrollAdjustmentSpeed);
        click();
        whenTurned_();
    }
    if (phase != widgets::ScrollPhase::ended && phase != widgets::ScrollPhase::cancelled) return;
    double offset = column.view.offset();
    if (phase == widgets::ScrollPhase::ended && column.isTapped) {
        // A tap on an arrow, or on its half of the window, turns it by one symbol.
        const stage::Bounds window = column.view.object().bounds();
        // From symbol 3 a tap in the upper half leads to 2 and one in the lower half to 4. The
        // clamp keeps 1 and 6 from going further.
        const int step = touch->y < (window.yMin + window.yMax) / 2 ? -1 : 1;
        offset = offsets_[static_cast<size_t>(std::clamp(column.selection + step, 1, count)) - 1];
    }
    // Beyond the ends the strip comes back by itself.
    if (offset > offsets_.front()) {
        column.selection = 1;
    } else if (offset < offsets_.back()) {
        column.selection = count;
    } else {
        // With offsets 0, -114 and -234, a strip left at -150 goes to -114, the second entry, so
        // the selection is 2. The search compares exactly, so NearestValue must return an entry
        // unchanged.
        const double stop = *General::NearestValue(offsets_, offset);
        column.selection =
            static_cast<int>(std::find(offsets_.begin(), offsets_.end(), stop) - offsets_.begin()) +
            1;
        column.view.scrollTo(stop, scrollAdjustmentSpeed, click);
        // This doesn't wait for the scrolling, so the listener must go by the selection and not by
        // where the strip is.
        whenTurned_();
    }
}

bool CodeColumns::showsOneOfEachInOrder() const {
    for (size_t i = 0; i < count; ++i) {
        if (columns_[i].selection != static_cast<int>(i) + 1) return false;
    }
    return true;
}

void CodeColumns::saveSelections() const {
    printToConsole("E-Helper: SAVING SELECTIONS!");
    for (size_t i = 0; i < count; ++i) tarnvel.flags->set(selections[i], columns_[i].selection);
}

// Changes the flags alone, so columns already built keep their symbols until the next build().
void CodeColumns::Reset() {
    constexpr int greenRectangle = 4;
    for (NumberFlag selection : selections) tarnvel.flags->set(selection, greenRectangle);
}
