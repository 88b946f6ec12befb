// What saved games need that earlier versions of the program have written. But for the file's own
// form (core/SaveFile.cpp), all of it stands in EarlierGames.cpp.
#pragma once

// Makes up for what earlier versions did wrong. To be called when a game has been loaded.
void mendEarlierGame();
