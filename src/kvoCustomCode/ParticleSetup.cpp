#include "kvoCustomCode/ParticleSetup.h"

namespace {

// The electric boxes of the sterile room smoke from their short circuit until the lights go out.
ParticleRow burntBox(const char* type, FlagId isBurnt, std::vector<int> views, double x, double y) {
    return {.type = type,
            .forceStartFlag = isBurnt,
            .forceStopFlag = flag::lightsTurnedOff,
            .allowMultiple = true,
            .viewList = std::move(views),
            .xPos = x,
            .yPos = y};
}

ParticleRow dust(const char* type, FlagId isInTheAir) {
    return {.type = type, .viewListType = ParticleRow::flag, .flagList = {isInTheAir}};
}

}  // namespace

const std::vector<ParticleRow>& particleFXConfigs() {
    static const std::vector<ParticleRow> rows = {
        burntBox("rad_smoke", flag::sterileElectric1Off, {4343, 5859}, 515, 240),
        burntBox("rad_smoke", flag::sterileElectric2Off, {4343, 5859}, 535, 480),
        burntBox("rad_smoke", flag::sterileElectric3Off, {4343, 5859}, 540, 675),
        burntBox("rad_smoke_small", flag::sterileElectric1Off, {4323, 5839}, 918, 286),
        burntBox("rad_smoke_small", flag::sterileElectric2Off, {4323, 5839}, 905, 425),
        burntBox("rad_smoke_small", flag::sterileElectric3Off, {4323, 5839}, 895, 555),
        dust("rad_dustGlobal", flag::doNormalDustParticle),
        dust("rad_darkDustGlobal", flag::doDarkDustParticle),
    };
    return rows;
}
