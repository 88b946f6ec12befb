// Buttons, boards, frames and backgrounds: flat drawings, all of one hand. Worn metal, old paper,
// little colour; legible at arm's length.
#pragma once

#include "../Picture.h"

void addInterface(Jobs& jobs);

void addButtons(Jobs& jobs);
void addBoards(Jobs& jobs);
void addPages(Jobs& jobs);
void addFaces(Jobs& jobs);
void addHand(Jobs& jobs);
void addStart(Jobs& jobs);
