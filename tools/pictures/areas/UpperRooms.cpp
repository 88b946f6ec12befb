/*
 * Builds the walls, floors, ceilings, stairs and marble frames behind two opposite walls of the
 * hall from a single set of measurements. The constructor picks the side, and part() carries it
 * through, turning x and direction as the hall has them into those of that side. Shell lays the
 * flat surfaces by way of part(), except for floors, which apply the side themselves. build()
 * begins with buildStairs() and adds passage, room and corridor, so a caller needs one of the two,
 * not both.
 */
#include "UpperRooms.h"

#include <cmath>

namespace scenery::atriumHall {

using namespace stuff;

namespace {

Material floorOfMarble() { return {{0.40f, 0.385f, 0.34f}, Pattern::checker, 1.1f, 0.55f}; }

// The origin is the middle of the threshold. The jambs stand 0.8 to either side and are 0.16 wide,
// which leaves 1.44 clear, just twice halfStairs. In the passage, 1.5 wide, they cover 0.03 of the
// opening at each edge.
void frame(const Model& way) {
    for (float x : {-0.8f, 0.8f}) way.box(x, 0, -0.06f, 0.16f, 2.5f, 0.08f, marble(1.1f));
    way.box(0, 2.4f, -0.08f, 1.86f, 0.16f, 0.1f, marble(1.1f));
}

struct Shell {
    // Only a reference, so a Shell must not outlive the rooms it was made from.
    const UpperRooms& rooms;
    Material wall, ceiling;

