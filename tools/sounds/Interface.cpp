// The sounds that answer the player's taps outside the rooms.
#include "Sounds.h"
#include "Synth.h"

namespace {

// Rustling made of many tiny bursts of noise, each in its own band between low and high. Trimming
// the start removes the wait before the first burst, so the sound answers the tap at once.
Wave paper(double seconds, double low, double high, unsigned seed) {
    return scatter(seconds, 90, seed,
                   [=](unsigned g) {
                       // The same number seeds the noise and its band, so the rustle is identical
                       // each time it is made.
                       return noise(0.03, g)
                           .bandPass(Chance(g).between(low, high), 1)
                           .fade(0.002, 0.02);
                   })
        .fade(0, 0.1)
        .peaksAt(1)
        .trimStart();
}
// Scratches are sparser and longer than the bursts in paper(). The peak isn't evened out here, so
// the level depends on how the strokes happen to overlap.
Wave pen(double seconds, unsigned seed) {
    return scatter(seconds, 14, seed,
                   [](unsigned g) {
                       return noise(0.07, g).bandPass(Chance(g)(2200, 3400), 3).fade(0.005, 0.04);
                   })
        .trimStart();
}

}  // namespace

// Only lists the recipes; each sound is made when its function is called. The seeds are fixed, so
// a rebuild gives the same sounds.
Recipes interfaceSounds() {
    using enum Stuff;
    return {
        {"tarnvel/sound.click", 0.24, [] { return hit(plastic, 700, 0.9, 1); }},
        {"tarnvel/sound.miss", 0.21, [] { return hit(wood, 190, 0.2, 2); }},
        {"tarnvel/sound.unmuted", 0.3, [] { return hit(bell, 660, 0.4, 3).cut(0.9).fade(0, 0.6); }},
        {"tarnvelflexibles/age.scroller.click", 0.18, [] { return hit(plastic, 1100, 0.9, 4); }},
        {"tarnvelflexibles/languageSelection.click", 0.24, [] { return hit(wood, 700, 0.8, 8); }},
        {"tarnvel/carousel.button", 0.24, [] { return hit(wood, 520, 0.8, 11); }},
        {"tarnvel/carousel.close", 0.24, [] { return hit(wood, 310, 0.6, 12); }},
        {"tarnvel/carousel.end", 0.45,
         [] {
             // Two bell notes a fifth apart. Each is cut before it is faded, so that the fade ends
             // exactly at its last sample, and the echo comes last to cover both.
             return hit(bell, 330, 0.5, 13)
                 .cut(2)
                 .fade(0, 1.4)
                 .add(hit(bell, 494, 0.5, 14).cut(2).fade(0, 1.4), 0.3, 0.8)
                 .room(1.6, 0.3);
         }},
        {"tarnvelflexibles/camera.click", 0.45,
         [] {
             // Two clicks of iron 0.085 s apart, with a short hiss between them, like a shutter
             // that opens and closes.
             return hit(iron, 1500, 0.9, 5)
                 .add(noise(0.05, 6).bandPass(3000, 1).fade(0.01, 0.03), 0.02, 0.5)
                 .add(hit(iron, 1100, 0.8, 7), 0.085, 0.8);
         }},
        {"tarnvelflexibles/notes.sound", 0.24, [] { return pen(0.45, 9); }},
        {"tarnvelflexibles/objective.completed", 0.45,
         [] {
             // A pen ticks something off, and two notes follow.
             return pen(0.25, 3)
                 .volume(0.5)
                 .add(hit(bell, 392, 0.5, 1).cut(1.6).fade(0, 1), 0.2, 0.7)
                 .add(hit(bell, 587, 0.5, 2).cut(1.6).fade(0, 1), 0.36, 0.7)
                 .room(1.4, 0.3);
         }},
        {"tarnvelflexibles/tarnvel.menu.open", 0.3, [] { return paper(0.35, 1500, 5000, 3); }},
        {"tarnvelflexibles/tarnvel.menu.close", 0.3,
         [] { return paper(0.25, 1200, 3800, 4).add(hit(wood, 190, 0.3, 1), 0.2, 0.5); }},
        {"kvoCustomCode/cheated", 0.6,
         [] {
             // The notes are about a semitone apart and overlap after 0.1 s, so they grate on each
             // other.
             return hit(bell, 277, 0.5, 1)
                 .cut(2)
                 .fade(0, 1)
                 .add(hit(bell, 294, 0.5, 2).cut(2).fade(0, 1), 0.1)
                 .room(2, 0.4);
         }},
        {"tarnvel/gfx_particles/electric/electric_arc", 0.45,
         [] {
             // The drive gives the 100 Hz tone strong overtones, and the high-pass then leaves
             // just those, as a thin buzz.
             return tone(0.7, 100, Shape::saw)
                 .drive(8)
                 .highPass(900)
                 .add(noise(0.7, 2).highPass(3000), 0, 0.4)
                 .volume([](double t) {
                     // The first factor flickers about 29 times a second, the second swells about
                     // 5 times a second. Both stay between 0 and 1, so the product never amplifies
                     // the wave.
                     return std::abs(std::sin(t * 90)) * (0.5 + 0.5 * std::sin(t * 31));
                 })
                 .fade(0.01, 0.05);
         }},
    };
}
