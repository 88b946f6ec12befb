// Pages of developer builds: one jumps to the chapters of the story, one starts scenes, the others
// try the layers of the screen.
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Opening.h"
#include "main/flags/Sanctuary.h"
#include "main/game/ChapterMap.h"
#include "main/game/Game.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

Action jumpTo(int chapter) {
    return call([chapter] { cheat::JumpTo(chapter); });
}

void dropTwoDisks() {
    game->sancDiskDrop(tarnvel.views->viewGet(), {flag::showSancDisk1, flag::showSancDisk2});
}

void toggleFilter() {
    const bool isOn = !tarnvel.flags->text(_currentFilterEffect).empty();
    isOn ? tarnvel.display->viewEffectRemove() : tarnvel.display->viewEffectSet("sanctuaryDark");
}

}  // namespace

// clang-format off
void addTestPages() {
    beginArea("test pages");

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

    Room(4665, "scene page")
        .atRedraw({stopMusic()})
        .spot({0, 193, 175, 353}, {start(&Game::csIntro)}).shows("text: Intro")
        .spot({208, 413, 0, 353}, {start(&Game::csCubbie)}).shows("text: Cubbie")
        .spot({425, 633, 0, 355}, {start(&Game::csPantry)}).shows("text: Pantry")
        .spot({645, 863, 0, 353}, {start(&Game::csBaby)}).shows("text: Baby")
        .spot({873, 1088, 0, 355}, {go(9001)}).shows("text: Layers")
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

    Room(9001, "layers page").left(9002).right(9002).up(9002).back(4665)
        .overlay(29001, Corner{250, 420}, {210, 150}, thirdKick).shows("painting")
        .overlay(29002, Corner{480, 420}, {210, 150}, thirdKick).shows("painting")
        .spot({20, 230, 210, 360}, {when(thirdKick, {clear(thirdKick)}, {set(thirdKick)})})
        .shows("text: Overlays")
        .spot({250, 460, 210, 360}, {call(toggleFilter)}).shows("text: Filter")
        .spot({480, 690, 210, 360}, {message(9433)}).shows("text: Message")
        .spot({710, 920, 210, 360}, {note(9433, 0, 0)}).shows("text: Note")
        .spot({940, 1150, 210, 360}, {voice("do_you_know_me", 9433)}).shows("text: Caption");
    Room(9002, "layers page, next door").left(9001).back(9001);
}
