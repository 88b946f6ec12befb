/*
 * Runs the prologue as a chain of timers. play() opens the gear puzzle and waits for an event;
 * blast() and flicker() lead to the terminal, where clock_ calls typeLine() line by line. A full
 * screen goes through clearScreen() to goOn(), which uses screens_ to choose what comes between,
 * and startScreen() lets the clock run again. finale_ moves from ahead to begun, in the long log
 * by way of due, so that goOn() and the end of the log don't both start the finale. The finale and
 * the skip both finish in end().
 */
#include "kvoCustomCode/Cutscenes/Intro.h"

#include <utility>

#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/ambience/Particles.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/flags/Opening.h"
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

constexpr double centreX = screen::contentWidth / 2, centreY = screen::contentHeight / 2;
constexpr double lineTime = 600;  // between the first lines
constexpr double screenTop = 90, screenFoot = 660, margin = 20;
// Counted from 0, as it is compared with next_, so it has to change with the text of the log. The
// lines from here on have to fit on one screen: another clearing would start a new group outside
// scene_.top, where startFinale() puts the words.
constexpr size_t lastWords = 68;  // this line begins the last screen, over which the finale sets in
constexpr stage::Color green{0.72, 0.9, 0.16}, dark{0.07, 0.08, 0.03};

}  // namespace

Intro::Intro()
    : story_(keep({set(introComplete), set(doBreathing), footsteps("Default"), go(3981)})),
      afterwards_(keep({log("DUST -> Stopping all dust (manually from intro cutscene)"),
                        clear(doDarkDustParticle), clear(doNormalDustParticle), clear(isNewGame),
                        redraw()})) {
    game->csIntro = [this] { play(); };
}

void Intro::play() {
    if (!scene_.start()) return;
    tarnvel.online->callHomeMilestone("Intro Cutscene Started");
    battle_ = tarnvel.sound->soundLoad("gameaudio/Intro_BattleSequence.mp3");
    battleChannel_ = 0;
    hasBegun_ = false;
    // Listening starts before the puzzle opens, so the event can't be missed. battle_ is loaded by
    // now, so blast() can play it at once.
    scene_.time().onEvent("Intro_ThreeGearsAttached", [this](const Event&) { blast(); });
    game->puzzleGears(true);
}

// ---- The gears turn, and fly apart.

void Intro::blast() {
    constexpr double untilBlast = 1500, shakeTime = 2500, amount = 100;
    constexpr double nearer = 1.15;  // so that no edge of the wall is seen
    // Should the event come again, a second attack would double the sound and the timers.
    if (std::exchange(hasBegun_, true)) return;
    scene_.log("SEQUENCE 1 STARTING..");
    battleChannel_ = tarnvel.sound->playLoadedFile(battle_);
    scene_.time().after(untilBlast, [this] {
        game->gearsInIntro.setScale(nearer);
        // Scaling moves the middle to 1.15 times its distance from the origin; this shift takes
        // 0.15 times off again, so the middle stays where it was.
        game->gearsInIntro.setPosition((1 - nearer) * centreX, (1 - nearer) * centreY);
        General::ShakeGroup(game->gearsInIntro, amount, shakeTime);
        tarnvel.musicManager->StopAll();
        flicker();
    });
}

// The light fails three times, longer each time, and recovers less. More flashes can trigger
// seizures, so sparks and sound have to do the rest.
void Intro::flicker() {
    // The failures begin at 0, 560 and 1190 ms and the light returns at 140, 860 and 1610; the
    // last darkness falls at 1940. Here dark is an opacity and hides the ink colour of that name.
    // recovery has to stay shorter than each "on", or the light would still be returning when the
    // next failure sets in.
    constexpr double fadeTime = 400, recovery = 120, dark = 0.9;
    constexpr struct {
        double off, on, shade;
    } failures[] = {{140, 420, 0.25}, {300, 330, 0.5}, {420, 330, 0.7}};
    stage::Object shade = stage::fullScreen(stage::black);
    shade.setOpacity(0);
    game->gearsInIntro.insert(shade);
    double moment = 0;
    for (const auto& failure : failures) {
        scene_.time().after(moment, [=, this]() mutable {
            shade.toFront();  // over the dust
            shade.setOpacity(dark);
            spark();
        });
        moment += failure.off;
        scene_.time().after(moment, [=, this] {
            scene_.time().to(shade, {.opacity = failure.shade, .time = recovery});
        });
        moment += failure.on;
    }
    scene_.time().after(moment, [=, this]() mutable {
        shade.toFront();
        shade.setOpacity(dark);
        scene_.time().to(shade, {.opacity = 1, .time = fadeTime});
        scene_.time().after(fadeTime, [] { game->closeGearsInIntro(); });
        startTerminal();
    });
}

