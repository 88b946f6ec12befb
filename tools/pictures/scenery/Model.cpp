/*
 * Turns simple shapes into triangles and adds them to the scene that a model refers to. A shape
 * works out its corners in the model's own coordinates, registers its material and a new thing,
 * and passes the corners through quad and triangle, which move them into the scene. Curved shapes
 * end in sheet, which samples a function of u and v, or in lathe, which spins an outline. Both
 * take their fineness from pixelAt, so that a mesh gets coarser with its distance from the eye.
 * Parts are models with a foot and axes of their own that draw into the same scene.
 */
#include "Model.h"

#include <cctype>

namespace scenery {

namespace {

// Rolls about the depth axis first, then tips about the sideways axis, then turns about the
// upright one; another order gives another pose. With degrees {90, 0, 0}, {0, 0, 1} becomes {1, 0,
// 0} and {1, 0, 0} becomes {0, 0, -1}.
void turn(Vec& axis, const Vec& degrees) {
    const Vec angle = degrees * (pi / 180);
    float c = cosine(angle.z), s = sine(angle.z);
    axis = {axis.x * c - axis.y * s, axis.x * s + axis.y * c, axis.z};
    c = cosine(angle.y), s = sine(angle.y);
    axis = {axis.x, axis.y * c - axis.z * s, axis.y * s + axis.z * c};
    c = cosine(angle.x), s = sine(angle.x);
    axis = {axis.x * c + axis.z * s, axis.y, -axis.x * s + axis.z * c};
}

// How many sides a round thing needs for its edge to show no corners, by its radius in pixels.
int sidesFor(float radius) { return std::clamp(roundDown(5 * std::sqrt(radius)), 7, 72); }

// Gives a reference, so that box can write to an axis it knows by number: 0 is x, 1 is y and
// anything else z.
float& component(Vec& v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }

bool hasGrain(const Material& material) {
    return material.pattern == Pattern::wood || material.pattern == Pattern::leaf;
}

// Divides a flat outline into triangles, by cutting off its ears.
std::vector<std::array<int, 3>> cut(const std::vector<Flat>& outline) {
    // Indices of the corners not yet cut off, in their order around the outline. Each round adds
    // one triangle and removes one corner, so n corners give n - 2 triangles, and fewer than three
    // give none.
    std::vector<int> left(outline.size());
    for (size_t i = 0; i < left.size(); ++i) left[i] = static_cast<int>(i);
    auto at = [&](int i) { return outline[static_cast<size_t>(i)]; };
    // Twice the signed area of the triangle, positive if a, b, c run counter-clockwise. The
    // outline has to run that way too, or its convex corners would be taken for notches; plate
    // sees to that.
    auto side = [](Flat a, Flat b, Flat c) {
        return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
    };
    std::vector<std::array<int, 3>> result;
    while (left.size() > 2) {
        size_t ear = 0;
        for (; ear < left.size(); ++ear) {
            const int a = left[(ear + left.size() - 1) % left.size()], b = left[ear],
                      c = left[(ear + 1) % left.size()];
            // The outline bends inward or runs straight on here, so a triangle would lie outside
            // it or have no area.
            if (side(at(a), at(b), at(c)) <= 0) continue;
            const bool isFree = std::none_of(left.begin(), left.end(), [&](int p) {
                // Points on the triangle's border count as inside. The three corners themselves
                // are left out by index, since they lie on it.
                return p != a && p != b && p != c && side(at(a), at(b), at(p)) >= 0 &&
                       side(at(b), at(c), at(p)) >= 0 && side(at(c), at(a), at(p)) >= 0;
            });
            if (isFree) break;
        }
        // Without a break the loop ends at left.size(), which this turns into 0, so that a corner
        // is removed in each round and the outer loop ends.
        ear %= left.size();  // if the outline crosses itself, any will do
        result.push_back({left[(ear + left.size() - 1) % left.size()], left[ear],
                          left[(ear + 1) % left.size()]});
        left.erase(left.begin() + static_cast<std::ptrdiff_t>(ear));
    }
    return result;
}

}  // namespace

bool says(const std::string& state, const std::string& words) {
    // A place past the end counts as outside a word. The cast is needed because isalnum is
    // undefined for negative char values.
    auto isInWord = [&](size_t at) {
        return at < state.size() && std::isalnum(static_cast<unsigned char>(state[at]));
    };
    // A hit inside a longer word doesn't end the search: in "button on", "on" is first found at 4,
    // after a t, and rejected, then at 7 and accepted.
    for (size_t at = state.find(words); at != std::string::npos; at = state.find(words, at + 1)) {
        if ((at == 0 || !isInWord(at - 1)) && !isInWord(at + words.size())) return true;
    }
    return false;
}

// Tests a grid of 5 by 5 points on the floor of its space against a wedge that opens from the eye
// along z. One point inside is enough. Height matters only through the margin.
bool Model::isInPicture() const {
    constexpr int steps = 4;
    const float margin = 0.5f + 0.7f * height;  // cloth reaches out from what it lies on
    const auto part = [](int i) { return static_cast<float>(i) / steps; };
    for (int x = 0; x <= steps; ++x) {
        for (int z = 0; z <= steps; ++z) {
            // The grid runs from -width / 2 to width / 2 and from the front to the full depth. A
            // point at z = 5 of a thing 1 m high passes if its x is within 0.72 * 5 + 1.2 = 4.8 m
            // of the middle.
            const Vec at = toScene({(part(x) - 0.5f) * width, 0, part(z) * depth});
            if (std::abs(at.x) < 0.72f * at.z + margin) return true;
        }
    }
    return false;
}

float Model::pixelAt(const Vec& from, const Vec& to, float around) const {
    // Both ends are taken to the scene, then measured from the eye, so that the length of a place
    // below is its distance from the eye.
    const Vec eye{0, scene.eye.height, 0}, start = toScene(from) - eye,
                                           way = toScene(to) - eye - start;
    // Where on the line the eye is nearest, as a fraction of its length. The lower bound on the
    // divisor covers a line whose ends are the same point.
    const float square = dot(way, way), nearest = -dot(start, way) / std::max(square, 1e-9f);
    float seen = 1e9f, any = 1e9f;
    // The nearest point may lie outside the picture while another stretch is in view, so five
    // evenly spaced points are tried as well.
    for (const float t : {std::clamp(nearest, 0.0f, 1.0f), 0.0f, 0.25f, 0.5f, 0.75f, 1.0f}) {
        const Vec place = start + way * t;
        // Distance to the near side of the thing. It is kept at 0.1 m or more, since the eye may
        // be closer than `around`, which would give zero or less.
        const float pixel = std::max(0.1f, length(place) - around) / Eye::focus;
        any = std::min(any, pixel);
        if (std::abs(place.x) < 0.72f * place.z + 1.3f * around + 0.2f)
            seen = std::min(seen, pixel);
        // The line is a single point, so the other fractions would give the same place.
        if (square == 0) break;
    }
    // If no point was in view, `seen` is still huge and four times the nearest pixel counts. The
    // same limit holds when the part in view is far behind the nearest: at distances of 6 m seen
    // and 1 m unseen, the result is that for 4 m.
    return std::min(seen, 4 * any);
}

// Moves copies of the corners to the scene, so that callers may use theirs again. Places get the
// foot added, but normals are only rotated.
void Model::triangle(const Corner& a, const Corner& b, const Corner& c, int material,
                     int thing) const {
    Triangle result{{a, b, c}, material, thing};
    for (Corner& corner : result.corners) {
        corner.place = toScene(corner.place);
        corner.normal = wayToScene(corner.normal);
    }
    scene.add(result);
}

// The corners must follow one another around the edge, because the quad is split along the line
// from a to c.
void Model::quad(const Corner& a, const Corner& b, const Corner& c, const Corner& d, int material,
                 int thing) const {
    triangle(a, b, c, material, thing);
    triangle(a, c, d, material, thing);
}

// Draws six faces, each pulled in by the bevel, then twelve narrow strips and eight small
// triangles that close the gaps between them. Without a bevel the faces meet in sharp edges.
void Model::box(float x, float y, float z, float w, float h, float d,
                const Material& material) const {
    const int surface = scene.addMaterial(material),
              thing = scene.newThing(toScene({x, y + h / 2, z + d / 2}));
    const Vec half{w / 2, h / 2, d / 2}, middle{x, y + h / 2, z + d / 2};
    // The rounding is 11 percent of the smallest side, 9 mm at most, and none below 4 mm: a board
    // 5 cm thick gets 5.5 mm. It is dropped where it would be narrower than 0.3 pixels, which
    // saves the strips and corner triangles.
    const float smallest = std::min({w, h, d}),
                rounding = smallest < 0.004f ? 0 : std::min(0.009f, 0.11f * smallest),
                bevel = rounding < 0.3f * pixelAt(middle, middle, length(half)) ? 0 : rounding;
    // A corner of the face that looks along `axis`. On the other two axes it stops short of the
    // edge, which is beveled.
    auto corner = [&](int axis, const Vec& signs, float wear) {
        Vec inner = half - Vec{bevel, bevel, bevel};
        // Along its own axis the face keeps its full distance from the middle; only the other two
        // axes are shortened.
        component(inner, axis) = half[axis];
        const Vec at = signs * inner;
        Vec normal;
        component(normal, axis) = signs[axis];
        // Wide pieces of wood are glued from boards that lie evenly about the middle.
        const Vec on = hasGrain(material) ? at : at + middle;
        // Without grain, u and v are places in the model, so that the pattern runs on from one box
        // to its neighbor.
        float u = axis == 0 ? on.z : on.x, v = axis == 1 ? on.z : on.y;
        const float wide = axis == 0 ? half.z : half.x, tall = axis == 1 ? half.z : half.y;
        // Makes v follow the longer side of the face. On a table top 1.2 m wide and 0.6 m deep, u
        // and v change places, so v runs along x.
        if (hasGrain(material) && wide > tall) std::swap(u, v);
        return Corner{middle + at, normal, u, v, wear};
    };
    for (int axis = 0; axis < 3; ++axis) {
        const int next = (axis + 1) % 3, last = (axis + 2) % 3;
        for (float sign : {-1.0f, 1.0f}) {
            // Puts `a` and `b` on the two axes that follow `axis`, in cyclic order, whichever face
            // is being drawn.
            auto signs = [&](float a, float b) {
                Vec result;
                component(result, axis) = sign;
                component(result, next) = a;
                component(result, last) = b;
                return result;
            };
            if (material.pattern == Pattern::chipped) {
                // Its wear begins a hand's width from the edge and is greatest at the corners.
                constexpr float rim = 0.07f, wearAt[] = {0, 0.5f, 0.78f};
                // Where the rim begins, as a fraction of the half side: with half a side of 0.35 m
                // it is 1 - 0.07 / 0.35 = 0.8. On sides too short for two rims it becomes 0, and
                // the inner lines meet in the middle.
                const auto inward = [&](int along) {
                    return 1 - std::min(1.0f, rim / half[along]);
                };
                const std::array across{-1.0f, -inward(next), inward(next), 1.0f},
                    upward{-1.0f, -inward(last), inward(last), 1.0f};
                const auto at = [&](size_t i, size_t j) {
                    // Index 0 and 3 are the outer lines, so the sum counts on how many of the two
                    // axes the point lies at the edge: none, one, or both at a corner.
                    return corner(axis, signs(across[i], upward[j]),
                                  wearAt[(i % 3 == 0) + (j % 3 == 0)]);
                };
                for (size_t i = 0; i < 3; ++i)
                    for (size_t j = 0; j < 3; ++j)
                        quad(at(i, j), at(i + 1, j), at(i + 1, j + 1), at(i, j + 1), surface,
                             thing);
            } else {
                quad(corner(axis, signs(-1, -1), 0), corner(axis, signs(1, -1), 0),
                     corner(axis, signs(1, 1), 0), corner(axis, signs(-1, 1), 0), surface, thing);
            }
            if (bevel == 0) continue;
            // The beveled edges between this face and the next.
            for (float other : {-1.0f, 1.0f}) {
                // Two corners belong to this face and two to the next, each with its own face's
                // normal, so the shading passes smoothly from one to the other. Pairing a face
                // only with the next axis draws each of the twelve edges once.
                quad(corner(axis, signs(other, -1), 1), corner(axis, signs(other, 1), 1),
                     corner(next, signs(other, 1), 1), corner(next, signs(other, -1), 1), surface,
                     thing);
                // The corners are drawn from the first axis alone: two signs, two others and two
                // thirds make eight, each once.
                if (axis != 0) continue;
                for (float third : {-1.0f, 1.0f}) {
                    const Vec at = signs(other, third);
                    triangle(corner(0, at, 1), corner(1, at, 1), corner(2, at, 1), surface, thing);
                }
            }
        }
    }
}

void Model::turned(Vec middle, Vec size, Vec degrees, const Material& material) const {
    // The part's foot is put at the middle of the box, because a part rotates about its foot. The
    // box is then shifted back by half its height and depth.
    const Model inner = part(middle.x, middle.y, middle.z, size.x, size.y, size.z, "", degrees);
    inner.box(0, -size.y / 2, -size.z / 2, size.x, size.y, size.z, material);
}

void Model::ball(float x, float y, float z, float w, float h, float d,
                 const Material& material) const {
    // Half the longest side decides the number of sides, so that a flattened ball stays round
    // along its widest outline.
    const float radius = std::max({w, h, d}) / 2;
    const int sides = sidesFor(radius / pixelAt({x, y, z}, {x, y, z}, radius));
    sheet(
        sides, sides / 2,
        [=](float u, float v) {
            // u runs around the upright axis and v from the lower pole to the upper, that is from
            // -90 to 90 degrees. At both poles `wide` shrinks to zero and the row becomes a point,
            // which sheet handles.
            const float around = u * 2 * pi, fall = (v - 0.5f) * pi, wide = cosine(fall);
            return Vec{x + w / 2 * wide * cosine(around), y + h / 2 * sine(fall),
                       z + d / 2 * wide * sine(around)};
        },
        material);
}

void Model::post(float x, float y, float z, float radius, float h, const Material& material,
                 float taper) const {
    rod({x, y, z}, {x, y + h, z}, radius, material, taper);
}

// Builds a lathe in a copy of this model whose up axis follows the rod. Its outline begins and
// ends on the axis, which closes both ends.
void Model::rod(const Vec& from, const Vec& to, float radius, const Material& material,
                float taper) const {
    const Vec along = to - from;
    const float high = length(along), bevel = std::min({radius * 0.15f, high * 0.2f, 0.006f});
    const Vec upward = along / std::max(high, 1e-9f);
    // The cross product with a nearly parallel axis would almost vanish, so a nearly upright rod
    // takes x as its helper instead of y.
    const Vec helper = std::abs(upward.y) > 0.9f ? Vec{1, 0, 0} : Vec{0, 1, 0};
    Model inner = *this;
    inner.foot = toScene(from);
    inner.up = wayToScene(upward);
    inner.right = wayToScene(normalized(cross(upward, helper)));
    // Needs the two lines before it. In this order the product keeps the handedness of the default
    // axes, where right cross up is away.
    inner.away = cross(inner.right, inner.up);
    const float end = radius * taper;
    inner.lathe({},
                {{0, 0},
                 {radius - bevel, 0},
                 {radius, bevel},
                 {end, high - bevel},
                 {std::max(0.0f, end - bevel), high},
                 {0, high}},
                material, sidesFor(radius / pixelAt(from, to, radius)));
}

void Model::tube(const std::vector<Vec>& points, float radius, const Material& material,
                 float taper) const {
    const auto count = static_cast<int>(points.size());
    // Beyond the ends the first or last point is repeated, so that the outer spans also have a
    // neighbor on each side.
    auto at = [&](int i) { return points[static_cast<size_t>(std::clamp(i, 0, count - 1))]; };
    // A smooth curve through the points.
    auto middle = [&](float t) {
        const float place = t * static_cast<float>(count - 1);
        // The limit puts t = 1 at the end of the last span instead of in one that doesn't exist.
        // With five points, t = 0.6 gives 2.4: span 2 and s = 0.4. At least two points are needed.
        const int i = std::min(roundDown(place), count - 2);
        const float s = place - static_cast<float>(i);
        const Vec a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        // A Catmull-Rom spline: it is b at s = 0 and c at s = 1, and its direction at each depends
        // on the points on either side, so that spans join without a kink.
        return b + (c - a + (a * 2 - b * 5 + c * 4 - d + ((b - c) * 3 + d - a) * s) * s) * (s / 2);
    };
    // A single side direction for the whole tube keeps it from twisting.
    Vec endToEnd = at(count - 1) - at(0);
    const Vec bend = at(count / 2) - at(0);
    if (length(endToEnd) < 1e-6f) endToEnd = at(count / 4) - at(0);  // it ends where it began
    Vec side = cross(endToEnd, bend);
    // The points lie in a straight line, so they define no plane, and a direction square to the
    // tube is chosen instead.
    if (length(side) < 1e-6f)
        side = cross(normalized(endToEnd),
                     std::abs(normalized(endToEnd).y) > 0.9f ? Vec{1, 0, 0} : Vec{0, 1, 0});
    side = normalized(side);
    float all = 0;
    for (int i = 1; i < count; ++i) all += length(at(i) - at(i - 1));
    // Two more rows at each end round it off.
    const int rows = (count - 1) * 6 + 4;
    // `cap` is the share of v that the two rounding rows take, `round` the share of the tube they
    // cover. Three points give 16 rows and a cap of 0.125; a radius of 1 cm on 50 cm gives 0.02.
    const float cap = 2 / static_cast<float>(rows), round = std::min(0.3f, radius / all);
    sheet(
        sidesFor(radius / pixelAt(at(0), at(count - 1), radius)), rows,
        [&](float u, float v) {
            // Within the cap, t follows 1 - cosine while the radius follows the sine, which makes
            // about half a ball. Halfway through it, `turn` is 45 degrees and the radius 0.71 of
            // the full one. The far end mirrors the near one.
            const float toEnd = std::min(v, 1 - v), turn = std::min(1.0f, toEnd / cap) * pi / 2,
                        inward = toEnd < cap ? round * (1 - cosine(turn))
                                             : mix(round, 0.5f, (toEnd - cap) / (0.5f - cap)),
                        t = v < 0.5f ? inward : 1 - inward;
            const Vec ahead =
                normalized(middle(std::min(1.0f, t + 0.01f)) - middle(std::max(0.0f, t - 0.01f)));
            // Takes out of the common side direction what points along the curve, so that the
            // cross section stands square to it.
            const Vec across = normalized(side - ahead * dot(side, ahead)),
                      other = cross(ahead, across);
            return middle(t) + (across * cosine(u * 2 * pi) + other * sine(u * 2 * pi)) *
                                   (radius * mix(1, taper, t) * sine(turn));
        },
        material);
}

void Model::ring(const Vec& middle, const Vec& axis, float radius, float thickness,
                 const Material& material) const {
    // Two directions square to the axis span the circle. `radius` reaches to the middle of the
    // round bar and `thickness` is the bar's own radius, so the ring extends to their sum.
    const Vec upward = normalized(axis),
              side = normalized(
                  cross(upward, std::abs(upward.y) > 0.9f ? Vec{1, 0, 0} : Vec{0, 1, 0}));
    const Vec other = cross(upward, side);
    const float pixel = pixelAt(middle, middle, radius);
    sheet(
        sidesFor(radius / pixel) + 8, sidesFor(thickness / pixel),
        [=](float u, float v) {
            const Vec out = side * cosine(u * 2 * pi) + other * sine(u * 2 * pi);
            return middle + out * (radius + thickness * cosine(v * 2 * pi)) +
                   upward * (thickness * sine(v * 2 * pi));
        },
        material);
}

// Spins each piece of the outline around the upright axis, with extra steps where the piece
// curves. The outline must not be empty. `sides` of 0 means that the number follows from the size
// in pixels.
void Model::lathe(const Vec& at, const std::vector<Flat>& outline, const Material& material,
                  int sides) const {
    const int surface = scene.addMaterial(material), thing = scene.newThing(toScene(at));
    float widest = 0;
    for (const Flat& point : outline) widest = std::max(widest, point.x);
    const float pixel = pixelAt(at, at + Vec{0, outline.back().y, 0}, widest);
    if (sides == 0) sides = sidesFor(widest / pixel);
    // Blunt corners are rounded, sharp ones stay. Where the outline meets the axis, it continues as
    // its own mirror image.
    struct Bend {
        // `way` is the direction in which the curve passes the point, as long as the piece, and
        // `shaded` the unit direction from which the normal is made.
        Vec way, shaded;
    };
    const auto through = [](const Vec& own, const Vec& next) -> Bend {
        const Vec a = normalized(own), b = normalized(next);
        // Bends of more than about 57 degrees stay sharp: a right angle gives 0 and keeps the
        // piece's own direction, while 45 degrees gives 0.71 and is rounded.
        if (dot(a, b) < 0.55f) return {own, a};
        return {normalized(own + next) * length(own), normalized(a + b)};
    };
    const auto between = [](const Flat& from, const Flat& to) {
        return Vec{to.x - from.x, to.y - from.y, 0};
    };
    float along = 0;
    for (size_t piece = 0; piece + 1 < outline.size(); ++piece) {
        const Flat from = outline[piece], to = outline[piece + 1];
        const Vec own = between(from, to), mirrored{own.x, -own.y, 0};
        const Bend start = through(own, piece > 0     ? between(outline[piece - 1], from)
                                        : from.x == 0 ? mirrored
                                                      : own),
                   end = through(own, piece + 2 < outline.size() ? between(to, outline[piece + 2])
                                      : to.x == 0                ? mirrored
                                                                 : own);
        // How far the curve's directions at both ends differ from the straight piece. Both are
        // zero where nothing is rounded, and then one step is enough. A sum of 10 pixels gives 3
        // steps.
        const Vec leaving = start.way - own, arriving = end.way - own;
        const float high = length(own);
        // Pieces within about 26 degrees of level take the pattern as seen from above; steeper
        // ones have it wrapped around them.
        const bool isFlat = std::abs(own.x) > 0.9f * high;
        const int steps =
            std::clamp(roundDown(std::sqrt((length(leaving) + length(arriving)) / pixel)), 1, 9);
        const auto corner = [&](int side, int step) {
            const float turn = static_cast<float>(side) / static_cast<float>(sides) * 2 * pi,
                        c = cosine(turn), s = sine(turn),
                        t = static_cast<float>(step) / static_cast<float>(steps), rest = 1 - t;
            // A cubic curve from one end of the piece to the other. The two correcting terms
            // vanish at both ends, so the points stay in place, and they only bend the directions
            // there to start.way and end.way.
            const Vec point = Vec{from.x, from.y, 0} + own * t + leaving * (t * rest * rest) -
                              arriving * (t * t * rest),
                      way = normalized(mix(start.shaded, end.shaded, t));
            const float out = std::max(0.0f, point.x);
            // The normal is the direction of the outline turned by a right angle. It points
            // outward where the outline rises and to the axis where it falls, as inside a cup.
            return Corner{at + Vec{out * c, point.y, out * s},
                          {way.y * c, -way.x, way.y * s},
                          isFlat ? out * c : turn * widest,
                          isFlat ? out * s : along + high * t,
                          0};
        };
        for (int step = 0; step < steps; ++step) {
            for (int i = 0; i < sides; ++i) {
                // Corner number `sides` lies where corner 0 does, but its pattern coordinate has
                // gone the full way around. Taking 0 instead would squeeze the whole pattern
                // backward into the last strip.
                const Corner a = corner(i, step), b = corner(i + 1, step),
                             c = corner(i + 1, step + 1), d = corner(i, step + 1);
                // On the axis one edge of the quad shrinks to a point, so that one of its two
                // triangles has no area and is left out.
                if (step > 0 || from.x > 0) triangle(a, b, c, surface, thing);
                if (step + 1 < steps || to.x > 0) triangle(a, c, d, surface, thing);
            }
        }
        along += high;
    }
}

void Model::plate(const Vec& middle, const std::vector<Flat>& given, float thickness,
                  const Material& material) const {
    const int surface = scene.addMaterial(material), thing = scene.newThing(toScene(middle));
    std::vector<Flat> outline = given;
    float area = 0;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Flat a = outline[i], b = outline[(i + 1) % outline.size()];
        // Sums up to twice the area, positive if the outline runs counter-clockwise. A clockwise
        // one is reversed, because cut and the outward normals below depend on the direction.
        area += a.x * b.y - a.y * b.x;
    }
    if (area < 0) std::reverse(outline.begin(), outline.end());
    const size_t count = outline.size();
    // The front is a little smaller than the body, so that its rim catches the light.
    std::vector<Vec> out(count), normals(count);
    for (size_t i = 0; i < count; ++i) {
        const Flat a = outline[i], b = outline[(i + 1) % count];
        normals[i] = normalized(Vec{b.y - a.y, a.x - b.x, 0});
    }
    for (size_t i = 0; i < count; ++i) {
        const Vec before = normals[(i + count - 1) % count], sum = before + normals[i];
        // Scaled so that a step along it moves both neighboring edges by the same distance: at the
        // corner of a square it is {1, -1}, on a straight line the plain normal. The lower bound
        // keeps it short at very sharp tips.
        out[i] = sum / std::max(0.5f, dot(sum, before));
    }
    // But no edge may shrink to nothing, such as the tip of a tooth.
    float bevel = std::min(0.3f * thickness, 0.15f * std::sqrt(std::abs(area) / 2));
    for (size_t i = 0; i < count; ++i) {
        const size_t next = (i + 1) % count;
        const Vec edge{outline[next].x - outline[i].x, outline[next].y - outline[i].y, 0};
        const float loss = dot(out[next] - out[i], edge);
        // An edge may lose at most 30 percent of its length. On a square with sides of 0.1 m,
        // `loss` is 0.2 and the limit 0.015, which takes 0.015 from each end. Edges that grow
        // longer, as in notches, set no limit.
        if (loss > 0) bevel = std::min(bevel, 0.3f * dot(edge, edge) / loss);
    }
    auto corner = [&](size_t i, float inward, float z, const Vec& normal, float wear) {
        const Vec at{outline[i].x - out[i].x * inward, outline[i].y - out[i].y * inward, z};
        return Corner{middle + at, normal, at.x, at.y, wear};
    };
    const float front = -thickness / 2, back = thickness / 2;
    // The triangles are found once and drawn for both faces, which differ only in z and normal.
    for (const auto& [a, b, c] : cut(outline)) {
        for (float z : {front, back}) {
            const Vec normal{0, 0, z < 0 ? -1.0f : 1.0f};
            triangle(corner(static_cast<size_t>(a), bevel, z, normal, 0),
                     corner(static_cast<size_t>(b), bevel, z, normal, 0),
                     corner(static_cast<size_t>(c), bevel, z, normal, 0), surface, thing);
        }
    }
    for (size_t i = 0; i < count; ++i) {
        const size_t next = (i + 1) % count;
        const auto shared = [&](size_t neighbour) {
            // Edges that meet at less than about 37 degrees share a normal and look like one
            // curve; sharper corners keep their facets.
            return dot(normals[i], normals[neighbour]) > 0.8f
                       ? normalized(normals[i] + normals[neighbour])
                       : normals[i];
        };
        const Vec first = shared((i + count - 1) % count), second = shared(next);
        quad(corner(i, 0, front + bevel, first, 0.5f), corner(next, 0, front + bevel, second, 0.5f),
             corner(next, 0, back - bevel, second, 0.5f), corner(i, 0, back - bevel, first, 0.5f),
             surface, thing);
        for (float z : {front, back}) {
            const Vec face{0, 0, z < 0 ? -1.0f : 1.0f};
            const Vec slope = normalized(first + face), nextSlope = normalized(second + face);
            // The slope leads from the shrunken face to the full outline. With a thickness of 0.02
            // and a bevel of 0.004, z goes from 0.01 to 0.006, where the rim begins.
            quad(corner(i, bevel, z, slope, 1), corner(next, bevel, z, nextSlope, 1),
                 corner(next, 0, z * (1 - 2 * bevel / thickness), nextSlope, 1),
                 corner(i, 0, z * (1 - 2 * bevel / thickness), slope, 1), surface, thing);
        }
    }
}

