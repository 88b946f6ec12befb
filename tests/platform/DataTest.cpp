/*
 * Checks the helpers that turn foreign bytes into usable data: Base64, hashes, decryption, XML,
 * JSON, UTF-8 and zip archives. The plain functions are compared with fixed results, and the
 * decoders must answer broken input with an empty result. The archive tests pack a file with
 * libzip into the caches, unpack it into another place and then look both at the reported result
 * and at what is left on the disk.
 */
#include <zip.h>

#include "DiskTrouble.h"
#include "PlatformTest.h"
#include "platform/data/Archive.h"
#include "platform/data/Crypto.h"
#include "platform/data/Encoding.h"
#include "platform/data/Json.h"
#include "platform/data/Utf8.h"
#include "platform/data/Xml.h"

namespace {

using namespace data;

TEST(DataTest, WritesBytesAsText) {
    // The last entry needs its length, because the zero byte would end the string. Its bytes 00 ff
    // 3f give "AP8/".
    const std::pair<std::string, std::string> base64[] = {
        {"", ""}, {"H", "SA=="}, {"Hi", "SGk="}, {std::string("\0\xff?", 3), "AP8/"}};
    for (const auto& [bytes, text] : base64) {
        EXPECT_EQ(toBase64(bytes), text);
        EXPECT_EQ(fromBase64(text), bytes);
    }
    // In turn: padding missing, too few bits for a byte, padding alone, a foreign character, and
    // padding in the middle.
    for (const char* broken : {"SGk", "S===", "====", "SG*=", "SGk=SGk="})
        EXPECT_EQ(fromBase64(broken), std::nullopt) << broken;
    // Even the dot is escaped, and é becomes its two UTF-8 bytes.
    EXPECT_EQ(escapeUrl("a_1 70.1&é"), "a_1%2070%2e1%26%c3%a9");
    // The byte ff can't occur in UTF-8. It is replaced by U+FFFD, which takes three bytes, so that
    // the JSON stays valid.
    EXPECT_EQ(writeJson({{"a", "\xff\n"}}), "{\"a\":\"\xef\xbf\xbd\\n\"}");
    EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

// The text was encrypted by "openssl enc -aes-256-cbc".
TEST(DataTest, DecryptsOnlyWithTheRightKey) {
    const std::string key = "0123456789abcdef0123456789abcdef", vector = "fedcba9876543210";
    // The text has 28 characters; padding fills it up to 32 bytes, two blocks of AES.
    const std::string encrypted = *fromBase64("weS6EWgNtqxAFESUjV2GxenFrqgmNPBJKZITXH0WI9k=");
    EXPECT_EQ(decryptAes256(encrypted, key, vector), "Somebody was here before me.");
    // A key of 31 bytes, a text that isn't made of whole blocks, and no text at all are refused.
    // Even an empty text would encrypt to one block of padding.
    EXPECT_EQ(decryptAes256(encrypted, key.substr(1), vector), std::nullopt);
    EXPECT_EQ(decryptAes256(encrypted.substr(1), key, vector), std::nullopt);
    EXPECT_EQ(decryptAes256("", key, vector), std::nullopt);
    // Only unequal, not empty: with a wrong key the padding can look right by chance, and the
    // result is then garbage.
    EXPECT_NE(decryptAes256(encrypted, std::string(32, '0'), vector),
              "Somebody was here before me.");
}

TEST(DataTest, ReadsTreesAndRefusesBrokenOnes) {
    const auto root = readXml(
        "<?xml version='1.0'?><list kind='news'><item><img>a.png</img><img>b&amp;c</img></item>"
        "<empty/></list>");
    ASSERT_TRUE(root);
    EXPECT_EQ(root->attributes.at("kind"), "news");
    ASSERT_EQ(root->children.size(), 2u);
    EXPECT_EQ(root->children[0].children.at(1).value, "b&c");
    std::string deep;
    // A reader that calls itself for each level without a limit would run out of stack here.
    for (int i = 0; i < 200000; ++i) deep += "<a>";
    for (const std::string& broken :
         {std::string(), std::string("none"), std::string("<a><b></a>"), deep})
        EXPECT_FALSE(readXml(broken));

    EXPECT_EQ(readJson(R"({"files": [{"hash": "ab"}]})")->at("files").at(0).at("hash"), "ab");
    EXPECT_FALSE(readJson("{\"files\": "));
    // Every bracket is closed, so only the depth can be the reason for the refusal.
    EXPECT_FALSE(readJson(std::string(60000, '[') + std::string(60000, ']')));
    EXPECT_EQ(writeJson({{"a", "\xff\n"}}), "{\"a\":\"\xef\xbf\xbd\\n\"}");
}

TEST(DataTest, CountsCharactersNotBytes) {
    EXPECT_EQ(utf8::length("Тьма!"), 5u);
    EXPECT_EQ(utf8::characters("é!\xff").size(), 3u);
    // The ß becomes one capital letter and not SS, so the number of characters stays the same.
    EXPECT_EQ(utf8::upper("Straße тьма é"), "STRAẞE ТЬМА É");
    EXPECT_EQ(utf8::lower("ÄÖ ТЬМА"), "äö тьма");
    // What was put in isn't searched again, or this would never end.
    EXPECT_EQ(utf8::replaceAll("aaa", "a", "aa"), "aaaaaa");
}

class ArchiveTest : public PlatformTest {
  protected:
    // libzip doesn't copy the contents but reads them in zip_close, so the entries must live until
    // then. Each call replaces the archive of the one before.
    void pack(const std::vector<std::pair<std::string, std::string>>& entries) {
        const std::string path = storage::pathOf("packed.zip", storage::caches);
        zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        for (const auto& [name, content] : entries) {
            zip_source_t* source = zip_source_buffer(archive, content.data(), content.size(), 0);
            if (name.ends_with('/')) {
                // zip_file_add takes over the source, but a folder has no use for it, so it is
                // freed here.
                zip_source_free(source);
                zip_dir_add(archive, name.c_str(), 0);
            } else {
                zip_file_add(archive, name.c_str(), source, 0);
            }
        }
        ASSERT_EQ(zip_close(archive), 0);
    }

    Unzipped unpack(const std::string& folder) {
        return unzip("packed.zip", storage::caches, folder, storage::applicationSupport);
    }
};

TEST_F(ArchiveTest, UnpacksIntoAFolderAndTellsTheFiles) {
    const std::string large(300000, 'x');
    pack({{"_manifest.json", "{}"}, {"radUnverified/", ""}, {"radUnverified/1.jpg", large}});
    // The folder's own entry isn't among the files.
    const std::vector<std::string> files{"_manifest.json", "radUnverified/1.jpg"};
    EXPECT_EQ(unpack("").files, files);
    EXPECT_EQ(storage::read("radUnverified/1.jpg", storage::applicationSupport), large);

    std::vector<std::string> later;
    unzipInBackground("packed.zip", storage::caches, "news", storage::documents,
                      [&later](const Unzipped& unzipped) { later = unzipped.files; });
    waitUntil([&later] { return !later.empty(); });
    EXPECT_EQ(later, files);
    EXPECT_TRUE(storage::exists("news/_manifest.json", storage::documents));
}

TEST_F(ArchiveTest, BrokenAndHostileArchivesLeaveNothing) {
    // Seen from the folder "new", the name ../mine leads to exactly this file, which must keep its
    // text.
    storage::write("mine", storage::applicationSupport, "mine");
    for (const char* name : {"../mine", "/tmp/mine", "a/../../mine", ""}) {
        // The good entry comes first and could already be written when the bad name is met. It has
        // to be gone as well.
        pack({{"good", "good"}, {name, "bad"}});
        EXPECT_EQ(unpack("new").kind, storage::Result::damage) << name;
        EXPECT_FALSE(storage::exists("new/good", storage::applicationSupport));
    }
    EXPECT_EQ(storage::read("mine", storage::applicationSupport), "mine");

    // A single repeated letter takes little room in the archive but 40 MiB when unpacked.
    pack({{"good", "good"}, {"endless", std::string(40 << 20, 'x')}});
    EXPECT_NE(unpack("new").error, "");
    EXPECT_TRUE(storage::list("new", storage::applicationSupport).empty());

    std::vector<std::pair<std::string, std::string>> many;
    // These files are empty, so a limit on bytes alone wouldn't stop them; each also needs a
    // folder of its own.
    for (int i = 0; i < 15000; ++i) many.emplace_back(std::to_string(i) + "/empty", "");
    pack(many);
    EXPECT_NE(unpack("new").error, "");
    EXPECT_TRUE(storage::list("new", storage::applicationSupport).empty());

    pack({{"first", "first"}, {"second", "a text that is not compressed"}});
    {
        // A full disk says nothing against the archive, so the result is trouble and not damage.
        // The block ends before the archive is written again.
        const FullDisk full(10);
        const Unzipped unzipped = unpack("new");
        EXPECT_TRUE(!unzipped && unzipped.kind == storage::Result::trouble);
    }
    std::string bytes = *storage::read("packed.zip", storage::caches);
    // The text lies in the archive as it is, since compressing it gains nothing. One changed
    // letter keeps the structure whole but no longer fits the checksum.
    bytes[bytes.find("not compressed")] = 'h';
    storage::write("packed.zip", storage::caches, bytes);
    EXPECT_EQ(unpack("new").kind, storage::Result::damage);
    EXPECT_TRUE(storage::list("new", storage::applicationSupport).empty());
    // The directory of a zip file stands at its end and is cut off here.
    storage::write("packed.zip", storage::caches, bytes.substr(0, 40));
    EXPECT_NE(unpack("new").error, "");
    storage::remove("packed.zip", storage::caches);
    EXPECT_NE(unpack("new").error, "");
}

}  // namespace
