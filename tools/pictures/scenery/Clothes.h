// Clothes that hang there, with nobody in them, or hardly, and what lies folded.
#pragma once

#include "Model.h"

namespace scenery {

// They hang down from the model's foot, a wall behind them. The model is as wide as their
// shoulders and as high as they are long.
void hangCoat(const Model& m, const Material& wool, int which);  // no two hang alike
void hangRobe(const Model& m, const Material& wool);             // with a belt
void hangGown(const Model& m, const Material& linen);            // with a wide neck
void hangApron(const Model& m, const Material& linen);
// Somebody is in it. The model is as deep as its sleeves are long.
void hangWornCoat(const Model& m, const Material& wool);

// Folded things of these colours, the lowest first, fill the model. Their folds look out.
void pileUp(const Model& m, const std::vector<Vec>& colors);

}  // namespace scenery
