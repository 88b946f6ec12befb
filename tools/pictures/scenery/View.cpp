#include "View.h"

#include <algorithm>
#include <functional>
#include <future>
#include <list>
#include <mutex>
#include <sstream>
#include <stdexcept>
#include <unordered_map>

#include "Arrangement.h"
#include "SharedThing.h"
#include "Things.h"

namespace scenery {

namespace {

// A view that has been built. Its light is worked out when the first picture of it is taken.
struct Set {
    Scene scene;
    const size_t size = 180 * scene.size();  // in bytes, when it is lit
    const uint64_t fingerprint = scene.fingerprint();
    std::once_flag isLit = {};
};

size_t sizeOf(const std::shared_ptr<Set>& set) { return set->size; }
size_t sizeOf(const Picture& picture) { return picture.pixels.size(); }

// Keeps the latest results by their inputs, as many as fit into `capacity` bytes. Whoever asks for
// one that is being made waits for it.
template <typename Made, size_t capacity>
class Latest {
  public:
    Made of(const std::string& inputs, const std::function<Made()>& make) {
        std::unique_lock lock(mutex_);
        const auto find = [&] { return std::ranges::find(last_, inputs, &Known::inputs); };
        if (const auto known = find(); known != last_.end()) {
            last_.splice(last_.begin(), last_, known);
        } else {
            const auto attempt = [this, inputs, make] {
                try {
                    return make();
                } catch (...) {  // forgotten, as there may be memory for it the next time
                    const std::lock_guard again(mutex_);
                    std::erase_if(last_, [&](const Known& each) { return each.inputs == inputs; });
                    throw;
                }
            };
            last_.push_front({inputs, std::async(std::launch::deferred, attempt).share()});
        }
        const auto future = last_.front().made;
        lock.unlock();
        const Made made = future.get();
        lock.lock();
        if (const auto known = find(); known != last_.end()) known->size = sizeOf(made);
        size_t taken = 0;
        std::erase_if(last_, [&](const Known& each) {
            return each.size > 0 && (taken += each.size) > capacity;
        });
        return made;
    }

  private:
    struct Known {
        std::string inputs;
        std::shared_future<Made> made;
        size_t size = 0;  // in bytes, when it is made
    };
    std::list<Known> last_;  // the latest first
    std::mutex mutex_;
};

// Numbers that follow from a view, kept long after its scene has been dropped. If two threads ask
// at once, both work it out.
template <typename Number>
class Remembered {
  public:
    Number of(const std::string& inputs, const std::function<Number()>& find) {
        std::unique_lock lock(mutex_);
        if (const auto known = all_.find(inputs); known != all_.end()) return known->second;
        lock.unlock();
        const Number number = find();
        lock.lock();
        return all_[inputs] = number;
    }

