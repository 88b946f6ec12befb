// Reads the files in texts/, one per language. A line "[9433]" begins text 9433, which ends before
// the next such line. Blank lines around a text and lines that begin with "#" are ignored.
// "[9433@4012]" is what text 9433 says in view 4012.
#pragma once

#include <compare>
#include <map>
#include <optional>
#include <string>

struct TextId {
    int number;
    int view = 0;  // the view that has this wording of its own; 0: all others

    TextId(int itsNumber, int itsView = 0) : number(itsNumber), view(itsView) {}
    auto operator<=>(const TextId&) const = default;
    std::string written() const;
};
std::optional<TextId> textIdFrom(const std::string& written);

std::map<TextId, std::string> readTexts(const std::string& file);
