// What plays in the background. Everything is slow and low, and takes minutes to come round again:
// the parts of a piece go round in lengths that don't divide each other.
#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

double note(double steps) { return 55 * std::exp2(steps / 12); }  // from a low A

// A chord that breathes: each of its strings swells in a time of its own.
Wave drone(double seconds, const std::vector<double>& steps, double brightness, unsigned seed) {
    Chance chance(seed);
    Wave all(seconds);
    for (double step : steps) {
        for (double apart : {-0.06, 0.07}) {
            const double hertz = note(step + apart), period = chance(9, 23), phase = chance(0, 6.3);
            all.add(tone(seconds, hertz, Shape::saw).loud([=](double t) {
                return 0.5 + 0.5 * std::sin(6.283 * t / period + phase);
            }),
                    0, 0.3);
        }
    }
    return all.low([=](double t) { return brightness * (1 + 0.5 * std::sin(t * 0.11)); }, 0.9);
}

struct Piece {
    std::vector<double> chord;   // half-tones over a low A
    std::vector<double> melody;  // played now and then, from these notes
    Stuff instrument;
    double brightness;  // hertz
    double events;      // notes a minute
    double wind;        // how much air moves
};

Wave play(const Piece& piece, unsigned seed) {
    constexpr double length = 96, overlap = 8;
    Chance chance(seed);
    Wave all = drone(length + overlap, piece.chord, piece.brightness, seed);
    all.add(rumble(length + overlap, seed)
                .band([](double t) { return 220 + 120 * std::sin(t * 0.21); }, 0.7),
            0, piece.wind);
    Wave events(length);
    for (double at = 2; at < length - 8; at += chance(0.4, 1.7) * 60 / piece.events) {
        const double step = piece.melody[static_cast<size_t>(
            chance(0, static_cast<double>(piece.melody.size()) - 0.01))];
        Wave sound = hit(piece.instrument, note(step), chance(0.2, 0.5),
                         static_cast<unsigned>(at * 10) + seed);
        events.add(sound.cut(std::min(4.0, sound.seconds())).fade(0.01, 0.4), at, chance(0.4, 1));
        // Sometimes it answers itself, a half-tone off.
        if (chance() < 0.3)
            events.add(hit(piece.instrument, note(step + 1), 0.3, seed), at + 0.9, 0.4);
    }
    all.add(events.room(4, 0.6), 0, 0.8);
    return all.cut(length + overlap).seamless(overlap);
}

Recipe piece(const char* name, double level, const Piece& piece, unsigned seed) {
    return {std::string("gameaudio/music/") + name, level, [=] { return play(piece, seed); }};
}

Wave drops(double seconds, double perSecond, unsigned seed) {
    return scatter(seconds, perSecond, seed, [](unsigned g) {
        const double hertz = Chance(g)(700, 1900);
        return tone(0.06, from(hertz, hertz * 1.5, 0.05)).fade(0.002, 0.05).room(1.6, 0.5);
    });
}
Wave rain(double seconds, double density, unsigned seed) {
    return noise(seconds, seed)
        .high(900)
        .low(6500)
        .loud(0.25)
        .add(scatter(seconds, density, seed, [](unsigned g) {
            return noise(0.012, g).band(Chance(g)(1500, 5000), 2).fade(0.001, 0.01);
        }));
}
Wave wind(double seconds, unsigned seed) {
    return noise(seconds, seed)
        .band([](double t) { return 420 + 180 * std::sin(t * 0.7) + 90 * std::sin(t * 1.9); }, 4)
        .loud([](double t) { return 0.6 + 0.4 * std::sin(t * 0.5); });
}

}  // namespace

