/*
 * Lists the game's scenes and puzzles as data: the view each begins in, a function that starts it
 * and does what it asks, and for some the tap that starts it in its room. The functions above the
 * lists prepare flags, call the entry in Game, and then solve, tap or wait. playToItsEnd runs one
 * entry: it sets the view, listens to the frames, plays, and waits until nothing lies on top or
 * the menu is open. Flags set on the way stay set in the shared game, so an entry can affect those
 * played after it.
 */
#include "game/Scenes.h"

#include <gtest/gtest.h>

#include "game/GearWall.h"
#include "game/Reading.h"
#include "game/Solutions.h"
#include "kvoCustomCode/Puzzles/PianoKeys.h"
#include "main/Tarnvel.h"
#include "main/core/Display.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Views.h"
#include "main/flags/BombRooms.h"
#include "main/flags/BrightAtrium.h"
#include "main/flags/Opening.h"
#include "main/flags/OperatingRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Sanctuary.h"
#include "main/flags/ThreeRooms.h"
#include "main/game/Game.h"
#include "main/views/Twins.h"
#include "platform/time/Events.h"
#include "tarnvel/ziridEVA/PauseMenu.h"

using namespace flag;

namespace {

// A plain function, so that it can also be handed to an effect as the step to run.
void redraw() { tarnvel.frame->displayImages(); }

void playIntro() {
    game->csIntro();
    solvePuzzle("csIntro");
}

// The light breaks in, and the scene waits for a touch.
void leaveCubbie() {
    // No entry of Game is called here: with the flag set, drawing the room is what starts the
    // scene.
    tarnvel.flags->set(thirdKick, true);
    redraw();
    Finger::wait(3000);
    Finger::tap(640, 360);
}

// Makes a function without parameters from an entry of Game and its fixed arguments, ready to be
// put into the lists. For example, solve<&Game::puzzleGears, false> calls game->puzzleGears(false)
// and then looks up the solution by the entry's own name.
template <auto puzzle, auto... arguments>
void solve() {
    (game->*puzzle)(arguments...);
    solvePuzzle((game->*puzzle).name());
}

void stackBlocks() {
    game->puzzleBlocks(3);
    // The solution is looked up with the puzzle's number in its name, so the plain solve doesn't
    // serve here.
    solvePuzzle("puzzleBlocks3");
}

void slideFuses() {
    game->puzzleSliding(3, sterileElectric3Off);
    solvePuzzle("puzzleSliding3");
}

void playPiano() {
    // Pushed before the piano opens, and followed by a second for the keys to appear before the
    // first is struck.
    tarnvel.flags->set(songButtonPushed, true);
    game->puzzlePiano();
    Finger::wait(1000);
    PianoFinger::strike(pianoSongs[0]);
}

void turnRings() {
    // All four rings are unlocked beforehand, so that the solution can turn each of them.
    for (BoolFlag ring : {ring1Unlocked, ring2Unlocked, ring3Unlocked, ring4Unlocked})
        tarnvel.flags->set(ring, true);
    game->puzzleRingCipher();
    Finger::wait(1000);
    CipherRings::solve();
    CipherRings::tryIt();
}

// Reads page by page, and always answers "Scared".
template <int number>
void readTerminal() {
    game->ShowTerminal(number);
    // One look a second, for ten minutes at most. The question is looked for before "Continue", so
    // it gets its answer where both are written.
    for (int second = 0; second < 600 && game->isTerminalRunning; ++second) {
        Finger::wait(1000);
        if (written("Scared")) {
            Finger::tap(written("Scared"));
        } else if (written("Continue")) {
            Finger::tap(640, 300);
        }
    }
}

// Starts it, looks at the last disk's title, and switches it off.
void useComputer() {
    // Without this flag the computer would refuse the last disk.
    tarnvel.flags->set(diskLoaded6, true);
    game->DrawSanctuaryPC();
    Finger::wait(13000);
    // Chooses the disks, then disk 6, and leaves the disk, the list and the computer with a 9
    // each.
    for (const char* key : {"3", "6", "9", "9", "9"}) {
        for (const char* label : {key, "ENTER"}) {
            Finger::tap(written(label));
            Finger::wait(300);
        }
        // A disk's title delays the prompt. The limit is needed because the last 9 switches the
        // computer off and no prompt comes back.
        for (int second = 0; second < 60 && !written("Number:"); ++second) Finger::wait(1000);
        Finger::wait(3000);
    }
}

void jolt() { game->effects.DoZoomBlurShake(1000, redraw); }

void tremble() {
    game->effects.DoBlurShake(10, 1000);
    // Waits here, because playToItsEnd stops as soon as nothing covers the view, whether or not
    // the picture still shakes.
    Finger::wait(2000);
}

// Several times, since the length of a surge is random.
void surge() {
    // The redraw in the dark leaves the view as it is, so each of the seven surges begins in the
    // same room.
    for (int time = 0; time < 7; ++time) {
        game->effects.DoSurge({}, [] { tarnvel.frame->redrawSilently(); });
        Finger::wait(5000);
    }
}

}  // namespace

