/*
 * Collects what the areas' own functions return into one list, through which the rest of the
 * program reaches their places, backdrops and things.
 */
#include "Areas.h"

namespace scenery {

// The list is built during the first call and lives until the program ends, so references into it
// stay valid. A new area has no effect until it is listed here.
const std::vector<Area>& areas() {
    // In this order, places build what is there from the start.
    static const std::vector<Area> all = {
        openingRoom(),
        morgue(),
        dormitoryHallway(),
        dormitoryRooms(),
        hallways2And3(),
        operatingRooms(),
        zodiacDoors(),
        sanctuaryHall(),
        sanctuaryHallWhole(),
        sanctuaryRooms(),
        sanctuaryRoomsWhole(),
        elevatorCars(),
        diningRoom(),
        darkDiningRoom(),
        diningRoomWhole(),
        hallway1(),
        pantry(),
        threeRooms(),
        threeRoomsWhole(),
        babyRoom(),
        babyRoomWhole(),
        bombRooms(),
        bombRoomsWhole(),
        blast(),
        sterileRooms(),
        hangmanRooms(),
        hangmanRoomsWhole(),
        pianoRoom(),
        carouselHalls(),
        darkAtrium(),
        brightAtrium(),
        galleries(),
        atriumThings(),
        testPages(),
    };
    return all;
}

}  // namespace scenery
