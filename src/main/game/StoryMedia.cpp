// Newspapers, terminals and disks: checks what has been read, and lays out disks that were left
// behind.
#include <algorithm>

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "tarnvel/musicmanager/MusicManager.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

using namespace flag;

namespace {

// The first two flags serve the checks of what has been read; the other three serve only
// CheckForDisks().
struct Disk {
    BoolFlag isFound, isRead;
    // For the drop-off at the sanctuary door.
    BoolFlag areaCompletedFlag, diskFoundFlag, sancDoorDiskShownFlag;
};
// The order matters: CheckForDisks() stops at the first row whose area isn't complete, so a row
// placed after a later area's would be held back until that area is done.
constexpr Disk disks[] = {
    {disk1Found, disk1Read, dormComplete, diskFound1, showSancDisk1},
    {disk2Found, disk2Read, manorDiningComplete, diskFound2, showSancDisk2},
    {disk3Found, disk3Read, babyRoomComplete, diskFound3, showSancDisk3},
    {disk4Found, disk4Read, babyRoomComplete, diskFound4, showSancDisk4},
    {disk5Found, disk5Read, sterileRoomComplete, diskFound5, showSancDisk5},
    {disk6Found, disk6Read, sterileRoomComplete, diskFound6, showSancDisk6},
};

bool isSet(BoolFlag flag) { return tarnvel.flags->isSet(flag); }

// Logs the flag's own name beside the field's, which tells the disks apart in the log.
void logFlag(const std::string& field, BoolFlag flag) {
    printToConsole("SANC DISK CHECK: " + field + " = " + Flags::info(flag).name + " = " +
                   tostringsafe(isSet(flag)));
}

}  // namespace

// Disks that were never found don't count against the player. With none found, the first newspaper
// alone is enough.
void Game::AssessOptionalObjectivesInSanctuary() {
    const bool areRead = std::all_of(std::begin(disks), std::end(disks), [](const Disk& disk) {
        return !isSet(disk.isFound) || isSet(disk.isRead);
    });
    if (isSet(newspaperFound1) && areRead) tarnvel.ziridEVA->SetOptionalComplete();
}

// Stricter than the check above: a disk that wasn't found, and so wasn't read, fails it.
// Newspapers and terminals count by their found flags.
void Game::CheckAllStoryMediaHasBeenRead() {
    constexpr BoolFlag papers[] = {
        newspaperFound1, newspaperFound2, newspaperFound3, newspaperFound4, newspaperFound5,
        newspaperFound6, newspaperFound7, newspaperFound8, terminalFound1,  terminalFound2,
        terminalFound3,  terminalFound4,  terminalFound5,  terminalFound6,  terminalFound7,
        terminalFound8,  terminalFound9};
    const bool areRead = std::all_of(std::begin(papers), std::end(papers), isSet) &&
                         std::all_of(std::begin(disks), std::end(disks),
                                     [](const Disk& disk) { return isSet(disk.isRead); });
    if (areRead) tarnvel.online->gmCenterUnlockAchievement(17);
}

// Collects the disks of completed areas that were neither found nor laid out before. If the first
// three areas in the table are complete and only disks 2 and 4 were found, disks 1 and 3 are due
// and the count grows by 2.
void Game::CheckForDisks() {
    std::vector<BoolFlag> due;
    for (const Disk& disk : disks) {
        if (!isSet(disk.areaCompletedFlag)) break;
        // Goes on instead of stopping, since a later disk may still be due.
        if (isSet(disk.diskFoundFlag) || isSet(disk.sancDoorDiskShownFlag)) continue;
        printToConsole("SANC DISK CHECK: Will be showing disk.");
        logFlag("areaCompletedFlag", disk.areaCompletedFlag);
        logFlag("diskFoundFlag", disk.diskFoundFlag);
        logFlag("sancDoorDiskShownFlag", disk.sancDoorDiskShownFlag);
        // Marks the disk as laid out at once, so that another call can't drop it or count it a
        // second time.
        tarnvel.flags->set(disk.sancDoorDiskShownFlag, true);
        due.push_back(disk.sancDoorDiskShownFlag);
    }
    // Without a disk to show, the music plays on and no scene starts.
    if (due.empty()) return;
    tarnvel.flags->add(numDisksDroppedOff, static_cast<double>(due.size()));
    tarnvel.musicManager->StopAll();
    // The flags are set already; the scene reveals the disks one by one.
    sancDiskDrop(tarnvel.views->viewGet(), due);
}
