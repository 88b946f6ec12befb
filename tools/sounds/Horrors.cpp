#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

// A blow that shakes the room, with a tail that goes down.
Wave impact(double hertz, double tail, unsigned seed) {
    Wave deep = tone(tail, [=](double t) { return hertz * (0.55 + 0.9 * std::exp(-12 * t)); });
    return deep.fade(0.002, tail * 0.8)
        .drive(3)
        .add(noise(0.25, seed).low(1800).decay(0.05), 0, 0.9)
        .add(hit(Stuff::sheet, hertz * 2.2, 0.5, seed), 0, 0.8)
        .room(tail, 0.45);
}
// Strings that can't agree on a note.
Wave cluster(double seconds, double hertz, double spread, unsigned seed) {
    Chance chance(seed);
    Wave all(seconds);
    for (int string = 0; string < 9; ++string) {
        const double at = hertz * std::exp2(chance(-spread, spread) / 12),
                     drift = chance(-0.06, 0.06);
        const double speed = chance(4, 7), phase = chance(0, 6);
        all.add(tone(
                    seconds,
                    [=](double t) {
                        return at * (1 + drift * t / seconds +
                                     0.006 * std::sin(speed * 6.28 * t + phase));
                    },
                    Shape::saw),
                0, 0.2);
    }
    return all.low(hertz * 7).high(hertz * 0.7);
}
Wave swell(double seconds, double hertz, unsigned seed) {
    return cluster(seconds, hertz, 1.5, seed)
        .loud([=](double t) { return std::pow(t / seconds, 2.5); })
        .fade(0.05, 0.02);
}
Wave stab(double hertz, unsigned seed) {
    return cluster(1.1, hertz, 2.5, seed)
        .fade(0.004, 0.9)
        .add(impact(60, 1.8, seed))
        .room(1.8, 0.35);
}
Wave whoosh(double seconds, unsigned seed) {
    return noise(seconds, seed)
        .band([=](double t) { return 200 + 2500 * std::pow(t / seconds, 2); }, 1)
        .loud([=](double t) { return std::pow(t / seconds, 2); })
        .fade(0.02, 0.03);
}
Wave scream(double seconds, double hertz, unsigned seed) {
    return throat(
               seconds,
               [=](double t) { return hertz * (0.75 + 0.45 * std::sin(2.8 * t / seconds + 0.25)); },
               1, 0.35, seed)
        .drive(2);
}
Wave wail(double seconds, unsigned seed) {
    Chance chance(seed);
    Wave all(seconds);
    for (int voice = 0; voice < 4; ++voice) {
        const double hertz = chance(170, 330), length = seconds * chance(0.5, 0.8),
                     bend = chance(0.6, 1.3);
        all.add(throat(
                    length,
                    [=](double t) { return hertz * (1 + 0.3 * std::sin(bend * 3 * t / length)); },
                    0.35, 0.2, seed + static_cast<unsigned>(voice))
                    .fade(length * 0.3, length * 0.5),
                chance(0, seconds - length), 0.6);
    }
    return all.room(2.6, 0.6).low(2600).cut(seconds).fade(0.2, 0.8);
}
Wave laugh(double hertz, unsigned seed) {
    Wave all;
    for (int i = 0; i < 6; ++i) {
        const double pitch = hertz * (1.15 - 0.05 * i);
        all.add(throat(0.13, from(pitch * 1.1, pitch * 0.85, 0.13), 0.7, 0.15,
                       seed + static_cast<unsigned>(i)),
                i * 0.17, 1 - 0.1 * i);
    }
    return all.room(1.6, 0.45);
}
Wave cry(double hertz, double seconds, unsigned seed) {
    Wave all(seconds);
    for (double at = 0; at + 0.9 < seconds; at += 1.1) {
        all.add(throat(
                    0.8, [=](double t) { return hertz * (0.9 + 0.3 * std::sin(3.6 * t)); }, 0.9,
                    0.3, seed++),
                at);
    }
    return all;
}
Wave heartbeat(double seconds, double perMinute) {
    Wave all(seconds);
    for (double at = 0; at + 0.5 < seconds; at += 60 / perMinute) {
        for (double beat : {0.0, 0.22})
            all.add(tone(0.18, from(75, 42, 0.15)).fade(0.004, 0.14), at + beat,
                    beat > 0 ? 0.7 : 1);
    }
    return all;
}
Wave explosion(double seconds, unsigned seed) {
    return noise(seconds, seed)
        .low(from(5000, 130, seconds * 0.6))
        .fade(0.002, seconds * 0.9)
        .drive(4)
        .add(impact(38, seconds * 0.7, seed), 0, 1.5)
        .add(scatter(seconds, 16, seed,
                     [](unsigned g) { return hit(Stuff::stone, Chance(g)(90, 600), 0.8, g); }),
             0.4, 0.4);
}
Wave glitch(unsigned seed) {
    Chance chance(seed);
    Wave all(0.1);
    double at = 0;
    while (at < 1.6) {
        const double length = chance(0.02, 0.14);
        Wave piece =
            chance() < 0.5
                ? tone(length, chance(40, 160), Shape::square)
                : noise(length, seed + static_cast<unsigned>(at * 100)).low(chance(300, 4000));
        all.add(piece.fade(0.001, 0.002), at, chance(0.2, 1));
        at += length + (chance() < 0.4 ? chance(0, 0.08) : 0);
    }
    return all.add(rumble(1.7, seed).low(140), 0, 2).fade(0.01, 0.2);
}
Wave steps(int count, double pace) {
    Wave all;
    for (int i = 0; i < count; ++i)
        all.add(hit(Stuff::wood, i % 2 == 0 ? 95 : 104, 0.25, static_cast<unsigned>(i)), i * pace);
    return all;
}
Wave gunshot() {
    return noise(0.9, 1)
        .low(from(9000, 400, 0.3))
        .decay(0.06)
        .drive(5)
        .add(impact(70, 1.4, 2))
        .room(2.2, 0.4);
}
Wave fall(bool ofBlood) {
    Wave all = whoosh(1.6, 1).add(scream(1.2, 520, 2), 0.2, 0.5).add(impact(52, 1.6, 3), 1.6, 1.6);
    if (ofBlood)
        all.add(scatter(1, 100, 4,
                        [](unsigned g) {
                            const double low = Chance(g)(200, 900);
                            return tone(0.05, from(low, low * 1.5, 0.05)).fade(0.004, 0.03);
                        }),
                1.6);
    return all.add(heartbeat(2.5, 80), 2.6, 0.8).room(1.5, 0.3);
}