Recipes music() {
    using enum Stuff;
    return {
        piece("morgue", 0.55, {{0, 7, 13}, {24, 25, 31, 36}, metal, 260, 5, 1.2}, 1),
        piece("dormitories", 0.55, {{-2, 5, 10}, {22, 25, 29, 34}, glass, 320, 7, 1}, 2),
        piece("sanctuary", 0.5, {{-5, 2, 7, 14}, {19, 26, 31, 33}, wood, 420, 6, 0.6}, 3),
        piece("dining", 0.55, {{1, 8, 16}, {25, 28, 32, 37}, china, 380, 9, 0.5}, 4),
        piece("hallway", 0.55, {{-4, 3, 9}, {20, 27, 32}, stone, 300, 10, 1.4}, 5),
        piece("nursery", 0.5, {{3, 10, 15}, {39, 42, 46, 51, 45}, bell, 520, 16, 0.4}, 6),
        piece("operating", 0.55, {{-3, 4, 10}, {21, 22, 33, 34}, metal, 340, 8, 0.8}, 7),
        piece("piano", 0.5, {{-1, 6, 11}, {23, 26, 30, 35, 38}, bell, 360, 9, 0.5}, 8),
        piece("atrium", 0.5, {{0, 7, 12, 16}, {36, 40, 43, 48}, glass, 640, 8, 0.7}, 9),
        piece("darkAtrium", 0.55, {{-6, 0, 6}, {18, 24, 30}, sheet, 280, 6, 1.6}, 10),
        piece("carousel", 0.5, {{2, 9, 14}, {38, 42, 45, 50, 44}, bell, 560, 18, 0.5}, 11),
        piece("bomb", 0.6, {{-7, -6, 5}, {17, 18, 29}, sheet, 240, 9, 1.8}, 12),
        piece("hangman", 0.6, {{-8, -2, 4}, {16, 22, 28}, wood, 260, 7, 1.3}, 13),
        piece("menu", 0.5, {{-5, 2, 10}, {31, 34, 38, 43}, bell, 420, 8, 0.8}, 14),
        piece("credits", 0.55, {{-5, 2, 7, 11}, {31, 35, 38, 43, 47}, bell, 640, 14, 0.4}, 15),

        {"gameaudio/ambience/drips", 0.4,
         [] { return drops(47, 0.7, 1).add(rumble(47, 2).low(120), 0, 1.2).cut(47).seamless(3); }},
        {"gameaudio/ambience/fire", 0.5,
         [] {
             return rumble(31, 3)
                 .band(170, 0.5)
                 .loud(1.5)
                 .add(scatter(
                     31, 16, 4,
                     [](unsigned g) {
                         return noise(0.012, g).high(Chance(g)(900, 3500)).fade(0.0005, 0.01);
                     }))
                 .cut(31)
                 .seamless(2);
         }},
        {"gameaudio/ambience/wind", 0.4, [] { return wind(53, 5).seamless(4); }},
        {"gameaudio/ambience/sobbing", 0.5,
         [] {
             return scatter(37, 0.5, 6,
                            [](unsigned g) {
                                const double hertz = Chance(g)(270, 340);
                                return throat(0.9, from(hertz * 1.15, hertz * 0.8, 0.9), 0.15, 0.4,
                                              g);
                            })
                 .room(2.2, 0.5)
                 .cut(37)
                 .seamless(2);
         }},
        {"tarnvel/gfx_particles/rain/rain", 0.4,
         [] { return rain(12, 180, 1).cut(12).seamless(1); }},
        {"tarnvel/gfx_particles/snow/windsnow", 0.4, [] { return wind(20, 7).seamless(2); }},
        {"tarnvel/gfx_particles/electric/electric_arc", 0.6,
         [] {
             return tone(0.7, 100, Shape::saw).drive(8).high(900).loud([](double t) {
                 return std::abs(std::sin(t * 90)) * std::exp(-3 * t);
             });
         }},

        // The interface.
        {"tarnvel/sound.click", 0.4, [] { return hit(plastic, 700, 0.7, 1); }},
        {"tarnvel/sound.miss", 0.35, [] { return hit(wood, 150, 0.1, 2); }},
        {"tarnvel/sound.unmuted", 0.5, [] { return hit(bell, 660, 0.4, 3).cut(0.9).fade(0, 0.5); }},
        {"tarnvelflexibles/age.scroller.click", 0.3, [] { return hit(plastic, 1100, 0.8, 4); }},
        {"tarnvelflexibles/camera.click", 0.6,
         [] {
             return hit(plastic, 900, 0.9, 5)
                 .add(noise(0.05, 6).band(3000, 1).fade(0.01, 0.03), 0.02)
                 .add(hit(plastic, 700, 0.8, 7), 0.09);
         }},
        {"tarnvelflexibles/languageSelection.click", 0.4, [] { return hit(wood, 700, 0.7, 8); }},
        {"tarnvelflexibles/notes.sound", 0.4,
         [] {
             return scatter(0.3, 60, 9, [](unsigned g) {
                 return noise(0.05, g).band(Chance(g)(2200, 3800), 5).fade(0.01, 0.03);
             });
         }},
        {"tarnvelflexibles/objective.completed", 0.6,
         [] {
             return hit(bell, 392, 0.4, 1)
                 .cut(1.6)
                 .fade(0, 0.9)
                 .add(hit(bell, 587, 0.4, 2).cut(1.6).fade(0, 0.9), 0.16)
                 .room(1.4, 0.35);
         }},
        {"tarnvelflexibles/tarnvel.menu.open", 0.5,
         [] {
             return scatter(0.35, 90, 3, [](unsigned g) {
                 return noise(0.03, g).band(Chance(g)(1500, 5000), 1).fade(0.002, 0.02);
             });
         }},
        {"tarnvelflexibles/tarnvel.menu.close", 0.5,
         [] {
             return scatter(
                        0.25, 90, 4,
                        [](unsigned g) {
                            return noise(0.03, g).band(Chance(g)(1200, 3800), 1).fade(0.002, 0.02);
                        })
                 .add(hit(wood, 160, 0.2, 1), 0.2, 0.5);
         }},
        {"kvoCustomCode/cheated", 0.8,
         [] {
             return hit(bell, 277, 0.4, 1)
                 .cut(2)
                 .fade(0, 1)
                 .add(hit(bell, 294, 0.4, 2).cut(2).fade(0, 1), 0.1)
                 .room(2, 0.5);
         }},
    };
}
