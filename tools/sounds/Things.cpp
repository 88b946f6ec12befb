#include <cmath>

#include "Sounds.h"
#include "Synth.h"

namespace {

Wave thud(double hertz, unsigned seed) {
    return hit(Stuff::wood, hertz, 0.15, seed) +
           tone(0.3, from(hertz * 0.9, hertz * 0.5, 0.2)).fade(0.002, 0.2).decay(0.06);
}
Wave rustle(double seconds, double density, unsigned seed) {
    return scatter(
               seconds, density, seed,
               [](unsigned grain) {
                   return noise(0.03, grain).band(Chance(grain)(1500, 6000), 1.2).fade(0.002, 0.02);
               })
        .add(noise(seconds, seed).band(3200, 0.6).fade(seconds * 0.4, seconds * 0.5), 0, 0.12);
}
Wave hinge(double seconds, double speed, unsigned seed) {
    return creak(
        seconds, [=](double t) { return speed * (0.6 + 0.7 * std::sin(3.1 * t / seconds)); },
        Stuff::wood, 260, seed);
}
Wave slide(double seconds, Stuff stuff, double hertz, unsigned seed) {
    return scrape(seconds, stuff, hertz, seed).loud([=](double t) {
        return std::sin(3.0 * t / seconds + 0.1);
    });
}
Wave stoneSlide(double seconds, unsigned seed) {
    Wave deep = rumble(seconds, seed);
    return slide(seconds, Stuff::stone, 140, seed)
        .add(deep.low(180).fade(0.15, 0.3), 0, 2.5)
        .add(thud(55, seed), seconds - 0.05, 1.2)
        .room(1.2, 0.3);
}
Wave keyInLock(unsigned seed) {
    return scatter(0.25, 40, seed, [](unsigned g) { return hit(Stuff::metal, 2400, 0.6, g); })
        .add(latch(seed), 0.3)
        .add(hit(Stuff::wood, 300, 0.5, seed), 0.38, 0.7);
}
Wave splash(double seconds, double density, unsigned seed) {
    // Bubbles: short rising tones.
    return scatter(seconds, density, seed,
                   [](unsigned grain) {
                       const double low = Chance(grain)(280, 1300);
                       return tone(0.05, from(low, low * 1.6, 0.05)).fade(0.004, 0.03);
                   })
        .add(noise(seconds, seed).low(2200).fade(0.03, seconds * 0.6), 0, 0.3);
}
Wave fire(double seconds, unsigned seed) {
    Wave roar = rumble(seconds, seed);
    return roar.band(160, 0.5).loud(1.6).add(scatter(seconds, 22, seed, [](unsigned grain) {
        return noise(0.012, grain).high(Chance(grain)(900, 3500)).fade(0.0005, 0.01).loud(1.2);
    }));
}
Wave shatter(unsigned seed) {
    return hit(Stuff::glass, 900, 1, seed)
        .add(noise(0.15, seed).high(2500).decay(0.03))
        .add(scatter(
                 1.1, [](double t) { return 90 * std::exp(-3 * t); }, seed,
                 [](unsigned grain) {
                     return hit(Stuff::glass, Chance(grain)(1800, 6000), 0.9, grain)
                         .cut(0.25)
                         .fade(0, 0.1);
                 }),
             0.03)
        .room(0.7, 0.2);
}
Wave step(Stuff floor, double hertz, bool isWet, unsigned seed) {
    Wave sole = noise(0.12, seed + 9);
    Wave step = hit(floor, hertz, 0.2, seed).loud(1.2);
    step.add(hit(floor, hertz * 1.3, 0.35, seed + 1), 0.075, 0.6)
        .add(sole.band(900, 0.8).fade(0.01, 0.09), 0.02, 0.25);
    if (isWet) step.add(splash(0.28, 70, seed), 0.02, 0.8);
    return step.room(0.5, 0.15);
}
Wave walk(Stuff floor, double hertz, bool isWet, int steps, double pace) {
    Wave all;
    for (int i = 0; i < steps; ++i) {
        all.add(step(floor, hertz * (i % 2 == 0 ? 1 : 1.08), isWet, static_cast<unsigned>(40 + i)),
                i * pace, i % 2 == 0 ? 1 : 0.85);
    }
    return all;
}
Wave placed(Stuff stuff, double hertz, unsigned seed) {
    return hit(stuff, hertz, 0.5, seed)
        .add(hit(stuff, hertz * 0.97, 0.4, seed + 1), 0.07, 0.4)
        .add(thud(140, seed), 0, 0.4)
        .room(0.4, 0.12);
}
Wave bookMoved(double end) { return rustle(0.4, 90, 3).add(thud(end, 4), 0.32, 0.9); }
Wave lockedRattle() {
    return latch(1)
        .add(thud(120, 2), 0.02, 0.7)
        .add(latch(3), 0.16, 0.8)
        .add(thud(130, 4), 0.2, 0.5)
        .add(latch(5), 0.33, 0.5);
}
Wave cubbieKick(bool isLast) {
    Wave kick = thud(70, 1).loud(2);
    kick.add(hit(Stuff::sheet, 130, 0.4, 2), 0, 1.2)
        .add(creak(0.5, from(90, 40, 0.5), Stuff::sheet, 300, 3), 0.08, 0.7);
    if (isLast) {
        kick.add(hit(Stuff::sheet, 95, 0.7, 4), 0.35, 1.6)
            .add(
                scatter(0.9, 14, 5,
                        [](unsigned g) { return hit(Stuff::metal, Chance(g)(500, 1500), 0.8, g); }),
                0.4, 0.7)
            .add(creak(0.9, from(50, 20, 0.9), Stuff::sheet, 240, 6), 0.5);
    }
    return kick.room(1, 0.25);
}

}  // namespace

