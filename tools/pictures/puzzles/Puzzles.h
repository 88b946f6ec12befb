// The puzzles' boards and pieces, made of plates (Relief.h).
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

// A picture in a puzzle's folder. It is made again when the file that calls this changes.
Job puzzlePicture(const std::string& name, std::function<Picture()> draw,
                  const std::source_location& caller = std::source_location::current());
