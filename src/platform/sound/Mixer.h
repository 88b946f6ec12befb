// What the application calls to keep the sounds going.
#pragma once

namespace sound::mixer {

// Inaudible, or without a sound card, sounds are mixed into memory and end in their time all the
// same.
void start(bool audible);

// First in a frame, with the time that the game clock has moved: a sound begins when it is played
// and not with its frame. Calls the ends of sounds.
void update(double milliseconds);

// In the midst of a long frame: no sound breaks off.
void playOn();

void suspend();
void resume();

// Every sound is silent and dead afterwards.
void stop();

}  // namespace sound::mixer
