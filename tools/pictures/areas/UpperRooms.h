// The rooms behind the atrium's northern and southern walls, by night and by day: stairs that turn
// on a landing, a corridor, a room at its end, and the passage that leads from there to the
// gallery. One side mirrors the other.
#pragma once

#include "AtriumHall.h"

namespace scenery::atriumHall {

struct UpperRooms {
    UpperRooms(const Model& hall, bool isNorth);

    // x is that of the hall, y is measured from the gallery's floor, z away from the hall. On both
    // sides, toSouth faces the hall, and toEast faces east, where the rooms are.
    Model part(float x, float y, float z, const Vec& size, float facing,
               const std::string& state = "") const;
    void put(const char* thing, float x, float y, float z, const Vec& size, float facing,
             const std::string& state = "") const {
        if (sees(x, z)) buildInto(part(x, y, z, size, facing, state), thing);
    }
    bool sees(float x, float z, float size = 1) const { return isAhead(at, side * x, z, size); }
    // Whether the eye is in these rooms, or looks into them from the gallery. From the hall's floor
    // it can't.
    bool areSeen() const {
        return eyeIn(at).z > 0 || (at.scene.eye.height > upstairs && sees(doorUpstairs, 0, 2));
    }
    void light(float x, float y, float z, const Vec& color, float size) const {
        if (sees(x, z, cullMargin)) part(x, y, z, {1, 1, 1}, 0).light(0, 0, 0, color, size);
    }
    void build(const Material& wall, const Material& ceiling) const;
    void buildStairs(const Material& wall, const Material& ceiling) const;  // without the rooms
    Model lowerStairs() const;
    Model upperStairs() const;
    // Builds the frame of the room's only window, and returns the opening in it.
    Model windowFrame() const;

    Model at;
    float side;    // 1 in the north, -1 in the south
    float stairs;  // x of the lower flight's middle
    // x where the upper flight begins and ends.
    float turn() const { return stairs + halfStairs; }
    float top() const { return turn() + 3; }

    static constexpr float tall = 2.9f, halfStairs = 0.72f;
    static constexpr float landing = -1.95f, landingNear = 3.1f;  // y, and z where it begins
    static constexpr float passageWest = doorUpstairs - 0.75f, passageEast = doorUpstairs + 0.75f;
    static constexpr float roomWest = 8.75f, roomEast = 11.55f, roomNear = 3, roomFar = 6.4f,
                           corridorNear = 3.6f, corridorFar = 5.6f;
    static constexpr float windowMiddle = 4.6f, windowWide = 1, windowLow = 0.75f,
                           windowHigh = 2.4f;
};

}  // namespace scenery::atriumHall
