// The areas of the house, each with a file here as in src/main/views/. The file says how the area's
// places look, by the name that rooms pass to beginArea(), and builds the things that stand only
// there. A large area has the place itself in a second file, such as DiningRoomWhole.cpp.
#pragma once

#include <vector>

#include "../scenery/Places.h"
#include "../scenery/Things.h"

namespace scenery {

struct Area {
    std::map<std::string, Place> places = {};
    std::map<std::string, Backdrop> backdrops = {};
    Things things = {};
};
const std::vector<Area>& areas();

Area openingRoom();
Area morgue();
Area dormitoryHallway();
Area dormitoryRooms();
Area hallways2And3();
Area operatingRooms();
Area zodiacDoors();
Area sanctuaryHall();
Area sanctuaryHallWhole();
Area sanctuaryRooms();
Area sanctuaryRoomsWhole();
Area elevatorCars();
Area diningRoom();
Area darkDiningRoom();
Area diningRoomWhole();  // by day and by night
Area hallway1();
Area pantry();
Area threeRooms();
Area threeRoomsWhole();  // and their corridor
Area babyRoom();
Area babyRoomWhole();
Area bombRooms();
Area bombRoomsWhole();  // and the ambulance's bay
Area blast();
Area sterileRooms();
Area hangmanRooms();
Area hangmanRoomsWhole();  // and the sterile rooms behind them
Area pianoRoom();
Area carouselHalls();
Area darkAtrium();
Area brightAtrium();
Area galleries();
Area atriumThings();
Area testPages();

// One of the dormitories, 1 to 3, as seen from their hallway, and the signs in all of them. If
// `isBarred`, a table still stands behind the door of room 2.
void dormitoryRoom(const Model& hallway, int number, bool isBarred = false);
std::vector<Signs> signsInDormitories();

// A scene looks at the ambulance's bay from the floor. Its stance is listed under this number, as
// if it were a room's.
constexpr uint32_t afterBlast = 9;
// Builds what the bomb leaves there, beside the burnt ambulance.
void leaveTraces(const Model& cellars);

// Wall and floor coverings that several files of an area share.
Material babyHallPaper();
Material babyHallCarpet();
Material brightWall();

// The gallery of the bright atrium, with the rooms and the stairs behind it.
void buildUpstairsByDay(const Model& hall);
void lightUpstairsByDay(const Model& hall);

}  // namespace scenery
