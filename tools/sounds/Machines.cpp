/*
 * Builds the sounds of buttons, elevators, computers, gears and electrical faults out of strikes,
 * tones and noise. Small helpers return finished waves, and a table pairs a name and a level with
 * a function that layers them; no sound is computed until that function is called. In these chains
 * add() takes a wave, the second at which it starts and its strength, while steps such as volume()
 * or fade() work on what has been gathered so far, so moving one changes which layers it touches.
 */
#include <algorithm>
#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

// The filter sits at four times the pitch: a 1000 Hz square keeps its third harmonic at 3000 Hz,
// while those from 5000 Hz up are weakened. The short fades keep the ends from clicking.
Wave beep(double hertz, double seconds, Shape shape = Shape::square) {
    return tone(seconds, hertz, shape).lowPass(hertz * 4).fade(0.003, 0.02);
}
Wave key(double hertz, unsigned seed) {
    return hit(Stuff::plastic, hertz, 0.8, seed)
        .add(hit(Stuff::plastic, hertz * 0.8, 0.6, seed + 1), 0.07, 0.4);
}
Wave button(double hertz, unsigned seed) {
    return hit(Stuff::plastic, hertz, 0.7, seed)
        .add(hit(Stuff::iron, hertz * 3, 0.8, seed), 0.012, 0.35);
}
// Arcs flicker at the rhythm of the mains.
Wave spark(double seconds, double perSecond, unsigned seed) {
    return scatter(seconds, perSecond, seed,
                   [](unsigned grain) {
                       Chance chance(grain);
                       const double length = chance(0.01, 0.09);
                       Wave arc = noise(length, grain).highPass(1500);
                       const Wave mains = tone(length, 100, Shape::saw);
                       // Squaring makes both halves of the saw count as gain, which therefore
                       // never sinks below 0.3: the noise flickers but doesn't fall silent within
                       // an arc. One index serves both waves because they are made with the same
                       // length.
                       for (size_t i = 0; i < arc.size(); ++i) arc[i] *= 0.3f + mains[i] * mains[i];
                       return arc.add(noise(0.01, grain).decay(0.001)).fade(0.0005, 0.005);
                   })
        .cut(seconds)
        .fade(0, 0.02)
        .peaksAt(1);
}
Wave hum(double seconds, double hertz, unsigned seed) {
    // For 50 Hz this gives a saw dulled above 1000 Hz, tones at 100 and 400 Hz, and faint noise
    // around 700 Hz. Setting the peak last gives callers the same peak to scale, whatever the
    // layers add up to.
    return tone(seconds, hertz, Shape::saw)
        .lowPass(hertz * 20)
        .volume(0.5)
        .add(tone(seconds, hertz * 2), 0, 0.3)
        .add(tone(seconds, hertz * 8), 0, 0.3)  // the part that a phone can play
        .add(noise(seconds, seed).bandPass(hertz * 14, 0.6), 0, 0.1)
        .peaksAt(1);
}
Wave motor(double seconds, const Course& hertz, unsigned seed) {
    // The upper tone follows the same course at 7.03 times the pitch, just off the saw's seventh
    // harmonic. At 100 Hz that is 703 against 700 Hz, which beats three times a second and
    // roughens the sound.
    return tone(seconds, hertz, Shape::saw)
        .lowPass(1200)
        .volume(0.5)
        .add(tone(seconds, [=](double t) { return 7.03 * hertz(t); }), 0, 0.12)
        .add(rumble(seconds, seed).bandPass(260, 0.4), 0, 1.5)
        .peaksAt(1);
}
// Starts, runs, and stops after `seconds`.
Wave elevator(double seconds, unsigned seed) {
    // Speed rises from 0 to 1 over the first 1.3 s and falls back over the last 1.3 s. A ride of
    // 7.1 s is at full speed from 1.3 to 5.8 s; at 0.65 s the speed is 0.5, which gives 47 Hz at a
    // volume of 0.65.
    auto speed = [=](double t) { return std::clamp(std::min(t, seconds - t) / 1.3, 0.0, 1.0); };
    // The motor's volume and fade come first, so the jolts, rattle and creak added afterwards keep
    // their own strength. Rattle and creak last half a second less than the ride, which must
    // therefore be longer than that.
    return motor(
               seconds, [=](double t) { return 30 + 34 * speed(t); }, seed)
        .volume([=](double t) { return 0.3 + 0.7 * speed(t); })
        .fade(0.05, 0.2)
        .add(hit(Stuff::sheet, 120, 0.5, seed), 0, 0.9)
        .add(scatter(
                 seconds - 0.5, 2.6, seed,
                 [](unsigned g) { return hit(Stuff::iron, Chance(g).between(220, 600), 0.5, g); }),
             0.4, 0.5)
        .add(creak(seconds - 0.5, 26, Stuff::sheet, 330, seed), 0.3, 0.2)
        .add(hit(Stuff::sheet, 105, 0.6, seed + 1), seconds - 0.1, 1.2)
        .room(1.2, 0.3);
}
// A drive's head looking for its track.
Wave seek(double seconds, unsigned seed) {
    return scatter(seconds, 9, seed, [](unsigned g) {
        Wave steps;
        // The pitch is drawn once for all five ticks, so that they hold together as one move of
        // the head. They are 16 ms apart, which puts the last at 64 ms.
        const double hertz = Chance(g)(420, 640);
        for (unsigned i = 0; i < 5; ++i) steps.add(hit(Stuff::plastic, hertz, 0.7, g), i * 0.016);
        return steps;
    });
}
Wave drive(double seconds, unsigned seed) {
    // The search is 0.15 s shorter than the hum, which leaves room for the ticks of a late move;
    // the cut takes off whatever still rings. `seconds` has to be more than 0.15.
    return hum(seconds, 95, seed).volume(0.12).add(seek(seconds - 0.15, seed)).cut(seconds);
}
Wave computer(double seconds, unsigned seed) {
    // The hum has a seed of its own, so `seed` changes only the noise. The boot sound and the
    // running loop both pass 1, which keeps their timbre alike.
    return hum(seconds, 95, 1).add(noise(seconds, seed).bandPass(700, 0.4), 0, 0.15);
}
Wave chime(double hertz) { return hit(Stuff::bell, hertz, 0.5, 3).cut(1.8).fade(0, 0.9); }
// The second beep is a fourth lower and starts at 0.2 s, 40 ms after the first has ended.
Wave error() { return beep(466, 0.16).add(beep(349, 0.32), 0.2); }

}  // namespace

