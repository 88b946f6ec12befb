/*
 * Builds requests about the game and its machine, sends them to callhome.php, and hands an
 * acceptable answer to the configuration. The constructor puts its functions into tarnvel.online,
 * through which the rest of the game reaches them. The hello and the wish to be forgotten each
 * have their own transfer, and whenSent watches both. The wish also lives in a saved flag from
 * before it is sent until it is answered, so repeatForgetMe can send it again.
 */
#include "main/online/CallHome.h"

#include <ctime>
#include <numeric>
#include <random>

#include "config/Switches.h"
#include "config/Version.h"
#include "kvoCustomCode/General.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/online/Online.h"
#include "platform/Application.h"
#include "platform/data/Encoding.h"
#include "platform/services/Device.h"
#include "platform/time/Timer.h"

namespace {

constexpr const char* withheld = "ANON";
// Sent in place of an empty value, and for a child's languages even when they are known.
constexpr const char* unknown = "ERROR";

void log(const std::string& text) { application::log("BACKBONE: " + text); }
void logFailure(const std::string& text) {
    const std::string line(60, '*');
    application::log(line);
    log("FAIL: " + text);
    application::log(line);
}

std::string orUnknown(const std::string& value) { return value.empty() ? unknown : value; }

// The cast matters where char is signed: the bytes C3 A9 count as 195 + 169 = 364, and would
// otherwise give -61 - 87 = -148.
int byteSum(const std::string& text) {
    return std::accumulate(text.begin(), text.end(), 0,
                           [](int sum, char c) { return sum + static_cast<unsigned char>(c); });
}

// Lets the server tell the game from others who have found its address.
std::string requestKey(const std::string& device, const std::string& token,
                       const std::string& market, const std::string& primary,
                       const std::string& secondary) {
    auto upTo = [](int most) {
        return std::to_string(std::uniform_int_distribution(1, most)(General::nonStoryDice()));
    };
    // The key has eight parts divided by colons: a random number, the time in seconds, three
    // beginnings of texts, two byte sums and another random number. For the primary text "Hi", the
    // first sum is 72 + 105 = 177.
    std::string key = upTo(900000) + ':' + std::to_string(std::time(nullptr));
    // A text shorter than two bytes is taken whole and an empty one adds an empty part, so the
    // number of parts stays the same.
    for (const std::string* text : {&device, &token, &market}) {
        key += ':' + data::escapeUrl(text->substr(0, 2));
    }
    key += ':' + std::to_string(byteSum(primary)) + ':' + std::to_string(byteSum(secondary));
    return data::toBase64(key + ':' + upTo(200000));
}

}  // namespace

CallHome::CallHome() {
    tarnvel.online->callHomeInitial = [this] {
        if (!tarnvel.switches->useBackbone) return;
        tarnvel.online->sendEvent("kestwold_session_started", {{"tarnvel_version", "2.00"}});
        transfer_ = send(form("Hi", "Tarnvel=2.00:Patch=1.0", tarnvel.online->maturityLevel),
                         [this](const net::Answer& answer) { take(answer); });
    };
    tarnvel.online->whenSent = [this](std::function<void()> then) { whenSent(std::move(then)); };
    tarnvel.online->callHomeForgetMe = [this](const std::string& maturityLevel) {
        if (!tarnvel.switches->useBackbone) return;
        application::log("Calling home ");
        // The level does two jobs: it tells form whether to withhold the identity, and, by not
        // being empty, it marks the wish as still open. It must be set first, because sendForgetMe
        // reads it from the flag.
        tarnvel.flags->set(flag::_toBeForgottenAs, maturityLevel);
        sendForgetMe();
    };
    tarnvel.online->repeatForgetMe = [this] {
        if (!tarnvel.flags->text(flag::_toBeForgottenAs).empty()) sendForgetMe();
    };
}

CallHome::~CallHome() {
    // The handler of the hello calls take on this object, so the transfer must not outlive it.
    transfer_.cancel();
    forgetting_.cancel();
}

// The server can only forget players whom it can identify. So the request names the device, unless
// the player counted as a child until now. It is kept until the server has received it. The answer
// is ignored, so that nothing new is fetched.
void CallHome::sendForgetMe() {
    // Saved before sending, so that the wish survives if the game ends before the answer comes.
    tarnvel.db->gameSave();
    const std::string& whom = tarnvel.flags->text(flag::_toBeForgottenAs);
    forgetting_ = send(form("FORGET_ME", "NOW", whom), [](const net::Answer& answer) {
        // A failure leaves the flag as it is, for repeatForgetMe to find. Any answer counts as
        // received, whatever its body says.
        if (!answer) return log("The wish to be forgotten was not heard: " + answer.error);
        tarnvel.flags->set(flag::_toBeForgottenAs, "");
        tarnvel.db->gameSave();
    });
}

