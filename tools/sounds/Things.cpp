/*
 * Builds effects for doors, furniture, paper, tools, water and fire from the noises, tones and
 * blows of the synthesizer. Small helpers make the events that recur, such as a step or a turning
 * key, and the table in things() places them on a timeline. In these chains the second argument of
 * add is a moment in seconds and the third a strength. A filter, volume, fade or room works on
 * what the chain holds so far, so moving it past an add changes the sound. Seeds are fixed
 * numbers, and the helpers share no state, so each recipe can be changed alone.
 */
#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

// Paper crackles where it bends.
Wave rustle(double seconds, double perSecond, unsigned seed) {
    // The force has the same length as the noise below, so one index serves both.
    const Wave force = wander(seconds, 14, seed);
    Wave folds = noise(seconds, seed);
    // Squaring widens the gaps between swells: a force of 0.9 leaves 0.81, but 0.2 leaves 0.04. It
    // also makes the sign of the force irrelevant.
    for (size_t i = 0; i < folds.size(); ++i) folds[i] *= force[i] * force[i];
    // A crackle that starts near the end can run past it, so the cut comes before the fade, which
    // must end at the true end.
    return folds.bandPass(3600, 0.6)
        .add(scatter(seconds, perSecond, seed,
                     [](unsigned grain) {
                         // The grain's number seeds both its pitch and its noise, so crackles
                         // differ from each other but are the same on every run. The logarithmic
                         // choice puts half of them below 2900 hertz, though the range goes up to
                         // 7000.
                         Chance chance(grain);
                         return noise(0.012, grain)
                             .bandPass(chance.between(1200, 7000), 1.5)
                             .decay(chance(0.001, 0.004));
                     }),
             0, 0.8)
        .cut(seconds)
        .fade(0, seconds * 0.3)
        .peaksAt(1)
        .trimStart();
}
// The door swings faster in the middle: with a speed of 95, the slips go from 66 a second up to
// 123 and back to about 69. The creak adds its own unsteadiness to that. A faint breath of noise
// fills the gaps between slips.
Wave hinge(double seconds, double speed, unsigned seed) {
    return creak(
               seconds, [=](double t) { return speed * (0.7 + 0.6 * std::sin(3.1 * t / seconds)); },
               Stuff::wood, 420, seed)
        .add(noise(seconds, seed).bandPass(500, 0.7).fade(seconds * 0.4, seconds * 0.5), 0, 0.06)
        .trimStart();
}
// The loudness starts at sin(0.3), about 0.3, is full a little before the middle, and ends at
// sin(3.1), about 0.04. The angle must stay below pi, or the volume would turn negative; it does,
// because scrape cuts its wave to the same number of seconds.
Wave slide(double seconds, Stuff stuff, double hertz, unsigned seed) {
    return scrape(seconds, stuff, hertz, seed)
        .volume([=](double t) { return std::sin(2.8 * t / seconds + 0.3); })
        .trimStart();
}
// Layers a slide, about 25 small knocks a second and a deep rumble, then stops it all with a thud
// 0.1 seconds before the end. The length must therefore be more than 0.1. The rumble is brought to
// a peak of 1 after its filter, so that 0.7 is its real share of the mix.
Wave stoneSlide(double seconds, unsigned seed) {
    return slide(seconds, Stuff::stone, 210, seed)
        .add(scatter(seconds, 25, seed,
                     [](unsigned g) {
                         // Each knock takes its pitch from its own number, on a logarithmic scale:
                         // half of them lie below about 670 hertz.
                         return hit(Stuff::stone, Chance(g).between(300, 1500), 0.8, g);
                     }),
             0, 0.4)
        .add(rumble(seconds, seed).lowPass(220).peaksAt(1).fade(0.2, 0.3), 0, 0.7)
        .add(thud(75, seed), seconds - 0.1, 1.3)
        .room(1.4, 0.3);
}
// The key slides past the pins, and turns.
Wave keyInLock(unsigned seed) {
    Wave all;
    // Five pins click 0.028 seconds apart, the last at 0.112, and rise from 2300 to 2980 hertz.
    for (unsigned pin = 0; pin < 5; ++pin) {
        all.add(hit(Stuff::iron, 2300 + 170 * pin, 0.9, seed + pin), 0.028 * pin, 0.35);
    }
    // The scrape begins after a pause at 0.3 and runs into the latch at 0.44. The latch has a
    // second blow 0.055 later, so the wood at 0.5 falls together with it.
    return all.add(scrape(0.16, Stuff::iron, 1500, seed), 0.3, 0.25)
        .add(latch(seed), 0.44)
        .add(hit(Stuff::wood, 190, 0.4, seed), 0.5, 0.6);
}
// Bubbles sing higher while they rise.
Wave bubble(unsigned seed) {
    Chance chance(seed);
    // Low bubbles live longer: 14 cycles and 4 milliseconds make 0.06 seconds at 250 hertz, but
    // 0.009 at 2600. The pitch is drawn before the rise below; swapping the two draws would change
    // every bubble.
    const double hertz = chance.between(250, 2600), life = 14 / hertz + 0.004;
    // The tone lasts four lives but decays within half a life, so the rise is heard mostly at its
    // beginning.
    return tone(life * 4, from(hertz, hertz * chance(1.1, 1.6), life * 4))
        .decay(life * 0.5)
        .fade(0.001, life);
}
// Mixes single bubbles with a spray of filtered noise. The result peaks at 1 whatever the number
// of bubbles, so callers can set its strength by numbers.
Wave splash(double seconds, double perSecond, unsigned seed) {
    const Wave force = wander(seconds, 9, seed);
    Wave spray = noise(seconds, seed);
    // The floor of 0.3 keeps some spray when the force passes through zero; the factor moves
    // between 0.3 and 1.3.
    for (size_t i = 0; i < spray.size(); ++i) spray[i] *= 0.3f + std::abs(force[i]);
    return scatter(seconds, perSecond, seed, bubble)
        .add(spray.bandPass(1500, 0.4).fade(0.02, seconds * 0.5), 0, 0.35)
        .peaksAt(1);
}
Wave fire(double seconds, unsigned seed) {
    return rumble(seconds, seed)
        .bandPass(190, 0.4)
        .peaksAt(0.5)
        .add(noise(seconds, seed).bandPass(900, 0.5), 0, 0.05)
        .add(scatter(
            seconds, 14, seed,
            [](unsigned g) { return hit(Stuff::wood, Chance(g).between(900, 4000), 1, g); }))
        .cut(seconds);
}
// Many pieces fly at first and few at the end: the rate falls to 3 percent of its start, whatever
// the length. With 60 a second for 0.6 seconds, that makes about ten pieces.
Wave splinters(double seconds, double perSecond, Stuff stuff, double low, double high,
               unsigned seed) {
    return scatter(
        seconds, [=](double t) { return perSecond * std::exp(-3.5 * t / seconds); }, seed,
        [=](unsigned g) { return hit(stuff, Chance(g).between(low, high), 0.9, g); });
}
Wave shatter(unsigned seed) {
    // A pane doesn't ring when it breaks: only its pieces do, for a moment.
    const auto piece = [](unsigned g) {
        // A glass of 1800 hertz would ring for about 0.6 seconds. Cutting it to 0.06 with a fast
        // decay leaves a short clink, so that dozens of them don't blur into a chime.
        return hit(Stuff::glass, Chance(g).between(1800, 7000), 1, g).cut(0.06).decay(0.012);
    };
    // The burst of noise is the crack itself, and the short china blow gives it a body. The pieces
    // start 0.01 later at 260 a second and thin out to about 7 a second at 1.2 seconds, some 85 in
    // all. Their rate falls by absolute time, so a longer scatter would add few pieces.
    return noise(0.5, seed)
        .highPass(1200)
        .lowPass(7000)
        .decay(0.03)
        .add(hit(Stuff::china, 900, 1, seed).cut(0.1).fade(0, 0.08), 0, 0.5)
        .add(scatter(
                 1.2, [](double t) { return 260 * std::exp(-3 * t); }, seed, piece),
             0.01, 1.2)
        .room(0.8, 0.15);
}
// Puts four layers at the same moment: at 260 hertz a muffled thud at 156, the floor at 260 and
// again at 702, and a short grit of noise. The low-pass comes before the other layers, so it dulls
// the thud alone.
Wave step(Stuff floor, double hertz, bool isWet, unsigned seed) {
    // Players hear steps hundreds of times, so they are soft and plain. Their grit is for small
    // speakers.
    Wave sole = thud(hertz * 0.6, seed)
                    .lowPass(900)
                    .add(hit(floor, hertz, 0.2, seed), 0, 0.4)
                    .add(hit(floor, hertz * 2.7, 0.4, seed + 1), 0, 0.45)
                    .add(noise(0.08, seed).bandPass(1300, 0.8).decay(0.02).fade(0.002, 0.04));
    // The splash goes in before the room, so that it echoes like the rest of the step. Its own
    // low-pass keeps it from hissing.
    if (isWet) sole.add(splash(0.3, 120, seed).lowPass(2500), 0.01, 0.6);
    return sole.room(0.5, 0.15);
}
// Steps fall at multiples of the pace, starting at 0. Two feet alternate: the second is 8 percent
// higher and has 0.8 of the strength, so 260 hertz is followed by 281. No steps give an empty
// wave.
Wave walk(Stuff floor, double hertz, bool isWet, int steps, double pace) {
    Wave all;
    for (int i = 0; i < steps; ++i) {
        // The seed follows the number of the step, so no two steps in a walk are exact copies.
        all.add(step(floor, hertz * (i % 2 == 0 ? 1 : 1.08), isWet, static_cast<unsigned>(40 + i)),
                i * pace, i % 2 == 0 ? 1 : 0.8);
    }
    return all;
}
// A thing set down by hand touches twice: the second blow comes 0.075 seconds later, weaker and a
// little lower. The thud stands for what it is put on, and has the same pitch for every material.
Wave placed(Stuff stuff, double hertz, unsigned seed) {
    return hit(stuff, hertz, 0.6, seed)
        .add(hit(stuff, hertz * 0.97, 0.5, seed + 1), 0.075, 0.35)
        .add(thud(150, seed), 0, 0.35)
        .room(0.5, 0.12);
}
// A hand takes hold of the cover, pages rustle, and the book comes to rest.
Wave bookMoved(double end) {
    // Here `end` is a pitch, not a time: that of the last thud. The first thud is half as high
    // again, so 160 gives 240 and then 160, and the book seems to settle.
    return thud(end * 1.5, 5).volume(0.5).add(rustle(0.4, 90, 3), 0, 0.5).add(thud(end, 4), 0.32);
}
Wave lockedRattle() {
    Wave all;
    // Four pulls, 0.13 seconds apart, weaken from 1 to 0.4.
    for (unsigned i = 0; i < 4; ++i) {
        // A latch uses its seed and the next two, so steps of 3 keep neighbouring pulls from
        // sharing a blow.
        all.add(latch(i * 3), i * 0.13, 1 - 0.2 * i).add(thud(130, i), 0.01 + i * 0.13, 0.5);
    }
    return all;
}
// Both kicks share their first part, so a change there is heard in each. The room comes last and
// covers the flying door too.
Wave cubbieKick(bool isLast) {
    Wave kick = thud(90, 1);
    kick.add(hit(Stuff::sheet, 150, 0.6, 2), 0, 1.2)
        .add(creak(0.5, from(190, 90, 0.5), Stuff::sheet, 700, 3), 0.1, 0.5);
    // After the second blow at 0.3 everything overlaps: bits of metal from 0.32, the hinge from
    // 0.4 to 1.2, and the door's stop at 1.15, just before the hinge is done.
    if (isLast) {
        // It gives way, and flies open.
        kick.add(hit(Stuff::sheet, 110, 0.9, 4), 0.3, 1.6)
            .add(splinters(0.9, 40, Stuff::metal, 700, 3000, 5), 0.32, 0.5)
            .add(creak(0.8, from(160, 60, 0.8), Stuff::sheet, 500, 6), 0.4, 0.5)
            .add(hit(Stuff::sheet, 85, 0.5, 7), 1.15, 0.9);
    }
    return kick.room(1.2, 0.25);
}

}  // namespace