// A voice that is several, one of them too deep, with its echo before it.
Wave whispered(const std::string& line) {
    Wave voice = say(line, 25, 115);
    Wave deep = voice, high = voice, before = voice;
    deep.faster(0.72);
    high.faster(1.06);
    before.backwards().room(2, 0.9).backwards();
    const double ahead = before.seconds() - voice.seconds();
    Wave all = before.loud(0.5);
    return all.add(voice, ahead, 0.8)
        .add(deep, ahead, 0.9)
        .add(high, ahead + 0.02, 0.35)
        .add(breath(0.9, 700, 4), std::max(0.0, ahead - 0.8), 0.4)
        .room(1.8, 0.35)
        .high(110);
}

Recipe voice(const char* file, const char* line) {
    return {std::string("voices/") + file, 0.9, [line] { return whispered(line); }};
}

}  // namespace

Recipes horrors() {
    using enum Stuff;
    return {
        voice("do_you_know_me", "Do you know me?"),
        voice("give_him_what_he_wants", "Give him what he wants."),
        voice("he_is_all_alone", "He is all alone."),
        voice("he_knows_youre_here", "He knows you're here."),
        voice("he_lusts_for_flesh", "He lusts for flesh."),
        voice("he_will_never_forgive_you", "He will never forgive you."),
        voice("i_am_here", "I am here."),
        voice("i_know_what_youve_done2", "I know what you've done."),
        voice("suffer_as_we_have_suffered", "Suffer, as we have suffered."),

        // Blows of fate.
        {"Cinematic_Hit_013_short", 1, [] { return impact(58, 1.2, 13); }},
        {"Cinematic_Hit_014", 1.1,
         [] { return impact(46, 2.6, 14).add(swell(1.2, 220, 2), 0, 0.1); }},
        {"Cinematic_Hit_016", 1.1, [] { return stab(330, 16); }},
        {"Cinematic_Hit_040", 1.1,
         [] { return impact(40, 3, 40).add(hit(bell, 110, 0.4, 4), 0, 0.6); }},
        {"Cinematic_Hit_071", 1.1, [] { return stab(196, 71); }},
        {"Cinematic_Hit_092", 1.1,
         [] { return whoosh(0.7, 9).add(impact(50, 2.4, 92), 0.7, 1.5); }},
        {"Cinematic_Hit_101", 1.1,
         [] { return impact(64, 2, 101).add(hit(metal, 180, 0.5, 3), 0, 1.2); }},
        {"Cinematic_Hit_102", 1.1,
         [] { return impact(52, 2.2, 102).add(hit(sheet, 140, 0.6, 3), 0.02, 1.4); }},
        {"Cinematic_Hit_156", 1.1, [] { return swell(1.4, 262, 5).add(stab(247, 156), 1.4, 1.3); }},
        {"WhooshesImpacts_Impact_01", 1,
         [] { return whoosh(0.35, 2).add(impact(56, 1.6, 1), 0.35, 1.5); }},
        {"IMPACT_Incoming_Buzz_Metal_01_mono", 1,
         [] {
             return tone(0.8, from(45, 75, 0.8), Shape::saw)
                 .drive(5)
                 .low(900)
                 .loud(from(0, 1, 0.8))
                 .add(hit(metal, 150, 0.8, 2), 0.8, 2)
                 .room(1.6, 0.3);
         }},
        {"IMPACT_Metal_Cling_Deep_Damped_mono", 1,
         [] { return hit(metal, 210, 0.8, 3).add(impact(60, 0.9, 4), 0, 0.8); }},
        {"Horror_Impact_Creepy_Tone_2", 1,
         [] {
             return impact(48, 2.5, 2)
                 .add(cluster(3.5, 620, 0.6, 3).fade(0.2, 2.8), 0.1, 0.35)
                 .room(2, 0.4);
         }},
        {"Horror_Impact_Nightmare", 1.3,
         [] {
             return scream(0.9, 700, 1).add(stab(466, 2), 0, 1.5).add(impact(38, 3, 3), 0, 1.5);
         }},
        {"Orchestral_Horror_AREA_INTRO", 1,
         [] {
             return swell(3.2, 110, 1)
                 .add(swell(2.6, 165, 2), 0.6)
                 .add(impact(42, 3.5, 3), 3.2, 1.6)
                 .add(cluster(4, 82, 1, 4).fade(0.1, 3.5), 3.2, 0.6)
                 .room(2.5, 0.4);
         }},
        {"GlitchRumble_1", 0.8, [] { return glitch(1); }},
        {"GlitchRumble_2", 0.8, [] { return glitch(2); }},
        {"GlitchRumble_3", 0.8, [] { return glitch(3); }},

        // People.
        {"ZevodaBreathing", 0.5,
         [] {
             Wave all(9.6);
             for (unsigned i = 0; i < 4; ++i)
                 all.add(breath(1, 620, i), i * 2.4)
                     .add(breath(1.2, 430, i + 9), i * 2.4 + 1.1, 0.8);
             return all.cut(9.6);
         }},
        {"female-grunt-long-strain", 0.8,
         [] {
             return throat(
                        1.7,
                        [](double t) { return 230 + 50 * std::sin(t * 2) + 8 * std::sin(t * 45); },
                        0.25, 0.7, 3)
                 .room(0.8, 0.2);
         }},
        {"Female_Scream_033_reverb", 1.2, [] { return scream(1.9, 680, 33).room(2.6, 0.5); }},
        {"Wails_deeper_15s", 0.9, [] { return wail(15, 5).faster(0.85).cut(15).fade(0, 1); }},
        {"Wails_short_incomplete", 1, [] { return wail(3.4, 6); }},
        {"BabyLaugh1", 0.7, [] { return laugh(430, 1); }},
        {"BabyLaugh2", 0.7, [] { return laugh(470, 11); }},
        {"BabyLaugh3", 0.7, [] { return laugh(390, 21).faster(0.85); }},
        {"BabyCryingDisturbing", 0.9,
         [] { return cry(470, 6, 2).add(cry(235, 6, 30), 0.03, 0.6).room(1.8, 0.4); }},
        {"dadGunshot", 1.2,
         [] {
             return steps(3, 0.55)
                 .add(gunshot(), 1.9, 2)
                 .add(impact(60, 0.8, 3), 2.9, 0.8)
                 .add(cluster(4, 740, 0.15, 4).fade(0.05, 3.5), 2, 0.15);
         }},

        // Whole scenes.
        {"AtriumDarkDoneCutsceneMusic", 1,
         [] {
             return swell(3, 131, 1)
                 .add(cluster(7, 262, 0.05, 2).fade(1.5, 4), 2.6, 0.7)
                 .add(hit(bell, 523, 0.3, 3), 3, 0.8)
                 .add(hit(bell, 659, 0.3, 4), 4.4, 0.6)
                 .add(hit(bell, 784, 0.3, 5), 5.8, 0.6)
                 .room(3, 0.5);
         }},
        {"AtriumDarkDoorCutscene", 1, [] { return whoosh(0.2, 1).add(stab(294, 2), 0.18, 1.4); }},
        {"CarouselCutscene", 1,
         [] {
             // The tune turns faster and faster, until it bursts.
             constexpr double tune[] = {523, 659, 784, 659, 587, 698, 880, 698};
             Wave all(5.8);
             double at = 0;
             for (int i = 0; at < 5.5; ++i) {
                 const double pace = 0.42 * std::exp(-0.35 * at);
                 all.add(hit(bell, tune[i % 8] * (1 + at * 0.02), 0.5, static_cast<unsigned>(i))
                             .cut(0.7)
                             .fade(0, 0.3),
                         at, 0.5);
                 at += pace;
             }
             return all.add(swell(5.8, 175, 3), 0, 0.9).add(heartbeat(5.8, 130), 0, 0.6);
         }},
        {"Carousel_Scare_Ending", 1.1,
         [] {
             return stab(330, 1)
                 .add(scream(1.5, 640, 2), 0.05, 0.7)
                 .add(cluster(14, 110, 2, 3).fade(0.5, 3), 0.4, 0.9)
                 .add(wail(10, 4), 3, 0.8)
                 .add(noise(6, 5).low(6000).loud(from(0, 0.6, 5.5)), 8.5)
                 .add(impact(40, 2, 6), 14.5, 1.5);
         }},
        {"Hall1girl_cutscene", 1.1,
         [] {
             return steps(6, 0.3)
                 .loud(0.7)
                 .add(swell(2.3, 233, 1), 0, 1.2)
                 .add(laugh(440, 2), 0.4, 0.5)
                 .add(stab(392, 3), 2.3, 1.4);
         }},
        {"girl_sterileCutscene", 0.9,
         [] {
             return heartbeat(6, 58)
                 .add(cluster(6, 98, 0.8, 1).loud(from(0.1, 0.8, 5.5)).fade(1, 0.1))
                 .add(throat(
                          4, [](double t) { return 300 + 20 * std::sin(t * 1.7); }, 0.05, 0.1, 2)
                          .room(2, 0.6),
                      0.8, 0.6);
         }},
        {"elevator_cutscene_girl_attack", 1.2,
         [] { return scream(1.2, 740, 4).add(steps(5, 0.13), 0, 1).add(stab(440, 5), 0.3); }},
        {"operatingCutscene", 1,
         [] {
             return heartbeat(9, 70)
                 .add(scrape(2.2, metal, 900, 1), 1.5, 0.5)
                 .add(scrape(1.4, metal, 1100, 2), 4.4, 0.5)
                 .add(throat(2, from(200, 260, 2), 0.2, 0.8, 3), 5.5, 0.6)
                 .add(stab(208, 4), 8.2, 1.3);
         }},
        {"pantryCutscene", 1,
         [] {
             return steps(5, 0.6)
                 .add(creak(1.6, from(25, 60, 1.6), wood, 230, 1), 2.6)
                 .add(swell(3, 147, 2), 3.4)
                 .add(stab(277, 3), 6.4, 1.3)
                 .add(wail(4, 4), 6.6, 0.6);
         }},
        {"openingSequence_walkingToRoom", 0.9,
         [] {
             return steps(16, 0.75)
                 .loud(0.8)
                 .add(rumble(16, 1).low(160).fade(3, 3), 0, 1.5)
                 .add(creak(1.5, from(30, 55, 1.5), wood, 250, 2), 11.8, 0.8)
                 .add(hit(wood, 80, 0.2, 3), 13.6, 2)
                 .add(cluster(14, 73, 0.4, 5).fade(5, 3), 1.5, 0.35)
                 .room(1.8, 0.35);
         }},
        {"Intro_BattleSequence", 0.9,
         [] {
             Wave all = explosion(5, 1).add(rumble(85, 2).low(240).fade(1, 8), 0, 1.6);
             // Shots and blows, far away.
             all.add(scatter(80, 0.45, 3,
                             [](unsigned g) {
                                 return explosion(Chance(g)(1.5, 4), g).low(Chance(g)(300, 1200));
                             }),
                     3, 0.7);
             all.add(scatter(78, 0.5, 4,
                             [](unsigned g) {
                                 Wave burst;
                                 for (int i = 0; i < 5; ++i)
                                     burst.add(noise(0.1, g).low(1500).decay(0.02), i * 0.09);
                                 return burst.room(1.4, 0.5);
                             }),
                     5, 0.4);
             return all.add(cluster(80, 65, 0.6, 5)
                                .loud([](double t) { return 0.4 + 0.3 * std::sin(t * 0.35); })
                                .fade(8, 8),
                            4, 0.5);
         }},
        {"Intro_Ending_new", 1.1,
         [] {
             return swell(5.2, 147, 1)
                 .add(swell(4, 220, 2), 1.2)
                 .add(whoosh(1.4, 3), 3.8, 1.2)
                 .add(impact(40, 3.5, 4), 5.2, 2)
                 .room(2, 0.3);
         }},
        {"FallingIntoBloodyRoom", 1, [] { return fall(true); }},
        {"FallingIntoRoomNoBlood", 1, [] { return fall(false); }},
        {"DeadChildrenAmbientExplosion", 1.1,
         [] {
             return laugh(420, 1)
                 .add(laugh(360, 9), 0.8)
                 .add(wail(5, 2), 0.5)
                 .add(explosion(4, 3), 3.2, 1.3);
         }},
        {"BombInAmbulance", 0.9,
         [] {
             return hit(plastic, 300, 0.5, 1)
                 .add(hit(sheet, 130, 0.3, 2), 0.05)
                 .add(tone(0.08, 1760, Shape::square), 0.6, 0.3)
                 .add(tone(0.08, 1760, Shape::square), 0.9, 0.3);
         }},
        {"HospitalExplosion_ambulance", 0.9,
         [] {
             return tone(
                        6, [](double t) { return std::fmod(t, 1.3) < 0.65 ? 440 : 585; },
                        Shape::triangle)
                 .low(1800)
                 .room(1.5, 0.4)
                 .fade(0.6, 1.5)
                 .add(rumble(6, 2).low(300).fade(0.5, 1));
         }},
        {"HospitalExplosion_explosion", 1.2,
         [] {
             return explosion(1.5, 1)
                 .loud(0.6)
                 .add(explosion(6, 2), 2.2, 1.6)
                 .add(scatter(
                          5, 9, 3,
                          [](unsigned g) {
                              return hit(glass, Chance(g)(900, 4000), 0.9, g).cut(0.3).fade(0, 0.2);
                          }),
                      2.6, 0.4);
         }},
    };
}
