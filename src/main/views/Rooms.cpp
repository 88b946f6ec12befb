/*
 * Holds the one table of rooms and builds it when it is first asked for. allRooms() runs the area
 * functions, whose Room constructors call addRoom(), then finishes the twins and adds the seen
 * changes. findRoom() goes through allRooms(), so it can start the building too.
 */
#include "main/views/Rooms.h"

#include <stdexcept>
#include <string>

#include "main/views/SeenChanges.h"

namespace {

std::map<int, RoomData>& table() {
    static std::map<int, RoomData> rooms;
    return rooms;
}

// Rooms copy this pointer, not the characters, so a name must outlive the table.
const char* currentArea = "";

}  // namespace

RoomData& addRoom(int id) {
    const auto [place, isNew] = table().try_emplace(id);
    if (!isNew) throw std::logic_error("room " + std::to_string(id) + " is written twice");
    place->second.id = id;
    place->second.area = currentArea;
    return place->second;
}

void beginArea(const char* name) { currentArea = name; }

const std::map<int, RoomData>& allRooms() {
    static enum { empty, building, complete } state = empty;
    // Without this, a lookup from an area function would see a half-built table.
    if (state == building) throw std::logic_error("a room asks for others while they are built");
    if (state == empty) {
        state = building;
        for (void (*addArea)() :
             {addOpeningRooms,   addMorgueRooms,   addDormitoryHallway, addDormitoryRooms,
              addOperatingRooms, addSanctuaryHall, addZodiacDoors,      addSanctuaryRooms,
              addElevatorCars,   addDiningRoom,    addDarkDiningRoom,   addHallway1,
              addPantry,         addThreeRooms,    addBabyRoom,         addBombRooms,
              addSterileRooms,   addHangmanRooms,  addHallways2And3,    addPianoRoom,
              addCarouselHalls,  addDarkAtrium,    addBrightAtrium,     addGalleries,
              addTestPages}) {
            addArea();
        }
        // A twin is finished only after every area has run, when its original is complete too.
        for (auto& [id, room] : table()) {
            if (room.twinOf != 0) finishTwin(room, table().at(room.twinOf));
        }
        addSeenChanges(table());
        state = complete;
    }
    return table();
}

const RoomData* findRoom(int id) {
    const auto found = allRooms().find(id);
    return found == allRooms().end() ? nullptr : &found->second;
}
