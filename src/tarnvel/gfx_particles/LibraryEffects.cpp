/*
 * Keeps a fixed table of named particle effects and builds emitters from its entries. A caller
 * looks an effect up by name with findLibraryEffect, checks for null, and passes the entry to
 * makeEmitter, which turns each attached particle type into a source. Some entries also name a
 * sound, which makeEmitter doesn't touch.
 */
#include "tarnvel/gfx_particles/LibraryEffects.h"

#include <algorithm>

#include "platform/stage/Screen.h"
#include "tarnvel/gfx_particles/ParticleTypes.h"

namespace {

const std::vector<LibraryEffect>& effects() {
    constexpr double width = screen::contentWidth, height = screen::contentHeight;
    // Built once, on the first call, and never changed, so pointers to its entries stay valid
    // until the program ends.
    static const std::vector<LibraryEffect> all = {
        {"fx_disco", 30, 50, 340, {{"Disco1", 10}}},
        {"fx_dust", 0, 0, 90, {{"DesertDust", 2}, {"RotorDust", 10}, {"Dirt", 15}}},
        {"fx_electric", 0, 0, 0, {{"Arcs", 7}}, "tarnvel/gfx_particles/electric/electric_arc.mp3"},
        {"fx_fire", 0, 0, 0, {{"Flame", 5}, {"FlameSmoke", 6}}},
        {"fx_fire_noSmoke", 0, 0, 0, {{"Flame", 8}}},
        {"fx_rain", 0, -30, 170, {{"Rain", 20}, {"RainDistance", 10}}},
        {"fx_screensplashes", 0, -30, 170, {{"ScreenSplashes", 5}}},
        {"fx_shiny", 0, -30, 0, {{"shinyParticle", 35}}},
        {"fx_shortage", 0, 0, 0, {{"WireShortSpark", 5, 200}}},
        {"fx_shower", 0, -30, 0, {{"Fountain", 35}}},
        {"fx_showerhead", 0, 0, 180, {{"Fountain", 25}, {"Fountain2", 10}}},
        {"fx_showersteam", 0, 0, 0, {{"Steam", 1}}},
        {"fx_smoke", 30, 50, 340, {{"Smoke", 4, 8000, 50}}},
        {"fx_sparks", 0, 0, 305, {{"SparkParticles", 50, 200}}},
        {"fx_splashes", 0, -30, 0, {{"Splats", 25}}},
        {"fx_ventsmoke", 0, 0, 90, {{"Smoke", 5}}},
        {"weather_raining",
         450,
         -100,
         170,
         {{"Rain", 30}, {"RainDistance", 10}},
         "tarnvel/gfx_particles/rain/rain.mp3"},
        {"weather_snowing",
         width / 2,
         0,
         180,
         {{"Snow", 25}, {"Smoke", 5}},
         "tarnvel/gfx_particles/snow/windsnow.mp3",
         {.x = width / 2, .y = height / 2, .radius = 400, .strength = 7, .rotation = 125}},
    };
    return all;
}

}  // namespace

// The name must match exactly, including case; an unknown one gives null. The caller doesn't own
// the result.
const LibraryEffect* findLibraryEffect(const std::string& name) {
    const auto effect = std::ranges::find(effects(), name, &LibraryEffect::name);
    return effect == effects().end() ? nullptr : &*effect;
}

particles::Emitter makeEmitter(const LibraryEffect& effect) {
    std::vector<particles::Source> sources;
    // One source per attached type: "fx_fire" gets two, Flame at 5 a second and FlameSmoke at 6.
    for (const LibraryEffect::Attached& each : effect.attached) {
        sources.push_back(
            {particleType(each.particleType), each.perSecond, each.duration, each.delay});
    }
    particles::Emitter emitter(std::move(sources), effect.direction);
    emitter.object().setPosition(effect.x, effect.y);
    // A radius of 0 means no wind. "weather_snowing" gives 400 and so gets its wind, centered on
    // the content area.
    if (effect.wind.radius > 0) emitter.setWind(effect.wind);
    return emitter;
}
