/*
 * Draws soft-edged textures by evaluating a formula for each pixel. A shape is a function of x and
 * y that returns an opacity; draw samples it, clamps it and fills the whole picture with one
 * color. drawStrewn scatters scaled copies of one shape and passes the result to draw. Most shapes
 * rest on smooth and disc, which turn a distance into a soft falloff, and the irregular ones take
 * their variation from a seed. addTextures ties each output name to a function that makes its
 * picture and appends both as a job.
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>

#include "../camera/Noise.h"
#include "Particles.h"

using scenery::clouds;
using scenery::Dice;

namespace {

struct Light {
    float red = 1, green = 1, blue = 1;
};

// Calls `opacity` for each pixel, with x and y from -1 to 1.
Picture draw(int width, int height, const std::function<float(float x, float y)>& opacity,
             const Light& light = {}) {
    // Row 0 is the top, so y grows downward and a shape's upper end lies at y = -1. The color is
    // written even where the opacity is 0, so filtering at a soft edge blends in no foreign color.
    Picture picture(width, height);
    for (int row = 0; row < height; ++row) {
        for (int column = 0; column < width; ++column) {
            const float x = (static_cast<float>(column) + 0.5f) / static_cast<float>(width) * 2 - 1;
            const float y = (static_cast<float>(row) + 0.5f) / static_cast<float>(height) * 2 - 1;
            uint8_t* pixel = picture.at(column, row);
            const float parts[] = {light.red, light.green, light.blue, opacity(x, y)};
            for (int part = 0; part < 4; ++part) {
                pixel[part] =
                    static_cast<uint8_t>(std::clamp(parts[part], 0.0f, 1.0f) * 255 + 0.5f);
            }
        }
    }
    return picture;
}

// Eases from 0 to 1 with no slope at either end: 0.25 gives about 0.16 and 0.5 gives 0.5. The
// clamp must come first, because callers pass values far outside the range, where the cubic turns
// back.
float smooth(float t) {
    t = std::clamp(t, 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

// 1 in the middle, 0 at the edge of the disc.
float disc(float x, float y) { return smooth(1 - std::hypot(x, y)); }

// Lines, dots or drops strewn over a picture. Where they overlap, the strongest shows.
struct Speck {
    float x, y, size, strength;
};
// The margin grows with the size, so that a speck's whole square stays within 0.95 of the middle:
// a size of 0.2 puts x between -0.75 and 0.75. The throws go in the order size, x, y, strength;
// another order would change the picture that a seed yields.
std::vector<Speck> strewn(int count, float smallest, float largest, unsigned seed) {
    Dice dice(seed);
    std::vector<Speck> specks;
    for (int i = 0; i < count; ++i) {
        const float size = dice(smallest, largest);
        specks.push_back({dice(-0.95f + size, 0.95f - size), dice(-0.95f + size, 0.95f - size),
                          size, dice(0.3f, 1)});
    }
    return specks;
}
// Stretches each speck's square to the range -1 to 1 before calling `opacity`, so a shape needn't
// know its place or size. Whatever it would give beyond that square is cut off.
Picture drawStrewn(int size, const std::vector<Speck>& specks,
                   const std::function<float(float x, float y)>& opacity) {
    return draw(size, size, [&](float x, float y) {
        float most = 0;
        for (const Speck& speck : specks) {
            const float u = (x - speck.x) / speck.size, v = (y - speck.y) / speck.size;
            if (std::abs(u) < 1 && std::abs(v) < 1) {
                most = std::max(most, speck.strength * opacity(u, v));
            }
        }
        return most;
    });
}

// An electric arc from left to right, with a glow around it.
Picture arc(unsigned seed) {
    constexpr int joints = 14;
    Dice dice(seed);
    // The first and last heights stay 0, so the arc starts and ends at half height.
    float heights[joints + 1] = {};
    for (int joint = 1; joint < joints; ++joint) heights[joint] = dice(-0.45f, 0.45f);
    return draw(
        256, 128,
        [&](float x, float y) {
            float nearest = 1;
            for (int joint = 0; joint < joints; ++joint) {
                // The picture is twice as wide as it is high.
                const float length = 4.0f / joints, rise = heights[joint + 1] - heights[joint];
                // Runs from 0 to 4 across the picture while y spans 2, so distances are equal in
                // both directions on 256 by 128 pixels. It is measured from the segment's left
                // joint.
                const float right = 2 * (x + 1) - length * static_cast<float>(joint);
                const float up = y - heights[joint];
                const float along = std::clamp(
                    (right * length + up * rise) / (length * length + rise * rise), 0.0f, 1.0f);
                nearest = std::min(nearest, std::hypot(right - along * length, up - along * rise));
            }
            // One unit is 64 pixels here, so the core reaches about 3 pixels from the line and the
            // glow about 26. The first factor fades out both ends.
            return smooth((1 - std::abs(x)) * 6) *
                   (smooth(1 - nearest / 0.05f) + 0.3f * smooth(1 - nearest / 0.4f));
        },
        {0.75f, 0.88f, 1});
}

Picture beam(float width) {
    return draw(384, 96, [=](float x, float y) {
        // With a width of 0.5, the beam's half height grows from 0.1 at the left to 0.6 at the
        // right, while its opacity falls from 0.6 to 0.
        const float along = (x + 1) / 2;
        return 0.6f * smooth(1 - along) * smooth(1 - std::abs(y) / (0.1f + width * along));
    });
}

Picture flare() {
    return draw(128, 128, [](float x, float y) {
        const float rays = smooth(1 - std::abs(x) * 12) + smooth(1 - std::abs(y) * 12);
        return disc(x, y) * (0.6f * disc(x * 2, y * 2) + 0.5f * rays) + 0.3f * disc(x, y);
    });
}

// Drops on the glass between the player and the room.
Picture dropsOnGlass(unsigned seed) {
    return drawStrewn(128, strewn(9, 0.08f, 0.28f, seed), [](float x, float y) {
        const float edge = std::hypot(x, y * 0.85f);
        const float rim = smooth(1 - std::abs(edge - 0.75f) * 5) * smooth(0.6f + y);
        return 0.6f * rim + 0.7f * disc((x + 0.3f) * 4, (y + 0.4f) * 4);
    });
}

}  // namespace

Picture puff(int size, float strength, int seed) {
    return draw(size, size, [=](float x, float y) {
        // Noise moves the threshold of a round falloff. Halfway out, torn = 0.6 leaves 0.75, which
        // smooth turns into 0.84; torn = 0.35 leaves 0.45, which becomes 0.43.
        const float torn = clouds(x * 1.3f + 5, y * 1.3f + 5, seed);
        return strength * smooth(1.5f * (1 - std::hypot(x, y)) - 1.2f * (0.6f - torn));
    });
}

Picture mote(int size) {
    return draw(size, size, [](float x, float y) { return disc(x, y); });
}

// Tongues of fire that lick upward out of a single glow.
Picture flame(int width, int height, int seed) {
    struct Tongue {
        float foot, height, lean;
    };
    Dice dice(static_cast<uint32_t>(seed));
    Tongue tongues[4];
    for (Tongue& each : tongues) each = {dice(-0.45f, 0.45f), dice(0.45f, 1), dice(-0.3f, 0.3f)};
    return draw(
        width, height,
        [=](float x, float y) {
            const float up = (1 - y) / 2;  // from the foot to the tip
            float most = 0;
            for (const Tongue& each : tongues) {
                const float part = up / each.height;
                if (part > 1) continue;
                // Grows with `part`, so a tongue is fixed at its foot and sways most at its tip.
                // The foot also selects the noise, which gives each tongue its own curl.
                const float curl = (clouds(up * 2, each.foot + 4, seed) - 0.5f) * part;
                const float middle = each.foot * (1 - 0.5f * part) + each.lean * part + curl;
                // Widens over the lowest quarter, to about 0.41 at part = 0.25, then narrows to 0
                // at the tip. The 0.06 below keeps the divisor above 0.
                const float half = 0.55f * std::sqrt(std::min(1.0f, part * 4)) * (1 - part);
                most = std::max(most, smooth(1.1f - std::abs(x - middle) / std::max(0.06f, half)));
            }
            return 0.75f * most * smooth(up * 5) * smooth(5 * (1 - std::abs(x)));
        },
        {1, 0.66f, 0.3f});
}

// Pointed at the top, round at the bottom.
Picture drop(int width, int height) {
    return draw(width, height, [](float x, float y) {
        // The smooth factor starts without a slope, which makes the point; the root drops steeply
        // to 0 at y = 1, which rounds the bottom. At y = 0.6 the half width is about 0.53.
        const float half = 0.6f * smooth((y + 1) / 1.6f) * std::sqrt(std::max(0.0f, 1 - y * y * y));
        return 0.8f * smooth(1.2f - std::abs(x) / std::max(0.02f, half));
    });
}

Picture spark(int width, int height) {
    return draw(width, height, [](float x, float y) {
        return smooth(1 - std::abs(x)) * smooth(1 - std::abs(y)) * 1.3f;
    });
}

// Broken off at one corner.
Picture brick(int size) {
    return draw(size, size, [](float x, float y) {
        // The largest of three limits decides. The first two form a flat rectangle, and x + 1.6 y
        // cuts off its lower right corner along a line from about (0.95, 0) to (0.11, 0.53).
        return smooth(6 * (0.95f - std::max({std::abs(x), 1.8f * std::abs(y), x + 1.6f * y})));
    });
}

Picture splinters(int size, int seed) {
    return drawStrewn(size, strewn(14, 0.02f, 0.09f, static_cast<unsigned>(seed)),
                      [](float x, float y) { return smooth(3 - 3 * (std::abs(x) + std::abs(y))); });
}

void addTextures(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> make) {
        jobs.push_back(pictureJob("tarnvel/gfx_particles/" + name + ".png", "pictures/particles",
                                  "", std::move(make)));
    };
    add("dust/smoke3", [] { return puff(256, 0.35f, 1); });
    add("ventsmoke/smoke3", [] { return puff(256, 0.5f, 2); });
    add("smoke/smoke4", [] { return puff(256, 0.4f, 3); });
    add("flame/smoke4", [] { return puff(64, 0.16f, 4); });
    add("flame/smoke5", [] { return puff(64, 0.16f, 5); });
    add("snow/snowcloud", [] { return puff(256, 0.3f, 6); });
    add("dust/stars1", [] { return splinters(256, 1); });
    // The number is both the name's ending and the seed. It is captured by value, so that the
    // function outlives the loop.
    for (int number : {8, 12, 13, 14, 15}) {
        add("flame/flame" + std::to_string(number), [=] { return flame(128, 256, number); });
    }
    for (unsigned number = 0; number < 8; ++number) {
        // Arcs 0 to 6 carry their number and the last has none; the seeds are 1 to 8.
        const std::string ending = number == 7 ? "" : std::to_string(number);
        add("electric/electric_arc" + ending, [=] { return arc(number + 1); });
    }
    for (unsigned number : {1, 2, 3}) {
        add("rain/drops" + std::to_string(number), [=] { return dropsOnGlass(number); });
    }
    add("rain/rain", [] {
        return drawStrewn(256, strewn(40, 0.06f, 0.2f, 4), [](float x, float y) {
            return smooth(1 - std::abs(x) * 10) * smooth(1 - std::abs(y));
        });
    });
    add("snow/snow", [] { return drawStrewn(256, strewn(16, 0.015f, 0.04f, 5), disc); });
    add("water/water1", [] { return drop(128, 128); });
    add("water/water8", [] { return drawStrewn(128, strewn(9, 0.05f, 0.16f, 6), disc); });
    add("water/water_splat1", [] {
        return draw(64, 16, [](float x, float y) {
            return smooth(1 - std::abs(std::hypot(x, y) - 0.7f) * 4);
        });
    });
    add("shiny/beam2", [] { return beam(0.5f); });
    add("shiny/beam3", [] { return beam(0.9f); });
    add("spark/spark", [] { return spark(8, 32); });
    add("lights/flare", flare);
    add("disco/light", [] { return draw(128, 64, disc, {1, 0.5f, 0.3f}); });
    add("disco/light3", [] { return draw(128, 64, disc, {0.4f, 0.6f, 1}); });
}
