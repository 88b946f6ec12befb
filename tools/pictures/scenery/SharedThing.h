// A thing whose place in the house is set by one view: it lies where that view's picture shows it,
// and all other views see it there.
#pragma once

#include <mutex>

#include "Places.h"
#include "View.h"

namespace scenery {

class SharedThing {
  public:
    // The thing is the last one in the view.
    explicit SharedThing(View where) : where_(std::move(where)) {}

    // Adds it as seen from any stance in the same place.
    void addTo(Scene& scene, const Stance& stance) const;
    const View& where() const { return where_; }
    // Whether the two overlap, so that only one of them can be there.
    bool meets(const SharedThing& other) const;

  private:
    const Scene& alone() const;

    const View where_;
    mutable Scene alone_;  // in the place's own coordinates
    mutable std::once_flag isBuilt_;
};

}  // namespace scenery
