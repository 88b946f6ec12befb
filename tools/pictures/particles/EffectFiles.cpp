// The effects that rooms, scenes and puzzles name by file. src/tarnvel/gfx_particles/Radiance.h
// describes what a file holds, and ParticleKind.h, next to the platform's emitters, what a property
// means.
#include <png.h>

#include <fstream>
#include <stdexcept>

#include "Particles.h"
#include "platform/data/Encoding.h"
#include "platform/data/Json.h"

namespace {

using data::Json;

// One source of particles within an effect. The texture pointer owns nothing and is read only when
// the job runs, so it must point to text that lives that long; the emitters here use string
// literals.
struct Emitter {
    double x, y;
    const char* texture;  // files that name the same one share its picture
    Json properties;
};

// Packs a picture into PNG bytes in memory, so that it can be embedded in an effect. Throws with
// libpng's own message if that fails.
std::string png(const Picture& picture) {
    png_image image = {};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(picture.width);
    image.height = static_cast<png_uint_32>(picture.height);
    image.format = PNG_FORMAT_RGBA;
    // An upper bound for the packed size. The write below replaces it with the number of bytes
    // used, and without the resize the text would end in zeros.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::string bytes(size, '\0');
    // The 0 after the pixels is the row stride and means tightly packed rows, so the picture must
    // hold four bytes per pixel with no padding.
    if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, picture.pixels.data(), 0,
                                   nullptr)) {
        throw std::runtime_error(image.message);
    }
    bytes.resize(size);
    return bytes;
}

// Draws the picture anew on each call, with fixed sizes and seeds. An emitter with a new texture
// name needs a line here; otherwise the job throws when it runs, not when it is added.
Picture texture(const std::string& name) {
    if (name == "puff.png") return puff(128, 0.6f, 11);
    if (name == "mote.png") return mote(32);
    if (name == "brick.png") return brick(32);
    if (name == "drop.png") return drop(32, 64);
    if (name == "spark.png") return spark(8, 32);
    if (name == "splinters.png") return splinters(128, 2);
    throw std::logic_error("no texture " + name);
}

// The returned job holds copies of the name and the emitters, and draws, packs and writes only
// when it is called with a file.
Job effect(const std::string& name, const std::vector<Emitter>& emitters) {
    return {"kvoCustomCode/Particles/" + name + ".rad", "pictures/particles", "",
            [=](const std::string& file) {
                // The file is one flat list: the name, the number of emitters, then six elements
                // for each of them. Two emitters make 14 elements. They have no keys, so their
                // order is the format.
                Json list = {name, emitters.size()};
                for (const Emitter& emitter : emitters) {
                    // A copy, because the emitters held by the job are constant and the texture's
                    // name has to be added.
                    Json properties = emitter.properties;
                    properties["textureFileName"] = emitter.texture;
                    // x, y, two places left empty, the properties, and the picture as base64. The
                    // empty ones must stay, or what follows would move up.
                    for (const Json& element :
                         {Json(emitter.x), Json(emitter.y), Json(), Json(), properties,
                          Json(data::toBase64(png(texture(emitter.texture))))}) {
                        list.push_back(element);
                    }
                }
                std::ofstream(file) << data::writeJson(list);
            }};
}

// Smoke from a burnt fuse: thin at first, then wide and torn.
Emitter smoke(double size) {
    // Speed and radius follow the size, so the small smoke is the large one shrunk: 150 gives a
    // radius of 18.75 and a speed of 90. The fades fit the lifespan: 0.8 a second for 0.9 seconds
    // reaches 0.72, and -0.2 a second uses that up in the remaining 3.6.
    return {0,
            0,
            "puff.png",
            {{"perSecond", 6},
             {"particleLifespan", 4.5},
             {"particleLifespanVariance", 1},
             {"width", size},
             {"height", size},
             {"emissionShape", "disc"},
             {"emissionRadius", size / 8},
             {"velocityStart", size * 0.6},
             {"velocityVariation", size * 0.15},
             {"directionVariation", 24},
             {"velocityChange", -0.15},
             {"alphaStart", 0},
             {"fadeInSpeed", 0.8},
             {"fadeOutDelay", 900},
             {"fadeOutSpeed", -0.2},
             {"scaleStart", 0.25},
             {"scaleVariation", 0.1},
             {"scaleInSpeed", 0.4},
             {"rotationVariation", 360},
             {"rotationChange", 14},
             {"colorStart", {0.3, 0.3, 0.32}}}};
}

