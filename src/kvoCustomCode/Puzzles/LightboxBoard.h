// The board of the light box: its axles, the ways that light can take between them, and the discs
// of glass that send it around corners. The program that draws the pictures uses this, too, so it
// includes nothing of the game.
//
// Directions are whole degrees, clockwise from straight down.
#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <vector>

namespace lightbox {

struct Place {
    double x, y;
};
constexpr int lamp = 0, eye = 9;  // where light comes from, and where it has to go
constexpr std::array<Place, 10> places = {{{60, 368},  // the lamp
                                           {914.67, 252.53},
                                           {356, 249.86},
                                           {913.34, 577.67},
                                           {588, 249.86},
                                           {749.33, 85.86},
                                           {749.33, 415.72},
                                           {588, 575.19},
                                           {356, 485.86},
                                           {1220, 415}}};  // the eye

struct Way {
    int from, to;
    int angle;  // in which light leaves `from`; it reaches `to` from the opposite direction
};
constexpr std::array<Way, 16> ways = {{{lamp, 2, 270},
                                       {lamp, 8, 270},
                                       {1, eye, 270},
                                       {3, eye, 270},
                                       {1, 3, 0},
                                       {1, 5, 135},
                                       {1, 6, 45},
                                       {2, 4, 270},
                                       {2, 8, 0},
                                       {3, 6, 135},
                                       {4, 5, 225},
                                       {4, 6, 315},
                                       {4, 7, 0},
                                       {4, 8, 45},
                                       {5, 6, 0},
                                       {6, 7, 45}}};
// Both ways from the lamp are one picture, as are those to the eye.
inline std::string pictureOf(const Way& way) {
    const std::string name = way.from == lamp ? "START"
                             : way.to == eye
                                 ? "FINISH"
                                 : std::to_string(way.from) + "_" + std::to_string(way.to);
    return "conn_" + name + ".png";
}
constexpr Place centreOf(const Way& way) {
    const Place from = places[static_cast<size_t>(way.from)],
                to = places[static_cast<size_t>(way.to)];
    if (way.from == lamp) return {183, 370};
    if (way.to == eye) return {1075, 413};
    return {(from.x + to.x) / 2, (from.y + to.y) / 2};
}

// The directions in which each disc lets light in and out while it isn't turned.
const std::vector<int> discs[] = {{0, 90, 270}, {0, 45},   {90, 270},
                                  {45, 315},    {45, 315}, {0, 45, 315}};
// The solution: how the discs lead light to the eye. `disc` is the number in its picture's name.
struct Seat {
    int disc, axle, rotation;
};
constexpr std::array<Seat, 6> solution = {
    {{4, 2, 45}, {2, 8, 180}, {5, 4, 0}, {3, 6, 45}, {6, 3, 135}, {1, 1, 0}}};
constexpr int discWidth = 196, discMargin = 18;  // of their pictures; the margin is shadow

}  // namespace lightbox