Recipes things() {
    using enum Stuff;
    return {
        // Steps: on stone and tiles, in boots on wood, in blood.
        {"Footstep_Forward_Default", 0.55, [] { return walk(stone, 150, false, 2, 0.42); }},
        {"Footstep_Turn_Default", 0.4, [] { return walk(stone, 170, false, 2, 0.24); }},
        {"Footstep_Forward_BootsOnWood", 0.6, [] { return walk(wood, 95, false, 2, 0.45); }},
        {"Footstep_Turn_BootsOnWood", 0.45,
         [] {
             return walk(wood, 110, false, 2, 0.25).add(creak(0.3, 60, wood, 300, 5), 0.2, 0.3);
         }},
        {"Footstep_Forward_Blood", 0.6, [] { return walk(stone, 140, true, 2, 0.45); }},
        {"Footstep_Turn_Blood", 0.5, [] { return walk(stone, 150, true, 2, 0.28); }},

        // Doors.
        {"DoorOpen", 1, [] { return latch(1).add(hinge(1.5, 55, 2), 0.15).room(0.9, 0.2); }},
        {"DoorClose", 1,
         [] {
             return hinge(0.7, 70, 3)
                 .loud(0.6)
                 .add(thud(75, 4), 0.68, 2)
                 .add(latch(5), 0.7, 0.7)
                 .room(0.9, 0.2);
         }},
        {"DoorOpenClose", 1,
         [] {
             return latch(1)
                 .add(hinge(0.9, 60, 2), 0.12, 0.8)
                 .add(thud(78, 4), 1.3, 2)
                 .add(latch(5), 1.32, 0.7)
                 .room(0.9, 0.2);
         }},
        {"DoorAjarWalkThrough", 0.9,
         [] {
             return hinge(1.2, 45, 7)
                 .add(walk(stone, 150, false, 3, 0.42), 0.7, 0.8)
                 .room(0.8, 0.2);
         }},
        {"DoorLockUnlockGeneral", 0.9,
         [] {
             return hit(metal, 480, 0.5, 1)
                 .add(thud(130, 2), 0.02)
                 .add(latch(3), 0.2)
                 .room(0.6, 0.2);
         }},
        {"DoorLockUnlockGeneral_withClick", 0.9,
         [] {
             return latch(9)
                 .add(hit(metal, 480, 0.5, 1), 0.45)
                 .add(thud(130, 2), 0.47)
                 .add(latch(3), 0.65)
                 .room(0.6, 0.2);
         }},
        {"KeyTurn", 0.8, [] { return keyInLock(4); }},
        {"PadlockOpenDrop", 0.9,
         [] {
             return keyInLock(6)
                 .add(hit(metal, 700, 0.8, 2), 0.95, 1.3)
                 .add(hit(metal, 760, 0.7, 3), 1.12, 0.6)
                 .room(0.5, 0.15);
         }},
        {"PlacingDoorHandle", 0.8,
         [] { return slide(0.3, metal, 900, 1).add(latch(2), 0.3, 1.3); }},
        {"AmbulanceDoorOpen", 1,
         [] {
             return latch(5)
                 .add(hit(sheet, 160, 0.3, 2), 0.08)
                 .add(creak(0.7, 60, sheet, 420, 3), 0.15, 0.7);
         }},
        {"AmbulanceDoorClose", 1,
         [] {
             return hit(sheet, 110, 0.4, 2).loud(1.5).add(thud(80, 3), 0, 1.5).add(latch(4), 0.02);
         }},
        {"MorgeElevatorOpening", 1,
         [] {
             return scrape(0.5, metal, 420, 1)
                 .add(creak(0.5, from(30, 80, 0.5), sheet, 210, 2), 0.1, 1.5)
                 .add(hit(sheet, 90, 0.6, 3), 0.55, 2)
                 .add(slide(0.7, sheet, 180, 4), 0.6)
                 .room(1.3, 0.3);
         }},
        {"SancFloorboardMove", 0.9,
         [] {
             return creak(0.5, 70, wood, 230, 1)
                 .add(slide(0.6, wood, 260, 2), 0.2)
                 .add(thud(120, 3), 0.8, 1.3);
         }},
        {"windowBang", 1,
         [] {
             return hit(glass, 240, 0.15, 1)
                 .add(thud(95, 2), 0, 1.6)
                 .add(hit(glass, 250, 0.2, 3), 0.35, 0.5)
                 .room(0.7, 0.2);
         }},
        {"SancDoorKnockSequence", 1,
         [] {
             // The knocks fall on the pictures' shaking.
             Wave all(9);
             all.add(walk(wood, 95, false, 6, 0.55), 0.4, 0.4)
                 .add(rumble(9, 3).low(90).fade(2, 2), 0, 1.2);
             for (double at : {5.054, 6.463, 7.837}) {
                 for (int knock = 0; knock < 2; ++knock)
                     all.add(thud(85, static_cast<unsigned>(at + knock)), at + 0.19 * knock,
                             2.2 - knock * 0.5);
             }
             return all.room(1.4, 0.35);
         }},

        // Furniture.
        {"DrawerOpen", 0.8, [] { return slide(0.55, wood, 240, 1).add(thud(170, 2), 0.52, 0.8); }},
        {"DrawerClose", 0.8, [] { return slide(0.4, wood, 250, 3).add(thud(140, 4), 0.38, 1.5); }},
        {"CabinetOpen", 0.8, [] { return latch(2).add(hinge(0.6, 75, 8), 0.08, 0.8); }},
        {"CabinetClose", 0.8,
         [] {
             return hinge(0.3, 85, 9)
                 .loud(0.5)
                 .add(thud(160, 1), 0.28, 1.5)
                 .add(latch(3), 0.29, 0.5);
         }},
        {"CabinetLocked_mixed2", 0.8, lockedRattle},
        {"Cubbie_Open_2", 1,
         [] {
             return latch(1)
                 .add(slide(1.1, sheet, 170, 2), 0.15, 1.2)
                 .add(hit(sheet, 120, 0.4, 3), 1.2, 1.3)
                 .room(1.2, 0.3);
         }},
        {"CubbieSqueakKick", 1.1, [] { return cubbieKick(false); }},
        {"CubbieSqueakKickFinalKick", 1.2, [] { return cubbieKick(true); }},
        {"CaseOpen", 0.7,
         [] { return latch(1).add(latch(4), 0.22).add(hinge(0.4, 90, 2), 0.4, 0.5); }},
        {"CaseClose", 0.7, [] { return thud(190, 1).add(latch(2), 0.15).add(latch(3), 0.3); }},
        {"SafeClose", 1,
         [] {
             return hit(metal, 130, 0.3, 1)
                 .add(thud(60, 2), 0, 2)
                 .add(latch(3), 0.12)
                 .room(0.7, 0.2);
         }},
        {"SafeUnlock", 0.9,
         [] {
             return hit(metal, 420, 0.5, 1)
                 .add(slide(0.3, metal, 380, 2), 0.1)
                 .add(hit(metal, 210, 0.4, 3), 0.4, 1.4)
                 .room(0.6, 0.2);
         }},
        {"dormTableMove", 1,
         [] {
             return creak(0.7, from(50, 90, 0.7), wood, 170, 1)
                 .add(slide(0.7, wood, 130, 2))
                 .add(thud(90, 3), 0.68);
         }},
        {"clickDistantBedSlide", 0.9,
         [] {
             return latch(1)
                 .add(slide(1.2, wood, 140, 2), 0.5, 0.8)
                 .add(thud(70, 3), 1.7)
                 .low(2500)
                 .room(1.6, 0.5);
         }},
        {"clickRoofPanelSlide", 0.9,
         [] {
             return latch(1)
                 .add(slide(1.6, metal, 190, 2), 0.3)
                 .add(hit(metal, 110, 0.3, 3), 1.9, 1.5)
                 .room(2, 0.4);
         }},
        {"ButtonClickPaintingSlide", 0.9,
         [] { return latch(1).add(slide(0.9, wood, 300, 2), 0.3).add(thud(130, 3), 1.2); }},
        {"PaintingSlide", 0.8,
         [] { return slide(0.8, wood, 320, 4).add(thud(150, 3), 0.78, 0.8); }},
        {"PaintingFlip", 0.8,
         [] {
             return slide(0.25, wood, 420, 5)
                 .add(hit(wood, 300, 0.5, 2), 0.25, 1.3)
                 .add(hit(wood, 310, 0.4, 3), 0.34, 0.5);
         }},
        {"RemovingFamilyPortraitMixdown", 0.9,
         [] {
             return slide(0.5, wood, 350, 6)
                 .add(hit(metal, 1500, 0.5, 1), 0.5, 0.5)
                 .add(thud(150, 2), 0.7)
                 .add(rustle(0.4, 60, 2), 0.9);
         }},
        {"HangmanDropCabinetSlide", 1,
         [] {
             return creak(0.8, from(20, 60, 0.8), wood, 330, 1)
                 .add(thud(60, 2), 0.85, 2.5)
                 .add(slide(1.2, wood, 130, 3), 1.5)
                 .add(thud(85, 4), 2.7)
                 .room(1.3, 0.3);
         }},
        {"CandlePlaceMirrorSlide", 0.9,
         [] {
             return placed(metal, 700, 1)
                 .add(slide(1.3, glass, 420, 2), 0.7, 0.7)
                 .add(thud(90, 3), 2)
                 .room(0.9, 0.25);
         }},
        {"WallSlide", 1, [] { return stoneSlide(1.8, 1); }},
        {"EmblemFallDownChimney", 0.9,
         [] {
             Wave fall;
             for (int i = 0; i < 7; ++i)
                 fall.add(hit(metal, 620 + 40 * i, 0.7, static_cast<unsigned>(i)),
                          0.9 - 0.9 / (1 + i * 0.6) + i * 0.05, 0.4 + i * 0.1);
             return fall.add(hit(metal, 500, 0.8, 9), 1.2, 1.5).room(1, 0.35);
         }},

        // Paper, cloth, soft things.
        {"BookOpen", 0.6, [] { return bookMoved(220); }},
        {"BookClose", 0.7, [] { return bookMoved(130); }},
        {"newspaperPickup", 0.7, [] { return rustle(0.7, 130, 1); }},
        {"newpaperPutdown", 0.7, [] { return rustle(0.45, 120, 2).add(thud(160, 3), 0.4, 0.4); }},
        {"ViewNote", 0.6, [] { return rustle(0.35, 80, 3); }},
        {"PutPaperUp", 0.6,
         [] { return rustle(0.4, 90, 4).add(hit(wood, 400, 0.6, 2), 0.4, 0.5); }},
        {"PaperUnderDoor", 0.6,
         [] {
             return noise(0.5, 5)
                 .band(from(2200, 3400, 0.5), 0.9)
                 .fade(0.1, 0.25)
                 .loud(0.5)
                 .add(rustle(0.5, 40, 6));
         }},
        {"ImageWoosh", 0.6,
         [] {
             return noise(0.5, 8)
                 .band([](double t) { return 400 + 2600 * std::sin(6.2 * t); }, 1.2)
                 .fade(0.2, 0.25);
         }},
        {"ChalkWriting", 0.6,
         [] {
             return scatter(1.6, 7, 3, [](unsigned g) {
                 return noise(0.14, g)
                     .band(Chance(g)(2500, 4200), 4)
                     .fade(0.02, 0.05)
                     .add(hit(stone, 900, 0.7, g), 0, 0.6);
             });
         }},
        {"MoveSoftThing", 0.6,
         [] { return noise(0.5, 3).band(700, 0.6).fade(0.2, 0.25).add(thud(110, 2), 0.4, 0.3); }},
        {"MuffledPlacement", 0.7, [] { return thud(100, 4).low(900); }},
        {"Squishy", 0.8,
         [] { return splash(0.5, 130, 2).band(700, 0.6).add(thud(90, 1), 0, 0.6); }},
        {"WordSearchBloodSmear", 0.6,
         [] {
             return noise(0.35, 2)
                 .band(from(1500, 700, 0.35), 1.5)
                 .fade(0.05, 0.15)
                 .add(splash(0.35, 60, 3), 0, 0.6);
         }},
        {"DiskDropCarpet", 0.6,
         [] {
             return hit(plastic, 500, 0.3, 1)
                 .add(thud(150, 2), 0, 0.7)
                 .add(hit(plastic, 560, 0.3, 3), 0.1, 0.4)
                 .low(2800);
         }},
        {"PenFishingforKeyMixdown", 0.7,
         [] {
             return scatter(1.4, 9, 2,
                            [](unsigned g) { return hit(plastic, Chance(g)(600, 1100), 0.6, g); })
                 .add(hit(metal, 2100, 0.7, 3), 1.4, 1.4)
                 .add(slide(0.35, metal, 1900, 4), 1.45, 0.6);
         }},

        // Tools, and things put down.
        {"MovingThingswithPlank", 0.9,
         [] {
             return slide(0.9, wood, 210, 3)
                 .add(creak(0.6, 50, wood, 260, 4), 0.2)
                 .add(thud(100, 5), 0.95, 1.4);
         }},
        {"WoodDrop", 0.9,
         [] {
             return thud(130, 1)
                 .add(hit(wood, 190, 0.6, 2), 0.17, 0.8)
                 .add(hit(wood, 210, 0.5, 3), 0.27, 0.4);
         }},
        {"WoodenBlockHit", 0.7,
         [] { return hit(wood, 330, 0.7, 1).add(hit(wood, 420, 0.6, 2), 0.01, 0.6); }},
        {"PlaceMetalOnMetal", 0.8, [] { return placed(metal, 620, 2); }},
        {"PlacingCutlery", 0.6, [] { return placed(metal, 1900, 3); }},
        {"PlacingGlass", 0.6, [] { return placed(glass, 1500, 4); }},
        {"PlacingMug", 0.6, [] { return placed(china, 900, 5); }},
        {"PlacingPlate", 0.6, [] { return placed(china, 1300, 6); }},
        {"PlacingPlacemat", 0.5, [] { return rustle(0.25, 60, 7).add(thud(150, 3), 0.2, 0.5); }},
        {"potLidRemove", 0.7,
         [] { return hit(sheet, 620, 0.6, 2).add(slide(0.25, sheet, 700, 3), 0, 0.6); }},
        {"AxeChoppingWood", 1.1,
         [] {
             return thud(100, 1)
                 .loud(1.4)
                 .add(hit(wood, 260, 0.9, 2), 0, 1.4)
                 .add(scatter(0.5, 30, 3,
                              [](unsigned g) { return hit(wood, Chance(g)(500, 1500), 0.8, g); }),
                      0.03, 0.8);
         }},
        {"AxeHittingStone", 1,
         [] { return hit(metal, 780, 1, 1).loud(1.3).add(hit(stone, 300, 1, 2)).room(0.7, 0.2); }},
        {"knife-impact-glass-scratch-hit-stab-04", 0.9,
         [] {
             return hit(glass, 800, 0.9, 1)
                 .add(creak(0.5, from(500, 900, 0.5), glass, 2300, 2), 0.03, 0.7);
         }},
        {"Metal_Scrape_Saw_Blade_Drag", 0.9,
         [] {
             return scrape(1.8, metal, 760, 1)
                 .add(creak(1.8, from(60, 110, 1.8), metal, 1200, 2), 0, 0.6)
                 .room(1.2, 0.3);
         }},
        {"GlassBreak", 1, [] { return shatter(1); }},
        {"Oilcan", 0.7,
         [] {
             return hit(sheet, 700, 0.2, 1)
                 .add(splash(0.5, 25, 2), 0.1, 0.7)
                 .add(hit(sheet, 640, 0.2, 3), 0.5, 0.7);
         }},

        // Water and fire.
        {"PlungerinMorgue", 0.9,
         [] {
             Wave all;
             for (int i = 0; i < 3; ++i)
                 all.add(splash(0.4, 110, static_cast<unsigned>(i)), i * 0.45)
                     .add(thud(95, static_cast<unsigned>(i)), i * 0.45, 0.7);
             return all.add(splash(2.2, 120, 9).loud(from(1, 0.2, 2.2)), 1.5).room(0.8, 0.25);
         }},
        {"PlungerinMorgue_noDrain", 0.8,
         [] {
             return splash(0.4, 110, 1)
                 .add(thud(95, 2), 0, 0.7)
                 .add(splash(0.4, 100, 3), 0.5)
                 .room(0.8, 0.25);
         }},
        {"PouringGas", 0.7, [] { return splash(2.4, 150, 4).fade(0.2, 0.5); }},
        {"DousingSanctuaryFire", 1,
         [] {
             return splash(1.2, 150, 1)
                 .add(noise(3, 2).high(from(2200, 5500, 3)).fade(0.1, 2.3), 0.15, 1.1)
                 .room(1, 0.25);
         }},
        {"ZippoLightFire", 0.7,
         [] {
             return hit(metal, 2300, 0.6, 1)
                 .add(noise(0.12, 2).high(3000).fade(0.005, 0.08), 0.25, 0.9)
                 .add(fire(0.8, 3).fade(0.05, 0.6), 0.32);
         }},
        {"ZippoLightFire_fail", 0.7,
         [] {
             return hit(metal, 2300, 0.6, 1)
                 .add(noise(0.12, 2).high(3000).fade(0.005, 0.08), 0.25, 0.9)
                 .add(noise(0.1, 5).high(3200).fade(0.005, 0.07), 0.6, 0.8);
         }},
    };
}
