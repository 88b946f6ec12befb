// Each item alone, as the player sees it when he takes it.
#include "Camera.h"
#include "Render.h"
#include "Scenery.h"
#include "Things.h"

namespace {

constexpr Region itemRegion{128, 72, 1024, 576};

Picture photograph(const std::string& key, const Thing& thing) {
    Scene scene;
    scene.ambient = {0.06f, 0.065f, 0.075f};
    scene.fogDepth = 1000;
    scene.lights.push_back({{-1.6f, 3.2f, 0.2f}, {2.1f, 1.85f, 1.5f}, 0.5f, true});
    scene.lights.push_back({{2.4f, 1.2f, 0.8f}, {0.16f, 0.22f, 0.32f}, 0.5f, false});
    constexpr float away = 2.2f, width = 1.9f, height = 1.2f;
    // The foot of the space is lowered by half its height, so that its middle is level with the
    // eye: with a height of 1.2, it reaches from 0.6 below to 0.6 above.
    thing.build({scene, {0, camera::eyeHeight - height / 2, away}, width, height, 0.5f, key});
    scene.prepare();
    return render(scene, itemRegion, false);
}

}  // namespace

void addItemPictures(Jobs& jobs) {
    for (const auto& [key, thing] : items()) {
        const std::string path = key == "hand" ? "tarnvelflexibles/tarnvel.inventory.hand.png"
                                               : "tarnvel/items/" + key + ".png";
        // The job holds its own copies of key and thing, so it needs neither this loop nor the
        // entry in items() when it runs.
        jobs.push_back(pictureJob(path, "pictures/scenery", key,
                                  [key, thing] { return photograph(key, thing); }));
    }
}
