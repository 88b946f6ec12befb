// The building's log of the attack, as the intro types it: what a line is, and when the next comes.
#pragma once

#include <optional>
#include <string>
#include <vector>

struct LogLine {
    std::string text;
    std::optional<double> second;  // its characters 11 to 14
};

// Without markers and the three lines of heading.
std::vector<LogLine> attackLog(const std::string& message);

// Milliseconds from one line to the next.
double delayBetween(const LogLine& line, const LogLine& next);
