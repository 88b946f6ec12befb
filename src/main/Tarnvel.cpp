/*
 * Holds the one game object, whose pointers all start null.
 */
#include "main/Tarnvel.h"

Tarnvel tarnvel;
