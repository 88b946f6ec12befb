// What the game tells the studio's server, and what it takes from its answer.
#include <ctime>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <regex>

#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Restart.h"
#include "main/core/Store.h"
#include "main/flags/Engine.h"
#include "main/online/Online.h"
#include "main/online/ServerConfiguration.h"
#include "platform/data/Encoding.h"
#include "platform/services/Device.h"
#include "platform/widgets/Dialogs.h"
#include "server/Publisher.h"
#include "server/WebServer.h"

namespace {

// Joins the table into the form the server sends, such as
// NEW_SERVER_CONFIG=12:NEW_SERVER_CONFIG_KEY=..., with a valid key. The table is a copy, so the
// caller's stays unsigned. The right side of the assignment is evaluated first, so the key is
// computed before its own entry is in the table.
std::string signedText(ServerConfiguration::Table table) {
    table["NEW_SERVER_CONFIG_KEY"] = ServerConfiguration::serverKey(table);
    std::string text;
    for (const auto& [key, value] : table) text += (text.empty() ? "" : ":") + key + '=' + value;
    return text;
}

// Every table is signed properly, so the problem found is the one in its values and not a wrong
// key. An empty problem means the text is taken. The pair 3600 and 3601 marks the upper limit of
// the delta, and the unknown name NEW does no harm.
TEST(ServerConfigurationTest, OnlyASignedTextWithinItsRangesIsTaken) {
    struct Case {
        ServerConfiguration::Table table;
        const char* problem;
    };
    const Case cases[] = {
        {{{"NEW_SERVER_CONFIG", "12"}}, ""},
        {{{"NEW_SERVER_CONFIG", "+12"}}, "Server data not parse-able."},
        {{{"NEW_SERVER_CONFIG", "12"}, {"NEWSLIST_SEC_DELTA", "3600"}, {"NEW", "thing"}}, ""},
        {{{"NEW_SERVER_CONFIG", "12"}, {"NEWSLIST_SEC_DELTA", "3601"}},
         "NEWSLIST_SEC_DELTA this number is out or range."},
        {{{"NEW_SERVER_CONFIG", "12"}, {"NEWSLIST_ID", "../x"}, {"NEWSLIST_ID_KEY", "ABCDEF"}},
         "NEWSLIST_ID mustbe alphanumeric"},
        {{{"NEW_SERVER_CONFIG", "12"}, {"CAROUSEL_ID", "x1"}},
         "CAROUSEL_ID_KEY empty in invalid syntax/size."},
        {{{"NEW_SERVER_CONFIG", "12"}, {"AD_FREQUENCY_INITIAL", "5000"}},
         "AD_FREQUENCY_ONGOING is not a number."},
        {{{"NEW_SERVER_CONFIG", "12"}, {"CRASH_SUPPRESSION", "true"}},
         "CRASH_SUPPRESSION is not a matching what we expect (TRUE or FALSE - case sensative)."},
        {{{"NEW_SERVER_CONFIG", "12"}, {"TYPEBOOL_X", "2"}}, "TYPEBOOL_X is not a valid bool."},
    };
    for (const Case& each : cases) {
        const auto table = ServerConfiguration::split(signedText(each.table));
        EXPECT_EQ(ServerConfiguration::problemOf(table), each.problem);
    }
    // The value is changed after signing, so the key still belongs to version 12 and no longer
    // fits.
    auto forged = ServerConfiguration::split(signedText({{"NEW_SERVER_CONFIG", "12"}}));
    forged["NEW_SERVER_CONFIG"] = "13";
    EXPECT_EQ(ServerConfiguration::problemOf(forged), "Invalid server key.");
    const ServerConfiguration::Table odd = {{"A", "3"}, {"B", "2"}};
    // The name ends at the first equals sign and the value starts after the last one, so A==1=3
    // gives A the value 3. Pieces that lack a name, a value or the sign, like =D, C= and E, are
    // dropped.
    EXPECT_EQ(ServerConfiguration::split("::A==1=3:B=2:C=:=D:E:"), odd);
}

// Runs the game against a small web server in the same process. Each request is stored in
// requests_ and answered from the publisher's folder if that has something for it, else with the
// text in answer. The build started here names no market and sends nothing until a test makes it;
// tests that want the start itself to call home restart with a market set.
class CallHomeTest : public GameTest {
  protected:
    CallHomeTest() {
        // Keeps a proxy set on the machine from catching the requests meant for the local server.
        setenv("no_proxy", "*", 1);
        device().localeCountry = "AT";
        device().localeLanguage = "en-AT";
        // The program starts only now, with the server listening and the device's locale already
        // changed.
        restartProgram(Build{.server = server_.url("")});
    }
    ~CallHomeTest() override {
        // The program is stopped before the device gets its old values back, so it never runs with
        // a mixture of both.
        stop();
        device() = before_;
    }

