// The most disturbing rooms exist twice: with the censor switch on, as shipped, their twins are
// played, which show and say less. Rules, elevators and scenes name the originals only.
#pragma once

// The twin's view number; 0 when the room has none.
int censoredTwin(int original);
// Of a twin; any other view is its own original.
int originalOf(int view);

// The form that this game is played in.
int asShipped(int original);
// The form of the present view: for what goes on where it was started, whatever the switch says.
int asHere(int original);
