// What a picture shows becomes the polygons of a physics body.
#include <algorithm>
#include <cmath>

#include "PlatformTest.h"
#include "platform/physics/Trace.h"
#include "platform/physics/World.h"

using physics::Polygon;
using stage::Point;

namespace {

constexpr int width = 60, height = 48;

// The text in what also names the picture file, so it must be fit for a file name. The function
// gets pixel columns and rows, counted from the upper left corner.
struct Case {
    const char* what;
    std::function<bool(int x, int y)> isSolid;
};

// Cross product of the steps from a to b and from b to c, twice the signed area of their triangle.
// With y pointing down it is positive where the path turns clockwise on screen: (0, 0), (80, 0),
// (80, 40) gives 80 * 40 = 3200.
double turn(Point a, Point b, Point c) {
    return (b.x - a.x) * (c.y - b.y) - (b.y - a.y) * (c.x - b.x);
}
// Adds up the signed triangles that fan out from the first corner. An 80 x 40 rectangle gives 1600
// + 1600; fewer than three corners give 0, and corners in the opposite order a negative area.
double area(const Polygon& piece) {
    double sum = 0;
    for (size_t i = 2; i < piece.size(); ++i) sum += turn(piece[0], piece[i - 1], piece[i]) / 2;
    return sum;
}
// Holds only for convex pieces whose corners run clockwise on screen: the point may then lie on
// the negative side of no edge. A point exactly on an edge counts as covered.
bool covers(const Polygon& piece, Point point) {
    for (size_t i = 0; i < piece.size(); ++i) {
        if (turn(piece[i], piece[(i + 1) % piece.size()], point) < 0) return false;
    }
    return true;
}

// Whether a pixel lies away from all edges: it and its neighbors are solid, or none of them is.
bool isAmidst(const Case& each, int x, int y) {
    for (int i = -2; i <= 2; ++i) {
        for (int j = -2; j <= 2; ++j) {
            // Outside the picture counts as empty, so a solid pixel in the two outermost rows or
            // columns is never amidst, even in the full picture.
            const bool isInside = x + i >= 0 && x + i < width && y + j >= 0 && y + j < height;
            if ((isInside && each.isSolid(x + i, y + j)) != each.isSolid(x, y)) return false;
        }
    }
    return true;
}

double distance(int x, int y) { return std::hypot(x - 30, y - 24); }

const Case cases[] = {
    {"a full picture", [](int, int) { return true; }},
    {"a box to its lower right corner", [](int x, int y) { return x >= 20 && y >= 9; }},
    {"a disc", [](int x, int y) { return distance(x, y) < 20; }},
    {"a ring", [](int x, int y) { return distance(x, y) < 20 && distance(x, y) > 9; }},
    {"a slope", [](int x, int y) { return 3 * y > 2 * x + 3; }},
    {"an arch", [](int x, int y) { return y > 5 && (distance(x, y) > 15 || y < 12) && y < 30; }},
    {"a wheel with teeth and spokes",
     [](int x, int y) {
         // The rim's outer radius swings between 16 and 22 nine times around, which makes the
         // teeth. The three spokes reach to 16, so they overlap the ring that begins beyond 14.
         const double angle = std::atan2(y - 24, x - 30), far = distance(x, y);
         return far < 6 || (far > 14 && far < 19 + 3 * std::cos(9 * angle)) ||
                (far < 16 && std::cos(3 * angle) > 0.8);
     }},
    {"two, one with two windows",
     [](int x, int y) {
         // In the left part, x from 0 to 32, this leaves out columns 5 to 13 and 19 to 27, the two
         // windows.
         const bool isWindow = y > 10 && y < 20 && x % 14 > 4;
         return x < 33 ? !isWindow : x > 40;
     }},
    {"squares that touch by their corners", [](int x, int y) { return x / 12 % 2 == y / 12 % 2; }},
    {"a thin line", [](int x, int y) { return y == 17 && x > 3 && x < 50; }},
    {"a thin slanting line", [](int x, int y) { return std::abs(x - 1.5 * y) <= 1; }},
    {"a flag on its pole", [](int x, int y) { return x == 10 || (x > 10 && x < 40 && y < 20); }},
    {"a speck", [](int x, int y) { return x == 59 && y == 47; }},
};

class TraceTest : public PlatformTest {
  protected:
    std::vector<Polygon> pieces(const Case& each) {
        const std::string file = std::string(each.what) + ".png";
        writePicture(file, width, height, [&](int x, int y) {
            // Pixels differ only in the last component, and neither value is 0 or 1, so the trace
            // has to draw its line somewhere between 0.3 and 0.7.
            return stage::Color{1, 1, 1, each.isSolid(x, y) ? 0.7 : 0.3};
        });
        std::vector<Polygon> pieces;
        // A shape of another kind than a polygon makes std::get throw, which fails the test.
        for (const physics::Shape& shape : physics::trace(stage::image(file)))
            pieces.push_back(std::get<Polygon>(shape));
        return pieces;
    }
};

TEST_F(TraceTest, PiecesCoverWhatIsSeenAndNothingElse) {
    physics::World world;
    world.start({});
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        const std::vector<Polygon> all = pieces(each);
        ASSERT_FALSE(all.empty());
        EXPECT_NO_THROW(world.addUnseen({}, {.shapes = {all.begin(), all.end()}}));
        int solid = 0, rim = 0;
        for (int x = 0; x < width; ++x) {
            for (int y = 0; y < height; ++y) {
                solid += each.isSolid(x, y);
                // Near an edge the outline may run a little to either side of a pixel's middle, so
                // these pixels only widen the tolerance below.
                if (!isAmidst(each, x, y)) {
                    rim += each.isSolid(x, y);
                    continue;
                }
                // Shapes have their origin in the middle of the image: the middle of pixel (0, 0)
                // is at (-29.5, -23.5).
                const Point middle{x + 0.5 - width / 2.0, y + 0.5 - height / 2.0};
                ASSERT_EQ(std::ranges::count_if(
                              all, [&](const Polygon& piece) { return covers(piece, middle); }) > 0,
                          each.isSolid(x, y))
                    << x << ", " << y;
            }
        }
        double covered = 0;
        for (const Polygon& piece : all) covered += area(piece);
        // The check by pixels can't notice pieces that overlap, but their summed area can. All 46
        // pixels of the thin line are rim, so there anything from 18.4 to 73.6 passes.
        EXPECT_NEAR(covered, solid, 0.6 * rim) << "some lie over others, or are missing";
    }
}

TEST_F(TraceTest, ABodyIsAsLargeAsItsImageIsShown) {
    writePicture("half.png", 40, 20, [](int x, int) {
        return stage::Color{1, 1, 1, x < 20 ? 1.0 : 0.0};
    });
    stage::Object image = stage::image("half.png", 80, 20);
    image.setAnchor(0, 0);
    image.setScale(2);
    const std::vector<physics::Shape> shapes = physics::trace(image);
    ASSERT_EQ(shapes.size(), 1u);
    // The solid half is 40 of the 80 units shown, and the scale doubles it to 80 x 40. The anchor
    // puts the origin at the upper left corner. The comparison also fixes which corner comes
    // first.
    EXPECT_EQ(std::get<Polygon>(shapes[0]), (Polygon{{0, 0}, {80, 0}, {80, 40}, {0, 40}}));
}

TEST_F(TraceTest, WhereNothingIsSeenThereIsNoBody) {
    EXPECT_TRUE(pieces({"nothing", [](int, int) { return false; }}).empty());
    EXPECT_TRUE(physics::trace(stage::image("missing.png")).empty());
    EXPECT_TRUE(physics::trace(stage::group()).empty());
}

}  // namespace