    // Returns the fields of a form that has arrived, in order but without the key, which varies.
    std::vector<std::string> received(size_t which) {
        // The lock is taken only after the waiting, since count() takes the same mutex, which
        // can't be locked twice by one thread.
        waitUntil([=, this] { return count() > which; });
        const std::lock_guard lock(mutex_);
        if (requests_.size() <= which) return {"nothing"};
        std::vector<std::string> fields;
        std::string field;
        // The added ampersand ends the last field like all others, so A=1&REQUEST_KEY=9&B=2 comes
        // out as A=1 and B=2.
        for (char c : requests_[which].substr(requests_[which].find("\r\n\r\n") + 4) + '&') {
            if (c != '&') {
                field += c;
            } else {
                if (!field.starts_with("REQUEST_KEY=")) fields.push_back(field);
                field.clear();
            }
        }
        return fields;
    }
    size_t count() {
        const std::lock_guard lock(mutex_);
        return requests_.size();
    }
    // Puts a package into the publisher's folder, and returns its key.
    std::string publish(const std::string& id) {
        const std::filesystem::path folder = publishers / id;
        std::filesystem::create_directories(folder);
        // The copy throws if the file is already there, so an id can be published only once in a
        // test.
        std::filesystem::copy(packaged + "/tarnvel/news.close.button.png", folder / "a.png");
        // The stream is a temporary and closes at the end of the statement, so the index is
        // complete on disk before the folder is packed.
        std::ofstream(folder / "index.xml")
            << "<news><item><title lang=\"en\">Spring</title><titlestyle fontsize=\"9\"/>"
               "<img>a.png</img></item></news>";
        // The key depends on the packed bytes, including the names inside, which start with the
        // id, as in spring1/a.png.
        return ServerConfiguration::dataKey(packer::zip(packer::filesIn(folder, id + "/")));
    }
    // Gives something that must not happen the time to happen.
    void waitInVain() {
        // Sleeps in real time, at least 300 milliseconds in all, because the server answers over a
        // real connection, and runs a frame each time so that the game can act on what arrives.
        for (int i = 0; i < 300; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            application::frame();
        }
    }

    std::string answer;
    const std::filesystem::path publishers = home.path / "publisher";

