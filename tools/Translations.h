// Reads texts/translations.sums, which holds short checksums of each English text and of the
// translations made from it. They reveal English that has changed without its translations.
#pragma once

#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <sstream>
#include <string>

#include "main/core/TextFile.h"
#include "main/core/Texts.h"
#include "platform/data/Crypto.h"

namespace translations {

using Sums = std::map<std::string, std::string>;  // of one text, by language

inline std::string contentOf(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// The checksums of the language files as they are now.
inline std::map<TextId, Sums> today(const std::filesystem::path& folder) {
    std::map<TextId, Sums> texts;
    for (const Language& language : Texts::supportedLanguagues()) {
        for (const auto& [id, text] : readTexts(contentOf(folder / (language.code + ".txt")))) {
            texts[id][language.code] = data::sha256(text).substr(0, 6);
        }
    }
    return texts;
}

// The checksums as last recorded. Conflict markers of an unfinished merge do no harm; of several
// lines for one text, the first counts.
inline std::map<TextId, Sums> noted(const std::filesystem::path& folder) {
    std::map<TextId, Sums> texts;
    std::istringstream lines(contentOf(folder / "translations.sums"));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string head;
        words >> head;
        const auto id = textIdFrom(head);
        if (!id) continue;
        Sums sums;
        for (std::string language, sum; words >> language >> sum;) sums[language] = sum;
        texts.emplace(*id, sums);
    }
    return texts;
}

}  // namespace translations
