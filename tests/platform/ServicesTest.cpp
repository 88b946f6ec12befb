#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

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
        readDevice();
        EXPECT_EQ(device().localeLanguage, c.language);
        EXPECT_EQ(device().localeCountry, c.country);
        EXPECT_EQ(device().interfaceLanguage, c.interface);
    }
}

TEST_F(ServicesTest, IdentifierStaysAndIsNotThatOfAnotherPlayer) {
    readDevice();
    const std::string first = device().identifier;
    EXPECT_EQ(first.size(), 32u);
    readDevice();
    EXPECT_EQ(device().identifier, first);
    ASSERT_TRUE(storage::start("", home.path / "another"));
    readDevice();
    EXPECT_NE(device().identifier, first);
}

}  // namespace
