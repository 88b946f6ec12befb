// What flies through the rooms: smoke, flames, sparks, drops and flakes, and the effect files that
// are made of them.
//
// They are white where the effect gives them their colour, and soft, since many lie over each
// other.
#pragma once

#include "../Picture.h"

void addParticles(Jobs& jobs);

void addTextures(Jobs& jobs);
void addEffectFiles(Jobs& jobs);

Picture puff(int size, float strength, int seed);  // a torn cloud
Picture mote(int size);                            // a speck out of focus
Picture flame(int width, int height, int seed);
Picture drop(int width, int height);
Picture spark(int width, int height);
Picture brick(int size);
Picture splinters(int size, int seed);
