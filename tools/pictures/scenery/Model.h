// Builds a thing from simple shapes, in meters: x runs right from its middle, y up from its foot, z
// from its front away from the eye.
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

// Whether the state contains these words, as whole words: "button" doesn't say "on".
bool says(const std::string& state, const std::string& words);

struct Model {
    Scene& scene;
    Vec foot;                    // the middle of its front's lower edge, in the scene
    float width, height, depth;  // the space that it is to fill
    std::string state = {};      // "open", "empty", "off" ...; may hold several words
    Vec right = {1, 0, 0}, up = {0, 1, 0}, away = {0, 0, 1};
    std::shared_ptr<const Picture> image = {};  // what is written or painted on it, if that matters
    std::vector<Gap> gaps = {};                 // where other things are let into its front

    std::vector<std::string>* asked = nullptr;  // if set, notes the words that the thing looks for

    bool is(const std::string& word) const {
        if (asked) asked->push_back(word);
        return says(state, word);
    }

    // x, y and z are the middle of its front's lower edge. Edges are slightly rounded.
    void box(float x, float y, float z, float w, float h, float d, const Material& material) const;
    // A box, rotated about its middle by `degrees`: x about the upright axis, then y tips it, then
    // z rolls it.
    void turned(Vec middle, Vec size, Vec degrees, const Material& material) const;
    // x, y and z are its middle.
    void ball(float x, float y, float z, float w, float h, float d, const Material& material) const;
    void post(float x, float y, float z, float radius, float h, const Material& material,
              float taper = 1) const;
    void rod(const Vec& from, const Vec& to, float radius, const Material& material,
             float taper = 1) const;
    // Curves smoothly through the points.
    void tube(const std::vector<Vec>& points, float radius, const Material& material,
              float taper = 1) const;
    void ring(const Vec& middle, const Vec& axis, float radius, float thickness,
              const Material& material) const;
    // Turned on a lathe: x is the radius at the height y, from the bottom up.
    void lathe(const Vec& foot, const std::vector<Flat>& outline, const Material& material,
               int sides = 0) const;
    // A plate that faces the eye. Its outline may have any shape and run either way around.
    void plate(const Vec& middle, const std::vector<Flat>& outline, float thickness,
               const Material& material) const;
    // Any curved surface: `place` gives its points for u and v from 0 to 1. Far from the eye, fewer
    // columns and rows are used.
    void sheet(int columns, int rows, const std::function<Vec(float u, float v)>& place,
               const Material& material) const;
    // A smooth body such as a hand. `distance` is the distance to its skin, negative inside (see
    // Sculpture.h). It must lie between the corners `low` and `high`; anything finer than `detail`
    // is lost.
    void body(const Vec& low, const Vec& high, float detail,
              const std::function<float(const Vec&)>& distance, const Material& material) const;
    void skin(const Flesh& flesh, const Material& material) const;
    // A flat rectangle without thickness that faces the eye: a picture, a part of a wall.
    void panel(float x, float y, float z, float w, float h, const Material& material) const;

    // Four corners that show their part of an image. As a whole, the image is a square of this size
    // with its lower left corner there.
    void mapped(const std::array<Vec, 4>& corners, const Vec& lowerLeft, float size,
                const Material& material) const;
    // A disc that faces the eye and shows the round middle of an image: a dial.
    void dial(const Vec& middle, float radius, const Material& material) const;
    // An open box that goes into the wall behind the front.
    void recess(float x, float y, float w, float h, float d, const Material& material,
                const Material& back) const;

    void light(float x, float y, float z, const Vec& color, float size = 0.1f) const;
    void spotlight(const Vec& place, const Vec& at, const Vec& color, float degrees,
                   float size = 0.1f) const;

    // A part of it as a model of its own, rotated about its foot. `as` is its state, if not this
    // one's.
    Model part(float x, float y, float z, float w, float h, float d, const std::string& as = "",
               const Vec& degrees = {}) const;
    Vec toScene(const Vec& place) const {
        return foot + right * place.x + up * place.y + away * place.z;
    }
    Vec wayToScene(const Vec& way) const { return right * way.x + up * way.y + away * way.z; }
    // What stands beside the picture or behind the eye shows only in shadows and mirrors.
    bool isInPicture() const;

  private:
    // Width of a pixel, in meters, at the point nearest to the eye of a thing that reaches `around`
    // far from this line. It counts as wider outside the picture, where only mirrors and shadows
    // show the thing.
    float pixelAt(const Vec& from, const Vec& to, float around) const;
    std::pair<int, int> seenOf(int columns, int rows,
                               const std::function<Vec(float u, float v)>& place) const;
    void triangle(const Corner& a, const Corner& b, const Corner& c, int material, int thing) const;
    void quad(const Corner& a, const Corner& b, const Corner& c, const Corner& d, int material,
              int thing) const;
};

}  // namespace scenery
