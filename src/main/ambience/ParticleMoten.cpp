/*
 * Keeps the particle effects and the weather in step with the current view and the flags. The
 * constructor sorts the configuration rows into placed effects and weather rows, and each call of
 * stopAndStartEmittersConditionally() goes through both again. An effect's group, emitter and
 * sound are made when it is first needed and then kept, so leaving a view only puts it to rest.
 */
#include "main/ambience/ParticleMoten.h"

#include <algorithm>
#include <utility>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Views.h"
#include "platform/stage/Stage.h"

ParticleMoten::ParticleMoten(const std::vector<ParticleRow>& rows) {
    int place = 0;
    for (const ParticleRow& row : rows) {
        // Counted before any row is skipped, so a key holds the row's place in the whole list: a
        // third row of type "rain" becomes "fx_KEY3_TYPErain".
        ++place;
        if (row.isEffectFile()) continue;
        if (row.type == "masterweather") {
            weatherRows_.push_back(row);
        } else if (const LibraryEffect* effect = findLibraryEffect("fx_" + row.type)) {
            rows_.push_back({row, "fx_KEY" + std::to_string(place) + "_TYPE" + row.type, {effect}});
        } else {
            tarnvel.reports->displayEpicErrorToNoneClients("ERROR: there is no particle effect " +
                                                           row.type);
        }
    }
}

void ParticleMoten::stopAndStartEmittersConditionally(bool stopAll) {
    if (!tarnvel.switches->useParticleMtn) return;
    if (!FXGroup_) {
        FXGroup_ = stage::group();
        FXGroupBack_ = stage::group();
        WeaherGroup_ = stage::group();
    }
    for (Placed& placed : rows_) update(placed, stopAll);
    updateWeather(stopAll);
    // Repeated on each call, with the weather last so that it ends up in front of the other
    // effects.
    FXGroup_.toFront();
    FXGroupBack_.toBack();
    WeaherGroup_.toFront();
}

bool ParticleMoten::isShown(const ParticleRow& row) {
    return row.listsView(tarnvel.views->viewGet()) &&
           (!row.playIfThisFlagTrue || tarnvel.flags->isSet(*row.playIfThisFlagTrue));
}

// A persistent effect is under way from its start flag until its stop flag. Meanwhile it goes on
// emitting in other views, or under stopAll, but silently and in the back group. Any other effect
// is never under way, and rests as soon as it isn't seen.
void ParticleMoten::update(Placed& placed, bool stopAll) {
    const auto& [row, key, effect] = placed;
    Instance& instance = placed.instance;
    const bool persists = tarnvel.switches->usePersistentParticles && row.isPersistent();
    const bool isUnderWay = persists && tarnvel.flags->isSet(*row.forceStartFlag) &&
                            !tarnvel.flags->isSet(*row.forceStopFlag);
    const bool isSeen = !stopAll && isShown(row) && (isUnderWay || !persists);
    if (!isSeen && !isUnderWay) return rest(instance);
    if (!instance.group) {
        create(instance, key, row.muted);
        stage::Object emitter = instance.emitter.object();
        // Applied only at creation; a setting that the row leaves out keeps the emitter's own
        // value.
        if (row.xPos) emitter.setX(*row.xPos);
        if (row.yPos) emitter.setY(*row.yPos);
        if (row.scale) emitter.setScale(*row.scale);
        if (row.rotation) instance.emitter.setDirection(*row.rotation);
        if (row.alpha) instance.group.setOpacity(*row.alpha);
    }
    if (!instance.emitter.isActive()) instance.emitter.start();
    (isSeen ? FXGroup_ : FXGroupBack_).insert(instance.group);
    isSeen ? play(instance) : silence(instance);
}

// There is one weather at a time, seen in every view that a "masterweather" row lists.
void ParticleMoten::updateWeather(bool stopAll) {
    const std::string weather = tarnvel.particles->weatherCurrent();
    const bool isOutside = std::ranges::any_of(weatherRows_, isShown);
    const bool isSeen = !stopAll && isOutside && !weather.empty();
    for (auto& [name, instance] : weathers_) {
        if (name == weather && isSeen) continue;
        if (isSeen && instance.soundChannel != 0) {
            printToConsole("2Channel to stop: " + std::to_string(instance.soundChannel));
        }
        sound::stop(std::exchange(instance.soundChannel, 0));  // at once; other effects fade out
        // The channel is already 0 here, so silence() inside rest() finds nothing to fade.
        rest(instance);
    }
    if (!isSeen) return;
    const std::string name = "weather_" + weather;
    const auto [place, isNew] = weathers_.try_emplace(weather, findLibraryEffect(name));
    Instance& instance = place->second;
    // An unknown weather keeps its entry with a null effect, so the error is reported once and
    // later calls return quietly.
    if (instance.effect == nullptr) {
        if (isNew) {
            tarnvel.reports->displayEpicErrorToNoneClients("ERROR: there is no weather " + weather);
        }
        return;
    }
    if (!instance.group) {
        create(instance, "weather_TYPE" + weather);
        WeaherGroup_.insert(instance.group);
    }
    if (!instance.emitter.isActive()) instance.emitter.start();
    play(instance);
}

void ParticleMoten::create(Instance& instance, const std::string& key, bool muted) {
    // The part before the first underscore is the kind, "fx" or "weather".
    printToConsole("\nPARTICLES.CREATE -> " + key + " (" + key.substr(0, key.find('_')) + ")");
    instance.group = stage::group();
    instance.emitter = makeEmitter(*instance.effect);
    instance.group.insert(instance.emitter.object());
    const std::string sound = instance.effect->sound;
    if (!sound.empty() && !muted) instance.sound = tarnvel.sound->soundLoad(sound);
}

void ParticleMoten::play(Instance& instance) {
    // Called on each update while the effect is seen; without this check every call would start
    // the sound again. Muted effects have no sound loaded and stop here too.
    if (!instance.sound || sound::isPlaying(instance.soundChannel)) return;
    instance.soundChannel = tarnvel.sound->playLoadedFile(instance.sound, true);
}

void ParticleMoten::silence(Instance& instance) {
    constexpr double fade = 500;
    // The channel is forgotten as the fade begins, so a second call doesn't fade it again.
    if (instance.soundChannel != 0) sound::fadeOut(std::exchange(instance.soundChannel, 0), fade);
}

// The group and the loaded sound stay, so the effect can start again without create().
void ParticleMoten::rest(Instance& instance) {
    silence(instance);
    instance.emitter.stop();
    instance.emitter.clear();
}
