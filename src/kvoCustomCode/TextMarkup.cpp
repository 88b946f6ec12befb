/*
 * Cuts marked-up text into lines at its line feeds, and reads the number out of a reply marker.
 */
#include "kvoCustomCode/TextMarkup.h"

namespace markup {

std::vector<std::string> cutIntoLines(const std::string& text) {
    std::vector<std::string> lines;
    size_t start = 0;
    for (size_t end = text.find('\n'); end != std::string::npos; end = text.find('\n', start)) {
        lines.push_back(text.substr(start, end - start));
        start = end + 1;
        if (text.compare(start, std::string::npos, endMarker) == 0) break;
    }
    return lines;
}

std::optional<int> replyPoint(const std::string& line) {
    if (line.find("XXUSERINPUTXX[") == std::string::npos) return std::nullopt;
    const size_t digit = line.find('[') + 1;
    // Only one digit counts, so "[12]" gives 1; 0 is refused, as TerminalReader uses it for an
    // ordinary line.
    if (digit >= line.size() || line[digit] < '1' || line[digit] > '9') return std::nullopt;
    return line[digit] - '0';
}

}  // namespace markup