net::Transfer CallHome::send(const std::string& form,
                             std::function<void(const net::Answer&)> done) {
    // Without a server address `done` is never called, so a wish to be forgotten stays open.
    if (tarnvel.switches->callHomeServer.empty()) return {};
    return net::send({.url = tarnvel.switches->callHomeServer + "callhome.php",
                      .form = form,
                      .headers = {{"Accept-Language", "en-US"}}},
                     std::move(done));
}

// For a child, nothing is sent that could identify them.
std::string CallHome::form(const std::string& primary, const std::string& secondary,
                           const std::string& maturityLevel) const {
    const Device& machine = device();
    // Only this exact text makes a child; any other level, even an empty one, does not.
    const bool isChild = maturityLevel == "children";
    const std::string id = isChild ? withheld : orUnknown(machine.identifier);
    const bool hasStore = machine.targetStore != "none" && machine.environment != "simulator";
    const std::string market = hasStore ? orUnknown(tarnvel.switches->build.market) : "simulator";
    const std::string token =
        tarnvel.switches->build.testServerConfiguration ? "test.config" : gameGetShortcode();
    auto language = [&](const std::string& code) { return isChild ? unknown : orUnknown(code); };

    // requestKey gets `id`, not the machine's own identifier, so a child's key holds "AN" from
    // "ANON" and nothing of the device.
    const std::pair<const char*, std::string> fields[] = {
        {"REQUEST_KEY", requestKey(id, token, market, primary, secondary)},
        {"SERVER_CONFIG", tostringsafe(configuration.version)},
        {"DID", id},
        {"GID", token},
        {"BID", "full"},
        {"MID", market},
        {"VID", version::text},
        {"LID", language(tarnvel.online->languageAtStart)},
        {"OSCID", isChild ? withheld : orUnknown(machine.localeCountry)},
        {"OSLID", language(machine.localeLanguage)},
        {"CUSTOM_PRI", primary},
        {"CUSTOM_SEC", secondary},
    };
    // Each field puts its "&" in front, so a first pair must already be there. Values are escaped,
    // as Base64 may contain "+" and "="; names are not, so a new name must do without such
    // characters.
    std::string text = "KESTWOLD=INC";
    for (const auto& [name, value] : fields) {
        text += std::string("&") + name + '=' + data::escapeUrl(value);
    }
    return text;
}

void CallHome::take(const net::Answer& answer) {
    if (!answer) return log("Call home failed. Network error. No worries, do nothing.");
    if (answer.body.empty()) {
        return log("Call home worked! No need to update our server configs :)");
    }
    const auto table = ServerConfiguration::split(answer.body);
    // A comma anywhere in the body rejects the whole answer, so no configuration value may contain
    // one.
    if (answer.body.find(',') != std::string::npos) {
        return logFailure(
            "The invalid configs ... the server is not recognizing that we're even an app! why? ");
    }
    // Tested before NEW_SERVER_CONFIG, so an answer that has both is refused.
    if (const auto error = table.find("ERROR"); error != table.end()) {
        return logFailure(
            "Server detected server-size app config errors (wake up developer). server message:" +
            error->second);
    }
    if (!table.contains("NEW_SERVER_CONFIG")) {
        return logFailure(
            "Server configs missing critical NEW_SERVER_CONFIG value.. not taking it.");
    }
    log("Call home worked and we received new configs.");
    configuration.apply(answer.body, true);
}

void CallHome::whenSent(std::function<void()> then) {
    constexpr double period = 50, longest = 3000;
    const auto isSending = [this] { return transfer_.isActive() || forgetting_.isActive(); };
    // With nothing under way, `then` runs at once, before whenSent returns.
    if (!isSending()) return then();
    Timer::every(
        period,
        [isSending, then = std::move(then), waited = 0.0, isDone = false]() mutable {
            waited += period;
            // 3000 / 50 gives 60 runs. In the 60th, `waited` reaches 3000 and `then` is called
            // even if a request is still active. After an earlier finish, isDone keeps the
            // remaining runs from calling it again.
            if (isDone || (isSending() && waited < longest)) return;
            isDone = true;
            then();
        },
        static_cast<int>(longest / period));
}
