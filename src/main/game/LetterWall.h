// The letters on the wall of room 1 and the words hidden in them, for the game and its pictures.
#pragma once

#include <array>
#include <string_view>

namespace letterWall {

constexpr std::array<std::string_view, 8> rows = {"DESUFNOCTHD", "FTHDSCARRED", "ERTAHAAERLK",
                                                  "FAANEPDIEPC", "ALEGPVTSOLU", "SODEIFIRRET",
                                                  "NNDRYLILSSD", "UESCAPEEASD"};
constexpr int columns = 11;

// The centers of the letters, as the player sees the wall up close.
constexpr double columnX(int column) { return 100 + 85 * column; }
constexpr std::array<double, rows.size()> rowY = {79, 153, 227, 300, 373, 448, 523, 598};

struct Word {
    std::string_view text;
    const char* smear;   // the picture that smears over it
    double start = 0.1;  // where on it the first letter lies, as a fraction from the top
};
constexpr std::array<Word, 16> words = {{
    {"ALONE", "smear_danger_alone.png"},
    {"CONFUSED", "smear_scarred_escape_confused_terrified_lost.png"},
    {"CUT", "smear_sad_cut.png", 0.22},
    {"DANGER", "smear_danger_alone.png"},
    {"DEATH", "smear_death_tired.png"},
    {"ESCAPE", "smear_scarred_escape_confused_terrified_lost.png"},
    {"EVIL", "smear_evil.png", 0.15},
    {"FRAGILE", "smear_trapped_fragile.png"},
    {"HELPLESS", "smear_helpless_unsafe.png"},
    {"LOST", "smear_scarred_escape_confused_terrified_lost.png"},
    {"SAD", "smear_sad_cut.png", 0.15},
    {"SCARRED", "smear_scarred_escape_confused_terrified_lost.png"},
    {"TERRIFIED", "smear_scarred_escape_confused_terrified_lost.png"},
    {"TIRED", "smear_death_tired.png"},
    {"TRAPPED", "smear_trapped_fragile.png"},
    {"UNSAFE", "smear_helpless_unsafe.png"},
}};

}  // namespace letterWall
