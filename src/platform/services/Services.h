// The online services that a phone's stores provide. This machine has none of them, so stand-ins
// write whatever they are told to a log in the application-support directory. The log says that
// they are stand-ins.
#pragma once

#include <functional>
#include <map>
#include <string>

namespace services {

class Analytics {
  public:
    virtual ~Analytics() = default;
    virtual void start() = 0;
    virtual void log(const std::string& event, const std::map<std::string, std::string>& = {}) = 0;
};

class CrashReporter {
  public:
    virtual ~CrashReporter() = default;
    virtual void start() = 0;
    virtual void report(const std::string& text) = 0;
};

struct GameServicesEvent {
    std::string name;  // "init", "login", "logout", "unlock", "show"
    bool isError = false;
    std::string text = {};
};

class GameServices {
  public:
    virtual ~GameServices() = default;
    virtual void initialise(std::function<void(const GameServicesEvent&)> listener) = 0;
    virtual void signIn(bool userInitiated) = 0;
    virtual void signOut() = 0;
    virtual bool isConnected() = 0;
    virtual void unlockAchievement(const std::string& id) = 0;
    virtual void showAchievements() = 0;
};

class Adverts {
  public:
    // What the service may ask the game, and what it may tell it.
    struct Hooks {
        std::function<bool()> isNewsReadyAndAvailble;  // to show instead of an ad
        std::function<void()> displayNews;
        std::function<void(const std::string&text)> reportNetworkWarpAround, FUNC_CALLHOME_ERROR,
            FUNC_CALLHOME_WARNING, FUNC_CALLHOME_FAILED_AD, FUNC_CALLHOME_TAPPED_AD,
            FUNC_CALLHOME_COMPLETED_AD;
    } hooks;

    virtual ~Adverts() = default;
    virtual void start(const std::map<std::string, std::string>& settings) = 0;
    virtual void setEnabled(bool enabled) = 0;
    virtual void suspend() = 0;
    virtual void resume() = 0;
    virtual void show(const std::string& kind) = 0;
    virtual void notWatchingAd() = 0;  // says that the game is going on
    virtual void unload() = 0;
};

Analytics& analytics();
CrashReporter& crashReporter();
GameServices& appleGameServices();
GameServices& googleGameServices();
Adverts& adverts();

// What a test, or a machine that has such a service, uses instead of a stand-in; nullptr means the
// stand-in.
struct Replacements {
    Analytics* analytics = nullptr;
    CrashReporter* crashReporter = nullptr;
    GameServices* appleGameServices = nullptr;
    GameServices* googleGameServices = nullptr;
    Adverts* adverts = nullptr;
};
Replacements& replacements();

// The name of the stand-ins' log in the application-support directory.
constexpr const char* logName = "services.log";

}  // namespace services
