// Hallways 2 and 3.
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

// clang-format off
void addHallways2And3() {}