// Specks that drift through the whole room.
Emitter dust(double size, double perSecond, double speed, double alpha, const Json& color) {
    // Starts in the middle of a 1280 by 720 screen; the corners are 734 away, so a radius of 720
    // covers nearly all of it. The fades are derived from alpha: alpha / 3 a second reaches it
    // after 3000 milliseconds, and -alpha / 6 takes the other six of the nine seconds. A new
    // lifespan needs new divisors.
    return {640,
            360,
            "mote.png",
            {{"perSecond", perSecond},
             {"particleLifespan", 9},
             {"particleLifespanVariance", 3},
             {"width", size},
             {"height", size},
             {"emissionShape", "disc"},
             {"emissionRadius", 720},
             {"directionVariation", 360},
             {"velocityStart", speed},
             {"velocityVariation", speed / 2},
             {"weight", 0.002},
             {"randomMotionInterval", 2500},
             {"randomMotionAmount", 120},
             {"alphaStart", 0},
             {"fadeInSpeed", alpha / 3},
             {"fadeOutDelay", 3000},
             {"fadeOutSpeed", -alpha / 6},
             {"scaleStart", 1},
             {"scaleVariation", 0.5},
             {"colorStart", color},
             {"blendMode", "screen"}}};
}

// A burst that ends after the given milliseconds: 220 per second for 160 make about 35 sparks. It
// names no emission shape, so a caller who wants them spread out has to add one, as the explosion
// does.
Emitter sparks(double perSecond, double milliseconds, double speed, double spread) {
    return {0,
            0,
            "spark.png",
            {{"perSecond", perSecond},
             {"duration", milliseconds},
             {"particleLifespan", 0.7},
             {"particleLifespanVariance", 0.3},
             {"width", 4},
             {"height", 22},
             {"directionVariation", spread},
             {"velocityStart", speed},
             {"velocityVariation", speed * 0.6},
             {"velocityChange", -0.8},
             {"weight", 1.6},
             {"fadeOutDelay", 250},
             {"fadeOutSpeed", -1.6},
             {"scaleVariation", 0.4},
             {"autoOrientation", true},
             {"colorStart", {1, 0.85, 0.5}},
             {"colorChange", {0, -0.6, -0.9}},
             {"blendMode", "add"}}};
}

// A short flash where the sparks come from.
Emitter flash(double size, double seconds) {
    // 50 per second for 60 milliseconds is about three particles on top of each other. The fade is
    // derived from the lifespan, so that 0.6 reaches zero just as they end; seconds must therefore
    // not be 0.
    return {0,
            0,
            "mote.png",
            {{"perSecond", 50},
             {"duration", 60},
             {"particleLifespan", seconds},
             {"width", size},
             {"height", size},
             {"alphaStart", 0.6},
             {"fadeOutSpeed", -0.6 / seconds},
             {"scaleInSpeed", 1},
             {"colorStart", {1, 0.8, 0.5}},
             {"blendMode", "add"}}};
}

// Used twice in one effect, for long drops and for round specks. Direction, speed and weight are
// the same for both, so they fall as one stream; only look and number differ. 165 is almost
// straight down, which is 180 in falling.
Emitter pouring(const char* texture, double width, double height, double perSecond, double alpha) {
    return {0,
            0,
            texture,
            {{"perSecond", perSecond},
             {"duration", 2200},
             {"particleLifespan", 0.75},
             {"particleLifespanVariance", 0.15},
             {"width", width},
             {"height", height},
             {"direction", 165},
             {"directionVariation", 7},
             {"emissionShape", "disc"},
             {"emissionRadius", 5},
             {"velocityStart", 110},
             {"velocityVariation", 25},
             {"weight", 1.7},
             {"alphaStart", alpha},
             {"fadeOutDelay", 450},
             {"fadeOutSpeed", -1.5},
             {"scaleVariation", 0.35},
             {"autoOrientation", true},
             {"colorStart", {0.8, 0.82, 0.75}}}};
}

// An explosion out of the windows of a whole wing, side by side, and upward.
Emitter blast(const char* texture, const Json& changes) {
    // The starting point for both soot and bricks. The negative weight lets it rise, and the
    // bricks replace it with a positive one so that they drop.
    Json properties = {{"perSecond", 160},
                       {"duration", 450},
                       {"particleLifespan", 1.6},
                       {"particleLifespanVariance", 0.5},
                       {"width", 170},
                       {"height", 170},
                       {"emissionShape", "line"},
                       {"emissionRadius", 240},
                       {"directionVariation", 100},
                       {"velocityStart", 260},
                       {"velocityVariation", 160},
                       {"velocityChange", -0.8},
                       {"weight", -0.12},
                       {"fadeOutDelay", 300},
                       {"fadeOutSpeed", -0.8},
                       {"scaleStart", 0.4},
                       {"scaleVariation", 0.3},
                       {"scaleInSpeed", 1.5},
                       {"rotationVariation", 360},
                       {"rotationChange", 60}};
    // Keys in changes replace those above, new ones such as colorStart are added, and the rest
    // stay. A changed default therefore reaches each blast that does not name that key.
    properties.update(changes);
    return {0, 0, texture, properties};
}

