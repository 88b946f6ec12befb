// Buttons, boards, frames and backgrounds: flat drawings, all in the same style. Worn metal, old
// paper, little color; legible at arm's length.
#pragma once

#include "../Picture.h"

void addInterface(Jobs& jobs);

void addButtons(Jobs& jobs);
void addBoards(Jobs& jobs);
void addPages(Jobs& jobs);
void addFaces(Jobs& jobs);
void addHand(Jobs& jobs);
void addStart(Jobs& jobs);
