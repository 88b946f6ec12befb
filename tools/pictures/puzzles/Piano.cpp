// The keys of an old piano, some of which bear the colors of the lamps, and the light on keys that
// are held down.
#include <algorithm>

#include "../camera/Noise.h"
#include "Boards.h"
#include "Puzzles.h"
#include "kvoCustomCode/Puzzles/PianoKeys.h"

using namespace scenery;

namespace {

const Material ivory{.color = {0.42f, 0.375f, 0.27f}, .pattern = Pattern::paper, .shine = 0.55f};
const Material ebony{.color = {0.012f, 0.011f, 0.011f}, .pattern = Pattern::wood, .shine = 0.75f};
const Material walnut{.color = {0.085f, 0.040f, 0.018f}, .pattern = Pattern::wood, .shine = 0.6f};
const Material felt{.color = {0.055f, 0.006f, 0.008f}, .pattern = Pattern::cloth};
const Material gap{.color = {0.010f, 0.008f, 0.006f}};
const Material brass{
    .color = {0.25f, 0.155f, 0.048f}, .pattern = Pattern::metal, .shine = 0.6f, .isMetal = true};
const Material grime{.color = {0.05f, 0.03f, 0.015f}};

constexpr auto keyWidth = static_cast<float>(piano::keyWidth);
constexpr auto keyHeight = static_cast<float>(piano::keyHeight);
constexpr auto flatWidth = static_cast<float>(piano::flatWidth);
constexpr auto flatHeight = static_cast<float>(piano::flatHeight);

float keyCentre(size_t key) { return static_cast<float>(piano::keyCentre(key)); }

Outline longKey(size_t key) {
    // Reaches from 40 pixels above the picture down to keyHeight, so the rounded corners show at
    // the lower end and the top looks cut off straight.
    return box(keyCentre(key), keyHeight / 2 - 20, keyWidth, keyHeight + 40, 7);
}
Outline flatKey(const piano::Key& key) {
    return box(static_cast<float>(key.flat), flatHeight / 2 - 20, flatWidth, flatHeight + 40, 8);
}

// Glass in the color of its lamp, set into the key.
void inlay(std::vector<Plate>& plates, char note, float x, float y, float height, float scale = 1) {
    // A note that isn't in the list adds nothing, so callers can pass the notes of plain keys too.
    const auto found = std::ranges::find(piano::notes, note, &piano::Note::name);
    if (found == piano::notes.end()) return;
    auto light = [](int part) {
        // From a screen's color value to an amount of light: 255 becomes 0.52 and 0 becomes 0.02,
        // so even the darkest glass isn't quite black.
        return 0.02f + 0.5f * power(static_cast<float>(part) / 255, 2.2f);
    };
    const Material glass{.color = {light(found->red), light(found->green), light(found->blue)},
                         .shine = 0.9f};
    plates.push_back({circle(x, y, 19 * scale), height + 2, brass, 3});
    plates.push_back({circle(x, y, 14 * scale), height + 5, glass, 9 * scale});
}

Picture keyboard() {
    std::vector<Plate> plates{{box(640, 360, 1400, 800), -30, gap, 0}};
    for (size_t i = 0; i < piano::keys.size(); ++i) {
        // All long keys come before the grime and the short keys after it, so the grime stays on
        // the ivory.
        plates.push_back({longKey(i), 0, ivory, 6});
        inlay(plates, piano::keys[i].note, keyCentre(i), 560, 0);
    }
    // Where fingers have been for fifty years.
    const Outline worn = [](float x, float y) {
        // Grime is where this is negative. At a height of 430 the clouds have to exceed 0.50, and
        // 100 pixels above or below it already 0.67, so it gathers in a band across the keys.
        return 60 * (0.50f - clouds(x * 0.012f, y * 0.008f)) + 0.10f * std::abs(y - 430);
    };
    plates.push_back({worn, 0, grime, 0, 0, 0.35f});
    for (const piano::Key& key : piano::keys) {
        // `flat` is the middle of the short key that goes with this one, and 0 means that there is
        // none.
        if (key.flat == 0) continue;
        plates.push_back({flatKey(key), 34, ebony, 12});
        inlay(plates, key.flatNote, static_cast<float>(key.flat), 280, 34);
    }
    // Centred on the upper edge, so 9 pixels of it show. It is higher than the short keys, 44
    // against 34, and covers their ends.
    plates.push_back({box(640, 0, 1400, 18, 3), 44, felt, 4});
    plates.push_back({box(640, 690, 1400, 76, 6), 16, walnut, 10, 90});
    return relief(1280, 720, plates, {.strength = 1.05f, .falloff = 0.75f});
}

// The light on a key: white, for the game to color. The short keys next to it keep their own color.
Picture light(const Outline& key, float x, int width, int height) {
    Picture picture(width, height);
    for (int row = 0; row < height; ++row) {
        for (int column = 0; column < width; ++column) {
            // `x` is the middle of the key on the board, and the picture is centred on it; its
            // first row is the top of the board.
            const float px = x - static_cast<float>(width) / 2 + static_cast<float>(column) + 0.5f;
            const float py = static_cast<float>(row) + 0.5f;
            uint8_t* pixel = picture.at(column, row);
            pixel[0] = pixel[1] = pixel[2] = 255;
            // Nothing beyond the edge and full from 5 pixels inside it, so the light is soft
            // toward the sides of the key.
            pixel[3] = static_cast<uint8_t>(255 * smooth(0.6f, -5, key(px, py)));
        }
    }
    return picture;
}

Picture heldKey(size_t which) {
    Outline shape = longKey(which);
    for (const piano::Key& key : piano::keys) {
        // Cuts out all the short keys, not just the neighbours; those that don't reach this key
        // change nothing.
        if (key.flat != 0) shape = without(shape, flatKey(key));
    }
    return light(shape, keyCentre(which), piano::keyWidth, piano::keyHeight);
}

}  // namespace

