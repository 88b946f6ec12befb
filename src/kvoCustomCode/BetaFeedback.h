// Asks a tester for a mail about the part of the game just finished. Beta builds do so wherever an
// elevator leads back to the sanctuary, and at the end.
#pragma once

#include <string>

namespace betaFeedback {

// About the last stage of an unbroken row of finished ones, or about the one whose flag is given;
// "*ENDING" is the end of the game.
void ShowFeedback(const std::string& levelOverride = {});

}  // namespace betaFeedback
