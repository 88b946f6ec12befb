// Dust, smoke, fire, sparks and the weather over the views.
#pragma once

#include <string>
#include <vector>

#include "main/ambience/ParticleMoten.h"
#include "main/ambience/ParticleRadiance.h"
#include "main/ambience/ParticleRow.h"

class Particles {
  public:
    explicit Particles(const std::vector<ParticleRow>& particleFXConfigs);

    void loadAndDisplay();  // makes the emitters match the view, the flags and the weather
    void removeAll();       // until the next redraw
    // Plays an effect file once, in the given group or over the view; the row's views and flags
    // don't matter. A second after its time it is removed, with any particles still in the air.
    void SingleShot(const ParticleRow& row, double milliseconds, const stage::Object& parent = {});

    // "raining", "snowing", or "" for none. Seen in the views that the "masterweather" rows list.
    std::string weatherCurrent() const;
    bool weatherIsOn() const;
    void weatherChange(const std::string& weather);
    void weatherChangetoRainning() { weatherChange("raining"); }
    void weatherChangetoSnowing() { weatherChange("snowing"); }
    void weatherOff() { weatherChange(""); }
    void weatherOn();  // brings back the last weather

    ParticleRadiance particleRadiance;
    ParticleMoten particleMoten;
};
