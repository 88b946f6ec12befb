// The terminals. Each shows a log in glowing letters, paragraph by paragraph and page by page. At
// the last two somebody answers, and the player chooses what Zevoda writes.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "main/core/Cover.h"
#include "platform/sound/Sound.h"

class TerminalReader {
  public:
    TerminalReader();  // fills in Game::ShowTerminal

  private:
    enum Emotion { scared, confident, aggressive, numEmotions };
    struct Paragraph {
        stage::Object text;
        int replyPoint = 0;      // the player answers here; 0: an ordinary line
        double replyHeight = 0;  // of the longest answer
    };

    void ShowTerminal(int number);
    void BuildParagraphs();
    void DrawHealthStats();

    // Only one of these is at work at a time. Each leads on to the next.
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
    stage::Object glow_, page_;  // all text, and the part that each new page replaces
    bool isPageEmpty_ = true;
    double bottom_ = 0;                                // of the last thing written
    void (TerminalReader::*whenTouched_)() = nullptr;  // set while a prompt blinks
    std::array<int, numEmotions> timesChosen_{};

    // Rules that run when a terminal is left, by its number, and those for the outcome of the talk
    // with the mother.
    std::vector<int> afterTerminal_;
    std::array<int, numEmotions> outcomes_;

    sound::Sound hum_;
    SharedSwitch running_;  // the hum, and Game::isTerminalRunning
    Cover cover_;
};
