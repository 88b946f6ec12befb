#include "platform/stage/TextLayout.h"

#include <algorithm>

#include "platform/stage/Fonts.h"

namespace stage {

TextLayout layOut(const std::string& text, const std::string& font, double size, double wrapWidth) {
    TTF_Font* measure = openFont(font, measuredSize);
    const double scale = size / measuredSize;
    auto widthOf = [&](const std::string& line) {
        int width = 0, height = 0;
        if (measure) TTF_SizeUTF8(measure, line.c_str(), &width, &height);
        return width * scale;
    };
    TextLayout layout;
    layout.lineHeight = measure ? TTF_FontLineSkip(measure) * scale : size;
    auto add = [&](const std::string& line) {
        layout.lines.push_back({line, widthOf(line)});
        layout.width = std::max(layout.width, layout.lines.back().width);
    };
    for (size_t start = 0; start <= text.size();) {
        size_t end = std::min(text.find('\n', start), text.size());
        std::string line = text.substr(start, end - start);
        start = end + 1;
        while (wrapWidth > 0 && widthOf(line) > wrapWidth) {
            size_t blank = line.rfind(' ');
            while (blank != std::string::npos && blank > 0 &&
                   widthOf(line.substr(0, blank)) > wrapWidth) {
                blank = line.rfind(' ', blank - 1);
            }
            if (blank == std::string::npos || blank == 0) break;
            add(line.substr(0, blank));
            line = line.substr(blank + 1);
        }
        add(line);
    }
    layout.height = layout.lineHeight * static_cast<double>(layout.lines.size());
    return layout;
}

}  // namespace stage
