// Breaks a text into lines, places their letters, and measures it.
#pragma once

#include <string>
#include <vector>

#include "platform/stage/Stage.h"

namespace stage {

struct TextLine {
    struct Letter {
        char32_t code;
        double x;  // from the line's left end
    };
    std::vector<Letter> letters;
    double width = 0;
};

struct TextLayout {
    std::vector<TextLine> lines;
    double width = 0, height = 0;
    double lineHeight = 0;
};

// Breaks at newlines and, with a wrap width, at blanks. An empty line keeps its height, and a word
// that is too long for a line sticks out.
TextLayout layOut(const std::string& text, const std::string& font, double size, double wrapWidth);

}  // namespace stage
