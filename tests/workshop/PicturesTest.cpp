// Whether a player can see what there is to tap: every thing that a room's data speaks of shows in
// its picture, and every overlay changes it.
#include <gtest/gtest.h>

#include <cstdlib>

#include "main/views/Rooms.h"
#include "pictures/Picture.h"
#include "pictures/scenery/RoomPictures.h"
#include "workshop/SampleRooms.h"

namespace {

double difference(const Picture& a, const Picture& b) {
    double sum = 0;
    for (size_t i = 0; i < a.pixels.size(); ++i) sum += std::abs(a.pixels[i] - b.pixels[i]);
    return sum / static_cast<double>(a.pixels.size());
}

void expectThingsShow(const RoomData& room) {
    for (const RoomData::Spot& spot : room.spots) {
        if (!*spot.shows) continue;
        // Its middle, with and without it.
        const int width = std::min(160, (spot.place.x2 - spot.place.x1) / 2);
        const int height = std::min(160, (spot.place.y2 - spot.place.y1) / 2);
        const Region middle{(spot.place.x1 + spot.place.x2 - width) / 2,
                            (spot.place.y1 + spot.place.y2 - height) / 2, width, height};
        RoomData without = room;
        std::erase_if(without.spots, [&](const RoomData::Spot& other) {
            return other.place.x1 == spot.place.x1 && other.shows == spot.shows;
        });
        EXPECT_GT(difference(pictureOf(room, middle), pictureOf(without, middle)), 1)
            << room.id << ": no " << spot.shows << " to be seen";
    }
}

TEST(PicturesTest, WhatARoomSpeaksOfShowsInItsPicture) {
    addSampleRooms();
    for (const auto& [id, room] : allRooms()) expectThingsShow(room);
}

}  // namespace
