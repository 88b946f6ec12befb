// Clutter, stains and lights that the rooms of many areas share: pieces from which to put a place's
// look together.
#pragma once

#include "Places.h"
#include "Prints.h"
#include "Stuff.h"

namespace scenery {

// `across`, `upward` and `ahead` are fractions of the room: 1 is the side wall, the ceiling, the
// back wall.
void lamp(const Room& room, float across, float upward, float ahead, const Vec& color, float size);
// Lights a long hallway piece by piece, up to its end.
void eachStretch(const Room& room, const std::function<void(const Room&)>& light);
// Lamps that can be seen, where there is room for them. The tube only glows: the light it casts has
// to come from a lamp().
void tubeLamp(const Room& room, float across, const Vec& color);
void bulb(const Room& room, float across, float ahead, const Vec& color, float strength);
// A window outside the picture throws the pattern of its panes on the wall.
void windowLight(const Room& room, float side, const Vec& color);
void windowPattern(const Room& room, const Vec& lamp, const Vec& goal, const Vec& color);

void skirting(const Room& room, const Material& material, float height);
void cornice(const Room& room, const Material& material, float height);
void ceilingPipes(const Room& room, Dice& dice);
void looseCable(const Room& room, Dice& dice);
void cobwebs(const Room& room);

void rubble(const Room& room, Dice& dice, int count, const Material& material);
void papers(const Room& room, Dice& dice, int count);
// Cracks run out from `hit` in a few pieces, each up to `reach` long. They end inside the pane.
void crackGlass(const Model& m, const Vec& hit, const Flat& pane, float reach);
// One puddle at a given place; `shift` decides its outline.
void pool(const Model& m, float x, float z, float size, float shift, const Material& liquid);
// The shadow beneath something with edges, which would seem to float on a bright floor without it.
// For round things there is prints::footShadow().
void contactShadow(const Model& thing);
void puddle(const Room& room, Dice& dice, const Material& liquid, float size);
void bloodTrail(const Room& room, Dice& dice);  // drops in a row, as if something had been carried
// A mark left somewhere on the back wall, but not in every room.
void mark(const Room& room, Dice& dice, const prints::Print& print, float wide, float high,
          float shine = 0);
// Up to `most` pieces of furniture that don't matter to the story, where there is room.
void furnish(const Room& room, Dice& dice, std::initializer_list<const char*> names, int most);

// Whole looks that several areas share.
void dressHospital(const Room& room, Dice& dice);  // pipes, puddles, blood, trolleys
void lightFire(const Room& room, Dice& dice);
void lightNight(const Room& room, Dice& dice);  // the moon, and a small lamp
void lightTubes(const Room& room, Dice& dice);

}  // namespace scenery
