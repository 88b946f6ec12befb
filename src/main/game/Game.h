// The rules table: what belongs to this game rather than to the engine below it.
//
// Rooms, displays and menus start scenes, puzzles and devices through the entries declared here,
// without knowing who provides them. The scripts fill the entries in (kvoCustomCode/Scripts.cpp).
#pragma once

#include <array>
#include <string>
#include <vector>

#include "kvoCustomCode/Effects/Effects.h"
#include "main/core/Entry.h"
#include "main/core/Flag.h"
#include "main/game/BooksPuzzle.h"
#include "main/game/Elevators.h"
#include "main/game/Safes.h"

// What puzzles and devices tell the rooms, and rooms each other, without saving it. All of it is
// false or 0 whenever the program or a new game starts.
struct UnsavedResults {
    bool isPianoRunning = false;  // its lamps are playing a song
    bool isTerminalRunning = false;

    // Which of the lamps over the piano are lit.
    bool pianoGreenLight = false, pianoBlueLight = false, pianoOrangeLight = false,
         pianoYellowLight = false, pianoRedLight = false, pianoTurquoiseLight = false,
         pianoPurpleLight = false;

    // The bomb's wiring, and the switches and lamps of its panel.
    bool allPegsCorrect = false, allWiresCorrect = false;
    bool bombSwitch1On = false, bombLight1On = false, bombSwitch2On = false, bombLight2On = false;

    std::array<int, 5> stoveDials{};  // in eighths of a turn; they stay as the player left them
};

struct Game : UnsavedResults {
    // Cut-scenes.
    Entry<> csOpening{"csOpening"};
    Entry<> csIntro{"csIntro"};
    Entry<> csOperating{"csOperating"};
    Entry<> csPantry{"csPantry"};
    Entry<> csBaby{"csBaby"};
    Entry<> csAtrium{"csAtrium"};
    Entry<> csCubbie{"csCubbie"};
    Entry<> csBomb{"csBomb"};
    Entry<> csHangman{"csHangman"};
    Entry<> csHangmanLowering{"csHangmanLowering"};
    Entry<> csGirl_Hall1{"csGirl_Hall1"};
    Entry<> csGirl_BabyHall{"csGirl_BabyHall"};
    Entry<> csGirl_Sterile{"csGirl_Sterile"};
    Entry<> csSterile{"csSterile"};
    Entry<> csCarousel{"csCarousel"};
    Entry<> csCarouselEnding{"csCarouselEnding"};
    Entry<> csAtriumDarkDoor{"csAtriumDarkDoor"};
    // The overview, the view to return to, the flags to show one by one, and their sound.
    Entry<int, int, std::vector<BoolFlag>, std::string> csOverviewFade{"csOverviewFade"};

    // Lays out disks at the drop-off. Takes the view to return to, and the disks' flags.
    Entry<int, std::vector<BoolFlag>> sancDiskDrop{"sancDiskDrop"};

    // Puzzles.
    Entry<int> puzzleBlocks{"puzzleBlocks"};  // the board, 1 to 3
    // True if the intro opens it. The puzzle then lies over the intro's black, puts its layer into
    // gearsInIntro, and sends "Intro_ThreeGearsAttached" when three gears turn. The intro makes the
    // layer flicker and fade, and then has the puzzle drop it without a redraw (closeGearsInIntro).
    Entry<bool> puzzleGears{"puzzleGears"};
    stage::Object gearsInIntro;
    Entry<> closeGearsInIntro{"closeGearsInIntro"};
    Entry<> puzzlePiano{"puzzlePiano"};
    Entry<int> PlaySequence{"PlaySequence"};  // the piano's lamps show a round, 1 to 5
    Entry<> puzzleBomb{"puzzleBomb"};
    Entry<> puzzleWords{"puzzleWords"};
    // The layout, 1 to 3, and the flag of the box that it opens.
    Entry<int, BoolFlag> puzzleSliding{"puzzleSliding"};
    Entry<> puzzleStove{"puzzleStove"};
    Entry<> puzzleSwitches{"puzzleSwitches"};
    Entry<> puzzleLightbox{"puzzleLightbox"};
    Entry<> puzzleRingCipher{"puzzleRingCipher"};

    // Devices.
    Entry<int> ShowTerminal{"ShowTerminal"};    // 1 to 9
    Entry<int> ShowNewspaper{"ShowNewspaper"};  // 1 to 8
    Entry<int> showNote{"showNote"};            // a message id
    Entry<> DrawSanctuaryPC{"DrawSanctuaryPC"};
    Entry<bool> credits{"credits"};                          // true: the game has ended
    Entry<> elevatorHelperNotepad{"elevatorHelperNotepad"};  // for codes, outside an elevator

    // The elevator's panel takes the number of its code (from 1, see Codes.h) and the trip. The
    // ride takes its destination, whether a code started it, and the color of the car.
    Entry<int, ElevatorTrip> showElevatorPanel{"showElevatorPanel"};
    Entry<int, bool, std::string> ExecuteMoveSequence{"ExecuteMoveSequence"};
    Entry<> closeElevatorPanel{"closeElevatorPanel"};  // without a redraw
    // In the first car, the tutorial makes the parts of the panel usable one by one.
    Entry<> AddElevatorHandlers{"AddElevatorHandlers"};
    Entry<> RemoveElevatorHandlers{"RemoveElevatorHandlers"};
    Entry<> UnLockScrollers{"UnLockScrollers"};
    Entry<bool> AddHelperHandlers{"AddHelperHandlers"};  // true: only the check mark

    Effects effects;
    Safes safe;
    BooksPuzzle books;

    void enterCorrectElevator();   // back from an area, by code
    void enterSancElevator();      // from the sanctuary to the next unfinished area
    void UpdateCompletionFlags();  // called when a trip by code has arrived

    void paintingFlipAndCheck(BoolFlag painting);
    void AssessOptionalObjectivesInSanctuary();
    void CheckAllStoryMediaHasBeenRead();
    void CheckForDisks();  // lays out disks that the player left behind

    // Fills the air of every view with dark or normal dust. `who` begins the line in the log.
    void setDust(bool isDark, const std::string& who = "DUST");
    void doNormalDust() { setDust(false); }
    void doDarkDust() { setDust(true); }

    // Loops while the player is shut in.
    void startZevodaBreathing();
    void stopZevodaBreathing();

    // Bring what isn't saved in line with the loaded game, or reset it for a new one.
    void afterLoad();  // also repairs old saves
    void afterRestart();

    // Unsaved: starts afresh with each run of the program.
    int initialTapCount = 0;  // idle taps in the cubbie

  private:
    sound::Sound breathing_;
    sound::Channel breathingChannel_ = 0;
};

extern Game* game;  // created and destroyed by the house (House.h)
