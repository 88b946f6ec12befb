/*
 * Builds the blows, voices, screams and scene soundtracks out of synthesized tones, noise and a
 * few recordings. Small builders return a Wave, and larger ones layer them: cluster() feeds
 * swell(), stab() and impact(), and impact() in turn feeds explosion(), fall() and greatBlast().
 * horrors() lists the results as recipes, each a name, a number and a function, so a sound is
 * computed only when its function is called. Randomness comes from the seeds passed in, and the
 * builders share no changing state. Times are in seconds, and the scenes depend on swells and
 * whooshes being loudest at their very end, where the next blow is placed.
 */
#include <algorithm>
#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

// Strings that can't agree on a note.
Wave cluster(double seconds, double hertz, double spread, unsigned seed) {
    // One generator serves all nine strings, so the order of the draws below is part of the sound:
    // an added or moved draw changes every string after it.
    Chance chance(seed);
    Wave all(seconds);
    for (int string = 0; string < 9; ++string) {
        // The spread is in semitones, twelve to the octave. With 220 Hz and a spread of 1, a
        // string lies between about 208 and 233 Hz. On top of that it slides by up to 6% before
        // the end.
        const double at = hertz * std::exp2(chance(-spread, spread) / 12),
                     drift = chance(-0.06, 0.06);
        // Each string trembles at its own rate, 4 to 7 times a second, and starts at its own point
        // of the cycle, so that the nine never waver together.
        const double speed = chance(4, 7), phase = chance(0, 6);
        all.add(tone(
            seconds,
            [=](double t) {
                // The drift grows in proportion to the time and is complete at the end, while the
                // tremble stays within 0.6% either way. The values are captured by copy, since
                // they belong to one pass of the loop.
                return at * (1 + drift * t / seconds + 0.006 * std::sin(speed * 6.28 * t + phase));
            },
            Shape::saw));
    }
    // The filters follow the pitch, so a high cluster has the same colour as a low one. The peak
    // is set last, which lets callers choose volumes without regard to how nine random strings
    // happen to add up.
    return all.lowPass(hertz * 8).highPass(hertz * 0.7).peaksAt(1);
}
// A blow that shakes the room. Small speakers play its crack and its brass, large ones its depth.
Wave impact(double hertz, double tail, unsigned seed) {
    // The pitch drops from 2.3 times hertz towards 1.1 times. At 50 Hz that is 115 Hz at first,
    // about 73 after a tenth of a second, and 55 in the end. The drive has to come before the
    // high-pass: it makes the overtones that are left once the deep tone is filtered out. The deep
    // tone itself is a part of its own, added further down.
    return tone(tail, [=](double t) { return hertz * (1.1 + 1.2 * std::exp(-12 * t)); })
        .drive(4)  // small speakers play only its overtones
        .highPass(130)
        .fade(0.002, tail * 0.8)
        .volume(0.25)
        .add(cluster(tail, hertz * 4, 0.3, seed).fade(0.003, tail), 0, 0.7)
        .add(noise(0.7, seed).lowPass(from(4000, 300, 0.3)).decay(0.07).peaksAt(1))
        .add(noise(0.08, seed + 1).highPass(1500).decay(0.008), 0, 0.35)
        .add(hit(Stuff::sheet, hertz * 3.1, 0.7, seed), 0, 0.6)
        .room(tail, 0.4)
        .peaksAt(1);
}
// The loudness follows a steep curve: halfway through it is only about 0.18, and nearly all the
// growth comes at the end. The closing fade of 0.02 s merely prevents a click, so whatever should
// strike at the climax belongs at the time given by seconds.
Wave swell(double seconds, double hertz, unsigned seed) {
    return cluster(seconds, hertz, 1.5, seed)
        .volume([=](double t) { return std::pow(t / seconds, 2.5); })
        .fade(0.05, 0.02);
}
// Bows thrown onto the strings, high and low at once.
Wave stab(double hertz, unsigned seed) {
    // Three clusters sound together. For 330 Hz they lie around 330, 924 and 110 Hz, each with a
    // seed of its own so that their strings wander differently. The blow beneath stays at 64 Hz
    // whatever the pitch, and its tail of 1.8 s outlasts the strings.
    return cluster(1.3, hertz, 2.5, seed)
        .add(cluster(1.3, hertz * 2.8, 3, seed + 1), 0, 0.7)
        .add(cluster(1.3, hertz / 3, 1, seed + 2), 0, 0.6)
        .add(noise(0.06, seed).highPass(2000).fade(0.001, 0.05), 0, 0.5)
        .fade(0.004, 1.1)
        .add(impact(64, 1.8, seed), 0, 0.8)
        .room(1.9, 0.35)
        .peaksAt(1);
}
// Both the band and the loudness rise with the square of the time. Halfway the band is at 825 Hz
// and the loudness at a quarter; at the end they reach 2700 Hz and full strength. Callers
// therefore put the impact at exactly this length.
Wave whoosh(double seconds, unsigned seed) {
    return noise(seconds, seed)
        .bandPass([=](double t) { return 200 + 2500 * std::pow(t / seconds, 2); }, 1)
        .volume([=](double t) { return std::pow(t / seconds, 2); })
        .fade(0.02, 0.03)
        .peaksAt(1);
}
// A recorded scream, slowed down until it is a grown woman's, and others that tear beneath it.
Wave scream(double seconds, double hertz, unsigned seed) {
    // The shiver is a random curve made once and read by both torn copies, so they tremble alike.
    // It is made 0.1 s longer than the scream.
    const Wave recorded = recording("Scream"), shiver = wander(seconds + 0.1, 30, seed);
    auto torn = [&](double size) {
        return Wave(recorded).faster([&, size](double t) {
            // Turns the time into a sample number. The recording may run on past the curve, so the
            // number is held at the last sample instead of reading beyond it.
            const float now =
                shiver[std::min(shiver.size() - 1, static_cast<size_t>(t * sampleRate))];
            // This is a playback speed, not a pitch. Leaving the shiver aside, the bracket starts
            // near 0.82, rises to 1.12 a little before the middle and sinks to about 0.76. With
            // hertz at 700 and size 1, the top speed is about 0.63, so the recording is both lower
            // and longer.
            return hertz / 1250 * size *
                   (0.72 + 0.4 * std::sin(2.8 * t / seconds + 0.25) + 0.07 * now);
        });
    };
    // The second copy enters 0.02 s late and runs at 0.79 of the speed, which makes it deeper and
    // lets it drift away from the first. The cut must precede the fade, because the slowed copies
    // can last longer than seconds and the fade has to end where the scream does.
    return torn(1)
        .add(torn(0.79), 0.02, 0.8)
        .add(throat(seconds, hertz * 0.8, 1, 0.9, seed), 0, 0.6)
        .cut(seconds)
        .drive(3)
        .fade(0.01, 0.2);
}
// Breath after breath, higher each time, until it is cut off.
Wave screamOn(double seconds, unsigned seed) {
    // Starts empty and grows as screams are added. For 3 seconds they begin at 0, 1.1 and 2.2 s,
    // at 700, 763 and about 832 Hz. Each lasts 1.4 s and so overlaps the next by 0.3 s.
    Wave all;
    double hertz = 700;
    for (double at = 0; at < seconds; at += 1.1, hertz *= 1.09)
        all.add(scream(1.4, hertz, ++seed), at, 0.8);
    // The last scream usually runs past the end: in the 3 second case it would last until 3.6 s.
    // The cut takes that off, and the short fade keeps the stop abrupt without a click. The whole
    // rises from 0.6 to full volume on the way.
    return all.add(swell(seconds, 740, seed), 0, 0.4)
        .volume(from(0.6, 1, seconds))
        .cut(seconds)
        .fade(0, 0.04)
        .peaksAt(1);
}
// Five voices of different pitch and length overlap at random. The same seed gives the same wail.
Wave wail(double seconds, unsigned seed) {
    Chance chance(seed);
    Wave all(seconds);
    for (unsigned voice = 0; voice < 5; ++voice) {
        // A voice takes between half and four fifths of the whole. The bend decides how far along
        // its curve the pitch gets: at 0.6 it is still near its top when the voice ends, at 1.3 it
        // has fallen below where it began.
        const double hertz = chance(190, 420), length = seconds * chance(0.5, 0.8),
                     bend = chance(0.6, 1.3);
        // The first voice starts at 0 with a quick fade, so the wail is heard at once. The others
        // creep in over 30% of their length, at a random time chosen so that they still end within
        // seconds.
        all.add(throat(
                    length,
                    [=](double t) { return hertz * (1 + 0.3 * std::sin(bend * 3 * t / length)); },
                    1, 0.5, seed + voice)
                    .highPass(600)
                    .fade(voice == 0 ? 0.05 : length * 0.3, length * 0.5),
                voice == 0 ? 0 : chance(0, seconds - length), 0.6);
    }
    // The echo lengthens the wave, so the cut comes after it and the final fade after the cut. In
    // this order the length stays exact and the echo dies away instead of breaking off.
    return all.room(2.6, 0.5).lowPass(4500).cut(seconds).fade(0.01, 0.8).peaksAt(1);
}
// The size scales the playback speed, so a larger one gives a higher and shorter laugh: 1.4 plays
// the recording at 0.77 of its speed.
Wave laugh(double size) {
    // Amid other sounds, a laugh is recognized by its rhythm. The second one is lower and weaker.
    const Wave recorded = recording("Laugh").faster(0.55 * size);
    // The copies leave the first laugh unchanged, since it is needed twice and its length sets the
    // second one's start. That start is at 85% of it, so the two overlap slightly.
    return Wave(recorded)
        .add(Wave(recorded).faster(0.93), recorded.seconds() * 0.85, 0.7)
        .room(1.8, 0.25)
        .peaksAt(1);
}
// Repeats a cry and a gasp every 1.1 s. With 7 seconds there are six cries, from 0 to 5.5 s; with
// 0.9 seconds or less there is only silence.
Wave cry(double hertz, double seconds, unsigned seed) {
    Wave all(seconds);
    for (double at = 0; at + 0.9 < seconds; at += 1.1, ++seed) {
        // The pitch arches within each cry. At 430 Hz it starts at 301, peaks near 538 after half
        // a second and ends around 400. The cry takes 0.85 s and the gasp runs from 0.86 to 1.08
        // s, so both are over before the next cry.
        all.add(throat(
                    0.85, [=](double t) { return hertz * (0.7 + 0.55 * std::sin(3.2 * t)); }, 1,
                    0.5, seed)
                    .highPass(700)
                    .peaksAt(1),
                at)
            .add(breath(0.22, 1400, seed), at + 0.86, 0.25);
    }
    return all;
}
// Each heartbeat is a pair of thumps, the second 0.22 s later and weaker. At 120 per minute a pair
// begins every half second.
Wave heartbeat(double seconds, double perMinute) {
    Wave all(seconds);
    // A pair takes 0.42 s, so the test for 0.5 s of room keeps a beat from being cut in half at
    // the end. The rate must be above zero, or the time would not move forward properly.
    for (double at = 0; at + 0.5 < seconds; at += 60 / perMinute) {
        for (double beat : {0.0, 0.22}) {
            all.add(tone(0.2, from(105, 48, 0.12))
                        .drive(2)
                        .fade(0.004, 0.16)
                        .add(hit(Stuff::wood, 130, 0.1, 3), 0, 0.4),
                    at + beat, beat > 0 ? 0.7 : 1);
        }
    }
    return all;
}
// A burst of noise grows duller for the first 60% of its length, from 6000 down to 160 Hz, over a
// deep impact. Falling stones follow from 0.4 s on.
Wave explosion(double seconds, unsigned seed) {
    return noise(seconds, seed)
        .lowPass(from(6000, 160, seconds * 0.6))
        .fade(0.002, seconds * 0.9)
        .drive(4)
        .volume(0.7)
        .add(impact(46, seconds * 0.7, seed))
        .add(scatter(seconds, 16, seed,
                     [](unsigned g) {
                         // The number g seeds both the pitch of a stone and its hit, so the debris
                         // differs from stone to stone but is the same on every run.
                         return hit(Stuff::stone, Chance(g).between(150, 1500), 0.8, g);
                     }),
             0.4, 0.35)
        .peaksAt(1);
}
// The explosion on which the whole story rests: all that a loudspeaker can give, at once. Then the
// ears go numb.
Wave greatBlast() {
    // Goes from 0 to 1 between 0.45 and 1.15 s and steers the filter and the volume together.
    // Halfway, at 0.8 s, the filter has come down from 6000 to about 850 Hz; it ends at 120 Hz,
    // with the volume at 0.3.
    const auto shut = [](double t) { return std::clamp((t - 0.45) / 0.7, 0.0, 1.0); };
    // All layers are summed before the drive, so they distort as one mass. The muffling must
    // follow the drive, or the distortion would bring back the bright overtones it takes away.
    return noise(6, 7)
        .lowPass(6000)
        .add(recording("Explosion").faster(0.45), 0, 1.5)
        .add(recording("Thunder(L)").faster(0.75), 0, 1.5)
        .add(impact(42, 4, 2))
        .drive(6)
        .lowPass([=](double t) { return 6000 * std::pow(0.02, shut(t)); })
        .volume([=](double t) { return std::pow(0.3, shut(t)); })
        .cut(6)
        .fade(0.001, 5);
}
// East wing, bed 9: a call that nobody answers. It rings by itself until a nurse comes.
Wave nursesBell(double seconds) {
    // One stroke of the bell: a main tone, a higher partial at 2.76 times its pitch that dies
    // sooner, and a trace of iron. It is built once and reused for every ring.
    const Wave ding = tone(1.3, 1320)
                          .decay(0.2)
                          .add(tone(0.5, 1320 * 2.76).decay(0.05), 0, 0.4)
                          .add(hit(Stuff::iron, 2100, 0.7, 4), 0, 0.1)
                          .fade(0.001, 0.4);
    Wave all;
    // The strokes come in pairs, the second weaker. For 5 seconds the pairs start at 0, 1.7 and
    // 3.4 s. The last one is left to ring beyond the requested time, so callers that need an exact
    // length must cut it.
    for (double at = 0; at < seconds; at += 1.7) all.add(ding, at).add(ding, at + 0.34, 0.8);
    return all;
}
Wave glitch(unsigned seed) {
    Chance chance(seed);
    Wave all(0.1);
    double at = 0;
    // Pieces are laid end to end until 1.6 s is passed. The last may reach about 1.74 s, which the
    // final cut to 1.7 s trims.
    while (at < 1.6) {
        const double length = chance(0.02, 0.14);
        // Half the pieces are buzzing tones, half are noise. The time goes into the noise seed
        // because pieces start at least 0.02 s apart, which gives every noise in the row a
        // different seed.
        Wave piece =
            chance() < 0.5
                ? tone(length, chance(60, 240), Shape::square)
                : noise(length, seed + static_cast<unsigned>(at * 100)).lowPass(chance(600, 5000));
        all.add(piece.fade(0.001, 0.002), at, chance(0.2, 0.8));
        // About four pieces in ten are followed by a gap of up to 0.08 s, so the stutter never
        // settles into a rhythm.
        at += length + (chance() < 0.4 ? chance(0, 0.08) : 0);
    }
    return all.add(rumble(1.7, seed).lowPass(240).peaksAt(0.8)).cut(1.7).fade(0.01, 0.2);
}
// Two pitches alternate like a left and a right foot, and the step's number is its seed, so steps
// vary slightly but repeat exactly on each run. The first falls at 0; a count of zero gives an
// empty wave.
Wave steps(int count, double pace) {
    Wave all;
    for (int i = 0; i < count; ++i) {
        const auto seed = static_cast<unsigned>(i);
        all.add(thud(i % 2 == 0 ? 120 : 132, seed), i * pace, 0.7)
            .add(hit(Stuff::wood, 620, 0.6, seed), i * pace);
    }
    return all;
}
// The crack comes from noise that dies within hundredths of a second and is then driven hard. The
// impact beneath it and the echo give it weight and length.
Wave gunshot() {
    return noise(0.9, 1)
        .lowPass(from(12000, 500, 0.2))
        .decay(0.035)
        .drive(5)
        .add(impact(80, 1.4, 2), 0, 0.6)
        .room(2.4, 0.35)
        .peaksAt(1);
}
// The whoosh lasts 1.6 s and peaks at the landing, where the impact and the blood are placed. The
// scream runs from 0.2 to 1.4 s, so it is over before the ground is reached.
Wave fall(bool ofBlood) {
    Wave all =
        whoosh(1.6, 1).volume(0.5).add(scream(1.2, 620, 2), 0.2, 0.4).add(impact(58, 1.6, 3), 1.6);
    if (ofBlood) {
        all.add(scatter(1.2, 160, 4,
                        [](unsigned g) {
                            // Each drop is a tiny tone whose pitch rises by half within 0.05 s,
                            // for instance from 400 to 600 Hz.
                            const double low = Chance(g).between(250, 1800);
                            return tone(0.05, from(low, low * 1.5, 0.05)).fade(0.002, 0.03);
                        })
                    .peaksAt(0.7),
                1.6);
    }
    return all.add(heartbeat(2.5, 80), 2.6, 0.5).room(1.5, 0.3);
}

