/*
 * Runs the program on one event thread, which a few worker threads feed through a locked list.
 * Both the real-time loop and the stepping by hand go through passTime, which moves the clocks and
 * handles input, then runs posted functions, timers, transitions and listeners; draw shows the
 * result. A worker doesn't call `done` itself: inBackground posts the outcome, and runPosted hands
 * it to dispatch, which turns an escaped exception into a call of the hook or an exit. Most of
 * this shares one State, which stop resets.
 */
#include "platform/Application.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "platform/Memory.h"
#include "platform/Window.h"
#include "platform/input/Dispatch.h"
#include "platform/net/Http.h"
#include "platform/sound/Mixer.h"
#include "platform/stage/Tree.h"
#include "platform/storage/Pending.h"
#include "platform/storage/Places.h"
#include "platform/time/Events.h"
#include "platform/time/Ticks.h"
#include "platform/widgets/Dialogs.h"

namespace {

constexpr double frameTime = 1000.0 / 60;
constexpr double patience = 1000;  // milliseconds; a longer wait is explained to the player

// Threads for work that would hold up a frame. They are started only when there is some.
class Workers {
  public:
    // A std::thread destroyed while still joinable would terminate the program.
    ~Workers() { stop(); }

    void add(std::function<void()> work) {
        std::lock_guard lock(mutex_);
        waiting_.push_back(std::move(work));
        // A thread that was notified but hasn't woken still counts as idle, but its task also
        // still counts as waiting, so the comparison holds: with one idle thread, a second waiting
        // task starts a second thread.
        if (threads_.size() < limit_ && waiting_.size() > idle_) {
            threads_.emplace_back([this] { run(); });
        }
        wake_.notify_one();
    }

    // Lets the threads finish what they are doing, and drops what is still waiting.
    void stop() {
        // Destroyed after the lock is released, so the destructors of what the tasks captured
        // can't deadlock on it.
        std::deque<std::function<void()>> dropped;
        std::vector<std::thread> ending;
        {
            std::lock_guard lock(mutex_);
            // Set under the lock, or a thread between its test and its wait could miss the
            // wake-up.
            isStopping_ = true;
            dropped.swap(waiting_);
            ending.swap(threads_);
        }
        wake_.notify_all();
        // Joined without the lock, which each thread needs in order to return. A task must not
        // call stop(), or it would wait for its own thread.
        for (std::thread& thread : ending) thread.join();
        isStopping_ = false;
    }
    bool isStopping() const { return isStopping_; }

  private:
    void run() {
        std::unique_lock lock(mutex_);
        while (true) {
            ++idle_;
            wake_.wait(lock, [this] { return isStopping_ || !waiting_.empty(); });
            --idle_;
            if (isStopping_) return;
            std::function<void()> work = std::move(waiting_.front());
            waiting_.pop_front();
            lock.unlock();
            work();
            // Frees what the task captured before the lock is taken again.
            work = nullptr;
            lock.lock();
        }
    }

    // hardware_concurrency() may return 0, which gives 1 thread here; 6 gives 3, and 16 gives 4.
    const size_t limit_ = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 4u);
    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<std::function<void()>> waiting_;
    std::vector<std::thread> threads_;
    size_t idle_ = 0;
    std::atomic<bool> isStopping_ = false;
};

struct State {
    bool hasWindow = false;
    bool isSuspended = false;
    bool isQuitting = false;
    bool hasEnded = false;
    std::function<bool(const std::string&)> onError;
    Workers workers;
    std::mutex postMutex;
    std::vector<std::function<void()>> posted;
};

State& state() {
    // Never destroyed, so code that still runs while the program exits can use it.
    static auto& state = *new State;
    return state;
}

void runPosted() {
    std::vector<std::function<void()>> functions;
    {
        // The swap lets a function call post() without a deadlock; what it posts waits for the
        // next frame.
        std::lock_guard lock(state().postMutex);
        functions.swap(state().posted);
    }
    for (const auto& function : functions) application::dispatch(function);
}