// Plaster and dirt that fall from the ceiling.
Emitter falling(const char* texture, const Json& changes = Json::object()) {
    // Few but large pieces: 8 per second for 1200 milliseconds is about ten, along a line almost
    // as wide as the screen.
    Json properties = {{"perSecond", 8},
                       {"duration", 1200},
                       {"particleLifespan", 2.6},
                       {"particleLifespanVariance", 0.6},
                       {"width", 150},
                       {"height", 150},
                       {"direction", 180},
                       {"directionVariation", 50},
                       {"emissionShape", "line"},
                       {"emissionRadius", 620},
                       {"velocityStart", 180},
                       {"velocityVariation", 120},
                       {"weight", 0.35},
                       {"alphaStart", 0.5},
                       {"alphaVariation", 0.2},
                       {"fadeOutDelay", 700},
                       {"fadeOutSpeed", -0.3},
                       {"scaleVariation", 0.5},
                       {"scaleInSpeed", 0.5},
                       {"rotationVariation", 360},
                       {"rotationChange", 30},
                       {"colorStart", {0.62, 0.57, 0.5}}};
    // Works as in blast. Without an argument, changes is an empty object and the properties stay
    // as they are.
    properties.update(changes);
    return {0, 0, texture, properties};
}

}  // namespace

void addEffectFiles(Jobs& jobs) {
    const Json lamplight = {1, 0.93, 0.8}, moonlight = {0.62, 0.7, 0.75};
    // Compared with the plain blast this lives longer, flies faster and fades in from nothing, so
    // it billows up behind the first burst instead of appearing at once.
    const Json soot = {{"particleLifespan", 5},
                       {"velocityStart", 420},
                       {"alphaStart", 0},
                       {"fadeInSpeed", 1.6},
                       {"fadeOutDelay", 800},
                       {"fadeOutSpeed", -0.6},
                       {"colorStart", {0.07, 0.035, 0.025}}};
    // Both are kept as variables because they are adjusted below, before effect copies them into
    // its job. Changes made after that call would not reach the file.
    Emitter smokeOnTop = blast("puff.png", soot), sparksInFire = sparks(500, 300, 900, 360);
    smokeOnTop.y = -280;
    // The same line as in blast, so the sparks come from the whole front and not from one point.
    sparksInFire.properties.update({{"emissionShape", "line"}, {"emissionRadius", 240}});
    // Bricks that fly toward the player grow.
    const Json bricks = {
        {"perSecond", 160},          {"width", 26},           {"height", 26},
        {"directionVariation", 250}, {"velocityStart", 380},  {"velocityVariation", 340},
        {"velocityChange", 0.6},     {"weight", 0.7},         {"scaleStart", 0.3},
        {"scaleInSpeed", 1.5},       {"rotationChange", 300}, {"colorStart", {0.09, 0.05, 0.04}}};
    // The order of the emitters within an effect is the order in which they are written to its
    // file.
    for (const Job& job : {
             effect("rad_smoke", {smoke(150)}),
             effect("rad_smoke_small", {smoke(70)}),
             effect("rad_dustGlobal",
                    {dust(6, 8, 9, 0.8, lamplight), dust(15, 2, 14, 0.3, lamplight)}),
             effect("rad_darkDustGlobal",
                    {dust(7, 6, 12, 0.6, moonlight), dust(24, 2, 18, 0.18, moonlight)}),
             effect("rad_spark_short", {flash(90, 0.18), sparks(220, 160, 260, 150)}),
             effect("rad_pourLiquid",
                    {pouring("drop.png", 16, 46, 70, 0.6), pouring("mote.png", 9, 9, 30, 0.8)}),
             effect("rad_explosion", {smokeOnTop, blast("brick.png", bricks), sparksInFire}),
             effect("rad_introBombDust",
                    {falling("puff.png"),
                     falling("splinters.png", {{"alphaStart", 0.9}, {"weight", 1.2}})}),
         }) {
        jobs.push_back(job);
    }
}

// The two groups do not depend on each other's files: an effect draws its textures itself and
// carries them inside.
void addParticles(Jobs& jobs) {
    addTextures(jobs);
    addEffectFiles(jobs);
}
