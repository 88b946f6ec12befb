// Where the eight switches of the cabinet sit. Pictures that show them take it from here.
#pragma once

namespace switchPlaces {

constexpr double columns[] = {233, 495.33, 757.66, 1024}, rows[] = {172, 480};

}  // namespace switchPlaces
