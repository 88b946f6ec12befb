// What the rules of several rooms share, each written once.
#pragma once

#include "main/views/Rule.h"

namespace rule {

// Containers sound when they open, and when they close only if they were open.
Action openDrawer(BoolFlag isOpen);
Action closeDrawer(BoolFlag isOpen);
Action openCabinet(BoolFlag isOpen);
Action closeCabinet(BoolFlag isOpen);
Action doorSound();

Action stopMusic();

}  // namespace rule
