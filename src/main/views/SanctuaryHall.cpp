// The sanctuary, hub of the house: its hall, and what is seen up close there.
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

// clang-format off
void addSanctuaryHall() {}
