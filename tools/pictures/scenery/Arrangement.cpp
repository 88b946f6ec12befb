/*
 * Turns a view, whose things are given as frames in a picture, into a scene of models in space.
 * The space follows from the view's first state: either a place built as a whole and seen from a
 * stance, or walls or a surface fitted to the things. Into it go the surroundings, then the large
 * things, then the small ones, whose places are found by sending rays from the eye at what is
 * already built. Outside whole places, small things are also built, measured in the picture and
 * corrected until they fit their frames.
 */
#include "Arrangement.h"

#include "FourWalls.h"
#include "Prints.h"
#include "SharedThing.h"

namespace scenery {

namespace {

std::shared_ptr<const Picture> imageOf(const Placed& placed) {
    return placed.text.empty() ? nullptr : prints::written(placed.thing, placed.text);
}

// Inside out, so that the first place included sets all four edges. A frame that gets no place
// stays like this.
constexpr Frame nothingYet{1e9f, 1e9f, -1e9f, -1e9f};
void include(Frame& frame, const Eye& eye, const Vec& place) {
    const float x = eye.column(place), y = eye.row(place);
    frame = {std::min(frame.x1, x), std::min(frame.y1, y), std::max(frame.x2, x),
             std::max(frame.y2, y)};
}

// The members are initialized in the order of their declaration, and later ones use earlier ones:
// the stance needs the place and the first state, the backdrop needs the stance. Keep that order
// when adding one.
class Arrangement {
  public:
    // Depth, height and light follow from the room's first state, so that they never change.
    explicit Arrangement(const View& view, const Stance* stance = nullptr)
        : view_(view),
          first_(view.first ? *view.first : view),
          place_(placeOf(view.area)),
          stance_(stance ? stance : stanceIn(place_, first_.seed)),
          backdrop_(stance_ ? nullptr : &backdropOf(view.area)),
          dice_(view.seed * 7919 + 13),
          things_(standingIn(first_)) {
        // The space has to be set before anything is stood in it. A whole place has no walls to
        // fit to the things, so its bounds are simply wide.
        if (isWhole()) {
            constexpr float far = 14;
            space_ = {{stance_->height, stance_->horizon}, far, -far, far};
            standAll();
        } else {
            space_ = wallsAround(things_, first_, *backdrop_, dice_);
        }
        // Kept before the things are replaced by those of the present state, so that clutter
        // avoids the same frames in every state and doesn't jump.
        for (const Standing& thing : things_) taken_.push_back(thing.frame);
        if (!view.first) return;
        things_ = standingIn(view);
        standAll();
        // The surface was picked in the first state, but is to be shown in its present one.
        for (const Standing& thing : things_) {
            if (thing.thing == space_.surface) space_.surfaceState = thing.placed->state;
        }
    }

