// What each build of the game turns on.
#include <gtest/gtest.h>

#include "config/Switches.h"
#include "platform/TemporaryHome.h"
#include "platform/services/Device.h"

namespace {

// GoogleTest builds a new fixture for each test, so each gets a home of its own.
class SwitchesTest : public testing::Test {
  protected:
    TemporaryHome home;
};

// A row gives the build that is asked for and the switches that must follow. Compare each.build,
// the request, with on.build, what Switches made of it: "both" asks for developer = true and must
// get false.
TEST_F(SwitchesTest, FollowFromTheBuild) {
    struct Case {
        const char* name;
        Build build;
        bool isDeveloper, isBeta, suppressesErrors;
    };
    const Case cases[] = {
        {"shipped", {}, false, false, true},
        {"developer", Build::developerBuild(), true, false, false},
        {"beta", {.production = false, .beta = true}, false, true, false},
        // If a build ships by mistake with a developer's switch, its errors must at least be seen.
        {"both", {.production = true, .developer = true}, false, false, false},
    };
    for (const Case& each : cases) {
        const Switches on(each.build);
        EXPECT_EQ(on.build.developer, each.isDeveloper) << each.name;
        EXPECT_EQ(on.build.beta, each.isBeta) << each.name;
        EXPECT_EQ(on.suppressUnhandledErrors, each.suppressesErrors) << each.name;
        // Catching depends on production alone, suppressing does not: "both" has its errors caught
        // but not suppressed.
        EXPECT_EQ(on.catchUnhandledErrors, each.build.production) << each.name;
        EXPECT_FALSE(on.useFirebaseCrashlytics) << each.name;
        EXPECT_FALSE(on.useCarousel) << each.name;
    }
}

// Only the market is set, the rest of the build keeps its defaults. "apple" is the one row with
// both services; "google" has analytics without news.
TEST_F(SwitchesTest, FollowFromTheMarket) {
    struct Case {
        const char* market;
        bool hasAnalytics, hasNews;
    };
    for (const Case& each : {Case{"google", true, false},
                             {"apple", true, true},
                             {"samsung", false, true},
                             {"amazon", false, true},
                             {"windows", false, true}}) {
        const Switches on({.market = each.market});
        EXPECT_EQ(on.useFirebaseAnalytics, each.hasAnalytics) << each.market;
        EXPECT_EQ(on.useNews, each.hasNews) << each.market;
    }
}

// The build asks for the test server in all four rounds, and keeps it in one: developer on the
// simulator.
TEST_F(SwitchesTest, TheTestServerIsForDevelopersOnTheSimulator) {
    for (bool isDeveloper : {true, false}) {
        for (const char* environment : {"simulator", "device"}) {
            // Set before Switches is constructed, because the result is checked on that object
            // right away.
            device().environment = environment;
            const Switches on({.production = false,
                               .beta = !isDeveloper,
                               .developer = isDeveloper,
                               .testServerConfiguration = true});
            // The std::string makes this compare the letters; two plain char pointers would
            // compare addresses.
            EXPECT_EQ(on.build.testServerConfiguration,
                      isDeveloper && environment == std::string("simulator"));
        }
    }
}

}  // namespace
