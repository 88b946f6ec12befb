// The card that slides in to announce a completed objective (off as shipped).
#pragma once

#include "platform/stage/Object.h"
#include "platform/time/Scope.h"

class CompletionCard {
  public:
    void showCompletionCard(int descriptionLanguageID);
    void bringPopupToFront();

  private:
    void deletePopupUI();

    stage::Object background_, title_, description_;
    Scope transitions_;
};
