/*
 * Checks the text that tunes the game, keeps it, and hands its values to the packages, the ads and
 * the switches. Text from the server and text from the saved game take the same path through
 * apply(): split() makes a table, problemOf() looks for a reason to refuse it, and only then do
 * the version, the flags and the other objects change. In test mode, a fresh text with a
 * placeholder for its seal leaves that path before anything changes: generateFullCodes() downloads
 * the packages one by one, and printCodes() logs the keys to put in.
 */
#include "main/online/ServerConfiguration.h"

#include <algorithm>
#include <cctype>
#include <charconv>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/core/Reports.h"
#include "main/core/Store.h"
#include "main/flags/Engine.h"
#include "main/online/ContentPackages.h"
#include "main/online/Online.h"
#include "main/online/Seals.h"
#include "platform/Application.h"
#include "platform/time/Timer.h"

namespace {

using Table = ServerConfiguration::Table;

// A usable table needs both: the first holds the version, an integer, and the second the seal,
// which serverKey() leaves out of its own input.
constexpr const char* versionKey = "NEW_SERVER_CONFIG";
constexpr const char* sealKey = "NEW_SERVER_CONFIG_KEY";

void log(const std::string& text) { application::log("BACKBONE: " + text); }

// A missing key gives "", which the checks below refuse where a value is compulsory. split() never
// stores an empty value, so in its tables "" can only mean that the key is missing.
std::string valueOf(const Table& table, const std::string& key) {
    const auto found = table.find(key);
    return found == table.end() ? "" : found->second;
}

// The whole text must be a number, and both limits are included. Empty text, a leading "+" or
// space, trailing characters and numbers too large for 64 bits all fail.
bool isInteger(const std::string& text, int64_t least = INT64_MIN, int64_t most = INT64_MAX) {
    int64_t number = 0;
    const char* const end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && read == end && number >= least && number <= most;
}
bool isPlain(const std::string& text) {
    return std::all_of(text.begin(), text.end(),
                       [](unsigned char c) { return c < 128 && std::isalnum(c); });
}
bool isPriorityList(const std::string& text) {
    return !text.empty() &&
           text.find_first_not_of("abcdefghijklmnopqrstuvwxyz>") == std::string::npos;
}
bool isBoolean(const std::string& text) { return text == "TRUE" || text == "FALSE"; }

// The text as it came, for whoever runs the server, but without the keys: they stay out of logs.
std::string withoutKeys(const std::string& text) {
    // What follows "_KEY=" up to the next ":" or the end becomes dots:
    // "NEWSLIST_ID_KEY=ABC123:A=1" turns into "NEWSLIST_ID_KEY=...:A=1". The seal is covered too,
    // as its key has the same ending.
    const std::string ending = "_KEY=";
    std::string kept;
    size_t from = 0;
    for (size_t at; (at = text.find(ending, from)) != std::string::npos;) {
        at += ending.size();
        kept.append(text, from, at - from) += "...";
        from = std::min(text.find(':', at), text.size());
    }
    return kept.append(text, from);
}

struct Range {
    const char* key;
    int64_t least, most;
};
// The limits themselves are allowed: a delay of 5000 passes and 4999 doesn't.
constexpr Range ranges[] = {{"NEWSLIST_SEC_DELTA", 0, 3600},
                            {"AD_FREQUENCY_INITIAL", 5000, 3600000},
                            {"AD_FREQUENCY_ONGOING", 5000, 3600000},
                            {"AD_FREQUENCY_NEWS", 0, 100}};

// Where there is ad mediation, it decides on the order of the networks and on news in between.
void configureAdverts(const Table& table) {
    Online::Parameters settings;
    // Passes on only what is in the table; an absent key isn't sent as an empty text.
    auto take = [&](const char* key, const char* name) {
        if (table.contains(key)) settings[name] = valueOf(table, key);
    };
    take("AD_FREQUENCY_INITIAL", "initialDelay");
    take("AD_FREQUENCY_ONGOING", "ongoingDelay");
    if (!tarnvel.switches->useAdMediation) {
        take("AD_INCENTIVENETWORK_PRILIST", "incentiveNetworkPriority");
        take("AD_NETWORK_PRILIST", "networkPriority");
        take("AD_FREQUENCY_NEWS", "newsFrequency");
        for (const std::string key : {"AD_INCENTIVENETWORK_PRILIST", "AD_NETWORK_PRILIST"}) {
            if (table.contains(key)) printToConsole("ADS.BOOT: " + key + '=' + valueOf(table, key));
        }
    }
    // With nothing to pass on there is no call, because a call can start the ad service.
    if (!settings.empty()) tarnvel.online->adsConfigure(settings);
}

// ---- Trying out a new configuration: the publisher gets the keys that it needs.

struct Package {
    ContentPackages::Kind kind;
    const char *id, *title;
    // "NEWSLIST_ID" gives "NEWSLIST_ID_KEY", the name under which problemOf() and apply() look for
    // the package's key.
    std::string key() const { return std::string(id) + "_KEY"; }
};
const Package namedPackages[] = {{ContentPackages::news, "NEWSLIST_ID", "NEWS KEY:"},
                                 {ContentPackages::carousel, "CAROUSEL_ID", "CAROUSEL KEY:"}};

void printCodes(const Table& table) {
    // By now the table holds the new keys of the packages, so this seal covers them. The
    // placeholder still in the table does no harm, since serverKey() skips that entry.
    application::log("SERVER KEY:\n" + ServerConfiguration::serverKey(table));
    for (const Package& package : namedPackages) {
        if (!table.contains(package.id)) continue;
        application::log(std::string(package.title) + '\n' + valueOf(table, package.key()));
    }
    tarnvel.reports->showAlert("TESTCONFIGMODE",
                               "Your new keys are in the console. Upload the new keys and re-run "
                               "the game... you'll see it work.",
                               {"Stop playing!"});
}

// One package after the other, because the configuration's own key is made from theirs.
void generateFullCodes(Table table, size_t next = 0) {
    while (next < std::size(namedPackages) && !table.contains(namedPackages[next].id)) ++next;
    if (next == std::size(namedPackages)) return printCodes(table);
    const Package& package = namedPackages[next];
    const std::string id = table[package.id];
    // The callback has its own copy of the table. It adds the key and moves the table on to the
    // next package, so it can serve only once.
    tarnvel.online->packages.download(
        package.kind, id, [=](const std::string& key, const std::string& problem) mutable {
            // A failed download ends the chain and no codes are printed, since the seal depends on
            // this key.
            if (!problem.empty()) {
                return application::log("TEST_CONFIGS_MODE: Failed to get your key for " + id +
                                        ": " + problem);
            }
            table[package.key()] = key;
            generateFullCodes(std::move(table), next + 1);
        });
}

}  // namespace