    Scene build() const {
        Scene scene;
        scene.isCensored = first_.isCensored;
        scene.eye = space_.eye;
        scene.ambient = place_.ambient;
        scene.haze = place_.haze;
        scene.tone = place_.tone;
        scene.adapting = place_.adapting;
        const Model model{scene, {}, 1, 1, 1};
        const bool isWatched = first_.seed % 5 == 3;
        std::vector<Gap> feet, holes;
        // Both lists concern the back wall, side 0. Holes follow the present state, so a thing can
        // open the wall in one state and not in another. Feet reach down to the floor whatever the
        // thing's own lower edge.
        for (const Standing& t : things_) {
            if (t.side == 0 && t.thing->opensWall(t.placed->state))
                holes.push_back({t.x1, t.low, t.x2, t.high});
            if (t.thing->placing == Thing::stands && t.side == 0)
                feet.push_back({t.x1, 0, t.x2, t.high});
        }
        std::sort(feet.begin(), feet.end(), [](const Gap& a, const Gap& b) { return a.x1 < b.x1; });

        std::vector<Frame> clutter;
        // Boxes are compared as the eye sees them, not in space: clutter far behind a thing still
        // counts as in its way. Each piece reported through the last function of `room` is added
        // to `clutter`, so later pieces avoid it.
        const auto isEmpty = [&](const Vec& low, const Vec& high) {
            const Frame frame = covering(low, high);
            return !meetsAny(frame, first_.changing) && !meetsAny(frame, taken_) &&
                   !meetsAny(frame, clutter);
        };
        const Room room{
            model,
            space_.left,
            space_.right,
            space_.height,
            space_.depth,
            feet,
            holes,
            isWatched,
            [&](const Vec& low, const Vec& high) {
                // Stricter than `isEmpty`: this also keeps out of the frames that have to stay
                // clear.
                return isEmpty(low, high) && !meetsAny(covering(low, high), first_.clear);
            },
            isEmpty,
            [&](const Vec& low, const Vec& high) { clutter.push_back(covering(low, high)); }};
        // A copy, so that building doesn't change the arrangement. The lights get another copy
        // further down, and so don't depend on how often the backdrop throws the dice.
        Dice dice = dice_;
        if (isWhole()) {
            place_.build(stance_->wholePlace(scene));
            for (const Signs& signs : place_.signs) paint(stance_->wholePlace(scene), signs);
        } else if (space_.surface) {
            // Centred on the eye's height: at a depth of 1.2 it is 3.6 wide and goes from 1.2
            // below the eye to 1.2 above.
            space_.surface->build({scene,
                                   {0, space_.eye.height - space_.depth, space_.depth},
                                   space_.depth * 3,
                                   space_.depth * 2,
                                   0.1f,
                                   space_.surfaceState});
        } else {
            buildWalls(model, *backdrop_, space_, things_,
                       static_cast<float>(first_.seed % 97) * 1.7f);
            if (backdrop_->dress) backdrop_->dress(room, dice);
        }
        // These must be there before the small things, which are laid on them. The surface was
        // built above already.
        for (const Standing& thing : things_) {
            if (!isLaid(thing) && thing.thing->placing != Thing::surface) put(scene, thing);
        }
        Dice other = dice_;
        if (!isWhole()) backdrop_->lights(room, other);
        layDown(scene);
        // Added after the laying, so no small thing comes to rest on them. They are placed by the
        // stance, which exists only in a whole place.
        for (const Placed& placed : view_.things) {
            if (placed.shared) placed.shared->addTo(scene, *stance_);
        }
        return scene;
    }

  private:
    // Null if the place has no stance for this seed, which makes the arrangement a room with a
    // backdrop.
    static const Stance* stanceIn(const Place& place, uint32_t seed) {
        const auto found = place.stances.find(seed);
        return found == place.stances.end() ? nullptr : &found->second;
    }
    bool isWhole() const { return stance_; }

    void standAll() {
        for (Standing& thing : things_) stand(thing, space_, first_.things);
    }

    Frame covering(const Vec& low, const Vec& high) const {
        Frame frame = nothingYet;
        // The three bits pick low or high for x, y and z: corner 5 is high x, low y, high z. Depth
        // is at least 0.2, so that a corner beside or behind the eye still counts as in front of
        // it.
        for (int corner = 0; corner < 8; ++corner) {
            include(frame, space_.eye,
                    {corner & 1 ? high.x : low.x, corner & 2 ? high.y : low.y,
                     std::max(0.2f, corner & 4 ? high.z : low.z)});
        }
        return frame;
    }

    static bool meetsAny(const Frame& frame, const std::vector<Frame>& others) {
        return std::any_of(others.begin(), others.end(),
                           [&](const Frame& other) { return frame.meets(other); });
    }

    static void paint(const Model& whole, const Signs& signs) {
        const float high = signs.wide * 0.65f;
        const bool isLying = std::string(signs.state) == "lying";
        // A model's origin is the middle of its foot. So the first part turns around the middle of
        // the signs, and the second moves down by half their height to keep them centred there.
        Model wall = whole
                         .part(signs.middle.x, signs.middle.y, signs.middle.z, 1, 1, 1, "",
                               {signs.facing, isLying ? 90.0f : 0, 0})
                         .part(0, -high / 2, 0, signs.wide, high, 0.01f, signs.state);
        wall.image = prints::symbols(prints::signsOfTrip(signs.trip, signs.first));
        buildInto(wall, "painted signs");
    }

