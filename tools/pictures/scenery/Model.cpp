#include "Model.h"

#include <numbers>

void Model::box(float x, float y, float z, float w, float h, float d, const Material& material) const {
    turned({x, y + h / 2, z + d / 2}, {w, h, d}, {}, material);
}

void Model::turned(Vec middle, Vec size, Vec degrees, const Material& material) const {
    constexpr float toRadians = std::numbers::pi_v<float> / 180;
    Vec axes[3] = {{size.x / 2, 0, 0}, {0, size.y / 2, 0}, {0, 0, size.z / 2}};
    const Vec turn = degrees * toRadians;
    for (Vec& axis : axes) {
        float c = std::cos(turn.z), s = std::sin(turn.z);
        axis = {axis.x * c - axis.y * s, axis.x * s + axis.y * c, axis.z};
        c = std::cos(turn.y), s = std::sin(turn.y);
        axis = {axis.x, axis.y * c - axis.z * s, axis.y * s + axis.z * c};
        c = std::cos(turn.x), s = std::sin(turn.x);
        axis = {axis.x * c + axis.z * s, axis.y, -axis.x * s + axis.z * c};
    }
    Solid solid{.shape = Solid::box, .middle = foot + middle, .axes = {axes[0], axes[1], axes[2]}};
    solid.material = scene.addMaterial(material);
    scene.add(solid);
}

void Model::ball(float x, float y, float z, float w, float h, float d, const Material& material) const {
    Solid solid{.shape = Solid::ball,
                .middle = foot + Vec{x, y, z},
                .axes = {{w / 2, 0, 0}, {0, h / 2, 0}, {0, 0, d / 2}}};
    solid.material = scene.addMaterial(material);
    scene.add(solid);
}

void Model::post(float x, float y, float z, float radius, float h, const Material& material,
                 float taper) const {
    rod({x, y, z}, {x, y + h, z}, radius, material, taper);
}

void Model::rod(const Vec& from, const Vec& to, float radius, const Material& material,
                float taper) const {
    const Vec along = (to - from) / 2;
    const Vec helper = std::abs(along.y) > 0.9f * length(along) ? Vec{1, 0, 0} : Vec{0, 1, 0};
    const Vec side = normalized(cross(along, helper)) * radius;
    const Vec other = normalized(cross(side, along)) * radius;
    Solid solid{.shape = Solid::post,
                .middle = foot + (from + to) / 2,
                .axes = {side, along, other},
                .taper = taper};
    solid.material = scene.addMaterial(material);
    scene.add(solid);
}

void Model::light(float x, float y, float z, const Vec& color, float size, bool castsShadows) const {
    scene.lights.push_back({foot + Vec{x, y, z}, color, size, castsShadows});
}

Model Model::part(float x, float y, float z, float w, float h, float d, const std::string& as) const {
    return {scene, foot + Vec{x, y, z}, w, h, d, as.empty() ? state : as};
}