    // A wall along x or z, from one height to another.
    void along(float z, float x1, float x2, float facing, float low = 0,
               float high = UpperRooms::tall) const {
        front(rooms.part((x1 + x2) / 2, low, z, {1, 1, 1}, facing), x2 - x1, high - low,
              x1 + 3 * z);
    }
    void across(float x, float z1, float z2, float facing, float low = 0,
                float high = UpperRooms::tall) const {
        front(rooms.part(x, low, (z1 + z2) / 2, {1, 1, 1}, facing), z2 - z1, high - low,
              3 * x + z1);
    }
    // Where wallpaper is torn depends on how far along the wall it is. `place`, which differs from
    // wall to wall, shifts the paper so that no two are torn alike.
    void front(const Model& face, float wide, float high, float place,
               std::vector<Gap> holes = {}) const {
        constexpr float ornaments = 0.66f;  // repeat after this many meters
        // Whole repeats keep the ornaments in line with the wall. At x1 = 8.75 and z = 3, place is
        // 17.75, which rounds to 18 and shifts by 11.88 in the north, by -11.88 in the south. The
        // face moves back by as much, so the wall stays where it was; holes have to move along
        // with the paper.
        const float shift = ornaments * std::round(rooms.side * place);
        for (Gap& hole : holes) hole = {hole.x1 + shift, hole.y1, hole.x2 + shift, hole.y2};
        buildWall(face.part(-shift, 0, 0, 1, 1, 1), shift - wide / 2, shift + wide / 2, high, holes,
                  wall);
        if (wall.border > 0) face.box(0, 0, -0.02f, wide, 0.13f, 0.03f, marble(0.8f));
        cornice(face, wide, high);
    }
    void cornice(const Model& face, float wide, float high) const {
        face.box(0, high - 0.09f, -0.07f, wide, 0.09f, 0.08f, marble(1.2f));
        face.box(0, high - 0.15f, -0.03f, wide, 0.07f, 0.04f, marble(1.2f));
    }
    // The piece of wall above a doorway of the passage.
    void aboveDoor(float z, float facing) const {
        constexpr float wide = UpperRooms::passageEast - UpperRooms::passageWest, lintel = 2.4f;
        const Model face = rooms.part(doorUpstairs, 0, z, {1, 1, 1}, facing);
        // Doesn't go through front(), which would add a skirting at the height of the lintel.
        face.panel(0, lintel, 0, wide, UpperRooms::tall - lintel, wall);
        cornice(face, wide, UpperRooms::tall);
    }
    // The tiles run on from one room into the next.
    void floor(float x1, float x2, float z1, float z2, float y = 0.002f) const {
        // The offsets go to the panel and not to the part, so all floors share one origin, and
        // with it one grid of tiles.
        rooms.at.part(0, y, 0, 1, 1, 1, "", {0, 90, 0})
            .panel(rooms.side * (x1 + x2) / 2, z1, 0, x2 - x1, z2 - z1, floorOfMarble());
    }
    void cover(float x1, float x2, float z1, float z2, float y = UpperRooms::tall) const {
        // Tilted the other way than a floor, the panel starts at z2 and runs back to z1.
        rooms.part((x1 + x2) / 2, y, z2, {1, 1, 1}, 0)
            .part(0, 0, 0, 1, 1, 1, "", {0, -90, 0})
            .panel(0, 0, 0, x2 - x1, z2 - z1, ceiling);
    }
};

void buildFlights(const UpperRooms& r, const Shell& shell) {
    const float west = r.stairs - r.halfStairs, low = r.landing, lintel = 0.6f;
    // Comparing floats is exact here, as x is a copy of west or of turn().
    for (float x : {west, r.turn()})
        shell.across(x, 0, r.corridorNear, x == west ? toEast : toWest, -upstairs, lintel);
    shell.cover(west, r.turn(), 0, r.corridorNear, lintel);
    // Above the opening of the stairs the wall is papered only, not paneled.
    Shell above = shell;
    // Changes a copy, since the walls built below still need their border.
    above.wall.border = 0;
    above.along(r.corridorNear, west, r.turn(), toNorth, lintel);
    shell.across(west, r.corridorNear, r.corridorFar, toEast, low);
    shell.along(r.corridorFar, west, r.top(), toSouth, low);
    shell.along(r.corridorNear, r.turn(), r.top(), toNorth, low);
    // Starts at landingNear, 0.5 before the corridor's near wall, because the lower flight ends
    // there.
    shell.floor(west, r.turn(), r.landingNear, r.corridorFar, low);
    shell.cover(west, r.top(), r.corridorNear, r.corridorFar);
    // The doorstep.
    r.part(r.stairs, -upstairs, 0, {1, 1, 1}, toSouth)
        .box(0, 0, 0, 2 * r.halfStairs, 0.012f, 0.12f, marble());
    for (const Model& flight : {r.lowerStairs(), r.upperStairs()}) {
        const Vec middle = flight.toScene({0, 0, flight.depth / 2});
        if (middle.z < -2) continue;  // behind the eye
        buildInto(flight, "stairs");
        // The rails end in posts where the flight ends.
        for (float side : {-0.47f, 0.47f}) {
            const Model post =
                flight.part(side * flight.width, flight.height, flight.depth, 1, 1, 1);
            post.box(0, 0, -0.05f, 0.1f, 1.0f, 0.1f, darkWood(1.6f));
            post.ball(0, 1.06f, 0, 0.13f, 0.13f, 0.13f, darkWood(1.6f));
        }
    }
}

}  // namespace

// The southern model is turned around so that z leads away from the hall there too. That reverses
// its x, which a side of -1 makes up for: 9 becomes -9 in the model and is 9 in the hall again.
UpperRooms::UpperRooms(const Model& hall, bool isNorth)
    : at(isNorth ? hall.part(0, upstairs, north, 1, 1, 1)
                 : hall.part(0, upstairs, south, 1, 1, 1, "", {toNorth, 0, 0})),
      side(isNorth ? 1.0f : -1.0f),
      stairs(isNorth ? stairsNorth : stairsSouth) {}

Model UpperRooms::part(float x, float y, float z, const Vec& size, float facing,
                       const std::string& state) const {
    return at.part(side * x, y, z, size.x, size.y, size.z, state, {side * facing, 0, 0});
}

Model UpperRooms::lowerStairs() const {
    // Ends at the height and z where the landing's floor begins; both must change together.
    return part(stairs, -upstairs, 0.1f, {2 * halfStairs, landing + upstairs, landingNear - 0.1f},
                toSouth);
}
Model UpperRooms::upperStairs() const {
    // Rises from the landing to y = 0. Its depth of 3 has to match top(), where the corridor's
    // floor begins.
    return part(turn(), landing, (corridorNear + corridorFar) / 2,
                {corridorFar - corridorNear, -landing, 3}, toWest);
}

Model UpperRooms::windowFrame() const {
    // The opening is 1 by 1.65. The jambs' middles lie 0.53 from its own, so each overlaps it by
    // 0.01. build() only cuts the hole, so the frame needs a call of its own.
    constexpr float w = windowWide, h = windowHigh - windowLow;
    const Model window = part(roomEast, windowLow, windowMiddle, {w, h, 0.2f}, toWest);
    for (float x : {-0.5f, 0.5f})
        window.box(x * (w + 0.06f), 0, -0.06f, 0.08f, h, 0.06f, marble(1.3f));
    window.box(0, h - 0.02f, -0.08f, w + 0.2f, 0.1f, 0.08f, marble(1.3f));
    window.box(0, -0.06f, -0.11f, w + 0.24f, 0.06f, 0.31f, marble(1.3f));
    return window;
}

void UpperRooms::buildStairs(const Material& wall, const Material& ceiling) const {
    buildFlights(*this, {*this, wall, ceiling});
    frame(part(stairs, -upstairs, 0, {1, 1, 1}, toSouth));
}

void UpperRooms::build(const Material& wall, const Material& ceiling) const {
    buildStairs(wall, ceiling);
    const Shell shell{*this, wall, ceiling};
    shell.floor(passageWest, passageEast, 0, roomNear);
    shell.cover(passageWest, passageEast, 0, roomNear);
    // The passage starts a little behind the hall's wall, or its cornices would show through that.
    constexpr float behindWall = 0.02f;
    shell.across(passageWest, behindWall, roomNear, toEast);
    shell.across(passageEast, behindWall, roomNear, toWest);
    shell.aboveDoor(behindWall, toNorth);
    // Once for each side of the wall between passage and room.
    for (float facing : {toSouth, toNorth}) shell.aboveDoor(roomNear, facing);

    shell.floor(roomWest, roomEast, roomNear, roomFar);
    shell.cover(roomWest, roomEast, roomNear, roomFar);
    shell.along(roomNear, roomWest, passageWest, toNorth);
    shell.along(roomNear, passageEast, roomEast, toNorth);
    shell.along(roomFar, roomWest, roomEast, toSouth);
    // These two pieces leave z from 3.6 to 5.6 open to the corridor, up to the ceiling.
    shell.across(roomWest, roomNear, corridorNear, toEast);
    shell.across(roomWest, corridorFar, roomFar, toEast);
    // The wall's middle is at z = 4.7 and the window's at 4.6. Along the wall, x runs the opposite
    // way on the other side, so the hole spans -0.4 to 0.6 in the north and -0.6 to 0.4 in the
    // south.
    const float middle = (roomNear + roomFar) / 2, aside = side * (middle - windowMiddle);
    shell.front(part(roomEast, 0, middle, {1, 1, 1}, toWest), roomFar - roomNear, tall,
                3 * roomEast,
                {{aside - windowWide / 2, windowLow, aside + windowWide / 2, windowHigh}});

    shell.floor(top(), roomWest, corridorNear, corridorFar);
    shell.cover(top(), roomWest, corridorNear, corridorFar);
    shell.along(corridorFar, top(), roomWest, toSouth);
    shell.along(corridorNear, top(), roomWest, toNorth);

    // Here the gallery's tiles end.
    part(doorUpstairs, 0, -0.1f, {1, 1, 1}, toSouth).box(0, 0, 0, 1.5f, 0.014f, 0.3f, marble());
    // One frame faces the gallery, one the passage and one the room.
    frame(part(doorUpstairs, 0, 0, {1, 1, 1}, toSouth));
    frame(part(doorUpstairs, 0, behindWall, {1, 1, 1}, toNorth));
    frame(part(doorUpstairs, 0, roomNear, {1, 1, 1}, toNorth));
}

}  // namespace scenery::atriumHall
