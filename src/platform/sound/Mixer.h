// What the application calls to keep the sounds going.
#pragma once

namespace sound::mixer {

// If not audible, or without a sound card, sounds are mixed into memory and still end on time.
void start(bool audible);

// Called first in each frame, with the time by which the game clock has advanced. That way a sound
// begins when it's played, not when its frame began. Calls the onEnd callbacks.
void update(double milliseconds);

// Called during a long frame, so that no sound breaks off.
void keepPlaying();

void suspend();
void resume();

// Ends all sounds without their callbacks, and forgets all settings.
void stop();

}  // namespace sound::mixer
