// Where and when a particle effect plays; a row of the placement list, or a one-off effect.
//
//     tarnvel.particles->SingleShot({.type = "rad_pourLiquid", .xPos = 600, .yPos = 400}, 3000);
#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "main/core/Flag.h"

struct ParticleRow {
    // "rad_smoke" is the effect file rad_smoke.rad; "fire" the library's effect of that name;
    // "masterweather" whatever the weather is.
    std::string type;
    std::string fileLocation = "kvoCustomCode/Particles";

    // If both flags are given, the effect is persistent: it runs from when the first is set until
    // the second is, wherever the player is.
    std::optional<FlagId> forceStartFlag = {}, forceStopFlag = {};
    bool allowMultiple = false;  // effect files: each row of a type has its own emitter

    enum ViewListType { include, exclude, flag };  // flag: in every view while all flags are set
    ViewListType viewListType = include;
    std::vector<int> viewList = {};
    std::vector<FlagId> flagList = {};

    // In content units and degrees. What isn't given keeps the effect's own value.
    std::optional<double> xPos = {}, yPos = {};
    std::optional<double> alpha = {}, scale = {}, rotation = {};

    std::optional<FlagId> playIfThisFlagTrue = {};
    bool muted = false;  // library effects: without their sound

    bool isEffectFile() const { return type.starts_with("rad_"); }
    bool isPersistent() const { return forceStartFlag && forceStopFlag; }
    bool listsView(int view) const { return std::ranges::find(viewList, view) != viewList.end(); }
};
