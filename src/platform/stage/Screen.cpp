#include "platform/stage/Screen.h"

stage::Bounds screen::visible() { return {0, 0, contentWidth, contentHeight}; }
