#include "platform/stage/FilterKinds.h"

namespace stage {

namespace {

using Work = FilterKind::Work;

double field(const Filter& filter, const char* name) { return filter.fields.at(name)[0]; }

// A blur of less than four units is mixed with the sharp picture, so that it can grow from nothing.
const std::string soften = "color = mix(color, blurred, min(size / 4.0, 1.0));";
bool isSoft(const Filter& filter) { return field(filter, "size") >= 4; }

}  // namespace

const std::vector<FilterKind>& filterKinds() {
    static const std::vector<FilterKind> all = {
        // The first four coefficients say what red adds to red, green and blue; alpha stays as it
        // is.
        {"colorPolynomial",
         {{"coefficients", {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1}}},
         Work::colors,
         "color.rgb = (coefficients * color).rgb;"},
        {"sepia",
         {{"intensity", {1}}},
         Work::colors,
         "vec3 brown = vec3(dot(color.rgb, vec3(0.393, 0.769, 0.189)),"
         "                  dot(color.rgb, vec3(0.349, 0.686, 0.168)),"
         "                  dot(color.rgb, vec3(0.272, 0.534, 0.131)));"
         "color.rgb = mix(color.rgb, brown, intensity);"},
        {"contrast",
         {{"contrast", {1}}},
         Work::colors,
         "color.rgb = (color.rgb - 0.5) * contrast + 0.5;"},
        // Brightens dark parts by this many stops, while bright parts stay below white.
        {"exposure",
         {{"exposure", {0}}},
         Work::colors,
         // Stops count in actual light, not in the numbers that the picture stores.
         "vec3 light = pow(color.rgb, vec3(2.2));"
         "light *= exp2(exposure) / (1.0 + light * (exp2(exposure) - 1.0));"
         "color.rgb = pow(light, vec3(1.0 / 2.2));"},

        // Sizes are in units of the object, to each side.
        {"blur",
         {{"size", {12}}},
         Work::blur,
         soften,
         [](const Filter& f) {
             return BlurSpec{
                 .x = field(f, "size"), .y = field(f, "size"), .isAllBlurred = isSoft(f)};
         }},
        {"horizontalBlur",
         {{"size", {12}}},
         Work::blur,
         soften,
         [](const Filter& f) {
             return BlurSpec{.x = field(f, "size"), .isAllBlurred = isSoft(f)};
         }},
        // Makes the picture glow: the higher gamma is, the more its dark parts do, too. At 0
        // nothing glows. With a shoulder of 1 it never turns plain white: however strong the light
        // is, dark parts stay darker than the rest.
        {"bloom",
         {{"addedAlpha", {1}}, {"gamma", {1}}, {"size", {1}}, {"shoulder", {0}}},
         Work::blur,
         "if (gamma > 0.0) {"
         "    vec4 light = addedAlpha * blurred * mix(vec4(1.0), color, shoulder);"
         "    color = (color + light) / (1.0 + shoulder * light);"
         "}",
         [](const Filter& f) {
             return BlurSpec{
                 .x = field(f, "size"), .y = field(f, "size"), .gamma = field(f, "gamma")};
         }},
        // As if the picture rushed at the player: sharp at the center, which is given in fractions
        // of the picture.
        {"zoomBlur",
         {{"intensity", {1}}, {"centreX", {0.5}}, {"centreY", {0.5}}},
         Work::blur,
         "float reach = 150.0 * intensity * length(uv - vec2(centreX, centreY));"
         "color = mix(color, blurred, min(reach / 4.0, 1.0));",
         [](const Filter& f) {
             return BlurSpec{.zoom = 0.12 * field(f, "intensity"),
                             .centre = {field(f, "centreX"), field(f, "centreY")}};
         }},

        // White beams from the center, with nothing in between, that end before the rectangle does.
        // The aspect is its width divided by its height. With a softness of 1 there are no beams,
        // only a glow.
        {"sunbeams",
         {{"centreX", {0.5}},
          {"centreY", {0.5}},
          {"aspect", {1}},
          {"seed", {0}},
          {"softness", {0}}},
         Work::generate,
         "vec2 way = (uv - vec2(centreX, centreY)) * vec2(aspect, 1.0);"
         "float far = 2.0 * length(way);"
         "float angle = atan(way.y, way.x);"
         "float beams = 0.5 + (1.0 - softness) * 0.2 * (sin(7.0 * angle + 40.0 * seed)"
         "                                              + sin(13.0 * angle + 90.0 * seed)"
         "                                              + sin(29.0 * angle + 10.0 * seed));"
         "float fade = max(1.0 - far, 0.0);"
         "fade *= mix(1.0, fade * (3.0 - 2.0 * fade), softness);"
         "float core = 0.02 / (far * far + 0.01);"
         "color = vec4(clamp((beams * beams * 1.6 + core) * fade, 0.0, 1.0));"},
        {"noise",
         {{"moment", {0}}},
         Work::generate,
         "vec2 grain = floor(uv * vec2(640.0, 360.0)) + 17.0 * moment;"
         "float light = fract(sin(dot(grain, vec2(12.9898, 78.233))) * 43758.5453);"
         "color = vec4(vec3(light), 1.0);",
         nullptr,
         true},
    };
    return all;
}

const FilterKind* findFilterKind(const std::string& name) {
    for (const FilterKind& kind : filterKinds()) {
        if (kind.name == name) return &kind;
    }
    return nullptr;
}

}  // namespace stage
