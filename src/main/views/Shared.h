// Actions that the rules of several rooms share.
#pragma once

#include "main/views/Rule.h"

namespace rule {

// Opening always plays a sound; closing does only if the container was open.
Action openDrawer(BoolFlag isOpen);
Action closeDrawer(BoolFlag isOpen);
Action toggleDrawer(BoolFlag isOpen);
Action openCabinet(BoolFlag isOpen);
Action closeCabinet(BoolFlag isOpen);
Action toggleCabinet(BoolFlag isOpen);
Action openCloseDoor();
Action staysLocked(int remark = 9447);  // the sound of a lock, and her remark
// Keeps the pending message through the next redraw. For what is said only once: the player knows
// it from then on, so the room would replace it with another message at once.
Action keepMessage();

Action emptyKeypad();       // forgets the digits of an unfinished code
Action pressWrongButton();  // in the atrium; all four buttons pop out again

Action viewEffect(const char* name);  // a filter over the view's pictures (game/Filters.h)

Action mapEnable();            // shows the icon that leads to the map
Action mapDisable();           // hides it
Action mapGoToView(int view);  // from the map

Action footsteps(const char* terrain);  // "Default", "BootsOnWood" or "Blood"
Action nextMusicLevel();
Action stopMusic();
Action restartMusic();                // fades out what plays, then starts the level's own
Action pauseMusic(int fadeTime = 0);  // milliseconds; 0 cuts it off at once

}  // namespace rule
