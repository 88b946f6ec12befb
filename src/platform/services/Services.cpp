#include "platform/services/Services.h"

#include <filesystem>
#include <fstream>

#include "platform/Application.h"
#include "platform/data/Json.h"
#include "platform/storage/Files.h"

namespace services {
namespace {

using Parameters = std::map<std::string, std::string>;

// Writes one line per call. A log that has grown large is started over when the program next
// starts.
void write(const std::string& service, const std::string& call, const std::string& subject = {},
           const Parameters& parameters = {}) {
    constexpr uintmax_t large = 1 << 20;
    // The path that this run has already begun. If the directory changes while the program runs,
    // the new log gets its opening line too.
    static std::string begun;
    const std::string path = storage::pathOf(logName, storage::applicationSupport);
    if (path.empty()) return;
    std::ofstream log;
    if (begun != path) {
        std::error_code missing;
        const uintmax_t size = std::filesystem::file_size(path, missing);
        // Above 1,048,576 bytes the old log is emptied. The size is looked at only when a path is
        // begun, so a log may outgrow this during a run. A missing file has no size and is simply
        // created by appending.
        log.open(path, !missing && size > large ? std::ios::trunc : std::ios::app);
        log << "This machine has no such services: a stand-in writes down what they are told.\n";
        begun = path;
    } else {
        log.open(path, std::ios::app);
    }
    log << service << ": " << call;
    // JSON escapes line breaks within the text, which keeps the call on one line.
    if (!subject.empty()) log << ' ' << data::writeJson(subject);
    if (!parameters.empty()) log << ' ' << data::writeJson(parameters);
    log << '\n';
}

class AnalyticsStandIn : public Analytics {
  public:
    void start() override { write("analytics", "start"); }
    void log(const std::string& event, const Parameters& parameters) override {
        write("analytics", "log", event, parameters);
    }
};

class CrashReporterStandIn : public CrashReporter {
  public:
    void start() override { write("crash reporter", "start"); }
    void report(const std::string& text) override { write("crash reporter", "report", text); }
};

// Nobody is ever signed in, and whoever asks is told why.
class GameServicesStandIn : public GameServices {
  public:
    explicit GameServicesStandIn(std::string name) : name_(std::move(name)) {}

    void initialise(std::function<void(const GameServicesEvent&)> listener) override {
        // Stored before refusing, so that the new listener hears of the failed "init" itself.
        listener_ = std::move(listener);
        refuse("init", "initialise");
    }
    void signIn(bool userInitiated) override {
        refuse("login", userInitiated ? "sign in for the player" : "sign in");
    }
    void signOut() override { refuse("logout", "sign out"); }
    bool isConnected() override { return false; }
    void unlockAchievement(const std::string& id) override {
        // Only logged: unlike the other requests, this one sends the listener no event.
        write(name_, "unlock achievement", id);
    }
    void showAchievements() override { refuse("show", "show achievements"); }

  private:
    void refuse(const std::string& event, const std::string& call) {
        write(name_, call);
        if (!listener_) return;
        // The task holds its own copy of the listener, so it doesn't depend on this object or on a
        // later initialise().
        application::post([listener = listener_, event] {
            listener({event, true, "There are no game services on this machine."});
        });
    }

    std::string name_;
    std::function<void(const GameServicesEvent&)> listener_;
};

// Calls none of the hooks, so a game that waits for one hears nothing.
class AdvertsStandIn : public Adverts {
  public:
    void start(const Parameters& settings) override { write("adverts", "start", {}, settings); }
    void setEnabled(bool enabled) override { write("adverts", enabled ? "enable" : "disable"); }
    void suspend() override { write("adverts", "suspend"); }
    void resume() override { write("adverts", "resume"); }
    void show(const std::string& kind) override { write("adverts", "show", kind); }
    void notWatchingAd() override { write("adverts", "no advert is being watched"); }
    void unload() override { write("adverts", "unload"); }
};

}  // namespace

// The pointers aren't owned: whoever sets one must keep the object alive until it is reset and no
// longer used.
Replacements& replacements() {
    static Replacements replacements;
    return replacements;
}

// Chooses anew at each call, so a replacement takes effect at once, except for callers that have
// held on to an earlier reference.
Analytics& analytics() {
    static AnalyticsStandIn standIn;
    return replacements().analytics ? *replacements().analytics : standIn;
}

CrashReporter& crashReporter() {
    static CrashReporterStandIn standIn;
    return replacements().crashReporter ? *replacements().crashReporter : standIn;
}

GameServices& appleGameServices() {
    // Apple and Google each have their own instance, and so their own listener and name in the
    // log.
    static GameServicesStandIn standIn("Apple game services");
    return replacements().appleGameServices ? *replacements().appleGameServices : standIn;
}

GameServices& googleGameServices() {
    static GameServicesStandIn standIn("Google game services");
    return replacements().googleGameServices ? *replacements().googleGameServices : standIn;
}

Adverts& adverts() {
    static AdvertsStandIn standIn;
    return replacements().adverts ? *replacements().adverts : standIn;
}

}  // namespace services
