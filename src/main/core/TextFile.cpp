/*
 * Turns a text file into a map from TextId to text, line by line: a valid head opens an entry, and
 * later lines are added to it until the next head.
 */
#include "main/core/TextFile.h"

#include <regex>
#include <sstream>

std::string TextId::written() const {
    return std::to_string(number) + (view == 0 ? "" : '@' + std::to_string(view));
}

std::optional<TextId> textIdFrom(const std::string& written) {
    // Nine digits at most, so that std::stoi can't overflow an int.
    static const std::regex form(R"((\d{1,9})(?:@(\d{1,9}))?)");
    std::smatch parts;
    if (!std::regex_match(written, parts, form)) return {};
    return TextId{std::stoi(parts[1]), parts[2].matched ? std::stoi(parts[2]) : 0};
}

std::map<TextId, std::string> readTexts(const std::string& file) {
    std::map<TextId, std::string> texts;
    std::string* text = nullptr;
    std::string blankLines;
    std::istringstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (!line.empty() && line.back() == '\r') line.pop_back();
        if (!line.empty() && line[0] == '#') continue;
        const bool isHead = line.size() > 2 && line[0] == '[' && line.back() == ']';
        if (const auto id = isHead ? textIdFrom(line.substr(1, line.size() - 2)) : std::nullopt) {
            // A repeated head empties the earlier text.
            text = &(texts[*id] = {});
            blankLines.clear();
        } else if (line.empty()) {
            blankLines += '\n';
        } else if (text != nullptr) {
            // Blank lines are added only once more text follows: "a", "", "b" gives "a\n\nb".
            if (!text->empty()) *text += '\n' + blankLines;
            *text += line;
            blankLines.clear();
        }
    }
    return texts;
}
