// Every start opens with the splash page and, until they are answered, the questions of consent and
// age. For whoever wants to go on from the menu beneath.
#pragma once

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/flags/Engine.h"
#include "platform/Application.h"

inline void passSplashAndWalls() {
    tarnvel.flags->set(flag::_hasUserAlreadyOpttedIn, true);
    tarnvel.flags->set(flag::_hasUserAlreadyAgeChecked, true);
    tarnvel.flags->set(flag::_maturityLevel, "adults");
    application::advance(4100);
}