  private:
    // Copied before the constructor's body changes the device.
    const Device before_ = device();
    std::mutex mutex_;
    std::vector<std::string> requests_;
    // Declared last, so the mutex and the list exist before the first request can arrive and are
    // destroyed only after the server is gone.
    WebServer server_{[this](const std::string& request) {
        const std::lock_guard lock(mutex_);
        requests_.push_back(request);
        const std::string onTrial = publisher::answer(publishers, request);
        return onTrial.empty() ? WebServer::answer(answer) : onTrial;
    }};
};

// Sends three forms: one with the age unknown, where device and locale are hidden, one with the
// wish to be forgotten, which has to name the device to be of use, and one as an adult with
// everything filled in.
TEST_F(CallHomeTest, NamesOnlyAdultsWhoToldTheirAgeInThisRunAndWhoeverAsksToBeForgotten) {
    using Fields = std::vector<std::string>;
    // The forms carry their values escaped, so the identifier must be escaped before it can be
    // compared.
    const std::string id = data::escapeUrl(device().identifier);
    // Players who come back are anonymous, whatever age they gave the last time.
    tarnvel.online->callHomeInitial();
    const Fields unknown = received(0);
    EXPECT_EQ(unknown[2], "DID=ANON");
    for (size_t field : {7, 9}) EXPECT_TRUE(unknown[field].ends_with("=ERROR")) << unknown[field];
    EXPECT_EQ(unknown[8], "OSCID=ANON");

    tarnvel.restart->forgetMe();
    const Fields forget = received(1);
    EXPECT_EQ(forget[2], "DID=" + id);
    EXPECT_EQ(forget[10], "CUSTOM_PRI=FORGET_ME");

    tarnvel.online->maturityLevel = "adults";  // as the question of age sets it
    tarnvel.online->callHomeInitial();
    // The whole form is compared, so a new, missing or moved field fails here. Dots, hyphens,
    // colons and equals signs are escaped too: en-AT is sent as en%2dAT.
    EXPECT_EQ(received(2),
              (Fields{"KESTWOLD=INC", "SERVER_CONFIG=0", "DID=" + id, "GID=vl%2emosk2", "BID=full",
                      "MID=simulator", "VID=70%2e1", "LID=en", "OSCID=AT", "OSLID=en%2dAT",
                      "CUSTOM_PRI=Hi", "CUSTOM_SEC=Tarnvel%3d2%2e00%3aPatch%3d1%2e0"}));
}

// At the next start nothing but the wish is sent: a stored configuration fetches nothing before the
// player has answered both questions.
TEST_F(CallHomeTest, TheWishToBeForgottenOutlastsADeadConnection) {
    // Noted now, because the next restart replaces the build that holds the address.
    const std::string server = tarnvel.switches->build.server;
    restartProgram(Build{.server = "http://127.0.0.1:1"});
    // This configuration is signed and names a news package, so applying it at the next start
    // would cause a second request.
    tarnvel.flags->set(flag::_serverConfigStringData, signedText({{"NEW_SERVER_CONFIG", "12"},
                                                                  {"NEWSLIST_ID", "x1"},
                                                                  {"NEWSLIST_ID_KEY", "ABCDEF"}}));
    tarnvel.restart->forgetMe();
    waitInVain();
    // The wish could not be delivered and has to stay stored for the next start.
    EXPECT_NE(tarnvel.flags->text(flag::_toBeForgottenAs), "");

    stop();
    start(Build{.market = "amazon", .server = server}, false);
    EXPECT_EQ(received(0)[10], "CUSTOM_PRI=FORGET_ME");
    // Once the server has answered, the stored wish is cleared, so it isn't sent again at every
    // start.
    waitUntil([] { return tarnvel.flags->text(flag::_toBeForgottenAs).empty(); });
    waitInVain();
    EXPECT_EQ(count(), 1u);
}

// Sends five answers that must all be refused. In the last, the log repeats the text it got but
// puts dots in place of both keys, while the version and the id stay readable.
TEST_F(CallHomeTest, TheLogSaysWhyAnAnswerIsNotTakenAndKeepsItsKeysOut) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "No need to update our server configs"},
        {"ERROR=bad token", "server message:bad token"},
        {"Welcome, guest", "not recognizing that we're even an app"},
        {"NEWSLIST_ID=x1", "missing critical NEW_SERVER_CONFIG"},
        {"NEW_SERVER_CONFIG=7:NEWSLIST_ID_KEY=ABCDEF:NEW_SERVER_CONFIG_KEY=GETKEY",
         "(v7). Not keeping it, got:\n"
         "NEW_SERVER_CONFIG=7:NEWSLIST_ID_KEY=...:NEW_SERVER_CONFIG_KEY=...\n"},
    };
    for (const auto& [sent, said] : cases) {
        answer = sent;
        // The log keeps growing, so the search starts at its present end and can't find a line
        // from an earlier case.
        const size_t before = plainLog().size();
        tarnvel.online->callHomeInitial();
        SCOPED_TRACE(said);
        waitUntil([&] { return plainLog().find(said, before) != std::string::npos; });
        EXPECT_EQ(tarnvel.flags->text(flag::_serverConfigStringData), "");
    }
}

