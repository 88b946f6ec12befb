// A list of rows that scrolls up and down. Touches inside never reach what lies beneath.
#pragma once

#include <functional>
#include <string>

#include "platform/stage/Stage.h"

namespace widgets {

struct TableRow {
    std::string id;
    double height = 40;
    stage::Color color = {1, 1, 1, 0};
    stage::Color lineColor = {1, 1, 1, 0};
};

struct TableRowTouch {
    // A finger that is held down, or a short tap. A touch that scrolls is neither.
    enum class Kind { press, tap } kind;
    int index;  // from 1
    TableRow row;
};

struct TableSpec {
    double x = 0, y = 0, width = 0, height = 0;  // the center, and the size of the window
    stage::Color background = {1, 1, 1, 0};
    double bottomMargin = 0;
    bool scrollBar = true;
    // Draws a new row into its own group, whose origin is the row's top left.
    std::function<void(const stage::Object& group, int index, const TableRow& row)> render;
    std::function<void(const TableRowTouch&)> onRowTouch = {};
    std::function<void(const TouchEvent&)> onTouch = {};
};

// A handle: copies refer to the same table, and calls on a removed one do nothing.
class TableView {
  public:
    TableView() = default;
    explicit TableView(const TableSpec& spec);

    stage::Object object() const;         // to move, raise or remove it
    void insertRow(const TableRow& row);  // below the others
    void deleteRow(int index);
    void deleteAllRows();
    int rowCount() const;
    void scrollToRow(int index, double milliseconds = 0);  // to the top, as far as the end allows
    void remove();

  private:
    struct State;
    std::weak_ptr<State> state_;  // its display object owns it
};

}  // namespace widgets
