// What has its place in the house because one view's picture is to show it there.
#pragma once

#include <mutex>

#include "Places.h"
#include "View.h"

namespace scenery {

class Laid {
  public:
    // It is the last of the view's things.
    explicit Laid(View where) : where_(std::move(where)) {}

    // As any view of the same place sees it.
    void addTo(Scene& scene, const Stance& stance) const;
    const View& where() const { return where_; }
    // Whether one of them lies where the other one does, so that only one can be there.
    bool meets(const Laid& other) const;

  private:
    const Scene& alone() const;

    const View where_;
    mutable Scene alone_;  // in the place's own metres
    mutable std::once_flag isBuilt_;
};

}  // namespace scenery