    void put(Scene& scene, const Standing& t) const {
        const std::string& state = t.placed->state;
        // Fixed things belong to a whole place and are built in its coordinates, not at those of
        // `t`. Elsewhere they are left out.
        if (t.thing->placing == Thing::fixed) {
            if (!isWhole()) return;
            Model model = stance_->wholePlace(scene, state);
            model.image = imageOf(*t.placed);
            buildInto(model, t.placed->thing);
            return;
        }
        Model model{scene,     {(t.x1 + t.x2) / 2, t.low, t.distance},
                    t.width(), t.high - t.low,
                    t.depth,   state};
        model.image = imageOf(*t.placed);
        // What hangs on the same side is passed on as gaps, measured from this model's foot: with
        // the foot at x = 1, something from 1.2 to 1.6 becomes a gap from 0.2 to 0.6. Things of
        // the same kind don't count.
        for (const Standing& other : things_) {
            const bool isInside = other.thing->placing == Thing::hangs && other.thing != t.thing &&
                                  other.side == t.side;
            if (isInside)
                model.gaps.push_back({other.x1 - model.foot.x, other.low - t.low,
                                      other.x2 - model.foot.x, other.high - t.low});
        }
        // On a side wall, `distance` is how far the wall is to the side, and x1 and x2 run along
        // it. The wall is turned by a quarter, to the left or right, and `along` changes its sign
        // with the side to match.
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
        // Keeps it from reaching through the back wall: at distance 2.5 in a space 3 deep, it gets
        // at most 0.5.
        if (t.thing->placing == Thing::floor)
            model.depth = std::min(model.depth, space_.depth - t.distance);
        if (t.thing->placing == Thing::top && t.low > 0.12f) model.foot = support(scene, t);
        // Taken after `support`, which may build a table. Otherwise the table would be moved
        // together with the thing.
        const size_t before = scene.size();
        buildInto(model, t.placed->thing);
        // Round things are built around their middle, and would stick out over the edge.
        if (t.thing->placing == Thing::top) scene.moveAgainst(before, {0, 0, -1}, model.foot);
    }

    // Finds the furniture that a thing stands on, or builds it a table of its own. Returns where
    // the thing goes.
    Vec support(Scene& scene, const Standing& t) const {
        // The first match counts. It is sought in the picture: the thing's middle must lie between
        // the sides of the furniture, and its foot between the lower edge and 30 above the upper
        // one.
        for (const Standing& other : things_) {
            if (other.thing->placing != Thing::floor && other.thing->placing != Thing::stands)
                continue;
            const float middle = (t.frame.x1 + t.frame.x2) / 2;
            const bool isUnder = middle > other.frame.x1 && middle < other.frame.x2 &&
                                 t.frame.y2 > other.frame.y1 - 30 && t.frame.y2 < other.frame.y2;
            if (!isUnder) continue;
            // A bit behind the furniture's front, but with room for the thing before the back
            // wall. `low` is the height at which the foot appears in the right row at that
            // distance.
            const float far = std::min(other.distance + other.depth * 0.3f, space_.depth - t.depth),
                        low = space_.eye.upward(t.frame.y2, far),
                        top = mix(other.low, other.high, other.thing->restingHeight);
            if (other.side != 0) return {(t.x1 + t.x2) / 2, t.low, far};
            // A foot close to the resting height is put exactly there: 0.74 becomes 0.80. One
            // further off keeps its height, for instance in front of a lower shelf.
            return {space_.eye.across(middle, far), std::abs(low - top) < 0.2f ? top : low, far};
        }
        // The table starts 0.2 of the thing's depth before it and ends at the back wall at the
        // latest. As `front` leaves room for the thing, `deep` is at least 1.2 of that depth,
        // enough to carry all of it.
        const float front = std::min(t.distance, space_.depth - t.depth),
                    deep = std::min(t.depth * 1.5f, space_.depth - front + t.depth * 0.2f);
        const Model table{
            scene, {(t.x1 + t.x2) / 2, 0, front - t.depth * 0.2f}, t.width() * 1.3f, t.low, deep};
        buildInto(table, t.low < 0.95f ? "table" : "cabinet");
        return {(t.x1 + t.x2) / 2, t.low, front};
    }

