// Two pages for developer builds: one jumps to the chapters of the story, the other starts scenes.
#include "main/Tarnvel.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Sanctuary.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

// The number is captured by value, so each spot keeps its own chapter after addTestPages has
// returned.
Action jumpTo(int chapter) {
    return call([chapter] { cheat::JumpTo(chapter); });
}

// Runs at the click, so the disks fall in the view that is current then. The spot that calls it
// sets both show flags first.
void dropTwoDisks() {
    game->sancDiskDrop(tarnvel.views->viewGet(), {flag::showSancDisk1, flag::showSancDisk2});
}

}  // namespace

// clang-format off
void addTestPages() {
    beginArea("test pages");

    // The page is a grid with one spot for each chapter. In the lower row two fields are split
    // into an upper and a lower half: chapter 8 ends at y 545 and chapter 9 begins at 548, and
    // chapter 12 shares its column with the credits.
    Room(4656, "chapter page")
        .atRedraw({stopMusic()})
        .spot({0, 198, 0, 355}, {jumpTo(1)}).shows("text: 1 Dormitories")
        .spot({203, 418, 0, 358}, {jumpTo(2)}).shows("text: 2 Operating rooms")
        .spot({420, 635, 0, 358}, {jumpTo(3)}).shows("text: 3 Dining room")
        .spot({643, 863, 0, 358}, {jumpTo(4)}).shows("text: 4 Dark dining room")
        .spot({868, 1085, 0, 350}, {jumpTo(5)}).shows("text: 5 Three rooms")
        .spot({1098, 1280, 0, 353}, {jumpTo(6)}).shows("text: 6 Baby room")
        .spot({0, 198, 370, 720}, {jumpTo(7)}).shows("text: 7 Bomb rooms")
        .spot({420, 638, 368, 720}, {jumpTo(10)}).shows("text: 10 Piano wing")
        .spot({648, 858, 370, 720}, {jumpTo(11)}).shows("text: 11 Dark atrium")
        .spot({873, 1085, 363, 520}, {jumpTo(12)}).shows("text: 12 Bright atrium")
        .spot({1098, 1280, 368, 720}, {jumpTo(14)}).shows("text: 14 Ending")
        .spot({205, 413, 365, 545}, {jumpTo(8)}).shows("text: 8 Hangman")
        .spot({205, 413, 548, 720}, {jumpTo(9)}).shows("text: 9 Sterile room")
        .spot({880, 1075, 525, 720}, {start(&Game::credits, true)}).shows("text: Credits");

    // A scene started from here lacks the state that the story would have set up, so some spots
    // set flags as well. The bomb scene gets inBombRoom. The disks need the most: two chapters
    // marked as complete, both disks marked as not found and both as shown, and only then are they
    // dropped. The field with an empty list has no action. The intro begins at y 175, because the
    // disks use the upper half of its column.
    Room(4665, "scene page")
        .atRedraw({stopMusic()})
        .spot({0, 193, 175, 353}, {start(&Game::csIntro)}).shows("text: Intro")
        .spot({208, 413, 0, 353}, {start(&Game::csCubbie)}).shows("text: Cubbie")
        .spot({425, 633, 0, 355}, {start(&Game::csPantry)}).shows("text: Pantry")
        .spot({645, 863, 0, 353}, {start(&Game::csBaby)}).shows("text: Baby")
        .spot({873, 1088, 0, 355}, {})
        .spot({1098, 1280, 0, 350}, {start(&Game::csBomb), set(inBombRoom)}).shows("text: Bomb")
        .spot({0, 203, 363, 720}, {start(&Game::csGirl_Hall1)}).shows("text: Hallway 1")
        .spot({200, 420, 363, 720}, {start(&Game::csSterile)}).shows("text: Lights out")
        .spot({425, 635, 365, 720}, {start(&Game::csGirl_BabyHall)}).shows("text: Baby hall")
        .spot({645, 863, 360, 720}, {start(&Game::csAtriumDarkDoor)}).shows("text: Fake door")
        .spot({870, 1088, 368, 720}, {start(&Game::csGirl_Sterile)}).shows("text: Sterile room")
        .spot({1098, 1280, 363, 720}, {start(&Game::csOperating)}).shows("text: Operating")
        .spot({0, 195, 0, 175},
              {set(dormComplete), set(manorDiningComplete), clear(diskFound1), clear(diskFound2),
               set(showSancDisk1), set(showSancDisk2), call(dropTwoDisks)}).shows("text: Disks");
}
