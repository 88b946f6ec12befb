// Asks by rays what a picture shows of a place that is built as a whole: whether a tap leads to
// what was tapped, and whether everybody who sees a thing sees how it has changed.
#pragma once

#include <memory>
#include <optional>

#include "RoomPictures.h"
#include "ToldChanges.h"

// One view of such a place, of a room with a stance.
class Lookout {
  public:
    explicit Lookout(const RoomData& room);  // as a new game finds it
    Lookout(const RoomData& room, const scenery::View& view);
    ~Lookout();
    Lookout(Lookout&&) noexcept;

    // Of what lies on a spot, the share of its surfaces that the other view shows as well, and the
    // things that it is made of. What is seen there from another side counts, too.
    struct Again {
        double share;
        std::string tapped;
    };
    Again seenAgain(const RoomData::Spot& spot, const Lookout& other) const;

    // Where the picture changes when a thing that knows its own place does: "left palm, moved".
    // Nothing where that is out of sight, or seen by fewer rays than `least`.
    std::optional<scenery::Region> changedBy(const std::string& words, int least = 6) const;

    // What the picture shows of a thing: some points of its surface.
    struct Part {
        std::vector<std::string> names;  // its own, and those of what it is a part of; or its place
        int view;
        struct Point {
            scenery::Vec place, front, color;  // `front` lies a metre before its surface
        };
        std::vector<Point> points;
    };
    std::vector<Part> parts() const;
    // Where this picture would show a part that another one does, if it doesn't.
    std::optional<scenery::Region> misses(const Part& part) const;
    // Whether something stands between the part and another picture's eye, as this one shows it.
    bool hides(const Part& part, const Lookout& from) const;

  private:
    struct Sight;  // what one ray meets
    scenery::Vec eye() const { return {0, scene_.eye.height, 0}; }
    const RoomData& room_;
    const scenery::Stance& stance_;
    scenery::Scene scene_;
    std::vector<Sight> sights_;
};

// What changes of things the room sees that only other rooms tell of.
std::vector<ToldChange> changesToldElsewhere(const RoomData& room);
