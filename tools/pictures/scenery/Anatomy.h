// Arms, heads and shins, cut out of a whole body.
#pragma once

#include "Flesh.h"

namespace scenery {

// The whole body. Throws if the file is missing or holds a different one, since parts are cut out
// of it by their coordinates.
Flesh readBody(const std::string& name);

// All parts are in meters, of an adult's size, and face the eye.
// The arm's origin is its wrist. It reaches up to the shoulder and down to the fingertips, its palm
// to the eye and its thumb to the right.
Flesh arm();
// With the neck; the origin is the middle of the head. `mouth` goes from 0, closed, to 1, wide
// open. An image that covers the face shows the throat at the line where the lips meet.
Flesh head(float mouth);
constexpr float betweenLips = -0.0585f;
constexpr Vec eyeAtRest{0.029f, 0.009f, -0.083f};           // the right one, between its lids
Vec onJaw(const Vec& place, float mouth, float share = 1);  // where the opening jaw moves it
Flesh shin();                                               // origin on the floor beneath the ankle

}  // namespace scenery