// Somebody who wants to freeze the game could send an answer full of keys.
TEST_F(CallHomeTest, ALongAnswerOfKeysHoldsNobodyUp) {
    // The loop adds six characters at a time up to 4 MiB, which makes about 699,000 keys for the
    // log to hide. Work that grew with the square of their number would not end within the limit.
    std::string text = "NEW_SERVER_CONFIG=1:";
    while (text.size() < 4 << 20) text += "_KEY=:";
    tarnvel.flags->set(flag::_serverConfigStringData, text);
    tarnvel.flags->set(flag::_serverConfigVersion, 1);
    // The clock counts processor time and not elapsed time, so a machine busy with other things
    // doesn't spoil the result.
    const std::clock_t begin = std::clock();
    tarnvel.online->processServerConfigInDatabase();
    EXPECT_LT(std::clock() - begin, 2 * CLOCKS_PER_SEC);
    EXPECT_NE(plainLog().find("got:\nNEW_SERVER_CONFIG=1:_KEY=...:_KEY=...:"), std::string::npos);
}

// From the first draft to its news on the screen.
TEST_F(CallHomeTest, ThePublisherGetsTheKeysOfHisConfigurationAndSeesItWork) {
    publish("spring1");
    std::string keys[] = {"GETKEY", "GETKEY"};
    // Takes keys by reference, so the second call writes what was found after the first.
    auto startTrial = [&] {
        std::ofstream(publishers / "configuration.txt")
            << "NEW_SERVER_CONFIG=1:NEW_SERVER_CONFIG_KEY=" << keys[0]
            << ":NEWSLIST_ID=spring1:NEWSLIST_ID_KEY=" << keys[1] << '\n';
        device().environment = "simulator";
        restartProgram({.production = false,
                        .developer = true,
                        .testServerConfiguration = true,
                        .market = "amazon",
                        .server = tarnvel.switches->build.server});
    };
    startTrial();
    waitUntil(dialogs::isAlertOpen);
    EXPECT_EQ(tarnvel.flags->text(flag::_serverConfigStringData), "") << "it isn't applied";
    // The copy has to outlive the matches, which point into it.
    const std::string said = plainLog();
    std::smatch found;
    ASSERT_TRUE(std::regex_search(
        said, found, std::regex("SERVER KEY:\n([0-9A-F]{6})\nNEWS KEY:\n([0-9A-F]{6})\n")));
    // The first group is the key of the configuration, the second that of the news package, in the
    // order startTrial() writes them.
    keys[0] = found[1];
    keys[1] = found[2];

    startTrial();
    waitUntil([] { return !tarnvel.online->packages.id(ContentPackages::news).empty(); });
    EXPECT_EQ(dialogs::alertTitle(), "TESTCONFIGMODE");
    tap(dialogs::alertButton(1));
    // The news is looked for after a fresh start of the game, once the splash and the questions
    // are passed.
    tarnvel.restart->gameRestart();
    passSplashAndConsent();
    EXPECT_TRUE(written("Spring").exists());
}

// A carousel waits for the start to be over: a moment of real time brings no request, and only
// after twelve seconds of the game's time is there exactly one.
TEST_F(CallHomeTest, ANewCarouselIsFetchedOnceTheStartIsOver) {
    tarnvel.online->packages.use(ContentPackages::carousel, "x1", "ABCDEF");
    waitInVain();
    EXPECT_EQ(count(), 0u);
    wait(12000);
    received(0);
    EXPECT_EQ(count(), 1u);
}

// Old files are laid out first: a download, a half-unpacked folder and a package no one uses. All
// of them must go, while the default carousel stays.
TEST_F(CallHomeTest, ANewPackageRemovesTheOneBeforeItAndWhatWasNeverFinishedButNoOther) {
    using Names = std::vector<std::string>;
    for (const char* file : {"server_old.zip", "unpacking_old/old/a.png", "packages/old/a.png",
                             "packages/defaultcarousel/a.png"}) {
        storage::makeDirectory(std::filesystem::path(file).parent_path(), storage::caches);
        storage::write(file, storage::caches, "");
    }
    // The twelve seconds let the start pass, before which a carousel isn't fetched. Then it waits
    // until the package is in use, so the folders can be compared.
    const auto take = [this](ContentPackages::Kind kind, const char* id) {
        tarnvel.online->packages.use(kind, id, publish(id));
        wait(12000);
        waitUntil([&] { return tarnvel.online->packages.id(kind) == id; });
    };
    take(ContentPackages::news, "spring1");
    take(ContentPackages::carousel, "games1");
    EXPECT_EQ(storage::list("packages", storage::caches),
              (Names{"defaultcarousel", "games1", "spring1"}));
    // New news replaces only the old news; the carousel's package must stay, and further down the
    // same is tried the other way round.
    take(ContentPackages::news, "spring2");
    EXPECT_EQ(storage::list("packages", storage::caches),
              (Names{"defaultcarousel", "games1", "spring2"}));
    take(ContentPackages::carousel, "games2");
    EXPECT_EQ(storage::list("packages", storage::caches),
              (Names{"defaultcarousel", "games2", "spring2"}));
    // Only the packages folder may be left, so the downloads and unpacking folders of the new
    // packages are gone as well.
    EXPECT_EQ(storage::list("", storage::caches), Names{"packages"});
}

