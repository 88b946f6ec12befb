// Where the eight switches of the cabinet are, and which of them to touch. Pictures of them are
// drawn from this, too.
#pragma once

namespace switchPlaces {

constexpr double columns[] = {233, 495.33, 757.66, 1024}, rows[] = {172, 480};
constexpr int touches[] = {0, 6, 7};  // the fewest that bring all of them down

}  // namespace switchPlaces
