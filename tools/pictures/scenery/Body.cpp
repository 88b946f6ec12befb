// Smooth bodies: the skin is found in a grid of cells, and each cell that it passes through gets
// one vertex of the mesh.
#include "Model.h"

namespace scenery {

namespace {

struct Grid {
    Vec low;
    float cell;
    int columns, rows, layers;  // of places, along x, y and z

    size_t at(int x, int y, int z) const {
        return (static_cast<size_t>(z) * static_cast<size_t>(rows) + static_cast<size_t>(y)) *
                   static_cast<size_t>(columns) +
               static_cast<size_t>(x);
    }
    Vec place(float x, float y, float z) const { return low + Vec{x, y, z} * cell; }
};

using Distance = std::function<float(const Vec&)>;

// Distances to the skin, for the whole grid. They are exact near the skin; elsewhere only the sign
// counts, and whole blocks share a value.
class Measured {
  public:
    Measured(const Grid& grid, const Distance& distance)
        : values(grid.at(0, 0, grid.layers)), grid_(grid), distance_(distance) {
        constexpr int largest = 8;
        for (int z = 0; z < grid.layers; z += largest)
            for (int y = 0; y < grid.rows; y += largest)
                for (int x = 0; x < grid.columns; x += largest) fill(x, y, z, largest);
    }
    std::vector<float> values;

  private:
    void fill(int x0, int y0, int z0, int size) {
        const int x1 = std::min(x0 + size, grid_.columns), y1 = std::min(y0 + size, grid_.rows),
                  z1 = std::min(z0 + size, grid_.layers), half = size / 2;
        if (x0 >= x1 || y0 >= y1 || z0 >= z1) return;
        const float far =
            distance_(grid_.place(static_cast<float>(x0 + half), static_cast<float>(y0 + half),
                                  static_cast<float>(z0 + half)));
        if (half > 0 && std::abs(far) < 2.2f * static_cast<float>(half) * grid_.cell) {
            for (int part = 0; part < 8; ++part)
                fill(x0 + (part & 1) * half, y0 + (part >> 1 & 1) * half, z0 + (part >> 2) * half,
                     half);
            return;
        }
        for (int z = z0; z < z1; ++z)
            for (int y = y0; y < y1; ++y) std::fill_n(&values[grid_.at(x0, y, z)], x1 - x0, far);
    }

    const Grid& grid_;
    const Distance& distance_;
};

// The direction in which the distance grows fastest, from its values at the corners of a
// tetrahedron around this place.
Vec steepest(const Distance& distance, const Vec& at, float step) {
    Vec sum;
    for (const Vec& way : {Vec{1, -1, -1}, {-1, -1, 1}, {-1, 1, -1}, {1, 1, 1}})
        sum += way * distance(at + way * (0.6f * step));
    return normalized(sum);
}

}  // namespace

void Model::body(const Vec& low, const Vec& high, float detail, const Distance& distance,
                 const Material& material) const {
    // No finer than can be seen from the eye.
    const float cell = std::max(detail, 1.3f * pixelAt(low, high, 0));
    const Vec size = high - low;
    const auto count = [=](float length) { return roundDown(length / cell) + 2; };
    const Grid grid{low, cell, count(size.x), count(size.y), count(size.z)};
    const std::vector<float> values = Measured(grid, distance).values;
    const int surface = scene.addMaterial(material), thing = scene.newThing(toScene(low));

    std::vector<int> numbers(values.size(), -1);
    std::vector<Corner> corners;
    const auto isWithin = [&](int x, int y, int z) { return values[grid.at(x, y, z)] < 0; };
    for (int z = 0; z + 1 < grid.layers; ++z) {
        for (int y = 0; y + 1 < grid.rows; ++y) {
            for (int x = 0; x + 1 < grid.columns; ++x) {
                int within = 0;
                for (int corner = 0; corner < 8; ++corner)
                    within += isWithin(x + (corner & 1), y + (corner >> 1 & 1), z + (corner >> 2));
                if (within == 0 || within == 8) continue;
                // The vertex is the average of the places where the skin crosses the cell's edges.
                Vec sum;
                int crossings = 0;
                for (int edge = 0; edge < 12; ++edge) {
                    const int axis = edge / 4, one = edge & 1, other = edge >> 1 & 1;
                    int a[3], b[3];
                    a[axis] = 0;
                    a[(axis + 1) % 3] = one;
                    a[(axis + 2) % 3] = other;
                    std::copy_n(a, 3, b);
                    b[axis] = 1;
                    const float from = values[grid.at(x + a[0], y + a[1], z + a[2])],
                                to = values[grid.at(x + b[0], y + b[1], z + b[2])];
                    if ((from < 0) == (to < 0)) continue;
                    const float t = from / (from - to);
                    sum += Vec{static_cast<float>(x) +
                                   mix(static_cast<float>(a[0]), static_cast<float>(b[0]), t),
                               static_cast<float>(y) +
                                   mix(static_cast<float>(a[1]), static_cast<float>(b[1]), t),
                               static_cast<float>(z) +
                                   mix(static_cast<float>(a[2]), static_cast<float>(b[2]), t)};
                    ++crossings;
                }
                numbers[grid.at(x, y, z)] = static_cast<int>(corners.size());
                const Vec middle = sum / static_cast<float>(crossings),
                          at = grid.place(middle.x, middle.y, middle.z);
                corners.push_back({at, steepest(distance, at, cell / 2), at.x + at.z, at.y});
            }
        }
    }
    // Around each edge that the skin crosses lie four cells, whose vertices make up one quad.
    for (int z = 1; z + 1 < grid.layers; ++z) {
        for (int y = 1; y + 1 < grid.rows; ++y) {
            for (int x = 1; x + 1 < grid.columns; ++x) {
                const auto corner = [&](int dx, int dy, int dz) -> const Corner& {
                    return corners[static_cast<size_t>(numbers[grid.at(x - dx, y - dy, z - dz)])];
                };
                const bool here = isWithin(x, y, z);
                if (here != isWithin(x + 1, y, z))
                    quad(corner(0, 0, 0), corner(0, 1, 0), corner(0, 1, 1), corner(0, 0, 1),
                         surface, thing);
                if (here != isWithin(x, y + 1, z))
                    quad(corner(0, 0, 0), corner(1, 0, 0), corner(1, 0, 1), corner(0, 0, 1),
                         surface, thing);
                if (here != isWithin(x, y, z + 1))
                    quad(corner(0, 0, 0), corner(1, 0, 0), corner(1, 1, 0), corner(0, 1, 0),
                         surface, thing);
            }
        }
    }
}

}  // namespace scenery
