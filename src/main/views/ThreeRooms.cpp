// Three rooms off one corridor: a study, a bedroom, a store.
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

// clang-format off
void addThreeRooms() {}
