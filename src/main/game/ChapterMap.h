// Jumps of developer builds to the start of a later stage of the story.
#pragma once

// Chapters 1 to 14. Brings flags and items into the state that the earlier chapters leave, and sets
// the view; the caller redraws.
namespace cheat {
void JumpTo(int chapter);
}