// Sparks high up, in another place each time.
void Intro::spark() {
    constexpr double sparkTime = 1000, top = 130;
    tarnvel.sound->soundFile("gameaudio/ElectricalSparksShort.mp3");
    const double x = General::randomBetween(200, 1080);
    for (double moment : {100, 215, 321}) {  // in time with the sound
        scene_.time().after(moment, [=] {
            tarnvel.particles->SingleShot(
                {.type = "rad_spark_short", .xPos = x, .yPos = top, .alpha = 1, .scale = 2},
                sparkTime, game->gearsInIntro);
        });
    }
}

// ---- The log.

void Intro::startTerminal() {
    constexpr double untilLog = 2000;
    stage::Object tube = stage::fullScreen(stage::black);
    tube.setMask("kvoCustomCode/images/Screen_Mask_Intro.jpg");
    scene_.layer().insert(2, tube);  // over pictures and text
    scene_.offerSkip(
        [this] {
            end();
            tarnvel.online->callHomeMilestone("Intro Cutscene Skipped");
        },
        0, {.message = 11070, .fadeIn = 5000});
    scene_.time().after(untilLog, [this] { startLog(); });
}

void Intro::startLog() {
    // All of this is set afresh, since the same object serves if the scene plays again. clock_ has
    // to exist before startScreen(), which resumes it.
    lines_ = attackLog(tarnvel.texts->messageGet(10241));
    next_ = 0;
    screens_ = 0;
    finale_ = ahead;
    ink_ = green;
    screenTime_ = 4500;
    clock_ = scene_.time().every(lineTime, [this] { typeLine(); });
    startScreen();
}

void Intro::startScreen() {
    if (screens_ > 0) scene_.log("Restarting Timer...");
    scene_.log("Starting at the top of the screen");
    text_.remove();
    text_ = stage::group();
    scene_.layer().insert(1, text_);
    foot_ = 0;
    pulse(0.5);
    clock_.resume();
}

// Each fade starts the next, so the text goes between 0.5 and 0.9, 1000 ms each way, until pulse_
// is cancelled. pulse_ is replaced each time, so it holds the fade that is running.
void Intro::pulse(double opacity) {
    constexpr double time = 1000, bright = 0.9, dim = 0.5;
    pulse_ = scene_.time().to(text_, {.opacity = opacity, .time = time, .onComplete = [=, this] {
                                          pulse(opacity == dim ? bright : dim);
                                      }});
}

void Intro::typeLine() {
    constexpr double fontSize = 40;
    if (next_ == lines_.size()) {
        scene_.log("Text done.. Cancelling everything..");
        clock_.cancel();
        if (finale_ != begun) startFinale();  // the log was too short to get to it
        return;
    }
    const LogLine& line = lines_[next_];
    stage::Object shown = stage::text({.text = line.text,
                                       .font = "FSEX300.ttf",
                                       .size = fontSize,
                                       .align = stage::Align::left,
                                       .color = ink_});
    const double top = foot_ > 0 ? foot_ + margin : screenTop;
    // foot_ is above zero once the screen has a line, so a line too tall for the screen is still
    // shown instead of clearing it forever. For example, a foot_ of 600 and a height of 30 give
    // 620 + 30 + 20 = 670, which is past 660: full.
    const bool isFull = foot_ > 0 && top + shown.height() + margin >= screenFoot;
    if (isFull || (next_ == lastWords && finale_ == ahead)) {
        // The text was made just to measure it. next_ stays as it is, so the same line is typed at
        // the top of the next screen.
        shown.remove();
        return clearScreen();
    }
    shown.setAnchor(0, 0);
    shown.setPosition(margin, top);
    shown.setOpacity(0);
    text_.insert(shown);
    scene_.time().to(shown, {.opacity = 1, .time = lineTime / 2});
    tarnvel.sound->soundFile("gameaudio/ComputerProcessingSingle.mp3");
    foot_ = top + shown.height();
    if (++next_ < lines_.size()) clock_.setPeriod(delayBetween(line, lines_[next_]));
}

void Intro::clearScreen() {
    constexpr double fadeTime = 500;
    scene_.log("Pausing Timer...");
    clock_.pause();
    ++screens_;
    // typeLine() asks for this break while finale_ is ahead, so without the change it would clear
    // the screen at this line again and again.
    if (next_ == lastWords && finale_ == ahead) finale_ = due;
    scene_.time().after(screenTime_, [this] {
        pulse_.cancel();
        scene_.time().to(text_, {.opacity = 0, .time = fadeTime, .onComplete = [this] { goOn(); }});
    });
}

void Intro::goOn() {
    constexpr double untilFinale = 4000;
    if (screens_ == 1) return showLogo("kvoCustomCode/Cutscenes/images/intro/palvanti.png");
    if (screens_ == 2) {
        // The first two screens stayed 4500 ms; from now on a full one begins to fade after 50 ms.
        screenTime_ = 50;
        return showLogo("kvoCustomCode/Cutscenes/images/intro/Velmarch.jpg");
    }
    if (screens_ == 3) showFlashes();
    // If the break before the last words is one of the first three, due waits for a later clearing
    // or the end of the log.
    if (screens_ > 3 && finale_ == due) {
        // Set now, not after the 4000 ms, so a log that ends meanwhile doesn't start a second
        // finale.
        finale_ = begun;
        scene_.takeSkipAway();
        scene_.time().after(untilFinale, [this] { startFinale(); });
    }
    startScreen();
}

