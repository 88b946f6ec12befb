#include <gtest/gtest.h>

#include "platform/data/Base64.h"
#include "platform/data/Json.h"
#include "platform/data/Url.h"
#include "platform/data/Utf8.h"

namespace {

TEST(DataTest, WritesWhateverATextHolds) {
    EXPECT_EQ(data::escapeUrl("a_1 70.1&é"), "a_1%2070%2e1%26%c3%a9");
    EXPECT_EQ(data::writeJson({{"a", "\xff\n"}}), "{\"a\":\"\xef\xbf\xbd\\n\"}");
}

TEST(DataTest, WritesBytesInLettersAndReadsThemAgain) {
    using namespace std::string_literals;
    const std::pair<std::string, std::string> known[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xfb\xff\0"s, "+/8A"}};
    for (const auto& [bytes, text] : known) {
        EXPECT_EQ(data::toBase64(bytes), text);
        EXPECT_EQ(data::fromBase64(text), bytes);
    }
    for (const char* broken : {"Zg", "Z===", "Zm9v=", "Zm 9", "===="}) {
        EXPECT_FALSE(data::fromBase64(broken)) << broken;
    }
}

TEST(DataTest, CountsCharactersNotBytes) {
    EXPECT_EQ(utf8::length("Тьма!"), 5u);
    EXPECT_EQ(utf8::characters("é!\xff").size(), 3u);
    EXPECT_EQ(utf8::upper("Straße тьма é"), "STRAẞE ТЬМА É");
    EXPECT_EQ(utf8::lower("ÄÖ ТЬМА"), "äö тьма");
    EXPECT_EQ(utf8::replaceAll("aaa", "a", "aa"), "aaaaaa");
}

}  // namespace
