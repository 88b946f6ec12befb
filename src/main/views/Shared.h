// What the rules of several rooms share, each written once.
#pragma once

#include "main/views/Rule.h"

namespace rule {

Action stopMusic();

}  // namespace rule
