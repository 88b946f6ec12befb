// Gets past the splash page, which opens every start, and past the questions of consent and age,
// which come up until they are answered. What follows is the menu.
#pragma once

#include "main/Tarnvel.h"
#include "main/core/Flags.h"
#include "main/flags/Engine.h"
#include "platform/Application.h"

inline void passSplashAndConsent() {
    tarnvel.flags->set(flag::_hasUserAlreadyOpttedIn, true);
    tarnvel.flags->set(flag::_hasUserAlreadyAgeChecked, true);
    tarnvel.flags->set(flag::_maturityLevel, "adults");
    application::advance(4100);
}
