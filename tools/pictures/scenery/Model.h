// Builds a thing from simple shapes, in metres: x from its middle to the right, y from its foot up,
// z from its front away from the eye.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "../camera/Scene.h"

namespace scenery {

struct Flat {
    float x, y;
};

struct Gap {
    float x1, y1, x2, y2;
};

struct Flesh;  // Flesh.h

// Whole words only: "button" doesn't say "on".
bool says(const std::string& state, const std::string& words);

struct Model {
    Scene& scene;
    Vec foot;                    // where its front's foot stands in the scene
    float width, height, depth;  // the room that it is to fill
    std::string state = {};      // "open", "empty", "off" ...; several words may stand here
    Vec right = {1, 0, 0}, up = {0, 1, 0}, away = {0, 0, 1};
    std::shared_ptr<const Picture> image = {};  // what is written or painted on it, if that matters
    std::vector<Gap> gaps = {};                 // where another thing is let into its front

    std::vector<std::string>* asked = nullptr;  // notes the words that the thing looks for

    bool is(const std::string& word) const {
        if (asked) asked->push_back(word);
        return says(state, word);
    }

    // By the middle of the foot of its front. Edges are rounded a little.
    void box(float x, float y, float z, float w, float h, float d, const Material& material) const;
    // Turned about its middle, in degrees: about the upright axis, then tipped, then rolled.
    void turned(Vec middle, Vec size, Vec degrees, const Material& material) const;
    // By its middle.
    void ball(float x, float y, float z, float w, float h, float d, const Material& material) const;
    void post(float x, float y, float z, float radius, float h, const Material& material,
              float taper = 1) const;
    void rod(const Vec& from, const Vec& to, float radius, const Material& material,
             float taper = 1) const;
    // Bends softly through the points.
    void tube(const std::vector<Vec>& points, float radius, const Material& material,
              float taper = 1) const;
    void ring(const Vec& middle, const Vec& axis, float radius, float thickness,
              const Material& material) const;
    // Turned on a lathe: x is the radius at the height y, from the bottom up.
    void lathe(const Vec& foot, const std::vector<Flat>& outline, const Material& material,
               int sides = 0) const;
    // A plate of any outline that faces the eye; counter-clockwise or not.
    void plate(const Vec& middle, const std::vector<Flat>& outline, float thickness,
               const Material& material) const;
    // Any bent surface: `place` gives its points for u and v from 0 to 1. From afar it takes fewer
    // columns and rows.
    void sheet(int columns, int rows, const std::function<Vec(float u, float v)>& place,
               const Material& material) const;
    // A body without edges, such as a hand: `distance` tells how far its skin is (Sculpture.h),
    // below 0 within. It lies between the corners; what is finer than `detail` is lost.
    void body(const Vec& low, const Vec& high, float detail,
              const std::function<float(const Vec&)>& distance, const Material& material) const;
    void skin(const Flesh& flesh, const Material& material) const;
    // A flat piece without edges that faces the eye: a picture, a part of a wall.
    void panel(float x, float y, float z, float w, float h, const Material& material) const;

    // Four corners with the part of a picture that lies there; the picture is a square with this
    // corner.
    void mapped(const std::array<Vec, 4>& corners, const Vec& lowerLeft, float size,
                const Material& material) const;
    // A round piece out of the middle of a picture, facing the eye: a dial.
    void dial(const Vec& middle, float radius, const Material& material) const;
    // An open box that goes into the wall behind the front.
    void recess(float x, float y, float w, float h, float d, const Material& material,
                const Material& back) const;

    void light(float x, float y, float z, const Vec& color, float size = 0.1f) const;
    void spotlight(const Vec& place, const Vec& at, const Vec& color, float degrees,
                   float size = 0.1f) const;

    // A part of it as a model of its own, turned about its foot.
    Model part(float x, float y, float z, float w, float h, float d, const std::string& as = "",
               const Vec& degrees = {}) const;
    Vec toScene(const Vec& place) const {
        return foot + right * place.x + up * place.y + away * place.z;
    }
    Vec wayToScene(const Vec& way) const { return right * way.x + up * way.y + away * way.z; }
    // Of what stands beside the picture or behind the eye only shadows and mirrors tell.
    bool isInPicture() const;

  private:
    // How wide a pixel is, in metres, where a thing along that line and so far around it comes
    // nearest to the eye. Of what the picture doesn't show only mirrors and shadows tell.
    float pixelAt(const Vec& from, const Vec& to, float around) const;
    std::pair<int, int> seenOf(int columns, int rows,
                               const std::function<Vec(float u, float v)>& place) const;
    void triangle(const Corner& a, const Corner& b, const Corner& c, int material, int thing) const;
    void quad(const Corner& a, const Corner& b, const Corner& c, const Corner& d, int material,
              int thing) const;
};

}  // namespace scenery
