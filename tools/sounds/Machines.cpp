#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

Wave beep(double hertz, double seconds, Shape shape = Shape::square) {
    return tone(seconds, hertz, shape).low(hertz * 4).fade(0.003, 0.02);
}
Wave key(double hertz, unsigned seed) {
    return hit(Stuff::plastic, hertz, 0.7, seed)
        .add(hit(Stuff::plastic, hertz * 0.8, 0.4, seed + 1), 0.07, 0.5);
}
Wave spark(double seconds, double density, unsigned seed) {
    return scatter(seconds, density, seed, [](unsigned grain) {
        Chance chance(grain);
        Wave buzz = tone(chance(0.01, 0.06), chance(80, 140), Shape::saw);
        return buzz.drive(6)
            .high(1200)
            .add(noise(0.02, grain).high(3500).decay(0.004))
            .fade(0.0005, 0.01);
    });
}
Wave hum(double seconds, double hertz, unsigned seed) {
    return tone(seconds, hertz, Shape::saw)
        .low(hertz * 5)
        .loud(0.5)
        .add(tone(seconds, hertz * 2.01), 0, 0.5)
        .add(noise(seconds, seed).band(hertz * 9, 0.8), 0, 0.12);
}
Wave motor(double seconds, const Course& hertz, unsigned seed) {
    return tone(seconds, hertz, Shape::saw)
        .low(700)
        .loud(0.6)
        .add(rumble(seconds, seed).low(260), 0, 2);
}
Wave elevator(double seconds, unsigned seed) {
    // Sets off, runs, brakes.
    auto speed = [=](double t) { return std::min({1.0, t / 1.5, (seconds - t) / 1.5 + 0.1}); };
    Wave run = motor(
        seconds, [=](double t) { return 28 + 30 * speed(t); }, seed);
    run.loud([=](double t) { return 0.3 + 0.7 * speed(t); });
    return hit(Stuff::sheet, 100, 0.3, seed)
        .loud(1.4)
        .add(run, 0.1)
        .add(scatter(seconds, 2.2, seed,
                     [](unsigned g) { return hit(Stuff::metal, Chance(g)(180, 420), 0.3, g); }),
             0.5, 0.35)
        .add(creak(seconds, 18, Stuff::sheet, 160, seed), 0.2, 0.4)
        .add(hit(Stuff::sheet, 90, 0.4, seed + 1), seconds, 1.6)
        .room(1.2, 0.3);
}
Wave drive(double seconds, unsigned seed) {
    return scatter(seconds, 13, seed,
                   [](unsigned g) {
                       Wave steps;
                       for (int i = 0; i < 4; ++i)
                           steps.add(hit(Stuff::plastic, Chance(g)(380, 620), 0.5, g), i * 0.018,
                                     0.7);
                       return steps;
                   })
        .add(hum(seconds, 95, seed), 0, 0.15);
}
Wave chime(double hertz) { return hit(Stuff::bell, hertz, 0.5, 3).cut(1.8).fade(0, 0.8); }
Wave error() { return beep(196, 0.16).add(beep(147, 0.32), 0.2); }

}  // namespace

