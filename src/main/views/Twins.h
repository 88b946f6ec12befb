// The most disturbing rooms exist twice. With the censor switch on, as shipped, the game uses their
// censored twins, which show and say less. Rules, elevators and scenes name only the originals.
#pragma once

// The twin's view number; 0 when the room has none.
int censoredTwin(int original);
// The original of a twin; any other view is returned unchanged.
int originalOf(int view);

// The twin if the censor switch is on and there is one, else the original.
int twinIfCensored(int original);
// The twin if the current view is itself a twin, else the original. For whatever must go on in the
// version in which it began, even if the switch has changed.
int inCurrentVersion(int original);
