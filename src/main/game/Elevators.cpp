#include "main/game/Elevators.h"

#include <iterator>

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/ItemList.h"
#include "main/core/Items.h"
#include "main/core/Reports.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/DiningRoom.h"
#include "main/flags/Dormitories.h"
#include "main/flags/Morgue.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/Puzzles.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Codes.h"
#include "main/game/Game.h"
#include "main/interface/Objectives.h"
#include "main/views/Twins.h"

namespace {

constexpr int sanctuary = 4106;

struct Area {
    BoolFlag isComplete;
    int view;
    BoolFlag reached;
    int objective;
};

// In the order of the story.
constexpr Area areas[] = {
    {flag::dormComplete, 3974, flag::sanctuary1Complete, 1764},
    {flag::operatingRoomComplete, 3967, flag::sanctuary2Complete, 1744},
    {flag::manorDiningComplete, 4151, flag::sanctuary3Complete, 1772},
    {flag::babyRoomComplete, 4201, flag::sanctuary4Complete, 1725},
    {flag::hangmanComplete, 4437, flag::sanctuary5Complete, 1718},
    {flag::manorPianoComplete, 4397, flag::sanctuary6Complete, 1709},
    {flag::manorAtriumComplete, 4478, flag::sanctuary7Complete, 1702},
};

struct Trip {
    const char* area;  // in the log
    ElevatorTrip trip;
    std::optional<BoolFlag> level;  // that the trip completes
    int objective;
};

// Indexed by the number of trips made before.
constexpr Trip trips[] = {
    {"Morgue", {3934, sanctuary, "blue"}, flag::morgueComplete, 1696},
    {"Dorms", {3974, sanctuary, "blue"}, flag::dormComplete, 1706},
    {"Operating Room", {3967, sanctuary, "blue"}, flag::operatingRoomComplete, 1712},
    {"Hall 1 Dark", {4189, sanctuary, "red"}, flag::manorDiningComplete, 1722},
    {"Baby", {4266, sanctuary, "red"}, flag::babyRoomComplete, 1736},
    {"Bomb", {4437, 4416, "red"}, flag::bombRoomComplete, 1750},
    {"Hangman", {4416, sanctuary, "red"}, flag::sterileRoomComplete, 1759},
    {"Piano", {4397, sanctuary, "red"}, flag::manorPianoComplete, 1768},
    {"Atrium Dark", {4478, 0, "red"}, {}, 0},  // the dark atrium completes itself
    {"Atrium Bright", {4547, sanctuary, "blue"}, flag::manorAtriumComplete, 1792},
};
static_assert(std::size(trips) == codes::elevators.size(), "each trip has its code");

bool isTrip(int tripsMade) { return tripsMade >= 0 && tripsMade < std::ssize(trips); }
int countTrips() { return static_cast<int>(tarnvel.flags->number(flag::elevatorCompletionCount)); }

}  // namespace

// On the last trip the map must be complete: with it comes the emblem that opens the last door.
bool mayElevatorLeave() {
    const bool isLastTrip = countTrips() == std::ssize(trips) - 1;
    return !isLastTrip || tarnvel.flags->isTrue(flag::mapComplete);
}

const char* elevatorArea() { return isTrip(countTrips()) ? trips[countTrips()].area : ""; }

std::optional<ElevatorTrip> elevatorTrip(int tripsMade, bool tutorialIsOver) {
    if (tripsMade == 0 && !tutorialIsOver) return ElevatorTrip{5602, 0, "blue"};
    if (!isTrip(tripsMade)) return std::nullopt;
    ElevatorTrip trip = trips[tripsMade].trip;
    trip.cancelView = twinIfCensored(trip.cancelView);
    return trip;
}

std::vector<int> elevatorStops() {
    std::vector<int> stops;
    for (const Area& area : areas) stops.push_back(twinIfCensored(area.view));
    for (bool tutorialIsOver : {false, true}) {
        for (int trips = 0; const auto trip = elevatorTrip(trips, tutorialIsOver); ++trips) {
            stops.push_back(trip->cancelView);
            if (trip->completionView != 0) stops.push_back(twinIfCensored(trip->completionView));
        }
    }
    return stops;
}

void Game::enterCorrectElevator() {
    const int tripsMade = countTrips();
    const auto trip = elevatorTrip(tripsMade, tarnvel.flags->isSet(flag::tutorial19done));
    // With no trip left the panel still has to let the player out again.
    showElevatorPanel(tripsMade + 1, trip.value_or(ElevatorTrip{sanctuary, 0, "blue"}));
}

void Game::enterSancElevator() {
    if (!tarnvel.flags->isSet(flag::isMandatoryCompleted)) {
        tarnvel.texts->messageSet(10140);
        return;
    }
    for (const Area& area : areas) {
        if (tarnvel.flags->isTrue(area.isComplete)) continue;
        ExecuteMoveSequence(twinIfCensored(area.view), false, "blue");
        tarnvel.flags->set(area.reached, true);
        tarnvel.objectives->objectiveShowCompleted(area.objective, true);
        return;
    }
    tarnvel.texts->messageSet(10308);
}

// Called on arrival by a ride that the right code has started.
void Game::UpdateCompletionFlags() {
    printToConsole(std::string("E-Helper: CORRECT SEQUENCE ENTERED FOR ELEVATOR #(") +
                   elevatorArea() + ") - UPDATING FLAGS AND WHATNOT");
    tarnvel.flags->add(flag::elevatorCompletionCount);
    const int count = countTrips();
    if (!isTrip(count - 1)) return;
    const Trip& made = trips[count - 1];
    if (count == 6) {
        // Walking back into the hallway has cleared this flag. Left like that, it would bring
        // back the hallway's music.
        tarnvel.flags->set(flag::hallway2DoorOpened, true);
    }
    if (count == 7) {
        tarnvel.items->itemDrop(item::gogOn);
        // The way back through the dark rooms normally sets this flag, but players who know the
        // code already can leave before the lights go out. Without the flag, the sanctuary's
        // elevator would send them back here forever.
        tarnvel.flags->set(flag::hangmanComplete, true);
        tarnvel.flags->set(flag::lightsTurnedOff, true);  // the choice of music depends on it
    }
    if (!made.level) return;
    tarnvel.flags->set(*made.level, true);
    tarnvel.objectives->objectiveShowCompleted(made.objective);
}
