// News and other games of the studio, with their switches on.
#include <ctime>

#include "game/GameTest.h"
#include "game/Reading.h"
#include "game/SystemRecorder.h"
#include "main/core/Frame.h"
#include "main/core/Texts.h"
#include "main/flags/Engine.h"
#include "main/online/Online.h"
#include "main/shell/Shell.h"
#include "platform/services/Services.h"
#include "platform/storage/Files.h"

namespace {

// Switches the carousel and the news on and follows them from the content package to the link or
// store they lead to. The system recorder keeps what would be handed to the platform, so a test
// can compare the exact targets without leaving the game. The news tests write their own package
// into the caches folder, make it current with use() and only then let the shell show it. The
// order matters, as the items shown come from the package in use.
class PromotionsTest : public GameTest {
  protected:
    static bool isOpen() { return !tarnvel.frame->onTop.empty(); }
    static bool isWritten(const std::string& text) { return written(text).exists(); }
    SystemRecorder system;
};

TEST_F(PromotionsTest, TheCarouselBringsEachGameAndLeadsToItsStore) {
    tarnvel.switches->useCarousel = true;
    tarnvel.shell->setupCarouselInitial();
    const ContentPackages& packages = tarnvel.online->packages;
    // Nothing can be shown before the carousel package has an id, so the test waits for that
    // instead of a fixed time.
    waitUntil([&] { return !packages.id(ContentPackages::carousel).empty(); });
    tarnvel.shell->carouselShowNormal();
    ASSERT_TRUE(isOpen());
    std::string title;
    for (int round = 0; round < 6; ++round) {
        wait(round == 0 ? 800 : 2100);
        tap(640, 345);  // the one that rests in the middle
        const char* const titles[] = {"Ferry", "The Banana", "First Snail", "Who Put"};
        for (const char* each : titles) {
            if (isWritten(each)) title = each;
        }
        EXPECT_FALSE(title.empty());
        tap(640, 30);  // beside it
        wait(200);
        EXPECT_FALSE(isWritten(title));
    }
    wait(2100);
    tap(640, 345);
    wait(700);
    for (int i = 0; i < 2; ++i) tap(578, 565);  // the next game; not what lies beneath it
    EXPECT_TRUE(isOpen());
    wait(1000);
    tap(640, 30);
    wait(2100);
    tap(640, 345);
    wait(700);
    tap(910, 470);
    // Demands exactly one entry, which also shows that none of the taps on games and beside them
    // had led to a store before.
    ASSERT_EQ(system.handedOver.size(), 1u);
    EXPECT_TRUE(system.handedOver[0].starts_with("example.kestwold."));
    EXPECT_FALSE(dialogs::isAlertOpen());
    // Without a store the same button must bring up an alert in place of another handover. Its
    // button 1 then closes it.
    system.hasStore = false;
    tap(910, 470);
    EXPECT_EQ(dialogs::alertTitle(), tarnvel.texts->messageGet(525));
    tap(dialogs::alertButton(1));
    wait(300);
    // Two steps lead out: the tap beside the game closes its page, and the second tap closes the
    // carousel itself.
    tap(640, 30);
    tap(640, 588);
    EXPECT_FALSE(isOpen());
}

// Takes the place of the analytics service while it exists and writes each event as one string.
// The value under the key "details" follows after a space; an event without that key is kept as
// its bare name.
struct Sent : services::Analytics {
    Sent() { services::replacements().analytics = this; }
    ~Sent() override { services::replacements().analytics = nullptr; }
    void start() override {}
    void log(const std::string& event, const std::map<std::string, std::string>& details) override {
        const auto found = details.find("details");
        events.push_back(event + (found == details.end() ? "" : " " + found->second));
    }
    std::vector<std::string> events;
};

TEST_F(PromotionsTest, WhereNewsLeadAndWhatIsToldOfIt) {
    const std::string picture = *storage::read("tarnvel/news.close.button.png", storage::resources);
    storage::makeDirectory("packages/n2", storage::caches);
    storage::write("packages/n2/a.png", storage::caches, picture);
    const std::string android = "<androidAppPackageName>a.b</androidAppPackageName>",
                      windows = "<windowsAppId>9KW</windowsAppId>";
    struct Case {
        std::string market, item, opened, told;
    };
    // The market picks the link, but the report has its own order of names. On Windows the first
    // item opens 9KW and is still reported as a.b, its Android package; with the Windows id alone,
    // the report says nil. On Apple the shortcode tide is reported in preference to the package.
    // The survey link gains the language, while the other web link is opened unchanged.
    for (const Case& each :
         {Case{"windows", android + windows, "ms-windows-store:navigate?appid=9KW",
               "kestwold_news_touched a.b"},
          {"windows", windows, "ms-windows-store:navigate?appid=9KW", "kestwold_news_touched nil"},
          {"apple", android + "<iOSAppId>7</iOSAppId><shortcode>tide</shortcode>", "7",
           "kestwold_news_touched tide"},
          {"apple", "<webLink>https://www.kestwold.example/survey/3</webLink>",
           "https://www.kestwold.example/survey/3?lang=en", "kestwold_survey_opened"},
          {"apple", "<webLink>https://kestwold.example/lake</webLink>",
           "https://kestwold.example/lake", "kestwold_called_home"}}) {
        SCOPED_TRACE(each.item);
        Sent sent;
        // The recorder lives through all cases, unlike the Sent object made anew for each, so it
        // has to be emptied by hand.
        system.handedOver.clear();
        storage::write("packages/n2/index.xml", storage::caches,
                       "<news><n><img>a.png</img>" + each.item + "</n></news>");
        tarnvel.switches->build.market = each.market;
        tarnvel.switches->useNews = tarnvel.online->firebaseAnalytics = true;
        // Comes after the write, so that each case works with its own index.xml although the id n2
        // stays the same.
        tarnvel.online->packages.use(ContentPackages::news, "n2", "");
        tarnvel.shell->newsShowNow();
        wait(300);
        tap(640, 360);
        wait(300);
        EXPECT_EQ(system.handedOver, std::vector<std::string>{each.opened});
        EXPECT_EQ(sent.events, std::vector<std::string>{each.told});
    }
}

TEST_F(PromotionsTest, NewsComeInTurnAndNoMoreOftenThanTheServerSays) {
    const std::string picture = *storage::read("tarnvel/news.close.button.png", storage::resources);
    // Adds a title style at the end of every item. "Second" therefore has two of them, its own
    // with size 50 coming first.
    auto item = [](const std::string& title, const std::string& rest) {
        return "<n><title lang=\"en\">" + title + "</title>" + rest +
               "<titlestyle x=\"0\" y=\"0\" fontsize=\"9\" red=\"255\" green=\"0\" "
               "blue=\"0\"/></n>";
    };
    storage::makeDirectory("packages/n1", storage::caches);
    storage::write("packages/n1/a.png", storage::caches, picture);
    storage::write(
        "packages/n1/index.xml", storage::caches,
        "<news>" + item("First", "<img>a.png</img><webLink>https://a.example</webLink>") +
            item("Own", "<img>a.png</img><shortcode>vl.mosk2</shortcode>") + item("Bare", "") +
            item("Second", "<img>a.png</img><titlestyle fontsize=\"50\"/>") + "</news>");
    tarnvel.switches->useNews = true;
    tarnvel.online->packages.use(ContentPackages::news, "n1", "");
    tarnvel.flags->set(flag::_newsNextIndex, 1);
    // Four items are in the package but only two may appear. "Own", with just a shortcode to lead
    // to, and "Bare", without a picture, are passed over, and after "Second" the turn goes back to
    // "First".
    const char* const inTurn[] = {"First", "Second", "First"};
    for (const char* title : inTurn) {
        // Sets the last display 31 seconds back, which is long enough for news to be due. It has
        // to be done each time round, because showing an item starts the interval again; the
        // second call below relies on that.
        tarnvel.flags->set(flag::_newsLastDisplayDate,
                           static_cast<double>(std::time(nullptr) - 31));
        tarnvel.shell->newsShowIfEnoughTimeHasPassed();
        wait(300);
        std::vector<stage::Object> texts;
        addTexts(stage::root(), texts);
        const auto isIt = [&](const stage::Object& text) { return text.text() == title; };
        // Exactly one text must match, so an item that is missing fails and so does one written
        // twice.
        EXPECT_EQ(std::ranges::count_if(texts, isIt), 1) << title;
        tap(1100, 101);  // the cross
        wait(300);
        EXPECT_FALSE(isOpen());
        tarnvel.shell->newsShowIfEnoughTimeHasPassed();
        EXPECT_FALSE(isOpen()) << "too soon";
    }
    tarnvel.flags->set(flag::_newsNextIndex, 1);
    tarnvel.flags->set(flag::_newsLastDisplayDate, 1);
    tarnvel.shell->newsShowIfEnoughTimeHasPassed();
    wait(300);
    tap(640, 360);
    // The single entry also proves that closing with the cross, three times before, opened no
    // link.
    EXPECT_EQ(system.handedOver, std::vector<std::string>{"https://a.example"});

    // Where adverts are on but have run out, news takes their place.
    wait(300);
    tarnvel.switches->useAds = true;
    tarnvel.switches->useAdMediation = false;
    // The hooks are read only after this call, since configuring the adverts is what should
    // connect them to the news.
    tarnvel.online->adsConfigure({{"consentGiven", "true"}});
    const services::Adverts::Hooks& hooks = services::adverts().hooks;
    // News was on screen less than a second of waiting ago, yet it counts as ready here: standing
    // in for an advert is not held back by the interval that stopped the second call in the loop.
    EXPECT_TRUE(hooks.isNewsReadyAndAvailble());
    hooks.displayNews();
    EXPECT_TRUE(isOpen());
    // While news is open, no more of it may be offered, or a second one could be put on top.
    EXPECT_FALSE(hooks.isNewsReadyAndAvailble());
}

}  // namespace
