// Arms, heads and shins, cut out of a whole body.
#pragma once

#include "Flesh.h"

namespace scenery {

// The whole one. Throws if the file is missing or holds another: what is cut out of it is found by
// where it lies.
Flesh readBody(const std::string& name);

// In metres, as a grown-up has them, and looking at the eye.
// From its wrist up to the shoulder and down to the fingertips, its palm to the eye and its thumb
// to the right.
Flesh arm();
// Around its middle, with the neck. The mouth is open by a part of what is possible; a picture that
// lies on the face shows the throat where its lips meet.
Flesh head(float mouth);
constexpr float betweenLips = -0.0585f;
constexpr Vec eyeAtRest{0.029f, 0.009f, -0.083f};           // the right one, between its lids
Vec onJaw(const Vec& place, float mouth, float share = 1);  // where the jaw takes it
Flesh shin();                                               // above the middle of its ankle

}  // namespace scenery
