// Buttons, boards, frames and backgrounds: flat drawings, all of one hand. Worn metal, old paper,
// little colour; legible at arm's length.
#pragma once

#include "../Picture.h"

void addInterface(PictureJobs& jobs);

void addButtons(PictureJobs& jobs);
void addBoards(PictureJobs& jobs);
void addPages(PictureJobs& jobs);
void addFaces(PictureJobs& jobs);
