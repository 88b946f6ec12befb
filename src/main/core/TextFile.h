// How a language's file in texts/ is written: "[9433]" alone on a line begins a text, which ends
// before the next one. Blank lines around a text and lines that begin with "#" don't count.
// "[9433@4012]" is what 9433 says in view 4012.
#pragma once

#include <compare>
#include <map>
#include <optional>
#include <string>

struct TextId {
    int number;
    int view = 0;  // where it has these words of its own

    TextId(int itsNumber, int itsView = 0) : number(itsNumber), view(itsView) {}
    auto operator<=>(const TextId&) const = default;
    std::string written() const;
};
std::optional<TextId> textIdFrom(const std::string& written);

std::map<TextId, std::string> readTexts(const std::string& file);
