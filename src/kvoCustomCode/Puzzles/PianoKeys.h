// The piano's songs, and the keys that belong to them. Pictures of them are drawn from this, too.
#pragma once

#include <array>
#include <cstddef>
#include <string>
#include <string_view>

namespace piano {

// The notes by name. 'B' is B flat, as the songs use no other. The lamps have the same colors.
struct Note {
    char name;
    const char* sound;
    int red, green, blue;
};
constexpr std::array<Note, 7> notes = {{{'C', "piano_c", 255, 96, 20},
                                        {'D', "piano_d", 34, 34, 240},
                                        {'E', "piano_e", 251, 240, 45},
                                        {'F', "piano_f", 43, 156, 55},
                                        {'G', "piano_g", 234, 44, 51},
                                        {'A', "piano_a", 80, 230, 230},
                                        {'B', "piano_bFlat", 167, 17, 243}}};

constexpr char none = 0;  // a key that only sounds wrong
struct Key {
    char note = none;
    double flat = 0;  // the center of the short key that follows; 0: there is none
    char flatNote = none;
};
constexpr std::array<Key, 10> keys = {{{.flat = 60},
                                       {},
                                       {.note = 'C', .flat = 345},
                                       {.note = 'D', .flat = 481},
                                       {.note = 'E'},
                                       {.note = 'F', .flat = 774},
                                       {.note = 'G', .flat = 909},
                                       {.note = 'A', .flat = 1052, .flatNote = 'B'},
                                       {},
                                       {.flat = 1312}}};

// All keys begin at the upper edge of the screen.
constexpr double keyWidth = 130, keyHeight = 640, flatWidth = 90, flatHeight = 340;
inline std::string pictureOf(char note) {  // of a long key that is held
    if (note == none) return "key_normal.png";
    return std::string("key_normal_") + static_cast<char>(note - 'A' + 'a') + ".png";
}
constexpr double keyCentre(size_t key) { return 20 + 136 * static_cast<double>(key); }

}  // namespace piano

constexpr std::array<std::string_view, 5> pianoSongs = {"CCFFFFFFEFG", "CCGGGGGGFGA", "AABBBBDD",
                                                        "BBAAAGFF", "AAGGGFEEDEF"};
