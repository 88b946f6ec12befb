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

    void loadAndDisplay();  // brings the emitters in line with the view
    void removeAll();       // until the next redraw
    // Plays an effect file once, whatever the row's views and flags, in the given group or over the
    // view. What still flies a second after its time goes with it.
    void SingleShot(const ParticleRow& row, double milliseconds, const stage::Object& parent = {});

    // "raining", "snowing" or "" for none; seen in the views of the rows "masterweather".
    std::string weatherCurrent() const;
    bool weatherIsOn() const;
    void weatherChange(const std::string& weather);
    void weatherChangetoRainning() { weatherChange("raining"); }
    void weatherChangetoSnowing() { weatherChange("snowing"); }
    void weatherOff() { weatherChange(""); }
    void weatherOn();  // the last one again

    ParticleRadiance particleRadiance;
    ParticleMoten particleMoten;
};
