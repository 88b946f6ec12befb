// What this build of the game is called.
#pragma once

namespace version {

constexpr const char* name = "Velmarch";
constexpr const char* text = "70.1";
constexpr const char* build = "n1101701";
constexpr int firstYear = 2016;  // of the studio

}  // namespace version

constexpr double gameGetVersion() { return 70.1; }
constexpr const char* gameGetShortcode() { return "vl.mosk2"; }