// As many columns and rows as the eye can tell apart, but no more than are wanted.
std::pair<int, int> Model::seenOf(int columns, int rows,
                                  const std::function<Vec(float, float)>& place) const {
    constexpr int few = 8;
    // So small a mesh isn't worth the 49 samples below.
    if (columns <= few && rows <= few) return {columns, rows};
    constexpr int steps = 6;
    float pixel = 1e9f, across = 0, along = 0;
    Vec places[steps + 1][steps + 1];
    for (int row = 0; row <= steps; ++row) {
        float wide = 0, high = 0;
        for (int i = 0; i <= steps; ++i) {
            const Vec& at = places[row][i] =
                place(static_cast<float>(i) / steps, static_cast<float>(row) / steps);
            pixel = std::min(pixel, pixelAt(at, at, 0));
            // The width is that of the longest row. The height adds up the largest gap between
            // each two rows, so that it isn't underestimated where one side is shorter.
            if (i > 0) wide += length(at - places[row][i - 1]);
            if (row > 0) high = std::max(high, length(at - places[row - 1][i]));
        }
        across = std::max(across, wide);
        along += high;
    }
    const auto seen = [&](int wanted, float length) {
        // One column or row for three of the smallest pixels. A length of 0.6 m with pixels of 2
        // mm allows 100: a wish for 200 is cut to 100, one for 72 stays.
        return std::min(wanted, std::max(few, roundDown(length / (3 * pixel))));
    };
    return {seen(columns, across), seen(rows, along)};
}