    // A surface that holds a small thing: a place on it, and the way it faces.
    struct Rest {
        // `face` has length 1 and points to the eye's side of the surface, or straight up on a
        // rim. Flat means tilted by less than about 45 degrees.
        Vec place, face;
        bool isFlat() const { return face.y > 0.7f; }
    };

    // Small things are laid on whatever is there. In a place that is built as a whole, so is what
    // hangs, since the walls aren't made to fit it.
    bool isLaid(const Standing& thing) const {
        return thing.thing->placing == Thing::held ||
               (isWhole() && thing.thing->placing == Thing::hangs);
    }

    // Puts small things on whatever is there already, lying or hanging.
    void layDown(Scene& scene) const {
        std::vector<std::pair<const Standing*, Rest>> small;
        // How many of `small` are built. The others have a rest but aren't in the scene yet, so
        // rays don't meet them.
        size_t laid = 0;
        auto layAll = [&] {
            for (; laid < small.size(); ++laid) {
                const auto& [thing, rest] = small[laid];
                isWhole() ? layAsItIs(scene, *thing, rest) : lay(scene, *thing, rest);
            }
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
            // Rays need a prepared scene, and it only changes when things are laid. So this is
            // done before the first ray and after each `layAll`, not for every thing.
            if (small.empty() || isOnOther) scene.prepare();
            small.push_back({&thing, restFor(scene, thing, isOnOther)});
        }
        layAll();
    }

    Rest restFor(const Scene& scene, const Standing& thing, bool isOnOther) const {
        const Frame& f = thing.frame;
        const float middle = (f.x1 + f.x2) / 2;
        // What stands upright rests on whatever is at its foot.
        if (thing.thing->isUpright && !space_.surface) {
            // Slightly above the lower edge: for a frame 50 high that ends at row 100, the ray
            // goes through row 97. If it meets a wall, the search goes on below.
            const Rest foot = restAt(scene, middle, f.y2 - 0.06f * f.height());
            if (foot.isFlat()) return foot;
        }
        if (isWhole()) return restAt(scene, middle, (f.y1 + f.y2) / 2);
        // On the rim of furniture, which a ray would just miss.
        for (const Standing& other : things_) {
            // A thing on another small one has to rest on that, not on the furniture beneath both.
            if (isOnOther || other.thing->placing != Thing::floor || middle < other.frame.x1 ||
                middle > other.frame.x2)
                continue;
            const Vec rim{space_.eye.across(middle, other.distance),
                          mix(other.low, other.high, other.thing->restingHeight),
                          other.distance + 0.15f * other.depth};
            // The rim has to appear near the thing's lower edge: within 24 for a frame 20 high.
            if (std::abs(space_.eye.row(rim) - f.y2) < 0.6f * f.height() + 12)
                return {rim, {0, 1, 0}};
        }
        // A surface that it lies on is met in its middle. One that it hangs on must not hide it, so
        // there the point nearest to the eye counts.
        Rest rest = restAt(scene, middle, (f.y1 + f.y2) / 2);
        for (const auto& [x, y] :
             {std::pair{0.2f, 0.2f}, {0.8f, 0.2f}, {0.2f, 0.8f}, {0.8f, 0.8f}}) {
            // Only the place is replaced. The face stays that of the middle, so a nearer edge
            // doesn't change how the thing is turned.
            const Vec place = restAt(scene, mix(f.x1, f.x2, x), mix(f.y1, f.y2, y)).place;
            if (!rest.isFlat() && place.z < rest.place.z) rest.place = place;
        }
        // It must not get lost in the dark of a hole.
        if (!rest.isFlat()) rest.place.z = std::min(rest.place.z, space_.depth - 0.02f);
        return rest;
    }

    Rest restAt(const Scene& scene, float x, float y) const {
        const Ray ray = space_.eye.through(x, y);
        Hit hit;
        // A ray that meets nothing counts as meeting a back wall at full depth that faces the eye.
        if (!scene.meet(ray, hit)) return {{0, 0, space_.depth}, {0, 0, -1}};
        const Corner* c = hit.triangle->corners;
        // The corners may run either way round, so a face that points along the ray is reversed.
        const Vec face = normalized(cross(c[1].place - c[0].place, c[2].place - c[0].place));
        return {ray.from + ray.way * hit.distance, dot(face, ray.way) > 0 ? -face : face};
    }

