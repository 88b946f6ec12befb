// The areas of the house, one file each, as in src/main/views/: how their places look, by the name
// that the rooms give with beginArea(), and the things that stand only there. Of a large one the
// place itself is in a second file, DiningRoomWhole.cpp.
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

// A room of the dormitories, for whoever looks in from their hallway, and the signs in all three.
// Behind the door of room 2 stands a table, until it has been pushed away.
void dormitoryRoom(const Model& hallway, int number, bool isBarred = false);
std::vector<Signs> signsInDormitories();

// A scene looks at the ambulance's bay from the floor, as if this were a room's number.
constexpr uint32_t afterBlast = 9;
// What the bomb leaves there beside the burnt ambulance.
void leaveTraces(const Model& cellars);

// What several files of an area are papered with.
Material babyHallPaper();
Material babyHallCarpet();
Material brightWall();

// The gallery of the bright atrium, with the rooms and the stairs behind it.
void buildUpstairsByDay(const Model& hall);
void lightUpstairsByDay(const Model& hall);

}  // namespace scenery