// `place` is called for the samples in seenOf and again for each corner, so it must give the same
// point for the same u and v. Seen from the outer side, u should run right and v up, or the
// normals point inward.
void Model::sheet(int mostColumns, int mostRows, const std::function<Vec(float, float)>& place,
                  const Material& material) const {
    const auto [columns, rows] = seenOf(mostColumns, mostRows, place);
    const int surface = scene.addMaterial(material), thing = scene.newThing(toScene(place(0, 0)));
    const float wide = 1.0f / static_cast<float>(columns), high = 1.0f / static_cast<float>(rows);
    const size_t stride = static_cast<size_t>(columns) + 1;
    // One more column and row than there are quads. On a closed surface the seam is stored twice,
    // because its two sides need different pattern coordinates.
    std::vector<Corner> corners(stride * (static_cast<size_t>(rows) + 1));
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            corners[static_cast<size_t>(row) * stride + static_cast<size_t>(column)].place =
                place(static_cast<float>(column) * wide, static_cast<float>(row) * high);
        }
    }
    auto at = [&](int column, int row) -> Corner& {
        return corners[static_cast<size_t>(row) * stride + static_cast<size_t>(column)];
    };
    // Its length along both middle lines, for the pattern.
    float along = 0, across = 0;
    for (int i = 0; i < columns; ++i)
        across += length(at(i + 1, rows / 2).place - at(i, rows / 2).place);
    for (int i = 0; i < rows; ++i)
        along += length(at(columns / 2, i + 1).place - at(columns / 2, i).place);
    const bool closesAcross = length(at(0, rows / 2).place - at(columns, rows / 2).place) < 1e-5f;
    const bool closesAlong = length(at(columns / 3, 0).place - at(columns / 3, rows).place) < 1e-5f;
    // On a closed surface the neighbors are found across the seam: with 8 columns, both column 0
    // and column 8 use 1 and 7, so their normals agree and no seam shows. At an open edge the
    // corner itself stands in for the missing neighbor.
    auto wrapped = [](int i, int count, bool closes) {
        return closes ? (i + count) % count : std::clamp(i, 0, count);
    };
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            Corner& corner = at(column, row);
            // An image is stretched once over the whole surface, while other patterns are measured
            // in meters.
            corner.u = material.image ? static_cast<float>(column) * wide
                                      : static_cast<float>(column) * wide * across;
            corner.v = material.image ? static_cast<float>(row) * high
                                      : static_cast<float>(row) * high * along;
            const Vec du = at(wrapped(column + 1, columns, closesAcross), row).place -
                           at(wrapped(column - 1, columns, closesAcross), row).place;
            const Vec dv = at(column, wrapped(row + 1, rows, closesAlong)).place -
                           at(column, wrapped(row - 1, rows, closesAlong)).place;
            corner.normal = normalized(cross(dv, du));
        }
    }
    // Where a row shrinks to a point, as at the poles of a ball, its normal is the average of the
    // next row's.
    for (int row : {0, rows}) {
        if (length(at(0, row).place - at((columns + 1) / 2, row).place) > 1e-6f) continue;
        Vec sum;
        const int inner = row == 0 ? 1 : rows - 1;
        // The last column is left out because on a closed row it repeats the first, which would
        // count twice.
        for (int column = 0; column < columns; ++column) sum += at(column, inner).normal;
        for (int column = 0; column <= columns; ++column) at(column, row).normal = normalized(sum);
    }
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            quad(at(column, row), at(column + 1, row), at(column + 1, row + 1), at(column, row + 1),
                 surface, thing);
        }
    }
}

