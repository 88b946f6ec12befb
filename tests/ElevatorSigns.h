// Where the player reads the elevators' codes: each of these rooms shows two signs.
#pragma once

#include <string>

struct ElevatorSigns {
    int trip, first;  // the second one follows it in the code
    int view;

    std::string name() const {
        return "signs " + std::to_string(first) + " and " + std::to_string(first + 1) +
               " of trip " + std::to_string(trip);
    }
};
constexpr ElevatorSigns elevatorSigns[] = {
    {2, 1, 3986}, {2, 3, 3952}, {2, 5, 3978}, {3, 1, 4013},  {3, 3, 4001},  {3, 5, 3945},
    {4, 1, 4135}, {4, 3, 4139}, {4, 5, 4177}, {5, 1, 4259},  {5, 3, 4265},  {5, 5, 4256},
    {6, 1, 4288}, {6, 3, 4286}, {6, 5, 4303}, {7, 1, 4371},  {7, 3, 4367},  {7, 5, 4353},
    {8, 1, 4391}, {8, 3, 4376}, {8, 5, 4389}, {10, 1, 4549}, {10, 3, 4580}, {10, 5, 4601},
};
