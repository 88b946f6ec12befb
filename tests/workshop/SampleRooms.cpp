/*
 * Registers twelve small rooms in nine areas, so that the tests have rooms to look at. beginArea
 * sets the area for the rooms after it, and each Room is described by a chain of calls in which
 * shows names what the call before it has placed. PicturesTest.cpp calls this before it first
 * sorts the rooms into parts, because that list is built only once. The numbers 101 to 112 keep
 * clear of 201 to 204, which the tests there add themselves.
 */
#include "workshop/SampleRooms.h"

#include "main/Tarnvel.h"
#include "main/flags/DiningRoom.h"
#include "main/views/Rooms.h"
#include "main/views/Rule.h"

using namespace rule;
using namespace flag;

// clang-format off
void addSampleRooms() {
    beginArea("dining room");
    // Spots are given as left, right, top and bottom, but overlays as a corner and a size: 120 +
    // 240 = 360 and 180 + 330 = 510, so the open cabinet covers just the spot that plays
    // CabinetOpen.
    Room(101, "the laid table")
        .overlay(1011, Corner{120, 180}, {240, 330}, pantryOpened).shows("cabinet, open")
        .spot({420, 900, 420, 640}, {}).shows("table")
        .spot({120, 360, 180, 510}, {play("CabinetOpen")})
        .spot({560, 760, 90, 300}, {}).shows("painting")
        .spot({980, 1160, 150, 620}, {play("DoorOpen")});
    Room(102, "the fire place").spot({430, 850, 200, 600}, {}).shows("fire place, burning")
        .spot({140, 300, 160, 330}, {}).shows("wall clock")
        .spot({960, 1150, 330, 640}, {}).shows("chair");

    beginArea("dormitory hallway");
    Room(103, "the hallway").spot({120, 290, 150, 600}, {play("DoorOpen")})
        .spot({1000, 1170, 150, 600}, {play("DoorOpen")})
        .spot({480, 800, 140, 560}, {}).shows("window")
        .spot({360, 440, 240, 320}, {play("lightSwitch")});

    beginArea("baby room");
    Room(104, "the cradle").spot({440, 820, 360, 660}, {}).shows("cradle")
        .spot({930, 1130, 380, 660}, {}).shows("horse")
        .spot({150, 380, 150, 520}, {}).shows("shelf");

    beginArea("piano room");
    // A tap meets the first spot that holds it, so the places are kept apart: the painting ends at
    // 240, the piano begins at 280.
    Room(105, "the piano").spot({380, 900, 280, 660}, {}).shows("piano")
        .spot({540, 740, 60, 240}, {}).shows("painting")
        .spot({1000, 1160, 200, 560}, {}).shows("mirror");

    beginArea("dark atrium");
    Room(106, "the atrium").spot({520, 760, 160, 600}, {}).shows("stairs")
        .spot({180, 380, 300, 660}, {}).shows("plant")
        .spot({920, 1120, 280, 660}, {}).shows("plant");

    beginArea("bomb rooms");
    Room(107, "the machine room").spot({130, 420, 160, 520}, {}).shows("pipes")
        .spot({500, 620, 260, 380}, {}).shows("valve")
        .spot({720, 960, 300, 520}, {}).shows("button panel")
        .spot({1000, 1180, 420, 660}, {}).shows("crate");

    beginArea("operating rooms");
    Room(108, "the operating table").spot({380, 880, 330, 640}, {}).shows("bed")
        .spot({560, 700, 20, 200}, {}).shows("operating lamp")
        .spot({960, 1160, 180, 520}, {play("CabinetOpen")});

    beginArea("sanctuary hall");
    Room(109, "the computer").spot({460, 820, 260, 600}, {}).shows("terminal")
        .spot({110, 330, 140, 560}, {}).shows("shelf")
        .spot({940, 1140, 240, 460}, {play("SafeUnlock")});
    Room(110, "the elevator").spot({420, 820, 100, 640}, {play("ElevatorOpen")})
        .spot({880, 940, 330, 450}, {}).shows("elevator button");

    beginArea("dormitory rooms");
    Room(111, "the beds").spot({160, 560, 380, 640}, {}).shows("bed")
        .spot({700, 1100, 380, 640}, {}).shows("bed")
        .spot({520, 740, 120, 330}, {}).shows("window");

    // Naming the area again puts 112 beside 101 and 102: three rooms, still within the five of one
    // part.
    beginArea("dining room");
    Room(112, "the kitchen").spot({200, 520, 280, 640}, {}).shows("stove")
        .spot({600, 900, 330, 640}, {}).shows("sink")
        .spot({980, 1160, 200, 420}, {}).shows("cabinet");
}
