/*
 * Shows a view as it was and fades in its changes one after another, then goes over to the view
 * the player returns to. play() first brings flags, view and save up to date; photograph()
 * rebuilds the earlier states for a moment, showChanges() fades the pictures over one another, and
 * leave() ends the scene. They share changed_, which keeps a list of flags for each overview.
 */
#include "kvoCustomCode/Cutscenes/OverviewFade.h"

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/SoundOperations.h"
#include "main/core/Views.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/CurrentRoom.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;

namespace {

constexpr int roofSwitch = 4616, bomb = 4300;

void turnOver(BoolFlag flag) { tarnvel.flags->set(flag, !tarnvel.flags->isSet(flag)); }

}  // namespace

OverviewFade::OverviewFade() : changed_{{4558, {atriumFireLit}}}, afterwards_(keep({redraw()})) {
    game->csOverviewFade = [this](int overview, int returnView,
                                  const std::vector<BoolFlag>& changed, const std::string& sound) {
        play(overview, returnView, changed, sound);
    };
}

// Everything that will be shown has happened by now, and is saved before it is shown.
void OverviewFade::play(int overview, int returnView, const std::vector<BoolFlag>& changed,
                        const std::string& sound) {
    if (!scene_.start()) return;
    scene_.hold(tarnvel.frame->hideInterfaces);  // a message waits until the end
    scene_.hold(tarnvel.frame->holdsMusicBack);
    // An empty list leaves the stored one in place, so a call without flags shows the same changes
    // as before, or those set in the constructor.
    if (!changed.empty()) changed_[overview] = changed;
    path_ = sound.empty() ? "gameaudio/ImageWoosh.mp3" : sound;
    // Here the scene turns the flags over itself. For other overviews they must have changed
    // before the call, as photograph() takes the present state for the last one.
    if (overview == roofSwitch) {
        for (BoolFlag flag : changed_[overview]) turnOver(flag);
        tarnvel.flags->set(standingOnAtriumSwitch, true);
        tarnvel.sound->soundFile("gameaudio/Zodiac_click.mp3");
        tarnvel.sound->soundFile("gameaudio/clickRoofPanelSlide.mp3");
    }
    if (overview == bomb) tarnvel.flags->set(doAmbulance, true);
    tarnvel.views->viewSet(returnView);
    scene_.saveAtOnce();

    tarnvel.room->prepare(overview);
    scene_.log("SEQUENCE 1 STARTING..");
    scene_.background.setOpacity(0);
    scene_.time().to(scene_.background, {.opacity = 1, .time = fadeInSpeed});
    scene_.time().after(fadeInSpeed, [this, overview] { showChanges(overview); });
}

// Photographs the view before the first change, after it, and so on. The flags are set back for
// this only briefly, so nobody else sees or saves them like that.
std::vector<stage::Object> OverviewFade::photograph(int overview) {
    const int view = tarnvel.views->viewGet(), lastView = tarnvel.views->viewGetLast();
    const bool stands = tarnvel.flags->isSet(standingOnAtriumSwitch);
    const std::vector<BoolFlag>& changed = changed_[overview];

    // With two flags that are now on, both go off for the first picture, then the first comes on
    // for the second picture and the other for the third. So n flags give n + 1 pictures, and
    // since each entry is turned over twice, the flags end as they were.
    tarnvel.flags->set(standingOnAtriumSwitch, false);
    for (BoolFlag flag : changed) turnOver(flag);
    tarnvel.views->viewSet(overview);
    std::vector<stage::Object> pictures{tarnvel.frame->captureView()};
    for (BoolFlag flag : changed) {
        turnOver(flag);
        pictures.push_back(tarnvel.frame->captureView());
    }
    tarnvel.flags->set(standingOnAtriumSwitch, stands);
    tarnvel.views->viewSet(view);
    tarnvel.views->viewSetLast(lastView);
    return pictures;
}

void OverviewFade::showChanges(int overview) {
    constexpr double wait = 1500, lastWait = 800;
    scene_.log("SEQUENCE 2 STARTING..");
    const std::vector<BoolFlag>& changed = changed_[overview];
    auto change = changed.begin();
    double moment = 0;
    for (stage::Object picture : photograph(overview)) {
        picture.setOpacity(0);
        scene_.slides.insert(picture);
        // moment is 0 just for the first picture, the state before the changes. It belongs to no
        // flag, so change doesn't move on.
        if (moment == 0) {
            scene_.time().to(picture, {.opacity = 1, .time = fadeInSpeed});
            moment = fadeInSpeed + wait;
            continue;
        }
        // The name is read while the loop runs, not when the timer fires, so each picture is
        // paired with its own flag.
        scene_.time().after(moment, [=, this, name = Flags::info(*change++).name] {
            scene_.log(std::string("FADING OVERVIEW =") + name);
            scene_.time().to(picture, {.opacity = 1, .time = overviewFadeInSpeed});
            sound_.dispose();
            sound_ = tarnvel.sound->soundLoad(path_);
            tarnvel.sound->playLoadedFile(sound_);
        });
        moment += overviewFadeInSpeed;
    }
    // With two changes, leave() comes at fadeInSpeed + 1500 + 2 * overviewFadeInSpeed + 800.
    scene_.time().after(moment + lastWait,
                        [this, overview] { leave(overview == tarnvel.views->viewGet()); });
}

void OverviewFade::leave(bool isThereAlready) {
    constexpr double fadeOut = 1000;
    // If the player returns to the overview itself, the last picture already shows it, and no fade
    // is needed.
    if (isThereAlready) return scene_.end({.fadeOut = 0, .afterwards = afterwards_});
    scene_.log("SEQUENCE 3 STARTING..");
    // The earlier states lie beneath the last one and could shine through while the slides fade.
    scene_.keepOnlyTopSlide();
    scene_.time().to(scene_.slides,
                     {.opacity = 0, .time = fadeInSpeed, .onComplete = [this] {
                          scene_.end({.fadeOut = fadeOut, .afterwards = afterwards_});
                      }});
}
