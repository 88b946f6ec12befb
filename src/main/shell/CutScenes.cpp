/*
 * Plays one cutscene over the game. cutScenesShow() builds every slide of the given ID, fully
 * transparent, in the cover's layer, and showNext() fades in the first. Each tap then fades the
 * next slide in over the one before, and a tap after the last fades out the whole cover. loaded_
 * holds the slides in order and shown_ counts those already faded in.
 */
#include "main/shell/CutScenes.h"

#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"

bool CutScenes::isPlayIntro() const {
    return introID != 0 &&
           (playIntroAtEachLoad || !tarnvel.flags->isSet(flag::_introPlayedAtLeastOnceBefore));
}

void CutScenes::cutScenesShowIntro() {
    if (isPlayIntro()) return cutScenesShow(introID);
    printToConsole("\nCUTSCENE.INTRO: Already played or none available!");
}

void CutScenes::cutScenesShow(int id) {
    // With a fade of 2000 this is 1600: the particles go while the first picture is still fading
    // in but already hides most of the view.
    constexpr double untilAirIsClear = 0.75 * fadeTimePerScene + 100;
    // A cutscene that is asked for while the cover is there is dropped, not queued. Going on would
    // clear the slides that are in use.
    if (cover_.isThere()) return;
    printToConsole("\nCUTSCENES.SHOW -> " + std::to_string(id));
    loaded_.clear();
    shown_ = 0;
    for (const Slide& slide : content) {
        if (slide.cutscene != id) continue;
        // Opened before the first load(), which inserts into the cover's layer, and not at all for
        // an ID without slides.
        if (loaded_.empty()) cover_.open();
        load(slide);
    }
    if (loaded_.empty()) {
        tarnvel.reports->displayEpicErrorToNoneClients(
            "ERROR: CUTSCENES.SHOW: Not able to load cutscene ID " + std::to_string(id) +
            ", aborting!");
        return tarnvel.frame->displayImages();
    }
    // Only reached when the ID has slides, so an intro that could not be found doesn't count as
    // played.
    if (id == introID) tarnvel.flags->set(flag::_introPlayedAtLeastOnceBefore, true);
    // Inserted after the slides, so it lies above them. It returns true for every phase of a
    // touch, which keeps touches from the game below.
    stage::Object catcher = stage::fullScreen();
    catcher.setOpacity(0);
    catcher.setHitWhileInvisible(true);
    catcher.addTouchListener([this](const TouchEvent& event) {
        if (event.phase == TouchPhase::began) handleTap();
        return true;
    });
    cover_.layer.insert(catcher);
    cover_.time.after(untilAirIsClear, [] { tarnvel.particles->removeAll(); });
    showNext();
}

// A missing picture is reported and left out.
void CutScenes::load(const Slide& slide) {
    constexpr double barHeight = 60, highBarHeight = 90, fontSize = 28, textWidth = 95;
    Display& display = *tarnvel.display;
    Loaded loaded{
        .picture = stage::image(slide.background, screen::contentWidth, screen::contentHeight),
        .bar = display.createStockHorizontalBar(slide.twoLinesNeeded ? highBarHeight : barHeight,
                                                false),
        .text = stage::text({.text = tarnvel.texts->messageGet(slide.message),
                             .width = display.convertPercentWidthToPixelLength(textWidth),
                             .font = display.font,
                             .size = tarnvel.texts->fontGetSizeScale(fontSize),
                             .align = stage::Align::left}),
        .music = slide.musicToPlay};
    if (!loaded.picture) {
        tarnvel.reports->displayEpicErrorToNoneClients("ERROR: Failed to load image: " +
                                                       slide.background);
    }
    loaded.picture.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    for (stage::Object* part : {&loaded.bar, &loaded.text}) {
        part->setPosition(screen::contentWidth / 2, 0.8 * screen::contentHeight);
    }
    // The order of insertion puts the bar over the picture and the text over the bar. Later slides
    // lie above earlier ones, so fading in is enough to cover them.
    for (stage::Object* part : {&loaded.picture, &loaded.bar, &loaded.text}) {
        part->setOpacity(0);
        cover_.layer.insert(*part);
    }
    loaded_.push_back(loaded);
}

void CutScenes::showNext() {
    constexpr double pause = 100, barOpacity = 0.75;
    // Needs a slide that hasn't been shown yet; handleTap() checks this. Afterwards shown_ already
    // counts this slide.
    const Loaded& next = loaded_[shown_++];
    // A slide without music lets the music of an earlier one play on.
    if (!next.music.empty()) {
        tarnvel.sound->soundBackgroundMusicFadeOut(100);
        tarnvel.sound->soundCutSceneMusic(next.music, 1);
    }
    cover_.time.to(next.picture, {.opacity = 1, .time = fadeTimePerScene});
    cover_.time.to(next.bar, {.opacity = barOpacity, .time = fadeTimePerScene});
    cover_.time.to(next.text, {.opacity = 1, .time = fadeTimePerScene});
    isFading_ = true;
    // Taps count again after 2100, a little later than the fade ends.
    cover_.time.after(fadeTimePerScene + pause, [this] { isFading_ = false; });
}

void CutScenes::handleTap() {
    if (isFading_) return;
    if (shown_ < loaded_.size()) return showNext();
    // The last slide leaves the list but stays in the layer, to fade out with the cover. The
    // earlier ones are removed at once, or they would show through it as it fades: of three
    // slides, two go.
    loaded_.pop_back();
    for (Loaded& earlier : loaded_) {
        for (stage::Object* part : {&earlier.picture, &earlier.bar, &earlier.text}) part->remove();
    }
    tarnvel.sound->soundCutSceneMusicFadeOut(fadeTimePerScene);
    cover_.close(fadeTimePerScene, [] { printToConsole("\nCUTSCENES.FINISHED!"); });
}
