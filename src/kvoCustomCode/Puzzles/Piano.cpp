/*
 * A keyboard compares what the player strikes with the song of the current round, and a show plays
 * a song on the lamps. At the keys, control runs from a touch in addKey() through strike() to
 * PianoProgress::strike(), and a won round goes to close() with its ending. The show runs from
 * playRound() through light(), which calls itself again by timer, to endShow(). While it lasts,
 * isPianoRunning keeps both the board and a second show from starting.
 */
#include "kvoCustomCode/Puzzles/Piano.h"

#include <algorithm>
#include <string>

#include "config/Switches.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/game/Game.h"
#include "main/online/Online.h"
#include "main/views/Shared.h"
#include "platform/stage/Screen.h"
#include "platform/time/Clock.h"

using namespace rule;
using namespace flag;

namespace {

// In the order of piano::notes.
constexpr bool UnsavedResults::*lamps[] = {&Game::pianoOrangeLight, &Game::pianoBlueLight,
                                           &Game::pianoYellowLight, &Game::pianoGreenLight,
                                           &Game::pianoRedLight,    &Game::pianoTurquoiseLight,
                                           &Game::pianoPurpleLight};

// The note's index in piano::notes.
size_t indexOf(char note) {
    // An unknown name gives 7, one past the end, so callers have to keep piano::none away from
    // here.
    return static_cast<size_t>(std::ranges::find(piano::notes, note, &piano::Note::name) -
                               piano::notes.begin());
}

void labelKeys(Workbench& on) {
    auto label = [&](size_t key, char note, double x, double height) {
        on.label(
            std::to_string(key + 1) + (note == piano::none ? "" : std::string(" (") + note + ")"),
            {x, height / 2});
    };
    for (size_t i = 0; i < piano::keys.size(); ++i) {
        const piano::Key& key = piano::keys[i];
        label(i, key.note, piano::keyCentre(i), piano::keyHeight);
        // A short key shares the number of the long key before it.
        if (key.flat != 0) label(i, key.flatNote, key.flat, piano::flatHeight);
    }
}

void playSound(const std::string& name) { tarnvel.sound->soundFile("gameaudio/" + name + ".mp3"); }

}  // namespace

// Rounds 1 to 5 each expect one song, round 6 all five in a row, 49 notes. `notes` stays below the
// length of the expected song, because it returns to 0 on reaching it. After the last win `song`
// is 5, which is no index, so the progress has to be reset before round 6 is struck again.
PianoProgress::Result PianoProgress::strike(int round, char note) {
    const bool isLast = round == lastPianoRound;
    const std::string_view expected = pianoSongs[isLast ? song : static_cast<size_t>(round - 1)];
    // A wrong note doesn't count as the start of a new try: in round 1, C C C leaves `notes` at 0.
    // In the last round, the player is back at the first song. piano::none matches no letter, so
    // it is wrong everywhere.
    if (note != expected[notes]) {
        *this = {};
        return wrong;
    }
    if (++notes < expected.size()) return right;
    notes = 0;
    // Before the last round, `song` isn't touched and the end of the song wins at once.
    return isLast && ++song < pianoSongs.size() ? right : won;
}

Piano::Piano() {
    const char* milestones[] = {
        "Puzzle Completed - Piano Round #1", "Puzzle Completed - Piano Round #2",
        "Puzzle Completed - Piano Round #3", "Puzzle Completed - Piano Round #4",
        "Puzzle Completed - Piano Round #5", "Puzzle Completed - Piano"};
    for (int round = 1; round <= lastPianoRound; ++round) {
        const size_t i = static_cast<size_t>(round - 1);
        // The order matters: strike() finds the ending at the round less one, and close() takes
        // the one at the back for the solved puzzle.
        won_[i] = keep(
            {rule::play("cipherRingUnlock"), message(round < 5 ? 11061 : 11065),
             add(pianoPuzzleCurrentRound), add(pianoRoofMoved), milestone(milestones[i]),
             round < lastPianoRound
                 ? together({})
                 : together({set(pianoPuzzleComplete), set(pianoAllLightsOn), set(round5Complete),
                             objective(1766), viewEffect("pianoGlitch")})});
    }
    game->puzzlePiano = [this] { play(); };
    game->puzzlePiano.endings = {won_.begin(), won_.end()};
    game->PlaySequence = [this](int round) { playRound(round); };
}

// ---- The keys.

void Piano::play() {
    const std::string round = tostringsafe(tarnvel.flags->number(pianoPuzzleCurrentRound));
    if (game->isPianoRunning ||
        !puzzle_.open("bg.jpg", "STARTING PUZZLE (ROUND " + round + ")", 0)) {
        return;
    }
    progress_ = {};
    opened_ = Clock::monotonic();
    input::setMultitouch(true);  // the next finger strikes before the last one is up
    for (size_t i = 0; i < piano::keys.size(); ++i) {
        const char note = piano::keys[i].note;
        addKey(piano::pictureOf(note), piano::keyCentre(i), note);
    }
    // Short keys reach over their neighbors, so they are added after all the long ones. The one at
    // 345 spans 300 to 390, while the long keys around it end at 357 and begin at 363.
    for (const piano::Key& key : piano::keys) {
        if (key.flat != 0) addKey("key_flat.png", key.flat, key.flatNote);
    }
    puzzle_.workbench.mark(tarnvel.switches->isDebug, labelKeys);
    puzzle_.addButtons({.x = screen::contentWidth - Puzzle::buttonSize / 2 - 110,
                        .y = screen::contentHeight - Puzzle::buttonSize / 2 - 50,
                        .leave = [this] { close(); },
                        .hintOpacity = 0.8});
}

