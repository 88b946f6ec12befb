// Hands, feet and faces, for all who have some.
#pragma once

#include "Model.h"

namespace scenery {

// Hangs from its wrist at the model's foot, as long as the model is high, its palm to the eye. The
// thumb is on the side of `side`, 1 or -1; `bent` goes from flat to a loose fist.
void buildHand(const Model& m, float side, float bent, const Material& skin, bool isBloody = false);

// From the shoulder over the elbow to the wrist, which fits a hand four times as long as the
// shoulder is thick.
void buildArm(const Model& m, const std::array<Vec, 3>& joints, float thick, const Material& skin);

// Stands with its ankle above the model's foot, as long as the model is deep, its toes to the eye.
// The big toe is on the side of `side`. With the shin, up to the model's height.
void buildLeg(const Model& m, float side, const Material& skin);

// Of china, around its middle and about as high as the size, with holes for the eyes, which are at
// maskEye * size on both sides.
void buildMask(const Model& m, const Vec& middle, float size, const Material& china);
constexpr Vec maskEye{0.148f, 0.075f, -0.33f};

}  // namespace scenery
