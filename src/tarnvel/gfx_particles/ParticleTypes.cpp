/*
 * Turns a particle name into a complete description of that particle. A fixed table pairs names
 * with picture files and with values for motion, fading, scaling and colour; particleType searches
 * it, copies the row's values and opens the row's pictures into the copy. The table is built at
 * the first lookup and stays unchanged afterwards, so a caller may adjust what it gets without
 * touching later lookups. Opened pictures are not kept here: every lookup asks the stage for them
 * again, so a caller that creates many emitters of one type does well to look it up once and hold
 * on to the result.
 */
#include "tarnvel/gfx_particles/ParticleTypes.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "platform/stage/Screen.h"

namespace {

using particles::Blend;
using particles::Shape;

// One row of the table. The picture names stand beside the kind and not in it, so building the
// table opens no file. The rows leave the kind's own picture list alone, and particleType fills
// that list in its copy only.
struct Type {
    // The key for particleType. It is compared character by character and with case, so "Smoke"
    // doesn't find "Smoke2", nor does "smoke" find "Smoke". If two rows had the same name, the
    // search would stop at the upper one and the lower one could not be reached. The pointer
    // refers to a string literal, which lives as long as the program.
    const char* name;
    // Paths below tarnvel/gfx_particles/ without their extension; particleType adds both ends, so
    // a name that already has ".png" would get it twice. Rows may share a file, as Smoke and Steam
    // do. A row with several files, such as Fountain with two or Arcs with eight, passes them on
    // in the order given here.
    std::vector<const char*> pictures;
    // What a row doesn't name keeps the default of particles::Kind; SnowCloud, for example, sets a
    // velocityVariation but no velocityStart. The designated initializers have to follow the order
    // in which Kind declares its members, so a value added to a row must go to its proper place or
    // the row won't compile. Times are in milliseconds: a lifeTime of 5000 is five seconds.
    particles::Kind kind;
};

// clang-format off
const std::vector<Type>& catalogue() {
    // A static inside the function is initialized when control first reaches it, and just once
    // even if several threads arrive together. No other file's static initialization can therefore
    // see a half-built table. As the vector is const, nothing can make it reallocate, and
    // iterators into it stay valid until static objects are destroyed at exit. A new particle
    // needs a row here and its picture files, but no change to the lookup.
    static const std::vector<Type> types = {
        {"shinyParticle", {"shiny/beam2"},
         {.width = 384, .height = 96, .xReference = -64, .alphaStart = 0, .fadeInSpeed = 1,
          .fadeOutSpeed = -1, .fadeOutDelay = 1000, .scaleStart = 2, .scaleVariation = 0.5,
          .rotationVariation = 360, .rotationChange = 10, .lifeTime = 2000,
          .killOutsideScreen = true, .blendMode = Blend::screen}},
        {"shinyParticle2", {"shiny/beam3"},
         {.width = 384, .height = 96, .xReference = -64, .alphaStart = 0, .fadeInSpeed = 1,
          .fadeOutSpeed = -1, .fadeOutDelay = 1000, .scaleStart = 2, .scaleVariation = 0.5,
          .rotationVariation = 360, .rotationChange = 10, .lifeTime = 2000,
          .killOutsideScreen = true, .blendMode = Blend::screen}},
        {"DesertDust", {"dust/smoke3"},
         {.width = 256, .height = 256, .velocityStart = 50, .velocityVariation = 25,
          .velocityChange = -2, .weight = -0.05, .alphaStart = 0, .fadeInSpeed = 0.5,
          .fadeOutSpeed = -0.25, .fadeOutDelay = 2000, .scaleStart = 0.5, .scaleVariation = 0.5,
          .scaleInSpeed = 0.35, .rotationVariation = 360, .rotationChange = 20,
          .emissionShape = Shape::line, .emissionRadius = 300, .lifeTime = 5000,
          .blendMode = Blend::screen, .colorStart = {1, 0.58, 0.19}, .fxID = 1}},
        {"RotorDust", {"dust/smoke3"},
         {.width = 256, .height = 256, .velocityStart = 250, .velocityVariation = 150,
          .velocityChange = -1, .directionVariation = 360, .weight = -0.05, .alphaStart = 0,
          .fadeInSpeed = 2, .fadeOutSpeed = -1, .fadeOutDelay = 500, .scaleStart = 0.15,
          .scaleVariation = 0.5, .scaleInSpeed = 0.75, .rotationVariation = 360,
          .rotationChange = 20, .useEmitterRotation = false, .emissionShape = Shape::ring,
          .emissionRadius = 50, .lifeTime = 2000, .blendMode = Blend::screen,
          .colorStart = {1, 0.78, 0.39}, .fxID = 1}},
        {"Dirt", {"dust/stars1"},
         {.width = 256, .height = 256, .velocityStart = 250, .velocityVariation = 150,
          .velocityChange = -1, .directionVariation = 360, .weight = -0.05, .alphaStart = 0,
          .fadeInSpeed = 2, .fadeOutSpeed = -1, .fadeOutDelay = 500, .scaleStart = 0.15,
          .scaleVariation = 0.5, .scaleInSpeed = 0.75, .rotationVariation = 360,
          .rotationChange = 20, .useEmitterRotation = false, .emissionShape = Shape::line,
          .emissionRadius = 150, .lifeTime = 2000, .blendMode = Blend::screen,
          .colorStart = {1, 0.86, 0.66}, .fxID = 1}},
        {"Smoke", {"ventsmoke/smoke3"},
         {.width = 256, .height = 256, .velocityStart = 1000, .velocityVariation = 25,
          .velocityChange = -2, .weight = -0.3, .alphaStart = 0, .fadeInSpeed = 3,
          .fadeOutSpeed = -1, .fadeOutDelay = 750, .scaleStart = 0.35, .scaleVariation = 0.25,
          .scaleInSpeed = 2, .rotationVariation = 360, .rotationChange = 20,
          .emissionShape = Shape::ring, .emissionRadius = 15, .lifeTime = 3000,
          .blendMode = Blend::screen}},
        {"Steam", {"ventsmoke/smoke3"},
         {.width = 256, .height = 256, .velocityStart = 10, .velocityVariation = 25,
          .velocityChange = -2, .weight = -0.3, .alphaStart = 0, .alphaVariation = 0.2,
          .fadeInSpeed = 0.4, .fadeOutSpeed = -1, .fadeOutDelay = 1500, .scaleStart = 0.5,
          .scaleVariation = 0.25, .scaleInSpeed = 0.25, .rotationVariation = 360,
          .rotationChange = 20, .emissionShape = Shape::line, .emissionRadius = 70,
          .lifeTime = 3000, .blendMode = Blend::screen}},
        {"WireShortSpark", {"spark/spark"},
         {.width = 8, .height = 32, .yReference = 16, .velocityStart = 450,
          .velocityVariation = 250, .directionVariation = 45, .weight = 1.2, .fadeOutSpeed = -1,
          .fadeOutDelay = 250, .scaleStart = 0.3, .scaleVariation = 0.3, .autoOrientation = true,
          .lifeTime = 1500, .blendMode = Blend::add, .colorStart = {1, 0.78, 0.39}}},
        {"Fountain", {"water/water1", "water/water8"},
         {.width = 128, .height = 128, .velocityStart = 200, .velocityVariation = 25,
          .weight = 0.75, .alphaStart = 0, .alphaVariation = 0.25, .fadeInSpeed = 2,
          .fadeOutSpeed = -1, .fadeOutDelay = 1000, .scaleStart = 0.1, .scaleVariation = 0.1,
          .scaleInSpeed = 0.25, .autoOrientation = true, .blendMode = Blend::screen,
          .colorStart = {0.92, 0.92, 1}}},
        {"Fountain2", {"water/water1"},
         {.width = 128, .height = 256, .yReference = 0.75, .velocityStart = 100,
          .velocityVariation = 25, .weight = 0.75, .alphaStart = 0, .alphaVariation = 0.25,
          .fadeInSpeed = 3.5, .fadeOutSpeed = -1, .fadeOutDelay = 1000, .scaleStart = 0.15,
          .scaleVariation = 0.15, .scaleInSpeed = 0.39, .autoOrientation = true, .lifeTime = 2500,
          .killOutsideScreen = true, .blendMode = Blend::screen, .colorStart = {0.92, 0.92, 1}}},
        {"Arcs",
         {"electric/electric_arc6", "electric/electric_arc5",
          "electric/electric_arc4", "electric/electric_arc3",
          "electric/electric_arc2", "electric/electric_arc1",
          "electric/electric_arc0", "electric/electric_arc"},
         {.width = 256, .height = 128, .yReference = 75, .directionVariation = 45, .weight = -0.5,
          .alphaStart = 0.5, .alphaVariation = 0.25, .fadeInSpeed = 4, .fadeOutSpeed = -2,
          .fadeOutDelay = 0, .scaleStart = 0.75, .scaleInSpeed = 0.5, .useEmitterRotation = false,
          .emissionShape = Shape::ring, .emissionRadius = 75, .lifeTime = 4000,
          .killOutsideScreen = true, .blendMode = Blend::add}},
        {"SparkParticles", {"spark/spark"},
         {.width = 8, .height = 32, .yReference = 16, .velocityStart = 450,
          .velocityVariation = 150, .directionVariation = 130, .weight = 1.2, .fadeOutSpeed = -1,
          .fadeOutDelay = 250, .scaleStart = 0.3, .scaleVariation = 0.3, .autoOrientation = true,
          .lifeTime = 1500, .killOutsideScreen = true, .blendMode = Blend::add,
          .colorStart = {1, 0.78, 0.39}}},
        {"Flash", {"lights/flare"},
         {.width = 128, .height = 128, .directionVariation = 360, .alphaStart = 0,
          .fadeInSpeed = 3.5, .fadeOutSpeed = -2, .fadeOutDelay = 250, .scaleStart = 2,
          .scaleVariation = 0.5, .scaleInSpeed = 1.5, .scaleOutSpeed = -1, .scaleOutDelay = 0,
          .rotationVariation = 20, .useEmitterRotation = false, .emissionShape = Shape::ring,
          .emissionRadius = 75, .lifeTime = 3000, .blendMode = Blend::add}},
        {"Smoke2", {"smoke/smoke4"},
         {.width = 256, .height = 256, .velocityStart = 15, .velocityVariation = 25,
          .velocityChange = -2, .weight = -0.1, .alphaStart = 0, .fadeInSpeed = 0.25,
          .fadeOutSpeed = -0.5, .fadeOutDelay = 750, .scaleStart = 0.2, .scaleVariation = 0.2,
          .scaleInSpeed = 0.5, .rotationVariation = 360, .rotationChange = 20,
          .emissionShape = Shape::ring, .emissionRadius = 15, .lifeTime = 3000,
          .blendMode = Blend::screen}},
        {"Rain", {"rain/rain"},
         {.width = 256, .height = 256, .yReference = 96, .velocityStart = 800,
          .velocityVariation = 200, .directionVariation = 10, .fadeInSpeed = 5,
          .fadeOutSpeed = -0.75, .fadeOutDelay = 500, .scaleStart = 0.5, .scaleVariation = 0.3,
          .scaleInSpeed = 1, .autoOrientation = true, .emissionShape = Shape::line,
          .emissionRadius = 800, .lifeTime = 1500, .blendMode = Blend::screen,
          .colorStart = {0.39, 0.39, 0.49}}},
        {"RainDistance", {"rain/rain"},
         {.width = 256, .height = 256, .yReference = 96, .velocityStart = 500,
          .velocityVariation = 150, .directionVariation = 10, .alphaStart = 0, .fadeInSpeed = 5,
          .fadeOutSpeed = -0.75, .fadeOutDelay = 500, .scaleStart = 0.3, .scaleVariation = 0.25,
          .scaleInSpeed = 1, .autoOrientation = true, .emissionShape = Shape::line,
          .emissionRadius = 800, .lifeTime = 1500, .blendMode = Blend::screen,
          .colorStart = {0.39, 0.39, 0.49}}},
        {"Splats", {"water/water_splat1"},
         {.width = 64, .height = 16, .alphaStart = 0.25, .alphaVariation = 0.25,
          .fadeInSpeed = 1.5, .fadeOutSpeed = -3, .fadeOutDelay = 250, .scaleStart = 0.05,
          .scaleVariation = 0.05, .scaleInSpeed = 1, .scaleMax = 0.5, .emissionShape = Shape::disc,
          .emissionRadius = 250, .killOutsideScreen = true}},
        {"ScreenSplashes", {"rain/drops1", "rain/drops2", "rain/drops3"},
         {.width = 128, .height = 128, .velocityStart = 5, .velocityVariation = 45,
          .alphaStart = 0.3, .alphaVariation = 0.2, .fadeOutSpeed = -1, .fadeOutDelay = 2500,
          .scaleStart = 0.01, .scaleVariation = 0.1, .scaleInSpeed = 10, .scaleMax = 1.75,
          .rotationVariation = 360, .emissionShape = Shape::disc, .emissionRadius = 550,
          .lifeTime = 3000, .killOutsideScreen = true}},
        {"Snow", {"snow/snow"},
         {.width = 256, .height = 256, .velocityStart = 75, .velocityVariation = 100,
          .directionVariation = 45, .weight = 0.02, .alphaStart = 0, .fadeInSpeed = 0.5,
          .fadeOutSpeed = -1.5, .fadeOutDelay = 3000, .scaleVariation = 0.5, .scaleInSpeed = 0.25,
          .rotationChange = 20, .useEmitterRotation = false, .emissionShape = Shape::line,
          .emissionRadius = screen::contentWidth, .lifeTime = 4000, .blendMode = Blend::add}},
        {"SnowCloud", {"snow/snowcloud"},
         {.width = 256, .height = 256, .velocityVariation = 100, .weight = 0.02, .alphaStart = 0,
          .fadeInSpeed = 0.5, .fadeOutSpeed = -0.5, .fadeOutDelay = 2000, .scaleStart = 1.2,
          .scaleVariation = 1.5, .rotationVariation = 360, .rotationChange = -30,
          .emissionShape = Shape::line, .emissionRadius = screen::contentWidth, .lifeTime = 4000,
          .blendMode = Blend::screen}},
        {"Flame",
         {"flame/flame12", "flame/flame13", "flame/flame14", "flame/flame15",
          "flame/flame8"},
         {.width = 64, .height = 128, .velocityStart = 200, .weight = -0.3, .alphaStart = 0,
          .fadeInSpeed = 3.5, .fadeOutSpeed = -3, .fadeOutDelay = 500, .scaleStart = 0.5,
          .scaleVariation = 0.3, .scaleInSpeed = 3, .emissionRadius = 140, .lifeTime = 6000,
          .blendMode = Blend::add, .colorChange = {-0.19, -0.39, -0.5, 0}}},
        {"FlameSmoke", {"flame/smoke4", "flame/smoke5"},
         {.width = 64, .height = 64, .velocityStart = 50, .weight = -0.1, .alphaStart = 0,
          .fadeInSpeed = 0.3, .fadeOutSpeed = -1.5, .fadeOutDelay = 2500, .scaleStart = 0.2,
          .scaleVariation = 0.5, .scaleInSpeed = 1, .rotationVariation = 360, .rotationChange = 15,
          .emissionShape = Shape::ring, .emissionRadius = 20, .lifeTime = 60000,
          .blendMode = Blend::screen}},
        {"Disco1", {"disco/light", "disco/light3"},
         {.width = 128, .height = 64, .velocityStart = 150, .alphaStart = 0, .fadeInSpeed = 1.5,
          .fadeOutSpeed = -0.75, .fadeOutDelay = 2000, .scaleVariation = 1.2,
          .emissionShape = Shape::ring, .emissionRadius = 200, .lifeTime = 4000,
          .killOutsideScreen = true, .blendMode = Blend::add, .randomMotionInterval = 1000,
          .randomMotionAmount = 360}},
    };
    // The reference matters. particleType calls this function once for the search and once more
    // for the end, and the two iterators can be compared only because both belong to the same
    // vector. Returned by value, they would come from two different copies.
    return types;
}
// clang-format on

}  // namespace

