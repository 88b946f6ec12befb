// Triangles in space with lights, and what a ray meets there.
//
// Metres; x to the right, y up from the floor, z away from the eye.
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
    float u = 0, v = 0;  // metres along the surface, for the pattern
    float wear = 0;      // 1 where hands and shoes have rubbed it: edges
};

struct Triangle {
    Corner corners[3];
    int material = 0;
    int thing = 0;  // differs from thing to thing, so that no two planks are alike
};

struct Light {
    Vec place;
    Vec color;          // at one metre
    float size = 0.1f;  // large ones cast soft shadows
    Vec way = {};       // of a lamp that shines to one side; else to all
    float spread = -1;  // cosine of its angle
    float gleam = 1;    // how much of it shows on what shines
};

// Far off, where nothing stands, and seen only in what mirrors it.
struct Gleam {
    Vec way;
    float from, to;      // cosines: where it begins, and where it is as bright as in its middle
    Vec color;           // how many times as bright as `ambient`
    Vec across = {};     // of a long one: the way in which it is narrow
    float half = 1;      // and how far it reaches there
    float onOthers = 1;  // how much of it shows on what is no metal
};

struct Hit {
    float distance = 1e20f;
    const Triangle* triangle = nullptr;
    float b = 0, c = 0;  // shares of the second and third corner
};

// It looks straight at the back wall, so that a rectangle of the picture is a rectangle on
// everything that faces it. Film that is shifted behind the lens lets it see more of the floor all
// the same.
struct Eye {
    float height = 1.5f;  // metres
    float horizon = 360;  // the picture's line at this height

    static constexpr float focus = 900;  // pixels
    static constexpr float middle = 640;

    Ray through(float x, float y) const {
        return {{0, height, 0}, normalized({(x - middle) / focus, (horizon - y) / focus, 1})};
    }
    // From the picture into space, at a distance, and back.
    float across(float x, float distance) const { return (x - middle) / focus * distance; }
    float upward(float y, float distance) const {
        return height + (horizon - y) / focus * distance;
    }
    float column(const Vec& place) const { return middle + place.x / place.z * focus; }
    float row(const Vec& place) const { return horizon - (place.y - height) / place.z * focus; }
    // How far away the floor is where the picture shows it.
    float toFloor(float y) const { return focus * height / std::max(1.0f, y - horizon); }
};

// What some of a scene's triangles are together, by name. A thing may consist of others.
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
    // A number for a triangle's `thing`, which follows from where that stands: it has the same
    // grain and the same stains in all pictures, whatever else is there.
    int newThing(const Vec& at) { return things_ != 0 ? ++things_ : numberAt(at); }
    int numberAt(const Vec& at, const std::string& name = "") const;
    // The parts of a thing are counted from its own number, so that a drawer keeps its grain when
    // it is pulled out. 0 ends this; tells where the count stood.
    int countFrom(int number) { return std::exchange(things_, number); }
    // What another scene has there, with each place moved into this one's axes.
    void addFrom(const Scene& other, size_t from, size_t to,
                 const std::function<Vec(const Vec&)>& moved);
    size_t size() const { return triangles_.size(); }
    void shrink(size_t size) {
        triangles_.resize(size);
        std::erase_if(named_, [&](const Named& thing) { return thing.from >= size; });
    }
    std::vector<Vec> corners(size_t from, size_t to) const;
    // Shows what hands have done to metal, paint and leather over the years, and makes all metal a
    // mirror: for what is held before the eye. Where the stains are follows from the number.
    void handle(int number);
    // Notes what has been added since the scene had this size.
    void name(const std::string& name, size_t from) { named_.push_back({name, from, size()}); }
    const std::vector<Named>& named() const { return named_; }
    bool isPartOf(const Triangle& triangle, const Named& thing) const {
        const auto number = static_cast<size_t>(&triangle - triangles_.data());
        return number >= thing.from && number < thing.to;
    }
    // Moves what was added since the scene had this size, until its outermost corner along `way`
    // touches a surface at `place`.
    void rest(size_t from, const Vec& way, const Vec& place);
    void prepare();  // after the last triangle
    // Of all that a picture of it shows; known long before that is drawn.
    uint64_t fingerprint() const;

    // All that rays may meet which start at one place and go between four ways, found once for all
    // of them. It lives as long as `memory`.
    struct Sector;
    const Sector* sector(const Vec& from, const std::array<Vec, 4>& ways,
                         std::pmr::memory_resource& memory) const;
    // A ray that keeps within a sector is followed faster.
    bool meet(const Ray& ray, Hit& hit, const Sector* sector = nullptr) const;
    // By anything that stops light. What did so the last time is tried first; -1 at the start.
    bool isBlocked(const Vec& from, const Vec& to, int& blocker) const;
    // How many of four places aren't blocked; faster than one after the other where these lie close
    // together.
    int countOpen(const Vec& from, const std::array<Vec, 4>& places, int& blocker) const;

    const Material& material(const Triangle& triangle) const {
        return materials_[static_cast<size_t>(triangle.material)];
    }

    Eye eye;
    std::vector<Light> lights;
    Vec ambient{0.012f, 0.014f, 0.018f};  // from everywhere
    // A large soft lamp above and a weaker one beside, for metal to shine.
    std::vector<Gleam> gleams = {{{-0.42f, 0.8f, -0.42f}, 0.55f, 0.8f, {26, 26, 26}},
                                 {{0.86f, 0.1f, -0.5f}, 0.75f, 0.9f, {9, 9, 9}}};
    Vec haze{0, 0, 0};       // how much light dust gives back in a metre
    float tone = 1;          // how bright its picture is to be, beside others
    float adapting = 0.75f;  // how far the eye gets used to what it sees; 1: wholly
    float exposure = 1;
    bool isCensored = false;  // no blood; set it before anything is added
    // Where something lies in a place that many pictures show.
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
