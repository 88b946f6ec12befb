// What the rules of several rooms share, each written once.
#pragma once

#include "main/views/Rule.h"

namespace rule {

// Containers sound when they open, and when they close only if they were open.
Action openDrawer(BoolFlag isOpen);
Action closeDrawer(BoolFlag isOpen);
Action toggleDrawer(BoolFlag isOpen);
Action openCabinet(BoolFlag isOpen);
Action closeCabinet(BoolFlag isOpen);
Action toggleCabinet(BoolFlag isOpen);
Action openCloseDoor();
Action staysLocked(int remark = 9447);  // shut, as she remarks
Action insist();  // on what is said only once, since the room speaks otherwise to who knows it

Action emptyKeypad();       // of digits that are no whole code
Action pressWrongButton();  // of the atrium's four

Action viewEffect(const char* name);  // a filter over the view's pictures (game/Filters.h)

Action mapEnable();            // the icon that leads to the map is offered
Action mapDisable();           // or not
Action mapGoToView(int view);  // from the map

Action footsteps(const char* terrain);  // "Default", "BootsOnWood" or "Blood"
Action nextMusicLevel();
Action stopMusic();
Action restartMusic();                // the level's, once what plays has faded
Action pauseMusic(int fadeTime = 0);  // milliseconds; 0: in the middle of a note

}  // namespace rule
