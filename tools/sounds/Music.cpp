// The background music. Everything is slow, and takes a minute and a half to come around again.
#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

using Instrument = std::function<Wave(double hertz)>;
using Notes = std::vector<double>;  // semitones above a low A
// A mark, not a pitch: it is compared for equality and lies far below the notes in the tables.
// Test for it before calling note(), which would turn it into a tone of about 0.2 Hz.
constexpr double rest = -99;

// Twelve semitones double the pitch: 0 gives 55 Hz, 12 gives 110 Hz and 36 gives 440 Hz.
double note(double halfTones) { return 55 * std::exp2(halfTones / 12); }

Instrument struck(Stuff stuff, double hardness = 0.4) {
    return [=](double hertz) { return hit(stuff, hertz, hardness, 7); };
}
// A steel tongue, held at one end: its second tone is far above the first, and dies at once.
Wave musicBox(double hertz) {
    // Sounds an octave above the note asked for: 440 Hz gives a tone at 880 Hz and a short one
    // near 5518 Hz. The iron tick stays at 2600 Hz for every note, like the same pin plucking
    // different tongues.
    return tone(1.6, hertz * 2)
        .decay(0.22)
        .add(tone(0.3, hertz * 2 * 6.27).decay(0.03), 0, 0.25)
        .add(hit(Stuff::iron, 2600, 0.9, 4), 0, 0.08)
        .fade(0.001, 0.3);
}
Wave beep(double hertz) { return tone(0.13, hertz).fade(0.005, 0.02); }

// An instrument that can hold a note, here for `seconds`.
using Voice = Wave (*)(double seconds, double hertz, unsigned seed);
Wave strings(double seconds, double hertz, unsigned seed) {
    Wave all(seconds);
    Chance chance(seed);
    for (int player = 0; player < 3; ++player) {
        // Each player is up to a tenth of a semitone off and has a vibrato of its own speed and
        // phase, so the three never quite lock together. The draws happen in this order; swapping
        // or adding one changes all that follow, and with them the sound of a given seed.
        const double off = std::exp2(chance(-0.1, 0.1) / 12), speed = chance(3, 5.5),
                     phase = chance(0, 6);
        all.add(tone(
            seconds,
            [=](double t) {
                return hertz * off * (1 + 0.004 * std::sin(speed * 6.28 * t + phase));
            },
            Shape::saw));
    }
    const double pace = chance(0.2, 0.5);
    // The filter slowly opens and closes around 500 Hz above the note. For 110 Hz it moves between
    // 260 and 960 Hz, once in about 13 to 31 s, so that a long chord doesn't stand still.
    return all.lowPass([=](double t) { return 500 + hertz + 350 * std::sin(pace * t); })
        .volume(0.3);
}
Wave choir(double seconds, double hertz, unsigned seed) {
    // The second throat is 0.6 % sharper and enters 50 ms later, so that two singers are heard
    // instead of one louder one. The result is 50 ms longer than `seconds`.
    return throat(seconds, hertz, 0.15, 0.03, seed)
        .add(throat(seconds, hertz * 1.006, 0.3, 0.05, seed + 1), 0.05, 0.7)
        .volume(0.5);
}
Wave bowedMetal(double seconds, double hertz, unsigned seed) {
    // Steady noise instead of a strike keeps the body sounding for as long as the note lasts. The
    // cut removes its ringing afterwards, so the wave ends at `seconds` and a fade-out put on it
    // by play() or sung() falls on the note and not on its tail.
    return body(noise(seconds, seed).lowPass(hertz).lowPass(hertz), Stuff::metal, hertz * 2, seed)
        .cut(seconds);
}
Wave bowedGlass(double seconds, double hertz, unsigned seed) {
    return body(noise(seconds, seed).lowPass(hertz).lowPass(hertz), Stuff::glass, hertz * 2, seed)
        .cut(seconds);
}
Wave organ(double seconds, double hertz, unsigned seed) {
    Wave all(seconds);
    const double breath = Chance(seed)(0.6, 1.4);
    // The pipes sound an octave below the note, the note itself, an octave above and a twelfth
    // above, at strengths of 0.4, 0.27, 0.16 and 0.11. They share one `breath`, so they sway
    // together and stay in tune with each other.
    for (double pipe : {0.5, 1.0, 2.0, 3.0}) {
        all.add(tone(
                    seconds,
                    [=](double t) { return hertz * pipe * (1 + 0.003 * std::sin(breath * t)); },
                    Shape::triangle),
                0, 0.4 / (0.5 + pipe));
    }
    return all;
}

