// A dozen rooms as other areas will bring them, to see what the picture program makes of them.
#pragma once

void addSampleRooms();
