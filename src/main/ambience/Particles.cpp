#include "main/ambience/Particles.h"

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/flags/Engine.h"

Particles::Particles(const std::vector<ParticleRow>& particleFXConfigs)
    : particleRadiance(particleFXConfigs), particleMoten(particleFXConfigs) {}

void Particles::loadAndDisplay() {
    particleRadiance.loadAndDisplay();
    particleMoten.loadAndDisplay();
}

void Particles::removeAll() {
    particleMoten.stopAndStartEmittersConditionally(true);
    particleRadiance.RemoveAll();
}

void Particles::SingleShot(const ParticleRow& row, double milliseconds,
                           const stage::Object& parent) {
    particleRadiance.SingleShot(row, milliseconds, parent);
}

std::string Particles::weatherCurrent() const {
    return tarnvel.switches->useParticleMtn ? tarnvel.flags->text(flag::_weatherCurrentConditions)
                                            : "";
}

bool Particles::weatherIsOn() const { return !weatherCurrent().empty(); }

void Particles::weatherChange(const std::string& weather) {
    if (!tarnvel.switches->useParticleMtn) return;
    if (weatherIsOn()) tarnvel.flags->set(flag::_weatherLastKnownConditions, weatherCurrent());
    tarnvel.flags->set(flag::_weatherCurrentConditions, weather);
}

void Particles::weatherOn() {
    if (!tarnvel.switches->useParticleMtn || weatherIsOn()) return;
    const std::string& last = tarnvel.flags->text(flag::_weatherLastKnownConditions);
    if (last.empty()) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: tarnvel.weatherOn was called but we don't have a weather pattern set :( ... "
            "not a big deal but no weather will be used");
    }
    weatherChange(last);
}