Recipes machines() {
    using enum Stuff;
    return {
        // Buttons and locks.
        {"ButtonClick", 0.6, [] { return key(420, 1); }},
        {"lightSwitch", 0.6,
         [] { return hit(plastic, 900, 0.9, 1).add(hit(metal, 1700, 0.7, 2), 0.004, 0.4); }},
        {"LightCrank", 0.8,
         [] {
             return scatter(0.9, 26, 1,
                            [](unsigned g) {
                                return hit(metal, 800 + Chance(g)(0, 90), 0.7, g).cut(0.06);
                            })
                 .add(motor(0.9, from(40, 130, 0.9), 2), 0, 0.4);
         }},
        {"ElevatorButtonDown", 0.6, [] { return hit(plastic, 360, 0.6, 1); }},
        {"ElevatorButtonUp", 0.5, [] { return hit(plastic, 520, 0.6, 2); }},
        {"ElevatorButtonUpDown", 0.6,
         [] { return hit(plastic, 360, 0.6, 1).add(hit(plastic, 520, 0.6, 2), 0.14, 0.8); }},
        {"SafeButtonBeep", 0.5, [] { return key(500, 3).add(beep(1245, 0.09), 0.01, 0.5); }},
        {"ErrorGeneral", 0.7, error},
        {"ErrorGeneral_reverb", 0.7, [] { return error().room(1.6, 0.5); }},
        {"BeepEchoy", 0.6, [] { return beep(880, 0.12, Shape::sine).room(2, 0.6); }},
        {"BombPowerOn", 0.8,
         [] {
             return latch(1)
                 .add(tone(0.9, from(220, 1320, 0.9)).fade(0.1, 0.1), 0.2, 0.5)
                 .add(beep(1320, 0.1), 1.2)
                 .add(beep(1320, 0.1), 1.4);
         }},
        {"Zodiac_click", 0.7,
         [] {
             return hit(stone, 420, 0.8, 1).add(hit(metal, 980, 0.6, 2), 0.03, 0.8).room(0.8, 0.25);
         }},
        {"cipherRingMove.wav", 0.6,
         [] {
             return scrape(1.6, stone, 310, 1).add(rumble(1.6, 2).low(200), 0, 1.5).seamless(0.4);
         }},
        {"cipherRingStop", 0.7,
         [] {
             return hit(stone, 230, 0.7, 3).add(hit(metal, 520, 0.4, 4), 0, 0.5).room(0.7, 0.25);
         }},
        {"cipherRingUnlock", 0.9,
         [] {
             return hit(metal, 330, 0.5, 1)
                 .add(hit(stone, 170, 0.6, 2), 0.05, 1.4)
                 .add(chime(392), 0.1, 0.4)
                 .room(1.4, 0.35);
         }},
        {"cipherRingComplete", 0.9,
         [] {
             return scrape(0.8, stone, 240, 1)
                 .add(hit(stone, 120, 0.6, 2), 0.8, 2)
                 .add(chime(294), 0.85)
                 .add(chime(440), 1.05, 0.7)
                 .room(2, 0.4);
         }},

        // Elevators.
        {"ElevatorOpen", 0.8,
         [] {
             return chime(880)
                 .add(motor(1.1, from(40, 70, 1.1), 2).fade(0.1, 0.3), 0.45, 0.6)
                 .add(scrape(1, sheet, 240, 3), 0.5, 0.4)
                 .add(hit(sheet, 130, 0.3, 4), 1.55);
         }},
        {"Elevator_Moving", 0.9, [] { return elevator(9, 1); }},
        {"ElevatorMoving_toHangman", 1,
         [] {
             // It runs, and then it halts.
             return elevator(4.2, 2)
                 .add(creak(1.4, from(60, 12, 1.4), sheet, 140, 5), 4.1, 1.6)
                 .add(spark(1.5, 12, 3), 4.6, 0.5)
                 .add(rumble(8, 6).low(80).fade(2, 4), 4);
         }},

        // Computers.
        {"Keyboard_Single", 0.4, [] { return key(640, 1); }},
        {"keyboardKeys1", 0.35, [] { return key(600, 2); }},
        {"keyboardKeys2", 0.35, [] { return key(660, 3); }},
        {"keyboardKeys3", 0.35, [] { return key(570, 4); }},
        {"keyboardKeys4", 0.35, [] { return key(700, 5); }},
        {"keyboardKeys5", 0.35, [] { return key(630, 6); }},
        {"keyboardKeys_spacebar", 0.4, [] { return key(330, 7); }},
        {"ComputerEnterKey", 0.5, [] { return key(380, 8); }},
        {"ComputerProcessingSingle", 0.3,
         [] { return beep(1900, 0.018).add(beep(2400, 0.012), 0.022, 0.7); }},
        {"ComputerScan_HighPitch_Short_Loop.wav", 0.3,
         [] {
             return tone(
                        0.24,
                        [](double t) { return 1500 + 700 * std::floor(std::fmod(t * 50, 4)); },
                        Shape::triangle)
                 .fade(0.004, 0.01);
         }},
        {"FloppyInsert", 0.7,
         [] {
             return scrape(0.25, plastic, 500, 1)
                 .add(hit(plastic, 300, 0.6, 2), 0.25, 1.5)
                 .add(hit(metal, 900, 0.5, 3), 0.27, 0.4);
         }},
        {"FloppyAccessShort_Loop", 0.5, [] { return drive(2.4, 4).seamless(0.2); }},
        {"DisketteLoadFail", 0.7,
         [] {
             return drive(1.3, 5).add(scrape(0.5, metal, 700, 2), 1.2, 0.6).add(error(), 1.7, 0.8);
         }},
        {"SancPCBeep", 0.5, [] { return beep(1000, 0.18); }},
        {"SancPcBoot", 0.7,
         [] {
             return latch(1)
                 .add(motor(11, from(20, 95, 3), 2).fade(0.6, 1), 0.1, 0.5)
                 .add(beep(1000, 0.2), 1.3, 0.5)
                 .add(drive(2.5, 3), 3, 0.7)
                 .add(drive(1.5, 4), 7.5, 0.6);
         }},
        {"SancPcRunning_Loop.wav", 0.4,
         [] { return hum(6, 95, 1).add(drive(6, 6), 0, 0.12).seamless(0.5); }},
        {"SancPcShutdown", 0.6,
         [] { return latch(2).add(motor(1.8, from(95, 15, 1.8), 3).fade(0.02, 1.2), 0.05, 0.8); }},
        {"TerminalRunning_Loop.wav", 0.35,
         [] { return hum(6, 60, 2).add(tone(6, 2637).loud(0.04)).seamless(0.5); }},
        {"GogPowerOn", 0.7,
         [] {
             return latch(3).add(tone(0.8, from(180, 900, 0.8), Shape::triangle).fade(0.1, 0.3),
                                 0.1, 0.7);
         }},
        {"GogPowerDown", 0.7,
         [] {
             return tone(0.8, from(900, 120, 0.8), Shape::triangle)
                 .fade(0.02, 0.4)
                 .add(latch(4), 0.7);
         }},

        // Electricity and gears.
        {"PowerOn", 0.9,
         [] {
             return hit(metal, 260, 0.5, 1)
                 .loud(1.5)
                 .add(hum(1.8, 50, 2).fade(0.5, 0.8), 0.05, 0.8)
                 .add(spark(0.3, 25, 3), 0, 0.6);
         }},
        {"PowerSurge", 1,
         [] {
             return hum(2, 90, 1)
                 .loud(from(0.1, 1.4, 1.8))
                 .add(spark(2, 16, 2), 0, 0.7)
                 .fade(0.05, 0.15);
         }},
        {"ElectricalFailure", 1,
         [] {
             return spark(1.8, 26, 1)
                 .add(hum(2.5, 55, 2).loud(from(1, 0, 2.5)), 0, 0.8)
                 .add(motor(1.6, from(120, 10, 1.6), 3).fade(0.02, 0.8), 0.8);
         }},
        {"ElectricalSparksShort", 0.8, [] { return spark(0.6, 34, 4); }},
        {"SparkImpactShort", 0.9, [] { return spark(0.35, 45, 5).add(hit(metal, 500, 0.8, 2)); }},
        {"ElectricHumLoop.wav", 0.4, [] { return hum(4, 50, 5).seamless(0.4); }},
        {"LightFlicker", 0.6,
         [] { return spark(0.18, 40, 7).add(hit(glass, 1900, 0.5, 2), 0, 0.3); }},
        {"GearLoop.wav", 0.5,
         [] {
             Wave all(2);
             for (int tooth = 0; tooth < 16; ++tooth)
                 all.add(
                     hit(metal, tooth % 4 == 0 ? 620 : 700, 0.4, static_cast<unsigned>(tooth % 4))
                         .cut(0.11)
                         .fade(0, 0.03),
                     tooth * 0.125, 0.8);
             return all.cut(2).add(motor(2, 48, 3).fade(0.01, 0.01), 0, 0.2);
         }},
        {"GearBadPlacement", 0.8,
         [] { return scrape(0.3, metal, 540, 1).add(hit(metal, 330, 0.8, 2), 0.25, 1.4); }},
        {"BookPuzzleTicking_reverb.wav", 0.6,
         [] {
             Wave all(4);
             for (int i = 0; i < 8; ++i)
                 all.add(hit(wood, i % 2 == 0 ? 900 : 760, 0.8, static_cast<unsigned>(i % 2))
                             .room(0.35, 0.4)
                             .cut(0.45),
                         i * 0.5);
             return all.cut(4);
         }},
    };
}
