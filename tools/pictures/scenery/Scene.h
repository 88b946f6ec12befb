// Solids in space with lights, and what a ray meets there.
//
// Metres; x to the right, y up, z away from the eye, which stands at (0, 1.5, 0).
#pragma once

#include <vector>

#include "Material.h"
#include "Vec.h"

struct Ray {
    Vec from, way;
};

// A box, a ball or a round post, each two units wide around its middle, brought to its place by three
// axes and a position.
struct Solid {
    enum Shape { box, ball, post } shape = box;
    Vec middle;
    Vec axes[3];        // half of its width, height and depth, as directions
    float taper = 1;    // a post's radius at the top, of that at the bottom
    int material = 0;
    Vec toLocal[3] = {};  // worked out when it is added
    Vec low = {}, high = {};
};

struct Light {
    Vec place;
    Vec color;
    float size = 0.3f;      // large ones cast soft shadows
    bool castsShadows = true;
};

struct Hit {
    float distance = 1e30f;
    const Solid* solid = nullptr;
    Vec normal;  // of the solid
    Vec local;   // on the solid, -1 to 1
};

class Scene {
  public:
    int addMaterial(const Material& material);
    void add(Solid solid);
    void prepare();  // after the last solid

    bool meet(const Ray& ray, Hit& hit) const;
    bool isBlocked(const Ray& ray, float distance) const;  // by anything that doesn't glow

    const Material& material(const Solid& solid) const {
        return materials_[static_cast<size_t>(solid.material)];
    }
    const std::vector<Solid>& solids() const { return solids_; }

    // While set, what is added is tipped up about this line, so that the eye looks down on it.
    const Vec* hinge = nullptr;

    std::vector<Light> lights;
    Vec ambient{0.05f, 0.055f, 0.065f};
    Vec fog{0.0f, 0.0f, 0.0f};
    float fogDepth = 14;  // metres until things are gone in it

  private:
    struct Branch {
        Vec low, high;
        int first, count;  // solids; a count of 0 makes `first` the second branch
    };
    int grow(int first, int count);

    std::vector<Material> materials_;
    std::vector<Solid> solids_;
    std::vector<Branch> branches_;
};
