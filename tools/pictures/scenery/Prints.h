// What is printed, painted or written on things: drawn flat, then laid on them as a material.
#pragma once

#include "../camera/Material.h"

class Canvas;

namespace scenery {

namespace prints {

using Print = std::shared_ptr<const Picture>;

// In oil: 0 a man, 1 a woman, 2 both. Their eyes are gone, and the child has been painted out.
Print portrait(int sitter, bool hadChild = false);
Print wholeFamily();  // with both children, on a wide canvas
Print landscape();
Print hospital();              // painted by night, one window lit
Print night();                 // what a window shows
Print family(int piece = -1);  // a photograph, or one quarter of it
Print parentsAndChild();       // another one, without faces
Print evening();               // a photograph: an old man at a piano, people in beds
Print newspaper(const std::string& headline = "NO TRACE / OF THE MISSING");  // in two lines
const char* headline(int newspaper);  // of one that the player can read, 1 to 8
Print handwriting(int lines = 14);
Print letterToZev();    // folded
Print heights();        // of two children, year by year, on a clear ground
Print wordList();       // of the wall of letters
Print printed();        // the left page of a book
Print music(int page);  // with a corner turned down
// What a book says above (0) and beneath (1) the figure on its left page, and on its right one (2).
void bookLines(Canvas& page, double x, double y, double wide, double high, int part);
// Those on the wall of room 1, on a clear ground. Once all words are wiped out, numbers stand
// there.
Print letters(const std::string& numbers = "");
Print terminal(bool isCutOff = false);  // a machine's text
Print testWalk();                       // on the terminal of operating room 1
Print fortiethWalk();                   // on the terminal of the piano room
Print calledByName();                   // on the last terminal, as its text begins
Print sleepingComputer();               // what the one at home shows while it waits
Print clockFace(float hour, bool hasNumbers = true);
Print drawing();  // by a child
Print chalk();
Print xray(bool isHand = false);  // else of a chest
Print map();
Print globe();       // all around it: its left edge meets the right one
Print chessMoves();  // of a game, beneath its board
Print keys(const char* const* labels, int columns, int rows);  // of a keypad
Print sign(const std::string& words, bool isWarning = false);
// What somebody wrote on this thing.
Print written(const std::string& thing, const std::string& words);
Print calendar();
// Signs of the elevators' buttons on a clear ground, each with the strokes that count it: "B1" or
// "B1:3 2:4".
Print symbols(const std::string& signs);
// Two neighbours of an elevator trip's code in that form.
std::string signsOfTrip(int trip, int first);
Print gauge();
Print label(const std::string& words, int width = 300, int height = 200);  // written by hand
Print frost();      // dirt in the corners of panes, two beside each other and three rows
Print dirtyPane();  // the dust on it, and what it reflects
Print wornLabel();  // what it said has been rubbed off
Print crest();
Print embers();
Print coals();

// On a clear ground, to be laid over other things:
Print flames(int which);
Print candleFlame();
Print lightBeneathADoor();
Print handprint(const Vec& color, bool runs);
// Of two feet, seen from above; how much they cover, and how soft their edges are.
Print bareSoles(const Vec& color, float cover, float soft);
Print bloodyHand();
Print splatter(int which);
Print glaze();         // of a basin, around it and from its drain outwards
Print grease();        // on a kitchen's wall
Print bloodOnBlade();  // has run down to the tip
Print drained();       // what has run off a floor leaves this, towards the drain at the right
Print cobweb();
Print shaft(float red, float green, float blue);  // of light, soft at its sides and its end
Print halo(float red, float green, float blue);   // around a lamp, nothing at its rim
Print footShadow();                               // beneath a round foot half as wide
Print glimmer();                                  // light that falls through a gap
Print tallies();                                  // days, scratched into a wall
Print eyes();                                     // drawn by somebody who had only soot

// One repeat of a wallpaper's ornament; the next column starts half a height lower.
Print damask();
Print roses();
Print nursery();  // horses, stars and moons

}  // namespace prints

// A surface with the print on it.
Material printed(const prints::Print& print, float shine = 0.1f, float glow = 0);
// The ornament all over a wall, above panels of dark wood as high as said.
Material wallpaper(const Vec& color, float scale, const prints::Print& ornament, float panels = 0);
// The print alone, without a surface of its own.
Material stain(const prints::Print& print, float shine = 0, float glow = 0);

}  // namespace scenery
