// Whether a player can see what there is to tap: every thing that a room's data speaks of shows in
// its picture, and every overlay changes it.
#include <gtest/gtest.h>

#include <cstdlib>

#include "main/views/Rooms.h"
#include "pictures/Picture.h"
#include "pictures/rooms/RoomPictures.h"
#include "workshop/SampleRooms.h"

namespace {

double difference(const Picture& a, const Picture& b) {
    double sum = 0;
    for (size_t i = 0; i < a.pixels.size(); ++i) sum += std::abs(a.pixels[i] - b.pixels[i]);
    return sum / static_cast<double>(a.pixels.size());
}

// Each thing, looked at in the middle of its place with and without it.
void expectThingsShow(int id, const scenery::View& room) {
    for (size_t i = 0; i < room.things.size(); ++i) {
        const scenery::Frame& frame = room.things[i].frame;
        const int width = std::min(160, static_cast<int>(frame.width() / 2));
        const int height = std::min(160, static_cast<int>(frame.height() / 2));
        const scenery::Region middle{static_cast<int>(frame.x1 + frame.x2 - width) / 2,
                                     static_cast<int>(frame.y1 + frame.y2 - height) / 2, width,
                                     height};
        scenery::View without = room;
        without.things.erase(without.things.begin() + static_cast<std::ptrdiff_t>(i));
        without.first = std::make_shared<scenery::View>(room);  // nothing else changes its place
        EXPECT_GT(difference(photograph(room, middle), photograph(without, middle)), 1)
            << id << ": no " << room.things[i].thing << " to be seen";
    }
}

TEST(PicturesTest, WhatARoomSpeaksOfShowsInItsPicture) {
    addSampleRooms();
    for (const auto& [id, room] : allRooms()) expectThingsShow(id, viewOf(room));
}

}  // namespace
