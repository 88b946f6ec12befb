// Triangles and lights in space, and what a ray hits there.
//
// Meters; x to the right, y up from the floor, z away from the eye.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <memory_resource>
#include <string>
#include <utility>
#include <vector>

#include "Material.h"
#include "Vec.h"

namespace scenery {

struct Ray {
    Vec from, way;
};

struct Corner {
    Vec place, normal;
    float u = 0, v = 0;  // meters along the surface, for the pattern
    float wear = 0;      // 1 where hands and shoes have rubbed it: edges
};

struct Triangle {
    Corner corners[3];
    int material = 0;
    int thing = 0;  // differs from thing to thing, so that no two planks are alike
};

struct Light {
    Vec place;
    Vec color;          // at one meter
    float size = 0.1f;  // large ones cast soft shadows
    Vec way = {};       // where a spotlight points
    float spread = -1;  // cosine of a spotlight's angle; -1 shines in all directions
    float gleam = 1;    // strength of its highlights
};

// A distant light that is seen only in mirrors, where their rays hit nothing.
struct Gleam {
    Vec way;
    float from, to;      // cosines of its outer edge and of where it reaches full brightness
    Vec color;           // how many times as bright as `ambient`
    Vec across = {};     // for a long light: the direction in which it is narrow
    float half = 1;      // and its half width in that direction
    float onOthers = 1;  // how much of it shows on anything but metal
};

struct Hit {
    float distance = 1e20f;
    const Triangle* triangle = nullptr;
    float b = 0, c = 0;  // weights of the second and third corners
};

// The camera. It looks straight at the back wall, so a rectangle in the picture is a rectangle on
// everything that faces it. To show more of the floor, the film is shifted behind the lens instead
// of tilting the camera.
struct Eye {
    float height = 1.5f;  // meters
    float horizon = 360;  // the picture's row at eye height

    static constexpr float focus = 900;  // pixels
    static constexpr float middle = 640;

    Ray through(float x, float y) const {
        return {{0, height, 0}, normalized({(x - middle) / focus, (horizon - y) / focus, 1})};
    }
    // From the picture into space at a given distance, and back.
    float across(float x, float distance) const { return (x - middle) / focus * distance; }
    float upward(float y, float distance) const {
        return height + (horizon - y) / focus * distance;
    }
    float column(const Vec& place) const { return middle + place.x / place.z * focus; }
    float row(const Vec& place) const { return horizon - (place.y - height) / place.z * focus; }
    // How far away the floor is at this row of the picture.
    float toFloor(float y) const { return focus * height / std::max(1.0f, y - horizon); }
};

// A name for a range of a scene's triangles. A thing may consist of others.
struct Named {
    std::string name;
    size_t from, to;
};

class Scene {
  public:
    Scene();
    ~Scene();
    Scene(Scene&&) noexcept;

    int addMaterial(const Material& material);
    void add(const Triangle& triangle) {
        if (!isCensored || !material(triangle).isBlood) triangles_.push_back(triangle);
    }
    // Returns a number for a triangle's `thing`. It depends on where the thing stands, so that its
    // grain and stains are the same in all pictures, whatever else is there.
    int newThing(const Vec& at) { return things_ != 0 ? ++things_ : numberAt(at); }
    int numberAt(const Vec& at, const std::string& name = "") const;
    // From now on newThing() counts up from this number, so that a thing's parts keep their grain
    // when it moves, as a drawer does when it is pulled out. 0 ends this. Returns the previous
    // count.
    int countFrom(int number) { return std::exchange(things_, number); }
    // Copies these triangles from another scene. `moved` converts a place to this scene's axes.
    void addFrom(const Scene& other, size_t from, size_t to,
                 const std::function<Vec(const Vec&)>& moved);
    size_t size() const { return triangles_.size(); }
    void shrink(size_t size) {
        triangles_.resize(size);
        std::erase_if(named_, [&](const Named& thing) { return thing.from >= size; });
    }
    std::vector<Vec> corners(size_t from, size_t to) const;
    // For things held up to the eye: shows what hands have done to metal, paint and leather over
    // the years, and turns all metal into mirrors. The number decides where the stains are.
    void addWear(int number);
    // Names everything that was added since the scene had this size.
    void name(const std::string& name, size_t from) { named_.push_back({name, from, size()}); }
    const std::vector<Named>& named() const { return named_; }
    bool isPartOf(const Triangle& triangle, const Named& thing) const {
        const auto number = static_cast<size_t>(&triangle - triangles_.data());
        return number >= thing.from && number < thing.to;
    }
    // Moves what was added since the scene had this size, until its outermost corner along `way`
    // touches a surface at `place`.
    void moveAgainst(size_t from, const Vec& way, const Vec& place);
    void prepare();  // call it after adding the last triangle
    // Covers everything that a picture of the scene shows, but is much faster than drawing it.
    uint64_t fingerprint() const;

    // Everything that rays from one place can hit between four directions, found once for all of
    // them. Lives as long as `memory`.
    struct Sector;
    const Sector* sector(const Vec& from, const std::array<Vec, 4>& ways,
                         std::pmr::memory_resource& memory) const;
    // Passing the sector that a ray stays in makes this faster.
    bool meet(const Ray& ray, Hit& hit, const Sector* sector = nullptr) const;
    // Whether anything in between stops light. `blocker` remembers what did, to try it first next
    // time; start with -1.
    bool isBlocked(const Vec& from, const Vec& to, int& blocker) const;
    // How many of four places aren't blocked. If they are close together, this is faster than one
    // by one.
    int countOpen(const Vec& from, const std::array<Vec, 4>& places, int& blocker) const;

    const Material& material(const Triangle& triangle) const {
        return materials_[static_cast<size_t>(triangle.material)];
    }

    Eye eye;
    std::vector<Light> lights;
    Vec ambient{0.012f, 0.014f, 0.018f};  // from everywhere
    // For metal to reflect: a large soft lamp above, and a weaker one to the side.
    std::vector<Gleam> gleams = {{{-0.42f, 0.8f, -0.42f}, 0.55f, 0.8f, {26, 26, 26}},
                                 {{0.86f, 0.1f, -0.5f}, 0.75f, 0.9f, {9, 9, 9}}};
    Vec haze{0, 0, 0};       // how much light dust scatters per meter
    float tone = 1;          // how bright its picture should be compared to others
    float adapting = 0.75f;  // how far the eye adapts to the brightness; 1: completely
    float exposure = 1;
    bool isCensored = false;  // no blood; set it before anything is added
    // Converts a position in this scene to one in the place, which many pictures may show.
    std::function<Vec(const Vec&)> toPlace = [](const Vec& seen) { return seen; };

  private:
    struct Tree;
    std::vector<Material> materials_;
    std::vector<Triangle> triangles_;
    std::vector<Named> named_;
    std::unique_ptr<Tree> tree_;
    int things_ = 0;
};

}  // namespace scenery
