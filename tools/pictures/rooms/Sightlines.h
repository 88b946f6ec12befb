// Finds out by rays what a room's picture shows of its place: whether a tap leads to what was
// tapped, and whether every room that sees a thing also sees how it has changed.
#pragma once

#include <memory>
#include <optional>

#include "BorrowedOverlays.h"
#include "RoomPictures.h"

// What a room with a stance sees of its place.
class Sightlines {
  public:
    explicit Sightlines(const RoomData& room);  // as a new game finds it
    Sightlines(const RoomData& room, const scenery::View& view);
    ~Sightlines();
    Sightlines(Sightlines&&) noexcept;

    // How much of what lies on a spot is also shown by the other view, and which things it consists
    // of. Things that are seen there from another side count, too.
    struct Again {
        double share;
        std::string tapped;
    };
    Again seenAgain(const RoomData::Spot& spot, const Sightlines& other) const;

    // Where the picture changes when a thing that knows its own place does, as in "left palm,
    // moved". Empty if that is out of sight, or hit by fewer than `least` rays.
    std::optional<scenery::Region> changedBy(const std::string& words, int least = 6) const;

    // What the picture shows of a thing: some points of its surface.
    struct Part {
        std::vector<std::string> names;  // its own, then what it is part of; or its position
        int view;
        struct Point {
            scenery::Vec place, front, color;  // `front` is a meter in front of the surface
        };
        std::vector<Point> points;
    };
    std::vector<Part> parts() const;
    // Where this picture should show a part that another one shows. Empty if nothing is missing.
    std::optional<scenery::Region> misses(const Part& part) const;
    // Whether, according to this picture, something stands between the part and the other one's
    // eye.
    bool hides(const Part& part, const Sightlines& from) const;

  private:
    struct Sight;  // what one ray meets
    scenery::Vec eye() const { return {0, scene_.eye.height, 0}; }
    const RoomData& room_;
    const scenery::Stance& stance_;
    scenery::Scene scene_;
    std::vector<Sight> sights_;
};

// Other rooms' overlays for changes that this room sees, too.
std::vector<BorrowedOverlay> overlaysToBorrow(const RoomData& room);