    // Whether a long thing has to be turned to fit its frame: a wide one in an upright frame, or a
    // tall one in a wide frame.
    static bool isTurned(const Standing& thing) {
        const Frame& f = thing.frame;
        const Vec& size = thing.thing->size;
        // A thing of 3 by 1 in a frame of 40 by 60 is turned, since 60 is more than 1.4 times 40.
        // One that is almost square never is.
        return size.x > 1.6f * size.y ? f.height() > 1.4f * f.width()
                                      : size.y > 1.6f * size.x && f.width() > 1.4f * f.height();
    }

    // The thing can be seen from other rooms, too, so an item has its natural size and lies flat,
    // or hangs flat on its wall.
    void layAsItIs(Scene& scene, const Standing& thing, const Rest& rest) const {
        const Vec &size = thing.thing->size, &face = rest.face;
        // A length in the picture times depth over focus is a length in space, so `fitting` is the
        // scale at which the thing just fits its frame.
        const float fitting = rest.place.z / Eye::focus *
                              std::min(thing.frame.width() / size.x, thing.frame.height() / size.y),
                    scale = thing.thing->placing == Thing::held ? 1 : fitting;
        const float wide = size.x * scale, high = size.y * scale;
        const bool isAcross = isTurned(thing);
        float turned = 0, tipped = 0;
        if (!rest.isFlat()) {
            // A wall that faces the eye, (0, 0, -1), gives 0 degrees, and one that faces (-1, 0,
            // 0) gives 90.
            turned = std::atan2(-face.x, -face.z) * 180 / pi;
        } else if (!thing.thing->isUpright) {
            // Its far side lies a finger's width higher, so that a player who is to take it sees
            // more than its edge.
            constexpr float finger = 0.03f, steepest = 0.64f;
            // The side that leads away from the eye counts, which is the width if it lies across.
            // For 0.1 the tilt is about 17 degrees, so it is tipped by 73. The limit keeps short
            // things from standing up, and asin within its range.
            tipped =
                90 - std::asin(std::min(steepest, finger / (isAcross ? wide : high))) * 180 / pi;
        }
        const size_t before = scene.size();
        Model model = Model{scene, rest.place, 1, 1, 1}
                          .part(0, 0, 0, 1, 1, 1, "", {turned, tipped, isAcross ? 84.0f : 0})
                          .part(0, -high / 2, 0, wide, high, 0.35f * std::min(wide, high),
                                thing.placed->thing + " " + thing.placed->state);
        model.image = imageOf(*thing.placed);
        buildInto(model, thing.placed->thing);
        const Vec up = rest.isFlat() ? Vec{0, 1, 0} : face;
        // A millimetre off the surface, so that the two don't coincide.
        scene.moveAgainst(before, -up, rest.place + up * 0.001f);
    }

