// What all scenes share: black over the game, a layer for their pictures, a label to skip them, and
// an end that hands play back to a view.
//
//     if (!scene_.start(300)) return;                         // it runs already
//     scene_.time().after(1000, [this] { scene_.flash("CUTSCENE_CAROUSEL_1.jpg", 2000); });
//     scene_.offerSkip([this] { end(); }, 500);
//     ...
//     scene_.end({.story = story_, .fadeOut = 300, .afterwards = afterwards_});
//
// A run of slides needs no scene of its own: it is a row in SlideShows.cpp.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "kvoCustomCode/Cutscenes/Glitch.h"
#include "main/core/Cover.h"
#include "platform/stage/Stage.h"

class Scene {
  public:
    // The subject begins its lines in the log: "PANTRY CUTSCENE".
    explicit Scene(const char* subject) : subject_(subject) {}

    // The tap that started the scene doesn't redraw over it. False when the scene runs or still
    // fades.
    bool start(double fadeIn = 0);
    // Else all that it brings is saved when it has ended, with the tap that started it. For what a
    // puzzle has earned: the rules have brought all by now.
    void saveAtOnce();
    bool isRunning() const { return cover_.isOpen(); }

    // What runs no longer than the scene.
    Scope& time() { return cover_.time; }
    // The switch stays on until the scene has faded.
    void hold(SharedSwitch& which) { cover_.hold(which); }

    // From the lowest up. The whole scene, with the black at its bottom:
    stage::Object layer() const { return cover_.layer; }
    stage::Object background, slides, top;

    static std::string pathOf(const std::string& file);  // in the scenes' folder

    // A picture of the scenes' folder, as large as the screen and on top of the slides. One whose
    // name has "Uncensored" in it has a twin with "IsCensored". Nothing when there is none: the
    // scene goes on without it.
    stage::Object show(const std::string& file);
    stage::Object showView();  // as it is now, without interface
    // Reads pictures that will be shown, while the scene goes on: no frame has to wait for them.
    // The scene waits for those that are still being drawn.
    void prepare(const std::vector<std::string>& files);
    // A picture as if lit by a flash that dies down in this time.
    stage::Object flash(stage::Object picture, double milliseconds, double addedAlpha = 2);
    stage::Object flash(const std::string& file, double milliseconds, double addedAlpha = 2) {
        return flash(show(file), milliseconds, addedAlpha);
    }
    // With the view's filter, and free for one more: a picture has no more than one.
    stage::Object inViewsLight(stage::Object picture);
    // White light over the slides, strongest at the edges.
    static constexpr const char* glarePicture = "exposure_test.png";
    stage::Object glare() { return show(glarePicture); }
    // It burns until all is white.
    void blaze(stage::Object light, double milliseconds);
    void clearSlides();
    void leaveTopSlide();  // whatever fades or moves then, nothing is seen behind it
    // The picture stutters for nearly this time and is hidden then.
    void glitch(const stage::Object& picture, double milliseconds, double bloomStep = 0.75);
    void grow(const stage::Object& picture, double milliseconds);  // by a fifth of its size

    struct Skip {
        int message = 11069;
        double fadeIn = 2000;
    };
    // After the delay the label fades in; before that nobody can skip.
    void offerSkip(std::function<void()> skip, double delay, const Skip& how);
    void offerSkip(std::function<void()> skip, double delay = 0) {
        offerSkip(std::move(skip), delay, {});
    }
    void takeSkipAway() { skip_.remove(); }

    // The story is a list of rules that ends with the view to return to. It is drawn beneath the
    // scene; then the scene fades, the rest follows, a message as a rule, and all of it is saved.
    struct End {
        int story = -1;
        double fadeOut = 300;
        Easing easing = easing::linear;
        int afterwards = -1;
        std::function<void()> whenGone = {};
    };
    void end(const End& end);

    void log(const std::string& step) const;

  private:
    void joinLayers();

    const char* subject_;
    Cover cover_;
    Glitch glitch_;
    stage::Object skip_;
    std::vector<stage::ImageFile> expected_;
};
