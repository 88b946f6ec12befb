// Gets past the splash page, with which every start opens, and past the questions of consent and
// age, which come until they are answered. The menu lies beneath.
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
