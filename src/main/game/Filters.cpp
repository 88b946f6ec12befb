/*
 * Maps filter names to an effect and its parameters in one fixed table.
 */
#include "main/game/Filters.h"

#include <map>

const stage::Filter* findFilter(const std::string& name) {
    // Built on the first call and kept until the program ends, so callers may hold on to a
    // returned pointer: nothing changes the map later.
    static const std::map<std::string, stage::Filter> filters = {
        {"babyDarkening",
         {"colorPolynomial",
          {{"coefficients", {0.1, 0, 2, 0, 0, 0.1, 1, 0, 0, 1, 0.1, 0, 0, 0, 0, 1}}}}},
        {"babyDarkening_original",
         {"colorPolynomial", {{"coefficients", {0, 0, 2, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 1}}}}},
        {"sanctuaryNormal", {"sepia", {{"intensity", {0.2}}}}},
        {"sanctuaryDark", {"contrast", {{"contrast", {1.2}}}}},
        {"pianoGlitch", {"exposure", {{"exposure", {1.8}}}}},
    };
    const auto found = filters.find(name);
    return found == filters.end() ? nullptr : &found->second;
}
