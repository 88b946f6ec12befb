// The halls of the carousel, where the story ends.
#include "main/views/Rooms.h"
#include "main/views/Shared.h"

using namespace rule;
using namespace flag;
using namespace item;

// clang-format off
void addCarouselHalls() {}
