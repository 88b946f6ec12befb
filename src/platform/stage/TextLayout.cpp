/*
 * Breaks a text greedily in one pass that stops at blanks, newlines and the end. With room for
 * five equal letters, "aa bb cc" fits up to index 5; at the end it is too wide, so the line from 0
 * to 5 is added and the next starts at 6.
 */
#include "platform/stage/TextLayout.h"

#include <algorithm>

#include "platform/data/Utf8.h"
#include "platform/stage/Fonts.h"

namespace stage {

TextLayout layOut(const std::string& text, const std::string& fontName, double size,
                  double wrapWidth) {
    Font& font = Font::find(fontName);
    const std::u32string letters = utf8::codes(text);
    TextLayout layout;
    layout.lineHeight = font.lineHeight() * size;
    auto lineOf = [&](size_t start, size_t end) {
        TextLine line;
        for (size_t i = start; i < end; ++i) {
            line.letters.push_back({letters[i], line.width});
            // The next letter may change the advance; the last one in a range has none.
            line.width += font.advance(letters[i], i + 1 < end ? letters[i + 1] : 0) * size;
        }
        return line;
    };
    auto add = [&](size_t start, size_t end) {
        layout.lines.push_back(lineOf(start, end));
        layout.width = std::max(layout.width, layout.lines.back().width);
    };
    size_t start = 0;    // of the line
    size_t fitting = 0;  // the end of its last word that fits
    double width = 0;    // up to that end
    // Goes one past the last letter, so that the end closes a line as a newline does.
    for (size_t i = 0; i <= letters.size(); ++i) {
        const bool isEnd = i == letters.size() || letters[i] == '\n';
        if (!isEnd && letters[i] != ' ') continue;
        width += lineOf(fitting, i).width;
        // Without an earlier word on the line there is nowhere to break, so a long word stays
        // whole.
        if (wrapWidth > 0 && width > wrapWidth && fitting > start) {
            add(start, fitting);
            // Skips the blank at the break.
            start = fitting + 1;
            width = lineOf(start, i).width;
        }
        fitting = i;
        if (!isEnd) continue;
        add(start, i);
        start = fitting = i + 1;
        width = 0;
    }
    layout.height = layout.lineHeight * static_cast<double>(layout.lines.size());
    return layout;
}

}  // namespace stage
