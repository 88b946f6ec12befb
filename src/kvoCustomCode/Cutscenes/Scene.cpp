/*
 * Lays a scene over the game and takes it away again. start opens the cover and stacks three
 * layers on it; pictures then go into the slides, while timers and transitions run on the cover's
 * own clock. end runs the story rules beneath the picture, fades the cover out and then runs the
 * closing rules. The steps in between count on a start that returned true.
 */
#include "kvoCustomCode/Cutscenes/Scene.h"

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/online/Online.h"
#include "main/views/Rule.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "platform/storage/Pending.h"

namespace {

constexpr const char* folder = "kvoCustomCode/Cutscenes/images";

// Loading ahead and showing both go through here, so they agree on the file. With the switch on,
// CUTSCENE_PANTRY_1_1Uncensored.jpg becomes CUTSCENE_PANTRY_1_1IsCensored.jpg; a name without the
// word, such as exposure_test.png, stays as it is.
std::string fileToShow(std::string file) {
    if (!tarnvel.switches->censorVelmarch) return file;
    const std::string plain = "Uncensored";
    const size_t at = file.find(plain);
    if (at != std::string::npos) file.replace(at, plain.size(), "IsCensored");
    return file;
}

stage::Object wholeScreen() {
    stage::Object whole = stage::snapshot(screen::contentWidth, screen::contentHeight);
    whole.setPosition(screen::contentWidth / 2, screen::contentHeight / 2);
    return whole;
}

}  // namespace

bool Scene::start(double fadeIn) {
    if (!cover_.open(fadeIn)) return false;
    log("INITIALIZING..");
    expected_.clear();
    cover_.hold(tarnvel.frame->keepsAwake);
    cover_.hold(tarnvel.online->withoutAdverts);
    cover_.hold(tarnvel.db->isMidStep);
    background = stage::fullScreen(stage::black);
    slides = stage::group();
    top = stage::group();
    for (const stage::Object& each : {background, slides, top}) cover_.layer.insert(each);
    return true;
}

void Scene::saveAtOnce() {
    // This hold is what puts the saving off, so it has to go before the save.
    cover_.letGo(tarnvel.db->isMidStep);
    tarnvel.db->gameSave();
}

stage::Object Scene::show(const std::string& file) {
    const stage::Object picture =
        tarnvel.display->displayImageAtGameResolution(folder, fileToShow(file));
    slides.insert(picture);
    return picture;
}

void Scene::prepare(const std::vector<std::string>& files) {
    std::vector<std::string> paths;
    for (const std::string& file : files) {
        // Kept in a member, since the timer below reads the list when `files` may be gone.
        expected_.push_back(Display::placeOf(folder, fileToShow(file)));
        paths.push_back(expected_.back().path);
    }
    storage::pending::await(paths);
    // Loading keeps all processors busy, so it waits until the scene's first picture has been
    // drawn.
    time().after(30, [this] { stage::prepareImages(expected_); });
}

stage::Object Scene::showView() {
    const stage::Object picture = tarnvel.frame->captureView();
    slides.insert(picture);
    return picture;
}

stage::Object Scene::flash(stage::Object picture, double milliseconds, double addedAlpha) {
    picture.setFilter({"bloom", {{"addedAlpha", {addedAlpha}}, {"gamma", {10}}, {"size", {20}}}});
    time().to(picture, {.filter = {{"addedAlpha", 1}, {"gamma", 0}},
                        .time = milliseconds,
                        .easing = easing::outQuad});
    // The glare lands above the picture and stays among the slides at opacity 0. Until they are
    // cleared or another picture is shown, it is the top slide, and keepOnlyTopSlide would keep it
    // instead of the picture.
    time().to(glare(), {.opacity = 0, .time = milliseconds, .easing = easing::outQuad});
    return picture;
}

// Callers go on with the returned object: it is the wrapper on top of the slides if the view has a
// filter, and otherwise the picture itself.
stage::Object Scene::inViewsLight(stage::Object picture) {
    if (!tarnvel.display->applyViewFilter(picture)) return picture;
    stage::Object lit = wholeScreen();
    lit.insert(picture);
    slides.insert(lit);
    return lit;
}

std::string Scene::pathOf(const std::string& file) {
    return std::string(folder) + "/" + fileToShow(file);
}

void Scene::blaze(stage::Object light, double milliseconds) {
    // Takes up where flash leaves off, at addedAlpha 1 and gamma 0.
    light.setFilter({"bloom", {{"addedAlpha", {1}}, {"gamma", {0}}, {"size", {10}}}});
    time().to(light, {.filter = {{"addedAlpha", 50}, {"gamma", 20}}, .time = milliseconds});
}

void Scene::clearSlides() {
    while (slides.childCount() > 0) slides.child(0).remove();
}

void Scene::keepOnlyTopSlide() {
    while (slides.childCount() > 1) slides.child(0).remove();
}

void Scene::glitch(const stage::Object& picture, double milliseconds, double bloomStep) {
    glitch_.DoGlitch(picture, milliseconds, bloomStep);
}

void Scene::grow(const stage::Object& picture, double milliseconds) {
    // The target follows from the present scale: a picture at 0.5 ends at 0.6.
    constexpr double growth = 1.2;
    time().to(picture, {.xScale = growth * picture.xScale(),
                        .yScale = growth * picture.yScale(),
                        .time = milliseconds});
}

void Scene::offerSkip(std::function<void()> skip, double delay, const Skip& how) {
    constexpr double fontSize = 25, opacity = 0.5, margin = 24;
    stage::Object label = stage::text({.text = tarnvel.texts->messageGet(how.message),
                                       .font = "FSEX300.ttf",
                                       .size = fontSize,
                                       .align = stage::Align::right});
    label.setPosition(screen::contentWidth - label.width() / 2 - margin,
                      screen::contentHeight - label.height());
    // Larger than the label and centred on it: a label of 200 by 30 gets an area of 300 by 60,
    // which reaches down to the screen's bottom edge.
    stage::Object area =
        stage::rectangle(label.x(), label.y(), 1.5 * label.width(), 2 * label.height());
    area.setOpacity(stage::Object::touchOnlyOpacity);
    Display::whenLifted(area, [area, skip = std::move(skip)](const TouchEvent& event) {
        if (General::IsEventWithinBounds(area, event.x, event.y)) skip();
    });
    skip_ = stage::group();
    skip_.insert(area);
    skip_.insert(label);
    skip_.setOpacity(0);
    cover_.layer.insert(skip_);
    time().to(skip_, {.opacity = opacity, .time = how.fadeIn, .delay = delay});
}

void Scene::end(const End& end) {
    if (!isRunning()) return;
    // The label goes before the layers are joined, or it would become part of the fading picture.
    takeSkipAway();
    joinLayers();
    rule::run(end.story);
    // Copies `end`, as the caller's may be gone before the fade is over.
    auto whenGone = [this, end] {
        log("DESTROYING");
        rule::run(end.afterwards);
        if (end.whenGone) end.whenGone();
    };
    cover_.close(end.fadeOut, whenGone, end.easing);
}

// Joins them into one picture, so that no lower layer shines through a higher one as they fade.
void Scene::joinLayers() {
    // Inserting a layer here takes it out of the cover, so the loop ends and the order stays. The
    // joined picture enters the cover only afterwards; otherwise the loop would come upon it, too.
    stage::Object whole = wholeScreen();
    while (cover_.layer.childCount() > 0) whole.insert(cover_.layer.child(0));
    cover_.layer.insert(whole);
}

void Scene::log(const std::string& step) const {
    printToConsole(std::string(subject_) + ": " + step);
}