Recipes machines() {
    using enum Stuff;
    return {
        // Buttons and locks.
        {"ButtonClick", 0.36, [] { return button(420, 1); }},
        {"lightSwitch", 0.36,
         [] { return hit(plastic, 800, 1, 1).add(hit(iron, 1900, 0.9, 2), 0.004, 0.6); }},
        {"LightCrank", 0.48,
         [] {
             // A ratchet, and the dynamo behind it.
             Wave all = motor(0.9, from(50, 150, 0.9), 2).volume(0.2).fade(0.05, 0.2);
             // Fifteen clicks 55 ms apart put the last at 0.77 s, within the motor's 0.9 s. Three
             // seeds in turn keep neighbouring clicks from being identical.
             for (unsigned tooth = 0; tooth < 15; ++tooth)
                 all.add(hit(iron, 900, 0.8, tooth % 3), 0.055 * tooth, 0.7);
             return all;
         }},
        {"ElevatorButtonDown", 0.36, [] { return button(360, 1); }},
        {"ElevatorButtonUp", 0.3, [] { return button(520, 2); }},
        {"ElevatorButtonUpDown", 0.36,
         [] { return button(360, 1).add(button(520, 2), 0.14, 0.7); }},
        {"SafeButtonBeep", 0.3,
         [] { return key(500, 3).volume(0.6).add(beep(1245, 0.09), 0.01, 0.4); }},
        {"ErrorGeneral", 0.42, error},
        {"ErrorGeneral_reverb", 0.42, [] { return error().room(1.6, 0.5); }},
        {"BeepEchoy", 0.36, [] { return beep(880, 0.12, Shape::sine).room(2, 0.6); }},
        {"BombPowerOn", 0.48,
         [] {
             return latch(1)
                 .add(tone(0.9, from(220, 1320, 0.9)).fade(0.1, 0.1), 0.2, 0.5)
                 .add(beep(1320, 0.1), 1.2, 0.5)
                 .add(beep(1320, 0.1), 1.4, 0.5);
         }},
        {"Zodiac_click", 0.42,
         [] {
             return hit(stone, 480, 0.9, 1)
                 .add(hit(iron, 820, 0.8, 2), 0.03, 0.8)
                 .add(thud(170, 3), 0.03, 0.4)
                 .room(0.9, 0.25);
         }},
        {"cipherRingMove.wav", 0.36,
         [] {
             return scrape(1.6, stone, 330, 1)
                 .volume(0.8)
                 .add(rumble(1.6, 2).lowPass(260).peaksAt(0.6))
                 .cut(1.5)
                 .seamless(0.3);
         }},
        {"cipherRingStop", 0.42,
         [] {
             return hit(stone, 260, 0.8, 3).add(hit(iron, 520, 0.6, 4), 0, 0.5).room(0.8, 0.25);
         }},
        {"cipherRingUnlock", 0.54,
         [] {
             return hit(iron, 360, 0.7, 1)
                 .add(hit(stone, 200, 0.7, 2), 0.06)
                 .add(thud(110, 3), 0.06, 0.8)
                 .add(chime(392), 0.12, 0.3)
                 .room(1.4, 0.3);
         }},
        {"cipherRingComplete", 0.54,
         [] {
             return scrape(0.8, stone, 260, 1)
                 .volume(0.5)
                 .add(thud(90, 2), 0.8)
                 .add(hit(stone, 160, 0.6, 4), 0.8)
                 .add(chime(294), 0.85, 0.5)
                 .add(chime(440), 1.05, 0.4)
                 .room(2, 0.35);
         }},

        // Elevators. A ride takes seven seconds.
        {"ElevatorOpen", 0.48,
         [] {
             return chime(880)
                 .add(motor(1.1, from(50, 80, 1.1), 2).fade(0.1, 0.3), 0.5, 0.25)
                 .add(scrape(1, sheet, 340, 3), 0.55, 0.35)
                 .add(hit(sheet, 160, 0.5, 4), 1.6, 0.6);
         }},
        {"Elevator_Moving", 0.5, [] { return elevator(7.1, 1); }},
        {"ElevatorMoving_toHangman", 1,
         [] {
             // It slows down with a screech, hangs, and the lights begin to die.
             return elevator(9.4, 2)
                 .add(creak(2.6, from(420, 60, 2.6), sheet, 640, 5), 7.1, 0.9)
                 .add(scrape(1.8, metal, 700, 6).volume(from(1, 0.2, 1.8)), 7.4, 0.5)
                 .add(creak(2.5, 14, sheet, 300, 7), 9.8, 0.5)
                 .add(spark(1.2, 9, 3), 10.6, 0.3)
                 .add(rumble(6, 6).lowPass(200).peaksAt(0.3).fade(1, 3), 8);
         }},

        {"ambience/ambulance", 0.4,
         [] {
             // Its siren, close by; the game itself makes it sound distant.
             const Wave cry = recording("Siren").faster(0.6).seamless(0.05);
             Wave all;
             // The last copy may start just before 23 s and run past it, so the total is a whole
             // number of cries: with a cry of 5 s, copies at 0 to 20 s make 25 s. The loop needs a
             // cry that isn't empty, or `at` would stand still.
             for (double at = 0; at < 23; at += cry.seconds()) all.add(cry, at);
             // Taken before motor and echo lengthen the wave. The motor is made a second longer,
             // which seamless(1) uses up, and wrapInto() lays the echo's tail over the start, so
             // that everything repeats at this length.
             const double length = all.seconds();
             return all.lowPass(3000)
                 .add(motor(
                          length + 1, [](double t) { return 27 + 0.7 * std::sin(t * 1.9); }, 3)
                          .seamless(1),
                      0, 0.3)
                 .room(1.5, 0.3)
                 .wrapInto(length);
         }},

        // Computers.
        {"Keyboard_Single", 0.24, [] { return key(640, 1); }},
        {"keyboardKeys1", 0.21, [] { return key(600, 2); }},
        {"keyboardKeys2", 0.21, [] { return key(660, 3); }},
        {"keyboardKeys3", 0.21, [] { return key(570, 4); }},
        {"keyboardKeys4", 0.21, [] { return key(700, 5); }},
        {"keyboardKeys5", 0.21, [] { return key(630, 6); }},
        {"keyboardKeys_spacebar", 0.24, [] { return key(330, 7); }},
        {"ComputerEnterKey", 0.3, [] { return key(380, 8); }},
        {"ComputerProcessingSingle", 0.18,
         [] { return beep(1900, 0.03).add(beep(2400, 0.02), 0.034, 0.7); }},
        {"ComputerScan_HighPitch_Short_Loop.wav", 0.18,
         [] {
             // The pitch steps every 20 ms through 1500, 2200, 2900 and 3600 Hz. The 0.24 s hold
             // twelve steps, three full rounds, so the loop comes back in on the right step;
             // another length should be a multiple of 0.08 s.
             return tone(
                        0.24,
                        [](double t) { return 1500 + 700 * std::floor(std::fmod(t * 50, 4)); },
                        Shape::triangle)
                 .fade(0.004, 0.01);
         }},
        {"FloppyInsert", 0.42,
         [] {
             return scrape(0.25, plastic, 600, 1)
                 .volume(0.5)
                 .add(hit(plastic, 330, 0.7, 2), 0.25)
                 .add(latch(3), 0.28, 0.4);
         }},
        {"FloppyAccessShort_Loop", 0.3, [] { return drive(2.4, 4).seamless(0.1); }},
        {"DisketteLoadFail", 0.42,
         [] {
             return drive(1.3, 5).add(scrape(0.5, iron, 700, 2), 1.2, 0.5).add(error(), 1.7, 0.5);
         }},
        {"SancPCBeep", 0.3, [] { return beep(1000, 0.18); }},
        {"SancPcBoot", 0.42,
         [] {
             // Its lines appear from 3.3 s on, then it counts its memory. The loop of the running
             // computer follows at once.
             return latch(1)
                 .add(motor(3, from(12, 95, 2.5), 2).fade(0.1, 1.2), 0.05, 0.5)
                 .add(computer(11, 1).volume(from(0, 0.3, 3)).fade(0, 0.02), 0.1)
                 .add(beep(1000, 0.2), 1, 0.4)
                 .add(seek(2.6, 3), 3.3, 0.7)
                 .add(seek(1, 4), 6.5, 0.4)
                 .add(beep(1000, 0.1), 8.4, 0.4)
                 .add(seek(1.6, 7), 8.9, 0.6);
         }},
        {"SancPcRunning_Loop.wav", 0.24,
         [] { return computer(7, 1).add(seek(0.5, 6), 3, 0.25).cut(7).seamless(0.5); }},
        {"SancPcShutdown", 0.36,
         [] { return latch(2).add(motor(1.9, from(95, 12, 1.9), 3).fade(0.02, 1.2), 0.05, 0.7); }},
        {"TerminalRunning_Loop.wav", 0.21,
         [] { return hum(6, 60, 2).add(tone(6, 2637), 0, 0.04).seamless(0.5); }},
        {"GogPowerOn", 0.42,
         [] {
             return latch(3).volume(0.6).add(
                 tone(0.8, from(180, 900, 0.8), Shape::triangle).fade(0.1, 0.3), 0.1, 0.6);
         }},
        {"GogPowerDown", 0.42,
         [] {
             return tone(0.8, from(900, 120, 0.8), Shape::triangle)
                 .volume(0.6)
                 .fade(0.02, 0.4)
                 .add(latch(4), 0.7, 0.6);
         }},

        // Electricity and gears.
        {"PowerOn", 0.9,
         [] {
             return hit(iron, 300, 0.8, 1)
                 .add(thud(120, 4), 0, 0.8)
                 .add(hum(2, 50, 2).fade(0.6, 0.9), 0.05, 0.5)
                 .add(spark(0.3, 20, 3), 0.02, 0.5);
         }},
        {"PowerSurge", 1,
         [] {
             // The light glows for 2.5 s at most.
             return hum(2.7, 100, 1)
                 .volume(from(0.2, 1, 2))
                 .drive(3)
                 .add(tone(2.7, from(400, 2400, 2.4)), 0, 0.12)
                 .add(spark(2.7, 12, 2).volume(from(0.2, 1, 2)), 0, 0.6)
                 .fade(0.05, 0.05);
         }},
        {"ElectricalFailure", 1,
         [] {
             // Rises for 2.5 s, until the lights go out.
             return hum(2.5, 60, 2)
                 .volume(from(0.2, 1, 2.4))
                 .drive(3)
                 .add(spark(2.5, 18, 1).volume(from(0.3, 1, 2.4)), 0, 0.9)
                 .add(tone(
                          2.5, [](double t) { return 200 * std::exp2(t); }, Shape::saw)
                          .lowPass(3000)
                          .volume(from(0, 0.3, 2.5)))
                 .fade(0.02, 0.01)
                 .add(hit(iron, 220, 1, 4), 2.5, 1.2)
                 .add(spark(0.25, 60, 5), 2.5, 1)
                 .add(motor(1.8, from(130, 10, 1.8), 3).fade(0.01, 1.2), 2.5, 0.8)
                 .room(1, 0.2);
         }},
        {"ElectricalSparksShort", 0.8,
         [] {
             // The sparks jump at 0.1, 0.215 and 0.321 s.
             return Wave(0.1)
                 .add(spark(0.1, 80, 4), 0.1)
                 .add(spark(0.09, 80, 5), 0.215)
                 .add(spark(0.3, 50, 6), 0.321, 0.8);
         }},
        {"SparkImpactShort", 0.9,
         [] { return spark(0.35, 60, 5).add(hit(iron, 420, 0.9, 2), 0, 0.9).room(0.5, 0.15); }},
        {"ElectricHumLoop.wav", 0.24, [] { return hum(4, 50, 5).seamless(0.4); }},
        {"LightFlicker", 0.36,
         [] {
             return spark(0.16, 60, 7).add(hit(glass, 2100, 0.9, 2).cut(0.2).fade(0, 0.1), 0, 0.2);
         }},
        {"GearLoop.wav", 0.3,
         [] {
             // The motor's 2.2 s lose 0.2 s to the seam, which leaves the 2 s that sixteen teeth
             // of 0.125 s take. Change one of these numbers and the others have to follow.
             Wave all = motor(2.2, 48, 3).volume(0.2).seamless(0.2);
             for (unsigned tooth = 0; tooth < 16; ++tooth) {
                 // Every fourth tooth is lower, which gives the turning a beat. A tooth is cut to
                 // 0.12 s so that the last, at 1.875 s, ends at 1.995 s, before the loop closes.
                 all.add(
                     hit(iron, tooth % 4 == 0 ? 560 : 640, 0.6, tooth % 4).cut(0.12).fade(0, 0.03),
                     tooth * 0.125, 0.6);
             }
             return all.cut(2);
         }},
        {"GearBadPlacement", 0.48,
         [] { return scrape(0.3, iron, 620, 1).volume(0.7).add(hit(iron, 330, 0.8, 2), 0.25); }},
        {"BookPuzzleTicking_reverb.wav", 0.36,
         [] {
             // Starting from 4 s of silence gives the loop its full length although the last tick,
             // at 3.5 s, is cut off at 3.95 s. Without that the ticking would stumble at each
             // repeat.
             Wave all(4);
             for (unsigned i = 0; i < 8; ++i)
                 all.add(hit(wood, i % 2 == 0 ? 900 : 740, 0.9, i % 2).room(0.35, 0.4).cut(0.45),
                         i * 0.5);
             return all.cut(4);
         }},
    };
}