  private:
    std::unordered_map<std::string, Number> all_;
    std::mutex mutex_;
};

// The view that has to be built for this one: the room's first state, if nothing has changed since.
const View& shownBy(const View& view) {
    const bool isFirst =
        view.first && inputsOf({.things = view.things}) == inputsOf({.things = view.first->things});
    return isFirst ? *view.first : view;
}

// A room's pictures show the same few views again and again, one after the other.
std::shared_ptr<Set> setOf(const View& shown) {
    static Latest<std::shared_ptr<Set>, 150'000'000> sets;
    return sets.of(inputsOf(shown), [shown] { return std::make_shared<Set>(arranged(shown)); });
}

// All states of a room are exposed like its first one.
std::shared_ptr<const Scene> lit(const View& view) {
    static Remembered<float> exposures;
    const View& shown = shownBy(view);
    const std::shared_ptr<Set> set = setOf(shown);
    std::call_once(set->isLit, [&] {
        Scene& scene = set->scene;
        scene.prepare();
        const View& first = shown.first ? *shown.first : shown;
        scene.exposure = exposures.of(inputsOf(first), [&] {
            return shown.first ? lit(first)->exposure : exposureFor(scene);
        });
    });
    return {set, &set->scene};
}

constexpr Region itemFrame{128, 72, 1024, 576};

// The item in the middle, as large as the frame allows, but clear of its name at the frame's lower
// edge.
Scene itemScene(const std::string& key) {
    constexpr float wide = 900, high = 385, lowest = 510;
    const Thing& thing = items().at(key);
    Scene scene;
    scene.ambient = {0.05f, 0.055f, 0.065f};
    // A dark room over a warm floor, with a long lamp above and a narrow, colder one to the right:
    // one knows metal by bright bands beside dark ones. Flat metal shows the lights in front of it,
    // which nothing else mirrors: they would lie like fog on dark glass.
    scene.gleams = {
        {{0, -1, 0}, 0.1f, 0.9f, {5, 3, 1.5f}},
        {{0, 0, -1}, 0.5f, 1, {1.5f, 1.5f, 1.5f}, {}, 1, 0},
        {{-0.24f, 0.78f, -0.58f}, 0.1f, 0.4f, {68, 56, 40}, {0.14f, -0.56f, -0.81f}, 0.22f},
        {{0.86f, -0.1f, -0.5f}, 0.3f, 0.6f, {16, 18, 20}, {0.5f, -0.05f, 0.86f}, 0.12f},
        {{-0.14f, 0.08f, -0.99f}, 0.4f, 0.7f, {9, 7.5f, 6}, {0.88f, -0.44f, -0.16f}, 0.3f, 0},
        {{0.47f, 0, -0.88f}, 0.4f, 0.7f, {9, 7.5f, 6}, {0.81f, -0.4f, 0.43f}, 0.16f, 0}};
    // Built larger than it is, so that its patterns are finer, as they must be this close to the
    // eye.
    const Vec size = thing.size * std::max(1.0f, 0.6f / std::max(thing.size.x, thing.size.y));
    float distance = Eye::focus * std::max(size.x / wide, size.y / high);
    Vec shift{0, scene.eye.height - size.y / 2, 0};
    for (int attempt = 0; attempt < 4; ++attempt) {
        scene.countFrom(1);
        scene.shrink(0);
        scene.lights.clear();
        shift.z = distance;
        thing.build(
            {scene, shift, size.x, size.y, 0.4f * std::min(size.x, size.y), key + ", in hand"});
        // It may reach beyond its natural size, or not fill it.
        const Frame seen = covered(scene, 0);
        const float metres = distance / Eye::focus;
        shift.x += (640 - (seen.x1 + seen.x2) / 2) * metres;
        shift.y -=
            (std::min(360.0f, lowest - seen.height() / 2) - (seen.y1 + seen.y2) / 2) * metres;
        distance *= std::max(seen.width() / wide, seen.height() / high);
    }
    scene.addWear(scene.numberAt({}, key));
    const float span = distance / 2;
    const Model middle{scene, {0, scene.eye.height, distance}, 1, 1, 1};
    middle.light(-1.5f * span, 1.5f * span, -1.3f * span, Vec{4.6f, 4.1f, 3.3f} * (span * span),
                 0.35f * span);
    middle.light(2.4f * span, -0.3f * span, -0.6f * span, Vec{0.5f, 0.75f, 1.2f} * (span * span),
                 0.5f * span);
    return scene;
}

}  // namespace

View viewIn(const std::string& words, uint32_t seed) {
    View view;
    view.seed = seed;
    std::istringstream parts(words);
    std::getline(parts, view.area, ':');
    for (std::string part; std::getline(parts, part, ';');) {
        const size_t last = part.find_last_of(' ');
        Frame frame{};
        char comma;
        std::istringstream(part.substr(last + 1)) >> frame.x1 >> comma >> frame.y1 >> comma >>
            frame.x2 >> comma >> frame.y2;
        const std::string thing = part.substr(0, last);
        if (thingIn(thing).empty()) throw std::runtime_error("nothing known in \"" + part + "\"");
        view.things.push_back({thingIn(thing), thing, frame});
    }
    return view;
}

// Twins and hints often show the same picture, which is then drawn only once.
Picture photograph(const View& view, const Region& region) {
    static Latest<Picture, 40'000'000> pictures;
    std::ostringstream inputs;
    inputs << fingerprintOf(view) << ' ' << region.x << ',' << region.y << ',' << region.width
           << ',' << region.height;
    return pictures.of(inputs.str(), [=] { return render(*lit(view), region); });
}

Picture glimpse(const View& view, const Region& region, int apart) {
    return glimpse(*lit(view), region, apart);
}

uint64_t fingerprintOf(const View& view) {
    static Remembered<uint64_t> fingerprints;
    const View& shown = shownBy(view);
    const uint64_t own =
        fingerprints.of(inputsOf(shown), [&] { return setOf(shown)->fingerprint; });
    return view.first ? own * 31 + fingerprintOf(*view.first) : own;
}

std::string inputsOf(const View& view) {
    std::ostringstream text;
    text << view.area << ' ' << view.seed << (view.isCensored ? " censored" : "");
    auto write = [&](const Frame& f) {
        text << f.x1 << ',' << f.y1 << ',' << f.x2 << ',' << f.y2 << ';';
    };
    for (const Placed& placed : view.things) {
        text << '|' << placed.thing << ',' << placed.state << ',' << placed.text << ',';
        placed.shared ? void(text << '(' << inputsOf(placed.shared->where()) << ')')
                      : write(placed.frame);
    }
    text << '#';
    for (const Frame& frame : view.clear) write(frame);
    text << '#';
    for (const Frame& frame : view.changing) write(frame);
    return view.first ? text.str() + inputsOf(*view.first) : text.str();
}

Picture photographItem(const std::string& key) {
    Scene scene = itemScene(key);
    scene.prepare();
    return render(scene, itemFrame, Film::item);
}

uint64_t fingerprintOfItem(const std::string& key) { return itemScene(key).fingerprint(); }

}  // namespace scenery
