/*
 * Works out a room from the frames that things have in the picture, then builds its walls, floor
 * and ceiling. Search takes one of three ways: a surface for close-ups, a tunnel closed around its
 * first thing, or a whole room. For a room, the depth comes first, then the eye, then the sides,
 * since each step reads what the earlier ones have left in space_. Only then does stand() place
 * the things, and buildWalls() cuts its holes from the places they have been given.
 */
#include "FourWalls.h"

namespace scenery {

namespace {

constexpr float highestHorizon = 130;  // the highest row that it rises to for things that stand

// Works out the space step by step, each from what is known by then.
class Search {
  public:
    Search(std::vector<Standing>& things, const View& view, const Backdrop& backdrop, Dice& dice)
        : things_(things), view_(view), backdrop_(backdrop), dice_(dice) {}

    Space find() {
        if (isCloseUp()) {
            arrangeSurface();
            for (Standing& thing : things_) stand(thing, space_, view_.things);
            return space_;
        }
        if (backdrop_.isTunnel && !things_.empty()) {
            closeAround(things_.front());
            return space_;
        }
        findDepth();
        findEye();
        findSides();
        for (Standing& thing : things_) stand(thing, space_, view_.things);
        // The height comes last because `high` is known only once the things stand. If the highest
        // reaches 2.6 under a backdrop of 2.5, the ceiling rises to 2.72.
        float highest = 0;
        for (const Standing& thing : things_) highest = std::max(highest, thing.high);
        space_.height = std::max(backdrop_.height, highest + 0.12f);
        return space_;
    }

  private:
    // Whether all things are small and near: then they lie on a table.
    bool isCloseUp() const {
        float near = 0;
        int count = 0;
        for (const Standing& thing : things_) {
            // The first thing that isn't held decides. If all are held, their mean distance does:
            // 0.9 and 1.3 give 1.1, which is near enough for a table. Without things it isn't a
            // close-up.
            if (thing.thing->placing == Thing::surface) return true;
            if (thing.thing->placing != Thing::held) return false;
            near += thing.distance;
            ++count;
        }
        return count > 0 && near / static_cast<float>(count) < 1.15f;
    }

    void arrangeSurface() {
        // The backdrop's table is the default; a thing that is a surface itself replaces it and
        // has no say in the distance.
        space_.surface = findThing(backdrop_.table);
        float logs = 0;
        int count = 0;
        for (const Standing& thing : things_) {
            if (thing.thing->placing == Thing::surface) {
                space_.surface = thing.thing;
                space_.surfaceState = thing.placed->state;
                continue;
            }
            logs += logarithm2(thing.distance);
            ++count;
        }
        // The geometric mean of the distances, so that 0.5 and 2 give 1 and one far thing doesn't
        // outweigh the rest.
        space_.depth =
            count > 0 ? std::clamp(twoToThe(logs / static_cast<float>(count)), 0.4f, 1.6f) : 0.9f;
        space_.left = -space_.depth;
        space_.right = space_.depth;
        space_.height = space_.eye.height + space_.depth;
    }

    void closeAround(Standing& end) {
        space_.depth = end.distance;
        // What is seen y rows below the horizon at some depth lies y * depth / focus below the
        // eye. The extra 4 cm put the floor just under the thing, as the walls and the ceiling go
        // 3 cm outside its frame.
        space_.eye.height = (end.frame.y2 - space_.eye.horizon) * space_.depth / Eye::focus + 0.04f;
        space_.left = space_.eye.across(end.frame.x1, space_.depth) - 0.03f;
        space_.right = space_.eye.across(end.frame.x2, space_.depth) + 0.03f;
        space_.height = space_.eye.upward(end.frame.y1, space_.depth) + 0.03f;
        stand(end, space_, view_.things);
    }