Instrument sung(Voice voice, double seconds) {
    // Fixing the length turns a Voice into an Instrument that a Phrase can use. The fades scale
    // with it: a note of 3 s swells for 0.9 s and dies away over 1.5 s.
    return [=](double hertz) {
        return voice(seconds, hertz, 5).fade(seconds * 0.3, seconds * 0.5).peaksAt(0.7);
    };
}

struct Phrase {
    Instrument instrument;
    Notes notes;
    double beat;  // seconds from note to note
};
// The tables in music() fill this by position, so the order of the fields matters. Only `place`
// may be left empty: play() checks it, but calls the voice and the instruments without asking.
struct Piece {
    Voice voice;
    std::vector<Notes> chords;  // one after the other
    Phrase call, answer;        // they alternate
    double pause;               // seconds between them
    double silence;             // seconds at the end, in which only the house is heard
    std::function<Wave(double seconds)> place = {};  // what else is heard there
};

// Builds the chords, the tune and the sounds of the place as separate layers, and brings each to a
// set peak before mixing, so that a piece with more voices doesn't drown its tune. The first piece
// below leaves 96 - 34 = 62 s for the music, which is 15.5 s for each of its four chords.
Wave play(const Piece& piece, unsigned seed) {
    constexpr double length = 96, overlap = 7;
    Chance chance(seed);
    Wave held;
    const double end = length - piece.silence;
    const double each = end / static_cast<double>(piece.chords.size());
    for (size_t chord = 0; chord < piece.chords.size(); ++chord) {
        for (double step : piece.chords[chord]) {
            const double late = chance(0, 4);  // the voices don't come in together
            // However late a voice enters, it ends 7 s after its chord's time is up, because
            // `late` is taken off its length and added to its start. Its fade-out of 7 s thus
            // covers the entry of the next chord. `late` has to stay below the overlap, or the
            // fade-in could shrink to nothing. The seed moves on with each voice, so no two share
            // their chance.
            Wave one = piece.voice(each + overlap - late, note(step), seed = seed * 31 + 7);
            held.add(one.fade(overlap - late + 1, overlap),
                     static_cast<double>(chord) * each + late, chance(0.5, 1));
        }
    }
    Wave tune;
    bool isAnswer = false;
    // `at` advances in two places: by a beat for each note inside, and by the pause here. The
    // limit is tested only when a phrase begins, and the 10 s are there for it to finish in. In
    // the first piece phrases begin at 4, 24.3 and 41.9 s; the next would be at 62.2 s, past the
    // limit of 52.
    for (double at = 4; at < end - 10; at += piece.pause, isAnswer = !isAnswer) {
        const Phrase& phrase = isAnswer ? piece.answer : piece.call;
        for (double step : phrase.notes) {
            // Comes before the skip below, so that a rest or a forgotten note still takes up its
            // beat and the rest of the phrase stays in time.
            at += phrase.beat;
            // The player forgets a note now and then, or hits a wrong one.
            if (step == rest || chance() < 0.12) continue;
            const double wrong = chance() < 0.06 ? 1 : 0;
            tune.add(phrase.instrument(note(step + wrong)), at + chance(0, 0.05), chance(0.5, 1));
        }
    }
    held.peaksAt(0.7).add(tune.room(3.5, 0.5).peaksAt(0.8));
    // Made for the whole length and not just up to `end`, as it has to fill the silence after the
    // music.
    if (piece.place) held.add(piece.place(length).peaksAt(0.25));
    // Whatever still sounds after 96 s, such as echoes or a last chord without silence behind it,
    // is laid over the start, where the loop goes on.
    return held.wrapInto(length);
}

