// The help pages of the classic menu: a face, a text, and an arrow that bobs over what it speaks
// of.
#pragma once

#include <cstddef>

#include "platform/stage/Stage.h"

class HelpTutorial {
  public:
    void generateTutorial();
    void raise();  // above a redraw while it isn't finished

  private:
    void showPage();
    void bob(double distance);

    size_t page_ = 0;
    stage::Object group_, text_, arrow_;
};
