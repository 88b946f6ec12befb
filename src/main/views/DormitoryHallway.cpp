// The dormitories: the hallway that joins the rooms.
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

// clang-format off
void addDormitoryHallway() {}
