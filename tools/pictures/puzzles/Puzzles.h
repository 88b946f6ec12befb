// The boards of the puzzles and their pieces, made of plates (Relief.h).
#pragma once

#include <source_location>

#include "../Picture.h"
#include "Relief.h"

void addPuzzles(Jobs& jobs);

void addStove(Jobs& jobs);
void addSwitchBoard(Jobs& jobs);
void addGears(Jobs& jobs);
void addBlocks(Jobs& jobs);
void addBomb(Jobs& jobs);
void addSliding(Jobs& jobs);
void addWordSearch(Jobs& jobs);
void addRingCipher(Jobs& jobs);
void addPiano(Jobs& jobs);
void addLightbox(Jobs& jobs);

// A picture of a puzzle's folder, drawn by the file that calls this.
Job puzzlePicture(const std::string& name, std::function<Picture()> draw,
                  const std::source_location& caller = std::source_location::current());