Picture scenery::puzzles::pianoSongs() {
    constexpr int width = 1280, height = 720;
    // The strips are 112 high, so they stay apart with up to six songs, where a row is 120.
    constexpr float rows = ::pianoSongs.size(), noteWidth = 108, rowHeight = height / rows;
    std::vector<Plate> plates{{box(640, 360, 1400, 800), 0, walnut, 0, 90}};
    float y = rowHeight / 2;
    // The leading colons are needed, since this function has the same name as the list.
    for (std::string_view song : ::pianoSongs) {
        plates.push_back({box(640, y, 1230, 112, 14), 8, ebony, 5, 90});
        float x = 100;
        for (char note : song) {
            inlay(plates, note, x, y, 8, 2.3f);
            // Moves on even if inlay has added nothing, so an unknown note leaves a gap. Eleven
            // notes fit: the last is at 1180, and the strip ends at 1255.
            x += noteWidth;
        }
        y += rowHeight;
    }
    return relief(width, height, plates, {.strength = 1.1f});
}

void addPiano(Jobs& jobs) {
    auto add = [&](const std::string& name, std::function<Picture()> picture) {
        jobs.push_back(puzzlePicture("Piano/" + name, std::move(picture)));
    };
    add("bg.jpg", keyboard);
    add("key_flat.png", [] {
        // One picture serves for all short keys, as they have the same size. It is taken from the
        // first key, which therefore must have one.
        return light(flatKey(piano::keys[0]), static_cast<float>(piano::keys[0].flat),
                     piano::flatWidth, piano::flatHeight);
    });
    // One picture for all the keys without a note, in the shape of the second key. The loop below
    // skips those keys.
    add(piano::pictureOf(piano::none), [] { return heldKey(1); });
    for (size_t i = 0; i < piano::keys.size(); ++i) {
        if (piano::keys[i].note == piano::none) continue;
        add(piano::pictureOf(piano::keys[i].note), [i] { return heldKey(i); });
    }
}
