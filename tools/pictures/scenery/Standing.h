// Things as the picture shows them, and where they must stand in space for that.
#pragma once

#include "Things.h"
#include "View.h"

namespace scenery {

constexpr Frame picture{0, 0, 1280, 720};
constexpr float longest = 9;  // meters to what is seen small at a hallway's end

// Which of the picture's edges cut a thing off.
struct Cut {
    static constexpr float margin = 5;  // pixels; what comes this close to an edge is cut by it

    bool left, right, top, bottom;
    explicit Cut(const Frame& f)
        : left(f.x1 <= margin),
          right(f.x2 >= picture.x2 - margin),
          top(f.y1 <= margin),
          bottom(f.y2 >= picture.y2 - margin) {}
};

// A thing where it stands, in meters.
struct Standing {
    const Placed* placed;
    const Thing* thing;
    Frame frame;
    float distance = 0;  // of its front
    float x1 = 0, x2 = 0, low = 0, high = 0, depth = 0;
    int side = 0;  // -1 on the left wall, 1 on the right one

    float width() const { return x2 - x1; }
};

// The walls between which things stand, and the eye that looks at them.
struct Space {
    Eye eye;
    float depth = 0, left = 0, right = 0, height = 3;
    // What fills the picture, with small things lying on it; null if nothing does.
    const Thing* surface = nullptr;
    std::string surfaceState = {};
};

// The view's things, each as far away as its natural size suggests.
std::vector<Standing> standingIn(const View& view);
// Puts it where the picture shows it. Furniture takes its height from what lies on it at first.
void stand(Standing& thing, const Space& space, const std::vector<Placed>& atFirst);

}  // namespace scenery