Recipe piece(const char* name, double level, const Piece& piece, unsigned seed) {
    // The recipe keeps its own copy of the piece and the seed, since the one passed in is gone by
    // the time the recipe runs.
    return {std::string("gameaudio/music/") + name, level, [=] { return play(piece, seed); }};
}

// A waltz that the house can't forget: the radio plays it, and so does the music box.
Wave waltz(double beat, const Instrument& melody, const Instrument& bass, double higher) {
    // One row is a bar of three beats: the bass note, the chord for the second and third beat, and
    // a melody note or rest for each beat. Sixteen bars make 48 beats, or 20.16 s at a beat of
    // 0.42 s.
    struct Bar {
        double root;
        Notes chord, tune;
    };
    static const Bar bars[] = {{12, {24, 27}, {39, rest, 36}}, {12, {24, 27}, {43, 41, 39}},
                               {7, {23, 26}, {38, rest, 35}},  {7, {23, 26}, {41, 38, 35}},
                               {12, {24, 27}, {36, 39, 43}},   {17, {20, 24}, {44, rest, 41}},
                               {7, {23, 26}, {43, 41, 38}},    {12, {24, 27}, {39, rest, rest}},
                               {8, {24, 27}, {44, rest, 48}},  {3, {22, 27}, {46, 43, 39}},
                               {10, {22, 26}, {41, rest, 46}}, {3, {22, 27}, {43, rest, 39}},
                               {8, {24, 27}, {39, 41, 44}},    {17, {20, 24}, {41, rest, 36}},
                               {7, {23, 26}, {38, 41, 35}},    {12, {24, 27}, {36, rest, rest}}};
    Wave all;
    double at = 0;
    for (const Bar& bar : bars) {
        // The music box passes nullptr and gets the melody alone. This part has to come before the
        // tune, whose loop moves `at` on to the next bar.
        if (bass) {
            all.add(bass(note(bar.root)), at, 0.8);
            for (int beats = 1; beats <= 2; ++beats) {
                for (double step : bar.chord) all.add(bass(note(step)), at + beats * beat, 0.3);
            }
        }
        for (double step : bar.tune) {
            if (step != rest) all.add(melody(note(step + higher)), at);
            at += beat;
        }
    }
    // By now `at` is the exact length of all bars, so the ringing of the last notes falls on the
    // first bar and the waltz repeats in time.
    return all.wrapInto(at);
}
Wave reed(double hertz) {
    return tone(
               0.6, [=](double t) { return hertz * (1 + 0.008 * std::sin(35 * t)); }, Shape::square)
        .lowPass(hertz * 4)
        .fade(0.03, 0.3)
        .volume(0.5);
}
// The music as a worn record plays it, through a small loudspeaker.
Wave radio(Wave music, unsigned seed) {
    const double length = music.seconds();
    const Wave sway = wander(length, 0.6, seed);
    // The range is narrowed before drive(), so that the distortion works on what the small
    // loudspeaker would get. The peak is set before the crackle and hiss are added, which fixes
    // how loud they are against the music.
    music.highPass(350).highPass(350).lowPass(2600).drive(2).peaksAt(1);
    for (size_t i = 0; i < music.size(); ++i) music[i] *= 0.8f + 0.2f * sway[i];
    return music
        .add(scatter(length, 9, seed,
                     [](unsigned g) { return noise(0.004, g).bandPass(2200, 1).decay(0.0008); }),
             0, 0.5)
        .add(noise(length + 1, seed).bandPass(1800, 0.5).seamless(1), 0, 0.05)
        .wrapInto(length);
}

