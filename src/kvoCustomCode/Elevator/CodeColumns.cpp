#include "kvoCustomCode/Elevator/CodeColumns.h"

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"

namespace {

constexpr NumberFlag selections[] = {
    flag::elevatorHelperSelection1, flag::elevatorHelperSelection2, flag::elevatorHelperSelection3,
    flag::elevatorHelperSelection4, flag::elevatorHelperSelection5, flag::elevatorHelperSelection6};

// In the order of the floor buttons, from the top.
constexpr const char* symbols[] = {"3_red_triangle",    "2_orange_square",  "1_yellow_circle",
                                   "0_green_rectangle", "B1_blue_pentagon", "B2_purple_diamond"};

constexpr double windowY = -27, firstSymbolY = 65, gap = 20, padding = 75;

void click() { tarnvel.sound->soundFile("gameaudio/lightSwitch.mp3"); }

}  // namespace

void CodeColumns::build(stage::Object parent, double screenWidth, double windowHeight,
                        std::function<void()> whenTurned) {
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
             .listener = [this, i](widgets::ScrollPhase phase, const TouchEvent*) {
                 handleScroll(i, phase);
             }});
        stage::Object strip =
            stage::image("kvoCustomCode/images/strip" + std::to_string(i + 1) + ".jpg");
        strip.setAnchor(0, 0.3);
        strip.setPosition(0, 0);
        column.view.content().insert(strip);

        offsets_.clear();
        double y = firstSymbolY;
        for (const char* name : symbols) {
            stage::Object symbol =
                stage::image(std::string("kvoCustomCode/images/") + name + ".png");
            symbol.setPosition(width / 2, y);
            column.view.content().insert(symbol);
            offsets_.push_back(offsets_.empty() ? 0 : firstSymbolY - y + 6);
            y += symbol.height() + gap;
        }
        strip.setWidth(width);
        strip.setHeight(2 * y);
        column.view.setContentLength(y - padding + 8);
        column.view.scrollTo(offsets_[static_cast<size_t>(column.selection) - 1], 0);
        parent.insert(column.view.object());
    }
    setLocked(true);
}

void CodeColumns::setLocked(bool locked) {
    for (Column& column : columns_) column.view.setLocked(locked);
}

void CodeColumns::handleScroll(size_t index, widgets::ScrollPhase phase) {
    constexpr double scrollAdjustmentSpeed = 200;
    Column& column = columns_[index];
    if (phase == widgets::ScrollPhase::stopped) {
        // From beyond an end it comes back only nearly to the sign.
        column.view.scrollTo(offsets_[static_cast<size_t>(column.selection) - 1],
                             scrollAdjustmentSpeed);
        click();
        whenTurned_();
    }
    if (phase != widgets::ScrollPhase::ended && phase != widgets::ScrollPhase::cancelled) return;
    const double offset = column.view.offset();
    // Beyond the ends the strip comes back by itself.
    if (offset > offsets_.front()) {
        column.selection = 1;
    } else if (offset < offsets_.back()) {
        column.selection = count;
    } else {
        const double stop = *General::NearestValue(offsets_, offset);
        column.selection =
            static_cast<int>(std::find(offsets_.begin(), offsets_.end(), stop) - offsets_.begin()) +
            1;
        column.view.scrollTo(stop, scrollAdjustmentSpeed, click);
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

void CodeColumns::Reset() {
    constexpr int greenRectangle = 4;
    for (NumberFlag selection : selections) tarnvel.flags->set(selection, greenRectangle);
}
