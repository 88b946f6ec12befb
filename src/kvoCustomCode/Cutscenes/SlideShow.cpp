/*
 * Steps through a table of slides by timers. play opens the scene, starts the sound and calls
 * next; next picks a slide, and present shows it and sets the timer for the following next, until
 * the table is used up and end closes the scene. shown_ carries the position between these calls.
 * The timers belong to the scene, so skipping breaks the chain.
 */
#include "kvoCustomCode/Cutscenes/SlideShow.h"

#include "main/Tarnvel.h"
#include "main/core/SoundOperations.h"
#include "main/views/Rule.h"

void SlideShowPlayer::play() {
    constexpr double fadeIn = 300, untilSkip = 500;
    if (!scene_.start(fadeIn)) return;
    if (show_.beginning >= 0) {
        rule::run(show_.beginning);
        scene_.saveAtOnce();
    }
    scene_.log("SEQUENCE 1 STARTING..");
    tarnvel.sound->soundFile(show_.sound);
    scene_.offerSkip([this] { end(); }, untilSkip);
    std::vector<std::string> files;
    for (const Slide& slide : show_.slides) {
        if (slide.file) files.push_back(slide.file);
    }
    scene_.prepare(files);
    shown_ = 0;
    next();
}

void SlideShowPlayer::next() {
    if (shown_ == show_.slides.size()) {
        scene_.log("ENDING..");
        scene_.time().after(show_.endPause, [this] { end(); });
        return;
    }
    // The timer below may hold this reference, because show_ is const and lives as long as the
    // player. shown_ now counts this slide, so the sixth of six makes it 6 and is the last.
    const Slide& slide = show_.slides[shown_++];
    const bool isLast = shown_ == show_.slides.size();
    if (shown_ > 1) scene_.clearSlides();
    if (slide.wait <= 0) return present(slide, isLast);
    scene_.time().after(slide.wait, [this, &slide, isLast] { present(slide, isLast); });
}

void SlideShowPlayer::present(const Slide& slide, bool isLast) {
    const std::string number = std::to_string(shown_);
    const char* hit = isLast ? show_.lastHit : show_.hit;
    if (hit && slide.file) {
        if (show_.hitsEndEachOther) hit_.dispose();
        hit_ = tarnvel.sound->soundLoad(hit);
        tarnvel.sound->playLoadedFile(hit_);
    }
    // The time until the next slide. A fade adds its own: 1068 after a fade-in of 1000 makes 2068.
    // A flash of 400 dies down in 200, and the picture stands still for the other 200.
    double whole = slide.milliseconds;
    // A flash needs a file; the other two ways can show the view instead.
    if (slide.way == Slide::flash) {
        scene_.log("FLASHING IMAGE # " + number);
        scene_.flash(slide.file, slide.milliseconds / 2);
    } else {
        scene_.log("FADING IMAGE # " + number);
        stage::Object picture = slide.file ? scene_.show(slide.file) : scene_.showView();
        picture.setOpacity(0);
        if (slide.way == Slide::fade) {
            scene_.time().to(picture, {.opacity = 1, .time = slide.fadeIn});
            whole += slide.fadeIn;
        } else {
            scene_.glitch(picture, slide.milliseconds);
            scene_.log("ZOOMING");
            scene_.grow(picture, slide.milliseconds);
        }
    }
    scene_.time().after(whole, [this] { next(); });
}

void SlideShowPlayer::end() {
    scene_.end({.story = show_.story, .fadeOut = show_.fadeOut, .afterwards = show_.afterwards});
}
