/*
 * Finds what a ray meets among simple solids. A ray is brought into a solid's own space, where
 * boxes, balls and posts have a fixed size, and the hit is brought back. Solids are added first;
 * then `prepare` sorts them into a tree of bounding boxes, which `meet` and `isBlocked` walk to
 * skip what the ray passes by. Adding or preparing again can move the solids, and a `Hit` points
 * to one of them.
 */
#include "Scene.h"

namespace {

// The rows of the inverse of the matrix whose columns are the axes.
void invert(const Vec (&axes)[3], Vec (&rows)[3]) {
    const Vec a = cross(axes[1], axes[2]), b = cross(axes[2], axes[0]), c = cross(axes[0], axes[1]);
    const float volume = dot(axes[0], a);
    // Axes that span no volume give rows of zeros instead of a division by zero.
    const float scale = std::abs(volume) < 1e-12f ? 0 : 1 / volume;
    rows[0] = a * scale;
    rows[1] = b * scale;
    rows[2] = c * scale;
}

Vec times(const Vec (&rows)[3], const Vec& v) {
    return {dot(rows[0], v), dot(rows[1], v), dot(rows[2], v)};
}

// The ray is inside the box between its last entry and its first exit through three pairs of
// planes at -1 and 1. From (0, 0, -3) along (0, 0, 1), z gives 2 and 4, so the distance is 2 and
// the normal (0, 0, -1). A ray that starts inside doesn't meet the box, as its entry lies behind
// it.
bool meetBox(const Vec& from, const Vec& way, float& distance, Vec& normal) {
    float enter = -1e30f, leave = 1e30f;
    int axis = 0;
    for (int i = 0; i < 3; ++i) {
        const float speed = way[i];
        if (std::abs(speed) < 1e-12f) {
            if (std::abs(from[i]) > 1) return false;
            continue;
        }
        float near = (-1 - from[i]) / speed, far = (1 - from[i]) / speed;
        if (near > far) std::swap(near, far);
        if (near > enter) {
            enter = near;
            axis = i;
        }
        leave = std::min(leave, far);
    }
    if (enter > leave || enter <= 1e-4f || enter >= distance) return false;
    distance = enter;
    const float side = way[axis] > 0 ? -1.0f : 1.0f;
    normal = axis == 0 ? Vec{side, 0, 0} : axis == 1 ? Vec{0, side, 0} : Vec{0, 0, side};
    return true;
}

bool meetBall(const Vec& from, const Vec& way, float& distance, Vec& normal) {
    const float a = dot(way, way), b = dot(from, way), c = dot(from, from) - 1;
    const float root = b * b - a * c;
    if (root < 0) return false;
    // This is the nearer root, so a ray from within the ball doesn't meet it.
    const float t = (-b - std::sqrt(root)) / a;
    if (t <= 1e-4f || t >= distance) return false;
    distance = t;
    normal = from + way * t;
    return true;
}

bool meetPost(const Vec& from, const Vec& way, float taper, float& distance, Vec& normal) {
    bool isMet = false;
    // The radius falls from 1 at the bottom to the taper at the top.
    const float slope = (taper - 1) / 2, middle = (taper + 1) / 2;
    const float r0 = middle + slope * from.y, r1 = slope * way.y;
    const float a = way.x * way.x + way.z * way.z - r1 * r1;
    const float b = from.x * way.x + from.z * way.z - r0 * r1;
    const float c = from.x * from.x + from.z * from.z - r0 * r0;
    const float root = b * b - a * c;
    if (root >= 0 && std::abs(a) > 1e-12f) {
        // Both roots are tried, since the nearer may lie above or below the post, and their order
        // turns around where a is negative. A hit shortens the distance, so the nearest stays.
        for (float sign : {-1.0f, 1.0f}) {
            const float t = (-b + sign * std::sqrt(root)) / a;
            const Vec at = from + way * t;
            if (t <= 1e-4f || t >= distance || std::abs(at.y) > 1 || middle + slope * at.y < 0) continue;
            distance = t;
            // Half the gradient of x² + z² - r². With a taper of 0.5 the slope is -0.25, and
            // halfway up, where r is 0.75, y becomes 0.1875: the side faces slightly upward.
            normal = {at.x, -slope * (middle + slope * at.y), at.z};
            isMet = true;
        }
    }
    for (float end : {-1.0f, 1.0f}) {
        if (std::abs(way.y) < 1e-12f) break;
        const float t = (end - from.y) / way.y, radius = end < 0 ? 1 : taper;
        const Vec at = from + way * t;
        if (t <= 1e-4f || t >= distance || at.x * at.x + at.z * at.z > radius * radius) continue;
        distance = t;
        normal = {0, end, 0};
        isMet = true;
    }
    return isMet;
}

bool meetSolid(const Solid& solid, const Ray& ray, Hit& hit) {
    const Vec from = times(solid.toLocal, ray.from - solid.middle);
    // The direction isn't brought back to its old length, so distances count the same in both
    // spaces and hits on different solids can be compared.
    const Vec way = times(solid.toLocal, ray.way);
    float distance = hit.distance;
    Vec normal;
    bool isMet = false;
    switch (solid.shape) {
        case Solid::box: isMet = meetBox(from, way, distance, normal); break;
        case Solid::ball: isMet = meetBall(from, way, distance, normal); break;
        case Solid::post: isMet = meetPost(from, way, solid.taper, distance, normal); break;
    }
    if (!isMet) return false;
    hit.distance = distance;
    hit.solid = &solid;
    hit.local = from + way * distance;
    // The transposed inverse keeps normals at right angles to the skin of unevenly stretched
    // solids, though it doesn't keep their length.
    hit.normal = solid.toLocal[0] * normal.x + solid.toLocal[1] * normal.y +
                 solid.toLocal[2] * normal.z;
    return true;
}

bool enters(const Vec& low, const Vec& high, const Ray& ray, const Vec& inverse, float distance) {
    // Starting at 0 lets in rays that begin inside the box; ending at `distance` leaves out boxes
    // behind a nearer hit.
    float enter = 0, leave = distance;
    for (int i = 0; i < 3; ++i) {
        float near = (low[i] - ray.from[i]) * inverse[i], far = (high[i] - ray.from[i]) * inverse[i];
        if (near > far) std::swap(near, far);
        enter = std::max(enter, near);
        leave = std::min(leave, far);
    }
    return enter <= leave;
}

Vec inverseOf(const Vec& way) {
    // Dividing by zero would give infinity, which times 0 is not a number, for a ray that starts
    // level with a side.
    auto inverse = [](float value) { return 1 / (std::abs(value) < 1e-9f ? 1e-9f : value); };
    return {inverse(way.x), inverse(way.y), inverse(way.z)};
}

}  // namespace

