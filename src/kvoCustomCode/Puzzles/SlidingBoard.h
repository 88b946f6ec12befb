// The tray of an electric box, in whose cells the fuses slide. It lies in the middle of the
// picture. Pictures of the tray are drawn from this, too.
#pragma once

namespace slidingBoard {

constexpr double left = 232, top = 15;
constexpr double cellWidth = 136, cellHeight = 115;

}  // namespace slidingBoard
