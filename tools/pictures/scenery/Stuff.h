// Materials that many things share.
#pragma once

#include "../camera/Material.h"

namespace scenery {

namespace stuff {

// `tone` multiplies the three color channels alike and leaves the shine as it is: wood(0.5f) gives
// 0.15, 0.085, 0.045, still with a shine of 0.30. The third value is the pattern's scale, the
// fourth the shine.
inline Material wood(float tone = 1) {
    return {Vec{0.30f, 0.17f, 0.09f} * tone, Pattern::wood, 1, 0.30f};
}
// wood(0.43f) would come close to this color, but would keep the lower shine of wood().
inline Material darkWood(float tone = 1) {
    return {Vec{0.13f, 0.068f, 0.038f} * tone, Pattern::wood, 1, 0.42f};
}
inline Material paleWood(float tone = 1) {
    return {Vec{0.46f, 0.33f, 0.20f} * tone, Pattern::wood, 1, 0.12f};
}
inline Material steel(float tone = 1) {
    // Fields are named here because `isMetal` can't be reached with the four leading values alone.
    // Named fields must follow the order in which Material declares them, and those left out, such
    // as the scale, keep their defaults.
    return {.color = Vec{0.50f, 0.52f, 0.53f} * tone,
            .pattern = Pattern::metal,
            .shine = 0.52f,
            .isMetal = true};
}
inline Material chrome(float tone = 1) {
    // Plain where steel() has a pattern, so that its look rests on the high shine alone.
    return {.color = Vec{0.66f, 0.67f, 0.68f} * tone,
            .pattern = Pattern::plain,
            .shine = 0.85f,
            .isMetal = true};
}
// Dull enough not to mirror single lamps, which would speckle things that are narrow and near.
inline Material satin(float tone = 1) {
    return {.color = Vec{0.62f, 0.63f, 0.64f} * tone,
            .pattern = Pattern::plain,
            .shine = 0.7f,
            .isMetal = true};
}
inline Material iron(float tone = 1) {
    // Not marked as metal, unlike steel() and brass(): the rust pattern and a modest shine make
    // its look, as with the painted metals below.
    return {Vec{0.15f, 0.15f, 0.155f} * tone, Pattern::rust, 1, 0.35f};
}
// Painted metal that rusts.
inline Material enamelled(const Vec& color, float shine = 0.4f) {
    return {color, Pattern::rust, 1, shine};
}
// For furniture: painted metal that rusts only where its paint has chipped.
inline Material chipped(const Vec& color, float shine = 0.4f) {
    return {color, Pattern::chipped, 1, shine};
}
inline Material brass(float tone = 1) {
    return {.color = Vec{0.60f, 0.42f, 0.17f} * tone,
            .pattern = Pattern::plain,
            .shine = 0.68f,
            .isMetal = true};
}
inline Material gold(float tone = 1) {
    // Takes its surface from the pattern that leather() uses and is duller than brass().
    return {.color = Vec{0.46f, 0.31f, 0.12f} * tone,
            .pattern = Pattern::leather,
            .shine = 0.5f,
            .isMetal = true};
}
inline Material porcelain(float tone = 1) {
    return {Vec{0.66f, 0.65f, 0.60f} * tone, Pattern::plain, 1, 0.72f};
}
inline Material cloth(const Vec& color, float scale = 1) {
    // A shine of 0 is given outright, so cloth does not depend on Material's default.
    return {color, Pattern::cloth, scale, 0};
}
// Matted fibers, like paper.
inline Material wool(const Vec& color) { return {color, Pattern::paper}; }
inline Material leather(const Vec& color) { return {color, Pattern::leather, 1, 0.4f}; }
inline Material paint(const Vec& color, float shine = 0.2f) {
    return {color, Pattern::plain, 1, shine};
}
inline Material paper(float tone = 1) { return {Vec{0.66f, 0.60f, 0.47f} * tone, Pattern::paper}; }
inline Material blood() {
    // `isBlood` sets it apart from water(), which has the same pattern. Red is almost thirty times
    // as strong as green, so it stays red however dark it is.
    return {.color = {0.04f, 0.0014f, 0.0012f},
            .pattern = Pattern::liquid,
            .shine = 0.88f,
            .isBlood = true};
}
inline Material water(const Vec& color = {0.02f, 0.028f, 0.026f}) {
    // Not sheer, so this is for water with a body of its own; wet() is the one that lets the
    // ground show.
    return {color, Pattern::liquid, 1, 0.95f};
}
// A thin film of water, through which the floor is seen.
inline Material wet(const Vec& color = {0.012f, 0.015f, 0.014f}) {
    return {.color = color, .pattern = Pattern::liquid, .shine = 0.95f, .isSheer = true};
}
inline Material black(float tone = 1) { return paint(Vec{0.010f, 0.010f, 0.012f} * tone, 0.25f); }
// About a seventh as bright as black(), and without the shine that black() gets from paint().
inline Material nothing() { return {{0.0015f, 0.0015f, 0.002f}, Pattern::plain}; }
inline Material rubber(const Vec& color = {0.03f, 0.03f, 0.032f}) { return paint(color, 0.32f); }
inline Material glass(const Vec& color = {0.5f, 0.55f, 0.55f}, float clear = 0.82f) {
    // No pattern is named, so Material's default applies. `clear` is separate from the color, so
    // tinted glass can be just as clear.
    return {.color = color, .shine = 0.95f, .clear = clear};
}
inline Material mirror() {
    return {
        .color = {0.62f, 0.66f, 0.66f}, .pattern = Pattern::plain, .shine = 0.97f, .isMetal = true};
}
inline Material leaf(float tone = 1) {
    return {Vec{0.05f, 0.12f, 0.035f} * tone, Pattern::leaf, 1, 0.35f};
}
inline Material skin(float tone = 1) {
    return {Vec{0.42f, 0.31f, 0.25f} * tone, Pattern::skin, 1, 0.3f};
}
// A wall in two colors: oil paint up to `height`, plaster above.
inline Material painted(const Vec& above, float height, const Vec& below) {
    // The parameters run from the top of the wall down: upper color, border, lower color. Both
    // colors are of the same type, so swapping them compiles without a warning.
    return {.color = above, .pattern = Pattern::plaster, .lower = below, .border = height};
}
inline Material oldBoards() { return {{0.22f, 0.13f, 0.075f}, Pattern::planks, 1, 0.35f}; }
inline Material oldCeiling() { return {{0.20f, 0.185f, 0.165f}, Pattern::plaster}; }
inline Material rawConcrete() { return {{0.34f, 0.33f, 0.30f}, Pattern::concrete, 1, 0.3f}; }
inline Material stone(const Vec& color = {0.34f, 0.32f, 0.29f}) {
    return {color, Pattern::concrete};
}
inline Material glowing(const Vec& color, float strength) {
    // The strength is not multiplied into the color, so one color can glow weakly or strongly.
    return {.color = color, .pattern = Pattern::plain, .glow = strength};
}

}  // namespace stuff

}  // namespace scenery
