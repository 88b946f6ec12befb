// The effects that a Filter can name: what each does to a picture's colours.
//
// To add one, write its line into the table in Effects.cpp. Effects of several passes, such as
// blurs, are still to come.
#pragma once

#include <string>
#include <vector>

namespace stage {

struct Effect {
    std::string name;
    // Its fields, which the shader knows by the same names: numbers, or sixteen for a matrix.
    struct Field {
        std::string name;
        std::vector<double> start;
    };
    std::vector<Field> fields;
    std::string body;  // changes `color`, whose alpha isn't multiplied in
};

const Effect* findEffect(const std::string& name);

}  // namespace stage
