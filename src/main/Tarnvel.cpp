#include "main/Tarnvel.h"

#include "main/game/Game.h"

Tarnvel tarnvel;
Game* game = nullptr;
