// The terminals: a log in glowing letters that comes paragraph by paragraph and page by page. At
// the last two somebody answers, and the player chooses what Zevoda writes.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "main/core/Cover.h"
#include "platform/sound/Sound.h"

class TerminalReader {
  public:
    TerminalReader();  // fills ShowTerminal of Game

  private:
    enum Emotion { scared, confident, aggressive, numEmotions };
    struct Paragraph {
        stage::Object text;
        int replyPoint = 0;      // here the player answers; 0: an ordinary line
        double replyHeight = 0;  // of the longest answer
    };

    void ShowTerminal(int number);
    void BuildParagraphs();
    void DrawHealthStats();

    // One of these at a time drives the reader on.
    void DrawText();
    void ShowCurrentLine(double top);
    void DrawContinueButton(void (TerminalReader::*whenTouched)());
    void GetUserInput(int replyPoint);
    void WriteUserResponse(const std::string& reply, double top);
    void DisplayWaitingForResponse();

    void ResetScreenAndContinue();
    void DestroyAndExit();

    int number_ = 0;
    std::vector<Paragraph> paragraphs_;
    size_t next_ = 0;
    stage::Object glow_, page_;  // all that is written; and what the next page takes away
    bool isPageEmpty_ = true;
    double bottom_ = 0;                                // of what was written last
    void (TerminalReader::*whenTouched_)() = nullptr;  // while a prompt blinks
    std::array<int, numEmotions> timesChosen_{};

    // Rules for when a terminal is left, by its number; and for what the answers to the mother
    // come to.
    std::vector<int> afterTerminal_;
    std::array<int, numEmotions> outcomes_;

    sound::Sound hum_;
    SharedSwitch running_;  // the hum, and what rooms ask for
    Cover cover_;
};