Wave drops(double seconds, double perSecond, unsigned seed) {
    return scatter(
               seconds, perSecond, seed,
               [](unsigned g) {
                   const double hertz = Chance(g).between(600, 2200);
                   return tone(0.06, from(hertz, hertz * 1.5, 0.05)).decay(0.012).fade(0.002, 0.02);
               })
        .room(2, 0.5);
}
Wave rain(double seconds, double density, unsigned seed) {
    return noise(seconds, seed)
        .highPass(900)
        .lowPass(6500)
        .volume(0.25)
        .add(scatter(seconds, density, seed, [](unsigned g) {
            return noise(0.012, g).bandPass(Chance(g)(1500, 5000), 2).fade(0.001, 0.01);
        }));
}
Wave wind(double seconds, unsigned seed) {
    // One curve of gusts steers the pitch of the air, the pitch of the whistle and the loudness,
    // so they rise together. At a gust of 1 the two filters stand at 680 and 1090 Hz. The extra 4
    // s are used up by seamless(4) at the end.
    const Wave gusts = wander(seconds + 4, 0.25, seed);
    auto gust = [&](double t) {
        // Keeps a time at the very end, which may round to one past the last sample, inside the
        // curve.
        return gusts[std::min(gusts.size() - 1, static_cast<size_t>(t * sampleRate))];
    };
    Wave air = noise(seconds + 4, seed);
    Wave whistle = air;
    air.bandPass([&](double t) { return 420 + 260 * gust(t); }, 1.2);
    whistle.bandPass([&](double t) { return 760 + 330 * gust(t); }, 25);
    return air.add(whistle, 0, 1.5)
        .volume([&](double t) { return 0.55 + 0.45 * gust(t); })
        .seamless(4);
}
Wave fireplace(double seconds) {
    return rumble(seconds + 2, 3)
        .bandPass(190, 0.4)
        .peaksAt(0.3)
        .add(noise(seconds + 2, 4).bandPass(900, 0.5), 0, 0.03)
        .seamless(2)
        .add(scatter(
            seconds, 9, 4,
            [](unsigned g) { return hit(Stuff::wood, Chance(g).between(900, 5000), 1, g); }))
        .wrapInto(seconds);
}
Wave sobbing(double seconds) {
    // Four sobs together, then a long breath.
    return scatter(seconds, 0.22, 6,
                   [](unsigned g) {
                       Wave all;
                       const double hertz = Chance(g)(290, 350);
                       // Sobs start 0.42 s apart and last 0.4 s, each weaker than the one before:
                       // 1, 0.85, 0.7, 0.55. The last ends at 1.66 s, just before the breath at
                       // 1.7 s.
                       for (unsigned i = 0; i < 4; ++i) {
                           all.add(
                               throat(0.4, from(hertz * 1.15, hertz * 0.8, 0.4), 0.25, 0.6, g + i),
                               i * 0.42, 1 - 0.15 * i);
                       }
                       return all.add(breath(1, 1100, g), 1.7, 0.4);
                   })
        .room(2.2, 0.4)
        .wrapInto(seconds);
}
Wave creaks(double seconds, double perSecond, Stuff stuff, double hertz, double slips) {
    return scatter(seconds, perSecond, 5, [=](unsigned g) {
        // Both draws begin from the same seed, so they go together: a longer creak also gets more
        // slips.
        return creak(Chance(g)(0.8, 2), slips * Chance(g)(0.7, 1.5), stuff, hertz, g).room(2, 0.5);
    });
}
Wave pulse(double seconds, double each, const Wave& beat) {
    Wave all(seconds);
    // Leaves out a last beat that would fall less than half an interval before the loop starts
    // again. With 96 s and 1.15 s the last is at 94.3 s; one at 95.45 s would stumble into the
    // first beat. It also keeps rounding from putting an extra beat at the very end.
    for (double at = 0; at + each / 2 < seconds; at += each) all.add(beat, at);
    return all;
}
Wave heart() {
    const Wave beat = tone(0.2, from(100, 48, 0.12)).drive(2).fade(0.004, 0.16);
    return Wave().add(beat).add(beat, 0.22, 0.7);
}

}  // namespace

