// Dust, smoke, fire and rain over the views. The emitters come with the particle placements.
#pragma once

#include "main/core/Entry.h"

class Particles {
  public:
    Entry<> loadAndDisplay{"loadAndDisplay"};  // brings the emitters in line with the view
    Entry<> removeAll{"removeAll"};
};
