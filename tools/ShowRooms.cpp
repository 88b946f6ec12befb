// Puts the pictures of many rooms on sheets, so that they can be looked at together:
//
//     show-rooms FOLDER                               the whole house
//     show-rooms FOLDER "dining room" 4151 4160-4169  areas as beginArea() names them, or views
//     show-rooms FOLDER --spots pantry                with places to tap and the overlays' frames
//     show-rooms FOLDER --ways pantry                 a row for each room: the room with its ways
//                                                     out marked, then where each of them leads
//
// Without --ways, each room is followed by its overlays, each drawn over the room. Pictures that
// aren't up to date are made first, so this is the way to see a room that you have just written.
#include <functional>
#include <iostream>
#include <vector>

#include "NamedRooms.h"
#include "ProjectFolder.h"
#include "Sheets.h"
#include "main/views/RuleVisitor.h"
#include "pictures/rooms/Seams.h"
#include "pictures/rooms/Situation.h"

namespace {

const std::string resources = projectFolder + std::string("/build/resources/");

// Frames the places to tap in yellow, numbered in order, and overlays in blue, with their slots.
Picture marks(const RoomData& room) {
    Canvas canvas(1280, 720);
    for (const RoomData::Overlay& overlay : room.overlays) {
        const scenery::Region r = regionOf(overlay);
        outline(canvas, r.x, r.y, r.x + r.width, r.y + r.height, {0.3, 0.7, 1},
                std::to_string(overlay.slot));
    }
    int number = 0;
    for (const RoomData::Spot& spot : room.spots) {
        const Rectangle& r = spot.place;
        outline(canvas, r.x1, r.y1, r.x2, r.y2, {1, 0.85, 0.1}, std::to_string(++number));
    }
    return canvas.picture();
}

// An arrow or a spot that leads on. They are listed in the order in which a tap tries them.
struct Way {
    std::string name;
    std::set<int> targets;
    Rectangle place{0, 0, 0, 0};  // empty for an arrow
};

std::vector<Way> waysIn(const RoomData& room) {
    constexpr const char* arrows[RoomData::arrowCount] = {"left",       "right",       "up",
                                                          "left shift", "right shift", "back"};
    std::vector<Way> ways;
    for (int i = 0; i < RoomData::arrowCount; ++i) {
        if (room.arrows[i].target != 0) ways.push_back({arrows[i], {room.arrows[i].target}});
    }
    int number = 0;
    for (const RoomData::Spot& spot : room.spots) {
        ++number;
        std::set<int> targets = waysOut(spot.actions);
        targets.erase(room.id);
        if (!targets.empty()) ways.push_back({std::to_string(number), targets, spot.place});
    }
    return ways;
}

Picture marks(const std::vector<Way>& ways) {
    Canvas canvas(1280, 720);
    for (const Way& way : ways) {
        const Rectangle& r = way.place;
        if (r.x2 > r.x1) outline(canvas, r.x1, r.y1, r.x2, r.y2, {1, 0.85, 0.1}, way.name);
    }
    return canvas.picture();
}

}  // namespace

int main(int count, char** arguments) {
    std::vector<std::string> names(arguments + 1, arguments + count);
    const bool hasMarks = std::erase(names, "--spots") > 0;
    const bool hasWays = std::erase(names, "--ways") > 0;
    if (names.empty() || names.front().starts_with('-')) {
        std::cerr << "show-rooms FOLDER [--spots | --ways] [AREA | VIEW | VIEW-VIEW]...\n";
        return EXIT_FAILURE;
    }
    const std::string folder = names.front();
    names.erase(names.begin());

    const std::vector<const RoomData*> rooms = roomsNamed(names);
    Jobs jobs;
    for (const RoomData* room : rooms) {
        for (const std::string& mistake : mistakesIn(*room)) std::cerr << mistake << "\n";
        addRoomPictures(jobs, *room);
        if (!hasWays) continue;
        for (const Way& way : waysIn(*room)) {
            for (int target : way.targets) addRoomPictures(jobs, *findRoom(target));
        }
    }
    // Rooms that several ways lead to are drawn once.
    std::ranges::sort(jobs, {}, &Job::path);
    jobs.erase(std::ranges::unique(jobs, {}, &Job::path).begin(), jobs.end());
    if (!makeAll(jobs, resources, "")) return EXIT_FAILURE;

    Sheets sheets(folder, 512, 288, 3, 5);
    if (hasWays) {
        for (const RoomData* room : rooms) {
            const std::vector<Way> ways = waysIn(*room);
            Picture from = load(resources + pictureOf(*room).path());
            layOver(from, marks(ways), 0, 0);
            sheets.startRow();
            sheets.add(reduced(from), std::to_string(room->id) + " " + room->title);
            for (const Way& way : ways) {
                for (int target : way.targets) {
                    const RoomData& there = *findRoom(target);
                    sheets.add(reduced(load(resources + pictureOf(there).path())),
                               way.name + ": " + std::to_string(target) + " " + there.title);
                }
            }
        }
        return EXIT_SUCCESS;
    }
    for (const RoomData* room : rooms) {
        const Picture bare = load(resources + pictureOf(*room).path());
        auto add = [&](Picture picture, const std::string& caption) {
            if (hasMarks) layOver(picture, marks(*room), 0, 0);
            sheets.add(reduced(picture), caption);
        };
        add(bare, std::to_string(room->id) + " " + room->title);
        for (const RoomData::Overlay& overlay : room->overlays) {
            const Situation now(overlay.condition);
            const Picture changed = seenIn(*room, [&](const RoomData::Overlay& other) {
                return now(other) || &other == &overlay;
            });
            add(changed, std::to_string(room->id) + " + " + std::to_string(overlay.picture) + " " +
                             overlay.shows);
        }
    }
}
