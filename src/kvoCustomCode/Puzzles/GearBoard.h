// The wall of gears: its axles, and the gears of four sizes that hang there. Pictures of the wall
// are drawn from this, too.
#pragma once

#include <array>

namespace gearBoard {

struct Kind {
    const char* picture;
    int width;      // of the picture
    double radius;  // to the tips of its teeth
    int teeth;
};
constexpr double toothHeight = 10;
// The largest first, which lie beneath the others. The sizes are chosen so that on these axles any
// two gears either mesh or are clearly apart, and only the chain below leads to the last gear.
constexpr std::array<Kind, 4> kinds = {{{"ScreenshotCam_Gears_Gear4.png", 298, 129, 31},
                                        {"ScreenshotCam_Gears_Gear3.png", 223, 104.5, 25},
                                        {"ScreenshotCam_Gears_Gear2.png", 172, 80, 19},
                                        {"ScreenshotCam_Gears_Gear1.png", 127, 55.5, 13}}};
// The driving gear is at the left edge and the goal at the right one, both halfway up.
constexpr Kind driving = kinds[1];
constexpr Kind goal{"ScreenshotCam_Gears_Gear2_Arrow.png", kinds[2].width, kinds[2].radius,
                    kinds[2].teeth};

struct Axle {
    double x, y;
};
constexpr std::array<Axle, 16> axles = {{{1151.57, 520.96},
                                         {477.24, 269.38},
                                         {761.73, 320.43},
                                         {614.44, 495.74},
                                         {1044.57, 318.54},
                                         {258.93, 338.67},
                                         {933.72, 180.16},
                                         {119.56, 228.74},
                                         {409.06, 461.74},
                                         {479.26, 572.54},
                                         {1223.35, 56.46},
                                         {808.40, 143.82},
                                         // These lead nowhere.
                                         {829.09, 510.48},
                                         {301.04, 165.83},
                                         {1210.37, 248.22},
                                         {143.73, 508.87}}};

// The gears that lead from the driving gear to the last one, in the order in which they turn. The
// first three are enough in the intro.
struct Link {
    int kind;  // 1, the largest, to 4
    Axle axle;
};
constexpr std::array<Link, 11> chain = {{{3, axles[7]},
                                         {2, axles[5]},
                                         {1, axles[1]},
                                         {3, axles[8]},
                                         {4, axles[9]},
                                         {2, axles[3]},
                                         {1, axles[2]},
                                         {4, axles[11]},
                                         {3, axles[6]},
                                         {2, axles[4]},
                                         {1, axles[0]}}};

}  // namespace gearBoard
