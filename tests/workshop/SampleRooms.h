// A dozen made-up rooms, to see what the picture program makes of rooms like those of new areas.
#pragma once

void addSampleRooms();
