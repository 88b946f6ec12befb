/*
 * Shows slides by a function that schedules itself for the next index, on the scene's clock.
 */
#include "kvoCustomCode/Cutscenes/ChainedFade.h"

// The lambdas copy the slides and the callback, so the caller's may go away, but hold the scene by
// reference: it must outlive the chain.
static void showFrom(size_t first, Scene& scene, const std::vector<BlurredSlide>& slides,
                     const std::function<void()>& whenDone) {
    // Comes before clearSlides(), so a last slide that doesn't fade is still there when the
    // callback runs. An empty list calls it at once.
    if (first == slides.size()) return whenDone();
    scene.clearSlides();
    const BlurredSlide& slide = slides[first];
    const std::string number = std::to_string(first + 1);
    scene.log("DISPLAYING IMAGE # " + number);
    scene.log("FADING IMAGE # " + number);
    stage::Object picture = scene.show(slide.file);
    if (slide.blur > 0) picture.setFilter({"blur", {{"size", {slide.blur}}}});
    if (slide.fadeIn > 0) {
        picture.setOpacity(0);
        scene.time().to(picture, {.opacity = 1, .time = slide.fadeIn});
    }
    // With the default times a slide lasts just the 12.5 ms of its fading out.
    scene.time().after(slide.fadeIn + slide.hold, [=, &scene] {
        if (slide.fadeOut > 0) scene.time().to(picture, {.opacity = 0, .time = slide.fadeOut});
        scene.time().after(slide.fadeOut,
                           [=, &scene] { showFrom(first + 1, scene, slides, whenDone); });
    });
}

void playChain(Scene& scene, const std::vector<BlurredSlide>& slides,
               const std::function<void()>& whenDone) {
    std::vector<std::string> files;
    for (const BlurredSlide& slide : slides) files.push_back(slide.file);
    scene.prepare(files);
    showFrom(0, scene, slides, whenDone);
}
