// The named filters that can lie over a view's pictures.
#pragma once

#include <string>

#include "platform/stage/Object.h"

const stage::Filter* findFilter(const std::string& name);  // nullptr: no such filter
