// Jumps of developer builds to the start of a later stage of the story.
#pragma once

namespace cheat {

// Chapters 1 to 14. Brings flags and items into the state that the earlier chapters leave, and sets
// the view; the caller redraws.
void JumpTo(int chapter);

}  // namespace cheat
