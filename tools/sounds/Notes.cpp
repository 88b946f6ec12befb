// The piano in the piano room: old, and a little out of tune.
#include "Sounds.h"
#include "Synth.h"

Recipes notes() {
    // Seven keys give fourteen recipes, each note once dry and once in a room.
    static const std::pair<const char*, double> keys[] = {
        {"c", 261.6}, {"d", 293.7}, {"e", 329.6},    {"f", 349.2},
        {"g", 392},   {"a", 440},   {"bFlat", 466.2}};
    Recipes all;
    for (const auto& [name, hertz] : keys) {
        // Copies the pitch into the lambda, which runs long after this loop has ended.
        all.push_back({std::string("piano_") + name, 0.8, [hertz] { return piano(hertz); }});
        all.push_back({std::string("piano_") + name + "_reverb", 0.8,
                       [hertz] { return piano(hertz).room(3, 0.5); }});
    }
    all.push_back({"piano_wrong", 0.9, [] {
                       // Two semitones, 110 with 116.5 and 155.6 with 164.8, lie a tritone apart,
                       // so all four strings beat against each other.
                       return piano(110).add(piano(116.5)).add(piano(155.6)).add(piano(164.8));
                   }});
    return all;
}
