// The help pages of the classic menu: a face, a text, and an arrow that bobs over its subject.
#pragma once

#include <cstddef>

#include "platform/stage/Stage.h"

class HelpTutorial {
  public:
    void generateTutorial();
    void raise();  // above a redraw, until the last page has been read

  private:
    void showPage();
    void bob(double distance);

    size_t page_ = 0;
    stage::Object group_, text_, arrow_;
};