    void lay(Scene& scene, const Standing& thing, const Rest& rest) const {
        const Frame& f = thing.frame;
        const Vec& size = thing.thing->size;
        // Frame sizes along the thing's own axes, hence swapped if it is turned.
        const float frameWide = isTurned(thing) ? f.height() : f.width(),
                    frameHigh = isTurned(thing) ? f.width() : f.height();
        // A coin in a flat frame lies on the table, as wide as the frame.
        const bool isInFlatFrame = frameHigh < 0.55f * frameWide * size.y / size.x,
                   lies = thing.thing->isCoin && isInFlatFrame && rest.isFlat();
        // The scale in the picture at which it fits. `stretch` lets each side grow beyond that, up
        // to the frame: 2 by 2 in a frame of 60 by 30 has a scale of 15, and a stretch of 1.5
        // makes it 45 by 30.
        const float natural = lies ? frameWide / size.x
                                   : std::min(frameWide / size.x, frameHigh / size.y),
                    stretch = thing.thing->stretch;
        float x = (f.x1 + f.x2) / 2, y = (f.y1 + f.y2) / 2, scale = 1;
        const size_t before = scene.size();
        // Leaning and lying change how much of the picture it covers, so that is measured and
        // corrected.
        for (int attempt = 0; attempt < 4; ++attempt) {
            const Vec facing = rest.isFlat() ? rest.face : Vec{0, 0, -1};
            const Ray ray = space_.eye.through(x, y);
            const float slant = dot(ray.way, facing);
            // Where the ray meets the plane through the resting place. A ray that runs along the
            // plane or away from it has no useful meeting point, so the plain distance to the
            // place is used.
            const float far = slant < -0.01f ? dot(rest.place - ray.from, facing) / slant
                                             : length(rest.place - ray.from);
            const Vec place = ray.from + ray.way * std::clamp(far, 0.2f, 12.0f);
            // Meters for one unit of the picture at this depth, times the correction so far.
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
            // On a table it leans back, as if it lay there and the eye looked down on it. On a
            // surface seen from above, upright things reach towards the eye.
            const bool standsUp = thing.thing->isUpright && space_.surface;
            float tipped = 0;
            if (standsUp) {
                tipped = -52;
            } else if (rest.isFlat() && !thing.thing->isUpright) {
                tipped = lies ? 78 : 50;
            } else if (space_.surface && isInFlatFrame) {
                tipped = 60;  // a round thing in a flat frame leans
            }
            const Model turned = middle.part(0, 0, 0, wide, high, middle.depth, "",
                                             {0, tipped, isTurned(thing) ? 84.0f : 0});
            Model model = turned.part(0, -high / 2, 0, wide, high, middle.depth);
            model.image = imageOf(*thing.placed);
            // Removes what the attempt before has built, including its shelf.
            scene.shrink(before);
            buildInto(model, thing.placed->thing);
            if (!rest.isFlat() && thing.thing->isUpright && !space_.surface) {
                // The top of the board is half the height below the middle, right under the
                // thing's foot.
                const float board = 0.08f * (wide + high);
                buildInto({scene, place - Vec{0, high / 2 + board, 0}, wide * 1.5f, board, wide},
                          "wall shelf");
            }
            if (rest.isFlat()) {
                scene.moveAgainst(before, {0, -1, 0}, rest.place + Vec{0, 0.001f, 0});
            } else {
                scene.moveAgainst(before, {0, 0, 1}, place - Vec{0, 0, 0.001f});
            }
            const Frame seen = covered(scene, before);
            // The worse of the two directions. Above 1, it sticks out of its frame.
            const float over = std::max(seen.width() / f.width(), seen.height() / f.height());
            const float dx = (f.x1 + f.x2 - seen.x1 - seen.x2) / 2,
                        dy = (f.y1 + f.y2 - seen.y1 - seen.y2) / 2;
            // Being smaller than the frame is accepted if it is centred.
            if (over <= 1.02f && std::abs(dx) < 3 && std::abs(dy) < 3) break;
            // Too large by 1.2, it shrinks by 1.22, a little more than needed. The limit keeps a
            // small one from growing by more than 1.43 at once.
            scale /= std::max(0.7f, over * 1.02f);
            x += dx;
            y += dy;
        }
    }

    // References into the caller's view, which has to outlive this object. Both are the same view
    // if it is the first state itself.
    const View &view_, &first_;
    const Place& place_;
    const Stance* stance_;      // in a place that is built as a whole
    const Backdrop* backdrop_;  // elsewhere
    Dice dice_;
    std::vector<Standing> things_;
    std::vector<Frame> taken_;  // in the first state
    Space space_;
};

}  // namespace

Scene arranged(const View& view) { return Arrangement(view).build(); }
// The given stance takes the place of the one that the seed would pick.
Scene arranged(const View& view, const Stance& stance) {
    return Arrangement(view, &stance).build();
}

Frame covered(const Scene& scene, size_t since) {
    // Only the corners added from `since` on count. Without any, the frame stays inside out.
    Frame frame = nothingYet;
    for (const Vec& corner : scene.corners(since, scene.size())) include(frame, scene.eye, corner);
    return frame;
}

}  // namespace scenery
