// Who made the game: cards on black, one after another. At the end of the game they lead into a new
// one; from the menu, back to it.
#pragma once

#include <cstddef>

#include "main/core/Cover.h"

class EndCredits {
  public:
    EndCredits();  // fills credits of Game

  private:
    void Play(bool isEndOfGame);
    void addSkipButton();
    void RenderText(const char* text, double size, double space);
    void RollNextCredit(size_t card);
    void ShowText(size_t nextCard);
    void FadeToDestroy();

    Cover cover_;
    stage::Object grpText_, curtain_;  // the card, and what it hides behind between two
    double textBottom_ = 0;
    bool isEndOfGame_ = false;
};
