// Every font of the game has all letters of the languages that the game may speak.
#include <gtest/gtest.h>

#include <fstream>

#include "ProjectFolder.h"
#include "platform/stage/Fonts.h"

namespace {

TEST(FontsTest, EveryFontKnowsEveryLetter) {
    const std::u32string letters =
        U"ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789.,:;!?'\"()[]*/+-=_#%&@<>"
        U"ÄÖÜäöüß"                            // German
        U"ÀÂÆÇÉÈÊËÎÏÔŒÙÛÜŸàâæçéèêëîïôœùûüÿ"   // French
        U"ÁÉÍÑÓÚÜáéíñóúü¿¡"                   // Spanish
        U"ÁÂÃÀÇÉÊÍÓÔÕÚáâãàçéêíóôõú"           // Portuguese
        U"АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ"  // Russian
        U"абвгдеёжзийклмнопрстуфхцчшщъыьэюя"
        U"«»„“”‘’–—…©";
    ASSERT_EQ(TTF_Init(), 0);
    std::ifstream table(projectFolder + std::string("/tools/fonts/fonts.txt"));
    int fonts = 0;
    for (std::string line; std::getline(table, line);) {
        if (line.starts_with('#')) continue;
        // The file's name ends at the first '|'; a line without one is taken whole, because find
        // then returns npos.
        const std::string name = line.substr(0, line.find('|'));
        const stage::Face face(projectFolder + std::string("/build/resources/") + name);
        ASSERT_TRUE(face) << name << " is missing";
        for (char32_t letter : letters) {
            // The plus turns the letter into a plain integer, so that its code is printed in
            // hexadecimal. A lacking letter doesn't end the loop, so one run names them all.
            EXPECT_TRUE(face.has(letter)) << name << " lacks U+" << std::hex << +letter;
        }
        ++fonts;
    }
    // A table that can't be opened yields no lines, and would otherwise pass unnoticed.
    EXPECT_GE(fonts, 7);
}

}  // namespace
