// Above the bright atrium: its galleries, and the stairs that lead there.
#include "../scenery/Dressing.h"
#include "Areas.h"
#include "UpperRooms.h"
#include "kvoCustomCode/Puzzles/RingDial.h"

namespace scenery {

using namespace stuff;
using namespace atriumHall;

namespace {

// The moon above the trees, cut to the frame's shape, so that it stays round.
prints::Print nightOf(float wide, float tall) {
    const prints::Print night = prints::night();
    constexpr int top = 50;
    // Takes the largest part with the frame's proportions: first as wide as the usable height
    // allows, then as high as that width allows. From a picture of 400 by 300, 250 rows are
    // usable. A square frame gets 250 by 250; one twice as wide as high would need 500 columns,
    // gets 400, and its height shrinks to 200.
    const int high = night->height - top,
              width =
                  std::min(night->width, static_cast<int>(static_cast<float>(high) * wide / tall)),
              height = std::min(high, static_cast<int>(static_cast<float>(width) * tall / wide));
    const auto part = std::make_shared<Picture>(width, height);
    // Copies row by row, four bytes to a pixel, from the right end of the source and from below
    // the rows skipped at its top.
    for (int y = 0; y < height; ++y)
        std::copy_n(night->at(night->width - width, top + y), width * 4, part->at(0, y));
    return part;
}

// How far beside a painting its frame can have worn the wall.
constexpr float rubbed = 0.13f;

// The wall where a painting has often been turned: the wallpaper is rubbed through to the plaster.
// `paper` is how far above the painting's foot the wallpaper ends.
prints::Print wornPaper(float w, float h, float paper) {
    // The size of a pixel in the room. A painting 0.456 wide and 0.377 high, with 0.13 added all
    // around, gives 286 by 254 pixels.
    constexpr float pixel = 0.0025f;
    const auto picture = std::make_shared<Picture>(roundDown((w + 2 * rubbed) / pixel),
                                                   roundDown((h + 2 * rubbed) / pixel));
    for (int row = 0; row < picture->height; ++row) {
        for (int column = 0; column < picture->width; ++column) {
            // x counts from the painting's left edge and y upward from its foot, so row 0 is at h
            // + rubbed. `part` shifts the noise by the width, which gives paintings of different
            // widths different patterns. `beside` is 0 behind the painting and grows with the
            // distance from it; as it is subtracted in `gone`, the damage thins out away from the
            // frame. Where `gone` is above 0 the paper is missing, and a little further in `bare`
            // turns the light from 200 to 150.
            const float x = static_cast<float>(column) * pixel - rubbed,
                        y = h + rubbed - static_cast<float>(row) * pixel, part = 20 * w,
                        beside =
                            std::hypot(std::max({-x, x - w, 0.0f}), std::max({-y, y - h, 0.0f})),
                        strokes = clouds(x * 9 + part, y * 70),
                        grain = clouds(x * 30 + part, y * 30),
                        gone = 0.26f * clouds(x * 5 + part, y * 5) - 0.07f +
                               0.05f * (strokes - 0.5f) - beside,
                        bare = smooth(0.015f, 0.025f, gone + 0.02f * (grain - 0.5f)),
                        light = mix(200, 150, bare) * (0.75f + 0.2f * strokes + 0.3f * grain);
            // Pixels that are skipped keep what a new Picture holds. Below `paper` there is no
            // wallpaper that could be rubbed off.
            if (y < paper || gone < 0) continue;
            // The limit comes before the cast, because a float above 255 doesn't fit into uint8_t
            // and its conversion would be undefined.
            const auto ink = [&](float share) {
                return static_cast<uint8_t>(std::min(255.0f, share * light));
            };
            // The fourth value is the opacity. The factor 10 drives it into ink()'s limit of 255
            // once smooth() has passed about a fifth, whatever the light is, so that just the
            // outermost rim of the hole is soft.
            const uint8_t color[] = {ink(1), ink(0.93f), ink(0.79f),
                                     ink(10 * smooth(0, 0.006f, gone))};
            std::copy_n(color, 4, picture->at(column, row));
        }
    }
    return picture;
}

// A painting on hinges, with a picture on both sides.
void hingedPainting(const Model& m, const prints::Print& worn) {
    const float w = m.width, h = m.height, rim = 0.07f * std::min(w, h) + 0.006f;
    const bool isTurned = m.is("turned");
    // Reaches beyond the painting by `rubbed` on all sides, just as wornPaper() drew it; the two
    // must use the same margin. It lies 0.001 before the wall, behind the frame.
    if (m.is("worn")) m.panel(0, -rubbed, -0.001f, w + 2 * rubbed, h + 2 * rubbed, stain(worn));
    const Material frame = gold(1.3f);
    for (float x : {-1.0f, 1.0f}) m.box(x * (w - rim) / 2, 0, -0.035f, rim, h, 0.035f, frame);
    for (float y : {0.0f, h - rim}) m.box(0, y, -0.035f, w, rim, 0.035f, frame);
    const bool isPortrait = m.is("portrait");
    // Being turned comes first: whatever the front shows, the back is the night, cut to the
    // opening inside the frame. Of the front pictures, the landscape is what remains if the state
    // names neither of the others.
    m.panel(0, rim, -0.012f, w - 2 * rim, h - 2 * rim,
            printed(isTurned           ? nightOf(w - 2 * rim, h - 2 * rim)
                    : isPortrait       ? prints::portrait(1)
                    : m.is("hospital") ? prints::hospital()
                                       : prints::landscape(),
                    0.3f));
    // Two hinges on the right edge, their middles at 0.2 and 0.8 of the height, each a tenth of
    // the height long.
    for (float y : {0.2f, 0.8f})
        m.rod({w / 2, h * y - 0.05f * h, -0.03f}, {w / 2, h * y + 0.05f * h, -0.03f},
              0.012f * (w + h), brass());
}

// Six of them hang in the passages to the gallery, three behind each doorway, on the western wall.
// In the views from the passage, from its room and from the gallery, each hangs inside the area
// that an overlay can change.
struct Hinged {
    float z, y, wide, tall;  // of its middle: distance from the hall, height above the gallery
    const char* looks;
};
// The order counts: hingedAtPlace() takes the first three as northern, and galleries() ties each
// index to a painting's name.
constexpr Hinged hinged[] = {
    {0.566f, 1.319f, 0.456f, 0.377f, "worn"},
    {1.216f, 1.731f, 0.307f, 0.533f, "portrait"},
    {1.916f, 1.327f, 0.429f, 0.393f, "hospital, worn"},
    {2.086f, 1.339f, 0.467f, 0.332f, ""},
    {1.403f, 1.667f, 0.348f, 0.469f, "portrait, worn"},
    {0.772f, 1.337f, 0.492f, 0.393f, "hospital, worn"},
};
// A template, so that each painting has a plain function that takes nothing but a Model, and a
// `worn` picture of its own that is drawn once.
template <int number>
void hingedAtPlace(const Model& m) {
    constexpr Hinged at = hinged[number];
    const UpperRooms rooms(m, number < 3);
    // Joins the fixed looks with what is asked for now, as in "hospital, worn, turned".
    // hingedPainting() then asks for these words one by one.
    const std::string state = std::string(at.looks) + (m.is("turned") ? ", turned" : "");
    const float foot = at.y - at.tall / 2;
    // The border is measured from the gallery's floor, wornPaper() wants it from the painting's
    // foot. For the first painting the foot is at 1.319 - 0.377 / 2 = 1.1305.
    static const prints::Print worn = wornPaper(at.wide, at.tall, brightWall().border - foot);
    hingedPainting(
        rooms.part(UpperRooms::passageWest, foot, at.z, {at.wide, at.tall, 0.04f}, toEast, state),
        worn);
}

// Linen, drawn over a window that is much too bright.
prints::Print linen() {
    // Drawn at the first call and kept, since each of its 96000 pixels needs several sines.
    static const prints::Print drawn = [] {
        const auto picture = std::make_shared<Picture>(240, 400);
        for (int i = 0; i < 240 * 400; ++i) {
            // One index runs through all pixels: 485 is column 5 in row 2. As the picture is 1.67
            // times as high as wide, a step in v covers more pixels than the same step in u; the
            // 1.7 below makes up for that, so that the cross bars come out about as thick as the
            // upright one.
            const float u = static_cast<float>(i % 240) / 240,
                        v = static_cast<float>(i / 240) / 400;
            // The inner sines bend and crowd the folds, which would otherwise be evenly spaced
            // stripes. `rim` darkens the cloth toward its left and right edges.
            const float fold = sine(u * 58 + 1.4f * sine(u * 9 + v * 1.3f) + 0.5f * sine(v * 5)),
                        rim = 0.8f + 0.4f * smooth(0, 0.2f, std::min(u, 1 - u));
            // The window's bars show through.
            const float toBar = std::min({std::abs(u - 0.5f), 1.7f * std::abs(v - 0.36f),
                                          1.7f * std::abs(v - 0.69f)}),
                        light = (0.72f + 0.16f * fold) * rim *
                                mix(0.74f, 1, smooth(0.012f, 0.035f, toBar));
            const auto part = [&](float share) {
                return static_cast<uint8_t>(255 * std::min(light * share, 1.0f));
            };
            const uint8_t pixel[] = {part(1), part(0.93f), part(0.80f), 255};
            std::copy_n(pixel, 4, &picture->pixels[static_cast<size_t>(i) * 4]);
        }
        return picture;
    }();
    return drawn;
}
void brightWindow(const Model& m) {
    const float w = m.width, h = m.height;
    m.panel(0, 0, -0.04f, w, h, printed(linen(), 0, 1.3f));
    // The curtain is wider than the window by 0.75. It starts 0.66 below the window's foot and
    // ends 0.14 above its top.
    buildInto(m.part(0, -0.66f, -0.06f, w + 0.75f, h + 0.8f, 0.1f, "open"), "curtain");
}

// A stair carpet, held by a brass rod on each step.
void runner(const Model& flight) {
    // The flight is divided into this many equal steps, so the carpet fits only stairs that are
    // built with the same number.
    constexpr int count = 12;
    const float w = flight.width * 0.62f, high = flight.height / count, deep = flight.depth / count;
    const Material red = cloth({0.24f, 0.028f, 0.026f}, 0.6f);
    for (int i = 0; i < count; ++i) {
        const float y = static_cast<float>(i) * high, z = static_cast<float>(i) * deep;
        // The upright piece starts 0.03 before the step. The flat one below is 0.03 deeper than
        // the step and so reaches under the next upright piece, which leaves no gap at the corner.
        flight.box(0, y, z - 0.03f, w, high + 0.006f, 0.02f, red);
        flight.box(0, y + high - 0.002f, z - 0.03f, w, 0.008f, deep + 0.03f, red);
        flight.rod({-w / 2 - 0.05f, y + 0.012f, z - 0.04f}, {w / 2 + 0.05f, y + 0.012f, z - 0.04f},
                   0.008f, brass(1.2f));
    }
}
void carpet(const UpperRooms& r) {
    runner(r.lowerStairs());
    runner(r.upperStairs());
    const float from = r.top(), to = r.roomWest + 0.4f;
    // The part is as large as one unit each way and lies in the middle of the corridor, so the
    // boxes on it are given in plain lengths from there.
    const Model floor =
        r.part((from + to) / 2, 0.004f, (r.corridorNear + r.corridorFar) / 2, {1, 1, 1}, toSouth);
    floor.box(0, 0, -0.59f, to - from, 0.006f, 1.18f, cloth({0.24f, 0.028f, 0.026f}, 0.6f));
    const Material border = cloth({0.42f, 0.30f, 0.12f});
    // A box is placed by its near side in z: these strips cover -0.54 to -0.5 and 0.5 to 0.54, the
    // same distance from both edges.
    for (float z : {-0.54f, 0.5f}) floor.box(0, 0.001f, z, to - from - 0.1f, 0.006f, 0.04f, border);
    // Lies 0.0002 higher than the long strips, so that the two don't share a surface where they
    // cross at the corners.
    for (float end : {-0.5f, 0.5f})
        floor.box(end * (to - from - 0.14f), 0.0012f, -0.5f, 0.04f, 0.006f, 1, border);
}

// The model is taken by value, because its image is set here and the caller's own should stay as
// it was.
void hang(Model painting, const prints::Print& print) {
    painting.image = print;
    buildInto(painting, "painting");
}

void dressBoth(const UpperRooms& r) {
    carpet(r);
    if (r.sees(r.roomEast, r.windowMiddle)) brightWindow(r.windowFrame());
}

// The northern room keeps mechanical things, the southern one things to look at.
void dressNorth(const UpperRooms& r) {
    const float far = r.roomFar, middle = doorUpstairs;
    const Model gears = r.part(middle, 1.1f, far, {1.24f, 0.86f, 0.06f}, toSouth);
    buildInto(gears, "gears");
    // A dark cloth that backs the gears, nearer to the wall than the frame's front.
    gears.panel(0, 0, -0.014f, 1.24f, 0.86f, cloth({0.11f, 0.016f, 0.018f}));
    // Each pass adds one upright and one crossbar: -0.5 gives those at x = -0.65 and at the foot,
    // 0.5 those at x = 0.65 and at the top, where the gears end at 0.86.
    for (float side : {-0.5f, 0.5f}) {
        gears.box(side * 1.3f, -0.06f, -0.05f, 0.07f, 0.98f, 0.06f, gold(1.3f));
        gears.box(0, side < 0 ? -0.06f : 0.86f, -0.05f, 1.3f, 0.07f, 0.06f, gold(1.3f));
    }
    r.put("carved cupboard", middle, 0, far - 0.42f, {1.5f, 0.84f, 0.4f}, toSouth);
    r.put("table", r.roomEast - 0.75f, 0, 4.6f, {1.1f, 0.75f, 0.6f}, toWest);
    // Its foot is at 0.75, the height of the table above. Change both together, or it floats or
    // sinks.
    const Model gramophone = r.part(r.roomEast - 0.6f, 0.75f, 4.6f, {0.44f, 0.5f, 0.38f}, toWest);
    buildInto(gramophone, "gramophone");
    // A rod only 0.004 long with a radius of 0.148 is a flat disc: the bare turntable.
    gramophone.rod({0, 0.13f, 0.15f}, {0, 0.134f, 0.15f}, 0.148f,
                   cloth({0.05f, 0.10f, 0.06f}));  // no record
}
void dressSouth(const UpperRooms& r) {
    const float far = r.roomFar;
    for (float x : {9.1f, 10.6f}) r.put("wall lamp", x, 1.5f, far, {0.16f, 0.28f, 0.14f}, toSouth);
    r.put("covered furniture", 9.95f, 0, far - 0.85f, {1.3f, 0.8f, 0.75f}, toSouth);
    // Stands on the covered furniture, which is 0.8 high, and so depends on that height.
    r.put("globe", 9.95f, 0.805f, far - 0.5f, {0.42f, 0.6f, 0.42f}, toSouth);
    r.put("grandfather clock", 11.05f, 0, far - 0.42f, {0.72f, 2.3f, 0.4f}, toSouth);
    r.put("chest", r.roomEast - 0.62f, 0, 4.6f, {1.15f, 0.62f, 0.55f}, toWest);
    // A bench that is part of the wall: once what lay on it has been taken, there is nothing to
    // stop for.
    const Model bench =
        r.part(r.top() + 0.75f, 0, r.corridorFar - 0.42f, {1.3f, 0.47f, 0.42f}, toSouth);
    const Vec panelling = brightWall().lower;
    // The body starts 0.02 behind the seat's front edge and is 0.01 shorter at each end, so that
    // the seat juts out. Its colour is half as bright as the wall's own panelling, to which it
    // belongs.
    bench.box(0, 0, 0.02f, 1.3f, 0.44f, 0.4f, {panelling * 0.5f, Pattern::wood});
    bench.box(0, 0.44f, 0, 1.32f, 0.03f, 0.42f, wood());
}

// A book that lies flat, with its rounded spine away from the eye.
void lyingBook(const Model& m, const Vec& color) {
    // The book is built around its middle, from -d / 2 to d / 2, so that the pile can turn it
    // without moving it aside.
    const float w = m.width, h = m.height, d = m.depth, board = 0.004f;
    const Material cover = leather(color);
    for (float y : {0.0f, h - board}) m.box(0, y, -d / 2, w, board, d, cover);
    m.box(0, board, 0.005f - d / 2, w - 0.01f, h - 2 * board, d - 0.01f, paper());
    // Bends a sheet into half a round: v goes from the lower board to the upper one, and halfway,
    // at h / 2, the sheet stands out furthest, by 0.012 + out. `out` lifts what lies on the
    // leather clear of it.
    const auto back = [&](float x, float wide, float out, const Material& material) {
        m.sheet(
            1, 8,
            [=](float u, float v) {
                return Vec{x - (u - 0.5f) * wide, h * (1 - cosine(v * pi)) / 2,
                           d / 2 - 0.004f + sine(v * pi) * (0.012f + out)};
            },
            material);
    };
    back(0, w, 0, cover);
    // The four bands stand out by 0.002, more than the title's patch with 0.001. That patch
    // reaches 0.15 of the width to each side and so fits between the inner bands at 0.2.
    for (float x : {-0.4f, -0.2f, 0.2f, 0.4f}) back(x * w, 0.008f, 0.002f, gold());
    back(0, 0.3f * w, 0.001f, leather({0.16f, 0.03f, 0.02f}));  // where its title was
}
// A table with a pile of books at its back. From any side, some of them show their spines.
void tableWithBooks(const Model& m) {
    // The given height includes the books: of 1.0 the table gets 0.745 and the pile 0.255.
    const float high = 0.745f * m.height;
    buildInto(m.part(0, 0, 0, m.width, high, m.depth), "table");
    const Vec green{0.03f, 0.06f, 0.04f}, brown{0.09f, 0.05f, 0.03f}, blue{0.035f, 0.045f, 0.075f};
    float y = high;
    // The shares add up to 1, so the pile ends exactly at m.height; lighterUpstairs() counts on
    // that. With turns near 0, 180 and 90 degrees the spines point to different sides.
    for (const auto& [share, wide, turn, color] : {std::tuple{0.27f, 0.40f, -3.0f, green},
                                                   {0.19f, 0.37f, 184.0f, brown},
                                                   {0.23f, 0.385f, 178.0f, blue},
                                                   {0.13f, 0.33f, 5.0f, brown},
                                                   {0.18f, 0.32f, 93.0f, green}}) {
        const float thick = share * (m.height - high);
        lyingBook(m.part(0.315f * m.width, y, m.depth - 0.16f, wide, thick, 0.7f * wide, "",
                         {turn, 0, 0}),
                  color);
        y += thick;
    }
}
// The table's back is toward the ledge with the switch.
Model tableUpstairs(const Model& m) {
    // Used both for the table and for the lighter on it, so that they move together.
    return m.part(9.6f, upstairs, -0.8f, 1.7f, 1.0f, 0.7f, "", {toEast, 0, 0});
}
// On the books somebody has left a lighter, open.
void lighterUpstairs(const Model& m) {
    const Model table = tableUpstairs(m);
    // The distance is measured across the floor, without the height. Beyond 4 something this small
    // isn't worth building.
    if (m.is("taken") || std::hypot(table.foot.x, table.foot.z) > 4) return;
    // A foot at 1 is the top of the pile, as the table is 1.0 high. In x and z it lies close to
    // the pile's middle, at 0.536 and 0.54.
    buildInto(table.part(0.552f, 1, 0.52f, 0.06f, 0.09f, 0.03f, "open", {-24, 0, 0}), "zippo");
}

// A plate in the floor that gives way a little.
void floorSwitch(const Model& m) {
    const float r = std::min(m.width, m.depth) * 0.5f, z = m.depth / 2;
    // The plate's top is 0.006 above this: at 0.036 when free, and at 0.008 when pressed, which is
    // level with the round base below it.
    const float down = m.is("pressed") ? 0.002f : 0.03f;
    m.rod({0, 0, z}, {0, 0.008f, z}, r, nothing());
    m.rod({0, 0, z}, {0, down + 0.006f, z}, r * 0.93f, brass(0.9f));
    m.ring({0, 0.012f, z}, {0, 1, 0}, r * 1.02f, r * 0.05f, brass(0.6f));
    // Many feet have stood on it, facing the hall.
    static const prints::Print soles = prints::bareSoles({0.20f, 0.14f, 0.08f}, 0.85f, 0.3f);
    const float size = 1.5f * r;
    // The first part turns the soles toward the hall and sits 0.002 above the plate, so they sink
    // along with it. The second tips the upright panel flat, and its shift by half the size brings
    // them back to the centre.
    m.part(0, down + 0.008f, z, 1, 1, 1, "", {toEast, 0, 0})
        .part(0, 0, -size / 2, 1, 1, 1, "", {0, 90, 0})
        .panel(0, 0, 0, size, size, stain(soles, 0.3f));
}

void balustrade(const Model& m) {
    const float w = m.width, h = m.height;
    m.box(0, 0, 0, w, h * 0.08f, 0.16f, marble());
    m.box(0, h * 0.92f, -0.02f, w, h * 0.08f, 0.2f, marble(1.2f));
    // At a width of 2.4 the posts start at -1.12 and 14 of them fit, the last at 1.09. Each begins
    // at 0.08 of the height and is 0.84 of it long, which ends right under the rail at 0.92.
    for (float x = -w / 2 + 0.08f; x < w / 2; x += 0.17f)
        m.lathe({x, h * 0.08f, 0.08f},
                {{0.05f, 0},
                 {0.02f, h * 0.08f},
                 {0.055f, h * 0.28f},
                 {0.02f, h * 0.6f},
                 {0.045f, h * 0.84f}},
                marble(1.1f), 10);
}

// How one of the lock's four rings must stand, counted from outside: shown as a dial with a hand.
void ringMark(const Model& m) {
    // Whatever isn't "1", "2" or "3" counts as the fourth ring, the innermost.
    const int ring = m.is("1") ? 0 : m.is("2") ? 1 : m.is("3") ? 2 : 3;
    // The angle comes from the puzzle's own solution, in degrees, so the picture can't disagree
    // with the lock if that is changed.
    const float r = std::min(m.width, m.height) * 0.43f,
                turn = static_cast<float>(ringDial::right[static_cast<size_t>(ring)]) * pi / 180;
    const Vec middle{0, m.height / 2, -0.004f};
    const Material faint = paint({0.10f, 0.075f, 0.05f}), strong = paint({0.32f, 0.02f, 0.012f});
    // The radii are 1, 0.77, 0.54 and 0.31 of r. The ring that is meant is both thicker and red,
    // the others thin and brown.
    for (int i = 0; i < 4; ++i)
        m.ring(middle, {0, 0, 1}, r * (1 - 0.23f * static_cast<float>(i)),
               r * (i == ring ? 0.065f : 0.018f), i == ring ? strong : faint);
    // Twelve strokes as on a clock; those at 0, 3, 6 and 9 are longer.
    for (int hour = 0; hour < 12; ++hour) {
        const Vec way{sine(static_cast<float>(hour) * pi / 6),
                      cosine(static_cast<float>(hour) * pi / 6), 0};
        m.rod(middle + way * (r * 1.07f), middle + way * (r * (hour % 3 ? 1.13f : 1.19f)),
              r * 0.024f, faint);
    }
    // The mark of the ring, and the hand that it lies on.
    const Vec way{sine(turn), cosine(turn), 0},
        at = middle + way * (r * (1 - 0.23f * static_cast<float>(ring)));
    // An angle of 0 points straight up and 90 toward positive x. The hand passes the outer ring a
    // little and ends among the strokes, where its angle can be read. For the second ring, the
    // ball below sits at 0.77 of r.
    m.rod(middle, middle + way * (r * 1.15f), r * 0.024f, strong);
    m.ball(at.x, at.y, middle.z, r * 0.26f, r * 0.26f, r * 0.15f, strong);
}

// What stands and hangs on the hall's gallery.
void gallery(const Model& m, const Material& wall) {
    // Panels as in the hall below.
    constexpr float panels = 1.15f, out = 0.014f;
    // A wall turned to the west counts its length the other way round, so the limits are negated,
    // and swapped to keep the smaller one first. `out` holds the panels just clear of the wall
    // behind.
    buildWall(m.part(east - out, upstairs, 0, 1, 1, 1, "", {toWest, 0, 0}), -north, -south, panels,
              {}, wall);
    // The two stretches beside the doorway, which stays open for 0.87 to each side of its middle.
    for (const auto& [from, to] :
         {std::pair{west, doorUpstairs - 0.87f}, {doorUpstairs + 0.87f, east}}) {
        buildWall(m.part(0, upstairs, north - out, 1, 1, 1), from, to, panels, {}, wall);
        // The southern wall faces the other way, so a stretch from a to b becomes -b to -a.
        buildWall(m.part(0, upstairs, south + out, 1, 1, 1, "", {toNorth, 0, 0}), -to, -from,
                  panels, {}, wall);
    }
    buildInto(m.part(tongueTip + 0.45f, upstairs, tongue - 0.35f, 0.7f, 0.03f, 0.7f),
              "floor switch");
    buildInto(tableUpstairs(m), "table with books");
    for (const auto& [z, sitter] : {std::pair{-2.15f, 0}, {0.55f, 1}})
        hang(m.part(east, upstairs + 1.2f, z, 0.5f, 0.66f, 0.04f, "", {toWest, 0, 0}),
             prints::portrait(sitter));
}

// All of this is dimmer than the hall.
void lightRooms(const UpperRooms& r) {
    constexpr Vec warm{0.45f, 0.32f, 0.19f}, white{0.45f, 0.43f, 0.39f};
    // The spotlight is set only if its window is in view, give or take the margin. The plain
    // lights below don't depend on that.
    if (r.sees(r.roomEast, 4.6f, cullMargin)) {
        const Model window = r.part(r.roomEast - 0.2f, 1.7f, 4.6f, {1, 1, 1}, toWest);
        window.spotlight({}, {0.3f, -1.7f, -2.6f}, white * 8, 80, 0.35f);
    }
    r.light(r.roomEast - 0.5f, 1.7f, 4.6f, white * 1.1f, 0.4f);
    r.light((r.top() + r.roomWest) / 2, 2.05f, 4.6f, warm * 1.9f, 0.2f);
    // So that what lies on the bench can be seen from the stairs.
    r.light(r.top() - 0.3f, 1.5f, 4.6f, warm * 0.7f, 0.1f);
    r.light(doorUpstairs, 2.5f, 1.4f, warm * 0.9f, 0.2f);
}

void upperFloor(const Model& m) {
    // From within the hall's width, or with the hall ahead, the atrium's own build does the whole
    // picture. The rooms are built here just for the remaining views.
    const Vec eye = eyeIn(m);
    if ((eye.z > south && eye.z < north) || isAhead(m, 0, 0, 6)) {
        placeOf("bright atrium").build(m);
        return;
    }
    buildUpstairsByDay(m);
    // The lights are emptied after building and before the new ones are set, so that nothing added
    // along the way brightens these rooms. Clearing later would leave them dark.
    m.scene.lights.clear();
    lightUpstairsByDay(m);
}

}  // namespace

void buildUpstairsByDay(const Model& m) {
    const Vec eye = eyeIn(m);
    const Material wall = brightWall(), ceiling{{0.46f, 0.44f, 0.38f}, Pattern::panelling};
    // Each side is built as far as it can be seen: its rooms in full with all they hold, or else
    // the doorway, and behind that the stairs if they are in view. In the second case the upper
    // flight stays without its carpet.
    for (bool isNorth : {true, false}) {
        const UpperRooms rooms(m, isNorth);
        if (rooms.areSeen()) {
            rooms.build(wall, ceiling);
            dressBoth(rooms);
            isNorth ? dressNorth(rooms) : dressSouth(rooms);
            continue;
        }
        buildDoorwayUpstairs(m, isNorth, wall);
        if (!rooms.sees(rooms.stairs, 0, 2)) continue;
        rooms.buildStairs(wall, ceiling);
        runner(rooms.lowerStairs());
    }
    // Whoever is on the stairs sees nothing of the gallery.
    if (eye.x > UpperRooms::roomWest - 1.5f || (eye.z > south && eye.z < north)) gallery(m, wall);
}

void lightUpstairsByDay(const Model& m) {
    for (bool isNorth : {true, false}) {
        const UpperRooms rooms(m, isNorth);
        // The lamp on the stairs is set for both sides, whether or not their rooms are seen,
        // because its light can reach the doorway.
        rooms.light(rooms.stairs + 0.3f, 0.4f, 4.5f, Vec{1, 0.80f, 0.54f} * 2.2f, 0.3f);
        // The sun reaches in from the hall on one side only.
        if (!isNorth) rooms.light(rooms.stairs, -1.6f, 0.4f, Vec{1, 0.87f, 0.68f} * 0.85f, 0.2f);
        // Takes the same decision as buildUpstairsByDay(), so that rooms that were left out get
        // one light at their doorway in place of their own.
        if (rooms.areSeen())
            lightRooms(rooms);
        else  // light that comes through their doorway
            rooms.light(doorUpstairs, 2.1f, 1.4f, Vec{1, 0.84f, 0.6f} * 1.4f, 0.2f);
    }
}

Area galleries() {
    using enum Thing::Placing;
    Place place{.ambient = {0.014f, 0.018f, 0.025f},
                .haze = {0.011f, 0.010f, 0.007f},
                .tone = 1.25f,
                .adapting = 0.25f};
    // Has the place drawn by upperFloor(), which chooses between the atrium and the rooms for each
    // view.
    place.build = upperFloor;
    place.stances = {
        {4611, {10.9f, -3.4f, 329, 336, 5.38f}},      {4617, {5.9f, -0.8f, 90, 300, 5.35f}},
        {4629, {10.68f, -3.50f, 184.1f, 200, 5.50f}}, {4637, {10.59f, 2.51f, -3.6f, 232, 5.37f}},
        {4630, {6.9f, -0.8f, 90, 220, 5.35f}},        {4636, {10.9f, 0.18f, 240, 46, 5.10f}},
        {4575, {-2.9f, 12.6f, 88, 420, 3.4f}},        {4594, {-2.6f, 12.4f, 180, -60, 3.4f}},
        {4579, {1.3f, 12.6f, 90, 340, 5.25f}},        {4569, {2.2f, 12.6f, 270, -200, 5.35f}},
        {4621, {11.0f, 12.6f, 270, 330, 5.35f}},      {4631, {10.15f, 12.6f, 0, 340, 5.35f}},
        {4625, {8.8f, 12.6f, 90, 190, 5.35f}},        {4639, {9.8f, 13.9f, 180, 330, 5.35f}},
        {4627, {10.88f, 9.14f, 270, 350, 5.24f}},     {4628, {9.97f, 11.10f, 177.6f, 224, 5.38f}},
        {4623, {9.95f, 11.4f, 357, 330, 5.35f}},      {4605, {-1.5f, -12.2f, 92, 420, 3.4f}},
        {4607, {-1.2f, -12.0f, 0, -60, 3.4f}},        {4599, {1.4f, -12.47f, 90, 240, 4.75f}},
        {4612, {4.02f, -12.52f, 270, -377, 5.45f}},   {4622, {10.15f, -10.8f, 180, 280, 5.35f}},
        {4635, {10.9f, -12.2f, 270.9f, 267, 5.35f}},  {4638, {10.06f, -13.37f, 0.5f, 330, 5.35f}},
        {4641, {8.75f, -12.2f, 83, 20, 5.35f}},       {4642, {10.05f, -10.0f, 185, 330, 5.35f}},
        {4632, {10.37f, -11.27f, -12, 242, 5.29f}},   {4626, {10.86f, -9.06f, 270, 325, 5.31f}},
    };
    // The index given to hingedAtPlace() must match the name beside it: 0 to 2 are the northern
    // paintings, 3 to 5 the southern ones. "table with books" and "floor switch" are also built by
    // name in gallery(), so a new name has to be changed there too.
    return {.places = {{"galleries", place}},
            .things = {
                {"lighter upstairs", fromStart({"galleries"}, lighterUpstairs)},
                {"northern left painting", fromStart({"galleries"}, hingedAtPlace<0>)},
                {"northern middle painting", fromStart({"galleries"}, hingedAtPlace<1>)},
                {"northern right painting", fromStart({"galleries"}, hingedAtPlace<2>)},
                {"southern left painting", fromStart({"galleries"}, hingedAtPlace<3>)},
                {"southern middle painting", fromStart({"galleries"}, hingedAtPlace<4>)},
                {"southern right painting", fromStart({"galleries"}, hingedAtPlace<5>)},
                {"table with books", {floor, {1.3f, 1.0f, 0.7f}, tableWithBooks, 3}},
                {"floor switch", {lies, {0.9f, 0.03f, 0.9f}, floorSwitch}},
                {"balustrade", {floor, {2.4f, 0.95f, 0.2f}, balustrade, 4}},
                {"ring mark", {hangs, {0.3f, 0.3f, 0.01f}, ringMark, 1.2f}},
            }};
}

}  // namespace scenery
