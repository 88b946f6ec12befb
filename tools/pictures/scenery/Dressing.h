// What lies about and shines in the rooms of many areas: pieces to put a place's look together
// from.
#pragma once

#include "Places.h"
#include "Prints.h"
#include "Stuff.h"

namespace scenery {

// Lamps are placed by the room's size: 1 is the wall, the ceiling, the back.
void lamp(const Room& room, float across, float upward, float ahead, const Vec& color, float size);
// A long hallway is lit piece by piece, up to its end.
void eachStretch(const Room& room, const std::function<void(const Room&)>& light);
// These are seen, where there is room for them. The first flickers no more than a picture can, and
// has to be given its light by a lamp.
void tubeLamp(const Room& room, float across, const Vec& color);
void bulb(const Room& room, float across, float ahead, const Vec& color, float strength);
// A window out of sight throws its panes on the wall.
void windowLight(const Room& room, float side, const Vec& color);
void panes(const Room& room, const Vec& lamp, const Vec& goal, const Vec& color);

void skirting(const Room& room, const Material& material, float height);
void cornice(const Room& room, const Material& material, float height);
void ceilingPipes(const Room& room, Dice& dice);
void looseCable(const Room& room, Dice& dice);
void cobwebs(const Room& room);

void rubble(const Room& room, Dice& dice, int count, const Material& material);
void papers(const Room& room, Dice& dice, int count);
// From where it was hit, in pieces up to so long, as far as the pane goes.
void crackGlass(const Model& m, const Vec& hit, const Flat& pane, float reach);
// At one place; `shift` decides its outline.
void pool(const Model& m, float x, float z, float size, float shift, const Material& liquid);
// On a bright floor a thing with edges would seem to float without it; for a round one there is
// prints::footShadow().
void darkBeneath(const Model& thing);
void puddle(const Room& room, Dice& dice, const Material& liquid, float size);
void bloodTrail(const Room& room, Dice& dice);  // drops in a row, as of something that was carried
// What has been left on the back wall.
void mark(const Room& room, Dice& dice, const prints::Print& print, float wide, float high,
          float shine = 0);
// Furniture that nobody asks about, where there is room.
void furnish(const Room& room, Dice& dice, std::initializer_list<const char*> names, int most);

// Whole looks that several areas share.
void dressHospital(const Room& room, Dice& dice);  // pipes, puddles, blood, trolleys
void lightFire(const Room& room, Dice& dice);
void lightNight(const Room& room, Dice& dice);  // the moon, and a small lamp
void lightTubes(const Room& room, Dice& dice);

}  // namespace scenery
