#include "Puzzles.h"
void addGears(Jobs&) {}
