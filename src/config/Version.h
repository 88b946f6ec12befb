// The game's name and version.
#pragma once

namespace version {

constexpr const char* name = "Velmarch";
constexpr const char* text = "70.1";
constexpr const char* build = "n1101701";
constexpr int firstYear = 2016;  // first of the copyright years on the splash page

}  // namespace version

constexpr double gameGetVersion() { return 70.1; }
constexpr const char* gameGetShortcode() { return "vl.mosk2"; }
