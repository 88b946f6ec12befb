// Shows an objective's hints page by page, in a layer that leaves everything beneath as it was.
#pragma once

#include "main/core/Cover.h"
#include "platform/stage/Object.h"

class HintViewer {
  public:
    void doHints(int objectiveID, size_t page);

  private:
    stage::Object page_;  // the open one
    OnTop place_;
};
