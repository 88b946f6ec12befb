/*
 * Hands one job list to each group of devices in turn.
 */
#include "Devices.h"

void addDevices(Jobs& jobs) {
    addGameTitles(jobs);
    addMonitors(jobs);
    addPapers(jobs);
    addElevator(jobs);
}
