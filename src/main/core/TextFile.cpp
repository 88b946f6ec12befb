#include "main/core/TextFile.h"

#include <sstream>

std::map<int, std::string> readTexts(const std::string& file) {
    std::map<int, std::string> texts;
    std::string* text = nullptr;
    std::string blankLines;
    std::istringstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (!line.empty() && line.back() == '\r') line.pop_back();
        if (!line.empty() && line[0] == '#') continue;
        const bool isHead = line.size() > 2 && line[0] == '[' && line.back() == ']' &&
                            line.find_first_not_of("0123456789", 1) == line.size() - 1;
        if (isHead) {
            text = &(texts[std::stoi(line.substr(1))] = {});
            blankLines.clear();
        } else if (line.empty()) {
            blankLines += '\n';
        } else if (text != nullptr) {
            if (!text->empty()) *text += '\n' + blankLines;
            *text += line;
            blankLines.clear();
        }
    }
    return texts;
}
