// The kinds of filters that a Filter can name: what each does to a picture.
//
// To add one, add an entry to the table in FilterKinds.cpp.
#pragma once

#include <string>
#include <vector>

#include "platform/stage/Blur.h"

namespace stage {

struct FilterKind {
    std::string name;
    // Its fields, which have the same names in the shader. Each is one number, or sixteen for a
    // matrix.
    struct Field {
        std::string name;
        std::vector<double> start;
    };
    std::vector<Field> fields;

    enum class Work {
        colors,    // the body changes `color.rgb`, which isn't premultiplied by alpha
        blur,      // it mixes `color` with `blurred`, both premultiplied by alpha
        generate,  // it makes `color` from `uv` alone, to fill a rectangle
    };
    Work work;
    std::string body;

    BlurSpec (*blur)(const Filter& filter) = nullptr;  // how `blurred` is made
    bool changesByItself = false;  // has a field "moment" that changes every frame
};

const std::vector<FilterKind>& filterKinds();
const FilterKind* findFilterKind(const std::string& name);

}  // namespace stage
