// Plays the effects of the particle library: those in the placement list, and the weather.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "main/ambience/ParticleRow.h"
#include "platform/particles/Emitter.h"
#include "platform/sound/Sound.h"
#include "tarnvel/gfx_particles/LibraryEffects.h"

class ParticleMoten {
  public:
    explicit ParticleMoten(const std::vector<ParticleRow>& rows);

    void loadAndDisplay() { stopAndStartEmittersConditionally(false); }
    // Starts and stops the emitters to match the view, the flags and the weather. With `stopAll`,
    // only persistent effects go on, out of sight.
    void stopAndStartEmittersConditionally(bool stopAll);

    static bool isShown(const ParticleRow& row);

  private:
    struct Instance {
        const LibraryEffect* effect;
        stage::Object group = {};
        particles::Emitter emitter = {};
        sound::Sound sound = {};
        sound::Channel soundChannel = 0;
    };
    struct Placed {
        ParticleRow row;
        std::string key;
        Instance instance;
    };

    void update(Placed& placed, bool stopAll);
    void updateWeather(bool stopAll);
    void create(Instance& instance, const std::string& key, bool muted = false);
    static void play(Instance& instance);
    static void silence(Instance& instance);
    static void rest(Instance& instance);

    std::vector<Placed> rows_;
    std::vector<ParticleRow> weatherRows_;
    std::map<std::string, Instance> weathers_;
    stage::Object FXGroup_, FXGroupBack_, WeaherGroup_;
};