// clang-format off
const std::vector<PlayedScene>& PlayedScene::scenes() {
    // Built at the first call and shared from then on. The functions look up the game only when
    // they are played. An entry without a tap keeps the default at 0, 0.
    static const std::vector<PlayedScene> all = {
        {"csOpening", 5614, [] { game->csOpening(); }},
        {"csIntro", 5616, playIntro, {640, 360}},
        {"csCubbie", 3981, leaveCubbie},
        {"csOperating", 3948, [] { game->csOperating(); },
         {400, 360, {allButtonsPushed, operatingRoom1Open}}},
        {"csPantry", 4122, [] { game->csPantry(); }, {640, 360}},
        {"csGirl_Hall1", 5621, [] { game->csGirl_Hall1(); }},
        {"csBaby", 4204, [] { game->csBaby(); }, {780, 420, {trapSafeUnlock}}},
        {"csGirl_BabyHall", 4250,
         [] {
             tarnvel.display->viewEffectSet("babyDarkening");  // as the music box leaves it
             game->csGirl_BabyHall();
         }},
        {"csBomb", 4294, [] { game->csBomb(); }},
        {"csHangman", 4408, [] { game->csHangman(); }},
        {"csHangmanLowering", 4365, [] { game->csHangmanLowering(); }},
        {"csSterile", 4343, [] { game->csSterile(); }},
        {"csGirl_Sterile", 4329, [] { game->csGirl_Sterile(); }},
        {"csAtriumDarkDoor", 4465, [] { game->csAtriumDarkDoor(); }},
        {"csAtrium", 4446, [] { game->csAtrium(); }},
        {"csCarousel", 4378, [] { game->csCarousel(); }, {640, 360}},
        {"csCarouselEnding", 4382, [] { game->csCarouselEnding(); },
         {600, 360, {terminalFound9, lastTalkHeard}}},
        {"csOverviewFade_ofTheBomb", 4283,
         [] { game->csOverviewFade(4300, 4283, {bombCompleted}, ""); }},
        {"csOverviewFade_ofTheFire", 4548,
         [] { game->csOverviewFade(4558, 4548, {atriumFireLit}, ""); }},
        {"csOverviewFade_ofTheRoof", 4616,
         [] { game->csOverviewFade(4616, 4616, {isRoofOpen}, ""); }},
        {"sancDiskDrop", 4024, [] { game->sancDiskDrop(4024, {showSancDisk1}); }},
        {"PlaySequence", 4387, [] { game->PlaySequence(1); }, {385, 590}},
        {"ExecuteMoveSequence", 4073, [] { game->ExecuteMoveSequence(4074, true, "blue"); }},
        {"ExecuteMoveSequence_thatHalts", 4000,
         [] { game->ExecuteMoveSequence(4416, true, "red"); }},
        {"DoZoomBlurShake", 4565, jolt},
        {"DoBlurShake", 4004, tremble},
        {"DoSurge_inTheOperatingRoom", 4015, surge},
        {"DoSurge_inTheNursery", 4252, surge},
    };
    return all;
}

const std::vector<PlayedScene>& PlayedScene::puzzles() {
    // The last braces give the tap, then the flags it needs, then the items to hold. The fuses,
    // for example, are tapped at 460, 600 with two flags set and two items held.
    static const std::vector<PlayedScene> all = {
        {"puzzleBlocks3", 4249, stackBlocks, {640, 360, {babyBoardSmallDone, babyBoardBigDone}}},
        {"puzzleGears", 4341, solve<&Game::puzzleGears, false>, {640, 360}},
        {"puzzlePiano", 4372, playPiano, {640, 600}},
        {"puzzleBomb", 4660, solve<&Game::puzzleBomb>, {700, 600, {bombPanelRemoved}}},
        {"puzzleWords", 4661, solve<&Game::puzzleWords>, {700, 200, {}, {item::wordList}}},
        {"puzzleSliding3", 4343, slideFuses,
         {460, 600, {sterileElectricPuzzle1Done, sterileElectricPuzzle2Done},
          {item::zodiacAquarius, item::gogOn}}},
        {"puzzleStove", 4053, solve<&Game::puzzleStove>, {500, 540}},
        {"puzzleSwitches", 4052, solve<&Game::puzzleSwitches>, {640, 360}},
        {"puzzleLightbox", 4430, solve<&Game::puzzleLightbox>, {640, 360, {lightboxOpen}}},
        {"puzzleRingCipher", 4571, turnRings, {640, 200}},
        {"ShowTerminal1", 3996, readTerminal<1>, {640, 360}},
        {"ShowTerminal9", 4400, readTerminal<9>, {640, 360}},  // in which the lights fail
        {"DrawSanctuaryPC", 4027, useComputer, {600, 300}},
    };
    return all;
}
// clang-format on

void PlayedScene::playToItsEnd(const std::function<void()>& onFrame) const {
    // At most 1200 steps of 100 ms, not counting the time that play itself takes.
    constexpr double longest = 120000, step = 100;
    tarnvel.views->viewSet(twinIfCensored(view));
    redraw();
    // Listens before the scene starts, so that the frames that pass within play are seen too. The
    // listener refers to onFrame and is cancelled before this returns.
    Subscription watch = Events::listen(Events::frame, [&](const Event&) { onFrame(); });
    play();
    const auto isOver = [] { return tarnvel.frame->onTop.empty() || tarnvel.pauseMenu->isOpen(); };
    for (double time = 0; time < longest && !isOver(); time += step) Finger::wait(step);
    watch.cancel();
    // Asks again, so that a scene that ran out of time fails under its name.
    EXPECT_TRUE(isOver()) << name;
}
