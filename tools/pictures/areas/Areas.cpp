#include "Areas.h"

namespace scenery {

const std::vector<Area>& areas() {
    static const std::vector<Area> all = {
        openingRoom(),    morgue(),       dormitoryHallway(), dormitoryRooms(), operatingRooms(),
        sanctuaryHall(),  zodiacDoors(),  sanctuaryRooms(),   elevatorCars(),   diningRoom(),
        darkDiningRoom(), hallway1(),     pantry(),           threeRooms(),     babyRoom(),
        bombRooms(),      sterileRooms(), hangmanRooms(),     hallways2And3(),  pianoRoom(),
        carouselHalls(),  darkAtrium(),   brightAtrium(),     galleries(),      atriumThings(),
        testPages(),
    };
    return all;
}

}  // namespace scenery
