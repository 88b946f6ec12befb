// The tray of an electric box, in whose cells the fuses slide: it lies in the middle of the
// picture. Pictures that show it take it from here.
#pragma once

namespace slidingBoard {

constexpr double left = 232, top = 15;
constexpr double cellWidth = 136, cellHeight = 115;

}  // namespace slidingBoard