ServerConfiguration::ServerConfiguration() {
    // Called at the start, once the saved game has been read, and again after the player's consent.
    tarnvel.online->processServerConfigInDatabase = [this] {
        // With the stored version back at 0, the next check returns. So in test mode only a fresh
        // text can take effect.
        if (tarnvel.switches->build.testServerConfiguration) {
            tarnvel.flags->set(flag::_serverConfigVersion, 0);
            tarnvel.flags->set(flag::_serverConfigStringData, "");
        }
        if (tarnvel.flags->number(flag::_serverConfigVersion) == 0)
            return log("I don't have server configs in database yet... oh well!");
        apply(tarnvel.flags->text(flag::_serverConfigStringData), false);
    };
}

// Pieces without a key or a value, such as "B", "=" or "C=", are dropped silently, and problemOf()
// sees those keys as missing. If a key comes in two pieces, the later one wins.
Table ServerConfiguration::split(const std::string& text) {
    Table table;
    for (size_t from = 0; from < text.size();) {
        const size_t end = std::min(text.find(':', from), text.size());
        const std::string segment = text.substr(from, end - from);
        from = end + 1;
        // Repeated "=" count once, and the last of several values wins.
        const size_t key = segment.find_first_not_of('=');
        const size_t keyEnd = segment.find('=', key);
        const size_t last = segment.find_last_not_of('=');
        if (key == std::string::npos || keyEnd == std::string::npos || last < keyEnd) continue;
        // In "A==1=2" the key ends at 1, the last character is at 5 and the "=" before it at 4, so
        // the value starts at 5 and is "2".
        const size_t value = segment.rfind('=', last) + 1;
        table[segment.substr(key, keyEnd - key)] = segment.substr(value, last + 1 - value);
    }
    return table;
}

// The table is sorted by key, so the order of the pieces in the text has no influence on the seal.
// A=1 and B=2 are sealed as "1A2B". The seal's own entry must stay out, as it can't be part of
// what it is made from.
std::string ServerConfiguration::serverKey(const Table& table) {
    std::string all;
    for (const auto& [key, value] : table) {
        if (key != sealKey) all += value + key;
    }
    return sealed(settings::configurationSeal, all);
}

// Seals the digest of the content, not the content itself. Whatever else makes such keys must do
// the same, or they won't match.
std::string ServerConfiguration::dataKey(std::string_view content) {
    return sealed(settings::dataSeal, data::md5(content));
}

