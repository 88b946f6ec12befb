// Newspapers, the sheet of questions and answers, and the dead man's note: paper over a blurred
// view, to be scrolled and put away.
#pragma once

#include <string>
#include <vector>

#include "main/core/Cover.h"

class PaperReader {
  public:
    PaperReader();  // fills ShowNewspaper and showNote of Game

  private:
    struct Style {
        std::string font;
        double size;
    };
    struct Sheet {
        const char *background, *closingSound;
        double sideMargin, top, bottomMargin;
        stage::Color ink;
        Style (*style)(size_t line, std::string& text);  // may cut a mark off the text
    };

    void showNewspaper(int number);
    void showNote(int messageID);
    void open(const char* sound, int afterwards);
    stage::Object lay(const Sheet& sheet, int messageID);  // the group of its lines
    void putAway();

    Cover cover_;
    stage::Object content_;  // what scrolls
    const char* closingSound_ = nullptr;
    int afterwards_ = -1;  // rules

    // By newspaper, from 1: the remark and what has been learnt.
    std::vector<int> afterNewspaper_;
    int afterSuicideNote_;
};
