// The playable prologue. The player builds a gear train, and when it turns, the attack begins. Then
// a terminal types the building's log. Between its screens, the logos of publisher and game and
// some pictures appear, until all is white and she wakes in the cubbie.
#pragma once

#include <vector>

#include "kvoCustomCode/Cutscenes/AttackLog.h"
#include "kvoCustomCode/Cutscenes/Scene.h"
#include "platform/sound/Sound.h"

class Intro {
  public:
    Intro();  // fills in Game::csIntro

  private:
    void play();
    void blast();
    void flicker();
    void spark();
    void startTerminal();

    // The log.
    void startLog();
    void typeLine();
    void clearScreen();
    void goOn();
    void startScreen();
    void pulse(double opacity);

    // What is shown between its screens.
    void showLogo(const char* file);
    void showFlashes();
    void showFlash(int number);
    void startFinale();

    void end();

    Scene scene_{"INTRO SEQ"};
    int story_, afterwards_;  // lists of rules
    bool hasBegun_ = false;   // whether the attack has begun
    sound::Sound battle_;
    sound::Channel battleChannel_ = 0;

    std::vector<LogLine> lines_;
    size_t next_ = 0;     // the next of the lines
    stage::Object text_;  // the lines on the screen
    stage::Color ink_;
    double foot_ = 0;        // lower edge of the last of them
    double screenTime_ = 0;  // how long a full screen stays
    int screens_ = 0;        // how many have been cleared
    Timer clock_;
    Transition pulse_;
    enum { ahead, due, begun } finale_ = ahead;
};
