/*
 * Runs the ending as a chain of timed steps, each of which schedules the next: four blurred
 * slides, the melting picture, the snow over it, the collapse, and then the credits. The steps
 * share the scene's layers: pictures and snow lie in the slides, which shrink together, while the
 * glass lies in the top layer and is left out of that.
 */
#include "kvoCustomCode/Cutscenes/CarouselEnding.h"

#include "kvoCustomCode/Cutscenes/ChainedFade.h"
#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/game/Game.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "tarnvel/musicmanager/MusicManager.h"

namespace {

constexpr const char* last = "CUTSCENE_CAROUSEL_ENDING_5.jpg";
constexpr double centreY = screen::contentHeight / 2;

}  // namespace

CarouselEnding::CarouselEnding() {
    game->csCarouselEnding = [this] { play(); };
    game->csCarouselEnding.pictures = {Scene::pathOf("CUTSCENE_CAROUSEL_ENDING_1.jpg")};
}

void CarouselEnding::play() {
    if (!scene_.start()) return;
    scene_.log("SEQUENCE 1 STARTING..");
    tarnvel.sound->soundFile("gameaudio/Carousel_Scare_Ending.mp3");
    playChain(scene_,
              {{.file = "CUTSCENE_CAROUSEL_ENDING_1.jpg", .blur = 16},
               {.file = "CUTSCENE_CAROUSEL_ENDING_2.jpg", .blur = 12},
               {.file = "CUTSCENE_CAROUSEL_ENDING_3.jpg", .blur = 8},
               {.file = "CUTSCENE_CAROUSEL_ENDING_4.jpg", .blur = 4}},
              [this] { melt(); });
    // playChain() prepares its own four slides, so only the fifth is left to do.
    scene_.prepare({last});
}

void CarouselEnding::melt() {
    constexpr double time = 14500, untilSnow = 8500;
    tarnvel.musicManager->StopAll();
    scene_.log("DISPLAYING IMAGE # 5");
    scene_.log("FADING IMAGE # 5");
    stage::Object picture = scene_.show(last);
    // The filter starts without effect, so that the transition below has an intensity to raise
    // from 0.
    picture.setFilter({"zoomBlur", {{"intensity", {0}}}});
    // It grows faster than it turns, or its corners would be seen.
    scene_.time().to(picture, {.xScale = 2, .yScale = 2, .time = time, .easing = easing::outQuad});
    // Halfway through, outQuad has done three quarters of the growth, but inOutQuad only half of
    // the turn.
    scene_.time().to(picture, {.rotation = -45,
                               .filter = {{"intensity", 1.5}},
                               .time = time,
                               .easing = easing::inOutQuad});
    // The snow gets what is left of the melting: 14500 - 8500 = 6000 ms.
    scene_.time().after(untilSnow, [this] { snow(time - untilSnow); });
    scene_.time().after(time, [this] { collapse(); });
}

// Snow that grows thicker and thicker, behind the glass of a picture tube.
void CarouselEnding::snow(double time) {
    constexpr double glassTime = 500;
    stage::Object grains = stage::fullScreen(), glass = stage::fullScreen(stage::black);
    grains.setFilter({"noise", {}});
    scene_.slides.insert(grains);
    glass.setMask("kvoCustomCode/images/Screen_Mask_Intro.jpg");
    scene_.top.insert(glass);
    // The elements of the list are const, so the opacity is set through a copy that stands for the
    // same object.
    for (const stage::Object& each : {grains, glass}) stage::Object(each).setOpacity(0);
    // Full after 5500 of the 6000 ms, which leaves half a second of dense snow before the
    // collapse.
    scene_.time().to(grains, {.opacity = 1, .time = time - glassTime});
    scene_.time().to(glass, {.opacity = 0.5, .time = glassTime});
}

// The picture shrinks to a line across the middle; then there is nothing but the dark.
void CarouselEnding::collapse() {
    constexpr double time = 50, dark = 3000;
    scene_.keepOnlyTopSlide();  // the turned picture would stick out behind the snow
    // Scaling alone would shrink the layer towards its top edge; moving it to the centre at the
    // same time makes the line end up in the middle.
    scene_.time().to(scene_.slides, {.y = centreY, .yScale = 0, .time = time});
    scene_.time().after(time, [this] { scene_.clearSlides(); });
    // Counted from the start of the collapse, so the dark lasts 3000 ms after the slides are
    // cleared. The credits are called up before the scene ends without a fade.
    scene_.time().after(time + dark, [this] {
        game->credits(true);
        scene_.end({.fadeOut = 0});
    });
}
