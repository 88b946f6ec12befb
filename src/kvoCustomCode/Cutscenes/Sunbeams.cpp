/*
 * Plays two scenes built around a turning burst of light. In the cubbie the beams turn over the
 * visible view until a touch ends the scene. The carousel runs on a fixed timetable: pictures and
 * beams grow, a white glare builds up unseen behind them, and endCarousel uncovers it before the
 * scene closes. The rule lists are made once in the constructor, and the scenes run them by number
 * when they end.
 */
#include "kvoCustomCode/Cutscenes/Sunbeams.h"

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "main/views/Shared.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "tarnvel/musicmanager/MusicManager.h"

using namespace rule;
using namespace flag;

namespace {

stage::Object sunbeams() {
    constexpr double width = screen::contentWidth, height = screen::contentHeight - 20;
    stage::Object beams =
        stage::rectangle(screen::contentWidth / 2, screen::contentHeight / 2, width, height);
    // The aspect is taken from the rectangle's own sides, so a change of size carries over to the
    // filter.
    beams.setFilter(
        {"sunbeams", {{"aspect", {width / height}}, {"seed", {0.2}}, {"softness", {0.9}}}});
    return beams;
}

void startTutorial() { tarnvel.online->startTutorial(); }

}  // namespace

Sunbeams::Sunbeams()
    : afterCubbie_(keep({go(4654), call(startTutorial),
                         log("DUST -> Setting to NORMAL (manually from cubbie cutscene)"),
                         clear(doDarkDustParticle), set(doNormalDustParticle), redraw()})),
      storyOfCarousel_(keep({go(4382)})),
      afterCarousel_(keep({play("Cinematic_Hit_014"), redraw()})) {
    game->csCubbie = [this] { playCubbie(); };
    game->csCarousel = [this] { playCarousel(); };
    game->csCubbie.pictures = {Scene::pathOf(Scene::glarePicture)};
    game->csCarousel.pictures = {Scene::pathOf("CUTSCENE_CAROUSEL_1.jpg"),
                                 Scene::pathOf("CUTSCENE_CAROUSEL_1_front.png")};
}

// Begins during a redraw of the cubbie, whose picture stays in sight, and ends when the player
// touches the screen.
void Sunbeams::playCubbie() {
    constexpr double fadeOut = 300, hatchX = 725, hatchY = 298;
    if (!cubbie_.start()) return;
    cubbie_.log("SEQUENCE 1 STARTING..");
    // start has put black over the game; without this the cubbie's view would be hidden.
    cubbie_.background.setOpacity(0);
    cubbie_.log("FLASHING IMAGE # 0");
    stage::Object beams = sunbeams();
    beams.setPosition(hatchX, hatchY);
    beams.setScale(3);
    beams.addTouchListener([this](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) {
            // No story is given, so the move to view 4654 waits in afterCubbie_ until the fade is
            // over.
            cubbie_.end({.fadeOut = fadeOut, .afterwards = afterCubbie_});
        }
        return true;
    });
    cubbie_.slides.insert(beams);
    // Half a degree a frame makes a full turn in 720 frames. The scene's clock drives it, so it
    // stops with the scene at the latest.
    cubbie_.time().onFrame([beams]() mutable { beams.setRotation(beams.rotation() + 0.5); });
    cubbie_.time().to(cubbie_.glare(), {.opacity = 0, .time = 200});
    General::ShakeGroup(cubbie_.layer(), 50, 800);
}

void Sunbeams::playCarousel() {
    constexpr double flareTime = 5000, untilStill = 4500;
    if (!carousel_.start()) return;
    carousel_.log("SEQUENCE 1 STARTING..");
    carousel_.background.setTint(stage::white);
    tarnvel.sound->soundFile("gameaudio/CarouselCutscene.mp3");

    auto grow = [&](stage::Object object, double scale) {
        carousel_.time().to(object, {.xScale = scale, .yScale = scale, .time = flareTime});
    };
    // The light grows behind the girl and the horses that pass her.
    carousel_.log("FLASHING IMAGE # 1");
    grow(carousel_.show("CUTSCENE_CAROUSEL_1.jpg"), 1.5);
    stage::Object beams = sunbeams();
    beams.setScale(0.2);
    carousel_.slides.insert(beams);
    grow(beams, 10);
    // Ever faster, but not so fast that they flash.
    carousel_.time().to(beams, {.rotation = 270, .time = untilStill, .easing = easing::inQuad});
    // Shown after the beams, so it covers them, while the first picture lies beneath them.
    grow(carousel_.show("CUTSCENE_CAROUSEL_1_front.png"), 1.5);
    General::ShakeGroupIncreasing(carousel_.slides, 50, flareTime);

    // Behind the picture the light burns white, which shows when the picture goes.
    carousel_.log("STARTING EXPOSURE BLOOM");
    stage::Object light = carousel_.glare();
    // glare puts the light among the slides. Here it moves to index 1 of the layer, above the
    // background at 0 and below the slides, so it stays when they fade.
    carousel_.layer().insert(1, light);
    light.setOpacity(0);
    carousel_.blaze(light, flareTime);

    carousel_.time().after(untilStill, [this] { carousel_.log("SEQUENCE 2 STARTING.."); });
    // By now the growth, over at 5000, has come to rest. The slides then take 100 to go and the
    // cover 1000, so the scene is over at about 6900.
    carousel_.time().after(5800, [this, light] { endCarousel(light); });
}

void Sunbeams::endCarousel(stage::Object light) {
    constexpr double fadeOut = 1000;
    carousel_.log("SEQUENCE 3 STARTING..");
    // The light has been burning at opacity 0 until now. It must be visible before the slides
    // fade, or the plain background would show through them.
    light.setOpacity(1);
    auto end = [this] {
        // With inExpo the glare holds at first: halfway through the time only about a
        // thirty-second of the fade is done.
        carousel_.end({.story = storyOfCarousel_,
                       .fadeOut = fadeOut,
                       .easing = easing::inExpo,
                       .afterwards = afterCarousel_});
        tarnvel.musicManager->StopAll();  // including whatever the redraw has started
    };
    carousel_.time().to(carousel_.slides, {.opacity = 0, .time = fadeOut / 10, .onComplete = end});
}