// Returns the first problem found. apply() converts numbers afterwards without checking them
// again, so it relies on the rules here.
std::string ServerConfiguration::problemOf(const Table& table, bool isKeyChecked) {
    if (!isInteger(valueOf(table, versionKey))) return "Server data not parse-able.";
    if (table.contains("ERROR")) return "Contains an error code.";
    if (valueOf(table, sealKey).empty()) return "Server data has no key.";
    if (isKeyChecked && valueOf(table, sealKey) != serverKey(table)) return "Invalid server key.";
    for (const char* key : {"CAROUSEL_ID", "NEWSLIST_ID"}) {
        if (!table.contains(key)) continue;
        const std::string keyOfData = std::string(key) + "_KEY";
        if (!isPlain(valueOf(table, key))) return std::string(key) + " mustbe alphanumeric";
        // This holds for a trial with the placeholder too: six characters must stand here, even
        // though generateFullCodes() then overwrites them.
        if (valueOf(table, keyOfData).size() != 6)
            return keyOfData + " empty in invalid syntax/size.";
    }
    // Either of the two delays needs the other.
    const bool hasDelays =
        table.contains("AD_FREQUENCY_INITIAL") || table.contains("AD_FREQUENCY_ONGOING");
    for (const Range& range : ranges) {
        const std::string key = range.key;
        const bool isDelay = key == "AD_FREQUENCY_INITIAL" || key == "AD_FREQUENCY_ONGOING";
        // If only AD_FREQUENCY_INITIAL is there, AD_FREQUENCY_ONGOING isn't skipped: its value is
        // "", so it is reported as not a number.
        if (!table.contains(key) && !(isDelay && hasDelays)) continue;
        if (!isInteger(valueOf(table, key))) return key + " is not a number.";
        if (!isInteger(valueOf(table, key), range.least, range.most))
            return key + " this number is out or range.";
    }
    for (const auto& [key, value] : table) {
        const bool isList = key == "AD_NETWORK_PRILIST" || key == "AD_INCENTIVENETWORK_PRILIST";
        const bool isSwitch = key == "AD_VUNGLE_AS_HINT_INCENTIVE" || key == "CRASH_SUPPRESSION" ||
                              key == "AD_REVMOB_ENABLE_NATIVEBUTTON";
        if (isList && !isPriorityList(value)) return key + " is not a matching what we expect.";
        if (isSwitch && !isBoolean(value)) {
            return key + " is not a matching what we expect (TRUE or FALSE - case sensative).";
        }
        // The prefix alone decides on the check, whatever follows it. A bool is 0 or 1 here,
        // unlike the switches above.
        if (key.starts_with("TYPEINT") && !isInteger(value)) return key + " is not a valid int.";
        if (key.starts_with("TYPEBOOL") && value != "0" && value != "1")
            return key + " is not a valid bool.";
    }
    return "";
}

void ServerConfiguration::apply(const std::string& text, bool isFresh) {
    Switches& switches = *tarnvel.switches;
    if (!switches.useBackbone) return;
    const Table table = split(text);
    const bool isTrial = isFresh && switches.build.testServerConfiguration;
    // In a trial, the placeholder asks for new keys. problemOf() then leaves out only the
    // comparison of the seal.
    const bool wantsKeys = isTrial && valueOf(table, sealKey) == settings::keyPlaceholder;
    const std::string problem = problemOf(table, !wantsKeys);
    if (!problem.empty()) {
        log("FAILED VALIDATION: " + problem);
        return log("I could not validate the server config (v" + valueOf(table, versionKey) +
                   "). Not keeping it, got:\n" + withoutKeys(text));
    }
    // This must come before the version and the flags change, so that a text without a real seal
    // isn't kept.
    if (wantsKeys) return generateFullCodes(table);
    log((isFresh ? "Fresh/new server config v" : "DB loaded config v") +
        valueOf(table, versionKey) + " is valid! Applying it now...");
    if (isTrial) {
        tarnvel.reports->showAlert("TESTCONFIGMODE",
                                   "Your news keys appear to be working! Time to make them live "
                                   "and turn off test config mode.",
                                   {"Good luck!"});
    }
    // The text is stored as it came, seal included, because it has to pass the same checks when it
    // is read from the saved game.
    version = std::stod(valueOf(table, versionKey));
    tarnvel.flags->set(flag::_serverConfigVersion, version);
    tarnvel.flags->set(flag::_serverConfigStringData, text);

    ContentPackages& packages = tarnvel.online->packages;
    if (switches.useNews) {
        // If absent, the interval stays as it is. If present, it has been checked to be an integer
        // from 0 to 3600, so the conversion can't fail.
        const std::string delta = valueOf(table, "NEWSLIST_SEC_DELTA");
        if (!delta.empty()) packages.newsSecondsInBetween = std::stod(delta);
        packages.use(ContentPackages::news, valueOf(table, "NEWSLIST_ID"),
                     valueOf(table, "NEWSLIST_ID_KEY"));
    }
    if (switches.useCarousel) {
        packages.use(ContentPackages::carousel, valueOf(table, "CAROUSEL_ID"),
                     valueOf(table, "CAROUSEL_ID_KEY"));
    }
    if (switches.useAds) configureAdverts(table);
    // Never in players' builds, whatever the server says.
    if (table.contains("CRASH_SUPPRESSION") && !switches.build.production) {
        switches.suppressUnhandledErrors = false;
        if (switches.build.developer) switches.useFirebaseCrashlytics = false;
    }
    tarnvel.db->gameSave();
}
