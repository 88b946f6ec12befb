// The credits: cards on black, one after another. At the end of the game they lead to a new game;
// opened from the menu, they lead back to it.
#pragma once

#include <cstddef>

#include "main/core/Cover.h"

class EndCredits {
  public:
    EndCredits();  // fills in Game::credits

  private:
    void Play(bool isEndOfGame);
    void addSkipButton();
    void RenderText(const char* text, double size, double space);
    void RollNextCredit(size_t card);
    void ShowText(size_t nextCard);
    void FadeToDestroy();

    Cover cover_;
    stage::Object grpText_, curtain_;  // the card, and the black that hides it between two cards
    double textBottom_ = 0;
    bool isEndOfGame_ = false;
};
