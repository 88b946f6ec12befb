// Which language the game speaks, and what becomes of a text on its way to the player.
#include <gtest/gtest.h>

#include <fstream>

#include "OwnTexts.h"
#include "game/GameTest.h"
#include "game/Reading.h"
#include "main/core/Flags.h"
#include "main/core/Frame.h"
#include "main/core/Store.h"
#include "main/core/Texts.h"
#include "main/core/Views.h"
#include "main/flags/Engine.h"
#include "platform/services/Device.h"
#include "platform/widgets/Dialogs.h"

namespace {

// Adds the texts that these tests ask for to every language.
class TextsTest : public GameTest {
  protected:
    // Changes the shared `packaged` path before any file is opened, so the appended texts land in
    // the folder under the test's own home. The restart has to come last: the program can only
    // know the new texts if it starts after they were written.
    TextsTest() {
        linkWithOwnTexts(packaged, home.path / "translated");
        packaged = home.path / "translated";
        for (const Language& language : Texts::supportedLanguagues()) {
            std::ofstream file(packaged + "/texts/" + language.code + ".txt", std::ios::app);
            // Append mode keeps what the language file already holds, and the leading line break
            // ends a last line that had none. Each entry carries one difficulty: 90002 has Windows
            // line ends and blank lines around and inside it, 90004 occurs twice, and 90004@4012
            // holds words for room 4012 alone.
            file << "\n# A note for translators.\n"
                    "[90001]\nKestwold Inc., kestwold.example\n\n"
                    "[90002]\r\n\r\nfirst line\r\n\r\n\r\nthird line after a gap\r\n\r\n"
                    "[90003]\nИгра Kestwold Inc. и KESTWOLD, Kestwold Incи Kestwold Inc\n"
                    "[90004]\nold\n[90004]\nnew\n"
                    "[90004@4012]\nthere\n";
        }
        restartProgram();
    }
    // The device is one object for the whole program, so a locale set by one test would otherwise
    // reach the next.
    ~TextsTest() override { device() = before_; }

