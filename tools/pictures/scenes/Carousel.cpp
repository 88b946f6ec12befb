// The girl who stands in front of the light on the carousel, cut out so that the light can grow
// behind her.
#include <algorithm>

#include "../camera/Render.h"
#include "../scenery/Stuff.h"
#include "../scenery/Things.h"
#include "Scenes.h"

using namespace scenery;

namespace {

// Averages several photographs, each taken a few lines farther down the film. With so little light
// on so much white, a single one would be speckled.
Picture takenOften(Scene& scene) {
    constexpr int times = 8;
    Picture result(1280, 720);
    std::vector<int> sums(result.pixels.size());
    const float horizon = scene.eye.horizon;
    for (int i = 0; i < times; ++i) {
        const int down = 5 * i;
        scene.eye.horizon = horizon + static_cast<float>(down) + static_cast<float>(i) / times;
        const Picture one = render(scene, {0, down, 1280, 720}, Film::item);
        for (size_t k = 0; k < sums.size(); ++k)
            sums[k] += one.pixels[k] * (k % 4 == 3 ? 1 : one.pixels[k | 3]);
    }
    for (size_t k = 0; k < sums.size(); ++k) {
        const int share = k % 4 == 3 ? times : std::max(1, sums[k | 3]);
        result.pixels[k] = static_cast<uint8_t>(sums[k] / share);
    }
    return result;
}

Picture beforeTheLight() {
    Scene scene;
    scene.eye = {1.15f, 372};
    scene.ambient = {0.009f, 0.009f, 0.010f};
    const Model m{scene, {}, 1, 1, 1};
    const auto put = [&](const char* thing, float x, float y, float z, const Vec& size,
                         float turn) {
        const Model at = m.part(x, y, z, size.x, size.y, size.z, "", {turn, 0, 0});
        buildInto(at, thing);
        if (size.x > 1) at.rod({0, 1, size.z / 2}, {0, 4, size.z / 2}, 0.02f, stuff::brass());
    };
    put("girl", 0.03f, 0.04f, 2.85f, {0.42f, 1.3f, 0.35f}, 0);
    put("carousel horse", -0.86f, -0.16f, 2.3f, {1.5f, 1.5f, 0.4f}, 6);
    put("carousel horse", 0.98f, 0.10f, 2.5f, {1.5f, 1.5f, 0.4f}, -5);
    // Lights that show around their edges.
    for (const float side : {-1.0f, 1.0f}) {
        m.light(side * 1.6f, 2.9f, 5.2f, Vec{1, 0.97f, 0.92f} * 26, 0.5f);
        m.light(side * 2.6f, 0.6f, 4.4f, Vec{1, 0.95f, 0.9f} * 9, 0.4f);
    }
    m.light(0, 2.2f, 0.4f, Vec{1, 0.75f, 0.5f} * 0.22f, 0.3f);
    scene.prepare();
    scene.exposure = 1;
    return takenOften(scene);
}

}  // namespace

void addCarousel(Jobs& jobs) {
    jobs.push_back(pictureJob(std::string(scenesFolder) + "CUTSCENE_CAROUSEL_1_front.png",
                              "pictures/scenes pictures/scenery pictures/areas pictures/camera", "",
                              beforeTheLight));
    jobs.back().area = "carousel halls";
    jobs.back().isLarge = true;
}
