#include "Devices.h"

void addDevices(Jobs& jobs) {
    addMonitors(jobs);
    addPapers(jobs);
    addElevator(jobs);
}
