// Asks a tester to send a mail about the part of the game just finished. Beta builds do so whenever
// an elevator has led back to the sanctuary, and at the end of the game.
#pragma once

#include <string>

namespace betaFeedback {

// Asks about the stage whose flag is given; "*ENDING" is the end of the game. Without one, asks
// about the last stage before the first unfinished one.
void ShowFeedback(const std::string& levelOverride = {});

}  // namespace betaFeedback
