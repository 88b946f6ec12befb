#include "kvoCustomCode/Cutscenes/ChainedFade.h"

void playChain(Scene& scene, const std::vector<BlurredSlide>& slides,
               const std::function<void()>& whenDone, size_t first) {
    if (first == slides.size()) return whenDone();
    scene.clearSlides();
    const BlurredSlide& slide = slides[first];
    scene.log("DISPLAYING IMAGE # " + std::to_string(first + 1));
    stage::Object picture = scene.show(slide.file);
    if (slide.blur > 0) picture.setFilter({"blur", {{"size", {slide.blur}}}});
    if (slide.fadeIn > 0) {
        picture.setOpacity(0);
        scene.time().to(picture, {.opacity = 1, .time = slide.fadeIn});
    }
    scene.time().after(slide.fadeIn + slide.hold, [=, &scene] {
        if (slide.fadeOut > 0) scene.time().to(picture, {.opacity = 0, .time = slide.fadeOut});
        scene.time().after(slide.fadeOut,
                           [=, &scene] { playChain(scene, slides, whenDone, first + 1); });
    });
}
