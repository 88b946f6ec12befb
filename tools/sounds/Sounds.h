// All sounds of the game, in tables of names and recipes with one or two lines each.
#pragma once

#include "../Workshop.h"
#include "Wave.h"

struct Recipe {
    std::string name;  // in the table's folder; gets ".mp3" unless it ends with ".wav"
    double level;      // loudness compared to the others: 1 for a door, 0.4 for a click
    std::function<Wave()> make;
};
using Recipes = std::vector<Recipe>;

Recipes things();    // doors, drawers, keys, paper, water, fire, steps
Recipes machines();  // buttons, computers, elevators, electricity, gears
Recipes horrors();   // dramatic blows, screams, whole scenes, spoken lines
Recipes interfaceSounds();
Recipes notes();       // the piano
Recipes itemSounds();  // for taking items, by what these are made of
Recipes music();       // background music, and the places' own sounds

void addSounds(Jobs& jobs);
void addLicences(Jobs& jobs);  // of the recordings in sounds and the body in pictures
