/*
 * Maps view numbers between a room and its censored twin by a linear search through one table of
 * runs, in which an offset means the same on both sides. The two lookups read the table in
 * opposite directions and report a miss differently, with 0 or with the number itself. The other
 * two functions build on them: one asks the switch, the other the current view.
 */
#include "main/views/Twins.h"

#include <map>

#include "config/Switches.h"
#include "main/Tarnvel.h"
#include "main/core/Views.h"

namespace {

// Originals with consecutive numbers, and the twin of the first; the other twins follow in order.
struct Run {
    // Both ends belong to the run, so a single room has first equal to last.
    int first, last, twin;
};
constexpr Run runs[] = {
    {3935, 3936, 5727}, {3938, 3938, 5729}, {3940, 3941, 5730}, {3945, 3945, 5732},
    {3948, 3948, 5733}, {3950, 3950, 5734}, {3954, 3954, 5735}, {3957, 3957, 5736},
    {3959, 3960, 5737}, {3962, 3962, 5739}, {3965, 3967, 5740}, {3969, 3969, 5743},
    {3971, 3973, 5744}, {3975, 3975, 5747}, {3977, 3977, 5748}, {3979, 3980, 5749},
    {3987, 3987, 5751}, {3989, 3989, 5752}, {3991, 3991, 5753}, {3996, 3996, 5754},
    {4001, 4001, 5755}, {4005, 4005, 5756}, {4009, 4009, 5757}, {4013, 4013, 5758},
    {4015, 4018, 5759}, {4021, 4022, 5763}, {4110, 4112, 5765}, {4114, 4118, 5768},
    {4120, 4121, 5773}, {4123, 4131, 5775}, {4133, 4136, 5784}, {4139, 4144, 5788},
    {4146, 4146, 5794}, {4148, 4149, 5795}, {4160, 4160, 5797}, {4164, 4165, 5798},
    {4174, 4174, 5800}, {4176, 4179, 5801}, {4183, 4183, 5805}, {4186, 4186, 5806},
    {4189, 4189, 5807}, {4193, 4193, 5808}, {4195, 4195, 5809}, {4244, 4260, 5810},
    {4262, 4262, 5827}, {4265, 4271, 5828}, {4273, 4273, 5835}, {4320, 4321, 5836},
    {4323, 4323, 5839}, {4325, 4371, 5841}, {4407, 4409, 5888}, {4415, 4417, 5891},
    {4426, 4427, 5894}, {4429, 4429, 5896}, {4438, 4439, 5897}, {4441, 4441, 5899},
    {5621, 5622, 5900},
};

}  // namespace

int censoredTwin(int original) {
    for (const Run& run : runs) {
        // In the run {3965, 3967, 5740}, room 3966 gets 5740 + 1 = 5741.
        if (original >= run.first && original <= run.last) return run.twin + original - run.first;
    }
    return 0;
}

int originalOf(int view) {
    for (const Run& run : runs) {
        // View 5741 gives place 1 and so 3966. 5838 is in no run and comes back unchanged.
        const int place = view - run.twin;
        if (place >= 0 && place <= run.last - run.first) return run.first + place;
    }
    return view;
}

int twinIfCensored(int original) {
    const int twin = tarnvel.switches->censorVelmarch ? censoredTwin(original) : 0;
    return twin != 0 ? twin : original;
}

int inCurrentVersion(int original) {
    // originalOf changes a number only if it is a twin's: in view 5741, 3969 becomes 5743; in view
    // 3966 it stays.
    const int view = tarnvel.views->viewGet(), twin = censoredTwin(original);
    return twin != 0 && originalOf(view) != view ? twin : original;
}