    // Puts the back wall so far away that the things on it have about their natural size.
    void findDepth() {
        float logs = 0, total = 0, behind = 0, seenFloor = 0;
        for (const Standing& thing : things_) {
            if (thing.side != 0) continue;
            const Thing::Placing placing = thing.thing->placing;
            if (placing == Thing::hangs || placing == Thing::stands) {
                // Large frames count for more, but the constant gives small ones a say, too.
                const float weight = thing.frame.width() * thing.frame.height() + 2000;
                logs += weight * logarithm2(thing.distance);
                total += weight;
                // Where its foot is seen, so is the floor in front of it.
                if (placing == Thing::stands && !Cut(thing.frame).bottom) {
                    // Seen from 1.15 m up with the horizon at its highest row, this is how far
                    // away the floor at the thing's foot is. The wall can't be nearer. At least
                    // 150 rows are assumed, so that a foot near the horizon doesn't push the wall
                    // off to infinity.
                    seenFloor =
                        std::max(seenFloor, Eye::focus * 1.15f /
                                                std::max(150.0f, thing.frame.y2 - highestHorizon));
                }
            } else if (placing == Thing::floor) {
                behind = std::max(behind, thing.distance + thing.thing->size.z + 0.1f);
            }
        }
        // Rolls a copy of the dice, so that the shared ones don't move on and later rolls stay as
        // they are.
        space_.depth = backdrop_.depth * (0.9f + 0.25f * Dice(dice_)());
        if (behind > 0) space_.depth = std::clamp(space_.depth, behind, behind + 1.4f);
        // Things on the wall overrule the backdrop. Those on the floor may push the wall back to
        // make room, but to no more than 1.6 times the natural distance: with 2 m, a need for 3 m
        // is met, while one for 5 m gets 3.2 m.
        if (total > 0)
            space_.depth =
                std::max(twoToThe(logs / total), std::min(behind, 1.6f * twoToThe(logs / total)));
        space_.depth = std::clamp(std::max(space_.depth, seenFloor), 0.75f, longest);
    }

    // Puts the eye so high that things stand on the floor where the picture shows their feet.
    void findEye() {
        // Things that lie on the floor are seen from above, however high up in the picture they
        // are, and steeply if they fill it.
        for (const Standing& thing : things_) {
            if (thing.thing->placing != Thing::lies) continue;
            // For a wide thing this is where the floor meets the back wall, as rows below the
            // horizon, plus 12. So the wall's foot ends up 12 rows above the thing's upper edge.
            const float above =
                thing.frame.width() > 900 ? Eye::focus * space_.eye.height / space_.depth + 12 : 70;
            space_.eye.horizon = std::min(space_.eye.horizon, thing.frame.y1 - above);
        }
        for (const Standing& thing : things_) {
            // Rows count downwards, so a negative horizon lies above the picture and the eye looks
            // down.
            if (thing.placed->state.find("from above") != std::string::npos)
                space_.eye.horizon = std::min(space_.eye.horizon, -160.0f);
        }
        space_.eye.horizon = std::max(space_.eye.horizon, -400.0f);
        // Things that stand close by are seen from above, too, down to their feet.
        const Standing* largest = nullptr;
        for (const Standing& thing : things_) {
            const Thing::Placing placing = thing.thing->placing;
            const bool isFootSeen =
                placing == Thing::floor || (placing == Thing::stands && !Cut(thing.frame).bottom);
            const bool isLarger = !largest || thing.frame.width() * thing.frame.height() >
                                                  largest->frame.width() * largest->frame.height();
            if (isFootSeen && thing.side == 0 && isLarger) largest = &thing;
        }
        if (largest) {
            const float distance =
                largest->thing->placing == Thing::stands ? space_.depth : largest->distance;
            // The horizon from which an eye 1.25 m up sees the foot where the frame ends. It can
            // only rise from where it is, and not past highestHorizon unless it is there already.
            // The inner minimum also keeps the lower bound from exceeding the upper one, which
            // std::clamp requires.
            space_.eye.horizon =
                std::clamp(largest->frame.y2 - 1.25f * Eye::focus / distance,
                           std::min(highestHorizon, space_.eye.horizon), space_.eye.horizon);
        }
        // Each foot in sight votes for the eye height that puts it on the floor, weighted by the
        // area of its frame. The votes depend on the horizon, so it must be settled by now.
        float sum = 0, total = 0;
        auto take = [&](float y, float distance, float weight) {
            sum +=
                std::clamp((y - space_.eye.horizon) * distance / Eye::focus, 0.8f, 1.9f) * weight;
            total += weight;
        };
        for (const Standing& thing : things_) {
            const Frame& f = thing.frame;
            if (Cut(f).bottom || f.y2 < space_.eye.horizon + 40 || thing.side != 0) continue;
            const float weight = f.width() * f.height();
            if (thing.thing->placing == Thing::stands) take(f.y2, space_.depth, weight);
            if (thing.thing->placing == Thing::floor) take(f.y2, thing.distance, weight);
        }
        const bool isCloseToDoor =
            space_.depth < 2.2f &&
            std::any_of(things_.begin(), things_.end(), [](const Standing& thing) {
                return thing.thing->placing == Thing::stands;
            });
        if (isCloseToDoor) space_.eye.height = 1.2f;  // with its handle in sight
        // Votes overrule the height chosen for a close door.
        if (total > 0) space_.eye.height = std::max(1.0f, sum / total);
    }

