/*
 * Plays the ride between two floors and sets up the place where it ends. ExecuteMoveSequence()
 * notes the target and starts a leg, in which the screen goes black and beams of light sweep over
 * a picture of the car until arrive() changes the view. The first ride by code to the hangman's
 * floor is broken by a halt: slowDown(), halt(), the flicker steps and showAttack() follow one
 * another by timers, and a second leg then completes the trip. The timers and pictures belong to
 * cover_, which lies over the game until arrival.
 */
#include "kvoCustomCode/Elevator/ElevatorRide.h"

#include "config/Switches.h"
#include "kvoCustomCode/BetaFeedback.h"
#include "kvoCustomCode/Elevator/CodeColumns.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Store.h"
#include "main/core/Views.h"
#include "main/flags/Sanctuary.h"
#include "main/game/Game.h"
#include "main/views/Twins.h"
#include "platform/stage/Screen.h"
#include "platform/stage/Stage.h"
#include "tarnvel/musicmanager/MusicManager.h"
#include "tarnvel/ziridEVA/ZiridEVA.h"

using namespace flag;

namespace {

constexpr int sanctuary = 4106, finalHall = 4394, hangmanFloor = 4416;
constexpr double fadeTime = 300;
constexpr double beamsBeyond = 2 * screen::contentHeight;  // where the beams begin and end

void play(const char* name) { tarnvel.sound->soundFile(std::string("gameaudio/") + name + ".mp3"); }

stage::Object fullScreen(const std::string& folder, const std::string& file) {
    return tarnvel.display->displayImageAtGameResolution(folder, file);
}

// What is seen as the light fails again and again. It goes dark only three times, since more
// flashes within a second can trigger seizures: the failure before the last row is only heard.
struct Flicker {
    double shown, dark;
    const char *folder, *picture;
    const char* sound;
};
constexpr const char *cars = "gameimages", *scenes = "kvoCustomCode/Cutscenes/images";
// The rows take 205, 160, 550 and 110 ms, so the attack follows 1025 ms after the halt.
constexpr Flicker flickers[] = {
    {5, 200, cars, "4657.jpg", ""},
    {10, 150, cars, "4657.jpg", ""},
    {550, 0, scenes, "CUTSCENE_ELEVATOR_GIRL_MISSING.jpg", "Horror_Impact_Creepy_Tone_2"},
    {10, 100, scenes, "CUTSCENE_ELEVATOR_GIRL_MISSING.jpg", "elevator_cutscene_girl_attack"},
};

// The two flags ask for opposite things, so at most one is set; away from the sanctuary both are
// cleared.
void setFire(bool burns, bool isOut) {
    tarnvel.flags->set(startSancFire, burns);
    tarnvel.flags->set(stopSancFire, isOut);
}

void setDust(bool isDark) { game->setDust(isDark, "DUST (in e-helper)"); }

// Sets the dust, light and sound of the place where the ride ends.
void prepare(int target) {
    if (target == sanctuary) {
        const bool isOut = tarnvel.flags->isTrue(fireUnlit);
        setFire(!isOut, isOut);
        tarnvel.display->viewEffectSet(isOut ? "sanctuaryDark" : "sanctuaryNormal");
        setDust(isOut);
        return;
    }
    setFire(false, false);
    if (target == finalHall) tarnvel.flags->set(sanctuary8Complete, true);
    if (target == hangmanFloor) play("Orchestral_Horror_AREA_INTRO");
    for (int dusty : {4478, 4397, 4437, 4201}) {
        if (target == dusty) setDust(true);
    }
}

}  // namespace

ElevatorRide::ElevatorRide() {
    game->ExecuteMoveSequence = [this](int target, bool byCode, const std::string& colour) {
        ExecuteMoveSequence(target, byCode, colour);
    };
}

void ElevatorRide::ExecuteMoveSequence(int target, bool byCode, const std::string& colour) {
    // If the cover doesn't open, the call ends before it can change the target or the colour of a
    // ride under way.
    if (!cover_.open()) return;
    printToConsole("E-Helper: STARTING ELEVATOR MOVE SEQUENCE");
    cover_.hold(tarnvel.frame->keepsAwake);
    cover_.hold(tarnvel.db->isMidStep);
    target_ = target;
    isByCode_ = byCode;
    // An empty colour keeps that of the ride before.
    if (!colour.empty()) elevatorColour_ = colour;
    halts_ = byCode && originalOf(target) == hangmanFloor && !hasHangmanHaltHappened_;
    startLeg(false);
}

// A leg runs from the fade to black up to arrival or halt. The second one follows the halt, with
// halts_ cleared, so it has the ordinary sound and goes through to arrive().
void ElevatorRide::startLeg(bool isSecond) {
    tarnvel.musicManager->StopAll();
    game->closeElevatorPanel();
    if (halts_) {
        constexpr double untilWail = 5000;
        play("ElevatorMoving_toHangman");
        wail_ = tarnvel.sound->soundLoad("gameaudio/Wails_deeper_15s.mp3");
        cover_.time.after(untilWail,
                          [this] { wailChannel_ = tarnvel.sound->playLoadedFile(wail_); });
    } else {
        play("Elevator_Moving");
    }
    stage::Object black = stage::fullScreen(stage::black);
    black.setOpacity(0);
    cover_.layer.insert(black);
    const bool beamsRise = isByCode_ && !isSecond;
    cover_.time.to(black, {.opacity = 1, .time = fadeTime});
    cover_.time.after(fadeTime, [this, beamsRise] {
        // On the second leg the attack picture is still there and may go just now, when the black
        // covers it.
        flash_.remove();
        layCar(beamsRise);
    });
}

