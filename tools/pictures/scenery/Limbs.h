// Hands, feet and masks, for everyone who has them.
#pragma once

#include "Model.h"

namespace scenery {

// A hand that hangs from its wrist at the model's foot, as long as the model is high, its palm to
// the eye. The thumb is on the side of `side`, 1 or -1; `bent` goes from 0, flat, to 1, a loose
// fist. The arm ends a little above the wrist, where a sleeve has to hide it. `hasWorked` is for
// hands of which only the back is seen.
void buildHand(const Model& m, float side, float bent, const Material& skin,
               bool hasWorked = false);

// A hand, placed by `hand` as above, with the whole arm up to the shoulder.
void buildArm(const Model& m, const Vec& shoulder, const Vec& elbow, const Model& hand, float side,
              float bent, const Material& skin, bool isBloody = false);

// A foot with its shin. It stands with the ankle above the model's foot, as long as the model is
// deep, its toes to the eye. The big toe is on the side of `side`.
void buildLeg(const Model& m, float side, const Material& skin);

// Distance to a person who stands at {}, facing the eye, with folded hands and a bowed head;
// negative inside. It has only the detail that shows through a sheet. If the person lies down, neck
// and feet are limp.
float personAt(const Vec& place, float tall, bool lies = false);

// A china mask, centered on `middle` and about `size` high. The hollows for its eyes are at maskEye
// * size from there, on both sides.
void buildMask(const Model& m, const Vec& middle, float size, const Material& china);
constexpr Vec maskEye{0.148f, 0.075f, -0.33f};
void buildWornMask(const Model& m, const Vec& middle, float size);  // its eyes are black holes

}  // namespace scenery
