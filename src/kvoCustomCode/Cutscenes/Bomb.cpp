#include "kvoCustomCode/Cutscenes/Bomb.h"

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/SoundOperations.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Interface.h"
#include "main/game/Game.h"
#include "main/views/Shared.h"
#include "platform/stage/Screen.h"

using namespace rule;
using namespace flag;

namespace {

constexpr const char *bay = "CUTSCENE_BOMB_1_2.jpg", *arriving = "CUTSCENE_BOMB_1_1.jpg",
                     *burntOut = "CUTSCENE_BOMB_1_3.jpg";
const std::string hospital = std::string("intro/") + "Intro_Hospital.jpg";

// The picture's middle once one has come nearer to the stairs behind the ambulance, and where the
// suitcase lies then.
constexpr double nearness = 1.3, nearX = 574, nearY = 388;
constexpr stage::Point suitcase{314, 511};
constexpr double untilBigBlast = 1735;      // from the small one
constexpr stage::Point eastWing{290, 540};  // the windows of its ground floor, before the hospital

stage::Object nearby(stage::Object picture) {
    picture.setScale(nearness);
    picture.setPosition(nearX, nearY);
    return picture;
}

}  // namespace

Bomb::Bomb()
    : beginning_(keep({clear(doAmbulance), set(doFireRain)})),
      story_(keep({go(4294)})),
      afterwards_(keep({message(10103), redraw(), achievement(4)})) {
    game->csBomb = [this] { play(); };
}

void Bomb::play() {
    constexpr double fadeIn = 300, untilSkip = 500;
    if (!scene_.start(fadeIn)) return;
    run(beginning_);
    scene_.log("SEQUENCE 1 STARTING..");
    scene_.offerSkip([this] { end(); }, untilSkip);
    scene_.prepare({bay, arriving, hospital, burntOut});
    waitForBlast();
    scene_.time().after(5465, [this] { smallBlast(); });
    scene_.time().after(5465 + untilBigBlast, [this] { bigBlast(); });
    scene_.time().after(10500, [this] { end(); });
}

// The ambulance has come to stand beneath the hospital. As its light goes out, somebody is there.
void Bomb::waitForBlast() {
    constexpr double fadeIn = 1000, hold = 500, fadeOut = 2250, untilBlast = 5000;
    tarnvel.sound->soundFile("gameaudio/HospitalExplosion_ambulance.mp3");
    const stage::Object quiet = scene_.show(bay);
    stage::Object arrival = scene_.show(arriving);
    for (const stage::Object& picture : {quiet, arrival}) {
        scene_.time().to(picture, {.x = nearX,
                                   .y = nearY,
                                   .xScale = nearness,
                                   .yScale = nearness,
                                   .time = untilBlast,
                                   .easing = easing::inQuad});
    }
    scene_.log("FADING IMAGE # 1");
    arrival.setOpacity(0);
    scene_.time().to(arrival, {.opacity = 1, .time = fadeIn});
    scene_.time().to(arrival, {.opacity = 0, .time = fadeOut, .delay = fadeIn + hold});
    scene_.time().after(
        untilBlast, [] { tarnvel.sound->soundFile("gameaudio/HospitalExplosion_explosion.mp3"); });
}

// White starts in the suitcase, and takes everything.
void Bomb::smallBlast() {
    constexpr double amount = 20, shakeTime = 1000, blur = 20, blurTime = 750;
    constexpr double spark = 0.25, everything = 14, size = 700;
    General::ShakeGroup(scene_.slides, amount, shakeTime);
    scene_.clearSlides();
    stage::Object picture = nearby(scene_.show(bay));
    picture.setFilter({"horizontalBlur", {{"size", {blur}}}});
    scene_.time().to(picture, {.filter = {{"size", 0}}, .time = blurTime, .delay = blurTime});
    stage::Object light = stage::rectangle(suitcase.x, suitcase.y, size, size);
    light.setFilter({"sunbeams", {{"softness", {1}}}});
    light.setScale(spark);
    scene_.slides.insert(light);
    scene_.time().to(light, {.xScale = everything,
                             .yScale = everything,
                             .time = untilBigBlast,
                             .easing = easing::inExpo});
}

// For a moment the hospital is seen from outside, as the intro showed it. Then there is only what
// the light has left.
void Bomb::bigBlast() {
    constexpr double amount = 30, time = 4000, memoryTime = 500, glareTime = 1000, untilBell = 1500,
                     particleTime = 10000;
    constexpr double enough = 1.05, closer = 1.15, closerY = 312;  // the band stays in sight
    scene_.clearSlides();
    scene_.log("FLASHING IMAGE # 1");
    scene_.flash(hospital, memoryTime / 2, 0).setScale(enough);
    scene_.time().after(memoryTime, [=, this] {
        tarnvel.sound->soundFile("gameaudio/blastEarRinging.mp3");
        scene_.clearSlides();
        scene_.top.setOpacity(0);  // the fire
        scene_.log("FLASHING IMAGE # 2");
        stage::Object picture = scene_.flash(burntOut, glareTime);
        picture.setScale(enough);  // it trembles
        scene_.time().to(picture, {.y = closerY, .xScale = closer, .yScale = closer, .time = time});
    });
    scene_.time().after(untilBell,
                        [] { tarnvel.sound->soundFile("gameaudio/nurseBellGoesOn.mp3"); });
    tarnvel.particles->SingleShot(
        {.type = "rad_explosion", .xPos = eastWing.x, .yPos = eastWing.y, .alpha = 1, .scale = 1},
        particleTime, scene_.top);
    General::ShakeGroup(scene_.slides, amount, time);
}

// Then the player sees what it has done to the rooms.
void Bomb::end() {
    constexpr double fadeOut = 2000;
    game->csOverviewFade(4307, 4294, {bombDetonated}, "");
    scene_.end({.story = story_, .fadeOut = fadeOut, .afterwards = afterwards_});
}
