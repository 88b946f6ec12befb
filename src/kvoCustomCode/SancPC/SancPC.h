// The old computer in the sanctuary, which starts slowly and hums. On it the player can reread what
// was found in the building, and read what is hidden behind the games on the six disks.
//
// The player types a number on a keypad and confirms it. 9 leads back, and in the main menu it
// switches the computer off.
#pragma once

#include <optional>
#include <string>

#include "kvoCustomCode/SancPC/TextScreen.h"
#include "onScreenKeyboard/OnScreenKeyboard.h"
#include "platform/sound/Sound.h"

class SancPC {
  public:
    SancPC();  // fills in Game::DrawSanctuaryPC
    struct Menu;

  private:
    void DrawSanctuaryPC();
    void ShutDownPC();

    // PowerOn.cpp
    void DoPOST();
    void countMemory();
    void StartPCHum();
    void ClearPostAndLaunchMainInterface();

    void DrawMainMenu();
    void DrawSubMenu(const Menu& menu);
    void askForNumber();
    bool CaptureInput(const TouchEvent& event);
    void ProcessInput();
    void noteReading();
    void DrawGameTitleScreen(size_t disk);
    void reveal(stage::Object picture, size_t disk);

    const Menu* currentMenu_ = nullptr;  // nullptr: the main menu
    std::string currentMenuValue_;       // the digit typed
    std::optional<OnScreenKeyboard> keyboard_;

    Scope post_;  // the startup, which a touch cuts short
    sound::Sound bootSound_, hum_, drive_;
    sound::Channel bootChannel_ = 0;
    SharedSwitch power_;  // on while the cover is there; going off ends startup and sounds
    Cover cover_;
    TextScreen screen_{cover_};
};