    void findSides() {
        // At 4 m deep, a room is at least 3.8 m wide and a hallway at least 1.2 m. The shift keeps
        // the eye from always standing in the middle.
        const float wide = std::max(backdrop_.width,
                                    space_.depth * (backdrop_.isHallway ? 0.3f : 0.95f)),
                    shift = dice_(-0.16f, 0.16f) * wide;
        space_.left = -wide / 2 + shift;
        space_.right = wide / 2 + shift;
        for (const Standing& thing : things_) {
            if (thing.side == 0) {
                if (thing.thing->placing == Thing::ceiling || thing.thing->placing == Thing::held)
                    continue;
                // What stands on the floor is measured where it stands, the rest at the back wall.
                // The same column lies further out the further away it is.
                const float at =
                    thing.thing->placing == Thing::floor || thing.thing->placing == Thing::lies
                        ? std::min(thing.distance, space_.depth)
                        : space_.depth;
                // Frames are cut at the picture's edge, and walls only move outwards here, leaving
                // 12 cm beside the thing.
                space_.left = std::min(
                    space_.left, space_.eye.across(std::max(0.0f, thing.frame.x1), at) - 0.12f);
                space_.right =
                    std::max(space_.right,
                             space_.eye.across(std::min(picture.x2, thing.frame.x2), at) + 0.12f);
            }
        }
        for (const Standing& thing : things_) {
            // Small things hang wherever the wall is.
            if (thing.side == 0 || thing.thing->size.x < 0.2f) continue;
            const float middle = Eye::middle;
            const float a = std::abs(thing.frame.x1 - middle),
                        b = std::abs(thing.frame.x2 - middle);
            // The minimum distances keep the difference of the reciprocals below from becoming
            // zero.
            const float inner = std::max(60.0f, std::min(a, b)),
                        outer = std::max(inner + 20, std::max(a, b));
            // A side wall `wall` meters away shows a point at depth z in the column wall * focus /
            // z from the middle. Solved for a thing that reaches from `inner` to `outer` and is
            // size.x long, this gives the distance of the wall. The upper bound keeps its far end
            // in front of the back wall. The last such thing on a side decides.
            const float wall =
                std::clamp(thing.thing->size.x / (Eye::focus * (1 / inner - 1 / outer)), 0.5f,
                           space_.depth * inner / Eye::focus);
            (thing.side < 0 ? space_.left : space_.right) = wall * static_cast<float>(thing.side);
        }
    }

    std::vector<Standing>& things_;
    const View& view_;
    const Backdrop& backdrop_;
    Dice& dice_;
    Space space_;
};

}  // namespace

Space wallsAround(std::vector<Standing>& things, const View& view, const Backdrop& backdrop,
                  Dice& dice) {
    return Search(things, view, backdrop, dice).find();
}

void buildWalls(const Model& model, const Backdrop& backdrop, const Space& space,
                const std::vector<Standing>& things, float shift) {
    constexpr float behind = 2.2f;  // the room goes on behind the eye
    std::vector<Gap> holes[3];      // left, back, right
    for (const Standing& t : things) {
        // A side of -1, 0 or 1 becomes the index 0, 1 or 2.
        if (t.thing->opensWall(t.placed->state))
            holes[t.side + 1].push_back({t.x1, t.low, t.x2, t.high});
    }
    const float length = space.depth + behind;
    Material wall = backdrop.wall;
    wall.shift = shift;
    buildWall(model.part(0, 0, space.depth, 1, 1, 1), space.left, space.right, space.height,
              holes[1], wall);
    // The wall behind the eye has no holes, as no thing is known to be there.
    buildWall(model.part(0, 0, -behind, 1, 1, 1), space.left, space.right, space.height, {}, wall);
    // On the right wall x runs towards the eye, on the left one away from it.
    std::vector<Gap> mirrored;
    // Negating swaps the ends, too: a hole from 1 to 2 becomes one from -2 to -1, still with the
    // smaller x first.
    for (const Gap& hole : holes[2]) mirrored.push_back({-hole.x2, hole.y1, -hole.x1, hole.y2});
    buildWall(model.part(space.left, 0, 0, 1, 1, 1, "", {-90, 0, 0}), -behind, space.depth,
              space.height, holes[0], wall);
    buildWall(model.part(space.right, 0, 0, 1, 1, 1, "", {90, 0, 0}), -space.depth, behind,
              space.height, mirrored, wall);
    const float middle = (space.left + space.right) / 2;
    // The floor starts behind the eye and runs forward, the ceiling starts at the back wall and
    // runs towards the eye. Both cover the same length.
    model.part(0, 0, -behind, 1, 1, 1, "", {0, 90, 0})
        .panel(middle, 0, 0, space.right - space.left, length, backdrop.floor);
    model.part(0, space.height, space.depth, 1, 1, 1, "", {0, -90, 0})
        .panel(middle, 0, 0, space.right - space.left, length, backdrop.ceiling);
}

}  // namespace scenery
