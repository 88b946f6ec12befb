// The areas of the house, one file each, as in src/main/views/: how their places look, by the name
// that the rooms give with beginArea(), and the things that stand only there.
#pragma once

#include <vector>

#include "../scenery/Places.h"
#include "../scenery/Things.h"

namespace scenery {

struct Area {
    std::map<std::string, Place> places = {};
    Things things = {};
};
const std::vector<Area>& areas();

Area openingRoom();
Area morgue();
Area dormitoryHallway();
Area dormitoryRooms();
Area operatingRooms();
Area sanctuaryHall();
Area zodiacDoors();
Area sanctuaryRooms();
Area elevatorCars();
Area diningRoom();
Area darkDiningRoom();
Area hallway1();
Area pantry();
Area threeRooms();
Area babyRoom();
Area bombRooms();
Area sterileRooms();
Area hangmanRooms();
Area hallways2And3();
Area pianoRoom();
Area carouselHalls();
Area darkAtrium();
Area brightAtrium();
Area atriumThings();
Area galleries();
Area testPages();

// A room of the dormitories, for whoever looks in from their hallway, and the signs in all three.
// Behind the door of room 2 stands a table, until it has been pushed away.
void dormitoryRoom(const Model& hallway, int number, bool isBarred = false);
std::vector<Signs> signsInDormitories();

// The bomb rooms and the ambulance's bay are one place.
Place inCellars(Place place);
Things cellarThings();
// Its scene looks at it from the floor, as if this were a room's number.
constexpr uint32_t afterBlast = 9;
Things blastThings();

// The dining room is one, by day and by night.
Place inDiningRoom(Place place);
Place inDarkDiningRoom(Place place);
Things diningRoomThings();

// The hangman's workshop and the sterile room behind it are one place, too.
Place inWorkshop(Place place, bool isDark);
Things workshopThings();

// The three rooms and their corridor.
Place inThreeRooms(Place place);
Place inTheirCorridor(Place place);
Things threeRoomsThings();
Material catalogPaper();
Material rosePaper();

// The sanctuary's hall.
Place inSanctuaryHall(Place place);
Things sanctuaryHallThings();

// The rooms beside it.
Place inBathroom(Place place);
Place inKitchen(Place place);
Place inBedroom(Place place);
Things sanctuaryRoomsThings();

// The nursery and the hall before it.
Place inNursery(Place place);
Things nurseryThings();
Material nurseryPaper();
Material babyHallPaper();
Material babyHallCarpet();

// The atrium is one hall, by night and by day.
Place atrium(void (*lights)(const Room&, Dice&), float tone);
Place brightHall();
Material brightWall();
Things hallThings();
// Its gallery with the rooms and the stairs behind it.
void buildUpstairsByDay(const Model& hall);
void lightUpstairsByDay(const Model& hall);
void lightAtriumByDay(const Room& room, Dice& dice);

}  // namespace scenery
