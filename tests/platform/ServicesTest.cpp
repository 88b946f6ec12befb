#include <gtest/gtest.h>

#include <cstdlib>
#include <string>
#include <vector>

#include "platform/Application.h"
#include "platform/TemporaryHome.h"
#include "platform/services/Device.h"
#include "platform/services/Services.h"
#include "platform/storage/Files.h"
#include "platform/storage/Places.h"

namespace {

class ServicesTest : public testing::Test {
  protected:
    TemporaryHome home;
};

TEST_F(ServicesTest, ReadsTheLanguageFromTheEnvironment) {
    struct Case {
        const char *all, *messages, *lang, *preferred;
        const char *language, *country, *interface;
    };
    // LC_ALL beats LC_MESSAGES, which beats LANG, and an empty value counts as unset. "C" means
    // English without a country. What follows a dot or an @ is dropped, so fr_CH@euro gives fr-CH.
    // The first entry of LANGUAGE changes the interface language alone.
    for (const Case &c : {
             Case{"", "", "de_DE.UTF-8", "", "de-DE", "DE", "de-DE"},
             Case{"", "pt_BR", "en_US.UTF-8", "", "pt-BR", "BR", "pt-BR"},
             Case{"C", "pt_BR", "de_DE", "", "en", "", "en"},
             Case{"", "", "", "", "en", "", "en"},
             Case{"", "", "fr_CH@euro", "ru:de", "fr-CH", "CH", "ru"},
         }) {
        setenv("LC_ALL", c.all, 1);
        setenv("LC_MESSAGES", c.messages, 1);
        setenv("LANG", c.lang, 1);
        setenv("LANGUAGE", c.preferred, 1);
        const Device device = readDevice();
        EXPECT_EQ(device.localeLanguage, c.language);
        EXPECT_EQ(device.localeCountry, c.country);
        EXPECT_EQ(device.interfaceLanguage, c.interface);
    }
}

TEST_F(ServicesTest, IdentifierStaysAndIsNotThatOfAnotherPlayer) {
    const std::string first = readDevice().identifier;
    EXPECT_EQ(first.size(), 32u);
    EXPECT_EQ(readDevice().identifier, first);
    // The identifier is kept in storage, so a different home has to bring a new one.
    storage::start("", home.path / "another");
    EXPECT_NE(readDevice().identifier, first);
}

TEST_F(ServicesTest, StandInsWriteDownWhatTheyAreTold) {
    // The line break must be escaped to keep the call on one line of the log, and the byte that is
    // not valid UTF-8 becomes the replacement character.
    services::analytics().log("share", {{"item", "line\nbreak \xff"}});
    services::adverts().show("ambush");
    services::googleGameServices().unlockAchievement("a1");
    EXPECT_FALSE(services::googleGameServices().isConnected());
    EXPECT_EQ(storage::read(services::logName, storage::applicationSupport),
              "This machine has no such services: a stand-in writes down what they are told.\n"
              "analytics: log \"share\" {\"item\":\"line\\nbreak \xef\xbf\xbd\"}\n"
              "adverts: show \"ambush\"\n"
              "Google game services: unlock achievement \"a1\"\n");
}

// On the Google market the game asks to sign in, and waits for the answer.
TEST_F(ServicesTest, GameServicesAnswerLaterThatThereAreNone) {
    std::vector<std::string> answers;
    services::googleGameServices().initialise([&answers](const services::GameServicesEvent &event) {
        EXPECT_TRUE(event.isError);
        answers.push_back(event.name);
    });
    services::googleGameServices().signIn(true);
    // Nothing may arrive during the calls themselves. The next frame delivers both answers, in the
    // order of the calls.
    EXPECT_TRUE(answers.empty());
    application::frame();
    EXPECT_EQ(answers, (std::vector<std::string>{"init", "login"}));
}

}  // namespace
