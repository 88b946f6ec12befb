// The piano in the piano room: old, and a little out of tune.
#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

Wave key(double hertz) {
    Wave all(3);
    Chance chance(static_cast<unsigned>(hertz));
    for (double off : {0.9985, 1.002}) {  // two strings
        for (int partial = 1; partial <= 9 && hertz * partial < 9000; ++partial) {
            const double at = hertz * off * partial * std::sqrt(1 + 0.0006 * partial * partial);
            const double life = 0.9 / std::sqrt(partial) * std::sqrt(262 / hertz);
            all.add(tone(3, at).decay(life), 0, chance(0.7, 1.2) / std::pow(partial, 1.3));
        }
    }
    return all.fade(0.003, 0.8).add(hit(Stuff::wood, 140, 0.2, 5), 0, 0.4);
}

}  // namespace

Recipes notes() {
    static const std::pair<const char*, double> keys[] = {
        {"c", 261.6}, {"d", 293.7}, {"e", 329.6},    {"f", 349.2},
        {"g", 392},   {"a", 440},   {"bFlat", 466.2}};
    Recipes all;
    for (const auto& [name, hertz] : keys) {
        all.push_back({std::string("piano_") + name, 0.8, [hertz] { return key(hertz); }});
        all.push_back({std::string("piano_") + name + "_reverb", 0.8,
                       [hertz] { return key(hertz).room(3, 0.5); }});
    }
    all.push_back({"piano_wrong", 0.9,
                   [] { return key(110).add(key(116.5)).add(key(155.6)).add(key(164.8)); }});
    return all;
}
