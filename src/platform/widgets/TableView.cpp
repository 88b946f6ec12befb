/*
 * Stacks rows of differing heights inside a ScrollView and turns its touches into presses and taps
 * on rows. The scroll listener starts and cancels the timer for a press, while each row's ground
 * listens for taps; both end in touchRow, which finds the row from the position. Every change of
 * the rows must be followed by closeRanks, which places the groups and tells the view the new
 * length. The scroll listener owns the state, and the public handles only point to it weakly.
 */
#include "platform/widgets/TableView.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "platform/time/Timer.h"
#include "platform/widgets/ScrollView.h"

namespace widgets {

namespace {

constexpr double holdTime = 500;  // milliseconds until a finger that rests on a row presses it

}  // namespace

struct TableView::State : std::enable_shared_from_this<State> {
    struct Row {
        TableRow row;
        stage::Object group;
    };

    TableSpec spec;
    ScrollView scroll;
    std::vector<Row> rows;
    Timer hold;
    bool wasHeld = false;    // the last finger pressed a row: no tap follows
    bool isGliding = false;  // a finger that comes now only stops the rows

    ~State() { hold.cancel(); }

    void onScroll(ScrollPhase phase, const TouchEvent* event) {
        if (phase == ScrollPhase::began) {
            wasHeld = false;
            // Reads the flag left by the previous phase, before it is set anew below. The event is
            // copied, as the timer fires long after this call.
            if (!isGliding)
                hold = Timer::after(holdTime, [weak = weak_from_this(), at = *event] {
                    const auto state = weak.lock();
                    if (!state) return;
                    state->wasHeld = true;
                    state->touchRow(TableRowTouch::Kind::press, at.x, at.y);
                });
        } else if (phase != ScrollPhase::moved ||
                   std::hypot(event->x - event->xStart, event->y - event->yStart) >
                       input::tapDistance) {
            // A move cancels the press only beyond the tap distance, so a slightly trembling
            // finger can still press. The test for moved comes first because "stopped" has no
            // event to read.
            hold.cancel();
        }
        // Stays true from the release until "stopped" or the next finger.
        isGliding = phase == ScrollPhase::ended || phase == ScrollPhase::cancelled;
        if (event && spec.onTouch) spec.onTouch(*event);
    }

    void touchRow(TableRowTouch::Kind kind, double x, double y) {
        // Local coordinates already include the scrolling. With two rows of 40, a touch at 50
        // isn't above the first bottom, 40, but is above the second, 80, and so belongs to row 2.
        // Below the last row nothing is reported.
        const double at = scroll.content().toLocal(x, y).y;
        double bottom = 0;
        for (size_t i = 0; i < rows.size(); ++i) {
            bottom += rows[i].row.height;
            if (at >= bottom) continue;
            // The touch holds its own copy of the row, and the loop ends after the call, so the
            // listener may insert or delete rows.
            const TableRowTouch touch{kind, static_cast<int>(i) + 1, rows[i].row};
            if (spec.onRowTouch) spec.onRowTouch(touch);
            return;
        }
    }

    // Sums the rows before this one, counted from 0. With rows.size() it gives the height of all
    // rows.
    double topOf(size_t row) const {
        double top = 0;
        for (size_t i = 0; i < row; ++i) top += rows[i].row.height;
        return top;
    }

    void closeRanks() {
        double top = 0;
        for (Row& row : rows) {
            row.group.setY(top);
            top += row.row.height;
        }
        scroll.setContentLength(top);
    }
};

TableView::TableView(const TableSpec& spec) {
    const auto state = std::make_shared<State>();
    state_ = state;
    state->spec = spec;
    state->scroll = ScrollView({
        .x = spec.x,
        .y = spec.y,
        .width = spec.width,
        .height = spec.height,
        .paddingAfter = spec.bottomMargin,
        .scrollBar = spec.scrollBar,
        .background = spec.background,
        .listener = [state](ScrollPhase phase,
                            const TouchEvent* event) { state->onScroll(phase, event); },
    });
    state->scroll.setContentLength(0);
}

stage::Object TableView::object() const {
    const auto state = state_.lock();
    return state ? state->scroll.object() : stage::Object();
}

void TableView::insertRow(const TableRow& row) {
    const auto state = state_.lock();
    if (!state) return;
    const double width = state->spec.width;
    stage::Object group = stage::group();
    stage::Object ground =
        stage::rectangle(width / 2, row.height / 2, width, row.height, row.color);
    // Looks the row up by position when the tap comes, as an index stored now would be wrong once
    // an earlier row is deleted.
    ground.addTapListener([weak = state_](const TapEvent& event) {
        const auto owner = weak.lock();
        if (owner && !owner->wasHeld) owner->touchRow(TableRowTouch::Kind::tap, event.x, event.y);
        return true;
    });
    group.insert(ground);
    // The line is 1 high and fills the row's lower edge: in a row of 40 it is centered on 39.5 and
    // reaches from 39 to 40.
    if (row.lineColor.alpha > 0)
        group.insert(stage::rectangle(width / 2, row.height - 0.5, width, 1, row.lineColor));
    state->scroll.content().insert(group);
    state->rows.push_back({row, group});
    state->closeRanks();
    // Comes last, when the row is already counted and in its place, so rowCount() is its index
    // from 1.
    if (state->spec.render) state->spec.render(group, rowCount(), row);
}

void TableView::deleteRow(int index) {
    const auto state = state_.lock();
    if (!state || index < 1 || index > rowCount()) return;
    const auto row = state->rows.begin() + (index - 1);
    // The group must leave the display before erase destroys the entry that refers to it.
    row->group.remove();
    state->rows.erase(row);
    state->closeRanks();
}

void TableView::deleteAllRows() {
    const auto state = state_.lock();
    if (!state) return;
    for (State::Row& row : state->rows) row.group.remove();
    state->rows.clear();
    state->closeRanks();
}

int TableView::rowCount() const {
    const auto state = state_.lock();
    return state ? static_cast<int>(state->rows.size()) : 0;
}

void TableView::scrollToRow(int index, double milliseconds) {
    const auto state = state_.lock();
    if (!state || index < 1 || index > rowCount()) return;
    // scrollTo ends a glide without sending "stopped". If the flag stayed set, the next finger
    // couldn't press a row.
    state->isGliding = false;
    // Ten rows of 40 with a margin of 20 make 420; in a window of 300 the furthest offset is 120.
    // Row 3 starts at 80 and goes to the top, while row 6 starts at 200 and stops at 120. If
    // everything fits, the offset is 0.
    const double whole = state->topOf(state->rows.size()) + state->spec.bottomMargin;
    const double furthest = std::max(whole - state->spec.height, 0.0);
    state->scroll.scrollTo(-std::min(state->topOf(index - 1), furthest), milliseconds);
}

void TableView::remove() { object().remove(); }

}  // namespace widgets