// A key lights up in its color while it is held. A finger that slides off lets go of it.
void Piano::addKey(const std::string& picture, double x, char note) {
    constexpr double heldOpacity = 0.4;
    stage::Object key = puzzle_.show(picture, x, 0);
    key.setAnchor(0.5, 0);
    key.setOpacity(0);
    // Keys are invisible until they are held, yet have to take the touch that makes them visible.
    key.setHitWhileInvisible(true);
    if (note != piano::none) {
        const piano::Note& colour = piano::notes[indexOf(note)];
        key.setTint({colour.red / 255.0, colour.green / 255.0, colour.blue / 255.0});
    }
    key.addTouchListener(puzzle_.time().bind([=, this](const TouchEvent& event) {
        // The captured key is const in this lambda, so changes go through a copy.
        stage::Object held = key;
        if (event.phase == TouchPhase::began) {
            held.captureTouch(event.finger);
            if (note != piano::none) held.setOpacity(heldOpacity);
            strike(note);
        } else if (event.phase != TouchPhase::moved ||
                   !General::IsEventWithinBounds(key, event.x, event.y)) {
            // Reached when the finger lifts or leaves the key. Sliding on to the next key strikes
            // nothing, since that takes a touch that begins there.
            stage::Object::releaseTouch(event.finger);
            held.setOpacity(0);
        }
        return true;
    }));
}

void Piano::strike(char note) {
    const char* const sound =
        note == piano::none ? "piano_wrong" : piano::notes[indexOf(note)].sound;
    // Before the song button is pushed and after the puzzle is complete, keys just sound. This
    // also returns before the round serves as an index, which has to be 1 to 6.
    const bool isFree =
        !tarnvel.flags->isTrue(songButtonPushed) || tarnvel.flags->isTrue(pianoPuzzleComplete);
    if (isFree) return playSound(sound);
    const int round = static_cast<int>(tarnvel.flags->number(pianoPuzzleCurrentRound));
    const PianoProgress::Result result = progress_.strike(round, note);
    // A wrong note is heard as such, even on a key that has a sound of its own.
    playSound(result == PianoProgress::wrong ? "piano_wrong" : sound);
    if (result == PianoProgress::won) close(won_[static_cast<size_t>(round - 1)]);
}

// The time spent at the keys adds up over all visits. Solving the puzzle quickly is an achievement.
void Piano::close(int story) {
    // Ten minutes in milliseconds.
    constexpr double quick = 600000;
    // Earlier visits count: 350000 saved and 240000 now make 590000, which is still quick enough.
    const double time = Clock::monotonic() - opened_ + tarnvel.flags->number(timerPianoCompletion);
    tarnvel.online->sendEvent("velmarch_puzzle_piano",
                              {{"total_time_in_seconds", tostringsafe(time / 1000)}});
    const bool isSolved = story == won_.back();
    if (tarnvel.flags->isTrue(songButtonPushed)) {
        // Won rounds before the last one save their time here, too. Visits before the song button
        // is pushed add nothing.
        if (!isSolved) tarnvel.flags->set(timerPianoCompletion, time);
        if (isSolved && time <= quick) {
            puzzle_.log("ACHIEVEMENT ACHIEVED!!");
            tarnvel.online->gmCenterUnlockAchievement(6);
        }
    }
    puzzle_.close(story);
}

// ---- The lamps.

void Piano::playRound(int round) {
    if (game->isPianoRunning) return;
    puzzle_.log("PLAYING SEQUENCE (ROUND " + std::to_string(round) + ")");
    game->isPianoRunning = true;
    hidesInterfaces_ = tarnvel.frame->hideInterfaces.hold();
    place_.hold({}, [this] { endShow(); });
    // Takes rounds 1 to 5, as the last round has no song of its own.
    light(pianoSongs[static_cast<size_t>(round - 1)]);
}

// Plays the first note and leaves the rest to a timer, so the song must not be empty. The view can
// be kept until then because it points into pianoSongs, which lasts as long as the program. Eleven
// notes take 11 * 500 + 10 * 100 = 6500 milliseconds.
void Piano::light(std::string_view song) {
    constexpr double noteTime = 500, pause = 100;
    const size_t note = indexOf(song.front());
    game->*lamps[note] = true;
    tarnvel.frame->redrawSilently();
    playSound(std::string(piano::notes[note].sound) + "_reverb");
    show_.after(noteTime, [=, this] {
        game->*lamps[note] = false;
        if (song.size() > 1) {
            // The dark pause sets repeated notes apart; without it, C C would look like one long
            // C.
            show_.after(pause, [=, this] { light(song.substr(1)); });
        } else {
            endShow();
        }
        tarnvel.frame->redrawSilently();
    });
}

// Undoes what playRound() set up, both after the last note and when the callback given to place_
// asks for it. Until isPianoRunning is false again, neither the board nor another show can start.
void Piano::endShow() {
    game->isPianoRunning = false;
    hidesInterfaces_ = {};
    place_.release();
    show_.close();
}
