// Dust, smoke, fire and rain over the views. The emitters come with the particle placements.
#pragma once

#include "main/ambience/ParticleRow.h"
#include "main/core/Entry.h"
#include "platform/stage/Object.h"

class Particles {
  public:
    Entry<> loadAndDisplay{"loadAndDisplay"};  // brings the emitters in line with the view
    Entry<> removeAll{"removeAll"};

    // Plays an effect file once, whatever the row's views and flags, in the given group or over the
    // view. What still flies a second after its time goes with it.
    void SingleShot(const ParticleRow& row, double milliseconds,
                    const stage::Object& parent = {}) const {
        singleShot_(row, milliseconds, parent);
    }

  private:
    Entry<const ParticleRow&, double, const stage::Object&> singleShot_{"SingleShot"};
};