// The recipes fill these fields by position, and four of the five are plain numbers. Changing
// their order would still compile but give every voice the wrong values.
struct Dead {
    const char* speaker;
    double hertz, throat;  // as for tell()
    double beneath;        // the second voice's pitch, as a multiple of the first one's
    double hall;           // seconds for which the hall answers
};
// A second voice speaks the words in step, but only its depth is heard. When the line is over, the
// hall slowly answers. Neither covers a consonant: breath, and echoes before or between the words,
// would be taken for words themselves.
Recipe voice(const char* file, const char* line, const Dead& dead) {
    // The function runs later, so it captures by copy: the Dead given by the caller is a temporary
    // that is gone by then. The text and the speaker's name are copied only as pointers and must
    // be literals or live as long as the recipe.
    return {std::string("voices/") + file, 0.6, [=] {
                Wave words = tell(line, dead.speaker, dead.hertz, dead.throat);
                // The length is taken before anything is added, since it marks where the words end
                // for both the second voice and the hall.
                const double end = words.seconds();
                // For a voice at 80 Hz with 0.5 beneath, the second one speaks at 40 Hz, and its
                // throat value is divided by about 0.71. Two filters in a row cut its consonants
                // off more steeply than one, and the cut keeps it from outlasting the first.
                words.add(tell(line, dead.speaker, dead.hertz * dead.beneath,
                               dead.throat / std::sqrt(dead.beneath))
                              .lowPass(400)
                              .lowPass(400)
                              .cut(end),
                          0, 0.4);
                // The hall is made from a copy, so that the words themselves stay dry.
                const Wave answer =
                    Wave(words).room(dead.hall, 1).lowPass(300).lowPass(300).volume([=](double t) {
                        // With words that end at 2 s, the hall is silent until 1.9 s, half open at
                        // 2.5 s and fully open at 3.1 s.
                        return std::clamp((t - end + 0.1) / 1.2, 0.0, 1.0);
                    });
                return words.add(answer, 0, 0.5).highPass(90);
            }};
}

}  // namespace