void Model::panel(float x, float y, float z, float w, float h, const Material& material) const {
    const int surface = scene.addMaterial(material), thing = scene.newThing(toScene({x, y, z}));
    auto corner = [&](float across, float upward) {
        const float px = x + (across - 0.5f) * w, py = y + upward * h;
        // An image fills the panel from 0 to 1. Otherwise the pattern follows the place in the
        // model, so that it continues across neighboring panels, moved sideways by the material's
        // shift.
        if (material.image) return Corner{{px, py, z}, {0, 0, -1}, across, upward};
        return Corner{{px, py, z}, {0, 0, -1}, px + material.shift, py};
    };
    quad(corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1), surface, thing);
}

// Each corner shows the spot of the image that lies over it, whatever its z: with the left edge at
// -0.1 and a size of 0.2, x = 0.05 gives u = 0.75.
void Model::mapped(const std::array<Vec, 4>& corners, const Vec& lowerLeft, float size,
                   const Material& material) const {
    const int surface = scene.addMaterial(material), thing = scene.newThing(toScene(corners[0]));
    auto corner = [&](size_t i) {
        return Corner{corners[i],
                      {0, 0, -1},
                      (corners[i].x - lowerLeft.x) / size,
                      (corners[i].y - lowerLeft.y) / size};
    };
    quad(corner(0), corner(1), corner(2), corner(3), surface, thing);
}

