// The inside of the light box: channels in a plate of slate, a lamp on the left and an eye on the
// right, discs of smoked glass, and the light in the channels, which shines through the discs.
#include <algorithm>
#include <span>
#include <utility>

#include "../camera/Noise.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/LightboxBoard.h"

using namespace scenery;
using lightbox::Way;

namespace {

const Material slate{
    .color = {0.050f, 0.052f, 0.056f}, .pattern = Pattern::concrete, .shine = 0.2f};
const Material groove{.color = {0.012f, 0.012f, 0.014f}, .shine = 0.5f};
const Material steel{
    .color = {0.14f, 0.14f, 0.145f}, .pattern = Pattern::rust, .shine = 0.5f, .isMetal = true};
const Material brass{
    .color = {0.25f, 0.155f, 0.048f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material dark{.color = {0.008f, 0.008f, 0.009f}, .shine = 0.7f};
const Material smoked{.color = {0.014f, 0.021f, 0.022f}, .shine = 0.15f};
const Material bulb{.color = {0.75f, 0.55f, 0.25f}, .shine = 0.9f};

constexpr float channel = 13;  // half a channel's width
constexpr float pin = 11;      // an axle's radius
// The margin around a disc is for its shadow, so the picture is wider than the disc itself.
constexpr float centre = lightbox::discWidth / 2.0f, radius = centre - lightbox::discMargin;

struct Place {
    float x, y;
};
Place placeOf(int which) {
    // The lamp, the axles and the eye share one list. Numbers from 1 to eye - 1 are the axles,
    // which the loops below rely on.
    const lightbox::Place& place = lightbox::places[static_cast<size_t>(which)];
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

// A straight bar with round ends.
Outline bar(Place from, Place to, float half) {
    return [=](float x, float y) {
        const Vec way{to.x - from.x, to.y - from.y, 0}, point{x - from.x, y - from.y, 0};
        // How far along the bar its nearest point is, from 0 to 1; the limits give the round ends.
        // For a bar from (0, 0) to (100, 0) with a half width of 13, the point (120, 5) is held at
        // the end, 20.6 away, and so 7.6 outside. The ends have to be different points, since the
        // squared length is the divisor.
        const float along = std::clamp(dot(point, way) / dot(way, way), 0.0f, 1.0f);
        return length(point - way * along) - half;
    };
}

// The path of a channel. From the lamp, and to the eye, it goes around a corner.
Outline course(const Way& way, float half) {
    const Place from = placeOf(way.from), to = placeOf(way.to);
    // Right for 110 pixels, then up or down to the height of the axle, then across to it. From
    // (80, 360) to (300, 200) it turns at (190, 360) and (190, 200). Channels from the lamp
    // therefore share their first stretch.
    if (way.from == lightbox::lamp) {
        const Place corner{from.x + 110, to.y}, branch{corner.x, from.y};
        return unionOf(bar(from, branch, half),
                       unionOf(bar(branch, corner, half), bar(corner, to, half)));
    }
    if (way.to == lightbox::eye) {
        // The same the other way around: it changes height 120 pixels before the eye.
        const Place corner{to.x - 120, from.y}, branch{corner.x, to.y};
        return unionOf(bar(from, corner, half),
                       unionOf(bar(corner, branch, half), bar(branch, to, half)));
    }
    return bar(from, to, half);
}

Picture board() {
    std::vector<Plate> plates{{box(640, 360, 1400, 800), 0, slate, 0}};
    // First the steel edges of all channels, then all the grooves. In a single loop, the edge of a
    // later channel would run across the groove of an earlier one where they meet.
    for (const Way& way : lightbox::ways) plates.push_back({course(way, channel + 4), 3, steel, 3});
    for (const Way& way : lightbox::ways) plates.push_back({course(way, channel), -9, groove, 3});
    // The axles come after the channels, so that their rings cover the ends of the grooves.
    for (int axle = 1; axle < lightbox::eye; ++axle) {
        const Place at = placeOf(axle);
        plates.push_back({circle(at.x, at.y, 34), 4, steel, 3});
        plates.push_back({circle(at.x, at.y, 27), -6, groove, 3});
        plates.push_back({circle(at.x, at.y, pin), 12, brass, 5});
        plates.push_back({circle(at.x, at.y, 4), 8, dark, 1});
    }
    const Place lamp = placeOf(lightbox::lamp), eye = placeOf(lightbox::eye);
    // The housings are moved 20 pixels toward the sides of the box, so the lamp and the eye sit
    // off their centres.
    plates.push_back({box(lamp.x - 20, lamp.y, 120, 150, 10), 26, steel, 6});
    plates.push_back({circle(lamp.x, lamp.y, 44), 34, brass, 7});
    plates.push_back({circle(lamp.x, lamp.y, 34), 30, bulb, 22});
    plates.push_back({box(eye.x + 20, eye.y, 120, 190, 10), 26, steel, 6});
    plates.push_back({circle(eye.x, eye.y, 44), 34, brass, 7});
    plates.push_back({circle(eye.x, eye.y, 34), 30, dark, 24});
    for (float x : {22.0f, 1258.0f}) {
        for (float y : {22.0f, 690.0f}) plates.push_back({circle(x, y, 10), 8, steel, 5});
    }
    // The rim of the box, on which fallen discs lie.
    plates.push_back(
        {without(box(640, 350, 1400, 900), box(640, 357, 1272, 716, 4)), 40, steel, 4});
    // The inner box of the rim reaches from 4 to 1276 across and down to 715, and its top is above
    // the picture. So the rim shows at the left, at the right and at the bottom, but not at the
    // top.
    return relief(1280, 720, plates, {.strength = 1.1f, .falloff = 0.6f});
}

// The light that fills a channel, with a soft edge, and also the eye if it gets there.
Picture light(const Way& way) {
    // Several ways can share one picture. Whichever of them is asked for, the picture shows them
    // all.
    std::vector<Way> together;
    for (const Way& each : lightbox::ways) {
        if (lightbox::pictureOf(each) == lightbox::pictureOf(way)) together.push_back(each);
    }
    const Place eye = placeOf(lightbox::eye);
    // Light ends 15 pixels from the middle of its channel, so 24 is enough. At the eye it starts
    // from a circle of 22 and ends at 37, which needs the 40.
    const float margin = way.to == lightbox::eye ? 40 : 24;
    const lightbox::Place middle = lightbox::centreOf(way);
    const auto x = static_cast<float>(middle.x), y = static_cast<float>(middle.y);
    float halfWidth = 0, halfHeight = 0;
    for (const Way& each : together) {
        for (int end : {each.from, each.to}) {
            // The picture reaches equally far on both sides of centreOf(way), to the farthest end
            // plus the margin. So whoever lays it there has it in the right place.
            halfWidth = std::max(halfWidth, std::abs(placeOf(end).x - x) + margin);
            halfHeight = std::max(halfHeight, std::abs(placeOf(end).y - y) + margin);
        }
    }
    Picture picture(2 * roundDown(halfWidth), 2 * roundDown(halfHeight));
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            // Back to the board's coordinates, at the middle of the pixel: around x = 400 and with
            // a width of 200, column 0 is at 300.5.
            const float px = x + static_cast<float>(column) + 0.5f - picture.width / 2.0f;
            const float py = y + static_cast<float>(row) + 0.5f - picture.height / 2.0f;
            float outside = 1e9f;
            // With a half width of 0, this is the plain distance from the middle line of the
            // nearest channel.
            for (const Way& each : together) outside = std::min(outside, course(each, 0)(px, py));
            // Everywhere inside the circle counts as the middle line, so the eye is filled evenly.
            if (way.to == lightbox::eye)
                outside = std::min(outside, std::max(0.0f, circle(eye.x, eye.y, 22)(px, py)));
            const float core = smooth(8, 1, outside);
            // Leaves the axles visible, because discs go there.
            float beside = 1e9f;
            for (int axle = 1; axle < lightbox::eye; ++axle)
                beside = std::min(beside, circle(placeOf(axle).x, placeOf(axle).y, pin)(px, py));
            uint8_t* pixel = picture.at(column, row);
            // The game's bloom makes it several times as bright.
            pixel[0] = static_cast<uint8_t>(90 + 100 * core);
            pixel[1] = static_cast<uint8_t>(18 + 30 * core);
            pixel[2] = static_cast<uint8_t>(2 + 12 * core);
            // Full up to 4 pixels from the middle line and gone at 15, just past the edge of the
            // channel at 13. The second factor cuts out the axles.
            pixel[3] =
                static_cast<uint8_t>(255 * smooth(channel + 2, 4, outside) * smooth(-1, 1, beside));
        }
    }
    return picture;
}

// The eye when light has reached it, with a glow around it.
Picture openEye() {
    constexpr int size = 220;
    Picture picture(size, size);
    for (int row = 0; row < size; ++row) {
        for (int column = 0; column < size; ++column) {
            const float far = std::hypot(static_cast<float>(column) + 0.5f - size / 2.0f,
                                         static_cast<float>(row) + 0.5f - size / 2.0f),
                        glass = smooth(35, 33, far), core = smooth(34, 4, far),
                        shine = 0.6f * power(smooth(size / 2.0f, 30, far), 2);
            uint8_t* pixel = picture.at(column, row);
            pixel[0] = 255;
            pixel[1] = static_cast<uint8_t>(150 + 95 * core);
            pixel[2] = static_cast<uint8_t>(50 + 150 * core * core);
            pixel[3] = static_cast<uint8_t>(255 * std::max(glass, shine));
        }
    }
    return picture;
}

// Smoked glass in brass, clear only along its openings.
Picture disc(const std::vector<int>& openings) {
    auto rods = [&](float half) {
        // A clear circle in the middle, from which a strip leads to the rim for each opening. At
        // an angle of 0 the strip points down. Without openings, the circle is all there is.
        Outline shape = circle(centre, centre, half);
        for (int angle : openings) {
            shape = unionOf(shape, turned(box(centre, centre + radius / 2, 2 * half, radius),
                                          centre, centre, static_cast<float>(angle)));
        }
        return shape;
    };
    const Outline rim = circle(centre, centre, radius), inner = circle(centre, centre, radius - 9);
    // The same widths as the channels and their steel edges on the board, so an opening continues
    // the channel beneath it. The brass frame is the 4 pixels between the two.
    const Outline clear = rods(channel), frame = rods(channel + 4);
    Picture picture =
        relief(lightbox::discWidth, lightbox::discWidth,
               {{rim, 10, brass, 5},
                {inner, 7, smoked, 2},
                {[=](float x, float y) { return std::max(frame(x, y), rim(x, y)); }, 11, brass, 2},
                {[=](float x, float y) { return std::max(clear(x, y), rim(x, y)); }, 9, smoked, 6}},
               {.isEven = true, .strength = 0.8f});
    for (int row = 0; row < picture.height; ++row) {
        for (int column = 0; column < picture.width; ++column) {
            const float x = static_cast<float>(column) + 0.5f, y = static_cast<float>(row) + 0.5f;
            uint8_t* pixel = picture.at(column, row);
            const float outside = rim(x, y);
            if (outside > 0.6f) {  // its shadow
                pixel[0] = pixel[1] = pixel[2] = 0;
                pixel[3] = static_cast<uint8_t>(150 * smooth(lightbox::discMargin - 2, 0, outside));
                // Outside the rim there is shadow and nothing else. It is equal on all sides, so
                // the disc can be turned.
                continue;
            }
            const float glass = smooth(0.6f, -0.6f, inner(x, y)) * smooth(-0.6f, 0.6f, frame(x, y));
            const float opening = smooth(0.6f, -0.6f, clear(x, y));
            // The glass is thicker at the rim, where it catches the light.
            const float shine = glass * smooth(0.45f * radius, 0.95f * radius, radius + outside);
            for (int part = 0; part < 3; ++part) {
                // The limit keeps a bright pixel from running over 255 and turning dark.
                pixel[part] = static_cast<uint8_t>(std::min(255.0f, pixel[part] + 38 * shine));
            }
            // Glass keeps 87 hundredths of its alpha and an opening 20, so 255 becomes 221 or
            // about 51. The brass stays as it is, and the light beneath shows mostly through the
            // openings.
            pixel[3] = static_cast<uint8_t>(pixel[3] * (1 - 0.13f * glass - 0.80f * opening));
        }
    }
    return picture;
}

Picture litBoard(const std::vector<Way>& lit, double shine) {
    Picture picture = board();
    std::string last;
    for (const Way& way : lit) {
        const std::string name = lightbox::pictureOf(way);
        // A picture already has all the ways that share it, so it is laid once. This compares
        // neighbours only: ways that share a picture have to follow each other in `lit`, or their
        // light is laid twice.
        if (std::exchange(last, name) == name) continue;
        Picture ray = light(way);
        // As bright as the game's bloom makes it.
        for (size_t at = 0; at < ray.pixels.size(); at += 4) {
            // Red is full, green four times and blue five times as bright, each up to 255. In the
            // middle of a channel, 190, 48, 14 becomes 255, 192, 70 with a shine of 1. Alpha keeps
            // the shape. A shine above 1 would not fit into a byte.
            ray.pixels[at] = static_cast<uint8_t>(shine * 255);
            ray.pixels[at + 1] =
                static_cast<uint8_t>(shine * std::min(255, 4 * ray.pixels[at + 1]));
            ray.pixels[at + 2] =
                static_cast<uint8_t>(shine * std::min(255, 5 * ray.pixels[at + 2]));
        }
        const lightbox::Place middle = lightbox::centreOf(way);
        lay(picture, ray, middle.x, middle.y);
    }
    return picture;
}

// One pixel below the upper edge of the rim's bottom, so that discs touch it.
constexpr double floorOfBox = 716;

}  // namespace

Picture scenery::puzzles::lightBox(int seated, const std::vector<Way>& lit) {
    Picture picture = litBoard(lit, 1);
    // Discs that aren't in place lie at the bottom, as they have fallen: one leans on two others.
    constexpr double floor = floorOfBox - radius;
    // In the order of lightbox::discs. The fifth leans on the fourth and the sixth: it is midway
    // between them and 112 higher, about 160 from the centre of each. That has to go with two
    // radii, so a change to the size of the discs needs a new height here.
    constexpr lightbox::Place places[] = {{112, floor},  {282, floor},       {560, floor},
                                          {1078, floor}, {964, floor - 112}, {850, floor}};
    const auto hanging = std::span(lightbox::solution).first(static_cast<size_t>(seated));
    for (size_t i = 0; i < std::size(places); ++i) {
        const Picture glass = disc(lightbox::discs[i]);
        // Seats count discs from 1. `seated` has to be from 0 to the length of the solution, since
        // first() doesn't check it.
        const auto seat =
            std::ranges::find(hanging, static_cast<int>(i) + 1, &lightbox::Seat::disc);
        if (seat == hanging.end()) {
            lay(picture, glass, places[i].x, places[i].y, 53.0 * static_cast<double>(i));
        } else {
            const Place axle = placeOf(seat->axle);
            // Discs go on top of the light, which is how it shines through them.
            lay(picture, glass, axle.x, axle.y, seat->rotation);
        }
    }
    return picture;
}

// Each time the box opens, its discs have fallen differently. So from the room they are a heap in
// the dark, in which none can be told from another.
scenery::puzzles::Board scenery::puzzles::lightBox() {
    // Drawn at the first call and then kept; the language makes other threads wait for it.
    static const Board seen = [] {
        constexpr double shine = 0.55;  // the room's lamp adds to it
        Picture picture = litBoard({lightbox::ways[0]}, shine);
        // One disc without openings serves for the whole heap.
        const Picture glass = disc({});
        for (const auto& [x, up] :
             {std::pair{205, 0}, {470, 0}, {265, 16}, {415, 20}, {310, 0}, {375, 0}})
            lay(picture, glass, x, floorOfBox - radius - up);
        constexpr int dark = 520;
        for (int y = dark; y < picture.height; ++y) {
            // From row 520 on it gets darker, down to half at row 620 and below: a value of 200
            // ends as 100.
            const float left = 1 - 0.5f * smooth(dark, 620, static_cast<float>(y));
            for (int x = 0; x < picture.width; ++x) {
                uint8_t* pixel = picture.at(x, y);
                std::transform(pixel, pixel + 3, pixel,
                               [=](uint8_t light) { return static_cast<uint8_t>(left * light); });
            }
        }
        return std::make_shared<const Picture>(std::move(picture));
    }();
    return seen;
}

void addLightbox(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> picture) {
        jobs.push_back(puzzlePicture("Lightbox/" + name, std::move(picture)));
    };
    add("bg.jpg", board);
    add("eye.png", openEye);
    std::string last;
    for (const Way& way : lightbox::ways) {
        const std::string name = lightbox::pictureOf(way);
        // One job for each picture, provided that ways which share one are neighbours in the list.
        // light finds the others by itself, and the way is copied because the job runs later.
        if (std::exchange(last, name) != name) add(name, [way] { return light(way); });
    }
    for (size_t i = 0; i < std::size(lightbox::discs); ++i) {
        add("disc_" + std::to_string(i + 1) + ".png", [i] { return disc(lightbox::discs[i]); });
    }
}
