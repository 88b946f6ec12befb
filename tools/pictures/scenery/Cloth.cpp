#include "Cloth.h"

#include <map>
#include <memory>
#include <mutex>
#include <utility>

#include "../camera/Noise.h"

namespace scenery {

namespace {

constexpr float thick = 0.006f;      // meters that it keeps from what it lies on
constexpr float gravity = 0.00006f;  // meters by which each step is longer than the last
constexpr float fastest = 0.004f;    // meters a step, so that it can't fall through anything

// The surface that a point lies on, or may reach in its next steps, taken to be flat.
struct Ground {
    Vec up;
    float height = 0;
    float known = 0;  // until the point has moved this far
};

struct Link {
    size_t from, to;
    float square;            // of its length
    float pull;              // how much of a wrong length is corrected at once
    float fromFree, toFree;  // how easily its ends move: 0 where held
};

// A net of points and links that falls until it lies still.
class Net {
  public:
    Net(const Falling& falling, int columns, int rows,
        const std::function<Vec(float u, float v)>& start)
        : falling_(falling), stride_(columns + !falling.isTube), rows_(rows) {
        for (int row = 0; row <= rows; ++row) {
            for (int column = 0; column < stride_; ++column) {
                const float u = static_cast<float>(column) / static_cast<float>(columns),
                            v = static_cast<float>(row) / static_cast<float>(rows);
                points.push_back(start(u, v));
                spread_.push_back(falling.spread(u, v));
                isHeld_.push_back(falling.isHeld(u, v));
                const size_t i = points.size() - 1, above = i - static_cast<size_t>(stride_);
                reach_.push_back(row == 0 ? 0 : reach_[above] + wornLength(above, i));
            }
        }
        before_ = points;
        ground_.resize(points.size());
        const size_t middle = points.size() / 2;
        apart_ = 0.9f * length(spread_[middle] - spread_[middle - static_cast<size_t>(stride_)]);
        // Diagonal links keep it from shearing, long ones from creasing like paper. In this order,
        // consecutive links mostly have no point in common, which the processor likes.
        for (const auto& [right, down, pull] : {std::tuple{0, 1, 1.0f},
                                                {1, 0, 1.0f},
                                                {1, 1, 0.4f},
                                                {-1, 1, 0.4f},
                                                {0, 2, falling.stiff},
                                                {2, 0, falling.stiff}}) {
            for (int i = 0; i < stride_ * (rows + 1); ++i) {
                const int row = down > 0 ? i / stride_ : i % (rows + 1),
                          column = down > 0 ? i % stride_ : i / (rows + 1);
                if (row + down <= rows) link(column, row, column + right, row + down, pull);
            }
        }
    }

    // The steps are so short that the links need little correction after each.
    void fall(int steps) {
        for (int step = 0; step < steps; ++step) {
            for (size_t i = 0; i < points.size(); ++i) {
                if (isHeld_[i]) continue;
                Vec way = (points[i] - before_[i]) * 0.995f + Vec{0, -gravity, 0};
                way = way * std::min(1.0f, fastest / std::max(1e-6f, length(way)));
                before_[i] = points[i];
                points[i] += way;
            }
            for (const Link& l : links_) tighten(l);
            if (step % 4 == 0) keepApart();
            for (size_t i = 0; i < points.size(); ++i) {
                if (isHeld_[i]) continue;
                holdBack(i);
                touch(i);
            }
        }
    }

    std::vector<Vec> points;

