// The building's log of the attack, which the intro types: its lines, and the delays between them.
#pragma once

#include <optional>
#include <string>
#include <vector>

struct LogLine {
    std::string text;
    std::optional<double> second;  // time stamp, from characters 11 to 14 of the line
};

// The lines of the log, without markers and the three lines of heading.
std::vector<LogLine> attackLog(const std::string& message);

// Milliseconds from one line to the next.
double delayBetween(const LogLine& line, const LogLine& next);
