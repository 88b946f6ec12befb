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

}  // namespace

Bomb::Bomb()
    : story_(keep({clear(doAmbulance), set(doFireRain), go(4294)})),
      afterwards_(keep({message(10103), redraw(), achievement(4)})) {
    game->csBomb = [this] { play(); };
}

void Bomb::play() {
    constexpr double fadeIn = 300, untilSkip = 500;
    if (!scene_.start(fadeIn)) return;
    scene_.log("SEQUENCE 1 STARTING..");
    scene_.offerSkip([this] { end(); }, untilSkip);
    scene_.prepare({bay, arriving, hospital, burntOut});
    const stage::Object quiet = waitForBlast();
    Scope& time = scene_.time();
    time.after(5000, [] { tarnvel.sound->soundFile("gameaudio/HospitalExplosion_explosion.mp3"); });
    time.after(5465, [=, this] { smallBlast(quiet); });
    time.after(7200, [this] { bigBlast(); });
    time.after(10500, [this] { end(); });
}

// Shows the picture larger than the screen, so that no edge is seen when it trembles.
stage::Object Bomb::show(const std::string& file) {
    constexpr double enough = 1.05;
    stage::Object picture = scene_.show(file);
    picture.setScale(enough);
    return picture;
}

// The ambulance has stopped beneath the hospital. As its light goes out, somebody is there.
stage::Object Bomb::waitForBlast() {
    constexpr double fadeIn = 1000, hold = 500, fadeOut = 2250;
    tarnvel.sound->soundFile("gameaudio/HospitalExplosion_ambulance.mp3");
    const stage::Object quiet = show(bay);
    stage::Object arrival = show(arriving);
    scene_.log("FADING IMAGE # 1");
    arrival.setOpacity(0);
    scene_.time().to(arrival, {.opacity = 1, .time = fadeIn});
    scene_.time().to(arrival, {.opacity = 0, .time = fadeOut, .delay = fadeIn + hold});
    return quiet;
}

void Bomb::smallBlast(stage::Object quiet) {
    constexpr double amount = 20, shakeTime = 1000, blur = 20, blurTime = 750;
    General::ShakeGroup(scene_.slides, amount, shakeTime);
    quiet.setFilter({"horizontalBlur", {{"size", {blur}}}});
    scene_.time().to(quiet, {.filter = {{"size", 0}}, .time = blurTime, .delay = blurTime});
}

// For a moment the hospital is seen from outside, as in the intro. Then there is only what the
// blast has left.
void Bomb::bigBlast() {
    constexpr double amount = 30, time = 4000, memoryTime = 500, particleTime = 10000;
    scene_.clearSlides();
    flash(burntOut, time);
    stage::Object memory = flash(hospital, memoryTime);
    scene_.time().to(memory, {.opacity = 0, .time = memoryTime / 4, .delay = memoryTime});
    tarnvel.particles->SingleShot({.type = "rad_explosion",
                                   .xPos = 400,
                                   .yPos = screen::contentHeight,
                                   .alpha = 1,
                                   .scale = 1},
                                  particleTime, scene_.slides);
    General::ShakeGroup(scene_.slides, amount, time);
}

// The glare over the picture dies down before its own light does.
stage::Object Bomb::flash(const std::string& file, double milliseconds) {
    scene_.log("FLASHING IMAGE # 1");
    stage::Object picture = show(file);
    picture.setFilter({"bloom", {{"addedAlpha", {0}}, {"gamma", {10}}, {"size", {20}}}});
    scene_.time().to(picture,
                     {.filter = {{"addedAlpha", 1}, {"gamma", 0}}, .time = milliseconds / 2});
    scene_.time().to(show(Scene::glarePicture), {.opacity = 0, .time = milliseconds / 3});
    return picture;
}

// Afterwards the player is shown what the blast has done to the rooms.
void Bomb::end() {
    constexpr double fadeOut = 2000;
    game->csOverviewFade(4307, 4294, {bombDetonated}, "");
    scene_.end({.story = story_, .fadeOut = fadeOut, .afterwards = afterwards_});
}
