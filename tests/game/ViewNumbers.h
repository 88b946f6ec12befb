// The numbers of all rooms of the finished house, so that a rule that names a room which is still
// to be written is told from one with a mistyped number. Censored twins follow from their
// originals.
#pragma once

#include <algorithm>

#include "main/views/Twins.h"

struct ViewRun {
    int first, last;
};
constexpr ViewRun viewNumbers[] = {
    {3932, 3941}, {3943, 3943}, {3945, 3946}, {3948, 3950}, {3952, 3955}, {3957, 3962},
    {3965, 3967}, {3969, 3975}, {3977, 3987}, {3989, 3999}, {4001, 4001}, {4003, 4005},
    {4008, 4009}, {4011, 4013}, {4015, 4039}, {4041, 4044}, {4046, 4053}, {4055, 4085},
    {4087, 4091}, {4093, 4101}, {4103, 4103}, {4106, 4106}, {4109, 4112}, {4114, 4118},
    {4120, 4131}, {4133, 4136}, {4139, 4144}, {4146, 4146}, {4148, 4149}, {4151, 4155},
    {4159, 4160}, {4164, 4165}, {4168, 4169}, {4173, 4174}, {4176, 4180}, {4182, 4184},
    {4186, 4189}, {4191, 4191}, {4193, 4204}, {4206, 4211}, {4213, 4238}, {4241, 4241},
    {4243, 4260}, {4262, 4262}, {4265, 4271}, {4273, 4318}, {4320, 4383}, {4385, 4404},
    {4407, 4409}, {4411, 4411}, {4413, 4413}, {4415, 4418}, {4421, 4421}, {4423, 4427},
    {4429, 4430}, {4434, 4434}, {4437, 4551}, {4553, 4642}, {4645, 4646}, {4653, 4662},
    {4664, 4665}, {4670, 4671}, {4986, 4986}, {5601, 5602}, {5612, 5619}, {5621, 5622},
    {5724, 5725}, {5903, 5907},
};

inline bool isViewNumber(int view) {
    return std::any_of(std::begin(viewNumbers), std::end(viewNumbers), [&](const ViewRun& run) {
        return run.first <= originalOf(view) && originalOf(view) <= run.last;
    });
}