Recipes music() {
    using enum Stuff;
    return {
        piece("morgue", 0.79,
              {bowedMetal,
               {{0, 7, 12}, {-1, 6, 12}, {-4, 3, 8}, {-2, 5, 13}},
               {struck(metal), {36, 35, 31}, 3.1},
               {struck(glass), {43, 42, 36}, 2.2},
               11,
               34,
               [](double s) { return drops(s, 0.35, 3); }},
              1),
        piece("dormitories", 0.72,
              {strings,
               {{3, 10, 15}, {1, 8, 16}, {-1, 6, 14}, {2, 8, 17}},
               {struck(glass), {34, 37, 41, 40}, 2.3},
               {musicBox, {46, 42, 39}, 1.1},
               13,
               30,
               [](double s) { return wind(s, 4).volume(0.5).add(creaks(s, 0.06, iron, 900, 70)); }},
              2),
        piece("sanctuary", 0.78,
              {organ,
               {{-5, 7, 10, 22}, {-2, 10, 14, 26}, {-7, 5, 9, 21}, {-3, 9, 13, 25}},
               {piano, {38, 41, 45, 43, 41}, 1.9},
               {sung(choir, 3), {33, 36, 34}, 2.2},
               15,
               28,
               [](double s) {
                   // Two knocks a second apart make one pulse of 2 s, so 48 of them fill the 96 s
                   // and the ticking carries on evenly across the repeat.
                   return pulse(
                       s, 2, hit(wood, 900, 0.9, 1).add(hit(wood, 740, 0.9, 2), 1).room(1.5, 0.6));
               }},
              3),
        piece("dining", 0.60,
              {bowedGlass,
               {{1, 8, 13, 16}, {0, 8, 15}, {-2, 5, 13}, {-3, 6, 12}},
               {struck(china, 0.6), {37, 40, 44, 43, 40}, 1.3},
               {struck(glass), {44, 49, 47}, 1.9},
               12,
               32,
               [](double s) { return creaks(s, 0.07, wood, 350, 40); }},
              4),
        piece("hallway", 0.67,
              {strings,
               {{8, 15, 20}, {8, 14, 21}, {7, 13, 20}, {6, 15, 21}},
               {struck(stone, 0.7), {20, 20, rest, 27}, 1.6},
               {piano, {32, 33, 32}, 2.4},
               9,
               38,
               [](double s) {
                   return scatter(s, 0.09, 4, [](unsigned g) {
                       Wave steps;
                       for (unsigned i = 0; i < 6; ++i) steps.add(thud(120, g + i), i * 0.7);
                       return faraway(steps);
                   });
               }},
              5),
        piece("nursery", 0.55,
              {choir,
               {{15, 22}, {13, 20}, {11, 18}, {14, 20}},
               {musicBox, {39, 42, 46, 42, 39, 37, 34, rest}, 0.75},
               {sung(choir, 2), {27, 30, 34, 30}, 1.5},
               8,
               30,
               [](double s) { return pulse(s, 3.2, creak(1.3, 60, wood, 380, 2).room(1, 0.4)); }},
              6),
        piece("operating", 0.81,
              {bowedMetal,
               {{-3, 4, 9}, {-3, 3, 10}, {-4, 3, 9}, {-2, 4, 11}},
               {beep, {45, 45, 45, 45, 45, 45}, 1.15},
               {struck(metal), {33, 39}, 2.3},
               14,
               30,
               [](double s) { return pulse(s, 1.15, heart()); }},
              7),
        piece("piano", 0.55,
              {strings,
               {{-1, 11, 14}, {-3, 9, 14}, {-5, 7, 11}, {-6, 6, 13}},
               {piano, {35, 38, 42, 41, 38, rest, 37, 35, 30}, 0.9},
               {sung(strings, 4), {26, 23, 18}, 2.7},
               10,
               32},
              8),
        piece("atrium", 0.79,
              {bowedGlass,
               {{0, 7, 16}, {-3, 9, 16}, {-7, 5, 12}, {-5, 7, 14}},
               {musicBox, {36, 40, 43, 48, 47, 43}, 1.4},
               {struck(glass), {48, 43, 40}, 2.1},
               12,
               24,
               [](double s) { return wind(s, 9).lowPass(700); }},
              9),
        piece("darkAtrium", 0.63,
              {choir,
               {{6, 12, 18}, {5, 11, 18}, {4, 10, 17}, {6, 13, 19}},
               {struck(sheet), {18, 24, 17}, 3.4},
               {struck(bell), {30, 24}, 4.1},
               12,
               36,
               [](double s) { return wind(s, 10); }},
              10),
        piece("carousel", 0.94,
              {organ,
               {{2, 9}, {1, 8}, {2, 10}, {0, 8}},
               {[](double hertz) { return organ(0.5, hertz, 3).fade(0.02, 0.2); },
                {38, 45, 45, 41, 45, 45, 37, 44, 44, 38, rest, rest},
                0.55},
               {musicBox, {50, 57, 57, 53, 57, 57}, 0.55},
               5,
               26,
               [](double s) { return creaks(s, 0.2, iron, 520, 90); }},
              11),
        piece("bomb", 0.68,
              {strings,
               {{5, 6, 17}, {6, 7, 18}, {7, 8, 19}, {8, 9, 20}},
               {struck(iron, 0.8), {29, 29, 30, 29}, 0.8},
               {beep, {53, 53, 53, 53}, 0.4},
               4,
               24,
               [](double s) {
                   // A beat of 0.96 s fits exactly a hundred times into the 96 s, so the heart
                   // doesn't skip when the music comes around.
                   return pulse(s, 0.96, heart()).add(scatter(s, 0.08, 3, [](unsigned g) {
                       return noise(2, g).highPass(2500).fade(0.05, 1.7).volume(0.3);
                   }));
               }},
              12),
        piece("hangman", 0.76,
              {choir,
               {{-2, 4, 10}, {-3, 4, 9}, {-4, 2, 8}, {-3, 3, 10}},
               {struck(wood), {16, 22, 15, rest}, 2.6},
               {struck(metal), {22, 21}, 3.3},
               8,
               38,
               [](double s) { return pulse(s, 4.8, creak(2.4, 28, wood, 420, 3).room(1.5, 0.4)); }},
              13),
        piece("menu", 0.52,
              {strings,
               {{0, 12, 15}, {-4, 8, 15}, {-7, 8, 12}, {-5, 7, 14}},
               {piano, {36, 39, 43, 39, 41, 38, 36, rest}, 1.1},
               {musicBox, {39, rest, 36, 39, rest, 36, 43, 41, 39}, 0.6},
               7,
               24,
               [](double s) { return wind(s, 14).volume(0.6); }},
              14),
        piece("credits", 0.61,
              {choir,
               {{0, 12, 19}, {-4, 8, 15}, {3, 15, 19}, {-2, 10, 17}, {-7, 12, 17}, {-5, 11, 14}},
               {piano, {24, 31, 36, 39, 43, 39, 36, 31}, 0.55},
               {sung(strings, 3), {36, 39, 43, 41}, 2.2},
               0.2,
               0},
              15),

        // Sounds with a place in the house, which get louder as the player comes nearer.
        {"gameaudio/ambience/fire", 0.4, [] { return fireplace(31); }},
        {"gameaudio/ambience/sobbing", 0.4, [] { return sobbing(41); }},
        {"gameaudio/ambience/radio", 0.4, [] { return radio(waltz(0.42, reed, piano, 0), 1); }},
        {"gameaudio/ambience/radioDark", 0.4,
         [] {
             // The same record, running down.
             return radio(waltz(0.42, reed, piano, 0).faster(0.58), 2)
                 .add(choir(14, note(13), 3).lowPass(900).fade(5, 5), 8, 0.25);
         }},
        {"gameaudio/ambience/musicBox", 0.4, [] { return waltz(0.5, musicBox, nullptr, 0); }},
        {"gameaudio/ambience/drips", 0.4, [] { return drops(47, 0.7, 1).wrapInto(47); }},
        {"gameaudio/ambience/wind", 0.4, [] { return wind(53, 5); }},

        {"tarnvel/gfx_particles/rain/rain", 0.4,
         [] { return rain(12, 180, 1).cut(12).seamless(1); }},
        {"tarnvel/gfx_particles/snow/windsnow", 0.4, [] { return wind(20, 7); }},
    };
}
