/*
 * Looks up color effects by name in a fixed table, where each is a piece of shader code with the
 * start values of its fields.
 */
#include "platform/stage/Effects.h"

namespace stage {

const Effect* findEffect(const std::string& name) {
    // Built at the first call and then kept, so the returned pointers stay valid while the program
    // runs.
    static const std::vector<Effect> effects = {
        // The first four coefficients say what red adds to red, green, blue and alpha.
        {"colorPolynomial",
         {{"coefficients", {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1}}},
         "color = coefficients * color;"},
        {"sepia",
         {{"intensity", {1}}},
         "vec3 brown = vec3(dot(color.rgb, vec3(0.393, 0.769, 0.189)),"
         "                  dot(color.rgb, vec3(0.349, 0.686, 0.168)),"
         "                  dot(color.rgb, vec3(0.272, 0.534, 0.131)));"
         "color.rgb = mix(color.rgb, brown, intensity);"},
        {"contrast", {{"contrast", {1}}}, "color.rgb = (color.rgb - 0.5) * contrast + 0.5;"},
        {"exposure", {{"exposure", {0}}}, "color.rgb *= exp2(exposure);"},
    };
    for (const Effect& effect : effects) {
        if (effect.name == name) return &effect;
    }
    // Callers must expect null for an unknown name.
    return nullptr;
}

}  // namespace stage