  private:
    // A copy, taken before the constructor's body and thus before a test can change anything.
    const Device before_ = device();
};

// The market decides which of the device's two languages counts: the interface language for apple,
// the locale for google. The other is set to "es", so reading the wrong one shows in all cases but
// "es-419".
TEST_F(TextsTest, PlaysInTheDevicesLanguageWhereItCan) {
    struct Case {
        const char* locale;
        const char* language;
    };
    // Region and letter case don't matter, so "PT-br" gives "pt". What the game doesn't speak
    // falls back to "en", as do an empty locale and one too short to be a code.
    constexpr Case cases[] = {
        {"en-GB", "en"},  {"de-AT", "de"},      {"fr", "fr"},         {"ru-RU", "ru"},
        {"es-419", "es"}, {"pt-BR", "pt"},      {"PT-br", "pt"},      {"nb-NO", "en"},
        {"id-ID", "en"},  {"zh-Hant-TW", "en"}, {"zh-Hans-CN", "en"}, {"ja", "en"},
        {"", "en"},       {"d", "en"},
    };
    for (const char* market : {"google", "apple"}) {
        tarnvel.switches->build.market = market;
        const bool isApple = std::string(market) == "apple";
        for (const Case& each : cases) {
            (isApple ? device().interfaceLanguage : device().localeLanguage) = each.locale;
            (isApple ? device().localeLanguage : device().interfaceLanguage) = "es";
            // A language kept by the previous case would count as the player's choice and hide
            // what the device says.
            tarnvel.flags->set(flag::_selectedLanguage, "");
            tarnvel.texts->setBestMatchLanguage();
            EXPECT_EQ(tarnvel.texts->language, each.language) << market << ' ' << each.locale;
            EXPECT_EQ(tarnvel.flags->text(flag::_selectedLanguage), each.language) << "is kept";
        }
    }
}

// Also for languages that the game may only learn later.
TEST(DevicesLanguage, HasOneCodeWhateverTheSystemCallsIt) {
    // A script outweighs a region: "zh-Hans-TW" is simplified although "zh_TW" alone is
    // traditional. Old and new codes for the same language, such as "in" and "id", meet in one,
    // and an underscore separates as well as a hyphen.
    constexpr const char* cases[][2] = {
        {"nb-NO", "no"},       {"nn", "no"},     {"in", "ido"},        {"id-ID", "ido"},
        {"mo-MD", "ro"},       {"vn", "vi"},     {"vi-VN", "vi"},      {"zh", "zhs"},
        {"zh-Hant-TW", "zht"}, {"zh_TW", "zht"}, {"zh-Hans-TW", "zhs"}};
    for (const auto& [locale, code] : cases) EXPECT_EQ(Texts::codeOfLocale(locale), code) << locale;
}

TEST_F(TextsTest, APlayersChoiceHoldsIfTheGameKnowsIt) {
    device().localeLanguage = "fr-FR";
    struct Case {
        const char* chosen;
        const char* language;
    };
    // A stored choice must match a known code exactly: "DE" is refused and the device's "fr" wins,
    // although a locale may come in any case. The first entry names its type so that the loop can
    // deduce the list's.
    for (const Case& each : {Case{"de", "de"}, {"xx", "fr"}, {"DE", "fr"}, {"expression", "fr"}}) {
        tarnvel.flags->set(flag::_selectedLanguage, each.chosen);
        tarnvel.db->gameSave();
        restartProgram();
        EXPECT_EQ(tarnvel.texts->language, each.language) << each.chosen;
    }
    tarnvel.flags->set(flag::_selectedLanguage, "de");
    // With the selection switched off, even a valid stored "de" gives way to the device's "fr".
    tarnvel.switches->useLanguageSelection = false;
    tarnvel.texts->setBestMatchLanguage();
    EXPECT_EQ(tarnvel.texts->language, "fr");
}

TEST_F(TextsTest, ReadsTextsAsTheyStandInTheFile) {
    tarnvel.switches->isPalvantiGame = false;
    EXPECT_EQ(tarnvel.texts->messageGet(90001), "Kestwold Inc., kestwold.example");
    // Each Windows line end becomes a single line break. Blank lines around the text go, while the
    // two inside it stay, hence three breaks in a row.
    EXPECT_EQ(tarnvel.texts->messageGet(90002), "first line\n\n\nthird line after a gap");
    // Of two entries with the same number the later one counts. A room's own entry is used for
    // that room only, so 4013 gets the general words.
    EXPECT_EQ(tarnvel.texts->messageGet(90004), "new");
    EXPECT_EQ(tarnvel.texts->messageGet(90004, 4012), "there");
    EXPECT_EQ(tarnvel.texts->messageGet(90004, 4013), "new");
}

TEST_F(TextsTest, ThePublishersEditionNamesThePublisherInAnyScript) {
    EXPECT_EQ(tarnvel.texts->messageGet(90001), "Palvanti, Palvanti.example");
    tarnvel.texts->language = "ru";
    // The point belongs to the name: "Kestwold Inc." becomes "Palvanti" as a whole, also where a
    // Cyrillic letter has taken the point's place. Without either, only the first word is replaced
    // and "Inc" stays. Capitals stay capitals.
    EXPECT_EQ(tarnvel.texts->messageGet(90003), "Игра Palvanti и PALVANTI, Palvanti Palvanti Inc");
}

TEST_F(TextsTest, AMissingTextShowsItsNumberAndStopsNothing) {
    // An alert that was open already would let the later check pass without any missing text.
    ASSERT_FALSE(dialogs::isAlertOpen()) << dialogs::alertTitle();
    EXPECT_EQ(tarnvel.texts->messageGet(0), "[No valid ID provided]");
    EXPECT_EQ(tarnvel.texts->messageGet(-5), "[No valid ID provided]");
    EXPECT_EQ(tarnvel.texts->messageGet(77777), "[No text found for ID=77777]");
    EXPECT_TRUE(dialogs::isAlertOpen()) << "a developer is told";
    tarnvel.texts->messageSet(77777);
    EXPECT_EQ(tarnvel.texts->message, "[No text found for ID=77777]");
}

// Whether a rule speaks or other code, it uses the room's own words where there are any.
TEST_F(TextsTest, EveryMessageIsSaidAsThePresentRoomSaysIt) {
    for (const auto& [view, words] : {std::pair(4012, "there"), std::pair(4011, "new")}) {
        tarnvel.views->viewSet(view);
        tarnvel.texts->messageSet(90004);
        EXPECT_EQ(tarnvel.texts->message, words);
    }
}

TEST_F(TextsTest, WithoutThePluginTheBoardShowsATextAtOnce) {
    tarnvel.switches->includedUTF8Plugins = false;
    tarnvel.texts->messageSet(9241);
    const std::string text = tarnvel.texts->message;
    EXPECT_TRUE(dialogs::isAlertOpen()) << "a developer is told of names that it can't replace";
    // Clears the first alert, so that the next check speaks of the second call alone, and the last
    // one of the drawing.
    dialogs::forgetAlerts();
    tarnvel.texts->messageSet(9241);
    EXPECT_FALSE(dialogs::isAlertOpen()) << "once";
    tarnvel.frame->displayImages();
    EXPECT_TRUE(written(text).exists());
    EXPECT_TRUE(dialogs::isAlertOpen());
}

// The face on the board belongs to the message, whatever else was looked up since.
TEST_F(TextsTest, TheSpeakersFaceFollowsThePendingMessage) {
    tarnvel.texts->messageSet(9241);
    // A mere lookup must leave `messageID` at 9241; only `messageSet` moves it on to 9433.
    tarnvel.texts->messageGet(9433);
    EXPECT_EQ(tarnvel.texts->expression(tarnvel.texts->messageID), "2");
    tarnvel.texts->messageSet(9433);
    EXPECT_EQ(tarnvel.texts->expression(tarnvel.texts->messageID), "1");
}

}  // namespace