  private:
    float wornLength(size_t from, size_t to) const {
        const Vec at = spread_[from] * 7;
        return length(spread_[to] - spread_[from]) *
               (1 + falling_.worn * (2 * clouds(at.x + at.y, at.z - at.y) - 0.6f));
    }
    void link(int column, int row, int nextColumn, int nextRow, float pull) {
        const int wrapped = (nextColumn + stride_) % stride_;
        if (wrapped != nextColumn && !falling_.isTube) return;
        const auto from = static_cast<size_t>(row * stride_ + column),
                   to = static_cast<size_t>(nextRow * stride_ + wrapped);
        const float length = std::max(1e-6f, wornLength(from, to));
        const auto free = [&](size_t i, size_t other) {
            return isHeld_[i] ? 0.0f : isHeld_[other] ? 2.0f : 1.0f;
        };
        links_.push_back({from, to, length * length, pull, free(from, to), free(to, from)});
    }
    void tighten(const Link& l) {
        Vec &a = points[l.from], &b = points[l.to];
        const Vec way = b - a;
        const float wrong = (0.5f - l.square / (dot(way, way) + l.square)) * l.pull;
        a += way * (wrong * l.fromFree);
        b += way * (-wrong * l.toFree);
    }
    // With links alone, the cloth would stretch where it hangs from its first row.
    void holdBack(size_t i) {
        const size_t hook = i % static_cast<size_t>(stride_);
        if (!isHeld_[hook]) return;
        const Vec way = points[i] - points[hook];
        const float far = length(way);
        if (far > reach_[i]) points[i] = points[hook] + way * (reach_[i] / far);
    }
    // Keeps folds from passing through each other.
    void keepApart() {
        constexpr int lists = 1 << 16;
        std::vector<int> first(lists, -1), next(points.size());
        const auto listAt = [](int x, int y, int z) {
            return (static_cast<uint32_t>(x) * 73856093 ^ static_cast<uint32_t>(y) * 19349663 ^
                    static_cast<uint32_t>(z) * 83492791) %
                   lists;
        };
        for (size_t i = 0; i < points.size(); ++i) {
            // Whatever is too near lies in one of eight cells: the point's own and the neighbors
            // closest to it.
            const Vec cell = points[i] / (2 * apart_);
            const int x = roundDown(cell.x - 0.5f), y = roundDown(cell.y - 0.5f),
                      z = roundDown(cell.z - 0.5f);
            for (int side = 0; side < 8; ++side) {
                int j = first[listAt(x + (side & 1), y + (side >> 1 & 1), z + (side >> 2))];
                for (; j >= 0; j = next[static_cast<size_t>(j)]) push(i, static_cast<size_t>(j));
            }
            int& list = first[listAt(roundDown(cell.x), roundDown(cell.y), roundDown(cell.z))];
            next[i] = std::exchange(list, static_cast<int>(i));
        }
    }
    void push(size_t a, size_t b) {
        const Vec way = points[b] - points[a];
        const float now = dot(way, way);
        if (now >= apart_ * apart_) return;
        const Vec spread = spread_[b] - spread_[a];
        if (dot(spread, spread) < 5 * apart_ * apart_) return;  // neighbors in the cloth
        const Vec aside = way * (0.25f * (apart_ / std::max(1e-6f, std::sqrt(now)) - 1));
        if (!isHeld_[a]) points[a] += -aside;
        if (!isHeld_[b]) points[b] += aside;
    }
    // Keeps a point out of what it lies on. There it hardly slides.
    void touch(size_t i) {
        Vec& at = points[i];
        Ground& ground = ground_[i];
        ground.known -= length(at - before_[i]);
        if (ground.known < 0) ground = groundAt(before_[i]);
        const float deep = ground.height - dot(at, ground.up);
        if (deep <= 0) return;
        at += ground.up * deep;
        const Vec moved = at - before_[i], slid = moved - ground.up * dot(moved, ground.up);
        at += slid * -std::min(1.0f, 8 * deep / std::max(1e-6f, length(slid)));
    }
    Ground groundAt(const Vec& at) const {
        constexpr float near = 0.012f, tiny = 0.002f;
        const float skin = falling_.distance(at), distance = skin - thick;
        if (distance > near) return {.known = distance - near};
        const Vec up = normalized({falling_.distance(at + Vec{tiny, 0, 0}) - skin,
                                   falling_.distance(at + Vec{0, tiny, 0}) - skin,
                                   falling_.distance(at + Vec{0, 0, tiny}) - skin});
        return {up, dot(at, up) - distance, 0.004f};
    }

