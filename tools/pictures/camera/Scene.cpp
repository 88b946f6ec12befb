/*
 * Stores a scene's triangles and materials and finds what rays hit among them. prepare() sorts the
 * triangles into a tree of boxes, four to a branch, with its axes turned to suit the walls;
 * sector(), meet(), isBlocked() and countOpen() then walk that tree, testing four boxes or four
 * triangles at once. They follow `tree_` unchecked, so prepare() has to run first, and again after
 * the triangles change. Rays are turned into the tree's axes on entry, while distances and corner
 * weights come out the same in both. The remaining methods fill, move, restyle or fingerprint the
 * scene and need no tree.
 */
#include "Scene.h"

#include <cstring>
#include <map>
#include <numeric>

#include "Noise.h"

namespace scenery {

namespace {

// Four numbers at once; the compiler uses the processor's vector instructions for them.
using Four = float __attribute__((vector_size(16)));
using Mask = int32_t __attribute__((vector_size(16)));

// Four vectors stored by component: lane 2 of x, y and z together is the third vector. Arithmetic
// on whole lanes then handles all four without shuffling.
struct FourVec {
    Four x, y, z;
};
FourVec operator-(const FourVec& a, const FourVec& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
Four dot(const FourVec& a, const FourVec& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
FourVec cross(const FourVec& a, const FourVec& b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
Four four(float value) { return Four{value, value, value, value}; }
FourVec four(const Vec& v) { return {four(v.x), four(v.y), four(v.z)}; }
Vec vec(Four value) { return {value[0], value[1], value[2]}; }
Four least(Four a, Four b) { return a < b ? a : b; }
Four most(Four a, Four b) { return a > b ? a : b; }

// One bit per lane.
int bitsOf(Mask mask) {
#ifdef __SSE__
    // Takes the sign bit of each lane. Comparisons give -1 or 0 per lane, so the sign tells which
    // it was.
    return __builtin_ia32_movmskps(reinterpret_cast<Four>(mask));
#else
    return (mask[0] & 1) | (mask[1] & 2) | (mask[2] & 4) | (mask[3] & 8);
#endif
}

constexpr float never = 1e20f;  // small enough that its square is still finite

// Up to four triangles.
struct Packet {
    // The first corner and the two edges leaving it, which is the form that reach() calculates
    // with. Lanes without a triangle stay zero; their edges have no length, so reach() treats them
    // as flat and they are never hit.
    FourVec corner, edge1, edge2;
    // -1 or 0 per lane, so that it can be combined with the result of a comparison by a plain `&`.
    Mask stopsLight;
    int triangles[4];
};

// Up to four boxes with what is in them.
struct Branch {
    FourVec sides[2];  // the low and the high ones
    // The complement keeps the two kinds apart even for number 0: packet 0 is stored as -1, packet
    // 5 as -6, and anything negative is a packet.
    int inside[4];     // index of another branch, or ~ that of a packet

    void take(int lane, const Branch& other, int its) {
        for (int side : {0, 1}) {
            sides[side].x[lane] = other.sides[side].x[its];
            sides[side].y[lane] = other.sides[side].y[its];
            sides[side].z[lane] = other.sides[side].z[its];
        }
        inside[lane] = other.inside[its];
    }
};
const FourVec faraway = {four(never), four(never), four(never)};
// The start value of every branch. Lanes that stay unused keep a box too far off for a ray to
// enter before its end. That matters because they hold 0 inside, which is the number of the root.
const Branch nowhere{{faraway, faraway}, {}};

// The box around one triangle or several. The fourth lane is unused.
struct Bounds {
    // Inside out at first, so that the first box taken replaces both limits.
    Four low{never, never, never, 0}, high{-never, -never, -never, 0};

    void take(const Bounds& o) {
        low = least(low, o.low);
        high = most(high, o.high);
    }
    // Half the surface, which is enough for comparing: a box of 1 by 2 by 3 gives 2 + 6 + 3 = 11
    // instead of 22. Bounds that have taken nothing are still inside out and count as 0.
    float surface() const {
        const Four s = high - low;
        return s[0] < 0 ? 0 : s[0] * s[1] + s[1] * s[2] + s[2] * s[0];
    }
};

struct Leaf {
    Bounds bounds;
    Four middle;
    int triangle;
};

void set(FourVec& four, int lane, const Vec& v) {
    four.x[lane] = v.x;
    four.y[lane] = v.y;
    four.z[lane] = v.z;
}

// A run of neighbours in Tree::leaves and the box around them. It stays valid only while leaves
// move within the run.
struct Range {
    int first = 0, count = 0;
    Bounds bounds;
};

// A ray, prepared for testing against many boxes.
struct Course {
    // `fast` is the inverse of the ray's way, so that a division per box side becomes a
    // multiplication.
    FourVec from, fast;
    size_t x = 0, y = 0, z = 0;  // for each axis, the side of a box that it reaches first

    Course() = default;
    explicit Course(const Ray& ray) : from(four(ray.from)) {
        const Vec speed{inverse(ray.way.x), inverse(ray.way.y), inverse(ray.way.z)};
        fast = four(speed);
        x = speed.x < 0;
        y = speed.y < 0;
        z = speed.z < 0;
    }
    // A way of almost 0 is replaced by one of 1e-7 with the same sign. The result is therefore
    // finite, at most 1e7 either way, and a ray parallel to a side needs no case of its own.
    static float inverse(float way) {
        return 1 / (std::abs(way) < 1e-7f ? std::copysign(1e-7f, way) : way);
    }
    // Returns which boxes the ray passes through, one bit each, and in `enter` how far away they
    // are.
    int through(const Branch& branch, float distance, Four& enter) const {
        // A ray is inside a box while it is between the two sides on all three axes: from the last
        // entry to the first exit. Distances count in lengths of `way`. With way.x = 0.5, a box
        // from x = 2 to 4 ahead of the origin gives 4 and 8. The 0 among the entries covers rays
        // that start inside and rules out boxes behind.
        const FourVec* const sides = branch.sides;
        enter = most(most((sides[x].x - from.x) * fast.x, four(0)),
                     most((sides[y].y - from.y) * fast.y, (sides[z].z - from.z) * fast.z));
        const Four leave =
            least(least((sides[1 - x].x - from.x) * fast.x, four(distance)),
                  least((sides[1 - y].y - from.y) * fast.y, (sides[1 - z].z - from.z) * fast.z));
        return bitsOf(enter <= leave);
    }
};

// All rays that start at one place and lie between four directions.
class Beam {
  public:
    Beam(const Vec& from, const std::array<Vec, 4>& ways) : from_(four(from)) {
        // Takes the extremes for each axis separately. Any blend of the four ways lies within
        // them, though so do some directions outside the beam.
        const Vec low = lowest(lowest(ways[0], ways[1]), lowest(ways[2], ways[3])),
                  high = highest(highest(ways[0], ways[1]), highest(ways[2], ways[3]));
        const auto inverse = Course::inverse;
        byLow_ = four({inverse(low.x), inverse(low.y), inverse(low.z)});
        byHigh_ = four({inverse(high.x), inverse(high.y), inverse(high.z)});
    }
    // The answer errs toward yes: a box may be reported that no ray of the beam meets, but the
    // distance in `enter` is never greater than that of a ray which does meet it.
    int through(const Branch& branch, float distance, Four& enter) const {
        const FourVec &low = branch.sides[0], &high = branch.sides[1];
        Four leave = four(distance);
        enter = four(0);
        // Along an axis on which all rays rise, the beam enters a box where its fastest ray reaches
        // the lower side, and leaves it where its slowest ray reaches the upper one.
        const auto pass = [&](Four toLow, Four toHigh, Four byLow, Four byHigh) {
            toHigh *= byLow;
            toLow *= byHigh;
            // All four lanes hold the same inverse, so the first decides. If an axis has rays both
            // rising and falling, both lines only raise `enter` and nothing limits `leave`. With
            // ways from -0.5 to 0.25 and a box from 2 to 3 ahead, they offer 3 * -2 = -6 and 2 * 4
            // = 8, so the beam enters at 8.
            byLow[0] > 0 ? leave = least(leave, toHigh) : enter = most(enter, toHigh);
            byHigh[0] > 0 ? enter = most(enter, toLow) : leave = least(leave, toLow);
        };
        pass(low.x - from_.x, high.x - from_.x, byLow_.x, byHigh_.x);
        pass(low.y - from_.y, high.y - from_.y, byLow_.y, byHigh_.y);
        pass(low.z - from_.z, high.z - from_.z, byLow_.z, byHigh_.z);
        return bitsOf(enter <= leave);
    }

  private:
    FourVec from_, byLow_, byHigh_;
};

}  // namespace

// The root is branches[0], and no branches at all means an empty scene. Branches refer to each
// other and to packets by index, because both vectors move while they grow.
struct Scene::Tree {
    std::vector<Branch> branches;
    std::vector<Packet> packets;
    std::vector<Leaf> leaves;  // only while the tree is being built
    // Boxes fit best where walls run along the axes. So the tree has axes of its own, turned with
    // the walls instead of the eye.
    float cosine = 1, sine = 0;

    // A turn about the upright axis. It changes no lengths, so a distance found in the tree's axes
    // holds in the scene's too.
    Vec turned(const Vec& v) const {
        return {v.x * cosine + v.z * sine, v.y, v.z * cosine - v.x * sine};
    }

    // Turns the axes to the direction that most surfaces face; quarter turns make no difference.
    void turnTo(const std::vector<Triangle>& triangles) {
        // The sum of all faces' horizontal directions, each with its angle taken four times. Walls
        // at 0 and 90 degrees then both point to 0 and add up instead of cancelling.
        float along = 0, aslant = 0;
        for (const Triangle& t : triangles) {
            const Vec face = cross(t.corners[1].place - t.corners[0].place,
                                   t.corners[2].place - t.corners[0].place);
            // Squaring (x, z) as a complex number doubles its angle. The same is done once more
            // where the sums are formed.
            const float x = face.x * face.x - face.z * face.z, z = 2 * face.x * face.z,
                        size = std::max(1e-12f, x * x + z * z);
            // Leaves each face with a weight equal to the length of its horizontal part, so large
            // walls count for more. Floors and ceilings have no such part and add nothing.
            const float weight = 1 / std::sqrt(std::sqrt(size) * size);
            along += (x * x - z * z) * weight;
            aslant += 2 * x * z * weight;
        }
        const float size = std::sqrt(along * along + aslant * aslant);
        // Without upright faces, or if they cancel out, the axes stay as they are.
        if (size <= 0) return;
        cosine = along / size;
        sine = aslant / size;
        // Halving the angle twice undoes the factor of four. For walls turned by 30 degrees the
        // sum points to 120; the half-angle formulas give 60 and then 30. Near 180 degrees the
        // cosine of the half is almost 0 and can't be divided by, so 90 degrees is set directly.
        for (int halving = 0; halving < 2; ++halving) {
            const float half = std::sqrt(std::max(0.0f, (1 + cosine) / 2));
            sine = half > 1e-3f ? sine / (2 * half) : 1;
            cosine = half > 1e-3f ? half : 0;
        }
        // Rounded, so that the turn stays the same when something in the room changes. Otherwise
        // numbers would round differently at edges.
        const float turn = std::round(std::atan2(sine, cosine) * 128) / 128;
        // Calculated anew from the rounded angle, in steps of 1/128 radian, so that both belong to
        // exactly the same turn.
        cosine = std::cos(turn);
        sine = std::sin(turn);
    }

    Range range(int first, int count) const {
        Range result{first, count, {}};
        for (int i = first; i < first + count; ++i)
            result.bounds.take(leaves[static_cast<size_t>(i)].bounds);
        return result;
    }

    // Splits where rays will have the least work, judged by the surface areas of both halves.
    std::pair<Range, Range> split(const Range& whole) {
        constexpr int mostSlots = 16;
        const int slots = std::min(whole.count, mostSlots);
        Leaf* const begin = &leaves[static_cast<size_t>(whole.first)];
        Leaf* const end = begin + whole.count;
        Bounds middles;
        for (const Leaf* i = begin; i != end; ++i) middles.take({i->middle, i->middle});
        // Slots per meter. The lower limit avoids dividing by 0 where all middles agree on an
        // axis.
        const Four size = middles.high - middles.low,
                   fit = four(static_cast<float>(slots)) / most(size, four(1e-20f));
        auto slotOf = [&](const Leaf& leaf, int axis) {
            // The outermost middle would land one slot too far. With middles from 2 to 6 and 16
            // slots, `fit` is 4, so 6 gives slot 16, which is brought back to 15.
            return std::min(static_cast<int>((leaf.middle[axis] - middles.low[axis]) * fit[axis]),
                            slots - 1);
        };
        // All three axes in one pass, which is faster than one after the other.
        Range filled[3][mostSlots];
        for (const Leaf* i = begin; i != end; ++i) {
            for (int along = 0; along < 3; ++along) {
                Range& its = filled[along][slotOf(*i, along)];
                its.bounds.take(i->bounds);
                ++its.count;
            }
        }
        float best = never;
        int border = 0, axis = 0;
        for (int along = 0; along < 3; ++along) {
            if (size[along] <= 0) continue;
            const Range* const slot = filled[along];
            Range side;
            // Adds one more slot to `side` and returns the cost of everything taken so far, so the
            // order of calls matters. Triangles are tested in packets, hence the rounding up: 5
            // cost as much as 8. An empty side costs `never`, which keeps its border from being
            // chosen.
            const auto costWith = [&](const Range& next) {
                side.bounds.take(next.bounds);
                side.count += next.count;
                const int groups = (side.count + 3) / 4;
                return groups == 0 ? never : side.bounds.surface() * static_cast<float>(groups);
            };
            float above[mostSlots];
            // First from the top down: above[at] is the cost of slot `at` and all beyond it. The
            // second sweep comes from the bottom and adds the cost of the slots before `at`.
            for (int at = slots - 1; at > 0; --at) above[at] = costWith(slot[at]);
            side = {};
            for (int at = 1; at < slots; ++at) {
                const float cost = costWith(slot[at - 1]) + above[at];
                if (cost >= best) continue;
                best = cost;
                border = at;
                axis = along;
            }
        }
        // If no border was found, as when all middles coincide, the leaves are simply halved by
        // number: 5 become 2 and 3.
        int count = whole.count / 2;
        if (border > 0) {
            const auto isLeft = [&](const Leaf& leaf) { return slotOf(leaf, axis) < border; };
            // Uses the same slotOf() as the sweep, so that each leaf ends up on the side it was
            // counted for.
            count = static_cast<int>(std::partition(begin, end, isLeft) - begin);
        }
        return {range(whole.first, count), range(whole.first + count, whole.count - count)};
    }

    // Builds the branch for these leaves and everything below it, and returns its index. The run
    // is split up to three times, each time at the part with the largest surface, to fill four
    // lanes.
    int grow(const Range& whole, const Scene& scene) {
        std::array<Range, 4> parts{whole};
        size_t count = 1;
        while (count < parts.size()) {
            auto largest = std::max_element(parts.begin(), parts.begin() + count,
                                            [](const Range& a, const Range& b) {
                                                // Parts that fit into a packet rank below all
                                                // others. If one of them still comes out on top,
                                                // nothing is left to split.
                                                return (a.count > 4 ? a.bounds.surface() : -1) <
                                                       (b.count > 4 ? b.bounds.surface() : -1);
                                            });
            if (largest->count <= 4) break;
            const auto [left, right] = split(*largest);
            *largest = left;
            parts[count++] = right;
        }
        // The branch takes its place before those below it, which makes the first call's branch
        // the root at 0.
        const auto index = static_cast<int>(branches.size());
        branches.push_back(nowhere);
        for (size_t lane = 0; lane < count; ++lane) {
            const Range& part = parts[lane];
            set(branches[static_cast<size_t>(index)].sides[0], static_cast<int>(lane),
                vec(part.bounds.low));
            set(branches[static_cast<size_t>(index)].sides[1], static_cast<int>(lane),
                vec(part.bounds.high));
            // Worked out before it is stored, because grow() adds to `branches` and may move them.
            // For the same reason the branch is looked up by index each time instead of being kept
            // as a reference.
            const int inside = part.count <= 4 ? ~pack(part, scene) : grow(part, scene);
            branches[static_cast<size_t>(index)].inside[lane] = inside;
        }
        return index;
    }

    // Expects at most four leaves. Returns the packet's plain index; the caller takes the
    // complement.
    int pack(const Range& range, const Scene& scene) {
        Packet packet = {};
        for (int lane = 0; lane < range.count; ++lane) {
            const int triangle = leaves[static_cast<size_t>(range.first + lane)].triangle;
            const Triangle& t = scene.triangles_[static_cast<size_t>(triangle)];
            const Vec& corner = t.corners[0].place;
            set(packet.corner, lane, turned(corner));
            set(packet.edge1, lane, turned(t.corners[1].place - corner));
            set(packet.edge2, lane, turned(t.corners[2].place - corner));
            packet.stopsLight[lane] = scene.material(t).stopsLight() ? -1 : 0;
            packet.triangles[lane] = triangle;
        }
        packets.push_back(packet);
        return static_cast<int>(packets.size()) - 1;
    }

    // Calls `meets(packet number, distance so far)`, which returns the new distance, for everything
    // that may be in the way, nearest first.
    template <typename Meets>
    void follow(const Course& course, float distance, Meets meets) const {
        // What is still to be visited, and how far away it is.
        int waiting[128];
        // Each step takes one entry off and puts at most four on, so a level of the tree adds at
        // most three. The 128 places last for 42 levels.
        float far[128];
        waiting[0] = 0;
        far[0] = 0;
        for (int count = 1; count > 0;) {
            const int next = waiting[--count];
            // Checked again here, since a nearer hit may have been found after this entry was put
            // on the stack.
            if (far[count] >= distance) continue;
            if (next < 0) {
                distance = meets(~next, distance);
                continue;
            }
            const Branch& branch = branches[static_cast<size_t>(next)];
            // Only entries of this branch, from `first` up, are sorted among themselves. Those
            // below belong to branches nearer the root and stay where they are.
            const int first = count;
            Four enter;
            // `left &= left - 1` clears the lowest bit, so 1010 in binary visits lanes 1 and 3.
            for (int left = course.through(branch, distance, enter); left; left &= left - 1) {
                const int lane = __builtin_ctz(static_cast<unsigned>(left));
                int at = count++;
                // Keeps the nearest on top.
                for (; at > first && far[at - 1] < enter[lane]; --at) {
                    waiting[at] = waiting[at - 1];
                    far[at] = far[at - 1];
                }
                waiting[at] = branch.inside[lane];
                far[at] = enter[lane];
            }
        }
    }

    // Counts the places that a ray from `from` reaches without hitting anything that stops light.
    // All rays visit each branch together, which is faster when they run side by side.
    template <size_t number>
    int countOpen(const Vec& from, const std::array<Vec, number>& places, int& blocker) const {
        // The ways below aren't shortened to length 1, so 1 is the place itself. Stopping just
        // before it keeps the surface on which the place lies from blocking its own light.
        constexpr float end = 0.999f;  // as a share of each ray's length
        const Vec start = turned(from);
        const FourVec starts = four(start);
        std::array<Vec, number> ways;
        std::array<FourVec, number> along;
        for (size_t ray = 0; ray < number; ++ray) {
            ways[ray] = turned(places[ray] - from);
            along[ray] = four(ways[ray]);
        }
        std::array<bool, number> isStopped{};
        int open = number;
        const auto meet = [&](size_t ray, int inside) {
            if (isStopped[ray]) return;
            const Packet& packet = packets[static_cast<size_t>(inside)];
            Four b, c;
            const Four t = reach(packet, starts, along[ray], end, b, c);
            // Triangles that let light through are met too, but masked out here.
            if (bitsOf((t < four(never)) & packet.stopsLight) == 0) return;
            isStopped[ray] = true;
            --open;
            blocker = inside;
        };
        // Tries the packet that stopped light last time before walking the tree. `blocker` is
        // cleared first, so it remains -1 unless something blocks this time. It is a packet number
        // and means nothing after another prepare().
        if (const int last = std::exchange(blocker, -1); last >= 0) {
            for (size_t ray = 0; ray < number; ++ray) meet(ray, last);
            if (open == 0) return 0;
        }
        std::array<Course, number> courses;
        std::ranges::transform(ways, courses.begin(), [&](const Vec& way) {
            return Course({start, way});
        });
        int waiting[128];
        waiting[0] = 0;
        // Any hit will do, so boxes aren't sorted by distance, and the walk ends as soon as no ray
        // is open.
        for (int count = 1; count > 0 && open > 0;) {
            const Branch& branch = branches[static_cast<size_t>(waiting[--count])];
            std::array<int, number> boxes;  // that each ray passes through, one bit per box
            int all = 0;
            for (size_t ray = 0; ray < number; ++ray) {
                Four enter;
                boxes[ray] = courses[ray].through(branch, end, enter);
                // The branch's boxes that at least one ray passes through. Each is visited once
                // for all rays, and the bits in `boxes` then tell which rays to test.
                all |= boxes[ray];
            }
            for (; all; all &= all - 1) {
                const int lane = __builtin_ctz(static_cast<unsigned>(all)),
                          inside = branch.inside[lane];
                if (inside >= 0) {
                    waiting[count++] = inside;
                    continue;
                }
                for (size_t ray = 0; ray < number; ++ray) {
                    if (boxes[ray] >> lane & 1) meet(ray, ~inside);
                }
            }
        }
        return open;
    }

    // Distances to the packet's triangles; `never` where the ray misses.
    static Four reach(const Packet& packet, const FourVec& from, const FourVec& way, float distance,
                      Four& b, Four& c) {
        // The Möller–Trumbore test on four triangles at once. `b` and `c` become the weights of
        // the second and third corners, and t counts in lengths of `way`. They are filled in for
        // missed lanes as well, so callers must look at the distance first. Both faces of a
        // triangle can be hit.
        const FourVec p = cross(way, packet.edge2);
        const Four size = dot(packet.edge1, p);
        // True for triangles without area, for unused lanes and for rays parallel to the surface.
        // These divide by 1 and are dropped from the mask below.
        const Mask isFlat = size == four(0);
        const Four inverse = four(1) / (isFlat ? four(1) : size);
        const FourVec offset = from - packet.corner;
        b = dot(offset, p) * inverse;
        const FourVec q = cross(offset, packet.edge1);
        c = dot(way, q) * inverse;
        const Four t = dot(packet.edge2, q) * inverse;
        constexpr float edge = -1e-5f;  // so that no ray slips between two triangles
        // The lower limit for t keeps a ray from hitting the surface it has just left.
        const Mask isMet = (b >= four(edge)) & (c >= four(edge)) & (b + c <= four(1 - edge)) &
                           (t > four(1e-4f)) & (t < four(distance)) & ~isFlat;
        return isMet ? t : four(never);
    }
};

// The boxes around packets that a beam can meet, taken out of the tree and regrouped by four. No
// lane leads to another branch, so meet() can go through them as a list.
struct Scene::Sector {
    explicit Sector(const std::pmr::polymorphic_allocator<>& room) : branches(room) {}
    // Nearest first, each with the distance of its nearest box.
    std::pmr::vector<std::pair<float, Branch>> branches;
};

// These are defined here, where Tree is complete, because its unique_ptr needs that to delete it.
Scene::Scene() = default;
Scene::~Scene() = default;
Scene::Scene(Scene&&) noexcept = default;

int Scene::addMaterial(const Material& material) {
    materials_.push_back(material);
    return static_cast<int>(materials_.size()) - 1;
}

int Scene::numberAt(const Vec& at, const std::string& name) const {
    const Vec place = toPlace(at);
    // Cells of 5 cm. The offset moves their borders away from round measures, where things tend to
    // stand: both 1.0 and 0.9999 give about 20.27 and so cell 20, where a bare 0.9999 would fall
    // into 19.
    const auto cell = [](float metres) { return roundDown((metres + 0.0137f) * 20); };
    // A plain sum, so names made of the same letters in another order get the same number at the
    // same place.
    const auto letters = std::accumulate(name.begin(), name.end(), 0);
    return roundDown(noiseAt(cell(place.x), cell(place.z), cell(place.y) * 4096 + letters) * 1e9f);
}

void Scene::addFrom(const Scene& other, size_t from, size_t to,
                    const std::function<Vec(const Vec&)>& moved) {
    std::map<int, int> materials;
    // Where `moved` puts the origin is its shift. Subtracting it from a moved normal leaves just
    // the turn: with a shift of (2, 0, 0), a normal (0, 1, 0) becomes (2, 1, 0) and then (0, 1, 0)
    // again. Normals keep their length only if `moved` doesn't scale.
    const Vec origin = moved({});
    for (size_t i = from; i < to; ++i) {
        Triangle triangle = other.triangles_[i];
        // Copies each material once, at the first triangle that uses it, and maps its old number
        // to the new one.
        const auto [known, isNew] = materials.try_emplace(triangle.material);
        if (isNew) known->second = addMaterial(other.material(triangle));
        triangle.material = known->second;
        for (Corner& corner : triangle.corners) {
            corner.place = moved(corner.place);
            corner.normal = moved(corner.normal) - origin;
        }
        // The new material number must be set by now, because add() looks it up to leave out
        // blood. In a censored scene fewer triangles may arrive than were asked for.
        add(triangle);
    }
}

std::vector<Vec> Scene::corners(size_t from, size_t to) const {
    std::vector<Vec> result;
    for (size_t i = from; i < to; ++i) {
        for (const Corner& corner : triangles_[i].corners) result.push_back(corner.place);
    }
    return result;
}

void Scene::moveAgainst(size_t from, const Vec& way, const Vec& place) {
    float farthest = -never;
    for (size_t i = from; i < triangles_.size(); ++i) {
        for (const Corner& corner : triangles_[i].corners)
            farthest = std::max(farthest, dot(corner.place, way));
    }
    // Expects `way` to have length 1. If the farthest corner is at 2.2 along it and the surface at
    // 3, everything moves by 0.8; if it is already beyond, the shift goes backward.
    const Vec shift = way * (dot(place, way) - farthest);
    for (size_t i = from; i < triangles_.size(); ++i) {
        for (Corner& corner : triangles_[i].corners) corner.place += shift;
    }
}

void Scene::addWear(int number) {
    for (Material& m : materials_) {
        // Patterns that come from an image keep their look, as does whatever lets light through.
        m.isWorn = !m.image && m.stopsLight() &&
                   (m.isMetal || m.pattern == Pattern::plain || m.pattern == Pattern::rust ||
                    m.pattern == Pattern::leather);
        if (!m.isMetal) continue;
        // Light that bounces between scratches takes on more of the metal's color.
        const Vec deep = m.color * m.color / std::max({m.color.x, m.color.y, m.color.z});
        // The strongest channel stays and the others sink before all are brightened: (0.8, 0.4,
        // 0.2) mixes with (0.8, 0.2, 0.05) to (0.8, 0.3, 0.125) and ends as about (1, 0.375,
        // 0.156). Calling this twice would do it twice.
        m.color = mix(m.color, deep, 0.5f) * 1.25f;
        m.shine = 0.95f;
    }
    // Projected from the front over all parts at once, so that there are no seams.
    for (Triangle& triangle : triangles_) {
        if (!material(triangle).isWorn) continue;
        const float finer = material(triangle).pattern == Pattern::rust ? 3 : 1;
        for (Corner& corner : triangle.corners) {
            // The remainder keeps the offset small, so that the coordinates don't lose their fine
            // digits.
            corner.u = finer * corner.place.x + static_cast<float>(number % 47);
            corner.v = finer * corner.place.y;
            corner.wear = std::max(corner.wear, 0.35f);
        }
    }
}

uint64_t Scene::fingerprint() const {
    // Several sums side by side are faster than one.
    std::array<uint64_t, 8> sums;
    sums.fill(14695981039346656037ull);
    auto takeWord = [](uint64_t& sum, const char* bytes, size_t size) {
        uint64_t word = 0;
        // Copying avoids reading at an unaligned address. A last piece shorter than 8 bytes is
        // filled up with zeros.
        std::memcpy(&word, bytes, size);
        sum = (sum ^ word) * 1099511628211ull;
        // Multiplying carries changes only toward higher bits; this brings them back down.
        sum ^= sum >> 29;
    };
    auto take = [&](const void* data, size_t size) {
        const auto* bytes = static_cast<const char*>(data);
        size_t i = 0;
        for (; i + 8 <= size; i += 8) takeWord(sums[i / 8 % sums.size()], bytes + i, 8);
        if (i < size) takeWord(sums[0], bytes + i, size - i);
    };
    auto takeAll = [&](const auto&... values) { (take(&values, sizeof values), ...); };
    auto takeImage = [&](const std::shared_ptr<const Picture>& image) {
        if (image) take(image->pixels.data(), image->pixels.size());
    };
    // Gaps would hold arbitrary bytes, and equal scenes could get different fingerprints.
    static_assert(sizeof(Triangle) == 29 * 4 && sizeof(Light) == 12 * 4 && sizeof(Gleam) == 13 * 4,
                  "no gaps between numbers");
    take(triangles_.data(), triangles_.size() * sizeof(Triangle));
    take(lights.data(), lights.size() * sizeof(Light));
    take(gleams.data(), gleams.size() * sizeof(Gleam));
    takeAll(eye, ambient, haze, tone, adapting);
    for (const Material& m : materials_) {
        // Field by field, because the images are held by pointers, which differ between equal
        // scenes. Their pixels are taken instead.
        takeAll(m.color, m.pattern, m.scale, m.shine, m.glow, m.clear, m.isMetal, m.isSheer,
                m.isBlood, m.isWorn, m.lower, m.border);
        takeImage(m.image);
        takeImage(m.ornament);
        takeImage(m.relief);
    }
    // Multiplying at each step makes the order of the sums count.
    return std::accumulate(sums.begin(), sums.end(), uint64_t{0},
                           [](uint64_t all, uint64_t sum) { return all * 31 + sum; });
}

void Scene::prepare() {
    tree_ = std::make_unique<Tree>();
    tree_->turnTo(triangles_);
    tree_->leaves.reserve(triangles_.size());
    for (const Triangle& t : triangles_) {
        Bounds box;
        for (const Corner& corner : t.corners) {
            const Vec at = tree_->turned(corner.place);
            const Four place{at.x, at.y, at.z, 0};
            box.take({place, place});
        }
        // Boxes are a little too large, so that rounding in them never decides whether a ray hits
        // an edge.
        constexpr Four rim{1e-4f, 1e-4f, 1e-4f, 0};
        box.low -= rim;
        box.high += rim;
        // Leaves are added in the order of the triangles, so a leaf's position at this moment is
        // its triangle's number. Splitting moves the leaves later, and the number goes with them.
        tree_->leaves.push_back(
            {box, (box.low + box.high) * 0.5f, static_cast<int>(tree_->leaves.size())});
    }
    if (!triangles_.empty())
        tree_->grow(tree_->range(0, static_cast<int>(triangles_.size())), *this);
    // Many scenes are kept for a while, and what was needed to build them is nearly half of their
    // memory.
    tree_->leaves.clear();
    const auto tighten = [](auto&... parts) { (parts.shrink_to_fit(), ...); };
    // This may move the triangles, so a Hit from before prepare() must not be used any more.
    tighten(tree_->leaves, tree_->branches, tree_->packets, triangles_);
}

const Scene::Sector* Scene::sector(const Vec& from, const std::array<Vec, 4>& ways,
                                   std::pmr::memory_resource& memory) const {
    std::pmr::polymorphic_allocator<> allocator(&memory);
    // Nobody deletes the sector. It and its vector take all their space from `memory` and vanish
    // with it.
    auto* sector = allocator.new_object<Sector>(allocator);
    if (tree_->branches.empty()) return sector;
    std::array<Vec, 4> turned;
    std::ranges::transform(ways, turned.begin(),
                           [&](const Vec& way) { return tree_->turned(way); });
    const Beam beam(tree_->turned(from), turned);
    struct Box {
        float distance;
        const Branch* branch;
        int lane;
    };
    // Working space on the stack, so that usual sectors need no allocation for it; larger ones
    // continue on the heap.
    std::array<std::byte, 16384> room;
    std::pmr::monotonic_buffer_resource nearby(room.data(), room.size());
    std::pmr::vector<Box> boxes(&nearby);
    // One entry of 0, the root.
    std::pmr::vector<int> waiting(1, 0, &nearby);
    while (!waiting.empty()) {
        const Branch& branch = tree_->branches[static_cast<size_t>(waiting.back())];
        waiting.pop_back();
        Four enter;
        for (int left = beam.through(branch, never, enter); left; left &= left - 1) {
            const int lane = __builtin_ctz(static_cast<unsigned>(left));
            if (branch.inside[lane] < 0)
                boxes.push_back({enter[lane], &branch, lane});
            else
                waiting.push_back(branch.inside[lane]);
        }
    }
    // Sorting before grouping makes the first box of each four the nearest. Its distance then
    // holds as a lower limit for that branch and all after it.
    std::ranges::sort(boxes, {}, &Box::distance);
    // Rounded up: 9 boxes take 3 branches.
    sector->branches.reserve((boxes.size() + 3) / 4);
    for (size_t i = 0; i < boxes.size(); ++i) {
        const int lane = static_cast<int>(i % 4);
        if (lane == 0) sector->branches.push_back({boxes[i].distance, nowhere});
        sector->branches.back().second.take(lane, *boxes[i].branch, boxes[i].lane);
    }
    return sector;
}

// `hit` is input as well: its distance limits the search, and a triangle already in it is replaced
// only by one that wins against it.
bool Scene::meet(const Ray& given, Hit& hit, const Sector* sector) const {
    if (tree_->branches.empty()) return false;
    const Ray ray{tree_->turned(given.from), tree_->turned(given.way)};
    const FourVec from = four(ray.from), way = four(ray.way);
    // Where two faces lie in one plane, the one built first is seen. Otherwise a chest's edge could
    // change because something else in the room was moved.
    constexpr float onePlane = 4e-6f;
    const auto meets = [&](int number, float distance) {
        const Packet& packet = tree_->packets[static_cast<size_t>(number)];
        Four b, c;
        const Four t = Tree::reach(packet, from, way, distance, b, c);
        for (int left = bitsOf(t < four(distance)); left; left &= left - 1) {
            const int lane = __builtin_ctz(static_cast<unsigned>(left));
            const Triangle* triangle = &triangles_[static_cast<size_t>(packet.triangles[lane])];
            // All triangles lie in one vector, so comparing addresses compares the order in which
            // they were built.
            const bool isLater = hit.triangle && triangle > hit.triangle;
            // At 5 m the margin is 0.02 mm: a triangle built earlier wins up to 5.00002, a later
            // one only below 4.99998. The result doesn't depend on the order in which the tree
            // offers them.
            if (t[lane] >= hit.distance * (isLater ? 1 - onePlane : 1 + onePlane)) continue;
            hit = {t[lane], triangle, b[lane], c[lane]};
        }
        // Slightly more than the hit's distance, so that boxes with a triangle in the same plane
        // are still visited.
        return hit.triangle ? hit.distance * (1 + onePlane) : distance;
    };
    const Course course(ray);
    if (!sector) {
        tree_->follow(course, hit.distance, meets);
        return hit.triangle != nullptr;
    }
    float distance = hit.distance;
    for (const auto& [nearest, branch] : sector->branches) {
        // Branches are sorted by distance, so none of the following can hold anything nearer.
        if (nearest >= distance) break;
        Four enter;
        for (int left = course.through(branch, distance, enter); left; left &= left - 1) {
            const int lane = __builtin_ctz(static_cast<unsigned>(left));
            // `distance` may have shrunk since the boxes were tested, so each is compared once
            // more.
            if (enter[lane] < distance) distance = meets(~branch.inside[lane], distance);
        }
    }
    return hit.triangle != nullptr;
}

bool Scene::isBlocked(const Vec& from, const Vec& to, int& blocker) const {
    return !tree_->branches.empty() && tree_->countOpen<1>(from, {to}, blocker) == 0;
}

int Scene::countOpen(const Vec& from, const std::array<Vec, 4>& places, int& blocker) const {
    // With nothing in the scene, all four places are open.
    return tree_->branches.empty() ? 4 : tree_->countOpen(from, places, blocker);
}

}  // namespace scenery
