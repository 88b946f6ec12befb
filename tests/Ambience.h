// What is heard and which particles are seen where the player stands.
#pragma once

#include <algorithm>
#include <sstream>
#include <string>
#include <vector>

#include "kvoCustomCode/ParticleSetup.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "tarnvel/musicmanager/MusicManager.h"

// The loops that are audible, each with the volume that it has or is fading to: "music/morgue 0.8".
inline std::vector<std::string> soundsHeard() {
    std::vector<std::string> heard;
    for (const MusicManager::ReservedChannel& each : tarnvel.musicManager->reservedChannels()) {
        if (!each.track || each.isFadingOut || sound::isPaused(each.channel)) continue;
        const double volume = std::min(each.volume, each.track->volume);
        if (volume == 0) continue;
        const std::string& file = each.track->file;
        const size_t name = file.find('/') + 1;
        std::ostringstream text;
        text << file.substr(name, file.find('.') - name) << ' ' << volume;
        heard.push_back(text.str());
    }
    return heard;
}

inline std::vector<std::string> particlesSeen() {
    std::vector<std::string> seen;
    for (const ParticleRow& row : particleFXConfigs()) {
        const bool isShown =
            row.isEffectFile() ? ParticleRadiance::isShown(row) : ParticleMoten::isShown(row);
        if (isShown) seen.push_back(row.type);
    }
    return seen;
}
