// What items sound like when they are taken.
#include <cctype>

#include "Sounds.h"
#include "Synth.h"
#include "main/core/Items.h"

namespace {

// The sound depends on what the item is made of, which a word in its key tells.
Wave itemSound(const std::string& key) {
    // The rows are searched from the top and the first word found anywhere in the key wins, so
    // their order matters: "candle" also contains "can", and sounds of wood only because that row
    // stands before sheet.
    struct Kind {
        Stuff stuff;
        double hertz;
        std::vector<const char*> words;
    };
    static const Kind kinds[] = {
        {Stuff::glass, 1700, {"glass", "shard", "pitcher"}},
        {Stuff::china, 1100, {"plate", "mug", "figure"}},
        {Stuff::plastic, 700, {"disk", "camera", "pen", "battery", "clock", "suitcase", "gog"}},
        {Stuff::wood, 420, {"plank", "picture", "pic", "wood", "candle", "plunger"}},
        {Stuff::stone, 420, {"cinder", "gem", "emblem", "zodiac"}},
        {Stuff::sheet, 520, {"can"}},
        {Stuff::iron, 480, {"crowbar", "axe", "hammer", "handle"}},
        {Stuff::metal, 1300, {"key", "knife", "fork", "spoon", "zippo"}},
    };
    std::string name = key;
    for (char& letter : name) letter = static_cast<char>(std::tolower(letter));
    unsigned seed = 7;
    // Mixes the letters of the key, as written, into a seed, so that an item sounds the same on
    // every run while others of its kind vary. The key "a" gives 7 * 31 + 97 = 314; long keys wrap
    // around, which does no harm here.
    for (char letter : key) seed = seed * 31 + static_cast<unsigned char>(letter);
    // A hand closes around it.
    const Wave grasp = noise(0.2, seed).bandPass(1800, 0.5).fade(0.01, 0.14).peaksAt(0.25);
    for (const Kind& kind : kinds) {
        for (const char* word : kind.words) {
            if (name.find(word) == std::string::npos) continue;
            // Spreads the items of one kind around its pitch: glass lands between 1360 and 2125
            // Hz.
            const double hertz = kind.hertz * Chance(seed)(0.8, 1.25);
            return Wave(grasp)
                .add(hit(kind.stuff, hertz, 0.8, seed), 0.04)
                .add(hit(kind.stuff, hertz * 1.07, 0.7, seed + 1), 0.14, 0.4)
                .cut(0.9)
                .fade(0, 0.5)
                .room(0.5, 0.15);
        }
    }
    // Everything else sounds like paper and cloth.
    return scatter(0.35, 90, seed,
                   [](unsigned grain) {
                       return noise(0.02, grain)
                           .bandPass(Chance(grain)(1200, 5000), 1.5)
                           .fade(0.001, 0.015);
                   })
        .peaksAt(1)
        .add(grasp)
        .fade(0.01, 0.1);
}

}  // namespace

Recipes itemSounds() {
    Recipes recipes;
    for (const Item& item : Items()) {
        if (item.makesSound.empty()) continue;
        // Drops the last four characters, the length of an ending such as .wav. The key is copied
        // into the recipe, because that runs after this loop has moved on.
        recipes.push_back({item.makesSound.substr(0, item.makesSound.size() - 4), 0.35,
                           [key = std::string(item.key)] { return itemSound(key); }});
    }
    return recipes;
}
