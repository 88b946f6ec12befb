// What all scenes share: black over the game, a layer for their pictures, a label to skip them, and
// an end that returns the player to a view.
//
//     if (!scene_.start(300)) return;                         // already running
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

    // False when the scene is running or still fading out. The redraw of the tap that started it is
    // skipped.
    bool start(double fadeIn = 0);
    // Saves now. Otherwise everything that the scene changes is saved only when it has ended, along
    // with the tap that started it. For scenes that a puzzle starts, so that the solution isn't
    // lost: the rules must have made all their changes by now.
    void saveAtOnce();
    bool isRunning() const { return cover_.isOpen(); }

    // For timers and transitions, which end with the scene at the latest.
    Scope& time() { return cover_.time; }
    // The switch stays on until the scene has faded out.
    void hold(SharedSwitch& which) { cover_.hold(which); }

    // The whole scene, and its layers from the bottom up: the black background, the slides, and the
    // top.
    stage::Object layer() const { return cover_.layer; }
    stage::Object background, slides, top;

    static std::string pathOf(const std::string& file);  // the path of a file in the scenes' folder

    // Shows a picture from the scenes' folder, as large as the screen and on top of the slides.
    // With the censor switch on, "Uncensored" in its name is replaced by "IsCensored". Returns
    // nothing if there is no such file; the scene goes on without it.
    stage::Object show(const std::string& file);
    stage::Object showView();  // as it is now, without the interface
    // Loads pictures that will be shown, while the scene goes on, so that no frame has to wait for
    // them. Only if some are still being drawn does the scene wait.
    void prepare(const std::vector<std::string>& files);
    // Lights a picture as if by a flash that dies down in this time.
    stage::Object flash(stage::Object picture, double milliseconds, double addedAlpha = 2);
    stage::Object flash(const std::string& file, double milliseconds, double addedAlpha = 2) {
        return flash(show(file), milliseconds, addedAlpha);
    }
    // Returns the picture with the view's filter, wrapped so that it can take another one: a
    // picture has only one filter.
    stage::Object inViewsLight(stage::Object picture);
    // White light over the slides, strongest at the edges.
    static constexpr const char* glarePicture = "exposure_test.png";
    stage::Object glare() { return show(glarePicture); }
    // Makes the light burn until everything is white.
    void blaze(stage::Object light, double milliseconds);
    void clearSlides();
    void keepOnlyTopSlide();  // so that nothing shows behind it when it fades or moves
    // Makes the picture stutter for almost this long, then hides it.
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

    // `story` is a list of rules that ends with the view to return to, which is then drawn beneath
    // the scene. When the scene has faded out, `afterwards` runs, usually with a message, and all
    // of it is saved.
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