// ---- Between its screens.

void Intro::showLogo(const char* file) {
    // The logo's group is fully visible at 2000 ms, held until 5000 and gone at 7000, while the
    // logo grows all the way. The clock stays paused until startScreen(), so no line is typed
    // behind it.
    constexpr double fadeTime = 2000, time = 3000, smaller = 0.75;
    stage::Object logo = stage::image(file);
    logo.setPosition(centreX, centreY);
    stage::Object both = stage::group();
    both.insert(stage::fullScreen(stage::black));
    both.insert(logo);
    both.setOpacity(0);
    scene_.top.insert(both);
    logo.setScale(smaller);
    scene_.time().to(logo, {.xScale = 1, .yScale = 1, .time = fadeTime + time + fadeTime});
    scene_.time().to(both, {.opacity = 1, .time = fadeTime});
    scene_.time().to(both, {.opacity = 0,
                            .time = fadeTime,
                            .delay = fadeTime + time,
                            .onComplete = [this, both]() mutable {
                                both.remove();
                                startScreen();
                            }});
}

void Intro::showFlashes() {
    // The flashes begin at 500, 1800 and 3100 ms, while the next screen is being typed. One needs
    // 1200 + 600 = 1800 ms, more than the distance of 1300, so showFlash() clears the slides
    // before it shows its picture.
    constexpr double wait = 500, distance = 1300;
    for (int number = 0; number < 3; ++number) {
        scene_.time().after(wait + number * distance, [=, this] { showFlash(number); });
    }
}

void Intro::showFlash(int number) {
    constexpr const char* files[] = {"deadGirl.jpg", "Intro_Hospital.jpg", "bloodyHands.jpg"};
    constexpr double riseTime = 1200, fadeTime = 600, brightest = 0.3;
    tarnvel.sound->soundFile("gameaudio/WhooshesImpacts_Impact_01.mp3");
    scene_.clearSlides();
    stage::Object picture = scene_.show(std::string("intro/") + files[number]);
    picture.setOpacity(0);
    picture.setFilter({"bloom", {{"addedAlpha", {10}}, {"gamma", {20}}, {"size", {20}}}});
    scene_.time().to(picture, {.opacity = brightest, .time = riseTime});
    // Fast at first, since nothing of the picture can be made out beneath so much light.
    scene_.time().to(picture,
                     {.filter = {{"addedAlpha", 0}}, .time = riseTime, .easing = easing::outQuart});
    scene_.time().to(picture, {.opacity = 0, .time = fadeTime, .delay = riseTime});
    scene_.time().to(scene_.glare(), {.opacity = 0, .time = fadeTime});
}

void Intro::startFinale() {
    // The light is full at 3200 ms, the words turn dark at 3500, start to fade at 3200 + 2000 +
    // 2000 - 800 = 6400 and are gone at 7200, when end() runs.
    constexpr double fadeIn = 3200, untilDark = 3500, wordsFade = 800, blazeTime = 2000,
                     whiteTime = 2000, soundFade = 4000;
    finale_ = begun;
    scene_.takeSkipAway();
    tarnvel.sound->soundFile("gameaudio/Intro_Ending_new.mp3");
    sound::fadeOut(battleChannel_, soundFade);
    General::ShakeGroup(text_, 20, 5000);
    stage::Object light = scene_.glare();
    scene_.top.insert(light);
    light.setOpacity(0);
    scene_.time().to(light, {.opacity = 1, .time = fadeIn});
    // The last words stand in front of the light, so that they can be read to the end.
    scene_.top.insert(text_);
    scene_.time().after(untilDark, [this] {
        // The ink is for lines typed after this moment; those already there need the tint.
        ink_ = dark;
        for (int i = 0; i < text_.childCount(); ++i) text_.child(i).setTint(ink_);
    });
    scene_.time().after(fadeIn + blazeTime + whiteTime - wordsFade, [=, this] {
        pulse_.cancel();
        scene_.time().to(text_, {.opacity = 0, .time = wordsFade});
    });
    scene_.time().after(fadeIn, [=, this] { scene_.blaze(light, blazeTime); });
    scene_.time().after(fadeIn + blazeTime + whiteTime, [this] { end(); });
}

void Intro::end() {
    constexpr double fadeOut = 3000;
    // This matters for the skip: in the finale, the fade of 4000 ms is over by now.
    sound::fadeOut(battleChannel_, fadeOut);
    scene_.end({.story = story_, .fadeOut = fadeOut, .afterwards = afterwards_});
}
