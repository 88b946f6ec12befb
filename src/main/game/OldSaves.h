// Repairs games that were saved by earlier versions of the program. All of that is in
// OldSaves.cpp, except for the format of the file (core/SaveFile.cpp).
#pragma once

// Corrects what earlier versions got wrong. Call it when a game has been loaded.
void repairOldSave();