// Both the stored configuration and the one that arrives right afterwards name it.
TEST_F(CallHomeTest, APackageThatIsOnItsWayIsNotFetchedTwice) {
    const std::string key = publish("spring1");
    const auto configuration = [&](const char* version) {
        return signedText(
            {{"NEW_SERVER_CONFIG", version}, {"NEWSLIST_ID", "spring1"}, {"NEWSLIST_ID_KEY", key}});
    };
    tarnvel.switches->useNews = true;
    tarnvel.flags->set(flag::_serverConfigStringData, configuration("1"));
    answer = configuration("2");
    tarnvel.online->processServerConfigInDatabase();
    tarnvel.online->callHomeInitial();
    // Both conditions are needed, as the configuration and the package arrive independently of
    // each other.
    waitUntil([] {
        return tarnvel.flags->number(flag::_serverConfigVersion) == 2 &&
               !tarnvel.online->packages.id(ContentPackages::news).empty();
    });
    waitInVain();
    EXPECT_EQ(count(), 2u) << "the call and the package";
    EXPECT_TRUE(tarnvel.online->packages.index(ContentPackages::news));
}

// Whatever is still on its way, and whichever arrives last.
TEST_F(CallHomeTest, ThePackageThatWasNamedLastIsShown) {
    ContentPackages& packages = tarnvel.online->packages;
    const std::string key = publish("spring1"), newerKey = publish("spring2");
    packages.use(ContentPackages::news, "spring1", key);
    packages.use(ContentPackages::news, "spring2", newerKey);
    waitUntil([&] { return packages.id(ContentPackages::news) == "spring2"; });
    waitInVain();
    EXPECT_EQ(packages.id(ContentPackages::news), "spring2");
    packages.use(ContentPackages::news, "spring1", key);
    packages.use(ContentPackages::news, "spring2", newerKey);
    waitUntil([&] { return packages.id(ContentPackages::news) == "spring2"; });
    // The id was spring2 all along this time, so the wait before may end at once. Only this pause
    // would reveal a late spring1 that takes its place.
    waitInVain();
    EXPECT_EQ(packages.id(ContentPackages::news), "spring2");
}

TEST_F(CallHomeTest, AConfigurationIsKeptAndAForgedOneIsNot) {
    answer = signedText({{"NEW_SERVER_CONFIG", "12"}, {"NEWSLIST_SEC_DELTA", "600"}});
    tarnvel.online->callHomeInitial();
    waitUntil([] { return tarnvel.flags->number(flag::_serverConfigVersion) == 12; });
    const std::string good = answer;
    // Changes the version but not the key, which makes the text a forgery.
    answer.replace(answer.find("=12"), 3, "=99");
    tarnvel.online->callHomeInitial();
    waitInVain();
    EXPECT_EQ(tarnvel.flags->text(flag::_serverConfigStringData), good);

    const Build build{.market = "amazon", .server = tarnvel.switches->build.server};
    restartProgram(build);
    // The server now sends only the forged answer, so the 600 can have come only from the
    // configuration saved before the restart.
    EXPECT_EQ(tarnvel.online->packages.newsSecondsInBetween, 600);
    // The two calls above were requests 0 and 1, so number 2 is the one the start has sent by
    // itself.
    EXPECT_EQ(received(2)[1], "SERVER_CONFIG=12");

    // A forged one that has been saved all the same is replaced.
    tarnvel.flags->set(flag::_serverConfigStringData, answer);
    tarnvel.db->gameSave();
    restartProgram(build);
    // Version 0 shows that the saved forgery was dropped at the start and that its 99 isn't
    // reported to the server.
    EXPECT_EQ(received(3)[1], "SERVER_CONFIG=0");
}

}  // namespace
