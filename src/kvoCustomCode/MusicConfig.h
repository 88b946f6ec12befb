// Which music and which sounds belong to which part of the story.
#pragma once

#include "tarnvel/musicmanager/MusicConfigs.h"

const MusicConfigs& musicConfigs();
