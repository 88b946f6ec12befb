// The doors with the twelve signs. They are in the sanctuary's hall and look as it does; what only
// they need stands here.
#include "Areas.h"

namespace scenery {

Area zodiacDoors() { return {}; }

}  // namespace scenery
