// A made-up translation with long Cyrillic words, to see whether the screens leave room for one.
#pragma once

#include <cctype>
#include <filesystem>
#include <fstream>
#include <string>

#include "OwnTexts.h"

// Makes a folder of resources like the given one, in which one language has such texts.
inline void makeLongTexts(const std::filesystem::path& resources,
                          const std::filesystem::path& result, const std::string& language = "ru") {
    linkWithOwnTexts(resources, result);

    constexpr const char* small[] = {"а", "б", "ц", "д", "е", "ф", "г", "х", "и",
                                     "й", "к", "л", "м", "н", "о", "п", "ж", "р",
                                     "с", "т", "у", "в", "щ", "ч", "ы", "з"};
    constexpr const char* large[] = {"А", "Б", "Ц", "Д", "Е", "Ф", "Г", "Х", "И",
                                     "Й", "К", "Л", "М", "Н", "О", "П", "Ж", "Р",
                                     "С", "Т", "У", "В", "Щ", "Ч", "Ы", "З"};
    constexpr const char* ending[] = {"о", "в", "а", "н", "и", "е"};
    auto isLetter = [](char c) { return std::isalpha(static_cast<unsigned char>(c)) != 0; };
    auto translated = [&](const std::string& word) {
        if (word.starts_with("XX") || word == "YYYY") return word;  // marks that the game looks for
        std::string text;
        for (char c : word) text += (c < 'a' ? large[c - 'A'] : small[c - 'a']);
        for (size_t i = 0; i < word.size() / 2 + 1; ++i) text += ending[i % std::size(ending)];
        return text;
    };
    std::ifstream english(resources / "texts/en.txt");
    std::ofstream translation(result / "texts" / (language + ".txt"));
    for (std::string line; std::getline(english, line);) {
        if (!line.empty() && line[0] == '#') continue;
        for (size_t at = 0; at < line.size();) {
            size_t end = at;
            while (end < line.size() && isLetter(line[end])) ++end;
            if (end > at) translation << translated(line.substr(at, end - at));
            if (end < line.size()) translation << line[end++];
            at = end;
        }
        translation << '\n';
    }
}
