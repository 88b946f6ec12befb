// Everything that flies through the rooms: smoke, flames, sparks, drops and flakes, and the effect
// files that use them.
//
// They are white where the effect supplies the color, and soft, because many overlap.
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
