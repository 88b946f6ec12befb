// Adds two rooms, for tests of what covers a view. The first has arrows on all four sides, and
// spots for overlays, a filter, a message and a caption. Both borrow the pictures of real rooms.
#pragma once

#include "game/GameTest.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/flags/Engine.h"
#include "main/flags/Opening.h"
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

class LayersTest : public GameTest {
  protected:
    static constexpr int room = 9001, nextRoom = 9002;
    // The middle of each hot spot of the first room.
    static constexpr stage::Point overlaysSpot{125, 285}, filterSpot{355, 285},
        messageSpot{585, 285}, captionSpot{815, 285};

    LayersTest() {
        using namespace rule;
        allRooms();  // builds the game's own rooms first
        Room(room)
            .packaged()
            .left(nextRoom)
            .right(nextRoom)
            .up(nextRoom)
            .back(nextRoom)
            .overlay(20186, Corner{250, 420}, {210, 150}, flag::thirdKick)
            .overlay(22404, Corner{480, 420}, {210, 150}, flag::thirdKick)
            .spot(around(overlaysSpot),
                  {when(flag::thirdKick, {clear(flag::thirdKick)}, {set(flag::thirdKick)})})
            .spot(around(filterSpot), {call(toggleFilter)})
            .spot(around(messageSpot), {message(9433)})
            .spot(around(captionSpot), {voice("do_you_know_me", 9433)});
        Room(nextRoom).packaged().left(room).back(room);
        rooms().at(room).id = 3932;
        rooms().at(nextRoom).id = 3934;
        tarnvel.views->viewSet(room);
        tarnvel.frame->displayImages();
    }
    ~LayersTest() override {
        for (int each : {room, nextRoom}) rooms().erase(each);
    }

  private:
    static std::map<int, RoomData>& rooms() {
        return const_cast<std::map<int, RoomData>&>(allRooms());
    }
    static Rectangle around(stage::Point middle) {
        const int x = static_cast<int>(middle.x), y = static_cast<int>(middle.y);
        return {x - 105, x + 105, y - 75, y + 75};
    }
    static void toggleFilter() {
        const bool isOn = !tarnvel.flags->text(flag::_currentFilterEffect).empty();
        isOn ? tarnvel.display->viewEffectRemove()
             : tarnvel.display->viewEffectSet("sanctuaryDark");
    }
};
