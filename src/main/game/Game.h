// The rules table: what belongs to this game rather than to the engine below it.
//
// It is declared low, so that rooms, displays and menus can name scenes, puzzles and devices, and
// filled high, by whoever brings them (kvoCustomCode/Scripts.cpp).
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

// What puzzles and devices tell the rooms, and rooms one another, without saving it: all false at
// every start of the program and in every new game.
struct UnsavedResults {
    bool isPianoRunning = false;  // its lamps play a song
    bool isTerminalRunning = false;

    // The lamps over the piano, while one is lit.
    bool pianoGreenLight = false, pianoBlueLight = false, pianoOrangeLight = false,
         pianoYellowLight = false, pianoRedLight = false, pianoTurquoiseLight = false,
         pianoPurpleLight = false;

    // The bomb's wiring, and the switches and lamps of its panel.
    bool allPegsCorrect = false, allWiresCorrect = false;
    bool bombSwitch1On = false, bombLight1On = false, bombSwitch2On = false, bombLight2On = false;

    std::array<int, 5> stoveDials{};  // eighths of a turn; they stay as they were left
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

    // The disks that the drop-off lays out: the view to return to, and their flags.
    Entry<int, std::vector<BoolFlag>> sancDiskDrop{"sancDiskDrop"};

    // Puzzles.
    Entry<int> puzzleBlocks{"puzzleBlocks"};  // the board, 1 to 3
    // Whether the intro holds it. Then the puzzle opens over the intro's black, puts its layer into
    // gearsInIntro and sends "Intro_ThreeGearsAttached". The intro lets the layer flicker and fade,
    // and then has the puzzle drop it, without a redraw.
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
    Entry<bool> credits{"credits"};                          // whether the game has ended
    Entry<> elevatorHelperNotepad{"elevatorHelperNotepad"};  // the code helper outside a lift

    // The elevator's panel with the row of codes to enter, and the ride: where to, whether a code
    // started it, and the colour of the car.
    Entry<int, ElevatorTrip> showElevatorPanel{"showElevatorPanel"};
    Entry<int, bool, std::string> ExecuteMoveSequence{"ExecuteMoveSequence"};
    Entry<> closeElevatorPanel{"closeElevatorPanel"};  // without a redraw
    // The tutorial in the first car gives the panel's parts into the player's hand one by one.
    Entry<> AddElevatorHandlers{"AddElevatorHandlers"};
    Entry<> RemoveElevatorHandlers{"RemoveElevatorHandlers"};
    Entry<> UnLockScrollers{"UnLockScrollers"};
    Entry<bool> AddHelperHandlers{"AddHelperHandlers"};  // whether only the check mark

    Effects effects;
    Safes safe;
    BooksPuzzle books;

    void enterCorrectElevator();   // back from an area, by code
    void enterSancElevator();      // from the sanctuary to the next unfinished area
    void UpdateCompletionFlags();  // a trip by code has arrived

    void paintingFlipAndCheck(BoolFlag painting);
    void AssessOptionalObjectivesInSanctuary();
    void CheckAllStoryMediaHasBeenRead();
    void CheckForDisks();  // lays out disks that the player left behind

    // Dust in the air of every view, light or dark. Who sets it begins the line in the log.
    void setDust(bool isDark, const std::string& who = "DUST");
    void doNormalDust() { setDust(false); }
    void doDarkDust() { setDust(true); }

    // Loops while the player is shut in.
    void startZevodaBreathing();
    void stopZevodaBreathing();

    // What isn't saved is brought in line with the game that was loaded, or begins anew.
    void afterLoad();
    void afterRestart();

    // Unsaved: starts afresh with each run of the program.
    int initialTapCount = 0;  // idle taps in the cubbie

  private:
    sound::Sound breathing_;
    sound::Channel breathingChannel_ = 0;
};

extern Game* game;  // made and taken down by the house (House.h)
