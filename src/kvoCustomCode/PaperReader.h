// Shows newspapers, the sheet of questions and answers, and the dead man's note over a blurred
// view. The player scrolls the paper and puts it away.
#pragma once

#include <string>
#include <vector>

#include "main/core/Cover.h"

class PaperReader {
  public:
    PaperReader();  // fills in Game::ShowNewspaper and showNote

  private:
    struct Style {
        std::string font;
        double size;
    };
    struct Sheet {
        const char *background, *closingSound;
        double sideMargin, top, bottomMargin;
        stage::Color ink;
        Style (*style)(size_t line, std::string& text);  // may remove a marker from the text
    };

    void showNewspaper(int number);
    void showNote(int messageID);
    void open(const char* sound, int afterwards);
    stage::Object lay(const Sheet& sheet, int messageID);  // returns the group of its lines
    void putAway();

    Cover cover_;
    stage::Object content_;  // what scrolls
    const char* closingSound_ = nullptr;
    int afterwards_ = -1;  // rules for when the paper is put away

    // These rules for each newspaper, from 1: Zevoda's remark, and what she has learned.
    std::vector<int> afterNewspaper_;
    int afterSuicideNote_;
};
