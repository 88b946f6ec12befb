// What is printed, painted or written on things: drawn flat, then laid on them as a material.
#pragma once

#include "../camera/Material.h"

class Canvas;

namespace scenery {

namespace prints {

using Print = std::shared_ptr<const Picture>;

// An oil painting of a man (0), a woman (1) or both (2). Their eyes are gone. With `hadChild`,
// there is also a child that has been painted out.
Print portrait(int sitter, bool hadChild = false);
Print wholeFamily();  // with both children, on a wide canvas
Print landscape();
Print hospital();              // painted by night, one window lit
Print night();                 // the view from a window
Print family(int piece = -1);  // a photograph, or one quarter of it
Print parentsAndChild();       // another one, with the faces scratched out
Print evening();               // a photograph: an old man at a piano, people in beds
Print newspaper(const std::string& headline = "NO TRACE / OF THE MISSING");  // in two lines
const char* headline(int newspaper);  // of one that the player can read, 1 to 8
Print handwriting(int lines = 14);
Print letterToZev();    // folded
Print heights();        // of two children, year by year, on a transparent background
Print wordList();       // the words hidden in the wall of letters
Print bookPage();       // the left page of a book
Print music(int page);  // with a corner turned down
// The text of a book: above (0) and below (1) the figure on its left page, and on its right page
// (2).
void bookLines(Canvas& page, double x, double y, double wide, double high, int part);
// The letters on the wall of room 1, on a transparent background. If there are numbers, all words
// have been wiped out, and the numbers stand beside the last of the letters that are left.
Print letters(const std::string& numbers = "");
Print terminal(bool isCutOff = false);  // a machine's text
Print testWalk();                       // on the terminal of operating room 1
Print fortiethWalk();                   // on the terminal of the piano room
Print calledByName();                   // how the text on the last terminal begins
Print sleepingComputer();               // what the one at home shows while it waits
Print clockFace(float hour, bool hasNumbers = true);
Print drawing();  // by a child
Print chalk();
Print xray(bool isHand = false);  // else of a chest
Print map();
Print globe();       // wraps around it: its left edge meets the right one
Print chessMoves();  // of a game, beneath its board
Print keys(const char* const* labels, int columns, int rows);  // of a keypad
Print sign(const std::string& words, bool isWarning = false);
// The words, as somebody wrote them on this thing.
Print written(const std::string& thing, const std::string& words);
Print calendar();
// The signs on the elevators' buttons, on a transparent background: "B1". Written as "B1:3 2:4",
// they are painted by hand, each above the strokes that count it.
Print symbols(const std::string& signs);
// Two neighboring signs of an elevator trip's code, in that form.
std::string signsOfTrip(int trip, int first);
Print gauge();
Print label(const std::string& words, int width = 300, int height = 200);  // written by hand
Print frost();      // dirt in the corners of panes, two columns and three rows of them
Print dirtyPane();  // the dust on it, and what it reflects
Print wornLabel();  // what it said has been rubbed off
Print crest();
Print embers();
Print coals();

// On a transparent background, to be laid over other things:
Print flames(int which);
Print candleFlame();
Print lightBeneathADoor();
Print handprint(const Vec& color, bool runs);
// The soles of two bare feet, seen from above. `cover` is how opaque they are, `soft` how soft
// their edges.
Print bareSoles(const Vec& color, float cover, float soft);
Print bloodyHand();
Print splatter(int which);
Print glaze();         // of a basin; its columns go around it, its rows inward to the drain
Print grease();        // on a kitchen's wall
Print bloodOnBlade();  // has run down to the tip
Print drained();       // what has run off a floor, towards the drain at the right
Print cobweb();
Print shaft(float red, float green, float blue);  // of light, soft at its sides and its end
Print halo(float red, float green, float blue);   // around a lamp, fading to nothing at its rim
Print footShadow();                               // beneath a round foot half as wide
Print glimmer();                                  // light that falls through a gap
Print tallies();                                  // days, scratched into a wall
Print eyes();                                     // drawn by somebody who had only soot

// One repeat of a wallpaper's ornament. Each column starts half a repeat lower than the last.
Print damask();
Print roses();
Print nursery();  // horses, stars and moons

}  // namespace prints

// A surface with the print on it.
Material printed(const prints::Print& print, float shine = 0.1f, float glow = 0);
// The ornament all over a wall, above panels of dark wood that are `panels` high.
Material wallpaper(const Vec& color, float scale, const prints::Print& ornament, float panels = 0);
// The print alone, without a surface of its own.
Material stain(const prints::Print& print, float shine = 0, float glow = 0);

}  // namespace scenery