// Returns the recipes without making any sound. The entries' functions capture nothing from here,
// so they remain usable after this returns.
Recipes horrors() {
    using enum Stuff;
    return {
        // Men and women take turns, in the order in which players meet them.
        voice("i_am_here", "I am here.", {"rms", 80, 0.98, 0.5, 3}),
        voice("he_will_never_forgive_you", "He will never forgive you.",
              {"slt", 165, 1.1, 0.6, 2.6}),
        voice("i_know_what_youve_done2", "I know what you've done.", {"rms", 105, 0.96, 0.67, 2}),
        voice("he_is_all_alone", "He is all alone.", {"slt", 205, 1.05, 1.5, 2.4}),
        voice("he_lusts_for_flesh", "He lusts for flesh.", {"rms", 92, 1, 1.5, 2}),
        voice("give_him_what_he_wants", "Give him what he wants.", {"slt", 175, 1.06, 0.67, 3}),
        voice("suffer_as_we_have_suffered", "Suffer, as we have suffered.",
              {"rms", 115, 0.94, 0.5, 2.2}),
        voice("do_you_know_me", "Do you know me?", {"slt", 150, 1.08, 0.5, 1.6}),
        voice("he_knows_youre_here", "He knows you're here.", {"rms", 125, 0.93, 0.6, 1.8}),

        // Dramatic blows.
        {"Cinematic_Hit_013_short", 1, [] { return impact(66, 1.2, 13); }},
        {"Cinematic_Hit_014", 1.1,
         [] { return impact(50, 2.6, 14).add(cluster(3, 220, 1, 2).fade(0.02, 2.8), 0, 0.25); }},
        {"Cinematic_Hit_016", 0.75, [] { return stab(330, 16); }},
        {"Cinematic_Hit_040", 0.8,
         [] {
             // The cut comes first so that the fade covers the last 1.5 s of what is left, from 3
             // to 4.5 s.
             return impact(48, 3, 40).add(hit(bell, 165, 0.5, 4), 0, 0.7).cut(4.5).fade(0, 1.5);
         }},
        {"Cinematic_Hit_071", 0.9, [] { return stab(196, 71); }},
        {"Cinematic_Hit_092", 0.9,
         [] { return whoosh(0.35, 9).volume(0.6).add(impact(54, 2.4, 92), 0.35); }},
        {"Cinematic_Hit_101", 0.9,
         [] { return impact(70, 2, 101).add(hit(metal, 210, 0.7, 3), 0, 0.8); }},
        {"Cinematic_Hit_102", 0.8,
         [] { return stab(262, 102).volume(0.6).add(hit(sheet, 170, 0.9, 3), 0, 0.9); }},
        {"Cinematic_Hit_156", 1.1, [] { return swell(1.4, 262, 5).add(stab(247, 156), 1.4); }},
        {"WhooshesImpacts_Impact_01", 1,
         [] { return whoosh(0.3, 2).volume(0.7).add(impact(62, 1.4, 1), 0.3); }},
        {"IMPACT_Incoming_Buzz_Metal_01_mono", 0.6,
         [] {
             // The buzz climbs from 60 to 110 Hz and from silence to half volume in 0.35 s, and
             // the metal strikes at the moment it stops. A change to that length has to be made in
             // all of these places.
             return tone(0.35, from(60, 110, 0.35), Shape::saw)
                 .drive(5)
                 .lowPass(1800)
                 .volume(from(0, 0.5, 0.35))
                 .add(hit(iron, 230, 0.9, 2), 0.35)
                 .add(hit(metal, 420, 0.8, 3), 0.35, 0.3)
                 .room(1, 0.2);
         }},
        {"IMPACT_Metal_Cling_Deep_Damped_mono", 0.45,
         [] { return hit(metal, 260, 0.6, 3).decay(0.12).add(hit(iron, 190, 0.4, 4)).drive(4); }},
        {"Horror_Impact_Creepy_Tone_2", 0.8,
         [] {
             return impact(54, 2.5, 2)
                 .add(cluster(3.5, 740, 0.5, 3).fade(0.15, 2.8), 0.05, 0.5)
                 .room(2, 0.4);
         }},
        {"Horror_Impact_Nightmare", 0.8,
         [] {
             // It lasts as long as her face is there.
             return stab(466, 2)
                 .add(scream(1.1, 820, 1), 0, 0.9)
                 .add(impact(44, 3, 3), 0, 0.8)
                 .cut(0.8)
                 .fade(0, 0.06);
         }},
        {"Orchestral_Horror_AREA_INTRO", 1,
         [] {
             // The three swells start at 0, 0.6 and 1.4 s, but start and length add up to 3.2 s
             // each time, so they peak together on the blow. The cluster that remains, at 117 Hz,
             // lies about a semitone above the first swell's 110.
             return swell(3.2, 110, 1)
                 .add(swell(2.6, 165, 2), 0.6, 0.8)
                 .add(swell(1.8, 466, 5), 1.4, 0.4)
                 .add(impact(48, 3.5, 3), 3.2, 1.2)
                 .add(cluster(4, 117, 1, 4).fade(0.05, 3.8), 3.2, 0.8)
                 .room(2.5, 0.35);
         }},
        {"GlitchRumble_1", 0.8, [] { return glitch(1); }},
        {"GlitchRumble_2", 0.8, [] { return glitch(2); }},
        {"GlitchRumble_3", 0.8, [] { return glitch(3); }},

        // People.
        {"ZevodaBreathing", 0.5,
         [] {
             // The length is four breaths of 2.4 s. The last one is over at 9.5 s, so the cut at
             // the end fixes the length without clipping a breath.
             Wave all(9.6);
             for (unsigned i = 0; i < 4; ++i) {
                 // In, then out: the outward breath is lower and longer, with a faint rattle of
                 // the throat in it. Its seeds start at 9 so that none is shared with an inward
                 // breath.
                 all.add(breath(1, 620, i), i * 2.4)
                     .add(breath(1.2, 430, i + 9), i * 2.4 + 1.1, 0.8)
                     .add(throat(0.7, 88, 0.1, 0.9, i), i * 2.4 + 1.3, 0.12);
             }
             return all.cut(9.6);
         }},
        {"female-grunt-long-strain", 0.8,
         [] {
             // Slowing to 0.8 brings the 300 Hz voice down to about 240. The level is set before
             // the drive, so the amount of distortion doesn't depend on how loud the speech came
             // out. The silence at the start is trimmed before the breath is added, so that both
             // begin together.
             return tell("Uhhh.", "slt", 300)
                 .faster(0.8)
                 .highPass(350)
                 .peaksAt(1)
                 .drive(5)
                 .trimStart()
                 .add(breath(1.2, 900, 3), 0, 0.4)
                 .room(0.8, 0.2);
         }},
        {"Female_Scream_033_reverb", 0.9, [] { return scream(1.9, 780, 33).room(2.6, 0.4); }},
        {"Wails_deeper_15s", 0.7, [] { return wail(15, 5).faster(0.85).cut(15).fade(0.5, 1); }},
        {"Wails_short_incomplete", 1, [] { return wail(3.4, 6).add(scream(2, 560, 8), 0, 0.35); }},
        {"BabyLaugh1", 0.7, [] { return laugh(1.45); }},
        {"BabyLaugh2", 0.7, [] { return laugh(1.55); }},
        {"BabyLaugh3", 0.7, [] { return laugh(1.2).add(laugh(0.7), 0.1, 0.5); }},
        {"BabyCryingDisturbing", 0.9,
         [] {
             // Speeding up the first cry shortens its period from 1.1 to about 0.96 s. The lower
             // one keeps 1.1 s, so the two slip further apart with every sob.
             return cry(430, 7, 2).faster(1.15).add(cry(215, 6, 30), 0.03, 0.5).room(1.8, 0.35);
         }},

        // Heard now and then, from other rooms.
        {"distant/door", 0.5, [] { return faraway(recording("Door").add(thud(95, 1))); }},
        {"distant/steps", 0.5, [] { return faraway(steps(7, 0.68)); }},
        {"distant/knocking", 0.5,
         [] {
             // A fist on a door: higher and faster than feet, and each blow by itself.
             Wave all(0.9);
             // Three knocks, a pause, then two more, all after 0.9 s of silence. The times here
             // are counted from the end of that silence.
             for (double at : {0.0, 0.36, 0.72, 2.6, 2.96})
                 all.add(hit(wood, 340, 0.5, 3), 0.9 + at)
                     .add(hit(wood, 210, 0.3, 4), 0.9 + at, 0.6);
             return all.lowPass(1800).drive(3).room(1, 0.4);
         }},
        {"distant/groan", 0.5,
         [] { return faraway(creak(3, from(40, 130, 3), sheet, 230, 4).fade(0.3, 1)); }},
        {"distant/chain", 0.5,
         [] {
             return faraway(scatter(
                 1.8, 16, 3, [](unsigned g) { return hit(metal, Chance(g)(900, 1500), 0.8, g); }));
         }},
        {"distant/laugh", 0.5, [] { return faraway(laugh(1.4)); }},
        {"distant/cry", 0.5, [] { return faraway(cry(450, 4, 5)); }},
        {"distant/whisper", 0.5,
         [] { return say("Come here. Come here. Come here.", "whisperf", 40, 130).room(3, 0.4); }},

        // Whole scenes, whose blows fall when the picture changes.
        {"dadGunshot", 1.2,
         [] {
             // The picture goes black at 2.877 s, for a second and a half.
             return creak(2.8, from(26, 60, 2.8), wood, 420, 7)
                 .volume(0.4)
                 .add(heartbeat(2.8, 120), 0, 0.35)
                 .add(swell(2.87, 370, 5), 0, 0.4)
                 .add(gunshot(), 2.877, 1.4)
                 .add(thud(85, 3), 3.75, 0.5)
                 .add(tone(3, 3150).fade(0.05, 2.6), 2.95, 0.05);
         }},
        {"AtriumDarkDoneCutsceneMusic", 1,
         [] {
             // The last picture, the bright one, comes at 4 s.
             return swell(4, 131, 1)
                 .add(swell(2.2, 392, 6), 1.8, 0.4)
                 .add(cluster(7, 262, 0.05, 2).fade(0.05, 6), 4, 0.7)
                 .add(cluster(7, 330, 0.05, 4).fade(0.05, 6), 4, 0.5)
                 .add(hit(bell, 523, 0.4, 3), 4, 0.6)
                 .add(hit(bell, 659, 0.4, 4), 4.7, 0.5)
                 .add(hit(bell, 784, 0.4, 5), 5.4, 0.5)
                 .cut(11)
                 .fade(0, 2)
                 .room(3, 0.4);
         }},
        {"AtriumDarkDoorCutscene", 1,
         [] { return stab(294, 2).add(scream(0.7, 700, 3), 0.02, 0.5); }},
        {"CarouselCutscene", 1,
         [] {
             // The tune turns faster and faster; at 5.8 s there is only light.
             constexpr double tune[] = {523, 659, 784, 659, 587, 698, 880, 698};
             Wave all(5.8);
             double at = 0;
             for (unsigned i = 0; at < 5.5; ++i) {
                 // The gap between notes shrinks from 0.42 s at the start to about 0.21 s at 2 s
                 // and 0.06 s near the end. It never reaches zero, so the loop always gets to 5.5
                 // s.
                 const double pace = 0.42 * std::exp(-0.35 * at);
                 // The pitch creeps up by 2% of the original for every second: at 5 s the note of
                 // 523 Hz sounds at about 575.
                 all.add(hit(bell, tune[i % 8] * (1 + at * 0.02), 0.5, i % 8).cut(0.7).fade(0, 0.3),
                         at, 0.5);
                 at += pace;
             }
             // Notes struck shortly before 5.5 s ring for up to 0.7 s, past the end, so the melody
             // is cut before the layers of 5.8 s join it. The swells and the whoosh all peak at
             // that moment.
             return all.cut(5.8)
                 .add(swell(5.8, 175, 3), 0, 0.9)
                 .add(swell(5.8, 700, 4), 0, 0.6)
                 .add(heartbeat(5.8, 130), 0, 0.4)
                 .add(whoosh(5.8, 5), 0, 0.7)
                 .fade(0, 0.03);
         }},
        {"Carousel_Scare_Ending", 1.1,
         [] {
             // It melts, turns into static at 8.5 s, and collapses to a line at 14.55 s.
             return stab(330, 1)
                 .add(scream(1.6, 760, 2), 0.03, 0.8)
                 .add(cluster(14.5, 110, 2, 3).fade(0.5, 0.02), 0.05, 0.5)
                 .add(wail(10, 4), 2.5, 0.6)
                 .add(noise(6.05, 5).lowPass(7000).volume(from(0, 0.5, 5.5)), 8.5)
                 .add(tone(0.3, from(9000, 60, 0.25)).fade(0.001, 0.1), 14.55, 0.4)
                 .add(impact(48, 2, 6), 14.6);
         }},
        {"Hall1girl_cutscene", 1.1,
         [] {
             // She runs, stops, and is there at 2.3 s; her face fills the screen from 4.3 to 7.3 s.
             return steps(7, 0.28)
                 .volume(from(0.2, 0.7, 2))
                 .add(swell(2.2, 233, 1), 0, 0.5)
                 .add(swell(2.2, 740, 4), 0, 0.3)
                 .add(laugh(1.35), 0.2, 0.25)
                 .add(stab(392, 3), 2.3, 1.3)
                 .add(screamOn(3, 7), 4.3);
         }},
        {"girl_sterileCutscene", 1.1,
         [] {
             // She sways and hums. It falls silent before 5.4 s, when other sounds scream; from 7.4
             // to 10.4 s her face fills the screen.
             constexpr double tune[] = {330, 392, 370, 311, 294};
             // The bed of heartbeat and strings lasts 5.1 s, which sets the start of the silence.
             Wave all = heartbeat(5.1, 62).volume(0.5).add(
                 cluster(5.1, 117, 0.8, 1).volume(from(0.05, 0.5, 5)).fade(1, 0.05));
             Wave humming;
             // Each note lasts 0.95 s but the next begins after 0.85, so they run into one another
             // as in humming. The fifth ends at 4.35 s.
             for (unsigned i = 0; i < 5; ++i)
                 humming.add(throat(0.95, tune[i], 0.02, 0.05, i), 0.85 * i);
             // The humming starts at 0.6 s and is cut to 4.5, so it ends with the bed at 5.1 s.
             // The scream must be added after the cut and the volume: earlier, it would be removed
             // by the one or weakened by the other.
             return all.add(humming.room(1.6, 0.5).cut(4.5).fade(0, 0.1), 0.6, 0.7)
                 .cut(5.1)
                 .fade(0, 0.02)
                 .volume(0.6)
                 .add(screamOn(3, 17), 7.4);
         }},
        {"elevator_cutscene_girl_attack", 0.7,
         [] {
             // She is there after 0.11 s, and gone 0.75 s later.
             return scream(0.9, 860, 4).add(steps(5, 0.13), 0, 0.6).cut(0.9).fade(0, 0.06);
         }},
        {"operatingCutscene", 0.8,
         [] {
             // Pictures at 1.4 to 2.5 s; black at 3.8 s.
             return heartbeat(3.8, 130)
                 .volume(0.6)
                 .add(scrape(1.3, metal, 900, 1), 0.1, 0.4)
                 .add(swell(1.4, 415, 2), 0, 0.5)
                 .add(throat(1.3, from(170, 300, 1.3), 0.5, 1, 3), 2.5, 0.8)
                 .add(creak(1.4, from(500, 900, 1.4), metal, 1900, 5), 1.5, 0.4)
                 .cut(3.8)
                 .fade(0, 0.03)
                 .room(1.6, 0.3);
         }},
        {"pantryCutscene", 0.8,
         [] {
             // Pictures from 1.5 s on; black at 4.95 s; one last blow at 5.95 s.
             return creak(1.4, from(50, 150, 1.4), wood, 420, 1)
                 .volume(0.7)
                 .add(swell(1.5, 294, 2), 0, 0.6)
                 .add(steps(11, 0.24), 1.6, 0.5)
                 .add(wail(3.4, 4), 1.5, 0.7)
                 .add(scream(1.4, 700, 6), 3.45, 0.7)
                 .cut(4.95)
                 .fade(0, 0.03)
                 .room(1.4, 0.3)
                 .add(breath(0.8, 700, 3), 5.05, 0.25);
         }},
        {"openingSequence_walkingToRoom", 0.9,
         [] {
             // Through the house, to a door that closes behind her at 13.6 s.
             return steps(15, 0.78)
                 .volume(0.6)
                 .add(rumble(16, 1).bandPass(220, 0.5).peaksAt(0.12).fade(3, 3))
                 .add(cluster(14, 98, 0.4, 5).fade(5, 3), 1.5, 0.3)
                 .add(cluster(9, 392, 0.2, 6).fade(5, 3), 6, 0.08)
                 .add(latch(4), 11.5, 0.5)
                 .add(creak(1.5, from(60, 120, 1.5), wood, 420, 2), 11.7, 0.4)
                 .add(thud(90, 3), 13.6)
                 .add(latch(5), 13.63, 0.5)
                 .room(1.8, 0.3);
         }},
        {"Intro_BattleSequence", 1.1,
         [] {
             // Something comes closer and strikes at 1.5 s. The lights die until 3.4 s, and the
             // fight goes on farther and farther away.
             constexpr double length = 112;
             // The whoosh and the falling whistle both last 1.5 s and lead to the first explosion.
             // The rumble runs beneath the whole scene.
             Wave all = whoosh(1.5, 9)
                            .volume(0.6)
                            .add(tone(1.5, from(1500, 700, 1.5)).volume(from(0, 0.15, 1.5)))
                            .add(explosion(6, 1), 1.5, 1.3)
                            .add(rumble(length, 2).lowPass(400).peaksAt(0.5).fade(1, 12));
             // One crackle for each light. Ten times the moment is the seed, which makes every
             // crackle different.
             for (double at : {1.6, 1.9, 2.3, 2.6, 3.0, 3.4})
                 all.add(noise(0.09, static_cast<unsigned>(at * 10)).highPass(1800).decay(0.02), at,
                         0.5);
             // The time is counted from the start of the layer, not of the scene. A blow 60 s into
             // its layer is at two thirds of the volume, one at 100 s at about 0.55.
             auto far = [](double t) { return 1 / (1 + t / 120); };
             all.add(scatter(length - 12, 0.4, 3,
                             [](unsigned g) {
                                 // Length and dullness are drawn from the same seed as the
                                 // explosion, so each blast in the distance has its own size and a
                                 // muffling to go with it.
                                 Chance chance(g);
                                 return explosion(chance(1.5, 4), g)
                                     .lowPass(chance.between(400, 2500))
                                     .peaksAt(1);
                             })
                         .volume(far),
                     5, 1.7);
             all.add(scatter(length - 12, 0.6, 4,
                             [](unsigned g) {
                                 // Six shots 0.085 s apart. They share one seed and so sound
                                 // identical, like shots from a single gun; another burst gets
                                 // another seed.
                                 Wave burst;
                                 for (int i = 0; i < 6; ++i)
                                     burst.add(noise(0.1, g).lowPass(2600).decay(0.014), i * 0.085);
                                 return burst.room(1.4, 0.5).peaksAt(0.6);
                             })
                         .volume(far),
                     6, 1.4);
             // The strings swell and sink about every 18 s, between 0.1 and 0.9 of their volume.
             // The final cut holds the scene to its length whatever the echoes add, and the fade
             // takes its last 6 s.
             return all
                 .add(cluster(length - 8, 98, 0.6, 5)
                          .volume([](double t) { return 0.5 + 0.4 * std::sin(t * 0.35); })
                          .fade(8, 12),
                      6, 0.22)
                 .cut(length)
                 .fade(0, 6);
         }},
        {"Intro_Ending_new", 1.1,
         [] {
             // The glare is brightest at 5.2 s.
             return swell(5.2, 147, 1)
                 .add(swell(4, 220, 2), 1.2, 0.8)
                 .add(swell(3, 880, 6), 2.2, 0.4)
                 .add(whoosh(1.4, 3), 3.8, 0.8)
                 .add(impact(46, 3.5, 4), 5.2, 1.2)
                 .room(2, 0.3);
         }},
        {"FallingIntoBloodyRoom", 1, [] { return fall(true); }},
        {"FallingIntoRoomNoBlood", 1, [] { return fall(false); }},
        {"DeadChildrenAmbientExplosion", 1.1,
         [] {
             return laugh(1.4)
                 .volume(0.6)
                 .add(laugh(1.1), 0.8, 0.6)
                 .add(wail(4, 2), 0.5, 0.5)
                 .add(explosion(4, 3), 3.2);
         }},
        {"BombInAmbulance", 0.9,
         [] {
             // One beep is made once and sounded twice, at 0.6 and 0.9 s.
             const Wave beep = tone(0.08, 1760, Shape::square).fade(0.002, 0.01);
             return hit(plastic, 300, 0.6, 1)
                 .add(hit(sheet, 170, 0.5, 2).cut(0.6).fade(0, 0.4), 0.05, 0.8)
                 .add(beep, 0.6, 0.2)
                 .add(beep, 0.9, 0.2);
         }},
        {"HospitalExplosion_ambulance", 0.6,
         [] {
             // The siren changes note every 0.65 s: at 0.3 s it is at 440 Hz, at 1 s at 585, and
             // at 1.5 s, which is 0.2 s into the second round, at 440 again.
             return tone(
                        6, [](double t) { return std::fmod(t, 1.3) < 0.65 ? 440 : 585; },
                        Shape::triangle)
                 .lowPass(1800)
                 .volume(0.5)
                 .fade(0.6, 0.8)
                 .room(1.5, 0.4)
                 .add(rumble(6, 2).bandPass(240, 0.5).peaksAt(0.3).fade(0.5, 1))
                 .add(nursesBell(5).room(2, 0.6).lowPass(2500).cut(6.8).fade(0.5, 0.5), 0, 0.25);
         }},
        {"HospitalExplosion_explosion", 2,
         [] {
             // A small explosion at 0.465 s and the great one at 2.2 s.
             return Wave(0.4).add(explosion(1.5, 1), 0.465, 0.35).add(greatBlast(), 2.2);
         }},
    };
}
