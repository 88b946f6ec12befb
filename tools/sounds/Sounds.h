// All sounds of the game, in tables of names and recipes: one line or two each.
#pragma once

#include "../Workshop.h"
#include "Wave.h"

struct Recipe {
    std::string name;  // in the table's folder; ".mp3" unless it says otherwise
    double level;      // loudness beside the others: 1 for a door, 0.4 for a click
    std::function<Wave()> make;
};
using Recipes = std::vector<Recipe>;

Recipes things();    // doors, drawers, keys, paper, water, fire, steps
Recipes machines();  // buttons, computers, elevators, electricity, gears
Recipes horrors();   // blows of fate, screams, whole scenes, spoken lines
Recipes interfaceSounds();
Recipes notes();       // the piano and other instruments
Recipes itemSounds();  // when they are taken, by what they are made of
Recipes music();       // what plays in the background, and the places' own sounds

void addSounds(Jobs& jobs);
void addLicences(Jobs& jobs);  // of the recordings in sounds and the body in pictures
