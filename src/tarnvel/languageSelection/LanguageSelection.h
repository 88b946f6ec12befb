// The dialog for choosing the game's language: a list that always comes to rest on one entry.
#pragma once

#include <string>
#include <vector>

#include "main/core/Cover.h"
#include "platform/widgets/ScrollView.h"

class LanguageSelection {
  public:
    void Show();

  private:
    void buildList();
    void settle(size_t row);
    void setAcceptable(bool acceptable);
    void accept();
    void close();

    struct Row {
        std::string langCode;
        double stop;  // the list's offset at which the row is in the middle
    };
    std::vector<Row> rows_;
    size_t selectedIndex_ = 0;

    stage::Object dialog_, acceptText_;
    OnTop place_;
    widgets::ScrollView list_;
    bool isAcceptable_ = false;
};
