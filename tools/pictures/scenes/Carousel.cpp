// Who stands before the light on the carousel: cut out, so that the light can grow behind her.
#include "../camera/Render.h"
#include "../scenery/Stuff.h"
#include "../scenery/Things.h"
#include "Scenes.h"

using namespace scenery;

namespace {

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
    // Around their edges.
    for (const float side : {-1.0f, 1.0f}) {
        m.light(side * 1.6f, 2.9f, 5.2f, Vec{1, 0.97f, 0.92f} * 26, 0.5f);
        m.light(side * 2.6f, 0.6f, 4.4f, Vec{1, 0.95f, 0.9f} * 9, 0.4f);
    }
    m.light(0, 2.2f, 0.4f, Vec{1, 0.75f, 0.5f} * 0.22f, 0.3f);
    scene.prepare();
    scene.exposure = 1;
    return render(scene, {}, Film::item);
}

}  // namespace

void addCarousel(Jobs& jobs) {
    jobs.push_back(pictureJob(std::string(scenesFolder) + "CUTSCENE_CAROUSEL_1_front.png",
                              "pictures/scenes pictures/scenery pictures/areas pictures/camera", "",
                              beforeTheLight));
}
