/*
 * Runs a timed puzzle in which each pulled book goes through pullBook(). The first pull starts a
 * looping tick and a repeating timer, and the sixth counted pull wins unless the timer has called
 * fail() before it. An active bookTimer_ is what marks an attempt as running, while the books'
 * flags tell which ones are out and are cleared on failure. The solved state lives in
 * flag::bookPuzzleComplete and rules out further attempts.
 */
#include "main/game/BooksPuzzle.h"

#include <algorithm>

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Reports.h"
#include "main/core/SoundOperations.h"
#include "main/core/Texts.h"
#include "main/flags/BombRooms.h"
#include "main/flags/PianoWing.h"
#include "main/flags/Puzzles.h"
#include "main/interface/Objectives.h"
#include "main/online/Online.h"
#include "platform/time/Clock.h"

namespace {

// In milliseconds. It is compared only at each check, so an attempt can outlast it by up to about
// one interval of 500.
constexpr double timeAllowed = 18000;
constexpr double timeBetweenChecks = 500;
constexpr int attemptsForAchievement = 10;

}  // namespace

const BoolFlag BooksPuzzle::books[] = {flag::farLeftBookPulled,       flag::farRightBookPulled,
                                       flag::leftStairBookPulled,     flag::rightStairBookPulled,
                                       flag::upstairsRightBookPulled, flag::upstairsLeftBookPulled};

// The timer's callback holds this object's address, so the timer must not outlive it.
BooksPuzzle::~BooksPuzzle() { bookTimer_.cancel(); }

// A book counts once per attempt because its flag, set on the last line, is checked on the next
// pull. The pull that starts an attempt counts whatever its flag says. Flags left over from an
// older attempt must be cleared beforehand, or those books would be refused and six never reached.
void BooksPuzzle::pullBook(BoolFlag book) {
    const bool wasPulled = tarnvel.flags->isSet(book);
    if (tarnvel.flags->isSet(flag::bookPuzzleComplete)) {
        tarnvel.texts->messageSet(10910);
    } else if (!bookTimer_.isActive()) {
        start();
        count();
    } else if (wasPulled) {
        tarnvel.texts->messageSet(10273);
    } else {
        count();
    }
    tarnvel.flags->set(book, true);
}

void BooksPuzzle::start() {
    printToConsole("BOOK PUZZLE: STARTING TIMER");
    bookPullCount_ = 0;
    bookTimeStart_ = Clock::monotonic();
    printToConsole("STARTING BOOK PUZZLE TICKING");
    ticking_ = tarnvel.sound->soundLoad("gameaudio/BookPuzzleTicking_reverb.wav");
    const sound::Channel channel = sound::play(ticking_, {.loops = sound::forEver});
    sound::setVolume(channel, 1);  // heard as soon as the player unmutes the game
    bookTimer_ = Timer::every(timeBetweenChecks, [this] {
        if (Clock::monotonic() - bookTimeStart_ >= timeAllowed) fail();
    });
    tarnvel.flags->add(flag::timerBookPuzzleNumberOfAttempts);
    printToConsole("BOOK PUZZLE: STARTING ATTEMPT # " +
                   tostringsafe(tarnvel.flags->number(flag::timerBookPuzzleNumberOfAttempts)) +
                   "!");
}

void BooksPuzzle::count() {
    tarnvel.sound->soundFile("gameaudio/BookClose.mp3");
    ++bookPullCount_;
    printToConsole("BOOK PUZZLE: BOOK #" + std::to_string(bookPullCount_) + " PULLED!");
    if (bookPullCount_ == static_cast<int>(std::size(books))) win();
}

void BooksPuzzle::win() {
    printToConsole("BOOK PUZZLE: PLAYER WON!");
    stop();
    tarnvel.flags->set(flag::bookPuzzleComplete, true);
    tarnvel.sound->soundFile("gameaudio/DoorLockUnlockGeneral.mp3");
    tarnvel.texts->messageSet(10910);
    tarnvel.objectives->objectiveShowCompleted(1776);
    // start() has already counted the present attempt, so a win on the tenth still earns this and
    // one on the eleventh doesn't.
    if (tarnvel.flags->number(flag::timerBookPuzzleNumberOfAttempts) <= attemptsForAchievement) {
        printToConsole("BOOK PUZZLE: ACHIEVEMENT ACHIEVED!!");
        tarnvel.online->gmCenterUnlockAchievement(7);
    }
}

void BooksPuzzle::fail() {
    printToConsole("BOOK PUZZLE: PLAYER FAILED!");
    tarnvel.sound->soundFile("gameaudio/ErrorGeneral_reverb.mp3");
    stop();
    resetPulledBooks();
}

// Leaves the books' flags alone: a win keeps the books out, and fail() puts them back itself. The
// ticking loops forever, so it has to be ended here.
void BooksPuzzle::stop() {
    printToConsole("BOOK PUZZLE: STOPPING TIMER");
    printToConsole("STOPPING BOOK PUZZLE TICKING");
    ticking_.dispose();
    bookTimer_.cancel();
}

// Changes the flags without redrawing, unlike resetPulledBooks().
void BooksPuzzle::afterLoad() {
    if (tarnvel.flags->isSet(flag::bookPuzzleComplete)) return;
    for (BoolFlag book : books) tarnvel.flags->set(book, false);
}

bool BooksPuzzle::shouldBooksReset() const {
    if (bookTimer_.isActive() || tarnvel.flags->isSet(flag::bookPuzzleComplete)) return false;
    printToConsole("BOOK PUZZLE: CHECKING FOR BOOKS PULLED");
    const auto isPulled = [](BoolFlag book) { return tarnvel.flags->isSet(book); };
    if (std::ranges::any_of(books, isPulled)) return true;
    printToConsole("BOOK PUZZLE: NO BOOKS PULLED");
    return false;
}

void BooksPuzzle::resetPulledBooks() {
    printToConsole("BOOK PUZZLE: RESETTING PULLED BOOKS");
    for (BoolFlag book : books) tarnvel.flags->set(book, false);
    tarnvel.frame->displayImages();
}

void BooksPuzzle::endSilently() {
    if (bookTimer_.isActive()) stop();
}
