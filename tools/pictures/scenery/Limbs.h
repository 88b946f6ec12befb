// Hands, feet and masks, for all who have some.
#pragma once

#include "Model.h"

namespace scenery {

// Hangs from its wrist at the model's foot, as long as the model is high, its palm to the eye. The
// thumb is on the side of `side`, 1 or -1; `bent` goes from flat to a loose fist. Its arm ends in a
// sleeve. Whether it has worked tells only its back.
void buildHand(const Model& m, float side, float bent, const Material& skin,
               bool hasWorked = false);

// With the whole arm, which comes from the shoulder over the elbow.
void buildArm(const Model& m, const Vec& shoulder, const Vec& elbow, const Model& hand, float side,
              float bent, const Material& skin, bool isBloody = false);

// Stands with its ankle above the model's foot, as long as the model is deep, its toes to the eye.
// The big toe is on the side of `side`. With the shin, up to the model's height.
void buildLeg(const Model& m, float side, const Material& skin);

// How far somebody is who stands at {}, facing the eye, his hands folded and his head bent; below 0
// within. It is what one sees of him under a sheet. If he lies, he has no strength left in his neck
// and feet.
float personAt(const Vec& place, float tall, bool lies = false);

// Of china, around its middle and about as high as the size, with holes for the eyes, which are at
// maskEye * size on both sides.
void buildMask(const Model& m, const Vec& middle, float size, const Material& china);
constexpr Vec maskEye{0.148f, 0.075f, -0.33f};
void buildWornMask(const Model& m, const Vec& middle, float size);  // nothing is seen behind it

}  // namespace scenery
