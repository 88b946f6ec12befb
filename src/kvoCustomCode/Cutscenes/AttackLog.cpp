/*
 * Turns the log's text into lines with optional time stamps, and the stamps into typing delays. A
 * line without a readable stamp is kept, and only its delays fall back to a fixed value.
 */
#include "kvoCustomCode/Cutscenes/AttackLog.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "kvoCustomCode/TextMarkup.h"

namespace {

std::optional<double> secondOf(const std::string& line) {
    constexpr size_t from = 10, length = 4;
    if (line.size() < from + length) return {};
    std::string stamp = line.substr(from, length);
    // from_chars doesn't skip leading blanks, so " 7.5" would fail without this.
    std::erase(stamp, ' ');
    double second = 0;
    const char* end = stamp.data() + stamp.size();
    const auto [read, error] = std::from_chars(stamp.data(), end, second);
    // Rejects partly read stamps as well: "12:3" would otherwise pass as 12.
    if (error != std::errc() || read != end) return {};
    return second;
}

}  // namespace

std::vector<LogLine> attackLog(const std::string& message) {
    constexpr size_t heading = 3;
    std::vector<LogLine> lines;
    for (const std::string& line : markup::cutIntoLines(message)) {
        if (line.find("**") == std::string::npos) lines.push_back({line, secondOf(line)});
    }
    // Markers are gone by now, so they don't count towards the heading. The minimum keeps a
    // shorter log from erasing past its end.
    lines.erase(lines.begin(), lines.begin() + std::min(heading, lines.size()));
    return lines;
}

double delayBetween(const LogLine& line, const LogLine& next) {
    constexpr double perSecond = 200, shortest = 50, longest = 2000, unknown = 600;
    if (!line.second || !next.second) return unknown;
    // Two seconds apart gives 400 ms; 0.1 seconds gives 20, raised to 50; anything from 10 seconds
    // up gives 2000.
    return std::clamp(perSecond * std::abs(*next.second - *line.second), shortest, longest);
}
