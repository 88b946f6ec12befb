// The old computer in the sanctuary. It starts slowly and hums; on it the player reads again what
// was found in the building, and what is hidden on the six disks behind their games.
//
// A number is typed on a keypad and confirmed; 9 leads back and, in the end, switches it off.
#pragma once

#include <optional>
#include <string>

#include "kvoCustomCode/SancPC/TextScreen.h"
#include "onScreenKeyboard/OnScreenKeyboard.h"
#include "platform/sound/Sound.h"

class SancPC {
  public:
    SancPC();  // fills DrawSanctuaryPC of Game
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

    const Menu* currentMenu_ = nullptr;  // none: the main menu
    std::string currentMenuValue_;       // the digit typed
    std::optional<OnScreenKeyboard> keyboard_;

    Scope post_;  // the start, which a touch cuts short
    sound::Sound bootSound_, hum_, drive_;
    sound::Channel bootChannel_ = 0;
    SharedSwitch power_;  // while the cover is there: its sounds
    Cover cover_;
    TextScreen screen_{cover_};
};
