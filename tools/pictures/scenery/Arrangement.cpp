#include "Arrangement.h"

#include "Places.h"
#include "Prints.h"
#include "Things.h"

namespace scenery {

namespace {

constexpr Frame picture{0, 0, 1280, 720};
constexpr float steepest = 130;  // the highest that the horizon rises for things that stand
constexpr float margin = 5;      // pixels; what comes so near to the picture's edge is cut by it

struct Cut {
    bool left, right, top, bottom;
    explicit Cut(const Frame& f)
        : left(f.x1 <= margin),
          right(f.x2 >= picture.x2 - margin),
          top(f.y1 <= margin),
          bottom(f.y2 >= picture.y2 - margin) {}
};

// How far away a thing of its natural size is when it fills the frame.
float distanceBySize(const Thing& thing, const Frame& frame, float farthest) {
    const Cut cut(frame);
    const float across = frame.width() / thing.size.x;
    if (thing.placing == Thing::lies) return std::clamp(Eye::focus / across, 1.0f, farthest);
    const float upward = frame.height() / thing.size.y;
    float scale = std::sqrt(across * upward);
    // Small things and pictures are shown whole; of a door, a close look shows a part.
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

// A thing where it stands, in metres.
struct Standing {
    const Placed* placed;
    const Thing* thing;
    Frame frame;
    float distance = 0;  // of its front
    float x1 = 0, x2 = 0, low = 0, high = 0, depth = 0;
    int side = 0;  // -1 on the left wall, 1 on the right one

    float width() const { return x2 - x1; }
};

std::shared_ptr<const Picture> imageOf(const Placed& placed) {
    return placed.text.empty() ? nullptr : prints::written(placed.thing, placed.text);
}

constexpr Frame nothingYet{1e9f, 1e9f, -1e9f, -1e9f};
void include(Frame& frame, const Eye& eye, const Vec& place) {
    const float x = eye.column(place), y = eye.row(place);
    frame = {std::min(frame.x1, x), std::min(frame.y1, y), std::max(frame.x2, x),
             std::max(frame.y2, y)};
}

class Arrangement {
  public:
    // Depth, height and light follow from the first state of the room, so that they stay.
    explicit Arrangement(const View& view, const Stance* stance = nullptr)
        : first_(view.first ? *view.first : view),
          place_(placeOf(view.area)),
          stance_(stance ? stance : stanceIn(place_, first_.seed)),
          dice_(view.seed * 7919 + 13) {
        take(first_);
        arrange();
        for (const Standing& thing : things_) taken_.push_back(thing.frame);
        if (!view.first) return;
        things_.clear();
        take(view);
        for (Standing& thing : things_) {
            stand(thing);
            if (thing.thing == surface_) surfaceState_ = thing.placed->state;
        }
    }

    Scene build() const {
        Scene scene;
        scene.isCensored = first_.isCensored;
        scene.eye = eye_;
        scene.ambient = place_.ambient;
        scene.haze = place_.haze;
        scene.tone = place_.tone;
        const Model model{scene, {}, 1, 1, 1};
        const bool isWatched = first_.seed % 5 == 3;
        std::vector<Gap> feet, holes;
        for (const Standing& t : things_) {
            if (t.side == 0 && t.thing->opensWall(t.placed->state))
                holes.push_back({t.x1, t.low, t.x2, t.high});
            if (t.thing->placing == Thing::stands && t.side == 0)
                feet.push_back({t.x1, 0, t.x2, t.high});
        }
        std::sort(feet.begin(), feet.end(), [](const Gap& a, const Gap& b) { return a.x1 < b.x1; });

        std::vector<Frame> clutter;
        const auto isEmpty = [&](const Vec& low, const Vec& high) {
            const Frame frame = covering(low, high);
            return !meetsAny(frame, first_.changing) && !meetsAny(frame, taken_) &&
                   !meetsAny(frame, clutter);
        };
        const Room room{
            model,
            left_,
            right_,
            height_,
            depth_,
            feet,
            holes,
            isWatched,
            [&](const Vec& low, const Vec& high) {
                return isEmpty(low, high) && !meetsAny(covering(low, high), first_.clear);
            },
            isEmpty,
            [&](const Vec& low, const Vec& high) { clutter.push_back(covering(low, high)); }};
        Dice dice = dice_;
        if (isWhole()) {
            place_.build(stance_->before(scene));
            for (const Signs& signs : place_.signs) paint(stance_->before(scene), signs);
        } else if (surface_) {
            surface_->build({scene,
                             {0, eye_.height - depth_, depth_},
                             depth_ * 3,
                             depth_ * 2,
                             0.1f,
                             surfaceState_});
        } else {
            buildShell(model);
            if (place_.dress) place_.dress(room, dice);
        }
        for (const Standing& thing : things_) {
            if (!isLaid(thing) && thing.thing->placing != Thing::surface) put(scene, thing);
        }
        Dice other = dice_;
        if (!isWhole()) place_.lights(room, other);
        layDown(scene);
        return scene;
    }

  private:
    void take(const View& view) {
        for (const Placed& placed : view.things) {
            const Thing* thing = findThing(placed.thing);
            if (!thing) continue;
            const bool isSide = placed.state.find("side") != std::string::npos;
            const int side = !isSide ? 0 : placed.frame.x1 + placed.frame.x2 < picture.x2 ? -1 : 1;
            things_.push_back({&placed, thing, placed.frame,
                               distanceBySize(*thing, placed.frame, place_.longest + 2)});
            things_.back().side = side;
        }
    }

    static const Stance* stanceIn(const Place& place, uint32_t seed) {
        const auto found = place.stances.find(seed);
        return found == place.stances.end() ? nullptr : &found->second;
    }
    bool isWhole() const { return stance_; }

    void arrange() {
        if (isWhole()) {
            eye_ = {stance_->height, stance_->horizon};
            depth_ = 14;
            left_ = -depth_;
            right_ = depth_;
            for (Standing& thing : things_) stand(thing);
            return;
        }
        if (isCloseUp()) {
            arrangeSurface();
            for (Standing& thing : things_) stand(thing);
            return;
        }
        if (place_.isTunnel && !things_.empty()) {
            closeAround(things_.front());
            return;
        }
        findDepth();
        findEye();
        findSides();
        if (fitBetweenSides()) findEye();
        for (Standing& thing : things_) stand(thing);
        float highest = 0;
        for (const Standing& thing : things_) highest = std::max(highest, thing.high);
        height_ = std::max(place_.height, highest + 0.12f);
    }

    // Only small things, and near: they lie on a table.
    bool isCloseUp() const {
        float near = 0;
        int count = 0;
        for (const Standing& thing : things_) {
            if (thing.thing->placing == Thing::surface) return true;
            if (thing.thing->placing != Thing::held) return false;
            near += thing.distance;
            ++count;
        }
        return count > 0 && near / static_cast<float>(count) < 1.15f;
    }

    void arrangeSurface() {
        surface_ = findThing(place_.table);
        float logs = 0;
        int count = 0;
        for (const Standing& thing : things_) {
            if (thing.thing->placing == Thing::surface) {
                surface_ = thing.thing;
                surfaceState_ = thing.placed->state;
                continue;
            }
            logs += logarithm2(thing.distance);
            ++count;
        }
        depth_ =
            count > 0 ? std::clamp(twoToThe(logs / static_cast<float>(count)), 0.4f, 1.6f) : 0.9f;
        left_ = -depth_;
        right_ = depth_;
        height_ = eye_.height + depth_;
    }

    void closeAround(Standing& end) {
        depth_ = end.distance;
        eye_.height = (end.frame.y2 - eye_.horizon) * depth_ / Eye::focus + 0.04f;
        left_ = eye_.across(end.frame.x1, depth_) - 0.03f;
        right_ = eye_.across(end.frame.x2, depth_) + 0.03f;
        height_ = eye_.upward(end.frame.y1, depth_) + 0.03f;
        stand(end);
    }

    // So far away that the wall's things have about their natural size.
    void findDepth() {
        float logs = 0, total = 0, behind = 0, seenFloor = 0;
        for (const Standing& thing : things_) {
            if (thing.side != 0) continue;
            const Thing::Placing placing = thing.thing->placing;
            if (placing == Thing::hangs || placing == Thing::stands) {
                const float weight = thing.frame.width() * thing.frame.height() + 2000;
                logs += weight * logarithm2(thing.distance);
                total += weight;
                // Where its foot is seen, so is the floor before it.
                if (placing == Thing::stands && !Cut(thing.frame).bottom) {
                    seenFloor =
                        std::max(seenFloor,
                                 Eye::focus * 1.15f / std::max(150.0f, thing.frame.y2 - steepest));
                }
            } else if (placing == Thing::floor) {
                behind = std::max(behind, thing.distance + thing.thing->size.z + 0.1f);
            }
        }
        depth_ = place_.depth * (0.9f + 0.25f * Dice(dice_)());
        if (behind > 0) depth_ = std::clamp(depth_, behind, behind + 1.4f);
        if (total > 0)
            depth_ =
                std::max(twoToThe(logs / total), std::min(behind, 1.6f * twoToThe(logs / total)));
        depth_ = std::clamp(std::max(depth_, seenFloor), 0.75f, place_.longest);
    }

    // So high that things stand on the floor where the picture shows their feet.
    void findEye() {
        // What lies on the floor is seen from above, however high up in the picture it is; what
        // fills the picture is looked down on.
        for (const Standing& thing : things_) {
            if (thing.thing->placing != Thing::lies) continue;
            const float above =
                thing.frame.width() > 900 ? Eye::focus * eye_.height / depth_ + 12 : 70;
            eye_.horizon = std::min(eye_.horizon, thing.frame.y1 - above);
        }
        for (const Standing& thing : things_) {
            if (thing.placed->state.find("from above") != std::string::npos)
                eye_.horizon = std::min(eye_.horizon, -160.0f);
        }
        eye_.horizon = std::max(eye_.horizon, -400.0f);
        // So is what stands close by, down to its feet.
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
                largest->thing->placing == Thing::stands ? depth_ : largest->distance;
            eye_.horizon = std::clamp(largest->frame.y2 - 1.25f * Eye::focus / distance,
                                      std::min(steepest, eye_.horizon), eye_.horizon);
        }
        float sum = 0, total = 0;
        auto take = [&](float y, float distance, float weight) {
            sum += std::clamp((y - eye_.horizon) * distance / Eye::focus, 0.8f, 1.9f) * weight;
            total += weight;
        };
        for (const Standing& thing : things_) {
            const Frame& f = thing.frame;
            if (Cut(f).bottom || f.y2 < eye_.horizon + 40 || thing.side != 0) continue;
            const float weight = f.width() * f.height();
            if (thing.thing->placing == Thing::stands) take(f.y2, depth_, weight);
            if (thing.thing->placing == Thing::floor) take(f.y2, thing.distance, weight);
        }
        const bool isCloseToDoor =
            depth_ < 2.2f && std::any_of(things_.begin(), things_.end(), [](const Standing& thing) {
                return thing.thing->placing == Thing::stands;
            });
        if (isCloseToDoor) eye_.height = 1.2f;  // with its handle in sight
        if (total > 0) eye_.height = std::max(1.0f, sum / total);
    }

    void findSides() {
        const float wide = std::max(place_.width,
                                    std::min(depth_, 9.0f) * (place_.isHallway ? 0.3f : 0.95f)),
                    shift = dice_(-0.16f, 0.16f) * wide;
        left_ = -wide / 2 + shift;
        right_ = wide / 2 + shift;
        for (const Standing& thing : things_) {
            if (thing.side == 0) {
                if (thing.thing->placing == Thing::ceiling || thing.thing->placing == Thing::held)
                    continue;
                const float at =
                    thing.thing->placing == Thing::floor || thing.thing->placing == Thing::lies
                        ? std::min(thing.distance, depth_)
                        : depth_;
                left_ = std::min(left_, eye_.across(std::max(0.0f, thing.frame.x1), at) - 0.12f);
                right_ =
                    std::max(right_, eye_.across(std::min(picture.x2, thing.frame.x2), at) + 0.12f);
            }
        }
        for (const Standing& thing : things_) {
            // Small things hang wherever the wall is.
            if (thing.side == 0 || thing.thing->size.x < 0.2f) continue;
            const float middle = Eye::middle;
            const float a = std::abs(thing.frame.x1 - middle),
                        b = std::abs(thing.frame.x2 - middle);
            const float inner = std::max(60.0f, std::min(a, b)),
                        outer = std::max(inner + 20, std::max(a, b));
            const float wall =
                std::clamp(thing.thing->size.x / (Eye::focus * (1 / inner - 1 / outer)), 0.5f,
                           depth_ * inner / Eye::focus);
            (thing.side < 0 ? left_ : right_) = wall * static_cast<float>(thing.side);
        }
    }

    // What stands at a long hallway's end must not be hidden by the wall beside it. The hallway
    // becomes a little wider and as much shorter as it has to.
    bool fitBetweenSides() {
        const float before = depth_;
        for (const Standing& thing : things_) {
            const bool isAtEnd = thing.side == 0 && (thing.thing->placing == Thing::stands ||
                                                     thing.thing->placing == Thing::hangs);
            if (!isAtEnd || depth_ <= 9) continue;
            for (float* wall : {&left_, &right_}) {
                const float outward = *wall < 0 ? -1.0f : 1.0f,
                            edge = *wall < 0 ? thing.frame.x1 : thing.frame.x2,
                            reach = outward * eye_.across(edge, 1);
                if (reach * depth_ + 0.05f <= std::abs(*wall)) continue;
                *wall = outward * std::min(1.35f * std::abs(*wall), reach * depth_ + 0.05f);
                depth_ = std::max(9.0f, (std::abs(*wall) - 0.05f) / reach);
            }
        }
        return depth_ != before;
    }

    void stand(Standing& t) const {
        const Thing::Placing placing = t.thing->placing;
        const Cut cut(t.frame);
        if (t.side != 0) {
            const float wall = std::abs(t.side < 0 ? left_ : right_), middle = Eye::middle;
            const float a = std::abs(t.frame.x1 - middle), b = std::abs(t.frame.x2 - middle);
            t.x1 = Eye::focus * wall / std::max(a, b);
            t.x2 = std::min(depth_, Eye::focus * wall / std::max(1.0f, std::min(a, b)));
            const float at = (t.x1 + t.x2) / 2;
            t.distance = wall;
            t.low = placing == Thing::stands || cut.bottom ? 0 : eye_.upward(t.frame.y2, at);
            t.high = cut.top ? t.low + t.thing->size.y : eye_.upward(t.frame.y1, at);
            t.depth = t.thing->size.z;
            return;
        }
        if (placing == Thing::hangs || placing == Thing::stands) t.distance = depth_;
        bool isHung = false;
        if (placing == Thing::floor) {
            // Shallow furniture whose foot would be beyond the wall hangs on it.
            isHung = t.thing->size.z < 0.46f &&
                     t.frame.y2 < eye_.horizon + 0.75f * Eye::focus * eye_.height / depth_;
            const float bySize = std::min(t.distance, depth_ - 0.05f);
            t.distance = t.frame.y2 < eye_.horizon + 25
                             ? bySize
                             : std::min(eye_.toFloor(t.frame.y2), depth_ - 0.1f);
            // Not so near that it would be a toy.
            t.distance =
                isHung ? depth_ - t.thing->size.z * 0.7f : std::max(t.distance, 0.45f * bySize);
        }
        if (placing == Thing::ceiling || placing == Thing::top)
            t.distance = std::min(t.distance, depth_ * 0.85f);
        t.x1 = eye_.across(t.frame.x1, t.distance);
        t.x2 = eye_.across(t.frame.x2, t.distance);
        t.low = eye_.upward(t.frame.y2, t.distance);
        t.high = eye_.upward(t.frame.y1, t.distance);
        t.depth = t.thing->size.z * std::clamp(t.width() / t.thing->size.x, 0.5f, 1.6f);
        if (placing == Thing::lies) {
            const float near =
                cut.bottom ? eye_.toFloor(picture.y2 + 40) : eye_.toFloor(t.frame.y2);
            const float far =
                std::min(depth_ - 0.05f, eye_.toFloor(std::max(t.frame.y1, eye_.horizon + 25)));
            t.distance = near;
            t.depth = std::max(0.15f, far - near);
            // Each side where it reaches furthest out, which on the far side of the middle is
            // behind.
            t.x1 = eye_.across(t.frame.x1, t.frame.x1 < Eye::middle ? near : near + t.depth);
            t.x2 = eye_.across(t.frame.x2, t.frame.x2 > Eye::middle ? near : near + t.depth);
            t.low = 0;
            t.high = 0.05f;
            return;
        }
        // Where the picture cuts a thing off, it goes on beyond.
        if (placing == Thing::stands || (placing == Thing::floor && !isHung)) t.low = 0;
        // The place to tap reaches above low furniture.
        if (placing == Thing::floor && t.thing->size.y < 1)
            t.high = std::min(t.high, t.low + 1.12f * t.thing->size.y);
        if (placing == Thing::stands) extend(t, cut);
        keepShape(t);
        if (placing == Thing::floor) carry(t);
    }

    // Furniture is as high as what lies on it from the start.
    void carry(Standing& t) const {
        for (const Placed& placed : first_.things) {
            const Thing* small = findThing(placed.thing);
            const float middle = (placed.frame.x1 + placed.frame.x2) / 2;
            if (!small || small->placing != Thing::held || middle < t.frame.x1 ||
                middle > t.frame.x2)
                continue;
            const float high = (eye_.upward(placed.frame.y2, t.distance) - t.low) / t.thing->rim;
            if (high > 0.7f * (t.high - t.low) && high < 1.25f * (t.high - t.low))
                t.high = t.low + high;
        }
    }

    // Beyond the picture's edges, where they cut it off.
    static void extend(Standing& t, const Cut& cut) {
        const float ratio = t.thing->size.x / t.thing->size.y;
        if (cut.top)
            t.high = std::max(t.high, t.low + std::min(t.width() / ratio, 1.2f * t.thing->size.y));
        const float high = t.high - t.low;
        if (cut.left && !cut.right) t.x1 = std::min(t.x1, t.x2 - high * ratio);
        if (cut.right && !cut.left) t.x2 = std::max(t.x2, t.x1 + high * ratio);
    }

    static void keepShape(Standing& t) {
        const float ratio = t.thing->size.x / t.thing->size.y, stretch = t.thing->stretch,
                    high = t.high - t.low;
        if (t.width() > high * ratio * stretch) {
            const float middle = (t.x1 + t.x2) / 2, half = high * ratio * stretch / 2;
            t.x1 = middle - half;
            t.x2 = middle + half;
        } else if (t.width() < high * ratio / stretch) {
            const float wanted = t.width() * stretch / ratio;
            const bool hangs =
                t.thing->placing == Thing::hangs || t.thing->placing == Thing::ceiling;
            if (hangs) t.low += (high - wanted) / 2;
            t.high = t.low + wanted;
        }
    }

    Frame covering(const Vec& low, const Vec& high) const {
        Frame frame = nothingYet;
        for (int corner = 0; corner < 8; ++corner) {
            include(frame, eye_,
                    {corner & 1 ? high.x : low.x, corner & 2 ? high.y : low.y,
                     std::max(0.2f, corner & 4 ? high.z : low.z)});
        }
        return frame;
    }

    static bool meetsAny(const Frame& frame, const std::vector<Frame>& others) {
        return std::any_of(others.begin(), others.end(),
                           [&](const Frame& other) { return frame.meets(other); });
    }

    void buildShell(const Model& model) const {
        constexpr float behind = 2.2f;  // the room goes on behind the eye
        std::vector<Gap> holes[3];      // left, back, right
        for (const Standing& t : things_) {
            if (t.thing->opensWall(t.placed->state))
                holes[t.side + 1].push_back({t.x1, t.low, t.x2, t.high});
        }
        const float length = depth_ + behind;
        Material wall = place_.wall;
        wall.shift = static_cast<float>(first_.seed % 97) * 1.7f;
        buildWall(model.part(0, 0, depth_, 1, 1, 1), left_, right_, height_, holes[1], wall);
        buildWall(model.part(0, 0, -behind, 1, 1, 1), left_, right_, height_, {}, wall);
        // On the right wall x runs towards the eye, on the left one away from it.
        std::vector<Gap> mirrored;
        for (const Gap& hole : holes[2]) mirrored.push_back({-hole.x2, hole.y1, -hole.x1, hole.y2});
        buildWall(model.part(left_, 0, 0, 1, 1, 1, "", {-90, 0, 0}), -behind, depth_, height_,
                  holes[0], wall);
        buildWall(model.part(right_, 0, 0, 1, 1, 1, "", {90, 0, 0}), -depth_, behind, height_,
                  mirrored, wall);
        const float middle = (left_ + right_) / 2;
        model.part(0, 0, -behind, 1, 1, 1, "", {0, 90, 0})
            .panel(middle, 0, 0, right_ - left_, length, place_.floor);
        model.part(0, height_, depth_, 1, 1, 1, "", {0, -90, 0})
            .panel(middle, 0, 0, right_ - left_, length, place_.ceiling);
    }

    static void paint(const Model& whole, const Signs& signs) {
        const float high = signs.wide * 0.65f;
        const bool isLying = std::string(signs.state) == "lying";
        Model wall = whole
                         .part(signs.middle.x, signs.middle.y, signs.middle.z, 1, 1, 1, "",
                               {signs.looks, isLying ? 90.0f : 0, 0})
                         .part(0, -high / 2, 0, signs.wide, high, 0.01f, signs.state);
        wall.image = prints::symbols(prints::signsOfTrip(signs.trip, signs.first));
        buildInto(wall, "painted signs");
    }

    void put(Scene& scene, const Standing& t) const {
        const std::string& state = t.placed->state;
        if (t.thing->placing == Thing::fixed) {
            if (!isWhole()) return;
            Model model = stance_->before(scene, state);
            model.image = imageOf(*t.placed);
            buildInto(model, t.placed->thing);
            return;
        }
        Model model{scene,     {(t.x1 + t.x2) / 2, t.low, t.distance},
                    t.width(), t.high - t.low,
                    t.depth,   state};
        model.image = imageOf(*t.placed);
        for (const Standing& other : things_) {
            const bool isInside = other.thing->placing == Thing::hangs && other.thing != t.thing &&
                                  other.side == t.side;
            if (isInside)
                model.gaps.push_back({other.x1 - model.foot.x, other.low - t.low,
                                      other.x2 - model.foot.x, other.high - t.low});
        }
        if (t.side != 0) {
            const Model wall{scene, {t.distance * static_cast<float>(t.side), 0, 0}, 1, 1, 1};
            const float along = (t.x1 + t.x2) / 2 * static_cast<float>(-t.side);
            Model turned =
                wall.part(0, 0, 0, 1, 1, 1, "", {90.0f * static_cast<float>(t.side), 0, 0})
                    .part(along, t.low, 0, t.width(), t.high - t.low, t.depth, state);
            turned.image = model.image;
            buildInto(turned, t.placed->thing);
            return;
        }
        if (t.thing->placing == Thing::floor)
            model.depth = std::min(model.depth, depth_ - t.distance);
        if (t.thing->placing == Thing::top && t.low > 0.12f) model.foot = support(scene, t);
        const size_t before = scene.size();
        buildInto(model, t.placed->thing);
        // Round things are built around their middle and would stand out over the edge.
        if (t.thing->placing == Thing::top) scene.rest(before, {0, 0, -1}, model.foot);
    }

    // What a thing stands on: furniture that is there, else a table of its own. Tells its place.
    Vec support(Scene& scene, const Standing& t) const {
        for (const Standing& other : things_) {
            if (other.thing->placing != Thing::floor && other.thing->placing != Thing::stands)
                continue;
            const float middle = (t.frame.x1 + t.frame.x2) / 2;
            const bool isUnder = middle > other.frame.x1 && middle < other.frame.x2 &&
                                 t.frame.y2 > other.frame.y1 - 30 && t.frame.y2 < other.frame.y2;
            if (!isUnder) continue;
            const float far = std::min(other.distance + other.depth * 0.3f, depth_ - t.depth),
                        low = eye_.upward(t.frame.y2, far),
                        top = mix(other.low, other.high, other.thing->rim);
            if (other.side != 0) return {(t.x1 + t.x2) / 2, t.low, far};
            return {eye_.across(middle, far), std::abs(low - top) < 0.2f ? top : low, far};
        }
        const float front = std::min(t.distance, depth_ - t.depth),
                    deep = std::min(t.depth * 1.5f, depth_ - front + t.depth * 0.2f);
        const Model table{
            scene, {(t.x1 + t.x2) / 2, 0, front - t.depth * 0.2f}, t.width() * 1.3f, t.low, deep};
        buildInto(table, t.low < 0.95f ? "table" : "cabinet");
        return {(t.x1 + t.x2) / 2, t.low, front};
    }

    // A surface that carries a small thing: a place on it, and which way it looks.
    struct Rest {
        Vec place, face;
        bool isFlat() const { return face.y > 0.7f; }
    };

    // Where the walls aren't made for them, what hangs is laid there, too.
    bool isLaid(const Standing& thing) const {
        return thing.thing->placing == Thing::held ||
               (isWhole() && thing.thing->placing == Thing::hangs);
    }

    // Small things lie on or hang at whatever is there.
    void layDown(Scene& scene) const {
        std::vector<std::pair<const Standing*, Rest>> small;
        size_t laid = 0;
        auto layAll = [&] {
            for (; laid < small.size(); ++laid) lay(scene, *small[laid].first, small[laid].second);
        };
        for (const Standing& thing : things_) {
            if (!isLaid(thing)) continue;
            const float x = (thing.frame.x1 + thing.frame.x2) / 2,
                        y = (thing.frame.y1 + thing.frame.y2) / 2;
            // A plate on its mat, a key on a letter.
            const bool isOnOther = std::any_of(small.begin(), small.end(), [&](const auto& other) {
                const Frame& f = other.first->frame;
                return x > f.x1 && x < f.x2 && y > f.y1 && y < f.y2;
            });
            if (isOnOther) layAll();
            if (small.empty() || isOnOther) scene.prepare();
            small.push_back({&thing, restFor(scene, thing, isOnOther)});
        }
        layAll();
    }

    Rest restFor(const Scene& scene, const Standing& thing, bool isOnOther) const {
        const Frame& f = thing.frame;
        const float middle = (f.x1 + f.x2) / 2;
        // What stands is carried by what is at its foot.
        if (thing.thing->isUpright && !surface_) {
            const Rest foot = restAt(scene, middle, f.y2 - 0.06f * f.height());
            if (foot.isFlat()) return foot;
        }
        // On the rim of furniture, where a ray would just miss it.
        for (const Standing& other : things_) {
            if (isOnOther || other.thing->placing != Thing::floor || middle < other.frame.x1 ||
                middle > other.frame.x2)
                continue;
            const Vec rim{eye_.across(middle, other.distance),
                          mix(other.low, other.high, other.thing->rim),
                          other.distance + 0.15f * other.depth};
            if (std::abs(eye_.row(rim) - f.y2) < 0.6f * f.height() + 12) return {rim, {0, 1, 0}};
        }
        // What it lies on is met in its middle; what it hangs at must not hide it.
        Rest rest = restAt(scene, middle, (f.y1 + f.y2) / 2);
        const float in = isWhole() ? 0.02f : 0.2f;  // there walls are seen aslant
        for (const auto& [x, y] :
             {std::pair{in, in}, {1 - in, in}, {in, 1 - in}, {1 - in, 1 - in}}) {
            const Vec place = restAt(scene, mix(f.x1, f.x2, x), mix(f.y1, f.y2, y)).place;
            if (!rest.isFlat() && place.z < rest.place.z) rest.place = place;
        }
        // Not lost in the dark of a hole.
        if (!rest.isFlat()) rest.place.z = std::min(rest.place.z, depth_ - 0.02f);
        return rest;
    }

    Rest restAt(const Scene& scene, float x, float y) const {
        const Ray ray = eye_.through(x, y);
        Hit hit;
        if (!scene.meet(ray, hit)) return {{0, 0, depth_}, {0, 0, -1}};
        const Corner* c = hit.triangle->corners;
        const Vec face = normalized(cross(c[1].place - c[0].place, c[2].place - c[0].place));
        return {ray.from + ray.way * hit.distance, dot(face, ray.way) > 0 ? -face : face};
    }

    void lay(Scene& scene, const Standing& thing, const Rest& rest) const {
        const Frame& f = thing.frame;
        const Vec& size = thing.thing->size;
        // A long thing in an upright frame lies across it.
        const bool isTurned = size.x > 1.6f * size.y
                                  ? f.height() > 1.4f * f.width()
                                  : size.y > 1.6f * size.x && f.width() > 1.4f * f.height();
        const float frameWide = isTurned ? f.height() : f.width(),
                    frameHigh = isTurned ? f.width() : f.height();
        // A coin in a flat frame lies on the table, as wide as the frame.
        const bool isInFlatFrame = frameHigh < 0.55f * frameWide * size.y / size.x,
                   lies = thing.thing->isCoin && isInFlatFrame && rest.isFlat();
        const float natural = lies ? frameWide / size.x
                                   : std::min(frameWide / size.x, frameHigh / size.y),
                    stretch = thing.thing->stretch;
        float x = (f.x1 + f.x2) / 2, y = (f.y1 + f.y2) / 2, scale = 1;
        const size_t before = scene.size();
        // Leaning and lying change what it covers, so it is measured and put right.
        for (int attempt = 0; attempt < 4; ++attempt) {
            const Vec facing = rest.isFlat() ? rest.face : Vec{0, 0, -1};
            const Ray ray = eye_.through(x, y);
            const float slant = dot(ray.way, facing);
            const float far = slant < -0.01f ? dot(rest.place - ray.from, facing) / slant
                                             : length(rest.place - ray.from);
            const Vec place =
                ray.from + ray.way * std::clamp(far, 0.2f, std::max(12.0f, place_.longest));
            const float metres = scale * place.z / Eye::focus;
            const float wide = std::min(frameWide, size.x * natural * stretch) * metres,
                        high = std::min(lies ? frameWide : frameHigh, size.y * natural * stretch) *
                               metres;
            const Model middle{scene,
                               place,
                               wide,
                               high,
                               0.35f * std::min(wide, high),
                               thing.placed->thing + " " + thing.placed->state};
            // On a table it leans back, as if it lay there and the eye looked down on it. Seen from
            // above, what stands reaches towards the eye.
            const bool standsUp = thing.thing->isUpright && surface_;
            float tipped = 0;
            if (standsUp) {
                tipped = -52;
            } else if (rest.isFlat() && !thing.thing->isUpright) {
                tipped = lies ? 78 : 50;
            } else if (surface_ && isInFlatFrame) {
                tipped = 60;  // a round thing in a flat frame leans
            }
            const Model turned = middle.part(0, 0, 0, wide, high, middle.depth, "",
                                             {0, tipped, isTurned ? 84.0f : 0});
            Model model = turned.part(0, -high / 2, 0, wide, high, middle.depth);
            model.image = imageOf(*thing.placed);
            scene.shrink(before);
            buildInto(model, thing.placed->thing);
            if (!rest.isFlat() && thing.thing->isUpright && !surface_) {
                const float board = 0.08f * (wide + high);
                buildInto({scene, place - Vec{0, high / 2 + board, 0}, wide * 1.5f, board, wide},
                          "wall shelf");
            }
            if (rest.isFlat()) {
                scene.rest(before, {0, -1, 0}, rest.place + Vec{0, 0.001f, 0});
            } else {
                scene.rest(before, {0, 0, 1}, place - Vec{0, 0, 0.001f});
            }
            const Frame seen = covered(scene, before);
            const float over = std::max(seen.width() / f.width(), seen.height() / f.height());
            const float dx = (f.x1 + f.x2 - seen.x1 - seen.x2) / 2,
                        dy = (f.y1 + f.y2 - seen.y1 - seen.y2) / 2;
            if (over <= 1.02f && std::abs(dx) < 3 && std::abs(dy) < 3) break;
            scale /= std::max(0.7f, over * 1.02f);
            x += dx;
            y += dy;
        }
    }

    const View& first_;
    const Place& place_;
    const Stance* stance_;  // in a place that is built as a whole
    Dice dice_;
    std::vector<Standing> things_;
    std::vector<Frame> taken_;  // in the first state
    const Thing* surface_ = nullptr;
    std::string surfaceState_;
    Eye eye_;
    float depth_ = 0, left_ = 0, right_ = 0, height_ = 3;
};

}  // namespace

Scene arranged(const View& view) { return Arrangement(view).build(); }
Scene arranged(const View& view, const Stance& stance) {
    return Arrangement(view, &stance).build();
}

Frame covered(const Scene& scene, size_t since) {
    Frame frame = nothingYet;
    for (const Vec& corner : scene.corners(since, scene.size())) include(frame, scene.eye, corner);
    return frame;
}

}  // namespace scenery
