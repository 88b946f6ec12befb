/*
 * Computes how a surface looks at one place, as a color, a shine and a height in meters, from a
 * material and the place on it. spotAt passes both to patternAt, which picks a picture, a wainscot
 * or one of the patterns, and withWear then lays stains and scratches over materials marked as
 * worn. The patterns share small helpers for lines, grids, cracks and wood, and layer noise of
 * several sizes on top of each other. Nothing is kept between calls: neighboring places agree on a
 * tile, stone or scratch because they ask the noise with the same cell numbers. Detail finer than
 * a pixel is faded toward its average instead of being left to flicker.
 */
#include "Material.h"

#include <utility>

#include "Noise.h"

namespace scenery {

namespace {

// Several patterns share these colors: dirt fills the joints of tiles and dulls the checker,
// oldPlaster shows behind fallen tiles as well as in bare plaster, and rustColor serves both rust
// and chipped enamel. A change to one shows in more than one material.
const Vec dirt{0.045f, 0.037f, 0.028f}, oldPlaster{0.27f, 0.245f, 0.21f},
    rustColor{0.20f, 0.075f, 0.03f};

// How strongly a line of this half width shows at a distance from its middle. Its edges are as soft
// as a pixel is wide.
float line(float distance, float halfWidth, const Where& w) {
    // The edge is at least as wide as a pixel, and at least 40% of the half width when seen from
    // close up. With a half width of 0.002 and a pixel of 0.001 the line fades out between 0.0015
    // and 0.003 m.
    const float soft = std::max(w.pixel, halfWidth * 0.4f);
    // The second factor dims a line that is thinner than a pixel, in place of drawing it too wide
    // at full strength. A half width of 0.00025 m under a pixel of 0.002 m leaves 0.0006 / 0.002 =
    // 0.3 of it.
    return smooth(halfWidth + soft, halfWidth - soft * 0.5f, std::abs(distance)) *
           std::min(1.0f, halfWidth * 2.4f / w.pixel);
}
// Distance to the nearest line of a grid, in meters.
float toGrid(float u, float size) { return (0.5f - std::abs(fraction(u / size) - 0.5f)) * size; }
// Distance to the right of the middle of its grid cell.
float fromMiddle(float u, float size) { return (fraction(u / size) - 0.5f) * size; }
// Fades out fine detail where one pixel covers several pieces of it.
float fine(float size, const Where& w) { return smooth(size * 1.2f, size * 0.3f, w.pixel); }

// Distance to the line along which `cloud` crosses 0, in meters. `here` is the cloud's value at the
// place.
template <typename Cloud>
float toLine(const Cloud& cloud, float u, float v, float here) {
    // The slope is measured over 3 mm, which costs two more calls of the cloud. Callers therefore
    // first check that the value is close enough to 0 for the line to matter.
    constexpr float step = 0.003f;
    // Value divided by slope estimates the distance: 0.02 at a slope of 4 per meter is 5 mm away.
    // The sign of `here` survives, and marble uses it to tell the two sides of a vein apart.
    const float steep = distance(cloud(u + step, v) - here, cloud(u, v + step) - here) / step;
    return here / std::max(steep, 0.15f);  // where the cloud is almost flat, the line would smear
}

// Cracks: thin lines here and there, more often upright than not, and never closed rings.
float cracks(float u, float v, float width, const Where& w) {
    // A slow cloud decides which regions have cracks at all. Returning early spares the rest of
    // the wall the costlier clouds below.
    const float where = smooth(0.53f, 0.6f, clouds(u * 0.4f, v * 0.4f, 3));
    if (where <= 0) return 0;
    // A crack runs where the sum passes a half. The steady 0.8 * x makes the sum climb sideways,
    // so the lines run mostly along v and come about 1 / 0.8 = 1.25 m apart. The clouds bend them:
    // the first widely, the second in small jags.
    const auto cloud = [](float x, float y) {
        return fraction(0.8f * x + 0.7f * clouds(x * 0.8f, y * 0.9f) +
                        0.09f * clouds(x * 3.1f, y * 3.1f)) -
               0.5f;
    };
    const float here = cloud(u, v);
    // This skips toLine's extra clouds. At a slope of 2 per meter 0.03 is 15 mm away, far beyond
    // the widths of 0.9 to 2 mm that callers pass. It also stays clear of the jump that `fraction`
    // makes at -0.5 and 0.5, where a slope would be meaningless.
    if (std::abs(here) > 0.03f) return 0;
    // A second cloud interrupts the crack along its way, so that it starts and ends inside a
    // cracked region.
    return where * smooth(0.42f, 0.5f, clouds(u * 1.7f, v * 0.6f, 5)) *
           line(toLine(cloud, u, v, here), width, w);
}

// Bare plaster: trowel marks, sand, and places where it has crumbled.
Spot barePlaster(float u, float v, const Where& w) {
    // The slow cloud `bend` shifts the coordinates of `trowel`, which turns straight streaks into
    // sweeping strokes. They are stretched along u, since v is scaled by 15 and u by 4.
    const float bend = clouds(u * 0.7f, v * 0.7f, 8),
                trowel = clouds(u * 4 + 5 * bend, v * 15 + 11 * bend),
                large = clouds(u * 1.3f, v * 1.3f, 9), lumps = clouds(u * 11, v * 11, 6);
    // Sand is seen in full up to a pixel of 1.2 mm and is gone from 4.8 mm on. It fades to 0.5,
    // the middle of its range, so that the wall keeps its brightness as the camera moves away.
    const float sand = mix(0.5f, clouds(u * 160, v * 160), fine(0.004f, w));
    const float crumbled =
        smooth(0.64f, 0.71f, clouds(u * 5.3f, v * 5.3f, 4) + 0.25f * (large - 0.5f));
    return {oldPlaster * (0.2f + 0.4f * (large + trowel + lumps) + 0.3f * sand) *
                (1 - 0.22f * crumbled),
            0, 0.0012f * trowel + 0.001f * lumps + 0.0006f * sand - 0.002f * crumbled};
}

// Scratches here and there, where something hard has slid over the surface.
float scratches(float u, float v, const Where& w) {
    float deepest = 0;
    // Two grids of different size keep the scratches from looking evenly spaced. A cell holds at
    // most one scratch, and those with a first chance below 0.6 hold none.
    for (const float size : {0.13f, 0.21f}) {
        const int column = roundDown(u / size), row = roundDown(v / size);
        // The factor 4 gives each thing its own block of numbers for the four chances: thing 10
        // takes 40 to 43, thing 11 starts at 44. A fifth chance would need a larger factor, or it
        // would repeat the first one of the next thing.
        const auto chance = [&](int i) { return noiseAt(column, row, w.thing % 9973 * 4 + i); };
        if (chance(0) < 0.6f) continue;
        // The place is turned into the scratch's own directions. Adding along * along bends the
        // scratch slightly, by 8 mm at 9 cm from its middle. `end` is at most 0.45 of the cell,
        // less than half, so the scratch fades out before the cell's border would cut it off.
        const float turn = 2 * pi * chance(1), x = fromMiddle(u, size), y = fromMiddle(v, size),
                    along = x * cosine(turn) + y * sine(turn),
                    across = y * cosine(turn) - x * sine(turn) + along * along,
                    end = size * mix(0.05f, 0.45f, chance(2));
        // Taking the maximum instead of a sum keeps crossing scratches from growing stronger than
        // a single one.
        deepest = std::max(deepest, line(across, 0.00025f, w) * chance(3) *
                                        smooth(end, 0.5f * end, std::abs(along)));
    }
    return deepest;
}

// Passed from grainAt to woodGrain, which darkens the late part of `year`, blurs the rings once a
// pixel is no longer small against `wide`, and darkens the wood where `knot` is high.
struct Grain {
    float year;  // 0 to 1, from spring to fall
    float wide;  // width of this year's ring, in meters
    float knot;
};

// Growth rings as a saw cuts through them: arches along the middle of a board, lines on either
// side, eyes around its knots.
Grain grainAt(float u, float v, int board) {
    // The board's number alone decides where in the clouds its grain lies, so a board looks the
    // same along its whole length and differs from its neighbors.
    const float chance = noiseAt(board, 11), shift = 16 * chance, stretch = 0.7f;
    // `depth` is how far the cut passes from the heart of the trunk, and `toHeart` is the distance
    // to the side of it. Because the depth wanders along the board, rings that are cut in the
    // middle close into arches.
    const float depth = 0.012f + 0.11f * clouds(v * 0.45f + shift, shift * 3),
                toHeart = u - 0.07f * (noiseAt(board, 12) - 0.5f);
    // The radius in the trunk picks the ring. With 0.03 m to the side and 0.04 m deep it is 0.05
    // m, and 0.05 * 170 = 8.5 means halfway through a ring, before the clouds shift it.
    float radius = distance(toHeart, depth) + 0.012f * (clouds(u * 5, v * 0.8f + shift) - 0.5f),
          knot = 0;
    // The board is divided into stretches of 0.7 m, moved by its own chance so that knots in
    // neighboring boards don't line up. A stretch has at most one knot.
    const int row = roundDown(v / stretch + chance);
    if (noiseAt(board, row, 13) > 0.8f) {
        const float x = u - 0.1f * (noiseAt(board, row, 14) - 0.5f),
                    y = (fraction(v / stretch + chance) - 0.5f) * stretch;
        // Halving y makes the knot twice as long along the board as across it. Raising the radius
        // around it pushes the rings aside, up to 0.03 * 170 = 5 of them, which draws the eye.
        knot = decay(distance(x, 0.5f * y) / 0.012f);
        radius += 0.03f * knot;
    }
    // A ring of about 6 mm looks wider where the saw meets it at a flat angle. At radius 0.05 and
    // 0.03 m to the side it is 0.006 * 0.05 / 0.03 = 0.01 m. The limit of a tenth of the radius
    // stops this at 0.06 m and avoids dividing by 0 in the middle.
    return {fraction(radius * 170 + 2.5f * clouds(radius * 14, shift)),
            0.006f * radius / std::max(0.1f * radius, std::abs(toHeart)), knot};
}

// Old paint breaks into flakes around randomly scattered centers.
struct Flakes {
    Vec here, next;  // the centers of the flake at a place and of its neighbor
    float apart;     // distance to the crack between them, in meters
};
// Scatters one center in each cell of a grid and finds the two closest to the place. The nearest
// owns the place, and the crack runs halfway between both.
Flakes flakesAt(float u, float v) {
    constexpr float size = 0.05f;
    const int column = roundDown(u / size), row = roundDown(v / size);
    Flakes flakes;
    // These are squared distances, and 1 is larger than the nine cells can yield: their centers
    // are at most 0.1 m away in either direction, or 0.02 when squared. Both centers are therefore
    // set when the loop ends.
    float nearest = 1, second = 1;
    for (int y = row - 1; y <= row + 1; ++y) {
        for (int x = column - 1; x <= column + 1; ++x) {
            const float chance = noiseAt(x, y, 41);
            // One noise value serves for both directions: multiplied by 4096, its lower digits act
            // as a second chance.
            const Vec middle{(static_cast<float>(x) + chance) * size,
                             (static_cast<float>(y) + fraction(chance * 4096)) * size, 0},
                away = middle - Vec{u, v, 0};
            const float square = dot(away, away);
            if (square < nearest) {
                // The former nearest center becomes the second before it is overwritten, so the
                // exchange has to run in this order.
                flakes.next = std::exchange(flakes.here, middle);
                second = std::exchange(nearest, square);
            } else if (square < second) {
                flakes.next = middle;
                second = square;
            }
        }
    }
    // The difference of the squares gives the distance to the line midway between the centers. For
    // centers 0.04 m apart, at 0.01 m from one and 0.03 m from the other: (0.0009 - 0.0001) / 0.08
    // = 0.01 m.
    flakes.apart = (second - nearest) / (2 * length(flakes.here - flakes.next));
    return flakes;
}

// Paint flaking off plaster. To save time, only layers that can be seen are computed.
template <typename Paint>
Spot flaking(const Paint& paintAt, const Where& w) {
    // Above 0 the paint has come off, below 0 it holds. The same function is asked for the place
    // and for the centers of flakes.
    const auto looseAt = [](const Vec& at) { return clouds(at.x * 1.1f, at.y * 1.1f, 1) - 0.65f; };
    const float loose = looseAt({w.u, w.v, 0});
    // Between the two limits the edge is worked out flake by flake. A flake's own chance moves its
    // decision by up to 0.03, and the remaining 0.04 allows for the cloud changing between the
    // place and the flake's center. Tighter limits would cut flakes off along a smooth curve.
    if (loose < -0.07f) return paintAt();
    if (loose > 0.07f) return barePlaster(w.u, w.v, w);
    const float bent = 0.06f * clouds(w.u * 7, w.v * 7, 2);
    const Flakes flakes = flakesAt(w.u + bent, w.v + 0.7f * bent);
    // The question is asked at the flake's center, so a flake stays or falls as a whole.
    const auto isThere = [&](const Vec& flake) {
        return looseAt(flake) + 0.06f * (fraction(flake.x * 977) - 0.5f) < 0;
    };
    const float apart = flakes.apart, soft = 0.0005f + 0.7f * w.pixel;
    // The neighbor matters just near the crack. Farther inside it counts as equal, which makes
    // `inside` 1 below. The range grows with `soft`, because a wide pixel sees the edge from
    // farther away.
    const bool isHere = isThere(flakes.here),
               isNext = apart < std::max(0.006f, soft) ? isThere(flakes.next) : isHere;
    // Both sides meet at one half on the crack itself: a standing flake has cover 0.5 there, and a
    // missing one has 1 - 0.5. That keeps the edge free of a jump. Between two flakes that both
    // stand or both fell there is no edge at all.
    const float inside = isHere == isNext ? 1 : std::min(1.0f, 0.5f + 0.5f * apart / soft),
                cover = isHere ? inside : 1 - inside;
    Spot paint, bare;
    if (cover > 0) {
        // A flake's edges curl up before it falls.
        const float curled = smooth(-0.07f, 0, loose);
        paint = paintAt();
        paint.color = paint.color * (1 - 0.5f * curled * line(apart, 0.0005f, w));
        paint.height += 0.0012f * curled * smooth(0.012f, 0, apart);
    }
    if (cover < 1) {
        bare = barePlaster(w.u, w.v, w);
        // A flake that still stands shades the bare plaster within 6 mm of it.
        if (isNext) bare.color = bare.color * (1 - 0.5f * smooth(0.006f, 0, apart));
    }
    return {mix(bare.color, paint.color, cover), paint.shine * cover,
            mix(bare.height, paint.height, cover)};
}

// Wide pieces are glued together from boards, with one board in the middle.
Spot woodGrain(const Material& m, float u, float v, int piece, const Where& w) {
    // Adding half a width puts the middle of a board at u = 0, with joints at 0.085 m on either
    // side. Callers pass u measured from the middle of their piece, so a narrow piece shows no
    // joint.
    constexpr float width = 0.17f;
    const int column = roundDown(u / width + 0.5f),
              board = roundDown(noiseAt(piece, column, 3) * 1e6f);
    const Grain grain = grainAt(fromMiddle(u + width / 2, width), v, board);
    // Wood darkens toward the end of the year and turns pale quickly when the next one starts.
    // From afar this becomes 0.3, close to the curve's average, so distant wood keeps its tone.
    const float late = mix(0.3f, grain.year * grain.year * smooth(1, 0.85f, grain.year),
                           fine(grain.wide, w)),
                joint = line(toGrid(u + width / 2, width), 0.0004f, w);
    const float shift = noiseAt(piece, 5) * 13, fibre = clouds(u * 34 + shift, v * 3.7f);
    float pore = fine(0.002f, w);
    // Pores take two clouds, which are skipped once a pixel covers several pores.
    if (pore > 0)
        pore *= smooth(0.52f, 0.7f, clouds(u * 410 + shift, v * 31 + 9 * clouds(u * 57, v * 0.3f)));
    const float tone = (0.78f + 0.42f * noiseAt(piece, 7)) * (0.88f + 0.25f * noiseAt(board, 3)) *
                       (0.75f + 0.5f * clouds(u + shift, v)) * (0.65f + 0.7f * fibre);
    // The limit of 1 keeps a dark ring inside a knot from overshooting the dark color.
    Vec color = mix(m.color, m.color * Vec{0.52f, 0.44f, 0.38f},
                    std::min(1.0f, 0.7f * late + 1.6f * grain.knot * grain.knot));
    color =
        color * (tone * (1 - 0.32f * pore) * (1 - 0.7f * joint) * (1 + 0.6f * scratches(u, v, w)));
    return {color, m.shine * (0.6f + 0.6f * fibre) * (1 - 0.25f * pore),
            0.0007f * fibre * fine(0.004f, w) - 0.0002f * pore - 0.0005f * joint};
}

// Lets `below` show through where a surface has been rubbed. `amount` is the largest share it can
// take, and shine and height stay as they are.
Spot worn(Spot spot, const Where& w, const Vec& below, float amount) {
    if (w.wear < 0.35f) return spot;  // too little wear to show, whatever the clouds are
    // At the limit of 0.35 a cloud of 1 gives 0.35 * 1.55 = 0.54, still under the 0.55 at which
    // rubbing starts. Raising the cloud's share here means lowering that limit too, or an edge
    // will appear.
    const float rubbed =
        smooth(0.55f, 0.75f, w.wear * (0.55f + clouds(w.u * 9, w.v * 9, w.thing & 7)));
    spot.color = mix(spot.color, below, rubbed * amount);
    return spot;
}

// The paint is a function handed to flaking, so that it isn't computed where the wall is bare.
Spot plaster(const Material& m, const Where& w) {
    const float u = w.u, v = w.v;
    const auto paint = [&]() -> Spot {
        const float grain = clouds(u * 22, v * 22), large = clouds(u * 0.7f, v * 0.7f);
        const Vec color = m.color * (0.68f + 0.62f * large) * (0.9f + 0.2f * grain);
        // Damp leaves a brown rim where it stopped, though not all the way around.
        const float damp = clouds(u * 0.45f, v * 0.45f, 5) + 0.03f * grain - 0.615f,
                    rim = smooth(0.42f, 0.6f, large) * smooth(0.05f, 0, damp),
                    brown = smooth(-0.006f, 0, damp) * mix(0.35f, 1, rim);
        // Inside a stain, where `damp` is 0.05 or more, `rim` is 0 and `brown` stays at 0.35. At
        // its border, where `damp` is 0, `brown` can reach 1, provided that `large` allows a rim
        // there.
        return {mix(color, color * Vec{0.62f, 0.50f, 0.36f}, 0.75f * brown), m.shine,
                0.0022f + 0.0011f * grain};
    };
    // Runs and cracks come after the flaking, so they pass over paint and bare plaster alike.
    Spot spot = flaking(paint, w);
    // Scaling v far less than u stretches the cloud into streaks, about 15 times as long as they
    // are wide. The second cloud breaks them up and is needed just where there is a streak.
    float runs = smooth(0.5f, 0.8f, clouds(u * 3.2f, v * 0.22f, 4));
    if (runs > 0) runs *= smooth(0.4f, 0.6f, clouds(u * 0.8f, v * 0.5f, 6));
    const float crack = cracks(u, v, 0.0009f, w);
    spot.color = spot.color * (1 - 0.55f * runs) * (1 - 0.5f * crack);
    spot.height -= 0.0008f * crack;
    return spot;
}

Spot tiles(const Material& m, const Where& w) {
    const float side = 0.15f * m.scale;
    const int column = roundDown(w.u / side), row = roundDown(w.v / side);
    const float gap = std::min(toGrid(w.u, side), toGrid(w.v, side));
    const float joint = line(gap, 0.0022f, w), chance = noiseAt(column, row, 9);
    const float stain = clouds(w.u * 1.3f, w.v * 1.3f), runs = clouds(w.u * 5, w.v * 0.3f, 2);
    const float grime = smooth(0.45f, 0.75f, 0.6f * stain + 0.4f * runs);
    // Neighboring columns take different clouds, so the mottling stops at the joint instead of
    // running on from tile to tile.
    Vec color = m.color * (0.86f + 0.2f * noiseAt(column, row, 3)) *
                (0.82f + 0.3f * clouds(w.u * 9, w.v * 9, column & 7));
    // Edges are rounded over 7 mm. The second part tilts each tile by its own amount, up to 0.8 mm
    // across its width, so that tiles catch the light differently.
    float height = 0.0022f * smooth(0.0015f, 0.007f, gap) +
                   0.0016f * (noiseAt(column, row, 4) - 0.5f) * fraction(w.u / side);
    float shine = m.shine;
    // The rarer case has to be tested first, since both use the same chance. If the noise is even,
    // about 1.6% of the tiles have fallen off and 5.4% are cracked.
    if (chance > 0.984f) {  // fallen off
        color = oldPlaster * (0.4f + 0.6f * clouds(w.u * 14, w.v * 14));
        height = -0.006f + 0.004f * clouds(w.u * 14, w.v * 14);
        shine = 0;
    } else if (chance > 0.93f) {  // cracked from edge to edge, with a branch
        // x and y run from -0.5 to 0.5 within the tile. Dividing by the scale lets the crack bend
        // by the same share of a tile, whatever its size.
        const float turn = 2 * pi * noiseAt(column, row, 7), x = fraction(w.u / side) - 0.5f,
                    y = fraction(w.v / side) - 0.5f,
                    bend =
                        0.35f * (clouds(w.u * 1.6f / m.scale, w.v * 1.6f / m.scale, row) - 0.5f) +
                        0.16f * (clouds(w.u * 7 / m.scale, w.v * 7 / m.scale) - 0.5f);
        // Multiplying by `side` turns shares of a tile into the meters that `line` expects.
        const auto across = [&](float way) {
            return line((x * cosine(way) + y * sine(way) + bend) * side, 0.0011f, w);
        };
        // The branch is drawn on one side of the main crack, so it starts there and doesn't cross
        // it. It leaves at 1.1 radians, or 63 degrees.
        const bool isBeside = x * cosine(turn) + y * sine(turn) + bend > 0;
        const float crack = std::max(across(turn), isBeside ? across(turn + 1.1f) : 0);
        color = color * (1 - 0.8f * crack);
        height -= 0.003f * crack;
    }
    color = mix(color, color * Vec{0.45f, 0.38f, 0.27f}, 0.85f * grime);
    // Joints come last, so dirt covers both the tile's color and its grime.
    color = mix(color, dirt * (0.8f + grime), joint * 0.9f);
    return {color,
            shine * (1 - joint) * (1 - 0.6f * grime) * (0.8f + 0.4f * clouds(w.u * 3, w.v * 3, 4)),
            height};
}

// Holes left by air bubbles in poured concrete.
float bubbles(float u, float v, float many, const Where& w) {
    // A cell of 24 mm has at most one bubble, and `many` is squared to set the regions apart: at
    // 0.5 a quarter of the cells have one, at 0.7 about half.
    constexpr float size = 0.024f;
    const int column = roundDown(u / size), row = roundDown(v / size);
    const auto chance = [&](int i) { return noiseAt(column, row, i); };
    if (chance(21) > many * many) return 0;
    // The third power makes small bubbles common: a chance of 0.5 gives 0.8 + 0.125 * 2.7 = 1.1
    // mm. Middles stay 0.2 * 24 = 4.8 mm away from the cell's border, more than the largest radius
    // of 3.5 mm, because neighboring cells aren't searched.
    const float radius = mix(0.0008f, 0.0035f, power(chance(22), 3)),
                x = (fraction(u / size) - mix(0.2f, 0.8f, chance(23))) * size,
                y = (fraction(v / size) - mix(0.2f, 0.8f, chance(24))) * size;
    return line(distance(x, y), radius, w);
}

Spot concrete(const Material& m, const Where& w) {
    const float u = w.u, v = w.v;
    const float large = clouds(u * 0.6f, v * 0.6f), grain = clouds(u * 15, v * 15),
                sand = mix(0.5f, clouds(u * 140, v * 140), fine(0.005f, w));
    const float many = clouds(u * 0.9f, v * 0.9f, 7);  // how pitted the concrete is around here
    const float pits =
        std::max(smooth(0.28f, 0.24f, clouds(u * 7, v * 7, 2) + 0.16f * (many - 0.5f)),
                 bubbles(u, v, many, w));
    const float seams = std::max(line(toGrid(u, 1.25f * m.scale), 0.003f, w),
                                 line(toGrid(v, 1.25f * m.scale), 0.003f, w));
    // Water leaves streaks on upright surfaces, so floors and ceilings skip this cloud.
    const float runs = w.isUpright ? smooth(0.52f, 0.75f, clouds(u * 4, v * 0.25f, 4)) : 0;
    // The offset of 5 takes these cracks from another part of the noise than those in plaster.
    // Ground uses 9 for the same reason.
    const float crack = cracks(u + 5, v, 0.002f, w);
    const Vec color = m.color * (0.6f + 0.75f * large) * (0.82f + 0.36f * grain) *
                      (0.8f + 0.4f * sand) * (1 - 0.4f * pits) * (1 - 0.6f * seams) *
                      (1 - 0.42f * runs) * (1 - 0.7f * crack);
    return {color, m.shine * smooth(0.35f, 0.6f, large),
            0.0025f * grain + 0.0005f * sand - 0.004f * pits - 0.006f * seams - 0.005f * crack};
}

// Rows of planks 0.13 m wide and 1.7 m long, at a scale of 1. woodGrain has boards of 0.17 m, so a
// plank shows a single board up to a scale of about 1.3; beyond that a glued joint appears.
Spot planks(const Material& m, const Where& w) {
    const float width = 0.13f * m.scale, length = 1.7f;
    const int row = roundDown(w.u / width);
    // Each row is moved along by its own amount, so that the ends of planks don't line up.
    const float along = w.v / length + noiseAt(row, 5) * 7;
    const int piece = row * 31 + roundDown(along);
    Spot spot = woodGrain(m, fromMiddle(w.u, width), w.v, piece, w);
    // `along` counts planks, so it is multiplied by the length to compare both distances in
    // meters.
    const float seam = std::min(toGrid(w.u, width), toGrid(along * length, length));
    const float gap = line(seam, 0.0018f, w);
    const float trodden = clouds(w.u * 0.8f, w.v * 0.8f, 3);
    spot.color = spot.color * (0.6f + 0.75f * trodden) * (1 - 0.93f * gap);
    spot.shine *= (1 - gap) * smooth(0.35f, 0.6f, trodden);
    // Planks are rounded over 6 mm at their edges and lie slightly tilted, one side up to 2 mm
    // higher than the other.
    spot.height +=
        0.004f * smooth(0, 0.006f, seam) + 0.002f * noiseAt(piece, 2) * fraction(w.u / width);
    return spot;
}

Spot panelling(const Material& m, const Where& w) {
    const float width = 0.66f * m.scale, height = 1.08f * m.scale;
    // `aside` is the distance to the nearest upright grid line, `gap` the distance to the nearest
    // line in either direction. Together they tell panel, rail and stile apart below.
    const float aside = toGrid(w.u, width), gap = std::min(aside, toGrid(w.v, height));
    const float frame = 0.07f * m.scale, slope = 0.035f * m.scale;
    const int piece = roundDown(w.u / width) * 17 + roundDown(w.v / height);
    // Beyond the frame lies the panel. Otherwise, a place far from the upright lines is on a rail,
    // where u and v are swapped so that the grain runs sideways. What is left is a stile, which
    // thus goes on past the rails' ends. At a scale of 1, 0.2 m aside with a gap of 0.03 m is a
    // rail. Adding 100 and 200 gives the parts different wood.
    Spot spot = gap > frame ? woodGrain(m, fromMiddle(w.u, width), w.v, piece + 100, w)
                : aside > frame
                    ? woodGrain(m, fromMiddle(w.v + height / 2, height), w.u, piece + 200, w)
                    : woodGrain(m, fromMiddle(w.u + width / 2, width), w.v, piece, w);
    // A bead sits on the frame's inner edge: it rises from 12 to 6 mm before the edge and falls
    // within 8 mm after it.
    const float bead =
        smooth(frame - 0.012f, frame - 0.006f, gap) - smooth(frame, frame + 0.008f, gap);
    // The frame stands 10 mm high and the middle of the panel 12 mm. At a scale of 1 the panel
    // lies at 0 from 78 to 105 mm off the grid line, then slopes up until 147 mm.
    spot.height += 0.012f * smooth(frame + slope, frame + slope * 2.2f, gap) +
                   0.010f * smooth(frame, frame - 0.008f, gap) + 0.006f * bead;
    const float shadowLine = line(gap - frame - 0.002f, 0.003f, w) + line(gap, 0.0015f, w);
    spot.color = spot.color * (1 - 0.7f * std::min(1.0f, shadowLine)) *
                 (0.75f + 0.45f * clouds(w.u * 0.9f, w.v * 0.9f, 6));
    return spot;
}

// Used both by tornAt and for the seams in wallpaper, so that missing strips and printed seams
// follow the same grid.
constexpr float roll = 0.53f;  // width of a strip of wallpaper, in meters

// A torn edge runs straight, then straight in another direction, at most half a unit off its
// middle.
float ragged(float along, int edge) {
    // The end of one piece has the same noise value as the start of the next, so the edge turns
    // without a gap. `edge` picks one of many independent edges.
    const int piece = roundDown(along);
    return mix(noiseAt(piece, edge, 30), noiseAt(piece + 1, edge, 30), fraction(along)) - 0.5f;
}

// Strips of wallpaper have come off, from the ceiling down to a torn edge or to a fold, over which
// the rest hangs with its back to the room. Upstairs, a second row of strips begins.
struct Torn {
    // The default of -1 puts a place far outside both, which makes tornPaper return whole paper at
    // once.
    float gone = -1, hanging = -1;  // meters inside the hole, and inside what hangs
};
Torn tornAt(float u, float v) {
    // Paper doesn't tear along its seams.
    u += 0.14f * ragged(v * 3.1f + u, 5) + 0.03f * ragged(v * 23 + u * 9, 6);
    const float storey = 3.75f;
    // Moving v down by a storey reuses the same rules for the upper row, and adding 100 to the
    // column gives it other chances. The ragged border between the rows differs by up to 10 cm
    // from the storey's height.
    const bool isUpstairs = v + 0.2f * ragged(u * 3, 7) > storey;
    if (isUpstairs) v -= storey;
    const int column = roundDown(u / roll) + (isUpstairs ? 100 : 0);
    const auto chance = [&](int i) { return noiseAt(column, i, 31); };
    // The height above which a strip is gone. A cloud of 0.6 and a chance of 0.5 give 3.2 - 0.5 -
    // 0.65 = 2.05 m. Neighboring columns read nearby parts of the cloud, so bare strips tend to
    // come in groups.
    const float foot =
        3.2f - 5 * (clouds(0.4f * static_cast<float>(column), 0, 9) - 0.5f) - 1.3f * chance(1);
    if (foot > 3) return {};  // some stay whole
    // x is measured from the left or the right edge of the strip, so that tears start on either
    // side. The tear's foot slopes by up to a quarter of x, and `hangs` is the length of the
    // folded part, or 0 if it has dropped off.
    const float right = fraction(u / roll) * roll, x = chance(0) < 0.5f ? right : roll - right,
                above = v - foot - 0.5f * (chance(2) - 0.5f) * x,
                hangs = chance(3) < 0.35f ? mix(0.2f, 0.9f, chance(4)) : 0;
    // Ragged ends add at most 0.157 m. At -0.3 the result is therefore below 0.7 * -0.3 + 0.157 =
    // -0.053, outside the 0.05 m around a tear that tornPaper looks at.
    if (above + hangs < -0.3f) return {};
    // The distance to the tear's far side. Its width is 0.4 to 1.6 times that of a strip, so many
    // tears take the whole strip, and it changes with the height above the foot.
    const auto beside = [&](float y) {
        return roll * mix(0.4f, 1.6f, chance(5)) + 0.2f * (chance(6) - 0.3f) * y - x +
               0.012f * ragged(y * 71 + u * 40, column);
    };
    const float end = 0.25f * ragged(x * 7, column) + 0.05f * ragged(x * 31, column) +
                      0.014f * ragged(x * 83 + v * 40, column);
    // The smaller of the two distances counts, because a place is in the hole if it is both above
    // the foot and within the sides.
    if (hangs == 0) return {std::min(0.7f * above + end, beside(above))};
    // The hanging part has the hole's shape, folded down.
    return {std::min(above, beside(above)),
            std::min({-above, 0.7f * (hangs + above) + end, beside(-above)})};
}

const Vec paperCore{0.42f, 0.39f, 0.32f};

// Plaster with strokes of paste, and with scraps of paper that stuck too well.
Spot beneathPaper(float gone, float grain, const Where& w) {
    // Scraps get rarer deeper inside the hole: with clouds of at most 1, `stuck` falls below 0
    // from about 0.10 / 0.35 = 0.29 m on.
    const float strokes = clouds(w.u * 5, w.v * 1.7f, 8),
                stuck = 0.16f * strokes + 0.02f * grain - 0.35f * gone - 0.08f;
    Spot spot = barePlaster(w.u, w.v, w);
    spot.color = mix(spot.color, spot.color * Vec{0.84f, 0.73f, 0.57f},
                     smooth(0.42f, 0.6f, 0.7f * strokes + 0.3f * grain));
    // Paste is laid on first, then the scraps cover it. The last factor is the shadow of the
    // paper's edge, 8 mm wide.
    spot.color = mix(spot.color, paperCore * (0.6f + 0.5f * grain),
                     0.85f * smooth(0, 0.012f + w.pixel, stuck)) *
                 (1 - 0.45f * smooth(0.008f, 0, gone));
    spot.height *= 0.5f;
    return spot;
}

// Torn wallpaper. To save time, only layers that can be seen are computed.
template <typename Paper>
Spot tornPaper(const Paper& paperAt, const Where& w) {
    const Torn torn = tornAt(w.u, w.v);
    // Outside a tear the farthest effect is the shadow of hanging paper, which starts 0.05 m away.
    // The curled edge starts at 0.03 m.
    if (std::max(torn.gone, torn.hanging) < -0.05f) return paperAt();
    const float soft = 0.0005f + 0.6f * w.pixel, grain = clouds(w.u * 21, w.v * 4, 3),
                isGone = smooth(-soft, soft, torn.gone), hangs = smooth(-soft, soft, torn.hanging);
    Spot spot;
    // Lays another layer over what is there. With a share of 1 it replaces the spot, which is why
    // the lower layers may be left out where they are fully hidden.
    const auto cover = [&](const Spot& other, float share) {
        spot = {mix(spot.color, other.color, share), mix(spot.shine, other.shine, share),
                mix(spot.height, other.height, share)};
    };
    // The layers go from back to front: printed paper, the wall in the hole, the shadow, then the
    // hanging part. Changing their order would put the shadow on the wrong one.
    if (isGone < 1 && hangs < 1) {
        spot = paperAt();
        // The printed face tears off farther than the paper's core.
        const float loose = clouds(w.u * 4, w.v * 3, 7),
                    rim = 0.03f * std::max(0.0f, loose - 0.45f) + 0.012f * (grain - 0.5f);
        // The rim moves the border of the print up to about 22 mm away from the hole, which leaves
        // a pale strip of core in between.
        spot.color = mix(spot.color, paperCore * (0.8f + 0.4f * grain),
                         smooth(-rim - soft, -rim + soft, torn.gone));
        spot.height += 0.004f * smooth(-0.03f, 0, torn.gone) * smooth(0.4f, 0.6f, loose);
    }
    if (isGone > 0 && hangs < 1) cover(beneathPaper(torn.gone, grain, w), isGone);
    if (torn.hanging < -0.05f) return spot;
    const float shadow = smooth(-0.05f, 0, torn.hanging);
    // Squaring gathers the shadow close to the hanging paper. It has to be applied before that
    // paper is laid on, or it would darken it too.
    spot.color = spot.color * (1 - 0.65f * shadow * shadow);
    cover({paperCore * (0.5f + 0.4f * grain), 0,
           0.002f + 0.016f * smooth(0, 0.03f, torn.hanging) * clouds(w.u * 4, w.v * 2, 4)},
          hangs);
    return spot;
}

// Silk and wallpaper both print `m.ornament`, which therefore has to be set for these two
// patterns. Silk gets neither damp stains nor seams nor tears.
Spot wallpaper(const Material& m, const Where& w) {
    const auto paper = [&]() -> Spot {
        const Picture& ornament = *m.ornament;
        const float width = 0.30f * m.scale, height = 0.45f * m.scale;
        const int column = roundDown(w.u / width);
        // Subtracting 0.5 puts whole numbers on the middles of pixels. Odd columns are moved by
        // half the ornament's height, and y is turned around because the picture's rows are
        // counted the other way from v.
        const float x = fraction(w.u / width) * static_cast<float>(ornament.width) - 0.5f,
                    y = (1 - fraction(w.v / height + 0.5f * static_cast<float>(column & 1))) *
                            static_cast<float>(ornament.height) -
                        0.5f;
        // Clamping is needed because x and y start at -0.5 and the neighbor to the right may lie
        // past the last pixel. The four values are then blended by the fractions of x and y.
        auto at = [&](int dx, int dy) {
            return static_cast<float>(
                       ornament.at(std::clamp(roundDown(x) + dx, 0, ornament.width - 1),
                                   std::clamp(roundDown(y) + dy, 0, ornament.height - 1))[0]) /
                   255;
        };
        const float pattern = mix(mix(at(0, 0), at(1, 0), fraction(x)),
                                  mix(at(0, 1), at(1, 1), fraction(x)), fraction(y));
        const float stripe = line(toGrid(w.u, 2 * width), 0.004f, w);
        const float age = clouds(w.u * 0.6f, w.v * 0.6f), fibre = clouds(w.u * 30, w.v * 30);
        Vec color = m.color * (0.68f + 0.5f * age) * (0.92f + 0.16f * fibre);
        color = mix(color, color * Vec{0.5f, 0.47f, 0.42f}, 0.85f * pattern);
        color = mix(color, color * 1.3f, 0.5f * stripe);
        if (m.pattern == Pattern::silk) return {color, 0.25f * pattern, 0.0004f * pattern};
        const float damp = smooth(0.55f, 0.72f, clouds(w.u * 0.5f, w.v * 0.35f, 5));
        color = mix(color, color * Vec{0.5f, 0.40f, 0.28f}, damp);
        const float seam = line(toGrid(w.u, roll), 0.0012f, w);
        return {color * (1 - 0.35f * seam), 0.12f * pattern, 0.0016f + 0.0004f * pattern};
    };
    if (m.pattern == Pattern::silk) return paper();
    return tornPaper(paper, w);
}

Spot carpet(const Material& m, const Where& w) {
    const float size = 0.42f * m.scale;
    // Both are 0 in the middle of a cell and 1 at its border, so their sum grows in diamonds, from
    // 0 to 2.
    const float x = std::abs(fraction(w.u / size) - 0.5f) * 2,
                y = std::abs(fraction(w.v / size) - 0.5f) * 2;
    // Three figures are added: a thin outline at 0.72, a filled diamond in the middle, and one at
    // the corners, where four cells each give a quarter.
    const float diamond = x + y, pattern = smooth(0.05f, 0.03f, std::abs(diamond - 0.72f)) +
                                           smooth(0.34f, 0.30f, diamond) +
                                           smooth(0.22f, 0.18f, 2 - diamond);
    // A tuft is 1/300 m, about 3 mm wide, and has one noise value of its own. From afar it fades
    // to 0.5.
    const float tuft = noiseAt(roundDown(w.u * 300), roundDown(w.v * 300)) * fine(0.004f, w) +
                       0.5f * (1 - fine(0.004f, w));
    const float trodden = clouds(w.u * 0.9f, w.v * 0.9f, 2);
    const Vec figure = m.color * Vec{1.5f, 2.6f, 2.2f};
    return {mix(m.color, figure, 0.75f * std::min(1.0f, pattern)) * (0.55f + 0.6f * tuft) *
                (0.5f + 0.95f * trodden),
            0, 0.0025f * tuft + 0.002f * trodden};
}

Spot metal(const Material& m, const Where& w) {
    // Moves each thing to its own part of the clouds. The remainder keeps the number small: near
    // 60 a float still tells 4 micrometers apart, while a thing number in the millions would
    // swallow the fine detail.
    const float shift = static_cast<float>(w.thing % 61);
    const float brushed =
        clouds(w.u * 1.1f + shift, w.v * 55) * fine(0.01f, w) + 0.5f * (1 - fine(0.01f, w));
    const float scratch =
        smooth(0.74f, 0.8f, clouds(w.u * 2 + w.v * 17, w.v * 2.2f, w.thing & 7)) * fine(0.01f, w);
    const float smudge = clouds(w.u * 2.4f + shift, w.v * 2.4f);
    const float runs = smooth(0.55f, 0.8f, clouds(w.u * 6 + shift, w.v * 0.5f, 3));
    const Vec color = m.color * (0.82f + 0.3f * (brushed - 0.5f) + 0.25f * scratch) *
                      (0.68f + 0.6f * smudge) * (1 - 0.35f * runs);
    Spot spot{color, m.shine * (0.7f + 0.55f * smudge) * (1 - 0.5f * runs),
              0.00022f * brushed - 0.0006f * scratch +
                  0.004f * clouds(w.u * 1.2f + shift, w.v * 1.2f, 2)};
    return worn(spot, w, m.color * 1.5f, 0.7f);
}

// Painted iron whose paint is coming off.
Spot rust(const Material& m, const Where& w) {
    const float shift = static_cast<float>(w.thing % 53);
    const float u = w.u + shift, v = w.v;
    // Wear adds up to 0.22 if it goes no higher than 1, so worn places lose their paint first,
    // though the clouds can eat through it elsewhere too.
    const float eaten =
        clouds(u * 2.1f, v * 2.1f) + 0.22f * (clouds(u * 13, v * 13) - 0.5f) + 0.22f * w.wear;
    // The halo starts at 0.48, well before the paint is gone at 0.63. At 0.55 the paint is stained
    // but whole.
    const float bare = smooth(0.60f, 0.63f, eaten), halo = smooth(0.48f, 0.62f, eaten);
    const float runs = smooth(0.5f, 0.75f, clouds(u * 8, v * 0.6f, 3));
    const float grain = clouds(u * 20, v * 20);
    Vec color = m.color * (0.72f + 0.55f * clouds(u, v, 1));
    color = mix(color, color * Vec{0.85f, 0.55f, 0.38f}, 0.8f * std::max(halo, 0.6f * runs));
    color = mix(color, rustColor * (0.35f + 1.3f * grain), bare);
    return {color, m.shine * (1 - bare) * (1 - 0.5f * halo),
            0.0012f * (1 - bare) + 0.0014f * grain * bare};
}

// Enamel on steel chips off at corners, along edges and where something has hit it. It rusts only
// there, and water carries the rust down.
Spot chipped(const Material& m, const Where& w) {
    const float shift = static_cast<float>(w.thing % 53), u = w.u + shift, v = w.v;
    // Here `fine` is a cloud and hides the function of that name. In `chip` the wear is squared,
    // so it counts little until it is high: with clouds at 0.5, a wear of 1 gives 0.66 - 0.39 =
    // 0.27, chipped, and 0.5 gives 0.165 - 0.39 = -0.225, whole.
    const float large = clouds(u * 1.7f, v * 1.7f), fine = clouds(u * 31, v * 31),
                grain = clouds(u * 130, v * 130);
    // How far inside a chip this is; below 0 outside.
    float chip = 0.66f * w.wear * w.wear + 0.9f * (large - 0.5f) + 0.8f * (fine - 0.5f) - 0.39f;
    // Where something has hit it: in some cells of a grid, with room below for the rust that runs
    // down.
    constexpr float wide = 0.11f, high = 0.31f;
    const int column = roundDown(u / wide);
    // Each column is shifted by its own amount, so that the hits don't stand in rows. The whole
    // part of `fall` numbers the cell, and its fraction is the place within it.
    const float fall = v / high + noiseAt(column, w.thing % 997, 51);
    const auto chance = [&](int i) { return noiseAt(column, roundDown(fall), 52 + i); };
    float run = 0;
    if (chance(0) < 0.4f) {
        // The hit sits at 0.9 of the cell's height, with 0.9 * 0.31 = 0.28 m below it. The rust
        // ends after at most 0.85 * 0.31 = 0.26 m, so it fades out before the next cell begins.
        const float size = mix(0.0015f, 0.007f, power(chance(1), 2)),
                    x = (fraction(u / wide) - mix(0.25f, 0.75f, chance(2))) * wide,
                    below = (0.9f - fraction(fall)) * high,
                    end = high * mix(0.15f, 0.85f, chance(3)),
                    away = distance(x * mix(0.6f, 1.5f, chance(4)), below) / size;
        // `away` is measured in sizes of the hit, so 1 - away is 1 in its middle and 0 at its rim.
        // The grain frays the outline, and the maximum joins the hit with chips from wear.
        chip = std::max(chip, 0.25f * (1 - away) + 0.9f * (grain - 0.5f));
        if (w.isUpright && below > 0) {
            const float bent = x + 0.008f * (clouds(v * 7, static_cast<float>(column)) - 0.5f);
            run = smooth(0.001f + 1.6f * size, 0, std::abs(bent)) * smooth(end, 0, below) *
                  smooth(0.2f, 0.6f, clouds(u * 60, v * 4, 7));
        }
    }
    // `chip` isn't a distance, so the pixel's width is multiplied by 12 to soften its edge by a
    // similar amount. The rim reaches from 0 down to -0.13 and beyond, into the enamel around the
    // chip.
    const float soft = 0.02f + 12 * w.pixel, bare = smooth(-soft, soft, chip),
                rim = smooth(-0.13f - soft, 0, chip);
    // Grime from hands and years.
    const float streaks = clouds(u * 7, v * (w.isUpright ? 0.7f : 7), 3),
                grime = std::min(1.0f, 0.35f * w.wear + smooth(0.45f, 0.75f, streaks));
    Vec color = m.color * (0.72f + 0.5f * clouds(u * 1.3f, v * 1.3f, 1));
    color = mix(color, color * Vec{0.74f, 0.64f, 0.50f}, 0.7f * grime);
    color = mix(color, color * Vec{0.80f, 0.42f, 0.22f}, std::max(0.9f * rim * rim, 0.8f * run));
    // Bare rust is mixed in last, so that it covers the grime and the stains.
    color = mix(color, rustColor * (0.1f + 0.5f * fine + 0.5f * grain), bare);
    return {color, m.shine * (1 - bare) * (1 - 0.5f * rim),
            0.0006f * (1 - bare) + 0.0008f * grain * bare};
}

Spot cloth(const Material& m, const Where& w) {
    const float thread = 0.0016f * m.scale;
    // The product of the sines changes its sign from one thread to the next in both directions,
    // like threads going over and under each other. It fades to 0.5 when a thread is small against
    // a pixel.
    const float weave =
        (0.5f + 0.5f * sine(w.u / thread * pi) * sine(w.v / thread * pi)) * fine(thread, w) +
        0.5f * (1 - fine(thread, w));
    const float stain = smooth(0.58f, 0.72f, clouds(w.u * 1.7f, w.v * 1.7f, w.thing & 7));
    const float folds = clouds(w.u * 2.3f, w.v * 0.9f, w.thing & 15);
    Vec color = m.color * (0.8f + 0.3f * weave) * (0.82f + 0.36f * clouds(w.u * 6, w.v * 6));
    color = mix(color, color * Vec{0.68f, 0.56f, 0.4f}, 0.7f * stain);
    return {color, m.shine, 0.014f * folds + 0.0005f * weave};
}

Spot leather(const Material& m, const Where& w) {
    const float cell = clouds(w.u * 17, w.v * 17, w.thing & 7),
                large = clouds(w.u * 2.6f, w.v * 2.6f, w.thing & 15);
    // The same clouds drive color and height, so raised grains are also the brighter ones.
    Spot spot{m.color * (0.65f + 0.35f * cell + 0.35f * large), m.shine * (0.5f + cell),
              0.0012f * cell + 0.004f * large};
    return worn(spot, w, m.color * 2.2f, 0.6f);
}

Spot paper(const Material& m, const Where& w) {
    const float fibre = clouds(w.u * 24, w.v * 24), fold = clouds(w.u * 3, w.v * 3, w.thing & 7);
    const float foxed = smooth(0.62f, 0.75f, clouds(w.u * 7, w.v * 7, w.thing & 15));
    // Stains and wear share one brown tint. Their shares add up to at most 0.95 for a wear up to
    // 1, so the mix can't overshoot.
    return {m.color * (0.8f + 0.14f * fibre + 0.2f * fold) *
                mix(Vec{1, 1, 1}, Vec{0.78f, 0.65f, 0.45f}, 0.6f * foxed + 0.35f * w.wear),
            0, 0.0035f * fold};
}

// A stone that sticks out of the ground. Some cells of a grid have one.
struct Stone {
    float inside = -1;  // 1 in its middle, 0 at its rim, negative outside
    float radius = 1, tone = 0;
};
// Searches the cell and its eight neighbors, because stones reach across borders, and keeps the
// one in which the place lies deepest. Without a stone nearby the defaults remain, with `inside`
// at -1.
Stone stoneAt(float u, float v, float size, float many) {
    Stone nearest;
    const int column = roundDown(u / size), row = roundDown(v / size);
    for (int y = row - 1; y <= row + 1; ++y) {
        for (int x = column - 1; x <= column + 1; ++x) {
            const auto chance = [&](int i) { return noiseAt(x, y, 61 + i); };
            if (chance(0) > many) continue;
            // The third power makes most stones small: a chance of 0.5 gives 0.1 + 0.125 * 0.35 =
            // 0.14 of the cell's size.
            const float radius = size * mix(0.1f, 0.45f, power(chance(1), 3)),
                        dx = u - (static_cast<float>(x) + chance(2)) * size,
                        dy = v - (static_cast<float>(y) + chance(3)) * size;
            // Spares distant stones the five sides. At 1.73 radii `out` is at least 1.73 * 1.1 *
            // cos 36° = 1.54 radii, so `inside` is -0.54 or less. The shadow in ground starts at
            // -0.5, so the cut doesn't show.
            if (dx * dx + dy * dy > 3 * radius * radius) continue;
            // Broken off on five sides.
            float out = 0;
            for (int i = 0; i < 5; ++i) {
                // The sides are 72 degrees apart, and a larger factor cuts closer to the middle.
                // chance(5 + i) uses 5 to 9, which is why the tone below takes 10.
                const float turn = 2 * pi * (chance(4) + 0.2f * static_cast<float>(i));
                out = std::max(
                    out, (dx * cosine(turn) + dy * sine(turn)) * mix(1.1f, 2.2f, chance(5 + i)));
            }
            const float inside = 1 - out / radius;
            if (inside > nearest.inside) nearest = {inside, radius, chance(10)};
        }
    }
    return nearest;
}

Spot ground(const Material& m, const Where& w) {
    const float u = w.u, v = w.v;
    const float large = clouds(u * 0.9f, v * 0.9f), lump = clouds(u * 5, v * 5, 2),
                crumb = clouds(u * 32, v * 32, 3),
                sand = mix(0.5f, clouds(u * 190, v * 190), fine(0.005f, w));
    // Where people walk the ground is hard and pale; elsewhere crumbs lie loose.
    const float hard = smooth(0.42f, 0.6f, 0.6f * large + 0.4f * lump),
                crack = cracks(u + 9, v, 0.0015f, w);
    Spot spot{
        m.color * (0.6f + 0.32f * hard + 0.25f * lump) *
            (1 + (1.3f - 0.6f * hard) * (crumb - 0.5f) + 0.9f * (sand - 0.5f)) * (1 - 0.6f * crack),
        0, 0.006f * lump + mix(0.008f, 0.003f, hard) * crumb + 0.001f * sand - 0.003f * crack};
    // Small stones come first, so the large ones lie on top of them and shade them.
    for (const float size : {0.022f, 0.075f}) {
        // Stones are left out once a pixel is wider than 0.3 of their cell: 6.6 mm for the small
        // ones and 22.5 mm for the large.
        if (w.pixel > 0.3f * size) continue;
        const float bent = 0.5f * size * (clouds(u / size, v / size, 4) - 0.5f);
        // Loose ground has stones in up to 60% of the cells, hard ground in 25%. The bent
        // coordinates make their outlines uneven.
        const Stone stone = stoneAt(u + bent, v + 0.8f * bent, size, mix(0.6f, 0.25f, hard));
        // The softness is given in radii, like `inside`. Its limit of 0.6 keeps the cover at 0
        // when there is no stone, as `inside` is then -1.
        const float soft = std::min(0.6f, 0.7f * w.pixel / stone.radius),
                    cover = smooth(-soft, soft, stone.inside);
        // It casts a shadow on the ground around it.
        spot.color = spot.color * (1 - 0.55f * smooth(-0.5f, 0, stone.inside));
        spot.color = mix(spot.color,
                         mix(m.color, Vec{1, 1, 1} * brightness(m.color), 0.6f * stone.tone) *
                             (0.5f + 0.9f * stone.tone + 0.5f * crumb),
                         cover);
        // The root gives the stone a round top, half its radius high in the middle. Clamping keeps
        // negative values outside the stone away from it.
        spot.height += cover * stone.radius *
                       (0.5f * std::sqrt(std::clamp(stone.inside, 0.0f, 1.0f)) + 0.3f * crumb);
    }
    return spot;
}

Spot marble(const Material& m, const Where& w) {
    const float shift = static_cast<float>(w.thing % 31) * 0.7f, u = w.u + shift, v = w.v;
    // Veins run diagonally, thin out and come back. On one side they fade into the stone.
    const auto vein = [&](float size, float width, int which) {
        const auto cloud = [&](float x, float y) {
            // The axes are turned to the diagonal, and the cloud is scaled less along it than
            // across it, which draws the veins out.
            const float along = 0.35f * (x + y),
                        across = 1.1f * (y - x) + 0.7f * clouds(x * 1.1f, y * 1.1f, which);
            return clouds(along * size, across * size, which) - 0.5f;
        };
        const float here = cloud(u, v);
        // Skips toLine far from a vein. Written as 0.0f because both returns of the lambda must
        // have the same type.
        if (std::abs(here) > 0.1f) return 0.0f;
        const float out = toLine(cloud, u, v, here),
                    strong =
                        smooth(0.35f, 0.65f, clouds(u * 1.9f * size, v * 1.9f * size, which + 3)),
                    thin = width * strong + 0.5f * w.pixel, fading = 30 * width + 3 * w.pixel;
        // The vein is a thin line plus a veil. On the positive side the veil fades over 30 widths,
        // 48 mm for a width of 1.6 mm, and on the other over a fifth of that.
        return strong * (0.4f * smooth(2 * thin, 0, std::abs(out)) +
                         0.4f * smooth(out > 0 ? fading : -0.2f * fading, 0, out));
    };
    const float veins = std::max(vein(1.1f, 0.0016f, 2), 0.6f * vein(3.7f, 0.0007f, 5)),
                fog = clouds(u * 1.1f, v * 1.1f);
    const bool isBlack = brightness(m.color) < 0.1f;  // black marble has white veins
    // Veins reach at most 0.8, so they darken pale marble to 1 - 0.75 * 0.8 = 0.4 and can't push
    // it below 0. Black marble is brightened instead.
    return {m.color * (0.75f + 0.4f * fog) * (1 + (isBlack ? 1.6f : -0.75f) * veins),
            m.shine * (0.8f + 0.3f * fog), 0};
}

Spot bricks(const Material& m, const Where& w) {
    const float high = 0.075f * m.scale, wide = 0.235f * m.scale;
    const int row = roundDown(w.v / high);
    // Odd rows are moved by half a brick. The column is counted from the shifted u, so that a
    // brick's color changes at the joint that is drawn. `row & 1` alternates below 0 as well.
    const float u = w.u + ((row & 1) ? wide / 2 : 0) + 0.006f * (clouds(w.u * 4, w.v * 4) - 0.5f);
    const int column = roundDown(u / wide);
    const float gap = std::min(toGrid(u, wide), toGrid(w.v, high)) +
                      0.004f * (clouds(w.u * 12, w.v * 12, 1) - 0.5f);
    const float joint = smooth(0.008f, 0.004f, gap), grain = clouds(w.u * 18, w.v * 18, 2);
    const float soot = clouds(w.u * 0.7f, w.v * 0.7f, 4);
    Vec color = m.color * (0.6f + 0.75f * noiseAt(column, row, 4)) * (0.7f + 0.55f * grain);
    color = mix(color, Vec{0.17f, 0.155f, 0.135f} * (0.7f + 0.6f * grain), joint) *
            (0.55f + 0.85f * soot);
    return {color, 0, 0.007f * (1 - joint) + 0.004f * grain + 0.003f * noiseAt(column, row, 6)};
}

Spot checker(const Material& m, const Where& w) {
    const float side = 0.4f * m.scale;
    const int column = roundDown(w.u / side), row = roundDown(w.v / side);
    // A copy is needed, because every second slab gets a darker color before marble judges whether
    // its veins must be white.
    Material stone = m;
    if ((column + row) & 1) stone.color = m.color * 0.14f;
    Where at = w;
    // Changing the thing's number gives neighboring slabs different veins, so they look like
    // separate pieces of stone.
    at.thing += column * 7 + row * 13;
    Spot spot = marble(stone, at);
    const float gap = std::min(toGrid(w.u, side), toGrid(w.v, side)), joint = line(gap, 0.0016f, w);
    const float grime = smooth(0.42f, 0.75f, clouds(w.u * 0.9f, w.v * 0.9f, 3));
    spot.color = mix(spot.color, dirt, 0.5f * grime) * (1 - 0.7f * joint);
    spot.shine *= (1 - joint) * (1 - 0.75f * grime);
    spot.height = 0.002f * smooth(0.001f, 0.006f, gap);
    return spot;
}

// Calls `take` with each of the four pixels around a place, and with its weight divided by 255.
template <typename Take>
void lookAt(const Picture& image, const Where& w, const Take& take) {
    const float x = w.u * static_cast<float>(image.width) - 0.5f;
    const float y = (1 - w.v) * static_cast<float>(image.height) - 0.5f;
    const int left = roundDown(x), top = roundDown(y);
    for (const auto& [dx, dy] : {std::pair{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
        take(image.at(std::clamp(left + dx, 0, image.width - 1),
                      std::clamp(top + dy, 0, image.height - 1)),
             (dx ? fraction(x) : 1 - fraction(x)) * (dy ? fraction(y) : 1 - fraction(y)) / 255);
    }
}

Spot painted(const Material& m, const Where& w) {
    Vec sum;
    float cover = 0;
    lookAt(*m.image, w, [&](const uint8_t* pixel, float part) {
        // Roughly the brightness that a screen gives this value.
        auto light = [](uint8_t value) {
            const float v = static_cast<float>(value) / 255;
            return v * v * (0.85f + 0.15f * v);
        };
        // Colors are weighted by the fourth byte, the opacity, so that the color of transparent
        // pixels doesn't bleed into the edges of the picture.
        const float share = part * static_cast<float>(pixel[3]);
        sum += Vec{light(pixel[0]), light(pixel[1]), light(pixel[2])} * share;
        cover += share;
    });
    // The sum is divided by the cover to undo that weighting, since the cover is returned
    // separately. The small lower limit avoids a division by 0 where the picture is fully
    // transparent.
    if (m.isSheer) return {sum / std::max(cover, 1e-4f), m.shine, 0, cover};
    // Where the picture is transparent, the material's color fills the rest.
    Spot spot{sum + m.color * (1 - cover), m.shine, 0};
    // The relief's first byte is the height, up to 1 mm, and its second the shine, which replaces
    // that of the material.
    if (m.relief) {
        spot.shine = 0;
        lookAt(*m.relief, w, [&](const uint8_t* pixel, float share) {
            spot.height += 0.001f * share * static_cast<float>(pixel[0]);
            spot.shine += share * static_cast<float>(pixel[1]);
        });
    }
    return spot;
}

// The lower part of a wall in two colors.
Spot wainscot(const Material& m, const Where& w) {
    const float below = m.border - w.v;
    Material material;
    material.color = m.lower;
    if (m.pattern != Pattern::wallpaper && m.pattern != Pattern::silk) {
        material.shine = 0.45f;
        Spot spot = plaster(material, w);
        const float edge = line(below - 0.03f, 0.012f, w);
        spot.color = spot.color * (1 - 0.8f * edge);
        return spot;
    }
    material.shine = 0.4f;
    if (below < 0.055f) {  // the rail on top
        // u and v are swapped here, so that the grain runs along the rail.
        Spot spot = woodGrain(material, below, w.u, 5, w);
        spot.height += 0.016f * smooth(0.055f, 0.03f, below) * smooth(0, 0.02f, below);
        return spot;
    }
    // A panel is 1.08 m high at a scale of 1, so this makes one end exactly where the rail begins.
    // A border of 1.135 m gives a scale of 1.
    material.scale = (m.border - 0.055f) / 1.08f;  // one panel high
    return panelling(material, w);
}

// The order of the checks matters: a picture replaces the pattern and the wainscot, and the
// wainscot replaces the pattern below the border.
Spot patternAt(const Material& m, const Where& w) {
    if (m.image) return painted(m, w);
    if (m.border > 0 && w.v < m.border) return wainscot(m, w);
    // There is no default case, so a compiler can warn about a pattern that has been added but not
    // handled. The line after the switch is the fallback, a flat color.
    switch (m.pattern) {
        case Pattern::plain: {
            const float shift = static_cast<float>(w.thing % 71),
                        dust = clouds(w.u * 3 + shift, w.v * 3);
            return worn({m.color * (0.78f + 0.44f * dust), m.shine * (0.75f + 0.5f * dust), 0}, w,
                        m.color * 1.7f + Vec{0.02f, 0.02f, 0.02f}, 0.5f);
        }
        case Pattern::plaster:
            return plaster(m, w);
        case Pattern::tiles:
            return tiles(m, w);
        case Pattern::concrete:
            return concrete(m, w);
        case Pattern::wood:
            return worn(woodGrain(m, w.u, w.v, w.thing, w), w, m.color * 1.7f, 0.5f);
        case Pattern::planks:
            return planks(m, w);
        case Pattern::panelling:
            return panelling(m, w);
        case Pattern::wallpaper:
        case Pattern::silk:
            return wallpaper(m, w);
        case Pattern::carpet:
            return carpet(m, w);
        case Pattern::metal:
            return metal(m, w);
        case Pattern::rust:
            return rust(m, w);
        case Pattern::chipped:
            return chipped(m, w);
        case Pattern::cloth:
            return cloth(m, w);
        case Pattern::leather:
            return leather(m, w);
        case Pattern::paper:
            return paper(m, w);
        case Pattern::liquid:
            if (m.isSheer) return {m.color, 2 * m.shine, 0, 0.5f};
            return {m.color * (0.8f + 0.4f * clouds(w.u * 2, w.v * 2)), m.shine,
                    0.004f * clouds(w.u * 3, w.v * 3) + 0.0012f * clouds(w.u * 9, w.v * 9)};
        case Pattern::leaf: {
            // One vein runs along u = 0. Adding the absolute value of u to v makes the side veins
            // leave it at the same slant on both sides, 16 mm apart.
            const float vein = smooth(0.003f, 0.001f, std::abs(w.u)) +
                               0.5f * smooth(0.002f, 0.0005f, toGrid(w.v + std::abs(w.u), 0.016f));
            return {
                m.color *
                    (0.6f + 0.8f * clouds(w.u * 8 + static_cast<float>(w.thing % 37), w.v * 8)) *
                    (1 + 0.35f * vein),
                m.shine, 0.0008f * vein};
        }
        case Pattern::marble:
            return marble(m, w);
        case Pattern::bricks:
            return bricks(m, w);
        case Pattern::checker:
            return checker(m, w);
        case Pattern::earth: {
            const float lump = clouds(w.u * 6, w.v * 6), crumb = clouds(w.u * 25, w.v * 25);
            return {m.color * (0.4f + 0.7f * lump + 0.5f * crumb), m.shine,
                    0.02f * lump + 0.005f * crumb};
        }
        case Pattern::ground:
            return ground(m, w);
        case Pattern::skin: {
            // Veins run where the cloud passes 0.5. Their width varies with the cloud's slope, as
            // toLine isn't used here.
            const float vein = smooth(0.02f, 0, std::abs(clouds(w.u * 5, w.v * 5, 3) - 0.5f)),
                        blotch = clouds(w.u * 6, w.v * 6, 1);
            return {m.color * (0.75f + 0.45f * blotch) *
                        mix(Vec{1, 1, 1}, Vec{0.72f, 0.74f, 0.9f}, 0.45f * vein),
                    m.shine, 0.0008f * clouds(w.u * 20, w.v * 20)};
        }
    }
    return {m.color, m.shine, 0};
}

// Adds stains here and there, and many fine scratches.
Spot withWear(const Material& m, Spot spot, const Where& w) {
    // The finer cloud frays the stains' outlines. Swapping u and v and adding 1 in the second call
    // gives another set of scratches from the same function.
    const float stain =
                    smooth(0.42f, 0.66f,
                           clouds(w.u * 7, w.v * 7) + 0.5f * (clouds(w.u * 41, w.v * 41) - 0.5f)),
                scratch = std::max(scratches(w.u, w.v, w), scratches(w.v + 1, w.u, w));
    if (m.isMetal) {
        // The ratio of blue to red tells the metals apart: 1 for gray steel gives 0.1, and 0.5 for
        // a yellow one gives 0.3. The color's red part must not be 0.
        const float tarnish = mix(0.5f, 0.1f, m.color.z / m.color.x) * stain;  // steel has little
        spot.color = spot.color * (1 - tarnish) * (1 + 0.8f * scratch);
        // This replaces the shine that the pattern computed, whatever the material's own shine is.
        spot.shine = 0.88f - 0.05f * stain;
        return spot;
    }
    // A glaze wipes clean, and rust has stains of its own.
    const float glaze = smooth(0.5f, 0.7f, m.shine),
                kept = m.pattern == Pattern::rust ? 0 : stain * (1 - glaze);
    spot.color = mix(spot.color, spot.color * Vec{0.62f, 0.50f, 0.36f}, 0.4f * kept);
    spot.color = mix(spot.color, spot.color * 0.5f + Vec{0.05f, 0.045f, 0.04f}, 0.7f * scratch);
    // With a full glaze, from a shine of 0.7 on, the material's own shine comes back in place of
    // the pattern's duller one, and just the scratches reduce it.
    spot.shine = mix(spot.shine, m.shine, glaze) * (1 - 0.5f * kept) * (1 - 0.6f * scratch);
    return spot;
}

}  // namespace

// `isWorn` switches just the last layer. The rubbing that some patterns do through `worn` depends
// on `w.wear` and happens either way.
Spot spotAt(const Material& m, const Where& w) {
    const Spot spot = patternAt(m, w);
    return m.isWorn ? withWear(m, spot, w) : spot;
}

}  // namespace scenery
