// Clothes that hang there, with nobody in them, or hardly, and what lies folded.
#pragma once

#include "Model.h"

namespace scenery {

// They hang down from the model's foot, a wall behind them. The model is as wide as their
// shoulders, as high as they are long, and as deep as their sleeves are long.
void hangCoat(const Model& m, const Material& wool, bool isButtoned = false);  // else it is open
void hangOvercoat(const Model& m, const Material& wool, int which);
void hangRobe(const Model& m, const Material& wool);
void hangGown(const Model& m, const Material& linen);  // with a wide neck
void hangApron(const Model& m, const Material& linen);

// Folded things of these colours, the lowest first, fill the model. Their folds look out.
void pileUp(const Model& m, const std::vector<Vec>& colors);

}  // namespace scenery
