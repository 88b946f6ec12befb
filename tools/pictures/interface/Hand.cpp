// Her right hand, which the drawer shows while she holds nothing.
#include "../camera/Noise.h"
#include "../camera/Render.h"
#include "../scenery/Limbs.h"
#include "../scenery/Sculpture.h"
#include "../scenery/Stuff.h"
#include "Interface.h"

using namespace scenery;

namespace {

// 1 on an arc between two points of the picture, which thins toward its ends; 0 beside it.
float bow(const Vec& p, const Vec& from, const Vec& to, float bend, float wide) {
    const Vec way = to - from;
    // t is the place on the straight chord nearest to p, held between its ends; middle is 0 at
    // both ends and 1 halfway. The turned vector is as long as the chord, so bend is a share of
    // that length: from 386,326 to 548,284 is about 167 pixels, and a bend of 0.10 pushes the arc
    // 17 pixels aside. The two points must differ, since the squared length divides.
    const float t = std::clamp(dot(p - from, way) / dot(way, way), 0.0f, 1.0f),
                middle = 4 * t * (1 - t),
                off = length(p - from - way * t - Vec{-way.y, way.x, 0} * (bend * middle));
    return sculpture::bump(off / (wide * (0.25f + 0.75f * middle)));
}

// The color of the skin: blood beneath it, the lines of her palm, dirt, and two dried cuts.
Vec skinAt(const Vec& p) {
    using sculpture::bump;
    // The patches overlap and add up, so red can pass 1; it is capped where it picks the tint.
    float red = 0.5f * bump(length(p - Vec{560, 420, 0}) / 110) +
                0.3f * bump(length(p - Vec{415, 400, 0}) / 90) +
                0.35f * bow(p, {380, 300, 0}, {590, 290, 0}, 0, 50);
    for (const Vec& tip :
         {Vec{396, 118, 0}, {480, 90, 0}, {585, 118, 0}, {347, 206, 0}, {672, 296, 0}})
        red += 0.6f * bump(length(p - tip) / 60);
    Vec skin = mix(Vec{1, 0.88f, 0.80f}, Vec{1, 0.70f, 0.62f}, std::min(1.0f, red));
    skin = skin * (0.84f + 0.32f * clouds(p.x / 26, p.y / 26));
    const float broken = 0.45f + 1.1f * clouds(p.x / 40, p.y / 40, 4),
                fold = std::max({bow(p, {386, 326, 0}, {548, 284, 0}, 0.10f, 5),
                                 bow(p, {580, 330, 0}, {404, 410, 0}, -0.08f, 5),
                                 bow(p, {578, 334, 0}, {512, 512, 0}, 0.30f, 6),
                                 0.7f * bow(p, {446, 506, 0}, {550, 512, 0}, 0.03f, 4),
                                 0.5f * bow(p, {470, 300, 0}, {484, 400, 0}, 0.06f, 3)});
    skin = skin * mix(Vec{1, 1, 1}, Vec{0.62f, 0.47f, 0.42f}, fold * std::min(1.0f, broken));
    const float dirt = smooth(0.48f, 0.70f, clouds(p.x / 150, p.y / 150, 3)) *
                       (0.3f + 1.2f * clouds(p.x / 12, p.y / 12));
    skin = skin * (1 - 0.35f * std::min(1.0f, dirt));
    // Only the cuts use the shifted point, which makes their edges ragged: noise of 0.5 moves
    // nothing, noise of 1 moves them 4.5 pixels. The sore skin follows the same arcs, wider and
    // smooth.
    const Vec torn = p + Vec{0, 9 * (clouds(p.x / 30, 2) - 0.5f), 0};
    const float cut = std::max(bow(torn, {414, 448, 0}, {516, 392, 0}, 0.05f, 6),
                               bow(torn, {438, 482, 0}, {504, 452, 0}, -0.06f, 4.5f)),
                sore = std::max(bow(p, {414, 448, 0}, {516, 392, 0}, 0.05f, 20),
                                bow(p, {438, 482, 0}, {504, 452, 0}, -0.06f, 16));
    skin = skin * mix(Vec{1, 1, 1}, Vec{0.95f, 0.62f, 0.58f}, sore);
    // Last, so that it covers dirt and sore skin; from a cut of two thirds on, the dried color
    // hides the skin.
    return mix(skin, {0.26f, 0.03f, 0.025f}, std::min(1.0f, 1.5f * cut));
}

// Shape and light come from the rendered scene, and skinAt then tints the finished pixels. Its
// coordinates are pixels of this picture, so whoever moves the hand, the eye or the frame must
// move the palm lines and cuts too.
Picture hand() {
    constexpr Region frame{128, 72, 1024, 576};
    constexpr float away = 0.36f;
    Scene scene;
    scene.ambient = {0.035f, 0.039f, 0.046f};
    const Model m{scene, {0, scene.eye.height, away}, 1, 1, 1};
    buildHand(m.part(-0.01f, -0.095f, 0, 0.18f, 0.18f, 0.18f, "", {0, 0, 180}), -1, 0.12f,
              stuff::skin(1.1f));
    // The warm lamp is ten times as strong as the cold one in red but only three times in blue, so
    // what it misses looks bluish.
    m.light(-0.26f, 0.26f, -0.16f, Vec{4.6f, 4.1f, 3.3f} * 0.055f, 0.04f);
    m.light(0.4f, -0.05f, 0.02f, Vec{0.5f, 0.75f, 1.2f} * 0.05f, 0.06f);
    scene.prepare();
    Picture picture = render(scene, frame, Film::item);
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            uint8_t* pixel = picture.at(x, y);
            // Empty pixels have nothing to tint. At the rim only the color changes, and the alpha
            // stays as rendered.
            if (pixel[3] == 0) continue;
            const Vec skin = skinAt({static_cast<float>(x), static_cast<float>(y), 0});
            for (int part = 0; part < 3; ++part)
                pixel[part] = static_cast<uint8_t>(static_cast<float>(pixel[part]) * skin[part]);
        }
    }
    return picture;
}

}  // namespace

void addHand(Jobs& jobs) {
    // The game's own picture, and the one that shows when useCustomInventoryHand is off.
    for (const char* name :
         {"tarnvelflexibles/tarnvel.inventory.hand.png", "tarnvel/items/hand.png"})
        jobs.push_back(
            pictureJob(name, "pictures/interface pictures/camera pictures/scenery", "", hand));
}