void Model::dial(const Vec& middle, float radius, const Material& material) const {
    constexpr int sides = 48;
    auto rim = [&](int i) {
        const float turn = static_cast<float>(i) * 2 * pi / sides;
        return middle + Vec{cosine(turn), sine(turn), 0} * radius;
    };
    // Each quad spans two steps of the rim, so `sides` must be even for the last one to end where
    // the first began.
    for (int i = 0; i < sides; i += 2)
        mapped({middle, rim(i), rim(i + 1), rim(i + 2)}, middle - Vec{radius, radius, 0},
               radius * 2, material);
}

void Model::recess(float x, float y, float w, float h, float d, const Material& material,
                   const Material& back) const {
    panel(x, y, d, w, h, back);
    // Tipped by 90 degrees, the panel's up axis leads into the wall and it faces upward, as the
    // floor. The ceiling starts at the back, because tipping the other way makes its up axis lead
    // to the front.
    part(x, y, 0, w, h, d, "", {0, 90, 0}).panel(0, 0, 0, w, d, material);
    part(x, y + h, d, w, h, d, "", {0, -90, 0}).panel(0, 0, 0, w, d, material);
    // Turned to the side, the panel's x axis runs into the wall on the left and out of it on the
    // right, hence the middle at d / 2 and at -d / 2. Both face inward.
    part(x - w / 2, y, 0, w, h, d, "", {-90, 0, 0}).panel(d / 2, 0, 0, d, h, material);
    part(x + w / 2, y, 0, w, h, d, "", {90, 0, 0}).panel(-d / 2, 0, 0, d, h, material);
}

void Model::light(float x, float y, float z, const Vec& color, float size) const {
    scene.lights.push_back({toScene({x, y, z}), color, size});
}

void Model::spotlight(const Vec& place, const Vec& at, const Vec& color, float degrees,
                      float size) const {
    // The direction is brought to length one in the scene, and the angle is passed on as its
    // cosine: 60 degrees as 0.5.
    scene.lights.push_back({toScene(place), color, size, normalized(wayToScene(at - place)),
                            cosine(degrees * pi / 180)});
}

Model Model::part(float x, float y, float z, float w, float h, float d, const std::string& as,
                  const Vec& degrees) const {
    Model result{scene, toScene({x, y, z}), w, h, d, as.empty() ? state : as};
    Vec axes[3] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    // The axes are rotated within this model and only then taken to the scene, so that the
    // rotations of nested parts add up.
    for (Vec& axis : axes) turn(axis, degrees);
    result.right = wayToScene(axes[0]);
    result.up = wayToScene(axes[1]);
    result.away = wayToScene(axes[2]);
    result.image = image;
    // The part notes its words in the same list as this model. The gaps aren't passed on, as they
    // are places on this model's front.
    result.asked = asked;
    return result;
}

}  // namespace scenery