int Scene::addMaterial(const Material& material) {
    materials_.push_back(material);
    return static_cast<int>(materials_.size()) - 1;
}

void Scene::add(Solid solid) {
    if (hinge) {
        // A quarter turn: what pointed up, (0, 1, 0), now points to the eye, (0, 0, -1). It comes
        // before the inverse and the bounds, as both are worked out from the turned axes.
        auto tip = [](const Vec& v) { return Vec{v.x, v.z, -v.y}; };
        solid.middle = *hinge + tip(solid.middle - *hinge);
        for (Vec& axis : solid.axes) axis = tip(axis);
    }
    invert(solid.axes, solid.toLocal);
    const Vec reach{std::abs(solid.axes[0].x) + std::abs(solid.axes[1].x) + std::abs(solid.axes[2].x),
                    std::abs(solid.axes[0].y) + std::abs(solid.axes[1].y) + std::abs(solid.axes[2].y),
                    std::abs(solid.axes[0].z) + std::abs(solid.axes[1].z) + std::abs(solid.axes[2].z)};
    solid.low = solid.middle - reach;
    solid.high = solid.middle + reach;
    solids_.push_back(solid);
}

void Scene::prepare() {
    branches_.clear();
    if (!solids_.empty()) grow(0, static_cast<int>(solids_.size()));
}

int Scene::grow(int first, int count) {
    constexpr int fewest = 3;
    const int index = static_cast<int>(branches_.size());
    const auto begin = solids_.begin() + first, end = begin + count;
    Vec low = begin->low, high = begin->high;
    for (auto each = begin; each != end; ++each) {
        low = lowest(low, each->low);
        high = highest(high, each->high);
    }
    branches_.push_back({low, high, first, count});
    if (count <= fewest) return index;
    const Vec size = high - low;
    const int axis = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
    std::stable_sort(begin, end, [axis](const Solid& a, const Solid& b) {
        return a.low[axis] + a.high[axis] < b.low[axis] + b.high[axis];
    });
    // The first half follows its parent directly, at index + 1, so just the second half's index
    // has to be kept. Seven solids split into 3 and 4, and the 4 into 2 and 2.
    grow(first, count / 2);
    const int second = grow(first + count / 2, count - count / 2);
    // Looked up by index after both calls, because they may have moved the contents of
    // `branches_`.
    branches_[static_cast<size_t>(index)].first = second;
    branches_[static_cast<size_t>(index)].count = 0;
    return index;
}

bool Scene::meet(const Ray& ray, Hit& hit) const {
    const Vec inverse = inverseOf(ray.way);
    // A step takes one branch and puts back two at most, so the list grows by one per level, and
    // halving keeps the levels far below 64.
    int waiting[64], count = 0;
    waiting[count++] = 0;
    while (count > 0) {
        const int index = waiting[--count];
        const Branch& branch = branches_[static_cast<size_t>(index)];
        if (!enters(branch.low, branch.high, ray, inverse, hit.distance)) continue;
        if (branch.count == 0) {
            waiting[count++] = branch.first;
            waiting[count++] = index + 1;
            continue;
        }
        for (int i = 0; i < branch.count; ++i) {
            meetSolid(solids_[static_cast<size_t>(branch.first + i)], ray, hit);
        }
    }
    return hit.solid != nullptr;
}

bool Scene::isBlocked(const Ray& ray, float distance) const {
    const Vec inverse = inverseOf(ray.way);
    int waiting[64], count = 0;
    waiting[count++] = 0;
    while (count > 0) {
        const int index = waiting[--count];
        const Branch& branch = branches_[static_cast<size_t>(index)];
        if (!enters(branch.low, branch.high, ray, inverse, distance)) continue;
        if (branch.count == 0) {
            waiting[count++] = branch.first;
            waiting[count++] = index + 1;
            continue;
        }
        for (int i = 0; i < branch.count; ++i) {
            const Solid& solid = solids_[static_cast<size_t>(branch.first + i)];
            // A new hit for each solid keeps a glowing one, which lets light pass, from shortening
            // the reach to those behind it.
            Hit hit;
            hit.distance = distance;
            if (meetSolid(solid, ray, hit) && material(solid).glow == 0) return true;
        }
    }
    return false;
}
