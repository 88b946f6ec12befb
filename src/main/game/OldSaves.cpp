#include "main/game/OldSaves.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Store.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/views/Rooms.h"
#include "main/views/Twins.h"

// Saved games refer to a flag by its name in the code, and to an item by its key. When one is
// renamed, add a row at the end with the old name and the new one, even if it has a row already:
// {"glassBroken", "dormsGlassBroken"}, {"item.can.found", "item.oilCanDirty.found"}.
std::vector<Store::FormerName> Store::formerNames = {};

namespace {

// Games of version 0 don't say whether the painting in room 2 was cut open.
void cutPainting() {
    Flags& flags = *tarnvel.flags;
    if (flags.isTrue(flag::writingFound) && flags.isTrue(flag::manorRoom2PaintingFlip))
        flags.set(flag::manorRoom2PaintingCut, true);
}

// When the game still ended behind the morgue's elevator, entering it put the player into the first
// room, which has no way back, and saved the game there.
void leaveFirstRoom() {
    constexpr int elevatorDoor = 3999, firstRoom = 5612, lastRoom = 5619;
    const int view = tarnvel.views->viewGet();
    if (tarnvel.flags->isTrue(flag::morgueElevatorOpened) && view >= firstRoom && view <= lastRoom)
        tarnvel.views->viewSet(elevatorDoor);
}

// The last terminal used to count as read from its first line on, and couldn't be opened again.
void reopenLastTerminal() {
    if (!tarnvel.flags->isTrue(flag::lastTalkHeard))
        tarnvel.flags->set(flag::terminalFound9, false);
}

// Changing the music used to complete parts of the story, and a tap that came before its music
// could complete a later part, too: the hanged man's door turned the lights out, the music box
// ended the nursery, and the dark rooms ended themselves. A player who is in the dark without the
// goggles goes back to that door.
void takeBackLevels() {
    constexpr int hangedMansDoor = 4408, tripsToEndNursery = 5, tripsToEndDarkRooms = 7;
    Flags& flags = *tarnvel.flags;
    const double trips = flags.number(flag::elevatorCompletionCount);
    if (trips < tripsToEndNursery) flags.set(flag::babyRoomComplete, false);
    if (trips < tripsToEndDarkRooms) flags.set(flag::sterileRoomComplete, false);
    const bool isLightOut = flags.isTrue(flag::sterileRoomComplete) ||
                            (flags.isTrue(flag::sterileElectricPuzzle1Done) &&
                             flags.isTrue(flag::sterileElectricPuzzle2Done) &&
                             flags.isTrue(flag::sterileElectricPuzzle3Done));
    if (isLightOut || !flags.isTrue(flag::lightsTurnedOff)) return;
    flags.set(flag::lightsTurnedOff, false);
    const RoomData* room = findRoom(tarnvel.views->viewGet());
    if (room && room->area == std::string_view("dark sterile rooms"))
        tarnvel.views->viewSet(inCurrentVersion(hangedMansDoor));
}

// The music box used to count as stopped before the surge had darkened the nursery. Players who
// quit in between and are still there stop it again; those who have moved on at least get the dark.
void darkenNursery() {
    constexpr int musicBox = 4252;
    Flags& flags = *tarnvel.flags;
    const bool isDark = flags.text(flag::_currentFilterEffect) == "babyDarkening";
    if (isDark || !flags.isTrue(flag::musicboxStopped) || flags.isTrue(flag::babyRoomComplete))
        return;
    const bool isTokenTaken = (*tarnvel.items)[item::zodiacScorpio].found;
    if (originalOf(tarnvel.views->viewGet()) == musicBox && !isTokenTaken) {
        flags.set(flag::musicboxStopped, false);
    } else {
        tarnvel.display->viewEffectSet("babyDarkening");
    }
}

// A restarted game used to keep the last game's symbols on the notepad, but the elevator tutorial
// speaks of a single wrong one.
void layOutTheLesson() {
    if (tarnvel.flags->isTrue(flag::tutorial16done)) return;
    for (NumberFlag column : {flag::elevatorHelperSelection1, flag::elevatorHelperSelection2,
                              flag::elevatorHelperSelection3, flag::elevatorHelperSelection4,
                              flag::elevatorHelperSelection5, flag::elevatorHelperSelection6}) {
        tarnvel.flags->setValue(column, Flags::info(column).start);
    }
}

void putBack(ItemId item) {
    Items& items = *tarnvel.items;
    if (items.itemEquipedGet() == item) items.itemEquipedSet(item::hand);
    items[item].found = false;
}

// In the morgue's drawer the crowbar could be taken before the token, which nobody comes back for.
void putBackCrowbar() {
    Items& items = *tarnvel.items;
    if (items[item::zodiacAries].found || !items[item::crowbar].found) return;
    putBack(item::crowbar);
    tarnvel.flags->set(flag::crowbarTaken, false);
}

// So could the goggles in the sterile rooms' cabinet, where only the censored twin has a token.
// Batteries that are already in them come out again.
void putBackGoggles() {
    Items& items = *tarnvel.items;
    if (!tarnvel.switches->censorVelmarch || items[item::zodiacAquarius].found ||
        !items[item::gogOff].found)
        return;
    putBack(item::gogOff);
    putBack(item::gogOn);
    for (ItemId battery : {item::batteryAA, item::batteryAA2})
        items[battery].presentInInventory = true;
    tarnvel.flags->set(flag::gogglesFound, false);
    tarnvel.flags->set(flag::batteriesInserted, false);
}

// Oldest first. Add new ones at the end, with the next version: each game is repaired once.
constexpr struct {
    int version;  // the first whose games don't need it
    void (*repair)();
} repairs[] = {
    {1, cutPainting},   {2, leaveFirstRoom},  {2, reopenLastTerminal}, {2, takeBackLevels},
    {2, darkenNursery}, {3, layOutTheLesson}, {4, putBackCrowbar},     {4, putBackGoggles},
};

}  // namespace

void repairOldSave() {
    const double saved = tarnvel.flags->number(flag::_savedGameVersion);
    for (const auto& [version, repair] : repairs) {
        if (saved >= version) continue;
        repair();
        tarnvel.flags->set(flag::_savedGameVersion, version);
    }
}
