// The long texts of terminals, newspapers, notes and the computer are messages with a little
// markup: every line ends with a line feed, and some lines are markers.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace markup {

constexpr const char* endMarker = "**XXDONEXX**";  // the end of a text; never shown
constexpr const char* pageBreak = "**XXBREAKXX**";

// Splits a text into lines, for every reader alike. Whatever follows the last line feed is dropped.
std::vector<std::string> cutIntoLines(const std::string& text);

// The number of the reply point at this line, where a terminal lets the player answer; nothing for
// an ordinary line.
std::optional<int> replyPoint(const std::string& line);

}  // namespace markup