// Two kinds of failure are treated differently here. An unknown name throws, while a picture that
// can't be opened is left out and the rest is still returned. A caller can thus receive fewer
// pictures than the row lists, or an empty list if none of them opened, and has to look at the
// list itself if that matters to it.
particles::Kind particleType(const std::string& name) {
    // The projection &Type::name lets a std::string be matched against the rows directly, by
    // content and not by pointer. The search runs from the top, so its cost grows with the
    // position: "shinyParticle" is found at the first comparison, "Disco1" at the very last. Since
    // catalogue() yields an lvalue, the result is a real iterator; for a temporary, the library
    // would return std::ranges::dangling and the next lines would not compile.
    const auto type = std::ranges::find(catalogue(), name, &Type::name);
    // This has to come before the first use of the iterator, because end() must not be
    // dereferenced. An empty name ends here as well, since no row has one. A std::logic_error is
    // not a std::runtime_error, so a handler for the latter lets it pass; one for std::exception
    // catches both.
    if (type == catalogue().end()) throw std::logic_error("no particle type " + name);
    // Copied because the table is const and shared by all lookups. If the pictures were added to
    // the row itself, a second lookup of "Fountain" would find two there already and end up with
    // four.
    particles::Kind kind = type->kind;
    for (const char* file : type->pictures) {
        // For "spark/spark" this gives "tarnvel/gfx_particles/spark/spark.png". The first part
        // must be a std::string, since two plain character pointers can't be joined with a plus.
        const std::string path = std::string("tarnvel/gfx_particles/") + file + ".png";
        // A file that doesn't open is passed over without a report. If one of Flame's five files
        // fails, the other four are still added and keep their order, but their positions move up,
        // so a position in the result need not match the one in the row.
        if (const auto picture = stage::openPicture(path, storage::resources)) {
            kind.pictures.push_back(picture);
        }
    }
    return kind;
}