void handleError(const std::string& text) {
    bool isSuppressed = false;
    try {
        isSuppressed = state().onError && state().onError(text);
    } catch (...) {
        // A hook that throws has suppressed nothing.
    }
    if (isSuppressed) return;
    std::fprintf(stderr, "%s\n", text.c_str());
    // _Exit need not flush the C streams, so it is done here.
    std::fflush(nullptr);
    // Exits without running destructors: the callback has left things half done.
    std::_Exit(EXIT_FAILURE);
}

void draw() {
    // takeChange() comes last, so it isn't called while suspended.
    if (!stage::hasRenderer() || application::isSuspended() || !stage::Tree::takeChange()) return;
    stage::draw(stage::Tree::screen(), window::view());
    window::present();
}

// Called again and again while a frame waits for a file that is still being made. Returns false
// once the player has closed the window.
bool waitOn(double milliseconds) {
    sound::mixer::keepPlaying();
    if (state().hasWindow && !window::stayAlive()) application::quit();
    if (milliseconds > patience) {
        // The player meant them for the frozen picture, not for the next one.
        if (state().hasWindow) window::forgetNewTouches();
        Events::send({Events::wait});
        draw();
    }
    return !state().isQuitting;
}

std::string startParts(const application::Settings& settings) {
    std::string error;
    // First, so that its allocator settings hold for what the other parts allocate.
    memory::keep();
    storage::start(settings.resources, settings.home);
    if (settings.output != application::Output::none) {
        state().hasWindow = window::open(settings, error);
        if (state().hasWindow) stage::startRenderer(error);
    }
    if (error.empty()) sound::mixer::start(settings.audible);
    storage::pending::whileWaiting(waitOn);
    return error;
}

void passTime(double milliseconds) {
    ticks::advanceClocks(milliseconds, !application::isSuspended());
    if (!application::isSuspended()) sound::mixer::update(milliseconds);
    if (state().hasWindow) window::handleEvents();
    // Asked anew, since the input just handled could have suspended or resumed the program. Window
    // events are handled even while suspended.
    if (!application::isSuspended()) {
        runPosted();
        ticks::fireTimers();
        ticks::moveTransitions();
        Events::send({Events::step});
        Events::send({Events::frame});
    }
    // The exchange makes sure that "exit" is sent once, however many passes follow.
    if (state().isQuitting && !std::exchange(state().hasEnded, true)) {
        Events::send({Events::system, "exit"});
    }
}

std::FILE*& logFile() {
    static std::FILE* file = stdout;
    return file;
}

}  // namespace

