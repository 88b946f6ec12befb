/*
 * Builds the list that ties particle effects to views, places and flags, and hands out one shared
 * copy of it. The helpers each fill in what a group of rows has in common, so the list itself
 * mostly shows what differs. Rows hold the ids of flags and not their values, so the list stays
 * the same while the story moves on.
 */
#include "kvoCustomCode/ParticleSetup.h"

#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Interface.h"
#include "main/flags/Morgue.h"
#include "main/flags/Sanctuary.h"

namespace {

// The electric boxes of the sterile room smoke from their short circuit until the lights go out.
ParticleRow burntBox(const char* type, FlagId isBurnt, std::vector<int> views, double x, double y) {
    // The three boxes share their views and type, so their rows differ just in flag and position.
    return {.type = type,
            .forceStartFlag = isBurnt,
            .forceStopFlag = flag::lightsTurnedOff,
            .allowMultiple = true,
            .viewList = std::move(views),
            .xPos = x,
            .yPos = y};
}

// Names no views and no position: with this viewListType the row depends on the flag in flagList
// instead.
ParticleRow dust(const char* type, FlagId isInTheAir) {
    return {.type = type, .viewListType = ParticleRow::flag, .flagList = {isInTheAir}};
}

// Several flames side by side, about as wide as the hearth.
void addHearth(std::vector<ParticleRow>& rows, int view, double x, double y, double width,
               const ParticleRow& when) {
    // With x 686 and width 200 the flames stand at 646, 686 and 726. Just the middle one smokes,
    // and it is the largest: its scale is 200 / 300, about 0.67, against 0.47 at the sides.
    for (const double place : {-0.2, 0.0, 0.2}) {
        // The copy carries the flags over. Type, view, position and scale are overwritten below,
        // so setting them in `when` has no effect.
        ParticleRow row = when;
        row.type = place == 0 ? "fire" : "fire_noSmoke";
        row.viewList = {view};
        row.xPos = x + place * width;
        row.yPos = y;
        row.scale = (place == 0 ? 1 : 0.7) * width / 300;
        rows.push_back(row);
    }
}

void addFires(std::vector<ParticleRow>& rows) {
    // This fire has separate flags for start and stop, while the other two groups follow a single
    // flag.
    const ParticleRow sanctuary{.forceStartFlag = flag::startSancFire,
                                .forceStopFlag = flag::stopSancFire};
    addHearth(rows, 4035, 686, 524, 200, sanctuary);
    addHearth(rows, 4048, 1096, 666, 150, sanctuary);
    const ParticleRow atrium{.playIfThisFlagTrue = flag::atriumFireLit};
    addHearth(rows, 4548, 700, 740, 250, atrium);
    addHearth(rows, 4551, 1180, 580, 110, atrium);
    const ParticleRow wreck{.playIfThisFlagTrue = flag::doFireRain};
    addHearth(rows, 4274, 415, 495, 150, wreck);
    addHearth(rows, 4285, 660, 262, 80, wreck);
    // Embers come down where the blast has torn the ceiling.
    rows.push_back({.type = "sparks",
                    .viewList = {4274, 4285, 4305, 4307},
                    .xPos = 640,
                    .yPos = -20,
                    .rotation = 180,
                    .playIfThisFlagTrue = flag::doFireRain});
}

}  // namespace

const std::vector<ParticleRow>& particleFXConfigs() {
    // The function runs on the first call and never again, so the returned reference stays valid
    // and later calls cost nothing.
    static const std::vector<ParticleRow> all = [] {
        std::vector<ParticleRow> rows = {
            burntBox("rad_smoke", flag::sterileElectric1Off, {4343, 5859}, 434, 149),
            burntBox("rad_smoke", flag::sterileElectric2Off, {4343, 5859}, 453, 408),
            burntBox("rad_smoke", flag::sterileElectric3Off, {4343, 5859}, 469, 625),
            burntBox("rad_smoke_small", flag::sterileElectric1Off, {4323, 5839}, 883, 238),
            burntBox("rad_smoke_small", flag::sterileElectric2Off, {4323, 5839}, 873, 381),
            burntBox("rad_smoke_small", flag::sterileElectric3Off, {4323, 5839}, 864, 513),
            dust("rad_dustGlobal", flag::doNormalDustParticle),
            dust("rad_darkDustGlobal", flag::doDarkDustParticle),

            // Dust in the light beams of the opening room, before the story stirs up any.
            {.type = "rad_dustGlobal",
             .viewList = {5612, 5613, 5614, 5615, 5616, 5617, 5618, 5619}},
            // Sparks at the forced elevator door.
            {.type = "shortage",
             .viewList = {3999},
             .xPos = 585,
             .yPos = 62,
             .rotation = 180,
             .playIfThisFlagTrue = flag::morgueElevatorOpened},
            // The weather behind the sanctuary's window.
            {.type = "masterweather", .viewList = {4041}},
        };
        // Appended afterwards because every hearth expands to three rows.
        addFires(rows);
        return rows;
    }();
    return all;
}
