// Shows a long notice on a page of its own, above everything else: what the game learns about
// players, or why it asks for their age.
#pragma once

#include <functional>

#include "main/core/Cover.h"
#include "platform/stage/Stage.h"

class Privacy {
  public:
    enum class Notice { privacy, agecheck };

    void show(Notice notice, std::function<void()> whenClosed = {});
    void pushForward();  // above a redraw

  private:
    void close();

    stage::Object page_;  // while it is open
    OnTop place_;         // lets a restart close the page
};