// Shows the car through a mask of light beams, which moves from one side of the screen to the
// other. Beams go up on the first leg of a ride by code and down otherwise, with another picture
// of the car.
void ElevatorRide::layCar(bool beamsRise) {
    constexpr double firstSweep = 1000, checkPeriod = 50, rideTime = 6500;
    const bool isBlue = elevatorColour_ == "blue";
    const char* picture =
        beamsRise ? (isBlue ? "4659.jpg" : "4657.jpg") : (isBlue ? "4670.jpg" : "4671.jpg");
    from_ = beamsRise ? beamsBeyond : -beamsBeyond;
    to_ = -from_;
    sweepTime_ = 1200;
    slowsDown_ = false;
    car_ = fullScreen(cars, picture);
    car_.setMask("kvoCustomCode/images/Elevator_Light_beams_mask.jpg");
    car_.setMaskPosition(0, from_);
    cover_.layer.insert(car_);
    printToConsole("E-Helper: STARTING LIGHTS ANIMATION");
    cover_.time.after(firstSweep, [this] { sweep(); });
    cover_.time.every(checkPeriod, [this] { check(); });
    cover_.time.after(rideTime, [this] { halts_ ? slowDown() : arrive(); });
}

void ElevatorRide::sweep() {
    car_.setMaskPosition(0, from_);
    cover_.time.to(car_, {.maskY = to_, .time = sweepTime_});
}

// Runs every 50 ms, starts the next sweep when the mask stands exactly at its end, and changes the
// time for later sweeps. Speeding up takes 45 checks from 1200 to 525 ms, or 2.25 seconds; a sweep
// under way keeps its time.
void ElevatorRide::check() {
    constexpr double shortest = 525, longest = 1500;
    constexpr double faster = 15, slower = 500;
    if (car_.maskY() == to_) sweep();
    if (slowsDown_) {
        // From 525 two checks lead to 1025 and 1525, where it stops growing.
        if (sweepTime_ <= longest) sweepTime_ += slower;
    } else if (sweepTime_ > shortest) {
        sweepTime_ -= faster;
    }
}

// ---- The halt on the hangman's floor.

void ElevatorRide::slowDown() {
    constexpr double untilFlicker = 3500;
    slowsDown_ = true;
    cover_.time.after(untilFlicker, [this] { halt(); });
}

void ElevatorRide::halt() {
    // Ends the sweeps and checks before the car they work on is removed. The black from startLeg()
    // stays and is the dark between the flashes.
    cover_.time.close();
    car_.remove();
    flicker(0);
}

void ElevatorRide::flicker(size_t step) {
    play("LightFlicker");
    // The light is heard failing once more after the last row, then the attack begins.
    if (step == std::size(flickers)) return showAttack();
    const Flicker& now = flickers[step];
    flash_.remove();
    flash_ = fullScreen(now.folder, now.picture);
    cover_.layer.insert(flash_);
    if (*now.sound) play(now.sound);
    cover_.time.after(now.shown, [this] { flash_.setVisible(false); });
    cover_.time.after(now.shown + now.dark, [this, step] { flicker(step + 1); });
}

void ElevatorRide::showAttack() {
    constexpr double attack = 750, wailFade = 1000, nearer = 1.3;
    flash_.remove();
    flash_ = fullScreen(scenes, "CUTSCENE_ELEVATOR_GIRL_AT_PLAYER.jpg");
    cover_.layer.insert(flash_);
    // The picture grows for 1050 ms, so it is still coming nearer while the second leg fades to
    // black over it.
    cover_.time.to(flash_, {.xScale = nearer, .yScale = nearer, .time = attack + fadeTime});
    play("Horror_Impact_Nightmare");
    cover_.time.after(attack, [this] {
        if (wailChannel_ != 0) sound::fadeOut(wailChannel_, wailFade);
        wailChannel_ = 0;
        hasHangmanHaltHappened_ = true;
        // Must be cleared before startLeg(), which would otherwise play the halt again.
        halts_ = false;
        printToConsole("E-Helper: SPECIAL HANGMAN ANIMATION OVER!");
        startLeg(true);
    });
}

// ---- Arrival.

void ElevatorRide::arrive() {
    printToConsole("E-Helper: ELEVATOR TRIP COMPLETED, FADING BACK TO GAME (ViewID = " +
                   std::to_string(tarnvel.views->viewGet()) + ")");
    // Must precede prepare(), which may set the sanctuary's own effect.
    tarnvel.display->viewEffectRemove();
    tarnvel.ziridEVA->ResetObjectiveIndicator();
    tarnvel.views->viewSet(twinIfCensored(originalOf(target_)));
    // Uses the view that was really set, which may be a twin of the target.
    prepare(tarnvel.views->viewGet());
    if (isByCode_) game->UpdateCompletionFlags();
    CodeColumns::Reset();
    cover_.close(fadeTime);
    const bool hasFinishedStage = isByCode_ && target_ == sanctuary;
    if (tarnvel.switches->build.beta && hasFinishedStage) betaFeedback::ShowFeedback();
}