namespace application {

bool start(const Settings& settings) {
    // This also clears the error hook and the posted functions, so both have to be set after
    // start().
    stop();
    ticks::startClocks();
    std::string error = startParts(settings);
    if (error.empty()) return true;
    std::fprintf(stderr, "%s\n", error.c_str());
    stop();
    return false;
}

void frame(double milliseconds) {
    passTime(milliseconds);
    if (!state().hasEnded) draw();  // quitting during a wait leaves a picture missing
    Events::send({Events::drawn});
}

void advance(double milliseconds) {
    // 40 ms become steps of 16.67, 16.67 and 6.67. A remainder no larger than sameMoment, such as
    // rounding leaves, makes no step of its own.
    for (; milliseconds > ticks::sameMoment; milliseconds -= frameTime) {
        passTime(std::min(milliseconds, frameTime));
        Events::send({Events::drawn});
    }
    draw();  // nobody would see the frames in between
}

int run() {
    using namespace std::chrono;
    using Milliseconds = duration<double, std::milli>;
    const auto period = duration_cast<steady_clock::duration>(Milliseconds(frameTime));
    auto last = steady_clock::now();
    auto next = last;
    // Drops the waiting time from before the loop, which would otherwise be taken off the first
    // frame.
    storage::pending::takeTimeWaited();
    while (!state().hasEnded) {
        auto now = steady_clock::now();
        // Time spent waiting for a file doesn't count: the game stood still.
        auto passed =
            now - std::exchange(last, now) -
            duration_cast<steady_clock::duration>(Milliseconds(storage::pending::takeTimeWaited()));
        // Set back by passed, because frame() hands the same span to the clocks.
        ticks::setWall(duration<double>(system_clock::now().time_since_epoch() - passed).count());
        frame(Milliseconds(passed).count());
        // After a stall the loop doesn't rush to make up for the frames that were missed.
        next = std::max(next + period, steady_clock::now() - period);
        // Sleeping until a moment, not for a period, keeps the work of a frame from adding to its
        // length. After a 200 ms stall, next is only one period behind, not twelve.
        std::this_thread::sleep_until(next);
    }
    // What is still being written or unpacked has to end first, but the player needn't wait for it.
    if (state().hasWindow) window::hide();
    sound::mixer::suspend();
    return EXIT_SUCCESS;
}

// Only a request: the current pass still finishes, and passTime then sets hasEnded, which ends the
// loop.
void quit() { state().isQuitting = true; }

bool hasEnded() { return state().hasEnded; }

void stop() {
    net::stop();
    // Before posted is emptied below, because a task that ends during the join still posts its
    // outcome.
    state().workers.stop();
    dialogs::forgetAlerts();
    ticks::forgetTimers();
    ticks::forgetTransitions();
    ticks::forgetEvents();
    input::reset();
    stage::Tree::clear();
    // The renderer goes before the window it draws to.
    if (stage::hasRenderer()) stage::stopRenderer();
    if (std::exchange(state().hasWindow, false)) window::close();
    sound::mixer::stop();
    std::vector<std::function<void()>> forgotten;
    {
        std::lock_guard lock(state().postMutex);
        forgotten.swap(state().posted);
    }
    state().onError = nullptr;
    state().isSuspended = state().isQuitting = state().hasEnded = false;
}

void suspend() {
    if (std::exchange(state().isSuspended, true)) return;
    input::cancelFingers();
    Events::send({Events::system, "suspend"});
    sound::mixer::suspend();
}

void resume() {
    if (!std::exchange(state().isSuspended, false)) return;
    sound::mixer::resume();
    Events::send({Events::system, "resume"});
}

bool isSuspended() { return state().isSuspended; }

void post(std::function<void()> function) {
    std::lock_guard lock(state().postMutex);
    state().posted.push_back(std::move(function));
}

void inBackground(std::function<void()> work, std::function<void()> done) {
    state().workers.add([work = std::move(work), done = std::move(done)]() mutable {
        // An exception leaving a thread would terminate the program. It is carried to the event
        // thread and thrown again there, where dispatch() catches it; done is then not called. If
        // stop() drops the task while it waits, neither work nor done runs.
        std::exception_ptr error;
        try {
            work();
        } catch (...) {
            error = std::current_exception();
        }
        post([done = std::move(done), error] {
            if (error) std::rethrow_exception(error);
            if (done) done();
        });
    });
}

bool isEnding() { return state().workers.isStopping(); }

void onUnhandledError(std::function<bool(const std::string& text)> hook) {
    state().onError = std::move(hook);
}

void dispatch(const std::function<void()>& callback) {
    if (!callback) return;
    try {
        callback();
    } catch (const std::exception& error) {
        handleError(error.what());
    } catch (...) {
        handleError("Unknown error");
    }
}

void log(const std::string& line) {
    const std::string text = line + "\n";
    // Text and line end go out in one write, and the flush keeps the line even if the program ends
    // abruptly.
    std::fwrite(text.data(), 1, text.size(), logFile());
    std::fflush(logFile());
}

void logTo(std::FILE* file) { logFile() = file; }

}  // namespace application
