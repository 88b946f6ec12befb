/*
 * Creates every scene, puzzle and device at once, as plain members of one struct, and keeps them
 * until Scripts is destroyed. The struct is defined only here, so the many headers above stay out
 * of Scripts.h and whoever includes that. Members are built in the order in which they stand and
 * destroyed in reverse, which matters as soon as one of them uses another.
 */
#include "kvoCustomCode/Scripts.h"

#include "kvoCustomCode/Cutscenes/Baby.h"
#include "kvoCustomCode/Cutscenes/Bomb.h"
#include "kvoCustomCode/Cutscenes/CarouselEnding.h"
#include "kvoCustomCode/Cutscenes/DiskDrop.h"
#include "kvoCustomCode/Cutscenes/FakeDoor.h"
#include "kvoCustomCode/Cutscenes/Intro.h"
#include "kvoCustomCode/Cutscenes/JumpScares.h"
#include "kvoCustomCode/Cutscenes/LightsOut.h"
#include "kvoCustomCode/Cutscenes/Opening.h"
#include "kvoCustomCode/Cutscenes/OverviewFade.h"
#include "kvoCustomCode/Cutscenes/SlideShows.h"
#include "kvoCustomCode/Cutscenes/Sunbeams.h"
#include "kvoCustomCode/Elevator/ElevatorPanel.h"
#include "kvoCustomCode/Elevator/ElevatorRide.h"
#include "kvoCustomCode/EndCredits.h"
#include "kvoCustomCode/PaperReader.h"
#include "kvoCustomCode/Puzzles/Blocks.h"
#include "kvoCustomCode/Puzzles/BombWiring.h"
#include "kvoCustomCode/Puzzles/Gears.h"
#include "kvoCustomCode/Puzzles/Lightbox.h"
#include "kvoCustomCode/Puzzles/Piano.h"
#include "kvoCustomCode/Puzzles/RingCipher.h"
#include "kvoCustomCode/Puzzles/Sliding.h"
#include "kvoCustomCode/Puzzles/Stove.h"
#include "kvoCustomCode/Puzzles/SwitchBoard.h"
#include "kvoCustomCode/Puzzles/WordSearch.h"
#include "kvoCustomCode/SancPC/SancPC.h"
#include "kvoCustomCode/TerminalReader.h"

// To add one, include its header above and add a member here.
struct Scripts::All {
    PaperReader papers;
    TerminalReader terminals;
    SancPC computer;
    EndCredits credits;
    ElevatorPanel elevatorPanel;
    ElevatorRide elevatorRide;
    Blocks blocks;
    BombWiring bombWiring;
    Gears gears;
    Lightbox lightbox;
    Piano piano;
    RingCipher ringCipher;
    Sliding sliding;
    Stove stove;
    SwitchBoard switchBoard;
    WordSearch wordSearch;
    Intro intro;
    Opening opening;
    OverviewFade overviewFade;
    SlideShows slideShows;
    JumpScares jumpScares;
    Sunbeams sunbeams;
    Baby baby;
    Bomb bomb;
    LightsOut lightsOut;
    FakeDoor fakeDoor;
    // Is given overviewFade, so it must stand below it: then the other one is built earlier and
    // destroyed later.
    DiskDrop diskDrop{overviewFade};
    CarouselEnding carouselEnding;
};

// The constructors write into game, for example SancPC's, so it must exist by now.
Scripts::Scripts() : all_(std::make_unique<All>()) {}
// Has to be defined here, where All is complete. The unique_ptr couldn't delete it from the
// header.
Scripts::~Scripts() = default;
