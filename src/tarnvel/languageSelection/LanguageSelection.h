// The dialog in which the player chooses the game's language: a list that comes to rest on one.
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
        double stop;  // the list's offset that brings it to the middle
    };
    std::vector<Row> rows_;
    size_t selectedIndex_ = 0;

    stage::Object dialog_, acceptText_;
    OnTop place_;
    widgets::ScrollView list_;
    bool isAcceptable_ = false;
};
