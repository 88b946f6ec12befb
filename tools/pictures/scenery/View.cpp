#include "View.h"

#include <sstream>

#include "Arrangement.h"
#include "Things.h"

namespace scenery {

namespace {

// As long as the room's first state wants it.
float exposureOf(const View& view) {
    return exposureFor(arranged(view.first ? *view.first : view));
}

Scene exposed(const View& view) {
    Scene scene = arranged(view);
    scene.exposure = view.first ? exposureOf(*view.first) : exposureFor(scene);
    return scene;
}

}  // namespace

Picture photograph(const View& view, const Region& region) { return render(exposed(view), region); }

Picture glimpse(const View& view, const Region& region, int apart) {
    return glimpse(exposed(view), region, apart);
}

Picture patch(const View& before, const View& after, const Region& region) {
    constexpr int border = 9;
    const float exposure = exposureOf(after);
    Scene changed = arranged(after);
    changed.exposure = exposure;
    Picture result = render(changed, region);
    // The picture's own edges have nothing beyond them.
    const bool isFree[] = {region.x <= 0, region.y <= 0, region.x + region.width >= 1280,
                           region.y + region.height >= 720};
    const int wide = std::min(border, region.width), high = std::min(border, region.height);
    const Region strips[] = {{region.x, region.y, wide, region.height},
                             {region.x, region.y, region.width, high},
                             {region.x + region.width - wide, region.y, wide, region.height},
                             {region.x, region.y + region.height - high, region.width, high}};
    Scene scene = arranged(before);
    scene.exposure = exposure;
    Picture below(region.width, region.height);
    for (int side = 0; side < 4; ++side) {
        if (isFree[side]) continue;
        const Region& strip = strips[side];
        const Picture edge = render(scene, strip);
        for (int y = 0; y < strip.height; ++y) {
            std::copy_n(edge.at(0, y), strip.width * 4,
                        below.at(strip.x - region.x, strip.y - region.y + y));
        }
    }
    for (int y = 0; y < region.height; ++y) {
        for (int x = 0; x < region.width; ++x) {
            int inside = border;
            if (!isFree[0]) inside = std::min(inside, x);
            if (!isFree[1]) inside = std::min(inside, y);
            if (!isFree[2]) inside = std::min(inside, region.width - 1 - x);
            if (!isFree[3]) inside = std::min(inside, region.height - 1 - y);
            if (inside >= border) continue;
            for (int part = 0; part < 3; ++part) {
                uint8_t& value = result.at(x, y)[part];
                value = static_cast<uint8_t>(
                    (value * inside + below.at(x, y)[part] * (border - inside)) / border);
            }
        }
    }
    return result;
}

std::string inputsOf(const View& view) {
    std::ostringstream text;
    text << view.area << ' ' << view.seed;
    auto write = [&](const Frame& f) {
        text << f.x1 << ',' << f.y1 << ',' << f.x2 << ',' << f.y2 << ';';
    };
    for (const Placed& placed : view.things) {
        text << '|' << placed.thing << ',' << placed.state << ',' << placed.text << ',';
        write(placed.frame);
    }
    text << '#';
    for (const Frame& frame : view.clear) write(frame);
    return view.first ? text.str() + inputsOf(*view.first) : text.str();
}

Picture photographItem(const std::string& key) {
    constexpr Region frame{128, 72, 1024, 576};
    constexpr float wide = 900, high = 500;  // with a little air around it
    const Thing& thing = items().at(key);
    Scene scene;
    scene.ambient = {0.05f, 0.055f, 0.065f};
    float distance = Eye::focus * std::max(thing.size.x / wide, thing.size.y / high);
    Vec shift{0, scene.eye.height - thing.size.y / 2, 0};
    for (int attempt = 0; attempt < 4; ++attempt) {
        scene.shrink(0);
        scene.lights.clear();
        shift.z = distance;
        thing.build({scene, shift, thing.size.x, thing.size.y,
                     0.4f * std::min(thing.size.x, thing.size.y), key});
        // It may reach beyond its natural size, or not fill it.
        const Frame seen = covered(scene, 0);
        const float metres = distance / Eye::focus;
        shift.x += (640 - (seen.x1 + seen.x2) / 2) * metres;
        shift.y -= (360 - (seen.y1 + seen.y2) / 2) * metres;
        distance *= std::max(seen.width() / wide, seen.height() / high);
    }
    const float span = distance / 2;
    const Model middle{scene, {0, scene.eye.height, distance}, 1, 1, 1};
    middle.light(-1.5f * span, 1.5f * span, -1.3f * span, Vec{4.6f, 4.1f, 3.3f} * (span * span),
                 0.35f * span);
    middle.light(2.4f * span, -0.3f * span, -0.6f * span, Vec{0.5f, 0.75f, 1.2f} * (span * span),
                 0.5f * span);
    scene.prepare();
    return render(scene, frame, Film::item);
}

}  // namespace scenery
