#include "Devices.h"

void addDevices(Jobs& jobs) {
    addPapers(jobs);
    addElevator(jobs);
}
