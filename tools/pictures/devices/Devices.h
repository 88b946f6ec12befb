// What the player reads and operates up close: papers, terminals, the computer, the elevator's
// panel.
#pragma once

#include "../Picture.h"

void addDevices(Jobs& jobs);

void addGameTitles(Jobs& jobs);
Picture gameTitle(const std::string& name);  // the game on a disk
void addMonitors(Jobs& jobs);
void addPapers(Jobs& jobs);
void addElevator(Jobs& jobs);
