/*
 * Reads effect files into descriptions of emitters and builds running effects from them.
 * Radiance::create looks the path up in its cache, reads and parses the file on first use, then
 * makes one emitter for each part and places them in a common stage group. The EffectGroup it
 * returns passes its calls on to these emitters. It also carries the longest particle life found
 * in the file, which tells finish how long to wait before it removes the group.
 */
#include "tarnvel/gfx_particles/Radiance.h"

#include <algorithm>
#include <stdexcept>

#include "main/Tarnvel.h"
#include "main/core/Reports.h"
#include "platform/data/Encoding.h"
#include "platform/data/Json.h"
#include "platform/stage/Stage.h"
#include "platform/storage/Files.h"
#include "platform/time/Timer.h"

namespace {

using data::Json;
using particles::Kind;

constexpr size_t mostEmitters = 5;

// Pairs the JSON names with the members of Kind, so that readKind can fill them in one loop. A
// further numeric property of type double needs just a line here.
const std::pair<const char*, double Kind::*> numbers[] = {
    {"width", &Kind::width},
    {"height", &Kind::height},
    {"velocityStart", &Kind::velocityStart},
    {"velocityVariation", &Kind::velocityVariation},
    {"velocityChange", &Kind::velocityChange},
    {"directionVariation", &Kind::directionVariation},
    {"weight", &Kind::weight},
    {"alphaStart", &Kind::alphaStart},
    {"alphaVariation", &Kind::alphaVariation},
    {"fadeInSpeed", &Kind::fadeInSpeed},
    {"fadeOutSpeed", &Kind::fadeOutSpeed},
    {"fadeOutDelay", &Kind::fadeOutDelay},
    {"scaleStart", &Kind::scaleStart},
    {"scaleVariation", &Kind::scaleVariation},
    {"scaleInSpeed", &Kind::scaleInSpeed},
    {"rotationVariation", &Kind::rotationVariation},
    {"rotationChange", &Kind::rotationChange},
    {"emissionRadius", &Kind::emissionRadius},
    {"randomMotionInterval", &Kind::randomMotionInterval},
    {"randomMotionAmount", &Kind::randomMotionAmount},
};

stage::Color color(const Json& parts) { return {parts.at(0), parts.at(1), parts.at(2)}; }

Kind readKind(const Json& table) {
    Kind kind;
    // The member's present value serves as the fallback, so a property that the file leaves out
    // keeps the default of Kind.
    for (const auto& [name, member] : numbers) kind.*member = table.value(name, kind.*member);
    const std::string shape = table.value("emissionShape", "point");
    kind.emissionShape = shape == "line"   ? particles::Shape::line
                         : shape == "ring" ? particles::Shape::ring
                         : shape == "disc" ? particles::Shape::disc
                                           : particles::Shape::point;
    const std::string blend = table.value("blendMode", "alpha");
    kind.blendMode = blend == "add"      ? particles::Blend::add
                     : blend == "screen" ? particles::Blend::screen
                                         : particles::Blend::alpha;
    kind.autoOrientation = table.value("autoOrientation", false);
    if (table.contains("colorStart")) kind.colorStart = color(table["colorStart"]);
    if (table.contains("colorChange")) kind.colorChange = color(table["colorChange"]);
    // The file gives seconds, Kind wants milliseconds: 1.5 becomes 1500. Without an entry the life
    // is one second.
    kind.lifeTime = 1000 * table.value("particleLifespan", 1.0);
    kind.lifeTimeVariation = 1000 * table.value("particleLifespanVariance", 0.0);
    return kind;
}

}  // namespace

Radiance::File Radiance::read(const std::string& path) {
    constexpr size_t head = 2, perEmitter = 6;
    const auto text = storage::read(path, storage::resources);
    if (!text) throw std::runtime_error("there is no effect file " + path);
    const Json list = Json::parse(*text);
    File file;
    double lifespan = 0, variance = 0;
    // A file that announces more emitters than the limit is cut off, not refused: of eight, the
    // first five are read.
    const size_t count = std::min(list.at(1).get<size_t>(), mostEmitters);
    // The second emitter begins at 2 + 6 = 8, so its table is entry 12 and its picture entry 13.
    for (size_t at = head; at < head + count * perEmitter; at += perEmitter) {
        const Json& table = list.at(at + 4);
        Kind kind = readKind(table);
        const auto bytes = data::fromBase64(list.at(at + 5).get<std::string>());
        const auto picture =
            stage::openPicture(table.at("textureFileName").get<std::string>(), bytes.value_or(""));
        if (!picture) throw std::runtime_error("a picture is broken in " + path);
        kind.pictures = {picture};
        lifespan = std::max(lifespan, kind.lifeTime);
        variance = std::max(variance, kind.lifeTimeVariation);
        file.parts.push_back({.x = list.at(at),
                              .y = list.at(at + 1),
                              .direction = table.value("direction", 0.0),
                              .source = {.kind = kind,
                                         .perSecond = table.value("perSecond", 1.0),
                                         .duration = table.value("duration", 1e12),
                                         .once = true}});
    }
    // An upper bound, as the two maxima may stem from different emitters: lives of 2000 ± 500 and
    // 3000 ± 100 give 3500.
    file.longestLife = lifespan + variance;
    return file;
}

EffectGroup Radiance::create(const std::string& file, const std::string& folder) {
    const std::string path = folder.empty() ? file : folder + "/" + file;
    // The entry exists before the file is read. If reading throws, it stays behind empty, and
    // later calls neither read nor report again.
    const auto [known, isNew] = files_.try_emplace(path);
    File& content = known->second;
    if (isNew) {
        try {
            content = read(path);
        } catch (const std::exception& error) {
            tarnvel.reports->displayEpicErrorToNoneClients("ERROR: particle effect " + path + ": " +
                                                           error.what());
        }
    }
    EffectGroup effect;
    effect.group = stage::group();
    effect.longestLife_ = content.longestLife;
    for (const Part& part : content.parts) {
        particles::Emitter& emitter =
            effect.emitters_.emplace_back(std::vector{part.source}, part.direction);
        emitter.object().setPosition(part.x, part.y);
        effect.group.insert(emitter.object());
        // The emitters already run when the caller gets the effect, so EffectGroup::start is for
        // starting them again after a stop or a pause.
        emitter.start();
    }
    return effect;
}

void EffectGroup::start() {
    for (particles::Emitter& emitter : emitters_) emitter.start();
}

void EffectGroup::stop() {
    for (particles::Emitter& emitter : emitters_) emitter.stop();
}

void EffectGroup::pause() {
    for (particles::Emitter& emitter : emitters_) emitter.pause();
}

void EffectGroup::remove() { group.remove(); }

void EffectGroup::finish() {
    constexpr double rest = 500;
    stop();
    // Existing particles get time to fade: with a longest life of 3500, removal comes after 4000
    // milliseconds. The timer holds its own handle of the group, so it doesn't depend on this
    // EffectGroup still existing.
    Timer::after(rest + longestLife_, [gone = group]() mutable { gone.remove(); });
}

bool EffectGroup::isActive() const {
    return std::ranges::any_of(emitters_, &particles::Emitter::isActive);
}