// Each name becomes a file name, so a new spelling makes a different file. The number after it
// sets the loudness against other sounds, while the numbers inside a recipe only balance its
// layers.
Recipes things() {
    using enum Stuff;
    return {
        // Steps: on stone and tiles, in boots on wood, in blood.
        {"Footstep_Forward_Default", 0.17, [] { return walk(stone, 260, false, 2, 0.42); }},
        {"Footstep_Turn_Default", 0.13, [] { return walk(stone, 290, false, 2, 0.24); }},
        {"Footstep_Forward_BootsOnWood", 0.18, [] { return walk(wood, 135, false, 2, 0.45); }},
        {"Footstep_Turn_BootsOnWood", 0.14,
         [] {
             // The creak starts just before the second step at 0.25, as if the weight shifted onto
             // a loose board.
             return walk(wood, 150, false, 2, 0.25).add(creak(0.4, 45, wood, 380, 5), 0.2, 0.3);
         }},
        {"Footstep_Forward_Blood", 0.18, [] { return walk(stone, 220, true, 2, 0.45); }},
        {"Footstep_Turn_Blood", 0.15, [] { return walk(stone, 240, true, 2, 0.28); }},

        // Doors.
        {"DoorOpen", 0.5, [] { return latch(1).add(hinge(1.5, 95, 2), 0.15, 0.8).room(0.9, 0.2); }},
        {"DoorClose", 0.5,
         [] {
             // The volume stands before the adds and so quiets only the hinge. The thud and the
             // latch follow 0.02 seconds apart, as the hinge ends.
             return hinge(0.7, 120, 3)
                 .volume(0.4)
                 .add(thud(95, 4), 0.66)
                 .add(latch(5), 0.68, 0.6)
                 .room(0.9, 0.22);
         }},
        {"DoorOpenClose", 0.5,
         [] {
             // The hinge is over at about 1.02, which leaves a short silence before the door falls
             // shut at 1.25.
             return latch(1)
                 .volume(0.7)
                 .add(hinge(0.9, 110, 2), 0.12, 0.5)
                 .add(thud(98, 4), 1.25)
                 .add(latch(5), 1.27, 0.6)
                 .room(0.9, 0.22);
         }},
        {"DoorAjarWalkThrough", 0.45,
         [] {
             // The three steps fall at 0.7, 1.12 and 1.54, so the walk begins while the hinge
             // still moves.
             return hinge(1.2, 80, 7)
                 .volume(0.7)
                 .add(walk(stone, 260, false, 3, 0.42), 0.7, 0.8)
                 .room(0.8, 0.2);
         }},
        {"DoorLockUnlockGeneral", 0.45,
         [] {
             // The bolt moves, and stops.
             return scrape(0.14, iron, 900, 2)
                 .volume(0.4)
                 .add(hit(iron, 430, 0.7, 1), 0.12)
                 .add(thud(160, 2), 0.125, 0.8)
                 .add(latch(3), 0.3, 0.35)
                 .room(0.7, 0.2);
         }},
        {"DoorLockUnlockGeneral_withClick", 0.45,
         [] {
             // The same bolt as in the recipe above, 0.4 seconds later: 0.12 becomes 0.52, 0.125
             // becomes 0.525 and 0.3 becomes 0.7. Change both together if they are to stay one
             // lock.
             return latch(9)
                 .volume(0.7)
                 .add(scrape(0.14, iron, 900, 2), 0.4, 0.4)
                 .add(hit(iron, 430, 0.7, 1), 0.52)
                 .add(thud(160, 2), 0.525, 0.8)
                 .add(latch(3), 0.7, 0.35)
                 .room(0.7, 0.2);
         }},
        {"KeyTurn", 0.4, [] { return keyInLock(4).room(0.4, 0.12); }},
        {"PadlockOpenDrop", 0.45,
         [] {
             // The padlock bounces: the gaps shrink from 0.17 to 0.09 seconds, and the strength
             // halves each time.
             return keyInLock(6)
                 .add(hit(metal, 900, 0.9, 2), 1)
                 .add(hit(metal, 960, 0.8, 3), 1.17, 0.5)
                 .add(hit(metal, 930, 0.8, 4), 1.26, 0.25)
                 .room(0.5, 0.15);
         }},
        {"PlacingDoorHandle", 0.4,
         [] { return slide(0.3, iron, 900, 1).volume(0.5).add(latch(2), 0.3); }},
        {"AmbulanceDoorOpen", 0.5,
         [] {
             return latch(5)
                 .add(hit(sheet, 190, 0.5, 2), 0.07, 0.9)
                 .add(creak(0.7, 130, sheet, 700, 3), 0.2, 0.3);
         }},
        {"AmbulanceDoorClose", 0.5,
         [] {
             return hit(sheet, 130, 0.6, 2)
                 .add(thud(95, 3))
                 .add(latch(4), 0.02, 0.7)
                 .room(0.4, 0.1);
         }},
        {"MorgeElevatorOpening", 0.5,
         [] {
             // Levered open with an iron bar.
             return scrape(0.5, iron, 620, 1)
                 .volume(0.6)
                 .add(creak(0.6, from(60, 190, 0.6), sheet, 480, 2), 0.1)
                 .add(hit(sheet, 110, 0.8, 3), 0.65, 1.4)
                 .add(slide(0.8, sheet, 240, 4), 0.7, 0.5)
                 .add(thud(80, 5), 1.45)
                 .room(1.4, 0.3);
         }},
        {"SancFloorboardMove", 0.45,
         [] {
             // The start is trimmed before the other layers are added, so their times count from
             // the first audible creak.
             return creak(0.6, 55, wood, 350, 1)
                 .trimStart()
                 .add(slide(0.6, wood, 300, 2), 0.3, 0.4)
                 .add(thud(130, 3), 0.9);
         }},
        {"windowBang", 0.9,
         [] {
             // The window strikes once, then rebounds at 0.34 with the same two materials, much
             // weaker.
             return hit(glass, 330, 0.4, 1)
                 .volume(0.5)
                 .add(thud(120, 2))
                 .add(thud(130, 4), 0.34, 0.4)
                 .add(hit(glass, 350, 0.4, 3), 0.34, 0.2)
                 .room(0.8, 0.2);
         }},
        {"SancDoorKnockSequence", 0.9,
         [] {
             // The knocks fall when the picture shakes.
             Wave all(9);
             // Seven dull steps approach between 0.3 and 3.6 seconds, well before the first knock.
             // The low-pass puts them behind the door; the knocks don't get it.
             all.add(walk(wood, 130, false, 7, 0.55).lowPass(700), 0.3, 0.35)
                 .add(rumble(9, 3).lowPass(160).peaksAt(0.3).fade(2, 2));
             for (double at : {5.054, 6.463, 7.837}) {
                 // Each time gives a double knock, 0.19 seconds apart, the second one weaker. The
                 // last falls at 8.027, which leaves nearly a second of the nine for its echo.
                 for (unsigned knock = 0; knock < 2; ++knock) {
                     all.add(thud(110, knock), at + 0.19 * knock, 1 - 0.3 * knock)
                         .add(hit(wood, 230, 0.6, knock), at + 0.19 * knock, 0.7 - 0.2 * knock);
                 }
             }
             return all.room(1.4, 0.35);
         }},

        // Furniture.
        {"DrawerOpen", 0.4,
         [] { return slide(0.55, wood, 280, 1).volume(0.7).add(thud(180, 2), 0.52, 0.6); }},
        {"DrawerClose", 0.4, [] { return slide(0.4, wood, 290, 3).add(thud(160, 4), 0.38); }},
        {"CabinetOpen", 0.4,
         [] { return latch(2).volume(0.7).add(hinge(0.7, 140, 8), 0.08, 0.7); }},
        {"CabinetClose", 0.4,
         [] {
             // The thud and the latch fall just before the short hinge ends, so the movement seems
             // to be stopped by them.
             return hinge(0.3, 160, 9).volume(0.7).add(thud(180, 1), 0.28).add(latch(3), 0.29, 0.4);
         }},
        {"CabinetLocked_mixed2", 0.4, lockedRattle},
        {"Cubbie_Open_2", 0.5,
         [] {
             // A tray rolls out of the wall.
             return latch(1)
                 .volume(0.8)
                 .add(slide(1.1, sheet, 260, 2), 0.15, 0.5)
                 .add(scatter(1.1, 30, 4, [](unsigned g) { return hit(iron, 700, 0.6, g); }), 0.15,
                      0.25)
                 .add(hit(sheet, 140, 0.6, 3), 1.2)
                 .add(thud(90, 5), 1.2)
                 .room(1.4, 0.3);
         }},
        {"CubbieSqueakKick", 0.99, [] { return cubbieKick(false); }},
        {"CubbieSqueakKickFinalKick", 1.08, [] { return cubbieKick(true); }},
        {"CaseOpen", 0.35,
         [] { return latch(1).add(latch(4), 0.22).add(hinge(0.4, 170, 2), 0.42, 0.35); }},
        {"CaseClose", 0.35,
         [] { return thud(210, 1).add(latch(2), 0.17, 0.8).add(latch(3), 0.34, 0.8); }},
        {"SafeClose", 0.5,
         [] {
             return hit(iron, 150, 0.6, 1).add(thud(80, 2)).add(latch(3), 0.14, 0.5).room(0.8, 0.2);
         }},
        {"SafeUnlock", 0.45,
         [] {
             // The bolt slides from 0.1 to 0.4 and strikes its end exactly then, with iron and
             // thud together.
             return hit(iron, 520, 0.7, 1)
                 .volume(0.7)
                 .add(slide(0.3, iron, 480, 2), 0.1, 0.35)
                 .add(hit(iron, 260, 0.6, 3), 0.4)
                 .add(thud(120, 4), 0.4, 0.7)
                 .room(0.7, 0.2);
         }},
        {"dormTableMove", 0.5,
         [] {
             // The slips quicken from 60 to 130 a second while the table gets going; the thud
             // stops it just before the end.
             return creak(0.75, from(60, 130, 0.7), wood, 260, 1)
                 .add(slide(0.75, wood, 180, 2), 0, 0.7)
                 .add(thud(110, 3), 0.72, 0.8);
         }},
        {"clickDistantBedSlide", 0.45,
         [] {
             // The slide and its thud are joined first, so that one low-pass muffles both and
             // leaves the latch clear. The thud's 1.2 counts from the slide, and so is heard at
             // 1.8.
             return latch(1)
                 .add(slide(1.2, wood, 200, 2).add(thud(100, 3), 1.2).lowPass(1800), 0.6, 0.7)
                 .room(1.8, 0.5);
         }},
        {"clickRoofPanelSlide", 0.45,
         [] {
             // The slide runs from 0.3 to 1.9, where the iron and the thud end it. The rumble goes
             // on 0.1 seconds longer, so that its fade covers the stop.
             return latch(1)
                 .volume(0.7)
                 .add(slide(1.6, iron, 280, 2), 0.3, 0.6)
                 .add(rumble(1.7, 4).lowPass(240).peaksAt(0.5).fade(0.3, 0.3), 0.3)
                 .add(hit(iron, 140, 0.5, 3), 1.9)
                 .add(thud(90, 5), 1.9)
                 .room(2.2, 0.4);
         }},
        {"ButtonClickPaintingSlide", 0.45,
         [] {
             // The thud at 1.18 falls just before the slide ends at 1.2, so no gap opens between
             // them.
             return latch(1)
                 .volume(0.7)
                 .add(slide(0.9, wood, 330, 2), 0.3, 0.6)
                 .add(thud(150, 3), 1.18);
         }},
        {"PaintingSlide", 0.4,
         [] { return slide(0.8, wood, 340, 4).volume(0.7).add(thud(170, 3), 0.78, 0.7); }},
        {"PaintingFlip", 0.4,
         [] {
             return slide(0.25, wood, 440, 5)
                 .volume(0.5)
                 .add(hit(wood, 320, 0.6, 2), 0.25)
                 .add(hit(wood, 330, 0.5, 3), 0.35, 0.4);
         }},
        {"RemovingFamilyPortraitMixdown", 0.45,
         [] {
             return slide(0.5, wood, 360, 6)
                 .volume(0.5)
                 .add(hit(metal, 1800, 0.7, 1), 0.5, 0.3)
                 .add(thud(170, 2), 0.7)
                 .add(rustle(0.5, 60, 2), 0.95, 0.5);
         }},
        {"HangmanDropCabinetSlide", 0.9,
         [] {
             // The rope creaks while he hangs; he falls at 3 s; then the cabinet moves.
             return creak(2.9, from(24, 55, 2.9), wood, 420, 1)
                 .volume(0.6)
                 .add(creak(2.4, 18, wood, 300, 6), 0.5, 0.4)
                 .add(hit(iron, 480, 0.7, 7), 2.85, 0.7)
                 .add(thud(75, 2), 3.07, 1.6)
                 .add(hit(wood, 140, 0.4, 8), 3.07, 0.8)
                 .add(slide(1.3, wood, 180, 3), 3.6, 0.6)
                 .add(thud(105, 4), 4.85)
                 .room(1.3, 0.3);
         }},
        {"CandlePlaceMirrorSlide", 0.45,
         [] {
             // Glass and stone slide together from 0.7 to 2, and the thud falls where both end.
             // The volume quiets only the candle.
             return placed(iron, 900, 1)
                 .volume(0.7)
                 .add(slide(1.3, glass, 620, 2), 0.7, 0.35)
                 .add(slide(1.3, stone, 240, 4), 0.7, 0.5)
                 .add(thud(105, 3), 2)
                 .room(1, 0.25);
         }},
        {"WallSlide", 0.5, [] { return stoneSlide(1.8, 1); }},
        {"EmblemFallDownChimney", 0.45,
         [] {
             // It bounces from wall to wall, ever nearer.
             Wave fall;
             // The blows come ever faster, at 0, 0.182, 0.348 and so on to 0.938, with gaps that
             // shrink from 0.182 to 0.086. The square term would turn time back after i = 12, so
             // more bounces need a smaller factor. The metal's strength grows from 0.25 to 0.81.
             for (unsigned i = 0; i < 8; ++i) {
                 fall.add(hit(metal, 760 + 45 * (i % 3), 0.8, i), 0.19 * i - 0.008 * i * i,
                          0.25 + 0.08 * i)
                     .add(hit(stone, 320, 0.6, i), 0.19 * i - 0.008 * i * i, 0.2 + 0.05 * i);
             }
             // The room is put on before the landing is added: the fall echoes in the chimney, but
             // the landing sounds dry and close.
             return fall.room(1.1, 0.4)
                 .add(hit(metal, 640, 0.9, 9), 1.35)
                 .add(thud(180, 2), 1.35, 0.5);
         }},

        // Paper, cloth, soft things.
        {"BookOpen", 0.3, [] { return bookMoved(240); }},
        {"BookClose", 0.35, [] { return bookMoved(160); }},
        {"newspaperPickup", 0.35, [] { return rustle(0.75, 130, 1); }},
        {"newpaperPutdown", 0.35, [] { return rustle(0.5, 120, 2).add(thud(190, 3), 0.42, 0.35); }},
        {"ViewNote", 0.3, [] { return rustle(0.38, 80, 3); }},
        {"PutPaperUp", 0.3,
         [] { return rustle(0.42, 90, 4).volume(0.8).add(hit(wood, 400, 0.6, 2), 0.42, 0.6); }},
        {"PaperUnderDoor", 0.3,
         [] {
             // The filter's center rises as the sheet slides through. The peak is set after the
             // filter, which takes away much of the noise, so the rustle is mixed with a known
             // strength.
             return noise(0.55, 5)
                 .bandPass(from(2000, 3400, 0.5), 0.9)
                 .fade(0.12, 0.25)
                 .peaksAt(0.6)
                 .add(rustle(0.5, 40, 6), 0, 0.5);
         }},
        {"ImageWoosh", 0.3,
         [] {
             // The center rises from 300 to 2200 hertz at 0.3 seconds and is back near 300 at 0.6.
             // Soon after that the sine would pull it below zero, so a longer noise needs a slower
             // one.
             return noise(0.6, 8)
                 .bandPass([](double t) { return 300 + 1900 * std::sin(5.2 * t); }, 1.2)
                 .fade(0.25, 0.3)
                 .trimStart();
         }},
        {"ChalkWriting", 0.3,
         [] {
             // About 11 strokes in 1.6 seconds, each a tap and a short drag. The pitch is picked
             // evenly here, since the range is narrow.
             return scatter(1.6, 7, 3, [](unsigned g) {
                 return scrape(0.15, stone, Chance(g)(1500, 2400), g)
                     .volume(0.5)
                     .add(hit(stone, 800, 0.9, g))
                     .fade(0, 0.04);
             });
         }},
        {"MoveSoftThing", 0.3,
         [] {
             return noise(0.5, 3).bandPass(700, 0.5).fade(0.2, 0.25).peaksAt(0.6).trimStart().add(
                 thud(130, 2), 0.4, 0.4);
         }},
        {"MuffledPlacement", 0.35, [] { return thud(140, 4).lowPass(700); }},
        {"Squishy", 0.4,
         [] {
             // The filter weakens the splash, so it is brought back to a peak of 1 before the thud
             // is mixed in.
             return splash(0.5, 190, 2).bandPass(600, 0.5).peaksAt(1).add(thud(120, 1), 0, 0.4);
         }},
        {"WordSearchBloodSmear", 0.3,
         [] {
             return noise(0.35, 2)
                 .bandPass(from(1500, 600, 0.35), 1.2)
                 .fade(0.05, 0.15)
                 .peaksAt(0.7)
                 .add(splash(0.35, 90, 3), 0, 0.6);
         }},
        {"DiskDropCarpet", 0.3,
         [] {
             // The low-pass comes last and dulls the disk, its bounce and the thud alike, as a
             // carpet would.
             return hit(plastic, 520, 0.4, 1)
                 .add(thud(170, 2), 0, 0.6)
                 .add(hit(plastic, 580, 0.4, 3), 0.1, 0.4)
                 .lowPass(2200);
         }},
        {"PenFishingforKeyMixdown", 0.35,
         [] {
             // The plastic rattles for 1.4 seconds before the metal answers, and the drag starts
             // 0.1 later.
             return scatter(1.4, 9, 2,
                            [](unsigned g) { return hit(plastic, Chance(g)(600, 1100), 0.8, g); })
                 .volume(0.6)
                 .add(hit(metal, 2300, 0.9, 3), 1.4)
                 .add(slide(0.35, metal, 2100, 4), 1.5, 0.4);
         }},

        // Tools, and things put down.
        {"MovingThingswithPlank", 0.45,
         [] {
             return slide(0.9, wood, 230, 3)
                 .volume(0.7)
                 .add(creak(0.7, 70, wood, 360, 4), 0.15, 0.6)
                 .add(thud(120, 5), 0.95);
         }},
        {"WoodDrop", 0.45,
         [] {
             return thud(150, 1)
                 .add(hit(wood, 260, 0.7, 2), 0, 0.7)
                 .add(hit(wood, 280, 0.6, 3), 0.17, 0.6)
                 .add(hit(wood, 300, 0.6, 4), 0.27, 0.3)
                 .room(0.4, 0.1);
         }},
        {"WoodenBlockHit", 0.35,
         [] { return hit(wood, 430, 0.8, 1).add(hit(wood, 560, 0.7, 2), 0.008, 0.6); }},
        {"PlaceMetalOnMetal", 0.4, [] { return placed(metal, 620, 2); }},
        {"PlacingCutlery", 0.3, [] { return placed(metal, 1900, 3); }},
        {"PlacingGlass", 0.3, [] { return placed(glass, 1400, 4).cut(0.9).fade(0, 0.5); }},
        {"PlacingMug", 0.3, [] { return placed(china, 850, 5); }},
        {"PlacingPlate", 0.3, [] { return placed(china, 1250, 6); }},
        {"PlacingPlacemat", 0.25,
         [] { return rustle(0.3, 50, 7).volume(0.6).add(thud(170, 3), 0.22, 0.6); }},
        {"potLidRemove", 0.35,
         [] {
             return hit(metal, 520, 0.6, 2)
                 .add(slide(0.25, sheet, 700, 3), 0, 0.5)
                 .cut(0.9)
                 .fade(0, 0.5);
         }},
        {"AxeChoppingWood", 0.55,
         [] {
             return thud(130, 1)
                 .add(hit(wood, 300, 1, 2))
                 .add(splinters(0.6, 60, wood, 600, 3000, 3), 0.02, 0.5)
                 .room(0.5, 0.12);
         }},
        {"AxeHittingStone", 0.5,
         [] {
             // The blade's ring is faded before the stone and the chips are added, so these keep
             // their own length.
             return hit(metal, 1150, 1, 1)
                 .cut(0.7)
                 .fade(0, 0.4)
                 .add(hit(stone, 420, 1, 2))
                 .add(splinters(0.4, 40, stone, 900, 4000, 3), 0.03, 0.3)
                 .room(0.8, 0.2);
         }},
        {"knife-impact-glass-scratch-hit-stab-04", 0.45,
         [] {
             // The glass is damped first. The slips then come 900 to 1500 times a second, so fast
             // that they are heard as a squeal instead of single ticks.
             return hit(glass, 900, 1, 1)
                 .cut(0.7)
                 .fade(0, 0.4)
                 .add(creak(0.6, from(900, 1500, 0.6), glass, 2600, 2), 0.05, 0.7);
         }},
        {"Metal_Scrape_Saw_Blade_Drag", 0.45,
         [] {
             // It grates, tooth by tooth, and doesn't ring.
             return creak(1.2, from(60, 150, 1.2), iron, 1300, 2)
                 .add(scrape(1.2, iron, 2100, 1), 0, 0.5)
                 .add(noise(1.2, 3).bandPass(from(2500, 4000, 1.2), 0.6).fade(0.1, 0.4), 0, 0.1)
                 .room(0.5, 0.15);
         }},
        {"GlassBreak", 0.9, [] { return shatter(1); }},
        {"Oilcan", 0.35,
         [] {
             // Its bottom pops in and out.
             return hit(sheet, 620, 0.5, 1)
                 .cut(0.25)
                 .fade(0, 0.15)
                 .add(splash(0.5, 40, 2), 0.12, 0.5)
                 .add(hit(sheet, 540, 0.5, 3).cut(0.25).fade(0, 0.15), 0.5, 0.8);
         }},

        // Water and fire.
        {"PlungerinMorgue", 0.45,
         [] {
             Wave all;
             // Three plunges, at 0, 0.45 and 0.9; each splash is done before the next one. The
             // drain follows at 1.4.
             for (unsigned i = 0; i < 3; ++i) {
                 all.add(splash(0.4, 160, i), i * 0.45)
                     .add(thud(120, i).lowPass(600), i * 0.45, 0.8);
             }
             // The water gurgles away.
             const Wave gulps = wander(2.6, 5, 4);
             // The center sinks from 900 to 420 hertz while the water runs out; the peak is
             // restored after the filter, before the gulps shape it.
             Wave drain = splash(2.6, 230, 9).bandPass(from(900, 420, 2.6), 0.8).peaksAt(1);
             // Both sizes are checked, because a bubble that starts late may make the splash
             // longer than the gulps. What lies beyond them is left to the fade.
             for (size_t i = 0; i < drain.size() && i < gulps.size(); ++i)
                 drain[i] *= 0.3f + std::abs(gulps[i]);
             return all.add(drain.fade(0.1, 0.9), 1.4, 0.9).room(0.9, 0.25);
         }},
        {"PlungerinMorgue_noDrain", 0.4,
         [] {
             return splash(0.4, 160, 1)
                 .add(thud(120, 2).lowPass(600), 0, 0.8)
                 .add(splash(0.4, 150, 3), 0.5)
                 .add(thud(120, 4).lowPass(600), 0.5, 0.6)
                 .room(0.9, 0.25);
         }},
        {"PouringGas", 0.35, [] { return splash(2.6, 260, 4).fade(0.15, 0.6).trimStart(); }},
        {"DousingSanctuaryFire", 0.9,
         [] {
             // The hiss of steam loses its low part as the high-pass climbs from 1800 to 5500
             // hertz, and outlasts the splash by about two seconds.
             return splash(1.2, 260, 1)
                 .add(noise(3.2, 2).highPass(from(1800, 5500, 3)).fade(0.08, 2.6), 0.12, 0.5)
                 .room(1.1, 0.25);
         }},
        {"ZippoLightFire", 0.35,
         [] {
             // The lid at 0, the flint at 0.27, a puff at 0.33 and the flame from 0.4 overlap, so
             // that the spark seems to light it.
             return hit(metal, 2600, 0.9, 1)
                 .cut(0.3)
                 .fade(0, 0.2)
                 .add(scrape(0.09, iron, 3200, 2), 0.27, 0.8)
                 .add(noise(0.35, 4).lowPass(1800).fade(0.03, 0.3), 0.33, 0.5)
                 .add(fire(0.8, 3).fade(0.05, 0.5), 0.4, 0.6);
         }},
        {"ZippoLightFire_fail", 0.35,
         [] {
             // Lid and first strike have the same numbers and seeds as in the recipe above, so the
             // two can't be told apart until the flame fails to come. A second strike follows at
             // 0.62, a little higher.
             return hit(metal, 2600, 0.9, 1)
                 .cut(0.3)
                 .fade(0, 0.2)
                 .add(scrape(0.09, iron, 3200, 2), 0.27, 0.8)
                 .add(scrape(0.08, iron, 3350, 5), 0.62, 0.7);
         }},
    };
}
