/*
 * Builds the state of an advanced game from a table instead of by play. A jump zeroes the count of
 * elevator trips, then applies the chapters in turn up to the chosen one, each adding its flags,
 * items and perhaps a trip. After that it marks the tutorial steps as done and sets the view where
 * play goes on. The order matters, since later chapters drop items that earlier ones have given.
 * The elevators' own arrival code doesn't run here, so the table has to hold the flags which that
 * code would set.
 */
#include "main/game/ChapterMap.h"

#include <vector>

#include "kvoCustomCode/Elevator/CodeColumns.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/SoundOperations.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Engine.h"
#include "main/flags/Morgue.h"
#include "main/flags/Opening.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/views/Twins.h"
#include "tarnvel/musicmanager/MusicManager.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

using namespace flag;
using namespace item;

namespace {

// What playing a chapter leaves behind.
struct Chapter {
    // These are only turned on, so naming a flag again in a later chapter does no harm: chapters 4
    // and 5 both have shape6Found.
    std::vector<BoolFlag> flags = {};
    std::vector<ItemId> found = {};
    // Taken away after the chapter's own finds are given. For example, disk3 is found in chapter 6
    // and dropped in chapter 7, so a jump to 6 leaves it with the player and a jump to 7 doesn't.
    std::vector<ItemId> dropped = {};
    // Chapters 4, 6, 9 and 13 end without a ride. The sum must fit the trips in Elevators.cpp,
    // which are indexed by it: a jump to 5 counts chapters 1, 2, 3 and 5, which makes 4 trips, and
    // index 4 there is the "Baby" trip.
    bool endsElevatorTrip = false;
};

// Chapter n stands at index n - 1 and is applied on top of those before it. A flag that
// UpdateCompletionFlags() sets on arrival belongs in the chapter of that ride, as lightsTurnedOff
// does in chapter 10.
const std::vector<Chapter>& chapters() {
    static const std::vector<Chapter> all = {
        // 1
        {.flags = {playerOutOfCubbie, plungerFound, bloodDrained, morgueKeyFound, cubbieOpen,
                   shape1Found, crowbarTaken, morgueElevatorOpened, morgueComplete, ariesKeyPlaced,
                   taurusKeyPlaced, newspaperFound1, knifeFound, shape1Placed, shape2Found,
                   shape2Placed, computerFound, sanctuary1Complete},
         .found = {combatKnife},
         .endsElevatorTrip = true},
        // 2
        {.flags = {dormsRoom2Open, dormsRoom3Open, shape3Found, dormComplete, newspaperFound2,
                   shape3Placed, geminiKeyPlaced, disk1Placed, sanctuary2Complete},
         .found = {combatKnife},
         .endsElevatorTrip = true},
        // 3
        {.flags = {lockedRoomOpened, shape4Found, shape4Placed, cancerKeyPlaced,
                   operatingRoomComplete, newspaperFound3, terminalFound1, heavyObjectPlaced,
                   bathroomSafeOpened, shape5Found, shape5Placed, leoKeyPlaced, door1Open,
                   sanctuary3Complete},
         .found = {combatKnife},
         .endsElevatorTrip = true},
        // 4
        {.flags = {hallway1complete, pantryOpened, darkPantrySeen, inDarkDiningRoom, shape6Found},
         .found = {zodiacVirgo}},
        // 5
        {.flags = {hallway1complete, pantryOpened, shape6Found, manorDiningComplete,
                   newspaperFound4, terminalFound2, shape6Placed, disk2Placed, sanctuary4Complete,
                   virgoKeyPlaced},
         .dropped = {zodiacVirgo},
         .endsElevatorTrip = true},
        // 6
        {.flags = {writingFound, doorknobFound, doorknobPlaced, manorRoom2Switch, safeOpened,
                   diskFound3, shape7Found, terminalFound3, newspaperFound5},
         .found = {disk3, zodiacLibra}},
        // 7
        {.flags = {babyBoardBigDone, secondBuilt,      thirdBuilt,           musicboxStopped,
                   shape7Found,      shape8Found,      babyRoomComplete,     terminalFound4,
                   disk3Placed,      disk4Placed,      shape7Placed,         libraKeyPlaced,
                   shape8Placed,     scorpioKeyPlaced, kitchenDoorOpen,      stovePuzzleSolved,
                   shape9Found,      shape9Placed,     sagittariusKeyPlaced, sanctuary5Complete,
                   fireUnlit},
         .dropped = {zodiacLibra, disk3},
         .endsElevatorTrip = true},
        // 8
        {.flags = {hallway2DoorOpened, bombFound, bombCompleted, bombDetonated, shape10Found,
                   bombRoomComplete, diskFound5, terminalFound5, newspaperFound6},
         .found = {zodiacCapricorn, disk5},
         .endsElevatorTrip = true},
        // 9
        {.flags = {hangmanRoomEntered, suicideNoteRead, gearsVisible, dadLowered, shape11Found,
                   hallway3DoorOpened, playSterileSobbingWoman, newspaperFound7, terminalFound6,
                   zevodaKnowsMomRecruitedHer, zevodaKnowsIsSimulation, zevodaKnowsSheKilledHer}},
        // 10
        {.flags = {gogglesFound, batteriesInserted, lightsTurnedOff, sterileRoomComplete,
                   hangmanComplete, hallway3DoorOpened, disk5Placed, disk6Placed, shape10Placed,
                   capricornKeyPlaced, shape11Placed, aquariusKeyPlaced, sanctuary6Complete},
         .found = {pitcher},
         .dropped = {zodiacCapricorn, disk5, combatKnife},
         .endsElevatorTrip = true},
        // 11
        {.flags = {songButtonPushed, round5Complete, shape12Found, manorPianoComplete,
                   newspaperFound8, terminalFound7, shape12Placed, picsesKeyPlaced, bedroomOpen,
                   switchPuzzleComplete, shard1Found, sanctuary7Complete},
         .found = {shard1},
         .endsElevatorTrip = true},
        // 12
        {.flags = {buttonPuzzleComplete, shard2Found, manorPianoComplete, bookPuzzleComplete,
                   shard3Found, map2Found, clockPuzzleComplete, shard4Found, map3Found,
                   darkAtriumComplete, map1Found},
         .found = {shard2, shard3, shard4, picBottLeft, picBottRight, picTopLeft},
         .endsElevatorTrip = true},
        // 13
        {.flags = {ring1Unlocked, ring2Unlocked, ring3Unlocked, ring4Unlocked, terminalFound8}},
        // 14
        {.flags = {ring1Unlocked, ring2Unlocked, ring3Unlocked, ring4Unlocked, ringsAligned,
                   shape13Found, mapComplete, manorAtriumComplete, terminalFound8,
                   sanctuary8Complete, shape13Placed},
         .dropped = {shard1, shard2, shard3, shard4, picBottLeft, picBottRight, picTopLeft},
         .endsElevatorTrip = true},
    };
    return all;
}

// Where the player stands after each chapter, at index chapter - 1 like the table above, so both
// need the same length. After chapter 5 that is 4201, the view to which the sanctuary's elevator
// leads for the first area still unfinished then.
constexpr int starts[] = {3974, 3967, 4151, 4126, 4201, 4260, 4437,
                          4416, 4365, 4397, 4478, 4547, 4547, 4394};

void apply(const Chapter& chapter) {
    for (BoolFlag flag : chapter.flags) tarnvel.flags->set(flag, true);
    for (ItemId item : chapter.found) (*tarnvel.items)[item].found = true;
    for (ItemId item : chapter.dropped) tarnvel.items->itemDrop(item);
    if (chapter.endsElevatorTrip) {
        tarnvel.flags->add(elevatorCompletionCount);
        CodeColumns::Reset();
    }
}

// tutorial19done isn't among the steps. It matters to elevatorTrip() only while no trip has been
// made, and chapter 1 already counts one.
void finishTutorial() {
    for (BoolFlag step :
         {tutorial1done, tutorial2done, tutorial3done, tutorial4done, tutorial5done, tutorial6done,
          tutorial7done, tutorial8done, tutorial9done, tutorial10done, tutorial11done,
          tutorial12done, tutorial13done, tutorial14done, tutorial15done, tutorial16done,
          tutorial17done, tutorial18done, introComplete}) {
        tarnvel.flags->set(step, true);
    }
    tarnvel.musicManager->steps.Load("Default");
    tarnvel.ziridEVA->ShowHintButton();
    tarnvel.ziridEVA->ShowExclamationMark();
}

}  // namespace

// The chapter must be from 1 to 14, because both tables are indexed with chapter - 1.
void cheat::JumpTo(int chapter) {
    tarnvel.sound->soundFile("kvoCustomCode/cheated.mp3");
    tarnvel.flags->set(isNewGame, false);
    // apply() adds to this count, so without the reset, trips made in play would be counted on
    // top.
    tarnvel.flags->set(elevatorCompletionCount, 0);
    for (int passed = 1; passed <= chapter; ++passed) apply(chapters()[passed - 1]);
    // This flag holds a text, so it can't stand in a chapter's list of BoolFlags.
    if (chapter >= 13) tarnvel.flags->set(terminalPredominantEmotion, "confident");
    finishTutorial();
    // Comes last, when flags and items are already those of the new stage.
    tarnvel.views->viewSet(twinIfCensored(starts[chapter - 1]));
}