    const Falling& falling_;
    int stride_, rows_;
    std::vector<Vec> spread_, before_;
    std::vector<char> isHeld_;
    std::vector<float> reach_;  // along the cloth, from the first row
    std::vector<Ground> ground_;
    std::vector<Link> links_;
    float apart_;  // how far folds keep from each other
};

}  // namespace

std::function<Vec(float, float)> laidOver(const std::function<Vec(float, float)>& flat,
                                          const std::function<float(const Vec&)>& distance) {
    constexpr int steps = 60;
    constexpr float steep = 1.9f;
    std::vector<Vec> met, places;
    for (int i = 0; i <= steps; ++i) {
        for (int j = 0; j <= steps; ++j) {
            Vec at = flat(static_cast<float>(i) / steps, static_cast<float>(j) / steps);
            const float lowest = at.y;
            at.y += 1;
            for (int k = 0; k < 40 && at.y > lowest; ++k) at.y -= distance(at) - 2 * thick;
            met.push_back({at.x, std::max(lowest, at.y), at.z});
        }
    }
    for (Vec at : met) {
        for (const Vec& other : met)
            at.y = std::max(at.y, other.y - steep * std::hypot(other.x - at.x, other.z - at.z));
        places.push_back(at);
    }
    return [places](float u, float v) {
        const float x = u * steps, y = v * steps;
        const int i = std::min(roundDown(x), steps - 1), j = std::min(roundDown(y), steps - 1);
        const auto at = [&](int column, int row) {
            return places[static_cast<size_t>(column * (steps + 1) + row)];
        };
        const float across = x - static_cast<float>(i), along = y - static_cast<float>(j);
        return mix(mix(at(i, j), at(i + 1, j), across), mix(at(i, j + 1), at(i + 1, j + 1), across),
                   along);
    };
}

Cloth::Cloth(const Falling& falling, bool isSeen)
    : columns(falling.columns / 2), rows(falling.rows / 2), isTube_(falling.isTube) {
    // First a coarse net, which soon finds its place, then from there a finer one with the smaller
    // folds.
    Net coarse(falling, columns, rows, falling.spread);
    coarse.fall(isSeen ? 600 : 150);
    points_ = std::move(coarse.points);
    if (!isSeen) return;
    Net fine(falling, falling.columns, falling.rows, *this);
    fine.fall(130);
    columns = falling.columns;
    rows = falling.rows;
    points_ = std::move(fine.points);
}

// Interpolates smoothly between the points.
Vec Cloth::operator()(float u, float v) const {
    const float x = u * static_cast<float>(columns), y = v * static_cast<float>(rows);
    const int column = std::min(roundDown(x), columns - 1), row = std::min(roundDown(y), rows - 1);
    const auto weights = [](float t) {
        return std::array{t * (t * (2 - t) - 1) / 2, (t * t * (3 * t - 5) + 2) / 2,
                          t * (t * (4 - 3 * t) + 1) / 2, t * t * (t - 1) / 2};
    };
    const auto across = weights(x - static_cast<float>(column)),
               along = weights(y - static_cast<float>(row));
    Vec sum;
    for (int j = 0; j < 4; ++j) {
        const int r = std::clamp(row + j - 1, 0, rows);
        for (int i = 0; i < 4; ++i) {
            const int c = isTube_ ? (column + i - 1 + columns) % columns
                                  : std::clamp(column + i - 1, 0, columns);
            sum += points_[static_cast<size_t>(r * (columns + !isTube_) + c)] *
                   (across[static_cast<size_t>(i)] * along[static_cast<size_t>(j)]);
        }
    }
    return sum;
}

const Cloth& simulatedCloth(const Model& m, Falling (*falling)(const Vec& size)) {
    const Vec size{m.width, m.height, m.depth};
    const bool isSeen = m.isInPicture();
    struct Kept {
        std::once_flag isFallen;
        std::unique_ptr<const Cloth> cloth;
    };
    static std::mutex guard;
    static std::map<std::tuple<Falling (*)(const Vec&), float, float, float, bool>, Kept> all;
    Kept* kept = nullptr;
    {
        const std::lock_guard lock(guard);
        kept = &all[{falling, size.x, size.y, size.z, isSeen}];
    }
    std::call_once(kept->isFallen,
                   [&] { kept->cloth = std::make_unique<Cloth>(falling(size), isSeen); });
    return *kept->cloth;
}

void letFall(const Model& m, Falling (*falling)(const Vec& size), const Material& material) {
    const Cloth& cloth = simulatedCloth(m, falling);
    // Close up, its folds are rounder than the net itself.
    m.sheet(2 * cloth.columns, 2 * cloth.rows, std::cref(cloth), material);
}

void cushion(const Model& m, const Material& material, bool isFirm) {
    // The filling draws its sides in, while its corners stay. a and b go from -1 to 1.
    const float drawn = isFirm ? 0 : 0.09f, seam = isFirm ? 0.5f : 0.3f;
    const auto at = [&](float a, float b, float high) {
        return Vec{m.width / 2 * a * (1 - drawn * a * a * (1 - b * b)), m.height * high,
                   m.depth / 2 * (1 + b * (1 - drawn * b * b * (1 - a * a)))};
    };
    const auto full = [=](float a, float b) {
        if (isFirm)
            return power((1 - power(std::abs(a), 20)) * (1 - power(std::abs(b), 20)), 0.4f) *
                   mix(0.86f, 1.0f, clouds(3 * a, 3 * b));
        const auto creased = [](float out, float along) {
            return 1 - 0.22f * smooth(0.45f, 0.95f, std::abs(out)) *
                           smooth(0.35f, 0.75f, clouds(along * 5 + out, 2 * out));
        };
        return power((1 - a * a) * (1 - b * b), 0.42f) * creased(a, b) * creased(b, a);
    };
    // Points are denser at the seams, where it is steep.
    const auto from = [](float t) { return sine((t - 0.5f) * pi); };
    for (float rise : {-seam, 1 - seam})
        m.sheet(
            60, 44,
            [&](float u, float v) {
                const float a = from(u), b = from(rise < 0 ? 1 - v : v);
                return at(a, b, seam + rise * full(a, b));
            },
            material);
    std::vector<Vec> piping;
    for (int i = 0; i <= 48; ++i) {
        const float along = static_cast<float>(i % 12) / 6 - 1;
        const int edge = i / 12 % 4;
        piping.push_back(edge == 0   ? at(along, -1, seam)
                         : edge == 1 ? at(1, along, seam)
                         : edge == 2 ? at(-along, 1, seam)
                                     : at(-1, -along, seam));
    }
    m.tube(piping, 0.014f * m.depth, material);
}

}  // namespace scenery
