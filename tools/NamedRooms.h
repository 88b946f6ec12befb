// Finds the rooms that are named on a tool's command line: areas as beginArea() names them, views,
// and ranges of views, as in "dining room" 4151 4160-4169.
#pragma once

#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <string>
#include <vector>

#include "main/views/Rooms.h"

inline bool isNamed(const RoomData& room, const std::string& name) {
    int first = 0, last = 0;
    const int numbers = std::sscanf(name.c_str(), "%d-%d", &first, &last);
    if (numbers == 1) last = first;
    return room.area == name || (numbers > 0 && room.id >= first && room.id <= last);
}

// Returns all rooms if there are no names. A name that matches none ends the program with an error.
inline std::vector<const RoomData*> roomsNamed(const std::vector<std::string>& names) {
    std::vector<const RoomData*> rooms;
    std::vector<bool> isKnown(names.size());
    for (const auto& [id, room] : allRooms()) {
        bool isWanted = names.empty();
        for (size_t i = 0; i < names.size(); ++i) {
            if (!isNamed(room, names[i])) continue;
            isWanted = isKnown[i] = true;
        }
        if (isWanted) rooms.push_back(&room);
    }
    for (size_t i = 0; i < names.size(); ++i) {
        if (isKnown[i]) continue;
        std::cerr << "No area and no view is called \"" << names[i] << "\".\n";
        std::exit(EXIT_FAILURE);
    }
    return rooms;
}
