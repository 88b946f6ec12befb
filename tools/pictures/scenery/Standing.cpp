#include "Standing.h"

namespace scenery {

namespace {

// How far away a thing of its natural size has to be to fill the frame.
float distanceBySize(const Thing& thing, const Frame& frame, float farthest) {
    const Cut cut(frame);
    const float across = frame.width() / thing.size.x;
    if (thing.placing == Thing::lies) return std::clamp(Eye::focus / across, 1.0f, farthest);
    const float upward = frame.height() / thing.size.y;
    float scale = std::sqrt(across * upward);
    // Small things and pictures are shown whole, but a close look at a door shows only a part of
    // it.
    if (thing.placing == Thing::held) return std::clamp(Eye::focus / scale, 0.3f, 11.0f);
    if (thing.placing != Thing::stands)
        return std::clamp(Eye::focus / std::min(scale, 1.5f * std::min(across, upward)), 0.3f,
                          farthest);
    const bool isWideCut = cut.left || cut.right, isHighCut = cut.top || cut.bottom;
    if (isWideCut && !isHighCut) scale = upward;
    if (isHighCut && !isWideCut) scale = across;
    if (isWideCut && isHighCut) scale = std::max(across, upward);
    return std::clamp(Eye::focus / scale, 1.45f, farthest);
}

// Makes furniture as high as the things that lie on it from the start.
void carry(Standing& t, const Space& space, const std::vector<Placed>& atFirst) {
    for (const Placed& placed : atFirst) {
        const Thing* small = placed.shared ? nullptr : findThing(placed.thing);
        const float middle = (placed.frame.x1 + placed.frame.x2) / 2;
        if (!small || small->placing != Thing::held || middle < t.frame.x1 || middle > t.frame.x2)
            continue;
        const float high =
            (space.eye.upward(placed.frame.y2, t.distance) - t.low) / t.thing->restingHeight;
        if (high > 0.7f * (t.high - t.low) && high < 1.25f * (t.high - t.low))
            t.high = t.low + high;
    }
}

// Extends a thing beyond the edges of the picture that cut it off.
void extend(Standing& t, const Cut& cut) {
    const float ratio = t.thing->size.x / t.thing->size.y;
    if (cut.top)
        t.high = std::max(t.high, t.low + std::min(t.width() / ratio, 1.2f * t.thing->size.y));
    const float high = t.high - t.low;
    if (cut.left && !cut.right) t.x1 = std::min(t.x1, t.x2 - high * ratio);
    if (cut.right && !cut.left) t.x2 = std::max(t.x2, t.x1 + high * ratio);
}

void keepShape(Standing& t) {
    const float ratio = t.thing->size.x / t.thing->size.y, stretch = t.thing->stretch,
                high = t.high - t.low;
    if (t.width() > high * ratio * stretch) {
        const float middle = (t.x1 + t.x2) / 2, half = high * ratio * stretch / 2;
        t.x1 = middle - half;
        t.x2 = middle + half;
    } else if (t.width() < high * ratio / stretch) {
        const float wanted = t.width() * stretch / ratio;
        const bool hangs = t.thing->placing == Thing::hangs || t.thing->placing == Thing::ceiling;
        if (hangs) t.low += (high - wanted) / 2;
        t.high = t.low + wanted;
    }
}

}  // namespace

std::vector<Standing> standingIn(const View& view) {
    std::vector<Standing> things;
    for (const Placed& placed : view.things) {
        const Thing* thing = findThing(placed.thing);
        if (!thing || placed.shared) continue;
        const bool isSide = placed.state.find("side") != std::string::npos;
        const int side = !isSide ? 0 : placed.frame.x1 + placed.frame.x2 < picture.x2 ? -1 : 1;
        things.push_back(
            {&placed, thing, placed.frame, distanceBySize(*thing, placed.frame, longest + 2)});
        things.back().side = side;
    }
    return things;
}

void stand(Standing& t, const Space& space, const std::vector<Placed>& atFirst) {
    const Thing::Placing placing = t.thing->placing;
    const Cut cut(t.frame);
    if (t.side != 0) {
        const float wall = std::abs(t.side < 0 ? space.left : space.right), middle = Eye::middle;
        const float a = std::abs(t.frame.x1 - middle), b = std::abs(t.frame.x2 - middle);
        t.x1 = Eye::focus * wall / std::max(a, b);
        t.x2 = std::min(space.depth, Eye::focus * wall / std::max(1.0f, std::min(a, b)));
        const float at = (t.x1 + t.x2) / 2;
        t.distance = wall;
        t.low = placing == Thing::stands || cut.bottom ? 0 : space.eye.upward(t.frame.y2, at);
        t.high = cut.top ? t.low + t.thing->size.y : space.eye.upward(t.frame.y1, at);
        t.depth = t.thing->size.z;
        return;
    }
    if (placing == Thing::hangs || placing == Thing::stands) t.distance = space.depth;
    bool isHung = false;
    if (placing == Thing::floor) {
        // Shallow furniture whose foot would be behind the wall hangs on it instead.
        isHung =
            t.thing->size.z < 0.46f &&
            t.frame.y2 < space.eye.horizon + 0.75f * Eye::focus * space.eye.height / space.depth;
        const float bySize = std::min(t.distance, space.depth - 0.05f);
        t.distance = t.frame.y2 < space.eye.horizon + 25
                         ? bySize
                         : std::min(space.eye.toFloor(t.frame.y2), space.depth - 0.1f);
        // Not so near that it would be as small as a toy.
        t.distance =
            isHung ? space.depth - t.thing->size.z * 0.7f : std::max(t.distance, 0.45f * bySize);
    }
    if (placing == Thing::ceiling || placing == Thing::top)
        t.distance = std::min(t.distance, space.depth * 0.85f);
    t.x1 = space.eye.across(t.frame.x1, t.distance);
    t.x2 = space.eye.across(t.frame.x2, t.distance);
    t.low = space.eye.upward(t.frame.y2, t.distance);
    t.high = space.eye.upward(t.frame.y1, t.distance);
    t.depth = t.thing->size.z * std::clamp(t.width() / t.thing->size.x, 0.5f, 1.6f);
    if (placing == Thing::lies) {
        const float near =
            cut.bottom ? space.eye.toFloor(picture.y2 + 40) : space.eye.toFloor(t.frame.y2);
        const float far = std::min(space.depth - 0.05f,
                                   space.eye.toFloor(std::max(t.frame.y1, space.eye.horizon + 25)));
        t.distance = near;
        t.depth = std::max(0.15f, far - near);
        // Each side is measured where it reaches farthest out: in front, or, if it lies beyond the
        // picture's middle, behind.
        t.x1 = space.eye.across(t.frame.x1, t.frame.x1 < Eye::middle ? near : near + t.depth);
        t.x2 = space.eye.across(t.frame.x2, t.frame.x2 > Eye::middle ? near : near + t.depth);
        t.low = 0;
        t.high = 0.05f;
        return;
    }
    // What stands reaches the floor, even where the picture cuts it off.
    if (placing == Thing::stands || (placing == Thing::floor && !isHung)) t.low = 0;
    // The place to tap reaches above low furniture, so its height is capped.
    if (placing == Thing::floor && t.thing->size.y < 1)
        t.high = std::min(t.high, t.low + 1.12f * t.thing->size.y);
    if (placing == Thing::stands) extend(t, cut);
    keepShape(t);
    if (placing == Thing::floor) carry(t, space, atFirst);
}

}  // namespace scenery
