// Lets developers jump to a later stage of the story.
#pragma once

namespace cheat {

// Puts flags and items into the state that chapters 1 to `chapter` leave, and sets the view. The
// caller redraws. There are 14 chapters.
void JumpTo(int chapter);

}  // namespace cheat
