// Clothes that hang there, and nobody in them.
#pragma once

#include "Model.h"

namespace scenery {

// They hang down from the model's foot, a wall behind them. The model is as wide as their
// shoulders, as high as they are long, and as deep as their sleeves are long.
void hangCoat(const Model& m, const Material& wool);   // open in front
void hangGown(const Model& m, const Material& linen);  // with a wide neck
void hangApron(const Model& m, const Material& linen);

}  // namespace scenery
