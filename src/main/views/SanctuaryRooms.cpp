// The sanctuary: bathroom wing, computer, disk place, fire place, kitchen and bedroom.
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

// clang-format off
void addSanctuaryRooms() {}
